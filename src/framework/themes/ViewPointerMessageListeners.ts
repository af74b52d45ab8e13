/** Passes the pointer messages of one view on to the theme manager. They go on to everybody else. */
import type { MobileVylUiView } from "../views/MobileVylUiView.ts";
import type { _MobileVylUiThemeManager } from "./MobileVylUiThemeManager.ts";

/**
 * Builds one closure per pointer kind at construction, each putting the view in front of the
 * message's coordinates, and registers them on that view at once. The same function objects stay
 * in `#listeners`, so unregistering hands back exactly what was registered. Both loops derive the
 * view's method names from `kinds`, so a new kind needs a Register and an Unregister method on the
 * view as well as a closure here.
 */
type Listener = (
  x: number,
  y: number,
  pointerId: number,
  ignoreCompatEvent: boolean,
  isTouch: boolean,
) => void;

const kinds = ["Down", "Up", "Cancel", "Enter", "Leave"] as const;

export class _ViewPointerMessageListeners {
  m_messageListenersRegistered = true;
  readonly #view: MobileVylUiView;
  readonly #listeners: Record<(typeof kinds)[number], Listener>;

  constructor(manager: _MobileVylUiThemeManager, view: MobileVylUiView) {
    this.#view = view;
    this.#listeners = {
      Down: (x, y, id) => manager.ApplyThemesOnPointerDown(view, x, y, id),
      Up: (x, y, id) => manager.ApplyThemesOnPointerUp(view, x, y, id),
      Cancel: (x, y, id) => manager.ApplyThemesOnPointerCancel(view, x, y, id),
      Enter: (x, y, id, _, isTouch) => manager.ApplyThemesOnPointerEnter(view, x, y, id, isTouch),
      Leave: (x, y, id, _, isTouch) => manager.ApplyThemesOnPointerLeave(view, x, y, id, isTouch),
    };
    for (const kind of kinds) view[`RegisterPointer${kind}MessageListener`](this.#listeners[kind]);
  }

  UnregisterPointerMessageListeners(): void {
    if (!this.m_messageListenersRegistered) return;
    // The flag falls before the loop, so a repeated call returns at once. Nothing here raises it
    // again: an instance serves for one registration.
    this.m_messageListenersRegistered = false;
    for (const kind of kinds) this.#view[`UnregisterPointer${kind}MessageListener`](this.#listeners[kind]);
  }
}
