/**
 * One number of a frame. Position and size are solved apart: of views that follow each other's different edges, neither
 * needs all of the other.
 */
import type { Span } from "./Span.ts";

export class Part {
  readonly span: Span;
  readonly kind: "start" | "length";
  value: number;
  /** Open parts are yet to be solved; those under way wait for others. */
  state: "solved" | "open" | "underWay" = "solved";

  constructor(span: Span, kind: "start" | "length", value: number) {
    this.span = span;
    this.kind = kind;
    this.value = value;
  }
}
