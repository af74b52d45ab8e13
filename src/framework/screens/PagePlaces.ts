/**
 * Where pages load that name no container: into the newest place whose frontstage is open. Controls enter their places here
 * and take them back. When there is none, a page lies over the frontstages, in a place of its own.
 */
import { mobilevyl } from "../bridge/nameSpace.ts";
import { MobileVylUiContainerView } from "../views/MobileVylUiContainerView.ts";
import { MobileVylUiViewGroup } from "../views/MobileVylUiViewGroup.ts";
import type { ConfigurableUiControl } from "./ConfigurableUiControl.ts";
import type { Frontstage } from "./Frontstage.ts";
import { FrontstageState } from "./FrontstageState.ts";

interface Place {
  container: MobileVylUiContainerView;
  /** None for a container that was made the default one by other means. */
  control: ConfigurableUiControl | null;
}

export class PagePlaces {
  /** The newest one last. */
  #places: Place[] = [];
  /** Over which the last page without a place was laid. */
  #coveredFrontstage: Frontstage | null = null;

  Enter(container: MobileVylUiContainerView, control: ConfigurableUiControl): void {
    this.#Change(container, [{ container, control }]);
  }
  /** Pages load where they did before. */
  Leave(container: MobileVylUiContainerView): void {
    this.#Change(container, []);
  }
  /** To be called when a frontstage begins to open, and when it has closed. */
  Update(): void {
    this.#Change(null, []);
  }

  #Change(left: MobileVylUiContainerView | null, entered: Place[]): void {
    const current = mobilevyl.s_defaultViewGroupContainerView;
    // Whoever has set a container himself keeps it until a newer one comes, and gets it back after that.
    if (current && !this.#places.some(({ container }) => container === current)) {
      this.#places.push({ container: current, control: null });
    }
    const others = this.#places.filter(({ container }) => container !== left && !container.__destroyed);
    this.#places = [...others, ...entered];
    const isOpen = ({ control }: Place) => control?.m_frontstage?.m_state !== FrontstageState.Closed;
    const place = [...this.#places].reverse().find(isOpen);
    MobileVylUiViewGroup.SetDefaultContainerView(place?.container ?? null);
  }

  /** A place for a single page, which goes with it. */
  CoverFrontstage(frontstage: Frontstage | null, screen: MobileVylUiContainerView): MobileVylUiContainerView {
    this.#coveredFrontstage = frontstage;
    const container = new MobileVylUiContainerView();
    container.LeftTopCorner().Align(screen.LeftTopCorner());
    container.RightBottomCorner().Align(screen.RightBottomCorner());
    container.SetBackgroundColor(255, 255, 255);
    screen.AddView(container);
    return container;
  }
  /** To be called when the frontstage has opened: what covered another one goes. */
  Uncover(frontstage: Frontstage): void {
    if (frontstage === this.#coveredFrontstage) return;
    const page = MobileVylUiViewGroup.GetLoadedViewGroup();
    if (page?.m_ownContainer) page.Unload();
  }
}
