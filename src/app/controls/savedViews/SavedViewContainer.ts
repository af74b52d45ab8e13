/** The model's saved views as a grid of pictures, found by name and sorted. */
import { HorizontalAlignment, VerticalAlignment } from "../../../framework/bridge/enums.ts";
import { patience } from "../../../framework/bridge/inTime.ts";
import { LOGI } from "../../../framework/bridge/log.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import {
  MobileVylUiButton,
  MobileVylUiContainerView,
  MobileVylUiGridView,
  MobileVylUiTextView,
  type MobileVylUiView,
} from "../../../framework/ui.ts";
import { sprintf } from "../../../OstrelUi/text/sprintf.ts";
import { OstrelUiSearchBox } from "../../../OstrelUi/widgets/OstrelUiSearchBox.ts";
import { hideUnavailable, showUnavailable } from "../../../OstrelUi/widgets/UnavailableView.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { recordsOf } from "../../recordsOf.ts";
import { findViews, type ViewRecord } from "../../savedViews.ts";
import { ColorScheme } from "../../schemes.ts";
import { OrvendelOstrelUi } from "../../start/texts.ts";
import { setShown } from "../paneViews.ts";
import { SavedViewsGridItemImageView } from "./SavedViewsGridItemImageView.ts";

const barHeight = 48;
const rowHeight = 260;
const smallestColumn = 260;

/**
 * Lower case makes the order independent of capitals. A view without a name counts as an empty
 * text and so comes first when ascending.
 */
const nameOf = ({ name }: ViewRecord) => String(name ?? "").toLowerCase();

/** Two columns at most. */
class ViewGrid extends MobileVylUiGridView {
  declare m_previousColumnCount: number;
  declare m_newColumnCount: number;
  declare m_newColumnWidth: number;
  declare m_updateRequested: boolean;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_previousColumnCount = 1;
    this.m_newColumnCount = 1;
    this.m_newColumnWidth = 0;
    this.m_updateRequested = false;
  }

  /**
   * Is called because `_CreateGrid` asks for the callback; the columns follow the drawer's width
   * from there on.
   */
  override OnLayoutChanged(_left: number, _top: number, width: number): void {
    this._FitColumns(width);
  }
  /** While the drawer is dragged, widths come faster than cells can be laid out: the newest counts. */
  _FitColumns(width: number): void {
    // At a width of 500, which is no more than 520, there is one column of 500. At 600 several
    // views get two columns of 300, while a single view gets all 600.
    const isSingle = width <= 2 * smallestColumn || this.GetItemCount() <= 1;
    const columnWidth = isSingle ? width : width / 2;
    // A width of 0 means that there is nothing to fit yet, and an unchanged column width needs no
    // new layout.
    if (width <= 0 || this.GetColumnWidth() === columnWidth) return;
    // Serves only to tell whether `Update` is due, and isn't the number of columns shown: 800
    // gives 3 here, while the cells are 400 wide.
    this.m_newColumnCount = Math.floor(width / smallestColumn);
    this.m_newColumnWidth = columnWidth;
    // The call that is already waiting reads the fields when it runs, so it is enough to have
    // overwritten them.
    if (this.m_updateRequested) return;
    this.m_updateRequested = true;
    this._CallLater(() => {
      // Cleared first, so that a change of layout which the new column width brings about can ask
      // for another call.
      this.m_updateRequested = false;
      this.SetColumnWidth(this.m_newColumnWidth);
      if (this.m_newColumnCount === this.m_previousColumnCount) return;
      this.m_previousColumnCount = this.m_newColumnCount;
      this.Update();
    }, 0);
  }
}

export class SavedViewContainer extends MobileVylUiContainerView {
  declare readonly projectInfoDir: string | undefined;
  declare searchText: string;
  declare sortAscending: boolean;
  /** As the grid shows them. */
  declare m_savedViews: ViewRecord[];
  declare readonly searchBar: MobileVylUiContainerView;
  declare readonly sortButton: MobileVylUiButton;
  declare readonly searchBox: OstrelUiSearchBox;
  declare readonly grid: ViewGrid;
  declare readonly noResultsContainer: MobileVylUiContainerView;
  declare readonly noResults: MobileVylUiTextView;
  /** Until the first list has come. */
  declare readonly loading: MobileVylUiContainerView;
  declare readonly label: MobileVylUiTextView;

  /**
   * The first search text is empty and the order ascending, so that `Refresh` can be called as
   * soon as the pane exists.
   */
  override _SetDefaults(): void {
    super._SetDefaults();
    this.searchText = "";
    this.sortAscending = true;
    this.m_savedViews = [];
  }

  /** The host puts the views' pictures into the folder. */
  constructor(projectInfoDir?: string) {
    super();
    this.projectInfoDir = projectInfoDir;
    this.Configure({
      id: "SavedViewContainer",
      background: ColorScheme.current.DrawerBackground,
      drawerIcon: "savedview_light_24.png",
    });

    const bar = new MobileVylUiContainerView();
    bar.SetHeight(barHeight);
    bar.AlignLeftToLeft(this);
    bar.AlignRightToRight(this);
    bar.AlignTopToTop(this);
    this.AddView(bar);
    this.searchBar = bar;
    const sort = new MobileVylUiButton();
    sort.Configure({ id: "Sort", width: barHeight, height: barHeight, icon: { icon: "reorder_24.png" } });
    sort.OnPressed(() => this.OnSortButtonPressed());
    sort.LeftTopCorner().Align(bar.LeftTopCorner());
    bar.AddView(sort);
    this.sortButton = sort;
    const box = new OstrelUiSearchBox();
    box.OnSearchValueChange = (value, wasCleared, wasEnter) => this.OnSearch(value, wasCleared, wasEnter);
    box.AlignLeftToRight(sort);
    box.AlignRightToRight(bar, 10);
    box.VerticalAxisCenterline().Align(bar.VerticalAxisCenterline());
    bar.AddView(box);
    this.searchBox = box;

    // Needs `searchBar`, to whose bottom edge the grid is aligned.
    this.grid = this._CreateGrid();
    const holder = new MobileVylUiContainerView();
    holder.AlignLeftToLeft(this);
    holder.AlignRightToRight(this);
    holder.AlignTopToBottom(bar);
    this.AddView(holder);
    this.noResultsContainer = holder;
    this.noResults = this._AddText(holder);
    // The message may run over several lines: its height comes from the platform, and the holder's
    // bottom edge follows the text.
    this.noResults.SetIsMultiline(true);
    this.noResults.GetHeightFromPlatformTarget();
    this.noResults.AlignTopToTop(holder);
    holder.AlignBottomToBottom(this.noResults);

    const loading = new MobileVylUiContainerView();
    loading.SetBackgroundColor(0x00000080);
    loading.FitInView(this);
    this.loading = loading;
    this.label = this._AddText(loading);
    this.label.AlignTopToTop(loading);
    this.label.AlignBottomToBottom(loading);
    // Until the first answer or failure only the loading text is to be seen; `_ShowBar` ends that
    // state.
    for (const view of [bar, this.grid, holder]) view.Hide();
    // Comes last, because it writes to the sort button, the loading text and the search box, which
    // all have to exist.
    this.SetLocalizedText();
  }
  private _CreateGrid(): ViewGrid {
    const grid = new ViewGrid();
    grid.SetPlatformTargetId("SavedViewsList");
    grid.SetRowHeight(rowHeight);
    grid.CreateItemView = () => this._CreateSavedViewItem();
    grid.ConfigureItemView = (cell, position) =>
      this._ConfigureSavedViewItem(cell as SavedViewsGridItemImageView, position);
    grid.AlignLeftToLeft(this);
    grid.AlignRightToRight(this);
    grid.AlignTopToBottom(this.searchBar);
    grid.AlignBottomToBottom(this);
    // Without this request `OnLayoutChanged` isn't reached, and the columns would be fitted only
    // when a new list comes.
    grid.RequestLayoutChangedCallback();
    this.AddView(grid);
    return grid;
  }
  private _AddText(parent: MobileVylUiContainerView): MobileVylUiTextView {
    const text = new MobileVylUiTextView();
    text.Configure({
      text: {
        size: 16,
        color: ColorScheme.current.DrawerForeground,
        alignment: HorizontalAlignment.Center,
        verticalAlignment: VerticalAlignment.Middle,
      },
    });
    text.AlignLeftToLeft(parent, 10);
    text.AlignRightToRight(parent, 10);
    parent.AddView(text);
    return text;
  }

  SetLocalizedText(): void {
    this.SetDrawerTooltip(OrvendelUi.l10n.BSTAB_LABEL_VornixIndex);
    this.sortButton.SetTooltip(OrvendelOstrelUi.l10n.LABEL_SortOrder);
    this.label.SetText(OrvendelUi.l10n.Message_Loading);
    this.searchBox.LoadLabels();
  }

  /**
   * Asks the host for the whole list each time; the search text isn't sent but applied to the
   * answer. All calls go under the one name "views", as typing or sorting can ask again before an
   * earlier answer has come.
   */
  Refresh(): void {
    const request = MobileVyl.Project.RequestViewList({
      viewTypeMask: 3,
      exportDirectory: this.projectInfoDir,
    });
    this._TakeLatest(
      "views",
      request,
      (answer) => this._ShowViews(recordsOf(answer?.viewList)),
      (error) => {
        LOGI(`onViewListError: ${JSON.stringify(error)}`);
        // Even after a failure the loading text has to go and the bar has to come, or the pane
        // would stay stuck in its first state.
        this._ShowBar();
        // What is listed stays, and the bar is the way to try again.
        if (this.m_savedViews.length > 0) return;
        // An earlier search may have left its message there, in the same place as the notice that
        // now stands in for the grid.
        this.noResultsContainer.Hide();
        showUnavailable(this.grid, () => this._TryAgain(), { color: ColorScheme.current.DrawerForeground });
      },
      { patience: patience.answer },
    );
  }
  /**
   * `_ShowBar` has hidden the loading text by now, so it is shown again; either outcome of the new
   * request hides it.
   */
  private _TryAgain(): void {
    this.loading.Show();
    this.Refresh();
  }
  private _ShowBar(): void {
    this.loading.Hide();
    this.searchBar.Show();
  }
  private _ShowViews(views: readonly ViewRecord[]): void {
    // The text and the order are read when the answer arrives, not when it was asked for, so the
    // list fits what the search box and the sort button say now.
    this.m_savedViews = findViews(views, this.searchText).sort((first, second) =>
      this.SortByName(first, second),
    );
    // Comes before the grid is shown or hidden below, so that the number of views has the last
    // word on whether the grid is seen.
    hideUnavailable(this.grid);
    const count = this.m_savedViews.length;
    if (count === 0) {
      this.noResults.SetText(sprintf(OrvendelUi.l10n.Message_NoResultsFoundForX, this.searchText));
      // The searched text is part of the message, so the number of lines can change with it and
      // the height has to be measured again.
      this.noResults.RequestSystemViewLayout();
    }
    setShown(this.noResultsContainer, count === 0);
    setShown(this.grid, count > 0);
    this._ShowBar();
    // The number has to be set before the columns are fitted, because `_FitColumns` asks the grid
    // for it. With the old number, a list that shrank to one view would still get two columns.
    this.grid.SetItemCount(count);
    // One view alone gets the whole width.
    this.grid._FitColumns(this.grid.GetWidth());
  }
  /**
   * Ascending, "a" before "b" gives true === true and so -1; descending, it gives true === false
   * and so 1. Equal names give 0 in both directions, so those views keep the order in which they
   * came.
   */
  SortByName(first: ViewRecord, second: ViewRecord): number {
    const [one, other] = [nameOf(first), nameOf(second)];
    if (one === other) return 0;
    return one < other === this.sortAscending ? -1 : 1;
  }

  /**
   * Each change of the text asks anew, whether it was typed, cleared or entered.
   */
  OnSearch(value: string, _wasCleared?: boolean, _wasEnter?: boolean): void {
    this.searchText = value;
    this.Refresh();
  }
  OnSortButtonPressed(): void {
    // The list on the screen is not turned round here: the new order shows when the answer comes,
    // and if the request fails, the old list stays as it was.
    this.sortAscending = !this.sortAscending;
    this.Refresh();
  }

  _CreateSavedViewItem(): MobileVylUiView {
    return new SavedViewsGridItemImageView(this.searchBox);
  }
  _ConfigureSavedViewItem(cell: SavedViewsGridItemImageView, position: number): void {
    // `m_savedViews` is replaced before the grid learns the new number, so a position may lie
    // beyond the end of a shorter list. The cell is then left as it is.
    const savedView = this.m_savedViews[position];
    if (savedView) cell.SetSavedView(savedView);
  }
}
