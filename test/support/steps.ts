/** What people do on a page of the built app, step by step, while a request goes wrong. */
import { expect } from "vitest";
import type { OpenedApp } from "./failures.ts";

type Step = () => Promise<unknown>;

/** Does a step until it has led on. When it doesn't, people read why or can do it again, and then it does. */
export async function reach(
  app: OpenedApp,
  act: Step,
  isThere: () => Promise<boolean>,
  patience = 20_000,
): Promise<void> {
  await act();
  // All that is late has come by then, and nobody waits any more for what never comes.
  for (let time = 0; time < patience && !(await isThere()); time += 1000) {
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

export function onPage(app: OpenedApp) {
  const { page } = app;
  const text = (value: string) => page.getByText(value, { exact: true }).filter({ visible: true }).last();
  return {
    page,
    /** Errors may cover it first. */
    opens: (frontstage: string) =>
      app.until(async () => {
        if ((await app.dialog()) !== null) await app.press("OK");
        return app.touchedFrontstage();
      }, frontstage),
    /** The errors that people are told of, until no more come. */
    dismissAll: async () => {
      for (await app.pass(1000); (await app.dialog()) !== null; await app.pass(1000)) await app.press("OK");
    },
    shows: (value: string) => () => text(value).isVisible(),
    press: (value: string) => app.tap(text(value)),
    load: (name: string, parameters?: object) =>
      page.evaluate(
        ([group, values]) => {
          (globalThis as any).quorvel.mobilevyl.ui.MobileVylUiViewGroup.LoadByName(group, null, values);
        },
        [name, parameters] as const,
      ),
  };
}
