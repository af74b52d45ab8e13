/**
 * What people change in an element's pane goes to the host at once, which draws it. The pane's controls tell their initial choices
 * as well: while it is being built, all of these only take them over.
 */
import { Message } from "../../../framework/bridge/Message.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import { ConfigurableUiManager } from "../../../framework/screens/index.ts";
import {
  type MobileVylUiButton,
  MobileVylUiContainerView,
  type MobileVylUiDropDownControl,
  type MobileVylUiSliderControl,
  type MobileVylUiTextField,
  type MobileVylUiTextInputView,
  type MobileVylUiTextView,
} from "../../../framework/ui.ts";
import * as names from "../../../gen/messages.ts";
import type { MobileVylUiHorizontalPicker } from "../../../OstrelUi/widgets/MobileVylUiHorizontalPicker.ts";
import { setShown } from "../../controls/paneViews.ts";
import type { CollapsibleSection } from "../../widgets/CollapsibleSection.ts";
import type { MarkupControl } from "../palette/MarkupControl.ts";
import type { ColorPicker } from "../pickers/ColorPicker.ts";
import type { SymbolPicker } from "../pickers/SymbolPicker.ts";
import {
  LABEL_SIZE,
  LEADER_SIZE,
  leaderSizeWords,
  type MarkupColor,
  REDLINE_FILL,
  REDLINE_SIZE,
  REDLINE_TYPE,
  REDLINE_WEIGHT,
  sizeWords,
  TEXT_ALIGNMENT,
  TEXT_SIZE,
  TEXTBOX_WEIGHT,
} from "../vocabulary.ts";
import { ElementPane } from "./ElementPane.ts";

/** How an element looks. Each type has some of the controls. */
export class SettingsContainer extends MobileVylUiContainerView {
  /**
   * All of these are optional, and the handlers in `ElementEdits` test for a control before they
   * touch it. Whoever builds a control has to store it here, or it won't be shown and hidden with
   * the fill.
   */
  declare colorPicker?: ColorPicker;
  declare textColorPicker?: ColorPicker;
  declare penPicker?: MobileVylUiHorizontalPicker;
  declare fillPicker?: MobileVylUiHorizontalPicker;
  declare weightPicker?: MobileVylUiHorizontalPicker;
  declare leaderSizePicker?: MobileVylUiHorizontalPicker;
  declare alignmentPicker?: MobileVylUiHorizontalPicker;
  declare sizePicker?: MobileVylUiHorizontalPicker;
  declare symbolPicker?: SymbolPicker;
  declare lineStyleLabel?: MobileVylUiTextView;
  declare lineStylePicker?: MobileVylUiDropDownControl;
  declare transparencyLabel?: MobileVylUiTextView;
  declare m_transparencySlider?: MobileVylUiSliderControl;
  /** Measured, once the slider has been seen. */
  declare m_heightWithTransparency?: number;
  declare labelHeader?: MobileVylUiTextView;
  declare labelField?: MobileVylUiTextField;
}

/**
 * The filled height serves only until the slider's layout has been measured. From then on
 * `m_heightWithTransparency` takes its place.
 */
const sectionHeights = { outlined: 112, filled: 58 };
const textSectionHeights = { outlined: 307, filled: 293 };
/** Of the arrow's controls, which a callout has above the others. */
export const calloutHeight = 82;

/** The last entry stands for a value that no choice has. */
const chosen = <Entry>(table: readonly Entry[], index: number): Entry => table.at(index) as Entry;

/**
 * Each handler takes the new value into a field of the pane and then passes it to `_Send`, which
 * alone decides whether the host hears of it. The fields are thus right during setup, too.
 * `m_itemData` keeps what the host gave and isn't updated by edits.
 */
export abstract class ElementEdits extends ElementPane {
  /**
   * `declare` gives a field its type and creates nothing at run time, so a value that was set
   * while a base class was being constructed isn't wiped out.
   */
  declare m_duringSetup: boolean;
  declare m_descTextbox: MobileVylUiTextInputView;
  declare m_settingsContainer: SettingsContainer;
  declare m_settingsSection: CollapsibleSection | null;
  declare m_trashButton: MobileVylUiButton;
  declare m_ductWidths: number[];

  override _SetDefaults(): void {
    super._SetDefaults();
    // True from the start, so the initial choices of the controls can't travel back to the host as
    // edits. Until it is set to false, the pane sends nothing.
    this.m_duringSetup = true;
    this.m_settingsSection = null;
    // A new list for each pane, since `DuctWidthToPosition` inserts the element's own width into
    // it. A shared one would carry that width over to other elements.
    this.m_ductWidths = [0.2, 0.3, 0.4, 0.5];
  }

  /**
   * The one way to the host for all edits here. It adds the id of the element; `data` is spread
   * after it, so an `id` in there would replace it.
   */
  private _Send(name: string, data: object): void {
    if (!this.m_duringSetup)
      MobileVyl.Messages.Send(new Message(name, { id: this.m_itemData.elId, ...data }));
  }
  protected _SetSettingsHeight(height: number): void {
    this.m_settingsContainer.SetHeight(height);
    // The section comes second, when the container already has its new height. It may be null, and
    // then the container alone changes.
    this.m_settingsSection?.UpdateHeight();
  }

  // Texts.

  OnTextDescriptionChanged(): void {
    // The text is read before `_Send` looks at the setup flag, so the text box must exist before
    // this handler can be called, even during setup.
    const description = this.m_descTextbox.GetText();
    this._Send(names.ORVENDEL_MESSAGE_EditMarkupElementDescription, { description });
  }
  OnLabelChanged(): void {
    const label = this.m_settingsContainer.labelField?.GetText() ?? "";
    this._Send(names.ORVENDEL_MESSAGE_EditMarkupElementLabel, { label });
  }

  // Colours.

  OnColorSelected(color: MarkupColor): void {
    this.m_color = color;
    this._Send(names.ORVENDEL_MESSAGE_EditMarkupElementColor, { color });
  }
  OnTextColorSelected(color: MarkupColor): void {
    this.m_textColor = color;
    this._Send(names.ORVENDEL_MESSAGE_EditTextColor, { color });
  }
  OnFrameColorSelected(color: MarkupColor): void {
    // The frame of a text keeps its colour in the same field as the colour of a shape. Just the
    // message differs.
    this.m_color = color;
    this._Send(names.ORVENDEL_MESSAGE_EditTextBoxColor, { color });
  }

  // Lines.

  SetLineStyleIndex(position: number): void {
    const style = this.m_lineStyles[position];
    // A position outside the list changes nothing. Otherwise id and name are stored together,
    // because `GetLineStyleIndex` looks a style up by both.
    if (!style) return;
    this.m_lineStyle = style.id;
    this.m_lineStyleName = style.name;
    this.OnLineStyleChanged();
  }
  OnLineStyleChanged(): void {
    // `_Send` would hold back the message by itself. The early return also keeps the palette from
    // taking over the style of an element that is merely being shown.
    if (this.m_duringSetup) return;
    const name = this.IsText()
      ? names.ORVENDEL_MESSAGE_EditTextLineStyle
      : names.ORVENDEL_MESSAGE_EditMarkupElementLineStyle;
    this._Send(name, { lineStyle: this.m_lineStyle, lineStyleName: this.m_lineStyleName });
    const style = this.m_lineStyles[this.GetLineStyleIndex()];
    // The next shape is drawn in it, too.
    ConfigurableUiManager.GetManager()
      .Frontstage()
      ?.GetControl<MarkupControl>("MarkupControl")
      ?.LineStyleChanged(this.m_redlineType, style.id, style.name);
  }
  OnWidthSelected(picker: MobileVylUiDropDownControl, position: number): void {
    const ductWidth = this.m_ductWidths[position];
    // Picking the current width again sends nothing, and the options aren't reloaded.
    if (ductWidth === this.m_ductWidth) return;
    this.m_ductWidth = ductWidth;
    this._Send(names.ORVENDEL_MESSAGE_EditMarkupElementDuctWidth, { ductWidth });
    // The new width is already stored, so options that are configured from now on compare
    // themselves with it and the highlight moves.
    picker.ReloadOptions();
  }
  OnWeightSelected(index: number): void {
    // An index of -1 takes the last entry of the table. It is kept but not sent, so an element
    // with an unlisted weight isn't changed by opening its pane.
    this.m_weight = chosen(REDLINE_WEIGHT, index);
    if (index >= 0)
      this._Send(names.ORVENDEL_MESSAGE_EditMarkupElementWeight, { weight: this.m_weight.width });
  }
  OnTextBoxWeightSelected(index: number): void {
    const weight = chosen(TEXTBOX_WEIGHT, index);
    // Compared by identity, which works because `UpdateInfo` takes the weight of a text from this
    // same table. An index of -1 yields the last entry, which `UpdateInfo` also falls back to, and
    // so ends here.
    if (weight === this.m_weight) return;
    this.m_weight = weight;
    this._Send(names.ORVENDEL_MESSAGE_EditTextWeight, { weight: weight.width });
  }
  /** The element's own while it is none of those that can be picked. */
  private _GetWeight(): number {
    // Messages about the fill carry a weight as well. For a placeholder entry, with a negative
    // value, the host gets back the number that it gave, so switching the fill doesn't alter the
    // line.
    return this.m_weight.value < 0 ? (this.m_itemData.weight ?? 0) : this.m_weight.width;
  }

  // Sizes. The host knows them by words that aren't translated. -1 is a size that the host hasn't named.

  OnLabelSizeSelected(index: number): void {
    this.m_labelSize = chosen(LABEL_SIZE, index);
    this._Send(names.ORVENDEL_MESSAGE_EditMarkupElementLabelScale, { scale: this.m_labelSize.scale });
  }
  OnTextSizeSelected(index: number): void {
    const size = TEXT_SIZE[index];
    // An index of -1 finds no entry and ends here. The words sent below are read at the same
    // index, so `sizeWords` and `TEXT_SIZE` must stay in step.
    if (!size || size === this.m_textSize) return;
    this.m_textSize = size;
    this._Send(names.ORVENDEL_MESSAGE_EditTextSize, { size: sizeWords[index] });
  }
  OnTextCalloutSizeSelected(index: number): void {
    const size = LEADER_SIZE[index];
    if (!size || size === this.m_leaderSize) return;
    this.m_leaderSize = size;
    this._Send(names.ORVENDEL_MESSAGE_EditTextLeaderSize, { size: leaderSizeWords[index] });
  }
  OnAlignmentSelected(index: number): void {
    const alignment = TEXT_ALIGNMENT[index];
    if (!alignment || alignment === this.m_textAlignment) return;
    this.m_textAlignment = alignment;
    this._Send(names.ORVENDEL_MESSAGE_EditTextAlignment, { alignment: alignment.justification });
  }

  // How opaque it is.

  OnPenModeSelected(index: number): void {
    // There are two states only: index 0 is opaque, and any other gives 0.5.
    this.m_transparency = index === 0 ? 0 : 0.5;
    this._SendTransparency(names.ORVENDEL_MESSAGE_EditMarkupElementTransparency);
  }
  OnTransparencySelected(): void {
    this._TakeTransparency(names.ORVENDEL_MESSAGE_EditMarkupElementTransparency);
  }
  OnTextTransparencySelected(): void {
    this._TakeTransparency(names.ORVENDEL_MESSAGE_EditTextTransparency);
  }
  private _TakeTransparency(name: string): void {
    const position = this.m_settingsContainer.m_transparencySlider?.GetCurrentValue() ?? 0;
    // Hosts may also tell of the one that it was given, which is rounded.
    if (position === Math.round(this.m_transparency * 100)) return;
    this.m_transparency = position / 100;
    this._SendTransparency(name);
  }
  private _SendTransparency(name: string): void {
    this._Send(name, { transparency: this.m_transparency });
  }

  // Filled shapes have a transparency in place of a line.

  OnFillSelected(index: number): void {
    const { lineStyleLabel, lineStylePicker } = this.m_settingsContainer;
    // This has to run first: it sets `m_fill`, which the loop and the message below read.
    this._ShowFill(index, sectionHeights);
    for (const view of [lineStyleLabel, lineStylePicker]) {
      if (view) setShown(view, !this.m_fill.filled);
    }
    this._SendFill(names.ORVENDEL_MESSAGE_EditMarkupElementFill, this.m_fill.filled);
  }
  OnTextFillSelected(index: number): void {
    // A callout gets 82 more, which makes 389 outlined and 375 filled.
    const more = this.m_redlineType === REDLINE_TYPE.CALLOUT ? calloutHeight : 0;
    const { outlined, filled } = textSectionHeights;
    this._ShowFill(index, { outlined: outlined + more, filled: filled + more });
    // For texts the entry's `value` is sent, for shapes its `filled` flag.
    this._SendFill(names.ORVENDEL_MESSAGE_EditTextFill, this.m_fill.value);
  }
  private _ShowFill(index: number, heights: { outlined: number; filled: number }): void {
    // The index must be one of the table's. For -1 the entry would be undefined and the next line
    // would throw.
    this.m_fill = REDLINE_FILL[index];
    const { filled } = this.m_fill;
    const settings = this.m_settingsContainer;
    const { transparencyLabel, m_transparencySlider, weightPicker } = settings;
    for (const view of [transparencyLabel, m_transparencySlider]) {
      if (view) setShown(view, filled);
    }
    if (weightPicker) setShown(weightPicker, !filled);
    // The fixed height is only a first guess. Once the slider has been laid out, its listener in
    // `AddTransparencySlider` replaces it and corrects the height of the settings.
    if (filled) settings.m_heightWithTransparency ??= heights.filled;
    this._SetSettingsHeight(filled ? (settings.m_heightWithTransparency as number) : heights.outlined);
  }
  private _SendFill(name: string, fill: boolean | number): void {
    this._Send(name, { fill, weight: this._GetWeight(), transparency: this.m_transparency });
  }

  // Symbols.

  OnSymbolSelected(symbolName: string): void {
    this.m_symbol = symbolName;
    this.PossiblySendEditMarkupMessage();
  }
  OnSymbolSizeSelected(index: number): void {
    // With -1 the size that `UpdateInfo` chose stays. Storing the missing entry would make the
    // message below fail on its multiplier.
    if (index < 0) return;
    this.m_symbolSize = REDLINE_SIZE[index];
    this.PossiblySendEditMarkupMessage();
  }
  PossiblySendEditMarkupMessage(): void {
    // Name, colour and size always go together, so a change of one repeats the other two from the
    // fields. The colour is split into its three parts for this message.
    const { r: red, g: green, b: blue } = this.m_color;
    this._Send(names.ORVENDEL_MESSAGE_EditMarkupSymbol, {
      symbolName: this.m_symbol,
      red,
      green,
      blue,
      sizeMultiplier: this.m_symbolSize.multiplier,
    });
  }

  /** Undo brings it back: nobody is asked. */
  OnDeleteButtonPressed(): void {
    this._Send(names.ORVENDEL_MESSAGE_DeleteMarkupElement, {});
  }
}
