/** Shows and edits what is either so or not. */
import { ButtonState } from "../../../framework/bridge/enums.ts";
import { MobileVylUiButton, MobileVylUiResourcePath } from "../../../framework/ui.ts";
import type { FormBuilder } from "../builder/FormBuilder.ts";
import { isOn, toFormText } from "../data/values.ts";
import { formInput } from "./formElement.ts";

const iconSize = 32;
const black = 0x000000ff;
/** The caption can still be read. */
const readOnlyOpacity = 0.7;

export class Checkbox extends formInput(MobileVylUiButton, "Checkbox") {
  declare m_isSelected: boolean;
  /** Whether the record takes true and false; else 1 and 0. */
  declare isBoolean: boolean;

  constructor(builder: FormBuilder) {
    super(builder);
    this.SetState(false);
    this.OnPressed(() => this.OnToggleState());
  }
  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_isSelected = false;
    this.isBoolean = false;
  }

  /** Shows it, and reports nothing. */
  override SetState(state: unknown): void {
    this.m_isSelected = Boolean(state);
    const icon = this.m_isSelected ? "checkbox_on_32.png" : "checkbox_off_32.png";
    this.SetIcon(new MobileVylUiResourcePath(icon), black, iconSize, iconSize);
  }
  /** For whoever can't see the caption beside it. */
  _SetCaption(caption: string): void {
    if (!this.GetLabelView()?.GetText()) this.SetTooltip(caption);
  }
  /** For hosts that tell screen readers of it. */
  IsSelected(): boolean {
    return this.m_isSelected;
  }
  override Clear(): void {
    this.SetState(false);
  }
  override SetReadOnly(readOnly: unknown): void {
    const isReadOnly = isOn(readOnly);
    this.SetEnabled(!isReadOnly);
    if (isReadOnly) this.SetDisablePointerEvents();
    else this.UnsetDisablePointerEvents();
  }
  override _OnApplyStyle(state: ButtonState): void {
    super._OnApplyStyle(state);
    if (state === ButtonState.Disabled) this.SetOpacity(readOnlyOpacity);
  }

  override _ShowValue(value: unknown, dataType: string | undefined): void {
    if (dataType === "Boolean") this.isBoolean = true;
    this.SetState(isOn(value));
  }
  /** A script's report is a number, whatever the record takes. */
  override _ChangeValue(value: unknown): void {
    const isSelected = ["1", "true"].includes(toFormText(value));
    this.SetState(isSelected);
    this.SubmitChanges(isSelected ? 1 : 0);
  }
  /** Reports the value. */
  override SubmitChanges(value?: unknown): void {
    if (value !== undefined) this._Report(value);
  }

  OnToggleState(): void {
    if (this.m_isSelected) this.OnUnchecked();
    else this.OnChecked();
  }
  OnChecked(): void {
    this.#Toggle(true);
  }
  OnUnchecked(): void {
    this.#Toggle(false);
  }
  #Toggle(state: boolean): void {
    if (this.m_changesFrozen) return;
    this.SetState(state);
    this.SubmitChanges(this.isBoolean ? state : Number(state));
    this.OnChange();
  }
  OnChange(): void {
    this.m_builder?.BlurInputs();
    this._RunScripts(this.ChangeEvents);
  }
}
