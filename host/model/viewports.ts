/** The viewports on the screen, for whoever must not load the engine that draws them. */
import type { Viewport } from "./engine/Viewport.ts";

export const viewports = {
  all: new Set<Viewport>(),
  /** The one in which the user works: the last that opened a view or was touched. */
  current: null as Viewport | null,
  /** Settles when the view that was asked for last is open. What is asked of it meanwhile waits. */
  opened: Promise.resolve() as Promise<void>,
  /** Opens in the first viewport by itself, as the address may say. */
  firstViewId: null as string | null,
  /** For a tool that is started while it runs already. Without an engine there is none. */
  startToolAgain: () => {},
};
