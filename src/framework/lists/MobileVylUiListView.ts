/** A list of rows of one height that scrolls up and down. */
import type { Borders } from "../bridge/enums.ts";
import type { ThemeListName } from "../bridge/nameSpace.ts";
import { native } from "../bridge/nativeFunctions.ts";
import type { MobileVylUiView } from "../views/MobileVylUiView.ts";
import { createNativeObject, type NativeObject } from "../views/nativeObjects.ts";
import { declareHostCalls, hostCalls } from "../views/PlatformViewProxy.ts";
import { LinearListView } from "./LinearListView.ts";
import { padByBorder } from "./listBorder.ts";

/** The desktop host's list, which makes and fills its rows through two callbacks. */
interface NativeList extends NativeObject {
  /**
   * The section comes first here, while the framework's own `SetItemCount` takes the count first.
   */
  SetItemCount(section: number, count: number): void;
  OnCreateItemView?: () => unknown;
  OnConfigureItemView?: (
    section: number,
    index: number,
    isSelected: boolean,
    view: { Data: MobileVylUiView },
  ) => number;
}

/**
 * Shared with `MobileVylUiSectionListView`, which builds its host calls from these too, so a
 * change here reaches both lists.
 */
export const listCalls = {
  ScrollToBottom: "",
  ScrollToTop: "",
  ScrollToPosition: "int",
  ScrollToVerticalOffset: "int",
  ListView_FlashScrollIndicators: "",
} as const;
const host = hostCalls(listCalls);

/**
 * Serves two kinds of host. One asks for a row by position through `_GetItemViewTarget` and gets a
 * platform target back; the other holds a native list object and fills its rows through the
 * callbacks that `_SupplyRows` sets. Both end in the same hooks, `CreateItemView` and
 * `ConfigureItemView`. Scroll offsets are products of index and row height, which hold as long as
 * the rows share one height.
 */
export class MobileVylUiListView extends LinearListView {
  static override readonly ViewType: number = 6;
  static override readonly PlatformViewClass: string = "com.quorvel.android.vyl.PortableUiListView";
  static override readonly PlatformViewProxyClass: string =
    "com.quorvel.android.vyl.PortableUiListView$PortableUiListViewProxy";
  static override readonly ThemeListName: ThemeListName = "s_listViewThemes";

  declare m_rowHeight: number;

  static override _OnDefined(): void {
    declareHostCalls(MobileVylUiListView, listCalls);
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    // Until a height is set, offsets worked out from it do not grow with the index.
    this.m_rowHeight = 0;
  }

  /** Of rows made from now on. */
  SetRowHeight(height: number): void {
    this.m_rowHeight = height;
  }
  GetRowHeight(): number {
    return this.m_rowHeight;
  }
  override SetBorderWidth(width: number, borders?: Borders): void {
    super.SetBorderWidth(width, borders);
    padByBorder(this, width, borders);
  }

  ScrollToTop(): void {
    host.ScrollToTop(this);
  }
  ScrollToBottom(): void {
    host.ScrollToBottom(this);
  }
  ScrollToVerticalOffset(offset: number): void {
    host.ScrollToVerticalOffset(this, Math.round(offset));
  }
  FlashScrollIndicators(): void {
    host.ListView_FlashScrollIndicators(this);
  }
  /** The host's lists always scroll. */
  SetScrollingEnabled(_enabled: boolean): void {}
  GetScrollOffset(): number {
    const list = this.m_platformTarget;
    if (!list) return 0;
    const first = native.s_android_widget_ListView_getFirstVisiblePosition.Call(list);
    // With rows of 50 and a first visible row 4, this is 200 plus the part of that row that is
    // scrolled away.
    return first * this.m_rowHeight + this._GetHiddenHeight();
  }
  override ScrollItemIntoView(index: number, _section?: number): void {
    const height = this._GetVisibleHeight();
    // The host waits for the layout.
    if (height === 0) host.ScrollToPosition(this, index);
    else this._ScrollRowIntoView(this.m_rowHeight * index, this.m_rowHeight, height);
  }
  protected override _GetPageSize(): number {
    // Counts whole rows: a visible height of 420 with rows of 50 gives 8.
    return Math.floor(this._GetVisibleHeight() / this.m_rowHeight);
  }

  override _GetItemViewTarget(position: number, existingViewId: number, section: number): HostHandle | null {
    // A row that is found again keeps the height it was made with; a new one takes the present
    // height and no width of its own.
    const row = this._FindRow(existingViewId) ?? this._AddRow(this.CreateItemView(), null, this.m_rowHeight);
    // There is one section, so the index in it and the host's position are the same number.
    return this._ShowItem(row, position, section, position);
  }
  override _GetItemView(index: number, _section: number): MobileVylUiView | undefined {
    if (!this.m_platformTarget) return undefined;
    // The host knows which view stands at the index and answers with its id; the row found by that
    // id leads to the content the screen made.
    const id = native.s_com_quorvel_android_vyl_PortableUiViewProxy_getListViewItemViewId.Call(
      this.m_platformTarget,
      index,
    );
    return this._FindRow(id)?.content;
  }

  OnItemSelect(_row: number, _section: number): void {}
  OnItemDeselect(_row: number, _section: number): void {}

  // For hosts with an object model of native views.

  override CreateNativeView(): NativeObject {
    const list = createNativeObject("VerticallyScrollingListView") as NativeList;
    this._SupplyRows(list);
    return list;
  }
  override ConfigureNativeView(nativeView: NativeObject): void {
    super.ConfigureNativeView(nativeView);
    // Set here too, so that a list not made by `CreateNativeView` also gets its rows from this
    // view.
    this._SupplyRows(nativeView as NativeList);
  }
  private _SupplyRows(list: NativeList): void {
    // The hook is looked up at each call, so one that is assigned to the view later still counts.
    list.OnCreateItemView = () => this.CreateItemView().GetNativeView();
    list.OnConfigureItemView = (section, index, isSelected, view) => {
      // The host gives section before index, the hook takes index before section. `Data` leads
      // from the native view back to the framework's view.
      this.ConfigureItemView(view.Data, index, section, isSelected);
      return 0;
    };
  }
  GetNativeListView(): HostHandle | null {
    return this.GetNativeView();
  }
  override _Update(): void {
    // The host is told the new count, section first. Without a native list nothing happens.
    (this.GetNativeListView() as NativeList | null)?.SetItemCount(0, this.GetItemCount(0));
  }
}
