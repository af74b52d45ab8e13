/** Knows all frontstages, which one is active, and the view context in which the next one is built. */
import { attempt } from "../bridge/log.ts";
import { MobileVylUiViewContext } from "../bridge/MobileVylUiViewContext.ts";
import type { MobileVylUiContainerView } from "../views/MobileVylUiContainerView.ts";
import type { Frontstage } from "./Frontstage.ts";
import { StandByFrontstage } from "./StandByFrontstage.ts";

/** What one gets for an id: until the host has created the frontstage, an object that can only open it. */
export type AnyFrontstage = Frontstage | StandByFrontstage;

type Callback = () => unknown;

export class FrontstageManager {
  /** Waits in the frontstage container for the next frontstage without a context of its own. */
  m_defaultViewContext: MobileVylUiViewContext | null = null;
  /** Of the frontstage that opens or is open. */
  m_currentViewContext: MobileVylUiViewContext | null = null;
  m_currentViewContextReady = false;
  m_onViewContextReadyCallbacks: Callback[] = [];
  m_frontstageOpenedCallbacks: Callback[] = [];
  m_activeFrontstage: Frontstage | null = null;
  readonly m_frontstages = new Map<string, Frontstage>();
  readonly #getContainer: () => MobileVylUiContainerView;

  /** The function gives the container in which frontstages are shown. */
  constructor(getContainer: () => MobileVylUiContainerView) {
    this.#getContainer = getContainer;
  }

  /** The active one without an id. */
  GetFrontstage(): Frontstage | null;
  GetFrontstage(id: string): AnyFrontstage;
  GetFrontstage(id?: string | null): AnyFrontstage | null;
  GetFrontstage(id?: string | null): AnyFrontstage | null {
    if (!id) return this.m_activeFrontstage;
    return this.m_frontstages.get(id) ?? new StandByFrontstage(this, id);
  }
  _OnFrontstageCreated(frontstage: Frontstage): void {
    this.m_frontstages.set(frontstage.GetFrontstageId(), frontstage);
  }
  GetActiveFrontstage(): Frontstage | null {
    return this.m_activeFrontstage;
  }
  SetActiveFrontstage(frontstage: Frontstage | null): void {
    this.m_activeFrontstage = frontstage;
  }
  GetCurrentViewContext(): MobileVylUiViewContext | null {
    return this.m_currentViewContext;
  }

  /**
   * Calls once the host has made the current context's container: now, if it has. A frontstage that closes before takes its
   * callbacks along.
   */
  OnViewContextReady(callback: Callback): void {
    this.m_onViewContextReadyCallbacks.push(callback);
    this._TryCallViewContextReadyCallbacks();
  }
  _TryCallViewContextReadyCallbacks(): void {
    if (this.m_currentViewContextReady) callAll(this.m_onViewContextReadyCallbacks);
  }

  _PrepareViewContext(frontstage: Frontstage): void {
    const kept = frontstage.GetViewContext();
    this.m_currentViewContextReady = kept !== null;
    this.m_currentViewContext = kept ?? this._GetDefaultViewContext();
  }
  _GetDefaultViewContext(): MobileVylUiViewContext {
    const existing = this.m_defaultViewContext;
    const context = existing ?? new MobileVylUiViewContext();
    this.m_defaultViewContext = context;
    context.OnPlatformContainerViewCreated = () => this._OnViewContextContainerCreated(context);
    if (existing) {
      existing.Attach();
    } else {
      context.SetPlatformContainerView(this.#getContainer());
      context.Add();
    }
    return context;
  }
  /** Reports come late: the context may be that of a frontstage that has closed since. */
  _OnViewContextContainerCreated(context: MobileVylUiViewContext): void {
    if (context !== this.m_currentViewContext) return;
    this.m_currentViewContextReady = true;
    this._TryCallViewContextReadyCallbacks();
  }
  /** Lets go of the current context, and of what waited for it. */
  _DestroyViewContext(): void {
    if (this.m_currentViewContext === this.m_defaultViewContext) this.m_defaultViewContext = null;
    this.m_currentViewContext = null;
    this.m_currentViewContextReady = false;
    this.m_onViewContextReadyCallbacks = [];
  }

  /** Calls once the next frontstage has opened, whichever that is. */
  AddFrontstageOpenedCallback(callback: Callback): void {
    this.m_frontstageOpenedCallbacks.push(callback);
  }
  _OnFrontstageOpened(_frontstage: Frontstage): void {
    callAll(this.m_frontstageOpenedCallbacks);
  }
}

/** Empties the list first. A control that fails leaves its place empty, and a caller's mistake keeps no old screen. */
function callAll(callbacks: Callback[]): void {
  for (const callback of callbacks.splice(0)) attempt("a step of opening the frontstage", callback);
}
