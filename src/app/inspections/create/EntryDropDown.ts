/** A choice out of a list of the inspection service's: an entry has a name that people see, and a value that the host wants. */
import { VerticalAlignment } from "../../../framework/bridge/enums.ts";
import { MobileVylUiDropDownControl, MobileVylUiTextView } from "../../../framework/ui.ts";
import { textOf } from "../../../OstrelUi/widgets/table/tableCells.ts";

export type Entry = Readonly<Record<string, unknown>>;

const textInset = 8;

export class EntryDropDown extends MobileVylUiDropDownControl {
  declare m_data: readonly Entry[];
  declare m_textKey: string;
  declare m_valueKey: string;
  declare m_mostRows: number;
  /** For names that aren't unique. */
  declare m_showValues: boolean;
  // Null while nothing is selected.
  declare m_selectedValue: unknown;
  declare m_selectedIndex: number | null;
  /** Hook: people, or the owner, have chosen. */
  declare OnSelected: () => unknown;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_data = [];
    this.m_textKey = "";
    this.m_valueKey = "";
    this.m_mostRows = 0;
    this.m_showValues = false;
    this.m_selectedValue = null;
    this.m_selectedIndex = null;
    this.OnSelected = () => {};
  }

  /** Nothing is selected then. */
  SetEntries(entries: readonly Entry[]): void {
    this.m_data = entries;
    this.m_selectedValue = null;
    this.m_selectedIndex = null;
    this.ClearCurrentOptionView();
    this.SetOptionCount(entries.length);
    this.SetVisibleOptionRowsCount(Math.min(entries.length, this.m_mostRows));
    this.ReloadOptions();
  }
  SelectFirst(): void {
    if (this.m_data.length > 0) this.SelectOption(0);
  }

  override OnCreateOptionView(): MobileVylUiTextView {
    const option = new MobileVylUiTextView();
    option.Configure({
      text: { size: 14, padding: [textInset, 0, textInset, 0], verticalAlignment: VerticalAlignment.Middle },
    });
    option.SetIsMultiline(false);
    option.SetDisablePointerEvents();
    return option;
  }
  override OnConfigureOptionView(view: MobileVylUiTextView, position: number): void {
    const entry = this.m_data[position] ?? {};
    const name = textOf(entry[this.m_textKey]);
    view.SetText(this.m_showValues ? `${name} (${textOf(entry[this.m_valueKey])})` : name);
  }
  override OnOptionSelected(index: number): void {
    this.m_selectedIndex = index;
    this.m_selectedValue = this.m_data[index]?.[this.m_valueKey] ?? null;
    this.OnSelected();
  }
}
