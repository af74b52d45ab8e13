/** The list of 5,000 inspections: sorted by any column, and scrolled next to a table whose rows have no colours. */
import { rootContainer } from "../host/workbench/index.ts";
import { kit, ui } from "../host/workbench/ui.ts";
import { ZOVInspectionListViewGroup } from "../src/app/inspections/lists/ZOVInspectionListViewGroup.ts";
import { compare, type Steps, timeSteps } from "./compare.ts";
import type { Measure } from "./measure.ts";

const count = 5000;
const streets = ["Harbour Street", "Net Loft Lane", "Chandlers Row", "École Road", ""];
const types = ["1 - Sample", "2 - Defect Followup", "7 - Routine"];

/**
 * 2477 and 5000 have no common factor, so each number from 0 to 4999 occurs exactly once: the rows
 * begin with 0, 2477, 4954, 2431. Another multiplier must keep this, or numbers would repeat.
 */
const createRows = () =>
  Array.from({ length: count }, (_, index) => {
    // In no order.
    const number = (index * 2477) % count;
    // Runs from 10 to 28, so it has two digits and is a valid day in February too, where three of
    // the dates lie.
    const day = String(10 + (number % 19));
    return {
      Locate: true,
      _X: number,
      _Y: number,
      Schedule: `2026-0${1 + (number % 9)}-${day}`,
      Type: types[number % types.length],
      Category: `Category ${number % 20}`,
      Promoter: `Promoter ${number % 30}`,
      WorksStart: `2026-01-${day}`,
      WorksEnd: `2026-02-${day}`,
      WorksRefNum: `HP${number}`,
      GuaranteeDate: `2028-02-${day}`,
      Street: `${streets[number % streets.length]} ${number % 300}`.trim(),
      Town: "Port Ansel",
      ValidationState: number % 4,
    };
  });

type Step = "make" | "sort" | "page" | "remove";

/**
 * Relies on the id that the make step of each list has set on its scrolling element.
 */
const scroll = (id: string) => {
  const rows = document.querySelector(`[data-id=${id}]`) as HTMLElement;
  rows.scrollTop += rows.clientHeight;
};

function inspectionList(): Steps<Step> {
  const { MobileVylUiViewGroup } = ui();
  // Answers the two queries of the list at once and from here. The rows are created anew for each
  // call, so a run doesn't start with rows that an earlier one has sorted.
  class FilledList extends ZOVInspectionListViewGroup {
    override GetInspectionInfo(callback: (rows: any[]) => unknown): void {
      callback(createRows());
    }
    override GetInspectors(callback: (inspectors: []) => unknown): void {
      callback([]);
    }
  }
  let page: ZOVInspectionListViewGroup;
  // Lives outside the steps, so that it carries on from one run to the next instead of starting at
  // the first column again.
  let column = 0;
  return {
    make() {
      page = MobileVylUiViewGroup.Load(FilledList, rootContainer(), {});
      page.m_table.grid.SetPlatformTargetId("inspections");
    },
    /** Another column each time. */
    sort() {
      // Goes from 1 to 10 and back to 1, and never presses the header's view 0. Five sorts in a
      // row press 1 to 5, the next five 6 to 10.
      column = 1 + (column % 10);
      page.m_table.header.GetViews()[column].OnPressGesture();
    },
    page: () => scroll("inspections"),
    remove: () => page.Unload(),
  };
}

function plainTable(): Steps<Step> {
  const { OstrelUiTableView, TABLE_COLUMN_TYPE } = kit();
  const rows = createRows();
  return {
    make() {
      // Leaves out the first three keys, Locate, _X and _Y, which makes 11 columns. This depends
      // on the order of the keys in createRows.
      const columns = Object.keys(rows[0])
        .slice(3)
        .map((key) => ({ key, title: key, type: TABLE_COLUMN_TYPE.TEXT, width: 112 }));
      const layout = {
        TableMultilineText: true,
        TableHeaderHeight: 56,
        TableHeaderTextSize: 14,
        TableRowHeight: 72,
        TableRowTextSize: 14,
        TableBorderWidth: 0.5,
      };
      const table = new OstrelUiTableView(columns, null, layout, true);
      table.grid.SetPlatformTargetId("plainRows");
      rootContainer().AddView(table);
      table.SetItems(rows);
      table.Show();
    },
    // Both lists go through the same order of steps, so this one needs a sort as well; its time
    // isn't used.
    sort() {},
    page: () => scroll("plainRows"),
    remove: () => rootContainer().RemoveAllViews(),
  };
}

export async function measureInspections(): Promise<Measure[]> {
  const sorts = Array<"sort">(5).fill("sort");
  const pages = Array<"page">(5).fill("page");
  // The sorts come before the pages, so the list is scrolled in a sorted state.
  const order: Step[] = ["make", ...sorts, ...pages, "remove"];
  const [list, table] = await timeSteps(order, inspectionList(), plainTable());
  return [
    { name: "Sort 5,000 inspections", value: list.sort, unit: "ms", target: 50 },
    compare("Scroll them by a page", list.page, table.page, 1.2),
  ];
}
