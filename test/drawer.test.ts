import type { Locator } from "playwright";
import { afterAll, beforeAll, expect, test } from "vitest";
import { FailingHost } from "./support/failures.ts";

let host: FailingHost;
beforeAll(async () => {
  host = await FailingHost.start();
});
afterAll(() => host?.stop());

/** How long people wait at most until they can try again, in milliseconds. */
const patience = 15_000;

/** Those on whose answers something depends: sent by the panes as they open, and by what people do there. */
const requests = [
  "search_include_text_elements",
  "MVC.Request.RecentSearchHistory",
  "MVC.Request.Search",
  "Orvendel.UiState.GPSState",
  "MVC.Request.Activation",
  "Orvendel.Message.LoadViewFilters",
  "MobileVyl.Message.StartTool",
  "MobileVyl.Message.ProjectConnection.RequestViewList",
];

test("whichever request of the model viewer's drawer goes wrong, people can go on in each pane", async () => {
  await host.eachFaultInTurn(requests, "signedIn&view=201", async (app) => {
    const { page } = app;
    const button = (name: string | RegExp) => page.getByRole("button", { name, exact: true }).first();
    const press = (view: Locator) => app.tap(view);
    /** What doesn't come for a fault comes when people try again without it. */
    const reach = async (act: () => Promise<unknown>, result: Locator) => {
      await act();
      for (let time = 0; time < 1000; time += 200) {
        if (await result.isVisible()) return;
        await app.pass(200);
      }
      await app.pass(patience);
      if (!(await result.isVisible())) {
        await app.mend();
        // It may come this very moment, and cover what was to be pressed.
        await act().catch(() => {});
      }
      await app.until(() => result.isVisible(), true);
    };
    await page.evaluate("OrvendelUi.FillDrawer({ projectInfoDir: '/device/projectInfo' })");
    await app.until(() => button("Open").isVisible(), true);
    await press(button("Open"));
    await press(button("Search"));
    const search = async () => {
      await page.getByRole("textbox").first().fill("valve");
      await page.keyboard.press("Enter");
    };
    const valve = button(/^Gate valve GV-11/);
    await reach(search, valve);
    await reach(() => press(valve), page.getByText("Identity"));
    await press(button("Show in the model"));
    await press(button("Saved Views Index"));
    await reach(() => press(button("Sort Order")), button("From Outside"));
    // Each view comes with its layers.
    const openView = async () => {
      await press(button("Saved Views Index"));
      await press(button("From Outside"));
      await press(button("Layers"));
    };
    await reach(openView, button("Roof"));
    await press(button("Roof"));
    expect(await app.dialog()).toBeNull();
  });
});
