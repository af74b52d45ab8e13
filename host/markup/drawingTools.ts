/** The tools that people draw with, by the ids that the layer's palette has for them, and what each of them makes. */
import type { ElementInfo, ElementType } from "./description.ts";

export interface ToolKind {
  type: ElementType;
  /** How many points make one. Left out where people go on until they say that it is done. */
  points?: number;
  /** So many it needs, where people go on. */
  least?: number;
  /** All that the finger passes. */
  isStroke?: boolean;
  /** It can be filled. */
  isArea?: boolean;
  /** What new elements begin with, unless people have set it up otherwise. */
  info?: Partial<ElementInfo>;
}

export const drawingTools: Readonly<Record<string, ToolKind>> = {
  "Ostrel.Tool.Pencil": { type: "freeformdrawing", isStroke: true },
  "Ostrel.Tool.Highlighter": {
    type: "freeformdrawing",
    isStroke: true,
    info: { transparency: 0.5, weight: 20 },
  },
  "Ostrel.Tool.Block": { type: "rectangle", points: 2, isArea: true },
  "Ostrel.Tool.Polygon": { type: "polygon", least: 3, isArea: true },
  "Ostrel.Tool.Orthogonal": { type: "orthogonal", least: 3, isArea: true },
  "Ostrel.Tool.RotatedRect": { type: "rotatedrect", points: 3, isArea: true },
  "Ostrel.Tool.Cloud": { type: "cloud", points: 2 },
  "Ostrel.Tool.Ellipse": { type: "ellipse", points: 2, isArea: true },
  "Ostrel.Tool.Line": { type: "line", points: 2 },
  "Ostrel.Tool.LineString": { type: "linestring", least: 2 },
  "Ostrel.Tool.Arrow": { type: "arrow", points: 2 },
  "Ostrel.Tool.Dimension": { type: "dimension", points: 2 },
  "Ostrel.Tool.Duct": { type: "duct", least: 2 },
  "Ostrel.Tool.Text": { type: "text", points: 1 },
  "Ostrel.Tool.Callout": { type: "callout", points: 2 },
  "Ostrel.Tool.Symbol": { type: "symbol", points: 1 },
};

export const isDrawingTool = (id: unknown): boolean => Object.hasOwn(drawingTools, String(id));
