/*
 * Holds what the browser shows against what the solver worked out, in a started app. Rules go in
 * through the views of app.ui, and a layout pass turns them into frames later, so settle is
 * awaited before a frame is read from the page. Beyond plain positions it covers what a pass must
 * withstand: changed parents, hooks that set new sizes while they are told of a frame, and a view
 * that throws.
 */
import { expect, test, vi } from "vitest";
import { startApp } from "../../../test/support/app.ts";
import { appWindow } from "../device/appWindow.ts";
import type { ViewElement } from "../views/PlacedView.ts";

test("every view shows where the solver has it", async () => {
  const app = await startApp({ screen: "alignment" });
  const elements = [...appWindow.root.querySelectorAll<ViewElement>("[data-id]")];
  // Without this an empty page would pass, as the loop would compare nothing.
  expect(elements.length).toBeGreaterThan(15);
  for (const element of elements) {
    const { left, top, width, height } = element.getBoundingClientRect();
    const box = element.nativeView?.box;
    expect(
      [left, top, width, height].map((n) => n.toFixed(1)),
      element.dataset.id,
    ).toEqual([box?.left, box?.top, box?.width, box?.height].map((n) => n?.toFixed(1)));
  }
  const area = app.frame("area");
  const middle = app.frame("middle");
  // The sums take middle as 80 wide: 40 leads to its centre, 80 + 8 past its far edge and a gap.
  expect(middle.left + 40).toBeCloseTo(area.left + area.width / 2, 1);
  expect(app.frame("beside").left).toBeCloseTo(middle.left + 80 + 8, 1);
  // Hidden views keep their frame for those that follow them.
  expect(app.frame("follower").top).toBeCloseTo(app.frame("hidden").top + 48, 1);
});

test("a view that follows something outside its parent stays there, whatever happens to the parent", async () => {
  const app = await startApp();
  const box = (parent = app.root) => {
    const view = new app.ui.MobileVylUiContainerView();
    parent.AddView(view);
    view.SetDimensions(50, 50);
    return view;
  };
  const anchor = box();
  anchor.SetLeftInset(300);
  const parent = box();
  const child = box(parent);
  child.SetPlatformTargetId("child");
  child.AlignLeftToLeft(anchor);
  await app.settle();
  parent.SetLeftInset(120);
  await app.settle();
  // The anchor gives 300 in the window. The parent went from 0 to 120, so the child now lies 180
  // into it; a kept distance of 300 would show it at 420.
  expect(app.frame("child").left).toBe(300);
  const other = box();
  other.AlignLeftToLeft(anchor);
  await app.settle();
  // The new parent itself stands at 300, so the distance has to shrink from 180 to 0.
  child.SwapParents(other);
  await app.settle();
  expect(app.frame("child").left).toBe(300);
});

test("frames are reported in the window's coordinates, before the next delayed callback", async () => {
  const app = await startApp();
  const outer = new app.ui.MobileVylUiContainerView();
  app.root.AddView(outer);
  outer.SetInset(10);
  const inner = new app.ui.MobileVylUiContainerView();
  outer.AddView(inner);
  const reports: number[][] = [];
  inner.OnLayoutChanged = (...frame: number[]) => reports.push(frame);
  inner.RequestLayoutChangedCallback();
  inner.SetDimensions(30, 40);
  // Sizes can be read at once.
  expect(inner.GetWidth()).toBe(30);
  // The copy keeps what was reported up to the callback, so a later report can't make the test
  // pass.
  const seen = await new Promise((resolve) =>
    app.ui.MobileVylUiContext.GetContext().RequestDelayedCallback(() => resolve([...reports])),
  );
  expect(seen).toEqual([[10, 10, 30, 40]]);

  // No rule of the inner view changes, yet its place in the window does, and that counts as a new
  // frame.
  outer.SetLeftInset(25);
  await app.settle();
  expect(reports.at(-1)).toEqual([25, 10, 30, 40]);
});

test("hooks that answer a report with new sizes settle; those that never agree don't hold the page up", async () => {
  const app = await startApp();
  const view = new app.ui.MobileVylUiContainerView();
  app.root.AddView(view);
  view.SetHeight(10);
  view.RequestLayoutChangedCallback();
  view.OnLayoutChanged = (_l: number, _t: number, _w: number, height: number) => {
    // Five answers lead from 10 to 15, fewer than the twenty passes a run may take.
    if (height < 15) view.SetHeight(height + 1);
  };
  await app.settle();
  expect(view.GetHeight()).toBe(15);

  let reports = 0;
  view.OnLayoutChanged = (_l: number, _t: number, _w: number, height: number) => {
    reports += 1;
    // The answers swap 15 and 16, so every report causes another. The run gives up after its
    // passes and goes on in a later animation frame, hence the polling below; the 200th report
    // sets nothing and ends it.
    if (reports < 200) view.SetHeight(height === 15 ? 16 : 15);
  };
  view.SetHeight(16);
  await app.settle();
  await expect.poll(() => reports).toBe(200);
});

test("a view that fails costs its own place, and no other's", async () => {
  const app = await startApp();
  const logged = vi.spyOn(console, "error").mockImplementation(() => {});
  const [first, failing, last] = ["first", "failing", "last"].map((id) => {
    const view = new app.ui.MobileVylUiContainerView();
    app.root.AddView(view);
    view.SetPlatformTargetId(id);
    view.SetWidth(10);
    return view;
  });
  await app.settle();
  const { nativeView } = app.view("failing") as ViewElement;
  // An own property hides the class's method for this one view. Its first frame is already
  // written, so it keeps the width 10.
  Object.assign(nativeView as object, {
    place() {
      throw new Error("no");
    },
  });
  for (const view of [first, failing, last]) view.SetWidth(20);
  await app.settle();
  expect(["first", "failing", "last"].map((id) => app.frame(id).width)).toEqual([20, 10, 20]);
  expect(logged).toHaveBeenCalled();
  logged.mockRestore();
});
