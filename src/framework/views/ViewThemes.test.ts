/*
 * Checks which themes reach a view and in what order `_GetThemes` joins them, then that a screen's
 * theme ends on the views it styled. Class themes sit in lists on the shared `mobilevyl` object
 * and would outlast a test unless emptied after it; those of views and screens sit on the
 * instances, which are made anew in each test.
 */
import { afterEach, expect, test } from "vitest";
import "../../../test/support/recordingHost.ts";
import { mobilevyl } from "../bridge/nameSpace.ts";
import { MobileVylUiConfigurableTheme } from "../themes/MobileVylUiConfigurableTheme.ts";
import { MobileVylUiTheme } from "../themes/MobileVylUiTheme.ts";
import { MobileVylUiThemeConfiguration } from "../themes/MobileVylUiThemeConfiguration.ts";
import { MobileVylUiContainerView } from "./MobileVylUiContainerView.ts";
import { MobileVylUiView } from "./MobileVylUiView.ts";
import { MobileVylUiViewGroup } from "./MobileVylUiViewGroup.ts";

class Panel extends MobileVylUiContainerView {}

afterEach(() => {
  MobileVylUiView.ClearThemes();
  MobileVylUiContainerView.ClearThemes();
});

test("a view has the default theme, then those of its classes, its screen, its parent alone, and its own", () => {
  const names = ["view", "container", "screen", "grandparent", "parent", "own"] as const;
  const themes = Object.fromEntries(names.map((name) => [name, new MobileVylUiTheme()]));
  const grandparent = new Panel();
  const parent = new Panel();
  const view = new Panel();
  const screen = new MobileVylUiViewGroup();
  screen.m_themes.push(themes.screen);
  view._setViewGroup(screen);
  grandparent.AddView(parent);
  parent.AddView(view);
  // Apart from the screen's, the themes are added from the strongest to the weakest, so the
  // expected order can only come from how `_GetThemes` joins the lists.
  view.AddTheme(themes.own);
  parent.AddTheme(themes.parent);
  grandparent.AddTheme(themes.grandparent);
  // A class without a list of its own adds to its base's.
  Panel.AddTheme(themes.container);
  MobileVylUiView.AddTheme(themes.view);

  const nameOf = (theme: MobileVylUiTheme) => names.find((name) => themes[name] === theme) ?? "default";
  // `grandparent` is missing because `_GetThemes` reads the list of `m_parent` and climbs no
  // further.
  expect(view._GetThemes().map(nameOf)).toEqual(["default", "view", "container", "screen", "parent", "own"]);
  expect(new MobileVylUiView()._GetThemes().map(nameOf)).toEqual(["default", "view"]);
  expect(mobilevyl.s_containerViewThemes).toEqual([themes.container]);

  // With `false` the child keeps its own themes, so `own` has to be removed separately. Nothing
  // here touches the screen's list, which is why it remains beside the default.
  parent.ClearThemes(false);
  view.RemoveTheme(themes.own);
  MobileVylUiContainerView.ClearThemes();
  MobileVylUiView.RemoveTheme(themes.view);
  expect(view._GetThemes().map(nameOf)).toEqual(["default", "screen"]);
});

test("a theme that leaves a page ends on its views, once", () => {
  const ended: MobileVylUiView[] = [];
  class Red extends MobileVylUiConfigurableTheme {
    override OnDestroyed(view: MobileVylUiView): void {
      ended.push(view);
    }
  }
  const screen = new MobileVylUiViewGroup();
  const view = new MobileVylUiView();
  screen.AddView(view);
  for (const end of [(theme: Red) => screen.RemoveTheme(theme), () => screen.ClearThemes()]) {
    const theme = new Red(new MobileVylUiThemeConfiguration([["SetOpacity", 0.5]]));
    screen.AddThemeForViews(theme);
    end(theme);
    // `splice(0)` hands over what was heard and empties the array, so the second way of ending
    // starts from nothing. A theme that ended twice would give `[view, view]`.
    expect([view._GetThemes().includes(theme), ended.splice(0)]).toEqual([false, [view]]);
  }
});
