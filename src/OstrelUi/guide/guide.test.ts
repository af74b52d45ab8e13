/*
 * Drives a guide through the name it is registered under and watches it from outside: which texts
 * it asks for, which page it is on, and what it tells its caller's buttons. The first case has
 * texts at once and host texts later; the second has to wait for the host's before it has pages.
 */
import { expect, test, vi } from "vitest";
import { settled } from "../../../test/support/hostRequests.ts";
import { host } from "../../../test/support/kitHost.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import { MobileVylUiContainerView, MobileVylUiViewGroup } from "../../framework/ui.ts";
import {
  type MobileVylUiQuickStartGuide,
  MobileVylUiRegisterQuickStartGuide,
} from "./MobileVylUiQuickStartGuide.ts";

const slideData = ["a", "b", "c"].map((name) => ({
  title: `${name}1`,
  body: `${name}2`,
  image: `${name}.png`,
}));

test("a guide begins with its own texts, takes the host's, and steers its caller's buttons", async () => {
  const asked = vi.spyOn(MobileVyl, "GetLocalizedStrings");
  host.texts = { a1: "Hallo" };
  const buttons: boolean[] = [];
  // Next and Previous are empty here; the calls below move pages because the guide puts its own
  // functions into this object.
  const navigation = {
    Next() {},
    Previous() {},
    ToggleNextButtonState: (isEnabled: boolean) => (buttons[0] = isEnabled),
    TogglePreviousButtonState: (isEnabled: boolean) => (buttons[1] = isEnabled),
  };
  const texts = { a1: "Hello", a2: "<p>One" };
  MobileVylUiRegisterQuickStartGuide({ l10nNameSpace: "Guide", slideData, texts }, null, navigation);
  const guide = MobileVylUiViewGroup.LoadByName(
    "MobileVylUiQuickStartGuide",
    new MobileVylUiContainerView(),
  ) as MobileVylUiQuickStartGuide;
  const { slideShow, pageIndicator } = guide;
  expect(asked).toHaveBeenCalledWith({
    nameSpace: "Guide",
    fromFramework: false,
    names: ["a1", "a2", "b1", "b2", "c1", "c2"],
  });
  expect([slideShow.GetPageCount(), pageIndicator.GetCurrentPage()]).toEqual([3, 0]);
  const slide = slideShow.CreatePageView(0) as (typeof guide.slides)[0];
  // Spied on before settling, so that the host's late text is caught replacing "Hello".
  const title = vi.spyOn(slide.label, "SetText");
  await settled();
  expect(title).toHaveBeenLastCalledWith("Hallo");
  expect(buttons).toEqual([true, false]);

  navigation.Previous();
  expect(slideShow.GetCurrentPage()).toBe(0);
  // The third step is taken on the last page and must stay there.
  for (const page of [1, 2, 2]) {
    navigation.Next();
    expect(slideShow.GetCurrentPage()).toBe(page);
  }
  // Positions between pages go to the nearest one and are kept within 0 to 2: -0.6 would round to
  // -1, and 2.6 to 3.
  for (const [index, page] of [
    [1.4, 1],
    [-0.3, 0],
    [-0.6, 0],
    [2, 2],
    [2.6, 2],
  ]) {
    slideShow.OnPageChanged(index);
    // toBe tells -0 from 0, and rounding -0.3 gives -0.
    expect(Math.abs(pageIndicator.GetCurrentPage())).toBe(page);
  }
  expect(buttons).toEqual([false, true]);
  guide.Unload();
});

test("without texts of its own a guide waits for the host's", async () => {
  MobileVylUiRegisterQuickStartGuide({ l10nNameSpace: "Guide", viewGroupName: "Waits", slideData });
  const guide = MobileVylUiViewGroup.LoadByName("Waits") as MobileVylUiQuickStartGuide;
  expect(guide.slideShow.GetPageCount()).toBe(0);
  await settled();
  expect(guide.slideShow.GetPageCount()).toBe(3);
  guide.Unload();
});
