/** Opens the canned texts of a text control, at whose right edge it stands. */
import { ButtonState } from "../../../framework/bridge/enums.ts";
import { MobileVylUiButton, MobileVylUiResourcePath } from "../../../framework/ui.ts";
import type { FormBuilder } from "../builder/FormBuilder.ts";
import { isOn } from "../data/values.ts";
import { l10n } from "../texts.ts";
import { formElement } from "./formElement.ts";
import { QuickTextPopUp } from "./QuickTextPopUp.ts";
import type { TextInput } from "./textInput.ts";

const size = 48;
const iconSize = 24;
const inset = 4;
/** From the button's middle to where the text control leaves room for it. */
const iconOffset = 8;
const colors = { normal: 0x000000ff, pressed: 0x677480ff, mouseOver: 0x4d575fff };

export class QuickTextButton extends formElement(MobileVylUiButton, "QuickTextButton") {
  declare readonly m_textBox: TextInput;
  declare _popUpVisible: boolean;
  /**
   * Stays set after the pop-up has closed, so only _popUpVisible tells whether one is open.
   */
  declare m_popUp: QuickTextPopUp | null;

  constructor(builder: FormBuilder, textBox: TextInput) {
    super(builder);
    this.m_textBox = textBox;
    // Gives the text control a way back to its button, as the button has one to it in m_textBox.
    textBox.m_quickTextButton = this;
    this.SetDimensions(size, size);
    this.RightEdgeMidpoint().Align(textBox.RightEdgeMidpoint(), inset);
    this.SetTooltip(l10n.TOOLTIP_QuickTexts);
    const icon = new MobileVylUiResourcePath("quick_strings_24.png");
    // The colour is part of the SetIcon call, so the icon is set anew for whatever state the style
    // callback is given.
    this.OnApplyStyle((state) => this.SetIcon(icon, getColor(state), iconSize, iconSize));
    this.GetIconView()?.SetXTranslation(iconOffset);
    this.OnPressed(() => this._OnPressed());
  }
  override _SetDefaults(): void {
    super._SetDefaults();
    this._popUpVisible = false;
    this.m_popUp = null;
  }

  override _OnPressed(): void {
    // The pop-up's constructor sets _popUpVisible and its _OnClose clears it, so a press while the
    // texts are open makes no second pop-up.
    if (!this._popUpVisible) this.m_popUp = new QuickTextPopUp(this);
  }
  override _CloseAttached(): void {
    // Goes through the pop-up's own _OnClose, which also closes the cover and clears the flag, so
    // that a second call does nothing.
    if (this._popUpVisible) this.m_popUp?._OnClose();
  }
  /** An editable text gets its button back from the form. */
  override SetReadOnly(readOnly: unknown): void {
    if (isOn(readOnly)) this.m_builder?.HideQuickTextButton(this.m_textBox);
  }
}

function getColor(state: ButtonState): number {
  // Pressed and Active share a colour, and a state that isn't named here counts as normal.
  if (state === ButtonState.MouseOver) return colors.mouseOver;
  return state === ButtonState.Pressed || state === ButtonState.Active ? colors.pressed : colors.normal;
}
