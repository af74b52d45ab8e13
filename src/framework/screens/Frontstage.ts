/**
 * One screen of the app as the layout files describe it. The host decides which one is open: what is asked of a frontstage
 * here goes to the host, and what happens follows from the host's notifications.
 */
import { QvAssert } from "../bridge/globals.ts";
import { attempt } from "../bridge/log.ts";
import type { MobileVylUiViewContext } from "../bridge/MobileVylUiViewContext.ts";
import { noteChange } from "../views/hastyPresses.ts";
import type { MobileVylUiContainerView } from "../views/MobileVylUiContainerView.ts";
import { viewTypes } from "../views/ViewBase.ts";
import type { ConfigurableUiControl } from "./ConfigurableUiControl.ts";
import { ConfigurableUiEvent } from "./ConfigurableUiEvent.ts";
import { ConfigurableUiManager } from "./ConfigurableUiManager.ts";
import { FrontstageState } from "./FrontstageState.ts";
import { IConfigurable, type IConfigurableCreateInfo } from "./IConfigurable.ts";

interface FrontstageOptions {
  id: string;
  isModal?: boolean;
  /** When it survives being closed: always, or when a modal frontstage covers it. */
  keepAlive?: "always" | "modal";
}

/** What the host tells a frontstage that closes. */
interface ClosedInfo {
  replacedByFrontstage?: { id: string; controls?: string[] };
  replaceMode?: string;
}

export class Frontstage extends IConfigurable {
  declare m_frontstageId: string;
  declare m_isModal: boolean;
  declare m_keepAlive: string | undefined;
  declare m_openParameters: any;
  declare m_state: number;
  declare m_frontstageViewContext: MobileVylUiViewContext | null;
  declare m_controls: Map<string, ConfigurableUiControl>;
  declare m_controlsPlaced: boolean;

  constructor(
    createInfo: IConfigurableCreateInfo,
    containerView: MobileVylUiContainerView,
    options: FrontstageOptions,
  ) {
    // Its controls are on the screen, not the frontstage itself.
    super({ ...createInfo, viewType: viewTypes.none }, containerView, options);
    this.m_frontstageId = options.id;
    this.m_isModal = options.isModal ?? false;
    this.m_keepAlive = options.keepAlive;
    this.RegisterMessageListener("opening", (parameters) => this._OnOpening(parameters));
    this.RegisterMessageListener("opened", () => this._OnOpened());
    this.RegisterMessageListener("closed", (info) => this._OnClosed(info));
    this.RegisterMessageListener("minimized", () => this._OnMinimized());
    this.RegisterMessageListener("restored", () => this._OnRestored());
    this._Manager()._OnFrontstageCreated(this);
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_openParameters = null;
    this.m_state = FrontstageState.Initialized;
    this.m_frontstageViewContext = null;
    this.m_controls = new Map();
    this.m_controlsPlaced = false;
  }

  private _Manager() {
    return ConfigurableUiManager.GetManager()._FrontstageManager();
  }
  /** A listener that fails keeps no screen from changing. */
  private _Broadcast(name: string, ...values: unknown[]): void {
    attempt(`a listener of "${name}"`, () =>
      ConfigurableUiManager.GetManager().BroadcastMessage(name, [this, ...values]),
    );
  }

  GetFrontstageId(): string {
    return this.m_frontstageId;
  }
  IsModal(): boolean {
    return this.m_isModal;
  }
  KeepAlive(): string | undefined {
    return this.m_keepAlive;
  }
  IsOpen(): boolean {
    return this.m_state === FrontstageState.Opened;
  }
  _GetState(): number {
    return this.m_state;
  }
  /** Null while it is closed. */
  GetOpenParameters(): any {
    return this.m_openParameters;
  }
  /** Its own context: null before it has opened, and once it was let go. */
  override GetViewContext(): MobileVylUiViewContext | null {
    return this.m_frontstageViewContext;
  }
  GetContainerView(): MobileVylUiContainerView | null {
    return this.m_frontstageViewContext?.GetContainerView() ?? null;
  }
  /** The caller knows which class the layout gives the id. */
  GetControl<T extends ConfigurableUiControl = ConfigurableUiControl>(id: string): T | null {
    return (this.m_controls.get(id) as T | undefined) ?? null;
  }
  /** By control id, in the order of creation. */
  GetControls(): Map<string, ConfigurableUiControl> {
    return this.m_controls;
  }
  _OnControlCreated(control: ConfigurableUiControl): void {
    this.m_controls.set(control.GetConfigurableUiControlId(), control);
    control._SetFrontstage(this);
  }

  // Requests.

  /** The callback runs once the next frontstage has opened, whichever that is. */
  Open(params?: unknown, closeBackstage?: boolean | null, onOpenedCallback?: (() => unknown) | null): void {
    if (onOpenedCallback) this._Manager().AddFrontstageOpenedCallback(onOpenedCallback);
    this._RequestChange("open", { params, closeBackstage: Boolean(closeBackstage) });
  }
  Close(): void {
    this._RequestChange("close");
  }
  Minimize(): void {
    this._RequestChange("minimize");
  }
  Restore(): void {
    this._RequestChange("restore");
  }
  private _RequestChange(requestId: string, options?: Record<string, unknown>): void {
    this.Request(requestId, options, null, null, true);
  }

  // Notifications. Each lets further listeners hear it.

  _OnOpening(parameters: unknown): boolean {
    QvAssert(!this.m_frontstageViewContext || this.m_keepAlive, "A frontstage that is not kept opens twice");
    this._Manager()._PrepareViewContext(this);
    this._Manager().SetActiveFrontstage(this);
    this.m_state = FrontstageState.Opening;
    this.m_openParameters = parameters;
    ConfigurableUiManager.GetManager().m_pagePlaces.Update();
    return false;
  }

  _OnOpened(): boolean {
    noteChange();
    const manager = this._Manager();
    const kept = this.m_frontstageViewContext;
    this.m_state = FrontstageState.Opened;
    this.m_frontstageViewContext = manager.GetCurrentViewContext();
    QvAssert(this.m_frontstageViewContext, "A frontstage has opened without a view context");
    if (kept) {
      kept.Show();
      this._OnControlsShown();
    } else {
      manager.OnViewContextReady(() => {
        for (const control of this.m_controls.values()) this.GetContainerView()?.AddView(control);
        this.m_controlsPlaced = true;
        this._OnControlsShown();
      });
    }
    return false;
  }
  private _OnControlsShown(): void {
    ConfigurableUiManager.GetManager().m_pagePlaces.Uncover(this);
    this._Manager()._OnFrontstageOpened(this);
    this._Broadcast(ConfigurableUiEvent.FrontstageOpened);
  }

  _OnClosed(info?: ClosedInfo | null): boolean {
    const manager = this._Manager();
    const next = info?.replacedByFrontstage;
    const replacing = next ? manager.GetFrontstage(next.id) : null;
    const commonIds = [...this.m_controls.keys()].filter((id) => next?.controls?.includes(id));
    this._Broadcast(ConfigurableUiEvent.FrontstageClosing, replacing, commonIds);

    const context = this.m_frontstageViewContext;
    const isKept = this._ShouldKeepAlive(replacing, info?.replaceMode);
    if (!isKept) {
      this.m_frontstageViewContext = null;
      this.m_controls = new Map();
      this.m_controlsPlaced = false;
    }
    manager._DestroyViewContext();
    this.m_openParameters = null;
    this.m_state = FrontstageState.Closed;
    manager.SetActiveFrontstage(null);
    ConfigurableUiManager.GetManager().m_pagePlaces.Update();

    const leave = () => {
      if (!isKept) context?.Remove();
      // It may be back before the one that was to replace it has opened.
      else if (!this.IsOpen()) context?.Hide();
    };
    // The old screen stays until the next one stands.
    if (replacing) manager.AddFrontstageOpenedCallback(leave);
    else leave();
    this._Broadcast(ConfigurableUiEvent.FrontstageClosed, replacing, commonIds);
    return false;
  }
  /** A frontstage whose controls were never placed would come back blank. */
  _ShouldKeepAlive(replacing: { IsModal(): boolean } | null, replaceMode?: string): boolean {
    if (!this.m_controlsPlaced) return false;
    if (this.m_keepAlive === "always") return true;
    return this.m_keepAlive === "modal" && replaceMode === "push" && replacing?.IsModal() === true;
  }

  _OnMinimized(): boolean {
    for (const control of this.m_controls.values()) if (control.DoesMinimize()) control._OnMinimize();
    this._Broadcast(ConfigurableUiEvent.FrontstageMinimized);
    return false;
  }
  _OnRestored(): boolean {
    for (const control of this.m_controls.values()) if (control.DoesMinimize()) control._OnRestore();
    this._Broadcast(ConfigurableUiEvent.FrontstageRestored);
    return false;
  }
}
