/**
 * Columns and rows of views from one list: `FillV` and `FillH` stack views in a container, `FitInView` pins one view to all
 * its edges.
 */
import { MobileVylUiContainerView, MobileVylUiView } from "../../framework/ui.ts";
import type { Sides } from "./configure.ts";
import { extend } from "./extend.ts";

/** A view, or the gap between its neighbours. Whatever else stands in the list is passed over. */
export type FillItem = MobileVylUiView | number | null | undefined | false;

/** From the container's edge inwards. Null leaves that edge out of use; left out is 0. */
type Inset = number | null;
type Insets = [left?: Inset, top?: Inset, right?: Inset, bottom?: Inset];

type NewFilled = (items: readonly FillItem[], ...insets: Insets) => MobileVylUiContainerView | undefined;

declare module "../../framework/views/MobileVylUiContainerView.ts" {
  interface MobileVylUiContainerView {
    /**
     * Adds the views as a column. Between two of them lies the largest of the gaps in the list and the views' own margins. Gives
     * the container; nothing, and nothing is done, when neither `top` nor `bottom` is used.
     */
    FillV(items: readonly FillItem[], ...insets: Insets): this | undefined;
    /** As `FillV`, side by side. */
    FillH(items: readonly FillItem[], ...insets: Insets): this | undefined;
  }
  namespace MobileVylUiContainerView {
    /** A new container with the column in it. */
    let FillV: NewFilled;
    /** A new container with the views side by side in it. */
    let FillH: NewFilled;
  }
}
declare module "../../framework/views/MobileVylUiView.ts" {
  interface MobileVylUiView {
    /** Covers the container, less the insets, and is added to it. */
    FitInView(
      container: MobileVylUiContainerView | null | undefined,
      left?: number,
      top?: number,
      right?: number,
      bottom?: number,
    ): void;
  }
}

/** A way to stack: which side of a view follows the one before it, and which sides of the container are near and far. */
interface Direction {
  readonly near: 0 | 1 | 2 | 3;
  readonly far: 0 | 1 | 2 | 3;
  readonly nearToNear: AlignSide;
  readonly nearToFar: AlignSide;
  readonly farToFar: AlignSide;
}
type Side = "Left" | "Top" | "Right" | "Bottom";
type AlignSide = Extract<keyof MobileVylUiView, `Align${Side}To${Side}`>;

const right: Direction = {
  near: 0,
  far: 2,
  nearToNear: "AlignLeftToLeft",
  nearToFar: "AlignLeftToRight",
  farToFar: "AlignRightToRight",
};
const left: Direction = {
  near: 2,
  far: 0,
  nearToNear: "AlignRightToRight",
  nearToFar: "AlignRightToLeft",
  farToFar: "AlignLeftToLeft",
};
const down: Direction = {
  near: 1,
  far: 3,
  nearToNear: "AlignTopToTop",
  nearToFar: "AlignTopToBottom",
  farToFar: "AlignBottomToBottom",
};
const up: Direction = {
  near: 3,
  far: 1,
  nearToNear: "AlignBottomToBottom",
  nearToFar: "AlignBottomToTop",
  farToFar: "AlignTopToTop",
};

const noMargin: Sides = [0, 0, 0, 0];

/** The larger of the two, but 0 always leaves the margin: a negative one lets views overlap. */
const combine = (margin: number, distance: number) => (distance && distance > margin ? distance : margin);

const marginOf = (view: MobileVylUiView, side: 0 | 1 | 2 | 3) => (view.m_margin ?? noMargin)[side] ?? 0;

function stack(
  container: MobileVylUiContainerView,
  items: readonly FillItem[],
  { near, far, nearToNear, nearToFar, farToFar }: Direction,
  nearInset: number,
  farInset: Inset,
): void {
  let previous: MobileVylUiView | undefined;
  let gap = 0;
  items.forEach((item, index) => {
    if (typeof item === "number" && Number.isFinite(item)) gap = combine(item, gap);
    if (!(item instanceof MobileVylUiView)) return;
    const margin = marginOf(item, near);
    if (previous) item[nearToFar](previous, combine(margin, gap));
    else item[nearToNear](container, combine(margin, nearInset));
    previous = item;
    gap = marginOf(item, far);
    if (index === items.length - 1 && farInset !== null) {
      item[farToFar](container, combine(gap, farInset));
    }
  });
}

/** Lays the views out side by side along one axis, each as wide as the container across it, and adds them. */
function fill<Container extends MobileVylUiContainerView>(
  container: Container,
  items: readonly FillItem[],
  axis: "horizontal" | "vertical",
  [leftInset = 0, topInset = 0, rightInset = 0, bottomInset = 0]: Insets,
): Container {
  const isColumn = axis === "vertical";
  const [along, back, across] = isColumn ? [down, up, right] : [right, left, down];
  const [start, end] = isColumn ? [topInset, bottomInset] : [leftInset, rightInset];
  const [side, otherSide] = isColumn ? [leftInset, rightInset] : [topInset, bottomInset];
  for (const view of items) {
    if (!(view instanceof MobileVylUiView)) continue;
    if (side === null && otherSide === null) {
      if (isColumn) view.HorizontalAxisCenterline().Align(container.HorizontalAxisCenterline());
      else view.VerticalAxisCenterline().Align(container.VerticalAxisCenterline());
    }
    if (side !== null) view[across.nearToNear](container, combine(marginOf(view, across.near), side));
    if (otherSide !== null) view[across.farToFar](container, combine(marginOf(view, across.far), otherSide));
    container.AddView(view);
  }
  if (start !== null) stack(container, items, along, start, end);
  else stack(container, [...items].reverse(), back, end ?? 0, null);
  return container;
}

export function addFillLayout(): void {
  extend(MobileVylUiContainerView, {
    FillV(items, ...insets) {
      if (insets[1] === null && insets[3] === null) return undefined;
      return fill(this, items, "vertical", insets);
    },
    FillH(items, ...insets) {
      if (insets[0] === null && insets[2] === null) return undefined;
      return fill(this, items, "horizontal", insets);
    },
  });
  MobileVylUiContainerView.FillV = (items, ...insets) => {
    if (insets[1] === null && insets[3] === null) return undefined;
    return new MobileVylUiContainerView().FillV(items, ...insets);
  };
  MobileVylUiContainerView.FillH = (items, ...insets) => {
    if (insets[0] === null && insets[2] === null) return undefined;
    return new MobileVylUiContainerView().FillH(items, ...insets);
  };
  extend(MobileVylUiView, {
    FitInView(container, leftInset = 0, topInset = 0, rightInset = 0, bottomInset = 0) {
      if (!container) return;
      this.AlignLeftToLeft(container, leftInset);
      this.AlignTopToTop(container, topInset);
      this.AlignRightToRight(container, rightInset);
      this.AlignBottomToBottom(container, bottomInset);
      container.AddView(this);
    },
  });
}
