/** What one edge of a span follows, and how far away it stays. Without a dependency it follows the parent's like edge. */
import { join, leave, type Member } from "./members.ts";
import type { Span } from "./Span.ts";

/** Both axes work alike: near is left or top, far is right or bottom. */
export type Edge = "near" | "far";

interface Rule {
  dependency: Span | null;
  /** The edge of the dependency. */
  edge: Edge;
  inset: number;
  percent: boolean;
  insetGiven: boolean;
}

export class EdgeRule implements Rule, Member {
  readonly span: Span;
  dependency: Span | null = null;
  edge: Edge = "near";
  inset = 0;
  percent = false;
  insetGiven = false;
  /** The place among the dependency's followers. */
  index = 0;

  constructor(span: Span) {
    this.span = span;
  }

  follow(dependency: Span | null, edge: Edge): void {
    if (this.dependency) leave(this.dependency.followers, this);
    this.dependency = dependency;
    this.edge = edge;
    if (dependency) join(dependency.followers, this);
  }

  /** Takes over what a rule of the other span said. If that followed this span, this one follows the other now. */
  takeOver({ dependency, edge, inset, percent, insetGiven }: Rule, other: Span): void {
    this.follow(dependency === this.span ? other : dependency, edge);
    this.inset = inset;
    this.percent = percent;
    this.insetGiven = insetGiven;
  }
}
