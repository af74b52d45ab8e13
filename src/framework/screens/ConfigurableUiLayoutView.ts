/** The top of the configurable screens: a drawer that slides over the content. The host moves the drawer. */
import { mobilevyl } from "../bridge/nameSpace.ts";
import { MobileVylUiContainerView } from "../views/MobileVylUiContainerView.ts";
import type { MobileVylUiView } from "../views/MobileVylUiView.ts";
import { declareHostCalls, hostCalls, proxyClassName } from "../views/PlatformViewProxy.ts";

/** Hears when a movement has ended, also one that the user made. */
export interface DrawerView extends MobileVylUiView {
  _OnOpened(): void;
  _OnClosed(): void;
}

const calls = {
  AddDrawer: proxyClassName,
  AddContentContainer: proxyClassName,
  OpenDrawer: "",
  CloseDrawer: "",
} as const;
const host = hostCalls(calls);

export class ConfigurableUiLayoutView extends MobileVylUiContainerView {
  static override readonly ViewType: number = 0;
  static override readonly PlatformViewClass: string = "com.quorvel.android.vyl.PortableUiDrawerLayoutView";
  static override readonly PlatformViewProxyClass: string =
    "com.quorvel.android.vyl.PortableUiDrawerLayoutView$PortableUiDrawerLayoutViewProxy";

  declare m_drawer: DrawerView | null;

  static override _OnDefined(): void {
    declareHostCalls(ConfigurableUiLayoutView, calls);
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_drawer = null;
  }

  /** From now on showing and hiding the view opens and closes the drawer. */
  AddDrawer(drawer: DrawerView): void {
    this.m_drawer = drawer;
    const move = (isOpen: boolean) => {
      drawer.m_visible = isOpen;
      const hook = isOpen ? "_OnShow" : "_OnHide";
      host[isOpen ? "OpenDrawer" : "CloseDrawer"](this);
      drawer[hook]();
      for (const child of [...drawer.m_views]) child[hook]();
    };
    drawer.Show = () => move(true);
    drawer.Hide = () => move(false);
    this._AddPart(drawer, "AddDrawer", "ConfigurableUiLayoutView_Drawer");
  }

  AddContentContainer(container: MobileVylUiContainerView): void {
    this._AddPart(container, "AddContentContainer", "ConfigurableUiLayoutView_ContentContainer");
  }

  /** The host has a place of its own for each part. */
  private _AddPart(
    view: MobileVylUiView,
    hostCall: "AddDrawer" | "AddContentContainer",
    defaultId: string,
  ): void {
    if (view.GetPlatformTargetId() === "-1") view.SetPlatformTargetId(defaultId);
    view._AddViewPlatformTargetToParent = () => host[hostCall](this, view.GetPlatformViewProxy());
    this.AddView(view);
  }

  // Called by the host.

  _OnDrawerOpened(): void {
    mobilevyl.s_context?.ForceCloseSoftKeyboard();
    this.m_drawer?._OnOpened();
  }
  _OnDrawerClosed(): void {
    this.m_drawer?._OnClosed();
  }

  override _OnDestroy(): void {
    super._OnDestroy();
    this.m_drawer = null;
  }
}
