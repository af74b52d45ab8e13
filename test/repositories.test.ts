/*
 * Changes, removes and adds repository connections while one request misbehaves. Both tests hand
 * `reach` an action and a check of what people want to see. An action may run again after a
 * half-finished attempt, so it first looks at what is on the page and doesn't count on a fresh
 * start. Both end by checking that no dialog is left.
 */
import { afterAll, beforeAll, expect, test } from "vitest";
import { FailingHost } from "./support/failures.ts";
import { onPage, reach } from "./support/steps.ts";

let host: FailingHost;
beforeAll(async () => {
  host = await FailingHost.start();
});
afterAll(() => host?.stop());

test("whichever request goes wrong, people change a repository's name, and disconnect it", async () => {
  const operations = ["GetShortcuts", "GetRepository", "UpdateRepository", "DeleteRepository"];
  const requests = new Map(
    ["Orvendel", ...operations.map((name) => `MU.RepositoryShortcutHandler.${name}`)].map((name) => [
      name,
      true,
    ]),
  );
  await host.eachFaultOf(requests, "signedIn&frontstage=repositories", async (app) => {
    const { page, opens, shows, press, load } = onPage(app);
    await opens("repositories");
    const tool = (name: string) => app.tap(page.getByTitle(name, { exact: true }).filter({ visible: true }));
    const field = (index: number) => page.locator("input, textarea").filter({ visible: true }).nth(index);
    await reach(app, () => load("Repositories"), shows("Plant Documents"));
    const rename = async () => {
      // A form left open by an earlier attempt is closed first, so that the tool is always used
      // from the list.
      if (await shows("Cancel")()) await press("Cancel");
      await tool("Edit Repository Connection");
      await app.pass(1000);
      // Without the form there is nothing to fill in, and the fields below would be looked for in
      // vain. The attempt ends here and leaves the rest to another.
      if (!(await shows("Password")())) return;
      await field(2).fill("secret");
      await field(3).fill("Works");
      await app.pass(500);
      if (await shows("Done")()) await press("Done");
    };
    // The new name alone is not enough: the form, known by its Password text, has to be closed
    // too.
    await reach(app, rename, async () => (await shows("Works")()) && !(await shows("Password")()));
    const disconnect = async () => {
      await tool("Delete Repository Connection");
      await app.pass(100);
      await app.press("OK");
    };
    await reach(app, disconnect, async () => !(await shows("Works")()));
    // Disconnecting one repository must leave the entry On Device in place.
    expect([await app.dialog(), await shows("On Device")()]).toEqual([null, true]);
  });
});

test("whichever request goes wrong, people connect a repository of another server", async () => {
  const names = ["GetRemoteRepositories", "CreateRepository"];
  const requests = new Map(names.map((name) => [`MU.RepositoryShortcutHandler.${name}`, true]));
  await host.eachFaultOf(requests, "signedIn&frontstage=repositories", async (app) => {
    const { page, opens, shows, press } = onPage(app);
    await opens("repositories");
    await app.until(shows("Connect Server"), true);
    // The position counts visible fields only: 0 is the server, 1 the user and 2 the password.
    const field = (index: number) => page.locator("input, textarea").filter({ visible: true }).nth(index);
    const fillIn = async () => {
      if (await shows("Cancel")()) await press("Cancel");
      await press("Connect Server");
      await app.pass(1000);
      if (!(await shows("Password")())) return;
      await field(0).fill("documents.example.com");
      await field(1).fill("robin");
      await field(2).fill("secret");
      // The tap takes the focus out of the password field. No button is pressed after it, and yet
      // Archive is expected to appear.
      await app.tap(field(1));
    };
    await reach(app, fillIn, shows("Archive"));
    await press("Archive");
    await app.pass(500);
    const connect = async () => {
      if (await shows("Done")()) await press("Done");
    };
    // Archive already showed in the form before Done was pressed, so only the missing Password
    // text tells that the form has closed.
    await reach(app, connect, async () => (await shows("Archive")()) && !(await shows("Password")()));
    expect(await app.dialog()).toBeNull();
  });
});
