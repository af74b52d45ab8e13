/*
 * Checks the order, texts and colours in the lists of inspections and works, against a simulated
 * host. A test loads a view group, plays the host's part with `answer`, and reads the table's rows
 * or the requests that went out. Reading requests with `sent` also empties the queue, so a check
 * sees only what was asked since the one before. The hooks clear the queue and the error mock
 * before each test, and unload the loaded view group after it.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { settled, signal, takeRequests } from "../../../../test/support/hostRequests.ts";
import { host } from "../../../../test/support/kitHost.ts";
import { MobileVylUiContainerView, MobileVylUiViewGroup } from "../../../framework/ui.ts";
import { findUnavailable } from "../../../OstrelUi/widgets/UnavailableView.ts";
import type { ApplicationBar } from "../../widgets/ApplicationBar.ts";
import * as errors from "../errors.ts";
import { type SortableRow, SortDirection, sortRows } from "./sorting.ts";
import { ZOVInspectionListViewGroup } from "./ZOVInspectionListViewGroup.ts";
import { ZOVWorksListViewGroup } from "./ZOVWorksListViewGroup.ts";

/**
 * Opens in place of both real forms and keeps the data it was last loaded with, so that a test can
 * compare it with the row that was pressed.
 */
class Form extends MobileVylUiViewGroup {
  static data: unknown;
  override GetName() {
    return "Form";
  }
  override OnLoad(data: unknown) {
    Form.data = data;
  }
}
for (const name of ["ZOVInspectionForm", "ZOVWorksForm"]) {
  MobileVylUiViewGroup.RegisterViewGroupConstructor(Form, name);
}

const showError = vi.spyOn(errors, "ShowError").mockImplementation(() => {});
/**
 * Gives pairs of operation and data: "ZOV.Message.GetStreets" becomes "GetStreets". Requests
 * outside "ZOV." are dropped, but they leave the queue too.
 */
const sent = () =>
  takeRequests()
    .filter(({ name }) => name.startsWith("ZOV."))
    .map(({ name, data }) => [name.slice("ZOV.Message.".length), data]);
const answer = (operation: string, data: unknown) => signal(`ZOV.Message.${operation}`, data);

beforeEach(() => {
  // Forgets the calls but keeps the empty implementation, so no real error is shown in the next
  // test.
  showError.mockClear();
  sent();
});
afterEach(() => {
  MobileVylUiViewGroup.UnloadLoadedViewGroup();
  vi.useRealTimers();
});

const { Ascending, Descending } = SortDirection;
// In the texts, "É" stays before "e" in both directions: the two compare as equal, and a stable
// sort keeps them as they were given. "10" precedes "9" because they are compared as texts. In the
// numbers, null sorts as 0, between -1 and 3, while undefined becomes `NaN` and goes last.
test.each([
  [
    "texts",
    ["b", "", "É", "e", "10", "9"].map((a) => ({ a })),
    ["10", "9", "b", "É", "e", ""],
    ["É", "e", "b", "9", "10", ""],
  ],
  [
    "numbers, null as 0",
    [12.5, undefined, 3, null, -1].map((a) => ({ a, NumericSortValues: { a } })),
    [-1, null, 3, 12.5, undefined],
    [12.5, 3, null, -1, undefined],
  ],
])("rows without a value come last either way: %s", (_, rows: { a: unknown }[], up, down) => {
  const sorted = (direction: SortDirection) => {
    // `sortRows` changes the list it gets. Without a copy the second direction would start from
    // the result of the first.
    const copy = [...rows];
    sortRows(copy as SortableRow[], "a", direction);
    return copy.map(({ a }) => a);
  };
  expect([sorted(Ascending), sorted(Descending)]).toEqual([up, down]);
});

const inspection = (id: number, INSP_DATE: string | null, INSPECTOR_ID: number, more: object = {}) => ({
  Inspection: { id, INSP_DATE, INSPECTOR_ID },
  InspectionType: { INSP_TYPE: 7, INSP_TYPE_NAME: "Routine" },
  ...more,
});
/**
 * Covers the odd cases: an entry that is null, an inspection without a date, one of another
 * inspector, and one with two places.
 */
const inspectionInfo = [
  inspection(1, "2026-03-02", 5),
  null,
  inspection(2, null, 6, { Works: { X_COORD: 3, Y_COORD: 0 }, InspectionSite: { X_COORD: 8, Y_COORD: 9 } }),
  inspection(3, "2026-03-01", 5),
];
const idsOf = (page: ZOVInspectionListViewGroup) =>
  page.m_table.GetItems().map(({ _Inspection }) => _Inspection?.id);

test("inspections are listed for an inspector, and stay so after a form; a lost answer lets people go on", async () => {
  const page = MobileVylUiViewGroup.Load(ZOVInspectionListViewGroup, new MobileVylUiContainerView(), {});
  const leave = () => {
    const { m_backButton: button } = page.m_pageContainer.GetViews()[0] as ApplicationBar;
    button.m_onPressedHandler?.(button);
    return page.__destroyed;
  };
  await answer("GetInspectionInfo", { inspectionInfo });
  // By date: 1 March, 2 March, then the one without a date; the null entry gives no row. The
  // inspectors are still unanswered here, and the back button leaves the page standing.
  expect([idsOf(page), leave()]).toEqual([[3, 1, 2], false]);
  // The place comes from `InspectionSite`, 8 and 9, not from `Works` with its 3 and 0.
  expect(page.m_table.GetItems()[2]).toMatchObject({ Type: "7 - Routine", Locate: true, _X: 8, _Y: 9 });
  await answer("GetInspectors", { inspectors: [{ INSPECTOR_NAME: "Ada", USER_ID: 5 }] });
  page.m_inspectorPicker?.SelectOption(1);
  // Ada is user 5, so inspection 2 of inspector 6 is gone. The press turns 3, 1 into 1, 3, and
  // both choices must survive the reloads below.
  page.m_table.header.GetViews()[1].OnPressGesture();
  expect([idsOf(page), page.m_isActivating]).toEqual([[1, 3], false]);
  sent();

  const [row] = page.m_table.GetItems();
  page.m_table.OnCellPressGesture(row, 0, 0);
  expect(Form.data).toEqual({ inspection: row._Inspection });
  const tellSent = () => answer("Signal.InspectionPushed", {});
  await tellSent();
  expect(sent()).toEqual([]);
  // The signal asked for nothing while the form lay over the list. Coming back makes up for it
  // with a single request.
  page.UnloadPresentedViewGroup();
  expect(sent().map(([name]) => name)).toEqual(["GetInspectionInfo"]);
  await answer("GetInspectionInfo", { error: { type: "Error", description: "Lost" } });
  expect([idsOf(page), showError.mock.calls.length, findUnavailable(page.m_table)]).toEqual([
    [1, 3],
    1,
    null,
  ]);

  await tellSent();
  expect(sent().map(([name]) => name)).toEqual(["GetInspectionInfo"]);
  // Lets the wait run out without an answer. That counts as a second error and ends the
  // activation, yet the answer that follows still fills the list: 4 belongs to inspector 5, while
  // 5 is filtered out.
  host.runDelayed();
  await settled();
  expect([page.m_isActivating, showError.mock.calls.length]).toEqual([false, 2]);
  await answer("GetInspectionInfo", { inspectionInfo: [inspection(4, null, 5), inspection(5, null, 7)] });
  expect([idsOf(page), leave()]).toEqual([[4], true]);
});

test("an inspection's date has the colour of how urgent it is", () => {
  // Only `Date` is faked, so promises and timers go on as usual.
  vi.useFakeTimers({ toFake: ["Date"], now: Date.parse("2026-03-01T12:00:00Z") });
  const { GetRowColor } = ZOVInspectionListViewGroup.prototype;
  // The shift by 0 makes the colour an unsigned 32-bit number; as a signed one 0xff0000ff would be
  // -16776961 and equal none of the expected values.
  const color = (Schedule: string, ValidationState = 1) => GetRowColor({ Schedule, ValidationState }) >>> 0;
  // The limit is exact: seven days from the set clock still has the second colour, one millisecond
  // more has the third.
  expect(
    ["2026-03-01T12:00:00Z", "2026-03-08T12:00:00Z", "2026-03-08T12:00:00.001Z", ""].map((date) =>
      color(date),
    ),
  ).toEqual([0xff0000ff, 0xffff00ff, 0x00ff00ff, 0]);
  expect([color("2020-01-01", 0), color("2020-01-01", 2)]).toEqual([0x00bfffff, 0xffffffff]);
});

test("nearby inspections have a distance, as far as the host knows it", async () => {
  const page = MobileVylUiViewGroup.Load(ZOVInspectionListViewGroup, new MobileVylUiContainerView(), {
    mode: 1,
  });
  // Distances belong to entries by index, before nulls are dropped and rows sorted. So 99 goes
  // with the null entry and shows nowhere, inspection 3 has none, and 12.5 is rounded to 13.
  await answer("GetInspectionInfoNearby", { inspectionInfo, distances: [12.5, 99, 0] });
  expect(page.m_table.GetItems().map((row) => (row as { Distance?: string }).Distance)).toEqual([
    "",
    "13",
    "0",
  ]);
});

const street = (STR_USRN: number, STR_TOWN: string, STR_DESCR = "High Street") => ({
  STR_USRN,
  STR_TOWN,
  STR_DESCR,
});
const streets = [street(1, "Wick"), street(2, "Ansel"), street(3, "Ansel", "Quay")];

test("works are those of the street selected on the map, asked for once; streets of one name are told apart", async () => {
  const page = MobileVylUiViewGroup.Load(ZOVWorksListViewGroup, new MobileVylUiContainerView());
  await answer("GetStreets", { streets });
  await answer("GetSelectedStreet", { street: streets[1] });
  const works = () => sent().filter(([name]) => name === "GetWorksInStreet");
  expect(works()).toEqual([["GetWorksInStreet", { street: streets[1] }]]);
  expect([page.m_townNames, page.m_selectedTown, page.m_selectedStreet]).toEqual([
    ["<All>", "Ansel", "Wick"],
    "Ansel",
    "High Street",
  ]);
  // All towns means a request with the whole list of streets. Options 1 and 2 are then both a High
  // Street, and each must send its own record: Wick's, then Ansel's.
  page.m_townPicker.SelectOption(0);
  page.m_streetPicker.SelectOption(1);
  page.m_streetPicker.SelectOption(2);
  expect(works().map(([, data]) => data.street)).toEqual([streets, streets[0], streets[1]]);

  // Only the newest choice's works show.
  for (const WORKS_REF of ["a", "b", "c"])
    await answer("GetWorksInStreet", { works: [{ WORKS_REF, PHASE_NO: 1 }] });
  // Four requests are out, one from the map's street and three from the choices. Answers complete
  // the oldest first, so a, b and c belong to choices that were replaced.
  expect(page.m_works).toEqual([]);
  await answer("GetWorksInStreet", { works: [{ WORKS_REF: "d", PHASE_NO: 2, SITE_REINST_LENGTH: 1234.5 }] });
  expect(page.m_table.GetItems()).toMatchObject([
    { WorksRef_PhaseNo: "d_2", Length: "1,234.5", Locate: false },
  ]);
  page.m_streetPicker.SelectOption(0);
  await answer("GetWorksInStreet", { error: { type: "Error", description: "Lost" } });
  // The retry sends the second of the two requests counted below; without the view that offers it,
  // only one would be found.
  findUnavailable(page.m_table)?.Retry();
  expect([works().length, showError.mock.calls.length]).toEqual([2, 1]);
});

test("people may choose a street before the host has said which is selected; one of an unknown town is none of the list", async () => {
  const open = async () => {
    const page = MobileVylUiViewGroup.Load(ZOVWorksListViewGroup, new MobileVylUiContainerView());
    await answer("GetStreets", { streets });
    return page;
  };
  const early = await open();
  // Option 2 is Wick, after "<All>" and Ansel. The map's street in Ansel is answered later and
  // mustn't undo this choice.
  early.m_townPicker.SelectOption(2);
  await answer("GetSelectedStreet", { street: streets[1] });
  expect([early.m_selectedTown, early.m_isActivating]).toEqual(["Wick", false]);
  const late = await open();
  await answer("GetSelectedStreet", { street: street(9, "Elsewhere") });
  expect([late.m_selectedTown, late.m_selectedStreet, late.m_isActivating]).toEqual([null, "<All>", false]);
});
