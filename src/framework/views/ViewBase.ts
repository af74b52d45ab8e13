/**
 * The first link of the base view's chain: its data, and how it comes into being together with its native view. Every
 * change of the native view is one call through the table `PlatformViewProxy`.
 */
import { MessageCarrier } from "../bridge/MessageCarrier.ts";
import { MobileVylUiPlatformInterface } from "../bridge/MobileVylUiPlatformInterface.ts";
import type { MobileVylUiViewContext } from "../bridge/MobileVylUiViewContext.ts";
import { mobilevyl } from "../bridge/nameSpace.ts";
import type { MobileVylUiTheme } from "../themes/MobileVylUiTheme.ts";
import type { MobileVylUiView } from "./MobileVylUiView.ts";
import type { MobileVylUiViewGroup } from "./MobileVylUiViewGroup.ts";
import { PlatformViewProxy, proxyClassName, viewFunctions } from "./PlatformViewProxy.ts";

/** View types that the framework itself tests. The others only tell classes apart. */
export const viewTypes = { none: -1, container: 3, virtual: 9 } as const;

const longPressMessage = -13;

export class ViewBase extends MessageCarrier {
  /** The type that a view of the class has when none is given. */
  static readonly ViewType: number = 0;
  /** The host class that makes the native view. */
  static readonly PlatformViewClass: string = "com.quorvel.android.vyl.PortableUiView";
  /** The host class whose methods the view class declares. */
  static readonly PlatformViewProxyClass: string = proxyClassName;
  static readonly PlatformViewProxy = PlatformViewProxy;

  // Declared without values: the base constructor runs before a derived class's own lines, so that a value in a
  // declaration would wipe what was set meanwhile. `_SetDefaults` sets them first of all.
  declare m_id: number;
  /** The host's name of a container that it registered. */
  declare m_platformIdentifier: unknown;
  declare m_leftInset: number;
  declare m_rightInset: number;
  declare m_topInset: number;
  declare m_bottomInset: number;
  declare m_leftOffset: number;
  declare m_topOffset: number;
  declare m_layoutFlags: number;
  declare m_behaviorFlags: number;
  declare m_isSetFlags: number;
  declare m_leftPosition: number;
  declare m_topPosition: number;
  declare m_width: number;
  declare m_height: number;
  declare m_xTranslation: number;
  declare m_yTranslation: number;
  declare m_views: MobileVylUiView[];
  declare m_parent: MobileVylUiView | null;
  declare m_viewGroup: MobileVylUiViewGroup | null;
  /** The nearest ancestor with a native view, once it was looked for. */
  declare m_physicalParent: MobileVylUiView | null;
  declare m_platformTarget: HostHandle | null;
  declare m_backgroundColor: number;
  /** The background to come back when the press ends. */
  declare m_inactiveBackgroundColor: number | null;
  declare m_pointerDownBackgroundColor: number;
  declare m_pointerDown: boolean;
  declare m_pointerDownXPosition: number;
  declare m_pointerDownYPosition: number;
  declare m_pointerDownViewXPosition: number;
  declare m_pointerDownViewYPosition: number;
  declare m_pointerDownXInset: number;
  declare m_pointerDownYInset: number;
  declare m_activeHandle: number;
  declare m_visible: boolean;
  declare m_opacity: number;
  declare m_cornerRadius: number;
  declare m_cornerRadiusMask: number;
  declare m_borderWidth: number;
  declare m_borderWidthMask: number;
  declare m_borderColor: number;
  declare m_themes: MobileVylUiTheme[];
  declare m_lastPointerDownId: number;
  /** Its place among the parent's children, where that was given. */
  declare m_index: number | null;
  /** 0 marks a container that is its own content in a host component. */
  declare m_type: number;
  declare m_layoutVerticalAdjustment: number;
  declare m_viewProxy: HostHandle | null;
  declare m_pointerMovedOutOfBounds: boolean;
  declare m_lastPointerDownWasTouch: boolean;
  declare m_isView: true;
  declare m_platformTargetId: string;
  declare m_platformTargetType: number;
  /** The view has no native view that it would attach or detach itself. */
  declare m_suppressPlatformTargetLayoutUpdates: boolean;
  declare m_viewContext: MobileVylUiViewContext | null;
  declare m_platformViewClass: string;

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

  /** Runs before anything else. Derived classes set the defaults of their own fields here, after these. */
  _SetDefaults(): void {
    this.m_id = mobilevyl.uid();
    this.m_platformIdentifier = null;
    this.m_leftInset = 0;
    this.m_rightInset = 0;
    this.m_topInset = 0;
    this.m_bottomInset = 0;
    this.m_leftOffset = 0;
    this.m_topOffset = 0;
    this.m_layoutFlags = 0;
    this.m_behaviorFlags = 0;
    this.m_isSetFlags = 0;
    this.m_leftPosition = 0;
    this.m_topPosition = 0;
    this.m_width = 0;
    this.m_height = 0;
    this.m_xTranslation = 0;
    this.m_yTranslation = 0;
    this.m_views = [];
    this.m_parent = null;
    this.m_viewGroup = null;
    this.m_physicalParent = null;
    this.m_platformTarget = null;
    this.m_backgroundColor = 0;
    this.m_inactiveBackgroundColor = null;
    this.m_pointerDownBackgroundColor = 0;
    this.m_pointerDown = false;
    this.m_pointerDownXPosition = 0;
    this.m_pointerDownYPosition = 0;
    this.m_pointerDownViewXPosition = 0;
    this.m_pointerDownViewYPosition = 0;
    this.m_pointerDownXInset = 0;
    this.m_pointerDownYInset = 0;
    this.m_activeHandle = -1;
    this.m_visible = true;
    this.m_opacity = 1;
    this.m_cornerRadius = 0;
    this.m_cornerRadiusMask = 0;
    this.m_borderWidth = 0;
    this.m_borderWidthMask = 0;
    this.m_borderColor = 0;
    this.m_themes = [];
    this.m_lastPointerDownId = -1;
    this.m_index = null;
    this.m_type = -1;
    this.m_layoutVerticalAdjustment = 0;
    this.__destroyed = false;
    this.m_viewProxy = null;
    this.m_pointerMovedOutOfBounds = false;
    this.m_lastPointerDownWasTouch = false;
    this.m_isView = true;
    this.m_platformTargetId = "-1";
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
    viewFunctions.setTmpValues.Call(context?.GetPlatformTarget(), this.m_id);
    const nativeView = MobileVylUiPlatformInterface.GetAndroidInterface()
      .GetClass(this.m_platformViewClass)
      .GetStaticFunction(
        "createPortableUiView",
        "android.content.Context",
        "com.quorvel.android.vyl.IPortableUiView",
      )
      .Call(context?.GetAndroidActivity());
    this.m_viewProxy = viewFunctions.getPortableUiViewProxy.Call(nativeView);
    this.m_platformTarget = PlatformViewProxy.OnCreate(this);
    releaseNativeObjectWrapper(nativeView);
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
  GetViewContext(): MobileVylUiViewContext | null {
    return this.m_viewContext;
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
