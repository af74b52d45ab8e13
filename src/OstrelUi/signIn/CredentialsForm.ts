import type { MobileVylUiButton } from "../../framework/ui.ts";
import { SignOnForm } from "./SignOnForm.ts";

/** Its buttons act as soon as they are touched. */
export class CredentialsForm extends SignOnForm {
  protected override _WhenPressed(button: MobileVylUiButton, act: () => void): void {
    const press = button.OnPointerDown;
    button.OnPointerDown = (...pointer) => {
      act();
      return press.apply(button, pointer);
    };
  }
}
