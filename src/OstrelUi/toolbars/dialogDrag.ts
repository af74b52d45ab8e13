/** A toolbar as the handle by which people drag the dialog that it stands in. */
import { ConfigurableUiManager } from "../../framework/screens/index.ts";
import { MobileVylUiContext, type MobileVylUiView } from "../../framework/ui.ts";

/** While it is dragged, a handle remembers where it was taken and by which pointer. */
export interface DragHandle extends MobileVylUiView {
  pointerDownX: number | null;
  pointerDownY: number | null;
  pid: number | null;
}

export function takeHandle(handle: DragHandle, x: number, y: number, pointerId: number): void {
  handle.pointerDownX = x;
  handle.pointerDownY = y;
  handle.pid = pointerId;
}

/** The point that was taken stays under the pointer. */
export function dragHandle(handle: DragHandle, x: number, y: number, pointerId: number): void {
  const dialog = handle.GetParent();
  const { pointerDownX, pointerDownY } = handle;
  if (pointerId !== handle.pid || !dialog || pointerDownX === null || pointerDownY === null) return;
  const left = x + handle.GetLeftPosition() - pointerDownX;
  const top = y + handle.GetTopPosition() - pointerDownY;
  moveTo(dialog, left, top);
}

export function letHandleGo(handle: DragHandle, pointerId: number): void {
  if (pointerId !== handle.pid) return;
  const dialog = handle.GetParent();
  if (dialog) keepOnScreen(dialog);
  handle.pid = null;
}

/** Brings a dialog that was dragged back into the open frontstage. */
export function keepOnScreen(dialog: MobileVylUiView): void {
  const screen =
    ConfigurableUiManager.GetManager().Frontstage()?.GetContainerView() ??
    MobileVylUiContext.GetContext().GetDefaultViewContext().GetContainerView();
  if (!screen) return;
  const within = (position: number, size: number, start: number, room: number) =>
    start + Math.max(Math.min(position - start, room - size), 0);
  moveTo(
    dialog,
    within(dialog.GetLeftPosition(), dialog.GetWidth(), screen.GetLeftPosition(), screen.GetWidth()),
    within(dialog.GetTopPosition(), dialog.GetHeight(), screen.GetTopPosition(), screen.GetHeight()),
  );
}

/** All views' positions are read from one origin, and set from the parent's corner. */
function moveTo(dialog: MobileVylUiView, left: number, top: number): void {
  const parent = dialog.GetParent();
  dialog.SetLeftPosition(left - (parent?.GetLeftPosition() ?? 0));
  dialog.SetTopPosition(top - (parent?.GetTopPosition() ?? 0));
}
