/**
 * One value out of several, or some of them. The list knows one thing, its choice, which is what the record has: the text and the
 * marks follow from it. `_Show` takes it from the record, `_Choose` gives it to the record. Options may come later than the value, and
 * change: then the choice only shows anew.
 */

import { MobileVylUiContext, type MobileVylUiView } from "../../../framework/ui.ts";
import { ColorScheme } from "../../schemes/ColorScheme.ts";
import { findPlaces, isOption, readOptions, type SelectOption, toChoices, toggle } from "../data/options.ts";
import { isMissing, toFormText } from "../data/values.ts";
import { white } from "../layout/styles.ts";
import { FormDropDown } from "./FormDropDown.ts";

const nothing: SelectOption = { Value: null, DisplayLabel: "" };
const isEmpty = (value: unknown): boolean => isMissing(value) || value === "";

export class SelectList extends FormDropDown {
  declare m_multiSelect: boolean;
  /** What the record has. A value that isn't on offer has no label: nobody sees it. Several values are a choice of their own. */
  declare m_choice: SelectOption;
  /** What a rule or a screen has given before there was an option for it: the record gets it when there is. */
  declare m_tempSelection: unknown;
  /** Nobody chooses that anew: when it comes, its rules change no other value. */
  declare private _isOldChoice: boolean;
  /** A query for options, which may be asked again. */
  declare listString: string;
  /** The options are the project's members. */
  declare isUserList: boolean;
  /** What they depend on has been changed: the next ones say whether the choice still holds. */
  declare private _isChoiceInDoubt: boolean;
  /** The form or the host keeps it from being changed. Where a rule does, people may choose again later. */
  declare private _isFixed: boolean;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_multiSelect = false;
    this.m_choice = nothing;
    this.m_tempSelection = undefined;
    this._isOldChoice = false;
    this.listString = "";
    this.isUserList = false;
    this._isChoiceInDoubt = false;
    this._isFixed = false;
  }
  EnableMultiSelect(): void {
    this.m_multiSelect = true;
    // What lies beneath the list hears of presses on the options, too: others may follow.
    this.m_modalBlocker.OnPointerUp = () => {
      const pressed = MobileVylUiContext.GetContext().GetPointerDownTargetId();
      if (pressed === this.m_modalBlocker.GetId()) this.CloseOptions();
      return false;
    };
  }

  // The choice.

  private _Show(choice: SelectOption): void {
    this.m_choice = choice;
    this.m_selectedOptionIndex = this.filteredOptions.indexOf(choice);
    if (this.m_isOpen) this.m_optionsListView.Update();
    // What people are looking for stays, for the rest of the word.
    const isSearching = this.m_isFocused && this.filterString !== "" && !this.selectedByTyping;
    if (this.ListItems && !isSearching) this.SetOptionText(choice.DisplayLabel);
  }
  /** A member's id goes and comes with the name. */
  private _Choose(choice: SelectOption): void {
    this.m_tempSelection = undefined;
    this._Show(choice);
    const hasIds = this.ListItems?.some(({ UserId }) => UserId !== undefined);
    if (hasIds && this.Binding) {
      this.m_builder?.SendChangeRequest(`${this.Binding}Id`, choice.UserId ?? null, this.id);
    }
    this._Report(choice.Value);
  }
  /** Of equal options the last. */
  private _Find(value: unknown): SelectOption {
    if (this.m_multiSelect) {
      const Value = toChoices(value);
      return { Value, DisplayLabel: Value.replaceAll(",", ", ") };
    }
    const options = this.ListItems?.filter((option) => this.CheckValue(value, option));
    return options?.at(-1) ?? { Value: value, DisplayLabel: "" };
  }
  CheckValue(value: unknown, item: unknown): boolean {
    return isOption(value, item);
  }

  /** A table's row may have shown another record. */
  override _ShowValue(value: unknown): void {
    this.m_tempSelection = undefined;
    this._isChoiceInDoubt = false;
    this._EndSearch();
    this._Show(this._Find(value));
  }
  override Clear(): void {
    this._ShowValue(null);
  }
  override UnfreezeChanges(): void {
    super.UnfreezeChanges();
    // No rule has run yet.
    this._isFixed = this.isReadOnly;
    this._ChooseWaiting();
  }
  private _ChooseWaiting(): boolean {
    const { m_tempSelection: value } = this;
    if (value === undefined) return false;
    const choose = () => this.SetSelection(value) !== undefined;
    return this._isOldChoice && this.m_builder ? this.m_builder._KeepingValues(choose) : choose();
  }

  /** Chooses the value, or waits for an option that has it. Gives the option's place. Several values only show. */
  SetSelection(value: unknown): number | undefined {
    if (this.m_multiSelect) {
      if (!isEmpty(value)) this._Show(this._Find(value));
      return undefined;
    }
    const place = this.options.indexOf(this._Find(value));
    this.m_tempSelection = place < 0 && !isEmpty(value) ? value : undefined;
    this._isOldChoice = this.m_builder?.m_keepsValues ?? false;
    if (place < 0) return undefined;
    this.OnFilterOptionSelected(place);
    return place;
  }
  /** A rule empties the list with an empty text. */
  override _ChangeValue(value: unknown): void {
    if (this.m_multiSelect) this._Choose(isEmpty(value) ? nothing : this._Find(value));
    else if (this.SetSelection(value) === undefined && isEmpty(value)) this._Choose(nothing);
  }

  /** -1 takes the choice back. A list of several choices stays open for the next one. */
  override SelectOption(position: number): void {
    if (position === -1) {
      this.SubmitChanges(-1);
      this.CloseOptions();
    } else if (this.m_multiSelect) this.OnOptionSelected(position);
    else super.SelectOption(position);
  }
  override OnFilterOptionSelected(position: number): void {
    const option = this.ListItems?.[position];
    if (!option) {
      // Owners of a list that is bound to nothing aren't told: they keep it.
      if (this.Binding && this.options.includes(this.m_choice)) this._Choose(nothing);
      return;
    }
    if (!this.selectedByTyping) this._EndSearch();
    if (!this.m_multiSelect) this._Show(option);
    this.OnChange(position);
    if (this.m_multiSelect) this._SelectText();
  }
  /** Owners replace it. */
  OnChange(position: number): void {
    if (this.m_changesFrozen) return;
    this.SubmitChanges(position);
    this._RunScripts(this.ChangeEvents);
  }
  /** Reports the option at that place; -1 is none, unless there are several choices. */
  override SubmitChanges(position?: unknown): void {
    if (position === -1 && (!this.m_multiSelect || !this.m_choice.DisplayLabel)) this._Choose(nothing);
    const option = this.ListItems?.[position as number];
    if (!option) return;
    // Whoever has typed a short label may be on the way to a longer one.
    if (!this.selectedByTyping) this.m_textInput.RequestKeyboardClose();
    this._Choose(this.m_multiSelect ? this._Toggle(position as number) : option);
  }

  // Several choices.

  /** Of several members the record has the id of one: of whoever was added last, or of somebody who is left. */
  private _Toggle(place: number): SelectOption {
    const choice = this._Find(toggle(toFormText(this.m_choice.Value), place, this.options));
    const chosen = findPlaces(toFormText(choice.Value), this.options);
    const member = this.options[chosen.includes(place) ? place : (chosen.at(-1) ?? -1)];
    return { ...choice, UserId: member?.UserId };
  }
  /** Places in `ListItems`. */
  get m_selectedOptions(): number[] {
    return findPlaces(toFormText(this.m_choice.Value), this.options);
  }
  SelectOptions(values: readonly unknown[]): void {
    this._Show(this._Find(values.map(toFormText).join(",")));
  }
  UpdateMultiSelectText(): string {
    return this.m_choice.DisplayLabel;
  }

  // Options.

  SetListItems(items: unknown): void {
    const before = this.m_choice;
    const wasOnOffer = this.options.includes(before);
    const isInDoubt = this._isChoiceInDoubt;
    this._isChoiceInDoubt = false;
    this.ListItems = readOptions(items);
    this.options = this.ListItems;
    this.m_retry = null;
    this.SetPlaceholderText(this.m_placeholderText);
    this._UpdateUse();
    if (!this.m_isFocused) this.filterString = "";
    this._Narrow();
    this._Show(this._Find(this.m_choice.Value));
    if (this.m_isOpen) this.Refresh();
    else this.SetOptionCount(this.filteredOptions.length);
    if (this.m_changesFrozen || this._ChooseWaiting()) return;
    // Rules may wait for what the record has. They ran when it was chosen: what people have entered since then stays.
    const isOnOffer = this.options.includes(this.m_choice);
    if (!wasOnOffer && isOnOffer) this.m_builder?._KeepingValues(() => this._RunScripts(this.ChangeEvents));
    if (!isInDoubt || !wasOnOffer || isOnOffer || this.m_multiSelect) return;
    // Nobody could choose again; and of a table's rows only those on screen would lose theirs.
    if ((this.isReadOnly && this._isFixed) || this.containerBinding) return;
    // Nobody would see that the record still has it. It comes back with its option.
    this._Choose(nothing);
    this.m_tempSelection = before.Value;
    this._isOldChoice = true;
  }
  override OnDependentDataChange(): void {
    this._isChoiceInDoubt = true;
    this.m_builder?.RequestDynamicListQuery(this.id, this.listString);
  }

  // Typing.

  /** The whole list again. What is chosen may not have been in the narrowed one. */
  protected override _ClearFilter(): void {
    this.filterString = "";
    this.Filter(this.options.indexOf(this.m_choice));
  }
  private _EndSearch(): void {
    if (this.filterString !== "") this._ClearFilter();
  }
  override OnSearchValueChange(text: string, wasCleared?: boolean, wasEnter?: boolean): void {
    // Nobody has typed that.
    if (text !== "" && text === this.m_choice.DisplayLabel) {
      this._EndSearch();
      return;
    }
    super.OnSearchValueChange(text, wasCleared, wasEnter);
    if (!wasEnter || !this.m_multiSelect) return;
    const typed = this.options.indexOf(this.filteredOptions[super._FindTyped()]);
    if (typed >= 0 && !this.m_selectedOptions.includes(typed)) this.OnFilterOptionSelected(typed);
  }
  /** Of several choices none is made or taken back before people say so: "Valve 2" may be on the way to "Valve 20". */
  protected override _FindTyped(): number {
    return this.m_multiSelect ? -1 : super._FindTyped();
  }
  /** What was typed and is no choice isn't in the record either. Who goes on at once doesn't wait for the search. */
  override _OnBlur(): void {
    super._OnBlur();
    const isSearchDue = this.m_delayedSearchId !== undefined;
    this._CancelDelayedSearch();
    const text = this.m_textInput.GetText().toLowerCase();
    const named = this.options.filter(({ DisplayLabel }) => DisplayLabel.toLowerCase() === text);
    const isChosen = isSearchDue && !this.m_multiSelect && named.length === 1 && named[0] !== this.m_choice;
    if (isChosen) this.OnFilterOptionSelected(this.options.indexOf(named[0]));
    else if (this.m_textInput.m_isEditable) this._Show(this.m_choice);
  }

  override OnConfigureOptionView(view: MobileVylUiView, position: number): void {
    super.OnConfigureOptionView(view, position);
    if (!this.m_multiSelect) return;
    const isChosen = this.m_selectedOptions.includes(this.options.indexOf(this.filteredOptions[position]));
    view.SetBackgroundColor(isChosen ? ColorScheme.current.BasicTextButtonBackground : white);
  }
}
