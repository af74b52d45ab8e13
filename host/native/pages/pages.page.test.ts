/*
 * Drives a paged view, 300 wide, with finger swipes and calls from the layer, and compares where
 * it scrolled to, which pages were reported and which are still alive. The tests share one app;
 * `addPages` unloads it first, so each starts with a new view, an empty `made` and no reported
 * changes.
 */
import { expect, test, vi } from "vitest";
import { startApp } from "../../../test/support/app.ts";

const app = await startApp();

async function addPages(count: number) {
  await app.unload();
  const view = new app.ui.MobileVylUiPagedHorizontalScrollView();
  app.root.AddView(view);
  view.SetPlatformTargetId("pages");
  view.SetDimensions(300, 200);
  /** The pages that the host has and hasn't given back. */
  const made = new Set<number>();
  view.CreatePageView = (position) => {
    const page = new app.ui.MobileVylUiTextView();
    page.SetText(`Page ${position}`);
    made.add(position);
    page.OnDestroy = () => made.delete(position);
    return page;
  };
  const changes: number[] = [];
  view.OnPageChanged = (page) => changes.push(page);
  view.SetPageCount(count);
  await app.settle();
  return { view, changes, pages: () => [...made].sort() };
}
const left = () => app.view("pages").scrollLeft;

async function swipe(from: number, to: number): Promise<void> {
  const finger = app.finger();
  await finger.down({ x: from, y: 100 });
  for (let step = 1; step <= 8; step++) await finger.move(from + ((to - from) * step) / 8, 100);
  await finger.up();
}

test("a swipe leads to the next page; only its neighbours are kept", async () => {
  const { changes, pages } = await addPages(5);
  expect(pages()).toEqual([0, 1]);
  for (const page of [1, 2]) {
    await swipe(260, 60);
    await vi.waitFor(() => expect(changes.at(-1)).toBe(page));
  }
  // Page 2 lies at 2 * 300 = 600. Page 0 is two away from it by now, so it has been given back.
  expect([left(), changes, pages()]).toEqual([600, [1, 2], [1, 2, 3]]);
});

test("the layer may choose the page; one beyond the end is the last", async () => {
  const { view, changes, pages } = await addPages(5);
  view.SetCurrentPage(9);
  await vi.waitFor(() => expect(pages()).toEqual([3, 4]));
  // Position 9 is held to the last one, 4, which lies at 4 * 300 = 1200. Page 4 has no right
  // neighbour, so just two pages are made.
  expect([left(), changes]).toEqual([1200, [4]]);
  view.SetPageCount(2);
  await vi.waitFor(() => expect(pages()).toEqual([0, 1]));
  expect([left(), changes]).toEqual([300, [4, 1]]);
  view.SetWidth(200);
  await vi.waitFor(() => expect(left()).toBe(200));
});

test("the end of a scroll may be told when the pages have gone on", async () => {
  const { view, changes } = await addPages(5);
  view.OnPageChanged = (page) => {
    changes.push(page);
    // The view reads its offset afresh here: 1200 / 300 is page 4 again. That one is already noted
    // as reported, so it isn't told twice.
    app.view("pages").dispatchEvent(new Event("scrollend"));
  };
  view.SetCurrentPage(4);
  await vi.waitFor(() => expect(left()).toBe(1200));
  await app.settle();
  expect(changes).toEqual([4]);
});
