/**
 * What a tap in the model does: it selects, or it gives a measuring tool a point. The running tool is the one whose id stands in
 * the application state, whoever wrote it there.
 */
import type { Vector3 } from "three";
import { appState } from "../../bridge/appState.ts";
import { sendSignal } from "../../bridge/layer.ts";
import { runningToolKey } from "../../screens/TaskManager.ts";
import { withDecimals } from "../decimals.ts";
import { describeElement } from "../elementInfo.ts";
import { session } from "../session.ts";
import { viewports } from "../viewports.ts";
import { hidePointer, type Pointer, showPointer } from "./Pointer.ts";
import type { Viewport } from "./Viewport.ts";
import { walk } from "./walk.ts";

export interface Tool {
  /** In the viewport in which the user works. Called once more when the tool is started again. */
  start(viewport: Viewport): void;
  stop(viewport: Viewport): void;
  onTap(viewport: Viewport, place: { x: number; y: number }, isMouse: boolean): void;
}

const select: Tool = {
  start() {},
  stop() {},
  onTap: (viewport, { x, y }) => viewport.selectAt(x, y),
};

interface Measuring {
  /** Says what to do next, or the result. A moving point comes last. */
  tell(points: readonly Vector3[], hasMoving: boolean): string;
  /** After so many points the next one begins anew. */
  most: number;
  isArea?: boolean;
}

/** A tool that takes points from the virtual mouse. A finger only brings that to a place; a real mouse is exact by itself. */
function measuringTool({ tell, most, isArea }: Measuring): Tool {
  let pointer: Pointer | null = null;
  return {
    start(viewport) {
      let points: Vector3[] = [];
      const prompt = (text: string) => sendSignal("Ostrel.Message.OutputPrompt", text);
      pointer = showPointer(viewport, (point, isAccepted) => {
        if (isAccepted) {
          if (points.length >= most) points = [];
          points.push(point);
          prompt(tell(points, false));
        }
        const isDone = points.length >= most;
        viewport.overlay.show({ points: isDone ? points : [...points, point.clone()], isArea });
      });
      prompt(tell([], false));
    },
    stop(viewport) {
      hidePointer();
      pointer = null;
      viewport.overlay.show(null);
      sendSignal("Ostrel.Message.HideOutputPrompt");
    },
    onTap(_viewport, place, isMouse) {
      pointer?.bringTo(place, isMouse);
      if (isMouse) pointer?.accept();
    },
  };
}

const metres = (value: number): string => `${withDecimals(value, 3)} m`;
const first = "Move the pointer to the first point and accept it.";

function distance(isFlat: boolean): Tool {
  return measuringTool({
    most: 2,
    tell([a, b]) {
      if (!a) return first;
      if (!b) return "Move the pointer to the second point and accept it.";
      const flat = Math.hypot(b.x - a.x, b.y - a.y);
      if (isFlat) return `Distance: ${metres(flat)}`;
      return `Distance: ${metres(a.distanceTo(b))}, level ${metres(flat)}, height ${metres(b.z - a.z)}`;
    },
  });
}

const area = measuringTool({
  most: Number.POSITIVE_INFINITY,
  isArea: true,
  tell(points) {
    if (points.length === 0) return first;
    if (points.length < 3) return "Move the pointer to the next corner and accept it.";
    let twice = 0;
    let around = 0;
    for (const [i, a] of points.entries()) {
      const b = points[(i + 1) % points.length];
      twice += a.x * b.y - b.x * a.y;
      around += Math.hypot(b.x - a.x, b.y - a.y);
    }
    return `Area: ${withDecimals(Math.abs(twice) / 2, 2)} m², around it ${metres(around)}`;
  },
});

const coordinates = measuringTool({
  most: 1,
  tell([point]) {
    const place = session.model?.description.place;
    if (!point || !place) return "Move the pointer to a point and accept it.";
    const [east, north] = [place.easting + point.x, place.northing + point.y];
    const text = `East ${metres(east)}, north ${metres(north)}`;
    return viewports.current?.camera.is3d ? `${text}, height ${metres(point.z)}` : text;
  },
});

/** What has no entry here selects, as the default tool does. */
const tools: Record<string, Tool> = {
  "Ostrel.Tool.MeasureDistance2d": distance(true),
  "Ostrel.Tool.MeasureDistance": distance(false),
  "Ostrel.Tool.MeasureArea2d": area,
  "Orvendel.Tool.CoordinateReadout": coordinates,
  "VylPlatform.Tool.View.WalkMobile": walk,
};

let running: { tool: Tool; viewport: Viewport } | null = null;

export const runningTool = (): Tool => running?.tool ?? select;

function stop(): void {
  running?.tool.stop(running.viewport);
  running = null;
}

/** Whatever the application state names. */
function followState(): void {
  const tool = tools[String(appState.get(runningToolKey))];
  const viewport = viewports.current;
  if (tool && tool === running?.tool && viewport === running.viewport) {
    tool.start(viewport);
    return;
  }
  stop();
  if (!tool || !viewport?.isOpen) return;
  running = { tool, viewport };
  tool.start(viewport);
}

/** The view closes: its tool goes with it. */
export function endTool(): void {
  stop();
  appState.set(runningToolKey, undefined);
}

appState.onChange((key) => {
  if (key === runningToolKey) followState();
});
viewports.startToolAgain = followState;

session.onChange((change) => {
  // A tool that was started before there was a view begins with it.
  if (change === "display" && !running) followState();
  if (change !== "selection") return;
  const { model, selected, selectedAt } = session;
  sendSignal("Orvendel.Message.SelectionChanged", { isSelected: selected !== null });
  if (model && selected) {
    sendSignal("MVC.Command.ShowInstanceInfo", describeElement(model, selected, selectedAt));
  } else {
    sendSignal("MVC.Command.HidePropertiesDialog");
  }
});
