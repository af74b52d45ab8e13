/** The viewports on the screen, for whoever must not load the engine that draws them. */
import type { SavedView } from "./description.ts";
import type { Viewport } from "./engine/Viewport.ts";

export const viewports = {
  all: new Set<Viewport>(),
  /** The one in which the user works: the last that opened a view or was touched. */
  current: null as Viewport | null,
  /** Settles when the view that was asked for last is open. What is asked of it meanwhile waits. */
  opened: Promise.resolve() as Promise<void>,
  /** Opens in the first viewport by itself, as the address may say. */
  firstViewId: null as string | null,
  /** Hears of each view that opens. The tool bars for plans and for models in space differ. */
  onOpened: (_view: SavedView) => {},

  /** After what is drawn over the model has changed. */
  redraw(): void {
    for (const { picture } of viewports.all) picture.needFrame();
  },
};
