import { MobileVylUiEvent } from "./MobileVylUiEvent.ts";
import { MobileVylUiPointerEvent } from "./MobileVylUiPointerEvent.ts";

const live: MobileVylUiMouseEvent[] = [];

/** The stream of a mouse. */
export class MobileVylUiMouseEvent extends MobileVylUiPointerEvent {
  static readonly Button = { Left: 0, Middle: 1, Right: 2, Extended1: 3, Extended2: 4 } as const;
  constructor() {
    super();
    this.Type |= MobileVylUiEvent.Type.Mouse;
  }

  /** The live events, oldest first: the list itself. */
  static GetActiveEvents(): MobileVylUiMouseEvent[] {
    return live;
  }
}
