import { afterAll, beforeAll, expect, test } from "vitest";
import { FailingHost } from "./support/failures.ts";
import { onPage } from "./support/steps.ts";

let host: FailingHost;
beforeAll(async () => {
  host = await FailingHost.start();
});
afterAll(() => host?.stop());

const requests = [
  "RequestFormDef",
  "InitFormData",
  "InitSelectOptions",
  "InitSchemaSelectOptions",
  "LoadImage",
  "loadSelector",
  "UploadedAttachments",
  "getLastPoint",
  "DataChanged",
];

test("whichever request of a form goes wrong, people fill it in, and find what they have entered", async () => {
  const named = new Map(requests.map((name) => [name, true]));
  await host.eachFaultOf(named, "signedIn&screen=forms", async (app) => {
    const { page, shows, press, dismissAll } = onPage(app);
    const value = `${app.request} ${app.fault}`;
    const serial = page.locator("input").filter({ visible: true }).first();
    /** People are told what went wrong, and can try again. */
    const reads = (pattern: RegExp) =>
      app.until(async () => {
        const message = await app.dialog();
        if (message !== null) {
          await app.mend();
          await app.press(message.includes("Retry") ? "Retry" : "OK");
        }
        return (await serial.count()) > 0 && pattern.test(await serial.inputValue());
      }, true);
    const open = async () => {
      await app.until(shows("Pump maintenance"), true);
      await press("Pump maintenance");
    };
    await open();
    // A page before may have entered something.
    await reads(/./);
    await dismissAll();
    await serial.fill("P-9");
    // A host takes changes in their order, also when it is late.
    await app.pass(6000);
    // The host may have refused it: then it shows with a red border, and the next one counts.
    await app.mend();
    await serial.fill(value);
    await app.pass(6000);
    expect(await serial.inputValue()).toBe(value);
    await app.tap(page.getByTitle("Save form").filter({ visible: true }).first());
    await app.until(shows("Safety check"), true);
    await open();
    await reads(new RegExp(`^${value}$`));
  });
});
