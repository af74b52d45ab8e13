/*
 * Walks people through the repositories screens and on to a model or an upload while the host lets
 * the listed requests go wrong. Each test hands its request names, a start query and a walk to the
 * host, and the walk gets an app that knows the request and fault of its round. Steps go through
 * reach, which takes an action and a test for its result, so the actions must bear being done
 * again. Both walks end by checking that no dialog is left open.
 */
import { afterAll, beforeAll, expect, test } from "vitest";
import { FailingHost } from "./support/failures.ts";
import { onPage, reach } from "./support/steps.ts";

let host: FailingHost;
beforeAll(async () => {
  host = await FailingHost.start();
});
// When the start fails, host is still unset, and the optional call keeps that first error from
// being covered by a second one.
afterAll(() => host?.stop());

const requests = [
  "Orvendel",
  "MU.ProjectHandler.GetActiveProject",
  "MU.VylProjectFileHandler.GetFavorites",
  "MU.VylProjectFileHandler.GetFavoriteFolders",
  "MU.NavigationHandler.GetNavigation",
  "MU.NavigationHandler.GetMainAction",
  "MU.NavigationHandler.GetDetailsTabData",
  "MU.RefreshHandler.RefreshViewCache",
  "MU.FileHandler.GetFileInfo",
  "MU.FileHandler.RetrieveFile",
  "VornixCache.Query.GetModelInfo",
  "VornixCache.Query.OpenProject",
];

const projectInfo = { Id: "P1", $RemoteId: "1", Name: "", Number: "" };

test("whichever request about a repository goes wrong, people walk through it to a model's views", async () => {
  await host.eachFaultInTurn(requests, "signedIn&frontstage=repositories", async (app) => {
    const { page, opens, shows, press, load, dismissAll } = onPage(app);
    await opens("repositories");
    const refresh = () => app.tap(page.getByTitle("Refresh", { exact: true }).filter({ visible: true }));
    await load("Browse", {
      title: "Plant",
      projectInfo,
      ktpRepositoryType: "User",
      ktpShortcutPath: [{ Id: "R2", Label: "Plant Documents" }],
    });
    // This only builds the test for the text; it is called in the wait below, together with the
    // one for the folder.
    const unavailable = shows("Your Vornixs can't be listed right now.");
    // The message that nothing can be listed counts as an arrival too, because the walk goes on
    // from there with Refresh. Waiting for the folder alone would hang in that round.
    await app.until(async () => (await shows("Area 200")()) || (await unavailable()), true);
    await dismissAll();
    await reach(app, refresh, shows("Area 200"));
    await reach(app, () => press("Area 200"), shows("Handover"));
    const file = shows("Handover protocol.pdf");
    await reach(app, () => press("Handover"), file);
    const open = async () => {
      // The last attempt may have led away by now.
      if (!(await file()) && (await shows("Handover")())) {
        // When the file is out of sight but its folder shows, the folder is opened again first.
        // When neither shows, the attempt does nothing and leaves the wait to reach.
        await press("Handover");
        await app.pass(2000);
      }
      if (await file()) await press("Pump House.vornix");
    };
    // A host that fetches or opens a model may say nothing for a minute.
    await reach(app, open, shows("Saved Views Index"), 70_000);
    expect(await app.dialog()).toBeNull();
  });
});

const uploadSteps = [
  "VylMapsApp.UiState.ModelName",
  "Orvendel.Message.RenameMarkupAndUpload",
  "MU.FileImportHandler.ImportAndSyncOnlyFiles",
  "MU.FileImportHandler.NoImportIssues",
  "MU.FileImportHandler.NoSyncIssues",
];

test("whatever goes wrong while markup is uploaded, people get it to the server and are back where they came from", async () => {
  await host.eachFaultInTurn(uploadSteps, "signedIn&frontstage=repositories", async (app) => {
    const { page, opens, shows, press, load } = onPage(app);
    await page.evaluate(() => {
      const { ConfigurableUiManager } = (globalThis as any).quorvel.mobilevyl.ui.configurableui;
      ConfigurableUiManager.GetManager().Frontstage("repositories").Open();
    });
    await opens("repositories");
    // The page that a screen opens with would take the next one's place.
    await app.until(shows("Plant Documents"), true);
    await load("Browse", {
      projectInfo,
      ktpRepositoryType: "User",
      ktpShortcutPath: [{ Id: "R2", Label: "Plant Documents" }],
      uploadMarkup: true,
      uploadOrigin: "open",
    });
    await app.until(shows("Area 200"), true);
    const upload = async () => {
      // At most one of these is pressed in an attempt, and Retry goes first. With either on the
      // screen, the upload is already under way and must not be begun again from the tool.
      for (const choice of ["Retry", "Add New Version"]) if (await shows(choice)()) return press(choice);
      const tool = page.getByTitle("Upload to server", { exact: true }).filter({ visible: true });
      // The last attempt may have led away by now.
      if (!(await tool.isVisible())) return;
      await app.tap(tool);
      await app.pass(1000);
      if (!(await shows("Upload as:")())) return;
      // Request and fault make up the name, so each round uploads under a name of its own.
      await page.locator("input").filter({ visible: true }).last().fill(`${app.request} ${app.fault}`);
      await press("Done");
    };
    // The upload counts as done when the touched frontstage is "open", the very value handed over
    // as uploadOrigin.
    await reach(app, upload, async () => (await app.touchedFrontstage()) === "open", 70_000);
    expect(await app.dialog()).toBeNull();
  });
});
