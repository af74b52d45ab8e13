/*
 * Runs the help widgets against a test host: the animation, the placing of balloons, whole tours,
 * stored settings, the news dialog and its bold text. Delayed ticks run when a test calls
 * `host.runDelayed`, and requests to the host are collected with `takeRequests`, so a test decides
 * when an answer comes. Tours share static state on `Chain`; settings and store are reset before
 * each test, and a tour that still shows is ended after it. What was chosen since the start is
 * reset by `Chain.Initialize`, which the tests of stored settings call first.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { settled, takeRequests } from "../../../../test/support/hostRequests.ts";
import { host } from "../../../../test/support/kitHost.ts";
import { type MobileVylUiContainerView, MobileVylUiView } from "../../../framework/ui.ts";
import { giveBackKeyToOverlays } from "../../dialogs/overlays.ts";
import { OstrelUiAnimation } from "./OstrelUiAnimation.ts";
import { OstrelUiBalloonTipChain as Chain } from "./OstrelUiBalloonTipChain.ts";
import { findPlacement, screenContainer } from "./placement.ts";

beforeEach(() => {
  // Only the date is faked, so promises settle as usual.
  vi.useFakeTimers({ toFake: ["Date"] });
  // A new object each time, because a changed setting is written into the existing one.
  Chain._helpSettings = { GeneralHelp: false };
  Chain.LocalStateAdapter = null;
});
afterEach(() => {
  Chain.ForceDismiss();
  vi.useRealTimers();
});

test("an animation follows the clock and ends at 1; without a length it goes round until it is stopped", () => {
  const steps: unknown[] = [];
  const animation = new OstrelUiAnimation();
  animation.SetAnimation(
    (state) => steps.push(state),
    () => steps.push("start"),
    () => steps.push("end"),
  );
  animation.SetLengthMs(500);
  animation.StartAnimation();
  vi.advanceTimersByTime(250);
  host.runDelayed();
  // Starting again while it runs restarts the clock but reports no second "start": the next 400 of
  // 500 ms give 0.8, not 1.3.
  animation.StartAnimation();
  vi.advanceTimersByTime(400);
  host.runDelayed();
  vi.advanceTimersByTime(400);
  host.runDelayed();
  // One tick more than needed, to show that nothing follows "end".
  host.runDelayed();
  expect(steps.splice(0)).toEqual(["start", 0, 0.5, 0.8, 1, "end"]);

  animation.SetLengthMs(0);
  animation.StartAnimation();
  for (let tick = 1; tick < 50; tick++) host.runDelayed();
  // The start itself adds two entries and the 49 ticks one each, which makes 51. The clock stands
  // still here, so the ticks alone move the state on, and after 0.98 comes 0 instead of 1.
  expect([steps.length, steps.at(-2), steps.at(-1)]).toEqual([51, expect.closeTo(0.98), 0]);
  // The tick of the first run is gone: one a round.
  animation.StopAnimation();
  animation.StartAnimation();
  steps.length = 0;
  host.runDelayed();
  expect(steps).toHaveLength(1);
  animation.StopAnimation();
});

test("a balloon takes the first side with room", () => {
  const screen = { width: 1000, height: 800 };
  const box = { width: 300, height: 200 };
  const at = (left: number, top: number, size = 40) =>
    findPlacement(screen, { width: size, height: size, right: left + size, bottom: top + size }, box, 16);
  // At 620 the element ends at 660: 660 + 351 is over 1000, but from its middle 640 + 351 = 991
  // fits, so the box goes below. At 900, 700 there is no room beside it or below, and 449 remain
  // above.
  const places = [at(100, 100), at(620, 100), at(900, 100), at(900, 700), at(0, 0, 1000)];
  expect(places).toEqual(["right", "below", "left", "above", "center"]);
  // What fits exactly doesn't fit: 300 + 16 + 35 are needed.
  expect([at(608, 100), at(609, 100)]).toEqual(["right", "below"]);
});

/** The answer that the user gives by pressing the tour's right button. */
const pressRight = (chain: Chain) => chain._balloon?._balloonTipBox._doneButton.OnPressGesture();
const label = (chain: Chain) => chain._balloon?._balloonTipBox._doneButton.GetLabelView()?.GetText();

test("a tour leads from step to step, is remembered when it was seen, and does nothing then", async () => {
  const create = () => {
    const chain = new Chain("first");
    for (const title of ["a", "b", "c"]) chain.SetupBalloonTip(title, "", new MobileVylUiView());
    chain.Show();
    // A double tap asks twice.
    chain.Show();
    return chain;
  };
  const dismissed = vi.spyOn(Chain, "OnOverlayDismiss");
  Chain.Initialize();
  await settled();
  // Drops the requests made at the start.
  takeRequests();
  const left = create();
  await settled();
  // A press on the dimmed part ends the tour without marking it as seen, so the same id can be
  // shown again below.
  left._overlay?.OnPressGesture();
  expect([dismissed.mock.calls.length, Chain._activeChain]).toEqual([1, null]);
  create();
  // The first back key is used up by closing the tour; the second finds nothing to close.
  expect([giveBackKeyToOverlays(), Chain._activeChain, giveBackKeyToOverlays()]).toEqual([true, null, false]);

  const chain = create();
  await settled();
  const seen: unknown[] = [];
  // Title and label are read before each press. The third press is on "Done" and finishes the
  // tour.
  for (let step = 0; step < 3; step++) {
    seen.push([chain._balloon?._balloonTipBox._titleText.GetText(), label(chain)]);
    pressRight(chain);
  }
  expect(seen).toEqual([
    ["a", "Next"],
    ["b", "Next"],
    ["c", "Done"],
  ]);
  expect([chain._overlay?.__destroyed, takeRequests().at(-1)?.data]).toEqual([
    true,
    {
      namespace: "OstrelUi.BalloonTipHelp",
      key: "BalloonTipHelpDisableStatus",
      value: { GeneralHelp: false, first: true },
    },
  ]);
  // The id now counts as seen, so the tour gets no overlay and `Show` returns at once.
  create();
  expect(Chain._activeChain).toBeNull();
  Chain.ResetDisabledHelpChains();
  // The reset drops the seen tours but carries over whether help is off.
  expect(Chain._helpSettings).toEqual({ GeneralHelp: false });
});

test("settings that are read late undo nothing that the user has chosen meanwhile", async () => {
  // Answers only reads, and only for keys in `values`. Other requests are taken away without an
  // answer.
  const answerReads = async (values: Record<string, unknown>) => {
    for (const { name, data, succeed } of takeRequests()) {
      if (name.endsWith("GetValue") && data.key in values) await succeed(values[data.key]);
    }
  };
  const stored = { BalloonTipHelpDisableStatus: { GeneralHelp: true, seen: true } };
  Chain.Initialize();
  Chain.SetHelpDisabled(false);
  // A tour can be marked as seen without having been shown.
  new Chain("first").DontShowAgain();
  await answerReads(stored);
  const all = { GeneralHelp: false, seen: true, first: true };
  // Stored values come first and the choices of this run go over them, so `GeneralHelp` turns
  // false while `seen` survives. The merged settings are also saved as a whole.
  expect([Chain._helpSettings, takeRequests().at(-1)?.data.value]).toEqual([all, all]);

  Chain.Initialize();
  // After a reset a late answer is ignored altogether, or `seen` would come back.
  Chain.ResetDisabledHelpChains();
  await answerReads(stored);
  expect(Chain._helpSettings).toEqual({ GeneralHelp: false });
});

test("a version's news show once, in English when the host has no texts", async () => {
  // Versions are compared by identity, so both calls have to pass this same object.
  const version = { number: 7 };
  const closed = vi.fn();
  const show = () => Chain.ShowWhatsNewDialog("*New* things", version).Then(closed);
  show();
  const overlay = screenContainer().m_views.at(-1) as MobileVylUiContainerView;
  const box = overlay.m_views.at(-1) as any;
  expect([box._titleText.GetText(), box._dontShowAgainButton.GetLabelView().GetText()]).toEqual([
    "What's New",
    "Close",
  ]);
  // The news take the back key but stay open.
  expect([giveBackKeyToOverlays(), overlay.__destroyed]).toEqual([true, false]);
  // A hook that throws must not keep the promise from being fulfilled.
  vi.spyOn(Chain, "OnClosePressed").mockImplementationOnce(() => {
    throw new Error("Not today");
  });
  box._dontShowAgainButton.OnPressGesture();
  await settled();
  expect([closed.mock.calls.length, overlay.__destroyed, Chain.IsHelpDisabled()]).toEqual([1, true, true]);
  show();
  await settled();
  expect([closed.mock.calls.length, screenContainer().m_views.includes(overlay)]).toEqual([2, false]);
});

// The end of a bold range is exclusive: in "a b c" the b is 2 to 3. A star without a partner is
// dropped and makes nothing bold, and the colour for the whole text follows the bold ranges.
test.each([
  ["a *b* c", "a b c", [[2, 3]]],
  ["*a", "a", []],
  ["**", "", [[0, 0]]],
  ["plain", "plain", []],
])("stars in %j make bold text", (text, message, bold) => {
  const result = Chain.PrepareTextAndStyle(text);
  const { indices } = JSON.parse(result.messageStyle);
  expect(result.message).toBe(message);
  expect(indices).toEqual([
    ...bold.map(([startpos, endpos]) => ({ startpos, endpos, transforms: [{ type: "bold" }] })),
    { startpos: 0, endpos: message.length, transforms: [{ type: "color", value: "#2a2f34" }] },
  ]);
});
