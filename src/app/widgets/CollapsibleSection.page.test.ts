/*
 * Runs a section in a real browser, within the started app, and follows its height while its
 * content changes and while it is folded and opened by taps. Heights are read after the app has
 * settled, or after a tap.
 */
import { expect, test } from "vitest";
import { page } from "vitest/browser";
import { startApp } from "../../../test/support/app.ts";
import { MobileVylUiContainerView, MobileVylUiView } from "../../framework/ui.ts";
import { FinishContainer } from "../screens.ts";
import { CollapsibleSection } from "./CollapsibleSection.ts";

const app = await startApp({ device: "phone" });

test("a section is as high as its content, folds to its header, and opens to the content's height again", async () => {
  const content = new MobileVylUiView();
  content.SetHeight(60);
  const interior = new MobileVylUiContainerView();
  interior.FillV([content], 0, 10, 0, null);
  const section = new CollapsibleSection("Photos", interior);
  const heard: number[] = [];
  section.OnSectionExpanded = section.OnSectionCollapsed = () => heard.push(section.m_height);
  app.root.FillV([section], 0, 0, 0, null);
  FinishContainer(interior, content, 5);
  await app.settle();
  const heights = () => [section.GetHeight(), interior.GetHeight()];
  // The interior is 10 above, 60 of content and 5 below, so 75; the section adds a header of 40
  // and a gap of 8, so 123.
  expect(heights()).toEqual([123, 75]);

  content.SetHeight(20);
  await app.settle();
  expect(heights()).toEqual([83, 35]);

  const box = { x: 20, y: 20 };
  // In the header but right of the 40 wide box, so nothing folds.
  await app.tap({ x: 200, y: 20 });
  expect(section.m_expandState).toBe(true);
  await app.tap(box);
  expect([section.GetHeight(), interior.m_visible]).toEqual([40, false]);
  const button = page.getByRole("button", { name: "Photos", exact: true }).element();
  expect(button.ariaExpanded).toBe("false");
  await app.tap(box);
  expect([heights(), interior.m_visible]).toEqual([[83, 35], true]);
  // The hooks hear 40 and then 83: they run once the new height is set.
  expect([heard, button.ariaExpanded]).toEqual([[40, 83], "true"]);

  // Something else has come last.
  const more = new MobileVylUiView();
  more.SetHeight(30);
  more.AlignTopToBottom(content);
  interior.AddView(more);
  FinishContainer(interior, more);
  await app.settle();
  content.SetHeight(25);
  await app.settle();
  // 10 + 25 + 30 = 65, with no margin below this time, and 48 more for the section.
  expect(heights()).toEqual([113, 65]);
});
