/**
 * What the pages of inspections and of works are alike in: a table under a bar. A press on a column's header sorts by it, one on a row
 * opens its form over the page, and one on a row's place leads there on the map.
 */
import { VerticalAlignment } from "../../../framework/bridge/enums.ts";
import { patience } from "../../../framework/bridge/inTime.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiContext,
  MobileVylUiDropDownControl,
  type MobileVylUiIconView,
  MobileVylUiResourcePath,
  MobileVylUiTextView,
  type MobileVylUiView,
  MobileVylUiViewGroup,
} from "../../../framework/ui.ts";
import { LoadingCount } from "../../../OstrelUi/dialogs/LoadingCount.ts";
import { joinOverlays } from "../../../OstrelUi/dialogs/overlays.ts";
import { CreateResourceIconView } from "../../../OstrelUi/icons.ts";
import { OstrelUiTableView } from "../../../OstrelUi/widgets/table/OstrelUiTableView.ts";
import type { TableRow } from "../../../OstrelUi/widgets/table/TableRow.ts";
import {
  DefaultColorScheme,
  TABLE_COLUMN_TYPE,
  type TableColumn,
} from "../../../OstrelUi/widgets/table/tableSchemes.ts";
import { hideUnavailable, showUnavailable } from "../../../OstrelUi/widgets/UnavailableView.ts";
import { setShown } from "../../controls/paneViews.ts";
import { ApplicationBar } from "../../widgets/ApplicationBar.ts";
import { ShowError } from "../errors.ts";
import { ask } from "../requests.ts";
import { zoomTo } from "../zoomTo.ts";
import { type SortableRow, SortDirection, SortState, sortRows } from "./sorting.ts";

export interface ListRow extends SortableRow {
  /** Whether it has a place on the map. */
  Locate: boolean;
  _X: unknown;
  _Y: unknown;
}
export interface ListColumn extends TableColumn {
  /** Tells which way the list is sorted, if by this column. */
  headerState?: MobileVylUiIconView;
}

const { TEXT, DATE, ICON } = TABLE_COLUMN_TYPE;

/** Columns from few words: title, key, width. */
export const textColumn = (title: string, key: string, width: number): ListColumn => ({
  title,
  key,
  width,
  type: TEXT,
});
export const dateColumn = (title: string, key: string): ListColumn => ({ title, key, width: 96, type: DATE });
export const locateColumn = (): ListColumn => ({
  title: "",
  key: "Locate",
  width: 50,
  type: ICON,
  icon: "locate.png",
});

const tableLayout = {
  TableMultilineText: true,
  TableHeaderHeight: 56,
  TableHeaderTextSize: 14,
  TableRowHeight: 72,
  TableRowTextSize: 14,
  TableBorderWidth: 0.5,
};
const tableColor = 0xdce0e3ff;
const white = 0xffffffff;
export const margin = 8;
const pickerHeight = 32;
const pickerWidth = 240;
const mostOptions = 8;
const indicatorSize = 8;
const indicatorMargin = 4;

/** The first pair of coordinates that is a place. */
export function placeOf(...pairs: readonly (readonly [x: unknown, y: unknown])[]): ListRow {
  const [_X, _Y] = pairs.find(([x, y]) => x && y) ?? pairs[pairs.length - 1];
  return { _X, _Y, Locate: Boolean(_X && _Y) };
}

/** In whole metres. */
export const formatDistance = (distance: unknown): string =>
  typeof distance === "number" ? Math.round(distance).toLocaleString() : "";

export abstract class TablePageViewGroup<Row extends ListRow> extends MobileVylUiViewGroup {
  /** Until the page has what it needs, people can't leave it. */
  m_isActivating = false;
  m_activeSort = new SortState({ columnIndex: 1, direction: SortDirection.Ascending });
  m_pageContainer!: MobileVylUiContainerView;
  m_table!: OstrelUiTableView<Row, ListColumn>;
  /** Made for the first form. */
  m_formPageContainer: MobileVylUiContainerView | null = null;
  readonly #card = new LoadingCount();

  /** The row is pressed. */
  protected abstract _OpenForm(row: Row): void;

  protected _AddPage(): ApplicationBar {
    const page = new MobileVylUiContainerView();
    page.SetBackgroundColor(white);
    page.FitInView(this.GetContainerView());
    this.m_pageContainer = page;
    const bar = new ApplicationBar(page, true);
    bar.SetLabel("Map View");
    bar.SetIconPressHandler(() => this._Leave());
    page.AddView(bar);
    this._UntilEnd(joinOverlays({ views: [page], onBack: () => this._Leave() }));
    return bar;
  }
  /** The form over the page has a way out of its own. */
  private _Leave(): void {
    if (!this.m_isActivating && !this.GetPresentedViewGroup()) this.Unload();
  }
  override OnUnload(): void {
    this.#card.clear();
    this.GetContainerView().RemoveView(this.m_pageContainer);
  }

  /** Below the view. */
  protected _AddTable(columns: ListColumn[], view: MobileVylUiView, distance = margin): void {
    const table = new OstrelUiTableView<Row, ListColumn>(columns, null, tableLayout, true);
    this.m_table = table;
    table.SetSelectionHighlightEnabled(false);
    table.SetBackgroundColor(tableColor);
    table.OnCellPressGesture = (row, _position, column) => {
      if (column === 0 && row.Locate) this.OnShowOnMapSelected(row);
      else this._OpenForm(row);
    };
    const { grid } = table;
    const fill = grid.ConfigureItemView;
    grid.ConfigureItemView = (view, position, ...rest) => {
      fill(view, position, ...rest);
      const { rowCells } = view as TableRow;
      const row = table.GetRowData(position) ?? null;
      // Its icon says nothing to screen readers.
      Object.assign(rowCells[0], { GetTooltip: () => (row?.Locate ? "Show on Map" : "") });
      this._OnRowFilled(rowCells, row);
    };
    table.Show();
    table.AlignLeftToLeft(this.m_pageContainer, margin);
    table.AlignRightToRight(this.m_pageContainer, margin);
    table.AlignTopToBottom(view, distance);
    table.AlignBottomToBottom(this.m_pageContainer);
    this.m_pageContainer.AddView(table);
    for (const [index, cell] of table.header.GetViews().entries()) {
      this._AddIndicator(cell as MobileVylUiContainerView, columns[index]);
      if (index === 0) continue;
      cell.RegisterPlatformTargetPressGestureListener();
      cell.OnPressGesture = () => this._OnHeaderPressed(index);
    }
  }
  /** Hook: the cells showed another row before. */
  protected _OnRowFilled(_cells: readonly MobileVylUiView[], _row: Row | null): void {}
  private _AddIndicator(cell: MobileVylUiContainerView, column: ListColumn): void {
    const color = DefaultColorScheme.TableHeaderTextColor;
    const icon = CreateResourceIconView("node_open_16.png", color, indicatorSize, indicatorSize);
    icon.AlignRightToRight(cell, indicatorMargin);
    icon.AlignBottomToBottom(cell, indicatorMargin);
    icon.Hide();
    cell.AddView(icon);
    column.headerState = icon;
  }

  // Sorting.

  private _OnHeaderPressed(index: number): void {
    if (index === this.m_activeSort.columnIndex) this.m_activeSort.ToggleDirection();
    else this.m_activeSort = new SortState({ columnIndex: index, direction: SortDirection.Ascending });
    this.SortTable(this.m_activeSort);
  }
  SortTable(sortState?: SortState | null): void {
    if (!sortState) return;
    const { columnIndex, direction } = sortState;
    const sorted = this.m_table.Columns[columnIndex];
    sortRows(this.m_table.GetItems(), sorted.key, direction);
    this.m_table.ReloadTable();
    for (const column of this.m_table.Columns)
      setShown(column.headerState as MobileVylUiView, column === sorted);
    const icon = direction === SortDirection.Descending ? "node_closed_16.png" : "node_open_16.png";
    sorted.headerState?.SetPath(new MobileVylUiResourcePath(icon));
  }
  /** In the order that people have chosen. */
  protected _ShowRows(rows: Row[]): void {
    hideUnavailable(this.m_table);
    this.m_table.SetItems(rows);
    this.SortTable(this.m_activeSort);
  }
  /** Rows that are there already stay. */
  protected _ShowUnavailable(onRetry: () => unknown): void {
    if (this.m_table.GetItems().length === 0) showUnavailable(this.m_table, onRetry);
  }

  // Loading.

  protected _BeginActivation(): void {
    if (this.m_isActivating) return;
    this.m_isActivating = true;
    this.#card.begin();
  }
  protected _EndActivation(): void {
    this.#card.clear();
    this.m_table.grid.FlashScrollIndicators();
    this.m_isActivating = false;
  }
  /**
   * Gives what `read` makes of the answer, or null when there is none, of which people have been told. An answer that comes later still
   * counts, unless the page has asked the same anew.
   */
  protected _Ask<Answer, Result>(
    operation: string,
    data: unknown,
    read: (answer: Answer) => Result | null,
    callback: (result: Result | null) => unknown,
  ): void {
    const fail = (error: unknown) => {
      ShowError(error);
      callback(null);
    };
    const take = (answer: Answer) => callback(read(answer));
    this._TakeLatest(operation, ask<Answer>(operation, data), take, fail, { patience: patience.work });
  }

  // Ways on.

  protected _PresentForm(name: string, data: unknown): void {
    const Form = MobileVylUiViewGroup.GetRegisteredViewGroupConstructor(name);
    if (!Form) return;
    if (!this.m_formPageContainer) {
      this.m_formPageContainer = new MobileVylUiContainerView();
      this.m_formPageContainer.FitInView(this.m_pageContainer);
    }
    this.PresentViewGroup(Form, this.m_formPageContainer, data);
  }
  OnShowOnMapSelected(row: Row): void {
    this.Unload();
    // Desktops don't zoom while the page is still there.
    MobileVylUiContext.GetContext().RequestDelayedCallback(() => {
      zoomTo(row._X, row._Y);
      this._MarkOnMap(row);
    }, 0);
  }
  /** Hook: the map may have many symbols there. */
  protected _MarkOnMap(_row: Row): void {}

  // Pickers above the table.

  protected _AddLabel(text: string): MobileVylUiTextView {
    const label = new MobileVylUiTextView();
    label.Configure({
      height: pickerHeight,
      text: { text, size: 14, verticalAlignment: VerticalAlignment.Middle },
    });
    label.GetWidthFromPlatformTarget();
    this.m_pageContainer.AddView(label);
    return label;
  }
  /** Beside its label. Without a width it ends where the page does. */
  protected _AddPicker(
    label: MobileVylUiView,
    isWide: boolean,
    textOf: (index: number) => string,
    onSelected: (index: number) => unknown,
  ): MobileVylUiDropDownControl {
    const picker = new MobileVylUiDropDownControl();
    picker.SetOptionHeight(pickerHeight);
    picker.OnCreateOptionView = () => createOption();
    picker.OnConfigureOptionView = (view, index) => (view as MobileVylUiTextView).SetText(textOf(index));
    picker.OnOptionSelected = onSelected;
    picker.AlignLeftToRight(label, margin);
    if (isWide) picker.AlignRightToRight(this.m_pageContainer, margin);
    else picker.SetWidth(pickerWidth);
    picker.VerticalAxisCenterline().Align(label.VerticalAxisCenterline());
    setOptionCount(picker, 0);
    this.m_pageContainer.AddView(picker);
    return picker;
  }
}

export function setOptionCount(picker: MobileVylUiDropDownControl, count: number): void {
  picker.SetOptionCount(count);
  picker.SetVisibleOptionRowsCount(Math.min(count, mostOptions));
}

function createOption(): MobileVylUiTextView {
  const option = new MobileVylUiTextView();
  option.SetInset(1);
  option.Configure({
    text: { size: 14, padding: [16, 8, 16, 8], verticalAlignment: VerticalAlignment.Middle },
  });
  option.SetIsMultiline(false);
  // Touches are for what it stands in.
  option.SetDisablePointerEvents();
  return option;
}
