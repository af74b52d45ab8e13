import { englishTexts } from "../../gen/englishTexts.ts";
import { OpenBackstageButtonBase, type OpenBackstageButtonLook } from "../buttons/OpenBackstageButtonBase.ts";
import { LocalizeStrings } from "../text/localisation.ts";
import { torviskToolColors } from "./toolButtonStyle.ts";

export class TorviskOpenBackstageButton extends OpenBackstageButtonBase {
  static readonly l10n = englishTexts("Orvendel", ["BSTAB_LABEL_OpenTheBackstage"]);

  constructor() {
    super();
    LocalizeStrings("Orvendel", TorviskOpenBackstageButton.l10n, (texts) => {
      if (!this.__destroyed) this.SetTooltip(texts.BSTAB_LABEL_OpenTheBackstage);
    });
  }

  protected override _GetLook(): OpenBackstageButtonLook {
    return { colors: torviskToolColors, icon: "appicon_32.png", iconWidth: 32 };
  }
}
