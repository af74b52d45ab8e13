/**
 * Where a view goes that hangs at something, and the arrow between them, as plain arithmetic. All places count from the corner of
 * the room, which is mostly the screen.
 */
export type Edge = "Left" | "Top" | "Right" | "Bottom";
export interface Point {
  x: number;
  y: number;
}
export interface Size {
  width: number;
  height: number;
}
export type Frame = Point & Size;

interface Side {
  /** Along which it lies away from the anchor, and how far it reaches there. */
  axis: "x" | "y";
  extent: "width" | "height";
  isBefore: boolean;
  /** To where the arrow's tip points, clockwise from the top. */
  tip: number;
}
const sides: Record<Edge, Side> = {
  Left: { axis: "x", extent: "width", isBefore: true, tip: 90 },
  Top: { axis: "y", extent: "height", isBefore: true, tip: 180 },
  Right: { axis: "x", extent: "width", isBefore: false, tip: 270 },
  Bottom: { axis: "y", extent: "height", isBefore: false, tip: 0 },
};
/** Where there is no room at an edge, the others are tried in this order. */
const others: Record<Edge, Edge[]> = {
  Left: ["Right", "Bottom", "Top"],
  Top: ["Bottom", "Right", "Left"],
  Right: ["Left", "Bottom", "Top"],
  Bottom: ["Top", "Right", "Left"],
};

export interface Hanging {
  /** As it would lie without any help. */
  view: Frame;
  arrow?: Frame;
  anchor: Frame;
  /** The anchor's, at which the view is to lie. */
  edge: Edge;
  room: Size;
}
/** How far both move from where they would lie, and by how many degrees the arrow turns. */
export interface Moves {
  view: Point;
  arrow: Point;
  turn: number;
}

/** On another side when it fits only there, and in any case inside the room, even if it covers the anchor. */
export function findMoves({ view, arrow, anchor, edge, room }: Hanging): Moves {
  const chosen = [edge, ...others[edge]]
    .map((side) => ({ side, frame: putAt(side, view, anchor, edge) }))
    .reduce((best, next) => (missingRoom(next, room) < missingRoom(best, room) ? next : best));
  const { x, y, width, height } = chosen.frame;
  const arrowMove = arrow
    ? difference(centreOf(putAt(chosen.side, arrow, anchor, edge, true)), centreOf(arrow))
    : noMove;
  return {
    view: difference({ x: inside(x, width, room.width), y: inside(y, height, room.height) }, view),
    arrow: arrowMove,
    turn: sides[chosen.side].tip - sides[edge].tip,
  };
}

const noMove: Point = { x: 0, y: 0 };
const difference = (a: Point, b: Point): Point => ({ x: a.x - b.x, y: a.y - b.y });
const centreOf = ({ x, y, width, height }: Frame): Point => ({ x: x + width / 2, y: y + height / 2 });
/** What is larger than the room is seen from its beginning. */
const inside = (position: number, size: number, room: number): number =>
  Math.max(Math.min(position, room - size), 0);

/** As far from the anchor at that side as it is at its own edge. Around a corner it stands in the middle, and an arrow turns. */
function putAt(edge: Edge, frame: Frame, anchor: Frame, ownEdge: Edge, turns = false): Frame {
  if (edge === ownEdge) return frame;
  const own = sides[ownEdge];
  const gap = own.isBefore
    ? anchor[own.axis] - frame[own.axis] - frame[own.extent]
    : frame[own.axis] - anchor[own.axis] - anchor[own.extent];
  const side = sides[edge];
  const isAround = side.axis !== own.axis;
  const size = isAround && turns ? { width: frame.height, height: frame.width } : frame;
  const middle = centreOf(anchor);
  const place = isAround
    ? { x: middle.x - size.width / 2, y: middle.y - size.height / 2 }
    : { x: frame.x, y: frame.y };
  place[side.axis] = side.isBefore
    ? anchor[side.axis] - gap - size[side.extent]
    : anchor[side.axis] + anchor[side.extent] + gap;
  return { ...place, width: size.width, height: size.height };
}

function missingRoom({ side, frame }: { side: Edge; frame: Frame }, room: Size): number {
  const { axis, extent } = sides[side];
  return Math.max(-frame[axis], frame[axis] + frame[extent] - room[extent], 0);
}
