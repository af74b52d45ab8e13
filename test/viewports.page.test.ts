/** The model on the app's screens: one picture for all of them. */
import { beforeAll, expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { appState } from "../host/bridge/appState.ts";
import { viewports as viewportsOnScreen } from "../host/model/viewports.ts";
import type { ConfigurableUiManager } from "../src/framework/screens/ConfigurableUiManager.ts";
import type { VylViewportControl } from "../src/framework/screens/index.ts";
import { startApp } from "./support/app.ts";

let app: Awaited<ReturnType<typeof startApp>>;
let manager: ConfigurableUiManager;

/**
 * Returns only once the app has settled, so the checks that follow can read the page straight away
 * without polling.
 */
async function open(id: string): Promise<void> {
  manager.Frontstage(id).Open();
  await app.settle();
}
const viewports = () => [...document.querySelectorAll<HTMLElement>(".viewport")];
/**
 * The page is queried anew at each call, since screens change. With visibilityProperty an element
 * under visibility: hidden counts as hidden too, not only one without a box.
 */
const isShown = () => viewports().map((element) => element.checkVisibility({ visibilityProperty: true }));
const control = () => manager.Frontstage()?.GetControl<VylViewportControl>("vylView");

beforeAll(async () => {
  app = await startApp({ frontstage: "modelViewer" });
  manager = app.ui.configurableui.ConfigurableUiManager.GetManager();
  control()?.OpenView("202");
  // A control that isn't there yet gives undefined, which keeps the wait going. Its 90 seconds end
  // before the 180 the hook has.
  await vi.waitUntil(() => control()?.IsOpen(), { timeout: 90_000 });
});

test("the picture stays as it is from screen to screen, and hides where none belongs", async () => {
  const [viewport] = viewports();
  for (const id of ["walk", "modelViewer", "redlineViewer", "walk", "modelViewer"]) {
    await open(id);
    expect(viewports()).toEqual([viewport]);
    expect(isShown()).toEqual([true]);
    expect(control()?.IsOpen()).toBe(true);
  }
  await open("about");
  // The list still has one entry, so the element stays in the page and is merely hidden. Removed,
  // it would give an empty list.
  expect(isShown()).toEqual([false]);
  await open("modelViewer");
  expect(isShown()).toEqual([true]);
  manager.Frontstage()?.Minimize();
  await app.settle();
  expect(isShown()).toEqual([true]);
  manager.Frontstage()?.Restore();
});

test("a measuring tool brings the pointer, which follows the finger and takes typed values", async () => {
  const finger = app.finger();
  const handle = () => app.frame("VirtualMouse_Handle");
  const isSeen = (id: string) => app.view(id).checkVisibility({ visibilityProperty: true });
  await app.tap("taskManager_Item_Ostrel.Tool.MeasureDistance");
  await vi.waitFor(() => expect(isSeen("VirtualMouse")).toBe(true));
  const from = handle();
  // The finger lands 39 pixels in from the handle's top left corner. It then moves in two steps,
  // to (-30, 20) and (-60, 40) from there, so the handle's left edge must end 60 pixels further
  // left, to within half a pixel.
  const [x, y] = [from.left + 39, from.top + 39];
  await finger.down({ x, y });
  for (const part of [0.5, 1]) await finger.move(x - 60 * part, y + 40 * part);
  await vi.waitFor(() => expect(handle().left).toBeCloseTo(from.left - 60, 0));
  await finger.up();

  await app.tap("VirtualMouse_Accept");
  await app.tap("VirtualMouse_Precision");
  await app.tap("VirtualMouse_x");
  // The field works out sums: 5 + 3 and Enter leave 8.000.
  for (const key of ["5", "+", "3", "Enter"]) await app.tap(key);
  await vi.waitFor(() => expect(app.view("VirtualMouse_x").textContent).toBe("8.000"));
  // The tests here share one app, so the pointer is put away before the next begins.
  await app.tap("taskManager_Item_Orvendel.Tool.Default");
  await vi.waitFor(() => expect(isSeen("VirtualMouse")).toBe(false));
});

test("the pointer's buttons and its panel stay in the window, wherever its point is put", async () => {
  const isInside = (id: string) => {
    const { left, top, width, height } = app.frame(id);
    return left >= 0 && top >= 0 && left + width <= innerWidth && top + height <= innerHeight;
  };
  // Read before the window shrinks, so that it can be put back at the end. The new names matter:
  // as innerWidth and innerHeight these would hide the globals from isInside, which would then
  // measure against the old size.
  const { innerWidth: width, innerHeight: height } = window;
  await page.viewport(844, 390);
  try {
    // Only then does the pointer know where its window ends.
    await vi.waitFor(() => expect(viewportsOnScreen.current?.camera.height).toBeLessThanOrEqual(390));
    await app.tap("taskManager_Item_Ostrel.Tool.MeasureDistance");
    await vi.waitFor(() => expect(isInside("VirtualMouse")).toBe(true));
    const enter = async (...keys: string[]) => {
      // The picture brings the pointer with it.
      await vi.waitFor(() => expect(viewportsOnScreen.current?.picture.isTravelling).toBe(false));
      await vi.waitFor(() => expect(isInside("VirtualMouse_Handle")).toBe(true));
      await app.tap("VirtualMouse_x");
      for (const key of [...keys, "Enter"]) await app.tap(key);
      await vi.waitFor(() => expect(app.view("VirtualMouse_x").textContent).toBe(`${keys.join("")}.000`));
    };
    // Nearer to the edge the picture would move first.
    await app.tap({ x: 690, y: 240 });
    await app.tap("VirtualMouse_Precision");
    await enter("7");
    await app.tap({ x: 20, y: 380 });
    await enter("5", "0", "0");
    // The picture goes there, and the value stays.
    await vi.waitFor(() => expect(viewportsOnScreen.current?.camera.target.x).toBeGreaterThan(400));
    expect(app.view("VirtualMouse_x").textContent).toBe("500.000");
    await vi.waitFor(() => expect(isInside("VirtualMouse_Handle")).toBe(true));
  } finally {
    // Also after a failure, as the next test and a retry use the same app and window.
    await app.tap("taskManager_Item_Orvendel.Tool.Default");
    await page.viewport(width, height);
  }
});

test("two thumbs walk and look around at once, and standing still begins when they go", async () => {
  await open("walk");
  const speed = (name: string) => Number(appState.get(`VylViewingTools.State.ViewWalkMobile.${name}`));
  const heading = () => app.view("Compass").textContent;
  // Waits for a first reading, since otherwise its mere arrival would pass for a turn further
  // down.
  await vi.waitFor(() => expect(heading()).toMatch(/\d+°/));
  const before = heading();
  const thumbs = ["Walk_Joystick", "Eye_Joystick"].map((id, i) => {
    const { left, top, width, height } = app.frame(id);
    return { finger: app.finger(i), x: left + width / 2, y: top + height / 2 };
  });
  for (const { finger, x, y } of thumbs) await finger.down({ x, y });
  await thumbs[0].finger.move(thumbs[0].x, thumbs[0].y - 30);
  await thumbs[1].finger.move(thumbs[1].x + 60, thumbs[1].y);
  // Up is negative y, so 30 pixels up must give a positive Travel, and 60 to the right a negative
  // Yaw. Both stand in one comparison, so they have to hold at the same moment.
  await vi.waitFor(() => expect([speed("Travel") > 0, speed("Yaw") < 0]).toEqual([true, true]));
  await vi.waitFor(() => expect(heading()).not.toBe(before));
  for (const { finger } of thumbs) await finger.up();
  // No polling here: both speeds must be 0 as soon as the fingers are up.
  expect([speed("Travel"), speed("Yaw")]).toEqual([0, 0]);
  await open("modelViewer");
});
