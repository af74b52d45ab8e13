/** A square with an icon: a tab of the kit's drawer, or its handle. */
import type { MobileVylUiIconView } from "../../framework/ui.ts";
import { CreateResourceIconView } from "../icons.ts";
import { NamedTarget } from "../widgets/NamedTarget.ts";
import { buttonSize, iconSize } from "./looks.ts";

/**
 * The square measures buttonSize even while it has no icon. The drawer makes its handle and tabs
 * from this class and gives the icon later through SetIconPath.
 */
export class MobileVylUiDrawerButton extends NamedTarget {
  /**
   * Doubles as a state marker: the drawer compares it to skip needless icon changes and to tell
   * whether a tab is the selected one. Null means no icon, and then no hover colour.
   */
  declare iconPath: string | null;
  declare iconWidth: number;
  declare iconHeight: number;
  declare imageView: MobileVylUiIconView | null;

  constructor() {
    super();
    this.SetDimensions(buttonSize, buttonSize);
  }
  override _SetDefaults(): void {
    super._SetDefaults();
    this.iconPath = null;
    this.iconWidth = iconSize;
    this.iconHeight = iconSize;
    this.imageView = null;
  }

  SetIconPath(iconPath: string, color?: number | null, width?: number, height?: number): void {
    if (this.imageView) this.RemoveView(this.imageView);
    this.iconPath = iconPath;
    // An omitted or zero size falls back to iconSize, whereas a colour of 0 is kept, since ??
    // replaces just null and undefined.
    this.iconWidth = width || iconSize;
    this.iconHeight = height || iconSize;
    const icon = CreateResourceIconView(iconPath, color ?? 0xffffffff, this.iconWidth, this.iconHeight);
    icon.SetPlatformTargetId(`ButtonImage_${iconPath}`);
    icon.Midpoint().Align(this.Midpoint());
    this.AddView(icon);
    this.imageView = icon;
  }
  /** The same icon in another colour. */
  SetIconColor(color: number): void {
    this.imageView?.SetIconColor(color);
  }
}
