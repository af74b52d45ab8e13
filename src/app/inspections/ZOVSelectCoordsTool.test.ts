/*
 * Plays the host's side of the map tool: taps arrive as signals, the clock is mocked, and the
 * requests the tool sends are read back. One test follows taps from the signal to the callback,
 * the other looks at where the map zooms to on activation.
 */
import { expect, test, vi } from "vitest";
import { signal, takeRequests } from "../../../test/support/hostRequests.ts";
import "../../../test/support/kitHost.ts";
import { MobileVylUiContainerView } from "../../framework/ui.ts";
import { ZOVSelectCoordsTool } from "./ZOVSelectCoordsTool.ts";

const info = { id: "selectCoordsTool", classId: "", uniqueId: "1", viewContext: null as never };
const tap = (point: unknown) => signal("ZOV.Message.Signal.CoordinatesChanged", point);

test.each([
  ["", 1000],
  [", also after the device's clock was set back", -3_600_000],
])("the last place that was tapped is handed over, once%s", async (_when, later) => {
  vi.restoreAllMocks();
  const tool = new ZOVSelectCoordsTool(info, new MobileVylUiContainerView());
  const onSelected = vi.fn();
  tool.SetCoordsSelectedCallback(onSelected);
  // The distance from the tool's creation counts in both directions, so an hour back passes as
  // well as a second on.
  const seen = Date.now() + later;
  // The second tap of the double one that has opened the map.
  await signal("ZOV.Message.Signal.CoordinatesChanged", { x: 7, y: 7 });
  expect([tool.m_point, tool.m_hint.m_visible]).toEqual([null, true]);
  vi.spyOn(Date, "now").mockReturnValue(seen);
  // The place with y 0 is taken; the one without y and the null after it are dropped, so 3, 0
  // stays.
  for (const point of [{ x: 1, y: 2 }, { x: 3, y: 0 }, { x: 5 }, null]) await tap(point);
  expect(tool.m_hint.m_visible).toBe(false);
  for (let press = 0; press < 2; press++) tool.Dismiss(tool.m_point);
  expect(onSelected.mock.calls).toEqual([[3, 0]]);
});

// The first pair with both numbers wins, and 0 is a number. If no pair is complete, the site's own
// is used as it is.
test.each([
  [{ X_COORD: 0, Y_COORD: 4 }, { X_COORD: 9, Y_COORD: 9 }, [0, 4]],
  [{ X_COORD: 1 }, { SITE_X_COORD: 7, X_COORD: 8, Y_COORD: 9 }, [8, 9]],
  [{ X_COORD: 1 }, null, [1, undefined]],
])("it begins where the site %o of works %o is", (site, works, place) => {
  takeRequests();
  new ZOVSelectCoordsTool(info, new MobileVylUiContainerView()).Activate(site, works);
  const zoom = takeRequests().find(({ name }) => name === "MVC.Request.ZoomTo");
  expect([zoom?.data.x, zoom?.data.y]).toEqual(place);
});
