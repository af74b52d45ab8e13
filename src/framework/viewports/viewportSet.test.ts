/*
 * Checks the layout and life of viewports against a host that records the calls made to it. The
 * grid is tested as pure arithmetic, while the set and its control are driven by direct calls and
 * by messages such as the host sends. Taking the record also empties it, so tests that compare
 * calls first clear what their setup left behind.
 */
import { expect, test, vi } from "vitest";
import { host } from "../../../test/support/recordingHost.ts";
import { VylViewSetControl } from "../screens/index.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiContext,
  MobileVylUiMapViewContext,
  MobileVylUiVylViewSet,
} from "../ui.ts";
import { findViewportGrid, placeInGrid } from "./viewportGrid.ts";

// Grids with as many cells as viewports, or one more, compete for 3 to 2. One viewport in 1000 by
// 2000: a single cell has 0.5, two rows give 1, which is nearer, so the viewport spans both. In
// 2000 by 1000 one cell has 2 and two columns give 1, equally far from 1.5, and the first found
// stays.
test.each([
  [1500, 1000, 1, ["0,0 1x1"]],
  [2000, 1000, 1, ["0,0 1x1"]],
  [1000, 2000, 1, ["0,0 1x2"]],
  [1500, 1000, 2, ["0,0 1x1", "1,0 1x1"]],
  [1500, 1000, 3, ["0,0 2x1", "0,1 1x1", "1,1 1x1"]],
  [1000, 1500, 3, ["0,0 1x1", "0,1 1x1", "0,2 1x1"]],
  [1500, 1000, 5, ["0,0 2x1", "2,0 1x1", "0,1 1x1", "1,1 1x1", "2,1 1x1"]],
  [1500, 1000, 0, []],
])("in %i x %i units %i viewports stand so", (width, height, count, expected) => {
  const cells = placeInGrid(findViewportGrid(width, height, count), count);
  expect(cells.map(({ col, row, cols, rows }) => `${col},${row} ${cols}x${rows}`)).toEqual(expected);
});

test("viewports come and go with the list's rows, and the set's end leaves nothing", () => {
  const root = new MobileVylUiContainerView();
  const set = new MobileVylUiVylViewSet();
  root.AddView(set);
  host.place(set.GetId(), 0, 0, 1500, 1000);
  const created = vi.fn();
  set.RegisterMessageListener("viewport_created", created);
  const first = set.GetViewport(0);
  const third = set.GetViewport(2);
  expect(set.GetViewport(2)).toBe(third);
  expect(created.mock.calls).toEqual([
    [0, first],
    [2, third],
  ]);
  host.take();
  // The same grid: the cells follow by themselves.
  host.place(set.GetId(), 0, 0, 1500, 1000);
  // Two viewports side by side have cells of 0.7 here and 0.75 before; stacked they would have 2.8
  // and 3, farther from 1.5, so the grid holds.
  host.place(set.GetId(), 0, 0, 1400, 1000);
  expect(host.take("View_SendToBack")).toEqual([]);

  const select = (current: number) =>
    host.layer.__onMobileVylMessageReceived(
      "MobileVyl.Message.SelectedViewportChanged",
      JSON.stringify({ current }),
    );
  expect(set.GetSelectedViewport()).toBeNull();
  select(2);
  expect(set.GetSelectedViewport()).toBe(third);
  select(5);
  expect(set.GetSelectedViewport()).toBeUndefined();
  // Index 1 never had a viewport; removing it must pass quietly.
  set.RemoveViewport(1);
  set.RemoveViewport(0);
  expect([set.HasViewport(0), first.__destroyed, set.HasViewport(2)]).toEqual([false, true, true]);

  // Fetched once and compared again after the end, so this relies on GetViews giving the live
  // array.
  const overlays = MobileVylUiContext.GetContext().GetDefaultViewContext().GetContainerView()?.GetViews();
  expect(overlays).toHaveLength(1);
  root._OnDestroy();
  expect([third.__destroyed, overlays]).toEqual([true, []]);
});

test("the host asks a frontstage's control for viewports, until it has gone", () => {
  const root = new MobileVylUiContainerView();
  const viewContext = MobileVylUiContext.GetContext().GetDefaultViewContext();
  const createInfo = { classId: "VylViewSet", uniqueId: "set", id: "set", viewContext };
  const backgroundColor = { Red: 1, Green: 2, Blue: 3, Alpha: 255 };
  const control = new VylViewSetControl(createInfo, root, { backgroundColor });
  root.AddView(control);
  // Runs twice, once per letter: the second request meets a viewport that is already there.
  for (const _ of "ab") control.BroadcastMessage("createViewport", [3]);
  expect(control.GetViewport(3).GetBackgroundColor()).toBe(0x010203ff);
  control.BroadcastMessage("destroyViewport", [3]);
  control.BroadcastMessage("destroyViewport", [7]);
  expect(control.HasViewport(3)).toBe(false);
  root.RemoveView(control);
  control.BroadcastMessage("createViewport", [3]);
  expect(control.HasViewport(3)).toBe(false);
});

test("the map takes what it is asked for in the host's terms, and tells whether a choice was of use", () => {
  const map = new MobileVylUiMapViewContext();
  host.take();
  map.CenterMapAtLocation(1, 2);
  // A zero must come through as given; only a missing value becomes 14.
  map.CenterMapAtLocation(1, 2, 0);
  map.PostMarkerAtLocation("a", 1, 2, "A", true, 2, true);
  // 7 lies outside the declared type, hence the cast, and comes out as 0.
  map.PostMarkerAtLocation("b", 1, 2, "B", true, 7 as never, false);
  map.CreateOverlay([{ x: 1 }], "c", 2);
  expect(host.take()).toEqual([
    ["ViewContext_GoToLocation", 1, 2, 14],
    ["ViewContext_GoToLocation", 1, 2, 0],
    ["ViewContext_PostAnnotation", 1, 2, "a", "A", true, 300],
    ["ViewContext_PostAnnotation", 1, 2, "b", "B", false, 0],
    ["ViewContext_AddRegionOverlay", '[{"x":1}]', "c", 2],
  ]);
  // Without a handler the answer is undefined; with one, true becomes 1.
  expect(map._OnLocationSelected("{}")).toBeUndefined();
  map.OnLocationSelected = ({ x }) => x === 1;
  expect(map._OnLocationSelected('{"x":1}')).toBe(1);
});
