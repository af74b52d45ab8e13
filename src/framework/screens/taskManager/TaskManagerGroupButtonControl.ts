/**
 * The button of a group. While the group is started its items show in a panel. In a tool bar a tap is for the group's first
 * tool, and a long press opens the panel; in a panel a tap opens it. The button is active while one of the group's tools is.
 */
import { ButtonState, Cursor } from "../../bridge/enums.ts";
import { QvAssert } from "../../bridge/globals.ts";
import { MobileVylUiIconView } from "../../controls/MobileVylUiIconView.ts";
import type { BackstageOperations } from "../backstage/StandByBackstage.ts";
import { ConfigurableUiEvent } from "../ConfigurableUiEvent.ts";
import { ConfigurableUiManager } from "../ConfigurableUiManager.ts";
import { GridGroupPanel } from "./GridGroupPanel.ts";
import type { GroupPanel } from "./GroupPanel.ts";
import { ListGroupPanel } from "./ListGroupPanel.ts";
import type { TaskManager } from "./TaskManager.ts";
import type { Flow } from "./TaskManagerButtonControl.ts";
import type { TaskManagerGroup } from "./TaskManagerGroup.ts";
import { TaskManagerItemButtonControl } from "./TaskManagerItemButtonControl.ts";
import { ColorScheme, Icons, TaskManagerGroupButtonState } from "./taskManagerSchemes.ts";

const { Expanded } = TaskManagerGroupButtonState;

/** By the group's display style. */
const panelClasses = new Map<string, new (button: TaskManagerGroupButtonControl) => GroupPanel>([
  ["list", ListGroupPanel],
  ["grid", GridGroupPanel],
]);

export class TaskManagerGroupButtonControl extends TaskManagerItemButtonControl {
  declare m_item: TaskManagerGroup | null;
  /** There while the group is open. */
  declare m_childItemsPanel: GroupPanel | null;

  constructor(taskManager: TaskManager, group: TaskManagerGroup) {
    super(taskManager, group);
    const arrow = new MobileVylUiIconView();
    arrow.SetDimensions(8, 8);
    arrow.SetIconColor(ColorScheme.current.Foreground);
    arrow.SetPath(Icons.DropDownArrow);
    arrow.RightBottomCorner().Align(this.RightBottomCorner(), 4, false, 4);
    this.AddView(arrow);

    group.GetOption("highlight", (value) => {
      if (value === true && !this.__destroyed) this._Activate(true);
    });
    const endGroup = () => group.End();
    const manager = ConfigurableUiManager.GetManager();
    const listen = (backstage: BackstageOperations) => {
      this._ListenTo(backstage, "Shown", endGroup);
    };
    if (manager.m_backstage) listen(manager.m_backstage);
    else this._ListenTo(manager, ConfigurableUiEvent.BackstageInitialized, listen);
    this._ListenTo(taskManager, "Minimized", endGroup);
    this._ListenTo(group, "OptionChanged", ({ id, value }) => {
      if (id !== "highlight") return;
      if (value === true) this._Activate(true);
      else this._Deactivate();
    });
    this.RegisterPlatformTargetLongPressGestureListener();
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_childItemsPanel = null;
  }

  override _OnDestroy(): void {
    this._HideGroupItems();
    super._OnDestroy();
  }

  override _GetButtonStatesPriorityList(): readonly number[] {
    const { Disabled, Pressed, MouseOver, Active, Normal } = ButtonState;
    return [Disabled, Pressed, Expanded, MouseOver, Active, Normal];
  }
  override _OnApplyStyle(state: ButtonState): void {
    super._OnApplyStyle(state);
    if (state !== Expanded) return;
    this.SetOpacity(1);
    this.SetCursor(Cursor.Pointer);
  }
  /** A button that was made for an open group learns only now where its panel belongs. */
  override _SetFlow(flow: Flow): void {
    super._SetFlow(flow);
    this.m_childItemsPanel?._Place();
  }

  /** With `dontShowItems` one of the group's tools is active, not the group itself. */
  override _Activate(dontShowItems = false): void {
    if (dontShowItems) {
      this.SetActive(true);
      return;
    }
    this._AddState(Expanded);
    this._ShowGroupItems();
  }
  override _Deactivate(): void {
    this._HideGroupItems();
    this.m_item?.GetOption("highlight", (value) => {
      // The group may have started again before the answer came.
      if (this.__destroyed || this.m_childItemsPanel) return;
      this._RemoveState(Expanded);
      this.SetActive(value === true);
    });
  }

  /** For screen readers. */
  IsExpanded(): boolean {
    return this.m_childItemsPanel !== null;
  }
  _ShowGroupItems(): void {
    if (!this.m_childItemsPanel) {
      const style = this.m_item?.displayStyle ?? "list";
      const panelClass = panelClasses.get(style);
      if (!panelClass) {
        QvAssert(false, `Unknown group panel display style [${this.m_item?.id}, ${style}]`);
        return;
      }
      this.m_childItemsPanel = new panelClass(this);
    }
    this.m_childItemsPanel.Open();
    this.m_childItemsPanel.Update();
  }
  _HideGroupItems(): void {
    const panel = this.m_childItemsPanel;
    this.m_childItemsPanel = null;
    panel?.Close();
  }

  /** The panel wouldn't follow. */
  override _OnScrolled(): void {
    if (this.m_childItemsPanel) this.m_item?.End();
  }

  override _OnPressed(_button: TaskManagerItemButtonControl): void {
    if (this.m_childItemsPanel) this.m_item?.End();
    else if (this._IsTopLevelButton()) this._ToggleFirstItem();
    else this._StartGroup();
  }
  override _OnLongPressed(_button: TaskManagerItemButtonControl): void {
    this._StartGroup();
  }
  override _OnSecondaryPressed(_button: TaskManagerItemButtonControl): void {
    this._StartGroup();
  }
  private _StartGroup(): void {
    this.m_item?.Start(this.GetItemPath());
  }
  private _ToggleFirstItem(): void {
    this.m_item?.GetFirstItem((item) => {
      if (!item || this.__destroyed) return;
      if (this.IsActive()) item.End();
      else item.Start(this.GetItemPath());
    });
  }
}
