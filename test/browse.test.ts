import { afterAll, beforeAll, expect, test } from "vitest";
import { FailingHost } from "./support/failures.ts";
import { onPage, reach } from "./support/steps.ts";

let host: FailingHost;
beforeAll(async () => {
  host = await FailingHost.start();
}, 60_000);
afterAll(() => host?.stop(), 60_000);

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

test("whichever request about a repository goes wrong, people walk through it to a model's views", async () => {
  await host.eachFaultInOpenApp(requests, "signedIn&frontstage=repositories", async (app) => {
    const { page, opens, shows, press, load, dismissAll } = onPage(app);
    await opens("repositories");
    const refresh = () => page.getByTitle("Refresh", { exact: true }).filter({ visible: true }).click();
    await load("Browse", {
      title: "Plant",
      projectInfo: { Id: "P1", $RemoteId: "1", Name: "", Number: "" },
      ktpRepositoryType: "User",
      ktpShortcutPath: [{ Id: "R2", Label: "Plant Documents" }],
    });
    const unavailable = shows("Your Vornixs can't be listed right now.");
    await app.until(async () => (await shows("Area 200")()) || (await unavailable()), true);
    await dismissAll();
    await reach(app, refresh, shows("Area 200"));
    await reach(app, () => press("Area 200"), shows("Handover"));
    const file = shows("Handover protocol.pdf");
    await reach(app, () => press("Handover"), file);
    const open = async () => {
      if (!(await file())) await press("Handover");
      await app.until(file, true);
      await press("Pump House.vornix");
    };
    // A host that fetches or opens a model may say nothing for a minute.
    await reach(app, open, shows("Saved Views Index"), 70_000);
    expect(await app.dialog()).toBeNull();
  });
}, 300_000);
