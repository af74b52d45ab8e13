/*
 * Drives the search box against a simulated host, whose delayed callbacks run only when a test
 * asks for them. `create` joins a box to a text kept in the test and collects its reports, which
 * `take` hands out and empties. Each test sets the host's answers or spies it needs, and they are
 * undone after it.
 */
import { afterEach, expect, test, vi } from "vitest";
import { host } from "../../../test/support/kitHost.ts";
import { MobileVylUiContext } from "../../framework/ui.ts";
import { OstrelUiSearchBox } from "./OstrelUiSearchBox.ts";

const context = MobileVylUiContext.GetContext();
afterEach(() => {
  vi.restoreAllMocks();
  host.answers = {};
});

/** A box with a host that keeps its text, and the reports since the last time. */
function create(...values: ConstructorParameters<typeof OstrelUiSearchBox>) {
  let text = "";
  host.answers.getEditTextValue = () => text;
  const box = new OstrelUiSearchBox(...values);
  host.answers.setText = (value) => {
    text = value;
  };
  let reports: unknown[] = [];
  box.OnSearchValueChange = (...report) => reports.push(report);
  box.OnReturnKeyPress = () => reports.push("return key");
  return {
    box,
    // Changes the host's text first and then signals the field, because the box reads the text
    // back from the field instead of receiving it.
    type(value: string) {
      text = value;
      box.m_box._OnChange();
    },
    take() {
      const taken = reports;
      reports = [];
      return taken;
    },
  };
}

test("typing is reported once after a pause; the return key, the clear icon and code at once", () => {
  const { box, type, take } = create();
  // Drops the calls made while the box was built, so that only those from typing are counted.
  host.take();
  for (const text of ["a", "ab", "abc"]) type(text);
  // Three keys ask for three callbacks, but each key cancels the one before, so a single report
  // follows.
  expect(host.take("requestDelayedCallback").map(([, , delay]) => delay)).toEqual([250, 250, 250]);
  expect([take(), box.m_icon.GetTooltip()]).toEqual([[], "Clear"]);
  host.runDelayed();
  expect(take()).toEqual([["abc", false, false, false]]);

  type("abcd");
  expect(box.m_box._OnReturnKeyPress()).toBe(true);
  expect(take()).toEqual([["abcd", false, true, false], "return key"]);
  // The return key leaves the waiting report in place, so the same text comes a second time, now
  // without the return key's flag.
  host.runDelayed();
  expect(take()).toEqual([["abcd", false, false, false]]);

  // The first press clears the text. The second finds the box empty and asks for the keyboard,
  // which reports nothing.
  box._OnButtonPressed();
  box._OnButtonPressed();
  box.SetSearchValue("x");
  box.SetSearchValue(null, true);
  expect(take()).toEqual([
    ["", true, false, true],
    ["x", false, false, true],
    ["", true, false, true],
  ]);

  type("late");
  box._OnDestroy();
  host.runDelayed();
  expect(take()).toEqual([]);
});

test("after a change of language the whole box speaks it", () => {
  const params = OstrelUiSearchBox.s_appParams;
  host.answers.getEditTextValue = () => "";
  const box = new OstrelUiSearchBox();
  // The box already exists, so only `LoadLabels` can bring it the new text. The old values are put
  // back before the check, so a failure here can't spill into other tests.
  OstrelUiSearchBox.s_appParams = { ...params, placeholder: "Suche" };
  box.LoadLabels();
  OstrelUiSearchBox.s_appParams = params;
  expect([box.m_placeholder.GetText(), box.m_icon.m_tooltip]).toEqual(["Suche", "Suche"]);
});

test("an unknown return key becomes the one for searching; a delay of 0 counts", () => {
  const returnKey = () => host.take("View_TextInputViewSetReturnKeyType").map(([, kind]) => kind);
  host.take();
  // 9 is no known return key, so the box falls back to searching. The delay of 0 has to reach the
  // host as 0 and not turn into the default of 250.
  create(null, 0, 9 as 0).type("a");
  expect(host.take("View_TextInputViewSetReturnKeyType", "requestDelayedCallback")).toEqual([
    ["View_TextInputViewSetReturnKeyType", 2],
    ["requestDelayedCallback", expect.anything(), 0, expect.anything()],
  ]);
  create(null, null, 5);
  expect(returnKey()).toEqual([5]);
});

test("on iOS the owner learns how much of the box a keyboard covers, while the box has the focus", () => {
  vi.spyOn(context, "IsAndroidPlatform").mockReturnValue(false);
  vi.spyOn(context, "IsIosPlatform").mockReturnValue(true);
  host.answers.getEditTextValue = () => "";
  const box = new OstrelUiSearchBox();
  const adjust = vi.fn();
  box.OnAdjustForKeyboard = adjust;
  const root = context.GetDefaultViewContext().GetContainerView();
  // A keyboard of 300 on a screen of 800 covers what lies below 500. The box at 472 with a height
  // of 48 ends at 520, so 20 is covered; at 402 it ends at 450 and nothing is reported.
  vi.spyOn(root as NonNullable<typeof root>, "GetHeight").mockReturnValue(800);
  vi.spyOn(box, "GetHeight").mockReturnValue(48);
  const top = vi.spyOn(box, "GetTopPositionRelativeToScreen").mockReturnValue(472);
  const showKeyboard = () => context._OnShowKeyboardIos(400, 300);
  showKeyboard();
  box.m_box._OnFocus();
  top.mockReturnValue(402);
  showKeyboard();
  expect(adjust).not.toHaveBeenCalled();
  top.mockReturnValue(472);
  showKeyboard();
  box.m_box._OnBlur();
  showKeyboard();
  expect(adjust.mock.calls).toEqual([[20]]);
});
