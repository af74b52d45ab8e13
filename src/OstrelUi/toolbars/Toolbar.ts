/** The kit's toolbar. The app may set the size of the titles of all that are made afterwards. */
import { ColorScheme } from "../schemes/ColorScheme.ts";
import { LayoutScheme } from "../schemes/LayoutScheme.ts";
import { type DragHandle, dragHandle, keepOnScreen, letHandleGo, takeHandle } from "./dialogDrag.ts";
import { ToolbarBase, type ToolbarLook } from "./ToolbarBase.ts";

export class Toolbar extends ToolbarBase implements DragHandle {
  static s_appParams = { titleFontSize: LayoutScheme.current.TitleFontSize };

  declare pointerDownX: number | null;
  declare pointerDownY: number | null;
  declare pid: number | null;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.pointerDownX = null;
    this.pointerDownY = null;
    this.pid = null;
  }

  Initialize({ titleFontSize }: { titleFontSize: number }): void {
    Toolbar.s_appParams = { titleFontSize };
  }
  protected override _GetLook(): ToolbarLook {
    const { ToolbarSize, TitleFontSize } = LayoutScheme.current;
    const { ToolbarBackgroundColor, ToolbarForegroundColor } = ColorScheme.current;
    return {
      size: ToolbarSize,
      background: ToolbarBackgroundColor,
      titleColor: ToolbarForegroundColor,
      titleSize: Toolbar.s_appParams.titleFontSize,
      itemColor: ColorScheme.Dark.ToolbarForegroundColor,
      itemTextSize: TitleFontSize,
    };
  }

  /** From now on people can drag the dialog by its toolbar. */
  EnableDragHandlers(): void {
    this.SetForceEnablePointerEvents();
    this.OnPointerDown = this.HandlePointerDown;
    this.OnPointerMove = this.HandlePointerMove;
    this.OnPointerUp = this.HandlePointerUp;
    this.OnPointerCancel = this.HandlePointerUp;
    this.OnPointerLeave = this.HandlePointerLeave;
  }
  HandlePointerDown(x: number, y: number, pid: number, _isTouch?: boolean): void {
    takeHandle(this, x, y, pid);
  }
  HandlePointerMove(x: number, y: number, pid: number, _isTouch?: boolean): void {
    dragHandle(this, x, y, pid);
  }
  HandlePointerUp(_x: number, _y: number, pid: number, _isTouch?: boolean): void {
    letHandleGo(this, pid);
  }
  HandlePointerLeave(x: number, y: number, pid: number, _isTouch?: boolean): void {
    dragHandle(this, x, y, pid);
  }
  HandleDialogRepositioning(): void {
    const dialog = this.GetParent();
    if (dialog) keepOnScreen(dialog);
  }
}
