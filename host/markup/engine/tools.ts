/** Has the model engine know the drawing tools, and start and end them. */
import { appState } from "../../bridge/appState.ts";
import { runningToolKey } from "../../bridge/stateKeys.ts";
import { defineTool, endTool, startTool } from "../../model/tools.ts";
import { drawingTools, isDrawingTool } from "../drawingTools.ts";
import { markup } from "../index.ts";
import { DrawingTool } from "./DrawingTool.ts";

for (const [id, kind] of Object.entries(drawingTools)) defineTool(id, new DrawingTool(id, kind));

markup.onChange(({ about }) => {
  if (about !== "tool") return;
  // A tool that runs already isn't started again, which would begin it anew. When markup has no
  // tool, only a drawing tool is ended; other tools keep running.
  const running = appState.get(runningToolKey);
  if (markup.tool) {
    if (markup.tool.id !== running) startTool(markup.tool.id);
  } else if (isDrawingTool(running)) endTool();
});
