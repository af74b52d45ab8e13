/**
 * Shows any view over the screen and takes it away again: centred, near a corner, or beside what it belongs to, with an arrow
 * that points there.
 */
import { attempt } from "../../framework/bridge/log.ts";
import { type MobileVylUiContainerView, MobileVylUiView } from "../../framework/ui.ts";
import { CreateResourceIconView } from "../icons.ts";
import { extend } from "../views/extend.ts";
import { setCoverColor } from "./Cover.ts";
import { holdBeside, whenLeft } from "./hanging.ts";
import { joinOverlays, screenContainer as screen } from "./overlays.ts";
import type { Edge, Point } from "./place.ts";

/** Where a view goes that is shown for another one. At a corner it hangs to that side of its arrow. */
const positions = {
  Left: 0,
  Top: 1,
  Right: 2,
  Bottom: 3,
  TopLeft: 4,
  TopRight: 5,
  BottomLeft: 6,
  BottomRight: 7,
} as const;
export type PresentForContextPosition = (typeof positions)[keyof typeof positions];

const alignments = { Top: 0, Bottom: 1, Center: 2 } as const;

type Container = MobileVylUiContainerView | null;

declare module "../../framework/views/MobileVylUiView.ts" {
  interface MobileVylUiView {
    /** Covers the container under a modal view, and takes its touches. */
    m_modalPresentationBackingView?: MobileVylUiView | null;
    m_contextArrow?: MobileVylUiView | null;
    /** Takes away what came with the view. */
    m_endPresentation?: () => void;
    m_stopHanging?: (() => void) | null;
    /** People can use the rest of the page while this is covered, and leave it with the back key. */
    IsPartOfPage?(): boolean;
    // The host asks those that come to the front.

    /** It covers its parent, and keeps people from all that lies beneath. */
    IsModalView?(): boolean;
    /** Screen readers read what shows in it at once. */
    TellsNews?(): boolean;

    // Without a container, views come over the whole screen. Only modal ones can be dismissed by a touch outside.

    /** Without an inset it is centred from top to bottom as well. */
    PresentCentered(
      container?: Container,
      topInset?: number | null,
      modal?: boolean | null,
      backingColor?: number | null,
      dismissWhenTouchedOutside?: boolean | null,
      hideModalBackingView?: boolean | null,
    ): void;
    /** At the container's top left corner, but never cut off by it. Modal unless told otherwise. */
    PresentCascaded(
      container?: Container,
      cascadeInset?: number | null,
      modal?: boolean | null,
      backingColor?: number | null,
      dismissWhenTouchedOutside?: boolean | null,
      hideModalBackingView?: boolean | null,
    ): void;
    // Where there is no room on that side, they turn to another one. All of the view stays on the screen, also when it grows.

    /** Beside another view, with which it goes. A modal one goes at the next touch outside. */
    PresentForContext(
      contextView: MobileVylUiView,
      position: PresentForContextPosition,
      offset?: number,
      arrowColor?: number,
      modal?: boolean,
    ): void;
    /** The same for a point of the screen, which has no corners. */
    PresentForContextAtXY(
      x: number,
      y: number,
      position: PresentForContextPosition,
      arrowColor?: number,
      modal?: boolean,
    ): void;
    /** Beside a point, where there is most room in the area. `height` and `width` are the view's own. */
    PresentForMapContext(
      x: number,
      y: number,
      left: number,
      right: number,
      top: number,
      bottom: number,
      height: number,
      width: number,
      arrowColor?: number,
    ): void;
    /** As `PresentForContext`, but the caller places the view, usually at its arrow. */
    PresentForContextUncentered(
      contextView: MobileVylUiView,
      position: PresentForContextPosition,
      offset?: number,
      arrowColor?: number,
      modal?: boolean,
    ): void;

    /** Ends the view, with all that came with it. */
    Dismiss(): void;
    // Hooks, called first and last.
    WillDismiss(view: MobileVylUiView): void;
    DidDismiss(view: MobileVylUiView): void;
    /**
     * Hook: what the back key does while the view has it, as modal ones do. In most dialogs, what "Cancel" does. Without it, the key
     * dismisses what a touch outside does.
     */
    OnBackKey?(): unknown;
    /** Hook: the view that this one stands beside has ended. It is dismissed, unless its owner can do without that one. */
    OnContextEnded(): void;

    ShowModalBackingView(): void;
    HideModalBackingView(): void;

    /** Ends an earlier presentation, and covers the container for a modal one. Gives it, unless either view is gone. */
    _PrepareForPresentation(
      container: Container,
      modal?: boolean | null,
      backingColor?: number | null,
      dismissWhenTouchedOutside?: boolean | null,
      hideModalBackingView?: boolean | null,
    ): Container;
  }
  namespace MobileVylUiView {
    let PresentForContextPosition: typeof positions;
    let _PresentForContextAlignment: typeof alignments;
  }
}

const defaultBackingColor = 0x00000064;
const transparent = 0x00000000;
const defaultCascadeInset = 40;
/** How far a view at a corner reaches beyond its arrow. */
const cornerOverlap = 10;

interface Place {
  /** The edge of the context at which the view lies. */
  readonly edge: Edge;
  /** The edge of the arrow that a view at a corner keeps to. */
  readonly keepsTo?: "Left" | "Right";
}
const places: Record<PresentForContextPosition, Place> = {
  [positions.Left]: { edge: "Left" },
  [positions.Top]: { edge: "Top" },
  [positions.Right]: { edge: "Right" },
  [positions.Bottom]: { edge: "Bottom" },
  [positions.TopLeft]: { edge: "Top", keepsTo: "Right" },
  [positions.TopRight]: { edge: "Top", keepsTo: "Left" },
  [positions.BottomLeft]: { edge: "Bottom", keepsTo: "Right" },
  [positions.BottomRight]: { edge: "Bottom", keepsTo: "Left" },
};

/** The arrow of a view at an edge of its context, and which edge of the two touches the other. */
interface Arrow {
  readonly image: string;
  readonly width: number;
  readonly height: number;
  readonly tip: Edge;
}
const upright = { width: 8, height: 16 };
const flat = { width: 16, height: 8 };
const arrows: Record<Edge, Arrow> = {
  Left: { image: "context_menu_right_arrow.png", ...upright, tip: "Right" },
  Top: { image: "context_menu_down_arrow.png", ...flat, tip: "Bottom" },
  Right: { image: "context_menu_left_arrow.png", ...upright, tip: "Left" },
  Bottom: { image: "context_menu_up_arrow.png", ...flat, tip: "Top" },
};

function createArrow(view: MobileVylUiView, edge: Edge, color?: number): MobileVylUiView {
  const { image, width, height } = arrows[edge];
  const arrow = CreateResourceIconView(image, color, width, height);
  view.m_contextArrow = arrow;
  return arrow;
}
function createArrowAtView(
  view: MobileVylUiView,
  context: MobileVylUiView,
  edge: Edge,
  offset?: number,
  color?: number,
) {
  const arrow = createArrow(view, edge, color);
  arrow[`${arrows[edge].tip}EdgeMidpoint`]().Align(
    context[`${edge}EdgeMidpoint`](),
    offset,
    false,
    offset,
    false,
  );
  return arrow;
}
function createArrowAtPoint(
  view: MobileVylUiView,
  container: MobileVylUiContainerView,
  { x, y }: Point,
  edge: Edge,
  color?: number,
): MobileVylUiView {
  const { width, height, tip } = arrows[edge];
  const tipX = { Left: 0, Right: width, Top: width / 2, Bottom: width / 2 }[tip];
  const tipY = { Top: 0, Bottom: height, Left: height / 2, Right: height / 2 }[tip];
  const arrow = createArrow(view, edge, color);
  arrow.LeftTopCorner().Align(container.LeftTopCorner(), x - tipX, false, y - tipY);
  return arrow;
}

/** Until the presentation ends, the view stays beside what it was presented for, and goes with it. */
function hang(view: MobileVylUiView, anchor: MobileVylUiView | Point, edge: Edge): void {
  const { stop } = holdBeside(view, { anchor, edge, arrow: view.m_contextArrow ?? undefined });
  const leave = (hasEnded: boolean) => (hasEnded ? view.OnContextEnded() : view.Dismiss());
  const forget = "m_isView" in anchor ? whenLeft(anchor, leave) : null;
  view.m_stopHanging = () => {
    stop();
    forget?.();
  };
}

/** On the arrow's far side. */
function centreAtArrow(view: MobileVylUiView, arrow: MobileVylUiView, edge: Edge): void {
  view[`${arrows[edge].tip}EdgeMidpoint`]().Align(arrow[`${edge}EdgeMidpoint`]());
}

function showInFront(
  view: MobileVylUiView,
  container: MobileVylUiContainerView,
  arrow?: MobileVylUiView,
): void {
  if (arrow) container.AddView(arrow);
  container.AddView(view);
  view.BringToFront();
}

const remove = (view: MobileVylUiView | null | undefined): void => view?._RemoveFromParent();

export function addPresentation(): void {
  MobileVylUiView.PresentForContextPosition = positions;
  MobileVylUiView._PresentForContextAlignment = alignments;
  extend(MobileVylUiView, {
    _PrepareForPresentation(container, modal, backingColor, dismissWhenTouchedOutside, hideModalBackingView) {
      this.m_endPresentation?.();
      if (!container || this.__destroyed) return null;
      // An answer may come when its screen has gone. What is added there goes as well.
      if (container.__destroyed) {
        container.AddView(this);
        return null;
      }
      const backing = modal ? new MobileVylUiView() : null;
      const leaveOverlays = joinOverlays({
        views: backing ? [this, backing] : [this],
        end: () => this.Dismiss(),
        ...(backing &&
          !container.IsPartOfPage?.() && {
            onBack: () => {
              if (this.OnBackKey) this.OnBackKey();
              else if (dismissWhenTouchedOutside) this.Dismiss();
            },
          }),
      });
      this.m_endPresentation = this._UntilEnd(() => {
        leaveOverlays();
        this.m_stopHanging?.();
        this.m_stopHanging = null;
        remove(this.m_modalPresentationBackingView);
        this.m_modalPresentationBackingView = null;
        remove(this.m_contextArrow);
        this.m_contextArrow = null;
      });
      if (!backing) return container;
      this.m_modalPresentationBackingView = backing;
      setCoverColor(backing, backingColor ?? defaultBackingColor);
      if (hideModalBackingView) backing.Hide();
      backing.IsModalView = () => true;
      backing.FitInView(container);
      backing.BringToFront();
      if (dismissWhenTouchedOutside) {
        backing.SetForceEnablePointerEvents();
        backing.OnPointerDown = () => this.Dismiss();
      }
      return container;
    },

    PresentCentered(container, topInset, ...modality) {
      const place = this._PrepareForPresentation(container ?? screen(), ...modality);
      if (!place) return;
      this.HorizontalAxisCenterline().Align(place.HorizontalAxisCenterline());
      if (topInset == null) this.VerticalAxisCenterline().Align(place.VerticalAxisCenterline());
      else this.AlignTopToTop(place, topInset);
      showInFront(this, place);
    },
    PresentCascaded(container, cascadeInset, modal, ...backing) {
      const place = this._PrepareForPresentation(container ?? screen(), modal ?? true, ...backing);
      if (!place) return;
      const inset = cascadeInset ?? defaultCascadeInset;
      this.AlignTopToTop(place, inset);
      this.AlignLeftToLeft(place, inset);
      showInFront(this, screen() ?? place);
    },

    PresentForContext(contextView, position, offset, arrowColor, modal) {
      const container = this._PrepareForPresentation(screen(), modal, transparent, true);
      if (!container) return;
      const { edge, keepsTo } = places[position] ?? places[positions.Bottom];
      const arrow = createArrowAtView(this, contextView, edge, offset, arrowColor);
      if (keepsTo) {
        if (edge === "Top") this.AlignBottomToTop(arrow);
        else this.AlignTopToBottom(arrow);
        this[`Align${keepsTo}To${keepsTo}`](arrow, -cornerOverlap);
      } else centreAtArrow(this, arrow, edge);
      showInFront(this, container, arrow);
      hang(this, contextView, edge);
    },
    PresentForContextAtXY(x, y, position, arrowColor, modal) {
      const { edge, keepsTo } = places[position];
      if (keepsTo) {
        throw new Error("Corner positions not supported in MobileVylUiView.PresentForContextAtXY");
      }
      const container = this._PrepareForPresentation(screen(), modal, transparent, true);
      if (!container) return;
      const arrow = createArrowAtPoint(this, container, { x, y }, edge, arrowColor);
      centreAtArrow(this, arrow, edge);
      showInFront(this, container, arrow);
      hang(this, { x, y }, edge);
    },
    PresentForMapContext(x, y, left, right, top, bottom, height, width, arrowColor) {
      const container = this._PrepareForPresentation(screen(), true, transparent, true);
      if (!container) return;
      const edge = chooseSide(x, left, right, width);
      const arrow = createArrowAtPoint(this, container, { x, y }, edge, arrowColor);
      const alignment = chooseAlignment(y, top, bottom, height);
      if (alignment === "Center") centreAtArrow(this, arrow, edge);
      else {
        const facing = edge === "Left" ? "Right" : "Left";
        this[`${facing}${alignment}Corner`]().Align(arrow[`${edge}${alignment}Corner`]());
      }
      showInFront(this, container, arrow);
      hang(this, { x, y }, edge);
    },
    PresentForContextUncentered(contextView, position, offset, arrowColor, modal) {
      const container = this._PrepareForPresentation(screen(), modal, transparent, true);
      if (!container) return;
      const { edge } = places[position] ?? places[positions.Bottom];
      showInFront(this, container, createArrowAtView(this, contextView, edge, offset, arrowColor));
      hang(this, contextView, edge);
    },

    Dismiss() {
      // What covers the screen goes whatever the hooks do.
      attempt("a view's WillDismiss", () => this.WillDismiss(this));
      remove(this);
      this.m_endPresentation?.();
      attempt("a view's DidDismiss", () => this.DidDismiss(this));
    },
    WillDismiss() {},
    DidDismiss() {},
    OnContextEnded() {
      this.Dismiss();
    },

    ShowModalBackingView() {
      this.m_modalPresentationBackingView?.Show();
    },
    HideModalBackingView() {
      this.m_modalPresentationBackingView?.Hide();
    },
  });
}

/** Where the view fits, else where there is more room. */
function chooseSide(x: number, left: number, right: number, width: number): "Left" | "Right" {
  if (width + left > x) return "Right";
  if (x + width > right) return "Left";
  return x > (left + right) / 2 ? "Left" : "Right";
}

/** Level with the arrow's top and hanging down when it fits so, else in the middle, else rising from the arrow's bottom. */
function chooseAlignment(y: number, top: number, bottom: number, height: number): keyof typeof alignments {
  const endsAbove = y + height / 2 < bottom;
  if (y + height < bottom) return "Top";
  if (endsAbove && y - height / 2 > top) return "Center";
  if (y - height > top) return "Bottom";
  return endsAbove ? "Center" : "Bottom";
}
