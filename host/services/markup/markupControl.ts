/** The layer's tool palette: what it is made with, and the drawing tools that it starts and ends. */
import { appState } from "../../bridge/appState.ts";
import { sendSignal } from "../../bridge/layer.ts";
import { onPost } from "../../bridge/messages.ts";
import { isDrawingTool } from "../../markup/drawingTools.ts";
import { markup } from "../../markup/index.ts";
import { ownSymbols } from "../../markup/symbols.ts";
import { symbolFolder } from "../../sample/markup/palette.ts";
import { defineControl, type SetItemOption } from "../../screens/hostControls.ts";
import type { Request } from "../../screens/LayerObject.ts";
import type { ServiceContext } from "../service.ts";
import { lookOf, offeredSymbols, paletteState, type ToolRequest } from "./toolSettings.ts";

const families = ["Pencil", "Shape", "Text", "Symbol"].map((name) => `Orvendel.Message.${name}`);

/** The button on the tool bar that looks pressed. */
function setActiveFamily(message: unknown): void {
  for (const family of families) appState.set(`${family}.IsActive`, family === message);
}

let isRunning = false;
let lastRequest: ToolRequest | null = null;

/** While a favourite draws, the layer wants to know of each new element. */
export const drawsFavorite = (): boolean => isRunning && Boolean(lastRequest?.favorite);

/** The palette and its favourites wait for both, each once. */
function tellExit(): void {
  isRunning = false;
  setActiveFamily(null);
  sendSignal("Orvendel.Message.HideMarkupControl");
  sendSignal("Orvendel.Message.RedlineToolExited");
}

export function exitTool(): void {
  const wasRunning = isRunning;
  markup.endTool();
  if (!wasRunning) tellExit();
}

function updateTool(request: ToolRequest, context: ServiceContext): void {
  if (!isDrawingTool(request.tool)) return;
  lastRequest = request;
  markup.startTool(request.tool, () => lookOf(request, context));
  sendSignal("Orvendel.Message.RedlineToolStarted", { tool: request.tool, color: request.color });
}

function tellSymbols(context: ServiceContext): void {
  sendSignal("Orvendel.Message.SymbolsLoaded", offeredSymbols(context, symbolFolder));
}

let screen: string | null = null;
/** The screen from which the editor was opened last. */
export let editorOrigin: string | null = null;

/** Once, before screens open. */
export function defineMarkupControl(context: ServiceContext): void {
  ownSymbols.folder = symbolFolder;
  markup.onChange(({ about }) => {
    if (about !== "tool") return;
    // Another tool may have ended it, or the editor has closed.
    if (markup.tool) isRunning = true;
    else if (isRunning) tellExit();
  });
  onPost("Orvendel.Message.FrontstageOpened", ({ frontstage }) => {
    markup.isInEditor = frontstage === "redlineViewer";
    if (markup.isInEditor) editorOrigin = screen;
    screen = frontstage;
  });
  const actions: Record<string, (request: Request, setItemOption: SetItemOption) => void> = {
    UpdateTool: ({ requestId, uniqueId, ...request }) => updateTool(request as ToolRequest, context),
    UpdateActiveItem: ({ message }) => setActiveFamily(message),
    UpdateShapeIconPath: ({ iconPath }, setItemOption) =>
      setItemOption("Orvendel.Message.Shape", "shapeIconPath", iconPath),
    ExitTool: exitTool,
  };
  defineControl("MarkupControl", {
    options() {
      // Before the palette is there, which looks for its symbols at once.
      tellSymbols(context);
      return { state: paletteState(context) };
    },
    answer(request, setItemOption) {
      if (Object.hasOwn(actions, request.requestId)) actions[request.requestId](request, setItemOption);
    },
  });
}
