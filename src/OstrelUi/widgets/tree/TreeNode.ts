/** The nodes of a tree view. They travel to the host as they are, in the queries for their children and of their selection. */
import type { NodeView } from "./NodeView.ts";

export interface TreeNode {
  displayLabel: string;
  childNodes: TreeNode[];
  /** As the host gives it: a number, or a text. */
  childNodesCount?: number | string | null;
  childNodesSelected?: boolean;
  /** The children are asked for each time the node is opened. */
  queryDriven?: boolean;
  queryFunction?: (view: NodeView) => void;
  /** The application query that gives the children. */
  queryMessage?: string;
  /** What the host gave for the node. */
  nodeJxData?: unknown;
  /** 1 for roots. */
  nodeLevel?: number;
  /** The application query to send when the user selects the node, or takes that back. */
  nodeSelectedQuery?: string | null;
  expanded?: boolean;
  isLoading?: boolean;
  isSelected?: boolean;
}

/** A node as the host describes it. */
export interface HostNode {
  NodeLabel: string;
  ChildNodesCount?: number | string | null;
  QueryMessage?: string;
  NodeSelectedQuery?: string | null;
  isSelected?: boolean;
}

/** A count of "0" is one, a count of 0 isn't. */
export const hasCount = ({ childNodesCount }: TreeNode): boolean => Boolean(childNodesCount);

export const hasChildren = (node: TreeNode): boolean =>
  hasCount(node) || (Array.isArray(node.childNodes) && node.childNodes.length > 0);

export const levelOf = (node: TreeNode): number => node.nodeLevel || 1;
