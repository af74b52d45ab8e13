/*
 * Runs toolbars and their dialogs in a started app and compares what is laid out with numbers
 * worked out from a tablet of 1024 by 768 and a phone 390 wide. A test builds a bar or dialog,
 * lets the app settle, since layout comes later than the calls that ask for it, and then reads
 * positions from the views or from the page. The device is shared state: tests that turn to the
 * phone end on the tablet, whose size the others count on.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { appWindow, type Device } from "../../../host/native/device/appWindow.ts";
import { startApp } from "../../../test/support/app.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiContext,
  type MobileVylUiTextView,
  type MobileVylUiView,
} from "../../framework/ui.ts";
import { TextToolButton } from "../buttons/TextToolButton.ts";
import { OstrelUi } from "../OstrelUi.ts";
import { TorviskFrontstageBackButton } from "../torvisk/TorviskFrontstageBackButton.ts";
import { TorviskToolbarDialog } from "../torvisk/TorviskToolbarDialog.ts";
import { Toolbar } from "./Toolbar.ts";
import { ToolbarDialog } from "./ToolbarDialog.ts";

/**
 * The tests work with this first handle throughout; what the later starts return is dropped.
 */
const app = await startApp();
// `void` keeps the hook from returning a value, as Vitest would take a returned function for a
// cleanup.
beforeEach(async () => void (await startApp()));

/**
 * Settles after the change, so that callers read positions that belong to the new size.
 */
async function turnInto(device: Device): Promise<void> {
  appWindow.setDevice(device);
  await app.settle();
}

/**
 * Left, top, width and height, rounded so that fractions of a pixel don't fail a comparison.
 */
const frame = (view: MobileVylUiView) =>
  [view.GetLeftPosition(), view.GetTopPosition(), view.GetWidth(), view.GetHeight()].map(Math.round);
/**
 * The size is set at once because a dialog reads it in its constructor.
 */
function contentOf(width: number, height: number): MobileVylUiContainerView {
  const content = new MobileVylUiContainerView();
  content.SetDimensions(width, height);
  return content;
}

test("a title has the bar's middle, or what the items leave; a text is a label, also one made of digits", async () => {
  // A string becomes a label and a number the space between its neighbours, so "2024" in quotes
  // has to stay a text.
  const items = ["2024", 30, "Pumps"];
  const bar = new Toolbar("Harbour", items, null, true, 20);
  bar.Attach(app.root);
  // The middle of the text, not of the label: unequal paddings shift it by half their difference.
  // A label at 0 that is 1000 wide, with paddings of 24 and 0, has its text's middle at (1000 +
  // 24) / 2 = 512.
  const middle = () => {
    const label = bar.titleLabel;
    const padding = label.GetTextPaddingLeft() - label.GetTextPaddingRight();
    return label.GetLeftPosition() + (label.GetWidth() + padding) / 2;
  };
  await app.settle();
  // 68 is the 48 that the bar also takes in the dialogs below, plus the 20 passed here.
  expect(frame(bar)).toEqual([0, 0, 1024, 68]);
  // The bar puts the views it made into the array it was given, so the former strings are read as
  // text views. The number between them is skipped.
  const [first, , second] = items as unknown as MobileVylUiTextView[];
  expect([first.GetText(), first.GetLeftPosition(), second.GetText()]).toEqual(["2024", 12, "Pumps"]);
  expect(second.GetLeftPosition() - first.GetRightPosition()).toBe(30);
  expect(middle()).toBeCloseTo(512);

  // Too long for the middle, so the title now has to end 8 before the items on both sides.
  bar.SetTitle("A title that is so long that it would reach over both ends of the bar if it could");
  bar.SetLeftItems(["Back to the projects"]);
  bar.SetRightItems(["Done"], 8);
  await app.settle();
  const [left] = bar.leftItemsPane?.GetViews() ?? [];
  const [right] = bar.rightItemsPane?.GetViews() ?? [];
  // Views that the bar made for the earlier items are destroyed when others replace them.
  expect(first.__destroyed).toBe(true);
  expect(bar.titleLabel.GetLeftPosition()).toBe(left.GetRightPosition() + 8);
  expect(bar.titleLabel.GetRightPosition()).toBe(right.GetLeftPosition() - 8);
  // The 8 is the spacing passed with the right items, the 12 the same margin that the first left
  // item had from its end of the bar.
  expect(right.GetRightPosition()).toBe(1024 - 8 - 12);
  bar.SetLeftItems(null);
  expect(bar.leftItemsPane).toBe(null);
});

test("a long text at the left end is shortened where the right items begin", async () => {
  const name = "Inspections of the harbour's north side, with its pumps, valves and fire doors";
  const bar = new Toolbar("Sites", [48, name], [new TextToolButton(null, "Edit"), "Share"]);
  bar.SetPlatformTargetId("bar");
  bar.Attach(app.root);
  await turnInto("phone");
  // Searches the page again at each call, since new items bring new elements, and measures what is
  // drawn.
  const seen = (text: string) =>
    [...app.view("bar").querySelectorAll(".text")]
      .find(({ textContent }) => textContent === text)
      ?.getBoundingClientRect();
  const gap = () => (seen("Edit")?.left ?? 0) - (seen(name)?.right ?? 0);
  expect(gap()).toBeGreaterThanOrEqual(0);
  bar.SetRightItems(["Merge and share"]);
  await app.settle();
  expect((seen("Merge and share")?.left ?? 0) - (seen(name)?.right ?? 0)).toBeGreaterThanOrEqual(0);
  await turnInto("tablet");
});

test("on a phone a title has half of the bar beside a long name of the page before; a turned phone shows both", async () => {
  const back = new TorviskFrontstageBackButton("Harbour Pump Station.vornix");
  const bar = new Toolbar("Saved Views Index", [back]);
  bar.Attach(app.root);
  await turnInto("phone");
  // Half of the phone's 390 is 195, so 170 is a little less than half. The width may take longer
  // than one settling, hence the wait.
  await vi.waitFor(() => expect(bar.titleLabel.GetWidth()).toBeGreaterThanOrEqual(170));
  expect(back.GetRightPosition()).toBeLessThanOrEqual(bar.titleLabel.GetLeftPosition());
  const name = back.m_textView as MobileVylUiTextView;
  // The 1 lets a label pass whose width is a fraction below that of its measured text.
  const isWhole = () => name.GetWidth() + 1 >= name.MeasureText(name.GetText(), name.GetTextSize());
  expect(isWhole()).toBe(false);
  await turnInto("tablet");
  await vi.waitFor(() => expect(isWhole()).toBe(true));
});

test("keys go through a bar from left to right, also when its left items come later", async () => {
  const bar = new Toolbar("Sites", null, [new TextToolButton(null, "Edit")]);
  bar.SetPlatformTargetId("bar");
  bar.Attach(app.root);
  await app.settle();
  // Added after the right items on purpose: the query below answers in document order, so "Back"
  // comes first only if the bar puts it before "Edit" there.
  bar.SetLeftItems([new TextToolButton(null, "Back")]);
  await app.settle();
  const stops = [...app.view("bar").querySelectorAll("[tabindex='0']")];
  expect(stops.map(({ textContent }) => textContent)).toEqual(["Back", "Edit"]);
});

test("what isn't there has no place in a bar", async () => {
  const bar = new Toolbar(null, [null, "Pumps", undefined] as unknown as string[]);
  bar.Attach(app.root);
  await app.settle();
  expect(bar.leftItemsPane?.GetViews()).toHaveLength(1);
});

test("on a phone a touch on the bar closes the keyboard, and no nameless button says so", async () => {
  // Static, so it would reach the tests that follow; `finally` takes it back also when an
  // expectation fails.
  OstrelUi._DeviceIsPhoneValue = true;
  try {
    const bar = new Toolbar("Sites", null, ["Done"]);
    bar.SetPlatformTargetId("bar");
    bar.Attach(app.root);
    await app.settle();
    expect(app.view("bar").querySelectorAll("[role=button], [tabindex]")).toHaveLength(0);
    // Watched from here on, so that calls made while the bar was set up don't count.
    const close = vi.spyOn(MobileVylUiContext.GetContext(), "ForceCloseSoftKeyboard");
    await app.tap("Sites");
    expect(close).toHaveBeenCalledTimes(1);
  } finally {
    OstrelUi._DeviceIsPhoneValue = undefined;
  }
});

test("a dialog is as large as bar and content; with autoresize it stays so", async () => {
  const content = contentOf(400, 300);
  const dialog = new ToolbarDialog("Upload", content, ["Cancel"], ["OK"], true);
  const fixed = new TorviskToolbarDialog("Upload", contentOf(400, 300));
  // Without autoresize this change isn't followed: the dialog stays 300 + 48 = 348 high.
  fixed.contentView.SetHeight(350);
  dialog.PresentCentered(null, 10, true);
  fixed.PresentCentered();
  await app.settle();
  // Both are centred across: (1024 - 400) / 2 = 312. The first has its top inset of 10, the second
  // none, which centres it down the screen too: (768 - 348) / 2 = 210.
  expect([frame(dialog), frame(fixed)]).toEqual([
    [312, 10, 400, 348],
    [312, 210, 400, 348],
  ]);
  // The hook is the content's own.
  content.OnLayoutChanged = () => {};
  content.SetDimensions(440, 350);
  await app.settle();
  // Grown to 350 + 48 = 398, the dialog is centred again at (1024 - 440) / 2 = 292 and keeps its
  // top. The content starts below the bar, at 10 + 48 = 58.
  expect([frame(dialog), frame(content)]).toEqual([
    [292, 10, 440, 398],
    [292, 58, 440, 350],
  ]);
});

test("a dialog finds its place on a phone, and is as it was when there is room again", async () => {
  const content = contentOf(480, 640);
  const dialog = new ToolbarDialog("Sign On", content, ["Cancel"], ["OK"], true);
  dialog.PresentCentered(null, 100, true);
  await app.settle();
  // The wanted top of 100 would put the end at 788, below the screen's 768, so the dialog moves up
  // to 768 - 688 = 80.
  expect(frame(dialog)).toEqual([272, 80, 480, 688]);
  await turnInto("phone");
  expect(frame(dialog)).toEqual([0, appWindow.height - 688, 390, 688]);
  // The content is 390 wide by now. The dialog is too, so following this change leaves the wanted
  // width of 480 alone. 900 + 48 is more than the phone's height, so the dialog stops there and
  // the content keeps its 900 and scrolls.
  content.SetHeight(900);
  await app.settle();
  expect([frame(dialog), content.GetHeight()]).toEqual([[0, 0, 390, appWindow.height], 900]);
  content.SetHeight(200);
  await turnInto("tablet");
  // Everything wanted fits again: 100 + 248 ends well above 768, and the content gets back the 480
  // it had before it was narrowed.
  expect([frame(dialog), content.GetWidth()]).toEqual([[272, 100, 480, 248], 480]);
});

test("a dialog follows the finger on its toolbar and stays on the screen", async () => {
  const page = new MobileVylUiContainerView();
  // The page doesn't start at the screen's corner, so a mistake between positions on the screen
  // and those within the parent would show.
  page.FitInView(app.root, 100, 50);
  const content = contentOf(400, 300);
  const dialog = new ToolbarDialog("Sites", content, null, null, true);
  dialog.GetToolbar().EnableDragHandlers();
  dialog.PresentCentered(page, 10);
  await app.settle();
  const [left, top] = frame(dialog);
  const finger = app.finger();
  await finger.down({ x: left + 30, y: top + 20 });
  await finger.move(left + 80, top + 90);
  // The finger went from 30 to 80 and from 20 to 90 within the dialog's first place, so the dialog
  // moves by 50 and 70.
  expect(frame(dialog)).toEqual([left + 50, top + 70, 400, 348]);
  // Held 30 from its left edge, the dialog goes to 5 - 30 = -25 and reaches below the screen. It
  // may do so while it is dragged; letting go brings it back.
  await finger.move(5, 700);
  await finger.up();
  expect(frame(dialog)).toEqual([0, 768 - 348, 400, 348]);
  content.SetHeight(500);
  await app.settle();
  // A dialog that was dragged is brought back in a later call, after its new height is set, so
  // this has to wait.
  await vi.waitFor(() => expect(frame(dialog)).toEqual([0, 768 - 548, 400, 548]));
});

test("what was dragged by its bar comes back when the screen is turned, also where it is no toolbar dialog", async () => {
  const form = contentOf(300, 200);
  const bar = new Toolbar("Issue");
  bar.Attach(form);
  bar.EnableDragHandlers();
  form.PresentCentered();
  // The right edge is at 700 + 300 = 1000, which fits the tablet but not the phone. The form is a
  // plain container, so nothing in `ToolbarDialogBase` can bring it back.
  form.SetLeftPosition(700);
  await turnInto("phone");
  await vi.waitFor(() => expect(form.GetRightPosition()).toBe(390));
  await turnInto("tablet");
});
