/**
 * The first link of the base view's chain: its data, and how it comes into being together with its native view. Every
 * change of the native view is one call through the table `PlatformViewProxy`.
 *
 * A view's life, in order:
 * - made: `_SetDefaults`, the native view, its themes, then the own lines of its class's constructor.
 * - added: the container's themes, `OnSetParent`, the native view is attached, the container's `OnAddView`. A view may be
 *   filled before that.
 * - laid out: `OnLayoutChanged`, with each of the host's reports, when they were asked for with `RequestLayoutChangedCallback`.
 * - gone: it stops listening, its themes end, `OnDestroy`, then the same for its children; last, the native view leaves. A
 *   view that was taken out of its parent never comes back.
 */
import { Borders, Corners } from "../bridge/enums.ts";
import { ListeningCarrier } from "../bridge/ListeningCarrier.ts";
import { MobileVylUiPlatformInterface } from "../bridge/MobileVylUiPlatformInterface.ts";
import type { MobileVylUiViewContext } from "../bridge/MobileVylUiViewContext.ts";
import { mobilevyl } from "../bridge/nameSpace.ts";
import { release } from "../bridge/release.ts";
import type { MobileVylUiTheme } from "../themes/MobileVylUiTheme.ts";
import type { MobileVylUiGradient } from "./MobileVylUiGradient.ts";
import type { MobileVylUiView } from "./MobileVylUiView.ts";
import type { MobileVylUiViewGroup } from "./MobileVylUiViewGroup.ts";
import { PlatformViewProxy, proxyClassName, viewFunctions } from "./PlatformViewProxy.ts";

/** View types that the framework itself tests. The others only tell classes apart. */
export const viewTypes = { none: -1, container: 3, virtual: 9 } as const;

export const longPressMessage = -13;

export class ViewBase extends ListeningCarrier {
  /** The type that a view of the class has when none is given. */
  static readonly ViewType: number = 0;
  /** The host class that makes the native view. */
  static readonly PlatformViewClass: string = "com.quorvel.android.vyl.PortableUiView";
  /** The host class whose methods the view class declares. */
  static readonly PlatformViewProxyClass: string = proxyClassName;
  static readonly PlatformViewProxy = PlatformViewProxy;

  // This class is the first link of the chain, so its fields may have their values here: nothing has been set before.
  // Derived classes set theirs in `_SetDefaults`.
  m_id = mobilevyl.uid();
  /** True for views only, among all that has an id. */
  readonly m_isView = true;
  readonly m_madeAt = Date.now();
  override __destroyed = false;
  m_platformTargetType: number = viewTypes.none;
  m_platformViewClass = "";
  m_platformTarget: HostHandle | null = null;
  /** What the host calls run on. */
  m_viewProxy: HostHandle | null = null;
  m_viewContext: MobileVylUiViewContext | null = null;
  /** The host's name of a container that it registered. */
  m_platformIdentifier: unknown = null;
  m_platformTargetId = "-1";
  /** The native view is none of the view's own, or attached by somebody else. */
  m_suppressPlatformTargetLayoutUpdates = false;
  /** 0 marks a container that is its own content in a host component. */
  m_type = -1;

  m_parent: MobileVylUiView | null = null;
  m_views: MobileVylUiView[] = [];
  m_viewGroup: MobileVylUiViewGroup | null = null;
  /** The nearest ancestor with a native view, once it was looked for. */
  m_physicalParent: MobileVylUiView | null = null;
  /** Its place among the parent's children, where that was given. */
  m_index: number | null = null;
  m_themes: MobileVylUiTheme[] = [];
  m_visible = true;

  m_isSetFlags = 0;
  m_layoutFlags = 0;
  m_behaviorFlags = 0;
  m_activeHandle = -1;
  m_leftInset = 0;
  m_rightInset = 0;
  m_topInset = 0;
  m_bottomInset = 0;
  m_leftOffset = 0;
  m_topOffset = 0;
  m_leftPosition = 0;
  m_topPosition = 0;
  m_width = 0;
  m_height = 0;
  m_fixedLeftPosition: number | null = null;
  m_fixedTopPosition: number | null = null;
  /** What listeners to "ELC" have heard last. Empty when they are to hear the next report in any case. */
  m_toldFrame = "";
  m_xTranslation = 0;
  m_yTranslation = 0;
  /** Added to the top position that a flow grid gives the view. */
  m_layoutVerticalAdjustment = 0;

  m_backgroundColor = 0;
  /** In place of the colour. */
  m_backgroundGradient: MobileVylUiGradient | null = null;
  m_opacity = 1;
  m_cornerRadius = 0;
  m_cornerRadiusMask: Corners = Corners.None;
  m_borderWidth = 0;
  m_borderWidthMask: Borders = Borders.None;
  m_borderColor = 0;

  m_pointerDown = false;
  m_lastPointerDownId = -1;
  m_lastPointerDownWasTouch = false;
  m_pointerMovedOutOfBounds = false;
  m_pointerDownXPosition = 0;
  m_pointerDownYPosition = 0;
  m_pointerDownViewXPosition = 0;
  m_pointerDownViewYPosition = 0;
  m_pointerDownXInset = 0;
  m_pointerDownYInset = 0;
  m_pointerDownBackgroundColor = 0;
  /** The background to come back when the press ends. */
  m_inactiveBackgroundColor: number | null = null;
  m_inactiveBackgroundGradient: MobileVylUiGradient | null = null;
  /** What a drag has put in the place of `OnPointerMove`. */
  m_dragHook: (() => boolean) | null = null;

  /**
   * Left-out arguments take the class's defaults. A view type of null makes an inert object, -1 a view without a native
   * view. `platformTarget` is a view whose native view the new one takes over.
   */
  constructor(
    viewType?: number | null,
    platformTarget?: MobileVylUiView | null,
    platformViewClass?: string,
    viewContext?: MobileVylUiViewContext | null,
  ) {
    super();
    this._SetDefaults();
    if (viewType === null) return;
    const type = viewType ?? new.target.ViewType;
    const hasNativeView = type !== viewTypes.none;
    mobilevyl.s_views.set(this.m_id, this);
    this.m_platformTargetType = type;
    this.m_suppressPlatformTargetLayoutUpdates = !hasNativeView;
    this.m_viewContext = viewContext ?? (hasNativeView ? allocatingContext() : null);
    this.m_platformViewClass = platformViewClass ?? new.target.PlatformViewClass;
    if (hasNativeView) this._CreatePlatformTarget(platformTarget ?? null);
    this._ApplyThemesForCreate();
  }

  /**
   * Runs before anything else. Derived classes set the defaults of their own fields here, after those of their base: their
   * own lines run too late, when the view has its native view and its themes.
   */
  _SetDefaults(): void {}

  /** This object as the class at the end of the chain, which all views are. */
  protected get _Self(): MobileVylUiView {
    return this as unknown as MobileVylUiView;
  }

  /** Has the host make the native view, or takes over another view's. */
  _CreatePlatformTarget(existing: MobileVylUiView | null): void {
    if (existing) {
      this.m_viewProxy = existing.m_viewProxy;
      this.m_platformTarget = existing.m_platformTarget;
      return;
    }
    const context = mobilevyl.s_context;
    // The host learns here under which id it speaks to the view that it makes next.
    viewFunctions.s_setViewProxyTmpValuesFunction.Call(context?.GetPlatformTarget(), this.m_id);
    const nativeView = MobileVylUiPlatformInterface.GetAndroidInterface()
      .GetClass(this.m_platformViewClass)
      .GetStaticFunction(
        "createPortableUiView",
        "android.content.Context",
        "com.quorvel.android.vyl.IPortableUiView",
      )
      .Call(context?.GetAndroidActivity());
    this.m_viewProxy = viewFunctions.s_getPortableUiViewProxyFunction.Call(nativeView);
    this.m_platformTarget = PlatformViewProxy.OnCreate(this) ?? null;
    release(nativeView);
  }

  /** The view's class is its final one here, though that class's own lines have yet to run. */
  _ApplyThemesForCreate(): void {}

  GetId(): number {
    return this.m_id;
  }
  GetPlatformTarget(): HostHandle | null {
    return this.m_platformTarget;
  }
  GetNativeView(): HostHandle | null {
    return this.m_platformTarget;
  }
  GetPlatformViewProxy(): HostHandle | null {
    return this.m_viewProxy;
  }
  GetPlatformViewClass(): string {
    return this.m_platformViewClass;
  }
  /** What is put into a view before that comes to its screen belongs to the screen all the same. */
  GetViewContext(): MobileVylUiViewContext | null {
    return this.m_parent ? this.m_parent.GetViewContext() : this.m_viewContext;
  }

  /** A name for the native view, for the host and its tests. */
  SetPlatformTargetId(id: string): void {
    if (!this.m_platformTarget) return;
    this.m_platformTargetId = id;
    PlatformViewProxy.SetId(this, id);
  }
  GetPlatformTargetId(): string {
    return this.m_platformTargetId;
  }

  IsAndroidPlatform(): boolean {
    return mobilevyl.s_context?.IsAndroidPlatform() ?? true;
  }
  IsIosPlatform(): boolean {
    return mobilevyl.s_context?.IsIosPlatform() ?? false;
  }
  IsWpfPlatform(): boolean {
    return mobilevyl.s_context?.IsWpfPlatform() ?? false;
  }

  _GetType(): number {
    return this.m_type;
  }
  _SetType(type: number): void {
    this.m_type = type;
  }

  /** The host's messages to this view. What is answered goes back to the host. */
  _OnPlatformTargetMessage(type: number, _id: unknown, _content: unknown, _group: unknown): unknown {
    return type === longPressMessage ? this._OnLongPressGesture() : undefined;
  }

  /** 1 when the long press was taken. */
  _OnLongPressGesture(): 1 | undefined {
    return undefined;
  }
}

function allocatingContext(): MobileVylUiViewContext | null {
  return mobilevyl.s_tmpViewContext ?? mobilevyl.s_context?.GetDefaultViewContext() ?? null;
}
