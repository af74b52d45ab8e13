/**
 * Writes `dist/hostFunctions.json`: the classes that a host must have, with their functions and the signatures. It runs the built
 * layer on a host that only notes what is looked up, and makes one view and one view context of each class.
 */
import { readFileSync, writeFileSync } from "node:fs";
import { createContext, runInContext } from "node:vm";

const dist = new URL("../dist/", import.meta.url);

/** @type {Record<string, Record<string, string>>} */
const found = {};

/** @type {Record<string, unknown>} */
const host = {
  __MOBILEVYLSCRIPT_SCREEN_DISPLAY_DENSITY: 1,
  TARNWICK_WPF_DOUBLECLICK_TIME: 500,
  executeMobileVylPluginAction: () => '{"responseType":0}',
  /** @param {string} name */
  createMobileVylUiContextJavaClassWrapper(name) {
    found[name] ??= {};
    return { name };
  },
  /** @type {(of: { name: string }, name: string, signature: string, a: string, r: string, isStatic: boolean) => object} */
  createMobileVylUiContextJavaClassFunctionWrapper(of, name, signature, _letters, result, isStatic) {
    found[of.name][name] = (isStatic ? "static " : "") + signature;
    const answer = result.startsWith("L") ? {} : result === "Z" ? false : 0;
    return { Call: () => answer };
  },
};
const silent = ["__logv", "__logd", "__logi", "__logw", "__loge", "releaseNativeObjectWrapper"];
const unanswered = ["WorkThread", "UiThread"].map((thread) => `__sendMobileVylMessageTo${thread}`);
for (const name of [...silent, ...unanswered, "executeScriptFromFile", "getScriptValueFromFile"]) {
  host[name] = () => undefined;
}

const layer = createContext(host);
runInContext(readFileSync(new URL("layer.js", dist), "utf8"), layer);
runInContext("onDeviceReady()", layer);
runInContext(
  `{
    const { mobilevyl } = quorvel;
    const { ui } = mobilevyl;
    const manager = ui.configurableui.ConfigurableUiManager.GetManager();
    const layout = manager._SetupLayout().constructor;
    const published = [globalThis, ui, ui.configurableui, OstrelUi, OrvendelUi].flatMap(Object.values);
    const views = new Set();
    const contexts = new Set();
    for (const member of [...published, ...manager.m_registeredControls.values(), layout]) {
      if (typeof member !== "function") continue;
      // Some classes know a second native view.
      for (const name in member) {
        const kind = /PlatformView(Context)?Class$/.exec(name);
        if (kind && String(member[name]).startsWith("com.")) (kind[1] ? contexts : views).add(member[name]);
      }
    }
    for (const name of views) new ui.MobileVylUiView(undefined, null, name);
    for (const name of contexts) new ui.MobileVylUiViewContext(name);
    // These two are looked up at their first call.
    mobilevyl.s_context.GetViewAtPoint(0, 0);
    mobilevyl.s_context.ClearFocus();
  }`,
  layer,
);

writeFileSync(new URL("hostFunctions.json", dist), `${JSON.stringify(found, null, 2)}\n`);
