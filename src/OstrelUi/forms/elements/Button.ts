/** Runs its "Click" scripts, through which a form asks something of the screen around it. */
import { HorizontalAlignment, VerticalAlignment } from "../../../framework/bridge/enums.ts";
import { MobileVylUiButton } from "../../../framework/ui.ts";
import { ColorScheme } from "../../schemes/ColorScheme.ts";
import { LayoutScheme } from "../../schemes/LayoutScheme.ts";
import type { FormBuilder } from "../builder/FormBuilder.ts";
import { toFormText } from "../data/values.ts";
import { formElement } from "./formElement.ts";

/**
 * A press travels from the constructor's handler through OnButtonClicked to the "Click" scripts.
 * Values that scripts or the host set go the other way and end in the caption.
 */
export class Button extends formElement(MobileVylUiButton, "Button") {
  /** The table's row that it stands in; -1 outside. */
  declare DataStructureGroupPosition: number | undefined;

  constructor(builder: FormBuilder) {
    super(builder);
    this.SetCornerRadius(LayoutScheme.current.ButtonCornerRadius);
    this.SetBackgroundColor(ColorScheme.current.BasicTextButtonBackground);
    this.SetLabel("");
    const label = this.GetLabelView();
    label?.SetTextAlignment(HorizontalAlignment.Center);
    label?.SetTextVerticalAlignment(VerticalAlignment.Middle);
    label?.SetTextColor(ColorScheme.current.BasicTextButtonText);
    label?.SetTextSize(LayoutScheme.current.ButtonFontSize);
    // The arrow looks the method up at each press, so an override in a subclass is the one that
    // runs.
    this.OnPressed(() => this.OnButtonClicked());
  }
  override _SetDefaults(): void {
    super._SetDefaults();
    this.DataStructureGroupPosition = -1;
  }

  OnButtonClicked(): void {
    // The row's place goes along with the scripts, so that a button in a table acts for its own
    // row; -1 tells them that there is none.
    this._RunScripts(this.ClickEvents, this.DataStructureGroupPosition);
  }
  /**
   * A new value only changes the caption: unlike a checkbox's, it isn't reported. Null gives an
   * empty caption.
   */
  override _ChangeValue(value: unknown): void {
    this.SetLabel(toFormText(value));
  }
}
