/*
 * Takes an inspection from its form to the server, and the two lists from opening to leaving,
 * while the listed requests go wrong. Nearly all waiting goes through achieve, which answers
 * dialogs as people would and repeats a step only after a dialog without Retry. The page itself
 * counts the inspections the server reports as taken, from the moment findInspection has run, so
 * that call must come before anything is sent.
 */
import { afterAll, beforeAll, expect, test } from "vitest";
import { FailingHost, type OpenedApp } from "./support/failures.ts";
import { onPage } from "./support/steps.ts";

let host: FailingHost;
beforeAll(async () => {
  host = await FailingHost.start();
});
afterAll(() => host?.stop());

type Answer = (message: { GetData(): any }) => void;
interface Layer {
  ZOV: { SendMessage(type: string, data: unknown, answer: Answer): void };
  /** How often the server has taken an inspection. */
  taken: number;
}

/** An inspection that can be sent: it lies in the past, and nobody has sent it. Also counts what is sent from now on. */
const findInspection = (app: OpenedApp) =>
  app.answer(
    app.page.evaluate(
      () =>
        new Promise<Record<string, unknown>>((resolve) => {
          // This function runs in the page, so globalThis is the page's own, and the count kept on
          // it can be read by a later evaluate.
          const layer = globalThis as unknown as Layer;
          layer.taken = 0;
          const { MobileVyl } = (globalThis as any).quorvel.mobilevyl;
          MobileVyl.Messages.AddHandlerFunction("ZOV.Message.Signal.InspectionPushed", () => {
            layer.taken += 1;
          });
          layer.ZOV.SendMessage("ZOV.Message.GetInspectionInfo", {}, (message) => {
            // Due means dated more than a day ago (86,400,000 milliseconds), without an outcome,
            // and with a report whose state isn't 2, the value that shows once it has been sent.
            const isDue = ({ Inspection: { INSP_DATE, INSP_OUTCOME_TYPE }, ValidationReport }: any) =>
              Date.parse(INSP_DATE) < Date.now() - 86_400_000 &&
              INSP_OUTCOME_TYPE === null &&
              ValidationReport.STATE !== 2;
            resolve(message.GetData().inspectionInfo.find(isDue).Inspection);
          });
        }),
    ),
  );

/** Does a step until it has led on: people wait, read what went wrong, and try again. */
async function achieve(
  app: OpenedApp,
  act: () => Promise<unknown>,
  isThere: () => Promise<boolean>,
): Promise<void> {
  await act();
  // Gives up after 300 rounds of 1000 milliseconds. The goal is looked at before the dialog, so a
  // message that comes along with success is left for the caller.
  for (let time = 0; time < 300_000; time += 1000) {
    await app.pass(1000);
    if (await isThere()) return;
    const message = await app.dialog();
    // Without a message the step is not repeated, however long it takes: doing it again could send
    // an inspection twice.
    if (message === null) continue;
    // The host is mended first, so that the new attempt doesn't meet the same fault.
    await app.mend();
    const canRetry = message.includes("Retry");
    await app.press(canRetry ? "Retry" : "OK");
    // Retry repeats the request by itself. After OK nothing is under way any more, so the step is
    // done anew.
    if (!canRetry) await act();
  }
  throw new Error(`People can't go on. ${(await app.dialog()) ?? ""}`);
}

const operations = [
  "LoadInspectionFormCollection",
  "GetPushingInspections",
  "UpdateFormData",
  "SaveInspectionFormCollection",
  "SendInspection",
  "GetValidationData",
];
const requests = new Map(operations.map((name) => [`ZOV.Message.${name}`, true]));

test("whichever request of an inspection goes wrong, it is sent once, whole, and people get out", async () => {
  await host.eachFaultOf(requests, "signedIn&frontstage=repositories", async (app) => {
    const { page, opens, shows, press, load } = onPage(app);
    await opens("repositories");
    const inspection = await findInspection(app);
    const open = () => load("ZOVInspectionForm", { inspection });
    await achieve(app, open, shows("Private Comments:"));
    const comments = page.locator("textarea").filter({ visible: true }).first();
    const value = `${app.request} ${app.fault}`;
    await app.pass(1000);
    await comments.fill(value);
    // Counted from zero, this is the seventh visible text field.
    await app.tap(page.locator('input[type="text"], input:not([type])').filter({ visible: true }).nth(6));
    await app.pass(1000);
    await press("Passed");
    await achieve(app, () => press("Validation Reports"), shows("Send to Server"));
    const isSent = async () => {
      const state = page.locator("input").filter({ visible: true }).first();
      // The count comes first because inputValue waits for a field that isn't there, and would
      // hold up the loop in achieve.
      return (await state.count()) > 0 && (await state.inputValue()) === "2";
    };
    await achieve(app, () => press("Send to Server"), isSent);
    // A second sending that comes late must have had its time before the count is read.
    await app.pass(70_000);
    expect(await page.evaluate(() => (globalThis as unknown as Layer).taken)).toBe(1);
    await app.tap(page.getByTitle("Back to previous screen").filter({ visible: true }).last());
    await app.pass(1000);
    expect([await app.dialog(), await shows("Validation Reports")()]).toEqual([null, false]);
    await open();
    await achieve(app, async () => {}, shows("Private Comments:"));
    // The locator is looked up afresh at each use, so this reads the form opened now, and with it
    // what was stored.
    await achieve(
      app,
      async () => {},
      async () => (await comments.inputValue()) === value,
    );
  });
});

const listOperations = [
  "GetInspectionInfo",
  "GetInspectors",
  "GetStreets",
  "GetSelectedStreet",
  "GetWorksInStreet",
];
const listRequests = new Map(listOperations.map((name) => [`ZOV.Message.${name}`, true]));

test("whichever request of the lists goes wrong, people get their rows and find the way back", async () => {
  await host.eachFaultOf(listRequests, "signedIn&frontstage=repositories", async (app) => {
    const { page, opens, shows, press, load } = onPage(app);
    await opens("repositories");
    for (const [name, row] of [
      ["ZOVInspectionList", "7 - Routine"],
      ["ZOVWorksList", "CT240142_1"],
    ]) {
      await load(name, {});
      // Opening the list isn't repeated; only a Retry on the page itself is pressed, when there is
      // one.
      const retry = async () => void ((await shows("Retry")()) && (await press("Retry")));
      await achieve(app, retry, shows(row));
      // Until a list is complete, or people have read what is missing, there is no way back.
      const isLeft = async () => {
        // An open dialog means not left yet, which makes achieve read and close it before Back is
        // tried.
        if ((await app.dialog()) !== null) return false;
        const back = page.getByTitle("Back to previous screen").filter({ visible: true }).last();
        // The test for having left also does the leaving: each round taps Back while it is
        // visible, then looks whether the row is gone.
        if (await back.isVisible()) await app.tap(back);
        return !(await shows(row)());
      };
      await achieve(app, async () => {}, isLeft);
    }
  });
});
