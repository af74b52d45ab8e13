/** A round or square mark with a text beside it. The owner says what a press does, and asks `IsEnabled` before. */
import {
  MobileVylUiContainerView,
  MobileVylUiImageView,
  MobileVylUiResourcePath,
  MobileVylUiTextView,
} from "../../framework/ui.ts";

/** Names of packaged images. */
export interface MarkImages {
  radioButtonOn: string;
  radioButtonOff: string;
  checkBoxOn: string;
  checkBoxOff: string;
}

const imageSize = 24;
const gap = 4;

export class SelectableButton extends MobileVylUiContainerView {
  declare readonly m_onImage: string;
  declare readonly m_offImage: string;
  declare m_isSelected: boolean;
  declare m_isEnabled: boolean;
  declare readonly m_image: MobileVylUiImageView;
  declare readonly m_label: MobileVylUiTextView;
  /** The place in the owner's list, where it keeps one. */
  declare m_listIndex?: number;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_isSelected = false;
    this.m_isEnabled = true;
  }

  constructor(text: string, isSelected: boolean, onImage: string, offImage: string) {
    super();
    this.m_onImage = onImage;
    this.m_offImage = offImage;
    this.m_isSelected = isSelected;
    this.SetDimensions(48, 48);

    const image = new MobileVylUiImageView();
    image.SetDimensions(imageSize, imageSize);
    image.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint());
    image.SetDisablePointerEvents();
    this.m_image = image;

    const label = new MobileVylUiTextView();
    label.Configure({ text: { text, size: 16 } });
    label.GetWidthFromPlatformTarget();
    label.GetHeightFromPlatformTarget();
    label.LeftEdgeMidpoint().Align(image.RightEdgeMidpoint(), gap);
    label.SetDisablePointerEvents();
    this._ListenTo(label, "ELC", (_left: number, _top: number, width: number) =>
      this.SetWidth(imageSize + gap + width),
    );
    this.m_label = label;

    this.AddView(image);
    this.AddView(label);
    this._Show();
  }

  private _Show(): void {
    this.m_image.SetPath(new MobileVylUiResourcePath(this.m_isSelected ? this.m_onImage : this.m_offImage));
    this.m_image.SetOpacity(this.m_isEnabled ? 1 : 0.5);
  }

  SetSelected(isSelected: boolean): void {
    if (this.m_isSelected === isSelected) return;
    this.m_isSelected = isSelected;
    this._Show();
  }
  IsSelected(): boolean {
    return this.m_isSelected;
  }
  /** Presses still arrive when it isn't. */
  SetEnabled(isEnabled: boolean): void {
    this.m_isEnabled = isEnabled;
    this._Show();
  }
  IsEnabled(): boolean {
    return this.m_isEnabled;
  }
}

export class RadioButton extends SelectableButton {
  constructor(text: string, isSelected: boolean, images?: MarkImages | null) {
    const on = images ? images.radioButtonOn : "radiobuttonblue_light_24.png";
    const off = images ? images.radioButtonOff : "radiobutton_light_24.png";
    super(text, isSelected, on, off);
  }
}

export class CheckBoxButton extends SelectableButton {
  constructor(text: string, isSelected: boolean, images?: MarkImages | null) {
    const on = images ? images.checkBoxOn : "checkboxblue_light_24.png";
    const off = images ? images.checkBoxOff : "checkbox_light_24.png";
    super(text, isSelected, on, off);
  }
}
