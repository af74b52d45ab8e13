/** One row of a tree view. The list reuses it for other nodes, so it is set up in full each time. */
import { VerticalAlignment } from "../../../framework/bridge/enums.ts";
import {
  MobileVylUiContainerView,
  type MobileVylUiIconView,
  MobileVylUiResourcePath,
  MobileVylUiTextView,
} from "../../../framework/ui.ts";
import { CreateResourceIconView } from "../../icons.ts";
import { ColorScheme } from "../../schemes/ColorScheme.ts";
import { MobileVylUiSpinnerView } from "../MobileVylUiSpinnerView.ts";
import type { OstrelUiTreeView } from "./OstrelUiTreeView.ts";
import { type HostNode, hasChildren, hasCount, levelOf, type TreeNode } from "./TreeNode.ts";

/**
 * Height of a row, indent for each level and side of the box around the sign. The tree's list sets
 * its row height to 44 by itself, so change both together.
 */
const size = 44;
const iconSize = 24;
/** Quick answers show no spinner. */
const spinnerDelay = 100;

/**
 * The row keeps no selection or opening of its own. It looks both up in the tree by `m_nodeId`, so
 * a reused row shows the state of the node it now bears.
 */
export class NodeView extends MobileVylUiContainerView {
  /**
   * Null when the row was made without a tree; `_getParentTreeView` then finds it through the
   * row's parents.
   */
  declare m_parentTreeView: OstrelUiTreeView | null;
  declare m_nodeHeight: number;
  /** For each level. */
  declare m_nodeIndent: number;
  declare m_nodeDisplayLabel: MobileVylUiTextView;
  declare m_nodeCountLabel: MobileVylUiTextView;
  /**
   * Larger than its icon, 44 against 24, so presses just beside the sign count too.
   */
  declare m_expandCollapseIconHitBox: MobileVylUiContainerView;
  declare m_expandCollapseIconView: MobileVylUiIconView;
  /** Made when a node first takes long to open. */
  declare loading: { container: MobileVylUiContainerView; spinner: MobileVylUiSpinnerView } | null;

  // Of the node that it shows.
  declare nodeData: TreeNode | null;
  /** The row's place in the tree. */
  declare m_nodeId: number;
  declare m_nodeLevel: number;
  /**
   * As of the last `ConfigureNode`; children that the node gets later count here only once the row
   * is set up again.
   */
  declare m_hasChildren: boolean;

  constructor(showsCount: boolean, tree?: OstrelUiTreeView | null) {
    super();
    this.m_parentTreeView = tree ?? null;
    // `_SetDefaults` has already run within `super()`, or the height would be undefined here. The
    // fields are declared without initial values, so nothing overwrites those defaults afterwards.
    this.SetHeight(this.m_nodeHeight);
    this.m_nodeDisplayLabel = this._CreateLabel();
    this.m_nodeCountLabel = this._CreateLabel();
    this.m_nodeCountLabel.LeftEdge().Align(this.m_nodeDisplayLabel.RightEdge());
    if (!showsCount) this.m_nodeCountLabel.Hide();
    // Needs the name's label, to whose left edge the box is aligned.
    this.CreateExpandCollapseLabel();
    // On the desktop a press on the sign must not select the row as well.
    if (this.IsWpfPlatform()) this.OnPointerUp = () => this._OnNodePressed();
    else {
      this.RegisterPlatformTargetPressGestureListener();
      this.OnPressGesture = () => this._OnNodePressed();
    }
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_nodeHeight = size;
    this.m_nodeIndent = size;
    this.loading = null;
    this.nodeData = null;
    // No row has this id, so until `ConfigureNode` runs the lookup finds no node and the row
    // counts as closed and unselected.
    this.m_nodeId = -1;
    this.m_nodeLevel = 1;
    this.m_hasChildren = false;
  }

  private _CreateLabel(): MobileVylUiTextView {
    const label = new MobileVylUiTextView();
    label.Configure({
      height: this.m_nodeHeight,
      text: { size: 16, color: 0xffffffff, verticalAlignment: VerticalAlignment.Middle },
    });
    label.GetWidthFromPlatformTarget();
    // Presses on the texts are left to the row, which selects the node.
    label.SetDisablePointerEvents();
    label.TopEdge().Align(this.TopEdge());
    this.AddView(label);
    return label;
  }
  CreateExpandCollapseLabel(): void {
    const box = new MobileVylUiContainerView();
    box.SetDimensions(size, size);
    box.RightEdgeMidpoint().Align(this.m_nodeDisplayLabel.LeftEdgeMidpoint());
    const icon = CreateResourceIconView(null, ColorScheme.Dark.ForegroundColor, iconSize, iconSize);
    icon.Midpoint().Align(box.Midpoint());
    box.AddView(icon);
    // Stays hidden until `ConfigureNode` meets a node with children.
    box.Hide();
    if (this.IsWpfPlatform()) box.OnPointerUp = () => this._OnExpandCollapsePressed();
    else {
      box.RegisterPlatformTargetPressGestureListener();
      box.OnPressGesture = () => this._OnExpandCollapsePressed();
    }
    this.AddView(box);
    this.m_expandCollapseIconHitBox = box;
    this.m_expandCollapseIconView = icon;
  }

  /**
   * Node and id are set first: the sign and the colour are looked up by the id, and the loading
   * calls at the end write to the node.
   */
  ConfigureNode(node: TreeNode, nodeId: number): void {
    this.nodeData = node;
    this.m_nodeId = nodeId;
    this.m_nodeLevel = levelOf(node);
    this.m_hasChildren = hasChildren(node);
    // The sign's box ends where the text begins. At level 1 the text starts at 44 and the box
    // fills 0 to 44; at level 3 the text starts at 132 and the box at 88.
    const indent = this.m_nodeLevel * this.m_nodeIndent;
    this.m_nodeDisplayLabel.LeftEdge().Align(this.LeftEdge(), indent);
    this.m_nodeDisplayLabel.SetText(node.displayLabel);
    // A count of "0" shows as "(0)". Without a count the text is emptied, or a reused row would
    // keep that of its former node.
    this.m_nodeCountLabel.SetText(hasCount(node) ? `(${node.childNodesCount})` : "");
    if (this.m_hasChildren) {
      this.m_expandCollapseIconHitBox.Show();
      this.m_expandCollapseIconHitBox.BringToFront();
      this._ShowSign(this.IsExpanded());
    } else this.m_expandCollapseIconHitBox.Hide();
    this._ShowSelected(this.IsSelected());
    // The mark is the node's, so a row that takes over a loading node starts its own wait, and one
    // that takes over another node drops the old spinner.
    if (node.isLoading) this.SetStartLoading();
    else this.SetStopLoading();
  }
  private _ShowSign(isExpanded: boolean): void {
    const name = isExpanded ? "expand_box_minus.png" : "expand_box_plus.png";
    this.m_expandCollapseIconView.SetPath(new MobileVylUiResourcePath(name));
  }
  /**
   * The tree also calls this on a press, to colour the row before the list is refreshed.
   */
  _ShowSelected(isSelected: boolean): void {
    const { HighlightBackgroundColor, ListItemBackgroundColor } = ColorScheme.Dark;
    this.SetBackgroundColor(isSelected ? HighlightBackgroundColor : ListItemBackgroundColor);
  }

  // Presses.

  _OnNodePressed(): boolean {
    this._getParentTreeView()?._OnNodePressed(this);
    return true;
  }
  _OnExpandCollapsePressed(): boolean {
    const node = this.nodeData;
    // A second press would bring the children twice.
    if (!node || node.isLoading || !(node.queryDriven || this.HasChildren())) return true;
    // Checked before the query, so closing a node never sends one.
    if (this.IsExpanded()) this.Collapse();
    else if (node.queryDriven) {
      // Marks the node before the query goes out, which is what stops a second press. The answer
      // comes back through `OnChildNodeDataReceived` to the tree, which inserts the children and
      // refreshes the list.
      this.SetStartLoading();
      node.queryFunction?.(this);
    } else this.Expand();
    return true;
  }

  _getParentTreeView(): OstrelUiTreeView | null {
    // Rows lie in a container of the list's.
    const list = this.m_parent?.m_parent;
    // Without a tree of its own the row climbs three parents: the container, the list, the tree. A
    // row that isn't placed yet gets null.
    return this.m_parentTreeView ?? (list?.m_parent as OstrelUiTreeView | null | undefined) ?? null;
  }
  private _GetRecord(): TreeNode | undefined {
    // The node that is at this place now. It differs from `nodeData` when rows above came or went
    // and the list hasn't set this row up again.
    return this._getParentTreeView()?.GetNode(this.m_nodeId);
  }
  IsExpanded(): boolean {
    return Boolean(this._GetRecord()?.expanded);
  }
  IsSelected(): boolean {
    return Boolean(this._GetRecord()?.isSelected);
  }
  HasChildren(): boolean {
    return this.m_hasChildren;
  }

  /** Shows the children that the node has. */
  Expand(): void {
    if (this.nodeData) this._getParentTreeView()?._ShowChildren(this.nodeData);
  }
  Collapse(): void {
    const node = this._GetRecord();
    if (!node) return;
    // This only changes the tree's nodes and selected ids; the list learns its new length from the
    // `Refresh` that follows.
    this.CollapseChildNodes(node, this.m_nodeId);
    this._getParentTreeView()?.Refresh();
  }
  /** Takes out everything beneath the node in the row. All of it is closed when it comes back. */
  CollapseChildNodes(node: TreeNode, index: number): void {
    this._getParentTreeView()?._HideDescendants(node, index);
  }
  /** To be called on the tree. */
  OnChildNodeDataReceived(
    this: OstrelUiTreeView | NodeView,
    node: TreeNode,
    reply: { data?: HostNode[] },
  ): void {
    // The node comes as an argument, not from `nodeData`, because the row may bear another one by
    // the time the answer is there.
    const tree = this instanceof NodeView ? this._getParentTreeView() : this;
    tree?._TakeChildren(node, reply);
  }

  // While children are asked for. A spinner, and a cover over the screen, show only when that takes long.

  SetStartLoading(): void {
    if (this.nodeData) this.nodeData.isLoading = true;
    // Both conditions are checked when the delay is over, since by then the answer may have come
    // or the rows may have moved.
    this._CallLater(() => {
      // A row that was taken out may still bear a node that loads.
      if (!this.nodeData?.isLoading || this._GetRecord() !== this.nodeData) return;
      this.loading ??= this._CreateLoading();
      this._getParentTreeView()?.BlockViewInteraction(true);
      this.loading.container.Show();
      this.loading.container.BringToFront();
      this.loading.spinner.StartAnimating();
    }, spinnerDelay);
  }
  SetStopLoading(): void {
    if (this.nodeData) this.nodeData.isLoading = false;
    // Most nodes never wait long enough for a spinner to be made, hence the optional calls.
    this.loading?.spinner.StopAnimating();
    this.loading?.container.Hide();
    this._getParentTreeView()?.BlockViewInteraction(false);
  }
  private _CreateLoading() {
    const container = new MobileVylUiContainerView();
    // The background hides the sign beneath, so the spinner seems to take its place.
    container.Configure({ width: size, height: size, background: ColorScheme.Dark.ListItemBackgroundColor });
    container.Midpoint().Align(this.m_expandCollapseIconHitBox.Midpoint());
    const spinner = new MobileVylUiSpinnerView();
    spinner.SetDimensions(iconSize, iconSize);
    // The wait before the spinner has already passed in `SetStartLoading`.
    spinner.SetDelay(0);
    spinner.Midpoint().Align(container.Midpoint());
    container.AddView(spinner);
    this.AddView(container);
    return { container, spinner };
  }
}
