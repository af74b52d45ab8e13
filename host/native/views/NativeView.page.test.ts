/*
 * Builds small pages in a started app and checks what the browser then shows against what the
 * layer believes. The views are mostly driven through the layer's own classes, and `app.settle()`
 * lets waiting work finish before the page is read. Stacking is checked by asking which element
 * lies at a point, late filling by which elements exist, and sizes by comparing solved frames with
 * the page. Where the browser or a later filling decides the moment, the tests poll instead.
 */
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
    // Without a background the view would let touches through, and `elementFromPoint` would miss
    // it.
    view.SetBackgroundColor(255, 255, 255);
    return view;
  };
  // The views lie over one another in the same corner, so this point hits whichever is on top.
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
  // This changes only the level, to 1. The element stays where it is in the page, which is why the
  // offset survives.
  first.BringToFront();
  expect(top()).toBe(app.view("first"));
  expect(first.GetScrollOffset()).toBe(60);
  // A new child takes the parent's highest level, here 1 as well. It comes later in the page than
  // "first", so it covers it.
  add("third");
  await app.settle();
  expect(top()).toBe(app.view("third"));
  // "third" goes to level -1 and then "first" to -2. "second" never got a level, so it ends up
  // above both.
  app.root.GetViews().at(-1)?.SendToBack();
  first.SendToBack();
  await app.settle();
  expect(top()).toBe(app.view("second"));
  // The content is 500 high in a view of 100, so the end is at 400.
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
  // Read off the element: the offset that the view remembers would be 400 even if the element had
  // fallen back to 0.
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
  // The parent is on the page, so this child waits to be attached. The move then takes the parent
  // off the page, and "second" must still queue behind "first" instead of going in at once.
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
    // Asking for `element` makes it at once, before the view has a parent.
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
  // Eight characters, so this holds for any font with more than 7.5px for each.
  expect(width).toBeGreaterThan(60);
  const wrapped = text("two lines");
  // Room for about 6.4 of the nine characters: "two" and "lines" each fit, but not together. That
  // makes two lines of 20, so 40.
  wrapped.box.setFixedSize("x", width * 0.8);
  for (const view of [line, wrapped]) view.View_AddToParent(parent);
  await app.settle();
  expect([line.box.width, line.box.height, wrapped.box.height]).toEqual([width, 20, 40]);
  expect(wrapped.element.getBoundingClientRect().height).toBe(40);

  line.element.textContent = "one longer line";
  // A text written straight into the element goes unnoticed. This drops the remembered sizes, or
  // the old width would be used again.
  line.contentChanged();
  await app.settle();
  expect(line.box.width).toBeGreaterThan(width);
  for (const view of [line, wrapped]) view.View_OnDestroy();
  expect(parent.element.childElementCount).toBe(0);
});

// The last case puts the rows one level deeper, so that what scrolls is not their direct parent.
test.each([
  { count: 100, isInContent: false },
  { count: 300, isInContent: false },
  { count: 300, isInContent: true },
])(
  "what is far off in a view that scrolls costs no layout until it comes near, and has its size all the same: %o",
  async ({ count, isInContent }) => {
    const app = await startApp();
    const { MobileVylUiContainerView, MobileVylUiTextView, MobileVylUiVerticalScrollView } = app.ui;
    const page = new MobileVylUiVerticalScrollView();
    app.root.AddView(page);
    page.SetDimensions(300, 200);
    const content = isInContent ? new MobileVylUiContainerView() : page;
    if (isInContent) {
      page.AddView(content);
      content.SetHeight(count * 50);
    }
    const end = count - 1;
    const labels = Array.from({ length: count }, (_, i) => {
      const row = new MobileVylUiContainerView();
      content.AddView(row);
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
    // With this option, an element whose drawing the browser skips because of `content-visibility:
    // auto` counts as not visible.
    const isRendered = (i: number) => app.view(`label ${i}`).checkVisibility({ contentVisibilityAuto: true });
    await app.settle();
    await expect.poll(() => [isRendered(0), isRendered(end)]).toEqual([true, false]);
    expect(labels[end].GetWidth()).toBe(labels[0].GetWidth());

    // Changed while it is out of sight: the new width has to be found without the label being
    // drawn.
    labels[end].SetText("Valve and pump");
    await app.settle();
    expect(labels[end].GetWidth()).toBeGreaterThan(labels[0].GetWidth());
    page.ScrollToBottom();
    // In the very next frame, or there would be a blank one.
    await new Promise(requestAnimationFrame);
    await app.settle();
    expect(isRendered(end)).toBe(true);
    await expect.poll(() => [isRendered(0), isRendered(end)]).toEqual([false, true]);
    // Text wider than its frame would make `scrollWidth` larger than the solved width.
    expect(app.view(`label ${end}`).scrollWidth).toBe(labels[end].GetWidth());
  },
);

test("what is far off comes a moment later, or when it is scrolled to or gets the focus", async () => {
  const app = await startApp();
  const { MobileVylUiContainerView, MobileVylUiTextField, MobileVylUiVerticalScrollView } = app.ui;
  const open = async () => {
    // `shown` looks through the whole document, so fields of an earlier page would be counted too.
    app.root.RemoveAllViews();
    const page = new MobileVylUiVerticalScrollView();
    page.SetDimensions(300, 200);
    const fields = Array.from({ length: 60 }, (_, i) => {
      const row = new MobileVylUiContainerView();
      page.AddView(row);
      row.SetHeight(50);
      row.SetTopInset(i * 50);
      const field = new MobileVylUiTextField();
      field.FitInView(row);
      field.SetText(`Valve ${i}`);
      return field;
    });
    // The page is added last, so its rows and fields are all known before any of them has to be
    // shown.
    app.root.AddView(page);
    await app.settle();
    return { page, fields };
  };
  const shown = () => [...document.querySelectorAll("input")].map(({ value }) => value);
  // Rows of 50 in a height of 200: four are in sight.
  const first = ["Valve 0", "Valve 1", "Valve 2", "Valve 3"];

  const { fields } = await open();
  expect(shown()).toEqual(first);
  // People can scroll to the end at once.
  expect(document.querySelector(".scroll-y")?.scrollHeight).toBe(60 * 50);
  // This field has no input in the document yet. The text must be there once it gets one.
  fields[50].SetText("Pump");
  await expect.poll(shown).toHaveLength(60);
  expect(shown().slice(49, 52)).toEqual(["Valve 49", "Pump", "Valve 51"]);

  const { page } = await open();
  // The offset becomes 3000 - 200 = 2800, which is row 56. The rows between are still waiting.
  page.ScrollToBottom();
  await app.settle();
  expect(shown()).toEqual([...first, "Valve 56", "Valve 57", "Valve 58", "Valve 59"]);

  const last = (await open()).fields[59];
  // Nothing is awaited before the check, so the field has to come into the page within this call.
  last.RequestKeyboardOpen();
  expect(document.activeElement).toHaveProperty("value", "Valve 59");
});

test("among hundreds of views each is where it should be, comes to the front, and may leave its place", async () => {
  const app = await startApp();
  const { MobileVylUiContainerView, MobileVylUiVerticalScrollView } = app.ui;
  const page = new MobileVylUiVerticalScrollView();
  app.root.AddView(page);
  page.SetDimensions(300, 400);
  const add = (i: number) => {
    const row = new MobileVylUiContainerView();
    page.AddView(row);
    row.SetPlatformTargetId(`row ${i}`);
    row.SetHeight(40);
    row.SetTopInset(i * 40);
    row.SetBackgroundColor(255, 255, 255);
    return row;
  };
  const rows = Array.from({ length: 260 }, (_, i) => add(i));
  await app.settle();
  // Added once the others are on the page, so it has to join rows that are already in place.
  rows.push(add(260));
  const at = (y: number) => {
    const element = document.elementFromPoint(appWindow.left + 5, appWindow.top + y);
    return element?.closest<HTMLElement>("[data-id]")?.dataset.id;
  };
  const scrollTo = async (i: number) => {
    page.ScrollToVerticalOffset(i * 40);
    await app.settle();
    // People see a frame once it is drawn. Before that the browser may still have to find out what is in sight.
    await new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
  };
  await scrollTo(145);
  // The offset is 145 * 40 = 5800. A point at 220 is 5.5 rows further down, in row 150.
  expect([at(20), at(220), at(380)]).toEqual(["row 145", "row 150", "row 154"]);
  // Over rows that come after it, and far from its neighbours.
  rows[120].BringToFront();
  // From 4800 to 6040, which is 240 below the top edge. It covers row 151 there and leaves row 150
  // free.
  rows[120].SetYTranslation(31 * 40);
  await expect.poll(() => at(260)).toBe("row 120");
  expect(at(220)).toBe("row 150");
  // Rows 100 to 249 go, the moved one among them. The others keep their insets, so row 251 is
  // still at 10040.
  for (const row of rows.splice(100, 150)) page.RemoveView(row);
  await scrollTo(251);
  expect(at(380)).toBe("row 260");
});
