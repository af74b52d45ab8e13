/** Says how many photos, films and files belong to it, and opens the window in which they are listed. */
import { HorizontalAlignment, VerticalAlignment } from "../../../framework/bridge/enums.ts";
import { MobileVylUiButton } from "../../../framework/ui.ts";
import { ColorScheme } from "../../schemes/ColorScheme.ts";
import { LayoutScheme } from "../../schemes/LayoutScheme.ts";
import type { FormBuilder } from "../builder/FormBuilder.ts";
import { formElement } from "../elements/formElement.ts";

export class ImageSelector extends formElement(MobileVylUiButton, "ImageSelector") {
  declare displayLabel: string;
  /** It holds one image, which a new one replaces. */
  declare isSingleImage: boolean;
  /** How many files only the server has, as far as it has told. */
  declare m_uploadCount: number;

  constructor(builder: FormBuilder) {
    super(builder);
    this.SetCornerRadius(LayoutScheme.current.ButtonCornerRadius);
    this.SetBackgroundColor(ColorScheme.current.BasicTextButtonBackground);
    this.SetLabel("");
    const label = this.GetLabelView();
    label?.SetTextAlignment(HorizontalAlignment.Center);
    label?.SetTextVerticalAlignment(VerticalAlignment.Middle);
    label?.SetTextColor(255, 255, 255, 255);
  }
  override _SetDefaults(): void {
    super._SetDefaults();
    this.displayLabel = "";
    this.isSingleImage = true;
    this.m_uploadCount = 0;
  }

  /** What stands behind the caption: a number, or the image's name. */
  ShowContent(content: string | number | null): void {
    this.SetLabel(content === null ? this.displayLabel : `${this.displayLabel} (${content})`);
  }
}
