/*
 * Checks a view context against a recording host: the loss and return of its container, layout
 * messages, the context that new views belong to, and its end. A fresh context and its root
 * container are made before each test, and `tell` reaches the context's operations by name through
 * the registered interfaces. Taking the recorded calls also clears them, so a bare `host.take()`
 * sets the point from which calls count.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { host } from "../../../test/support/recordingHost.ts";
import { MobileVylUiContainerView } from "../views/MobileVylUiContainerView.ts";
import { MobileVylUiView } from "../views/MobileVylUiView.ts";
import { MobileVylUiContext } from "./MobileVylUiContext.ts";
import { MobileVylUiViewContext } from "./MobileVylUiViewContext.ts";
import { mobilevyl } from "./nameSpace.ts";

let context: MobileVylUiViewContext;
let root: MobileVylUiContainerView;

/** Calls an operation of the context's by its name, as the host does. */
function tell(operation: string): void {
  // The first call only binds: it finds the context by its id in `s_views` and returns the id
  // under which the operation can then be called.
  const id = host.layer.__getMobileVylScriptIntegerObjectInterfaceValueString(
    -4,
    `${context.m_id} ${operation}`,
  );
  host.layer.__getMobileVylScriptBooleanObjectInterfaceValueInteger(id, 0);
}

beforeEach(() => {
  context = new MobileVylUiViewContext();
  root = context.GetContainerView() as MobileVylUiContainerView;
  host.take();
});

test("the host may take its container away and bring another: the root stays, its views go with the old one", () => {
  class Failing extends MobileVylUiView {
    override _OnDestroy(): void {
      throw new Error("no");
    }
  }
  const views = [new MobileVylUiView(), new Failing(), new MobileVylUiView()];
  for (const view of views) root.AddView(view);
  const before = root.GetPlatformTarget();
  const seen: boolean[] = [];
  // Records whether the first view is destroyed when the hook runs; the hook comes before the
  // views are removed, hence the false below.
  context.OnPlatformContainerViewDestroyed = () => seen.push(views[0].__destroyed);
  views[0].OnDestroy = () => {
    throw new Error("no");
  };
  context.RegisterContainerViewLayoutChangedListener(() => {});
  host.take();

  tell("_OnPlatformContainerViewDestroyed");
  const calls = host.take().map(([name]) => name);
  expect(calls.filter((name) => name === "View_OnDestroy")).toHaveLength(3);
  // Two failures are logged, one from the replaced `OnDestroy` and one from `Failing`, and neither
  // keeps the remaining views from being destroyed.
  expect([seen, host.takeLog().length, root.GetViews()]).toEqual([[false], 2, []]);
  // The root counts as destroyed while its views are removed, so they don't ask the host to detach
  // them from a container that is gone.
  expect(calls).not.toContain("View_RemoveFromParent");
  expect([root.GetPlatformTarget(), root.__destroyed, mobilevyl.s_views.get(root.GetId())]).toEqual([
    null,
    false,
    root,
  ]);

  tell("_OnPlatformContainerViewCreated");
  expect(context.GetContainerView()).toBe(root);
  expect(root.GetPlatformTarget()).not.toBe(before);
  // The listener was registered with the old container, so the new one has to be asked for layout
  // changes again.
  expect(host.take("View_LayoutRequestLayoutChangedCallback")).toHaveLength(1);
  root.AddView(new MobileVylUiView());
  expect(host.take("View_AddToParent")).toHaveLength(1);
});

test("the root's frame reaches the listeners, and is asked for once", () => {
  const widths: number[] = [];
  const heard = () => void widths.push(root.m_width);
  const other = vi.fn();
  context.RegisterContainerViewLayoutChangedListener(heard);
  context.RegisterContainerViewLayoutChangedListener(other);
  host.place(root.GetId(), 0, 0, 800, 1200);
  // The root's own layout handler runs before the broadcast, so a listener already reads the new
  // width from it.
  expect(widths).toEqual([800]);
  expect(other.mock.calls).toEqual([[0, 0, 800, 1200]]);
  context.UnregisterContainerViewLayoutChangedListener(heard);
  context.UnregisterContainerViewLayoutChangedListener(other);
  context.RegisterContainerViewLayoutChangedListener(heard);
  // One request for three registrations: the context remembers that it has asked, even after its
  // last listener has gone.
  expect(host.take("View_LayoutRequestLayoutChangedCallback")).toHaveLength(1);
});

test("views are made in the context that allocates them, with all they make, and seen while it is", () => {
  class Pair extends MobileVylUiContainerView {
    readonly part = new MobileVylUiView();
  }
  const pair = context.AllocateView(Pair);
  context.Hide();
  expect(pair.part.IsVisible()).toBe(false);
  context.Show();
  expect(pair.part.IsVisible()).toBe(true);
  // The part is made while the constructor of `Pair` runs, when the allocating context is still
  // set; the view made below comes after that and gets the default one.
  expect([pair.m_viewContext, pair.part.m_viewContext]).toEqual([context, context]);
  expect(new MobileVylUiView().m_viewContext).toBe(MobileVylUiContext.GetContext().GetDefaultViewContext());
});

test("a destroyed context is unknown and tells the host nothing; one without a class never did", () => {
  tell("_OnDestroy");
  host.take();
  // With null the constructor returns before it registers anything or makes a container, so this
  // context starts out as the destroyed one ends.
  const inert = new MobileVylUiViewContext(null);
  for (const gone of [context, inert]) {
    gone.Show();
    gone.Remove();
    expect([mobilevyl.s_views.has(gone.m_id), gone.GetContainerView()]).toEqual([false, null]);
  }
  expect(host.take()).toEqual([]);
});
