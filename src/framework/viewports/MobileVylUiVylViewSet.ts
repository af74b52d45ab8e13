/** Several viewports side by side. The user turns each on and off in a list; the host says in which one he works. */
import { MobileVylUiContainerView } from "../views/MobileVylUiContainerView.ts";
import { MobileVylUiVylView } from "./MobileVylUiVylView.ts";
import { ViewportSelection } from "./ViewportSelection.ts";
import { findViewportGrid, placeInGrid, type ViewportGrid } from "./viewportGrid.ts";

export class MobileVylUiVylViewSet extends MobileVylUiContainerView {
  /** By view index. */
  declare m_viewports: Map<number, MobileVylUiVylView>;
  /** New viewports come here, and its size decides on the grid. */
  declare m_viewportsContainer: MobileVylUiContainerView;
  declare m_selectedViewportIndex: number | null;
  /** In which the viewports stand. */
  declare m_viewportsAlignment: ViewportGrid | null;
  declare readonly m_selection: ViewportSelection;
  /** Ends the following of the container's size. */
  declare m_endFollowing: (() => void) | null;

  constructor() {
    super();
    this.m_selection = new ViewportSelection(this);
    this.SetViewportsContainer(this);
    this._ListenToMessages("MobileVyl.Message.SelectedViewportChanged", (message) =>
      this._OnSelectedViewportChanged(message.GetData()?.current),
    );
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_viewports = new Map();
    this.m_selectedViewportIndex = null;
    this.m_viewportsAlignment = null;
    this.m_endFollowing = null;
  }

  /** Viewports that are there already stay where they are. */
  SetViewportsContainer(container: MobileVylUiContainerView): void {
    this.m_endFollowing?.();
    this.m_viewportsContainer = container;
    this.m_endFollowing = this._ListenTo(container, "ELC", () => this._OnViewportContainerLayoutChanged());
  }
  GetViewportsContainer(): MobileVylUiContainerView {
    return this.m_viewportsContainer;
  }

  HasViewport(viewIndex: number): boolean {
    return this.m_viewports.has(viewIndex);
  }
  /** Made when it is first asked for. Listeners to "viewport_created" hear of it before it shows. */
  GetViewport(viewIndex: number): MobileVylUiVylView {
    const existing = this.m_viewports.get(viewIndex);
    if (existing) return existing;
    const viewport = new MobileVylUiVylView(viewIndex);
    viewport._UntilEnd(() => this.OnViewportDestroyed(viewIndex));
    viewport.SetPlatformTargetId(`MobileVylUiVylView_${viewIndex}`);
    this.m_viewports.set(viewIndex, viewport);
    this.BroadcastMessage("viewport_created", [viewIndex, viewport]);
    this.m_viewportsContainer.AddView(viewport);
    this.m_selection.Update();
    this._LayoutViewports();
    return viewport;
  }
  RemoveViewport(viewIndex: number): void {
    const viewport = this.m_viewports.get(viewIndex);
    if (!viewport) return;
    viewport._RemoveFromParent();
    this._LayoutViewports();
  }
  OnViewportDestroyed(viewIndex: number): void {
    this.m_viewports.delete(viewIndex);
    if (!this.__destroyed) this.m_selection.Update();
  }

  _OnSelectedViewportChanged(viewIndex: number | undefined): void {
    this.m_selectedViewportIndex = viewIndex ?? null;
  }
  /** Null before the host has named one, undefined when it names one that isn't there. */
  GetSelectedViewport(): MobileVylUiVylView | null | undefined {
    return this.m_selectedViewportIndex === null ? null : this.m_viewports.get(this.m_selectedViewportIndex);
  }

  // The grid.

  _ComputeViewportsAlignment(): ViewportGrid {
    const { m_viewportsContainer: container } = this;
    return findViewportGrid(container.GetWidth(), container.GetHeight(), this.m_viewports.size);
  }
  /** The viewports follow the container by themselves, as long as the grid stays. */
  _OnViewportContainerLayoutChanged(): void {
    const grid = this._ComputeViewportsAlignment();
    const last = this.m_viewportsAlignment;
    if (last?.rows !== grid.rows || last.cols !== grid.cols) this._LayoutViewports(grid);
  }
  _LayoutViewports(grid = this._ComputeViewportsAlignment()): void {
    this.m_viewportsAlignment = grid;
    const container = this.m_viewportsContainer;
    const viewports = [...this.m_viewports].sort(([a], [b]) => a - b).map(([, viewport]) => viewport);
    const width = 100 / grid.cols;
    const height = 100 / grid.rows;
    for (const [i, { col, row, cols, rows }] of placeInGrid(grid, viewports.length).entries()) {
      const viewport = viewports[i];
      viewport.LeftTopCorner().Align(container.LeftTopCorner(), width * col, true, height * row, true);
      const right = 100 - width * (col + cols);
      const bottom = 100 - height * (row + rows);
      viewport.RightBottomCorner().Align(container.RightBottomCorner(), right, true, bottom, true);
      viewport.SendToBack();
    }
  }
}
