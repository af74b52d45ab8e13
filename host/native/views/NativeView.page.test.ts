import { expect, test } from "vitest";
import { startApp } from "../../../test/support/app.ts";
import { appWindow } from "../device/appWindow.ts";
import { NativeView } from "./NativeView.ts";

test("views that change their order or their parent keep their scroll offset", async () => {
  const app = await startApp();
  const add = (id: string) => {
    const view = new app.ui.MobileVylUiVerticalScrollView();
    app.root.AddView(view);
    view.SetPlatformTargetId(id);
    view.SetDimensions(100, 100);
    view.SetBackgroundColor(255, 255, 255);
    return view;
  };
  const top = () => appWindow.root.ownerDocument.elementFromPoint(appWindow.left + 5, appWindow.top + 5);
  const first = add("first");
  const content = new app.ui.MobileVylUiContainerView();
  first.AddView(content);
  content.SetHeight(500);
  first.ScrollToVerticalOffset(60);
  expect(first.GetScrollOffset()).toBe(60);
  add("second");
  await app.settle();
  expect(top()).toBe(app.view("second"));
  first.BringToFront();
  expect(top()).toBe(app.view("first"));
  expect(first.GetScrollOffset()).toBe(60);
  add("third");
  await app.settle();
  expect(top()).toBe(app.view("third"));
  app.root.GetViews().at(-1)?.SendToBack();
  first.SendToBack();
  await app.settle();
  expect(top()).toBe(app.view("second"));
  first.ScrollToBottom();
  expect(first.GetScrollOffset()).toBe(400);

  // Nor does it get lost on the way to another parent.
  const parent = new app.ui.MobileVylUiContainerView();
  app.root.AddView(parent);
  const other = new app.ui.MobileVylUiContainerView();
  parent.AddView(other);
  await app.settle();
  first.SwapParents(other);
  await app.settle();
  expect(app.view("first").scrollTop).toBe(400);
});

test("views keep their order when their parent moves while they are added", async () => {
  const { root, ui, ...app } = await startApp();
  const add = (parent = root) => {
    const view = new ui.MobileVylUiContainerView();
    parent.AddView(view);
    return view;
  };
  const parent = add();
  const other = add(add());
  await app.settle();
  add(parent).SetPlatformTargetId("first");
  parent.SwapParents(other);
  add(parent).SetPlatformTargetId("second");
  await app.settle();
  expect(app.view("first").nextElementSibling).toBe(app.view("second"));
});

test("content gives a measured view its size: in one line, wrapped, and after a change", async () => {
  const app = await startApp();
  const parent = app.root.GetPlatformTarget() as unknown as NativeView;
  const text = (words: string) => {
    const view = new NativeView();
    view.element.textContent = words;
    view.element.style.font = "16px/20px monospace";
    view.box.setMeasured("y", true);
    return view;
  };
  const line = text("one line");
  line.box.setMeasured("x", true);
  // Known at once, also before the view is on the page.
  expect(line.getHeightNoLayout()).toBe(20);
  const width = line.getWidthNoLayout();
  expect(width).toBeGreaterThan(60);
  const wrapped = text("two lines");
  wrapped.box.setFixedSize("x", width * 0.8);
  for (const view of [line, wrapped]) view.View_AddToParent(parent);
  await app.settle();
  expect([line.box.width, line.box.height, wrapped.box.height]).toEqual([width, 20, 40]);
  expect(wrapped.element.getBoundingClientRect().height).toBe(40);

  line.element.textContent = "one longer line";
  line.contentChanged();
  await app.settle();
  expect(line.box.width).toBeGreaterThan(width);
  for (const view of [line, wrapped]) view.View_OnDestroy();
  expect(parent.element.childElementCount).toBe(0);
});

test("what is far off in a view that scrolls costs no layout until it comes near, and has its size all the same", async () => {
  const app = await startApp();
  const { MobileVylUiContainerView, MobileVylUiTextView, MobileVylUiVerticalScrollView } = app.ui;
  const page = new MobileVylUiVerticalScrollView();
  app.root.AddView(page);
  page.SetDimensions(300, 200);
  const labels = Array.from({ length: 100 }, (_, i) => {
    const row = new MobileVylUiContainerView();
    page.AddView(row);
    row.SetHeight(50);
    row.SetTopInset(i * 50);
    const label = new MobileVylUiTextView();
    row.AddView(label);
    label.SetPlatformTargetId(`label ${i}`);
    label.GetWidthFromPlatformTarget();
    label.GetHeightFromPlatformTarget();
    label.SetText("Valve");
    return label;
  });
  const isRendered = (i: number) => app.view(`label ${i}`).checkVisibility({ contentVisibilityAuto: true });
  await app.settle();
  await expect.poll(() => [isRendered(0), isRendered(99)]).toEqual([true, false]);
  expect(labels[99].GetWidth()).toBe(labels[0].GetWidth());

  labels[99].SetText("Valve and pump");
  await app.settle();
  expect(labels[99].GetWidth()).toBeGreaterThan(labels[0].GetWidth());
  page.ScrollToBottom();
  // In the very next frame, or there would be a blank one.
  await new Promise(requestAnimationFrame);
  await app.settle();
  expect(isRendered(99)).toBe(true);
  await expect.poll(() => [isRendered(0), isRendered(99)]).toEqual([false, true]);
  expect(app.view("label 99").scrollWidth).toBe(labels[99].GetWidth());
});
