/**
 * What the panels over the open model share: a title, and a list of what the host has named. They open as pages of the model
 * viewer's tool bars, which hosts declare under the panels' names.
 */
import { FontWeight, HorizontalAlignment, VerticalAlignment } from "../../../framework/bridge/enums.ts";
import { patience } from "../../../framework/bridge/inTime.ts";
import type { Promise } from "../../../framework/bridge/Promise.ts";
import { ConfigurableUiManager, type VylViewportControl } from "../../../framework/screens/index.ts";
import { MobileVylUiListView, MobileVylUiTextView, MobileVylUiViewGroup } from "../../../framework/ui.ts";
import { hideUnavailable, showUnavailable } from "../../../OstrelUi/widgets/UnavailableView.ts";
import { ListViewItem } from "../../widgets/ListViewItem.ts";

const titleSize = { width: 300, height: 30 };
/**
 * An upper limit: a narrower container gives the list its own width instead.
 */
const listWidth = 400;
const white = 0xffffffff;
const black = 0x000000ff;
const translucent = 0x00000066;

/**
 * Subclasses supply the title, the request, the text of a row and the reaction to a press; the
 * rest happens here. OnLoad builds the views and asks for the rows, the answer fills m_rows, and
 * the list then has each visible position filled by _Configure.
 */
export abstract class ListPanelViewGroup<Row> extends MobileVylUiViewGroup {
  /** Empty until the host has answered. */
  m_rows: Row[] = [];
  /**
   * Set by OnLoad and null again after OnUnload.
   */
  m_list: MobileVylUiListView | null = null;

  protected abstract _GetTitle(): string;
  /**
   * Runs for the first load and again for each retry, so it has to start a new request every time.
   */
  protected abstract _RequestRows(): Promise<Row[]>;
  protected abstract _GetText(row: Row): string;
  /**
   * Rows carry no mark unless a subclass overrides this.
   */
  protected _IsActive(_row: Row): boolean {
    return false;
  }
  /**
   * Gets the very object from m_rows and the view that shows it, so an override can change both
   * without asking the host again.
   */
  protected abstract _OnPressed(row: Row, item: ListViewItem): void;

  override OnLoad(): void {
    const container = this.GetContainerView();
    const title = new MobileVylUiTextView();
    title.Configure({
      ...titleSize,
      text: {
        text: this._GetTitle(),
        color: white,
        size: 16,
        weight: FontWeight.Bold,
        alignment: HorizontalAlignment.Center,
        verticalAlignment: VerticalAlignment.Bottom,
        padding: [0, 0, 0, 4],
      },
    });
    title.AlignTopToTop(container);
    title.HorizontalAxisCenterline().Align(container.HorizontalAxisCenterline());
    container.AddView(title);

    const list = new MobileVylUiListView();
    list.Configure({ background: translucent, border: { width: 1, color: black }, rowHeight: 48 });
    list.CreateItemView = () => new ListViewItem();
    list.ConfigureItemView = (view, position) => this._Configure(view as ListViewItem, position);
    // Else a tap would reach what lies behind, and close the panel.
    list.OnPointerUp = () => true;
    list.AlignTopToBottom(title);
    list.AlignBottomToBottom(container);
    list.HorizontalAxisCenterline().Align(container.HorizontalAxisCenterline());
    container.AddView(list);
    this.m_list = list;
    container.RequestLayoutChangedCallback();
    // A container 320 wide gives a list of 320, one 1024 wide gives 400. The width set below holds
    // until the first layout callback.
    container.OnLayoutChanged = (_left, _top, width) => list.SetWidth(Math.min(listWidth, width));
    list.SetWidth(listWidth);

    this._AskForRows(list);
  }
  private _AskForRows(list: MobileVylUiListView): void {
    this._TakeLatest(
      "rows",
      this._OrEarlier("rows", this._RequestRows()),
      (rows) => {
        hideUnavailable(list);
        // The rows have to be in place before the count is set, because _Configure looks them up
        // by position.
        this.m_rows = rows;
        list.SetItemCount(rows.length);
      },
      () => showUnavailable(list, () => this._AskForRows(list), { color: white }),
      { patience: patience.answer },
    );
  }
  override OnUnload(): void {
    this.GetContainerView().RemoveAllViews();
    this.m_rows = [];
    this.m_list = null;
  }

  /**
   * A position without a row, as after OnUnload has emptied m_rows, leaves the item untouched.
   */
  private _Configure(item: ListViewItem, position: number): void {
    const row = this.m_rows[position];
    if (row === undefined) return;
    item.SetLabel(this._GetText(row));
    item.SetActive(this._IsActive(row));
    item.OnPressed(() => this._OnPressed(row, item));
  }
}

/** Of the model viewer. */
export const findViewport = (): VylViewportControl | null =>
  ConfigurableUiManager.GetManager().Frontstage("modelViewer").GetControl<VylViewportControl>("vylView");
