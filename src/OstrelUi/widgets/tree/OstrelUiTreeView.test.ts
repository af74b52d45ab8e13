/*
 * Drives the tree without a page: rows are made and configured by hand, presses are direct calls,
 * and the tests answer the host's requests themselves. A request stays open until a test takes it
 * and lets it succeed or fail, so answers can come late or in another order. Delayed work, such as
 * the covers, runs when `host.runDelayed` is called. State is then read from the tree's nodes, its
 * selected ids and its cover.
 */
import { expect, test } from "vitest";
import { takeRequest, takeRequests } from "../../../../test/support/hostRequests.ts";
import { host } from "../../../../test/support/kitHost.ts";
import { giveBackKeyToOverlays } from "../../dialogs/overlays.ts";
import { findUnavailable } from "../UnavailableView.ts";
import { OstrelUiTreeView } from "./OstrelUiTreeView.ts";

/**
 * The query is the label with a question mark, so `takeRequest("a?")` takes the request for the
 * children of "a".
 */
const node = (NodeLabel: string, more: object = {}) => ({
  NodeLabel,
  QueryMessage: `${NodeLabel}?`,
  ...more,
});
const labels = (tree: OstrelUiTreeView) => tree.GetAllNodes().map(({ displayLabel }) => displayLabel);

/** The row that shows the node, as the list would configure it. */
function row(tree: OstrelUiTreeView, label: string) {
  // A new view on each call will do, since opening, loading and selection are kept in the tree and
  // its nodes.
  const view = tree._CreateNodeView();
  tree._ConfigureNodeView(view, labels(tree).indexOf(label));
  return view;
}

async function createTree() {
  const tree = new OstrelUiTreeView();
  tree.QueryRootNodes({ rootNodeQuery: "roots?" });
  // "a" has children by its count, the text "0"; "b" has no count and so none.
  await takeRequest("roots?").succeed({ data: [node("a", { ChildNodesCount: "0" }), node("b")] });
  return tree;
}

test("the host is asked for a node's children when it opens; what hides beneath it comes back closed", async () => {
  const tree = await createTree();
  expect([row(tree, "a").HasChildren(), row(tree, "b").HasChildren()]).toEqual([true, false]);
  const open = async (label: string, ...children: string[]) => {
    const view = row(tree, label);
    view._OnExpandCollapsePressed();
    // The node is loading since the first press, so this one is ignored and a single request goes
    // out.
    view._OnExpandCollapsePressed();
    const requests = takeRequests();
    expect(requests).toHaveLength(1);
    await requests[0].succeed({ data: children.map((child) => node(child, { ChildNodesCount: 1 })) });
  };
  await open("a", "a1", "a2");
  await open("a1", "a11");
  expect(labels(tree)).toEqual(["a", "a1", "a11", "a2", "b"]);
  row(tree, "a")._OnExpandCollapsePressed();
  expect([labels(tree), tree.GetNode(0).expanded]).toEqual([["a", "b"], false]);
});

test("a node that is none costs its own row, an answer that is no list leaves the tree empty", async () => {
  const tree = await createTree();
  // A null among the nodes is dropped and "c" stays; a text in place of the list gives no rows,
  // yet the empty list shows.
  for (const [data, shown] of [
    [[null, node("c")], ["c"]],
    ["none", []],
  ]) {
    tree.QueryRootNodes({ rootNodeQuery: "roots?" });
    await takeRequest("roots?").succeed({ data });
    expect([labels(tree), tree.m_tree.m_visible]).toEqual([shown, true]);
  }
});

test("a press selects one row, which keeps its selection when rows come and go above it", async () => {
  const tree = await createTree();
  const reports: number[][] = [];
  // Copied, because the tree hands over its own array, to which it may add ids later.
  tree.OnNodeSelected = (ids) => reports.push([...ids]);
  row(tree, "b")._OnNodePressed();
  row(tree, "a")._OnExpandCollapsePressed();
  await takeRequest("a?").succeed({ data: [node("a1"), node("a2")] });
  // "b" was selected in row 1. Each of the two children put in above it moves its id by one, to 3.
  expect(tree.m_selectedNodesIds).toEqual([3]);
  row(tree, "b")._OnNodePressed();
  row(tree, "a")._OnNodePressed();
  // Selecting "b", taking that back and selecting "a" each report once; opening "a" reports
  // nothing.
  expect(reports).toEqual([[1], [], [0]]);
});

test("a refused, late or lost answer covers nothing and changes nothing", async () => {
  const tree = await createTree();
  const isCovered = () => tree.blockViewContainer.m_visible;
  const view = row(tree, "a");
  view._OnExpandCollapsePressed();
  host.runDelayed();
  expect(isCovered()).toBe(true);
  await takeRequest("a?").fail({});
  expect([isCovered(), tree.GetNode(0).isLoading]).toEqual([false, false]);

  row(tree, "a")._OnExpandCollapsePressed();
  // Held back until new roots have replaced "a". Its children then find no parent among the rows
  // and are left out.
  const late = takeRequest("a?");
  tree.QueryRootNodes({ rootNodeQuery: "roots?" });
  host.runDelayed();
  expect(isCovered()).toBe(true);
  await takeRequest("roots?").succeed({ data: [node("new")] });
  await late.succeed({ data: [node("lost")] });
  expect([labels(tree), isCovered()]).toEqual([["new"], false]);

  tree.QueryRootNodes({ rootNodeQuery: "roots?" });
  await takeRequest("roots?").fail({});
  expect([tree.m_tree.m_visible, isCovered()]).toEqual([false, false]);
  // Sends the same root query again.
  findUnavailable(tree.m_tree)?.Retry();
  await takeRequest("roots?").succeed({ data: [node("new")] });
  expect(tree.m_tree.m_visible).toBe(true);

  tree.QueryRootNodes({ rootNodeQuery: "roots?" });
  const cover = tree.blockViewContainer;
  tree._OnDestroy();
  host.runDelayed();
  // The tree is destroyed by now, so the answer leaves its nodes as they were.
  await takeRequest("roots?").succeed({ data: [node("gone")] });
  expect([cover.__destroyed, labels(tree)]).toEqual([true, ["new"]]);
});

test("a node that was hidden while it loads doesn't cover the screen; the back key uncovers it", async () => {
  const tree = await createTree();
  const isCovered = () => tree.blockViewContainer.m_visible;
  row(tree, "a")._OnExpandCollapsePressed();
  await takeRequest("a?").succeed({ data: [node("a1", { ChildNodesCount: 1 })] });
  const inner = row(tree, "a1");
  inner._OnExpandCollapsePressed();
  // Closing "a" takes out "a1", and "b" moves up to row 1. The delayed check of the row for "a1"
  // finds "b" there and doesn't cover the screen.
  row(tree, "a")._OnExpandCollapsePressed();
  host.runDelayed();
  expect(isCovered()).toBe(false);
  await takeRequest("a1?").succeed({ data: [node("late")] });
  expect([labels(tree), isCovered()]).toEqual([["a", "b"], false]);

  // "b" shows no sign, but a node driven by queries asks the host all the same.
  row(tree, "b")._OnExpandCollapsePressed();
  host.runDelayed();
  expect([isCovered(), giveBackKeyToOverlays(), isCovered()]).toEqual([true, true, false]);
});
