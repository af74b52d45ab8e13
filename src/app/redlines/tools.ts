/**
 * The tools that people draw with, one record each: favourites, palette and tool bar take from it what they show. Which tools a
 * family has, and in which order, says the editor's layout file.
 */
import type { L10nConsts } from "../../gen/l10n.ts";

/** By the messages of their buttons on the tool bar. */
export type FamilyMessage =
  "Orvendel.Message.Pencil" | "Orvendel.Message.Shape" | "Orvendel.Message.Text" | "Orvendel.Message.Symbol";

export interface MarkupTool {
  /** As layout files and the host know it. */
  id: string;
  family: FamilyMessage;
  /** What favourites call it. */
  favorite: string;
  /** Of its favourites that have no picture of their own. */
  favoriteIcon: string;
  /** Of the tool bar's button, for shapes: it shows the one that was drawn last. */
  barIcon?: string;
  /** In the palette. What has none is started by favourites only. */
  button?: {
    icon: string;
    /** The key of its name. */
    text: keyof typeof L10nConsts;
  };
}

export const markupTools: readonly MarkupTool[] = [
  {
    id: "Ostrel.Tool.Pencil",
    family: "Orvendel.Message.Pencil",
    favorite: "Pencil",
    favoriteIcon: "pen_24.png",
    button: { icon: "pen_32.png", text: "redline_freeform_drawing" },
  },
  {
    id: "Ostrel.Tool.Highlighter",
    family: "Orvendel.Message.Pencil",
    favorite: "Highlighter",
    favoriteIcon: "highlighter_24.png",
    button: { icon: "highlighter_32.png", text: "Label_Highlighter" },
  },
  {
    id: "Ostrel.Tool.Block",
    family: "Orvendel.Message.Shape",
    favorite: "Rectangle",
    favoriteIcon: "rectangle_24.png",
    barIcon: "shaperect_dark_32.png",
    button: { icon: "rectangle_24.png", text: "redline_rectangle" },
  },
  {
    id: "Ostrel.Tool.Polygon",
    family: "Orvendel.Message.Shape",
    favorite: "Polygon",
    favoriteIcon: "shapepolygon_dark_24.png",
    barIcon: "shapepolygon_dark_32.png",
    button: { icon: "shapepolygon_dark_24.png", text: "redline_polygon" },
  },
  {
    id: "Ostrel.Tool.Orthogonal",
    family: "Orvendel.Message.Shape",
    favorite: "Orthogonal",
    favoriteIcon: "shapeorthogonal_dark_24.png",
    barIcon: "shapeorthogonal_dark_32.png",
    button: { icon: "shapeorthogonal_dark_24.png", text: "redline_orthogonal" },
  },
  {
    id: "Ostrel.Tool.RotatedRect",
    family: "Orvendel.Message.Shape",
    favorite: "RotatedRect",
    favoriteIcon: "shaperotatedrect_dark_24.png",
    barIcon: "shaperotatedrect_dark_32.png",
    button: { icon: "shaperotatedrect_dark_24.png", text: "redline_rotatedRect" },
  },
  {
    id: "Ostrel.Tool.Cloud",
    family: "Orvendel.Message.Shape",
    favorite: "Cloud",
    favoriteIcon: "cloudredline_dark_24.png",
    barIcon: "cloudredline_dark_32.png",
    button: { icon: "cloudredline_light_32.png", text: "redline_cloud" },
  },
  {
    id: "Ostrel.Tool.Ellipse",
    family: "Orvendel.Message.Shape",
    favorite: "Ellipse",
    favoriteIcon: "shapeellipse_dark_24.png",
    barIcon: "shapeellipse_dark_32.png",
    button: { icon: "oval_24.png", text: "redline_oval" },
  },
  {
    id: "Ostrel.Tool.Line",
    family: "Orvendel.Message.Shape",
    favorite: "Line",
    favoriteIcon: "line_24.png",
    barIcon: "line_32.png",
    button: { icon: "line_24.png", text: "redline_line" },
  },
  {
    id: "Ostrel.Tool.LineString",
    family: "Orvendel.Message.Shape",
    favorite: "LineString",
    favoriteIcon: "shapeline_dark_24.png",
    barIcon: "shapeline_dark_32.png",
    button: { icon: "shapeline_dark_24.png", text: "redline_lineString" },
  },
  {
    id: "Ostrel.Tool.Arrow",
    family: "Orvendel.Message.Shape",
    favorite: "Arrow",
    favoriteIcon: "arrow_24.png",
    barIcon: "arrow_shape_32.png",
    button: { icon: "arrow_shape_24.png", text: "redline_arrow" },
  },
  {
    id: "Ostrel.Tool.Dimension",
    family: "Orvendel.Message.Shape",
    favorite: "DimensionLine",
    favoriteIcon: "dimension_shape_24.png",
    barIcon: "dimension_shape_32.png",
    button: { icon: "dimension_shape_24.png", text: "redline_dimensionLine" },
  },
  {
    id: "Ostrel.Tool.Duct",
    family: "Orvendel.Message.Shape",
    favorite: "Duct",
    favoriteIcon: "shapeduct_dark_24.png",
    barIcon: "shapeduct_dark_32.png",
  },
  {
    id: "Ostrel.Tool.Text",
    family: "Orvendel.Message.Text",
    favorite: "Annotation",
    favoriteIcon: "label_24.png",
    button: { icon: "label_32.png", text: "Label_Text" },
  },
  {
    id: "Ostrel.Tool.Callout",
    family: "Orvendel.Message.Text",
    favorite: "Callout",
    favoriteIcon: "callout_24.png",
    button: { icon: "callout_32.png", text: "redline_callout" },
  },
  {
    id: "Ostrel.Tool.Symbol",
    family: "Orvendel.Message.Symbol",
    favorite: "Symbol",
    favoriteIcon: "symbol_24.png",
  },
];
