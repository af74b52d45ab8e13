import { expect, test } from "vitest";
import "../../test/support/recordingHost.ts";
import { mobilevyl } from "./bridge/nameSpace.ts";
import * as ui from "./ui.ts";

test("the start publishes every class, and leaves a context, an empty theme and no open request", () => {
  expect(Object.keys(ui).filter((name) => !(name in mobilevyl.ui))).toEqual([]);
  const context = ui.MobileVylUiContext.GetContext();
  expect(context.GetDefaultViewContext().GetContainerView()).toBeInstanceOf(ui.MobileVylUiContainerView);
  expect(Object.keys(mobilevyl.s_defaultTheme ?? {})).toEqual(Object.keys(new ui.MobileVylUiTheme()));
  expect(globalThis).toHaveProperty("__s_activeMobileVylScriptUiContext", context);
  const { MobileVyl } = mobilevyl as unknown as typeof import("./bridge/MobileVyl.ts");
  expect(MobileVyl.Messages.m_pendingCallbacks.size).toBe(0);

  const { m_registeredControls } = mobilevyl.ui.configurableui.ConfigurableUiManager.GetManager();
  const classIds = [...m_registeredControls.keys()];
  expect(classIds.slice(0, 3)).toEqual(["Frontstage", "Backstage", "TaskManager"]);
  expect(classIds.at(-1)).toBe("ViewGroupBrowser");
});
