/**
 * A viewport on a frontstage. The viewport lies beside the control, behind all that the frontstage shows; the control itself is
 * an empty view, and hands on what screens ask of the picture.
 */
import type { OrientationMode } from "../bridge/enums.ts";
import { ConfigurableUiControl } from "../screens/ConfigurableUiControl.ts";
import type { IConfigurableCreateInfo } from "../screens/IConfigurable.ts";
import type { MobileVylUiContainerView } from "../views/MobileVylUiContainerView.ts";
import { MobileVylUiVylView, type ViewportCallback, type ViewportOptions } from "./MobileVylUiVylView.ts";
import type { VirtualMouseControl } from "./virtualMouse/VirtualMouseControl.ts";

/** Each part from 0 to 255. */
export interface ColorDefinition {
  Red: number;
  Green: number;
  Blue: number;
  /**
   * 255 is opaque, as in the default black below.
   */
  Alpha: number;
}

export interface ViewportControlOptions {
  /**
   * Left out, it counts as 0.
   */
  viewIndex?: number;
  backgroundColor?: ColorDefinition;
}

const black: ColorDefinition = { Red: 0, Green: 0, Blue: 0, Alpha: 255 };

/**
 * The default steps in for undefined only, so callers may pass on a colour that was left out; null
 * would fail at color.Red. The parts end up in one number with red highest: 1, 2, 3 and 255 read
 * back as 0x010203ff.
 */
export function setViewportBackground(viewport: MobileVylUiVylView, color: ColorDefinition = black): void {
  viewport.SetBackgroundColor(color.Red, color.Green, color.Blue, color.Alpha);
}

export class VylViewportControl extends ConfigurableUiControl {
  declare readonly m_vp: MobileVylUiVylView;
  declare readonly m_container: MobileVylUiContainerView;
  declare readonly m_defaultBackgroundColor: ColorDefinition | undefined;

  /**
   * Calls the overridable _GetViewportControlContainer and _CreateViewportControl. In a subclass
   * they run before its own field initializers and the rest of its constructor, so an override can
   * rely on the default colour and m_container, which are set by then, but not on m_vp.
   */
  constructor(
    createInfo: IConfigurableCreateInfo,
    containerView: MobileVylUiContainerView,
    options?: ViewportControlOptions | null,
  ) {
    super(createInfo, containerView, options);
    this.m_defaultBackgroundColor = options?.backgroundColor;
    this.m_container = containerView;
    const container = this._GetViewportControlContainer();
    const viewport = this._CreateViewportControl(options?.viewIndex ?? 0);
    this.m_vp = viewport;
    viewport.LeftTopCorner().Align(container.LeftTopCorner());
    viewport.RightBottomCorner().Align(container.RightBottomCorner());
    setViewportBackground(viewport, this.m_defaultBackgroundColor);
    // An override of _CreateViewportControl may hand over a viewport that is in the container
    // already, which must not be added twice.
    if (viewport.GetParent() !== container) container.AddView(viewport);
    // Comes after the adding, since the order is one among the container's views.
    viewport.SendToBack();
    // The viewport is the container's child and not this control's, so the control's end has to
    // take it out explicitly.
    this._UntilEnd(() => this._LetGoOfViewport());
  }

  private _LetGoOfViewport(): void {
    // An override that returns false leaves the viewport where it is, and then
    // _OnViewportDestroyed isn't called either.
    if (!this._ShouldRemoveFromContainer()) return;
    // The container is asked for again, so an override must still name the one that the viewport
    // went into.
    this._GetViewportControlContainer().RemoveView(this.m_vp);
    this._OnViewportDestroyed();
  }

  // Where the viewport comes from, and when it goes.

  _CreateViewportControl(viewIndex: number): MobileVylUiVylView {
    return new MobileVylUiVylView(viewIndex);
  }
  _GetViewportControlContainer(): MobileVylUiContainerView {
    return this.m_container;
  }
  /**
   * Asked when the control ends, not when it is made, so the answer may depend on what has
   * happened since.
   */
  _ShouldRemoveFromContainer(): boolean {
    return true;
  }
  /**
   * Runs after the removal, with m_vp still set.
   */
  _OnViewportDestroyed(): void {}

  /** The model stays to be seen. */
  override DoesMinimize(): boolean {
    return false;
  }

  // The viewport's own operations.

  GetVirtualMouse(): VirtualMouseControl | null {
    // Null has to be expected, as the pointer is only made once its texts have loaded.
    return this.m_vp.GetVirtualMouse();
  }
  OpenView(viewId?: number | string | null): void {
    this.m_vp.Open(viewId);
  }
  CloseView(): void {
    this.m_vp.Close();
  }
  IsOpen(): boolean {
    return this.m_vp.IsOpen();
  }
  /**
   * Both callbacks go on as they are; nothing here waits for the answer.
   */
  RequestLevelDisplayList(
    options?: ViewportOptions,
    successCallback?: ViewportCallback,
    errorCallback?: ViewportCallback,
  ): void {
    this.m_vp.RequestLevelDisplayList(options, successCallback, errorCallback);
  }
  RequestDisplayedModelList(
    options?: ViewportOptions,
    successCallback?: ViewportCallback,
    errorCallback?: ViewportCallback,
  ): void {
    this.m_vp.RequestDisplayedModelList(options, successCallback, errorCallback);
  }
  SetCenter(options?: ViewportOptions): void {
    this.m_vp.SetCenter(options);
  }
  Zoom(options?: ViewportOptions): void {
    this.m_vp.Zoom(options);
  }
  ZoomAbout(options?: ViewportOptions): void {
    this.m_vp.ZoomAbout(options);
  }
  ZoomToElement(options?: ViewportOptions): void {
    this.m_vp.ZoomToElement(options);
  }
  ZoomToSelectionSet(options?: ViewportOptions): void {
    this.m_vp.ZoomToSelectionSet(options);
  }
  SetModelDisplay(options?: ViewportOptions): void {
    this.m_vp.SetModelDisplay(options);
  }
  SetLevelDisplay(options?: ViewportOptions): void {
    this.m_vp.SetLevelDisplay(options);
  }
  SetLevelTransparency(options?: ViewportOptions): void {
    this.m_vp.SetLevelTransparency(options);
  }
  SetDisplayStyle(options?: ViewportOptions): void {
    this.m_vp.SetDisplayStyle(options);
  }
  Fit(options?: ViewportOptions): void {
    this.m_vp.Fit(options);
  }
  ApplyStandardViewRotation(options?: ViewportOptions): void {
    this.m_vp.ApplyStandardViewRotation(options);
  }
  AlignWithGyroscope(persist: boolean, mode: OrientationMode, resetOrientation: boolean): void {
    this.m_vp.AlignWithGyroscope(persist, mode, resetOrientation);
  }
  CancelAlignWithGyroscope(): void {
    this.m_vp.CancelAlignWithGyroscope();
  }
}
