/**
 * A text that the user edits. Beside the text that shows it keeps the real one: where entry is masked, each character shows
 * as a dot.
 */
import { type Color, getPackedColorInt } from "../bridge/colors.ts";
import type { MobileVylUiViewContext } from "../bridge/MobileVylUiViewContext.ts";
import { mobilevyl, type ThemeListName } from "../bridge/nameSpace.ts";
import { native } from "../bridge/nativeFunctions.ts";
import type { MobileVylUiView } from "../views/MobileVylUiView.ts";
import { declareHostCalls, hostCalls } from "../views/PlatformViewProxy.ts";
import { findInsertion, mask, maskAll, unifyLineEnds, unmask } from "./inputText.ts";
import { MobileVylUiTextView } from "./MobileVylUiTextView.ts";
import { toText } from "./toText.ts";

const lightGrey = 0xccccccff;

export const textInputCalls = {
  RequestKeyboardOpen: "",
  RequestKeyboardClose: "",
  TextInputViewDisableAutoCorrection: "",
  TextInputViewSetSecureTextEntry: "boolean",
  TextInputViewSetKeyboardType: "int",
  TextInputViewSetReturnKeyType: "int",
  SetUserInputCharacterLimit: "int",
  SetEditable: "boolean",
  SetTextSelectionIndices: "int, int",
  EnableScroll: "boolean",
} as const;
const host = hostCalls(textInputCalls);

export class MobileVylUiTextInputView extends MobileVylUiTextView {
  static override readonly ViewType: number = 5;
  static override readonly PlatformViewClass: string = "com.quorvel.android.vyl.PortableUiEditTextView";
  static override readonly PlatformViewProxyClass: string =
    "com.quorvel.android.vyl.PortableUiEditTextView$PortableUiEditTextViewProxy";
  static override readonly ThemeListName: ThemeListName = "s_textInputViewThemes";

  declare m_isEditable: boolean;
  declare m_disabledBackground: number;
  /** The one for a text that can be edited; null until there was one. */
  declare m_originalBackground: number | null;
  declare m_maskInput: boolean;
  /** The real text. */
  declare m_currentText: string;
  /** What the host showed last: what differs from it in its next report is the user's doing. */
  declare m_shownText: string;
  /** Whether that consists of masks. */
  declare m_isShownMasked: boolean;
  declare m_inChangeHandler: boolean;
  declare m_placeholderActive: boolean;

  static override _OnDefined(): void {
    declareHostCalls(MobileVylUiTextInputView, textInputCalls);
  }

  constructor(
    viewType?: number | null,
    platformTarget?: MobileVylUiView | null,
    platformViewClass?: string,
    viewContext?: MobileVylUiViewContext | null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
    this.SetBorderColor(lightGrey | 0);
    this.SetBorderWidth(1);
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_isEditable = true;
    this.m_disabledBackground = 0;
    this.m_originalBackground = null;
    this.m_maskInput = false;
    this.m_currentText = "";
    this.m_shownText = "";
    this.m_isShownMasked = false;
    this.m_inChangeHandler = false;
    this.m_placeholderActive = false;
  }

  // Hooks for screens. What they return goes back to the host.
  OnFocus(): unknown {
    return false;
  }
  OnBlur(): unknown {
    return false;
  }
  /** The text has changed. */
  OnChange(): unknown {
    return false;
  }
  /** Returning true makes of a line feed in the text a press of the return key: it is taken out again. */
  OnReturnKeyPress(): unknown {
    return false;
  }

  // What the host reports.
  override _OnFocus(): unknown {
    return this.OnFocus();
  }
  override _OnBlur(): unknown {
    return this.__destroyed ? false : this.OnBlur();
  }
  override _OnReturnKeyPress(): unknown {
    return this.OnReturnKeyPress();
  }
  override _onPlaceholderStateChanged(active: boolean): void {
    this.m_placeholderActive = active;
  }
  _OnExplicitKeyboardCloseAndroid(): void {
    mobilevyl.s_context?.OnExplicitKeyboardCloseAndroid(this);
  }

  override _OnChange(): unknown {
    // The view's own replacements of the text below, told back by the host.
    if (this.m_inChangeHandler) return true;
    this.m_inChangeHandler = true;
    let onlyReturnKey = false;
    try {
      onlyReturnKey = this._TakeReturnKey();
      this._UpdateCurrentText();
    } finally {
      this.m_inChangeHandler = false;
    }
    return onlyReturnKey || this.OnChange();
  }

  /** Takes a line feed that this change brought out again, when the hook wants it. True when nothing else has changed. */
  private _TakeReturnKey(): boolean {
    const before = unifyLineEnds(this.m_shownText);
    const shown = unifyLineEnds(this.GetText());
    const [start, end] = findInsertion(before, shown);
    const added = shown.slice(start, end);
    if (!added.includes("\n") || !this.OnReturnKeyPress()) return false;
    // The hook may have set another text, as a chat does that sends this one.
    if (unifyLineEnds(this.GetText()) !== shown) return true;
    const rest = shown.slice(0, start) + added.replaceAll("\n", "") + shown.slice(end);
    const beforeCursor = added.slice(0, Math.max(this.GetTextSelectionStart() - start, 0));
    this._ShowText(rest, beforeCursor.split("\n").length - 1);
    return rest === before;
  }

  /** Brings the real text in step with what shows, then what shows with how it is to be shown. */
  _UpdateCurrentText(): void {
    const shown = this.GetText();
    if (this.m_isShownMasked) {
      this.m_currentText = unmask(shown, this.m_currentText, this.GetTextSelectionStart());
    } else if (!shown.includes(mask) || this.m_currentText.includes(mask)) {
      this.m_currentText = shown;
    }
    // A mask typed into a text without one is taken back here.
    this._ShowCurrentText();
  }
  private _ShowCurrentText(): void {
    const text = this.m_maskInput ? maskAll(this.m_currentText) : this.m_currentText;
    this.m_isShownMasked = this.m_maskInput;
    if (text === this.GetText()) this.m_shownText = text;
    else this._ShowText(text);
  }

  /**
   * Sets the text that shows, and leaves the selection where it is as far as the text reaches. `removed` characters before it
   * are gone. The host may cut the text at the character limit.
   */
  private _ShowText(text: string, removed = 0): void {
    const selection = [this.GetTextSelectionStart(), this.GetTextSelectionEnd()];
    // Before the call: hosts may tell of it from within, and a screen may answer that with another text.
    this.m_shownText = text;
    super.SetText(text);
    const shown = this.GetText();
    if (shown && text.startsWith(shown)) this.m_shownText = shown;
    const { length } = this.m_shownText;
    // A text without the cursor has no selection to keep.
    if (length === 0 || Math.max(...selection) < 0) return;
    const [start, end] = selection.map((index) => (index < 0 ? index : Math.min(index - removed, length)));
    this.SetTextSelectionIndices(start, end);
  }

  override SetText(text?: string | null): void {
    this.m_currentText = toText(text);
    this.m_isShownMasked = this.m_maskInput;
    const wanted = this.m_maskInput ? maskAll(this.m_currentText) : this.m_currentText;
    this._ShowText(wanted);
    if (this.m_shownText === wanted) return;
    const characters = [...this.m_currentText];
    this.m_currentText = characters.slice(0, [...this.m_shownText].length).join("");
  }
  /** What shows: masks, where entry is masked. */
  override GetText(): string {
    if (!this.m_platformTarget) return this.m_shownText;
    return native.s_com_quorvel_android_vyl_ScriptUi_getEditTextValue.Call(this.m_platformTarget) ?? "";
  }
  /** The real text. */
  GetUserInputText(): string {
    return this.m_currentText;
  }
  SetPlaceholderText(text?: string | null): void {
    this._CallTextView("setHint", toText(text));
  }

  SetSecureTextEntry(state: boolean): void {
    this.m_maskInput = state;
    if (!this.m_inChangeHandler) this._UpdateCurrentText();
  }
  IsSecureTextEntrySet(): boolean {
    return this.m_maskInput;
  }

  GetTextSelectionStart(): number {
    if (!this.m_platformTarget) return -1;
    return native.s_android_widget_EditText_getSelectionStart.Call(this.m_platformTarget);
  }
  GetTextSelectionEnd(): number {
    if (!this.m_platformTarget) return -1;
    return native.s_android_widget_EditText_getSelectionEnd.Call(this.m_platformTarget);
  }
  SetTextSelectionIndices(start: number, end: number): void {
    host.SetTextSelectionIndices(this, start, end);
  }

  RequestKeyboardOpen(): void {
    host.RequestKeyboardOpen(this);
  }
  RequestKeyboardClose(): void {
    host.RequestKeyboardClose(this);
  }
  SetFocus(): void {
    host.RequestKeyboardOpen(this);
  }
  SetUserInputCharacterLimit(limit: number): void {
    host.SetUserInputCharacterLimit(this, limit);
  }
  DisableSystemViewAutoCorrection(): void {
    host.TextInputViewDisableAutoCorrection(this);
  }
  EnableScroll(enable: boolean): void {
    host.EnableScroll(this, enable);
  }

  /** A text that cannot be edited shows another background. */
  SetEditable(editable: boolean): void {
    this.m_isEditable = editable;
    host.SetEditable(this, editable);
    if (editable) {
      if (this.m_originalBackground !== null) this._SetIdleBackground(this.m_originalBackground);
      return;
    }
    const background = this.m_inactiveBackgroundColor ?? this.m_backgroundColor;
    if (background !== this.m_disabledBackground) this.m_originalBackground = background;
    this._SetIdleBackground(this.m_disabledBackground);
  }
  /** A press that lasts shows its own until it ends. */
  private _SetIdleBackground(color: number): void {
    if (this.m_inactiveBackgroundColor === null) super.SetBackgroundColor(color);
    else this.m_inactiveBackgroundColor = color;
  }
  _IOSPlatformSetEditable(editable: boolean): void {
    Object.assign(this.m_platformTarget ?? {}, { editable });
  }
  SetDisabledBackground(...color: Color): void {
    this.m_disabledBackground = getPackedColorInt(...color);
    if (!this.m_isEditable) this._SetIdleBackground(this.m_disabledBackground);
  }
  /** Not a background of its own to come back to. */
  override _ShowPressBackground(color: number): void {
    super.SetBackgroundColor(color);
  }
  override SetBackgroundColor(...color: Color): void {
    this.m_originalBackground = getPackedColorInt(...color);
    if (this.m_isEditable) super.SetBackgroundColor(...color);
  }
}
