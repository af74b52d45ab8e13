/**
 * A container without a native view: it groups views for layout, visibility, opacity and order, while their native views
 * live in its nearest ancestor that has one. Add it to its parent before adding children to it.
 */
import type { Cursor } from "../bridge/enums.ts";
import { QvAssert } from "../bridge/globals.ts";
import { mobilevyl, type ThemeListName } from "../bridge/nameSpace.ts";
import { MobileVylUiContainerView } from "./MobileVylUiContainerView.ts";
import { viewFunctions } from "./PlatformViewProxy.ts";
import { viewTypes } from "./ViewBase.ts";

export class MobileVylUiVirtualView extends MobileVylUiContainerView {
  static override readonly ThemeListName: ThemeListName = "s_virtualViewThemes";

  constructor() {
    super(viewTypes.none);
    this.m_platformTargetType = viewTypes.virtual;
    const context = mobilevyl.s_context;
    if (!context) return;
    // The proxy lets other views align to this one.
    viewFunctions.s_setViewProxyTmpValuesFunction.Call(context.GetPlatformTarget(), this.m_id);
    this.m_viewProxy = viewFunctions.s_createPortableUiViewProxyFunction.Call();
  }

  override Hide(): void {
    super.Hide();
    for (const child of [...this.m_views]) child.Hide();
  }
  override Show(): void {
    super.Show();
    for (const child of [...this.m_views]) child.Show();
  }
  /** The last child ends in front. */
  override BringToFront(): void {
    for (const child of [...this.m_views]) child.BringToFront();
  }
  override SetOpacity(opacity: number): void {
    this.m_opacity = Math.min(Math.max(opacity, 0), 1);
    for (const child of [...this.m_views]) child.SetOpacity(child.m_opacity);
  }
  override SetCursor(_cursor: Cursor): void {
    QvAssert(false, "SetCursor is a no-op for MobileVylUiVirtualView");
  }
}
