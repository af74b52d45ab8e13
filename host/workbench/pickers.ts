/** The kit's panels to choose from: the order of a list, on a light and on a dark bar. */
import type { SortableBrowser } from "../../src/OstrelUi/pickers/SortButton.ts";
import type { SampleScreen } from "./index.ts";
import { kit, type Ui } from "./ui.ts";

/**
 * Forty made-up models are listed through a browser object, and two sort buttons are built on that
 * one browser. A button passes its choice in through SetSortByField and SetSortDescending, which
 * just store it. Refresh then rebuilds the shown array and tells the list to update, so a stored
 * choice is not seen before Refresh runs. Item views read the shown array by position.
 */
interface Model {
  name: string;
  creationDate: string;
  fileSize: number;
}
/**
 * 17 and 13 share no factor with 40, so the names and the sizes each run through 1 to 40 once, in
 * different orders. Index 1 gives Pump hall 18 with 14 MB.
 */
const models: Model[] = Array.from({ length: 40 }, (_, index) => ({
  name: `Pump hall ${((index * 17) % 40) + 1}`,
  creationDate: `2024-0${(index % 9) + 1}-1${index % 10}`,
  fileSize: ((index * 13) % 40) + 1,
}));

/** As small as a browser can be that the button sorts. */
function createBrowser(ui: Ui) {
  let field: keyof Model = "name";
  let isDescending = false;
  let shown = models;
  const list = new ui.MobileVylUiSectionListView();
  list.Configure({ rowHeight: 48 });
  list.CreateItemView = () => new ui.MobileVylUiTextView();
  list.ConfigureItemView = (view, position) => {
    const { name, creationDate, fileSize } = shown[position];
    const text = `${name}   ${creationDate}   ${fileSize} MB`;
    view.Configure({ text: { text, size: 16 } } as object);
  };
  const browser: SortableBrowser = {
    m_listView: list,
    GetMode: () => 1,
    SetSortDescending: (descending) => {
      isDescending = descending;
    },
    SetSortByField: (name) => {
      field = name as keyof Model;
    },
    ScrollToVerticalOffset: (offset) => list.ScrollToVerticalOffset(offset),
    Refresh: () => {
      // Numeric comparison puts Pump hall 2 before Pump hall 10, and 9 MB before 10 MB although
      // sizes are compared as strings.
      const compare = new Intl.Collator("en", { numeric: true }).compare;
      // The copy matters, since sort works in place and would reorder models itself.
      shown = [...models].sort((a, b) => compare(String(a[field]), String(b[field])));
      if (isDescending) shown.reverse();
      list.Update();
    },
  };
  return browser;
}

export const pickers: SampleScreen = (container, ui) => {
  const { OstrelUi } = kit();
  const { SmallMargin, ToolbarSize } = OstrelUi.LayoutScheme.current;
  const browser = createBrowser(ui);

  const bar = (background: number, button: InstanceType<Ui["MobileVylUiView"]>) => {
    const view = new ui.MobileVylUiContainerView();
    view.Configure({ height: ToolbarSize, background });
    view.FillH([button], null, 0, SmallMargin, 0);
    return view;
  };
  const fields = ["Name", "Date", "Size"];
  const names = ["name", "creationDate", "fileSize"];
  const byField = new OstrelUi.SortButton(browser, 0xffffffff, fields, names);
  byField.SetPlatformTargetId("byField");
  const byOrder = new OstrelUi.SortButton(browser);
  byOrder.SetPlatformTargetId("byOrder");
  const { Dark, Light } = OstrelUi.ColorScheme;
  const bars = [bar(Dark.ToolbarBackgroundColor, byField), bar(Light.ItemBackgroundColor, byOrder)];
  container.FillV([...bars, browser.m_listView]);
  // Sorts by name, ascending, unless a button has set something else by now.
  browser.Refresh();
  browser.m_listView.SetItemCount(models.length);
};
