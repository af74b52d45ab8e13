/*
 * Starts the app on its map screen and follows one path through it: two markers appear, a tap on
 * one reports its title, and a tap beside it reports coordinates. The map loads and moves in its
 * own time, so results are polled.
 */
import { expect, test, vi } from "vitest";
import { startApp } from "../../../test/support/app.ts";

test("the map shows markers, tells which was tapped, and picks places elsewhere", {
  timeout: 90_000,
}, async () => {
  const app = await startApp({ device: "phone", screen: "map" });
  const pins = () => [...document.querySelectorAll<SVGElement>(".map-pin")];
  await vi.waitUntil(() => pins().length === 2, { timeout: 60_000 });
  await app.tap("Office");
  const report = () => app.view("report").textContent ?? "";
  const middle = () => {
    const { left, width, top, height } = app.frame("map");
    return { x: left + width / 2, y: top + height / 2 };
  };
  const foot = () => /translate\((\S+) (\S+)\)/.exec(pins()[0].getAttribute("transform") ?? "");
  // The taps below are measured from the map's middle, so the first pin must have arrived there.
  await expect.poll(() => Math.round(Number(foot()?.[1]))).toBe(Math.round(middle().x));
  await app.tap({ x: middle().x, y: middle().y - 20 });
  await expect.poll(report).toContain('"title":"Harbour Office"');
  await app.tap({ x: middle().x + 60, y: middle().y + 60 });
  await expect.poll(report).toMatch(/^\{"latitude":54\.47\d+,"longitude":9\.05\d+\}$/);
});
