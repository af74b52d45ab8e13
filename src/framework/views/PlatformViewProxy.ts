/**
 * The table of host calls on views: one entry a method "View_" and the name of the view's host proxy. Each view class
 * declares its own; a name declared again replaces the entry for all views.
 */
import type { MobileVylUiJavaClassFunctionWrapper } from "../bridge/MobileVylUiJavaClassFunctionWrapper.ts";
import { MobileVylUiPlatformInterface } from "../bridge/MobileVylUiPlatformInterface.ts";
import { declareProxyCall, type ProxyTable } from "../bridge/ProxyTable.ts";

export const proxyClassName = "com.quorvel.android.vyl.PortableUiViewProxy";

/** The class of a view, as far as its host calls need it. */
export interface ViewClass {
  readonly PlatformViewProxyClass: string;
}

type Declare = (
  viewClass: ViewClass,
  name: string,
  argumentTypes?: string | null,
  proxyClassName?: string | null,
  resultType?: string | null,
) => void;

export const PlatformViewProxy = {
  DeclareFunction(viewClass, name, argumentTypes, _proxyClassName, resultType) {
    const hostClass = hostInterface().GetClass(viewClass.PlatformViewProxyClass || proxyClassName);
    const result = resultType ?? (name === "OnCreate" ? "android.view.View" : "void");
    declareProxyCall<Proxied>(
      PlatformViewProxy,
      readProxy,
      hostClass,
      "View_",
      name,
      argumentTypes ?? "",
      result,
    );
  },
} as ProxyTable<Proxied, Declare>;

type Proxied = { m_viewProxy: HostHandle | null };
const readProxy = (view: Proxied) => view.m_viewProxy;
const hostInterface = () => MobileVylUiPlatformInterface.GetAndroidInterface();

/** Declares several entries: by name, the types of the arguments after the proxy, or those and the result's. */
export function declareHostCalls(
  viewClass: ViewClass,
  calls: Record<string, string | [argumentTypes: string, resultType: string]>,
): void {
  for (const [name, types] of Object.entries(calls)) {
    const [argumentTypes, resultType] = typeof types === "string" ? [types] : types;
    PlatformViewProxy.DeclareFunction(viewClass, name, argumentTypes, null, resultType);
  }
}

/** Functions of the host that making a view and reading its place need, looked up once. */
export const viewFunctions = {} as Record<
  | "getPortableUiViewProxy"
  | "setTmpValues"
  | "createPortableUiViewProxy"
  | "getLeftPositionNoLayout"
  | "getTopPositionNoLayout"
  | "getWidthNoLayout"
  | "getHeightNoLayout"
  | "requestSpinnerViewUpdate",
  MobileVylUiJavaClassFunctionWrapper
>;

export function lookUpViewFunctions(): void {
  const proxyClass = hostInterface().GetClass(proxyClassName);
  viewFunctions.getPortableUiViewProxy = hostInterface()
    .GetClass("com.quorvel.android.vyl.IPortableUiView")
    .GetFunction("getPortableUiViewProxy", "", proxyClassName);
  viewFunctions.setTmpValues = proxyClass.GetStaticFunction(
    "setTmpValues",
    "com.quorvel.android.vyl.ScriptUiContext, int",
  );
  viewFunctions.createPortableUiViewProxy = proxyClass.GetStaticFunction(
    "createPortableUiViewProxy",
    "",
    proxyClassName,
  );
  for (const name of [
    "getLeftPositionNoLayout",
    "getTopPositionNoLayout",
    "getWidthNoLayout",
    "getHeightNoLayout",
  ] as const) {
    viewFunctions[name] = proxyClass.GetFunction(name, "", "double");
  }
  viewFunctions.requestSpinnerViewUpdate = hostInterface()
    .GetClass("com.quorvel.android.vyl.ScriptUi")
    .GetStaticFunction("requestSpinnerViewUpdate", "android.widget.AbsSpinner");
}
