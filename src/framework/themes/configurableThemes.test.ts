/*
 * Checks how themes file configurations under targets, apply their settings to a view, choose a
 * button's look from event and state, and find the theme for a view's class. No app is started:
 * `Plain` and `Button` offer just the methods the themes call, and record the settings that reach
 * them. Most tests build configurations with `configuration` and hand views over through `asView`,
 * which only silences the type checker.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { ButtonState, ThemeEvents } from "../bridge/enums.ts";
import { mobilevyl } from "../bridge/nameSpace.ts";
import { MobileVylUiCompositeConfigurableTheme } from "./MobileVylUiCompositeConfigurableTheme.ts";
import { MobileVylUiConfigurableButtonTheme } from "./MobileVylUiConfigurableButtonTheme.ts";
import { MobileVylUiConfigurableTheme } from "./MobileVylUiConfigurableTheme.ts";
import { MobileVylUiQvStdButtonTheme } from "./MobileVylUiQvStdButtonTheme.ts";
import { MobileVylUiThemeConfiguration } from "./MobileVylUiThemeConfiguration.ts";

/** As much of a view as themes know of it. */
class Plain {
  readonly __destroyed = false;
  readonly #id = mobilevyl.uid();
  /**
   * Each entry is the operation's name followed by its arguments, so one comparison covers the
   * names, the values and the order.
   */
  readonly calls: unknown[][] = [];
  GetId() {
    return this.#id;
  }
  SetOpacity(...values: unknown[]) {
    this.calls.push(["SetOpacity", ...values]);
  }
  SetTextColor(...values: unknown[]) {
    this.calls.push(["SetTextColor", ...values]);
  }
}

class Button extends Plain {
  /**
   * A set of `ButtonState` bits; 0 means enabled and not hovered.
   */
  state = 0;
  label: Plain | null = null;
  IsEnabled() {
    return (this.state & ButtonState.Disabled) === 0;
  }
  _HasState(state: number) {
    return (this.state & state) !== 0;
  }
  GetLabelView() {
    return this.label;
  }
  SetLabel() {
    // The padding operation records nothing, so a label's `calls` hold only its colours and
    // opacities.
    this.label = Object.assign(new Plain(), { SetTextPadding() {} });
  }
}

beforeEach(() => {
  // Code that looks the button class up in the namespace meets the small class above, and can tell
  // a `Button` from a `Plain`.
  Object.assign(mobilevyl.ui, { MobileVylUiButton: Button });
});

const configuration = (settings: object) => new MobileVylUiThemeConfiguration(Object.entries(settings));
const asView = (view: Plain) => view as any;

test("configurations are filed under their targets", () => {
  const [one, two, both, rest] = [
    { Target: 4 },
    { Target: "4" },
    { Target: ["Enabled", null] },
    { SetOpacity: 1 },
  ].map(configuration);
  // Every lookup builds a new theme from the list, so no result can depend on an earlier lookup.
  const file =
    (...list: Array<MobileVylUiThemeConfiguration | undefined>) =>
    (target?: string | number) =>
      new MobileVylUiConfigurableTheme(list).GetConfigurationForTarget(target);
  // The number 4 and the text "4" are the same target. The later configuration wins, and an
  // undefined entry in the list is passed over.
  expect(file(one, undefined, two)(4)).toBe(two);
  expect(file(one)("Enabled")).toBeUndefined();
  // A null among the targets makes a configuration the fallback, for targets nobody claims and for
  // a lookup without a target.
  expect([file(both)("Enabled"), file(both)("Disabled"), file(both)()]).toEqual([both, both, both]);
  expect(file(both, rest)("Enabled")).toBe(both);
  // A configuration without a Target is a fallback too. Coming later, `rest` replaces `both` in
  // that role, while "Enabled" stays with `both`.
  expect(file(both, rest)("Disabled")).toBe(rest);
  expect(new MobileVylUiConfigurableTheme(rest).GetConfigurationForTarget(2)).toBe(rest);
});

test("each setting calls the view's operation of that name", () => {
  const view = new Plain();
  // `Target` and `Unknown` leave no call, because the view has no operation of that name. A list
  // is spread into arguments, so the colour arrives as four numbers, while 0.4 arrives as one.
  const settings = { Target: "x", SetOpacity: 0.4, Unknown: 1, SetTextColor: [1, 2, 3, 4] };
  new MobileVylUiConfigurableTheme().ApplyConfiguration(asView(view), configuration(settings));
  expect(view.calls).toEqual([
    ["SetOpacity", 0.4],
    ["SetTextColor", 1, 2, 3, 4],
  ]);
});

test("text settings reach a button's label, which the padding makes", () => {
  const theme = new MobileVylUiConfigurableButtonTheme();
  const button = new Button();
  const color = { SetTextColor: [1, 2, 3] };
  // Without a label the colour has nowhere to go: it is dropped, and no label is made for it.
  theme.ApplyConfiguration(asView(button), configuration(color));
  expect(button.label).toBeNull();
  // The colour stands before the padding in these settings, yet it must reach the label that only
  // the padding brings into being. Applying settings strictly in their order would lose it.
  theme.ApplyConfiguration(asView(button), configuration({ ...color, SetTextPadding: [1, 1, 1, 1] }));
  expect(button.label?.calls).toEqual([["SetTextColor", 1, 2, 3]]);
  expect(button.calls).toEqual([]);
});

test("a button's state chooses its look", () => {
  const targets = ["Enabled", "Disabled", "Active", "Hovered", "Pressed"];
  // Each configuration holds its own target as a setting, so reading "Target" back tells which one
  // was chosen.
  const configurations = targets.map((Target) => configuration({ Target }));
  const look = (theme: MobileVylUiConfigurableButtonTheme, event: ThemeEvents, state = 0) => {
    const button = Object.assign(new Button(), { state });
    return theme.GetConfiguration(asView(button), event)?.Get("Target");
  };
  const { OnCreated, OnSetParent, OnViewAdded, OnThemeReapply } = ThemeEvents;
  const { OnPointerDown, OnPointerUp, OnPointerCancel, OnPointerEnter, OnPointerLeave } = ThemeEvents;
  const hover = ButtonState.MouseOver;
  const plain = new MobileVylUiConfigurableButtonTheme(configurations);
  const standard = new MobileVylUiQvStdButtonTheme(configurations);

  for (const theme of [plain, standard]) {
    for (const event of [OnCreated, OnSetParent, OnThemeReapply]) {
      expect(look(theme, event)).toBe("Enabled");
      expect(look(theme, event, ButtonState.Disabled)).toBe("Disabled");
    }
    expect(look(theme, OnPointerUp)).toBe("Active");
    // Lifting the pointer looks at the hover bit: with it the button goes to "Hovered", without it
    // to "Active". A cancel ends in "Active" even when the bit is set.
    expect(look(theme, OnPointerUp, hover)).toBe("Hovered");
    expect(look(theme, OnPointerCancel, hover)).toBe("Active");
    expect(look(theme, OnPointerEnter)).toBe("Hovered");
    expect(look(theme, OnPointerLeave)).toBe("Active");
    expect(look(theme, OnViewAdded)).toBeUndefined();
    // A disabled button gets no configuration for pointer events, so it keeps the look it has. Its
    // "Disabled" look comes from the events in the loop above.
    for (const event of [OnPointerDown, OnPointerUp, OnPointerCancel, OnPointerEnter, OnPointerLeave])
      expect(look(theme, event, ButtonState.Disabled)).toBeUndefined();
    expect(theme.GetConfiguration(asView(new Plain()), OnCreated)).toBeUndefined();
  }
  // On pointer down the two themes part. The plain one answers "Pressed" whatever the hover bit;
  // the standard one answers "Hovered" without the bit and "Active" with it, so the colour changes
  // in both cases.
  expect([look(plain, OnPointerDown), look(plain, OnPointerDown, hover)]).toEqual(["Pressed", "Pressed"]);
  expect([look(standard, OnPointerDown), look(standard, OnPointerDown, hover)]).toEqual([
    "Hovered",
    "Active",
  ]);
});

test("the theme of the nearest class is a view's, and the last one of a class", () => {
  const logError = vi.fn();
  vi.stubGlobal("__loge", logError);
  const [a, b, c] = [1, 2, 3].map(
    (SetOpacity) => new MobileVylUiConfigurableTheme(configuration({ SetOpacity })),
  );
  const nearest = new MobileVylUiCompositeConfigurableTheme([
    [Plain, a],
    [Button, b],
  ]);
  class Special extends Button {}
  // `Special` has no entry of its own. Both `Plain` and `Button` are among its ancestors, and
  // `Button` wins as the closer one although it stands later in the list.
  expect(nearest.GetInnerTheme(asView(new Special()))).toBe(b);
  expect(nearest.GetInnerTheme(asView(new Plain()))).toBe(a);
  expect(logError).not.toHaveBeenCalled();

  const doubled = new MobileVylUiCompositeConfigurableTheme([
    [Button, b],
    [Button, c],
  ]);
  const button = new Button();
  // Looking up twice shows that the doubled class is reported once in all, not once per lookup.
  for (let i = 0; i < 2; i++) expect(doubled.GetInnerTheme(asView(button))).toBe(c);
  expect(logError).toHaveBeenCalledTimes(1);
  // `Plain` is no `Button` and has no entry, so there is no inner theme to ask and the answer is
  // undefined.
  expect(doubled.GetConfiguration(asView(new Plain()), ThemeEvents.OnCreated)).toBeUndefined();
});
