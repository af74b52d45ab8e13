/*
 * Checks that overlapping loads share one card and that each load's end counts once, for its own
 * card. The answers are framework promises resolved by hand or not at all, and the host's delayed
 * calls stand for time running out. The last test sends raw pointer events to see that a card
 * leaves the view beneath usable.
 */
import { expect, test } from "vitest";
import { host } from "../../../test/support/kitHost.ts";
import { Promise } from "../../framework/bridge/Promise.ts";
import { MobileVylUiContainerView, MobileVylUiView } from "../../framework/ui.ts";
import { LoadingCount } from "./LoadingCount.ts";

/**
 * The import above hides the built-in Promise, hence globalThis. A timer turn lets waiting promise
 * callbacks run first.
 */
const settled = () => new globalThis.Promise((resolve) => setTimeout(resolve));

test("the card stays for the last answer, at most so long, and ends count for their own card", async () => {
  const container = new MobileVylUiContainerView();
  const loading = new LoadingCount();
  const isShown = () => container.GetViews().length > 0;
  let answer = () => {};
  loading.until(new Promise((resolve) => (answer = resolve)), container, 100, "Saving...");
  const endSilent = loading.until(new Promise(() => {}), container);
  expect(isShown()).toBe(true);
  answer();
  await settled();
  // Two loads began and one was answered, so the count is 1 and the card stays.
  expect(loading.isLoading).toBe(true);
  endSilent();
  endSilent();
  expect([loading.isLoading, isShown()]).toEqual([false, false]);

  // One whose page was cleared meanwhile doesn't take the next one's card.
  const endCleared = loading.until(new Promise(() => {}), container);
  loading.clear();
  loading.until(new Promise(() => {}), container);
  // Its card is no longer the current one, so the new load's count stays at 1.
  endCleared();
  expect(loading.isLoading).toBe(true);
  await settled();
  // This answer never comes, so the time limit alone can end the load.
  host.runDelayed();
  await settled();
  expect([loading.isLoading, isShown()]).toEqual([false, false]);
});

test("a button over which a loading card came and went hears the next press at once", () => {
  const container = new MobileVylUiContainerView();
  const button = new MobileVylUiView();
  container.AddView(button);
  const loading = new LoadingCount();
  let presses = 0;
  button.OnPointerUp = () => {
    presses += 1;
    // The modal card comes and goes within the handler, before the next event is sent.
    loading.begin(container);
    loading.end();
  };
  for (const eventId of [1, 2, 3]) {
    for (const type of [0, 2]) {
      host.layer.__onMobileVylScriptPlatformContextPointerEvent(type, 5, 5, 0, button.GetId(), eventId, 5, 5);
    }
  }
  expect(presses).toBe(3);
});
