/**
 * Makes objects of what the host announces from the layout files, brings them the host's notifications, and sends the host
 * their requests. It owns the top of the screen: the drawer with the menu, and the container with the open frontstage.
 */
import { QvAssert } from "../bridge/globals.ts";
import { attempt, LOGD, LOGW } from "../bridge/log.ts";
import type { Message } from "../bridge/Message.ts";
import { MessageCarrier } from "../bridge/MessageCarrier.ts";
import { MobileVyl } from "../bridge/MobileVyl.ts";
import type { MobileVylUiViewContext } from "../bridge/MobileVylUiViewContext.ts";
import { mobilevyl } from "../bridge/nameSpace.ts";
import { type ActionCallback, executeAction } from "../bridge/pluginActions.ts";
import { MobileVylUiContainerView } from "../views/MobileVylUiContainerView.ts";
import {
  type BackstageOperations,
  type DeferredBackstageCall,
  StandByBackstage,
} from "./backstage/StandByBackstage.ts";
import type { ConfigurableUiControl } from "./ConfigurableUiControl.ts";
import { ConfigurableUiEvent } from "./ConfigurableUiEvent.ts";
import { ConfigurableUiLayoutView, type DrawerView } from "./ConfigurableUiLayoutView.ts";
import type { Frontstage } from "./Frontstage.ts";
import { type AnyFrontstage, FrontstageManager } from "./FrontstageManager.ts";
import type { IConfigurable, IConfigurableCreateInfo } from "./IConfigurable.ts";
import { PagePlaces } from "./PagePlaces.ts";

/** The class of an object from the layout files. The options are the host's record, as it came. */
export type ConfigurableClass = new (
  createInfo: IConfigurableCreateInfo,
  containerView: MobileVylUiContainerView,
  options: any,
) => IConfigurable;

type BackstageView = DrawerView & BackstageOperations;

interface Notification {
  id: string;
  args: unknown;
}

/** What the host tells of an object. Which members are there depends on the kind of message. */
interface HostMessage {
  message: string;
  uniqueId: string;
  classId: string;
  isFrontstageControl?: boolean;
  id: string;
  options: unknown;
  notification?: string;
  notificationArgs?: unknown;
}

export class ConfigurableUiManager extends MessageCarrier {
  static s_manager: ConfigurableUiManager;

  readonly m_registeredControls = new Map<string, ConfigurableClass>();
  /** By unique id: what came before its object. It waits for as long as it takes. */
  readonly m_pendingNotifications = new Map<string, Notification[]>();
  readonly m_frontstageMgr = new FrontstageManager(() => this._GetFrontstageContainer());
  readonly m_pagePlaces = new PagePlaces();
  m_layout: ConfigurableUiLayoutView | null = null;
  m_frontstageContainer: MobileVylUiContainerView | null = null;
  m_backstageCreatedCallbacks: (() => void)[] = [];
  m_requestedBackstage = false;
  /** Frontstages and the backstage, by unique id. */
  readonly m_nonFrontstageControls = new Map<string, IConfigurable>();
  m_backstage: BackstageView | null = null;
  /** The backstage runs and empties it when it has opened. */
  m_backstageOpenedCallbacks: (() => unknown)[] = [];
  readonly #missingClassIds = new Set<string>();

  /** The one instance comes with the class. */
  static _OnDefined(): void {
    ConfigurableUiManager.s_manager = new ConfigurableUiManager();
  }
  static GetManager(): ConfigurableUiManager {
    return ConfigurableUiManager.s_manager;
  }

  constructor() {
    super();
    MobileVyl.Messages.AddHandlerFunction("MobileVyl.Message.IConfigurable", (message) =>
      this._OnIConfigurableMessage(message),
    );
    // Registered before any other listener can be: calls that waited for the backstage come first.
    this.RegisterMessageListener(ConfigurableUiEvent.BackstageInitialized, () => {
      for (const callback of this.m_backstageCreatedCallbacks.splice(0)) {
        attempt("a call that waited for the backstage", callback);
      }
      return false;
    });
  }

  /** To be called before the host creates an object of the class id. */
  RegisterControl(classId: string, constructor: ConfigurableClass): void {
    this.m_registeredControls.set(classId, constructor);
  }

  /** The active one without an id. */
  Frontstage(): Frontstage | null;
  Frontstage(id: string): AnyFrontstage;
  Frontstage(id?: string | null): AnyFrontstage | null {
    return this.m_frontstageMgr.GetFrontstage(id);
  }

  /** Before the host has created the backstage, an object that has it created when used. */
  Backstage(): BackstageOperations {
    return this.m_backstage ?? new StandByBackstage((call) => this._AskForBackstage(call));
  }
  private _AskForBackstage(call?: DeferredBackstageCall): void {
    if (call) this.m_backstageCreatedCallbacks.push(() => call(this.Backstage()));
    if (this.m_requestedBackstage) return;
    this.m_requestedBackstage = true;
    this._SendControlRequest({ requestId: "initializeBackstage", abortUpdate: true });
  }

  _SendControlRequest(
    request: Record<string, unknown>,
    successCallback?: ActionCallback,
    errorCallback?: ActionCallback,
  ): void {
    executeAction("handleUiControlRequest", request, successCallback, errorCallback);
  }
  _FrontstageManager(): FrontstageManager {
    return this.m_frontstageMgr;
  }

  // The top of the screen.

  _GetFrontstageContainer(): MobileVylUiContainerView {
    this._SetupLayout();
    return this.m_frontstageContainer as MobileVylUiContainerView;
  }

  /** Builds it once, when it is first needed. */
  _SetupLayout(): ConfigurableUiLayoutView {
    if (this.m_layout) return this.m_layout;
    const context = rootContext();
    context.OnPlatformContainerViewDestroyed = () => this._OnPlatformContainerViewDestroyed();
    const root = context.GetContainerView() as MobileVylUiContainerView;
    const layout = new ConfigurableUiLayoutView();
    this.m_layout = layout;
    layout.LeftTopCorner().Align(root.LeftTopCorner());
    layout.RightBottomCorner().Align(root.RightBottomCorner());
    root.AddView(layout);
    this.m_frontstageContainer = new MobileVylUiContainerView();
    layout.AddContentContainer(this.m_frontstageContainer);
    return layout;
  }
  /** Whether the app's screens stand in the container. */
  _Fills(container: MobileVylUiContainerView | null): boolean {
    return container !== null && this.m_layout?.GetParent() === container;
  }
  /** A container for a single page, over the open frontstage and under the menu. */
  _CoverFrontstage(): MobileVylUiContainerView {
    return this.m_pagePlaces.CoverFrontstage(
      this.m_frontstageMgr.GetActiveFrontstage(),
      this._GetFrontstageContainer(),
    );
  }
  _OnPlatformContainerViewDestroyed(): void {
    this._SendControlRequest({ requestId: "uiDestroyed" });
  }

  /** The backstage calls it at the end of its construction, which a listener that fails must not undo. */
  _OnBackstageInitialized(backstage: BackstageView): void {
    this.m_backstage = backstage;
    this._SetupLayout().AddDrawer(backstage);
    const { BackstageInitialized } = ConfigurableUiEvent;
    attempt(`a listener of "${BackstageInitialized}"`, () =>
      this.BroadcastMessage(BackstageInitialized, [backstage]),
    );
  }

  // What the host tells.

  _OnIConfigurableMessage(message: Message): void {
    const data = message.GetData() as HostMessage | null;
    if (!data?.uniqueId || !data.message) {
      QvAssert(false, "A message without an object or a kind");
      return;
    }
    const { classId, uniqueId, id, options } = data;
    if (data.message === "initialized") {
      this._OnControlInitialized(classId, uniqueId, data.isFrontstageControl, options);
    } else if (data.message === "opened") {
      this._OnControlOpened(classId, uniqueId, id, options);
    } else if (data.message === "notification") {
      this._OnControlNotification(uniqueId, data.notification, data.notificationArgs);
    } else {
      QvAssert(false, `Unknown message ${data.message}`);
    }
  }

  /** Frontstages and the backstage come here. Controls come with "opened". */
  _OnControlInitialized(
    classId: string,
    uniqueId: string,
    isFrontstageControl: boolean | undefined,
    options: unknown,
  ): void {
    if (isFrontstageControl !== false) return;
    const object = this._CreateControl(classId, uniqueId, uniqueId, options, rootContext());
    if (!object) return;
    this.m_nonFrontstageControls.set(uniqueId, object);
    this._SendPendingNotifications(uniqueId);
  }

  _OnControlOpened(classId: string, uniqueId: string, id: string, options: unknown): void {
    const frontstage = this.m_frontstageMgr.GetActiveFrontstage();
    if (!frontstage) {
      LOGW(`No frontstage is open for control '${id}' of type '${classId}'`);
      return;
    }
    if (frontstage.GetControl(id)) {
      LOGD(`Control of type '${classId}' with ID '${id}' is already created.`);
      this._SendPendingNotifications(uniqueId);
      return;
    }
    this.m_frontstageMgr.OnViewContextReady(() => {
      // The step is dropped when its frontstage closes, so this context is that frontstage's.
      const context = this.m_frontstageMgr.GetCurrentViewContext() as MobileVylUiViewContext;
      const control = this._CreateControl(classId, uniqueId, id, options, context);
      if (!control) return;
      frontstage._OnControlCreated(control as ConfigurableUiControl);
      this._SendPendingNotifications(uniqueId);
    });
  }

  /** The object's listeners get the argument. */
  _OnControlNotification(uniqueId: string, notification: string | undefined, args: unknown): void {
    if (!notification) {
      QvAssert(false, "A notification without a name");
      return;
    }
    const target = this._FindObject(uniqueId);
    if (target) {
      target.BroadcastMessage(notification, [args]);
      return;
    }
    const pending = this.m_pendingNotifications.get(uniqueId) ?? [];
    pending.push({ id: notification, args });
    this.m_pendingNotifications.set(uniqueId, pending);
  }
  /** The controls of closed frontstages hear nothing until they are open again. */
  private _FindObject(uniqueId: string): IConfigurable | undefined {
    const controls = this.m_frontstageMgr.GetActiveFrontstage()?.GetControls().values() ?? [];
    return (
      this.m_nonFrontstageControls.get(uniqueId) ??
      [...controls].find((control) => control.GetUniqueId() === uniqueId)
    );
  }
  _SendPendingNotifications(uniqueId: string): void {
    const pending = this.m_pendingNotifications.get(uniqueId);
    if (!pending?.length) return;
    LOGD(`IConfigurable '${uniqueId}' has pending notifications. Sending...`);
    this.m_pendingNotifications.delete(uniqueId);
    for (const { id, args } of pending) this._OnControlNotification(uniqueId, id, args);
  }

  /** Null when nobody has registered the class id. */
  _CreateControl(
    classId: string,
    uniqueId: string,
    id: string,
    options: unknown,
    viewContext: MobileVylUiViewContext,
  ): IConfigurable | null {
    const constructor = this.m_registeredControls.get(classId);
    if (!constructor) {
      if (!this.#missingClassIds.has(classId)) LOGW(`No class is registered for type '${classId}'`);
      this.#missingClassIds.add(classId);
      return null;
    }
    const container = viewContext.GetContainerView() as MobileVylUiContainerView;
    const control = new constructor({ classId, uniqueId, id, viewContext }, container, options);
    LOGD(`Created a control of type '${classId}' with ID '${id}', unique ID '${uniqueId}'`);
    return control;
  }
}

function rootContext(): MobileVylUiViewContext {
  return (mobilevyl.s_context as NonNullable<typeof mobilevyl.s_context>).GetDefaultViewContext();
}
