/*
 * Gives the shared button that opens the backstage the Torvisk tool colours and the app's icon, 32
 * units wide.
 */
import { OpenBackstageButtonBase, type OpenBackstageButtonLook } from "../buttons/OpenBackstageButtonBase.ts";
import { torviskToolColors } from "./toolButtonStyle.ts";

export class TorviskOpenBackstageButton extends OpenBackstageButtonBase {
  protected override _GetLook(): OpenBackstageButtonLook {
    return { colors: torviskToolColors, icon: "appicon_32.png", iconWidth: 32 };
  }
}
