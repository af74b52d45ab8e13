/*
 * Checks how a toast's messages end and which callback each end calls, with a simulated host that
 * runs the delays on demand. The counts add up over a test, so each expectation builds on the
 * steps before it.
 */
import { expect, test, vi } from "vitest";
import { host } from "../../../test/support/kitHost.ts";
import { MobileVylUiContainerView } from "../../framework/ui.ts";
import { OstrelUiToast } from "./OstrelUiToast.ts";

test("one message at a time, each ended once: by its time, its button or the next one", () => {
  const toast = new OstrelUiToast(new MobileVylUiContainerView());
  const shown = () => toast.m_visible && toast.m_textView.GetText();
  const [timeout, pressed] = [vi.fn(), vi.fn()];
  toast.Display("first", "Undo", 1000, timeout, pressed);
  // Replacing "first" counts as its timeout, hence one call already.
  toast.Display("second", null, 1000, timeout);
  expect([shown(), toast.m_button.m_visible, timeout.mock.calls.length]).toEqual(["second", false, 1]);
  // "second" came without a button callback, so this press changes nothing.
  toast.ButtonPressed();
  expect(shown()).toBe("second");
  host.runDelayed();
  expect([shown(), timeout.mock.calls.length]).toEqual([false, 2]);
  toast.Display("third", "Undo", 1000, timeout, pressed);
  // An end by the button calls only `pressed`; the timeouts stay at 2.
  toast.ButtonPressed();
  expect([shown(), timeout.mock.calls.length, pressed.mock.calls.length]).toEqual([false, 2, 1]);
});

test("a callback may show the next message, which stays for its full time", () => {
  const toast = new OstrelUiToast(new MobileVylUiContainerView());
  // The callback runs inside the ending of "first", so that ending must not hide or cancel "next".
  toast.Display("first", null, 1000, () => toast.Display("next", null, 1000));
  host.runDelayed();
  expect([toast.m_visible, toast.m_message]).toEqual([true, "next"]);
  toast.Display("asked", "Yes", 1000, null, () => toast.Display("answered", null, 1000));
  toast.ButtonPressed();
  expect([toast.m_visible, toast.m_message]).toEqual([true, "answered"]);
});
