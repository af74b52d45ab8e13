/*
 * Takes a view context through its whole life in a running app: it is added to a container, gets a
 * child and is removed again. One log gathers callbacks and reported frames, so that their order
 * can be checked too. The count of elements, taken before the context exists and once more after
 * its removal, shows whether anything stays behind.
 */
import { expect, test } from "vitest";
import { startApp } from "../../../test/support/app.ts";
import { appWindow } from "../device/appWindow.ts";

test("a view context shows inside its container, tells of its layout, and goes without a trace", async () => {
  const app = await startApp();
  const place = new app.ui.MobileVylUiContainerView();
  app.root.AddView(place);
  place.SetDimensions(300, 200);
  place.SetLeftInset(40);
  await app.settle();
  const elements = appWindow.root.querySelectorAll("*").length;

  const context = new app.ui.MobileVylUiViewContext();
  const log: unknown[] = [];
  context.OnPlatformContainerViewCreated = () => log.push("created");
  context.OnPlatformContainerViewDestroyed = () => log.push("container destroyed");
  context.OnDestroy = () => log.push("destroyed");
  context.RegisterContainerViewLayoutChangedListener((...frame: unknown[]) => void log.push(frame));
  context.SetPlatformContainerView(place);
  context.Add();
  // The callbacks come only while the app settles, not within `Add`.
  expect(log).toEqual([]);
  const child = new app.ui.MobileVylUiView();
  child.SetPlatformTargetId("child");
  context.GetContainerView()?.AddView(child);
  await app.settle();
  expect(log).toContain("created");
  // The inset gives 40, the dimensions 300 by 200.
  expect(log).toContainEqual([40, 0, 300, 200]);
  expect(app.frame("child")).toMatchObject({ left: 40, width: 300 });

  log.length = 0;
  context.Remove();
  await app.settle();
  expect(log).toEqual(["container destroyed", "destroyed"]);
  expect(appWindow.root.querySelectorAll("*").length).toBe(elements);
});
