/*
 * Follows the standard themes through a running app, from the default theme down to the colours of
 * views and page elements. The default theme is shared by all views, so each test remembers the
 * usual one and sets it again at the end. Changing it repaints nothing by itself: a view takes the
 * theme up when it is created, added to a parent or reached by `ReapplyThemes`.
 */
import { expect, test } from "vitest";
import { startApp } from "../../../test/support/app.ts";
import { getPackedColorInt } from "../bridge/colors.ts";
import { MobileVylUiButton, MobileVylUiTextView, MobileVylUiTheme, MobileVylUiView } from "../ui.ts";

test("a standard theme colours the views that come after it, and the others when asked to", async () => {
  const app = await startApp();
  const usual = MobileVylUiTheme.GetDefaultTheme() as MobileVylUiTheme;
  const light = getPackedColorInt(255, 255, 255);
  const dark = getPackedColorInt(42, 47, 52);
  // Repeated calls must hand out the same theme object, not build another.
  expect(MobileVylUiTheme.QuorvelStandardLight()).toBe(MobileVylUiTheme.QuorvelStandardLight());

  MobileVylUiTheme.SetDefaultTheme(MobileVylUiTheme.QuorvelStandardLight());
  const view = new MobileVylUiView();
  expect(view.GetBackgroundColor()).toBe(light);
  MobileVylUiTheme.SetDefaultTheme(MobileVylUiTheme.QuorvelStandardDark());
  // The view keeps the light colour it was created with until adding it to the root applies the
  // new default.
  expect(view.GetBackgroundColor()).toBe(light);
  app.root.AddView(view);
  expect(view.GetBackgroundColor()).toBe(dark);
  view.SetBackgroundColor(1, 2, 3);
  MobileVylUiTheme.ReapplyThemes();
  // Applying a theme again overwrites a colour set by hand.
  expect(view.GetBackgroundColor()).toBe(dark);
  MobileVylUiTheme.SetDefaultTheme(usual);
});

test("buttons under a standard theme can be read, and follow their state", async () => {
  const app = await startApp();
  const usual = MobileVylUiTheme.GetDefaultTheme() as MobileVylUiTheme;
  const button = new MobileVylUiButton();
  app.root.AddView(button);
  button.SetPlatformTargetId("button");
  button.SetLeftInset(20);
  button.SetEnabled(false);
  const text = new MobileVylUiTextView();
  button.AddView(text);
  await app.settle();
  const [blue, hovered, grey] = ["rgb(0, 139, 225)", "rgb(0, 115, 186)", "rgb(155, 165, 174)"];
  const color = () => app.view("button").style.backgroundColor;

  // The view was there before the theme: it takes part all the same.
  MobileVylUiTheme.SetDefaultTheme(MobileVylUiTheme.QuorvelStandardDark());
  MobileVylUiTheme.ReapplyThemes();
  // The button was disabled before the theme came, so it turns grey. Its text turns white but gets
  // no background, which would cover the button's. `| 0` turns 0xffffffff into -1, the signed form
  // in which packed colours are compared here.
  expect([color(), text.GetTextColor(), text.IsBackgroundColorSet()]).toEqual([grey, 0xffffffff | 0, false]);
  button.SetEnabled(true);
  button.SetLabel("Save");
  await app.settle();
  expect(color()).toBe(blue);
  const finger = app.finger();
  await finger.down("button");
  expect(color()).toBe(hovered);
  await finger.up();
  expect(color()).toBe(blue);
  // The theme ends where it came to by being applied again.
  MobileVylUiTheme.SetDefaultTheme(usual);
  await finger.down("button");
  // The colour last applied stays, but the press no longer changes it, because the theme that
  // reacted to it is not the default any more.
  expect(color()).toBe(blue);
  await finger.up();
});
