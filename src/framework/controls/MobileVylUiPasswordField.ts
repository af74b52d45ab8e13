/** A field for a password: a text field in secure entry, inside a control. */
import type { Color } from "../bridge/colors.ts";
import { Cursor, type FontStyle, type FontWeight, type HorizontalAlignment } from "../bridge/enums.ts";
import type { MobileVylUiViewContext } from "../bridge/MobileVylUiViewContext.ts";
import type { ThemeListName } from "../bridge/nameSpace.ts";
import { MobileVylUiContainerView } from "../views/MobileVylUiContainerView.ts";
import type { MobileVylUiView } from "../views/MobileVylUiView.ts";
import { MobileVylUiControl } from "./MobileVylUiControl.ts";
import { MobileVylUiTextField } from "./MobileVylUiTextField.ts";
import { toText } from "./toText.ts";
import { WpfPasswordControl } from "./WpfPasswordControl.ts";

export class MobileVylUiPasswordField extends MobileVylUiControl {
  static override readonly ViewType: number = 30;
  static override readonly PlatformViewClass: string = MobileVylUiContainerView.PlatformViewClass;
  static override readonly PlatformViewProxyClass: string = MobileVylUiContainerView.PlatformViewProxyClass;
  static override readonly ThemeListName: ThemeListName = "s_passwordFieldThemes";

  declare m_textField: MobileVylUiTextField | null;
  /** Desktop hosts have a box for passwords. It lies over the text field, and always hides its text. */
  declare m_passwordControlWpf: WpfPasswordControl | null;
  /**
   * Read when the constructor makes the text field, and as the answer while there is none. Later
   * changes are held by the text field.
   */
  declare m_secureMode: boolean;

  constructor(
    viewType?: number | null,
    platformTarget?: MobileVylUiView | null,
    platformViewClass?: string,
    viewContext?: MobileVylUiViewContext | null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
    // An explicit null leaves the control without an entry, and the setters below then do nothing.
    if (viewType === null) return;
    this.SetCursor(Cursor.Default);
    const field = new MobileVylUiTextField();
    this.m_textField = field;
    this._AddView(field);
    field.SetSecureTextEntry(this.m_secureMode);
    // The closures look the hook up at the moment of the call, so an owner can replace `OnChange`
    // and the others after construction. What the hook returns goes back through the text field.
    for (const hook of ["OnChange", "OnFocus", "OnBlur", "OnReturnKeyPress"] as const)
      field[hook] = () => this[hook]();
    if (this.IsWpfPlatform()) this._AddPasswordControlWpf();
    // The base constructor applied them before there was a field to take them.
    this.ReapplyThemes();
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_textField = null;
    this.m_passwordControlWpf = null;
    this.m_secureMode = true;
  }

  /**
   * Puts the box over the text field, which stays in place beneath it. From then on `_Entry`
   * answers with the box.
   */
  private _AddPasswordControlWpf(): void {
    const control = new WpfPasswordControl();
    control.PasswordField = this;
    this.m_passwordControlWpf = control;
    this._AddView(control);
  }
  /**
   * Whichever view the user types into: the box if there is one, otherwise the text field. Null
   * before the constructor has made them and after `_OnDestroy`, hence the `?.` at its uses.
   */
  private get _Entry(): MobileVylUiTextField | WpfPasswordControl | null {
    return this.m_passwordControlWpf ?? this.m_textField;
  }

  // Hooks. What they return goes back to the host.
  OnChange(): unknown {
    return false;
  }
  OnFocus(): unknown {
    return false;
  }
  OnBlur(): unknown {
    return false;
  }
  /**
   * Takes the place of the text field's own default, which is true, because the constructor
   * forwards that hook to this one.
   */
  OnReturnKeyPress(): unknown {
    return false;
  }

  IsSecureTextEntrySet(): boolean {
    return this.m_textField?.IsSecureTextEntrySet() ?? this.m_secureMode;
  }
  SetSecureTextEntry(on: boolean): void {
    this.m_textField?.SetSecureTextEntry(on);
  }
  SetText(text?: string | null): void {
    // The box is written through a property, so the value is made a text here; the text field gets
    // it as it came.
    if (this.m_passwordControlWpf) this.m_passwordControlWpf.Password = toText(text);
    else this.m_textField?.SetText(text);
  }
  GetText(): string {
    // `??` passes over null and undefined but not an empty text, so an emptied box answers "" and
    // the text field beneath is not asked.
    return this.m_passwordControlWpf?.Password ?? this.m_textField?.GetText() ?? "";
  }
  SetTextSize(size: number): void {
    this._Entry?.SetTextSize(size);
  }
  SetTextColor(...color: Color): void {
    this._Entry?.SetTextColor(...color);
  }
  /** Of the text field: the control's own stays. */
  override SetBackgroundColor(...color: Color): void {
    this._Entry?.SetBackgroundColor(...color);
  }
  SetTextAlignment(alignment: HorizontalAlignment): void {
    this._Entry?.SetTextAlignment(alignment);
  }
  SetEditable(editable: boolean): void {
    this._Entry?.SetEditable(editable);
  }
  SetDisabledBackground(...color: Color): void {
    this._Entry?.SetDisabledBackground(...color);
  }
  SetUserInputCharacterLimit(limit: number): void {
    this._Entry?.SetUserInputCharacterLimit(limit);
  }
  SetFocus(): void {
    this._Entry?.SetFocus();
  }
  /**
   * The keyboard, selection, weight and style calls go to the text field even where a box lies
   * over it, unlike those that use `_Entry`.
   */
  RequestKeyboardOpen(): void {
    this.m_textField?.RequestKeyboardOpen();
  }
  RequestKeyboardClose(): void {
    this.m_textField?.RequestKeyboardClose();
  }
  SetTextSelectionIndices(start: number, end: number): void {
    this.m_textField?.SetTextSelectionIndices(start, end);
  }
  GetTextSelectionStart(): number {
    // -1 means that there is no text field to ask, as 0 is a real place in the text.
    return this.m_textField?.GetTextSelectionStart() ?? -1;
  }
  GetTextSelectionEnd(): number {
    return this.m_textField?.GetTextSelectionEnd() ?? -1;
  }
  SetTextWeight(weight: FontWeight): void {
    this.m_textField?.SetTextWeight(weight);
  }
  SetTextStyle(style: FontStyle): void {
    this.m_textField?.SetTextStyle(style);
  }

  override _OnDestroy(): void {
    // Dropped before the base class destroys the child views, so a call that arrives meanwhile
    // finds null instead of a view half torn down.
    this.m_textField = null;
    this.m_passwordControlWpf = null;
    super._OnDestroy();
  }
}
