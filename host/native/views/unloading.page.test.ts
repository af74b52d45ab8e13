/*
 * Checks that opening and unloading screens over and over leaves no views, interfaces, elements,
 * timers or listeners behind. The baseline is counted after a first start and unload, so whatever
 * one start leaves for good is in both counts.
 */
import { expect, test } from "vitest";
import { startApp } from "../../../test/support/app.ts";
import { queue } from "../../bridge/queue.ts";
import { appWindow } from "../device/appWindow.ts";
import { layoutPass } from "../layout/layoutPass.ts";

type Registry = { mobilevyl: { s_views: Map<number, unknown>; s_objectInterfaces: Map<number, unknown> } };

/** Everything that could stay behind. */
function count({ ui }: Awaited<ReturnType<typeof startApp>>) {
  const { s_views, s_objectInterfaces } = (globalThis as unknown as { quorvel: Registry }).quorvel.mobilevyl;
  return {
    views: s_views.size,
    interfaces: s_objectInterfaces.size,
    elements: appWindow.root.querySelectorAll("*").length,
    reporting: layoutPass.reportingViews,
    timers: queue.pendingTimers,
    listeners: ui.MobileVylUiContext.GetContext().m_messageListeners.length,
  };
}

const screens = ["touch", "scrolling", "controls", "lists", "buttons"];

test("a screen that is opened and unloaded a hundred times leaves nothing", async () => {
  const app = await startApp({ screen: "touch" });
  await app.unload();
  const before = count(app);
  for (let i = 0; i < 100; i++) {
    await startApp({ screen: screens[i % screens.length] });
    // Rounds 0, 20, 40, 60 and 80 tap. As 20 is a multiple of the five screens, these rounds all
    // show "touch".
    if (i % 20 === 0) await app.tap({ x: 60, y: 40 });
    await app.unload();
  }
  expect(count(app)).toEqual(before);
});
