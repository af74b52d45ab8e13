import { MobileVylUiContainerView } from "../../framework/ui.ts";

/** Takes taps, and holds no text that says what they are for: its tooltip tells screen readers. */
export class NamedTarget extends MobileVylUiContainerView {
  declare private _tooltip: string;

  override _SetDefaults(): void {
    super._SetDefaults();
    this._tooltip = "";
  }
  override SetTooltip(text?: string | null): void {
    this._tooltip = text ?? "";
  }
  GetTooltip(): string {
    return this._tooltip;
  }
}
