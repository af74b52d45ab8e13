/** A view that holds other views. It owns them: whatever is taken out is destroyed, except for a swap of parents. */
import type { MobileVylUiViewContext } from "../bridge/MobileVylUiViewContext.ts";
import { mobilevyl, type ThemeListName } from "../bridge/nameSpace.ts";
import { MobileVylUiView } from "./MobileVylUiView.ts";
import { createNativeObject, type NativeObject } from "./nativeObjects.ts";
import { PlatformViewProxy } from "./PlatformViewProxy.ts";
import { viewTypes } from "./ViewBase.ts";
import { endView } from "./ViewTree.ts";

/** The `m_type` of a container that is its own content in a host component. */
const ownContent = 0;

export class MobileVylUiContainerView extends MobileVylUiView {
  static override readonly ViewType: number = viewTypes.container;
  static override readonly PlatformViewClass: string = "com.quorvel.android.vyl.PortableUiViewGroup";
  static override readonly PlatformViewProxyClass: string =
    "com.quorvel.android.vyl.PortableUiViewGroup$PortableUiViewGroupViewProxy";
  static override readonly ThemeListName: ThemeListName = "s_containerViewThemes";

  /** Gives the view back; nothing when it has a parent already. */
  AddView<T extends MobileVylUiView>(child: T): T | undefined {
    return this._AddView(child);
  }
  override _OnAddView(child: MobileVylUiView): void {
    this.OnAddView(child);
  }
  OnAddView(_child: MobileVylUiView): void {}

  RemoveView(child: MobileVylUiView): void {
    if (child.m_parent !== this) return;
    endView(child);
    this._SpliceView(child);
    this._OnRemoveView();
  }
  RemoveViewAtIndex(index: number): void {
    const child = this.m_views[index];
    if (child) this.RemoveView(child);
  }
  RemoveLastView(): void {
    this._DestroyTaken(this.m_views.pop());
  }
  RemoveFirstView(): void {
    this._DestroyTaken(this.m_views.shift());
  }
  private _DestroyTaken(child: MobileVylUiView | undefined): void {
    if (child?.m_parent !== this) return;
    endView(child);
    this._OnRemoveView();
  }
  RemoveAllViews(): void {
    // What hooks add meanwhile goes as well, unless that never ends.
    for (let round = 0; round < 5 && this.m_views.length > 0; round++) {
      const views = new Set(this.m_views);
      for (const child of views) endView(child);
      const added = this.m_views.filter((view) => !views.has(view));
      this.m_views.splice(0, this.m_views.length, ...added);
    }
    this._OnRemoveView();
  }
  /** Takes a view out that goes on living elsewhere. */
  _RemoveViewForParentSwap(child: MobileVylUiView): void {
    if (child.m_parent !== this) return;
    mobilevyl.s_themeManager?.ApplyThemesForRemoveThemes([...this.m_themes], child, true);
    this._SpliceView(child);
    child._RemoveViewPlatformTargetFromParent();
    this._OnRemoveView();
  }
  /** Runs after every removal. */
  _OnRemoveView(): void {}

  /** The list itself: copy it before you change the children while walking it. */
  GetViews(): MobileVylUiView[] {
    return this.m_views;
  }

  // A host cannot measure a container by its content. The wish is recorded, for layout views to respect.

  override GetHeightFromPlatformTarget(): void {
    this._RecordMeasuredSize("height", true);
  }
  override GetWidthFromPlatformTarget(): void {
    this._RecordMeasuredSize("width", true);
  }
  override UnsetGetHeightFromPlatformTarget(): void {
    this._RecordMeasuredSize("height", false);
  }
  override UnsetGetWidthFromPlatformTarget(): void {
    this._RecordMeasuredSize("width", false);
  }
  override UseSystemViewDimensions(): void {}

  /** A container whose native view the caller hands to a host component: it is never attached or detached here. */
  static CreateAutoLayoutContainerView(
    viewContext?: MobileVylUiViewContext | null,
  ): MobileVylUiContainerView {
    const container = new MobileVylUiContainerView(viewTypes.container, null, undefined, viewContext);
    container.m_suppressPlatformTargetLayoutUpdates = true;
    container.GetHeightFromPlatformTarget();
    container.GetWidthFromPlatformTarget();
    return container;
  }

  /** Wraps an item view for a list or grid of the host's. A container is its own wrapper. */
  static CreateSystemLayoutContainerView(
    parent: MobileVylUiView,
    content: MobileVylUiView,
    fixedWidth?: number | null,
    fixedHeight?: number | null,
  ): MobileVylUiContainerView {
    const isWrapper = content.m_platformTargetType === viewTypes.container;
    const wrapper = isWrapper ? (content as MobileVylUiContainerView) : new MobileVylUiContainerView();
    if (!isWrapper) wrapper.AddView(content);
    content._SetType(ownContent);
    PlatformViewProxy.SetParent(wrapper, parent.GetPlatformViewProxy());
    PlatformViewProxy.LayoutSetReportMeasurements(wrapper);
    if (fixedWidth != null) wrapper.SetWidth(fixedWidth);
    if (fixedHeight != null) wrapper.SetHeight(fixedHeight);
    return wrapper;
  }
  static ObtainSystemLayoutContainerViewContent(wrapper: MobileVylUiView): MobileVylUiView {
    return wrapper._GetType() === ownContent ? wrapper : wrapper.m_views[0];
  }

  override CreateNativeView(): NativeObject {
    return createNativeObject("ContainerView");
  }
  GetNativeContainerView(): HostHandle | null {
    return this.GetNativeView();
  }
}
