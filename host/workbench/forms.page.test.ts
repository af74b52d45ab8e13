/*
 * Takes the running app through one form: a value above its limit has to appear among the forms'
 * faults, the dialog has to repeat it, and the answer decides whether the input stays in the
 * document.
 */
import { expect, test } from "vitest";
import { startApp } from "../../test/support/app.ts";
import { forms } from "../forms/index.ts";

const app = await startApp({ screen: "forms", frontstage: "modelViewer" });

test("whoever goes back learns which values weren't taken, and can stay", async () => {
  await app.tap("Pump maintenance");
  const fields = () => [...document.querySelectorAll("input")];
  await expect.poll(() => fields().some(({ value }) => value === "118.5")).toBe(true);
  const flow = fields().find(({ value }) => value === "118.5") as HTMLInputElement;
  flow.focus();
  // Typed in front, the 9 makes 118.5 into 9118.5.
  await app.type("{Home}9");
  await expect.poll(() => forms.faults).toEqual(["Flow: This must not be above 500."]);
  // "Stay" has to come first, as "Leave" removes the field.
  for (const answer of ["Stay", "Leave"]) {
    await app.tap("taskManager_MainButton");
    await expect.poll(() => document.querySelector("dialog p")?.textContent).toBe(forms.faults[0]);
    const buttons = [...document.querySelectorAll<HTMLElement>("dialog button")];
    buttons.find(({ textContent }) => textContent === answer)?.click();
    await expect.poll(() => flow.isConnected).toBe(answer === "Stay");
  }
});
