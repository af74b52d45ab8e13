/*
 * Gives the menu button the kit's colours and icon; the image name is read when a button is
 * constructed, so replacing it later leaves existing buttons unchanged.
 */
import { OstrelUi } from "../OstrelUi.ts";
import { OpenBackstageButtonBase, type OpenBackstageButtonLook } from "./OpenBackstageButtonBase.ts";
import { kitToolColors } from "./toolButtonStyle.ts";

export class OpenBackstageButton extends OpenBackstageButtonBase {
  protected override _GetLook(): OpenBackstageButtonLook {
    return { colors: kitToolColors, icon: OstrelUi.BackstageButtonImageFilename, iconWidth: 40 };
  }
}
