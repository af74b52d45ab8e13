/*
 * Taps rows of the tree in a started app and reads the ARIA states that the page gives them,
 * polling because these may change some time after the tap.
 */
import { expect, test } from "vitest";
import { startApp } from "../../../../test/support/app.ts";

const app = await startApp();
const tree = () => app.view("ownTree");

test("screen readers hear which row is selected, and of rows without children nothing that opens", async () => {
  await startApp({ screen: "tree" });
  const selected = () =>
    [...tree().querySelectorAll("[role=listitem]")]
      .filter(({ ariaCurrent }) => ariaCurrent === "true")
      .map(({ textContent }) => textContent);
  expect(selected()).toEqual([]);
  for (const label of ["Pumps", "Valves"]) {
    await app.tap(label);
    await expect.poll(selected).toEqual([label]);
  }
  const leaf = [...tree().querySelectorAll("[role=button]")].find((row) => row.textContent === "Valves");
  const states = () => [leaf?.ariaPressed, leaf?.ariaHasPopup, leaf?.ariaExpanded];
  await expect.poll(states).toEqual(["true", null, null]);
  // A second tap on the selected row takes the selection back, so no row is marked any more.
  await app.tap("Valves");
  await expect.poll(selected).toEqual([]);
});
