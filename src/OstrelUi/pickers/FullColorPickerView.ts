/**
 * Any opaque colour, by a slider each for red, green and blue, and a list of presets that opens from the preview. The owner gives
 * it a place and a width, and replaces `UpdateColorOnDragCompleted`.
 */
import type { MobileVylUiSliderControl as Slider } from "../../framework/controls/MobileVylUiSliderControl.ts";
import {
  MobileVylUiButton,
  MobileVylUiContainerView,
  MobileVylUiImageView,
  MobileVylUiPlatformResourcePath,
  MobileVylUiSliderControl,
  MobileVylUiTextView,
  MobileVylUiView,
} from "../../framework/ui.ts";
import { englishTexts } from "../../gen/englishTexts.ts";
import { Cover } from "../dialogs/Cover.ts";
import { holdBeside } from "../dialogs/hanging.ts";
import { ColorScheme } from "../schemes/ColorScheme.ts";
import { LocalizeStrings } from "../text/localisation.ts";
import { ColorPickerView, channelTexts } from "./ColorPickerView.ts";
import { type ColorRecord, packColor } from "./colors.ts";

/**
 * All are opaque, as the sliders have no alpha to show.
 */
const presets = [
  0xffffffff, 0xd3d3d3ff, 0xa9a9a9ff, 0x030303ff, 0xfff2ccff, 0xe2f0d9ff, 0xbdd7eeff, 0x1f4e79ff,
];
/** Of the button that opens the presets, for those who can't see the colour in it. */
const names = englishTexts("Orvendel", ["Label_Color"]);

const maxValue = 255;
const border = { width: 2, color: 0x000000ff };
const dropDownColor = 0xdce0e3ff;
const arrowAreaWidth = 21;

/** Red, green or blue. */
interface Channel {
  readonly letter: MobileVylUiTextView;
  readonly value: MobileVylUiTextView;
  readonly slider: Slider;
}

/**
 * The three sliders hold the colour. Preview, number labels and the selected preset are derived
 * from them in UpdateColorPreview and are never read back. The owner hears of a colour through
 * UpdateColorOnDragCompleted, after a gesture on a slider, a press on a preset or a call of
 * UpdateSlider.
 */
export class FullColorPickerView extends MobileVylUiContainerView {
  /**
   * These fields are declared without initialisers, so values that are set while the base
   * constructor runs aren't reset when it returns.
   */
  declare colorPreviewWidth: number;
  declare colorPreviewHeight: number;
  /**
   * Red, green, blue, in this order: labels, sliders and GetRGBValue all go by position.
   */
  declare m_channels: Channel[];
  declare m_colorPreviewContainer: MobileVylUiContainerView;
  declare m_colorPreview: MobileVylUiView;
  declare m_colorPickerView: ColorPickerView;
  declare m_dropDownContainer: MobileVylUiContainerView;
  /** Over the screen, beneath the presets: a press on it closes them. */
  declare m_dropDownCancelButton: Cover;
  /** What is scrolled moves the preview. */
  declare private _placeDropDown: () => void;
  /** The picker's height stays. */
  declare m_skipSetHeight: boolean;
  /**
   * True while _FitHeight sets the height, so that a layout change caused by this doesn't start it
   * again.
   */
  declare m_settingHeight: boolean;

  constructor() {
    super();
    // OnLoad creates the views that ConfigureLayout then aligns, so the two can't change places.
    this.OnLoad();
    this.ConfigureLayout();
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.colorPreviewWidth = 67;
    this.colorPreviewHeight = 48;
    this.m_channels = [];
    this.m_skipSetHeight = false;
    this.m_settingHeight = false;
  }

  OnLoad(): void {
    this.m_channels = [this._CreateChannel(), this._CreateChannel(), this._CreateChannel()];
    LocalizeStrings("OstrelUi", channelTexts, (texts) => {
      // Texts can arrive after the picker has gone, when its labels must no longer be touched.
      if (this.__destroyed) return;
      const letters = [texts.LABEL_ColorPickerR, texts.LABEL_ColorPickerG, texts.LABEL_ColorPickerB];
      for (const [index, { letter }] of this.m_channels.entries()) letter.SetText(letters[index]);
    });
    // The order counts: the drop-down is aligned to the preview, and UpdateColorPreview writes to
    // the preview and to the palette in the drop-down.
    this._CreatePreview();
    this._CreateDropDown();
    this.UpdateColorPreview();
  }
  OnUnload(): void {
    this.RemoveAllViews();
  }

  private _CreateChannel(): Channel {
    const letter = new MobileVylUiTextView();
    letter.Configure({ width: 20, height: 25, text: { size: 16 } });
    const value = new MobileVylUiTextView();
    value.Configure({ width: 35, height: 25, text: { size: 16 } });
    const slider = new MobileVylUiSliderControl();
    slider.SetMaxValue(maxValue);
    slider.SetCurrentValue(0);
    // Set after the starting value, so that setting it can't call UpdateColorPreview before
    // preview and palette exist.
    slider.OnValueChanged = () => this.UpdateColorPreview();
    // Both the end of a drag and the lifting of the pointer report the colour, so an owner's
    // handler should bear hearing the same one twice.
    slider.OnDragCompleted = () => this._UpdateColorOnDragCompleted();
    slider.OnPointerUp = () => this._UpdateColorOnDragCompleted();
    for (const view of [letter, value, slider]) this.AddView(view);
    return { letter, value, slider };
  }
  private _CreatePreview(): void {
    const container = new MobileVylUiContainerView();
    this.m_colorPreviewContainer = container;
    this.m_colorPreview = new MobileVylUiView();
    this.m_colorPreview.Configure({ border });
    this.m_colorPreview.FitInView(container);
    const arrowArea = new MobileVylUiView();
    arrowArea.Configure({ width: arrowAreaWidth, background: dropDownColor, border });
    arrowArea.AlignRightToRight(container);
    container.AddView(arrowArea);
    const arrow = new MobileVylUiImageView();
    arrow.SetPath(new MobileVylUiPlatformResourcePath("dropdownarrow_light.png"));
    arrow.SetDimensions(26, 10);
    arrow.Midpoint().Align(arrowArea.Midpoint());
    container.AddView(arrow);
    const open = new MobileVylUiButton();
    open.OnPressed(() => this._OpenDropDown());
    const setName = () => open.SetTooltip(names.Label_Color);
    setName();
    LocalizeStrings("Orvendel", names, setName);
    // Added last, the button covers preview and arrow, so a press anywhere on them opens the
    // presets.
    open.FitInView(container);
    this.AddView(container);
  }
  private _CreateDropDown(): void {
    const palette = new ColorPickerView(presets);
    palette.SetSelectionBoxColor(ColorScheme.current.ActiveForegroundColor);
    // UpdateSlider moves the sliders and tells the owner, so picking a preset needs no report of
    // its own. Its alpha is dropped.
    palette.OnColorPicked = ({ red, green, blue }) => {
      this.UpdateSlider(red, green, blue);
      this._CloseDropDown();
    };
    this.m_colorPickerView = palette;
    const dropDown = new MobileVylUiContainerView();
    dropDown.Configure({
      width: palette.m_width,
      height: palette.m_height,
      background: dropDownColor,
      border,
    });
    dropDown.AddView(palette);
    this.m_dropDownContainer = dropDown;
    const preview = this.m_colorPreviewContainer;
    dropDown.AlignRightToRight(preview);
    // Moved up by the border's width of 2, so that the two borders overlap instead of making a
    // line of 4.
    dropDown.AlignTopToBottom(preview, -border.width);
    this._placeDropDown = holdBeside(dropDown, { anchor: preview, edge: "Bottom" }).place;
    const close = () => this._CloseDropDown();
    this.m_dropDownCancelButton = new Cover({ owner: this, close, closesWhenPressed: true });
    // The presets live inside the cover, so opening and closing the cover shows and hides them
    // too.
    this.m_dropDownCancelButton.AddView(dropDown);
  }

  // The colour.

  UpdateSlider(red: number, green: number, blue: number): void {
    // For the preset 0x1f4e79ff the sliders get 31, 78 and 121, in the order of m_channels.
    for (const [index, value] of [red, green, blue].entries()) {
      this.m_channels[index].slider.SetCurrentValue(value);
    }
    this.UpdateColorPreview();
    // The owner gets the numbers that were passed in, not those read back from the sliders. A
    // handler that calls UpdateSlider itself would therefore never come to an end.
    this.UpdateColorOnDragCompleted(red, green, blue);
  }
  GetRGBValue(): ColorRecord {
    const [red, green, blue] = this.m_channels.map(({ slider }) => slider.GetCurrentValue());
    return { red, green, blue };
  }
  UpdateColorPreview(): void {
    const color = this.GetRGBValue();
    this.UpdateValueLabels(color.red, color.green, color.blue);
    this.m_colorPreview.SetBackgroundColor(packColor(color));
    // A colour that is no preset leaves none selected. The palette doesn't report this call, so it
    // can't lead back to UpdateSlider.
    this.m_colorPickerView.SetSelectedColor(color);
  }
  UpdateValueLabels(...values: [red: number, green: number, blue: number]): void {
    for (const [index, { value }] of this.m_channels.entries()) value.SetText(String(values[index]));
  }
  /** For owners to replace: the user has settled on a colour, or code has set one. */
  UpdateColorOnDragCompleted(_red: number, _green: number, _blue: number): void {}
  _UpdateColorOnDragCompleted(): void {
    const { red, green, blue } = this.GetRGBValue();
    this.UpdateColorOnDragCompleted(red, green, blue);
  }

  // The presets.

  private _OpenDropDown(): void {
    // Nothing sets this back, so from the first opening on _FitHeight leaves the height alone.
    this.m_skipSetHeight = true;
    this.m_dropDownCancelButton.Open();
    this._placeDropDown();
  }
  private _CloseDropDown(): void {
    this.m_dropDownCancelButton.Close();
  }

  // Places.

  ConfigureLayout(): void {
    const preview = this.m_colorPreviewContainer;
    preview.SetDimensions(this.colorPreviewWidth, this.colorPreviewHeight);
    preview.RightEdgeMidpoint().Align(this.RightEdgeMidpoint());
    let above: Slider | undefined;
    for (const { letter, value, slider } of this.m_channels) {
      letter.AlignLeftToLeft(this);
      value.AlignLeftToRight(letter);
      for (const text of [letter, value])
        text.VerticalAxisCenterline().Align(slider.VerticalAxisCenterline());
      slider.AlignLeftToRight(value);
      // Held at both ends, the slider takes the width that is left. In a picker 300 wide it runs
      // from 20 + 35 = 55 to 300 - 67 - 10 = 223, so it is 168 wide.
      slider.AlignRightToLeft(preview, 10);
      // The first slider stands 10 below the picker's top, and the others 20 below the one before.
      if (above) slider.AlignTopToBottom(above, 20);
      else slider.AlignTopToTop(this, 10);
      slider.GetHeightFromPlatformTarget();
      above = slider;
    }
    // Android leaves the height to the owner.
    if (!above || this.IsAndroidPlatform()) return;
    // After the loop this is the lowest slider, whose place decides the picker's height. The
    // height is fitted when its layout is reported.
    above.OnLayoutChanged = () => this._FitHeight();
    above.RequestLayoutChangedCallback();
  }
  private _FitHeight(): void {
    // Setting the height can change the layout and bring the call back here, hence the second
    // flag.
    if (this.m_skipSetHeight || this.m_settingHeight) return;
    this.m_settingHeight = true;
    const { slider, value } = this.m_channels[this.m_channels.length - 1];
    const bottoms = [slider, value].map((view) => view.GetTopPositionRelativeToScreen() + view.GetHeight());
    // Whichever reaches lower counts, slider or number. With bottoms at 230 and 227 and the
    // picker's top at 100, the height is 230 - 100 + 10 = 140.
    this.SetHeight(Math.max(...bottoms) - this.GetTopPositionRelativeToScreen() + 10);
    // On WPF the height is fitted once; elsewhere later layout changes fit it again.
    this.m_skipSetHeight = this.IsWpfPlatform();
    this.m_settingHeight = false;
  }
}
