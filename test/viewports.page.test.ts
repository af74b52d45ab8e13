/** The model on the app's screens: one picture for all of them. */
import { beforeAll, expect, test, vi } from "vitest";
import type { ConfigurableUiManager } from "../src/framework/screens/ConfigurableUiManager.ts";
import type { VylViewportControl } from "../src/framework/screens/index.ts";
import { startApp } from "./support/app.ts";

let app: Awaited<ReturnType<typeof startApp>>;
let manager: ConfigurableUiManager;

async function open(id: string): Promise<void> {
  manager.Frontstage(id).Open();
  await app.settle();
}
const viewports = () => [...document.querySelectorAll<HTMLElement>(".viewport")];
const isShown = () => viewports().map((element) => element.checkVisibility({ visibilityProperty: true }));
const control = () => manager.Frontstage()?.GetControl<VylViewportControl>("vylView");

beforeAll(async () => {
  app = await startApp({ frontstage: "modelViewer" });
  manager = app.ui.configurableui.ConfigurableUiManager.GetManager();
  control()?.OpenView("202");
  await vi.waitUntil(() => control()?.IsOpen(), { timeout: 30_000 });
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
  expect(isShown()).toEqual([false]);
  await open("modelViewer");
  expect(isShown()).toEqual([true]);
  manager.Frontstage()?.Minimize();
  await app.settle();
  expect(isShown()).toEqual([true]);
  manager.Frontstage()?.Restore();
});
