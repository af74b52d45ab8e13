/*
 * Checks what a container does with its children: the order of hooks when one is added, how the
 * ways of removing one differ, and what the host is told. Hooks write a line into `steps`, and
 * `host.take` hands over the calls made since it was last asked, so a test empties it before the
 * part it examines. The last tests cover containers made for components of the host and views that
 * have no native view of their own.
 */
import { beforeEach, expect, test } from "vitest";
import { host } from "../../../test/support/recordingHost.ts";
import { mobilevyl } from "../bridge/nameSpace.ts";
import { MobileVylUiContainerView } from "./MobileVylUiContainerView.ts";
import { MobileVylUiView } from "./MobileVylUiView.ts";
import { MobileVylUiVirtualView } from "./MobileVylUiVirtualView.ts";

let container: MobileVylUiContainerView;
let steps: string[];
beforeEach(() => {
  steps = [];
  container = new MobileVylUiContainerView();
  container._OnRemoveView = () => steps.push("removed");
  host.take();
});

function fill(names: string): MobileVylUiView[] {
  return [...names].map((name) => {
    const child = new MobileVylUiView();
    // Notes whether the child is still in the list as it ends. `RemoveView` ends it first and
    // takes it out afterwards, giving true. The first and the last are taken out before they end,
    // giving false.
    child.OnDestroy = () => steps.push(`${name} ends ${container.GetViews().includes(child)}`);
    container.AddView(child);
    return child;
  });
}

test("a child has its parent, its context and its themes before it shows, and the container hears last", () => {
  const child = new MobileVylUiView();
  host.take();
  const isShown = () => host.take("View_AddToParent").length > 0;
  // Runs before the child has a parent, hence the "null" expected below.
  container._ApplyThemesForAddView = () => steps.push(`themes of the container, ${child.GetParent()}`);
  child._ApplyThemesForSetParent = () =>
    steps.push(`themes of the child, ${child.GetViewContext() === container.GetViewContext()}`);
  child.OnSetParent = () => steps.push(`parent set, ${isShown()}`);
  container.OnAddView = (added) => steps.push(`added, ${added === child} ${isShown()}`);
  expect(container.AddView(child)).toBe(child);
  expect(steps).toEqual([
    "themes of the container, null",
    "themes of the child, true",
    "parent set, false",
    "added, true true",
  ]);
  // The child has a parent already, so the second container refuses it and the first one keeps it.
  expect(new MobileVylUiContainerView().AddView(child)).toBeUndefined();
  expect(child.GetParent()).toBe(container);
});

// The functions use `container` when they run. The table itself is built before `beforeEach` has
// made one.
test.each<[string, (children: MobileVylUiView[]) => void, string[], number[]]>([
  ["one", ([, b]) => container.RemoveView(b), ["b ends true", "removed"], [0, 2]],
  ["by its place", () => container.RemoveViewAtIndex(1), ["b ends true", "removed"], [0, 2]],
  ["by a place that isn't there", () => container.RemoveViewAtIndex(3), [], [0, 1, 2]],
  ["the first", () => container.RemoveFirstView(), ["a ends false", "removed"], [1, 2]],
  ["the last", () => container.RemoveLastView(), ["c ends false", "removed"], [0, 1]],
  ["one of another's", () => container.RemoveView(new MobileVylUiView()), [], [0, 1, 2]],
  ["all", () => container.RemoveAllViews(), ["a ends true", "b ends true", "c ends true", "removed"], []],
])("removing %s", (_name, remove, expected, left) => {
  const children = fill("abc");
  const list = container.GetViews();
  remove(children);
  expect(steps).toEqual(expected);
  // Callers may hold on to the list, so a removal must change it in place and not put a new array
  // there.
  expect(container.GetViews()).toBe(list);
  expect(list).toEqual(left.map((i) => children[i]));
  // Only views that haven't been destroyed are registered: what left the list must be gone from
  // there too.
  const alive = children.filter((child) => mobilevyl.s_views.has(child.GetId()));
  expect(alive).toEqual(list);
});

test("what a hook adds while all views go, goes as well", () => {
  const [first] = fill("a");
  // "b" is added while "a" ends, in the first round. It isn't among the views of that round, so it
  // stays in the list and the second round ends it. "removed" is told once, after all rounds.
  first.OnDestroy = () => fill("b");
  container.RemoveAllViews();
  expect([container.GetViews(), steps]).toEqual([[], ["b ends true", "removed"]]);
  // One that always puts another in its place stays in the list, so that its container still ends it.
  const replace = () => {
    const [next] = fill("c");
    next.OnDestroy = replace;
  };
  replace();
  container.RemoveAllViews();
  // Every round ends one view and gets another in return. After five rounds the removal stops,
  // with the fifth replacement left in the list.
  expect(container.GetViews()).toHaveLength(1);
});

// Taking the first or last from an empty list finds no child and returns early, whereas
// `RemoveAllViews` calls its hook whether or not there was anything to remove.
test("from an empty container only the removal of all is told", () => {
  container.RemoveFirstView();
  container.RemoveLastView();
  expect(steps).toEqual([]);
  container.RemoveAllViews();
  expect(steps).toEqual(["removed"]);
});

test("a container's measured size is a wish for layout views: the host doesn't hear of it", () => {
  container.GetHeightFromPlatformTarget();
  container.GetWidthFromPlatformTarget();
  container.UnsetGetWidthFromPlatformTarget();
  container.UseSystemViewDimensions();
  expect([container.IsGetHeightFromPlatformTargetSet(), container.IsGetWidthFromPlatformTargetSet()]).toEqual(
    [true, false],
  );
  expect(host.take()).toEqual([]);
});

test("an auto-layout container is the caller's to attach; what is in it isn't", () => {
  const own = MobileVylUiContainerView.CreateAutoLayoutContainerView();
  const child = new MobileVylUiView();
  host.take();
  container.AddView(own);
  own.AddView(child);
  // The child is attached to the container's native view as usual. Adding the container itself has
  // sent nothing.
  expect(host.takeByView()).toEqual([[child.GetId(), "View_AddToParent", own.GetPlatformViewProxy()]]);
});

test("an entry of a host's list is wrapped in a container, unless it is one", () => {
  const list = new MobileVylUiView();
  const wrap = MobileVylUiContainerView.CreateSystemLayoutContainerView;
  const unwrap = MobileVylUiContainerView.ObtainSystemLayoutContainerViewContent;
  // A container gets no wrapper. It is marked as its own content instead, and by that mark
  // `unwrap` gives back the container and not its first child.
  expect(wrap(list, container)).toBe(container);
  expect(unwrap(container)).toBe(container);

  const text = new MobileVylUiView();
  host.take();
  // The height is null, so the host is told a fixed width and no height.
  const wrapper = wrap(list, text, 300, null);
  expect([wrapper.GetViews(), unwrap(wrapper)]).toEqual([[text], text]);
  expect(host.takeByView().slice(-3)).toEqual([
    [wrapper.GetId(), "View_SetParent", list.GetPlatformViewProxy()],
    [wrapper.GetId(), "View_LayoutSetReportMeasurements"],
    [wrapper.GetId(), "View_LayoutSetFixedWidth", 300],
  ]);
});

test("a virtual view hides, shows and raises its children, and can be aligned to", () => {
  const group = new MobileVylUiVirtualView();
  container.AddView(group);
  const children = [new MobileVylUiView(), new MobileVylUiView()];
  for (const child of children) group.AddView(child);
  children[1].Hide();
  host.take();
  // The second child was hidden on its own before. `Show` on the group doesn't remember that: it
  // shows both children, as the check at the end confirms.
  group.Hide();
  group.Show();
  group.BringToFront();
  const toAll = (call: string) => children.map((child) => [child.GetId(), call]);
  expect(host.takeByView()).toEqual([
    ...toAll("View_Hide"),
    ...toAll("View_Show"),
    ...toAll("View_BringToFront"),
  ]);
  expect(children[1].IsVisible()).toBe(true);
  children[0].AlignLeftToLeft(group);
  expect(host.take("View_LayoutAlignLeftToLeft")).toEqual([
    ["View_LayoutAlignLeftToLeft", { proxyOf: group.GetId() }],
  ]);
});
