/** @deprecated The host's own text or image button. Use `MobileVylUiButton`. */
import { QvAssert } from "../bridge/globals.ts";
import type { MobileVylUiJavaClassFunctionWrapper } from "../bridge/MobileVylUiJavaClassFunctionWrapper.ts";
import type { MobileVylUiViewContext } from "../bridge/MobileVylUiViewContext.ts";
import type { ThemeListName } from "../bridge/nameSpace.ts";
import { native } from "../bridge/nativeFunctions.ts";
import type { MobileVylUiView } from "../views/MobileVylUiView.ts";
import { showLocalizedText } from "./localizedText.ts";
import { MobileVylUiControl } from "./MobileVylUiControl.ts";
import { MobileVylUiTextView } from "./MobileVylUiTextView.ts";

const hostPackage = "com.quorvel.android.vyl.";

/**
 * Keeps its own record of being enabled and selected and passes each change on to the native
 * button. Text and image buttons are the same class, told apart by the view type given at
 * construction: only the text type gets a title view, and only the image type takes icon images.
 */
export class MobileVylUiButtonControl extends MobileVylUiControl {
  static override readonly ViewType: number = 11;
  static readonly ImageButtonViewType: number = 19;
  static override readonly PlatformViewClass: string = `${hostPackage}PortableUiButtonView`;
  static override readonly PlatformViewProxyClass: string =
    `${hostPackage}PortableUiButtonView$PortableUiButtonViewProxy`;
  static readonly ImageButtonPlatformViewClass = `${hostPackage}PortableUiImageButtonView`;
  static readonly ImageButtonPlatformViewProxyClass =
    `${hostPackage}PortableUiImageButtonView$PortableUiImageButtonViewProxy`;
  static override readonly ThemeListName: ThemeListName = "s_buttonControlThemes";

  /**
   * IsEnabled() answers from this field without asking the host, so a change made on the native
   * view directly wouldn't show here.
   */
  declare m_enabled: boolean;
  declare m_selected: boolean;
  /** Other platforms put the button together from further views. */
  declare m_containerView: MobileVylUiView | null;
  declare m_backgroundView: MobileVylUiView | null;
  /** The title of a text button, on the button's own native view. */
  declare m_contentView: MobileVylUiTextView | null;
  declare m_tooltip: string | null;

  /**
   * Everything but the image type gets the text button's class, including the 0 that the
   * constructor passes for a null view type.
   */
  static ComputePlatformViewClass(viewType: number): string {
    return viewType === MobileVylUiButtonControl.ImageButtonViewType
      ? MobileVylUiButtonControl.ImageButtonPlatformViewClass
      : MobileVylUiButtonControl.PlatformViewClass;
  }

  /**
   * Leaving the view type out makes a text button. An explicit null isn't replaced by the default:
   * it gets the text button's class but no title view.
   */
  constructor(
    viewType: number | null = MobileVylUiButtonControl.ViewType,
    platformTarget?: MobileVylUiView | null,
    platformViewClass = MobileVylUiButtonControl.ComputePlatformViewClass(viewType ?? 0),
    viewContext?: MobileVylUiViewContext | null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
    QvAssert(false, "MobileVylUiButtonControl is deprecated. Use MobileVylUiButton.");
    if (viewType !== MobileVylUiButtonControl.ViewType) return;
    // The button is handed over as the platform target, so the text view writes to the button's
    // native view instead of creating another.
    this.m_contentView = new MobileVylUiTextView(MobileVylUiTextView.ViewType, this);
    // Set by hand, because the title is never added with AddView.
    this.m_contentView.m_parent = this;
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_enabled = true;
    this.m_selected = false;
    this.m_containerView = null;
    this.m_contentView = null;
    this.m_backgroundView = null;
    this.m_tooltip = null;
  }

  /**
   * The order is field, hook, host call, here and in the three methods below. A hook thus sees the
   * new state while the native button still has the old one.
   */
  Enable(): void {
    this.m_enabled = true;
    this.OnEnable();
    this._CallButton(native.s_android_view_View_setEnabled, true);
  }
  Disable(): void {
    this.m_enabled = false;
    this.OnDisable();
    this._CallButton(native.s_android_view_View_setEnabled, false);
  }
  IsEnabled(): boolean {
    return this.m_enabled;
  }
  Select(): void {
    this.m_selected = true;
    this.OnSelect();
    this._CallButton(native.s_android_view_View_setSelected, true);
  }
  Deselect(): void {
    this.m_selected = false;
    this.OnDeselect();
    this._CallButton(native.s_android_view_View_setSelected, false);
  }
  IsSelected(): boolean {
    return this.m_selected;
  }
  /** Nothing when the native button is gone. */
  private _CallButton(call: MobileVylUiJavaClassFunctionWrapper, ...values: unknown[]): void {
    // After destruction the fields and hooks still work, but nothing reaches the host.
    if (this.m_platformTarget) call.Call(this.m_platformTarget, ...values);
  }
  /**
   * Empty on purpose to be overridden or assigned; the state methods call them without a check, so
   * they must stay functions.
   */
  OnEnable(): void {}
  OnDisable(): void {}
  OnSelect(): void {}
  OnDeselect(): void {}

  /**
   * Does nothing on an image button, which has no title view; GetTitle() gives undefined there.
   */
  SetTitle(title: string): void {
    this.m_contentView?.SetText(title);
  }
  GetTitle(): string | undefined {
    return this.m_contentView?.GetText();
  }
  GetTextView(): MobileVylUiTextView | null {
    return this.m_contentView;
  }

  /** For image buttons. The host shows the image of the state that the button is in; left-out ones get none. */
  SetIconImages(...images: StateImages): void {
    if (this.m_platformTargetType !== MobileVylUiButtonControl.ImageButtonViewType) return;
    this._SetStateImages(
      native.s_com_quorvel_android_vyl_ScriptUi_setImageViewStateListImageDrawable,
      images,
    );
  }
  SetBackgroundImages(...images: StateImages): void {
    // Unlike the icon images, backgrounds are passed on for either type of button.
    this._SetStateImages(
      native.s_com_quorvel_android_vyl_ScriptUi_setViewStateListBackgroundDrawable,
      images,
    );
  }
  private _SetStateImages(call: MobileVylUiJavaClassFunctionWrapper, images: StateImages): void {
    // The position decides the state. "a.png", "", "c.png" reaches the host as "a.png", null,
    // "c.png", null, since empty and left-out names both become null.
    const [normal, highlighted, disabled, selected] = images;
    this._CallButton(call, normal || null, highlighted || null, disabled || null, selected || null);
  }

  // The host's button has listeners of its own.
  override RegisterPlatformTargetPressGestureListener(): void {
    this._CallButton(native.s_com_quorvel_android_vyl_ScriptUi_setViewOnClickListener);
  }
  override RegisterPlatformTargetLongPressGestureListener(): void {
    this._CallButton(native.s_com_quorvel_android_vyl_ScriptUi_setViewLongClickListener);
  }

  /** Kept for desktop hosts: this one shows none. */
  override SetTooltip(text?: string | null): void {
    this.m_tooltip = text?.trim() || null;
  }
  override SetLocalizedTooltip(tooltipId: string, nameSpace: string, callback?: (() => void) | null): void {
    showLocalizedText(this, (text) => this.SetTooltip(text), tooltipId, nameSpace, callback);
  }
  _SetImagePathsWpf(_pointerDown: boolean): void {}

  override _OnDestroy(): void {
    // A second call must stop here, before the parts and the base class are ended again.
    if (this.__destroyed) return;
    const title = this.m_contentView;
    // Both references are cleared before the title is destroyed below, or it would release the
    // button's handles a first time and the button a second.
    if (title) {
      // The native view is the button's, and released with it.
      title.m_platformTarget = null;
      title.m_viewProxy = null;
    }
    // The title isn't among the button's added children, so it is ended explicitly. Parts that
    // were never made are skipped.
    for (const part of [this.m_containerView, title, this.m_backgroundView]) part?._OnDestroy();
    this.m_containerView = null;
    this.m_contentView = null;
    this.m_backgroundView = null;
    // Last, so that the parts are gone before the button gives up its own native view.
    super._OnDestroy();
  }
}

/**
 * A tuple with optional places: to leave out one in the middle, pass undefined or an empty string,
 * so that the later ones keep their state.
 */
type StateImages = [normal?: string, highlighted?: string, disabled?: string, selected?: string];
