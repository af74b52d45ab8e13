/**
 * The task manager's pages: screens that open in an overlay over the whole frontstage. While the task manager shows, every
 * screen that loads without a container of its own opens there.
 */
import { QvAssert } from "../../bridge/globals.ts";
import type { MessageListener } from "../../bridge/MessageCarrier.ts";
import { MobileVylUiContainerView } from "../../views/MobileVylUiContainerView.ts";
import { MobileVylUiViewGroup } from "../../views/MobileVylUiViewGroup.ts";
import { ConfigurableUiEvent } from "../ConfigurableUiEvent.ts";
import { ConfigurableUiManager } from "../ConfigurableUiManager.ts";
import type { Frontstage } from "../Frontstage.ts";
import type { IConfigurableCreateInfo } from "../IConfigurable.ts";
import type { TaskManagerItem } from "./TaskManagerItem.ts";
import { type InitialUpdateParams, TaskManagerItemCache } from "./TaskManagerItemCache.ts";
import { ColorScheme, LayoutScheme } from "./taskManagerSchemes.ts";

/** A tap beside a modal page closes it. */
type Overlay = MobileVylUiContainerView & { m_modal?: boolean };

export class TaskManagerPages extends TaskManagerItemCache {
  /** The frontstage's, which also holds the overlay. */
  declare m_container: MobileVylUiContainerView | null;
  declare m_background: Overlay | null;
  declare m_pageContainer: MobileVylUiContainerView;
  /** Where screens loaded before this was shown. */
  declare m_originalPageContainer: MobileVylUiContainerView | null;
  /** The frontstage has closed and may come back: screens loaded here until then. */
  declare m_resumePages: boolean;

  declare m_onPageLoadedHandler: MessageListener;
  declare m_onPageUnloadedHandler: MessageListener;
  declare m_onFrontstageOpenedHandler: MessageListener;
  declare m_onFrontstageClosedHandler: MessageListener;

  constructor(
    info: IConfigurableCreateInfo,
    container: MobileVylUiContainerView,
    options?: InitialUpdateParams | null,
  ) {
    super(info, container, options);
    this.m_container = container;
    this.m_background = this._CreateOverlay(container);
    container.AddView(this.m_background);

    const inset = LayoutScheme.current.LargeMargin;
    this.m_pageContainer = new MobileVylUiContainerView();
    this.m_pageContainer.RightBottomCorner().Align(container.RightBottomCorner(), inset, false, inset);
    this.m_background.AddView(this.m_pageContainer);
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_container = null;
    this.m_background = null;
    this.m_originalPageContainer = null;
    this.m_resumePages = false;
  }

  private _CreateOverlay(container: MobileVylUiContainerView): Overlay {
    const overlay: Overlay = new MobileVylUiContainerView();
    overlay.LeftTopCorner().Align(container.LeftTopCorner());
    overlay.RightBottomCorner().Align(container.RightBottomCorner());
    overlay.SetBackgroundColor(ColorScheme.current.BackgroundOverlay);
    overlay.Hide();
    overlay.RegisterPointerUpMessageListener(() => {
      if (overlay.m_modal) MobileVylUiViewGroup.UnloadLoadedViewGroup();
      return false;
    });
    return overlay;
  }

  _LoadActivePages(): void {
    const loadActive = (items: TaskManagerItem[]) => {
      for (const page of items.filter(({ type }) => type === "Page")) {
        page.IsActive((isActive) => {
          if (isActive) this._LoadViewGroupForItem(page);
        });
      }
    };
    this.GetActiveTask((task) => {
      task?.GetItems(loadActive, true);
      task?.GetCommonItems(loadActive, true);
    });
  }
  /** A page's screen is registered under the item's id. */
  _LoadViewGroupForItem({ id, pageSourceFile }: TaskManagerItem): void {
    if (pageSourceFile) {
      MobileVylUiViewGroup.LoadFromFile(pageSourceFile, id);
      return;
    }
    const page = MobileVylUiViewGroup.LoadByName(id);
    QvAssert(page, `Failed to load the requested view group '${id}'`);
  }
  _UnloadViewGroupForItem({ id }: TaskManagerItem): void {
    const loaded = MobileVylUiViewGroup.GetLoadedViewGroup();
    if (loaded?.GetName() === id) loaded.Unload();
  }

  /** Screens load from elsewhere too, and go by themselves: the overlay and the host follow whatever happens. */
  _TrackPageLoads(): void {
    const track = (follow: (item: TaskManagerItem) => void) => (page: MobileVylUiViewGroup) => {
      const name = page.GetName();
      if (name && this.IsVisible()) this._WithItem(name, follow);
      return false;
    };
    this.m_onPageLoadedHandler = track((item) => {
      if (this.m_background) {
        this.m_background.m_modal = Boolean(item.isDialog);
        this.m_background.Show();
        this.m_background.BringToFront();
      }
      item.Start();
    });
    this.m_onPageUnloadedHandler = track((item) => {
      this.m_background?.Hide();
      item.End();
    });
    // A kept frontstage leaves the screen, and comes back to it, without its controls being hidden and shown.
    this.m_onFrontstageClosedHandler = (frontstage: Frontstage) => {
      if (frontstage === this.m_frontstage) {
        this.m_resumePages = MobileVylUiViewGroup.GetDefaultContainerView() === this.m_pageContainer;
        this._RestoreOriginalPageContainer();
      }
      return false;
    };
    this.m_onFrontstageOpenedHandler = (frontstage: Frontstage) => {
      if (frontstage === this.m_frontstage && this.m_resumePages) this._OnShow();
      return false;
    };
    const events = MobileVylUiViewGroup._GetMessageHandler();
    events.RegisterMessageListener("VGL", this.m_onPageLoadedHandler);
    events.RegisterMessageListener("VGU", this.m_onPageUnloadedHandler);
    const { FrontstageClosed, FrontstageOpened } = ConfigurableUiEvent;
    const manager = ConfigurableUiManager.GetManager();
    manager.RegisterMessageListener(FrontstageClosed, this.m_onFrontstageClosedHandler);
    manager.RegisterMessageListener(FrontstageOpened, this.m_onFrontstageOpenedHandler);
  }
  _StopTrackingPageLoads(): void {
    const events = MobileVylUiViewGroup._GetMessageHandler();
    events.UnregisterMessageListener("VGL", this.m_onPageLoadedHandler);
    events.UnregisterMessageListener("VGU", this.m_onPageUnloadedHandler);
    const manager = ConfigurableUiManager.GetManager();
    manager.UnregisterMessageListener(null, this.m_onFrontstageClosedHandler);
    manager.UnregisterMessageListener(null, this.m_onFrontstageOpenedHandler);
  }

  /** Runs also when a parent is shown, so maybe while this is hidden or has the screens already. */
  override _OnShow(): void {
    super._OnShow();
    const current = MobileVylUiViewGroup.GetDefaultContainerView();
    if (!this.m_visible || current === this.m_pageContainer) return;
    this.m_originalPageContainer = current;
    MobileVylUiViewGroup.SetDefaultContainerView(this.m_pageContainer);
  }
  override _OnHide(): void {
    super._OnHide();
    this._RestoreOriginalPageContainer();
  }
  _RestoreOriginalPageContainer(): void {
    const original = this.m_originalPageContainer;
    this.m_originalPageContainer = null;
    if (MobileVylUiViewGroup.GetDefaultContainerView() !== this.m_pageContainer) return;
    MobileVylUiViewGroup.SetDefaultContainerView(original?.__destroyed ? null : original);
  }

  override OnDestroy(): void {
    super.OnDestroy();
    this._RestoreOriginalPageContainer();
    this._StopTrackingPageLoads();
    this.m_background = null;
    this.m_container = null;
  }
}
