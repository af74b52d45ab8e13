/** A caption with its control. */
import { MobileVylUiContainerView } from "../../../framework/ui.ts";
import { type FormElement, formContainer, isFormElement } from "./formElement.ts";

export class LabeledControl extends formContainer(MobileVylUiContainerView, "LabeledControl") {
  /** The second child: the caption is the first. */
  GetControl(): FormElement | null {
    const control = this.GetViews()[1];
    return control && isFormElement(control) ? control : null;
  }
}
