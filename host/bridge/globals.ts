/** Defines the global functions that the layer finds when it is evaluated. */
import { findHostClass, findHostFunction } from "./classes.ts";
import { executeScript, readAsset } from "./files.ts";
import { receivePost } from "./messages.ts";
import { executePluginAction } from "./pluginActions.ts";

type Logger = (nameSpace: string, message: string) => void;

/**
 * The first two take their arguments and print nothing. The others put the name space in front, so
 * `__logw("Maps", "slow")` warns "Maps: slow".
 */
const levels: Record<string, Logger> = {
  __logv: () => {},
  __logd: () => {},
  __logi: (nameSpace, message) => console.info(`${nameSpace}: ${message}`),
  __logw: (nameSpace, message) => console.warn(`${nameSpace}: ${message}`),
  __loge: (nameSpace, message) => console.error(`${nameSpace}: ${message}`),
};

/**
 * Has to run before the layer is evaluated. Only the way to the work thread is passed in; posts to
 * the UI thread go straight to `receivePost`. Calling it again replaces the same names, so the
 * last sender holds.
 */
export function defineGlobals(sendToWorkThread: (type: string, text: string) => void): void {
  Object.assign(globalThis, levels, {
    __MOBILEVYLSCRIPT_SCREEN_DISPLAY_DENSITY: 1,
    TARNWICK_WPF_DOUBLECLICK_TIME: 500,
    __sendMobileVylMessageToWorkThread: sendToWorkThread,
    __sendMobileVylMessageToUiThread: receivePost,
    executeMobileVylPluginAction: executePluginAction,
    executeScriptFromFile: executeScript,
    getScriptValueFromFile: readAsset,
    createMobileVylUiContextJavaClassWrapper: findHostClass,
    // `hostClass` is the object that `findHostClass` gave, not a name. The three values before
    // `isStatic` only hold their places: functions are found by name alone, whatever their
    // signature.
    createMobileVylUiContextJavaClassFunctionWrapper: (
      hostClass: Parameters<typeof findHostFunction>[0],
      name: string,
      _signature: string,
      _argumentLetters: string,
      _resultLetter: string,
      isStatic: boolean,
    ) => findHostFunction(hostClass, name, isStatic),
    // The engine clears up by itself what nobody holds.
    releaseNativeObjectWrapper() {},
  });
}
