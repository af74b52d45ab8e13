import { afterAll, beforeAll, expect, test } from "vitest";
import { FailingHost, type OpenedApp } from "./support/failures.ts";

let host: FailingHost;
beforeAll(async () => {
  host = await FailingHost.start();
}, 60_000);
afterAll(() => host?.stop(), 60_000);

type Step = () => Promise<unknown>;

/** Does a step until it has led on. When it doesn't, people read why or can do it again, and then it does. */
async function reach(app: OpenedApp, act: Step, isThere: () => Promise<boolean>): Promise<void> {
  await act();
  // All that is late has come by then, and nobody waits any more for what never comes.
  for (let time = 0; time < 20_000 && !(await isThere()); time += 1000) {
    await app.pass(1000);
    if ((await app.dialog()) === null) continue;
    await app.press("OK");
    break;
  }
  if (await isThere()) return;
  await app.mend();
  // On a busy machine a step may come before what it is for.
  for (let attempt = 0; attempt < 5 && !(await isThere()); attempt++) {
    await act();
    for (let time = 0; time < 5000 && !(await isThere()); time += 500) await app.pass(500);
  }
  expect(await isThere()).toBe(true);
}

function onPage({ page }: OpenedApp) {
  const text = (value: string) => page.getByText(value, { exact: true }).filter({ visible: true }).last();
  return {
    page,
    shows: (value: string) => () => text(value).isVisible(),
    press: (value: string) => text(value).click({ force: true }),
    load: (name: string, parameters?: object) =>
      page.evaluate(
        ([group, values]) => {
          (globalThis as any).quorvel.mobilevyl.ui.MobileVylUiViewGroup.LoadByName(group, null, values);
        },
        [name, parameters] as const,
      ),
  };
}

test("whichever request goes wrong, people change a repository's name, and disconnect it", async () => {
  const operations = ["GetShortcuts", "GetRepository", "UpdateRepository", "DeleteRepository"];
  const requests = new Map(
    ["Orvendel", ...operations.map((name) => `MU.RepositoryShortcutHandler.${name}`)].map((name) => [
      name,
      true,
    ]),
  );
  await host.eachFaultOf(requests, "signedIn&frontstage=repositories", async (app) => {
    const { page, shows, press, load } = onPage(app);
    await app.until(() => app.touchedFrontstage(), "repositories");
    const tool = (name: string) => page.getByTitle(name, { exact: true }).filter({ visible: true }).click();
    const field = (index: number) => page.locator("input, textarea").filter({ visible: true }).nth(index);
    await reach(app, () => load("Repositories"), shows("Plant Documents"));
    const rename = async () => {
      if (await shows("Cancel")()) await press("Cancel");
      await tool("Edit Repository Connection");
      await app.pass(1000);
      if (!(await shows("Password")())) return;
      await field(2).fill("secret");
      await field(3).fill("Works");
      await app.pass(500);
      await press("Done");
    };
    await reach(app, rename, async () => (await shows("Works")()) && !(await shows("Password")()));
    const disconnect = async () => {
      await tool("Delete Repository Connection");
      await app.pass(100);
      await app.press("OK");
    };
    await reach(app, disconnect, async () => !(await shows("Works")()));
    expect([await app.dialog(), await shows("On Device")()]).toEqual([null, true]);
  });
}, 240_000);
