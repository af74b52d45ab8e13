/*
 * Checks, with faked native targets and a mocked platform, how often scroll indicators flash: for
 * a grid, a web page, and the options of a drop-down that lives or is destroyed before the delayed
 * call.
 */
import { expect, test, vi } from "vitest";
import { host } from "../../../test/support/kitHost.ts";
import {
  MobileVylUiContext,
  MobileVylUiDropDownControl,
  MobileVylUiGridView,
  MobileVylUiWebView,
} from "../../framework/ui.ts";

test("a grid and a web page flash on iOS alone, and a host that can't is no obstacle", () => {
  const flashScrollIndicators = vi.fn();
  const grid = new MobileVylUiGridView();
  const web = new MobileVylUiWebView();
  Object.assign(grid, { m_platformTarget: { flashScrollIndicators } });
  Object.assign(web, { m_platformTarget: { scrollView: {} } });
  const flashBoth = () => {
    grid.FlashScrollIndicators();
    web.FlashScrollIndicators();
  };
  flashBoth();
  expect(flashScrollIndicators).not.toHaveBeenCalled();
  const isIos = vi.spyOn(MobileVylUiContext.GetContext(), "IsIosPlatform").mockReturnValue(true);
  // The grid's native view flashes itself. The page's scroll view has no such method, so its call
  // throws, and the one log entry is that caught failure.
  flashBoth();
  expect(flashScrollIndicators).toHaveBeenCalledOnce();
  expect(host.takeLog()).toHaveLength(1);
  isIos.mockRestore();
});

test("the options of a drop-down flash once more when they show, unless it has gone", () => {
  const flashesOf = (then: (dropDown: MobileVylUiDropDownControl) => void) => {
    const dropDown = new MobileVylUiDropDownControl();
    const flash = vi.spyOn(dropDown.m_optionsListView, "FlashScrollIndicators");
    dropDown.OpenOptions();
    then(dropDown);
    host.runDelayed();
    return flash.mock.calls.length;
  };
  // One flash comes while the options open, the other from the delayed call, which comes to
  // nothing once the drop-down is destroyed.
  expect([flashesOf(() => {}), flashesOf((dropDown) => dropDown._OnDestroy())]).toEqual([2, 1]);
});
