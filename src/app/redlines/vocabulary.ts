/**
 * The words of markup: what kinds of elements there are, and the colours, weights and sizes that they can have. Panes and the tool
 * palette keep a table's own entries, so that a name stands in one place.
 */
import { recordsOf } from "../../OstrelUi/recordsOf.ts";
import { panes } from "../controls/panes.ts";
import { OrvendelUi } from "../OrvendelUi.ts";
import type { FamilyMessage } from "./tools.ts";

/** What people pick from a table. Where `value` is -1, the host's value is none of the others. */
export interface MarkupEntry {
  value: number;
  /** English at first, and as such a word that the host's records use; then as people read it. */
  name: string;
}
export interface ElementType extends MarkupEntry {
  /** Its icon. */
  image: string;
  /** The tools that draw it. */
  message: FamilyMessage;
}
export interface MarkupColor extends MarkupEntry {
  r: number;
  g: number;
  b: number;
  t: number;
}
export interface MarkupWeight extends MarkupEntry {
  width: number;
}
export interface LineStyle {
  /** Those below 8 are built in. */
  id: number;
  /** Custom styles may share an id, never a name. */
  name: string;
}

type TextKey = keyof typeof OrvendelUi.l10n;

const tool = {
  pen: "Orvendel.Message.Pencil",
  shape: "Orvendel.Message.Shape",
  text: "Orvendel.Message.Text",
  symbol: "Orvendel.Message.Symbol",
} as const satisfies Record<string, FamilyMessage>;

function type(value: number, name: string, image: string, message: FamilyMessage): ElementType {
  return { value, name, image, message };
}

export const REDLINE_TYPE = {
  FREEFORM_DRAWING: type(0, "Freeform Drawing", "pen_32.png", tool.pen),
  RECTANGLE: type(1, "Rectangle", "rectangle_32.png", tool.shape),
  OVAL: type(2, "Oval", "oval_32.png", tool.shape),
  CLOUD: type(3, "Cloud", "cloudredline_light_32.png", tool.shape),
  LINE: type(4, "Line", "line_32.png", tool.shape),
  TEXT: type(5, "Text", "text_32.png", tool.text),
  SYMBOL: type(6, "Symbol", "symbol_32.png", tool.symbol),
  ARROW: type(7, "Arrow", "arrow_32.png", tool.shape),
  LINESTRING: type(8, "Line String", "shapeline_dark_32.png", tool.shape),
  CALLOUT: type(9, "Callout", "text_32.png", tool.text),
  DIMENSION: type(10, "Dimension Line", "dimension_shape_32.png", tool.shape),
  POLYGON: type(11, "Polygon", "shapepolygon_dark_32.png", tool.shape),
  ORTHOGONAL: type(12, "Orthogonal", "shapeorthogonal_dark_32.png", tool.shape),
  ROTATED_RECT: type(13, "Rotated Rectangle", "shaperotatedrect_dark_32.png", tool.shape),
  DUCT: type(14, "Duct", "shapeduct_dark_32.png", tool.shape),
};

export type TypeName = keyof typeof REDLINE_TYPE;
const typeNames = Object.keys(REDLINE_TYPE) as TypeName[];

/** What the host calls each type, and the key of the text that people read. */
const typeWords = {
  FREEFORM_DRAWING: { word: "freeformdrawing", text: "redline_freeform_drawing" },
  RECTANGLE: { word: "rectangle", text: "redline_rectangle" },
  OVAL: { word: "ellipse", text: "redline_oval" },
  CLOUD: { word: "cloud", text: "redline_cloud" },
  LINE: { word: "line", text: "redline_line" },
  TEXT: { word: "text", text: "redline_text" },
  SYMBOL: { word: "symbol", text: "redline_symbol" },
  ARROW: { word: "arrow", text: "redline_arrow" },
  LINESTRING: { word: "linestring", text: "redline_lineString" },
  CALLOUT: { word: "callout", text: "redline_callout" },
  DIMENSION: { word: "dimension", text: "redline_dimensionLine" },
  POLYGON: { word: "polygon", text: "redline_polygon" },
  ORTHOGONAL: { word: "orthogonal", text: "redline_orthogonal" },
  ROTATED_RECT: { word: "rotatedrect", text: "redline_rotatedRect" },
  DUCT: { word: "duct", text: "redline_duct" },
} as const satisfies Record<TypeName, { word: string; text: TextKey }>;

/** The stand-in host takes it over: it can draw whatever the layer has a pane for. */
export type TypeWord = (typeof typeWords)[TypeName]["word"];

const typesByWord = new Map<unknown, ElementType>(
  typeNames.map((name) => [typeWords[name].word, REDLINE_TYPE[name]]),
);

/** A word that isn't known is a drawing by hand. */
export const typeOf = (word: unknown): ElementType => typesByWord.get(word) ?? REDLINE_TYPE.FREEFORM_DRAWING;

/** For tables that have something for each type. */
export const nameOfType = (type: ElementType): TypeName =>
  typeNames.find((name) => REDLINE_TYPE[name] === type) ?? "FREEFORM_DRAWING";

/** A position is its entry's `value`; with a last entry "Custom", that one has -1. */
function table<Extra extends object>(rows: readonly (readonly [name: string, extra: Extra])[]) {
  return rows.map(([name, extra], position) => ({
    value: name === "Custom" ? -1 : position,
    name,
    ...extra,
  }));
}

export const REDLINE_COLOR: MarkupColor[] = table([
  ["Red", { r: 211, g: 10, b: 10, t: 255 }],
  ["Orange", { r: 255, g: 192, b: 0, t: 255 }],
  ["Yellow", { r: 255, g: 255, b: 0, t: 255 }],
  ["Green", { r: 146, g: 208, b: 80, t: 255 }],
  ["Blue", { r: 0, g: 176, b: 240, t: 255 }],
  ["Purple", { r: 112, g: 48, b: 160, t: 255 }],
  ["White", { r: 255, g: 255, b: 255, t: 255 }],
  ["Black", { r: 0, g: 0, b: 0, t: 255 }],
]);
export const REDLINE_WEIGHT: MarkupWeight[] = table([
  ["Thin", { width: 5 }],
  ["Medium", { width: 10 }],
  ["Thick", { width: 20 }],
  ["Custom", { width: 0 }],
]);
/** Of the frames around texts. */
export const TEXTBOX_WEIGHT: MarkupWeight[] = table([
  ["Thin", { width: 1 }],
  ["Medium", { width: 4 }],
  ["Thick", { width: 8 }],
  ["Custom", { width: 0 }],
]);
export const TEXT_SIZE: MarkupEntry[] = table([
  ["Small", {}],
  ["Medium", {}],
  ["Large", {}],
]);
/** Of a dimension line's label. */
export const LABEL_SIZE = table([
  ["Small", { scale: 1 }],
  ["Medium", { scale: 1.5 }],
  ["Large", { scale: 2 }],
  ["Custom", { scale: 1 }],
]);
/** Of a callout's arrow. */
export const LEADER_SIZE: MarkupEntry[] = table([
  ["None", {}],
  ["Small", {}],
  ["Medium", {}],
  ["Large", {}],
]);
export const TEXT_ALIGNMENT = table([
  ["Left", { justification: 1 }],
  ["Center", { justification: 2 }],
  ["Right", { justification: 3 }],
]);
export const REDLINE_FILL = table([
  ["Outlined", { filled: false }],
  ["Filled", { filled: true }],
]);
/** Of symbols. */
export const REDLINE_SIZE = table([
  ["Small", { multiplier: 1 }],
  ["Medium", { multiplier: 2 }],
  ["Large", { multiplier: 4 }],
  ["Actual", { multiplier: 0 }],
]);

/** Under these names hosts' scripts find the tables. */
export const markupTables = {
  REDLINE_TYPE,
  REDLINE_COLOR,
  REDLINE_WEIGHT,
  TEXTBOX_WEIGHT,
  TEXT_SIZE,
  LABEL_SIZE,
  LEADER_SIZE,
  TEXT_ALIGNMENT,
  REDLINE_FILL,
  REDLINE_SIZE,
};

/** The words by which the host knows sizes: entries have names that people read. */
export const sizeWords = ["Small", "Medium", "Large"] as const;
export const leaderSizeWords = ["None", ...sizeWords] as const;

/** The keys of the texts, entry by entry. Those behind a list's end keep their names. */
const names: readonly (readonly [entries: readonly MarkupEntry[], keys: readonly TextKey[]])[] = [
  [typeNames.map((name) => REDLINE_TYPE[name]), typeNames.map((name) => typeWords[name].text)],
  [
    REDLINE_COLOR,
    [
      "color_red",
      "color_orange",
      "color_yellow",
      "color_green",
      "color_blue",
      "color_purple",
      "color_white",
      "color_black",
    ],
  ],
  [REDLINE_WEIGHT, ["Label_Thin", "Label_WeightMedium", "Label_Thick"]],
  [TEXTBOX_WEIGHT, ["Label_Thin", "Label_WeightMedium", "Label_Thick"]],
  [TEXT_SIZE, ["Label_Small", "Label_Medium", "Label_Large"]],
  [LABEL_SIZE, ["Label_Small", "Label_Medium", "Label_Large", "Label_SizeCustom"]],
  [LEADER_SIZE, ["Label_None", "Label_ArrowSmall", "Label_ArrowMedium", "Label_ArrowLarge"]],
  [TEXT_ALIGNMENT, ["Label_Left", "Label_Center", "Label_Right"]],
  [REDLINE_FILL, ["Label_Outlined", "Label_Filled"]],
  [REDLINE_SIZE, ["Label_Small", "Label_Medium", "Label_Large", "Label_ActualSize"]],
];

let REDLINE_GLOBALS_LOCALIZED = false;

/** Once, when the first pane is made: the app's texts are there then. */
export function LocalizeRedlineGlobals(): void {
  if (REDLINE_GLOBALS_LOCALIZED) return;
  REDLINE_GLOBALS_LOCALIZED = true;
  for (const [entries, keys] of names) {
    for (const [position, key] of keys.entries()) {
      const entry = entries[position];
      if (entry) entry.name = OrvendelUi.l10n[key] ?? entry.name;
    }
  }
}

const isSameColor = (one: Partial<MarkupColor>, other: Partial<MarkupColor>) =>
  one.r === other.r && one.g === other.g && one.b === other.b;

/** Of a colour as records carry it: red in the lowest byte, then green and blue. One outside the table is made for it. */
export function FindColor(packedColor: unknown): MarkupColor {
  const packed = Number(packedColor) || 0;
  const color = { r: packed & 0xff, g: (packed >>> 8) & 0xff, b: (packed >>> 16) & 0xff };
  const known = REDLINE_COLOR.find((entry) => isSameColor(entry, color));
  if (known) return known;
  const favorites = panes.redlines.find()?.m_favoriteData?.colors ?? [];
  const favorite = (favorites as Partial<MarkupColor>[]).find((entry) => entry && isSameColor(entry, color));
  return {
    value: -1,
    name: favorite?.name ?? OrvendelUi.l10n.Label_ColorCustom ?? "Custom",
    ...color,
    t: 255,
  };
}

/** The built-in styles, named by their ids, and those of the element's file. */
export function CreateLineStyles(customLineStyles: unknown): LineStyle[] {
  const builtIn = Array.from({ length: 8 }, (_, id) => ({ id, name: String(id) }));
  return [...builtIn, ...recordsOf(customLineStyles as LineStyle[])];
}

/** A built-in style goes by its id, a custom one by its name. The first style when there is none. */
export function GetLineStyleIndex(
  id: unknown,
  name: string | null | undefined,
  lineStyles: readonly LineStyle[],
): number {
  const found = lineStyles.findIndex(
    (style) => (Number(id) < 8 && style.id === id) || (!!name && style.name === name),
  );
  return Math.max(found, 0);
}
