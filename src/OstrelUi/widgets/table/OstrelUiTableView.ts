/**
 * Records in rows and columns. Columns have fixed widths and scroll sideways, rows are a list that scrolls up and down. The owner
 * shows the table when it is in place, and hears of presses on rows, or on cells if he asks for that. The list of items stays
 * his own: he may reorder it and call `ReloadTable`. Positions are those in that list, also while a filter hides some of it.
 */
import { FontWeight, HorizontalAlignment, VerticalAlignment } from "../../../framework/bridge/enums.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiHorizontalScrollView,
  MobileVylUiListView,
  MobileVylUiTextView,
  MobileVylUiView,
} from "../../../framework/ui.ts";
import type { IconButton } from "../../buttons/IconButton.ts";
import { DeviceIsPhone } from "../../device.ts";
import { TableRow } from "./TableRow.ts";
import {
  type CheckBoxCell,
  checkBoxImages,
  createCheckBox,
  kindOf,
  type LinkCell,
  textOf,
  textPadding,
} from "./tableCells.ts";
import {
  DefaultColorScheme,
  DefaultLayoutScheme,
  PhoneLayoutScheme,
  TABLE_COLUMN_TYPE,
  type TableColors,
  type TableColumn,
  type TableItem,
  type TableLayout,
  type TableLink,
} from "./tableSchemes.ts";

/** The item, its row view if there is one now, its index and its section. */
type RowReport<Item> = [item: Item, view: MobileVylUiView | undefined, position: number, section: number];

const transparent = 0x00000000;

function findIndex<Item>(items: readonly Item[], item: Item): number | undefined {
  const index = items.indexOf(item);
  return index < 0 ? undefined : index;
}

/** A member that the item only inherits is none of its own. Lists from servers may have holes. */
const valueOf = (item: object | null, { key }: TableColumn): unknown =>
  item && Object.hasOwn(item, key) ? (item as TableItem)[key] : "";

const isChecked = (item: object): boolean => Boolean((item as TableItem).IsChecked);
function check(item: object, value: boolean): void {
  (item as TableItem).IsChecked = value;
}

export class OstrelUiTableView<
  Item extends object = TableItem,
  Column extends TableColumn = TableColumn,
> extends MobileVylUiHorizontalScrollView {
  declare Columns: readonly Column[];
  declare ColumnCount: number;
  declare colorScheme: TableColors;
  declare layoutScheme: TableLayout;
  declare enableCellPresses: boolean;
  declare items: Item[];
  /** Those that pass the filter; none while there is no filter. */
  declare filteredItems: Item[] | undefined;
  /** As it was given. */
  declare m_filterText: string | null;
  declare header: MobileVylUiContainerView;
  /** The list of the rows. What is selected stands in its `m_selectedItem`, with the position in `items`. */
  declare grid: MobileVylUiListView;
  declare selectionHighlightEnabled: boolean;
  /** In the header of a column of check boxes. */
  declare CheckAllButton: IconButton | undefined;
  /** Of the items shown. */
  declare CheckedItemsCount: number;
  declare AllItemsChecked: boolean;

  /** Tables of colours and sizes take the place of the default ones as a whole. */
  constructor(
    columns: readonly Column[],
    colorScheme?: TableColors | null,
    layoutScheme?: TableLayout | null,
    enableCellPresses?: boolean | null,
  ) {
    super();
    this.Columns = columns;
    this.colorScheme = colorScheme ?? DefaultColorScheme;
    this.layoutScheme = layoutScheme ?? (DeviceIsPhone() ? PhoneLayoutScheme : DefaultLayoutScheme);
    this.enableCellPresses = Boolean(enableCellPresses);
    const { TableBorderWidth } = this.layoutScheme;
    if (this.IsWpfPlatform() && TableBorderWidth !== 0) {
      // The desktop draws no fractions of a line.
      this.layoutScheme = {
        ...this.layoutScheme,
        TableBorderWidth: Math.max(Math.round(TableBorderWidth), 1),
      };
    }
    this.SetBackgroundColor(transparent);
    this.header = new MobileVylUiContainerView();
    this.header.Configure({
      background: this.colorScheme.TableHeaderCellColor,
      height: this.layoutScheme.TableHeaderHeight,
    });
    this.header.AlignLeftToLeft(this);
    this.header.AlignTopToTop(this);
    this.AddView(this.header);
    this._CreateGrid();
    this.SetupHeaderColumns();
    this.Hide();
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.items = [];
    this.filteredItems = undefined;
    this.m_filterText = null;
    this.selectionHighlightEnabled = true;
    this.CheckAllButton = undefined;
    this.CheckedItemsCount = 0;
    this.AllItemsChecked = false;
  }

  private _CreateGrid(): void {
    const grid = new MobileVylUiListView();
    this.grid = grid;
    grid.Configure({
      margin: [0, 0, 0, 0],
      background: transparent,
      rowHeight: this.layoutScheme.TableRowHeight,
    });
    grid.IsArrowKeySelectionNavigationEnabled = true;
    if (!this.enableCellPresses) {
      grid.OnItemSelected = (position, section) => this.OnItemSelected(position, section);
    }
    grid.CreateItemView = () => this.CreateItemView();
    grid.ConfigureItemView = (view, position, section) =>
      this.ConfigureItemView(view as TableRow, position, section);
    grid.AlignLeftToLeft(this);
    grid.AlignTopToBottom(this.header);
    grid.AlignBottomToBottom(this);
    this.AddView(grid);
    if (this.IsWpfPlatform()) MobileVylUiView.SetFocusedView(grid);
  }

  // Hooks for owners. Rows are numbered as in `items`.

  /** When cells take presses. */
  OnCellPressGesture(_rowData: Item, _row: number, _column: number): void {}
  // When rows do:
  OnLinkTap(_link: TableLink): void {}
  OnRowTap(..._row: RowReport<Item>): void {}
  OnRowDoubleClick(..._row: RowReport<Item>): void {}
  OnRowSelect(..._row: RowReport<Item>): void {}
  // Always:
  OnItemButtonToggled(_item: Item, _isChecked: boolean, _totalChecked: number): void {}
  OnColumnButtonToggled(_columnIndex: number, _isToggledOn: boolean): void {}
  /** Only here `position` counts the rows that are shown. */
  OnRowPointerDown(
    _view: MobileVylUiView,
    _position: number,
    _section: number,
    _x: number,
    _y: number,
    _pointerId: number,
    _isTouch: boolean,
  ): void {}

  /** The keys have moved to the row. */
  OnItemSelected(position: number, section: number): void {
    this._OnRowTap(position, section);
  }
  _OnRowTap(position: number, section: number): void {
    this._Report("OnRowTap", position, section);
  }
  _OnRowDoubleClick(position: number, section: number): void {
    this._Report("OnRowDoubleClick", position, section);
  }
  _OnRowSelect(position: number, section: number): void {
    this._Report("OnRowSelect", position, section);
  }
  private _Report(
    hook: "OnRowTap" | "OnRowDoubleClick" | "OnRowSelect",
    position: number,
    section: number,
  ): void {
    const item = this.GetRowData(position);
    if (!item) return;
    this[hook](item, this.grid.GetItemView(position, section), this.FindItemIndex(item) ?? -1, section);
  }

  // Items.

  private _GetShownItems(): Item[] {
    return this.filteredItems ?? this.items;
  }
  /** Without holes. */
  private _GetShownRecords(): Item[] {
    const shown = this._GetShownItems();
    return shown.every(Boolean) ? shown : shown.filter(Boolean);
  }
  /** What the list shows at the position. */
  GetRowData(position: number): Item {
    return this._GetShownItems()[position];
  }
  FindItemIndex(item: Item): number | undefined {
    return findIndex(this.items, item);
  }
  FindFilteredItemIndex(item: Item): number | undefined {
    return this.filteredItems && findIndex(this.filteredItems, item);
  }
  GetItems(): Item[] {
    return this.items;
  }
  /** Nothing is selected, filtered or checked then. */
  SetItems(items: Item[]): void {
    this.items = items;
    this.ClearFilter();
    if (this.CheckAllButton) this.OnAllItemsToggled(false);
  }
  AddItem(item: Item): void {
    this.items.push(item);
    if (this._PassesFilter(item)) this.filteredItems?.push(item);
    this.ReloadTable();
  }
  AddItemToFront(item: Item): void {
    this.items.unshift(item);
    if (this._PassesFilter(item)) this.filteredItems?.unshift(item);
    if (this.grid.m_selectedItem) this.grid.m_selectedItem.position += 1;
    this.ReloadTable();
  }
  ReplaceItemAt(index: number, item: Item): void {
    this.items[index] = item;
    this.ForceApplyFilter();
  }
  /** To be called after changes of the list that `GetItems` gives. */
  ReloadTable(): void {
    this._CountCheckedItems();
    this.grid.SetItemCount(this._GetShownItems().length);
  }

  // Selection. Presses only report: owners select from their hooks.

  SelectItem(item: Item): void {
    this.SelectItemAt(this.FindItemIndex(item) ?? this.items.length);
  }
  SelectItemAt(index: number): void {
    this.grid.m_selectedItem = index < this.items.length ? { view: null, position: index, section: 0 } : null;
    this.ReloadTable();
  }
  GetSelectedItem(): Item | null {
    const index = this.GetSelectedItemIndex();
    return index === null ? null : this.items[index];
  }
  GetSelectedItemIndex(): number | null {
    return this.grid.m_selectedItem?.position ?? null;
  }
  DeselectSelectedItem(): void {
    const selected = this.grid.m_selectedItem;
    if (!selected) return;
    this.grid.DeselectItem(selected.position, selected.section ?? 0);
    this.grid.m_selectedItem = null;
    this.ReloadTable();
  }
  SetSelectionHighlightEnabled(value: boolean): void {
    this.selectionHighlightEnabled = value;
  }

  // Filter.

  /** `filterText` is in lower case. */
  ItemContainsText(item: Item, filterText: string): boolean {
    return this.Columns.some(
      (column) =>
        column.type === TABLE_COLUMN_TYPE.TEXT &&
        textOf(valueOf(item, column)).toLowerCase().includes(filterText),
    );
  }
  private _PassesFilter(item: Item): boolean {
    return this.m_filterText !== null && this.ItemContainsText(item, this.m_filterText.toLowerCase());
  }
  /** Shows the items that have the text in one of their columns of texts. A blank one removes the filter. */
  ApplyFilter(filterText?: string | null): void {
    const filter = filterText?.trim() ? filterText : null;
    if (filter !== this.m_filterText) this._SetFilter(filter);
  }
  ClearFilter(): void {
    this._SetFilter(null);
  }
  ForceApplyFilter(): void {
    if (this.m_filterText !== null) this._SetFilter(this.m_filterText);
    else this.ReloadTable();
  }
  private _SetFilter(filterText: string | null): void {
    const selected = this.grid.m_selectedItem;
    if (selected) {
      const shown = this.FindFilteredItemIndex(this.items[selected.position]) ?? selected.position;
      this.grid.DeselectItem(shown, selected.section ?? 0);
      this.grid.m_selectedItem = null;
    }
    this.m_filterText = filterText;
    this.filteredItems =
      filterText === null ? undefined : this.items.filter((item) => this._PassesFilter(item));
    this.grid.ScrollToVerticalOffset(0);
    this.ReloadTable();
  }

  // Check boxes. The items know whether they are checked.

  GetCheckedItems(): Item[] {
    const shown = this._GetShownRecords();
    return this.AllItemsChecked ? shown : shown.filter(isChecked);
  }
  private _CountCheckedItems(): void {
    if (!this.CheckAllButton) return;
    this.CheckedItemsCount = this._GetShownRecords().filter(isChecked).length;
    this.CheckAllButton.SetEnabled(this.items.length > 0);
    this.UpdateCheckAllButton(this.CheckedItemsCount);
  }
  UpdateCheckboxButton(button: IconButton, checked: boolean): void {
    button.ChangeIcon(checked ? checkBoxImages.on : checkBoxImages.off);
  }
  UpdateCheckAllButton(totalChecked: number): void {
    this.AllItemsChecked = totalChecked > 0 && totalChecked === this._GetShownRecords().length;
    if (this.CheckAllButton) this.UpdateCheckboxButton(this.CheckAllButton, this.AllItemsChecked);
  }
  /** What a press on the item's box does. */
  ButtonPressGestureHandler(rowData: Item): (button: IconButton) => true {
    return (button) => {
      const isOn = !isChecked(rowData);
      check(rowData, isOn);
      this.UpdateCheckboxButton(button, isOn);
      this.CheckedItemsCount += isOn ? 1 : -1;
      this.UpdateCheckAllButton(this.CheckedItemsCount);
      this.OnItemButtonToggled(rowData, isOn, this.CheckedItemsCount);
      return true;
    };
  }
  /** What a press on the box in that column's header does. */
  CaptureColumnHeaderToggle(columnIndex: number): (button: IconButton) => void {
    return (button) => {
      if (!button.IsEnabled()) return;
      const isToggledOn = !this.AllItemsChecked;
      this.OnAllItemsToggled(isToggledOn);
      this.OnColumnButtonToggled(columnIndex, isToggledOn);
    };
  }
  OnAllItemsToggled(toggledOn: boolean): void {
    for (const item of this._GetShownRecords()) check(item, toggledOn);
    this.ReloadTable();
  }

  // Views.

  SetupHeaderColumns(): void {
    const { TableHeaderTextSize, TableMultilineText } = this.layoutScheme;
    this.ColumnCount = this.Columns.length;
    const width = this.Columns.reduce((sum, column) => sum + column.width, 0);
    this.grid.SetWidth(width);
    this.header.SetWidth(width);
    this.header.RemoveAllViews();
    const cells = this.Columns.map((column, index) => {
      const cell = this._AddBorder(new MobileVylUiContainerView(), column);
      if (column.type === TABLE_COLUMN_TYPE.BUTTON) {
        const box = createCheckBox(
          this.CaptureColumnHeaderToggle(index),
          this.colorScheme.TableHeaderTextColor,
        );
        box.Midpoint().Align(cell.Midpoint());
        cell.AddView(box);
        this.CheckAllButton = box;
        return cell;
      }
      const title = new MobileVylUiTextView();
      title.Configure({
        text: {
          text: column.title,
          size: TableHeaderTextSize,
          color: this.colorScheme.TableHeaderTextColor,
          weight: FontWeight.Bold,
          alignment: HorizontalAlignment.Left,
          verticalAlignment: VerticalAlignment.Middle,
          padding: textPadding,
        },
      });
      title.SetIsMultiline(TableMultilineText);
      title.FitInView(cell);
      return cell;
    });
    this.header.FillH(cells);
    this._CountCheckedItems();
  }
  private _AddBorder<Cell extends MobileVylUiView>(cell: Cell, { width }: Column): Cell {
    const border = { width: this.layoutScheme.TableBorderWidth, color: this.colorScheme.TableBorderColor };
    cell.Configure({ width, border });
    return cell;
  }

  /** A row view for any item. What is pressed in it is looked up then. */
  CreateItemView(): TableRow {
    const cells = this.Columns.map((column, index) => {
      const cell = this._AddBorder(kindOf(column).create(column, this.layoutScheme), column);
      if (this.enableCellPresses) {
        cell.RegisterPlatformTargetPressGestureListener();
        cell.OnPressGesture = () => {
          const item = this.GetRowData(row.position);
          if (item) this.OnCellPressGesture(item, this.FindItemIndex(item) ?? -1, index);
        };
      } else {
        // Android gives a press to the innermost view that could take it.
        if (this.IsAndroidPlatform()) cell.SetDisablePointerEvents();
        if (column.type === TABLE_COLUMN_TYPE.LINK) {
          cell.OnPressGesture = () => {
            const { link } = cell as LinkCell;
            if (link) this.OnLinkTap(link);
          };
        }
      }
      return cell;
    });
    const row = new TableRow(cells, this.colorScheme);
    row.OnPointerDown = (x, y, pointerId, isTouch) => {
      row.SetPressed(this.selectionHighlightEnabled);
      this.OnRowPointerDown(row, row.position, row.section, x, y, pointerId, isTouch);
      return false;
    };
    if (!this.enableCellPresses) {
      row.SetOnPressGesture(() => this._OnRowTap(row.position, row.section));
      row.SetOnDoubleClickHandler(
        () => this._OnRowDoubleClick(row.position, row.section),
        () => this._OnRowSelect(row.position, row.section),
      );
    }
    return row;
  }

  ConfigureItemViewSelection(view: TableRow, selected: boolean): void {
    const isHighlighted = selected && this.selectionHighlightEnabled;
    const { TableRowSelectedTextColor, TableRowTextColor } = this.colorScheme;
    view.SetSelected(isHighlighted);
    for (const [index, column] of this.Columns.entries()) {
      const color = isHighlighted ? TableRowSelectedTextColor : TableRowTextColor;
      kindOf(column).setColor?.(view.rowCells[index], color, isHighlighted);
    }
  }
  ConfigureItemView(view: TableRow, position: number, section: number): void {
    // None where the owner has taken items out and not reloaded the table yet.
    const item: Item | null = this.GetRowData(position) ?? null;
    view.position = position;
    view.section = section;
    const selected = this.grid.m_selectedItem;
    const isSelected = item !== null && selected != null && selected.position === this.FindItemIndex(item);
    if (isSelected) selected.view = view;
    this.ConfigureItemViewSelection(view, isSelected);
    for (const [index, column] of this.Columns.entries()) {
      const cell = view.rowCells[index];
      kindOf(column).fill(cell, valueOf(item, column), (item ?? {}) as TableItem, column);
      cell.SetWidth(column.width);
      if (column.type === TABLE_COLUMN_TYPE.BUTTON) this._FillCheckBox(cell as CheckBoxCell, item);
      else if (column.type === TABLE_COLUMN_TYPE.LINK) this._FillLink(cell as LinkCell);
    }
  }
  private _FillCheckBox(cell: CheckBoxCell, item: Item | null): void {
    if (!item) {
      cell.icon.Hide();
      return;
    }
    cell.icon.Show();
    check(item, isChecked(item));
    if (cell.IsDisablePointerEventsSet()) cell.UnsetDisablePointerEvents();
    this.UpdateCheckboxButton(cell.icon, isChecked(item));
    cell.icon.OnPressGesture = this.ButtonPressGestureHandler(item) as IconButton["OnPressGesture"];
  }
  /** A cell without a link leaves the press to its row. */
  private _FillLink(cell: LinkCell): void {
    if (this.enableCellPresses || Boolean(cell.link) !== cell.IsDisablePointerEventsSet()) return;
    if (cell.link) cell.UnsetDisablePointerEvents();
    else cell.SetDisablePointerEvents();
  }
}
