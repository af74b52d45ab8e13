/** A caption, or a value to read. */
import { MobileVylUiTextView } from "../../../framework/ui.ts";
import type { FormBuilder } from "../builder/FormBuilder.ts";
import { toFormText } from "../data/values.ts";
import { formElement } from "./formElement.ts";

export class Label extends formElement(MobileVylUiTextView, "Label") {
  constructor(builder: FormBuilder) {
    super(builder);
    this.SetIsMultiline(true);
  }

  override Clear(): void {
    this.SetText("");
  }
  /**
   * The builder writes the text here, by the data type. Without a builder the label keeps its old
   * text. `_ChangeValue` knows no type and writes the text itself.
   */
  override _ShowValue(value: unknown, dataType: string | undefined): void {
    this.m_builder?.DisplayLabeledView(this, dataType, value);
  }
  override _ChangeValue(value: unknown): void {
    this.SetText(toFormText(value));
  }
}
