/*
 * Presses, drags and flicks views in a running app and compares what their pointer hooks heard
 * with what was expected. Before each test the app starts anew and the shared record is emptied.
 * Boxes write a line to that record for each hook called, so the order of the lines is the order
 * of the calls. New views have their places only once the app has settled, so tests settle between
 * adding boxes and touching them. Where a page scrolls, its offset is polled, since scrolling goes
 * on after the finger has left.
 */
import { beforeEach, expect, test } from "vitest";
import { startApp } from "../../../test/support/app.ts";
import { activePresses } from "./input.ts";

type App = Awaited<ReturnType<typeof startApp>>;
let app: App;
/** What the layer heard, as "view event". */
let heard: string[];

function listen(id: string, view: InstanceType<App["ui"]["MobileVylUiView"]>) {
  for (const name of ["Down", "Move", "Up", "Cancel"] as const) {
    // The view's own hook still runs, with the view as its this, and its answer goes back to the
    // caller. Recording therefore doesn't change how the view responds to a press.
    const hook = view[`OnPointer${name}`];
    view[`OnPointer${name}`] = (x: number, y: number, pointerId: number, isTouch: boolean) => {
      heard.push(`${id} ${name} ${Math.round(x)},${Math.round(y)} #${pointerId}`);
      return hook.call(view, x, y, pointerId, isTouch);
    };
  }
}

/**
 * Adds a listening box of 100 by 100, so a finger put on it by its id lands at 50,50. The
 * background is transparent but has to be set: touches go through views that have none. The
 * default parent is read at each call and so belongs to the app of the current test.
 */
function addBox(id: string, left: number, top: number, parent = app.root) {
  const view = new app.ui.MobileVylUiContainerView();
  view.SetPlatformTargetId(id);
  parent.AddView(view);
  view.SetDimensions(100, 100);
  view.SetLeftInset(left);
  view.SetTopInset(top);
  view.SetBackgroundColor(0, 0, 0, 0);
  listen(id, view);
  return view;
}

beforeEach(async () => {
  app = await startApp();
  heard = [];
});

test("a press belongs to the view that took it, also outside of it", async () => {
  addBox("a", 0, 0);
  addBox("b", 200, 0);
  await app.settle();
  const finger = app.finger();
  await finger.down("a");
  // This place lies within b, which spans 200 to 300, yet a must hear of it, in its own
  // coordinates.
  await finger.move(250, 60);
  await finger.up();
  expect(heard).toEqual(["a Down 50,50 #0", "a Move 250,60 #0", "a Up 250,60 #0"]);
  expect(activePresses()).toBe(0);
});

test("a press whose end got lost is cancelled by the pointer's next one", async () => {
  addBox("a", 0, 0);
  addBox("b", 200, 0);
  await app.settle();
  // Sends the event straight to the element, always for the same pointer. The second pointerdown
  // thus comes while the press on a is still open, which must end it with a Cancel before b hears
  // its Down.
  const press = (type: string, id: string) => {
    const { left, top } = app.view(id).getBoundingClientRect();
    const place = { clientX: left + 5, clientY: top + 5 };
    app.view(id).dispatchEvent(new PointerEvent(type, { bubbles: true, pointerId: 1, ...place }));
  };
  press("pointerdown", "a");
  press("pointerdown", "b");
  press("pointerup", "b");
  await app.settle();
  expect(heard).toEqual(["a Down 5,5 #0", "a Cancel 5,5 #0", "b Down 5,5 #0", "b Up 5,5 #0"]);
  expect(activePresses()).toBe(0);
});

test("a press that the browser tells of as a move is one press, unless another button is held", async () => {
  addBox("a", 0, 0);
  await app.settle();
  const { left, top } = app.view("a").getBoundingClientRect();
  // As pointer events have it, button is the one that changed, or -1 for none, and buttons adds up
  // what is held: 1 for the left, 2 for the right, 3 for both.
  const tell = (type: string, button: number, buttons: number, x = 5) => {
    const place = { clientX: left + x, clientY: top + 5 };
    const event = new PointerEvent(type, { bubbles: true, pointerId: 1, button, buttons, ...place });
    app.view("a").dispatchEvent(event);
  };
  // The menu has kept the end of the press that opened it to itself.
  tell("pointerdown", 2, 2);
  // The left button joins the right one, which is still held, so no press may begin.
  tell("pointermove", 0, 3);
  expect(activePresses()).toBe(0);
  tell("pointermove", -1, 0);
  // Now the left button alone is held, so this move counts as the Down. The next one says the same
  // of its buttons, but must be heard as a Move to 20,5 and not as a second Down.
  tell("pointermove", 0, 1);
  tell("pointermove", 0, 1, 20);
  tell("pointerup", 0, 0, 20);
  await app.settle();
  expect(heard).toEqual(["a Down 5,5 #0", "a Move 20,5 #0", "a Up 20,5 #0"]);
});

test("two fingers press two views at once", async () => {
  addBox("a", 0, 0);
  addBox("b", 200, 0);
  await app.settle();
  const [first, second] = [app.finger(0), app.finger(1)];
  await first.down("a");
  await second.down("b");
  await first.up();
  expect(heard.at(-1)).toBe("a Up 50,50 #0");
  await second.up();
  expect(heard).toEqual(["a Down 50,50 #0", "b Down 50,50 #1", "a Up 50,50 #0", "b Up 50,50 #1"]);
});

test("touches go through views without a background and through disabled ones", async () => {
  const under = addBox("under", 0, 0);
  const plain = new app.ui.MobileVylUiContainerView();
  app.root.AddView(plain);
  const over = addBox("over", 0, 0);
  await app.settle();
  // This box has a background like the one under it, so only its being disabled lets the tap
  // through.
  over.SetDisablePointerEvents();
  await app.tap({ x: 50, y: 50 });
  expect(heard.every((line) => line.startsWith("under"))).toBe(true);
  under.SetForcePointerEventsPassThrough();
  heard = [];
  await app.tap({ x: 50, y: 50 });
  expect(heard).toEqual([]);
});

test("a tap comes after the release, to the innermost view that asked; a long press that is taken leaves none", async () => {
  const outer = addBox("outer", 0, 0);
  addBox("inner", 0, 0, outer);
  outer.RegisterPlatformTargetPressGestureListener();
  // push gives the new length, so the comparison is true here and the gesture counts as taken.
  // With < 0, further down, the same trick records the call and answers false.
  outer.OnPressGesture = () => heard.push("outer tapped") > 0;
  outer.OnLongPressGesture = () => heard.push("outer pressed long") > 0;
  await app.settle();
  await app.tap("inner");
  expect(heard.slice(-2)).toEqual(["outer Up 50,50 #0", "outer tapped"]);

  heard = [];
  const finger = app.finger();
  await finger.down("inner");
  await expect.poll(() => heard.at(-1)).toBe("outer pressed long");
  await finger.up();
  expect(heard).not.toContain("outer tapped");

  outer.OnLongPressGesture = () => heard.push("not taken") < 0;
  await finger.down("inner");
  await expect.poll(() => heard.at(-1)).toBe("not taken");
  // Nobody took the long press, so the release still makes a tap.
  await finger.up();
  expect(heard.at(-1)).toBe("outer tapped");
});

test("a view follows the finger that drags it, and stays in its parent", async () => {
  await startApp({ screen: "touch" });
  const before = app.frame("free");
  const finger = app.finger();
  await finger.down("free");
  await finger.move(before.left + 90, before.top + 72);
  await finger.up();
  const after = app.frame("free");
  // The finger took the view 50 from its left and 32 from its top, and went to 90 and 72: 40
  // further each way.
  expect([after.left - before.left, after.top - before.top]).toEqual([40, 40]);

  const area = app.frame("area");
  await finger.down("bound");
  await finger.move(900, 500);
  await finger.up();
  const bound = app.frame("bound");
  expect(bound.left + bound.width).toBe(area.left + area.width);
});

test("a view that has nothing to scroll leaves the finger to the layer", async () => {
  const page = new app.ui.MobileVylUiVerticalScrollView();
  app.root.AddView(page);
  addBox("item", 0, 0, page);
  await app.settle();
  const finger = app.finger();
  await finger.down("item");
  for (let y = 60; y <= 200; y += 20) await finger.move(50, y);
  await finger.up();
  // An Up at the end, and no Cancel, shows that the browser didn't take the finger for scrolling.
  expect(heard.at(-1)).toBe("item Up 50,200 #0");
});

test("over a view that has nothing to scroll, a finger scrolls the one around it", async () => {
  const page = new app.ui.MobileVylUiVerticalScrollView();
  app.root.AddView(page);
  const short = new app.ui.MobileVylUiVerticalScrollView();
  page.AddView(short);
  short.SetHeight(400);
  // The box ends at 300 + 100 = 400, just the height of the view that holds it. That one has
  // nothing to scroll, while the page around it reaches beyond 3000.
  addBox("item", 0, 300, short);
  addBox("far", 0, 3000, page);
  await app.settle();
  const finger = app.finger();
  await finger.down("item");
  for (let y = 340; y > 100; y -= 20) await finger.move(50, y);
  await finger.up();
  await expect.poll(() => page.GetScrollOffset()).toBeGreaterThan(50);
});

test("in a table that is wider than the page, a finger scrolls the page up and the table aside", async () => {
  const page = new app.ui.MobileVylUiVerticalScrollView();
  app.root.AddView(page);
  const table = new app.ui.MobileVylUiHorizontalScrollView();
  page.AddView(table);
  // So high that the page, which goes on by itself after the finger, still shows it.
  table.SetHeight(2000);
  const rows = new app.ui.MobileVylUiVerticalScrollView();
  table.AddView(rows);
  rows.SetDimensions(3000, 2000);
  // The box ends at 400 and its view is 2000 high, so that view can't scroll up or down itself.
  // The finger's way up has to reach the page, two views further out.
  addBox("item", 300, 300, rows);
  addBox("far", 0, 3000, page);
  await app.settle();
  const finger = app.finger();
  await finger.down("item");
  for (let y = 340; y > 200; y -= 20) await finger.move(350, y);
  await finger.up();
  await expect.poll(() => page.GetScrollOffset()).toBeGreaterThan(50);
  await finger.down({ x: 350, y: 150 });
  for (let x = 340; x > 100; x -= 20) await finger.move(x, 150);
  await finger.up();
  await expect.poll(() => table.GetScrollOffset()).toBeGreaterThan(50);
});

test("a finger on a field with a long text moves the table around it, not the text", async () => {
  const table = new app.ui.MobileVylUiHorizontalScrollView();
  app.root.AddView(table);
  const field = new app.ui.MobileVylUiTextField();
  field.SetPlatformTargetId("field");
  field.SetText("Louder than last week, and hotter");
  table.AddView(field);
  field.SetLeftInset(100);
  field.SetDimensions(150, 40);
  addBox("far", 3000, 0, table);
  await app.settle();
  const finger = app.finger();
  await finger.down("field");
  for (let x = 160; x > 20; x -= 20) await finger.move(x, 20);
  await finger.up();
  await expect.poll(() => table.GetScrollOffset()).toBeGreaterThan(50);
  // The input must keep to the field's 150 and not grow with its text.
  await expect.poll(() => app.view("field").querySelector("input")?.clientWidth).toBeLessThanOrEqual(150);
});

test("scrolling takes a press over: one cancel, then silence", async () => {
  const page = new app.ui.MobileVylUiVerticalScrollView();
  app.root.AddView(page);
  page.SetPlatformTargetId("page");
  const offsets: number[] = [];
  page._OnScroll = (_x: number, y: number) => offsets.push(y);
  const item = addBox("item", 0, 300, page);
  addBox("far", 0, 3000, page);
  await app.settle();
  const finger = app.finger();
  await finger.down("item");
  for (let y = 340; y > 100; y -= 20) await finger.move(50, y);
  await finger.up();
  expect(heard.filter((line) => line.startsWith("item Cancel"))).toHaveLength(1);
  expect(heard.at(-1)).toMatch(/^item Cancel/);
  await expect.poll(() => offsets.at(-1)).toBeGreaterThan(50);
  expect(page.GetScrollOffset()).toBe(offsets.at(-1));
  // The layer's common origin knows no scrolling; what is seen does.
  expect(item.GetTopPosition()).toBe(300);
  // With the page scrolled by 200, for example, the box is seen at 100.
  expect(item.GetTopPositionRelativeToScreen()).toBeCloseTo(300 - page.GetScrollOffset());
});

test("whoever is around a view that has scrolled hears where the finger is seen", async () => {
  const frame = addBox("frame", 20, 0);
  const page = frame.AddView(new app.ui.MobileVylUiVerticalScrollView());
  addBox("item", 0, 500, page);
  addBox("far", 0, 3000, page);
  page?.ScrollToVerticalOffset(500);
  await app.settle();
  await app.tap({ x: 30, y: 60 });
  // Scrolled by 500, the item is seen at the top of the frame, whose left edge is at 20. A tap at
  // 30,60 is thus 10,60 for both, and the inner view hears it first.
  expect(heard.slice(0, 2)).toEqual(["item Down 10,60 #0", "frame Down 10,60 #0"]);
});

test("a touch on a page that still scrolls by itself stops it, and presses nothing", async () => {
  const page = new app.ui.MobileVylUiVerticalScrollView();
  app.root.AddView(page);
  // Boxes follow each other without a gap, so wherever the page stops, there is one under the
  // finger that could have heard the tap.
  for (let top = 0; top < 20_000; top += 100) addBox(`item ${top}`, 0, top, page);
  await app.settle();
  await app.finger().flick({ x: 50, y: 400 }, -300);
  await expect.poll(() => page.GetScrollOffset()).toBeGreaterThan(400);
  heard = [];
  await app.tap({ x: 50, y: 50 });
  expect(heard).toEqual([]);
  const stopped = page.GetScrollOffset();
  await new Promise((resolve) => setTimeout(resolve, 100));
  // A precision of -1 allows a difference of less than 5, so a page that went on scrolling would
  // be noticed.
  expect(page.GetScrollOffset()).toBeCloseTo(stopped, -1);
  await app.tap({ x: 50, y: 50 });
  // With the page at rest, the same tap gives a Down and an Up.
  expect(heard).toHaveLength(2);
});
