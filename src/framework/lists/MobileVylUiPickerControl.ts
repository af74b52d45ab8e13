/** The host's drop-down picker, whose rows are views of the framework. */
import { Cursor } from "../bridge/enums.ts";
import type { MobileVylUiViewContext } from "../bridge/MobileVylUiViewContext.ts";
import { mobilevyl, type ThemeListName } from "../bridge/nameSpace.ts";
import type { MobileVylUiView } from "../views/MobileVylUiView.ts";
import { viewFunctions } from "../views/PlatformViewProxy.ts";
import { MobileVylUiAdapterView } from "./MobileVylUiAdapterView.ts";

/**
 * Feeds a drop-down of the host with rows made by the framework. The host asks for the count and
 * then for each row by position; an old view is filled again if its id is still known, else
 * `_CreateRow` makes one, and `ConfigureItemView` fills it in both cases. A choice by the user
 * comes back through `_PickerControlViewProxy_OnItemSelected` and goes on to the `OnItemSelected`
 * hook. After the data changes, `Update` has to be called for the host to ask again.
 */
export class MobileVylUiPickerControl extends MobileVylUiAdapterView {
  static override readonly ViewType: number = 14;
  static override readonly PlatformViewClass: string = "com.quorvel.android.vyl.PortableUiSpinnerView";
  static override readonly PlatformViewProxyClass: string =
    "com.quorvel.android.vyl.PortableUiSpinnerView$PortableUiSpinnerViewProxy";
  static override readonly ThemeListName: ThemeListName = "s_pickerControlThemes";

  declare m_rowHeight: number;

  constructor(
    viewType?: number | null,
    platformTarget?: MobileVylUiView | null,
    platformViewClass?: string,
    viewContext?: MobileVylUiViewContext | null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
    this.SetCursor(Cursor.Pointer);
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    // Rows made before a height is set get a height of 0.
    this.m_rowHeight = 0;
  }

  /** Of rows made from now on. */
  SetRowHeight(height: number): void {
    this.m_rowHeight = height;
  }
  GetRowHeight(): number {
    return this.m_rowHeight;
  }
  /** The user has picked the row. */
  override OnItemSelected(_position: number): void {}
  /** Only other platforms' pickers can be set. */
  SetSelectedItem(_index: number): void {}
  override Update(): void {
    this._PlatformUpdate();
  }
  _PlatformUpdate(): void {
    // This is a request to the host, which needs a platform target; without one the call does
    // nothing.
    if (this.m_platformTarget) viewFunctions.s_requestSpinnerViewUpdate.Call(this.m_platformTarget);
  }

  override _GetItemViewTarget(position: number, existingViewId: number, section: number): HostHandle | null {
    // Looked up by id among all the framework's views, not among rows of this picker, and used
    // without a wrapper around it.
    const view = (mobilevyl.s_views.get(existingViewId) as MobileVylUiView | undefined) ?? this._CreateRow();
    // Filled on every request, also when the view is reused, since it may have shown another
    // position before. The row is never said to be selected.
    this.ConfigureItemView(view, position, section, false);
    return view.GetPlatformTarget();
  }
  /** The host places the row itself, and takes its touches. */
  private _CreateRow(): MobileVylUiView {
    const view = this.CreateItemView();
    // Set before the height, so that the change of height already falls under it.
    view.m_suppressPlatformTargetLayoutUpdates = true;
    view.SetHeight(this.m_rowHeight);
    // The row does not go through `AddView`, so its parent and its place among the picker's views
    // are set by hand.
    view.m_parent = this;
    this._PushView(view);
    view.SetDisablePointerEvents();
    return view;
  }

  // The same questions under the names by which some hosts ask them.

  _PortableUiSpinnerViewAdapter_getItemViewType(position: number): number {
    return this._GetItemType(position);
  }
  _PortableUiSpinnerViewAdapter_getCount(): number {
    return this._GetItemCount(0);
  }
  _PortableUiSpinnerViewAdapter_getView(position: number, existingViewId: number): HostHandle | null {
    return this._GetItemViewTarget(position, existingViewId, 0);
  }
  _MobileVylPortableUiPickerViewProxy_getItemCount(): number {
    return this._GetItemCount(0);
  }
  _MobileVylPortableUiPickerViewProxy_getItemView(
    position: number,
    existingViewId: number,
  ): HostHandle | null {
    // A picker has one section, so 0 is passed for it, as in the other calls of this group.
    return this._GetItemViewTarget(position, existingViewId, 0);
  }
  _PickerControlViewProxy_OnItemSelected(position: number): void {
    this.OnItemSelected(position);
  }
}
