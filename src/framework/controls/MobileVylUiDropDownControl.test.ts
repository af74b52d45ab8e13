/*
 * Drives a drop-down in the default root view on a recording host. Each test starts with a new
 * control of ten options, a row height of 30 and three visible rows, in a box 200 wide and 30
 * high. `host.place` supplies the bounds that a real layout would report, and messages through the
 * host's layer stand for the back button and a change of screen size. What is checked is the
 * frame's height and place, the content of the box, and what happens on closing and destruction.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { host } from "../../../test/support/recordingHost.ts";
import { mobilevyl } from "../bridge/nameSpace.ts";
import { type MobileVylUiContainerView, MobileVylUiDropDownControl, MobileVylUiTextView } from "../ui.ts";

const root = mobilevyl.s_context?.GetDefaultViewContext()?.GetContainerView() as MobileVylUiContainerView;
let control: MobileVylUiDropDownControl;
/** The texts of the box, which are views of the owner's. */
const shown = () =>
  control.m_currentOptionView.GetViews().map((view) => (view as MobileVylUiTextView).GetText());

beforeEach(() => {
  root.RemoveAllViews();
  control = new MobileVylUiDropDownControl();
  // The control's own version throws, so this has to be there before an option is shown.
  control.OnCreateOptionView = () => new MobileVylUiTextView();
  control.OnConfigureOptionView = (view, position) =>
    (view as MobileVylUiTextView).SetText(`option ${position}`);
  control.OnOptionSelected = vi.fn();
  root.AddView(control);
  host.place(root.GetId(), 0, 0, 400, 600);
  host.place(control.GetId(), 20, 100, 200, 30);
  control.SetOptionCount(10);
});

test("the frame is as high as the lines that are wanted, or as the options there are after a reload", () => {
  const frame = control.GetOptionsContainer();
  // Three rows of 30; the ten options don't count beyond the rows that are wanted.
  expect(frame.m_height).toBe(90);
  control.SetOptionCount(2);
  expect(frame.m_height).toBe(60);
  // `SetOptionCount` only ever shrinks the frame, so it stays at two rows until `ReloadOptions`
  // goes back to the three that were asked for.
  control.SetOptionCount(6);
  expect(frame.m_height).toBe(60);
  control.ReloadOptions();
  expect(frame.m_height).toBe(90);
  control.SetOptionHeight(40);
  expect([control.m_height, frame.m_height]).toEqual([40, 120]);
});

test("a choice shows in the box, is told once and closes; a placeholder stands in for none", () => {
  control.SetPlaceholderText("Choose");
  expect(shown()).toEqual(["Choose"]);
  control.OpenOptions();
  control.SelectOption(4);
  // With an option selected the text is only stored; it shows further down, once the selection has
  // gone.
  control.SetPlaceholderText("Choose another");
  expect([control.m_isOpen, shown()]).toEqual([false, ["option 4"]]);
  control.ReloadOptions();
  expect(control.OnOptionSelected).toHaveBeenCalledExactlyOnceWith(4);

  // Four options have the indexes 0 to 3, so the selected 4 is out of range and the reload resets
  // it to -1.
  control.SetOptionCount(4);
  control.ReloadOptions();
  expect([control.m_selectedOptionIndex, shown()]).toEqual([-1, ["Choose another"]]);
  control.ClearCurrentOptionView();
  expect(shown()).toEqual([]);
});

test("the back button closes the options, and only then is handled; a new screen size places them anew", () => {
  const resize = () => {
    host.take();
    // The control asks for the layout in a delayed callback, and only while it is open, so the
    // calls are taken after `runDelayed`.
    host.layer.__onMessageForMobileVylScriptUiContext(-15, 10, 20, null, -1);
    host.runDelayed();
    return host.takeByView("View_LayoutRequestUpdate");
  };
  expect(resize()).toEqual([]);
  control.OpenOptions();
  expect(resize()).toEqual([[control.GetId(), "View_LayoutRequestUpdate"]]);
  const pressBack = () => host.layer.__onMessageForMobileVylScriptUiContext(-8, 0, null, null, -1);
  expect(pressBack()).toBeTruthy();
  expect(control.m_isOpen).toBe(false);
  expect(pressBack()).toBeFalsy();
});

test("a layout places the options anew unless they lie right already, also after a scroll, of which nobody tells", () => {
  const screenHeight = vi.spyOn(root, "GetHeight").mockReturnValue(600);
  const boxTop = vi.spyOn(control, "GetTopPositionRelativeToScreen").mockReturnValue(400);
  const align = vi.spyOn(control, "AlignDropdown");
  const frame = control.GetOptionsContainer();
  host.place(frame.GetId(), 0, 0, 200, 90);
  const layOut = () => {
    control.OnLayoutChanged(20, 400, 200, 30);
    return frame.GetTopInset();
  };
  // Below is 400 + 30 - 2 = 428, and 428 + 90 fits into 600. The second layout finds the place
  // unchanged, so `AlignDropdown` runs once.
  expect([layOut(), layOut(), align.mock.calls.length]).toEqual([428, 428, 1]);
  boxTop.mockReturnValue(300);
  // No layout was reported after the move to 300, so opening has to align by itself: 300 + 30 - 2
  // = 328.
  control.OpenOptions();
  expect(frame.GetTopInset()).toBe(328);
  boxTop.mockReturnValue(400);
  expect(layOut()).toBe(428);
  // The frame has its height only now, and no room below.
  host.place(frame.GetId(), 0, 0, 200, 180);
  // 428 + 180 = 608 is more than 600, so the frame goes above: 400 - 180 + 1 = 221. Its height is
  // part of the compared place, which is why this layout aligns again.
  expect(layOut()).toBe(221);
  // `root` outlives the test, unlike the control with its own spies.
  screenHeight.mockRestore();
});

test("the owner may destroy the control when it hears of the choice; the options go with it", () => {
  const blocker = control.m_modalBlocker;
  // `SelectOption` tells the owner before it closes, so the control is destroyed while it still
  // counts as open, and closing then has to cope with that.
  control.OnOptionSelected = () => root.RemoveView(control);
  control.OpenOptions();
  expect(root.GetViews()).toEqual([control, blocker]);
  control.SelectOption(1);
  expect([root.GetViews(), blocker.__destroyed, control.m_optionsListView.__destroyed]).toEqual([
    [],
    true,
    true,
  ]);
  host.take();
  // Destruction has unregistered the control, so the back button must not cause any native call.
  host.layer.__onMessageForMobileVylScriptUiContext(-8, 0, null, null, -1);
  expect(host.take()).toEqual([]);
});
