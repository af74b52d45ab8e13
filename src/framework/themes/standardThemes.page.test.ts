import { expect, test } from "vitest";
import { startApp } from "../../../test/support/app.ts";
import { getPackedColorInt } from "../bridge/colors.ts";
import { MobileVylUiTheme, MobileVylUiView } from "../ui.ts";

test("a standard theme colours the views that come after it, and the others when asked to", async () => {
  const app = await startApp();
  const usual = MobileVylUiTheme.GetDefaultTheme() as MobileVylUiTheme;
  const light = getPackedColorInt(255, 255, 255);
  const dark = getPackedColorInt(42, 47, 52);
  expect(MobileVylUiTheme.QuorvelStandardLight()).toBe(MobileVylUiTheme.QuorvelStandardLight());

  MobileVylUiTheme.SetDefaultTheme(MobileVylUiTheme.QuorvelStandardLight());
  const view = new MobileVylUiView();
  expect(view.GetBackgroundColor()).toBe(light);
  MobileVylUiTheme.SetDefaultTheme(MobileVylUiTheme.QuorvelStandardDark());
  expect(view.GetBackgroundColor()).toBe(light);
  app.root.AddView(view);
  expect(view.GetBackgroundColor()).toBe(dark);
  view.SetBackgroundColor(1, 2, 3);
  MobileVylUiTheme.ReapplyThemes();
  expect(view.GetBackgroundColor()).toBe(dark);
  MobileVylUiTheme.SetDefaultTheme(usual);
});
