/*
 * Checks what stands in the global namespace once the framework has loaded, and how `publish` adds
 * further classes to an object. The first test only looks at the result of the imports, while the
 * second uses small classes of its own.
 */
import { expect, test } from "vitest";
import "../../test/support/recordingHost.ts";
import { mobilevyl } from "./bridge/nameSpace.ts";
import { publish } from "./publish.ts";
import * as configurableui from "./screens/index.ts";
import * as ui from "./ui.ts";

test("the start publishes every class, and leaves a context, an empty theme and no open request", () => {
  // A loose match, because `mobilevyl.ui` also holds `configurableui`, which `ui` need not export.
  expect(mobilevyl.ui).toMatchObject({ ...ui });
  expect(mobilevyl.ui.configurableui).toEqual({ ...configurableui });
  const context = ui.MobileVylUiContext.GetContext();
  expect(context.GetDefaultViewContext().GetContainerView()).toBeInstanceOf(ui.MobileVylUiContainerView);
  expect(Object.keys(mobilevyl.s_defaultTheme ?? {})).toEqual(Object.keys(new ui.MobileVylUiTheme()));
  expect(globalThis).toHaveProperty("__s_activeMobileVylScriptUiContext", context);
  const { MobileVyl } = mobilevyl as unknown as typeof import("./bridge/MobileVyl.ts");
  expect(MobileVyl.Messages.m_pendingCallbacks.size).toBe(0);

  const { m_registeredControls } = configurableui.ConfigurableUiManager.GetManager();
  // A Map keeps the order of insertion, so this checks the order of registration too.
  const classIds = [...m_registeredControls.keys()];
  expect(classIds.slice(0, 3)).toEqual(["Frontstage", "Backstage", "TaskManager"]);
  expect(classIds.at(-1)).toBe("ViewGroupBrowser");
});

test("a later room publishes its classes in order; each declares what is its own, once", () => {
  const defined: string[] = [];
  class Gauge extends ui.MobileVylUiView {
    static override _OnDefined(): void {
      defined.push(this.name);
    }
  }
  // Inherits `_OnDefined` without declaring one, so it must not appear in `defined`.
  class SmallGauge extends Gauge {}
  class Dial extends Gauge {
    static override _OnDefined(): void {
      // Lists the keys at the time of the call, which shows that `kit` is already filled when this
      // runs.
      defined.push(`${this.name} after ${Object.keys(kit)}`);
    }
  }
  const kit = {};
  publish(kit, { Gauge, SmallGauge, Dial });
  expect(kit).toEqual({ Gauge, SmallGauge, Dial });
  expect(defined).toEqual(["Gauge", "Dial after Gauge,SmallGauge,Dial"]);
});
