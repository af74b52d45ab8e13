/**
 * The button of a tab of the menu: it opens the tab's frontstage. A strip at its left marks the tab whose frontstage is open,
 * however that was opened.
 */
import { ButtonState } from "../../bridge/enums.ts";
import { MobileVylUiView } from "../../views/MobileVylUiView.ts";
import { ConfigurableUiEvent } from "../ConfigurableUiEvent.ts";
import { ConfigurableUiManager } from "../ConfigurableUiManager.ts";
import { EventSource } from "../EventSource.ts";
import type { Backstage } from "./Backstage.ts";
import { BackstageItemControl } from "./BackstageItemControl.ts";
import type { BackstageTab } from "./BackstageTab.ts";
import { ColorScheme, LayoutScheme } from "./backstageSchemes.ts";

/**
 * The id is all that a tab needs from a frontstage, so one of any class will do.
 */
type AnyFrontstage = { GetFrontstageId(): string };

export class BackstageTabControl extends BackstageItemControl<BackstageTab> {
  declare m_decoration: MobileVylUiView | null;
  declare m_onFrontstageOpenedHandler: (frontstage: AnyFrontstage) => boolean;
  declare m_onFrontstageClosedHandler: (frontstage: AnyFrontstage) => boolean;

  constructor(backstage: Backstage, tab: BackstageTab) {
    super(backstage, tab);
    const decoration = new MobileVylUiView();
    // The strip follows the button's full height and is 8 wide, the small margin.
    decoration.LeftTopCorner().Align(this.LeftTopCorner());
    decoration.BottomEdge().Align(this.BottomEdge());
    decoration.SetWidth(LayoutScheme.current.SmallMargin);
    decoration.SetDisablePointerEvents();
    this.m_decoration = decoration;
    this.AddView(decoration);

    const manager = ConfigurableUiManager.GetManager();
    this.m_onFrontstageOpenedHandler = (frontstage) => this._OnFrontstageOpened(frontstage);
    this.m_onFrontstageClosedHandler = (frontstage) => this._OnFrontstageClosed(frontstage);
    this._ListenTo(manager, ConfigurableUiEvent.FrontstageOpened, this.m_onFrontstageOpenedHandler);
    this._ListenTo(manager, ConfigurableUiEvent.FrontstageClosed, this.m_onFrontstageClosedHandler);
    // A frontstage that opened before this button existed sends it no event any more, so the state
    // is asked for once. `Unknown` keeps this from counting as a press.
    const active = manager.Frontstage();
    if (active && this._IsMine(active)) this._OnActivated(EventSource.Unknown);
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_decoration = null;
  }

  override _OnDestroy(): void {
    super._OnDestroy();
    this.m_decoration = null;
  }

  override _OnApplyStyle(state: ButtonState): void {
    super._OnApplyStyle(state);
    const { TabButtonDecoration, TabButtonDecoration_Active } = ColorScheme.current;
    const isActive = state === ButtonState.Active;
    // The base constructors run before the strip is made, and a style may be applied after it is
    // gone; hence the optional call.
    this.m_decoration?.SetBackgroundColor(isActive ? TabButtonDecoration_Active : TabButtonDecoration);
  }

  /** Looks active at once, before its frontstage has opened. */
  override _OnActivated(source: EventSource): void {
    const isPressed = source === EventSource.User;
    // The old tab is let go before this one is recorded and lit. In the opposite order the call
    // could switch off the tab just chosen.
    this.m_backstage?._DeactivateTab();
    this.m_backstage?._SetActiveTab(this);
    this.SetActive(true);
    const frontstage = ConfigurableUiManager.GetManager().Frontstage(this.m_item.frontstageId);
    // A press on a tab whose frontstage is closed opens it; if it is open already, the press only
    // closes the menu. An opened event finds it open and passes `Unknown`, so it does neither and
    // merely lights the tab. If no frontstage has this id, the optional calls do nothing.
    if (!frontstage?.IsOpen()) frontstage?.Open(null, isPressed);
    else if (isPressed) this.m_backstage?.Close();
  }
  _OnDeactivated(): void {
    // Changes the look only; the backstage's record of its active tab is not touched here.
    this.SetActive(false);
  }

  _OnFrontstageOpened(frontstage: AnyFrontstage): boolean {
    // Each tab hears about every frontstage and picks out its own by id. This is how a tab lights
    // up when something other than its button opened the frontstage.
    if (this._IsMine(frontstage)) this._OnActivated(EventSource.Unknown);
    return false;
  }
  _OnFrontstageClosed(frontstage: AnyFrontstage): boolean {
    if (this._IsMine(frontstage)) this._OnDeactivated();
    return false;
  }
  private _IsMine(frontstage: AnyFrontstage): boolean {
    return frontstage.GetFrontstageId() === this.m_item.frontstageId;
  }
}
