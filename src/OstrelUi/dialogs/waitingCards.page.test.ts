/*
 * Checks the two waiting cards, LoadingView and ProgressView, in a started app: when they come
 * into sight, how their size follows the caption, and what a dismissal leaves behind. The tests
 * share one app and its window, so the root is emptied before each test, and a test that changes
 * the device sets it back to "tablet" in a `finally`. Layout is awaited with `vi.waitFor`, while
 * the last test steps through the delays with fake timers.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { appWindow } from "../../../host/native/device/appWindow.ts";
import { startApp } from "../../../test/support/app.ts";
import { LoadingView } from "./LoadingView.ts";
import { ProgressView } from "./ProgressView.ts";

const app = await startApp();
beforeEach(() => app.root.RemoveAllViews());

const size = ({ m_width, m_height }: { m_width: number; m_height: number }) => [m_width, m_height];

test("a progress card shows once it fits its content, and not when it was dismissed before", async () => {
  const bare = new ProgressView(false, null);
  const card = new ProgressView(false, "");
  const dismissed = new ProgressView();
  for (const view of [bare, card, dismissed]) view.PresentCentered(null, null, true);
  expect([bare.m_visible, card.m_visible]).toEqual([false, false]);
  dismissed.Dismiss();
  await vi.waitFor(() => expect([bare.m_visible, card.m_visible]).toEqual([true, true]));
  // Gives the dismissed card time as well, so that its `false` below does not merely mean that it
  // was looked at too early.
  await app.settle();
  const captionHeight = card.label?.GetHeight() ?? 0;
  expect([size(bare), size(card)]).toEqual([
    [316, 48],
    [316, 56 + captionHeight],
  ]);
  expect([captionHeight > 0, card.label?.GetText(), dismissed.m_visible]).toEqual([
    true,
    "Loading...",
    false,
  ]);
});

test("a loading card follows its caption", async () => {
  const card = new LoadingView({ lightBackground: true });
  card.PresentCentered();
  await vi.waitFor(() => expect(card.m_width).toBe(20 + (card.label?.GetWidth() ?? 0)));
  // Keeps the first label, because the card's own field is null once the caption is taken away.
  const { m_width: before, label } = card;
  card.SetLoadingText("Opening the sample project of the harbour");
  await vi.waitFor(() => expect(card.m_width).toBeGreaterThan(before));
  card.SetLoadingText(null);
  await vi.waitFor(() => expect(size(card)).toEqual([84, 84]));
  expect([card.label, label?.__destroyed]).toEqual([null, true]);
});

test("a caption that is too long for a phone has several lines, and one again where there is room", async () => {
  const message = "Opening Harbour Pump Station North with all of its references";
  const loading = new LoadingView({ message });
  const progress = new ProgressView(false, message);
  const cards = [loading, progress];
  const isInside = (card: LoadingView | ProgressView) =>
    card.GetLeftPosition() >= 8 && card.GetRightPosition() <= app.root.GetWidth() - 8;
  // Counts lines of 24: a label 48 high gives 2, and a card without a label gives 0, which matches
  // neither device.
  const lines = (card: LoadingView | ProgressView) => Math.round((card.label?.GetHeight() ?? 0) / 24);
  loading.PresentCentered();
  progress.PresentCentered();
  try {
    // The second "tablet" shows that a wrapped caption gets its single line back.
    for (const [device, expected] of [
      ["tablet", 1],
      ["phone", 2],
      ["tablet", 1],
    ] as const) {
      appWindow.setDevice(device);
      await vi.waitFor(() => {
        expect(cards.map(lines)).toEqual([expected, expected]);
        expect(cards.map(isInside)).toEqual([true, true]);
        for (const card of cards) expect(card.m_width).toBeGreaterThan(card.label?.GetWidth() ?? 0);
        expect(loading.m_height).toBe(94 + (loading.label?.GetHeight() ?? 0));
      });
    }
    appWindow.setDevice("phone");
    await vi.waitFor(() => expect(lines(loading)).toBe(2));
    // Still on the phone, so the card has to shrink because of the shorter caption and not because
    // of more room.
    loading.SetLoadingText("Opening");
    await vi.waitFor(() => expect([loading.m_width < 200, lines(loading)]).toEqual([true, 1]));
  } finally {
    appWindow.setDevice("tablet");
  }
});

test("a long caption has several lines also on a card that is presented later than it was made", async () => {
  appWindow.setDevice("phone");
  try {
    const card = new LoadingView({ message: "Downloading the drawings of the Harbour Pump Station" });
    // It has been measured by then.
    await app.settle();
    card.PresentCentered();
    card.StartAnimating(0);
    await vi.waitFor(() => expect(card.label?.IsMultiline()).toBe(true));
    await vi.waitFor(() => expect(card.m_width).toBeLessThanOrEqual(app.root.GetWidth()));
    card.Dismiss();
  } finally {
    appWindow.setDevice("tablet");
  }
});

test("a loading card and its backing come late, together, and never after the wait has ended", async () => {
  // Only these two are faked; promises and the other clocks run on as usual.
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  try {
    const card = new LoadingView({ message: null });
    card.PresentCentered({ container: app.root });
    // Held here because `Dismiss` sets the card's field to null.
    const backing = card.m_modalPresentationBackingView;
    const shown = async (milliseconds: number) => {
      await vi.advanceTimersByTimeAsync(milliseconds);
      return [card.m_visible, backing?.m_visible];
    };
    // Both are still hidden 800 ms after this call and in sight at 1000 ms, which is 600 ms after
    // the second start.
    card.StartAnimating(1000);
    expect(await shown(400)).toEqual([false, false]);
    card.StartAnimating();
    expect(await shown(400)).toEqual([false, false]);
    expect(await shown(200)).toEqual([true, true]);
    // Stopping hides the card but leaves its backing, and the second stop also cancels the start
    // that was still waiting.
    card.StopAnimating();
    card.StartAnimating();
    card.StopAnimating();
    expect(await shown(2000)).toEqual([false, true]);
    card.StartAnimating(0);
    expect(card.m_visible).toBe(true);
    card.StartAnimating();
    card.Dismiss();
    // Dismissing takes the views out of the root without hiding them, so both still count as
    // visible; that they are gone shows in the root's empty list.
    expect(await shown(600)).toEqual([true, true]);
    expect(app.root.GetViews()).toEqual([]);
  } finally {
    vi.useRealTimers();
  }
});
