/** The disc that the finger drags. */
import { ButtonState, Cursor } from "../../bridge/enums.ts";
import { MobileVylUiButton } from "../../controls/MobileVylUiButton.ts";
import { Colors } from "./colors.ts";
import { setIcon } from "./pictures.ts";
import type { VirtualMouseControl } from "./VirtualMouseControl.ts";

const size = 78;

export class VirtualMouseHandle extends MobileVylUiButton {
  declare readonly m_virtualMouse: VirtualMouseControl;

  constructor(virtualMouse: VirtualMouseControl) {
    super();
    this.m_virtualMouse = virtualMouse;
    this.SetDimensions(size, size);
    // Half of the side as radius makes the square a circle: 78 / 2 = 39.
    this.SetCornerRadius(size / 2);
    this.SetBorderWidth(1);
    this.SetBorderColor(Colors.VirtualMouseBorder);
    this.SetCursor(Cursor.None);
    setIcon(this, "Move", Colors.VirtualMouseForeground, 48);
  }

  /**
   * States other than these two set no color here, so the background stays as it was last set.
   */
  override _OnApplyStyle(state: ButtonState): void {
    if (state === ButtonState.Normal) this.SetBackgroundColor(Colors.VirtualMouseHandle);
    else if (state === ButtonState.Pressed) this.SetBackgroundColor(Colors.VirtualMouseHandle_Pressed);
  }

  override OnPointerMove(x: number, y: number, pointerId: number, isTouch: boolean): unknown {
    super.OnPointerMove(x, y, pointerId, isTouch);
    if (this.IsPressed()) {
      // The offset counts from where the pointer went down, not from the last move: down at x 30
      // and now at 37 gives 7.
      this.m_virtualMouse._DragBy(x - this.m_pointerDownXPosition, y - this.m_pointerDownYPosition);
    }
    return false;
  }
  override OnPointerUp(x: number, y: number): unknown {
    // The control hears of the end before the base class handles the pointer going up.
    this.m_virtualMouse._OnDragEnded();
    return super.OnPointerUp(x, y);
  }
  /** A finger that goes up over another view ends the drag as well. */
  override OnPointerCancel(): unknown {
    // The press is checked before the base class handles the cancel, so the answer is about the
    // state in which the cancel arrived. Without a press there is no drag to end.
    if (this.IsPressed()) this.m_virtualMouse._OnDragEnded();
    return super.OnPointerCancel();
  }
}
