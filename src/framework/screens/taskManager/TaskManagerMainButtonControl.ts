/**
 * The large button in the corner of a frontstage. It shows the active task and opens the menu, or leads back from a modal
 * frontstage. Pulled to the left it fades the frontstage's controls and minimizes them.
 */
import type { ButtonState } from "../../bridge/enums.ts";
import { nameButton } from "../../controls/localizedText.ts";
import { MobileVylUiButton } from "../../controls/MobileVylUiButton.ts";
import { MobileVylUiIconView } from "../../controls/MobileVylUiIconView.ts";
import { ConfigurableUiEvent } from "../ConfigurableUiEvent.ts";
import { ConfigurableUiManager } from "../ConfigurableUiManager.ts";
import type { Frontstage } from "../Frontstage.ts";
import type { TaskManager } from "./TaskManager.ts";
import type { TaskManagerItem } from "./TaskManagerItem.ts";
import { ColorScheme, Icons, LayoutScheme } from "./taskManagerSchemes.ts";
import { applyToolGradient, showItemPicture } from "./toolButtonStyle.ts";

/** Closed is minimized. Hidden, there is no task to show. */
type State = "open" | "closed" | "hidden";

export class TaskManagerMainButtonControl extends MobileVylUiButton {
  declare m_taskManager: TaskManager;
  declare m_taskManagerState: State;
  declare m_previousState: State | null;
  declare m_touchStarted: boolean;
  // Along x, among the views' positions: where the pointer went down, and where it is.
  declare m_touchStartPosition: number;
  declare m_pointerPosition: number;
  declare m_halfMenuIcon: MobileVylUiIconView;

  constructor(taskManager: TaskManager) {
    super();
    this.m_taskManager = taskManager;

    const colors = ColorScheme.current;
    const { MainButtonSize, MainButtonIconSize, MainButtonCornerRadius, MainButtonBorderWidth } =
      LayoutScheme.current;
    const halfMenu = new MobileVylUiIconView();
    halfMenu.SetDimensions(12, MainButtonIconSize);
    halfMenu.SetIconColor(colors.Foreground);
    halfMenu.SetPath(Icons.HalfMenu);
    halfMenu.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint());
    this.AddView(halfMenu);
    this.m_halfMenuIcon = halfMenu;

    const manager = ConfigurableUiManager.GetManager();
    const { FrontstageMinimized, FrontstageRestored } = ConfigurableUiEvent;
    this._ListenTo(manager, FrontstageMinimized, (frontstage) => this._OnFrontstageMinimized(frontstage));
    this._ListenTo(manager, FrontstageRestored, (frontstage) => this._OnFrontstageRestored(frontstage));

    this._UpdateIcon();
    this.SetPlatformTargetId(`${taskManager.GetConfigurableUiControlId()}_MainButton`);
    this.SetDragAlongXAxisOnPointerEvent(false, false);
    this.SetDimensions(MainButtonSize, MainButtonSize);
    this.SetCornerRadius(MainButtonCornerRadius);
    this.SetBorderWidth(MainButtonBorderWidth);
    this.SetBorderColor(colors.ToolButtonBorder);
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_taskManagerState = "open";
    this.m_previousState = null;
    this.m_touchStarted = false;
    this.m_touchStartPosition = 0;
    this.m_pointerPosition = 0;
  }

  override _OnApplyStyle(state: ButtonState): void {
    super._OnApplyStyle(state);
    applyToolGradient(this, state);
  }

  /** The one that the button stands on. While that is being built, it is the active one; between two there may be none. */
  private _GetFrontstage(): Frontstage | null {
    return this.m_taskManager.GetFrontstage() ?? ConfigurableUiManager.GetManager().Frontstage();
  }

  // State. Kept frontstages hear of others that are minimized.

  _OnFrontstageMinimized(frontstage: Frontstage): boolean {
    if (frontstage === this._GetFrontstage()) this._SetTaskManagerState("closed", true);
    return false;
  }
  _OnFrontstageRestored(frontstage: Frontstage): boolean {
    if (frontstage === this._GetFrontstage()) this._SetTaskManagerState("open", true);
    return false;
  }
  /** What the frontstage has done already is not asked of it again: two quick changes would follow each other for ever. */
  _SetTaskManagerState(state: State, isDone = false): void {
    const previous = this.m_taskManagerState;
    if (state === previous) return;
    this.m_previousState = previous;
    this.m_taskManagerState = state;
    this._OnStateChanged(previous, state, isDone);
  }
  _OnStateChanged(_previous: State, current: State, isDone = false): void {
    if (current === "hidden") {
      this.m_taskManager.Hide();
    } else if (current === "closed") {
      if (!isDone) this._GetFrontstage()?.Minimize();
    } else {
      this._FadeControls(1);
      if (!isDone) this._GetFrontstage()?.Restore();
    }
  }
  private _FadeControls(opacity: number): void {
    for (const control of this._GetFrontstage()?.GetControls().values() ?? []) {
      if (control.DoesMinimize()) control.SetOpacity(opacity);
    }
  }

  override _OnPressed(_button: MobileVylUiButton): void {
    if (this.m_taskManagerState === "closed") {
      this._SetTaskManagerState("open");
    } else if (this.m_taskManagerState === "open") {
      const frontstage = this._GetFrontstage();
      if (frontstage?.IsModal()) frontstage.Close();
      else ConfigurableUiManager.GetManager().Backstage().Open();
    }
  }

  // The pull to the side.

  override OnPointerDown(x: number, y: number): boolean {
    super.OnPointerDown(x, y);
    this.m_touchStarted = true;
    this.m_touchStartPosition = x + this.GetXPosition();
    return false;
  }
  /** Runs first for each event, before the button moves under the pointer. It can be pulled to the left only. */
  override _ApplyDraggingBehavior(x: number, y: number, message: string): void {
    this.m_pointerPosition = x;
    if (!this.m_touchStarted || x > this.m_touchStartPosition) return;
    super._ApplyDraggingBehavior(x, y, message);
  }
  override OnPointerMove(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    super.OnPointerMove(x, y, pointerId, isTouch);
    if (!this.m_touchStarted) return false;
    const shown = this.m_taskManagerState === "open" ? 1 : 0;
    const fade = shown + this._GetPull() / (this.GetWidth() / 2);
    // Never gone altogether, or the host would let touches through.
    this._FadeControls(fade <= 0 ? 0.01 : fade);
    return false;
  }
  override OnPointerUp(x: number, y: number): boolean {
    super.OnPointerUp(x, y);
    if (!this.m_touchStarted) return false;
    const pull = this._GetPull();
    this._EndTouch();
    if (Math.abs(pull) > this.GetWidth() / 3) this._SetTaskManagerState(pull > 0 ? "open" : "closed");
    else this._FadeControls(1);
    return false;
  }
  override OnPointerCancel(): unknown {
    if (this.m_touchStarted) {
      this._EndTouch();
      this._FadeControls(1);
    }
    return super.OnPointerCancel();
  }
  /** How far the pointer is right of where it went down. */
  private _GetPull(): number {
    return this.m_pointerPosition - this.m_touchStartPosition;
  }
  private _EndTouch(): void {
    this.SetXTranslation(0);
    this.m_touchStarted = false;
    this.m_touchStartPosition = 0;
  }

  // The picture.

  _OnTaskStarted(): void {
    this._UpdateIcon();
  }
  _UpdateIcon(): void {
    if (this._GetFrontstage()?.IsModal()) {
      this.SetIcon(Icons.Back, ColorScheme.current.Foreground, LayoutScheme.current.MainButtonIconSize);
      this.m_halfMenuIcon.Hide();
      nameButton(this, "TOOLTIP_BackToPreviousScreen");
      this._SetTaskManagerState("open");
      return;
    }
    nameButton(this, "TOOLTIP_OpenBackstage");
    // A host that fails to answer takes no tools away, and not the menu with them.
    this.m_taskManager.GetActiveTask((task) => {
      if (task) task.IsVisible((isVisible) => this._ShowTask(isVisible ? task : null), true);
      else this._ShowTask(null);
    });
  }
  private _ShowTask(task: TaskManagerItem | null): void {
    if (this.__destroyed) return;
    if (!task) {
      this._SetTaskManagerState("hidden");
      return;
    }
    showItemPicture(this, task, LayoutScheme.current.MainButtonIconSize);
    this.m_halfMenuIcon.Show();
    if (this.m_taskManagerState === "hidden") this._SetTaskManagerState(this.m_previousState ?? "open");
  }
}
