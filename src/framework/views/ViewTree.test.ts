/*
 * Builds small trees of views and compares the calls that the recording host received with what
 * the tree should have asked for: adding, removing, swapping, hiding and destroying. The host's
 * record is shared, so setup calls have to be taken out of it before the step under test, or they
 * would show up in the expected lists. Many expectations fix the order of calls as well as their
 * number.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { host } from "../../../test/support/recordingHost.ts";
import { MobileVylUiViewContext } from "../bridge/MobileVylUiViewContext.ts";
import { mobilevyl } from "../bridge/nameSpace.ts";
import { MobileVylUiContainerView } from "./MobileVylUiContainerView.ts";
import { MobileVylUiView } from "./MobileVylUiView.ts";
import { MobileVylUiVirtualView } from "./MobileVylUiVirtualView.ts";

let root: MobileVylUiContainerView;
beforeEach(() => {
  root = new MobileVylUiContainerView();
  host.takeLog();
  host.take();
});

/** A container with one view in it, in the root. */
function addFamily() {
  const container = new MobileVylUiContainerView();
  const child = new MobileVylUiView();
  root.AddView(container);
  container.AddView(child);
  host.take();
  host.takeReleased();
  return { container, child };
}

// `Hide` tells the view itself and its direct children, so `child`, a grandchild of `root`, hears
// nothing. Its `m_visible` stays true, while `IsVisible` climbs the parents and finds the hidden
// root.
test("hiding asks the host once; the children's own flags stay, and only they hear of it", () => {
  const { container, child } = addFamily();
  const heard: string[] = [];
  root._OnHide = () => heard.push("root");
  container._OnHide = () => heard.push("container");
  child._OnHide = () => heard.push("child");
  root.Hide();
  expect([heard, host.takeByView()]).toEqual([["root", "container"], [[root.GetId(), "View_Hide"]]]);
  expect([child.m_visible, child.IsVisible()]).toEqual([true, false]);
  root.ToggleVisibility();
  expect([child.IsVisible(), host.takeByView()]).toEqual([true, [[root.GetId(), "View_Show"]]]);
});

test("a view is on the screen that it comes to, however it was built", () => {
  const context = new MobileVylUiViewContext();
  const { container, child } = addFamily();
  const pane = new MobileVylUiContainerView();
  const row = new MobileVylUiView();
  // The row joins a pane that is on no screen yet, so the context has to reach it later, when the
  // pane is added.
  pane.AddView(row);
  context.GetContainerView()?.AddView(pane);
  expect(row.GetViewContext()).toBe(context);
  context.Hide();
  expect([row.IsVisible(), child.IsVisible()]).toEqual([false, true]);
  row.SwapParents(child);
  expect([row, child].map((view) => view.GetViewContext() === context)).toEqual([false, true]);
  expect(container.GetViews()).toEqual([row]);
});

test("a tree is destroyed once, from the top, and only its root leaves the host's parent", () => {
  const { container, child } = addFamily();
  const steps: unknown[] = [];
  // Collected beforehand, because `_OnDestroy` sets both fields to null. The order is that of
  // release: children end before their parent lets go of its own handles, and in each view the
  // target goes before the proxy.
  const handles = [child, container].flatMap((view) => [
    view.GetPlatformTarget(),
    view.GetPlatformViewProxy(),
  ]);
  // Removes the container while it is already ending. `__destroyed` is set before the hook runs,
  // so another `_OnDestroy` returns at once and the host sees each call a single time.
  container.OnDestroy = () => {
    steps.push(["container", child.__destroyed]);
    root.RemoveView(container);
  };
  child.OnDestroy = () => steps.push(["child", container.__destroyed]);
  const ids = [container.GetId(), child.GetId()];

  host.layer.__removeMobileVylScriptView(container.GetId());

  expect(steps).toEqual([
    ["container", false],
    ["child", true],
  ]);
  // The child sends no `View_RemoveFromParent`: its parent is already destroyed and has no
  // platform identifier. The container does, since `root` lives on, but only after its children
  // have ended.
  expect(host.takeByView()).toEqual([
    [ids[0], "View_OnDestroy"],
    [ids[1], "View_OnDestroy"],
    [ids[0], "View_RemoveFromParent", root.GetPlatformViewProxy()],
  ]);
  expect(host.takeReleased()).toEqual(handles);
  expect(ids.some((id) => mobilevyl.s_views.has(id))).toBe(false);
  expect([container.GetParent(), child.GetParent(), root.GetViews()]).toEqual([null, null, []]);
  container.SetBackgroundColor(0);
  expect(host.take()).toEqual([]);
});

test("a container of the host's own can be filled, and what is in it leaves it one by one", () => {
  const id = host.layer.__registerMobileVylScriptContainerViewScriptFunction("main");
  const container = mobilevyl.s_containerViews.get("main") as MobileVylUiContainerView;
  const children = [new MobileVylUiView(), new MobileVylUiView()];
  for (const child of children) container.AddView(child);
  const proxy = container.GetPlatformViewProxy();
  expect(proxy).not.toBeNull();
  expect(host.take("View_AddToParent")).toEqual(children.map(() => ["View_AddToParent", proxy]));
  // The reverse of an ordinary tree: the container has a platform identifier, so it stays in the
  // host, and each child detaches itself although its parent is already marked as destroyed.
  container._OnDestroy();
  expect(container.GetId()).toBe(id);
  expect(host.takeByView("View_RemoveFromParent").map(([childId]) => childId)).toEqual(
    children.map((child) => child.GetId()),
  );
  expect(mobilevyl.s_containerViews.has("main")).toBe(false);
});

test("the views of a virtual view live in its nearest ancestor with a native view, and leave it at the end", () => {
  const outer = new MobileVylUiVirtualView();
  const inner = new MobileVylUiVirtualView();
  const child = new MobileVylUiView();
  root.AddView(outer);
  outer.AddView(inner);
  inner.AddView(child);
  // `_GetPhysicalParent` skips `inner` and `outer`, so the child goes straight into the root's
  // native view, and neither virtual view is added to the host.
  expect(host.takeByView("View_AddToParent")).toEqual([
    [child.GetId(), "View_AddToParent", root.GetPlatformViewProxy()],
  ]);
  const id = child.GetId();
  root.RemoveView(outer);
  // The root isn't destroyed, so the child must leave it by itself, even though the two virtual
  // views between them are going too.
  expect(host.takeByView("View_RemoveFromParent")).toEqual([
    [id, "View_RemoveFromParent", root.GetPlatformViewProxy()],
  ]);
});

test("a view that comes too late, to a screen that has gone, goes as well", () => {
  const { container } = addFamily();
  root.RemoveView(container);
  const context = new MobileVylUiViewContext();
  const screen = context.GetContainerView() as MobileVylUiContainerView;
  context._OnDestroy();
  for (const parent of [container, screen]) {
    const late = new MobileVylUiView();
    const id = late.GetId();
    host.take();
    // `_AddView` destroys the newcomer but still returns it. It never gets a parent, so the host
    // hears of its end and of no `View_AddToParent`.
    expect(parent.AddView(late)).toBe(late);
    expect(host.takeByView()).toEqual([[id, "View_OnDestroy"]]);
    expect([late.__destroyed, mobilevyl.s_views.has(id)]).toEqual([true, false]);
  }
});

test("what is added to a screen while the host has no view for it shows once it has", () => {
  const context = new MobileVylUiViewContext();
  context._OnPlatformContainerViewDestroyed();
  const view = new MobileVylUiView();
  host.take();
  context.GetContainerView()?.AddView(view);
  // Without a proxy for the screen's container there is nothing to add to, so the call is left out
  // until the container is created again.
  expect(host.take("View_AddToParent")).toEqual([]);
  context._OnPlatformContainerViewCreated();
  expect(host.takeByView("View_AddToParent").map(([id]) => id)).toEqual([view.GetId()]);
});

test("two views swap their parents and their layout", () => {
  const first = addFamily();
  const second = addFamily();
  // A second child makes the place visible: the swapped view comes after this one, as the last
  // child, and not at the index that `second.child` had.
  second.container.AddView(new MobileVylUiView());
  first.child.OnParentSwapped = vi.fn();
  host.take();
  first.child.SwapParents(second.child);
  expect(first.container.GetViews()).toEqual([second.child]);
  expect(second.container.GetViews().at(-1)).toBe(first.child);
  expect(first.child.OnParentSwapped).toHaveBeenCalledOnce();
  const [a, b] = [first, second].map(({ container, child }) => ({
    id: child.GetId(),
    proxy: child.GetPlatformViewProxy(),
    container: container.GetPlatformViewProxy(),
  }));
  // Both views are out of their parents before the layout rules are exchanged, and one exchange
  // serves both. Then `b` enters the container of `a`, and `a` that of `b`.
  expect(host.takeByView()).toEqual([
    [a.id, "View_RemoveFromParent", a.container],
    [b.id, "View_RemoveFromParent", b.container],
    [a.id, "View_SwapLayoutDependencies", b.proxy],
    [b.id, "View_AddToParent", a.container],
    [a.id, "View_AddToParent", b.container],
  ]);

  // A view without a parent ends the swap before anything is moved.
  first.child.SwapParents(new MobileVylUiView());
  expect(host.takeLog()).toEqual(["Both views must have parents"]);
});

test("a tooltip appears in the user's language, or not at all", async () => {
  const view = new MobileVylUiView();
  const set: string[] = [];
  view.SetTooltip = (text) => set.push(text);
  const done = vi.fn();
  host.texts = { save: "Sichern" };
  view.SetLocalizedTooltip("save", "app", done);
  // The host has no text for this id, so neither the tooltip nor the callback follows.
  view.SetLocalizedTooltip("unknown", "app", done);
  const gone = new MobileVylUiView();
  gone.SetLocalizedTooltip("save", "app", done);
  // Destroyed after asking but before the answer, which `SetLocalizedTooltip` then drops. All
  // three requests share `done`, so a single call shows that only the first one went through.
  gone._OnDestroy();
  await vi.waitFor(() => expect(set).toEqual(["Sichern"]));
  expect(done).toHaveBeenCalledOnce();
});
