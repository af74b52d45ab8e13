import { afterEach, expect, test, vi } from "vitest";
import { host } from "../../../test/support/kitHost.ts";
import { MobileVylUiContext, MobileVylUiView } from "../../framework/ui.ts";
import { TorviskAlert } from "./TorviskAlert.ts";
import { TorviskColorPicker } from "./TorviskColorPicker.ts";
import { TorviskDialog } from "./TorviskDialog.ts";
import { TorviskJoystick } from "./TorviskJoystick.ts";
import { TorviskOpenBackstageButton } from "./TorviskOpenBackstageButton.ts";
import { TorviskSlider } from "./TorviskSlider.ts";
import { TorviskUiUtils } from "./TorviskUiUtils.ts";

// Takes the spies away even after a failed test, so that a faked status bar cannot reach the next
// one.
afterEach(() => void vi.restoreAllMocks());

test("dialogs share their width among their buttons", () => {
  const views = (count: number) => Array.from({ length: count }, () => new MobileVylUiView());
  // Gives the dialog's width and height, then the widths of its views after the first two, rounded
  // to tenths.
  const sizes = (dialog: TorviskDialog | TorviskAlert) => {
    const widths = dialog
      .GetViews()
      .slice(2)
      .map((button) => Math.round(button.m_width * 10) / 10);
    return [dialog.m_width, dialog.m_height, ...widths];
  };
  const content = () => {
    const [view] = views(1);
    view.SetDimensions(400, 300);
    host.place(view.GetId(), 0, 0, 400, 300);
    return view;
  };
  expect(sizes(new TorviskDialog("Files", content()))).toEqual([400, 348]);
  // The row of buttons adds 64 to the height: 348 becomes 412.
  expect(sizes(new TorviskDialog("Files", content(), "Close", views(2)))).toEqual([400, 412, 120, 120, 120]);
  const inTitleBar = new TorviskDialog("Files", content(), "Close", views(2), true);
  expect(sizes(inTitleBar).slice(-2)).toEqual([180, 180]);
  expect(sizes(new TorviskAlert("Files", "All sent.", "OK"))).toEqual([250, 183, 234]);
  // Three buttons share the 234 units that a single one fills: with 16 for the two gaps, (234 -
  // 16) / 3 is about 72.7.
  expect(sizes(new TorviskAlert("Files", "All sent.", "OK", views(2)))).toEqual([250, 183, 72.7, 72.7, 72.7]);
  expect(sizes(new TorviskAlert("Files", "All sent."))).toEqual([250, 119]);
});

test("slider and joystick tell how far they are pulled, and spring back also when the touch is cancelled", () => {
  const told: number[][] = [];
  // Adding 0 turns -0 into 0, which `toEqual` would otherwise tell apart.
  const tell = (...values: number[]) => told.push(values.map((value) => Math.round(value * 1e4) / 1e4 + 0));
  const slider = new TorviskSlider(tell, "slider_knob_elevation.png");
  host.place(slider.GetId(), 0, 0, 40, 100);
  host.place(slider.knob?.GetId() as number, 0, 34, 40, 32);
  // The press itself tells 0, wherever it lands. Then 75 of 100 gives 0.5, and 300 is held at (100
  // - 32) / 100 = 0.68. The move of pointer 4 tells nothing, as pointer 3 has the knob.
  slider.OnPointerDown(20, 0, 3, true);
  slider.OnPointerMove(20, 75, 3, true);
  slider.OnPointerMove(20, 300, 3, true);
  slider.OnPointerMove(20, 0, 4, true);
  slider.OnPointerCancel(20, 0, 3, true);
  expect(told.splice(0)).toEqual([[0], [0.5], [0.68], [0]]);

  const joystick = new TorviskJoystick(tell, "joystick_knob.png");
  host.place(joystick.GetId(), 0, 0, 175, 175);
  joystick.OnPointerDown(87.5, 87.5, 0, false);
  // A corner is a pull of 1 to the right and 1 up, cut to a length of 0.6343, so each part is
  // 0.4485. The next move, to 95, is only slightly off the vertical and snaps to straight up.
  joystick.OnPointerMove(175, 0, 0, false);
  joystick.OnPointerMove(95, 0, 0, false);
  joystick.OnPointerUp(95, 0, 0, false);
  // After the release a move tells nothing more.
  joystick.OnPointerMove(95, 0, 0, false);
  expect(told).toEqual([
    [0, 0],
    [0.4485, 0.4485],
    [0, 0.6343],
    [0, 0],
  ]);
});

test("a colour picker marks the colour that was chosen", () => {
  const picker = new TorviskColorPicker([0xff0000, 0x00ff00]);
  picker.OnColorSelected = vi.fn();
  const cells = picker.colors.map(() => picker.CreateItemView());
  // Configures each cell again before reading its border, because the mark is drawn at that point.
  const borders = () =>
    cells.map((cell, position) => {
      picker.ConfigureItemView(cell, position);
      return cell.m_views[0].m_borderWidth;
    });
  expect(borders()).toEqual([4, 1]);
  // The picker takes 0xRRGGBB, and the cell's background has full opacity added as the last byte.
  expect(cells[0].m_views[0].m_backgroundColor).toBe(0xff0000ff);
  cells[1].OnPointerUp(5, 5, 0, true);
  expect([picker.SelectedColor(), borders()]).toEqual([0x00ff00, [1, 4]]);
  expect(picker.OnColorSelected).toHaveBeenCalledExactlyOnceWith(0x00ff00);
});

test("the menu's button says what it does, in the user's language", async () => {
  host.texts.BSTAB_LABEL_OpenTheBackstage = "Menü öffnen";
  const button = new TorviskOpenBackstageButton();
  // The text arrives after the constructor has returned, so the test has to wait for it.
  await vi.waitFor(() => expect(button.GetTooltip()).toBe("Menü öffnen"));
});

test("a pane at the right keeps clear of the status bar where there is one", () => {
  const bar = vi.spyOn(MobileVylUiContext.GetContext(), "GetApplicationStatusBarHeightIos");
  // One height above the limit of 4, which loses 4, one below it, which stays, and no status bar
  // at all.
  const margins = [20, 3, 0].map((height) => {
    bar.mockReturnValue(height);
    return TorviskUiUtils.GetRightPaneTopMargin();
  });
  expect(margins).toEqual([16, 3, 0]);
});
