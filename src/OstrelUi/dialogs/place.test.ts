/*
 * Checks findMoves with plain numbers in a room of 360 by 640. The helper builds the frames as
 * they would lie at the wanted edge, applies the moves to them and gives the resulting places,
 * which the table compares.
 */
import { expect, test } from "vitest";
import { type Edge, type Frame, findMoves } from "./place.ts";

const room = { width: 360, height: 640 };
const frame = (x: number, y: number, width: number, height: number): Frame => ({ x, y, width, height });

/** A button of 40 by 20 there, with an arrow 5 away from it and a view beyond that. */
function hang(edge: Edge, x: number, y: number, width: number, height: number) {
  const anchor = frame(x, y, 40, 20);
  // The arrow is 8 deep and 16 across, so the view begins 5 + 8 = 13 from the button.
  const [arrow, view] = {
    Left: [frame(x - 13, y + 2, 8, 16), frame(x - 13 - width, y + 10 - height / 2, width, height)],
    Top: [frame(x + 12, y - 13, 16, 8), frame(x + 20 - width / 2, y - 13 - height, width, height)],
    Right: [frame(x + 45, y + 2, 8, 16), frame(x + 53, y + 10 - height / 2, width, height)],
    Bottom: [frame(x + 12, y + 25, 16, 8), frame(x + 20 - width / 2, y + 33, width, height)],
  }[edge];
  const moves = findMoves({ view, arrow, anchor, edge, room });
  // A turn may be negative, as 90 - 270 = -180 from right to left, and is brought into 0 to 359.
  return {
    view: [view.x + moves.view.x, view.y + moves.view.y],
    arrowCentre: [arrow.x + arrow.width / 2 + moves.arrow.x, arrow.y + arrow.height / 2 + moves.arrow.y],
    turn: (moves.turn + 360) % 360,
  };
}

// For the button at 160, 300 and a view of 300 by 400, 153 is missing at the right and at the
// left, 93 below and 113 above. Below wins, and the view then moves up from 333 to 240, over the
// button.
test.each([
  ["as it is aligned", "Bottom", [100, 100, 100, 60], [70, 133], [120, 129], 0],
  [
    "back from the screen's edge, with the arrow still at the button",
    "Bottom",
    [310, 100, 200, 60],
    [160, 133],
    [330, 129],
    0,
  ],
  ["above in place of below", "Bottom", [100, 600, 100, 60], [70, 527], [120, 591], 180],
  ["below in place of above", "Top", [100, 60, 100, 130], [70, 93], [120, 89], 180],
  ["left in place of right", "Right", [300, 100, 100, 60], [187, 80], [291, 110], 180],
  ["below, where neither side is wide enough", "Right", [160, 100, 300, 60], [30, 133], [180, 129], 90],
  ["over the button, where it fits nowhere", "Right", [160, 300, 300, 400], [30, 240], [180, 329], 90],
  [
    "from its beginning, when it is larger than the screen",
    "Left",
    [310, 300, 400, 700],
    [0, 0],
    [301, 310],
    0,
  ],
] as const)("%s", (_name, edge, [x, y, width, height], view, arrowCentre, turn) => {
  expect(hang(edge, x, y, width, height)).toEqual({ view, arrowCentre, turn });
});
