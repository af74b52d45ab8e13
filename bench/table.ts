/** The kit's table of 10,000 rows and ten columns, next to a plain list whose rows hold as many texts. */
import { rootContainer } from "../host/workbench/index.ts";
import { kit, ui } from "../host/workbench/ui.ts";
import { compare, type Steps, timeSteps } from "./compare.ts";
import type { Measure } from "./measure.ts";

const width = 200;
const height = 44;
const keys = ["a", "b", "c", "d", "e", "f", "g", "h", "i", "j"];
/**
 * Item 7 is `{ a: "a 7", b: "b 7", ... }`. Table and list show the same items.
 */
const items = Array.from({ length: 10_000 }, (_, index) =>
  Object.fromEntries(keys.map((key) => [key, `${key} ${index}`])),
);

type Step = "make" | "page" | "side" | "remove";

/**
 * Works for both versions because each gives its scrolling parts the ids "rows" and "columns". The
 * elements are looked up at every step, as each `make` builds new ones.
 */
function scroll(make: () => void): Steps<Step> {
  const element = (id: string) => document.querySelector(`[data-id=${id}]`) as HTMLElement;
  return {
    make,
    page() {
      element("rows").scrollTop += element("rows").clientHeight;
    },
    side() {
      const columns = element("columns");
      // Goes half a window to the right, or back to the start if it is there already. That is why
      // `side` stands twice in the order: both directions are measured, and the second ends where
      // the first began.
      columns.scrollLeft = columns.scrollLeft > 0 ? 0 : columns.clientWidth / 2;
    },
    remove() {
      rootContainer().RemoveAllViews();
    },
  };
}

function makeTable(): void {
  const { OstrelUiTableView, TABLE_COLUMN_TYPE } = kit();
  const columns = keys.map((key) => ({ key, title: key, type: TABLE_COLUMN_TYPE.TEXT, width }));
  const table = new OstrelUiTableView(columns);
  table.SetPlatformTargetId("columns");
  table.grid.SetPlatformTargetId("rows");
  rootContainer().AddView(table);
  table.SetItems(items);
  table.Show();
}

function makeList(): void {
  const classes = ui();
  // Two scrollers, one in the other: this one moves sideways over a list that is 10 * 200 = 2,000
  // wide, and the list itself scrolls down.
  const page = new classes.MobileVylUiHorizontalScrollView();
  page.SetPlatformTargetId("columns");
  const list = new classes.MobileVylUiListView();
  list.SetPlatformTargetId("rows");
  list.SetRowHeight(height);
  list.SetWidth(width * keys.length);
  // Makes a row with empty texts, column "d" at 600. `ConfigureItemView` fills them in for a
  // position.
  list.CreateItemView = () => {
    const row = new classes.MobileVylUiContainerView();
    row.SetBackgroundColor(220, 224, 227);
    for (const index of keys.keys()) {
      const text = new classes.MobileVylUiTextView();
      text.SetWidth(width);
      text.SetLeftInset(index * width);
      row.AddView(text);
    }
    return row;
  };
  list.ConfigureItemView = (row, position) => {
    // Pairs texts with keys by their place in the row, so a row may hold nothing but its texts, in
    // the order of `keys`.
    for (const [index, text] of row.m_views.entries()) {
      (text as InstanceType<typeof classes.MobileVylUiTextView>).SetText(items[position][keys[index]]);
    }
  };
  page.AddView(list);
  rootContainer().AddView(page);
  // The count comes last, when the list knows how to make and fill its rows.
  list.SetItemCount(items.length);
}

export async function measureTable(): Promise<Measure[]> {
  const pages = Array<"page">(10).fill("page");
  const order: Step[] = ["make", ...pages, "side", "side", "remove"];
  const [table, list] = await timeSteps(order, scroll(makeTable), scroll(makeList));
  return [
    compare("Scroll a table of ten columns by a page", table.page, list.page, 1.5),
    compare("Scroll it sideways", table.side, list.side, 1.5),
  ];
}
