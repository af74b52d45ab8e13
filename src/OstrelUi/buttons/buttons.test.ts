/*
 * Checks the kit's buttons and their Torvisk counterparts, mostly by one pattern: put a button
 * into a state, read its colours, take the state away and compare the list with the expected one.
 * Where both families should behave alike, a loop runs the same checks on each. The fake host
 * supplies texts, sizes and delayed calls, and spies on the shared UI manager take the place of an
 * open frontstage and the menu.
 */
import { afterEach, expect, test, vi } from "vitest";
import { host } from "../../../test/support/kitHost.ts";
import { ButtonState, FontWeight } from "../../framework/bridge/enums.ts";
import { ConfigurableUiManager, type Frontstage } from "../../framework/screens/index.ts";
import type { MobileVylUiButton } from "../../framework/ui.ts";
import { TorviskBasicTextButton } from "../torvisk/TorviskBasicTextButton.ts";
import { TorviskFrontstageBackButton } from "../torvisk/TorviskFrontstageBackButton.ts";
import { TorviskIconButton } from "../torvisk/TorviskIconButton.ts";
import { TorviskIconToolButton } from "../torvisk/TorviskIconToolButton.ts";
import { TorviskOpenBackstageButton } from "../torvisk/TorviskOpenBackstageButton.ts";
import { TorviskSelectableButton } from "../torvisk/TorviskSelectableButton.ts";
import { TorviskTextToolButton } from "../torvisk/TorviskTextToolButton.ts";
import { BasicTextButton } from "./BasicTextButton.ts";
import { OpenBackstageButton } from "./OpenBackstageButton.ts";
import { SelectableButton } from "./SelectableButton.ts";
import { TextToolButton } from "./TextToolButton.ts";

// The UI manager is shared, so a spy left on it would reach the tests that follow.
afterEach(() => void vi.restoreAllMocks());

const { Normal, Active, MouseOver, Pressed, Disabled } = ButtonState;
const white = 0xffffffff;
const accent = 0x008be1ff;
const grey = 0x677480ff;

/** What the button shows in each state. */
function looks<T>(
  button: MobileVylUiButton,
  look: () => T,
  states = [Normal, Active, MouseOver, Pressed],
): T[] {
  // Disabled comes last in each list, so the default gives five entries: Normal, Active,
  // MouseOver, Pressed, Disabled. Each state is removed before the next is added, so they don't
  // pile up.
  return [...states, Disabled].map((state) => {
    button._AddState(state);
    const shown = look();
    button._RemoveState(state);
    return shown;
  });
}

test("tool buttons have the accent colour, or get it; disabled ones are grey", () => {
  const primary = [accent, white, white, white, grey];
  const secondary = [white, accent, accent, accent, grey];
  for (const TextButton of [TextToolButton, TorviskTextToolButton]) {
    const onPressed = vi.fn();
    const textColors = (button: MobileVylUiButton) =>
      looks(button, () => button.GetLabelView()?.GetTextColor());
    const done = new TextButton(onPressed, "Done");
    expect(textColors(done)).toEqual(primary);
    // The fourth argument makes it secondary. Even without a label there must be a label view to
    // read colours from.
    expect(textColors(new TextButton(null, null, null, true))).toEqual(secondary);
    done.OnPointerDown(1, 1);
    done.OnPointerUp(0, 0);
    // Reading the colours above has also put this button into Pressed; a single call shows that
    // the state alone doesn't run the handler.
    expect(onPressed).toHaveBeenCalledExactlyOnceWith(done);
  }
  const iconColors = (button: MobileVylUiButton) => looks(button, () => button.GetIconView()?.GetColor());
  expect(iconColors(new TorviskIconToolButton(null, "trash_light_24.png"))).toEqual(primary);
  expect(iconColors(new OpenBackstageButton())).toEqual(secondary);
  const red = 0xff0000ff;
  const icon = new TorviskIconButton(null, "trash_light_24.png", "Delete", red);
  // A colour of its own holds in each state but Disabled, which keeps the common grey.
  expect(iconColors(icon)).toEqual([red, red, red, red, grey]);
  // From here on, giving the icon the name and size it already has must send nothing to the host.
  host.take();
  icon.SetIconName("trash_light_24.png");
  icon.SetIconSize(24);
  expect(host.take()).toEqual([]);
});

test("the menu's button has a name for those who can't see its icon", () => {
  for (const MenuButton of [OpenBackstageButton, TorviskOpenBackstageButton]) {
    expect(new MenuButton().GetTooltip()).toBe("Open the backstage");
  }
});

test("the app sets the text size of text buttons made afterwards", () => {
  const size = (button: TextToolButton) => button.GetLabelView()?.GetTextSize();
  const before = new TextToolButton(null, "Cancel");
  before.Initialize({ titleFontSize: 20 });
  // The size is read in the constructor: the first button keeps 16, the one made after Initialize
  // gets 20.
  expect([size(before), size(new TextToolButton(null, "Cancel"))]).toEqual([16, 20]);
  // Initialize writes a static that restoring the spies doesn't reset, so the old size is put back
  // by hand.
  before.Initialize({ titleFontSize: 16 });
});

test("a push button shows its state by its background, and its text when the host has it", async () => {
  const background = (button: MobileVylUiButton) =>
    looks(button, () => button.GetBackgroundColor(), [Normal, MouseOver, Pressed]);
  const kit = new BasicTextButton(null, null, "Visit");
  // The order is Normal, MouseOver, Pressed, Disabled. The kit has a grey for the last, the
  // Torvisk button keeps its accent.
  expect(background(kit)).toEqual([accent, 0x0073baff, 0x005a92ff, 0x9ba5aeff]);
  expect(background(new TorviskBasicTextButton())).toEqual([accent, 0x0073baff, 0x005a92ff, accent]);
  expect([kit.GetLabelView()?.GetText(), kit.m_opacity]).toEqual(["Visit", 1]);

  host.texts.BUTTON_Done = "Fertig";
  // With a namespace the third argument is a key, where the button above showed it as it stands.
  // The text comes later, so the label is empty at first.
  const localized = new BasicTextButton(null, "OstrelUi", "BUTTON_Done");
  const label = localized.GetLabelView();
  expect([label?.GetText(), label?.GetTextSize(), label?.GetTextColor()]).toEqual(["", 16, white]);
  await vi.waitFor(() => expect(label?.GetText()).toBe("Fertig"));
});

test("a selectable button tells by bar, background and label whether it is selected", () => {
  for (const Selectable of [SelectableButton, TorviskSelectableButton]) {
    const button = new Selectable();
    const style = button.m_style;
    button.SetLabel("Map");
    button.SetLabel("List");
    // The second SetLabel reuses the label view, so there are two views and not three.
    expect(button.GetViews()).toEqual([button.m_selectionIndicator, button.GetLabelView()]);
    const label = button.GetLabelView();
    const look = () => [
      button.m_selectionIndicator?.GetBackgroundColor(),
      button.GetBackgroundColor(),
      label?.GetTextColor(),
      label?.GetTextWeight(),
    ];
    const { selectedIndicatorColor: bar, selectedBackgroundColor: back, selectedTextColor: text } = style;
    button.SetSelected(true);
    expect(look()).toEqual([bar, back, text, FontWeight.Bold]);
    // Under the mouse it stays selected.
    button._AddState(MouseOver);
    expect(look()).toEqual([bar, back, text, FontWeight.Bold]);
    button._RemoveState(MouseOver);
    button.SetSelected(false);
    // The bar's 0 is wholly transparent, so it is still there but can't be seen.
    const unselected = [0, style.unselectedBackgroundColor, style.unselectedTextColor, FontWeight.Normal];
    expect(look()).toEqual(unselected);
    button._AddState(MouseOver);
    // Hovering lends an unselected button the selected background and text colour; bar and weight
    // stay, and still tell that it isn't selected.
    expect(look()).toEqual([0, back, text, FontWeight.Normal]);
  }
  // Neither bar nor label: the label view is made at the first SetLabel, so the button starts
  // empty.
  expect(
    new SelectableButton({ ...SelectableButton.DefaultStyle, selectionIndicator: false }).GetViews(),
  ).toEqual([]);
});

test("the back button goes back in the open frontstage, else opens the menu", () => {
  const manager = ConfigurableUiManager.GetManager();
  const open = vi.fn();
  vi.spyOn(manager, "Backstage").mockReturnValue({ Open: open } as never);
  // Each press uses a new button and calls its handler directly, without pointer events.
  const press = () => new TorviskFrontstageBackButton("Projects")._OnPressed(null as never);
  press();
  expect(open).toHaveBeenCalledTimes(1);

  const browser = { GoBack: vi.fn(() => true) };
  // Just the id "browser" finds a control; any other gives undefined.
  const controls = new Map<string, unknown>([["browser", browser]]);
  const frontstage = { GetControl: (id: string) => controls.get(id) } as Partial<Frontstage>;
  vi.spyOn(manager, "Frontstage").mockReturnValue(frontstage as never);
  press();
  // GoBack returned true, so the menu's count stays at the 1 from the press without a frontstage.
  expect([browser.GoBack.mock.calls.length, open.mock.calls.length]).toEqual([1, 1]);
  // False means there was nothing to go back to, and the menu opens a second time.
  browser.GoBack.mockReturnValue(false);
  press();
  expect(open).toHaveBeenCalledTimes(2);
});

test("the back button grows with the page's name", () => {
  const button = new TorviskFrontstageBackButton("Projects");
  // Before its text is measured, a button with a name is as narrow as one without.
  expect([new TorviskFrontstageBackButton().m_width, button.m_width]).toEqual([36, 36]);
  host.place(button.m_textView?.GetId() as number, 36, 10, 100, 28);
  host.runDelayed();
  // The text starts at 36 and is 100 wide, which leaves 8 after it: 36 + 100 + 8 = 144.
  expect(button.m_width).toBe(144);
});
