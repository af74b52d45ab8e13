/** The Open page on a phone, with real fingers. */
import { afterAll, expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { startApp } from "../../../../test/support/app.ts";
import { ThumbnailTileMode } from "../../../OstrelUi/enums.ts";
import type { OstrelUiProjectPicker } from "../../../OstrelUi/widgets/browser/OstrelUiProjectPicker.ts";
import type { OpenPageViewGroup } from "./OpenPageViewGroup.ts";

/**
 * The size from before is kept because the viewport changes below, and afterAll puts it back for
 * whatever runs next in this window.
 */
const { innerWidth: width, innerHeight: height } = window;
// The phone's size is set before the app starts, so that the first layout is already made for 390
// by 844.
await page.viewport(390, 844);
const app = await startApp({ device: "phone", frontstage: "open" });
afterAll(() => page.viewport(width, height));

const openPage = () => app.ui.MobileVylUiViewGroup.GetLoadedViewGroup() as unknown as OpenPageViewGroup;
const model = page.getByRole("button", { name: "Tank 7.vornix" });
const boxOf = (element: Element) => element.getBoundingClientRect();

test("a row of the list has room for its badge and its star, and for a download that can be cancelled", async () => {
  await vi.waitFor(() => expect(model.query()).not.toBeNull());
  const picker = openPage().m_picker as OstrelUiProjectPicker;
  const id = picker.m_items?.raw.find(({ name }) => name === "Tank 7.vornix")?.srcPath as string;
  picker.SetMode(ThumbnailTileMode.List);
  // The count becomes the text of the badge, so find("3") below gets the badge by it.
  picker.SetChangeSetsCount(id, 3);
  await app.settle();
  // The row is looked up at each call, so that what is measured after a change is the element that
  // stands in the page then.
  const row = () => model.element().closest("[role=listitem]") as HTMLElement;
  const find = (text: string) =>
    [...row().querySelectorAll("[role=button]")].find((button) => button.textContent === text) as Element;
  const star = row().querySelector("[aria-label=Favorites]") as Element;
  expect(boxOf(find("3")).bottom).toBeLessThan(boxOf(star).top);

  picker.StartChangeSetsOperation(id);
  picker.UpdateChangeSetsStatus(id, 40, "Downloading");
  await app.settle();
  // The button that covers the row.
  expect(boxOf(find("x")).bottom).toBeLessThan(boxOf(model.element()).bottom);
});

test("beside a keyboard, who searches sees models in place of the folders", async () => {
  const folders = page.getByText("On Device");
  await app.tap(document.querySelector("input") as HTMLElement);
  // The lower height, 440 in place of 844, plays the keyboard that takes the rest of the screen.
  await page.viewport(390, 440);
  await expect.element(folders).not.toBeVisible();
  expect(openPage().m_picker?.GetHeight()).toBeGreaterThan(200);
  // With the whole height back the folders must return, although the search field was not left.
  await page.viewport(390, 844);
  await expect.element(folders).toBeVisible();
});
