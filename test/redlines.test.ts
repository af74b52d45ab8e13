/*
 * Shares redlines in three ways while one request misbehaves: as a file, by automatic upload, and
 * to a server. Each round ticks a redline, then tries the way until its own sign of success
 * appears, mending the host after a message. People may be asked to log in or be told of a
 * failure, but silence beyond the time limit fails the test.
 */
import { afterAll, beforeAll, expect, test } from "vitest";
import { FailingHost } from "./support/failures.ts";

let host: FailingHost;
beforeAll(async () => {
  host = await FailingHost.start();
});
afterAll(() => host?.stop());

/** Sent while redlines leave the device. */
const requests = [
  "SaveMarkupForEmail",
  "SaveMarkupForExport",
  "VylMapsApp.UiState.ModelName",
  "AutoUploadRedlines",
  "SaveKtpRepositoryCredentials",
];

/** How long people wait under "Saving..." at most until they are told, in milliseconds. */
const patience = 65_000;

test("whichever request goes wrong while redlines are shared, people are told, and can share them then", async () => {
  await host.eachFaultInTurn(requests, "signedIn&view=201", async (app) => {
    const { page } = app;
    let files = 0;
    page.on("download", () => files++);
    const button = (name: string) =>
      page.getByRole("button", { name, exact: true }).filter({ visible: true }).first();
    const tap = (name: string) => app.tap(button(name));
    // Gives an empty string when nothing is checked or the redline was never shared, so that two
    // readings can be compared.
    const lastShared = () =>
      page.evaluate<string>("RedlinesContainerInstance.GetCheckedRedlines()[0]?.submissionDate ?? ''");

    // Opens the viewer and fills the drawer anew, so that each way of sharing starts alike. All
    // five redlines must be listed before one is tapped.
    const tick = async (redline: string) => {
      await page.evaluate(() => {
        const { OrvendelUi, quorvel } = globalThis as any;
        const { ConfigurableUiManager } = quorvel.mobilevyl.ui.configurableui;
        ConfigurableUiManager.GetManager().Frontstage("modelViewer").Open();
        OrvendelUi.FillDrawer({ projectInfoDir: "/device/projectInfo" });
      });
      await app.until(() => app.touchedFrontstage(), "modelViewer");
      await app.until(() => page.evaluate("RedlinesContainerInstance?.GetRedlines().length"), 5);
      await tap("Redlines");
      await tap(redline);
      await app.pass(500);
    };
    const logIn = async () => {
      const fields = page.getByRole("textbox").filter({ visible: true });
      // Counting from the end finds the name and the password even if other text boxes come before
      // them.
      await fields.nth(-2).fill("kim");
      await fields.last().fill("harbour-17");
      await tap("OK");
    };
    /** Whether it is done, or people were told that it isn't. */
    const isOver = async (isDone: () => Promise<boolean>) => {
      let logIns = 0;
      // This makes 65 rounds of one second. Success is looked for before a dialog, so a finished
      // share counts even if a message shows too.
      for (let time = 0; time < patience; time += 1000) {
        await app.pass(1000);
        if (await isDone()) return true;
        if ((await app.dialog()) !== null) {
          await app.press("OK");
          return false;
        }
        if (!(await page.getByText("Please enter required username").isVisible())) continue;
        // Asked again, people know that something is wrong.
        if (logIns === 2) await app.mend();
        await logIn();
        logIns++;
      }
      throw new Error("people wait, and nobody tells them why");
    };
    // The first attempt meets the fault, and the later ones a mended host. The check at the end is
    // reached only after three messages, and names the way that failed.
    const share = async (way: string, isDone: () => Promise<boolean>) => {
      for (let attempt = 0; attempt < 3; attempt++) {
        await tap("Share");
        await app.pass(500);
        await tap(way);
        if (await isOver(isDone)) return;
        await app.mend();
      }
      expect(await isDone(), way).toBe(true);
    };

    await tick("Door opens the wrong way");
    await share("Open In...", async () => files > 0);
    // Sharing may have mended the host, so the fault is brought back for the next way.
    await app.break();
    await tick("Daily round");
    // Read only after the tick, since the date belongs to the first checked redline.
    const before = await lastShared();
    await share("Auto-Upload", async () => (await lastShared()) !== before);
    await app.break();
    await tick("Door opens the wrong way");
    await share("Upload to server", async () => (await app.touchedFrontstage()) === "repositories");
  });
});
