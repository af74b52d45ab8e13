/** The edges of a screen at which drawers stand, and how views are placed along one. */
import type { MobileVylUiView } from "../../framework/ui.ts";

/** A drawer moves across its edge, with its inner side ahead. Its tabs lie along the edge, from start to end. */
export const edges = {
  bottom: { start: "Left", end: "Right", inner: "Top", outer: "Bottom", length: "Width", breadth: "Height" },
  right: { start: "Top", end: "Bottom", inner: "Left", outer: "Right", length: "Height", breadth: "Width" },
  top: { start: "Left", end: "Right", inner: "Bottom", outer: "Top", length: "Width", breadth: "Height" },
} as const;
export type Edge = (typeof edges)[keyof typeof edges];
type Side = "start" | "end" | "inner" | "outer";

/** `join(edge, a, "start", b, "end")`: a begins where b ends. */
export function join(
  edge: Edge,
  view: MobileVylUiView,
  side: Side,
  other: MobileVylUiView,
  otherSide: Side,
  inset = 0,
): void {
  const align = `Align${edge[side]}To${edge[otherSide]}` as "AlignLeftToLeft";
  view[align](other, inset);
}
