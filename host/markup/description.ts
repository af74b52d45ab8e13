/**
 * How what people draw on a model is written down: redlines, and the elements in them. Data only, and never changed in place:
 * an edit puts a new element where the old one was. Picture, picking, lists, thumbnails, undo and uploads are made from it.
 */
import type { TypeWord } from "../../src/app/redlines/vocabulary.ts";
import type { Point } from "../model/description.ts";

/** All that the layer has a pane for. */
export type ElementType = TypeWord;

/** On a plane, to the right and up from its origin, in metres. */
export type FlatPoint = readonly [x: number, y: number];

/** Where an element lies in the model. It faced whoever drew it. */
export interface Plane {
  origin: Point;
  /** These two have the length 1 and a right angle between them. */
  right: Point;
  up: Point;
  /** How large a pixel was there, in metres. Texts, symbols and arrow heads have their sizes from it. */
  pixelSize: number;
}

/** A photo or a film, as the layer knows it. */
export interface Attachment {
  fileName: string;
  mediaType: "photo" | "video";
  thumbnailPath?: string;
  imageTitle?: string;
  description?: string;
}

/**
 * What an element looks like and says. The layer's panes are sent these very keys ("MVC.Command.ShowRedlineElementInfo"), with
 * "elId" and "customLineStyles" besides. Colours are packed: red in the lowest byte, then green, then blue.
 */
export interface ElementInfo {
  /** Of texts and callouts that of the box. */
  color: number;
  /** From 0, opaque, to 1. A freeform drawing that has some is a highlighter's. */
  transparency: number;
  filled: Choice<"filled">;
  weight: number;
  /** Below 8 a built-in one. The others are known by their names. */
  lineStyle: number;
  lineStyleName: string;
  description: string;
  imageFilePaths: readonly Attachment[];
  textColor?: number;
  textSize?: Choice<"textSize">;
  alignment?: Choice<"alignment">;
  leaderSize?: Choice<"leaderSize">;
  symbolName?: string;
  /** 0: as large as the symbol is in the model. */
  sizeMultiplier?: number;
  label?: string;
  labelScale?: number;
  /** In metres. */
  ductWidth?: number;
}

/** Where an element's info can have a few values only. Those of sizes grow. */
export const choices = {
  filled: [0, 1],
  textSize: ["Small", "Medium", "Large"],
  /** Left, centre, right. */
  alignment: [1, 2, 3],
  leaderSize: ["None", "Small", "Medium", "Large"],
} as const;
export type Choice<Key extends keyof typeof choices> = (typeof choices)[Key][number];

/** The one that is meant, with words in any letter case. Nothing for another: what comes from files may be anything. */
export function findChoice<Key extends keyof typeof choices>(
  key: Key,
  value: unknown,
): Choice<Key> | undefined {
  const meant = String(value).toLowerCase();
  return (choices[key] as readonly Choice<Key>[]).find((choice) => String(choice).toLowerCase() === meant);
}

/** A symbol at the end of a line. */
export interface Terminator {
  symbolName: string;
  /** Red, green, blue, opacity, each to 255. Without one it has the line's. */
  color?: readonly number[] | null;
  rotationAngle?: number;
  sizeMultiplier: number;
}

/** Without a category the name stands for itself. */
export interface Favorite {
  category: string;
  name: string;
}

export interface MarkupElement {
  readonly id: string;
  readonly type: ElementType;
  /** Made in a flat view, and shown in those only. */
  readonly isFlat: boolean;
  readonly plane: Plane;
  /**
   * Strokes, lines, corners in their order. Two opposite corners of rectangles, ellipses and clouds; three corners of a rotated
   * rectangle. Texts and symbols have one point, callouts their tip and the text's place.
   */
  readonly points: readonly FlatPoint[];
  readonly info: Readonly<ElementInfo>;
  /** What a text or a callout says. */
  readonly text?: string;
  /** The points of the model between which a dimension was drawn. Without a label it shows their distance. */
  readonly hits?: readonly [Point, Point];
  /** Counterclockwise, in degrees. */
  readonly rotationAngle?: number;
  readonly startTerminator?: Terminator;
  readonly endTerminator?: Terminator;
  /** The ready-made tool that it was drawn with. */
  readonly favorite?: Favorite;
  /** Higher ones lie above. */
  readonly order: number;
}

/** A line style of the redline's own, beside the eight that are built in. */
export interface LineStyle {
  id: number;
  name: string;
}

/** The view that a redline was begun in. */
export interface DrawnView {
  /** Of the model's saved view. */
  viewId: number;
  target: Point;
  distance: number;
  heading: number;
  pitch: number;
}

/** Its keys are those of the layer's redline records, except the last two. Dates are ISO 8601. */
export interface Redline {
  readonly id: string;
  readonly name: string;
  readonly title: string;
  readonly creationDate?: string;
  /** When it was last shared. */
  readonly submissionDate?: string;
  readonly statusData?: { readOnlyTitle?: boolean };
  readonly extraData?: { visible?: unknown; hidden?: unknown };
  readonly redlineImageFilePaths: readonly Attachment[];
  readonly customLineStyles: readonly LineStyle[];
  readonly view?: DrawnView;
}

/** A redline as it is stored, or comes from elsewhere. */
export interface WholeRedline {
  readonly redline: Redline;
  readonly elements: readonly MarkupElement[];
}

export const packColor = (red: number, green: number, blue: number): number =>
  red | (green << 8) | (blue << 16);

/** Black or white, whichever can be read on the colour. */
export function readableOn(color: number): number {
  const [r, g, b] = [color & 0xff, (color >> 8) & 0xff, (color >> 16) & 0xff];
  return 0.3 * r + 0.59 * g + 0.11 * b < 128 ? packColor(255, 255, 255) : black;
}

const red = packColor(211, 10, 10);
const black = 0;

const plain: ElementInfo = {
  color: red,
  transparency: 0,
  filled: 0,
  weight: 10,
  lineStyle: 0,
  lineStyleName: "0",
  description: "",
  imageFilePaths: [],
};
const text: Partial<ElementInfo> = { weight: 1, textColor: black, textSize: "Medium", alignment: 1 };

/** What new elements have beside that. The layer wants each of these keys for its type. */
const own: { [type in ElementType]?: Partial<ElementInfo> } = {
  text,
  callout: { ...text, leaderSize: "Small" },
  symbol: { symbolName: "arrow", sizeMultiplier: 1 },
  dimension: { label: "", labelScale: 1 },
  duct: { ductWidth: 0.3 },
};

export const defaultInfo = (type: ElementType): ElementInfo => ({ ...plain, ...own[type] });
