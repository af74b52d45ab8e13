/*
 * Checks a button from the pointer to the screen: when a press counts, which state gives the
 * style, and how label, icon and image share the button and its size. Most tests call the button's
 * pointer methods directly, while one sends events through the host's layer to include the views
 * inside. What reaches the host is read from the recorded calls, and since reading them takes them
 * away, many tests read once beforehand just to clear what creation left.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { host } from "../../../test/support/recordingHost.ts";
import { ButtonState } from "../bridge/enums.ts";
import {
  MobileVylUiButton,
  MobileVylUiContainerView,
  MobileVylUiResourcePath,
  MobileVylUiTheme,
  MobileVylUiThemeConfiguration,
  type MobileVylUiView,
} from "../ui.ts";

const { Normal, Active, MouseOver, Pressed, Disabled } = ButtonState;
const path = new MobileVylUiResourcePath("a.png");

beforeEach(() => {
  // Makes each button 100 by 40, the bounds that the pointer positions below are measured against.
  host.answers = { getWidthNoLayout: () => 100, getHeightNoLayout: () => 40 };
});

/** A button that counts its presses, and the steps of a pointer on it. */
function create() {
  const button = new MobileVylUiButton();
  const pressed = vi.fn();
  button.OnPressed(pressed);
  return {
    button,
    // Counts and clears, so each check sees only the presses since the last one.
    presses: () => pressed.mock.calls.splice(0).length,
    down: (x = 10, y = 10) => button._OnPointerDown(x, y, 0, false, true),
    up: (x = 10, y = 10) => button._OnPointerUp(x, y, 0, false, true),
    cancel: () => button._OnPointerCancel(10, 10, 0, false, true),
  };
}

test("a pointer presses when it goes up inside, near where it went down", () => {
  const { down, up, presses } = create();
  // A move of 15.9 still presses and one of 16 doesn't. The corner at 100, 40 counts as inside,
  // while -1 and 101 are outside, though the pointer moved only 6.
  const cases: Array<[from: [number, number], to: [number, number], presses: number]> = [
    [[10, 10], [25.9, 10], 1],
    [[10, 10], [26, 10], 0],
    [[90, 35], [100, 40], 1],
    [[5, 10], [-1, 10], 0],
    [[95, 10], [101, 10], 0],
  ];
  for (const [from, to, expected] of cases) {
    down(...from);
    up(...to);
    expect(presses()).toBe(expected);
  }
});

test("a button is released with its press, also when something in it takes the release alone", () => {
  const { button, presses } = create();
  const inner = new MobileVylUiContainerView();
  button.AddView(inner);
  // Returning true keeps the release from the button, which must still drop its pressed state, but
  // without counting a press.
  inner.OnPointerUp = () => true;
  const send = (type: number) =>
    host.layer.__onMobileVylScriptPlatformContextPointerEvent(type, 5, 5, 0, inner.GetId(), 1, 5, 5);
  send(0);
  expect(button.IsPressed()).toBe(true);
  send(2);
  expect([button.IsPressed(), button._IsPointerDown(), presses()]).toEqual([false, false, 0]);
});

test("what came between a pointer's down and up can take the press away", () => {
  const { button, down, up, cancel, presses } = create();
  const longPressed = vi.fn();
  button.OnLongPressed(longPressed);
  // Each step alone has to spoil the press: the button moving 20 under a still pointer, leaving
  // even with a return, a long press, disabling, and a cancel.
  const between: Array<() => void> = [
    () => button.SetXTranslation(20),
    () => {
      button.OnPointerLeave();
      button.OnPointerEnter();
    },
    () => button._OnLongPressGesture(),
    () => button.SetEnabled(false),
    cancel,
  ];
  for (const step of between) {
    down();
    step();
    up();
    expect(presses()).toBe(0);
    // Undoes what a step may have changed, so the next one starts from an enabled button in its
    // place.
    button.SetXTranslation(0);
    button.SetEnabled(true);
  }
  // Only the long-press step may have called the handler, with the button as its argument.
  expect(longPressed.mock.calls).toEqual([[button]]);
  // An undisturbed press counts again, so none of the steps left something behind.
  down();
  up();
  expect(presses()).toBe(1);

  button.SetEnabled(false);
  button._OnLongPressGesture();
  expect(longPressed).toHaveBeenCalledTimes(1);
});

test("the strongest state gives the style, and only when the state changes", () => {
  const { button, down, up } = create();
  const styles: number[] = [];
  // Set on this one button, in place of the method, to record the states and draw nothing.
  button._OnApplyStyle = (state) => styles.push(state);
  const taken = () => styles.splice(0);
  down();
  button.SetActive(true);
  button.SetActive(true);
  // Pressed comes twice: becoming active is a change, though the press still wins. The second
  // `SetActive(true)` changes nothing and gives no style.
  expect(taken()).toEqual([Pressed, Pressed]);
  up();
  button.OnPointerEnter();
  button.SetEnabled(false);
  down();
  // Releasing leaves Active, the pointer entering gives MouseOver, and disabling beats both. A
  // press on the disabled button is still noted, but the style stays Disabled.
  expect([taken(), button.IsPressed()]).toEqual([[Active, MouseOver, Disabled, Disabled], true]);
  up();
  button._OnDestroy();
  button.UpdateStyle();
  // The single entry comes from the release; after the button is destroyed, `UpdateStyle` does
  // nothing.
  expect(taken()).toEqual([Disabled]);
});

test("a style handler replaces the default style, or joins it when it returns true", () => {
  const opacities = () => host.take("View_SetOpacity").map(([, opacity]) => opacity);
  const { button } = create();
  opacities();
  button.SetEnabled(false);
  expect(opacities()).toEqual([0.4]);
  button.SetEnabled(true);

  const seen: unknown[] = [];
  // A handler is called as soon as it is set, which is why Normal comes before Disabled.
  button.OnApplyStyle(function (state) {
    seen.push(this === button, state);
    return false;
  });
  opacities();
  button.SetEnabled(false);
  expect([seen, opacities()]).toEqual([[true, Normal, true, Disabled], []]);
  // Set while the button is disabled, so it runs at once, and the default opacity follows because
  // it returns true.
  button.OnApplyStyle(() => true);
  expect(opacities()).toEqual([0.4]);
});

test("a derived class styles itself while it is made", () => {
  class Derived extends MobileVylUiButton {
    /**
     * `declare` creates no field. A real one would be set up after the base constructor and wipe
     * what was recorded there.
     */
    declare shown: number[];
    override _SetDefaults() {
      super._SetDefaults();
      this.shown = [];
    }
    override _OnApplyStyle(state: number) {
      this.shown.push(state);
    }
  }
  expect(new Derived().shown).toEqual([Normal]);
});

test("the label that a theme gives a button while it is made stays its only one", () => {
  class Labelling extends MobileVylUiTheme {
    override GetConfiguration = () => new MobileVylUiThemeConfiguration([]);
    override OnCreated(view: MobileVylUiView) {
      if (view instanceof MobileVylUiButton) view.SetLabel("theme's");
    }
  }
  const theme = new Labelling();
  // Themes belong to the class, so this one is taken off again right after the button is made, or
  // later buttons would get its label too.
  MobileVylUiButton.AddTheme(theme);
  const { button } = create();
  MobileVylUiButton.RemoveTheme(theme);
  expect(button.GetLabelView()?.GetText()).toBe("theme's");
  // The new text goes into the label view that the theme caused, so there is still one child.
  button.SetLabel("own");
  expect(button.GetViews()).toEqual([button.GetLabelView()]);
});

test("pointer events end at the button unless it lets them through", () => {
  const parent = new MobileVylUiContainerView();
  const { button, down, up } = create();
  parent.AddView(button);
  parent.OnPointerDown = vi.fn();
  down();
  up();
  expect(parent.OnPointerDown).not.toHaveBeenCalled();
  // The same down event now reaches the parent, exactly once.
  button.SetConsumePointerEvents(false);
  down();
  up();
  expect(parent.OnPointerDown).toHaveBeenCalledTimes(1);
});

test("a button has an icon or an image, never both", () => {
  const { button } = create();
  const sizes = () =>
    host.take("View_LayoutSetFixedWidth", "View_LayoutSetFixedHeight").map(([, size]) => size);
  sizes();
  button.SetIcon(path, 0xff, 24);
  expect(sizes()).toEqual([24, 24]);
  const icon = button.GetIconView();
  // The icon view is reused. Without a colour it falls back to 0, and without a size none is sent.
  button.SetIcon(path);
  expect([button.GetIconView() === icon, icon?.GetColor(), sizes()]).toEqual([true, 0, []]);

  button.SetImage(path, 40, 30);
  expect([button.GetIconView(), icon?.__destroyed, sizes()]).toEqual([null, true, [40, 30]]);
  // A width without a height sets neither.
  button.SetImage(path, 10);
  expect(sizes()).toEqual([]);
  button.SetIcon("a.png", 0xff, 16);
  expect([button.GetImageView(), button.GetViews().length, sizes()]).toEqual([null, 1, [16, 16]]);
});

test("a button may follow the size of its label or picture", () => {
  const { button } = create();
  // From here on the button takes its width from its content. The height isn't asked for, so only
  // widths are sent below.
  button.GetWidthFromPlatformTarget();
  button.SetLabel("one");
  button.SetLabel("two");
  const label = button.GetLabelView();
  expect([label?.GetText(), button.GetViews().length]).toEqual(["two", 1]);
  host.take();
  label?._OnLayoutChanged(0, 0, 120, 20);
  const sizes = () =>
    host.take("View_LayoutSetFixedWidth", "View_LayoutSetFixedHeight", "View_LayoutRequestUpdate");
  // The width goes out at once, but the new layout is only requested in a delayed callback.
  expect(sizes()).toEqual([["View_LayoutSetFixedWidth", 120]]);
  host.runDelayed();
  expect(sizes()).toEqual([["View_LayoutRequestUpdate"]]);

  button.SetIcon(path);
  host.take();
  const icon = button.GetIconView();
  // An answer without dimensions leaves both sizes as they are.
  icon?._OnPathSetSuccess("{}");
  expect(sizes()).toEqual([]);
  icon?._OnPathSetSuccess('{"width":48,"height":48}');
  const widths = (...values: number[]) => values.map((width) => ["View_LayoutSetFixedWidth", width]);
  // The icon takes its own 48, and the button 8 + 48 + 120 = 176, the label's width included.
  expect(sizes()).toEqual(widths(48, 8 + 48 + 120));
  icon?._OnPathSetSuccess('{"width":50,"height":50}');
  expect(sizes()).toEqual(widths(50, 8 + 50 + 120));
  // A size that was asked for stays, and an empty label counts for nothing.
  button.SetIcon(path, 0, 24);
  button.SetLabel("");
  label?._OnLayoutChanged(0, 0, 30, 20);
  icon?._OnPathSetSuccess('{"width":96,"height":96}');
  // The picture's 96 doesn't replace the icon's 24, and the empty label's 30 isn't added, so the
  // button is 24 wide.
  expect([icon?.m_width, button.m_width]).toEqual([24, 24]);
});

test("localized texts arrive later, or too late", async () => {
  // Only this text exists. Looking up "none" finds nothing, which clears the old tooltip, and its
  // callback is called all the same.
  host.texts = { OK: "Okay" };
  const { button } = create();
  const done = vi.fn();
  button.SetTooltip("  old ");
  expect(button.m_tooltip).toBe("old");
  button.SetLocalizedLabel("OK", "n", done);
  button.SetLocalizedTooltip("none", "n", done);
  await vi.waitFor(() => expect(done).toHaveBeenCalledTimes(2));
  expect([button.GetLabelView()?.GetText(), button.m_tooltip]).toEqual(["Okay", null]);

  const gone = create().button;
  gone.SetLocalizedLabel("OK", "n", done);
  // Destroyed before the text arrives: no label may be made then, and `done` stays at two calls.
  gone._OnDestroy();
  await new Promise((resolve) => setTimeout(resolve));
  expect([gone.GetLabelView(), done.mock.calls.length]).toEqual([null, 2]);
});
