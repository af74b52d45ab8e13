/*
 * Runs the saved views pane against a simulated host: the tests take the pane's requests, answer
 * or fail them, and compare what the pane then lists and shows. A new pane is made and refreshed
 * before each test, so one `RequestViewList` is already waiting when a test begins. Whatever
 * refreshes the pane, such as sorting or searching, sends another request that has to be answered
 * before the list is checked. Delayed work runs when a test calls `host.runDelayed()`, which
 * stands for time passing.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { settled, takeRequest } from "../../../../test/support/hostRequests.ts";
import { host } from "../../../../test/support/kitHost.ts";
import { appState, resetPanes, takeSent } from "../../../../test/support/paneHost.ts";
import { ConfigurableUiManager } from "../../../framework/screens/index.ts";
import { APPSTATE_GPS_State } from "../../../gen/keys.ts";
import { findUnavailable } from "../../../OstrelUi/widgets/UnavailableView.ts";
import { SavedViewContainer } from "./SavedViewContainer.ts";
import type { SavedViewsGridItemImageView } from "./SavedViewsGridItemImageView.ts";

let pane: SavedViewContainer;
const listed = () => pane.m_savedViews.map(({ name }) => name);
/**
 * The four flags are, in this order, the loading view, the search bar, the grid and the text for
 * no results.
 */
const seen = () =>
  [pane.loading, pane.searchBar, pane.grid, pane.noResultsContainer].map((view) => view.m_visible);
/**
 * Neither sorted nor in one letter case, so the order in the list must come from the pane. The
 * second id is beyond the safe integers.
 */
const views = [
  { id: "42", name: "b", thumbnailFileName: "file:///device/a/b.png" },
  { id: "9007199254740993", name: "A" },
  { id: "7", name: "a2" },
];
const answer = (viewList: object[] = views) => takeRequest("RequestViewList").succeed({ viewList });

beforeEach(() => {
  resetPanes();
  pane = new SavedViewContainer("/device/a");
  // Drops what the constructor has sent, so that what follows starts with Refresh.
  host.take();
  pane.Refresh();
});

test("lists the views by name either way, finds them, and says when there are none", async () => {
  expect(seen()).toEqual([true, false, false, false]);
  const request = takeRequest("RequestViewList");
  expect(request.data).toMatchObject({ viewTypeMask: 3, exportDirectory: "/device/a", idFormat: "string" });
  await request.succeed({ viewList: views });
  expect([listed(), seen()]).toEqual([
    ["A", "a2", "b"],
    [false, true, true, false],
  ]);
  // Sorting asks the host again and doesn't just turn the list round, hence the answer on the next
  // line.
  pane.OnSortButtonPressed();
  await answer();
  expect(listed()).toEqual(["b", "a2", "A"]);
  // Case doesn't count: "A" finds both "a2" and "A", still in the descending order chosen above.
  pane.OnSearch("A");
  await answer();
  expect(listed()).toEqual(["a2", "A"]);
  pane.OnSearch("xyz");
  await answer();
  expect([seen(), pane.noResults.GetText()]).toEqual([
    [false, true, false, true],
    "No results found for 'xyz'",
  ]);
});

test("a failed request leaves the list as it is, and the way to try again, as one that is never answered", async () => {
  await settled();
  // The first request is left unanswered on purpose. Running the delayed work makes the pane give
  // up on it.
  host.runDelayed();
  await settled();
  expect([seen(), findUnavailable(pane.grid) !== null]).toEqual([[false, true, false, false], true]);
  // Removes the abandoned request, so that `answer` below meets the one that Retry sends.
  takeRequest("RequestViewList");
  findUnavailable(pane.grid)?.Retry();
  expect(seen()[0]).toBe(true);
  await answer();
  expect([seen(), findUnavailable(pane.grid) !== null]).toEqual([[false, true, true, false], false]);
  // The list is filled by now, so this failure must keep all three views and must not put the
  // notice in their place.
  pane.Refresh();
  await takeRequest("RequestViewList").fail();
  expect([listed().length, seen()]).toEqual([3, [false, true, true, false]]);
});

test("a pressed view opens, and the picture no longer follows the position", async () => {
  await answer();
  const opened: unknown[] = [];
  vi.spyOn(ConfigurableUiManager.GetManager(), "Frontstage").mockReturnValue({
    GetControl: () => ({ OpenView: (id: unknown) => opened.push(id) }),
  } as never);
  const cell = pane._CreateSavedViewItem() as SavedViewsGridItemImageView;
  // No view has been set on the cell yet. That this press opens nothing shows in `opened`, which
  // ends with two entries and not three.
  cell.OnPressGesture();
  // Gives back the position state after the press, and whether the user was told of a change.
  const press = async (position: number, gpsState: number) => {
    pane._ConfigureSavedViewItem(cell, position);
    appState[APPSTATE_GPS_State] = gpsState;
    host.take();
    cell.OnPressGesture();
    await settled();
    const told = host.take("__sendMobileVylMessageToUiThread").map(([, type]) => type);
    return [appState[APPSTATE_GPS_State], told.includes("MVC.Command.ShowPopupMessage")];
  };
  // The list is sorted as "A", "a2", "b". Position 2 is therefore id "42", pressed in state 3,
  // which is switched off with a message. Position 0 is the long id, pressed in state 1, which
  // stays without one.
  expect([await press(2, 3), await press(0, 1)]).toEqual([
    [0, true],
    [1, false],
  ]);
  // A number that is too large for one would be another view's.
  expect(opened).toEqual([42, "9007199254740993"]);
  expect(takeSent()).toEqual([]);
  vi.restoreAllMocks();
});

test("two columns at most, and one for a narrow pane or a single view", async () => {
  await answer();
  const columns = (width: number) => {
    host.place(pane.grid.GetId(), 0, 0, width, 600);
    host.runDelayed();
    return pane.grid.GetColumnWidth();
  };
  // 320 and 520 hold one column, 600 holds two of 300. At 1000 there are still two, of 500 each,
  // which shows the upper limit.
  expect([320, 600, 1000, 520].map(columns)).toEqual([320, 300, 500, 520]);
  pane.Refresh();
  await answer(views.slice(0, 1));
  // The same width gave two columns above. With a single view the column takes all 600.
  expect(columns(600)).toBe(600);
});
