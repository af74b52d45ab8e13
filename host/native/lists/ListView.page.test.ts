/*
 * Runs the layer's lists, sectioned lists, grids and pickers on a real page and compares what is
 * shown with what the layer asked for. A test starts an app, has its rows named "section.index" by
 * supplyRows or by callbacks of its own, then scrolls, taps or types. Changes to a list take
 * effect later, in the layout pass, so app.settle() has to stand between a change and the
 * expectation about it. Expectations go by the geometry that seen and rowTop measure, since rows
 * outside the visible area and spare ones are in the page as well.
 */
import { expect, test } from "vitest";
import type {
  MobileVylUiAdapterView,
  MobileVylUiContainerView,
  MobileVylUiTextView,
} from "../../../src/framework/ui.ts";
import { startApp } from "../../../test/support/app.ts";
import { queue } from "../../bridge/queue.ts";
import { pressBack } from "../device/lifecycle.ts";

const count = 100_000;
type App = Awaited<ReturnType<typeof startApp>>;

/** Rows show their text, and a star when they are selected. */
function supplyRows(app: App, list: MobileVylUiAdapterView) {
  const { ui } = app;
  // Filled by ConfigureItemView with the index alone, not the section, and handed to the caller,
  // who can tell from it whether a row was configured twice.
  const asked: number[] = [];
  const createRow = () => {
    const row = new ui.MobileVylUiContainerView();
    row.SetBackgroundColor(255, 255, 255);
    row.AddView(new ui.MobileVylUiTextView());
    return row;
  };
  const show = (row: unknown, text: string) =>
    ((row as MobileVylUiContainerView).GetViews()[0] as MobileVylUiTextView).SetText(text);
  list.SelectItemsOnViewPressGesture = true;
  list.CreateItemView = list.CreateSectionHeaderView = createRow;
  list.ConfigureItemView = (view, index, section, isSelected) => {
    asked.push(index);
    show(view, `${section}.${index}${isSelected ? "*" : ""}`);
  };
  list.ConfigureSectionHeaderView = (view, section) => show(view, `Section ${section}`);
  app.root.AddView(list);
  list.SetPlatformTargetId("list");
  list.SetDimensions(300, 400);
  return asked;
}

/** The texts that are really seen, from top to bottom. */
function seen(app: App): string[] {
  const list = app.view("list");
  const bounds = list.getBoundingClientRect();
  // Spare rows stay in the page with their old texts, so they are left out by class. Half a pixel
  // of tolerance drops rows that merely touch an edge: at offset 0 with rows of 40 in a height of
  // 400, row 10 begins exactly at the lower edge and doesn't count. Sorting by place is needed
  // because rows stand in the page in the order in which they were made until the list rests.
  return [...list.querySelectorAll<HTMLElement>(".row:not(.spare) > *")]
    .map((row) => ({ row, place: row.getBoundingClientRect() }))
    .filter(({ place }) => place.bottom > bounds.top + 0.5 && place.top < bounds.bottom - 0.5)
    .sort((a, b) => a.place.top - b.place.top || a.place.left - b.place.left)
    .map(({ row }) => row.textContent ?? "");
}
/**
 * Both ends are included: span(0, 9) gives the ten texts from "0.0" to "0.9".
 */
const span = (from: number, to: number, section = 0) =>
  Array.from({ length: to - from + 1 }, (_, i) => `${section}.${from + i}`);

/** As the user does it. */
async function scrollTo(app: App, offset: number) {
  app.view("list").scrollTop = offset;
  // Setting scrollTop raises the scroll event no sooner than the next frame, ahead of that frame's
  // callbacks. Waiting for frames first makes sure that the list has heard of the scrolling before
  // settle looks for work to wait for.
  await new Promise(requestAnimationFrame);
  await new Promise(requestAnimationFrame);
  await app.settle();
}

test("a long list has views for the rows in sight only, and uses them again wherever it is", async () => {
  const app = await startApp();
  const list = new app.ui.MobileVylUiListView();
  const asked = supplyRows(app, list);
  let scrolls = 0;
  list.OnScrollStarted = () => void scrolls++;
  list.SetRowHeight(40);
  // A hundred changes before one layout pass must end in one reload. Were the rows asked for at
  // every call, the same indexes would appear in asked again and again.
  for (let i = 0; i < 100; i++) list.SetItemCount(count);
  await app.settle();
  expect(seen(app)).toEqual(span(0, 9));
  // However often it was told.
  expect(asked).toEqual([...new Set(asked)]);

  await app.tap("0.3");
  expect(seen(app)[3]).toBe("0.3*");
  for (let offset = 0; offset < 4000; offset += 370) await scrollTo(app, offset);
  const views = list.m_views.length;
  // Ten rows are in sight, and the margins add half the visible height, which is five more. The
  // row with the focus may be kept besides, so a bound of 20 holds wherever the list is.
  expect(views).toBeLessThan(20);
  // Half a row beyond row 70,000, so eleven rows are partly or wholly in sight instead of ten. The
  // number of views must still be the one from before, which shows that rows were used again.
  await scrollTo(app, 40 * 70_000 + 20);
  expect(seen(app)).toEqual(span(70_000, 70_010));
  expect([list.GetScrollOffset(), list.m_views.length]).toEqual([40 * 70_000 + 20, views]);
  // Once, unless the machine made pauses.
  expect(scrolls).toBeLessThan(5);

  list.SelectLastItem();
  await app.settle();
  // The last row ends at the lower edge, with the nine before it above.
  expect(seen(app)).toEqual([...span(count - 10, count - 2), `0.${count - 1}*`]);
  list.SelectFirstItem();
  list.SelectNextItemByPage();
  list.SelectNextItemByPage();
  await app.settle();
  expect(seen(app).at(-2)).toBe("0.20*");

  list.SetItemCount(3);
  await app.settle();
  expect(seen(app)).toEqual(span(0, 2));
  list.SetItemCount(0);
  await app.settle();
  expect(seen(app)).toEqual([]);
});

test("rows are there in the frame in which the list scrolls, whatever else is to be done", async () => {
  const app = await startApp();
  const list = new app.ui.MobileVylUiListView();
  supplyRows(app, list);
  list.SetRowHeight(40);
  list.SetItemCount(count);
  await app.settle();
  const element = app.view("list");
  const seenInFrame = new Promise((resolve) => {
    const doMore = () => queue.add("something else", () => {});
    // Capturing at the window comes before the list's own listener, so this other job is already
    // in the queue when the list learns that it was scrolled. Rows that waited for their turn
    // behind it could come too late.
    addEventListener("scroll", doMore, { capture: true, once: true });
    // A frame callback requested while a scroll event is handled still runs in that same frame,
    // before it is painted. So seen reads what the user would get to see first. Rows 100 to 109
    // can't be left over from before: at the top the list holds about fifteen.
    element.addEventListener("scroll", () => requestAnimationFrame(() => resolve(seen(app))));
  });
  element.scrollTop = 4000;
  expect(await seenInFrame).toEqual(span(100, 109));
});

test("keys lead from row to row, beyond those in sight, and go on after the list was scrolled", async () => {
  const app = await startApp();
  const list = new app.ui.MobileVylUiListView();
  supplyRows(app, list);
  list.SetRowHeight(100);
  list.SetItemCount(count);
  await app.settle();
  const focused = () => document.activeElement?.textContent;
  app.view("list").querySelector<HTMLElement>("[role=button]")?.focus();
  // Four rows of 100 fit. Six steps down from row 0 reach row 6, and showing it whole takes an
  // offset of 700 - 400 = 300, so rows 3 to 6 are in sight. The step up to row 5 needs no
  // scrolling, and Enter selects it.
  await app.type("{ArrowDown}{ArrowDown}{ArrowDown}{ArrowDown}{ArrowDown}{ArrowDown}");
  await app.type("{ArrowUp}{Enter}");
  expect(seen(app)).toEqual([...span(3, 4), "0.5*", "0.6"]);
  await app.type("{PageDown}");
  expect(focused()).toBe("0.8");

  await scrollTo(app, 50_000);
  // Row 8 is far out of sight now, but the list keeps the row that has the focus, so the next key
  // starts from there.
  expect(focused()).toBe("0.8");
  await app.type("{ArrowDown}");
  // Scrolling does as little as shows the whole row. Row 9 is reached from below, so its top comes
  // to the upper edge, at offset 900, and rows 9 to 12 are in sight.
  expect([focused(), seen(app)]).toEqual(["0.9", span(9, 12)]);
  await app.type("{End}");
  expect(focused()).toBe(`0.${count - 1}`);
  // Its row is gone, and with it the place from where to go on.
  list.SetItemCount(0);
  await app.settle();
  list.SetItemCount(20);
  await app.settle();
  // When the focused row was taken away, the list gave the focus to its own element. That is why
  // Home still reaches it and leads to row 0, and ArrowDown to row 1.
  await app.type("{Home}{ArrowDown}");
  expect(focused()).toBe("0.1");
});

test("Tab stops once at a list of buttons, at the row used last, and at each field of a list that has any", async () => {
  const app = await startApp();
  const list = new app.ui.MobileVylUiListView();
  supplyRows(app, list);
  list.SetRowHeight(40);
  list.SetItemCount(count);
  const addButton = (name: string) => {
    const button = new app.ui.MobileVylUiButton();
    button.SetLabel(name);
    app.root.AddView(button);
    button.SetDimensions(100, 40);
    // The list is 300 wide, so the button stands beside it and covers no row.
    button.SetLeftInset(400);
  };
  addButton("after");
  await app.settle();
  const tab = async (keys = "{Tab}") => {
    await app.type(keys);
    return document.activeElement?.textContent;
  };
  await scrollTo(app, 4000);
  await app.tap("0.103");
  // The calls run one after the other: into the list at the tapped row, out of it to the button,
  // and back to the same row. The other rows in sight are buttons too, yet none of them is a stop.
  expect([await tab(), await tab(), await tab("{Shift>}{Tab}{/Shift}")]).toEqual([
    "0.103*",
    "after",
    "0.103*",
  ]);
});

test("keys press a row that holds controls, too", async () => {
  const app = await startApp();
  const list = new app.ui.MobileVylUiListView();
  supplyRows(app, list);
  const createRow = list.CreateItemView;
  list.CreateItemView = () => {
    const row = createRow() as MobileVylUiContainerView;
    for (const name of ["Edit", "Remove"]) {
      const button = new app.ui.MobileVylUiButton();
      button.SetLabel(name);
      row.AddView(button);
    }
    return row;
  };
  list.SetRowHeight(40);
  list.SetItemCount(5);
  await app.settle();
  app.view("list").focus();
  // The focus begins on the list itself, so the first ArrowDown leads to row 0 and the second to
  // row 1. Enter has to press the row and neither of the buttons in it.
  await app.type("{ArrowDown}{ArrowDown}{Enter}");
  expect(list.GetSelectedItems()).toEqual([{ index: 1, sectionIndex: 0 }]);
});

test("whoever types in a row and scrolls on loses no letter, and the row that hears of it is the right one", async () => {
  const app = await startApp();
  const list = new app.ui.MobileVylUiListView();
  const texts = Array.from({ length: 200 }, (_, row) => `${row}:`);
  const heard: string[] = [];
  list.CreateItemView = () => {
    const field = new app.ui.MobileVylUiTextField();
    field.OnChange = () => {
      // The text goes to whichever row the field belongs to at that moment. If a field were given
      // to another row before its change was heard, the letters would end up in the wrong entry.
      texts[field.m_index ?? -1] = field.GetText();
    };
    field.OnBlur = () => void heard.push(`blur of ${field.m_index}`);
    return field;
  };
  list.ConfigureItemView = (view, position) => (view as MobileVylUiTextView).SetText(texts[position]);
  app.root.AddView(list);
  list.SetPlatformTargetId("list");
  list.SetDimensions(300, 400);
  list.SetRowHeight(40);
  list.SetItemCount(texts.length);
  await app.settle();
  const fields = () => [...app.view("list").querySelectorAll<HTMLInputElement>(".row:not(.spare) input")];

  await app.tap(fields()[2]);
  await app.type("{End}ab");
  for (let offset = 400; offset < 4000; offset += 400) await scrollTo(app, offset);
  await app.type("c");
  // Row 2 was scrolled far away, but its field has neither been used for another row nor lost the
  // focus: all three letters are in its entry, and no blur was heard.
  expect([texts[2], heard]).toEqual(["2:abc", []]);
  // The row is seen again, as a whole.
  const written = fields().find(({ value }) => value === "2:abc");
  // Without the row this is NaN, which fails the comparison below.
  const top = written?.getBoundingClientRect().top ?? Number.NaN;
  expect(top).toBeGreaterThanOrEqual(app.view("list").getBoundingClientRect().top);

  // What lies where the row would be takes no keys from it.
  const button = new app.ui.MobileVylUiButton();
  button.SetLabel("above");
  app.root.AddView(button);
  button.SetDimensions(300, 100);
  list.SetTopInset(100);
  // Row 2 reaches from 80 to 120, so at offset 150 it would lie 70 to 30 above the list's upper
  // edge, just where the button now is. Tab must go on from row 2 to row 3 all the same.
  await scrollTo(app, 150);
  await app.type("{Tab}");
  expect((document.activeElement as HTMLInputElement).value).toBe("3:");

  // Letters of which the layer hasn't heard yet, while it changes the rows.
  await app.type("{End}");
  queue.add("something long", () => {
    const field = document.activeElement as HTMLInputElement;
    field.value += "x";
    field.dispatchEvent(new InputEvent("input", { bubbles: true }));
    // The reload is asked for in the same job as the typing. Row 3 is filled again from texts, so
    // the change has to arrive there first, or the old "3:" would come back.
    list.Update();
  });
  await app.settle();
  expect([texts[3], fields().some(({ value }) => value === "3:x")]).toEqual(["3:x", true]);

  // Emptied in place, because the OnBlur callbacks hold this very array.
  heard.length = 0;
  list.SetItemCount(3);
  await app.settle();
  list.SetItemCount(texts.length);
  await app.settle();
  // Row 3 no longer exists with three rows, so its field loses the focus. The list holds the row
  // back until the layer has heard of that, which is why the blur still names index 3 and comes
  // once.
  expect(heard).toEqual(["blur of 3"]);
  expect(fields().map(({ value }) => value)).toContain("3:x");
  // By Tab one comes to all fields, in their order, though rows have been used for others.
  await scrollTo(app, 2000);
  await app.tap(fields().find(({ value }) => value === "52:") as HTMLElement);
  const order: string[] = [];
  // At offset 2000 rows 50 to 59 are in sight. Fifteen steps from row 52 lead to row 67, so the
  // list has to scroll and fill rows on the way, and to keep their order in the page right.
  for (let i = 0; i < 15; i++) {
    await app.type("{Tab}");
    order.push((document.activeElement as HTMLInputElement).value);
  }
  expect(order).toEqual(texts.slice(53, 68));
});

test("rows of different heights stay where they are while those above them become known", async () => {
  const app = await startApp();
  const list = new app.ui.MobileVylUiSectionListView();
  supplyRows(app, list);
  list.SetRowHeight(40);
  list.SetSectionHeaderHeight(20);
  // Rows of 90 among rows of 40 make any estimate for lines not yet seen wrong, so the place of
  // row 500 in section 60 can't be reckoned exactly beforehand.
  for (let position = 0; position < count; position += 3) list.SetCustomRowHeight(position, 90);
  list.SetSectionCount(100);
  for (let section = 0; section < 100; section++) list.SetItemCount(1000, section);
  list.ScrollItemIntoView(500, 60);
  await app.settle();
  expect(seen(app).at(-1)).toBe("60.500");
  const place = () => rowTop(app, "60.500");
  const before = place();
  for (let i = 1; i <= 4; i++) {
    // Read anew in every round: when rows above turn out higher or lower than estimated, the list
    // corrects its offset so that the rows in sight stay. A target reckoned from the first offset
    // would miss that.
    const { scrollTop } = app.view("list");
    await scrollTo(app, scrollTop - 30);
    // With 0 digits, toBeCloseTo allows a difference of less than half a pixel. Scrolling up by 30
    // must move the row down by 30 and no further.
    expect(place()).toBeCloseTo(before + 30 * i, 0);
  }
  list.Update();
  // Until the reload nobody knows which view shows what.
  expect(list.GetItemView(500, 60)).toBeUndefined();
  await app.settle();
  expect(place()).toBeCloseTo(before + 120, 0);
  expect(list.GetItemView(500, 60)).toBeDefined();

  list.ScrollToBottom();
  await app.settle();
  expect(seen(app).at(-1)).toBe("99.999");
  // Index -1 stands for the header of the section.
  list.ScrollItemIntoView(-1, 0);
  await app.settle();
  expect(seen(app)[0]).toBe("Section 0");
});

test("rows that have other heights after a reload tell that all may have", async () => {
  const app = await startApp();
  const list = new app.ui.MobileVylUiSectionListView();
  supplyRows(app, list);
  list.SetRowHeight(40);
  list.SetItemCount(40);
  await app.settle();
  // The last offset, 1200, is the end of 40 rows of 40 in a height of 400. So every row has been
  // measured at the old height before it changes.
  for (let offset = 0; offset <= 1200; offset += 200) await scrollTo(app, offset);
  list.SetRowHeight(60);
  list.Update();
  await app.settle();
  // Only the rows around the visible ones are asked for again. If the others kept their measured
  // 40, the length would stay below 2400; the list has to forget them all once one row differs.
  expect(app.view("list").scrollHeight).toBe(60 * 40);
});

function rowTop(app: App, text: string): number {
  const rows = [...app.view("list").querySelectorAll(".row:not(.spare) > *")];
  // NaN for a row that isn't there is equal or close to no number, so the expectations fail
  // instead of passing by chance.
  return rows.find((row) => row.textContent === text)?.getBoundingClientRect().top ?? Number.NaN;
}

test("an empty list may be scrolled, and a row that fails leaves its place empty until it is asked for again", async () => {
  const app = await startApp();
  const list = new app.ui.MobileVylUiSectionListView();
  supplyRows(app, list);
  list.SetRowHeight(40);
  await app.settle();
  // Without lines the goal is offset 0, and the list must still be able to take rows afterwards.
  list.ScrollItemIntoView(0, 0);
  await app.settle();
  list.SetItemCount(4);
  list.ScrollItemIntoView(-1, 0);
  await app.settle();
  expect(seen(app)).toEqual(span(0, 3));

  const configure = list.ConfigureItemView;
  list.ConfigureItemView = (view, index, section, isSelected) => {
    // The failure must stay with this row: rows 0, 1 and 3 are shown, and the old view of row 2
    // mustn't be seen in its place.
    if (index === 2) throw new Error("A row without its data");
    configure(view, index, section, isSelected);
  };
  list.Update();
  await app.settle();
  expect(seen(app)).toEqual(["0.0", "0.1", "0.3"]);
  list.ConfigureItemView = configure;
  list.Update();
  await app.settle();
  expect(seen(app)).toEqual(span(0, 3));
});

test("a list whose rows all fail asks for a few", async () => {
  const app = await startApp();
  const list = new app.ui.MobileVylUiListView();
  let asked = 0;
  list.CreateItemView = () => {
    asked += 1;
    throw new Error("No rows");
  };
  app.root.AddView(list);
  list.SetItemCount(count);
  await app.settle();
  // No height is known here, and a line counts for at least one unit, so filling the visible
  // height could take hundreds of questions. The list stops after five failures in a row; the
  // bound leaves room for more than one refresh.
  expect(asked).toBeLessThan(20);
});

test("rows that are used again after the list was empty have their pictures", async () => {
  const app = await startApp();
  const list = new app.ui.MobileVylUiListView();
  list.CreateItemView = () => {
    const picture = new app.ui.MobileVylUiImageView();
    // Set when the view is made and not again, as there is no ConfigureItemView. A view that is
    // used again has to get its picture back by itself.
    picture.SetPath(new app.ui.MobileVylUiAssetPath("images/locate.png"));
    return picture;
  };
  app.root.AddView(list);
  list.SetPlatformTargetId("list");
  list.SetRowHeight(40);
  const sources = () => [...app.view("list").querySelectorAll("img")].map(({ src }) => src);
  list.SetItemCount(5);
  await app.settle();
  const before = sources();
  list.SetItemCount(0);
  await app.settle();
  expect(sources()).not.toContain(before[0]);
  list.SetItemCount(5);
  await app.settle();
  expect(sources()).toEqual(before);
});

test("a grid fills its width, and a cell's size may change while it shows", async () => {
  const app = await startApp();
  const grid = new app.ui.MobileVylUiGridView();
  supplyRows(app, grid);
  grid.SetColumnWidth(90);
  grid.SetRowHeight(80);
  grid.SetMinimumHorizontalSpacing(10);
  grid.SetVerticalSpacing(20);
  grid.SetItemCount(count);
  // Before it has a size.
  grid.ScrollItemIntoView(5001);
  await app.settle();
  expect(seen(app)).toContain("0.5001");
  grid.ScrollToTop();
  await app.settle();
  // Three columns fit: 3 * 90 + 2 * 10 = 290 of 300. A line takes 80 + 20 = 100, so four lines, or
  // twelve cells, are in sight.
  expect(seen(app)).toEqual(span(0, 11));
  grid.SetColumnWidth(140);
  grid.SetRowHeight(180);
  await app.settle();
  // Now two columns fit, as 2 * 140 + 10 = 290, and a line takes 200: two lines with four cells.
  expect(seen(app)).toEqual(span(0, 3));
  grid.SelectItem(5001, 0);
  grid.ScrollItemIntoView(5001);
  await app.settle();
  expect(seen(app)).toContain("0.5001*");
  // The border leaves room for one column less, and comes on top of the padding.
  grid.SetColumnWidth(145);
  grid.SetTopPadding(20);
  grid.SetBorderWidth(1);
  grid.ScrollToTop();
  await app.settle();
  expect(rowTop(app, "0.0") - app.view("list").getBoundingClientRect().top).toBe(21);
  grid.ScrollItemIntoView(5001);
  await app.settle();
  expect(seen(app)).toContain("0.5001*");
});

test("a picker shows what was picked, by touch or by keys", async () => {
  const app = await startApp();
  const picker = new app.ui.MobileVylUiPickerControl();
  app.root.AddView(picker);
  picker.SetPlatformTargetId("picker");
  picker.SetDimensions(200, 40);
  picker.SetRowHeight(40);
  picker.CreateItemView = () => new app.ui.MobileVylUiTextView();
  picker.ConfigureItemView = (view, position) => (view as MobileVylUiTextView).SetText(`Pick ${position}`);
  const picked: number[] = [];
  picker.OnItemSelected = (position) => void picked.push(position);
  picker.SetItemCount(5);
  await app.settle();
  await app.tap("picker");
  await app.tap("Pick 3");
  expect([picked, app.texts()]).toEqual([[3], ["Pick 3"]]);
  app.view("picker").focus();
  await app.type("{ArrowDown}{ArrowDown}");
  // Row 4 is the last of five, so the second ArrowDown changes nothing and reports nothing.
  expect([picked, app.texts()]).toEqual([[3, 4], ["Pick 4"]]);

  // The list opens at the picked row, every time.
  picker.SetItemCount(100);
  await app.type("{End}");
  // End picked row 99. Row 98 can be tapped only if the list opens near the end, and row 97 only
  // if it does so again the next time.
  for (const row of [98, 97]) {
    await app.tap("picker");
    await app.tap(`Pick ${row}`);
    expect(picked.at(-1)).toBe(row);
  }

  await app.tap("picker");
  expect(app.texts().length).toBeGreaterThan(1);
  // The callback is for a Back that nothing else has used. The open list has to take it and close,
  // with the picked row as it was.
  pressBack(() => expect.fail("Back was for the list"));
  await app.settle();
  expect(app.texts()).toEqual(["Pick 97"]);
});
