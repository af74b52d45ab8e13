/*
 * Checks that content which a long page puts off until later behaves as if it had been there from
 * the start: its roles, focus, Tab order, scroll offsets and places. The tests share one app,
 * which is unloaded before each of them. Most build their pages with one helper, whose rows go far
 * beyond the visible part; the last one takes a list instead.
 */
import { beforeEach, expect, test } from "vitest";
import type { MobileVylUiContainerView } from "../../../src/framework/ui.ts";
import { startApp } from "../../../test/support/app.ts";

const app = await startApp();
const { ui } = app;

beforeEach(() => app.unload());

const rowHeight = 50;

/** With all its rows, not yet on the screen, which has room for four of them. */
function buildPage(count: number, fillRow: (content: MobileVylUiContainerView, i: number) => void) {
  const page = new ui.MobileVylUiVerticalScrollView();
  page.SetDimensions(300, 4 * rowHeight);
  // Row 3 ends at 200, where the visible part ends, so row 4 is the first out of sight. Of 60 rows
  // 56 lie beyond, well over the 20 from which a page puts off its end.
  for (let i = 0; i < count; i++) {
    const row = new ui.MobileVylUiContainerView();
    page.AddView(row);
    row.SetPlatformTargetId(`row ${i}`);
    row.SetHeight(rowHeight);
    row.SetTopInset(i * rowHeight);
    const content = new ui.MobileVylUiContainerView();
    content.FitInView(row);
    fillRow(content, i);
  }
  return page;
}
function addLabel(parent: MobileVylUiContainerView, text: string) {
  const label = new ui.MobileVylUiTextView();
  parent.AddView(label);
  label.SetText(text);
  return label;
}
function addField(parent: MobileVylUiContainerView, text: string) {
  const field = new ui.MobileVylUiTextField();
  field.FitInView(parent);
  field.SetText(text);
  return field;
}
const focused = () => (document.activeElement as HTMLInputElement | null)?.value;

test("what is far off is a button as soon as all of it is there, and never by a part of it", async () => {
  const page = buildPage(60, (content, i) => {
    addLabel(content, `Valve ${i}`);
    // The listener belongs to the row, which bears the id that is asked for below, not to the
    // content in it.
    content.GetParent()?.RegisterPlatformTargetPressGestureListener();
  });
  // It reaches beyond what is seen, and so does its name.
  const tile = new ui.MobileVylUiContainerView();
  page.AddView(tile);
  tile.SetPlatformTargetId("tile");
  tile.SetHeight(500);
  tile.RegisterPlatformTargetPressGestureListener();
  const caption = new ui.MobileVylUiContainerView();
  tile.AddView(caption);
  caption.SetTopInset(400);
  addLabel(caption, "Harbour");
  // That is none: people type in it.
  const form = new ui.MobileVylUiContainerView();
  app.root.AddView(form);
  form.SetPlatformTargetId("form");
  form.RegisterPlatformTargetPressGestureListener();
  form.AddView(page);
  page.AddView(new ui.MobileVylUiTextField());
  await app.settle();
  const roles = () => ["row 1", "row 50", "tile", "form"].map((id) => app.view(id).role);
  // Polled, since roles may come after the app has settled; all four must hold at the same moment.
  await expect.poll(roles).toEqual(["button", "button", "button", null]);
});

test("a field far down has the focus also when it was asked for before its page came", async () => {
  const page = buildPage(60, (content, i) => {
    const field = addField(content, `Valve ${i}`);
    // Row 59 starts at 2950, and its page isn't in the window yet.
    if (i === 59) field.SetFocus();
  });
  app.root.AddView(page);
  await app.settle();
  expect(focused()).toBe("Valve 59");
});

test("the Tab key leads from each field to the next one, however early it is pressed", async () => {
  app.root.AddView(buildPage(300, (content, i) => void addField(content, `Valve ${i}`)));
  // Lies below the page, so a Tab that missed rows not yet filled would land here instead of in
  // row 4.
  const last = new ui.MobileVylUiTextField();
  app.root.AddView(last);
  last.SetTopInset(300);
  await app.settle();
  document.querySelector("input")?.focus();
  for (let i = 1; i < 6; i++) {
    await app.type("{Tab}");
    expect(focused()).toBe(`Valve ${i}`);
  }
});

test("what is far off stands where it was scrolled to, and where its parent has moved to meanwhile", async () => {
  const boxes: MobileVylUiContainerView[] = [];
  const page = buildPage(60, (content, i) => {
    const strip = new ui.MobileVylUiHorizontalScrollView();
    content.AddView(strip);
    strip.SetPlatformTargetId(`strip ${i}`);
    const long = new ui.MobileVylUiContainerView();
    strip.AddView(long);
    long.SetDimensions(1000, 20);
    strip.ScrollToHorizontalOffset(400);
  });
  const other = buildPage(60, (content, i) => {
    const box = new ui.MobileVylUiContainerView();
    content.AddView(box);
    box.SetDimensions(200, 40);
    box.SetRightInset(0);
    const label = addLabel(box, "Valve");
    label.GetWidthFromPlatformTarget();
    label.SetRightInset(0);
    label.SetPlatformTargetId(`label ${i}`);
    boxes.push(box);
  });
  other.SetTopInset(300);
  for (const view of [page, other]) app.root.AddView(view);
  await app.settle();
  // The right edge stays and the left one moves by 100. A label still placed for the old width
  // would stand 100 too far right.
  for (const box of boxes) box.SetWidth(100);
  // 60 strips and 60 labels: only when the last has come can row 50 be measured.
  await expect.poll(() => document.querySelectorAll("[data-id^=label], [data-id^=strip]").length).toBe(120);
  expect(app.view("strip 50").scrollLeft).toBe(400);
  expect(app.frame("label 50").left).toBe(app.frame("label 1").left);
});

test("what comes into a row of a scrolled list shows at once", async () => {
  const list = new ui.MobileVylUiListView();
  const rows = new Map<number, MobileVylUiContainerView>();
  list.CreateItemView = () => new ui.MobileVylUiContainerView();
  list.ConfigureItemView = (view, index) => void rows.set(index, view as MobileVylUiContainerView);
  app.root.AddView(list);
  list.SetPlatformTargetId("list");
  list.SetDimensions(300, 200);
  list.SetRowHeight(rowHeight);
  list.SetItemCount(100);
  // 2000 / 50 makes row 40 the first in sight, so row 41, filled below, is seen.
  list.ScrollToVerticalOffset(2000);
  await app.settle();
  const box = new ui.MobileVylUiContainerView();
  rows.get(41)?.AddView(box);
  addLabel(box, "Valve");
  await app.settle();
  // The other rows are empty, so the list's whole text is this one label.
  expect(app.view("list").textContent).toBe("Valve");
});
