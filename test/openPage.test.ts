/*
 * Plays a person who wants to open Pump House from the Open page while one request misbehaves. The
 * callback gets one request and one fault at a time, and these two decide which message is awaited
 * and when the host is mended. A run ends only when the opened model shows Piping.
 */
import { afterAll, beforeAll, expect, test } from "vitest";
import { FailingHost } from "./support/failures.ts";

let host: FailingHost;
beforeAll(async () => {
  host = await FailingHost.start();
});
afterAll(() => host?.stop());

const openProject = "VornixCache.Query.OpenProject";
const models = "MU.VylProjectFileHandler.GetModels";
/** Sent by the page, or because people open a model. */
const requests = new Map(
  [
    "Orvendel.Query.GetOpenScreenSettings",
    "Orvendel.Method.SetZendryProjectId",
    "MU.ProjectHandler.GetActiveProject",
    "MU.VylProjectFileHandler.GetFavorites",
    "MU.VylProjectFileHandler.GetFavoriteFolders",
    "MU.VylProjectFileHandler.GetRecentFolders",
    models,
    "Orvendel",
    "Repository",
    "enabled_changesets",
    "DeletedSamples",
    "VylMapsApp.UiState.OpenInPath",
    "MVC.Request.ChangeSetsHasProperties",
    openProject,
  ].map((name) => [name, true]),
);

test("whichever request of the Open page goes wrong, people get to their models", async () => {
  await host.eachFaultOf(requests, "signedIn&frontstage=open", async (app) => {
    const { page, request, fault } = app;
    await app.pass(9000);
    // This dialog has to be dismissed first, because the check below wants none left on the Open
    // page.
    if (request.startsWith("MU.") && fault === "fail") {
      await app.until(async () => (await app.dialog())?.includes("made to fail"), true);
      await app.press("OK");
    }
    await app.until(() => app.touchedFrontstage(), "open");
    expect(await app.dialog()).toBeNull();

    // A late list has come by itself. After another fault the page shows a text in its place, and
    // Recent is tapped once the host is mended.
    if (request === models && fault !== "late") {
      await app.until(() => page.getByText("can't be listed").isVisible(), true);
      await app.mend();
      await app.tap(page.getByRole("button", { name: "Recent" }).first());
    }
    const model = page.getByRole("button", { name: "Pump House.vornix" });
    await app.until(() => model.isVisible(), true);
    await app.tap(model);
    // The fault of this request shows only after the tap on the model. People stay on the Open
    // page, and the same button works after mending.
    if (request === openProject && fault !== "late") {
      // A large model takes its time.
      if (fault === "unanswered") await app.pass(60_000);
      await app.until(async () => (await app.dialog()) !== null, true);
      await app.press("OK");
      expect(await app.touchedFrontstage()).toBe("open");
      await app.mend();
      await app.tap(model);
    }
    await app.until(() => page.getByText("Piping", { exact: true }).isVisible(), true);
  });
});
