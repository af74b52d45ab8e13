/** What hangs at another view: where that one is seen, and until when. */
import {
  ConfigurableUiEvent,
  ConfigurableUiManager,
  type Frontstage,
} from "../../framework/screens/index.ts";
import type { MobileVylUiContainerView, MobileVylUiView } from "../../framework/ui.ts";
import { screenContainer } from "./overlays.ts";
import { type Edge, type Frame, findMoves, type Point } from "./place.ts";

/**
 * Calls whenever people leave the view: its frontstage closes, which may keep it, or it has ended. Gives the function that stops
 * waiting for it.
 */
export function whenLeft(view: MobileVylUiView, callback: (hasEnded: boolean) => unknown): () => void {
  let stops: (() => void)[] = [];
  const stop = () => {
    for (const end of stops.splice(0)) end();
  };
  const tell = (hasEnded: boolean) => {
    if (stops.length === 0) return;
    if (hasEnded) stop();
    callback(hasEnded);
  };
  if (view.__destroyed) {
    callback(true);
    return stop;
  }
  const { FrontstageClosing } = ConfigurableUiEvent;
  stops = [
    view._UntilEnd(() => tell(true)),
    view._ListenTo(ConfigurableUiManager.GetManager(), FrontstageClosing, (frontstage: Frontstage) => {
      if (frontstage.GetViewContext() === view.GetViewContext()) tell(false);
      return false;
    }),
  ];
  return stop;
}

/** How far the view is seen from where the layout has it: what it lies in may be scrolled. */
export function scrolledBy(view: MobileVylUiView): Point {
  return {
    x: view.GetLeftPositionRelativeToScreen() - view.GetLeftPosition(),
    y: view.GetTopPositionRelativeToScreen() - view.GetTopPosition(),
  };
}

export function moveTo(view: MobileVylUiView, { x, y }: Point): void {
  if (view.GetXTranslation() !== x) view.SetXTranslation(x);
  if (view.GetYTranslation() !== y) view.SetYTranslation(y);
}

interface Hold {
  /** What the view is aligned to, or a point of the container. */
  anchor: MobileVylUiView | Point;
  /** The anchor's, at which the view is aligned. */
  edge: Edge;
  arrow?: MobileVylUiView;
  /** What it stays in: the screen without one. */
  container?: MobileVylUiContainerView | null;
}

/**
 * Keeps a view beside what it is aligned to, as that is seen, and all of it inside the container: at another edge when it fits
 * only there. The alignment is the owner's, and so are changes of it and of the size. `place` is for what was scrolled since.
 */
export function holdBeside(
  view: MobileVylUiView,
  { anchor, edge, arrow, container = screenContainer() }: Hold,
): { place(): void; stop(): void } {
  const place = () => {
    const target = "m_isView" in anchor ? anchor : null;
    // Without the one it stays where it was, without the other it has gone as well.
    if (target?.__destroyed || !container || container.__destroyed) return;
    const origin = scrolledBy(container);
    const scrolled = target ? scrolledBy(target) : origin;
    const shift = { x: scrolled.x - origin.x, y: scrolled.y - origin.y };
    const frameOf = (part: MobileVylUiView): Frame => ({
      x: part.GetLeftPosition() - container.GetLeftPosition() + shift.x,
      y: part.GetTopPosition() - container.GetTopPosition() + shift.y,
      width: part.GetWidth(),
      height: part.GetHeight(),
    });
    const moves = findMoves({
      view: frameOf(view),
      arrow: arrow && frameOf(arrow),
      anchor: target ? frameOf(target) : { ...(anchor as Point), width: 0, height: 0 },
      edge,
      room: { width: container.GetWidth(), height: container.GetHeight() },
    });
    moveTo(view, { x: shift.x + moves.view.x, y: shift.y + moves.view.y });
    if (!arrow) return;
    moveTo(arrow, { x: shift.x + moves.arrow.x, y: shift.y + moves.arrow.y });
    arrow.SetRotation(moves.turn);
  };
  const followed = [view, container, "m_isView" in anchor ? anchor : null];
  const stops = followed.map((other) => other && view._ListenTo(other, "ELC", place));
  return {
    place,
    stop() {
      for (const stop of stops) stop?.();
    },
  };
}
