/**
 * The table of host calls on views: one entry a method "View_" and the name of the view's host proxy. Each view class
 * declares its own; a name declared again replaces the entry for all views.
 */
import type { MobileVylUiJavaClassFunctionWrapper } from "../bridge/MobileVylUiJavaClassFunctionWrapper.ts";
import { MobileVylUiPlatformInterface } from "../bridge/MobileVylUiPlatformInterface.ts";
import { mobilevyl } from "../bridge/nameSpace.ts";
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
  | "s_getPortableUiViewProxyFunction"
  | "s_setViewProxyTmpValuesFunction"
  | "s_createPortableUiViewProxyFunction"
  | "s_viewProxyGetLeftPositionNoLayoutFunction"
  | "s_viewProxyGetTopPositionNoLayoutFunction"
  | "s_viewProxyGetWidthNoLayoutFunction"
  | "s_viewProxyGetHeightNoLayoutFunction"
  | "s_requestSpinnerViewUpdate",
  MobileVylUiJavaClassFunctionWrapper
>;

/** Looks them up, and publishes them and the table in the framework's name space. */
export function lookUpViewFunctions(): void {
  const proxyClass = hostInterface().GetClass(proxyClassName);
  const viewClass = hostInterface().GetClass("com.quorvel.android.vyl.IPortableUiView");
  const reader = (name: string) => proxyClass.GetFunction(name, "", "double");
  Object.assign(viewFunctions, {
    s_getPortableUiViewProxyFunction: viewClass.GetFunction("getPortableUiViewProxy", "", proxyClassName),
    s_setViewProxyTmpValuesFunction: proxyClass.GetStaticFunction(
      "setTmpValues",
      "com.quorvel.android.vyl.ScriptUiContext, int",
    ),
    s_createPortableUiViewProxyFunction: proxyClass.GetStaticFunction(
      "createPortableUiViewProxy",
      "",
      proxyClassName,
    ),
    s_viewProxyGetLeftPositionNoLayoutFunction: reader("getLeftPositionNoLayout"),
    s_viewProxyGetTopPositionNoLayoutFunction: reader("getTopPositionNoLayout"),
    s_viewProxyGetWidthNoLayoutFunction: reader("getWidthNoLayout"),
    s_viewProxyGetHeightNoLayoutFunction: reader("getHeightNoLayout"),
    s_requestSpinnerViewUpdate: hostInterface()
      .GetClass("com.quorvel.android.vyl.ScriptUi")
      .GetStaticFunction("requestSpinnerViewUpdate", "android.widget.AbsSpinner"),
  });
  Object.assign(mobilevyl, viewFunctions, {
    s_IPortableUiViewClass: viewClass,
    s_viewProxyClass: proxyClass,
    PlatformViewProxy,
  });
}
