/**
 * One native fragment of the host's with its own root container, into which screens put their views. The UI context owns
 * the default one; the configurable screens make one for each of their frontstages.
 */
import type { MobileVylUiContainerView } from "../views/MobileVylUiContainerView.ts";
import type { MobileVylUiView } from "../views/MobileVylUiView.ts";
import { attempt } from "./log.ts";
import { MessageCarrier, type MessageListener } from "./MessageCarrier.ts";
import type { MobileVylUiJavaClassFunctionWrapper } from "./MobileVylUiJavaClassFunctionWrapper.ts";
import type { MobileVylUiJavaClassWrapper } from "./MobileVylUiJavaClassWrapper.ts";
import { MobileVylUiPlatformInterface } from "./MobileVylUiPlatformInterface.ts";
import { mobilevyl } from "./nameSpace.ts";
import { declareProxyCall, type ProxyCalls } from "./ProxyTable.ts";
import { release } from "./release.ts";

const hostPackage = "com.quorvel.android.vyl.";

const contextCalls = {
  Hide: "",
  Show: "",
  Detach: "",
  Attach: "",
  Remove: "",
  Add: "",
  BeginBackButtonTransaction: "",
  CommitBackButtonTransaction: "",
  SetContainerView: "android.view.ViewGroup",
} as const;

interface ContextProxyTable extends ProxyCalls<MobileVylUiViewContext, typeof contextCalls> {
  DeclareFunction(name: string, argumentTypes?: string, resultType?: string): void;
}

/** Host methods "ViewContext_" and the name; subclasses add theirs. The types are those after the proxy, with commas. */
export const PlatformViewContextProxy = {
  DeclareFunction(name: string, argumentTypes = "", resultType = "void"): void {
    declareProxyCall<MobileVylUiViewContext>(
      calls,
      (c) => c.m_viewContextProxy,
      proxyClass,
      "ViewContext_",
      name,
      argumentTypes,
      resultType,
    );
  },
} as ContextProxyTable;
const calls = PlatformViewContextProxy;

let proxyClass: MobileVylUiJavaClassWrapper;
let getProxy: MobileVylUiJavaClassFunctionWrapper;
let setTmpValues: MobileVylUiJavaClassFunctionWrapper;
let getView: MobileVylUiJavaClassFunctionWrapper;
let getViewProxy: MobileVylUiJavaClassFunctionWrapper;

export class MobileVylUiViewContext extends MessageCarrier {
  static readonly PlatformViewContextClass: string = `${hostPackage}PortableUiFragment`;
  static readonly PlatformViewContextProxy = PlatformViewContextProxy;

  readonly m_id = mobilevyl.uid();
  readonly m_isView = false;
  override __destroyed = false;
  m_hasContainerViewLayoutChangeListeners = false;
  m_visible = true;
  declare readonly m_viewContextClass: string;
  m_containerView: MobileVylUiContainerView | null = null;
  m_platformTarget: HostHandle | null = null;
  m_viewContextProxy: HostHandle | null = null;

  static _OnDefined(): void {
    const host = MobileVylUiPlatformInterface.GetAndroidInterface();
    const contextClass = host.GetClass(`${hostPackage}IPortableUiViewContext`);
    proxyClass = host.GetClass(`${hostPackage}PortableUiViewContextProxy`);
    getProxy = contextClass.GetFunction(
      "getPortableUiViewContextProxy",
      "",
      `${hostPackage}PortableUiViewContextProxy`,
    );
    setTmpValues = proxyClass.GetStaticFunction("setTmpValues", `${hostPackage}ScriptUiContext, int`);
    getView = proxyClass.GetFunction("getView", "", `${hostPackage}PortableUiContextContainerView`);
    getViewProxy = host
      .GetClass(`${hostPackage}IPortableUiView`)
      .GetFunction("getPortableUiViewProxy", "", `${hostPackage}PortableUiViewProxy`);
    Object.assign(mobilevyl, {
      PlatformViewContextProxy,
      s_IPortableUiViewContextClass: contextClass,
      s_getPortableUiViewContextProxyFunction: getProxy,
      s_viewContextProxyClass: proxyClass,
      s_setViewContextProxyTmpValuesFunction: setTmpValues,
      s_getViewContextProxyViewFunction: getView,
    });
    for (const [name, types] of Object.entries(contextCalls)) calls.DeclareFunction(name, types);
  }

  /** Of the given host class. With null the object stays inert: unregistered, without container and host objects. */
  constructor(viewContextClass?: string | null) {
    super();
    if (viewContextClass === null) return;
    this.m_viewContextClass = viewContextClass ?? new.target.PlatformViewContextClass;
    mobilevyl.s_views.set(this.m_id, this);
    const container = createContextContainerView();
    this.m_containerView = container;
    // The host learns here under which id it speaks to the context that it makes next.
    setTmpValues.Call(mobilevyl.s_context?.GetPlatformTarget(), this.m_id);
    this.m_platformTarget = MobileVylUiPlatformInterface.GetAndroidInterface()
      .GetClass(this.m_viewContextClass)
      .GetStaticFunction("createPortableUiViewContext", "", `${hostPackage}IPortableUiViewContext`)
      .Call();
    this.m_viewContextProxy = getProxy.Call(this.m_platformTarget);
    this.#LinkContainer();
    container.m_viewContext = this;
    const onLayoutChanged = container._OnLayoutChanged;
    container._OnLayoutChanged = (left, top, width, height) => {
      onLayoutChanged.call(container, left, top, width, height);
      this.BroadcastMessage("VLC", [left, top, width, height]);
    };
  }

  /** Gives the root container the host's container view and its proxy. */
  #LinkContainer(): void {
    const container = this.m_containerView;
    if (!container) return;
    this.#UnlinkContainer();
    container.m_platformTarget = getView.Call(this.m_viewContextProxy);
    container.m_viewProxy = getViewProxy.Call(container.m_platformTarget);
  }
  #UnlinkContainer(): void {
    const container = this.m_containerView;
    if (!container) return;
    release(container.m_platformTarget, container.m_viewProxy);
    container.m_platformTarget = null;
    container.m_viewProxy = null;
  }

  GetPlatformTarget(): HostHandle | null {
    return this.m_platformTarget;
  }
  GetNativeObject(): HostHandle | null {
    return this.m_platformTarget;
  }
  GetPlatformViewContextClass(): string {
    return this.m_viewContextClass;
  }
  GetPlatformViewContextProxy(): HostHandle | null {
    return this.m_viewContextProxy;
  }
  /** The root container: the same object for the context's whole life. */
  GetContainerView(): MobileVylUiContainerView | null {
    return this.m_containerView;
  }

  /** Makes a view, and whatever views it makes in turn, in this context. Allocations do not nest. */
  AllocateView<T extends MobileVylUiView, A extends unknown[]>(
    viewClass: new (...values: A) => T,
    ...values: A
  ): T {
    mobilevyl.s_tmpViewContext = this;
    try {
      return new viewClass(...values);
    } finally {
      mobilevyl.s_tmpViewContext = null;
    }
  }

  Show(): void {
    this.m_visible = true;
    calls.Show(this);
  }
  Hide(): void {
    this.m_visible = false;
    calls.Hide(this);
  }
  Attach(): void {
    calls.Attach(this);
  }
  Detach(): void {
    calls.Detach(this);
  }
  Add(): void {
    calls.Add(this);
  }
  Remove(): void {
    calls.Remove(this);
  }
  BeginBackButtonTransactionAndroid(): void {
    calls.BeginBackButtonTransaction(this);
  }
  CommitBackButtonTransactionAndroid(): void {
    calls.CommitBackButtonTransaction(this);
  }
  /** All views in a hidden context answer false as well. */
  IsVisible(): boolean {
    return this.m_visible;
  }
  /** The host shows the context inside that container. */
  SetPlatformContainerView(container: MobileVylUiContainerView): void {
    calls.SetContainerView(this, container.GetPlatformTarget());
  }

  /** Called with left, top, width and height of the root container whenever they change. */
  RegisterContainerViewLayoutChangedListener(listener: MessageListener): void {
    this._Listen("VLC", listener);
  }
  override _Listen(name: string, listener: MessageListener): void {
    if (name === "VLC" && !this.m_hasContainerViewLayoutChangeListeners) {
      this.m_containerView?.RequestLayoutChangedCallback();
      this.m_hasContainerViewLayoutChangeListeners = true;
    }
    super._Listen(name, listener);
  }
  UnregisterContainerViewLayoutChangedListener(listener: MessageListener): void {
    this.UnregisterMessageListener("VLC", listener);
  }

  // Hooks that a user of the context replaces.
  OnDestroy(): void {}
  OnPlatformContainerViewCreated(): void {}
  OnPlatformContainerViewDestroyed(): void {}

  // What the host calls by name.

  _OnPlatformContainerViewCreated(): void {
    const container = this.m_containerView;
    const wasGone = container?.m_platformTarget === null;
    this.#LinkContainer();
    // What was added meanwhile shows now.
    if (wasGone) for (const view of [...container.GetViews()]) view.AppendPlatformTarget();
    // The new one has yet to be asked.
    if (this.m_hasContainerViewLayoutChangeListeners) this.m_containerView?.RequestLayoutChangedCallback();
    this.OnPlatformContainerViewCreated();
  }

  _OnPlatformContainerViewDestroyed(): void {
    attempt("OnPlatformContainerViewDestroyed", () => this.OnPlatformContainerViewDestroyed());
    const container = this.m_containerView;
    if (!container) return;
    // Children of a destroyed parent don't ask to be detached from a container that is gone.
    container.__destroyed = true;
    container.RemoveAllViews();
    container.__destroyed = false;
    this.#UnlinkContainer();
  }

  _OnDestroy(): void {
    this.__destroyed = true;
    attempt("a view context's OnDestroy", () => this.OnDestroy());
    // The host has nothing more to say to either, and views that come late find nobody.
    if (this.m_containerView) {
      this.m_containerView.__destroyed = true;
      mobilevyl.s_views.delete(this.m_containerView.GetId());
    }
    mobilevyl.s_views.delete(this.m_id);
    this.#UnlinkContainer();
    release(this.m_viewContextProxy, this.m_platformTarget);
    this.m_containerView = null;
    this.m_viewContextProxy = null;
    this.m_platformTarget = null;
    this.m_messageListeners = [];
    this.m_messageListenerEvents = [];
  }
}

/** A container without a native view of its own, for the caller to give it one. */
export function createContextContainerView(): MobileVylUiContainerView {
  const container = new mobilevyl.ui.MobileVylUiContainerView(-1);
  container.m_platformTargetType = 3;
  return container;
}
