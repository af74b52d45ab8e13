/*
 * Goes from a model to its saved view Piping while one request misbehaves. The model is opened by
 * a script in the page, not by a tap, and the same helper opens it again after the host is mended.
 * Only a lost view list needs this second try; with the other requests, people get to the viewer
 * without help.
 */
import { afterAll, beforeAll, expect, test } from "vitest";
import { FailingHost, type OpenedApp } from "./support/failures.ts";

let host: FailingHost;
beforeAll(async () => {
  host = await FailingHost.start();
});
afterAll(() => host?.stop());

const viewList = "MobileVyl.Message.ProjectConnection.RequestViewList";
/** Sent by a model's page, or because people use it. */
const requests = new Map(
  [
    "Orvendel",
    "OstrelUi",
    viewList,
    "AppSettings.Message.DirectFileOpen",
    "MU.VylProjectFileHandler.AddRecent",
  ].map((name) => [name, true]),
);

/** As other pages do it. */
const openModel = (app: OpenedApp) =>
  app.answer(
    app.page.evaluate(async () => {
      const { MobileVyl, ui } = (globalThis as any).quorvel.mobilevyl;
      const srcPath = "/device/Models/Pump House.vornix";
      // The project has to be opened first, because its answer holds the directory that the
      // model's page is given below.
      const { fileInfo } = await MobileVyl.Project.RequestApplicationQuery("VornixCache.Query.OpenProject", {
        srcPath,
      });
      const modelInfo = { name: "Pump House.vornix", srcPath, projectInfoDir: fileInfo.projectInfoDir };
      const projectInfo = { Id: "P1", $RemoteId: "1", Name: "", Number: "" };
      const parameters = { modelInfo, projectInfo, lastPageName: "Open" };
      ui.MobileVylUiViewGroup.LoadByName("VornixIndex", null, parameters);
    }),
  );

test("whichever request on the way from a model to one of its views goes wrong, people get there", async () => {
  await host.eachFaultOf(requests, "signedIn&frontstage=open", async (app) => {
    const { page, request, fault } = app;
    await openModel(app);
    // A locator is looked up anew at each use, so this one also serves after the model is opened a
    // second time.
    const view = page.getByRole("button", { name: "Piping", exact: true });
    // What is late comes in that time.
    await app.pass(6000);
    // Without its views the model's page isn't kept, and people are on the Open page again. Only a
    // failure brings a message; a request without an answer gets there with no dialog to dismiss.
    if (request === viewList && fault !== "late") {
      if (fault === "fail") {
        await app.until(async () => (await app.dialog())?.includes("Unable to open file"), true);
        await app.press("OK");
      }
      expect(await app.touchedFrontstage()).toBe("open");
      await app.mend();
      await openModel(app);
    }
    await app.until(() => view.isVisible(), true);
    await app.tap(view);
    await app.until(() => app.touchedFrontstage(), "modelViewer");
    expect(await app.dialog()).toBeNull();
  });
});
