/**
 * The tool bars of a frontstage: the main button in the corner, the active task's items below it and the common ones beside it,
 * and an overlay in which pages open. The host decides what is there; this follows what it reports.
 */
import { Corners, Cursor } from "../../bridge/enums.ts";
import { mobilevyl } from "../../bridge/nameSpace.ts";
import { nameButton } from "../../controls/localizedText.ts";
import { MobileVylUiButton } from "../../controls/MobileVylUiButton.ts";
import type { MobileVylUiContainerView } from "../../views/MobileVylUiContainerView.ts";
import type { IConfigurableCreateInfo } from "../IConfigurable.ts";
import { GroupPanel } from "./GroupPanel.ts";
import { TaskManagerButtonControl } from "./TaskManagerButtonControl.ts";
import type { TaskManagerItem } from "./TaskManagerItem.ts";
import type { InitialUpdateParams } from "./TaskManagerItemCache.ts";
import { TaskManagerMainButtonControl } from "./TaskManagerMainButtonControl.ts";
import { TaskManagerPages } from "./TaskManagerPages.ts";
import { HorizontalPanel, type TaskManagerPanel, VerticalPanel } from "./TaskManagerPanel.ts";
import type { TaskManagerTask } from "./TaskManagerTask.ts";
import { LayoutScheme } from "./taskManagerSchemes.ts";

export class TaskManager extends TaskManagerPages {
  declare m_updatingItemPanels: boolean;
  /** Another update was asked for while one ran. */
  declare m_itemPanelsUpdateInterrupted: boolean;
  /** The task whose items the tool bars show. */
  declare m_currentTask: string | null;
  /** Changes of items wait. */
  declare m_isSuspended: boolean;

  declare m_mainButton: TaskManagerMainButtonControl;
  declare m_verticalPanel: TaskManagerPanel;
  declare m_horizontalPanel: TaskManagerPanel;
  declare m_touchCaptureRegion: MobileVylUiButton | null;

  constructor(
    info: IConfigurableCreateInfo,
    container: MobileVylUiContainerView,
    options?: InitialUpdateParams | null,
  ) {
    super(info, container, options);
    const { SmallMargin, ButtonWidth, ButtonHeight } = LayoutScheme.current;

    this.m_mainButton = new TaskManagerMainButtonControl(this);
    this.m_mainButton.LeftTopCorner().Align(this.LeftTopCorner());
    this.AddView(this.m_mainButton);

    this.m_verticalPanel = new VerticalPanel();
    this.m_verticalPanel.LeftTopCorner().Align(this.m_mainButton.LeftBottomCorner());
    this.m_verticalPanel.SetWidth(ButtonWidth);
    this.AddView(this.m_verticalPanel);

    this.m_horizontalPanel = new HorizontalPanel();
    this.m_horizontalPanel.LeftTopCorner().Align(this.m_mainButton.RightTopCorner());
    this.m_horizontalPanel.SetHeight(ButtonHeight);
    this.AddView(this.m_horizontalPanel);

    const belowMainButton = this.m_mainButton.RightBottomCorner();
    this.m_pageContainer.LeftTopCorner().Align(belowMainButton, SmallMargin, false, SmallMargin);
    this._OnShow();

    this._TrackItemEvents();
    this._TrackPageLoads();
    this._LoadActivePages();

    const statusBarHeight = mobilevyl.s_context?.GetApplicationStatusBarHeightIos() ?? 0;
    this.LeftTopCorner().Align(container.LeftTopCorner(), SmallMargin, false, statusBarHeight + SmallMargin);
    this.RightBottomCorner().Align(container.RightBottomCorner());
    this.SetForcePointerEventsPassThrough();
    this._ListenTo(this, "ELC", (_left: number, _top: number, width: number, height: number) =>
      this._FitPanels(width, height),
    );
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_updatingItemPanels = false;
    this.m_itemPanelsUpdateInterrupted = false;
    this.m_currentTask = null;
    this.m_isSuspended = false;
    this.m_touchCaptureRegion = null;
  }

  private _FitPanels(width: number, height: number): void {
    const { MainButtonSize } = LayoutScheme.current;
    this.m_verticalPanel._SetAvailableLength(height - MainButtonSize);
    this.m_horizontalPanel._SetAvailableLength(width - MainButtonSize);
    for (const panel of this.m_views) if (panel instanceof GroupPanel) panel._Fit();
  }

  // For the buttons and their panels.

  _GetMainButton(): TaskManagerMainButtonControl {
    return this.m_mainButton;
  }
  _GetVerticalPanel(): TaskManagerPanel {
    return this.m_verticalPanel;
  }
  _GetHorizontalPanel(): TaskManagerPanel {
    return this.m_horizontalPanel;
  }
  _GetCurrentTaskId(): string | null {
    return this.m_currentTask;
  }

  // What the host reports.

  _TrackItemEvents(): void {
    const listeners: Record<string, (argument: any) => void> = {
      suspended: (isSuspended) => this._OnSuspended(isSuspended),
      itemStarted: (id) => this._WithItem(id, (item) => this._OnItemStarted(item)),
      itemChanged: (id) => this._OnItemChanged(id),
      itemEnded: (id) => this._WithItem(id, (item) => this._OnItemEnded(item)),
      itemOptionChanged: (text) => this._OnItemOptionChanged(text),
    };
    for (const [notification, listener] of Object.entries(listeners)) {
      this.RegisterMessageListener(notification, (argument) => {
        listener(argument);
        return false;
      });
    }
  }

  private _OnSuspended(isSuspended: boolean): void {
    this.m_isSuspended = isSuspended;
    if (!isSuspended) this._UpdateItemPanels();
  }
  private _OnItemStarted(item: TaskManagerItem): void {
    item.BroadcastMessage("Started");
    if (item.type === "Page") this._LoadViewGroupForItem(item);
    if (item.type !== "Task") return;
    this.m_mainButton._OnTaskStarted();
    this._UpdateItemPanels(item as TaskManagerTask);
  }
  private _OnItemEnded(item: TaskManagerItem): void {
    item.BroadcastMessage("Ended");
    if (item.type === "Page") this._UnloadViewGroupForItem(item);
  }
  /** While suspended the item is only marked: whoever asks for it next gets it fresh. */
  private _OnItemChanged(id: string): void {
    const cached = this.m_map.get(id);
    if (cached) cached._invalid = true;
    if (this.m_isSuspended) return;
    this._WithItem(id, (item) => {
      item.BroadcastMessage("Changed");
      if (item.type === "Task") this._UpdateItemPanels(item as TaskManagerTask, true);
      else this._UpdateItemPanels();
    });
  }
  private _OnItemOptionChanged(text: string): void {
    const { itemId, optionId, optionValue } = JSON.parse(text);
    this._WithItem(itemId, (item) =>
      item.BroadcastMessage("OptionChanged", [{ id: optionId, value: optionValue }]),
    );
  }

  // The tool bars.

  /**
   * Shows the items of the task, or of the one that the host says is active. One update runs at a time: whatever is asked for
   * meanwhile makes one more after it. A task that shows already is left alone unless forced.
   */
  _UpdateItemPanels(activeTask: TaskManagerTask | null = null, force = false): void {
    if (activeTask && activeTask.id === this.m_currentTask && !force) return;
    if (this.m_updatingItemPanels) {
      this.m_itemPanelsUpdateInterrupted = true;
      return;
    }
    this.m_updatingItemPanels = true;
    if (activeTask) this._ShowTask(activeTask);
    else
      this.GetActiveTask(
        (task) => this._ShowTask(task),
        // The bars stay as they are.
        () => this._OnItemPanelsUpdated(),
      );
  }
  private _ShowTask(task: TaskManagerTask | null): void {
    if (this.__destroyed) return;
    // Forgotten when there is none, so that its next start fills the bars again.
    this.m_currentTask = task?.id ?? null;
    let waiting = 2;
    const show = (panel: TaskManagerPanel) => (items: TaskManagerItem[]) => {
      if (this.__destroyed) return;
      if (!this.m_itemPanelsUpdateInterrupted || !task) panel._ShowItems(this, items);
      waiting -= 1;
      if (waiting === 0) this._OnItemPanelsUpdated();
    };
    const showItems = show(this.m_verticalPanel);
    const showCommonItems = show(this.m_horizontalPanel);
    if (task) {
      task.GetItems(showItems);
      task.GetCommonItems(showCommonItems);
    } else {
      showCommonItems([]);
      showItems([]);
    }
  }
  private _OnItemPanelsUpdated(): void {
    const isInterrupted = this.m_itemPanelsUpdateInterrupted;
    this.m_updatingItemPanels = false;
    this.m_itemPanelsUpdateInterrupted = false;
    this.m_initialUpdateParams = null;
    if (isInterrupted) this._UpdateItemPanels();
  }

  // Minimizing. The main button is hidden with the rest, so a region in the corner takes its place.

  override OnMinimize(): void {
    this.m_touchCaptureRegion ??= this._CreateTouchCaptureRegion();
    this.m_touchCaptureRegion?.Show();
    this.Hide();
    this.BroadcastMessage("Minimized");
  }
  override OnRestore(): void {
    this.m_touchCaptureRegion?.Hide();
    this.Show();
    this.BroadcastMessage("Restored");
  }
  private _CreateTouchCaptureRegion(): MobileVylUiButton | null {
    const container = this.m_container;
    if (!container) return null;
    const size = LayoutScheme.current.MainButtonSize;
    const press = () => this.m_mainButton._OnPressed(this.m_mainButton);

    const region = new MobileVylUiButton();
    region.SetWidth(size);
    region.SetHeight(size);
    // Hosts pass touches through what is wholly transparent.
    region.SetBackgroundColor(0, 0, 0, 1);
    region.SetCornerRadius(size, Corners.BottomRight);
    region.SetCursor(Cursor.Default);
    region.OnApplyStyle(() => false);
    region.OnPressed(press);
    nameButton(region, "TOOLTIP_RestoreTools");
    region.LeftTopCorner().Align(container.LeftTopCorner());
    container.AddView(region);

    const box = new TaskManagerButtonControl();
    box.SetWidth(size / 4);
    box.SetHeight(size / 4);
    box.OnPressed(press);
    box.LeftTopCorner().Align(this.m_mainButton.LeftTopCorner());
    region.AddView(box);
    return region;
  }

  override _OnDestroy(): void {
    super._OnDestroy();
    this.m_touchCaptureRegion = null;
  }
}
