/**
 * Makes a frontstage a browser of pages. Pages load into it when they name no other container, and move on by themselves; it
 * remembers the ones that were left, for the way back.
 */
import { QvAssert } from "../bridge/globals.ts";
import { describeError, LOGE } from "../bridge/log.ts";
import type { MobileVylUiContainerView } from "../views/MobileVylUiContainerView.ts";
import { MobileVylUiViewGroup } from "../views/MobileVylUiViewGroup.ts";
import { ConfigurableUiControl } from "./ConfigurableUiControl.ts";
import { ConfigurableUiEvent } from "./ConfigurableUiEvent.ts";
import { ConfigurableUiManager } from "./ConfigurableUiManager.ts";
import type { IConfigurableCreateInfo } from "./IConfigurable.ts";

export interface ViewGroupBrowserOptions {
  initialViewGroupName: string;
  /** The script that registers the page, unless it is registered already. */
  initialViewGroupSourceFile?: string;
}

export class ViewGroupBrowser extends ConfigurableUiControl {
  static readonly ClassId = "ViewGroupBrowser";

  /** Names of the pages that were left, the last one at the end. */
  declare m_viewgroupStack: string[];
  declare m_currentlyLoadedViewgroup: MobileVylUiViewGroup | null;
  /** On the way back, the page that is left isn't remembered. */
  declare m_loadingPreviousPage: boolean;
  declare m_viewgroupLoadedHandler: (group: MobileVylUiViewGroup) => void;
  declare m_viewgroupUnloadedHandler: (group: MobileVylUiViewGroup) => void;
  declare m_stopFollowing: Array<() => void>;
  declare m_frontstageOpenedHandler: (frontstage: unknown) => boolean;
  declare m_frontstageClosingHandler: (frontstage: unknown) => boolean;

  constructor(
    info: IConfigurableCreateInfo,
    container: MobileVylUiContainerView,
    options: ViewGroupBrowserOptions,
  ) {
    super(info, container, options);
    this.LeftTopCorner().Align(container.LeftTopCorner());
    this.RightBottomCorner().Align(container.RightBottomCorner());
    this.SetBackgroundColor(255, 255, 255);

    const manager = ConfigurableUiManager.GetManager();
    manager.m_pagePlaces.Enter(this, this);
    this.m_viewgroupLoadedHandler = (group) => this._OnViewGroupLoaded(group);
    this.m_viewgroupUnloadedHandler = (group) => this._OnViewGroupUnloaded(group);
    this.m_frontstageOpenedHandler = (frontstage) => this.OnFrontstageOpened(frontstage);
    this.m_frontstageClosingHandler = (frontstage) => this.OnFrontstageClosing(frontstage);
    this._ListenTo(manager, ConfigurableUiEvent.FrontstageOpened, this.m_frontstageOpenedHandler);
    this._ListenTo(manager, ConfigurableUiEvent.FrontstageClosing, this.m_frontstageClosingHandler);
    this._LoadFirstPage(options);
  }
  /** A page that fails leaves its place empty. The frontstage opens all the same, and the menu leads on. */
  private _LoadFirstPage(options: ViewGroupBrowserOptions): void {
    const { initialViewGroupName: name, initialViewGroupSourceFile: path } = options;
    try {
      this._LoadViewGroup(path, name);
    } catch (error) {
      LOGE(`Failed to load the first view group '${name}': ${describeError(error)}`);
    }
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_viewgroupStack = [];
    this.m_currentlyLoadedViewgroup = null;
    this.m_loadingPreviousPage = false;
    this.m_stopFollowing = [];
  }

  override _OnDestroy(): void {
    if (this.__destroyed) return;
    this._StopListening();
    this._UnloadOwnPage();
    ConfigurableUiManager.GetManager().m_pagePlaces.Leave(this);
    this.m_viewgroupStack = [];
    super._OnDestroy();
  }
  /** The loaded page may be another browser's by now. One that loaded before the frontstage had opened is known by its place. */
  private _UnloadOwnPage(): void {
    const loaded = MobileVylUiViewGroup.GetLoadedViewGroup();
    const isOwn = loaded === this.m_currentlyLoadedViewgroup || loaded?.GetContainerView() === this;
    if (isOwn) loaded?.Unload();
    this.m_currentlyLoadedViewgroup = null;
  }

  override DoesMinimize(): boolean {
    return false;
  }

  /** Tells whether there was a page to go back to. */
  GoBack(): boolean {
    try {
      for (let name = this.m_viewgroupStack.pop(); name; name = this.m_viewgroupStack.pop()) {
        this.m_loadingPreviousPage = true;
        if (this._LoadViewGroup(null, name)) return true;
      }
      return false;
    } finally {
      this.m_loadingPreviousPage = false;
    }
  }

  // Following the pages, while the frontstage is open.

  OnFrontstageOpened(frontstage: unknown): boolean {
    if (frontstage !== this.GetFrontstage()) return false;
    this.m_currentlyLoadedViewgroup = MobileVylUiViewGroup.GetLoadedViewGroup();
    const pages = MobileVylUiViewGroup._GetMessageHandler();
    this.m_stopFollowing = [
      this._ListenTo(pages, "VGL", this.m_viewgroupLoadedHandler),
      this._ListenTo(pages, "VGU", this.m_viewgroupUnloadedHandler),
    ];
    return false;
  }
  OnFrontstageClosing(frontstage: unknown): boolean {
    if (frontstage === this.GetFrontstage()) this._StopFollowing();
    return false;
  }
  private _StopFollowing(): void {
    for (const stop of this.m_stopFollowing.splice(0)) stop();
  }
  /** A page without a name can't be loaded again. */
  _OnViewGroupUnloaded(group: MobileVylUiViewGroup): void {
    const name = group.GetName();
    if (name && !this.m_loadingPreviousPage) this.m_viewgroupStack.push(name);
  }
  _OnViewGroupLoaded(group: MobileVylUiViewGroup): void {
    this.m_loadingPreviousPage = false;
    this.m_currentlyLoadedViewgroup = group;
    // It has loaded itself again.
    if (this.m_viewgroupStack.at(-1) === group.GetName()) this.m_viewgroupStack.pop();
  }

  /** Tells whether there is such a page. A script reports its own failure. */
  _LoadViewGroup(path: string | null | undefined, name: string): boolean {
    if (path) {
      MobileVylUiViewGroup.LoadFromFile(path, name);
      return true;
    }
    const group = MobileVylUiViewGroup.LoadByName(name);
    QvAssert(group, `Failed to load the requested view group '${name}'`);
    return group !== undefined;
  }
}
