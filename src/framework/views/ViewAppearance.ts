/** How the base view looks. Each setter keeps its value and sends it to the native view. */
import { type Color, getPackedColorInt } from "../bridge/colors.ts";
import { Borders, Corners, type Cursor } from "../bridge/enums.ts";
import { QvAssert } from "../bridge/globals.ts";
import type { MobileVylUiGradient } from "./MobileVylUiGradient.ts";
import type { MobileVylUiView } from "./MobileVylUiView.ts";
import { PlatformViewProxy } from "./PlatformViewProxy.ts";
import { viewTypes } from "./ViewBase.ts";
import { ViewTree } from "./ViewTree.ts";
import { isSet } from "./viewFlags.ts";

export class ViewAppearance extends ViewTree {
  SetBackgroundColor(...color: Color): void {
    this.m_backgroundColor = getPackedColorInt(...color);
    // Few views have one, and setting it would make it a field of their own.
    if (this.m_backgroundGradient) this.m_backgroundGradient = null;
    this.m_isSetFlags |= isSet.backgroundColor;
    // The host's numbers have a sign, those that colours are written with may be larger.
    PlatformViewProxy.SetBackgroundColor(this, this.m_backgroundColor | 0);
    this._OnBackgroundSet();
  }
  GetBackgroundColor(): number {
    return this.m_backgroundColor;
  }
  IsBackgroundColorSet(): boolean {
    return (this.m_isSetFlags & isSet.backgroundColor) !== 0;
  }
  /** In place of the background colour, whose record stays. */
  SetBackgroundGradient(gradient: MobileVylUiGradient): void {
    this.m_backgroundGradient = gradient;
    gradient._ApplyBackground(this as unknown as MobileVylUiView);
  }
  /** A new background takes the native view's corners and border away. */
  _OnBackgroundSet(): void {
    if (this.m_cornerRadius !== 0) {
      PlatformViewProxy.SetCornerRadius(this, this.m_cornerRadius, this.m_cornerRadiusMask);
    }
    if (this.m_borderWidth !== 0) this._SendBorder();
  }

  /** Shown while the view is pressed. */
  SetPointerDownBackgroundColor(...color: Color): void {
    this.m_pointerDownBackgroundColor = getPackedColorInt(...color);
    this.m_isSetFlags |= isSet.pointerDownBackgroundColor;
  }
  GetPointerDownBackgroundColor(): number {
    return this.m_pointerDownBackgroundColor;
  }
  IsPointerDownBackgroundColorSet(): boolean {
    return (this.m_isSetFlags & isSet.pointerDownBackgroundColor) !== 0;
  }

  SetOpacity(opacity: number): void {
    this.m_opacity = Math.min(Math.max(opacity, 0), 1);
    PlatformViewProxy.SetOpacity(this, this._ComputeOpacity(this.m_opacity));
  }
  /** Virtual views have no native view to dim their children by: the children take it over. */
  _ComputeOpacity(opacity: number): number {
    let effective = opacity;
    for (let parent = this.m_parent; parent; parent = parent.m_parent) {
      if (parent.m_platformTargetType === viewTypes.virtual) effective *= parent.m_opacity;
    }
    return effective;
  }

  /** `corners` is a set of `Corners`. */
  SetCornerRadius(radius: number, corners: Corners = Corners.All): void {
    this.m_cornerRadius = radius;
    this.m_cornerRadiusMask = corners;
    PlatformViewProxy.SetCornerRadius(this, radius, corners);
  }
  GetCornerRadius(): number {
    return this.m_cornerRadius;
  }

  /** `borders` is a set of `Borders`. */
  SetBorderWidth(width: number, borders: Borders = Borders.All): void {
    this.m_borderWidth = width;
    this.m_borderWidthMask = borders;
    this._SetPlatformBorderWidth();
  }
  GetBorderWidth(): number {
    return this.m_borderWidth;
  }
  SetBorderColor(...color: Color): void {
    this.m_borderColor = getPackedColorInt(...color);
    this.m_isSetFlags |= isSet.borderColor;
    this._SetPlatformBorderColor();
  }
  GetBorderColor(): number {
    return this.m_borderColor;
  }
  IsBorderColorSet(): boolean {
    return (this.m_isSetFlags & isSet.borderColor) !== 0;
  }
  _SetPlatformBorderWidth(): void {
    this._SendBorder();
  }
  _SetPlatformBorderColor(): void {
    this._SendBorder();
  }
  private _SendBorder(): void {
    PlatformViewProxy.SetBorder(this, this.m_borderWidth, this.m_borderColor | 0, this.m_borderWidthMask);
  }

  /** In degrees. */
  SetRotation(angle: number): void {
    PlatformViewProxy.SetRotation(this, angle);
  }
  SetRotationAnchorPoint(x: number, y: number): void {
    PlatformViewProxy.SetAnchorPoint(this, x, y);
  }

  /** Moves the view away from where the layout has it. */
  SetXTranslation(translation: number): void {
    this.m_xTranslation = translation;
    this.m_isSetFlags |= isSet.xTranslation;
    if (this.m_platformTarget) PlatformViewProxy.SetXTranslation(this, translation);
  }
  SetYTranslation(translation: number): void {
    this.m_yTranslation = translation;
    this.m_isSetFlags |= isSet.yTranslation;
    if (this.m_platformTarget) PlatformViewProxy.SetYTranslation(this, translation);
  }
  GetXTranslation(): number {
    return this.m_xTranslation;
  }
  GetYTranslation(): number {
    return this.m_yTranslation;
  }
  IsXTranslationSet(): boolean {
    return (this.m_isSetFlags & isSet.xTranslation) !== 0;
  }
  IsYTranslationSet(): boolean {
    return (this.m_isSetFlags & isSet.yTranslation) !== 0;
  }

  // Nothing to do on this platform; screens call them all the same.
  SetGlowEffect(_radius: number, ..._color: Color): void {
    QvAssert(false, "SetGlowEffect: Not implemented.");
  }
  SetCursor(_cursor: Cursor): void {}
  SetClipToBounds(): void {}
  SetStyleFromWindowResourcesWpf(_style: string): void {}
  SetStyleFromApplicationResourcesWpf(_style: string): void {}
}
