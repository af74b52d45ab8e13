/*
 * Checks how a browser filters, sorts, lays out and remembers, by driving it as an owner would and
 * reading back what it shows. Items go in through a replaced `FetchItems`, which answers within
 * the same call, so expectations can follow `Refresh` directly. What shows is read through
 * `GetItem`, which sorts on demand. Settings are static and shared by browsers with the same
 * picker id, so they are cleared before each test.
 */
import { beforeEach, expect, test, vi } from "vitest";
import "../../../../test/support/kitHost.ts";
import { MobileVylUiView } from "../../../framework/ui.ts";
import { ThumbnailTileMode } from "../../enums.ts";
import { type Item, OstrelUiGridListView } from "./OstrelUiGridListView.ts";
import { OstrelUiGridListViewModeButton } from "./OstrelUiGridListViewModeButton.ts";

const { Tile, List } = ThumbnailTileMode;
beforeEach(() => {
  OstrelUiGridListView.LastSettings = {};
  OstrelUiGridListView.LatinizeLatinSearches = false;
});

/**
 * `Refresh` must come before any reading: until the browser has been shown, `UpdateFilteredItems`
 * gives its views no items.
 */
function createBrowser(items: Item[], ...values: ConstructorParameters<typeof OstrelUiGridListView>) {
  const browser = new OstrelUiGridListView(...values);
  browser.CreateItemView = () => new MobileVylUiView();
  browser.FetchItems = vi.fn(() => {
    browser.SetItems(items);
    browser.UpdateFilteredItems();
  });
  return browser;
}
/**
 * The view that isn't in use is set to 0 items, so the sum is the count of the active one in
 * either mode.
 */
const shown = (browser: OstrelUiGridListView, field = "name") => {
  const count = browser.m_gridView.GetItemCount() + browser.m_listView.GetItemCount();
  return Array.from({ length: count }, (_, position) => browser.GetItem(position)[field]);
};
const fruit = [
  { name: "cherry", number: "B7", size: 10 },
  { name: "apple", number: "a1", size: 9 },
  { name: "Banana", number: "ab", size: 100 },
];

test("sorts by texts and numbers, or not at all; descending is the exact reverse", () => {
  const browser = createBrowser(fruit);
  browser.Refresh();
  // Sizes compare as numbers, 9, 10, 100; as texts 10 and 100 would come before 9. An empty field
  // keeps the order of arrival.
  for (const [field, ascending] of [
    ["name", ["apple", "Banana", "cherry"]],
    ["size", ["apple", "cherry", "Banana"]],
    ["", ["cherry", "apple", "Banana"]],
  ] as const) {
    browser.SetSortByField(field);
    browser.SetSortDescending(false);
    expect(shown(browser)).toEqual(ascending);
    browser.SetSortDescending(true);
    expect(shown(browser)).toEqual([...ascending].reverse());
  }
  // The direction is still descending here, so position 3 of 3 items reads index 3 - 1 - 3 = -1,
  // which must give null too.
  expect(browser.GetItem(3)).toBeNull();
  // The sorted copy is kept for each field until the next filtering, so both calls give the same
  // array.
  expect(browser.GetItemsBy("size")).toBe(browser.GetItemsBy("size"));
});

test("items that were renamed, replaced or added since the last search are in order", () => {
  const items = structuredClone(fruit);
  const browser = createBrowser(items);
  browser.Refresh();
  expect(shown(browser)).toEqual(["apple", "Banana", "cherry"]);
  items[0].name = "almond";
  browser.SetSearchText("a");
  expect(shown(browser)).toEqual(["almond", "apple", "Banana"]);
  // The last sorted order still holds the old object. Only 2 of its items are among the 3 filtered
  // ones, so sorting starts from the filtered list instead.
  items[1] = { name: "Blackberry", number: "", size: 1 };
  browser.SetSearchText("");
  expect(shown(browser)).toEqual(["almond", "Banana", "Blackberry"]);
  items.push({ name: "aloe", number: "", size: 1 });
  browser.UpdateFilteredItems();
  expect(shown(browser)).toEqual(["almond", "aloe", "Banana", "Blackberry"]);
});

test("searches the whole text in several fields, without regard to case, and accents if that is wanted", () => {
  const items = [
    ...fruit,
    { name: "Éclair a b", number: "", size: 1 },
    { name: "xABy", number: "ab", size: 2 },
  ];
  // Searching writes folded texts onto the items themselves; the copy keeps them out of `fruit`.
  const browser = createBrowser(structuredClone(items));
  browser.SetFilterByFields(["name", "number"]);
  browser.SetSortByField("");
  browser.Refresh();
  const find = (text: string) => {
    browser.SetSearchText(text);
    return shown(browser);
  };
  expect(find("ab")).toEqual(["Banana", "xABy"]);
  expect(find("A B")).toEqual(["Éclair a b"]);
  expect(find("eclair")).toEqual([]);
  // Latinized texts have keys of their own, so those folded by the searches above aren't reused.
  // "ÉCL" has an accent itself and is compared with the accented text.
  OstrelUiGridListView.LatinizeLatinSearches = true;
  expect([find("eclair"), find("ÉCL")]).toEqual([["Éclair a b"], ["Éclair a b"]]);
  browser.HaveCustomFilter = () => true;
  browser.CustomFilter = ({ size }) => size > 9;
  // The custom filter admits sizes 10 and 100, and the search then narrows these; without a search
  // text both stay.
  expect([find("a"), find("")]).toEqual([["Banana"], ["cherry", "Banana"]]);
  browser.SetFilterByField("unknown");
  expect(find("a")).toEqual([]);
});

test("tells why nothing shows: no items, none found, or no answer yet", () => {
  const items: Item[] = [];
  const browser = createBrowser(items);
  browser.SetEmptyTitle("Nothing");
  browser.SetEmptyDescription("here");
  browser.SetEmptySearchTitle("Not found");
  const message = () =>
    [browser.m_emptyTitleView, browser.m_emptyDescriptionView].map(
      (view) => view?.IsVisible() && view.GetText(),
    );
  browser.Refresh();
  expect([message(), browser.m_gridView.IsVisible()]).toEqual([["Nothing", "here"], false]);
  items.push({ name: "one" });
  browser.SetSearchText("two");
  expect(message()).toEqual(["Not found", false]);
  browser.SetSearchText("o");
  expect([message(), browser.m_gridView.IsVisible()]).toEqual([[false, false], true]);
  // Without a list the search text, still "o", plays no part: the title for an empty list shows.
  browser.SetItems(null);
  browser.UpdateFilteredItems();
  expect(message()).toEqual(["Nothing", "here"]);
  browser.SetEmptyTitle(null);
  browser.SetItems([]);
  browser.SetSearchText("two");
  expect(message()).toEqual(["Not found", false]);
  browser.SetSearchText("");
  expect(message()).toEqual([false, false]);
});

test("another mode shows the same items without a new fetch; the button says what it switches to", () => {
  const browser = createBrowser(fruit);
  // Before the first showing this only stores the mode.
  browser.SetMode(List);
  expect(browser.FetchItems).not.toHaveBeenCalled();
  browser.Refresh();
  browser.Refresh();
  const button = new OstrelUiGridListViewModeButton(browser);
  button.OnModeChanged = vi.fn();
  expect(button.GetTooltip()).toBe("Grid View");
  button._OnMode();
  expect([button.GetTooltip(), button._GetModeIcon(), browser.GetMode()]).toEqual([
    "List View",
    "list_24.png",
    Tile,
  ]);
  expect([browser.m_gridView.GetItemCount(), browser.m_listView.GetItemCount()]).toEqual([3, 0]);
  expect(browser.FetchItems).toHaveBeenCalledOnce();
  expect(button.OnModeChanged).toHaveBeenCalledOnce();
});

test("the columns fill the width, and there is always one", () => {
  const browser = createBrowser([]);
  browser.SetMinimumHorizontalSpacing(8);
  const sizesAt = (width: number) => {
    browser.GetWidth = () => width;
    browser.OnLayoutChanged();
    return [browser.m_gridView.GetColumnWidth(), browser.m_gridView.GetRowHeight()];
  };
  // floor((1000 + 8) / 100) = 10 columns; floor((1000 - 9 * 8) / 10) = 92 wide; floor(92 * 0.75) =
  // 69 high.
  expect(sizesAt(1000)).toEqual([92, 69]);
  expect(sizesAt(40)).toEqual([40, 30]);
  browser.SetGridRowHeight(150);
  // A row height is applied only when the column width changes. Width 0 counts as unknown, so the
  // screen's width or 1024 takes the place of 40.
  expect(sizesAt(0)[1]).toBe(150);
});

test("what was chosen last comes back for the same picker id; what was scrolled to, once", () => {
  const browser = createBrowser(fruit, "files", List);
  browser.Refresh();
  browser.SetSortByField("size");
  browser.SetSearchText("a");
  browser.m_listView.GetScrollOffset = () => 300;
  // Settings are recorded here; the two calls that follow must do nothing on a destroyed browser.
  browser._OnDestroy();
  browser.UpdateFilteredItems();
  browser.Refresh();

  const next = createBrowser(fruit, "files", Tile);
  const scrolls = vi.spyOn(next, "ScrollToVerticalOffset");
  // The remembered mode wins over the one passed in. The search text is excluded from recording by
  // default, so it starts empty.
  expect([next.GetMode(), next.GetSortByField(), next.GetSearchText()]).toEqual([List, "size", ""]);
  next.Refresh();
  next.UpdateFilteredItems();
  expect(scrolls).toHaveBeenCalledExactlyOnceWith(300);
  expect(createBrowser(fruit, "others").GetMode()).toBe(Tile);

  // From here on only the mode is recorded at the end, so "size" from the first browser outlasts
  // "name".
  next.SetRememberLastSettings(false);
  next.SetSortByField("name");
  next.SetMode(Tile);
  next._OnDestroy();
  expect([createBrowser([], "files").GetMode(), createBrowser([], "files").GetSortByField()]).toEqual([
    Tile,
    "size",
  ]);
});
