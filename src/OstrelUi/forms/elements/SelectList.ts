/**
 * One value out of several, or some of them. The options come with the definition or, later, from the host: the list keeps the
 * value that it was given last, or that people chose, and shows it as soon as there is an option for it.
 */

import { MobileVylUiContext, MobileVylUiTextView, type MobileVylUiView } from "../../../framework/ui.ts";
import { DeviceIsPhone } from "../../device.ts";
import { ColorScheme } from "../../schemes/ColorScheme.ts";
import type { FormBuilder } from "../builder/FormBuilder.ts";
import { isOption, readOptions, type SelectOption } from "../data/options.ts";
import { isMissing, isOn, toFormText } from "../data/values.ts";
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
const white = 0xffffffff | 0;

export class SelectList extends formInput(OstrelUiFilterDropDown, "SelectList") {
  /** None until there are options. It is the list of `options` itself. */
  declare ListItems: SelectOption[] | null;
  declare m_multiSelect: boolean;
  /** Places in `ListItems`, in the order of their decimal texts: 10 before 2. */
  declare m_selectedOptions: number[];
  /** The list's value, whether or not there is an option for it. Undefined until there is one. */
  declare m_tempSelection: unknown;
  /** Whether the field shows an option that was chosen, so that typing takes a choice back. */
  declare m_hasChoice: boolean;
  /** What the field goes back to when typing has led to no choice. */
  declare m_shownChoice: string;
  /** A query for options, which may be asked again. */
  declare listString: string;
  /** The options are the project's members. */
  declare isUserList: boolean;
  /** What asks for the options again, after nobody has given them. */
  declare m_retry: (() => void) | null;
  declare optionHeight: number;
  declare isReadOnly: boolean;
  declare m_following: NextInput | null;
  declare m_stopHearingKeys: (() => void) | null;

  constructor(builder: FormBuilder) {
    super(builder);
    this.SetMaxVisibleOptions(this._GetRowLimit());
    this.m_textInput.SetEditable(false);
    // All of it is seen, so that its frame shows people where their keys go.
    this.m_textInput.AlignBottomToBottom(this, 3);
    this.m_textInput.SetTextPadding(5, 0, 0, 0);
  }
  override _SetDefaults(): void {
    super._SetDefaults();
    this.ListItems = null;
    this.m_multiSelect = false;
    this.m_selectedOptions = [];
    this.m_tempSelection = undefined;
    this.m_hasChoice = false;
    this.m_shownChoice = "";
    this.listString = "";
    this.isUserList = false;
    this.m_retry = null;
    this.optionHeight = 19.5;
    this.isReadOnly = false;
    this.m_following = null;
    this.m_stopHearingKeys = null;
  }
  private _GetRowLimit(): number {
    return DeviceIsPhone() ? rowLimits.phone : rowLimits.others;
  }
  /** A form has its own looks, and its own mark for what the host refuses. */
  override CheckValidSelectedOption(): void {}

  EnableMultiSelect(): void {
    this.m_multiSelect = true;
    // What lies beneath the list hears of presses on the options, too: others may follow.
    this.m_modalBlocker.OnPointerUp = () => {
      const pressed = MobileVylUiContext.GetContext().GetPointerDownTargetId();
      if (pressed === this.m_modalBlocker.GetId()) this.CloseOptions();
      return false;
    };
  }

  override Clear(): void {
    this.m_tempSelection = undefined;
    this._ShowNoChoice();
  }
  private _ShowNoChoice(): void {
    this.ClearCurrentOptionView();
    this.m_hasChoice = false;
    this.m_selectedOptions = [];
    this.SetOptionText("");
  }
  override SetReadOnly(readOnly: unknown): void {
    this.isReadOnly = isOn(readOnly);
    if (this.isReadOnly) {
      this.CloseOptions();
      this.m_arrowImageView.Hide();
      this.SetDisablePointerEvents();
      this.SetBackgroundColor(238, 240, 243);
    } else {
      this.m_arrowImageView.Show();
      this.UnsetDisablePointerEvents();
      this.SetBackgroundColor(white);
    }
    this._UpdateTyping();
  }
  private _UpdateTyping(): void {
    this.m_textInput.SetEditable(!this.isReadOnly && (this.ListItems?.length ?? 0) >= manyOptions);
  }

  // Options.

  SetListItems(items: unknown): void {
    const options = readOptions(items);
    // Android's hosts cut the last row of a list that stays open.
    if (this.m_multiSelect && this.IsAndroidPlatform()) options.push({ DisplayLabel: "" });
    this.m_retry = null;
    this.SetPlaceholderText(this.m_placeholderText);
    this.ListItems = options;
    this.options = options;
    this.filterString = "";
    this.ResetFilter();
    this._ShowNoChoice();
    this.SetOptionCount(options.length);
    this._UpdateTyping();
    if (!isMissing(this.m_tempSelection) && this.m_tempSelection !== "")
      this.SetSelection(this.m_tempSelection);
  }
  /** Without that last one. */
  override SetOptionCount(count: number): void {
    const last = this.filteredOptions[count - 1] as SelectOption | undefined;
    const isPadded = last !== undefined && last.Value === undefined;
    super.SetOptionCount(isPadded ? count - 1 : count);
  }
  CheckValue(value: unknown, item: unknown): boolean {
    return isOption(value, item);
  }

  /** Shows the value, and reports it like a choice of the user's unless the list is frozen. Gives the option's place. */
  SetSelection(value: unknown): number | undefined {
    this.m_tempSelection = value;
    if (!this.ListItems) return undefined;
    if (this.m_multiSelect) {
      if (isMissing(value) || value === "") return undefined;
      const text = toFormText(value);
      this.SelectOptions(text.split(","));
      this.SetOptionText(text.replaceAll(",", ", "));
      return undefined;
    }
    const index = this.ListItems.map((option) => this.CheckValue(value, option)).lastIndexOf(true);
    if (index < 0) return undefined;
    if (this.filterString !== "") this._ClearFilter();
    this.SelectOption(index);
    this.SetOptionText(this.ListItems[index].DisplayLabel);
    return index;
  }
  SelectOptions(values: readonly unknown[]): void {
    const texts = values.map(toFormText);
    const places = (this.ListItems ?? []).keys();
    this.m_selectedOptions = [...places]
      .filter((place) => {
        const value = this.ListItems?.[place].Value;
        return !isMissing(value) && texts.includes(toFormText(value));
      })
      .sort();
  }
  UpdateMultiSelectText(): string {
    return this.m_selectedOptions.map((place) => toFormText(this.ListItems?.[place].Value)).join(", ");
  }

  override SetOptionText(label: string): void {
    this.m_shownChoice = label;
    super.SetOptionText(label);
  }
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
  /** What was typed and is no choice isn't in the record either. */
  override _OnBlur(): void {
    super._OnBlur();
    this.m_stopHearingKeys?.();
    this.m_stopHearingKeys = null;
    this._CancelDelayedSearch();
    if (this.m_textInput.GetText() !== this.m_shownChoice) this.SetOptionText(this.m_shownChoice);
  }

  // Choosing.

  /** -1 takes the choice back. */
  override SelectOption(position: number): void {
    if (position === -1) {
      this.m_selectedOptionIndex = -1;
      this.m_hasChoice = false;
      if (!this.m_multiSelect) this.SetOptionText("");
      this.SubmitChanges(-1);
      this.CloseOptions();
    } else if (this.m_multiSelect) {
      if ((this.filteredOptions[position] as SelectOption | undefined)?.Value === undefined) return;
      this.OnOptionSelected(position);
      this.m_optionsListView.Update();
    } else super.SelectOption(position);
  }
  override OnFilterOptionSelected(position: number): void {
    const hadChoice = this.m_hasChoice;
    this.m_hasChoice = position >= 0 && !this.m_multiSelect;
    if (position >= 0) this.OnChange(position);
    else if (hadChoice) {
      // The typed text stays, for the rest of the word.
      this.m_shownChoice = "";
      this.SubmitChanges(-1);
    }
  }
  /** Owners replace it. */
  OnChange(position: number): void {
    if (this.m_changesFrozen) return;
    this.SubmitChanges(position);
    this._RunScripts(this.ChangeEvents);
  }
  /** Reports the option at that place; -1 is none. */
  override SubmitChanges(position?: unknown): void {
    if (position === -1) {
      if (this.m_selectedOptions.length > 0) return;
      this.m_tempSelection = undefined;
      this._Report(null);
      return;
    }
    const option = this.ListItems?.[position as number];
    if (option?.Value === undefined) return;
    if (this.m_multiSelect) this._Toggle(position as number);
    else {
      this.m_tempSelection = option.Value;
      this.SetOptionText(option.DisplayLabel);
    }
    // Whoever has typed a short label may be on the way to a longer one.
    if (!this.selectedByTyping) this.m_textInput.RequestKeyboardClose();
    if (option.UserId !== undefined && this.Binding) {
      this.m_builder?.SendChangeRequest(`${this.Binding}Id`, option.UserId, this.id);
    }
    this._Report(this.m_tempSelection);
  }
  private _Toggle(position: number): void {
    const isSelected = this.m_selectedOptions.includes(position);
    const others = this.m_selectedOptions.filter((place) => place !== position);
    this.m_selectedOptions = isSelected ? others : [...others, position].sort();
    const text = this.UpdateMultiSelectText();
    this.SetOptionText(text);
    this.m_tempSelection = text.replaceAll(", ", ",");
  }

  /** In a table's row, the former record's choice goes. */
  override _ShowValue(value: unknown): void {
    const hasOption = this.SetSelection(value) !== undefined;
    const hasOptions = this.m_multiSelect && value !== "";
    if (!this.ListItems || hasOption || hasOptions) return;
    this._ShowNoChoice();
  }
  /** A rule empties the list with an empty text. A value without an option waits for one. */
  override _ChangeValue(value: unknown): void {
    const isEmpty = isMissing(value) || value === "";
    if (this.SetSelection(value) !== undefined) return;
    if (isEmpty) {
      this.m_selectedOptions = [];
      this.SetOptionText("");
      this.SelectOption(-1);
    } else if (this.m_multiSelect) this._Report(this.m_tempSelection);
  }
  override OnDependentDataChange(): void {
    this.m_builder?.RequestDynamicListQuery(this.id, this.listString);
  }

  /** Without its options the list says so, and the next press asks for them. */
  _OfferRetry(retry: () => void): void {
    this.m_retry = retry;
    if (!this.ListItems) this.m_textInput.SetPlaceholderText(l10n.BUTTON_Retry);
  }

  // Opening.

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
    if (this.isReadOnly) return;
    this.m_retry?.();
    if (!this.ListItems) return;
    // Who has touched the text itself means to type.
    if (!this.m_isFocused || !this.m_textInput.m_isEditable) this.m_builder?.BlurInputs();
    this._CallLater(() => {
      this._ChooseSide();
      // No keyboard opens where nothing can be typed.
      if (!isPressed || !this.m_textInput.m_isEditable) this.m_textInput.SetFocus();
      this._CallLater(() => {
        this.OpenOptions();
        this._SelectText();
      });
    });
  }
  /** Whoever types now searches, and doesn't change the name of the choice. */
  private _SelectText(): void {
    const input = this.m_textInput;
    if (this.m_isFocused && input.m_isEditable) input.SetTextSelectionIndices(0, input.GetText().length);
  }
  private _ChooseSide(): void {
    const rows = Math.min(this._GetRowLimit(), this.ListItems?.length ?? 0);
    const bottom =
      this.GetTopPositionRelativeToScreen() + this.GetHeight() + (this.optionHeight + optionGap) * rows;
    this.SetOpenUpwards(MobileVylUiContext.GetContext().GetDeviceScreenHeight() < bottom);
  }

  override OnCreateOptionView(): MobileVylUiView {
    const view = new MobileVylUiTextView();
    view.SetTextPadding(5, 0, 5, 0);
    this._CallLater(() => {
      if (view.GetHeight() > 0) this.optionHeight = view.GetHeight();
    }, 5);
    return view;
  }
  override OnConfigureOptionView(view: MobileVylUiView, position: number): void {
    super.OnConfigureOptionView(view, position);
    if (!this.m_multiSelect) return;
    const option = this.filteredOptions[position] as SelectOption;
    const isSelected = this.m_selectedOptions.includes(this.options.indexOf(option));
    view.SetBackgroundColor(isSelected ? ColorScheme.current.BasicTextButtonBackground : white);
    if (option.Value === undefined) view.Hide();
    else view.Show();
  }
}
