/** The saved views of the open model as a grid: a plainer page than the model's index, for hosts that open it by themselves. */
import { patience } from "../../../framework/bridge/inTime.ts";
import { ConfigurableUiManager, type Frontstage } from "../../../framework/screens/index.ts";
import {
  MobileVylUiButton,
  MobileVylUiContainerView,
  MobileVylUiContext,
  MobileVylUiGridView,
  MobileVylUiResourcePath,
  type MobileVylUiView,
  MobileVylUiViewGroup,
} from "../../../framework/ui.ts";
import { Messenger } from "../../../MobileUtils/Messenger.ts";
import { ProjectHandler } from "../../../MobileUtils/ProjectHandler.ts";
import type { ProjectRecord } from "../../../MobileUtils/records.ts";
import { Alert } from "../../../OstrelUi/dialogs/alerts.ts";
import { ColorScheme } from "../../../OstrelUi/schemes/ColorScheme.ts";
import { l10n } from "../../../OstrelUi/text/l10n.ts";
import { RemoveFileProtocolPrefix } from "../../../OstrelUi/text/names.ts";
import { sprintf } from "../../../OstrelUi/text/sprintf.ts";
import { ThumbnailTile } from "../../../OstrelUi/tiles/ThumbnailTile.ts";
import { OstrelUiSearchBox } from "../../../OstrelUi/widgets/OstrelUiSearchBox.ts";
import { hideUnavailable, showUnavailable } from "../../../OstrelUi/widgets/UnavailableView.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { findViews, requestViews, type ViewRecord } from "../../savedViews.ts";
import { ApplicationBar, leavePage } from "../../widgets/ApplicationBar.ts";
import { CalcGridColumnWidth, CalcGridRowHeight, gridSpacing, minColumnWidth } from "./gridGeometry.ts";
import { onViewListError, openSavedView } from "./openSavedView.ts";

const backgroundColor = 0xeef0f3ff;
const black = 0x000000ff;
const smallMargin = 8;
const buttonSize = 48;
const searchWidth = 260;

/**
 * Zero while there is no container view.
 */
const screenWidth = () =>
  MobileVylUiContext.GetContext().GetDefaultViewContext().GetContainerView()?.GetWidth() ?? 0;

/**
 * Loading, searching and sorting all end in OnRefresh, which requests the views anew. _OnViews
 * then filters and sorts the answer into m_viewList, and the grid fills its tiles from there by
 * position. Choosing a view unloads this page and hands over to openSavedView.
 */
export class SelectProjectViewPageViewGroup extends MobileVylUiViewGroup {
  /**
   * Comes from the parameters the page was opened with and may be undefined. It goes along with
   * the request for the views and with the opening of one.
   */
  projectInfoDir: string | undefined;
  searchText = "";
  sortAscending = true;
  /**
   * What the grid shows, already filtered and sorted, so a tile's position is an index into it.
   */
  m_viewList: ViewRecord[] = [];
  /**
   * Null until the active project is known. A view chosen before that is opened with null.
   */
  m_project: ProjectRecord | null = null;
  appBar: ApplicationBar | null = null;
  searchBox: OstrelUiSearchBox | null = null;
  sortButton: MobileVylUiButton | null = null;
  searchBar: MobileVylUiContainerView | null = null;
  /** Null once the page has gone. */
  _viewsContainer: MobileVylUiGridView | null = null;

  override GetName(): string {
    return "SelectProjectView";
  }

  override OnLoad(): void {
    // The parameters may be missing, as may the method that gives them; both cases end in an empty
    // object.
    const frontstage = ConfigurableUiManager.GetManager().Frontstage("select_view") as Partial<Frontstage>;
    const { projectInfoDir, projectName } = frontstage.GetOpenParameters?.() ?? {};
    this.projectInfoDir = projectInfoDir;
    const container = this.GetContainerView();
    container.SetBackgroundColor(backgroundColor);
    this.appBar = new ApplicationBar(container, true);
    // An empty project name also falls back to the general label.
    this.appBar.SetLabel(projectName || OrvendelUi.l10n.LABEL_Views);
    this.appBar.RequestLayoutChangedCallback();
    // The bar's layout only serves as the signal. The new column width is worked out from the
    // screen's width.
    this.appBar.OnLayoutChanged = () => this._OnGridLayoutChanged();
    container.AddView(this.appBar);
    this._CreateSearchBar(container, this.appBar);
    // Comes after the search bar, from whose lower edge the grid hangs.
    this._CreateGrid(container);
    // Markup that is made in the model belongs to it.
    this._TakeLatest(
      "project",
      new ProjectHandler(Messenger.global).GetActiveProject(null, () => {}),
      (project) => {
        this.m_project = project;
      },
    );
    // Does not wait for the project: the list can be shown without it.
    this.OnRefresh();
  }
  /**
   * Laid out from the right: the search box at the edge, the sort button to its left.
   */
  private _CreateSearchBar(container: MobileVylUiContainerView, above: MobileVylUiView): void {
    const bar = new MobileVylUiContainerView();
    bar.SetHeight(buttonSize);
    bar.AlignTopToBottom(above, smallMargin);
    bar.AlignLeftToLeft(container, smallMargin);
    bar.AlignRightToRight(container, smallMargin);
    container.AddView(bar);
    const search = new OstrelUiSearchBox(ColorScheme.Light);
    search.SetWidth(searchWidth);
    search.AlignRightToRight(bar);
    search.OnSearchValueChange = (value) => this.OnSearch(value);
    const sort = new MobileVylUiButton();
    sort.SetDimensions(buttonSize, buttonSize);
    sort.SetIcon(new MobileVylUiResourcePath("reorder_24.png"), black, 24, 24);
    sort.SetTooltip(l10n.TOOLTIP_Sort);
    sort.AlignRightToLeft(search);
    sort.OnPressed(() => this.OnSortPressed());
    for (const view of [sort, search]) bar.AddView(view);
    search.SetFocus();
    this.searchBar = bar;
    this.searchBox = search;
    this.sortButton = sort;
  }
  private _CreateGrid(container: MobileVylUiContainerView): void {
    const grid = new MobileVylUiGridView();
    grid.SetBackgroundColor(backgroundColor);
    grid.CreateItemView = () => this._CreateItemView();
    grid.ConfigureItemView = (view, position) => this._ConfigureItemView(view as ThumbnailTile, position);
    // The lower limit keeps the columns usable when the screen's width is still reported as 0.
    const columnWidth = Math.max(this.CalcGridColumnWidth(), minColumnWidth);
    grid.SetColumnWidth(columnWidth);
    // Derived from the width after the limit was applied, so that rows and columns fit each other.
    grid.SetRowHeight(this.CalcGridRowHeight(columnWidth));
    grid.SetMinimumHorizontalSpacing(gridSpacing);
    grid.SetVerticalSpacing(gridSpacing);
    grid.AlignLeftToLeft(container);
    grid.AlignRightToRight(container);
    grid.AlignBottomToBottom(container);
    if (this.searchBar) grid.AlignTopToBottom(this.searchBar);
    container.AddView(grid);
    this._viewsContainer = grid;
  }

  override OnUnload(): void {
    this.GetContainerView().RemoveAllViews();
    this._viewsContainer = null;
  }

  CalcGridColumnWidth(): number {
    // This is the imported function of the same name, not a call of the method itself.
    return CalcGridColumnWidth(screenWidth());
  }
  CalcGridRowHeight(columnWidth: number): number {
    return CalcGridRowHeight(columnWidth);
  }
  /** Small changes leave the rows as they are: the pictures still fit. */
  _OnGridLayoutChanged(): void {
    const grid = this._viewsContainer;
    const width = this.CalcGridColumnWidth();
    // Without a grid both widths are equal, and the next line returns.
    const before = grid?.GetColumnWidth() ?? width;
    if (!grid || width === before) return;
    grid.SetColumnWidth(width);
    // The difference has to exceed the spacing between tiles; one exactly as large still keeps the
    // row height.
    if (Math.abs(width - before) > gridSpacing) grid.SetRowHeight(this.CalcGridRowHeight(width));
  }

  // The views.

  /** The host is asked each time. */
  OnRefresh(): void {
    // Search and sort come through here too, so all three share the key "views".
    this._TakeLatest(
      "views",
      this._OrEarlier("views", requestViews(this.projectInfoDir)),
      (views) => {
        // Takes away the notice that an earlier failure may have left on the grid.
        if (this._viewsContainer) hideUnavailable(this._viewsContainer);
        this._OnViews(views);
      },
      (error) => {
        // What is listed stays.
        if (this.m_viewList.length === 0 && this._viewsContainer) {
          // With nothing listed, the grid shows a notice that leads back here. If views are
          // listed, the error is only reported.
          showUnavailable(this._viewsContainer, () => this.OnRefresh());
        } else onViewListError(error);
      },
      { patience: patience.answer },
    );
  }
  /**
   * The number of views before the search decides. None: a message, and the page is left. One: it
   * opens at once, without a grid. More: they are filtered and sorted. A search without a match
   * therefore gives an empty grid and not the message.
   */
  private _OnViews(views: ViewRecord[]): void {
    if (views.length === 0) {
      Alert(sprintf(OrvendelUi.l10n.ERROR_GenericOpenError, 0));
      leavePage();
    } else if (views.length === 1) this._OnViewSelected(views[0]);
    else {
      // Search text and direction are read when the answer arrives, so changes made while waiting
      // count.
      this.m_viewList = findViews(views, this.searchText).sort((one, other) => this.SortByName(one, other));
      this._viewsContainer?.SetItemCount(this.m_viewList.length);
    }
  }
  /**
   * Ignores case, and a missing name counts as empty, which comes first in ascending order. Equal
   * names give 0 in either direction.
   */
  SortByName(one: ViewRecord, other: ViewRecord): number {
    const [first, second] = [one, other].map(({ name }) => String(name ?? "").toLowerCase());
    if (first === second) return 0;
    // For "Roof" and "inside" the comparison is false. Ascending, that differs from true and gives
    // 1, so "inside" comes first; descending, it matches false and gives -1, so "Roof" does.
    return first < second === this.sortAscending ? -1 : 1;
  }
  OnSearch(value: string): void {
    // The same text again neither asks the host nor moves the grid.
    if (value === this.searchText) return;
    this.searchText = value;
    this.OnRefresh();
    // Happens at once, without waiting for the answer.
    this._viewsContainer?.ScrollToVerticalOffset(0);
  }
  /**
   * The tiles change places only when the new answer has been sorted.
   */
  OnSortPressed(): void {
    this.sortAscending = !this.sortAscending;
    this.OnRefresh();
  }

  _CreateItemView(): ThumbnailTile {
    return new ThumbnailTile(true);
  }
  _ConfigureItemView(tile: ThumbnailTile, position: number): void {
    const view = this.m_viewList[position];
    // The list may have become shorter since the grid asked for this position.
    if (!view) return;
    const { name, thumbnailFileName: picture } = view;
    // Has to come before the new name, picture and handler are set, as the tile may have shown
    // another view.
    tile.ForgetItem();
    tile.SetName(name);
    // Views without a picture of their own get a general icon.
    if (picture) tile.SetIconPath(RemoveFileProtocolPrefix(picture));
    else tile.SetIconPath("saved_views.png", true);
    tile.OnPressed(() => this._OnViewSelected(view));
  }
  /**
   * Reached by a press on a tile and also straight from _OnViews when there is a single view. The
   * page's fields are read before it unloads, so opening does not depend on what unloading leaves
   * of them.
   */
  _OnViewSelected({ id }: ViewRecord): void {
    const { projectInfoDir, m_project: projectInfo } = this;
    this.Unload();
    openSavedView(id, { projectInfoDir, projectInfo });
  }
}
