/** A set of viewports on a frontstage. The host may ask for viewports, and for their end. */
import { ConfigurableUiControl } from "../screens/ConfigurableUiControl.ts";
import type { IConfigurableCreateInfo } from "../screens/IConfigurable.ts";
import type { MobileVylUiContainerView } from "../views/MobileVylUiContainerView.ts";
import type { MobileVylUiVylView } from "./MobileVylUiVylView.ts";
import { MobileVylUiVylViewSet } from "./MobileVylUiVylViewSet.ts";
import { setViewportBackground, type ViewportControlOptions } from "./VylViewportControl.ts";

export class VylViewSetControl extends ConfigurableUiControl {
  /**
   * Made in the constructor and never replaced. Every viewport method below hands over to it, so
   * the control keeps no list of its own.
   */
  declare readonly m_viewset: MobileVylUiVylViewSet;

  constructor(
    createInfo: IConfigurableCreateInfo,
    containerView: MobileVylUiContainerView,
    options?: Pick<ViewportControlOptions, "backgroundColor"> | null,
  ) {
    super(createInfo, containerView, options);
    const viewset = new MobileVylUiVylViewSet();
    this.m_viewset = viewset;
    viewset.SetPlatformTargetId("MobileVylUiVylViewSet");
    viewset.LeftTopCorner().Align(containerView.LeftTopCorner());
    viewset.RightBottomCorner().Align(containerView.RightBottomCorner());
    // Registered before the host's requests below can create a viewport, so that none misses its
    // background. With no options or no colour, undefined goes on and setViewportBackground falls
    // back to opaque black.
    viewset.RegisterMessageListener("viewport_created", (_viewIndex, viewport) => {
      setViewportBackground(viewport, options?.backgroundColor);
      return true;
    });
    this.AddView(viewset);
    // Asking is enough to create: GetViewport makes the viewport if the index has none, and a
    // repeated request finds the same one.
    this.RegisterMessageListener("createViewport", (viewIndex) => void this.GetViewport(viewIndex));
    this.RegisterMessageListener("destroyViewport", (viewIndex) => this.RemoveViewport(viewIndex));
  }

  override DoesMinimize(): boolean {
    return false;
  }

  HasViewport(viewIndex: number): boolean {
    return this.m_viewset.HasViewport(viewIndex);
  }
  GetViewport(viewIndex: number): MobileVylUiVylView {
    return this.m_viewset.GetViewport(viewIndex);
  }
  RemoveViewport(viewIndex: number): void {
    this.m_viewset.RemoveViewport(viewIndex);
  }
  /**
   * Null while nothing has been selected, undefined when the selected index has no viewport, so
   * callers have to allow for both.
   */
  GetSelectedViewport(): MobileVylUiVylView | null | undefined {
    return this.m_viewset.GetSelectedViewport();
  }
}
