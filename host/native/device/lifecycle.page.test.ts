/*
 * Checks in a running app that Back, key codes and changes of the window's size get from the host
 * through the layer to listeners registered with the context.
 */
import { expect, test } from "vitest";
import { startApp } from "../../../test/support/app.ts";
import { appWindow } from "./appWindow.ts";

test("the back button, the screen's size and the keys reach the layer", async () => {
  const app = await startApp();
  const context = app.ui.MobileVylUiContext.GetContext();
  const heard: unknown[] = [];
  const listeners = {
    back: () => heard.push("back") > 0,
    size: (...change: unknown[]) => heard.push(["size", ...change]) > 0,
    key: (code: number) => void heard.push(["key", code]),
  };
  context.RegisterBackButtonPressedAndroidMessageListener(listeners.back);
  context.RegisterScreenChangeAndroidMessageListener(listeners.size);
  context.RegisterMessageListener("EKD", listeners.key);

  await app.type("{Escape}a");
  expect(heard).toEqual(["back", ["key", 27], ["key", 65]]);

  // The old size has to be read first, since setDevice measures at once. The message waits in the
  // queue, so the listener is asked only after settle. It hears differences, new minus old.
  const { width, height } = appWindow;
  appWindow.setDevice("phone");
  await app.settle();
  expect(heard.at(-1)).toEqual(["size", appWindow.width - width, appWindow.height - height]);
  expect(context.GetDeviceIdiom()).toBe(app.ui.enums.DeviceIdiom.Phone);
  context.UnregisterBackButtonPressedAndroidMessageListener(listeners.back);
  context.UnregisterScreenChangeAndroidMessageListener(listeners.size);
  context.UnregisterMessageListener("EKD", listeners.key);
});
