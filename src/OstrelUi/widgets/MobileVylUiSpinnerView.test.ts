/*
 * Checks which calls a spinner makes to the host on two platforms: Android, where the tests run
 * unless told otherwise, and the desktop, which is mocked.
 */
import { afterEach, expect, test, vi } from "vitest";
import { host } from "../../../test/support/kitHost.ts";
import { MobileVylUiContext } from "../../framework/ui.ts";
import { MobileVylUiSpinnerView } from "./MobileVylUiSpinnerView.ts";

const context = MobileVylUiContext.GetContext();
// The context is shared, so a mocked platform would otherwise last into the next test.
afterEach(() => void vi.restoreAllMocks());

test("on Android it is the activity indicator, whatever was asked for", () => {
  const spinner = new MobileVylUiSpinnerView(3, null, "other.Class");
  expect(spinner.m_platformTargetType).toBe(22);
  host.take();
  spinner.StartAnimating();
  spinner.SetDelay(1);
  spinner.SetDark(true);
  spinner.StopAnimating();
  // Delay and dark look reach no host call here; only start and stop do.
  expect([spinner.IsDark(), host.take()]).toEqual([
    false,
    [["View_ActivityIndicatorStartAnimating"], ["View_ActivityIndicatorStopAnimating"]],
  ]);
});

test("the desktop's has a delay and a dark look", () => {
  vi.spyOn(context, "IsAndroidPlatform").mockReturnValue(false);
  vi.spyOn(context, "IsWpfPlatform").mockReturnValue(true);
  // Run again, now that the platform is mocked, and before a spinner is made.
  MobileVylUiSpinnerView._OnDefined();
  const spinner = new MobileVylUiSpinnerView();
  expect([spinner.m_width, spinner.m_height]).toEqual([48, 48]);
  host.take();
  // `IsDark` asks the host, so the true comes from this answer.
  host.answers.View_SpinnerIsDark = () => true;
  spinner.SetDelay(0);
  spinner.SetDark(true);
  expect([spinner.IsDark(), host.take()]).toEqual([
    true,
    [["View_SpinnerSetDelay", 0], ["View_SpinnerSetDark", true], ["View_SpinnerIsDark"]],
  ]);
});
