/**
 * A drop-down whose box is a text field. Typing narrows the list to the options with that text in their label, and a label typed
 * in full is chosen. The client sets `options` and `filteredOptions` to one list, and writes the chosen label with `SetOptionText`.
 */
import { Corners, VerticalAlignment } from "../../../framework/bridge/enums.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiContext,
  MobileVylUiDropDownControl,
  MobileVylUiTextField,
  MobileVylUiTextInputView,
  MobileVylUiTextView,
  type MobileVylUiView,
} from "../../../framework/ui.ts";
import { DeviceIsPhone, DeviceIsTablet } from "../../device.ts";
import { coveredByKeyboard } from "../../text/keyboardCover.ts";
import type { ViewConfiguration } from "../../views/configure.ts";

/** As much of an option as is read here. */
export interface FilterOption {
  DisplayLabel?: string | null;
  /** A second line, for clients that show one. */
  Sublabel?: string | null;
}

/** What other views take beside it has no effect here. */
export interface FilterDropDownConfiguration extends ViewConfiguration {
  borderWidth?: number;
  borderColor?: number;
  /** While nothing is chosen, once something was typed. */
  highlightedBorderWidth?: number;
  highlightedBorderColor?: number;
  /** Option views are containers, which may have a second line. */
  addOptionsBorder?: boolean;
  editableOnPhone?: boolean;
  /** Opening the list puts the cursor into the field on phones and tablets too. */
  focusFieldOnMobile?: boolean;
  showSublabel?: boolean;
}

/** From the last key to the narrowed list, in milliseconds. */
const typingPause = 250;
const textSize = 14;
const grey = 0x808080ff | 0;

const context = () => MobileVylUiContext.GetContext();
const labelOf = (option?: FilterOption) => String(option?.DisplayLabel ?? "");

export class OstrelUiFilterDropDown<Option extends FilterOption = FilterOption>
  extends coveredByKeyboard(MobileVylUiDropDownControl)
  implements Required<Omit<FilterDropDownConfiguration, keyof ViewConfiguration>>
{
  declare m_maxVisibleOptions: number;
  declare borderWidth: number;
  declare borderColor: number;
  declare highlightedBorderWidth: number;
  declare highlightedBorderColor: number;
  declare addOptionsBorder: boolean;
  declare editableOnPhone: boolean;
  declare focusFieldOnMobile: boolean;
  declare showSublabel: boolean;
  /** The choice being made comes from a label typed in full. */
  declare selectedByTyping: boolean;
  /** The last filter left one option alone, and its label was typed in full. */
  declare singleIdenticalMatchFound: boolean;
  declare m_textInput: MobileVylUiTextInputView;
  declare options: Option[];
  /** What the list shows: `m_selectedOptionIndex` is a place in it. */
  declare filteredOptions: Option[];
  /** In lower case. */
  declare filterString: string;
  /** Whether an empty choice is marked. */
  declare m_initialVailidation: boolean;
  declare m_shouldShowTooltips: boolean;
  declare m_delayedSearchId?: number;

  constructor(
    height?: number | null,
    width?: number | null,
    validateOnCreate?: boolean | null,
    useTextFieldControl?: boolean | null,
    shouldShowTooltips?: boolean | null,
  ) {
    super();
    this.SetVisibleOptionRowsCount(this.m_maxVisibleOptions);
    if (height && width) {
      this.SetOptionHeight(height);
      this.SetDimensions(width, height);
    }
    this.m_optionsContainer.SetCornerRadius(3, Corners.Bottom);
    this.m_textInput = this._CreateTextInput(Boolean(useTextFieldControl));
    this._PlaceTextInput(height, width);
    if (DeviceIsPhone()) this.m_textInput.SetEditable(false);
    this.AddView(this.m_textInput);
    this.m_initialVailidation = Boolean(validateOnCreate);
    this.m_shouldShowTooltips = Boolean(shouldShowTooltips);
    this.Filter();
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_maxVisibleOptions = 7;
    this.borderWidth = 0;
    this.borderColor = 0x000000ff;
    this.highlightedBorderWidth = 3;
    this.highlightedBorderColor = 0xff0000ff | 0;
    this.addOptionsBorder = false;
    this.editableOnPhone = false;
    this.focusFieldOnMobile = false;
    this.showSublabel = false;
    this.selectedByTyping = false;
    this.singleIdenticalMatchFound = false;
    this.options = [];
    this.filteredOptions = this.options;
    this.filterString = "";
    this.m_initialVailidation = false;
    this.m_shouldShowTooltips = false;
  }

  private _CreateTextInput(isField: boolean): MobileVylUiTextInputView {
    const input = isField ? new MobileVylUiTextField() : new MobileVylUiTextInputView();
    input.SetTextPadding(5, 0, 0, 0);
    // A mouse that is let go over the field means the field.
    if (isField) this.OnPointerUp = () => true;
    input.SetTextSize(textSize);
    input.SetBorderWidth(0);
    // Hosts may report what the program has written as well.
    const report = input._OnChange;
    input._OnChange = () => input.GetText() !== input.m_shownText && report.call(input);
    input.OnChange = () => this._DelayedChange();
    input.OnReturnKeyPress = () => this._OnReturnKeyPress();
    input.OnFocus = () => this._OnFocus();
    input.OnBlur = () => this._OnBlur();
    return input;
  }
  private _PlaceTextInput(height?: number | null, width?: number | null): void {
    const input = this.m_textInput;
    if (height && width) {
      input.SetDimensions(width - 44, height - 8);
      input.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint(), 2);
      return;
    }
    input.LeftTopCorner().Align(this.LeftTopCorner(), 2, false, 3);
    // The line that native fields draw beneath the text is to lie outside the box there, the text in its middle.
    const isLineHidden = this.IsAndroidPlatform();
    input.RightBottomCorner().Align(this.RightBottomCorner(), 42, false, isLineHidden ? -6 : 3);
    input.SetTextPadding(5, 0, 0, isLineHidden ? 9 : 0);
  }

  /** Takes these values alone: what is left out is off. */
  override Configure(args: FilterDropDownConfiguration): void {
    this.borderWidth = args.borderWidth ?? 0;
    this.borderColor = args.borderColor ?? 0;
    this.highlightedBorderWidth = args.highlightedBorderWidth ?? 0;
    this.highlightedBorderColor = args.highlightedBorderColor ?? 0;
    this.addOptionsBorder = Boolean(args.addOptionsBorder);
    this.editableOnPhone = Boolean(args.editableOnPhone);
    this.focusFieldOnMobile = Boolean(args.focusFieldOnMobile);
    this.showSublabel = Boolean(args.showSublabel);
    if (DeviceIsPhone()) this.m_textInput.SetEditable(this.editableOnPhone);
  }
  SetOptionText(label: string): void {
    this.m_textInput.SetText(label);
  }
  override SetPlaceholderText(label: string): void {
    this.m_placeholderText = label;
    this.m_textInput.SetPlaceholderText(label);
  }
  SetMaxVisibleOptions(count: number): void {
    this.m_maxVisibleOptions = count;
    this.SetVisibleOptionRowsCount(count);
  }

  // For clients.

  /** A place in `options`, or -1 when a filter leaves nothing chosen. */
  OnFilterOptionSelected(_index: number): void {}

  // Typing.

  _DelayedChange(): void {
    this.m_textInput.SetTooltip(this.m_textInput.GetText());
    this._CancelDelayedSearch();
    this.m_delayedSearchId = context().RequestDelayedCallback(() => {
      this.m_delayedSearchId = undefined;
      this._OnChange(false, false, false);
    }, typingPause);
  }
  _CancelDelayedSearch(): void {
    if (this.m_delayedSearchId !== undefined) context().CancelDelayedCallback(this.m_delayedSearchId);
    this.m_delayedSearchId = undefined;
  }
  _OnChange(wasCleared?: boolean, wasEnter?: boolean, _wasSet?: boolean): void {
    if (!this.m_isFocused) return;
    this.OnSearchValueChange(this.m_textInput.GetText(), Boolean(wasCleared), Boolean(wasEnter));
    if (this.filteredOptions.length > 0 && !this.singleIdenticalMatchFound) this.OpenOptions(true);
  }
  /** True keeps the return character out of the text. */
  _OnReturnKeyPress(): boolean {
    this.CloseOptions();
    this.m_textInput.RequestKeyboardClose();
    this._OnChange(false, true, false);
    return true;
  }

  OnSearchValueChange(value: string, _wasCleared?: boolean, _wasEnter?: boolean): void {
    const filter = value.toLowerCase();
    if (filter === this.filterString && !this._IsChoiceOverwritten(value)) return;
    this.m_initialVailidation = true;
    this.filterString = filter;
    this.Filter();
  }
  /** A label may be changed into the very text that was the filter when it was chosen, or be deleted when there was none. */
  protected _IsChoiceOverwritten(text: string): boolean {
    const choice = this.filteredOptions[this.m_selectedOptionIndex];
    return choice !== undefined && labelOf(choice) !== text;
  }

  /** Narrows the list. What was chosen before is no longer, unless it is named. */
  Filter(selectedIndex = -1): void {
    this.m_selectedOptionIndex = selectedIndex;
    this._Narrow();
    if (this.filterString !== "") this._ChooseTyped();
    if (this.m_selectedOptionIndex === -1) this.OnFilterOptionSelected(-1);
    this.Refresh();
  }
  protected _Narrow(): void {
    this.ResetFilter();
    if (this.filterString === "") return;
    this.filteredOptions = this.options.filter((option) =>
      labelOf(option).toLowerCase().includes(this.filterString),
    );
  }
  private _ChooseTyped(): void {
    const typed = this._FindTyped();
    this.singleIdenticalMatchFound = typed >= 0 && this.filteredOptions.length === 1;
    if (typed < 0) return;
    this.selectedByTyping = true;
    this.SelectOption(typed);
  }
  /** The place of the option whose label was typed in full; -1 when there are several, too. */
  protected _FindTyped(): number {
    const labels = this.filteredOptions.map((option) => labelOf(option).toLowerCase());
    const place = labels.indexOf(this.filterString);
    return place === labels.lastIndexOf(this.filterString) ? place : -1;
  }
  ResetFilter(): void {
    this.filteredOptions = this.options;
  }

  Refresh(): void {
    this.m_optionsListView.ScrollToTop();
    const count = this.filteredOptions.length;
    this.SetVisibleOptionRowsCount(Math.min(count, this.m_maxVisibleOptions));
    this.SetOptionCount(count);
    if (count === 0) this.CloseOptions();
    this.CheckValidSelectedOption();
  }
  CheckValidSelectedOption(): void {
    const isMarked = this.m_selectedOptionIndex === -1 && this.m_initialVailidation;
    this.SetBorderWidth(isMarked ? this.highlightedBorderWidth : this.borderWidth);
    this.SetBorderColor(isMarked ? this.highlightedBorderColor : this.borderColor);
  }

  // The list.

  /** The whole list, unless it is to stay as narrow as it is. */
  override OpenOptions(shouldNotClearFilter = false): void {
    if (!shouldNotClearFilter) {
      this._ClearFilter();
      const isDesktop = !DeviceIsPhone() && !DeviceIsTablet();
      if (this.focusFieldOnMobile || isDesktop) this.m_textInput.SetFocus();
    }
    super.OpenOptions();
  }
  /** What was chosen in the narrowed list stays chosen in the whole one. */
  protected _ClearFilter(): void {
    const choice = this.filteredOptions[this.m_selectedOptionIndex];
    this.filterString = "";
    this.Filter(choice ? this.options.indexOf(choice) : -1);
  }

  override OnOptionSelected(position: number): void {
    const option = this.filteredOptions[position];
    try {
      this.OnFilterOptionSelected(option ? this.options.indexOf(option) : -1);
    } finally {
      this.selectedByTyping = false;
    }
    this.CheckValidSelectedOption();
  }
  /** The field shows the choice. */
  protected override _ShowSelectedOption(): void {}

  override OnCreateOptionView(): MobileVylUiView {
    const label = this._CreateOptionLabel(textSize);
    if (!this.addOptionsBorder) {
      label.SetBackgroundColor(255, 255, 255, 255);
      return label;
    }
    const view = new MobileVylUiContainerView();
    label.LeftTopCorner().Align(view.LeftTopCorner());
    view.AddView(label);
    if (!this.showSublabel) {
      label.RightBottomCorner().Align(view.RightBottomCorner());
      return view;
    }
    label.SetHeight(20);
    label.RightEdge().Align(view.RightEdge());
    const sublabel = this._CreateOptionLabel(10);
    sublabel.Configure({ text: { color: grey, verticalAlignment: VerticalAlignment.Top } });
    sublabel.LeftTopCorner().Align(label.LeftBottomCorner());
    sublabel.RightBottomCorner().Align(view.RightBottomCorner());
    view.AddView(sublabel);
    return view;
  }
  private _CreateOptionLabel(size: number): MobileVylUiTextView {
    const label = new MobileVylUiTextView();
    label.Configure({ text: { size, padding: [8, 0, 8, 0], verticalAlignment: VerticalAlignment.Middle } });
    return label;
  }
  override OnConfigureOptionView(view: MobileVylUiView, position: number): void {
    const option = this.filteredOptions[position];
    if (!option) return;
    const [label, sublabel] = view instanceof MobileVylUiContainerView ? view.GetViews() : [view];
    (label as MobileVylUiTextView).SetText(labelOf(option));
    if (this.m_shouldShowTooltips) view.SetTooltip(labelOf(option));
    (sublabel as MobileVylUiTextView | undefined)?.SetText(String(option.Sublabel ?? ""));
  }

  override _OnDestroy(): void {
    if (!this.__destroyed) this._CancelDelayedSearch();
    super._OnDestroy();
  }
}
