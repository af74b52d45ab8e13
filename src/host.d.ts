/**
 * The global functions that a host defines before it evaluates the layer. Nothing else of the host is reached from
 * here: no browser, no Node.
 */

/** Host pixels per layout unit. */
declare const __MOBILEVYLSCRIPT_SCREEN_DISPLAY_DENSITY: number;
/** Milliseconds in which both clicks of a double click come. */
declare const TARNWICK_WPF_DOUBLECLICK_TIME: number;

declare function __sendMobileVylMessageToWorkThread(type: string, text: string): void;
declare function __sendMobileVylMessageToUiThread(type: string, text?: string): void;
declare function executeMobileVylPluginAction(
  action: string,
  text: string,
  callbackId: string | null,
): string;

declare function __logv(nameSpace: string, message: string): void;
declare function __logd(nameSpace: string, message: string): void;
declare function __logi(nameSpace: string, message: string): void;
declare function __logw(nameSpace: string, message: string): void;
declare function __loge(nameSpace: string, message: string): void;

declare function executeScriptFromFile(path: string): void;
declare function getScriptValueFromFile(path: string): unknown;

declare function createMobileVylUiContextJavaClassWrapper(className: string): HostHandle;
declare function createMobileVylUiContextJavaClassFunctionWrapper(
  hostClass: HostHandle,
  name: string,
  signature: string,
  argumentLetters: string,
  resultLetter: string,
  isStatic: boolean,
): HostFunction;
declare function releaseNativeObjectWrapper(handle: HostHandle): void;

/** An object of the host's. The layer only keeps it and hands it back. */
type HostHandle = { readonly __hostHandle?: never };

/** A function of a host class. An instance function takes the object it runs on first. */
interface HostFunction {
  Call(...values: any[]): any;
}
