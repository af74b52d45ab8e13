/** The drawing tools, by the ids that the layer's palette has for them. */
import { appState } from "../../bridge/appState.ts";
import { runningToolKey } from "../../bridge/stateKeys.ts";
import { defineTool, endTool, startTool } from "../../model/tools.ts";
import { markup } from "../index.ts";
import { DrawingTool, type Kind } from "./DrawingTool.ts";

const kinds: Record<string, Kind> = {
  Pencil: { type: "freeformdrawing", isStroke: true },
  Highlighter: { type: "freeformdrawing", isStroke: true, info: { transparency: 0.5, weight: 20 } },
  Block: { type: "rectangle", points: 2 },
  Ellipse: { type: "ellipse", points: 2 },
  Cloud: { type: "cloud", points: 2 },
  Line: { type: "line", points: 2 },
  Arrow: { type: "arrow", points: 2 },
  Dimension: { type: "dimension", points: 2 },
  RotatedRect: { type: "rotatedrect", points: 3 },
  Polygon: { type: "polygon", least: 3 },
  Orthogonal: { type: "orthogonal", least: 3 },
  LineString: { type: "linestring", least: 2 },
  Duct: { type: "duct", least: 2 },
  Text: { type: "text", points: 1 },
  Callout: { type: "callout", points: 2 },
  Symbol: { type: "symbol", points: 1 },
};

const prefix = "Ostrel.Tool.";

for (const [name, kind] of Object.entries(kinds))
  defineTool(prefix + name, new DrawingTool(prefix + name, kind));

markup.onChange(({ about }) => {
  if (about !== "tool") return;
  const running = String(appState.get(runningToolKey));
  if (markup.tool) {
    if (markup.tool.id !== running) startTool(markup.tool.id);
  } else if (running.startsWith(prefix) && Object.hasOwn(kinds, running.slice(prefix.length))) endTool();
});
