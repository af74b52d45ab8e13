/**
 * What people have set up for drawing. The layer's tool palette and its favourites write it into the local state, the host reads
 * it there: for the palette when that is made, and for each new element when it begins.
 */
import type { Choice, ElementInfo } from "../../markup/description.ts";
import { findChoice, packColor, readableOn } from "../../markup/description.ts";
import { drawingTools } from "../../markup/drawingTools.ts";
import { markup } from "../../markup/index.ts";
import type { Look } from "../../markup/Markup.ts";
import { symbols } from "../../sample/markup/palette.ts";
import { readLocalState } from "../framework.ts";
import type { ServiceContext } from "../service.ts";

/**
 * Callers name keys without the prefix, which is put on here: "duct_width" is looked up as
 * "redline_duct_width". Nothing checks the type of the result, so each place that reads a key
 * brings its own default or comparison.
 */
const read = (context: ServiceContext, key: string): any =>
  readLocalState(context, { namespace: "Orvendel", key: `redline_${key}` });

/** Named values, without those that have none. */
const known = (values: Record<string, unknown>) =>
  Object.fromEntries(Object.entries(values).filter(([, value]) => value !== undefined && value !== null));

/**
 * Reads one key for each name, but files the value under the bare name. A name with nothing stored
 * is missing from the result, so it can't overwrite a default that was spread before it.
 */
const readEach = (names: readonly string[], context: ServiceContext, keyStart: string) =>
  known(Object.fromEntries(names.map((name) => [name, read(context, keyStart + name)])));

/**
 * Each symbol has a size, 0 until one is stored, while a symbol without a stored colour is simply
 * absent from symbolColors.
 */
function symbolState(context: ServiceContext) {
  const names = [...symbols.standard, ...symbols.custom];
  const smallest = Object.fromEntries(names.map((name) => [name, 0]));
  return {
    symbolSizes: { ...smallest, ...readEach(names, context, "symbolSize_") },
    symbolColors: readEach(names, context, "symbolColor_"),
  };
}

/** The data of "SymbolsLoaded". */
export const offeredSymbols = (context: ServiceContext, customSymbolImagePath: string) => ({
  symbols,
  customSymbolImagePath,
  state: symbolState(context),
});

/** The palette's "state": what was chosen last. */
export function paletteState(context: ServiceContext): object {
  // Only tools with a stored colour come through; each becomes an entry of its own in the state,
  // with the tool's name as its key.
  const colors = Object.entries(readEach(Object.keys(drawingTools), context, "toolColor_"));
  return {
    selectedSymbol: read(context, "selectedTool_symbol") ?? symbols.standard[0],
    selectedShape: read(context, "selectedTool_shape") ?? 0,
    selectedPen: read(context, "selectedTool_pen") ?? 0,
    selectedText: read(context, "selectedTool_text") ?? 0,
    snapShapes: read(context, "snap_shapes") ?? false,
    snapText: read(context, "snap_text") ?? false,
    snapSymbols: read(context, "snap_symbols") ?? false,
    elementLineStyle: read(context, "elemProperties_lineStyle") ?? 0,
    ductWidth: read(context, "duct_width") ?? 0.3,
    customLineStyles: markup.open?.customLineStyles ?? [],
    ...symbolState(context),
    ...Object.fromEntries(colors.map(([tool, color]) => [tool, { color }])),
  };
}

/** What the palette sends with "UpdateTool". */
export interface ToolRequest {
  /**
   * Has to be a key of drawingTools, for isSnapping takes the type from that entry and would throw
   * without it.
   */
  tool: string;
  /**
   * The value is red, green and blue, in this order.
   */
  color?: { name: string; value: readonly number[] };
  symbol?: string;
  sizeMultiplier?: number;
  ductWidth?: number;
  rotationAngle?: number;
  startTerminator?: Look["startTerminator"];
  endTerminator?: Look["endTerminator"];
  /**
   * Its size and justification count for texts and callouts alone; its name goes into the look of
   * whatever tool is used.
   */
  favorite?: Record<string, unknown> | null;
  favoriteCategoryName?: string;
}

/** Built-in ones are called by their numbers, others are the redline's own. One that this redline lacks is drawn unbroken. */
function lineStyleOf(style: unknown): Partial<ElementInfo> {
  // A number and its text are treated alike: 5 and "5" both give lineStyle 5 with the name "5".
  // "12" doesn't match and is sought among the redline's own names.
  if (/^[0-7]$/.test(String(style))) return { lineStyle: Number(style), lineStyleName: String(style) };
  // Own styles are stored by name, but the element takes the id along with it. With no redline
  // open there is nothing to find, and the element gets neither field.
  const own = markup.open?.customLineStyles.find(({ name }) => name === style);
  return own ? { lineStyle: own.id, lineStyleName: own.name } : {};
}

/** Weight, line style and filling are kept apart for pens, highlighters, shapes and texts. */
function strokeOf(context: ServiceContext, weightKey: string, lineStyleKey: string): Partial<ElementInfo> {
  return {
    weight: read(context, weightKey) ?? undefined,
    ...lineStyleOf(read(context, lineStyleKey)),
  };
}
function fillOf(context: ServiceContext, group: string): Partial<ElementInfo> {
  // Only a stored true fills. Otherwise a stored transparency is left out as well.
  if (read(context, `${group}_isFilled`) !== true) return {};
  return { filled: 1, transparency: read(context, `${group}_transparency`) ?? 0 };
}

/**
 * Keys are in lower case because textInfo lowers the justification before it looks here. Without a
 * favourite it looks for "undefined", finds nothing, and lookOf drops the alignment.
 */
const alignments: Record<string, Choice<"alignment">> = { left: 1, center: 2, right: 3 };

function textInfo(context: ServiceContext, [r, g, b]: readonly number[], favorite: any) {
  const fill = fillOf(context, "textProperties");
  // A stored box colour wins over the derived one, whether or not the text is filled.
  const box = read(context, "textProperties_boxColor");
  const textColor = packColor(r, g, b);
  // Letters on their own colour couldn't be read.
  const plain = fill.filled ? readableOn(textColor) : textColor;
  // The colour picked for the tool goes to textColor here, and "color" is what goes with the box:
  // the stored one, else a readable contrast when filled, else the same as the letters.
  return {
    ...strokeOf(context, "textProperties_weight", "textProperties_lineStyle"),
    ...fill,
    color: box ? packColor(box.r, box.g, box.b) : plain,
    textColor,
    leaderSize: findChoice("leaderSize", read(context, "textProperties_leaderSize")),
    textSize: findChoice("textSize", favorite?.size),
    alignment: alignments[String(favorite?.justification).toLowerCase()],
  };
}

function infoOf(request: ToolRequest, context: ServiceContext): Partial<ElementInfo> {
  const { tool, color, symbol, sizeMultiplier, ductWidth, favorite } = request;
  // A request without a colour draws in red.
  const value = color?.value ?? [211, 10, 10];
  const own = { color: packColor(value[0], value[1], value[2]) };
  switch (tool) {
    case "Ostrel.Tool.Pencil":
      return { ...own, ...strokeOf(context, "penProperties_penWeight", "penProperties_penLineStyle") };
    case "Ostrel.Tool.Highlighter":
      return {
        ...own,
        ...strokeOf(context, "penProperties_highlightWeight", "penProperties_highlightLineStyle"),
      };
    case "Ostrel.Tool.Text":
    // Gets the three numbers instead of "own", as a text needs them for its letters and works out
    // "color" by itself.
    case "Ostrel.Tool.Callout":
      return textInfo(context, value, favorite);
    case "Ostrel.Tool.Symbol":
      // No weight, line style or filling is read for symbols.
      return { ...own, symbolName: symbol, sizeMultiplier };
  }
  // Whatever has no case above ends here. Spreading false adds nothing, so filling, label scale
  // and duct width are there only for the tools they belong to.
  return {
    ...own,
    ...strokeOf(context, "elemProperties_weight", "elemProperties_lineStyle"),
    ...(drawingTools[tool].isArea && fillOf(context, "elemProperties")),
    ...(tool === "Ostrel.Tool.Dimension" && {
      labelScale: read(context, "elemProperties_labelScale") ?? undefined,
    }),
    ...(tool === "Ostrel.Tool.Duct" && { ductWidth }),
  };
}

function isSnapping(tool: string, context: ServiceContext): boolean {
  const { type } = drawingTools[tool];
  // These two never snap, whatever is stored.
  if (type === "freeformdrawing" || type === "cloud") return false;
  // Types that aren't in this table count as shapes, and a callout follows the switch for texts.
  // The keys that result are the ones paletteState reports.
  const family = { text: "text", callout: "text", symbol: "symbols" }[type as string] ?? "shapes";
  return read(context, `snap_${family}`) === true;
}

/** How the next element of the tool looks. */
export function lookOf(request: ToolRequest, context: ServiceContext): Look {
  const { tool, rotationAngle, startTerminator, endTerminator, favorite, favoriteCategoryName } = request;
  // Undefined and null values are taken out here, so infoOf and its helpers may leave gaps freely.
  return {
    info: known(infoOf(request, context)),
    isSnapping: isSnapping(tool, context),
    ...known({ rotationAngle, startTerminator, endTerminator }),
    ...(favorite && {
      favorite: { category: favoriteCategoryName ?? "", name: String(favorite.name ?? "") },
    }),
  };
}
