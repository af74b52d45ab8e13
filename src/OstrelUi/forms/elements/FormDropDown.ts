/** A form's drop-down: how it looks and opens, by fingers and keys. What is chosen in it, `SelectList` knows. */
import { MobileVylUiContext, MobileVylUiTextView, type MobileVylUiView } from "../../../framework/ui.ts";
import { DeviceIsPhone } from "../../device.ts";
import type { FormBuilder } from "../builder/FormBuilder.ts";
import type { SelectOption } from "../data/options.ts";
import { isOn } from "../data/values.ts";
import { readOnlyColors, white } from "../layout/styles.ts";
import { l10n } from "../texts.ts";
import { formInput } from "./formElement.ts";
import { OstrelUiFilterDropDown } from "./OstrelUiFilterDropDown.ts";
import type { NextInput } from "./TextField.ts";

const rowLimits = { phone: 4, others: 8 };
/** With so many options people find theirs by typing. */
const manyOptions = 20;
const optionGap = 10;
/** Return, space and the arrow down. */
const openingKeys = [13, 32, 40];
const black = 0x000000ff;

export class FormDropDown extends formInput(OstrelUiFilterDropDown<SelectOption>, "SelectList") {
  /** None until there are options. It is the list of `options` itself. */
  declare ListItems: SelectOption[] | null;
  /** What asks for the options again, after nobody has given them. */
  declare m_retry: (() => void) | null;
  declare optionHeight: number;
  declare isReadOnly: boolean;
  declare m_following: NextInput | null;
  declare m_stopHearingKeys: (() => void) | null;

  constructor(builder: FormBuilder) {
    super(builder);
    this.SetMaxVisibleOptions(DeviceIsPhone() ? rowLimits.phone : rowLimits.others);
    this.m_textInput.SetEditable(false);
    // All of it is seen, so that its frame shows people where their keys go.
    this.m_textInput.AlignBottomToBottom(this, 3);
    this.m_textInput.SetTextPadding(5, 0, 0, 0);
  }
  override _SetDefaults(): void {
    super._SetDefaults();
    this.ListItems = null;
    this.m_retry = null;
    this.optionHeight = 19.5;
    this.isReadOnly = false;
    this.m_following = null;
    this.m_stopHearingKeys = null;
  }
  /** A form has its own looks, and its own mark for what the host refuses. */
  override CheckValidSelectedOption(): void {}

  override SetReadOnly(readOnly: unknown): void {
    this.isReadOnly = isOn(readOnly);
    if (this.isReadOnly) {
      this.CloseOptions();
      this.m_arrowImageView.Hide();
      this.SetBackgroundColor(readOnlyColors.background);
      this.m_textInput.SetTextColor(readOnlyColors.text);
    } else {
      this.m_arrowImageView.Show();
      this.SetBackgroundColor(white);
      this.m_textInput.SetTextColor(black);
    }
    this._UpdateUse();
  }
  /** What fingers and keys can do here. A list that can't be changed needs its options, too: it shows their labels. */
  protected _UpdateUse(): void {
    this.m_textInput.SetEditable(!this.isReadOnly && (this.ListItems?.length ?? 0) >= manyOptions);
    if (this.isReadOnly && (this.ListItems || !this.m_retry)) this.SetDisablePointerEvents();
    else this.UnsetDisablePointerEvents();
  }
  /** Without its options the list says so, and the next press asks for them. */
  _OfferRetry(retry: () => void): void {
    this.m_retry = retry;
    if (!this.ListItems) this.m_textInput.SetPlaceholderText(l10n.BUTTON_Retry);
    this._UpdateUse();
  }

  // Opening.

  /** Hosts don't tell of keys in a text that can't be typed. */
  override _OnFocus(): void {
    super._OnFocus();
    const context = MobileVylUiContext.GetContext();
    this.m_stopHearingKeys?.();
    this.m_stopHearingKeys = this._ListenTo(context, "EKD", (keyCode: number) => {
      if (openingKeys.includes(keyCode) && !this.m_textInput.m_isEditable && !this.m_isOpen) this.Focus();
      return false;
    });
  }
  override _OnBlur(): void {
    super._OnBlur();
    this.m_stopHearingKeys?.();
    this.m_stopHearingKeys = null;
  }
  override OnPressGesture(): unknown {
    this.Focus(true);
    return true;
  }
  override OnPointerUp(): unknown {
    if (!this.m_textInput.m_isEditable) this.m_builder?.BlurInputs();
    return false;
  }
  /** The way here from the field before, too: then people go on by keys. */
  Focus(isPressed = false): void {
    this.m_retry?.();
    if (!this.ListItems || this.isReadOnly) return;
    // Who has touched the text itself means to type.
    if (!this.m_isFocused || !this.m_textInput.m_isEditable) this.m_builder?.BlurInputs();
    this._CallLater(() => {
      // No keyboard opens where nothing can be typed.
      if (!isPressed || !this.m_textInput.m_isEditable) this.m_textInput.SetFocus();
      // The host may have scrolled to it.
      this._ChooseSide();
      this._CallLater(() => {
        this.OpenOptions();
        this._SelectText();
      });
    });
  }
  /** Whoever types now searches, and doesn't change the name of the choice. */
  protected _SelectText(): void {
    const input = this.m_textInput;
    if (this.m_isFocused && input.m_isEditable) input.SetTextSelectionIndices(0, input.GetText().length);
  }
  private _ChooseSide(): void {
    const rows = Math.min(this.m_maxVisibleOptions, this.ListItems?.length ?? 0);
    const bottom =
      this.GetTopPositionRelativeToScreen() + this.GetHeight() + (this.optionHeight + optionGap) * rows;
    this.SetOpenUpwards(MobileVylUiContext.GetContext().GetDeviceScreenHeight() < bottom);
  }
  override _CloseAttached(): void {
    this.CloseOptions();
  }

  override OnCreateOptionView(): MobileVylUiView {
    const view = new MobileVylUiTextView();
    view.SetTextPadding(5, 0, 5, 0);
    this._CallLater(() => {
      if (view.GetHeight() > 0) this.optionHeight = view.GetHeight();
    }, 5);
    return view;
  }
}
