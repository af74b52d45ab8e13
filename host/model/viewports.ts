/** The viewports on the screen, for whoever must not load the engine that draws them. */
import type { Viewport } from "./engine/Viewport.ts";

export const viewports = {
  all: new Set<Viewport>(),
  /** The one in which the user works: the last that opened a view or was touched. */
  current: null as Viewport | null,
};
