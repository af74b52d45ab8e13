/**
 * What a tap or a finger does in the model. Whoever has a tool defines it, in a file of its own; the running one is that whose id
 * stands in the application state, whoever wrote it there.
 */
import { appState } from "../bridge/appState.ts";
import { runningToolKey } from "../bridge/stateKeys.ts";
import type { Viewport } from "./engine/Viewport.ts";
import { session } from "./session.ts";
import { viewports } from "./viewports.ts";

/** In a viewport's picture, in pixels from its left top corner. */
export interface Place {
  x: number;
  y: number;
}

/** What a tool makes of one finger, from its down on. After `end` or `cancel` nothing more comes. */
export interface Stroke {
  /** With each place that the finger has passed, also when the screen shows fewer. */
  move?(place: Place): void;
  /** `isTap`: the finger has hardly moved. */
  end(place: Place, isTap: boolean): void;
  /** A second finger has come, which means the picture, or the tool ends: what isn't finished is taken back. */
  cancel?(): void;
}

export interface Tool {
  /** In the viewport in which the user works. Called once more when the running tool is started again. */
  start?(viewport: Viewport): void;
  /** The application state names the next tool by then, or none. */
  stop?(viewport: Viewport): void;
  /**
   * For a finger, a pen or the mouse's left button that comes down alone. Null leaves it to the picture, which it moves; two
   * fingers, the wheel and the right button always do.
   */
  beginStroke?(viewport: Viewport, place: Place, isMouse: boolean): Stroke | null;
  /** A press that hardly moved and was no stroke. */
  onTap?(viewport: Viewport, place: Place, isMouse: boolean): void;
}

/** Runs when the application state names none, or one that nobody has defined. */
let select: Tool = { onTap: (viewport, { x, y }) => viewport.selectAt(x, y) };

/** Tools that select things as well hand their taps to it. */
export const defaultTool = (): Tool => select;

/** For what lies over the model and comes before it. What the new tool leaves, it hands to the one that it is given. */
export function extendDefaultTool(extend: (tool: Tool) => Tool): void {
  select = extend(select);
}

const tools = new Map<string, Tool>();
let running: { tool: Tool; viewport: Viewport } | null = null;

/** Begins at once if it is the one that is to run. */
export function defineTool(id: string, tool: Tool): void {
  tools.set(id, tool);
  if (appState.get(runningToolKey) === id) followState();
}

export const runningTool = (): Tool => running?.tool ?? select;

/** Also when it runs already: then its `start` is called again. */
export function startTool(id: string): void {
  if (appState.get(runningToolKey) === id) followState();
  else appState.set(runningToolKey, id);
}

/** The default tool takes its place. */
export function endTool(): void {
  appState.set(runningToolKey, undefined);
}

function followState(): void {
  const tool = tools.get(String(appState.get(runningToolKey)));
  const viewport = viewports.current;
  const last = running;
  if (last && (tool !== last.tool || viewport !== last.viewport)) {
    running = null;
    last.viewport.cancelStroke();
    last.tool.stop?.(last.viewport);
  }
  if (!tool || !viewport?.isOpen) return;
  running = { tool, viewport };
  tool.start?.(viewport);
}

appState.onChange((key) => {
  if (key === runningToolKey) followState();
});
session.onChange((change) => {
  // A tool that was started before there was a view begins with it, and it goes along when the user turns to another viewport.
  if (change === "display" && running?.viewport !== viewports.current) followState();
});
