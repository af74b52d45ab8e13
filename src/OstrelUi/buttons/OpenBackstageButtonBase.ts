/** The button at the left end of a page's toolbar, which opens the menu. */
import { ConfigurableUiManager } from "../../framework/screens/index.ts";
import { MobileVylUiButton, MobileVylUiResourcePath } from "../../framework/ui.ts";
import { englishTexts } from "../../gen/englishTexts.ts";
import { LocalizeStrings } from "../text/localisation.ts";
import { applyToolButtonStyle, type ToolButton, type ToolButtonColors } from "./toolButtonStyle.ts";

export interface OpenBackstageButtonLook {
  readonly colors: ToolButtonColors;
  readonly icon: string;
  readonly iconWidth: number;
}

const iconHeight = 32;

export abstract class OpenBackstageButtonBase extends MobileVylUiButton implements ToolButton {
  static readonly l10n = englishTexts("Orvendel", ["BSTAB_LABEL_OpenTheBackstage"]);

  constructor() {
    super();
    // Runs before the fields of a subclass are initialised, so an implementation of `_GetLook`
    // must not depend on them.
    const { colors, icon, iconWidth } = this._GetLook();
    this.Configure({ width: 56, height: 48 });
    // The manager is looked up at each press, so the button can be constructed before there is a
    // menu to open.
    this.OnPressed(() => ConfigurableUiManager.GetManager().Backstage().Open());
    this.SetIcon(new MobileVylUiResourcePath(icon), colors.normal, iconWidth, iconHeight);
    applyToolButtonStyle(colors, this);
    // Its icon says nothing to screen readers.
    const { l10n } = OpenBackstageButtonBase;
    // Reads the text from the shared table at each call instead of keeping a copy, which lets the
    // same function serve for the first name and for later ones.
    const setName = () => this.SetTooltip(l10n.BSTAB_LABEL_OpenTheBackstage);
    setName();
    LocalizeStrings("Orvendel", l10n, setName);
  }

  protected abstract _GetLook(): OpenBackstageButtonLook;

  /**
   * Colours the icon alone, as the button has no text; without an icon view it does nothing.
   */
  SetApplyStyleStateColor(color: number): void {
    this.GetIconView()?.SetIconColor(color);
  }
}
