/** A text of several lines. */
import { MobileVylUiTextInputView } from "../../../framework/ui.ts";
import type { FormBuilder } from "../builder/FormBuilder.ts";
import { textInput } from "./textInput.ts";

/**
 * Sets the host's multi-line view up once, at construction, to scroll and to pad by 5 on each
 * side; the rest comes from `textInput`.
 */
export class TextBox extends textInput(MobileVylUiTextInputView) {
  constructor(builder: FormBuilder) {
    super(builder);
    this.SetIsMultiline(true);
    this.EnableScroll(true);
    this.SetTextPadding(5, 5, 5, 5);
  }
}
