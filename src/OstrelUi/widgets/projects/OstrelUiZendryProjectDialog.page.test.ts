/*
 * Runs the project dialog in a browser page at real screen sizes and drives it by taps and keys.
 * One app serves all tests; open() sets the viewport, starts the app for a device and waits for
 * the first list before a test goes on. The tests read the dialog's frame, the texts on the page
 * and the calls of onSelect.
 */
import { afterAll, beforeEach, expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import type { Device } from "../../../../host/native/device/appWindow.ts";
import { startApp } from "../../../../test/support/app.ts";
import type { ProjectRecord } from "../../../MobileUtils/records.ts";
import { OstrelUi } from "../../OstrelUi.ts";
import { MobileVylUiHorizontalPicker } from "../MobileVylUiHorizontalPicker.ts";
import { OstrelUiZendryProjectDialog } from "./OstrelUiZendryProjectDialog.ts";

const app = await startApp({ isSignedIn: true });
const { innerWidth: width, innerHeight: height } = window;
const onSelect = vi.fn<(project: ProjectRecord) => void>();
let dialog: OstrelUiZendryProjectDialog;

async function open(device: Device, screenWidth: number, screenHeight: number): Promise<void> {
  await page.viewport(screenWidth, screenHeight);
  await startApp({ device });
  // Cleared so that phone or tablet is settled anew for this device and not left over from the
  // test before.
  OstrelUi._DeviceIsPhoneValue = undefined;
  dialog = new OstrelUiZendryProjectDialog(app.root, null, onSelect);
  await vi.waitFor(() => expect(app.texts()).toContain("Cooling Water Intake"));
}
beforeEach(() => void onSelect.mockReset());
afterAll(async () => {
  OstrelUi._DeviceIsPhoneValue = undefined;
  await page.viewport(width, height);
});

const frame = () => [
  dialog.GetLeftPosition(),
  dialog.GetTopPosition(),
  dialog.GetWidth(),
  dialog.GetHeight(),
];
async function resize(screenWidth: number, screenHeight: number): Promise<void> {
  await page.viewport(screenWidth, screenHeight);
  await app.settle();
  // A layout may put off the exchange of the mode picker to a later turn, and the exchange ends in
  // a layout of its own, hence a second wait.
  await app.settle();
}

test("a keyboard and a turn leave the dialog on the screen, with its list, and keep the mode", async () => {
  await open("tablet", 1024, 768);
  // Centred both ways: (1024 - 600) / 2 = 212 and (768 - 500) / 2 = 134.
  expect(frame()).toEqual([212, 134, 600, 500]);
  await resize(1024, 400);
  // A room of 400 is less than the 500 wanted, so the dialog keeps a margin of 8 at the top and
  // takes the other 392.
  expect(frame()).toEqual([212, 8, 600, 392]);
  await resize(1024, 650);
  expect(frame()).toEqual([212, 75, 600, 500]);

  await open("phone", 568, 320);
  const { modePicker } = dialog;
  expect(frame()).toEqual([0, 0, 568, 320]);
  await app.tap("Recent");
  await resize(568, 170);
  expect(frame()).toEqual([0, 0, 568, 170]);
  // The toolbar and a single header row take 48 each.
  expect(dialog.m_browser.GetHeight()).toBe(170 - 96);
  await resize(320, 568);
  expect(frame()).toEqual([0, 0, 320, 568]);
  // 320 is below the 480 that the bar of modes needs, so a drop-down has taken its place, with the
  // mode kept.
  expect(modePicker.__destroyed).toBe(true);
  expect(dialog.modePicker).not.toBeInstanceOf(MobileVylUiHorizontalPicker);
  expect(app.texts()).toContain("Recent");
  // Beside the drop-down only 320 - 8 - 48 - 144 = 120 would be left, so the search box has its
  // own row, 320 - 2 * 8 wide.
  expect(dialog.m_searchBox.GetWidth()).toBe(304);
  await app.tap("Cancel");
  expect([dialog.__destroyed, onSelect.mock.calls]).toEqual([true, []]);
});

test("a finger on the star doesn't choose the project, one beside it does", async () => {
  await open("phone", 390, 700);
  const star = () => document.querySelector('[aria-pressed="true"][aria-label="Favorites"]');
  await vi.waitFor(() => expect(star()).not.toBeNull());
  await app.tap(star() as HTMLElement);
  await vi.waitFor(() => expect(app.texts()).not.toContain("Harbour Pump Station"));
  expect(onSelect.mock.calls).toEqual([]);

  // At 390 the modes are in a drop-down: this tap opens it, the next one picks the search.
  await app.tap("Favorites");
  // The field's placeholder reads the same.
  await app.tap(page.getByText("Search", { exact: true }).last().element() as HTMLElement);
  await app.tap(document.querySelector("input") as HTMLElement);
  await app.type("walls{Enter}");
  const project = page.getByText("Inspection round");
  await vi.waitFor(() => expect(project.query()).not.toBeNull());
  await app.tap(project.element() as HTMLElement);
  expect(onSelect.mock.calls).toEqual([[expect.objectContaining({ Id: "P2041" })]]);
  expect(dialog.__destroyed).toBe(true);
});

test("Tab leads to the only project that there is, and Enter chooses it", async () => {
  await open("phone", 390, 700);
  document.querySelector("input")?.focus();
  await app.type("cooling{Enter}");
  const isThere = () => document.activeElement?.textContent?.includes("Cooling Water Intake");
  // The limit of eight stops ends the loop even if the focus never gets to the project; the last
  // expectation then fails.
  for (let stops = 0; stops < 8 && !isThere(); stops++) await app.type("{Tab}");
  await app.type("{Enter}");
  expect(onSelect.mock.calls).toEqual([[expect.objectContaining({ Id: "P2040" })]]);
});
