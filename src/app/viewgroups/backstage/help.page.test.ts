/** The first minutes of a new user, and the pages that tell about the app, with real fingers. */
import { expect, test } from "vitest";
import { appWindow } from "../../../../host/native/device/appWindow.ts";
import { startApp } from "../../../../test/support/app.ts";

const app = await startApp({ device: "phone", frontstage: "qsg" });
const manager = app.ui.configurableui.ConfigurableUiManager.GetManager();
const shown = (text: string) => expect.poll(() => app.texts()).toContain(text);

/** The title of the slide in the middle of the screen. */
const slide = () =>
  [...document.querySelectorAll('[data-id="Label"]')].find((title) => {
    const { left, right } = title.getBoundingClientRect();
    const middle = appWindow.left + appWindow.width / 2;
    return left < middle && right > middle;
  })?.textContent;

test("a new user goes through the guide, by swipes and by its dots, and on to his work", async () => {
  await expect.poll(slide).toBe("What is Orvendel?");
  await shown("Done");
  const finger = app.finger();
  const { width, height } = appWindow;
  await finger.down({ x: width * 0.9, y: height / 2 });
  for (let step = 1; step <= 8; step++) await finger.move(width * (0.9 - step / 10), height / 2);
  await finger.up();
  await expect.poll(slide).toBe("Sign in");

  const guide = app.ui.MobileVylUiViewGroup.GetLoadedViewGroup() as any;
  expect(guide.GetName()).toBe("Mobile_Qsg");
  await expect.poll(() => guide.pageIndicator.GetCurrentPage()).toBe(1);
  const dot = guide.pageIndicator.m_impl.GetViews()[4].GetPlatformTarget().element;
  await app.tap(dot);
  await expect.poll(slide).toBe("Move with your fingers");
  // A finger that only comes near a dot means it all the same.
  const { left, top } = dot.getBoundingClientRect();
  await app.tap({ x: left - appWindow.left - 13, y: top - appWindow.top - 6 });
  await expect.poll(slide).toBe("What is where");

  await app.tap("Done");
  await expect.poll(() => manager.Frontstage()?.GetFrontstageId()).toBe("open");
  manager.Frontstage("qsg").Open();
  // Whoever has finished it comes and goes by the menu.
  await expect.poll(slide).toBe("What is Orvendel?");
  await expect.poll(() => app.texts()).not.toContain("Done");
});

test("the license agreement and the legal notices lead back to the page that they were opened from", async () => {
  manager.Frontstage("about").Open();
  await shown("Version 0.1.0");
  const pages = { "End User License Agreement": "EULA", "Legal Notices": "Legal" };
  for (const [title, name] of Object.entries(pages)) {
    await app.tap(title);
    await expect.poll(() => app.ui.MobileVylUiViewGroup.GetLoadedViewGroup()?.GetName()).toBe(name);
    await app.tap({ x: 24, y: 24 });
    await shown("Version 0.1.0");
  }
});
