/**
 * The search field. It reports what is typed after a pause, and at once what is set, cleared or confirmed by the return key. Its
 * owner replaces `OnSearchValueChange`, and leaves it at least 200 in width: less than half of that would be left for the text.
 */
import { TextFieldReturnKeyType, TextTransform, VerticalAlignment } from "../../framework/bridge/enums.ts";
import {
  MobileVylUiButton,
  MobileVylUiContainerView,
  MobileVylUiContext,
  MobileVylUiResourcePath,
  MobileVylUiTextField,
  MobileVylUiTextView,
} from "../../framework/ui.ts";
import { ColorScheme, type DarkColorTable } from "../schemes/ColorScheme.ts";
import { coveredByKeyboard } from "../text/keyboardCover.ts";
import { l10n } from "../text/l10n.ts";

const height = 48;
/**
 * Left free above and below the field, which makes it 48 - 2 * 8 = 32 high. Presses in these
 * strips reach `marginButton`.
 */
const fieldInset = 8;
const textSize = 16;
const iconSize = 16;
const textPadding = 16;
/**
 * Room at the right end of the field, so that typed text doesn't run beneath the icon.
 */
const iconPadding = { android: 80, others: 36 };

const context = () => MobileVylUiContext.GetContext();

export class OstrelUiSearchBox extends coveredByKeyboard(MobileVylUiContainerView) {
  /** What boxes look like that are made from now on. */
  static s_appParams = {
    placeholder: "Search",
    searchIcon: "search_16.png",
    clearIcon: "cancel_16.png",
    colorScheme: ColorScheme.Light as DarkColorTable,
  };

  /**
   * This and the fields below are only declared, because `_SetDefaults` fills some of them while
   * `super()` runs. A real class field would be set back to undefined right after that.
   */
  declare m_colorScheme: DarkColorTable;
  /** From the last key to the report, in milliseconds. */
  declare m_delayTime: number;
  /** Beneath everything: presses beside the field mean the field. */
  declare marginButton: MobileVylUiButton;
  declare m_box: MobileVylUiTextField;
  declare m_placeholder: MobileVylUiTextView;
  declare m_icon: MobileVylUiButton;
  /**
   * Null before the first key and after a cancel. A report that has run leaves its id here.
   */
  declare m_delayedSearchId: number | null;

  /** Boxes that exist show the icons with their next change, and the placeholder after `LoadLabels`. */
  static Initialize(
    placeholder: string,
    searchIcon: string,
    clearIcon: string,
    colorScheme: DarkColorTable,
  ): void {
    // The whole object is replaced. Boxes that exist keep their colours, since each took its
    // scheme when it was made.
    OstrelUiSearchBox.s_appParams = { placeholder, searchIcon, clearIcon, colorScheme };
  }

  constructor(
    colorScheme?: DarkColorTable | null,
    delayTime?: number | null,
    returnKeyType?: TextFieldReturnKeyType,
  ) {
    // The defaults are in place once this returns, so the arguments are applied after it, and
    // before `_CreateField` reads the colours. A null argument keeps the default, but a delay of 0
    // counts and reports without a pause.
    super();
    if (colorScheme) this.m_colorScheme = colorScheme;
    if (delayTime != null) this.m_delayTime = delayTime;
    this.SetHeight(height);

    this.marginButton = new MobileVylUiButton();
    this.marginButton.FitInView(this);
    // Called without arguments, so the press counts as a touch. The owner's `OnPointerDown` is
    // told as well, as the button takes presses that would otherwise be the box's.
    this.marginButton.OnPressed(() => {
      this.RequestKeyboardOpen();
      this.OnPointerDown();
    });
    // The order matters: the icon is aligned to the field, and `LoadLabels` writes to the
    // placeholder and the icon, so all three must exist by then.
    this._CreateField(returnKeyType);
    this._CreatePlaceholder();
    this.m_icon = new MobileVylUiButton();
    this.m_icon.SetDimensions(height, height);
    this.m_icon.RightEdgeMidpoint().Align(this.m_box.RightEdgeMidpoint());
    this.m_icon.OnPressed(() => this._OnButtonPressed());
    this.AddView(this.m_icon);
    this.m_icon.BringToFront();
    this.LoadLabels();
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_colorScheme = OstrelUiSearchBox.s_appParams.colorScheme;
    this.m_delayTime = 250;
    this.m_delayedSearchId = null;
  }

  private _CreateField(returnKeyType: TextFieldReturnKeyType | undefined): void {
    const colors = this.m_colorScheme;
    const box = new MobileVylUiTextField();
    this.m_box = box;
    // Checked while running, because a caller can pass a number outside the enum. An omitted or
    // unknown value gives the key for searching; a known one, such as 5, is kept.
    const isKnown = Object.values<unknown>(TextFieldReturnKeyType).includes(returnKeyType);
    const rightPadding = this.IsAndroidPlatform() ? iconPadding.android : iconPadding.others;
    box.SetReturnKeyType(isKnown && returnKeyType != null ? returnKeyType : TextFieldReturnKeyType.Search);
    box.Configure({
      background: colors.SearchBoxBlurBackground,
      corner: { radius: 5 },
      border: { width: 1, color: colors.SearchBoxBorder },
      text: {
        size: textSize,
        color: colors.SearchBoxBlurText,
        padding: [textPadding, 0, rightPadding, 0],
        verticalAlignment: VerticalAlignment.Middle,
      },
    });
    box.DisableSystemViewAutoCorrection();
    box.SetTextTransform(TextTransform.NoAutoCapitalization);
    box.FitInView(this, 0, fieldInset, 0, fieldInset);
    // The field has the real focus. Passing its events to the box's own handlers lets `IsFocused`
    // answer for the field and changes the colours.
    box.OnFocus = () => this._OnFocus();
    box.OnBlur = () => this._OnBlur();
    box.OnChange = () => this._DelayedChange();
    box.OnReturnKeyPress = () => this._OnReturnKeyPress();
    box.OnPointerUp = (x, y, pointerId, isTouch) => this.RequestKeyboardOpen(x, y, pointerId, isTouch);
  }
  /** A view of its own, since the field's has no colour to choose. */
  private _CreatePlaceholder(): void {
    this.m_placeholder = new MobileVylUiTextView();
    this.m_placeholder.Configure({
      text: {
        size: textSize,
        color: this.m_colorScheme.SearchBoxBlurPlaceholder,
        padding: [textPadding, 0, 0, 0],
        verticalAlignment: VerticalAlignment.Middle,
      },
    });
    // The placeholder lies over the field and would otherwise catch the presses meant for it.
    this.m_placeholder.SetDisablePointerEvents();
    // The insets, text size and left padding equal the field's, so the placeholder stands where
    // typed text will begin.
    this.m_placeholder.FitInView(this, 0, fieldInset, 0, fieldInset);
  }

  // Hooks.

  /** `wasCleared`: by the icon, or by who set it so. `wasEnter`: the return key. `wasSet`: not typed. */
  OnSearchValueChange(_value: string, _wasCleared: boolean, _wasEnter: boolean, _wasSet: boolean): void {}
  /** After the report. */
  OnReturnKeyPress(): void {}
  override OnPointerDown(_x?: number, _y?: number, _pointerId?: number, _isTouch?: boolean): unknown {
    return false;
  }

  /**
   * Null and undefined empty the box. The text goes into the field first, because the icon, the
   * report and the placeholder all read it from there.
   */
  SetSearchValue(value: string | null | undefined, wasCleared = false): void {
    const text = value ?? "";
    this.m_box.SetText(text);
    this.m_box.SetTextSelectionIndices(text.length, text.length);
    this._UpdateIcon();
    this._OnChange(Boolean(wasCleared), false, true);
    // Comes after the report and reads the field again, so it also fits a text the owner has set
    // from inside `OnSearchValueChange`.
    this._UpdatePlaceholderVisibility();
  }
  LoadLabels(): void {
    this.m_placeholder.SetText(OstrelUiSearchBox.s_appParams.placeholder);
    this._UpdateIcon();
  }

  IsFocused(): boolean {
    return this.m_isFocused;
  }
  RequestKeyboardClose(): void {
    this.m_box.RequestKeyboardClose();
  }
  /** For the field's pointer, too: a mouse opens no keyboard. */
  RequestKeyboardOpen(_x?: number, _y?: number, _pointerId?: number, isTouch = true): void {
    // Nothing is done on the desktop, where `SetFocus` does this work, or when the box already has
    // the focus.
    if (this.IsWpfPlatform() || this.m_isFocused) return;
    if (isTouch) this.m_box.RequestKeyboardOpen();
  }
  /** On the desktop only: elsewhere a keyboard would cover the page. */
  SetFocus(): void {
    if (this.IsWpfPlatform()) this.m_box.SetFocus();
  }

  _OnButtonPressed(): void {
    // Clearing goes through `SetSearchValue`, so it is reported at once with both `wasCleared` and
    // `wasSet`.
    if (this.m_box.GetText()) this.SetSearchValue("", true);
    else this.RequestKeyboardOpen();
  }

  // What the field reports.

  _DelayedChange(): void {
    // The icon and the placeholder follow every key; only the report waits.
    this._UpdateIcon();
    this._UpdatePlaceholderVisibility();
    // Without this each key would send its own report. With the default of 250, "a", "ab" and
    // "abc" typed in quick succession give one report, of "abc".
    this._CancelDelayedSearch();
    const report = () => this._OnChange(false, false, false);
    this.m_delayedSearchId = context().RequestDelayedCallback(report, this.m_delayTime);
  }
  _CancelDelayedSearch(): void {
    if (this.m_delayedSearchId === null) return;
    context().CancelDelayedCallback(this.m_delayedSearchId);
    this.m_delayedSearchId = null;
  }
  _OnChange(wasCleared: boolean, wasEnter: boolean, wasSet: boolean): void {
    // Every report passes here and reads the field at this moment, so a delayed one carries the
    // text as it is when the time is up, not as it was when the key was pressed.
    this.OnSearchValueChange(this.m_box.GetText(), wasCleared, wasEnter, wasSet);
  }
  /** True keeps the return character out of the text. */
  _OnReturnKeyPress(): boolean {
    // A waiting report is not cancelled here, so after typing the owner can get the same text
    // twice: at once with `wasEnter`, and again without it when the delay ends.
    this.m_box.RequestKeyboardClose();
    this._OnChange(false, true, false);
    this.OnReturnKeyPress();
    return true;
  }
  override _OnFocus(): void {
    super._OnFocus();
    const { SearchBoxFocusBackground, SearchBoxFocusText, SearchBoxFocusPlaceholder } = this.m_colorScheme;
    this._SetColors(SearchBoxFocusBackground, SearchBoxFocusText, SearchBoxFocusPlaceholder);
  }
  override _OnBlur(): void {
    super._OnBlur();
    const { SearchBoxBlurBackground, SearchBoxBlurText, SearchBoxBlurPlaceholder } = this.m_colorScheme;
    this._SetColors(SearchBoxBlurBackground, SearchBoxBlurText, SearchBoxBlurPlaceholder);
  }

  private _SetColors(background: number, text: number, placeholder: number): void {
    // On the desktop the background stays as `_CreateField` set it; only the text colours change
    // with the focus.
    if (!this.IsWpfPlatform()) this.m_box.SetBackgroundColor(background);
    this.m_box.SetTextColor(text);
    this.m_placeholder.SetTextColor(placeholder);
  }
  _UpdateIcon(): void {
    const { searchIcon, clearIcon, placeholder } = OstrelUiSearchBox.s_appParams;
    const hasText = Boolean(this.m_box.GetText());
    const icon = new MobileVylUiResourcePath(hasText ? clearIcon : searchIcon);
    // An empty box's icon is named by the placeholder's text, which is why `LoadLabels` has to
    // refresh the icon as well.
    this.m_icon.SetTooltip(hasText ? l10n.BUTTON_Clear : placeholder);
    this.m_icon.SetIcon(icon, this.m_colorScheme.SearchBoxBlurText, iconSize, iconSize);
  }
  _UpdatePlaceholderVisibility(): void {
    if (this.m_box.GetText()) this.m_placeholder.Hide();
    else this.m_placeholder.Show();
  }

  override _OnDestroy(): void {
    // Done once, even if this is called again. A report still waiting would otherwise read the
    // field of a destroyed box and call its owner.
    if (!this.__destroyed) {
      this.RequestKeyboardClose();
      this.m_isFocused = false;
      this._CancelDelayedSearch();
    }
    super._OnDestroy();
  }
}
