/*
 * Opens the settings page in a started app and checks what depends on real layout and input: which
 * controls a finger or a key reaches, what assistive technology is told, and how high the
 * categories are. Each test goes through openPage, which replaces the page before it and waits
 * until the last category has been laid out. Widths of 360 and 702 stand for a narrow and a wide
 * page.
 */
import { expect, test } from "vitest";
import { startApp } from "../../../../test/support/app.ts";
import { SettingsViewGroup } from "./SettingsViewGroup.ts";

const app = await startApp({ device: "phone" });

/** The page at that width, once the last of its categories is there. */
async function openPage(width: number) {
  // A test may open the page more than once, so the one before has to go first.
  await app.unload();
  const container = new app.ui.MobileVylUiContainerView();
  container.Configure({ id: "page", background: 0xffffffff, width, height: 600 });
  app.root.AddView(container);
  const page = app.ui.MobileVylUiViewGroup.Load(SettingsViewGroup, container);
  // Logging comes after the answers for settings and language, so a button of its with a height
  // means that the other categories are there too.
  await expect.poll(() => page.m_loggingContainer?.m_exportLogButton.GetHeight()).toBeGreaterThan(0);
  await app.settle();
  const controls = [...app.view("page").querySelectorAll<HTMLElement>("button, input")];
  return { page, controls };
}

/** Whether a finger on its middle reaches it. */
function isReachable(control: HTMLElement): boolean {
  // Points outside the viewport yield no element, so the control is brought into view first. A
  // pane lying over it would be found in its place.
  control.scrollIntoView({ block: "center" });
  const { left, top, width, height } = control.getBoundingClientRect();
  return control.contains(document.elementFromPoint(left + width / 2, top + height / 2));
}

test("on a narrow page every control can be reached, and sliders that don't count can't be moved", async () => {
  const { page, controls } = await openPage(360);
  const { left } = app.view("page").getBoundingClientRect();
  // On a page 360 wide, 340 leaves 20 free at the right edge.
  expect(Math.max(...controls.map((control) => control.getBoundingClientRect().right - left))).toBe(340);
  const isSlider = (control: HTMLElement) => (control as HTMLInputElement).type === "range";
  // The covers lie over the sliders while their switches are off, so exactly the sliders are out
  // of reach.
  expect(controls.filter((control) => !isReachable(control))).toEqual(controls.filter(isSlider));
  const sliders = controls.filter(isSlider) as HTMLInputElement[];
  const valuesAfterKey = async () => {
    for (const slider of sliders) {
      // A cover stops fingers but not necessarily the keyboard, so the keys are tried separately.
      slider.focus();
      await app.type("{ArrowLeft}");
    }
    return sliders.map(({ valueAsNumber }) => valueAsNumber);
  };
  const values = sliders.map(({ valueAsNumber }) => valueAsNumber);
  expect(await valuesAfterKey()).toEqual(values);

  for (const control of controls.filter(({ role }) => role === "switch")) {
    control.scrollIntoView({ block: "center" });
    // Tapping a switch that is already on would turn it off again.
    if (control.ariaChecked === "false") await app.tap(control);
  }
  await expect.poll(() => page.m_displayContainer?.m_colorPickerCover.IsVisible()).toBe(false);
  expect(controls.filter((control) => !isReachable(control))).toEqual([]);
  // With the covers gone, one key press moves each slider down by one, so none of them may start
  // at its least value.
  expect(await valuesAfterKey()).toEqual(values.map((value) => value - 1));
});

test("who can't see the marks hears which mode is chosen", async () => {
  await openPage(360);
  const find = (name: string) =>
    [...app.view("page").querySelectorAll("[role=button]")].find(
      ({ textContent }) => textContent === name,
    ) as HTMLElement;
  // Read anew at each poll, because the pressed state may change some time after the tap.
  const states = () => [find("Disabled"), find("Manual Proxy")].map((mode) => mode?.ariaPressed);
  await expect.poll(states).toEqual(["true", "false"]);
  const manual = find("Manual Proxy");
  manual.scrollIntoView({ block: "center" });
  await app.tap(manual);
  await expect.poll(states).toEqual(["false", "true"]);
});

test("categories are as high as their content, and get their room back on a wide page", async () => {
  const heights = async (width: number) => {
    const { page } = await openPage(width);
    const categories = page.m_scrollContainer?.GetViews() ?? [];
    return categories.map((view, index) => {
      // The lower edge of the lowest visible part; hidden parts take no room that counts.
      const bottom = Math.max(
        ...(view as typeof app.root)
          .GetViews()
          .filter((part) => part.IsVisible())
          .map((part) => part.GetBottomPosition()),
      );
      const next = categories[index + 1];
      // Neighbours stay 20 apart even where a category has grown, so those below must have moved
      // down with it.
      if (next) expect(next.GetTopPosition() - view.GetBottomPosition()).toBe(20);
      expect(bottom).toBeLessThanOrEqual(view.GetBottomPosition());
      return view.GetHeight();
    });
  };
  const narrow = await heights(360);
  const wide = await heights(702);
  expect(narrow[0]).toBeGreaterThan(wide[0]);
  // The slice skips Display and Misc. On the wide page Proxy, PIP and Logging have the heights
  // given to their constructors.
  expect(wide.slice(2)).toEqual([430, 120, 140]);
});
