/**
 * A tree as one list, whose rows are indented by their depth. Its nodes are the owner's (`SetTreeData`, then `Refresh`) or the
 * host's (`QueryRootNodes`), which is asked again for a node's children each time the node is opened. A node's id is its row.
 */
import { inTime, patience } from "../../../framework/bridge/inTime.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import { MobileVylUiContainerView, MobileVylUiListView, MobileVylUiView } from "../../../framework/ui.ts";
import { Cover } from "../../dialogs/Cover.ts";
import { LoadingView } from "../../dialogs/LoadingView.ts";
import { recordsOf } from "../../recordsOf.ts";
import { ColorScheme } from "../../schemes/ColorScheme.ts";
import { MobileVylUiSpinnerView } from "../MobileVylUiSpinnerView.ts";
import { hideUnavailable, showUnavailable } from "../UnavailableView.ts";
import { NodeView } from "./NodeView.ts";
import { type HostNode, levelOf, type TreeNode } from "./TreeNode.ts";

type Reply = { data?: HostNode[] } | null | undefined;

const rowHeight = 44;
const spinnerSize = 48;
const coverDelay = 50;
const white = 0xffffffff;

export class OstrelUiTreeView extends MobileVylUiContainerView {
  static NodeView = NodeView;

  declare m_tree: MobileVylUiListView;
  declare m_shouldDisplayChildNodeCount: boolean;
  /** The nodes that show, from top to bottom. */
  declare m_treeData: TreeNode[];
  declare m_selectedNodesIds: number[];
  /** Over the list, while the roots are asked for. */
  declare loading: MobileVylUiContainerView;
  declare blockViewContainer: Cover;
  declare private m_spinner: MobileVylUiSpinnerView;
  declare private m_loadingCard: LoadingView;
  declare private m_cancelCover: (() => void) | null;
  declare private m_isBlocked: boolean;

  constructor() {
    super();
    this.SetBackgroundColor(ColorScheme.Dark.ToolbarBackgroundColor);
    const list = new MobileVylUiListView();
    this.m_tree = list;
    list.SetRowHeight(rowHeight);
    list.CreateItemView = () => this._CreateNodeView();
    list.ConfigureItemView = (view, position, section) =>
      this._ConfigureNodeView(view as NodeView, position, section);
    // The nodes know themselves.
    list.IsItemSelected = (position) => Boolean(this.GetNode(position)?.isSelected);
    list.FitInView(this);
    this.SetupLoading();
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_shouldDisplayChildNodeCount = false;
    this.m_treeData = [];
    this.m_selectedNodesIds = [];
    this.m_cancelCover = null;
    this.m_isBlocked = false;
  }

  // Hooks.

  /** Before a row is set up: may change the node's `isSelected`. */
  ShouldNodeBeSelected(_view: NodeView, _node: TreeNode): void {}
  /** The user has changed the selection. */
  OnNodeSelected(_selectedNodesIds: number[]): void {}
  /** The order among siblings. */
  SortNodes(_a: TreeNode, _b: TreeNode): number {
    return 0;
  }

  // Rows.

  _CreateNodeView(): NodeView {
    return new NodeView(this.m_shouldDisplayChildNodeCount, this);
  }
  _ConfigureNodeView(view: NodeView, position: number, _section?: number): void {
    const node = this.GetNode(position);
    if (!node) return;
    this.ShouldNodeBeSelected(view, node);
    if (node.isSelected) this._AddSelectedId(position);
    view.ConfigureNode(node, position);
  }
  /** For rows that are made from now on. */
  SetShouldDisplayChildNodeCount(shows: boolean): void {
    this.m_shouldDisplayChildNodeCount = shows;
  }
  ShouldDisplayChildNodeCount(): boolean {
    return this.m_shouldDisplayChildNodeCount;
  }

  // Nodes.

  /** Shows with the next `Refresh`. */
  SetTreeData(nodes: TreeNode[]): void {
    this.m_treeData = nodes;
    this.m_selectedNodesIds = [];
  }
  GetNode(nodeId: number): TreeNode {
    return this.m_treeData[nodeId];
  }
  GetAllNodes(): TreeNode[] {
    return this.m_treeData;
  }
  Refresh(): void {
    this.m_tree.SetItemCount(this.m_treeData.length, 0);
    this.SetLoading(false);
  }
  Update(): void {
    this.m_tree.Update();
    this.SetLoading(false);
  }
  SetTreeViewFocus(): void {
    MobileVylUiView.SetFocusedView(this.m_tree);
  }

  AddChildNode(node: TreeNode, index: number): void {
    node.childNodes ??= [];
    this._Splice(index, 0, node);
  }
  /** The rows beneath move, and the ids of the selected ones with them. */
  private _Splice(index: number, removed: number, ...added: TreeNode[]): void {
    this.m_treeData.splice(index, removed, ...added);
    this.m_selectedNodesIds = this.m_selectedNodesIds
      .filter((id) => id < index || id >= index + removed)
      .map((id) => (id < index ? id : id + added.length - removed));
  }
  CollapseAllNodes(): void {
    for (let row = this.m_treeData.length - 1; row >= 0; row--) {
      const node = this.m_treeData[row];
      node.expanded = false;
      if (levelOf(node) !== 1) this._Splice(row, 1);
    }
    this.Refresh();
  }
  _HideDescendants(node: TreeNode, row: number): void {
    if (!node.expanded) return;
    let end = row + 1;
    for (; end < this.m_treeData.length && levelOf(this.m_treeData[end]) > levelOf(node); end++) {
      this.m_treeData[end].expanded = false;
    }
    this._Splice(row + 1, end - row - 1);
    node.expanded = false;
  }
  /** Children of a selected node are selected with it. */
  _ShowChildren(parent: TreeNode): void {
    const row = this.m_treeData.indexOf(parent);
    parent.isLoading = false;
    // It may have gone while the host was asked.
    if (row < 0 || parent.expanded) return;
    for (const [index, child] of parent.childNodes.entries()) {
      const id = row + 1 + index;
      this.AddChildNode(child, id);
      if (parent.isSelected) child.isSelected = true;
      if (child.isSelected) this._AddSelectedId(id);
    }
    parent.expanded = true;
    this.Refresh();
  }

  // The host's nodes.

  QueryRootNodes(query: { rootNodeQuery: string }): void {
    this.SetLoading(true);
    this._TakeLatest(
      "roots",
      MobileVyl.Project.RequestApplicationQuery(query.rootNodeQuery, {}),
      (reply) => this.OnRootNodesReceived(reply),
      () => {
        this.SetLoading(false);
        showUnavailable(this.m_tree, () => this.QueryRootNodes(query), { color: white });
      },
      { patience: patience.answer },
    );
  }
  OnRootNodesReceived(reply: Reply): void {
    this.SetTreeData(this._CreateNodes(reply, 1).map((node) => ({ ...node, isSelected: false })));
    this.Refresh();
  }
  /** Whoever replaces it hands the reply to the row's `OnChildNodeDataReceived`, with this tree as its `this`. */
  QueryChildNodes(view: NodeView): void {
    const node = view.nodeData;
    if (!node) return;
    const stop = () => {
      node.isLoading = false;
      if (!this.__destroyed) this.Refresh();
    };
    const answer = MobileVyl.Project.RequestApplicationQuery(node.queryMessage ?? "", { data: node });
    answer.Then((reply) => view.OnChildNodeDataReceived.call(this, node, reply)).Catch(stop);
    // People can go on then; children that come later show all the same.
    inTime(answer, patience.answer).Then(null, stop);
  }
  _TakeChildren(parent: TreeNode, reply: Reply): void {
    if (this.__destroyed) return;
    parent.childNodes = this._CreateNodes(reply, levelOf(parent) + 1);
    this._ShowChildren(parent);
  }
  private _CreateNodes(reply: Reply, nodeLevel: number): TreeNode[] {
    const nodes = recordsOf(reply?.data).map((data) => ({
      displayLabel: data.NodeLabel,
      childNodes: [],
      childNodesCount: data.ChildNodesCount,
      childNodesSelected: false,
      queryDriven: true,
      queryFunction: (view: NodeView) => this.QueryChildNodes(view),
      queryMessage: data.QueryMessage,
      nodeJxData: data,
      nodeLevel,
      nodeSelectedQuery: data.NodeSelectedQuery,
      expanded: false,
      isLoading: false,
      isSelected: Boolean(data.isSelected),
    }));
    return nodes.sort((a, b) => this.SortNodes(a, b));
  }

  // Selection.

  _OnNodePressed(view: NodeView): void {
    const id = view.m_nodeId;
    const node = this.GetNode(id);
    if (!node) return;
    const wasSelected = this.m_selectedNodesIds.includes(id);
    this.UnselectAllSelectedNodes();
    if (!wasSelected) this.SelectNode(id);
    view._ShowSelected(!wasSelected);
    this.OnNodesSelectedQuery(node);
    this.OnNodeSelected(this.m_selectedNodesIds);
    this.Refresh();
  }
  UnselectAllSelectedNodes(): void {
    for (const node of this.m_treeData) unselect(node);
    this.m_selectedNodesIds = [];
  }
  UnselectSingleNode(nodeId: number): void {
    this.GetNode(nodeId).isSelected = false;
    this.m_selectedNodesIds = this.m_selectedNodesIds.filter((id) => id !== nodeId);
  }
  SelectNode(nodeId: number): void {
    this.GetNode(nodeId).isSelected = true;
    this._AddSelectedId(nodeId);
  }
  SelectNodes(nodeIds: number[]): void {
    for (const id of nodeIds) this.SelectNode(id);
  }
  private _AddSelectedId(nodeId: number): void {
    if (!this.m_selectedNodesIds.includes(nodeId)) this.m_selectedNodesIds.push(nodeId);
  }
  OnNodesSelectedQuery(node: TreeNode): void {
    if (node.nodeSelectedQuery != null) {
      MobileVyl.Project.RequestApplicationQuery(node.nodeSelectedQuery, { ...node });
    }
  }

  // Waiting.

  SetupLoading(): void {
    this.loading = new MobileVylUiContainerView();
    this.loading.FitInView(this);
    this.loading.BringToFront();
    const spinner = new MobileVylUiSpinnerView();
    spinner.SetDimensions(spinnerSize, spinnerSize);
    spinner.SetDelay(0);
    spinner.Midpoint().Align(this.loading.Midpoint());
    this.loading.AddView(spinner);
    this.m_spinner = spinner;

    // An answer that never comes must not keep people here.
    const close = () => this.BlockViewInteraction(false);
    const cover = new Cover({ color: 0x000000b2, owner: this, close });
    const card = new LoadingView();
    card.Midpoint().Align(cover.Midpoint());
    cover.AddView(card);
    this.blockViewContainer = cover;
    this.m_loadingCard = card;
  }
  /** The cover over the screen shows only when the wait goes on. */
  SetLoading(isLoading: boolean): void {
    hideUnavailable(this.m_tree);
    this.m_cancelCover?.();
    this.m_cancelCover = null;
    if (isLoading) {
      this.m_tree.Hide();
      this.loading.Show();
      this.loading.BringToFront();
      this.m_spinner.StartAnimating();
      this.m_cancelCover = this._CallLater(() => this.BlockViewInteraction(true), coverDelay);
    } else {
      this.BlockViewInteraction(false);
      this.loading.Hide();
      this.m_tree.Show();
      this.m_spinner.StopAnimating();
    }
  }
  BlockViewInteraction(isBlocked: boolean): void {
    // Every row that is set up asks for it.
    if (isBlocked === this.m_isBlocked) return;
    this.m_isBlocked = isBlocked;
    if (isBlocked) {
      this.m_loadingCard.StartAnimating(0);
      this.blockViewContainer.Open();
    } else {
      this.blockViewContainer.Close();
      this.m_loadingCard.StopAnimating();
    }
  }
}

/** What is closed as well, or it would come back selected. */
function unselect(node: TreeNode): void {
  node.isSelected = false;
  for (const child of node.childNodes ?? []) unselect(child);
}
