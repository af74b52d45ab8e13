/** Where an element can be taken hold of, and what becomes of it then. */
import { choices, type ElementInfo, type FlatPoint, type MarkupElement } from "./description.ts";
import { cornersOf, inksOf, outlineOf } from "./inks.ts";

/** Around all that is drawn of it: left bottom, right bottom, right top, left top. */
export function frameOf(element: MarkupElement): readonly FlatPoint[] {
  // Begins inside out, so that the first point sets all four sides.
  let [left, bottom, right, top] = [Infinity, Infinity, -Infinity, -Infinity];
  for (const ink of inksOf(element)) {
    // Line widths aren't counted: the frame goes through the middle of the outermost lines.
    for (const [x, y] of outlineOf(ink)) {
      left = Math.min(left, x);
      right = Math.max(right, x);
      bottom = Math.min(bottom, y);
      top = Math.max(top, y);
    }
  }
  return [
    [left, bottom],
    [right, bottom],
    [right, top],
    [left, top],
  ];
}

export function handlesOf(element: MarkupElement): readonly FlatPoint[] {
  switch (element.type) {
    case "freeformdrawing":
      // A single dot has a frame without size, which couldn't be scaled.
      return element.points.length > 1 ? frameOf(element) : [];
    case "text":
    case "symbol":
      // Only the right bottom corner. `resized` measures from the left top one, which is `fixed`
      // there.
      return [frameOf(element)[1]];
    default:
      return cornersOf(element);
  }
}

/** A callout goes on pointing at the same thing. */
export function moved(element: MarkupElement, [dx, dy]: FlatPoint): MarkupElement {
  // The first point of a callout is its tip.
  const isFixed = (i: number) => element.type === "callout" && i === 0;
  return {
    ...element,
    points: element.points.map((point, i) => (isFixed(i) ? point : [point[0] + dx, point[1] + dy])),
  };
}

const symbolSizes = [1, 2, 4];
/** How much larger each size is than the one before it, about. */
const step = { text: 1.47, symbol: 2 };

/** These have a few sizes only. */
function withSize(element: MarkupElement, growth: number): MarkupElement {
  const { info } = element;
  // The number of steps in the list, rounded. For a symbol 2.15 times as large, log 2.15 / log 2
  // is 1.1, so one step up. The lower limit keeps the logarithm finite when the handle is dragged
  // onto the fixed corner.
  const grown = (type: keyof typeof step) =>
    Math.round(Math.log(Math.max(growth, 0.01)) / Math.log(step[type]));
  // Held at both ends of the list, so dragging further changes nothing more.
  const pick = <T>(sizes: readonly T[], now: number, by: number): T =>
    sizes[Math.min(Math.max(now + by, 0), sizes.length - 1)];
  const change: Partial<ElementInfo> =
    element.type === "text"
      ? {
          textSize: pick(
            choices.textSize,
            choices.textSize.indexOf(info.textSize ?? "Medium"),
            grown("text"),
          ),
        }
      : { sizeMultiplier: pick(symbolSizes, symbolSizes.indexOf(info.sizeMultiplier || 1), grown("symbol")) };
  return { ...element, info: { ...info, ...change } };
}

/** The other way round a corner: its neighbours go along as far as the angles stay right. */
function withRightAngles(points: readonly FlatPoint[], index: number, to: FlatPoint): FlatPoint[] {
  const { length } = points;
  const from = points[index];
  const moves: [number, number] = [to[0] - from[0], to[1] - from[1]];
  const result = [...points];
  result[index] = to;
  for (const by of [-1, 1]) {
    const at = (index + by + length) % length;
    const side = [points[at][0] - from[0], points[at][1] - from[1]];
    // A neighbour on the same place gives no direction; with 1 instead of 0 it stays where it is
    // and nothing becomes NaN.
    const size = Math.hypot(side[0], side[1]) || 1;
    // The neighbour moves across the side between them.
    const across = [-side[1] / size, side[0] / size];
    const share = moves[0] * across[0] + moves[1] * across[1];
    result[at] = [points[at][0] + across[0] * share, points[at][1] + across[1] * share];
  }
  return result;
}

/** With one of its handles somewhere else. */
export function resized(element: MarkupElement, handle: number, to: FlatPoint): MarkupElement {
  const { type, points } = element;
  switch (type) {
    case "text":
    case "symbol": {
      const [, grip, , fixed] = frameOf(element);
      const size = (corner: FlatPoint) => Math.hypot(corner[0] - fixed[0], corner[1] - fixed[1]);
      return withSize(element, size(to) / (size(grip) || 1));
    }
    case "freeformdrawing": {
      const frame = frameOf(element);
      // Frame corners go round, so the one two further on is opposite.
      const [grip, fixed] = [frame[handle], frame[(handle + 2) % 4]];
      // Each direction has its own factor, so a drawing can be stretched. Dragged past the fixed
      // corner, the factor is negative and the drawing is mirrored.
      const scale = [0, 1].map((axis) => {
        const before = grip[axis] - fixed[axis];
        // A stroke that is straight along one axis has no extent across it; there the factor stays
        // 1 instead of dividing by zero.
        return Math.abs(before) < 1e-9 ? 1 : (to[axis] - fixed[axis]) / before;
      });
      return {
        ...element,
        points: points.map(
          ([x, y]): FlatPoint => [fixed[0] + (x - fixed[0]) * scale[0], fixed[1] + (y - fixed[1]) * scale[1]],
        ),
      };
    }
    case "rectangle":
    case "ellipse":
    case "cloud":
      // Two opposite corners are enough, whichever they are. The fixed one becomes the first
      // point.
      return { ...element, points: [cornersOf(element)[(handle + 2) % 4], to] };
    case "rotatedrect": {
      const corners = cornersOf(element);
      const [a, b] = corners;
      const fixed = corners[(handle + 2) % 4];
      const size = Math.hypot(b[0] - a[0], b[1] - a[1]) || 1;
      const ahead = [(b[0] - a[0]) / size, (b[1] - a[1]) / size];
      // How far the new corner lies along the first side, whose direction is kept. With `fixed` at
      // (0, 0), a level side and `to` at (7, 7), the points become (0, 0), (7, 0) and (7, 7).
      const share = (to[0] - fixed[0]) * ahead[0] + (to[1] - fixed[1]) * ahead[1];
      return { ...element, points: [fixed, [fixed[0] + ahead[0] * share, fixed[1] + ahead[1] * share], to] };
    }
    case "orthogonal":
      return { ...element, points: withRightAngles(points, handle, to) };
    default:
      // Here handles are the element's own points, so only the dragged one changes.
      return { ...element, points: points.map((point, i) => (i === handle ? to : point)) };
  }
}
