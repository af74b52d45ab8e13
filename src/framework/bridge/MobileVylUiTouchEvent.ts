import { MobileVylUiEvent } from "./MobileVylUiEvent.ts";
import { MobileVylUiPointerEvent } from "./MobileVylUiPointerEvent.ts";

const live: MobileVylUiTouchEvent[] = [];

/** The stream of a finger. */
export class MobileVylUiTouchEvent extends MobileVylUiPointerEvent {
  constructor() {
    super();
    this.Type |= MobileVylUiEvent.Type.Touch;
  }

  /** The live events, oldest first: the list itself. */
  static GetActiveEvents(): MobileVylUiTouchEvent[] {
    return live;
  }
}
