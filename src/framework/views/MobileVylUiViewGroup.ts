/**
 * A screen, or a part of one: views that come into a container together and leave it together. Screens are registered by
 * name and found by it. One top-level group at a time is loaded; it may present others over itself.
 *
 * A group's life, in order:
 * - made: its constructor adds views and inner groups.
 * - loaded: its views are placed, then the inner groups load, `OnLoad`, the presenter's `OnDeactivate`, `OnActivate`, "VGL".
 *   It is deactivated while it presents another group, and activated again after that.
 * - leaving: what it presents has gone. "VGU", `OnDeactivate`, `OnUnload`, then the inner groups and its views go.
 * - gone: `OnDestroy`, then the presenter's `OnActivate`.
 *
 * Each hook may load, present or unload groups. A group that leaves isn't unloaded once more, nor activated, and presents
 * nothing.
 */
import { QvAssert } from "../bridge/globals.ts";
import { ListeningCarrier } from "../bridge/ListeningCarrier.ts";
import { attempt } from "../bridge/log.ts";
import type { MessageCarrier } from "../bridge/MessageCarrier.ts";
import { mobilevyl } from "../bridge/nameSpace.ts";
import { findActiveGroup } from "../bridge/registry.ts";
import type { MobileVylUiTheme } from "../themes/MobileVylUiTheme.ts";
import type { MobileVylUiContainerView } from "./MobileVylUiContainerView.ts";
import type { MobileVylUiView } from "./MobileVylUiView.ts";
import { MobileVylUiVirtualView } from "./MobileVylUiVirtualView.ts";

export type ViewGroupClass<T extends MobileVylUiViewGroup = MobileVylUiViewGroup> = new () => T;

type Stage = "made" | "loaded" | "leaving" | "gone";

/** Stands for the container of a group that has none yet: it takes views and keeps none. */
class PlaceholderContainer extends MobileVylUiVirtualView {
  override AddView<T extends MobileVylUiView>(child: T): T {
    return child;
  }
  override RemoveView(): void {}
}

/** The container of a group that is gone. Views that come late, with an answer, go at once. */
function createGoneContainer(): MobileVylUiContainerView {
  const container = new MobileVylUiVirtualView();
  container._OnDestroy();
  return container;
}

export class MobileVylUiViewGroup extends ListeningCarrier {
  m_stage: Stage = "made";
  m_containerView: MobileVylUiContainerView | null = null;
  /** The container, when it was made for this group alone: it goes with the group. */
  m_ownContainer: MobileVylUiContainerView | null = null;
  /** The group that holds this one. */
  m_group: MobileVylUiViewGroup | null = null;
  m_views: MobileVylUiView[] = [];
  m_groups: MobileVylUiViewGroup[] = [];
  m_presentedViewGroup: MobileVylUiViewGroup | null = null;
  m_presentingViewGroup: MobileVylUiViewGroup | null = null;
  m_themes: MobileVylUiTheme[] = [];
  m_visible = true;
  override __destroyed = false;

  static _OnDefined(): void {
    mobilevyl.s_viewGroupVirtualContainerView = new PlaceholderContainer();
  }

  // Screens by name.

  static RegisterViewGroupConstructor(viewGroupClass: ViewGroupClass, name: string): void {
    mobilevyl.s_viewGroupConstructorLookup.set(name, viewGroupClass);
  }
  static GetRegisteredViewGroupConstructor(name: string): ViewGroupClass | undefined {
    return mobilevyl.s_viewGroupConstructorLookup.get(name);
  }
  static UnregisterViewGroupConstructor(name: string): void {
    mobilevyl.s_viewGroupConstructorLookup.delete(name);
  }

  /** Unloads the loaded group and loads one of the class in its place. The container is emptied for it. */
  static Load<T extends MobileVylUiViewGroup>(
    viewGroupClass: ViewGroupClass<T>,
    container?: MobileVylUiContainerView | null,
    loadParameters?: unknown,
  ): T {
    // A hook of the one that goes may load yet another, though not for ever. This may be such a hook: what leaves already is
    // left to itself.
    for (let round = 0; round < 5 && mobilevyl.s_loadedViewGroup?._HasLeft() === false; round++) {
      MobileVylUiViewGroup.UnloadLoadedViewGroup();
    }
    const group = new viewGroupClass();
    mobilevyl.s_loadedViewGroup = group;
    group._Load(true, container, loadParameters);
    return group;
  }
  /** Nothing happens when no screen has the name. */
  static LoadByName(
    name: string,
    container?: MobileVylUiContainerView | null,
    loadParameters?: unknown,
  ): MobileVylUiViewGroup | undefined {
    const viewGroupClass = MobileVylUiViewGroup.GetRegisteredViewGroupConstructor(name);
    if (!viewGroupClass) return undefined;
    const group = MobileVylUiViewGroup.Load(viewGroupClass, container, loadParameters);
    QvAssert(
      group.GetName() === name,
      `The name used to register a view group must match its GetName() method's return value (${group.GetName()} != ${name})`,
    );
    return group;
  }
  /** Runs the screen's script first, unless its name is registered. */
  static LoadFromFile(
    path: string,
    name: string,
    container?: MobileVylUiContainerView | null,
    loadParameters?: unknown,
  ): void {
    if (MobileVylUiViewGroup.LoadByName(name, container, loadParameters)) return;
    mobilevyl.s_context?.ExecuteScript(path, () => {
      const group = MobileVylUiViewGroup.LoadByName(name, container, loadParameters);
      QvAssert(
        group,
        `MobileVylUiViewGroup.LoadFromFile: A ViewGroup with the specified name does not exist in the specified source file or it hasn't registered itself (${name}).`,
      );
    });
  }

  static GetLoadedViewGroup(): MobileVylUiViewGroup | null {
    return mobilevyl.s_loadedViewGroup;
  }
  static UnloadLoadedViewGroup(): void {
    mobilevyl.s_loadedViewGroup?.Unload();
  }
  /** Always a top-level group. */
  static GetActiveViewGroup(): MobileVylUiViewGroup | null {
    return mobilevyl.s_activeViewGroup;
  }
  /** Tells of top-level groups: "VGL" when one has loaded, "VGU" when one begins to unload. */
  static _GetMessageHandler(): MessageCarrier {
    return mobilevyl.s_viewGroupMessageHandler;
  }
  /**
   * Where groups load when no container is given. None means the root container of the default view context; while that
   * holds the app's screens, a group gets a container of its own over the frontstages.
   */
  static SetDefaultContainerView(container: MobileVylUiContainerView | null): void {
    mobilevyl.s_defaultViewGroupContainerView = container;
  }
  static GetDefaultContainerView(): MobileVylUiContainerView | null {
    return (
      mobilevyl.s_defaultViewGroupContainerView ??
      mobilevyl.s_context?.GetDefaultViewContext().GetContainerView() ??
      null
    );
  }

  // Hooks for screens.

  /** The name under which the class is registered. */
  GetName(): string | undefined {
    return undefined;
  }
  /** The group's views are in the container. */
  OnLoad(_loadParameters?: any): void {}
  /** Also each time a group presented over this one is gone again. */
  OnActivate(): void {}
  OnDeactivate(): void {}
  OnUnload(): void {}
  OnDestroy(): void {}
  OnViewAdded(_view: MobileVylUiView): void {}
  OnViewGroupAdded(_group: MobileVylUiViewGroup): void {}
  _UpdateVirtualDependencies(_view: MobileVylUiView): void {}
  // Pointer events of the group's views, in the view's coordinates. Returning true takes the event.
  OnPointerDown(_x: number, _y: number, _pointerId: number, _isTouch: boolean): unknown {
    return false;
  }
  OnPointerUp(_x: number, _y: number, _pointerId: number, _isTouch: boolean): unknown {
    return false;
  }
  OnPointerCancel(_x: number, _y: number, _pointerId: number, _isTouch: boolean): unknown {
    return false;
  }
  OnPointerEnter(_x: number, _y: number, _pointerId: number, _isTouch: boolean): unknown {
    return false;
  }
  OnPointerLeave(_x: number, _y: number, _pointerId: number, _isTouch: boolean): unknown {
    return false;
  }
  _OnPointerDown(x: number, y: number, pointerId: number, isTouch: boolean): unknown {
    return this.OnPointerDown(x, y, pointerId, isTouch);
  }
  _OnPointerUp(x: number, y: number, pointerId: number, isTouch: boolean): unknown {
    return this.OnPointerUp(x, y, pointerId, isTouch);
  }
  _OnPointerCancel(x: number, y: number, pointerId: number, isTouch: boolean): unknown {
    return this.OnPointerCancel(x, y, pointerId, isTouch);
  }
  _OnPointerEnter(x: number, y: number, pointerId: number, isTouch: boolean): unknown {
    return this.OnPointerEnter(x, y, pointerId, isTouch);
  }
  _OnPointerLeave(x: number, y: number, pointerId: number, isTouch: boolean): unknown {
    return this.OnPointerLeave(x, y, pointerId, isTouch);
  }

  // Content.

  /** The view goes into the container when the group loads. */
  AddView<T extends MobileVylUiView>(view: T): T {
    if (this.__destroyed) {
      view._OnDestroy();
      return view;
    }
    this.m_views.push(view);
    view._setViewGroup(this);
    this.OnViewAdded(view);
    return view;
  }
  /** The group loads and unloads with this one. */
  AddViewGroup<T extends MobileVylUiViewGroup>(
    viewGroupClass: ViewGroupClass<T>,
    container?: MobileVylUiContainerView | null,
  ): T {
    const group = new viewGroupClass();
    this.m_groups.push(group);
    group.m_group = this;
    if (container) group.m_containerView = container;
    this.OnViewGroupAdded(group);
    return group;
  }
  GetContainerView(): MobileVylUiContainerView {
    if (this.__destroyed) return createGoneContainer();
    return this.m_containerView ?? (mobilevyl.s_viewGroupVirtualContainerView as MobileVylUiVirtualView);
  }

  /**
   * Shows a group over this one, in the same container unless another is given. After this one has left, as with a late
   * answer, the caller gets a group that never loads.
   */
  PresentViewGroup<T extends MobileVylUiViewGroup>(
    viewGroupClass: ViewGroupClass<T>,
    container?: MobileVylUiContainerView | null,
    loadParameters?: unknown,
  ): T {
    this.UnloadPresentedViewGroup();
    const group = new viewGroupClass();
    if (this._HasLeft()) {
      group.m_containerView = createGoneContainer();
      // The caller goes on with it now.
      group._CallLater(() => group._Discard());
      return group;
    }
    group.m_containerView = container ?? this.m_containerView;
    group.m_presentingViewGroup = this;
    this.m_presentedViewGroup = group;
    group._Load(false, null, loadParameters);
    return group;
  }
  UnloadPresentedViewGroup(): void {
    this.m_presentedViewGroup?.Unload();
  }
  GetPresentedViewGroup(): MobileVylUiViewGroup | null {
    return this.m_presentedViewGroup;
  }
  GetPresentingViewGroup(): MobileVylUiViewGroup | null {
    return this.m_presentingViewGroup;
  }

  // Life: see the top of the file.

  private _HasLeft(): boolean {
    return this.m_stage === "leaving" || this.m_stage === "gone";
  }

  _Load(
    clearContainer: boolean,
    container?: MobileVylUiContainerView | null,
    loadParameters?: unknown,
  ): this {
    QvAssert(
      this.GetName(),
      "MobileVylUiViewGroup implementations should implement the abstract GetName() method",
    );
    this.m_stage = "loaded";
    this.m_containerView ??= container ?? MobileVylUiViewGroup.GetDefaultContainerView();
    if (clearContainer) this.#ClearContainer();
    for (const view of [...this.m_views]) {
      this._UpdateVirtualDependencies(view);
      for (const theme of this.m_themes) view.AddTheme(theme);
      this.m_containerView?.AddView(view);
    }
    const steps = [
      ...this.m_groups.map((group) => () => group._Load(false, this.m_containerView)),
      () => this.OnLoad(loadParameters),
      () => this._DeactivatePresenter(),
      () => {
        mobilevyl.s_activeViewGroup = findActiveGroup(this);
        this.OnActivate();
      },
      () => this._Announce("VGL"),
    ];
    for (const step of steps) {
      // The hook of the step before may have loaded a successor, which has unloaded this group.
      if (this._HasLeft()) break;
      step();
    }
    return this;
  }
  /** Emptied, the root container would take all frontstages and the menu with it. */
  #ClearContainer(): void {
    const screens = mobilevyl.ui.configurableui.ConfigurableUiManager.GetManager();
    if (!screens._Fills(this.m_containerView)) {
      this.m_containerView?.RemoveAllViews();
      return;
    }
    this.m_ownContainer = screens._CoverFrontstage();
    this.m_containerView = this.m_ownContainer;
  }
  private _DeactivatePresenter(): void {
    const presenter = this.m_presentingViewGroup;
    if (!presenter) return;
    presenter.OnDeactivate();
    if (mobilevyl.s_activeViewGroup === presenter) mobilevyl.s_activeViewGroup = null;
  }
  /** Groups inside others come and go unannounced. */
  private _Announce(message: "VGL" | "VGU"): void {
    if (!this.m_group) mobilevyl.s_viewGroupMessageHandler.BroadcastMessage(message, [this]);
  }

  /** A hook that fails is logged, and the group leaves all the same. */
  Unload(): void {
    if (this._HasLeft()) return;
    this.UnloadPresentedViewGroup();
    // That has activated this group again, and its hook may have gone on to another screen.
    if (this._HasLeft()) return;
    this.m_stage = "leaving";
    // Or the hook has presented another group.
    this.UnloadPresentedViewGroup();
    attempt('a listener of "VGU"', () => this._Announce("VGU"));
    attempt("a view group's OnDeactivate", () => this.OnDeactivate());
    if (mobilevyl.s_activeViewGroup === this) mobilevyl.s_activeViewGroup = null;
    attempt("a view group's OnUnload", () => this.OnUnload());
    for (const group of [...this.m_groups]) group.Unload();
    for (const view of [...this.m_views]) attempt("removing a view", () => view._RemoveFromParent());
    const presenter = this.m_presentingViewGroup;
    const ownContainer = this.m_ownContainer;
    this._OnDestroy();
    ownContainer?._RemoveFromParent();
    if (mobilevyl.s_loadedViewGroup === this) mobilevyl.s_loadedViewGroup = null;
    if (presenter) this._GiveWayTo(presenter);
  }
  private _GiveWayTo(presenter: MobileVylUiViewGroup): void {
    if (!presenter._HasLeft()) {
      mobilevyl.s_activeViewGroup = findActiveGroup(presenter);
      attempt("a view group's OnActivate", () => presenter.OnActivate());
    }
    // Unless the hook has presented another one.
    if (presenter.m_presentedViewGroup === this) presenter.m_presentedViewGroup = null;
  }
  /** The end of a group that never loaded. */
  private _Discard(): void {
    for (const group of this.m_groups) group._Discard();
    for (const view of this.m_views) {
      view._RemoveFromParent();
      view._OnDestroy();
    }
    this._OnDestroy();
  }

  _OnDestroy(): void {
    attempt("a view group's OnDestroy", () => this.OnDestroy());
    this._StopListening();
    this.m_containerView = null;
    this.m_ownContainer = null;
    this.m_group = null;
    this.m_presentedViewGroup = null;
    this.m_presentingViewGroup = null;
    this.m_views = [];
    this.m_groups = [];
    this.m_messageListeners = [];
    this.m_messageListenerEvents = [];
    this.m_themes = [];
    this.m_stage = "gone";
    this.__destroyed = true;
  }

  // Themes of all the group's views.

  AddThemeForViews(theme: MobileVylUiTheme): void {
    if (this.m_themes.includes(theme)) return;
    this.m_themes.push(theme);
    for (const view of [...this.m_views]) view.AddTheme(theme);
  }
  RemoveTheme(theme: MobileVylUiTheme): void {
    if (!this.m_themes.includes(theme)) return;
    for (const view of this.m_views) view.RemoveTheme(theme);
    mobilevyl.s_themeManager?.ApplyThemesForRemoveThemes([theme]);
    this.m_themes.splice(this.m_themes.indexOf(theme), 1);
  }
  ClearThemes(): void {
    for (const theme of [...this.m_themes]) this.RemoveTheme(theme);
  }

  // Visibility.

  Hide(): void {
    this.m_visible = false;
    for (const view of this.#ViewsToShow()) view.Hide();
  }
  Show(): void {
    this.m_visible = true;
    for (const view of this.#ViewsToShow()) view.Show();
  }
  /** The container as a whole when it holds as many views as the group. */
  #ViewsToShow(): readonly MobileVylUiView[] {
    const container = this.m_containerView;
    return container?.GetViews().length === this.m_views.length ? [container] : [...this.m_views];
  }
  IsVisible(): boolean {
    return this.m_visible;
  }
  ToggleVisibility(): void {
    if (this.m_visible) this.Hide();
    else this.Show();
  }
}
