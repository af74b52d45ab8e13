/**
 * What an element consists of when it is drawn: lines, areas, letters and symbols on its plane. The picture, and whoever wants to
 * know what lies under a finger, read the same.
 */
import { readableDecimals } from "../model/decimals.ts";
import type { Choice, ElementInfo, FlatPoint, MarkupElement, Terminator } from "./description.ts";
import { packColor, readableOn } from "./description.ts";
import { linesOf, widthOfText } from "./letters.ts";
import { type Dashes, dashesOf } from "./lineStyles.ts";
import { lengthOf } from "./planes.ts";

interface Paint {
  /** Packed. */
  color: number;
  /** From 0, which isn't seen, to 1. */
  opacity: number;
}
export interface Line extends Paint {
  kind: "line";
  points: readonly FlatPoint[];
  /** In pixels, however near the line is. */
  width: number;
  dashes: Dashes;
}
export interface Area extends Paint {
  kind: "area";
  /**
   * The first point isn't repeated at the end, unlike in the line drawn around it.
   */
  outline: readonly FlatPoint[];
}
/** A picture, or a line of letters: the corner where it begins, and its two sides. */
export interface Stamp extends Paint {
  kind: "text" | "symbol";
  /** The letters, or the symbol's name. */
  content: string;
  /**
   * For an unturned stamp this is the left bottom corner. `side` and `up` are ways from it with
   * their full length, not places.
   */
  corner: FlatPoint;
  side: FlatPoint;
  up: FlatPoint;
}
export type Ink = Line | Area | Stamp;

// Sizes in pixels, where the element was drawn.
const textHeights: Record<Choice<"textSize">, number> = { Small: 12, Medium: 17, Large: 26 };
const arrowLengths: Record<Choice<"leaderSize">, number> = { None: 0, Small: 10, Medium: 15, Large: 22 };
const labelHeight = 13;
const symbolSize = 26;
const bumpSize = 9;
/** A symbol of its actual size is as large in the model, in metres. */
const actualSize = 1;
/** Of the letters' height. */
const lineHeight = 1.3;
const widestText = 14;

const sum = ([x, y]: FlatPoint, [dx, dy]: FlatPoint, by = 1): FlatPoint => [x + dx * by, y + dy * by];
const difference = ([x, y]: FlatPoint, [fromX, fromY]: FlatPoint): FlatPoint => [x - fromX, y - fromY];
const length = ([x, y]: FlatPoint): number => Math.hypot(x, y);
/**
 * A vector without length stays zero instead of becoming NaN, so points on one place give no
 * direction.
 */
const unit = (vector: FlatPoint): FlatPoint => {
  const by = length(vector) || 1;
  return [vector[0] / by, vector[1] / by];
};
/**
 * A quarter turn counterclockwise: right becomes up.
 */
const leftOf = ([x, y]: FlatPoint): FlatPoint => [-y, x];

/** On the screen. Texts' frames have weights of their own. */
export function widthOfWeight(weight: number, isFrame: boolean): number {
  // Frames are thinner at small weights: 1 gives 1 and 4 gives 2, where both rules meet. Other
  // lines get weight / 2.5, so 20 gives 8. The result stays between 1 and 40.
  const width = isFrame ? (weight <= 4 ? 1 + (weight - 1) / 3 : weight / 2) : weight / 2.5;
  return Math.min(Math.max(width, 1), 40);
}

export function cornersOf(element: Pick<MarkupElement, "type" | "points">): readonly FlatPoint[] {
  const { type, points } = element;
  // Points that aren't set yet fall on the one before, so an element just begun has corners too.
  const [a, b = a, c = b] = points;
  if (type === "rotatedrect") {
    const across = leftOf(unit(difference(b, a)));
    const away = difference(c, b);
    // Only the part of the third point across the first side counts, with its sign. From (0, 0),
    // (4, 0) and (5, 3) the width is 3 and the other corners are (4, 3) and (0, 3).
    const width = away[0] * across[0] + away[1] * across[1];
    return [a, b, sum(b, across, width), sum(a, across, width)];
  }
  if (type !== "rectangle" && type !== "ellipse" && type !== "cloud") return points;
  // In order round the shape; `resized` relies on the opposite corner being two further on.
  return [a, [b[0], a[1]], b, [a[0], b[1]]];
}

/** So many points of a circle, with its middle at 0. */
const circle = (count: number): FlatPoint[] =>
  Array.from({ length: count }, (_, i): FlatPoint => {
    const angle = (i * 2 * Math.PI) / count;
    return [Math.cos(angle), Math.sin(angle)];
  });

const ring = circle(72);

function ellipse([a, b = a]: readonly FlatPoint[]): FlatPoint[] {
  // Works whichever way the corners were dragged, since a negative half width only turns the order
  // round.
  const [x, y] = [(a[0] + b[0]) / 2, (a[1] + b[1]) / 2];
  const [width, height] = [(b[0] - a[0]) / 2, (b[1] - a[1]) / 2];
  return ring.map(([right, up]): FlatPoint => [x + right * width, y + up * height]);
}

/** Half a circle, as flat as it looks best. */
const bump = circle(14)
  .slice(0, 7)
  .map(([right, up]): FlatPoint => [-right, -up * 0.9]);

/** Bumps along the sides, outwards. */
function cloud([a, b = a]: readonly FlatPoint[], pixelSize: number): FlatPoint[] {
  // Sorted, so that the corners below go counterclockwise however it was dragged. The bumps'
  // outward side depends on that.
  const [left, right] = [Math.min(a[0], b[0]), Math.max(a[0], b[0])];
  const [bottom, top] = [Math.min(a[1], b[1]), Math.max(a[1], b[1])];
  const corners: FlatPoint[] = [
    [left, bottom],
    [right, bottom],
    [right, top],
    [left, top],
  ];
  return corners.flatMap((from, i) => {
    const to = corners[(i + 1) % 4];
    const along = difference(to, from);
    // Also a large cloud has bumps that can be counted.
    const size = Math.max(bumpSize * pixelSize, length(along) / 60);
    // Whole bumps only, at least one and at most 30 a side. A side of 200 pixels gives 200 / 2 /
    // 9, so 11 bumps.
    const count = Math.max(1, Math.round(length(along) / 2 / size));
    // Stretched a little from `size`, so that the bumps fill the side exactly.
    const half = length(along) / count / 2;
    // Left of a counterclockwise side is the inside. The bump's heights are negative, and so it
    // still bulges outwards.
    const [ahead, out] = [unit(along), leftOf(unit(along))];
    return Array.from({ length: count }, (_, i) =>
      bump.map(([right, up]): FlatPoint => {
        const [x, y] = [half * (2 * i + 1 + right), half * up];
        return [from[0] + ahead[0] * x + out[0] * y, from[1] + ahead[1] * x + out[1] * y];
      }),
    ).flat();
  });
}

/** Both sides of a band along the points. */
function band(points: readonly FlatPoint[], width: number): FlatPoint[] {
  const sides = [1, -1].map((side) =>
    points.map((point, i): FlatPoint => {
      // The first point has nothing before it and the last nothing after it; there the way is zero
      // and the other neighbour alone gives the direction.
      const before = unit(difference(point, points[i - 1] ?? point));
      const after = unit(difference(points[i + 1] ?? point, point));
      const ahead = unit(i === 0 ? after : i === points.length - 1 ? before : sum(before, after));
      // The cosine of half the turn. Dividing by it keeps the band equally wide round a corner: at
      // a right angle it is 0.71, so the corner lies 1.41 times as far out.
      const bend = i === 0 || i === points.length - 1 ? 1 : ahead[0] * after[0] + ahead[1] * after[1];
      // A sharp bend would reach to the horizon.
      return sum(point, leftOf(ahead), (side * width) / 2 / Math.max(bend, 0.35));
    }),
  );
  // Forth on one side and back on the other, which makes one closed outline.
  return [...sides[0], ...sides[1].reverse()];
}

/** Points at its tip. */
function arrowHead(tip: FlatPoint, from: FlatPoint, size: number, paint: Paint): Area {
  // From the tip back along the line; the head is `size` long and 0.72 of that wide.
  const back = unit(difference(from, tip));
  const foot = sum(tip, back, size);
  const side = leftOf(back);
  return {
    kind: "area",
    outline: [tip, sum(foot, side, size * 0.36), sum(foot, side, -size * 0.36)],
    ...paint,
  };
}

function symbol(
  { symbolName, sizeMultiplier, color, rotationAngle = 0 }: Terminator,
  at: FlatPoint,
  pixelSize: number,
  paint: Paint,
): Stamp {
  // Without a multiplier, or with 0, the size is in the model's own units and no longer depends on
  // the pixel size at drawing.
  const size = sizeMultiplier ? symbolSize * sizeMultiplier * pixelSize : actualSize;
  const angle = (rotationAngle * Math.PI) / 180;
  // The angle is in degrees, counterclockwise. Both sides have the same length, so the picture is
  // square.
  const side: FlatPoint = [Math.cos(angle) * size, Math.sin(angle) * size];
  const up = leftOf(side);
  const [red, green, blue] = color ?? [];
  return {
    kind: "symbol",
    content: symbolName,
    corner: sum(sum(at, side, -0.5), up, -0.5),
    side,
    up,
    ...paint,
    ...(color && { color: packColor(red, green, blue) }),
  };
}

interface Box {
  lines: string[];
  letters: number;
  corners: readonly [FlatPoint, FlatPoint, FlatPoint, FlatPoint];
}

/** A text hangs from its point, the left top corner of its box. That of a callout begins there, away from the tip. */
function boxOf({ type, text = "", info, points, plane }: MarkupElement): Box {
  const letters = textHeights[info.textSize ?? "Medium"] * plane.pixelSize;
  const lines = linesOf(text, widestText);
  // At least one letter's height wide, so an empty text still shows a box. 0.4 of that height is
  // left free on each side, and 0.2 above and below.
  const width = Math.max(1, ...lines.map(widthOfText)) * letters + letters * 0.8;
  const height = lines.length * lineHeight * letters + letters * 0.4;
  // The only point of a text, and the second of a callout.
  let [x, y] = points[points.length - 1];
  // A callout's box has its point at the middle of the side towards the tip. Left of the tip it
  // therefore reaches to the left.
  if (type === "callout") {
    if (x < points[0][0]) x -= width;
    y += height / 2;
  }
  const corners: Box["corners"] = [
    [x, y],
    [x + width, y],
    [x + width, y - height],
    [x, y - height],
  ];
  return { lines, letters, corners };
}

function textInks(element: MarkupElement, line: (points: readonly FlatPoint[]) => Line): Ink[] {
  const { info, points, type, plane } = element;
  const { lines, letters, corners } = boxOf(element);
  const [[x, y], [right]] = corners;
  const inks: Ink[] = [];
  const paint: Paint = { color: info.color, opacity: 1 };
  if (type === "callout") {
    const [tip] = points;
    // The leader starts from the middle of whichever side is nearest to the tip.
    const middles = corners.map((corner, i): FlatPoint => {
      const next = corners[(i + 1) % 4];
      return [(corner[0] + next[0]) / 2, (corner[1] + next[1]) / 2];
    });
    const away = (point: FlatPoint) => length(difference(point, tip));
    const [from] = middles.sort((a, b) => away(a) - away(b));
    const size = arrowLengths[info.leaderSize ?? "Small"] * plane.pixelSize;
    // Ends within the arrow head, so that the line's width doesn't show beside the sharp tip.
    // Without a head the size is 0 and it reaches the tip itself.
    const end = sum(tip, unit(difference(from, tip)), Math.min(size * 0.8, away(from)));
    // The leader is solid even when the frame is dashed.
    inks.push({ ...line([from, end]), dashes: [] });
    if (size > 0) inks.push(arrowHead(tip, from, size, paint));
  }
  // Pushed before the frame and the letters, as later inks lie above earlier ones.
  if (info.filled) inks.push({ kind: "area", outline: corners, ...paint, opacity: 1 - info.transparency });
  inks.push(line([...corners, corners[0]]));
  const room = right - x - letters * 0.8;
  // Who fills the box of a text that has one colour for both wants to go on reading it.
  const isOnItself = info.filled && info.transparency < 0.5 && info.textColor === info.color;
  const color = isOnItself ? readableOn(info.color) : (info.textColor ?? 0);
  for (const [i, content] of lines.entries()) {
    // An empty line draws nothing, but its number still counts, so the lines below keep their
    // distance.
    if (!content) continue;
    const width = widthOfText(content) * letters;
    // Alignments count from 1: 1 gives no indent, 2 half of the free room and 3 all of it.
    const indent = (room - width) * [0, 0.5, 1][(info.alignment ?? 1) - 1];
    inks.push({
      kind: "text",
      content,
      corner: [x + letters * 0.4 + indent, y - letters * 0.2 - (i + 1) * lineHeight * letters],
      side: [width, 0],
      up: [0, lineHeight * letters],
      color,
      opacity: 1,
    });
  }
  return inks;
}

/** What a dimension shows, along its line and readable from below. */
function labelInk(element: MarkupElement, width: number): Stamp {
  const { info, points, plane } = element;
  const content = info.label || `${readableDecimals(lengthOf(element), 3)} m`;
  const letters = labelHeight * (info.labelScale ?? 1) * plane.pixelSize;
  // From the left end to the right one, whichever was drawn first, or the letters would stand on
  // their heads.
  const [from, to] = points[0][0] <= points[1][0] ? points : [points[1], points[0]];
  const ahead = unit(difference(to, from));
  const up = leftOf(ahead);
  const half = (widthOfText(content) * letters) / 2;
  const middle: FlatPoint = [(from[0] + to[0]) / 2, (from[1] + to[1]) / 2];
  // Centred on the line and above it, one pixel clear of half the line's width.
  return {
    kind: "text",
    content,
    corner: sum(sum(middle, ahead, -half), up, (width / 2 + 1) * plane.pixelSize),
    side: [ahead[0] * half * 2, ahead[1] * half * 2],
    up: [up[0] * letters * lineHeight, up[1] * letters * lineHeight],
    color: info.color,
    opacity: 1,
  };
}

/** The ends of lines, and what stands there. The line itself ends where an arrow head begins. */
function endedLine(
  element: MarkupElement,
  points: readonly FlatPoint[],
  line: Line,
  heads: [boolean, boolean],
): Ink[] {
  const { plane, startTerminator, endTerminator } = element;
  const paint: Paint = { color: line.color, opacity: 1 };
  const size = (7 + line.width * 2.2) * plane.pixelSize;
  const inks: Ink[] = [line];
  const own = [...points];
  for (const [i, terminator] of [startTerminator, endTerminator].entries()) {
    const [at, next] = i === 0 ? [0, 1] : [own.length - 1, own.length - 2];
    const [tip, from] = [points[at], points[next]];
    // With a single point there is no direction yet, so nothing is put at its ends.
    if (!from) continue;
    if (heads[i]) {
      // Taken from the untouched `points`, so one end doesn't affect the other. At most half the
      // segment goes, so on a short line with two heads the ends can't pass each other.
      own[at] = sum(
        tip,
        unit(difference(from, tip)),
        Math.min(size * 0.8, length(difference(from, tip)) / 2),
      );
      inks.push(arrowHead(tip, from, size, paint));
    }
    if (!terminator) continue;
    // Symbols look to the right; a line's end looks away from it.
    const away = difference(tip, from);
    const angle = (Math.atan2(away[1], away[0]) * 180) / Math.PI;
    const turned = { ...terminator, rotationAngle: (terminator.rotationAngle ?? 0) + angle };
    inks.push(symbol(turned, tip, plane.pixelSize, paint));
  }
  // The line is already the first of `inks`, so changing it here changes the result. A duct has no
  // heads: its `points` are the middle line and must not replace the outline.
  if (heads[0] || heads[1]) line.points = own;
  return inks;
}

function createInks(element: MarkupElement): Ink[] {
  const { type, info, points, plane } = element;
  const isText = type === "text" || type === "callout";
  const width = widthOfWeight(info.weight, isText);
  const paint: Paint = { color: info.color, opacity: 1 };
  const line = (along: readonly FlatPoint[]): Line => ({
    kind: "line",
    points: along,
    width,
    dashes: dashesOf(info.lineStyle, info.lineStyleName),
    ...paint,
  });
  const shape = (outline: readonly FlatPoint[]): Ink[] => {
    const around = line([...outline, outline[0]]);
    // The fill comes first, so the line lies above it. Transparency applies to the fill alone, and
    // fewer than three points enclose nothing.
    return info.filled && outline.length > 2
      ? [{ kind: "area", outline, ...paint, opacity: 1 - info.transparency }, around]
      : [around];
  };
  switch (type) {
    case "freeformdrawing":
      // Here the stroke itself can be transparent, as for a highlighter.
      return [{ ...line(points), opacity: 1 - info.transparency }];
    case "rectangle":
    case "rotatedrect":
    case "polygon":
    case "orthogonal":
      return shape(cornersOf(element));
    case "ellipse":
      return shape(ellipse(points));
    case "cloud": {
      const around = cloud(points, plane.pixelSize);
      return [line([...around, around[0]])];
    }
    case "line":
    case "linestring":
      return endedLine(element, points, line(points), [false, false]);
    case "arrow":
      return endedLine(element, points, line(points), [false, true]);
    case "dimension":
      // An arrow head stands only where no symbol was set for that end. The label needs both
      // points, so it waits for the second.
      return [
        ...endedLine(element, points, line(points), [!element.startTerminator, !element.endTerminator]),
        ...(points.length > 1 ? [labelInk(element, width)] : []),
      ];
    case "duct": {
      // A band needs a direction, which one point doesn't give.
      if (points.length < 2) return [line(points)];
      const outline = band(points, info.ductWidth ?? 0);
      return endedLine(element, points, line([...outline, outline[0]]), [false, false]);
    }
    case "symbol": {
      // The default stands in for a missing multiplier only; a 0 is kept and means the actual
      // size.
      const { symbolName = "", sizeMultiplier = 1 } = info as ElementInfo;
      const { rotationAngle } = element;
      return [symbol({ symbolName, sizeMultiplier, rotationAngle }, points[0], plane.pixelSize, paint)];
    }
    case "text":
    case "callout":
      return textInks(element, line);
  }
}

/**
 * Kept by the element object itself, so an element must never be changed in place: its old inks
 * would go on being drawn. `moved` and `resized` return new objects for that reason. Entries go
 * when their element is no longer used.
 */
const known = new WeakMap<MarkupElement, readonly Ink[]>();

/** From the lowest to the highest. */
export function inksOf(element: MarkupElement): readonly Ink[] {
  let inks = known.get(element);
  if (!inks) {
    inks = createInks(element);
    known.set(element, inks);
  }
  return inks;
}

/** All that it covers, but for the width of its lines. */
export function outlineOf(ink: Ink): readonly FlatPoint[] {
  if (ink.kind === "line") return ink.points;
  if (ink.kind === "area") return ink.outline;
  const { corner, side, up } = ink;
  // The four corners in order round the stamp, turned with it.
  return [corner, sum(corner, side), sum(sum(corner, side), up), sum(corner, up)];
}
