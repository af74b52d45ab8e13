/**
 * The base view's place in the tree: parents and children, how native views follow them, visibility, and the end of a view
 * with all that is in it.
 */
import { QvAssert } from "../bridge/globals.ts";
import { attempt, LOGE } from "../bridge/log.ts";
import { MobileVyl } from "../bridge/MobileVyl.ts";
import { mobilevyl } from "../bridge/nameSpace.ts";
import { release } from "../bridge/release.ts";
import type { MobileVylUiView } from "./MobileVylUiView.ts";
import type { MobileVylUiViewGroup } from "./MobileVylUiViewGroup.ts";
import { PlatformViewProxy } from "./PlatformViewProxy.ts";
import { viewTypes } from "./ViewBase.ts";
import { ViewThemes } from "./ViewThemes.ts";
import { isSet } from "./viewFlags.ts";

export class ViewTree extends ViewThemes {
  /** Whether the view was once added to a scroll view. */
  _IsInScrollView(): boolean {
    return (this.m_isSetFlags & isSet.inScrollView) !== 0;
  }

  // Hierarchy.

  GetParent(): MobileVylUiView | null {
    return this.m_parent;
  }

  _SetParent(parent: MobileVylUiView): void {
    this.m_parent = parent;
    parent._PushView(this._Self);
    this._OnSetParent();
    this.OnSetParent();
  }
  _OnSetParent(): void {
    this.m_viewContext = this.m_parent?.GetViewContext() ?? null;
    this._ApplyThemesForSetParent();
  }
  OnSetParent(): void {}

  _PushView(child: MobileVylUiView): void {
    this.m_views.push(child);
  }
  _SpliceView(child: MobileVylUiView): void {
    const index = this.m_views.indexOf(child);
    if (index >= 0) this.m_views.splice(index, 1);
  }
  _setViewGroup(group: MobileVylUiViewGroup | null): void {
    this.m_viewGroup = group;
  }

  /**
   * Nothing when the child has a parent already. An answer that comes after its screen has gone may still add views to it:
   * they go at once, and the caller gets them back all the same.
   */
  _AddView<T extends MobileVylUiView>(child: T): T | undefined {
    if (child.m_parent) {
      // Controls that have joined by themselves are added again: that is no mistake.
      QvAssert(
        child.m_parent === this._Self,
        `The ${child.constructor.name} is in a ${child.m_parent.constructor.name} already`,
      );
      return undefined;
    }
    if (this.__destroyed) {
      child._OnDestroy();
      return child;
    }
    this._ApplyThemesForAddView(child);
    child._SetParent(this._Self);
    child._AddViewPlatformTargetToParent();
    this._OnAddView(child);
    return child;
  }
  _OnAddView(_child: MobileVylUiView): void {}

  _RemoveFromParent(): void {
    // Only containers take views out again, and only they have children that could ask for it.
    const parent = this.m_parent as (MobileVylUiView & { RemoveView?(view: MobileVylUiView): void }) | null;
    parent?.RemoveView?.(this._Self);
  }

  /** Each view goes to the other's parent, as its last child. Layout rules are exchanged with them. */
  SwapParents(other: MobileVylUiView | null): void {
    if (!other || other === this._Self || other.m_parent === this.m_parent) return;
    const parent = this.m_parent as SwappingParent | null;
    const otherParent = other.m_parent as SwappingParent | null;
    if (!parent || !otherParent) {
      LOGE("Both views must have parents");
      return;
    }
    parent._RemoveViewForParentSwap(this._Self);
    otherParent._RemoveViewForParentSwap(other);
    for (const view of [this, other]) {
      view.m_parent = null;
      view.m_physicalParent = null;
    }
    PlatformViewProxy.SwapLayoutDependencies(this, other.GetPlatformViewProxy());
    parent.AddView(other);
    otherParent.AddView(this._Self);
    this._OnParentSwapped();
    other._OnParentSwapped();
  }
  _OnParentSwapped(): void {
    this.OnParentSwapped();
  }
  OnParentSwapped(): void {}

  /** The nearest ancestor with a native view, which holds this one's. */
  _GetPhysicalParent(): MobileVylUiView | null {
    if (!this.m_physicalParent) {
      let parent = this.m_parent;
      while (parent?.m_platformTargetType === viewTypes.virtual) parent = parent.m_parent;
      this.m_physicalParent = parent;
    }
    return this.m_physicalParent;
  }
  _AddViewPlatformTargetToParent(): void {
    if (this.m_suppressPlatformTargetLayoutUpdates) return;
    const parent = this._GetPhysicalParent()?.GetPlatformViewProxy();
    // The root container of a screen that isn't attached has no native view.
    if (parent) PlatformViewProxy.AddToParent(this, parent);
  }
  _RemoveViewPlatformTargetFromParent(): void {
    if (this.m_suppressPlatformTargetLayoutUpdates) return;
    const parent = this._GetPhysicalParent()?.GetPlatformViewProxy();
    if (parent) PlatformViewProxy.RemoveFromParent(this, parent);
  }
  AppendPlatformTarget(): void {
    this._AddViewPlatformTargetToParent();
  }
  RemovePlatformTarget(): void {
    this._RemoveViewPlatformTargetFromParent();
  }

  _GetIndex(): number | null {
    return this.m_index;
  }
  _SetIndex(index: number | null): void {
    this.m_index = index;
    this.m_parent?._OnSetChildIndex(this._Self);
  }
  _OnSetChildIndex(_child: MobileVylUiView): void {}

  // Visibility and order on the screen.

  Hide(): void {
    this.m_visible = false;
    if (this._GetEnclosingPlatformTarget()) PlatformViewProxy.Hide(this);
    this._OnHide();
    for (const child of [...this.m_views]) child._OnHide();
  }
  Show(): void {
    this.m_visible = true;
    if (this._GetEnclosingPlatformTarget()) PlatformViewProxy.Show(this);
    this._OnShow();
    for (const child of [...this.m_views]) child._OnShow();
  }
  _OnHide(): void {}
  _OnShow(): void {}
  /** The native view around the view's content. */
  _GetEnclosingPlatformTarget(): HostHandle | null {
    return this.m_platformTarget;
  }
  /** False as well when a parent is hidden. */
  IsVisible(): boolean {
    if (!this.m_visible) return false;
    return this.m_parent ? this.m_parent.IsVisible() : (this.m_viewContext?.IsVisible() ?? true);
  }
  ToggleVisibility(): void {
    if (this.m_visible) this.Hide();
    else this.Show();
  }
  BringToFront(): void {
    if (this._GetPhysicalParent()) PlatformViewProxy.BringToFront(this);
  }
  SendToBack(): void {
    if (this._GetPhysicalParent()) PlatformViewProxy.SendToBack(this);
  }

  // The end.

  /** Destroys the view and all that is in it, once. The caller takes it out of its parent's list. */
  _OnDestroy(): void {
    if (this.__destroyed) return;
    this.__destroyed = true;
    this._StopListening();
    PlatformViewProxy.OnDestroy(this);
    // Whoever ends many views goes on to the next one, whatever themes and screens do here.
    attempt("a theme's OnDestroyed", () => this._ApplyThemesForDestroy());
    attempt("a view's OnDestroy", () => this.OnDestroy());
    dropOwnHook(this, "OnDestroy");
    // Most views are ends of the tree, and thousands go together: nothing is made for what they don't have.
    if (this.m_views.length > 0) for (const child of [...this.m_views]) endView(child);
    if (this.m_platformTarget) {
      if (this._DetachesItself()) this._RemoveViewPlatformTargetFromParent();
      release(this.m_platformTarget);
      this.m_platformTarget = null;
    }
    if (this.m_views.length > 0) this.m_views = [];
    if (this.m_themes.length > 0) this.m_themes = [];
    if (this.m_messageListeners.length > 0) this.m_messageListeners = [];
    if (this.m_messageListenerEvents.length > 0) this.m_messageListenerEvents = [];
    this.m_parent = null;
    this.m_physicalParent = null;
    this.m_viewGroup = null;
    if (this.m_platformIdentifier !== null) mobilevyl.s_containerViews.delete(this.m_platformIdentifier);
    mobilevyl.s_views.delete(this.m_id);
    release(this.m_viewProxy);
    this.m_viewProxy = null;
    this.m_viewContext = null;
    dropOwnHook(this, "OnLayoutChanged");
  }
  /**
   * Runs before the children are destroyed. It is for screens, which may replace it: what a class of the framework's must let
   * go stands in its `_OnDestroy`.
   */
  OnDestroy(): void {}

  /**
   * In a tree that goes as a whole, only its root leaves the host's parent. The host's own containers stay where they are,
   * and what is in them leaves one by one.
   */
  private _DetachesItself(): boolean {
    const parent = this._GetPhysicalParent();
    if (!parent || this.m_platformIdentifier !== null) return false;
    return !parent.__destroyed || parent.m_platformIdentifier !== null;
  }

  /** Pictures are let go of, until `_RestoreResources`. */
  _ReleaseResources(): void {
    for (const child of [...this.m_views]) child._ReleaseResources();
  }
  _RestoreResources(): void {
    for (const child of [...this.m_views]) child._RestoreResources();
  }

  // Services.

  /** Nothing is animated on this platform: both callbacks run at once. */
  static PerformAnimations(_duration: number, animations: () => void, completion: () => void): void {
    animations();
    completion();
  }

  SetTooltip(_text: string): void {}

  /** Sets the text that the host has under the id, then calls back. Nothing happens when it has none. */
  SetLocalizedTooltip(tooltipId: string, nameSpace: string, callback?: (() => void) | null): void {
    MobileVyl.GetLocalizedStrings({ nameSpace, names: [tooltipId] }).Then((texts) => {
      const text = texts[tooltipId];
      if (!text || this.__destroyed) return;
      this.SetTooltip(text);
      callback?.();
    });
  }
}

/** Ends a view that its parent lets go of. What fails in it keeps neither the view itself nor those beside it. */
export function endView(view: ViewTree): void {
  attempt("the end of a view", () => view._OnDestroy());
  // Its class has failed before the base had its turn.
  if (!view.__destroyed) ViewTree.prototype._OnDestroy.call(view);
}

interface SwappingParent extends MobileVylUiView {
  _RemoveViewForParentSwap(view: MobileVylUiView): void;
  AddView(view: MobileVylUiView): unknown;
}

/** Hooks replaced on a single object may hold on to much. */
function dropOwnHook(view: object, name: string): void {
  if (Object.hasOwn(view, name)) delete (view as Record<string, unknown>)[name];
}
