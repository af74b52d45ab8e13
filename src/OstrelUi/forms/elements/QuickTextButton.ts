/** Opens the canned texts of a text control, at whose right edge it stands. */
import { MobileVylUiButton } from "../../../framework/ui.ts";
import type { FormBuilder } from "../FormBuilder.ts";
import { formElement } from "./formElement.ts";
import type { TextInput } from "./textInput.ts";

export class QuickTextButton extends formElement(MobileVylUiButton, "QuickTextButton") {
  constructor(builder: FormBuilder, input: TextInput) {
    super(builder);
    input.m_quickTextButton = this;
  }
}
