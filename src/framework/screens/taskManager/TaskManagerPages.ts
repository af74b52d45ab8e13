/**
 * The task manager's pages: screens that open in an overlay over the whole frontstage. While the task manager shows, every
 * screen that loads without a container of its own opens there.
 */
import { QvAssert } from "../../bridge/globals.ts";
import type { MessageListener } from "../../bridge/MessageCarrier.ts";
import { MobileVylUiContainerView } from "../../views/MobileVylUiContainerView.ts";
import { MobileVylUiViewGroup } from "../../views/MobileVylUiViewGroup.ts";
import { ConfigurableUiManager } from "../ConfigurableUiManager.ts";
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

  declare m_onPageLoadedHandler: MessageListener;
  declare m_onPageUnloadedHandler: MessageListener;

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
    // Taps inside the page are the page's.
    this.m_pageContainer.RegisterPointerUpMessageListener(() => true);
    this.m_background.AddView(this.m_pageContainer);
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_container = null;
    this.m_background = null;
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

  /**
   * Screens load from elsewhere too, and go by themselves: the overlay and the host follow whatever happens. What opened in
   * the overlay also leaves it while nobody sees that.
   */
  _TrackPageLoads(): void {
    const track = (follow: (item: TaskManagerItem) => void) => (page: MobileVylUiViewGroup) => {
      const name = page.GetName();
      const isHere = page.GetContainerView() === this.m_pageContainer;
      if (name && (isHere || this.IsVisible())) this._WithItem(name, follow);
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
    const events = MobileVylUiViewGroup._GetMessageHandler();
    this._ListenTo(events, "VGL", this.m_onPageLoadedHandler);
    this._ListenTo(events, "VGU", this.m_onPageUnloadedHandler);
  }

  /** Runs also when a parent is shown, so maybe while this is hidden. */
  override _OnShow(): void {
    super._OnShow();
    if (this.m_visible) ConfigurableUiManager.GetManager().m_pagePlaces.Enter(this.m_pageContainer, this);
  }
  override _OnHide(): void {
    super._OnHide();
    ConfigurableUiManager.GetManager().m_pagePlaces.Leave(this.m_pageContainer);
  }

  override _OnDestroy(): void {
    super._OnDestroy();
    ConfigurableUiManager.GetManager().m_pagePlaces.Leave(this.m_pageContainer);
    this.m_background = null;
    this.m_container = null;
  }
}
