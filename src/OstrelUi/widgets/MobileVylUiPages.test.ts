/*
 * Checks the order of the items and both ways to choose one: by selection, which reports whether
 * it changed, and by visibility, which tells the host. Each test makes its own container with
 * `create`, whose items carry their index as id, so results can be compared as short lists of ids.
 * Nothing is laid out; only flags, callbacks and messages to the host are read.
 */
import { expect, test } from "vitest";
import { host } from "../../../test/support/kitHost.ts";
import { MobileVylUiView } from "../../framework/ui.ts";
import { MobileVylUiPages, type PageItem } from "./MobileVylUiPages.ts";

/** Pages with the items "0", "1" and so on. */
function create(count = 3) {
  const pages = new MobileVylUiPages();
  const items = Array.from({ length: count }, (_, index) => {
    const item: PageItem = new MobileVylUiView();
    item.SetPlatformTargetId(String(index));
    pages.AddItem(item);
    return item;
  });
  // Reads each item's own flag, so an item counts as shown even while the container is hidden.
  const shown = () =>
    pages.m_items.filter((item) => item.m_visible).map((item) => item.GetPlatformTargetId());
  return { pages, items, shown };
}

test("items are kept in order, and none shows until one is chosen", () => {
  const { pages, items, shown } = create(2);
  const first = new MobileVylUiView();
  // An index past the end appends: the order is now `first`, "0", "1" and the unnamed view, so
  // index 4 is empty.
  expect(pages.InsertItemAtIndex(first, 0).InsertItemAtIndex(new MobileVylUiView(), 9)).toBe(pages);
  expect([pages.GetItemAtIndex(0), pages.GetItemAtIndex(2), pages.GetItemAtIndex(4)]).toEqual([
    first,
    items[1],
    undefined,
  ]);
  // Ids are compared as strings, so the number 1 finds "1".
  expect([pages.GetItemWithPlatformTargetId(1), pages.GetItemWithPlatformTargetId("x")]).toEqual([
    items[1],
    undefined,
  ]);
  expect([shown(), pages.GetActiveItem(), pages.m_items.every((item) => item.GetParent() === pages)]).toEqual(
    [[], undefined, true],
  );
});

test("a selected item shows alone; those concerned hear of it once, and one that fails stops nothing", () => {
  const { pages, items, shown } = create();
  const heard: string[] = [];
  pages.OnItemSelected = (item) => heard.push(`selected ${item?.GetPlatformTargetId()}`);
  items[0].WillHideDrawerItem = () => heard.push("hides 0");
  items[1].OnPageSelected = () => heard.push("page 1");
  items[2].WillHideDrawerItem = () => {
    throw new Error("No");
  };
  expect([pages.SelectItem(items[1]), pages.SelectItem(items[1]), shown()]).toEqual([true, false, ["1"]]);
  // Every item but the selected one is told to hide, even if it never showed. The error of the
  // third is caught, so the owner and then the page still hear.
  expect(heard).toEqual(["hides 0", "selected 1", "page 1"]);
  expect([pages.SelectItem(new MobileVylUiView()), pages.SelectItemAtIndex(3), shown()]).toEqual([
    false,
    false,
    ["1"],
  ]);
  // Selecting nothing is a change the first time; after that, null is already the selection.
  expect([pages.SelectItem(), shown(), pages.SelectItem(null)]).toEqual([true, [], false]);
});

test("when an item is removed, the selection stays, or goes to what took its place", () => {
  // Selected, removed and what shows then. For [2, 0] the selected index moves down to 1, which is
  // still "2"; for [2, 2] it is limited to the new last index, 1. With -1 nothing was selected,
  // and nothing gets selected.
  for (const [selected, removed, expected] of [
    [2, 0, ["2"]],
    [0, 2, ["0"]],
    [1, 1, ["2"]],
    [2, 2, ["1"]],
    [-1, 1, []],
  ] as const) {
    const { pages, items, shown } = create();
    pages.SelectItemAtIndex(selected);
    pages.RemoveItem(items[removed], true);
    expect([selected, removed, shown(), items[removed].__destroyed]).toEqual([
      selected,
      removed,
      expected,
      true,
    ]);
  }
  const { pages, items, shown } = create(1);
  pages.SelectItemAtIndex(0);
  // With no items left there is no replacement, so the selection is cleared.
  pages.RemoveItem(items[0], true);
  expect([shown(), pages._selectedItem]).toEqual([[], null]);
});

test("by visibility: the host hears of an item that comes into view", () => {
  const { pages, items, shown } = create();
  const told = () => host.take("__sendMobileVylMessageToUiThread").length;
  // Drops what making the items has sent, so that only activations are counted.
  host.take();
  pages.ActivateItem(items[1]);
  // The item is visible already, so no second message goes out.
  pages.ActivateItemAtIndex(1);
  expect([shown(), told(), pages.IsItemSelected(items[1]), pages.GetActiveItem()]).toEqual([
    ["1"],
    1,
    true,
    items[1],
  ]);
  pages.Hide();
  expect([pages.IsItemSelected(items[1]), pages.GetActiveItem()]).toEqual([false, undefined]);
  pages.ActivateItem(new MobileVylUiView());
  // An unknown view changes nothing, and the hidden container's item keeps its own flag.
  expect(shown()).toEqual(["1"]);
  pages.ActivateItemAtIndex(-1);
  pages.RemoveItemAtIndex(0);
  pages.RemoveItemAtIndex(7);
  // Hiding all and removing items sends no message.
  expect([shown(), pages.m_items, told()]).toEqual([[], items.slice(1), 0]);
});
