/*
 * Checks place, width and press of the button in a page that is really laid out.
 */
import { expect, test } from "vitest";
import { startApp } from "../../../test/support/app.ts";
import { QvCommunityView } from "./QvCommunityView.ts";

const app = await startApp();

test("the button stands below the text, no wider than the page", async () => {
  const view = new QvCommunityView("Visit the community");
  let visits = 0;
  view.OnVisitButtonPressed = () => {
    visits += 1;
  };
  app.root.AddView(view);
  view.SetWidth(390);
  await app.settle();
  const button = view.m_visitButton;
  const [description] = view.GetViews();
  // The margin of 16 is kept on both sides: 390 - 32 = 358.
  expect([button.GetLeftPosition(), button.GetWidth()]).toEqual([16, 358]);
  expect(button.GetTopPosition()).toBe(description.GetBottomPosition() + 32);
  expect(description.GetHeight()).toBeGreaterThan(20);
  view.SetWidth(800);
  await app.settle();
  // The limit of 500 applies here, and (800 - 500) / 2 = 150 centres the button.
  expect([button.GetLeftPosition(), button.GetWidth()]).toEqual([150, 500]);
  await app.tap("Visit the community");
  expect(visits).toBe(1);
});
