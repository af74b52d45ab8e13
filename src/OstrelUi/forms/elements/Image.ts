/** A picture that the host has under an id. */
import { MobileVylUiImageView } from "../../../framework/ui.ts";
import { formElement } from "./formElement.ts";

export class Image extends formElement(MobileVylUiImageView, "Image") {
  override Clear(): void {
    this.SetImagePath("");
  }
}
