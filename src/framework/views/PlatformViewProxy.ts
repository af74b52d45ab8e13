/**
 * The table of host calls on views: one entry a method "View_" and the name of the view's host proxy. Each view class
 * declares its own; a name declared again replaces the entry for all views.
 */
import { MobileVylUiPlatformInterface } from "../bridge/MobileVylUiPlatformInterface.ts";
import { mobilevyl } from "../bridge/nameSpace.ts";
import { type CallTypes, declareProxyCall, type ProxyCalls } from "../bridge/ProxyTable.ts";
import type { viewCalls } from "./viewCalls.ts";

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

type Proxied = { m_viewProxy: HostHandle | null };
const readProxy = (view: Proxied) => view.m_viewProxy;
const hostInterface = () => MobileVylUiPlatformInterface.GetAndroidInterface();

/** Typed with the base view's calls. For those of another class, see `hostCalls`. */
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
} as ViewProxyTable;

interface ViewProxyTable extends ProxyCalls<Proxied, typeof viewCalls> {
  DeclareFunction: Declare;
}

/** The table, typed with the calls that a view class declares. */
export function hostCalls<const Calls extends CallTypes>(_calls: Calls): ProxyCalls<Proxied, Calls> {
  return PlatformViewProxy as unknown as ProxyCalls<Proxied, Calls>;
}

/** The same for calls that only hosts of other platforms have declared. */
export function foreignCalls<const Calls extends CallTypes>(
  calls: Calls,
): Partial<ProxyCalls<Proxied, Calls>> {
  return hostCalls(calls);
}

export function declareHostCalls(viewClass: ViewClass, calls: CallTypes): void {
  for (const [name, types] of Object.entries(calls)) {
    const [argumentTypes, resultType] = typeof types === "string" ? [types] : types;
    PlatformViewProxy.DeclareFunction(viewClass, name, argumentTypes, null, resultType);
  }
}

/** Functions of the host that making a view and reading its place need, looked up once. */
export const viewFunctions = {} as ReturnType<typeof findViewFunctions>;

function findViewFunctions() {
  const proxyClass = hostInterface().GetClass(proxyClassName);
  const viewClass = hostInterface().GetClass("com.quorvel.android.vyl.IPortableUiView");
  const reader = (name: string) => proxyClass.GetFunction(name, "", "double");
  return {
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
  };
}

/** Looks them up, and publishes them and the table in the framework's name space. */
export function lookUpViewFunctions(): void {
  Object.assign(viewFunctions, findViewFunctions());
  Object.assign(mobilevyl, viewFunctions, {
    s_IPortableUiViewClass: hostInterface().GetClass("com.quorvel.android.vyl.IPortableUiView"),
    s_viewProxyClass: hostInterface().GetClass(proxyClassName),
    PlatformViewProxy,
  });
}
