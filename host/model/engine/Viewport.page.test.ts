/*
 * Runs the started app as a whole and listens to what the page tells the layer around it. Fingers,
 * shared state and plugin calls go in; the signals that come out, the camera and the session are
 * what the tests look at. All tests share one app and one list of signals, so each opens its own
 * view first, and empties the list before the step whose signals it wants. Tools, rates and the
 * GPS state are set back at the end of a test, because they would run on into the next one.
 */
import { beforeAll, expect, test, vi } from "vitest";
import { startApp } from "../../../test/support/app.ts";
import { appState } from "../../bridge/appState.ts";
import { layer } from "../../bridge/layer.ts";
import { receivePost } from "../../bridge/messages.ts";
import { executePluginAction } from "../../bridge/pluginActions.ts";
import { gpsStateKey, runningToolKey } from "../../bridge/stateKeys.ts";
import { ViewportView } from "../../native/viewport/ViewportView.ts";
import { openView } from "../opening.ts";
import { fields } from "../Precision.ts";
import { session } from "../session.ts";
import { viewports } from "../viewports.ts";
import { Viewport } from "./Viewport.ts";

let app: Awaited<ReturnType<typeof startApp>>;
/**
 * Emptied in place with length = 0, never replaced: the listener below and the helpers all hold
 * this one array.
 */
const signals: { type: string; data: any }[] = [];
const types = () => signals.map(({ type }) => type);

beforeAll(async () => {
  // Small pictures are quickly drawn, also without a graphics card.
  app = await startApp({ device: "phone", screen: "model" });
  const receive = layer.__onMobileVylMessageReceived;
  // Notes each message before passing it on, so the real receiver still does its work and its
  // answer still reaches the caller.
  layer.__onMobileVylMessageReceived = (type: string, text?: string | null) => {
    // Left out because some tests compare the whole list of types, and this one would stand in
    // between.
    const isMarkups = type === "MVC.Command.ShowRedlineList";
    if (!isMarkups) signals.push({ type, data: text ? JSON.parse(text) : undefined });
    return receive(type, text);
  };
  // The app opens a view of its own at the start. Its signals have to be over before the first
  // test empties the list, or they would mix with those of the view it taps.
  await vi.waitUntil(() => types().includes("Orvendel.Message.StopSpinner"), { timeout: 60_000 });
});

async function open(id: number): Promise<void> {
  // Emptied before the tap: a StopSpinner from an earlier opening would end the wait at once.
  // Afterwards the list holds just what this opening has brought.
  signals.length = 0;
  await app.tap(`view ${id}`);
  await expect.poll(types, { timeout: 60_000 }).toContain("Orvendel.Message.StopSpinner");
}

test("a view opens: first the layer hears of it, then of north, and that the picture is there last", async () => {
  await open(103);
  // The order comes from Viewport.show: it tells of the opening, then forgets the last angle by
  // setting it to NaN, which equals nothing. So the first drawing tells the angle even if it is
  // the same as before, and only then is the picture reported as drawn.
  expect(signals.slice(0, 3).map(({ type, data }) => [type, data?.angle])).toEqual([
    ["MobileVyl.Message.ViewOpened", undefined],
    ["Ostrel.Message.CompassAngle", 20],
    ["Orvendel.Message.StopSpinner", undefined],
  ]);
  // Unlike the step to 103, this one closes a view first: a viewport empties itself when the
  // session's model changes, while views of the same model simply replace each other.
  await open(201);
  expect(types()).toEqual([
    "MobileVyl.Message.ViewClosed",
    "MobileVyl.Message.ViewOpened",
    "Ostrel.Message.CompassAngle",
    "MVC.UiState.ProjectState.Changed",
    "MVC.UiState.ProjectName.Changed",
    "Orvendel.Message.StopSpinner",
  ]);
  expect(session.display?.hiddenLevels).toContain("top");
});

test("a view that doesn't exist says so, and the old one stays", async () => {
  await open(101);
  const before = session.display;
  signals.length = 0;
  await viewports.current?.open("199");
  await app.settle();
  expect(types()).toEqual(["Orvendel.Message.StopSpinner", "Orvendel.Message.Alert"]);
  // Compares the object itself. Viewport.show makes a new Display each time, so the same one means
  // that it never got that far.
  expect(session.display).toBe(before);
});

test("of several openings the last one counts, and closing the model ends them all", async () => {
  await open(101);
  const view = new ViewportView();
  view.View_SetViewIndex(1);
  signals.length = 0;
  // Started without waiting in between, so the three overlap. The first two must stay silent: one
  // ViewOpened and one StopSpinner for three calls.
  for (const id of [102, 201, 103]) view.View_OpenView(id);
  await viewports.opened;
  await app.settle();
  expect(types().filter((type) => /ViewOpened|StopSpinner/.test(type))).toEqual([
    "MobileVyl.Message.ViewOpened",
    "Orvendel.Message.StopSpinner",
  ]);
  expect(session.display?.savedView.id).toBe(103);

  signals.length = 0;
  view.View_OpenView(201);
  // Closes while 201 is still on its way. The spinner has to stop all the same, or the screen
  // would stay covered, but no view may appear in a closed session.
  session.close();
  await viewports.opened;
  await app.settle();
  view.View_OnDestroy();
  expect(types()).toContain("Orvendel.Message.StopSpinner");
  expect(types()).not.toContain("MobileVyl.Message.ViewOpened");
  expect(session.model).toBeNull();
});

test("what can't be had is said in people's words, and uncovers the screen", async () => {
  await open(101);
  viewports.current?.close();
  signals.length = 0;
  const log = vi.spyOn(console, "error").mockImplementation(() => {});
  // The second argument fetches the viewport. Its rejection stands for a part of the program that
  // couldn't be loaded.
  await openView(101, () => Promise.reject(new TypeError("Failed to fetch dynamically imported module")));
  await app.settle();
  // Given back before the checks, so that a failing one doesn't leave the console silent for later
  // tests.
  log.mockRestore();
  expect(types().slice(1)).toEqual([
    "Orvendel.Message.StopSpinner",
    "Orvendel.Message.Alert",
    "Orvendel.Message.ModelExpired",
  ]);
  // The list above skips the first signal, so here index 1 is StopSpinner and index 2 the alert.
  expect(signals[2].data.message).toMatch("check the connection");
});

test("a finger moves a plan, a tap selects what is under it", async () => {
  await open(102);
  const { camera } = viewports.current as NonNullable<typeof viewports.current>;
  // Cloned because set changes the vector it is called on, which would move the camera's own
  // target.
  const office = camera.project(camera.target.clone().set(112, 50, 0)) as { x: number; y: number };
  await app.tap(office);
  expect(session.selected?.name).toBe("Harbour Office");
  const finger = app.finger();
  await finger.down(office);
  await finger.move(office.x + 60, office.y + 40);
  await finger.up();
  // The same point of the plan is projected again: it must have gone along with the finger, 60 to
  // the right and 40 down. Polled, as the picture may need some frames to get there.
  await expect
    .poll(() => {
      const moved = camera.project(camera.target.clone().set(112, 50, 0)) as { x: number; y: number };
      return [moved.x - office.x, moved.y - office.y].map(Math.round);
    })
    .toEqual([60, 40]);
  expect(session.selected?.name).toBe("Harbour Office");
});

test("two fingers zoom about their middle", async () => {
  await open(202);
  const { camera } = viewports.current as NonNullable<typeof viewports.current>;
  const before = camera.distance;
  const [a, b] = [app.finger(0), app.finger(1)];
  // The fingers start 100 apart and end 200 apart, both times about x = 195. Twice the spread
  // means half the distance, hence 0.5.
  await a.down({ x: 145, y: 400 });
  await b.down({ x: 245, y: 400 });
  await a.move(95, 400);
  await b.move(295, 400);
  await expect.poll(() => camera.distance / before).toBeCloseTo(0.5);
  // The zoom is reported when the fingers leave, not while they move, so only what follows is of
  // interest.
  signals.length = 0;
  await a.up();
  await b.up();
  expect(signals).toContainEqual({ type: "MVC.Command.TrackEvent", data: { type: "zoom_view" } });
});

test("a distance is measured from corner to corner, and to the millimetre", { timeout: 90_000 }, async () => {
  await open(102);
  const { camera } = viewports.current as NonNullable<typeof viewports.current>;
  const corner = (x: number, y: number) =>
    camera.project(camera.target.clone().set(x, y, 0)) as { x: number; y: number };
  const ask = (requestId: string, data = {}) =>
    JSON.parse(executePluginAction("virtualMouseRequest", JSON.stringify({ requestId, ...data }), null));
  const heard = (name: string) =>
    signals.filter(({ type }) => type === `MobileVyl.Message.VirtualMouse.${name}`).map(({ data }) => data);
  signals.length = 0;
  appState.set(runningToolKey, "Ostrel.Tool.MeasureDistance2d");
  await app.settle();
  expect(heard("Show")).toEqual([
    { viewIndex: 0, point: { x: camera.width / 2, y: camera.height / 2 }, isSnapped: false },
  ]);

  // The office's corner is at 103, 41.5.
  const near = corner(103, 41.5);
  // About 6.4 pixels beside the corner, which is near enough to snap: the answer has to give the
  // corner, not the place asked for.
  const snapped = ask("getMouseLocation", { pt: { x: near.x + 5, y: near.y - 4 } });
  expect(snapped.isSnapped).toBe(true);
  expect([snapped.point.x, snapped.point.y].map(Math.round)).toEqual([near.x, near.y].map(Math.round));
  ask("acceptLocation");

  signals.length = 0;
  // 3:6 is read as 3 metres and 6 millimetres, so the sum is 5 + 3.006 = 8.006. With y at 0 this
  // is also the whole distance from the corner accepted before.
  ask("setItemFieldValue", {
    field: fields.x,
    value: ask("evaluateTextFieldValue", { rawValue: "5+3:6" }).evaluatedValue,
  });
  ask("setItemFieldValue", { field: fields.y, value: "0" });
  ask("acceptLocation");
  await app.settle();
  expect(heard("FieldLockChanged").slice(0, 2)).toEqual([
    { field: fields.x, locked: true },
    { field: fields.y, locked: true },
  ]);
  expect(signals).toContainEqual({ type: "Ostrel.Message.OutputPrompt", data: "Distance: 8.006 m" });

  signals.length = 0;
  appState.set(runningToolKey, undefined);
  await app.settle();
  expect(heard("Close")).toEqual([{ permanently: true }]);
  expect(types()).toContain("Ostrel.Message.HideOutputPrompt");
});

test("the pointer's buttons come back into reach when the picture has carried them away", async () => {
  await open(102);
  appState.set(runningToolKey, "Ostrel.Tool.MeasureDistance2d");
  await app.settle();
  signals.length = 0;
  const [a, b] = [app.finger(0), app.finger(1)];
  await a.down({ x: 100, y: 500 });
  await b.down({ x: 200, y: 500 });
  // Both fingers go 150 to the right and end 100 apart as they began, so the picture is carried
  // along without a lasting zoom.
  await a.move(250, 500);
  await b.move(350, 500);
  await a.up();
  await b.up();
  const places = () => signals.filter(({ type }) => type.endsWith("ViewParametersChanged"));
  // Takes the largest of all places heard, so the far one is found even if the pointer is already
  // on its way back. With none heard yet the maximum is -Infinity and the poll goes on.
  await expect.poll(() => Math.max(...places().map(({ data }) => data.point.x))).toBeGreaterThan(300);
  await expect.poll(() => places().at(-1)?.data.point.x).toBeLessThan(250);
  appState.set(runningToolKey, undefined);
});

test("GPS state 3 is enough for the picture to turn with the device", async () => {
  await open(102);
  expect(viewports.current?.isAligned).toBe(false);
  const { camera } = viewports.current as NonNullable<typeof viewports.current>;
  receivePost("Orvendel.Message.GPSStart");
  appState.set(gpsStateKey, 3);
  // Headings are in radians, so this is a turn of about 6 degrees, to either side.
  await expect.poll(() => Math.abs(camera.heading)).toBeGreaterThan(0.1);
  appState.set(gpsStateKey, 0);
  receivePost("Orvendel.Message.GPSStop");
});

test("the sticks' rates move the eye while the walk tool runs, and only then", {
  timeout: 90_000,
}, async () => {
  await open(205);
  const { camera } = viewports.current as NonNullable<typeof viewports.current>;
  const travel = "VylViewingTools.State.ViewWalkMobile.Travel";
  const before = camera.eye.clone();
  appState.set(travel, 3);
  // Nothing is to happen here, so there is nothing to poll for; a fixed time has to pass instead.
  await new Promise((resolve) => setTimeout(resolve, 100));
  expect(camera.eye.distanceTo(before)).toBe(0);
  appState.set(travel, 0);
  signals.length = 0;
  appState.set(runningToolKey, "VylPlatform.Tool.View.WalkMobile");
  appState.set(travel, 3);
  await expect.poll(() => camera.eye.distanceTo(before)).toBeGreaterThan(0.1);
  appState.set(travel, 0);
  // Walking keeps the eye at its height.
  expect(camera.eye.z).toBeCloseTo(before.z);
  expect(types()).toContain("Ostrel.Message.WalkInfo");

  // A finger turns the head, and what is seen goes along with it.
  await app.settle();
  const eye = camera.eye.clone();
  // A point in space under the finger's start. After the turn it should be seen near the finger's
  // end, at 260, 440; a few pixels of difference are allowed.
  const ahead = camera.pointAt(200, 400);
  signals.length = 0;
  const finger = app.finger();
  await finger.down({ x: 200, y: 400 });
  await finger.move(230, 420);
  await finger.move(260, 440);
  await finger.up();
  expect(camera.eye.distanceTo(eye)).toBeLessThan(1e-6);
  const seen = camera.project(ahead) as { x: number; y: number };
  expect(Math.hypot(seen.x - 260, seen.y - 440)).toBeLessThan(12);
  await expect.poll(types).toContain("Ostrel.Message.WalkInfo");
  appState.set(runningToolKey, undefined);
});

test("a tool that was started before there was a view begins with it", { timeout: 90_000 }, async () => {
  await open(205);
  viewports.current?.close();
  appState.set(runningToolKey, "VylPlatform.Tool.View.WalkMobile");
  await open(205);
  // Opening has emptied the list, so this WalkInfo comes from the tool beginning with the new
  // view, not from when it was set.
  expect(types()).toContain("Ostrel.Message.WalkInfo");
  appState.set(runningToolKey, undefined);
});

test("two viewports draw one model, each with its own layers", { timeout: 90_000 }, async () => {
  await open(101);
  const first = viewports.current as NonNullable<typeof viewports.current>;
  const element = document.createElement("div");
  document.body.append(element);
  const second = new Viewport(element, 1);
  second.picture.setSize(200, 200);
  await second.open(102);
  second.display?.setShown(["ground", "streets", "buildings"], false);
  /** The colour in the middle of the Harbour Office. */
  const colorIn = ({ picture, camera }: Viewport, parent: Element) => {
    // Drawn right before reading, in the same task: a browser may clear the drawing buffer once it
    // has shown it.
    picture.draw();
    const context = parent.querySelector("canvas")?.getContext("webgl2") as WebGL2RenderingContext;
    const { x, y } = camera.project(camera.target.clone().set(106, 50, 0)) as { x: number; y: number };
    const pixel = new Uint8Array(4);
    const scale = context.drawingBufferWidth / camera.width;
    // WebGL counts device pixels from the bottom, the camera counts page pixels from the top. With
    // a height of 200, y = 50 and a scale of 2, row 300 is read.
    context.readPixels(
      x * scale,
      (camera.height - y) * scale,
      1,
      1,
      context.RGBA,
      context.UNSIGNED_BYTE,
      pixel,
    );
    return [...pixel].slice(0, 3);
  };
  expect(colorIn(first, app.view("viewport"))).toEqual([0xc7, 0xb3, 0xa0]);
  expect(colorIn(second, element)).toEqual([0xee, 0xf1, 0xf3]);

  // The running tool goes along to the one that is touched.
  appState.set(runningToolKey, "Ostrel.Tool.MeasureDistance2d");
  await app.settle();
  signals.length = 0;
  await app.tap({ x: 200, y: 300 });
  await app.settle();
  const shown = signals.filter(({ type }) => type === "MobileVyl.Message.VirtualMouse.Show");
  // Opening had made the second viewport, index 1, the current one; after the tap the pointer is
  // shown in the first, index 0.
  expect(shown.map(({ data }) => data.viewIndex)).toEqual([0, 0]);
  appState.set(runningToolKey, undefined);
  // Takes the viewport out of the shared set and stops its listening to the session, which would
  // otherwise go on in later tests.
  second.dispose();
  element.remove();
});

test("a lost graphics context comes back", { timeout: 90_000 }, async () => {
  await open(101);
  // Looked up anew each time, so it doesn't matter whether the canvas is kept or replaced.
  const contextNow = () => document.querySelector<HTMLCanvasElement>(".model-canvas")?.getContext("webgl2");
  contextNow()?.getExtension("WEBGL_lose_context")?.loseContext();
  expect(contextNow()?.isContextLost()).toBe(true);
  // A context lost through the extension doesn't return by itself. While there is no canvas or
  // context the result is undefined, not false, so the poll waits for a working one.
  await expect.poll(() => contextNow()?.isContextLost(), { timeout: 60_000 }).toBe(false);
});
