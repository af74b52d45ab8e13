/**
 * What all drawers at a screen's edge do alike: how far they show, where panes and the lines of the tab strip stand, in which order
 * panes come. How one opens, follows the finger and looks, the derived class says. A drawer is open as far as its inset says: no flag
 * is kept.
 */
import { attempt, LOGW } from "../../framework/bridge/log.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiContext,
  MobileVylUiImageView,
  MobileVylUiResourcePath,
  type MobileVylUiView,
} from "../../framework/ui.ts";
import { noteSliding } from "../../framework/views/hastyPresses.ts";
import { MobileVylUiPages, type PageItem } from "../widgets/MobileVylUiPages.ts";
import { type Edge, edges, join } from "./edges.ts";

/** What a pane may offer beside its `m_drawerIcon` and `m_drawerPriority`. */
export interface DrawerPane extends PageItem {
  GetDrawerIconPath?(): string;
}

/** Of its tab. */
export function getDrawerIcon(pane: DrawerPane): string | undefined {
  let icon = pane.m_drawerIcon;
  attempt("a pane's GetDrawerIconPath", () => {
    icon ||= pane.GetDrawerIconPath?.();
  });
  return icon;
}

export const getScreen = () => MobileVylUiContext.GetContext().GetDefaultViewContext().GetContainerView();

export function createStripImage(name: string, width: number, height: number): MobileVylUiImageView {
  const image = new MobileVylUiImageView();
  image.SetPath(new MobileVylUiResourcePath(name));
  image.SetDimensions(width, height);
  return image;
}

export abstract class EdgeDrawerBase extends MobileVylUiPages {
  declare m_items: DrawerPane[];
  /** The derived class's number for its edge. */
  declare m_position: number;
  /** Sizes are the whole drawer's, with the strip that `m_minReveal` leaves in sight. */
  declare m_minSize: number;
  declare m_maxSize: number;
  declare m_minReveal: number;
  /** Whether it can be dragged beyond its minimum size. */
  declare m_drawerStretching: boolean;
  declare m_disableSelectorPane: boolean;
  declare m_autoCloseAndHideOnEmpty: boolean;
  /** At whose edge it stands. */
  declare protected _container: MobileVylUiContainerView | null;

  /** Where the pointer was on the screen at the last step of a drag, and which one it is. */
  declare m_px: number;
  declare m_py: number;
  declare m_pid: number | null;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_position = 0;
    this.m_minSize = 300;
    this.m_maxSize = 600;
    this.m_minReveal = 48;
    this.m_drawerStretching = true;
    this.m_disableSelectorPane = false;
    this.m_autoCloseAndHideOnEmpty = true;
    this._container = null;
    this.m_px = 0;
    this.m_py = 0;
    this.m_pid = null;
  }

  abstract _GetEdge(): Edge;
  /** Beside which the panes stand. Null while the drawer stands at no edge. */
  protected abstract _GetPanesNeighbour(): MobileVylUiView | null;
  /** The panes have changed. */
  protected abstract _RebuildTabs(): void;
  abstract SelectDrawerItem(item?: MobileVylUiView | null): void;

  DisableSelectorPane(): void {
    this.m_disableSelectorPane = true;
  }
  EnableDrawerStetching(): void {
    this.m_drawerStretching = true;
  }
  DisableDrawerStetching(): void {
    this.m_drawerStretching = false;
  }

  // Place and size.

  protected _FollowContainer(container: MobileVylUiContainerView): void {
    this._container = container;
    const edge = this._GetEdge();
    if (edge === edges.top) {
      this.BottomEdgeMidpoint().Align(container.TopEdgeMidpoint());
    } else {
      join(edge, this, "start", container, "start");
      join(edge, this, "end", container, "end");
      join(edge, this, "inner", container, "outer", -this.m_minReveal);
    }
  }
  /** How far the inner side lies from the container's edge: the more negative, the more shows. */
  _GetDrawerInset(): number {
    return this[`Get${this._GetEdge().inner}Inset`]();
  }
  _SetDrawerInset(inset: number): void {
    if (inset !== this._GetDrawerInset()) noteSliding();
    this[`Set${this._GetEdge().inner}Inset`](inset);
  }
  _GetDrawerSize(): number {
    return this[`Get${this._GetEdge().breadth}`]();
  }
  _SetDrawerSize(size: number): void {
    this[`Set${this._GetEdge().breadth}`](size);
  }
  _IsDrawerClosed(): boolean {
    return this._GetDrawerInset() >= -this.m_minReveal;
  }
  /** The container may be smaller than the drawer was asked to be. */
  protected _GetMinSize(): number {
    const room = this._container?.[`Get${this._GetEdge().breadth}`]() ?? 0;
    // Not known before the first layout.
    return room > 0 ? Math.min(this.m_minSize, room) : this.m_minSize;
  }
  protected _Reveal(depth: number): void {
    this._SetDrawerSize(Math.max(depth, this._GetMinSize()));
    this._SetDrawerInset(-depth);
  }
  protected _RevealMinimum(): void {
    const minSize = this._GetMinSize();
    if (this._GetDrawerInset() > -minSize) this._Reveal(minSize);
  }
  /** Sizes without the tabs. What shows less than the minimum opens that far. */
  SetMinMaxSizes(minViewSize?: number | null, maxViewSize?: number | null): this {
    if (minViewSize) this.m_minSize = minViewSize + this.m_minReveal;
    if (maxViewSize) this.m_maxSize = maxViewSize + this.m_minReveal;
    this._RevealMinimum();
    return this;
  }

  /** The touched view moves with the drawer, so pointers are followed on the screen. */
  protected _RememberPointer(x: number, y: number): void {
    this.m_px = x + this.GetLeftPosition();
    this.m_py = y + this.GetTopPosition();
  }

  // The strip of tabs has a line along its inner side, and one from each of its ends to that of the drawer.

  protected _CreateLines(
    startCap: MobileVylUiView,
    tabs: MobileVylUiView,
    endCap: MobileVylUiView,
    color: number,
  ): MobileVylUiContainerView[] {
    const edge = this._GetEdge();
    const [start, middle, end] = [startCap, tabs, endCap].map((neighbour) => {
      const line = new MobileVylUiContainerView();
      line[`Set${edge.breadth}`](1);
      line.SetBackgroundColor(color);
      line.SetDisablePointerEvents();
      if (neighbour === tabs) join(edge, line, "inner", tabs, "inner", -1);
      else join(edge, line, "outer", neighbour, "outer");
      return line;
    });
    join(edge, start, "start", this, "start");
    join(edge, start, "end", startCap, "start");
    join(edge, middle, "start", tabs, "start");
    join(edge, middle, "end", tabs, "end");
    join(edge, end, "start", endCap, "end");
    join(edge, end, "end", this, "end");
    return [start, middle, end];
  }

  // Panes.

  /** Places it behind those of no greater `m_drawerPriority`; without one it comes last. */
  AddDrawerItem(view: DrawerPane, autoSelect = true): this {
    const neighbour = this._GetPanesNeighbour();
    if (!neighbour) {
      LOGW("A drawer that stands at no edge takes no panes");
      return this;
    }
    const edge = this._GetEdge();
    join(edge, view, "start", this, "start");
    join(edge, view, "end", this, "end");
    join(edge, view, "outer", this, "outer");
    join(edge, view, "inner", neighbour, "outer");
    const priority = view.m_drawerPriority;
    const next =
      priority == null
        ? -1
        : this.m_items.findIndex(
            ({ m_drawerPriority }) => m_drawerPriority == null || m_drawerPriority > priority,
          );
    this.InsertItemAtIndex(view, next < 0 ? this.m_items.length : next);
    this._RebuildTabs();
    if (autoSelect) this.SelectDrawerItem(view);
    return this;
  }
  /** The index is the pane's priority from now on. */
  InsertDrawerItemAtIndex(view: DrawerPane, index: number, autoSelect?: boolean): this {
    view.m_drawerPriority = index;
    return this.AddDrawerItem(view, autoSelect);
  }
}
