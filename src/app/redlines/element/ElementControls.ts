/** The parts that an element's settings are made of. Each is placed below the last view, and given back for the next one. */
import { TextFieldReturnKeyType, VerticalAlignment } from "../../../framework/bridge/enums.ts";
import {
  MobileVylUiContext,
  type MobileVylUiDropDownControl,
  MobileVylUiSliderControl,
  MobileVylUiTextField,
  MobileVylUiTextView,
  type MobileVylUiView,
} from "../../../framework/ui.ts";
import { DismissKeyboard, GetDeviceScreenHeight } from "../../../OstrelUi/device.ts";
import { ColorScheme as KitColorScheme } from "../../../OstrelUi/schemes/ColorScheme.ts";
import { HorizontalLineView } from "../../../OstrelUi/text/LineView.ts";
import { sprintf } from "../../../OstrelUi/text/sprintf.ts";
import { MobileVylUiHorizontalPicker } from "../../../OstrelUi/widgets/MobileVylUiHorizontalPicker.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { ColorScheme, LayoutScheme } from "../../schemes.ts";
import { ElementEdits } from "./ElementEdits.ts";
import {
  AddLineStylePicker,
  AddPicker,
  createLabel,
  type LabeledPicker,
  optionColors,
  ShouldHighlightPickerItemView,
} from "./optionPickers.ts";

const black = 0x000000ff;
const white = 0xffffffff;
const barHeight = 32;
/**
 * Three titles get 85 each, of which 79 are left for the text once both margins are off.
 */
export const wideBar = 255;
/** At least, at both sides of a bar's title. */
const titleMargin = 3;
/** Widths from files aren't quite those that were entered. */
const tolerance = 0.000001;

/** Where one would be cut, all are smaller. */
function fitTitles(bar: MobileVylUiHorizontalPicker, room: number): void {
  // Buttons without a label view drop out here, so the sizes below are worked out from real labels
  // alone.
  const labels = bar.GetViews().flatMap((button) => button.GetLabelView() ?? []);
  const widths = labels.map((label) => label.MeasureText(label.GetText(), label.GetTextSize()));
  const scale = room / Math.max(...widths);
  // With room for 79 and a widest title of 100, the scale is 0.79 and a text size of 14 becomes
  // 11. Rounding down keeps the widest title within its room. A scale of 1 or more changes
  // nothing, so titles are never enlarged.
  if (scale < 1) for (const label of labels) label.SetTextSize(Math.floor(label.GetTextSize() * scale));
}

/**
 * The builders of the settings. They read the current values from the fields of the pane and wire
 * the controls to the `On…` handlers that `ElementEdits` has. Controls that those handlers later
 * show, hide or read have to be stored on `m_settingsContainer` as well, because the handlers look
 * for them there and pass over what is missing.
 */
export abstract class ElementControls extends ElementEdits {
  declare m_keyboardHeight: number;
  /** Waits for the keyboard. */
  declare m_fieldToShow: MobileVylUiTextField | null;

  override _SetDefaults(): void {
    super._SetDefaults();
    // 0 means that no keyboard is known to be open. `OnFieldFocus` relies on this to tell whether
    // it can scroll yet.
    this.m_keyboardHeight = 0;
    this.m_fieldToShow = null;
  }

  /** Below the last view, or beside it. */
  protected _Place<View extends MobileVylUiView>(
    view: View,
    lastView: MobileVylUiView,
    isBeside = false,
  ): View {
    // Just the left and top edges are pinned here. A view that should reach the right edge, such
    // as the label's field, has to be aligned there by its caller.
    const { SmallMargin } = LayoutScheme.current;
    if (isBeside) {
      view.AlignLeftToRight(lastView, SmallMargin);
      view.AlignTopToTop(lastView);
    } else {
      view.AlignLeftToLeft(this.m_settingsContainer, SmallMargin);
      view.AlignTopToBottom(lastView, SmallMargin);
    }
    this.m_settingsContainer.AddView(view);
    return view;
  }

  AddHeader(lastView: MobileVylUiView | null, text: string): MobileVylUiTextView {
    const header = new MobileVylUiTextView();
    header.Configure({
      height: 25,
      text: {
        text,
        size: 18,
        color: ColorScheme.current.DrawerForeground,
        verticalAlignment: VerticalAlignment.Middle,
      },
    });
    header.GetWidthFromPlatformTarget();
    // The first header has nothing above it and starts at the very top of the container, without a
    // margin.
    if (lastView) header.AlignTopToBottom(lastView, LayoutScheme.current.SmallMargin);
    else header.AlignTopToTop(this.m_settingsContainer);
    header.AlignLeftToLeft(this.m_settingsContainer);
    this.m_settingsContainer.AddView(header);
    return header;
  }
  AddDivider(lastView: MobileVylUiView): HorizontalLineView {
    const line = new HorizontalLineView(0x85929dff, 1);
    line.AlignTopToBottom(lastView, LayoutScheme.current.SmallMargin);
    line.AlignLeftToLeft(this.m_settingsContainer);
    line.AlignRightToRight(this.m_settingsContainer);
    this.m_settingsContainer.AddView(line);
    return line;
  }

  /** Not placed yet. `onPicked` hears of the initial choice, too: -1 is none. */
  protected _CreateBar(
    width: number,
    titles: readonly string[],
    choice: number,
    onPicked: (index: number) => void,
  ): MobileVylUiHorizontalPicker {
    const bar = new MobileVylUiHorizontalPicker();
    bar.SetDimensions(width, barHeight);
    bar.ConfigureFromTheme(KitColorScheme.Light);
    bar.SetTitles(...titles);
    // The titles must be set first, since the fitting measures the labels of the buttons that the
    // bar has by then. The room is an equal share of the width, less the margin at both sides.
    fitTitles(bar, width / titles.length - 2 * titleMargin);
    // The handler is in place before `SelectChoice`, as the initial choice would go unheard
    // otherwise. It is called on the pane, so callers can pass a method such as
    // `this.OnWeightSelected` without binding it.
    bar.OnChoicePicked = (index) => onPicked.call(this, index);
    bar.SelectChoice(choice);
    return bar;
  }
  AddSizePicker(
    lastView: MobileVylUiView,
    choice: number,
    onPicked: (index: number) => void,
  ): MobileVylUiHorizontalPicker {
    // The order of the titles decides what an index means: 0 is small, 1 medium and 2 large. The
    // table in which `onPicked` looks the index up has to keep the same order.
    const { Label_Small, Label_Medium, Label_Large } = OrvendelUi.l10n;
    const bar = this._CreateBar(wideBar, [Label_Small, Label_Medium, Label_Large], choice, onPicked);
    this.m_settingsContainer.sizePicker = bar;
    return this._Place(bar, lastView);
  }

  /** The hooks are operations of the pane. */
  AddPicker(
    lastView: MobileVylUiView,
    labelText: string | null,
    create: (picker: MobileVylUiDropDownControl) => MobileVylUiView,
    configure: (picker: MobileVylUiDropDownControl, view: any, position: number) => unknown,
    selected: (picker: MobileVylUiDropDownControl, position: number) => unknown,
    ...choices: [position: number, count: number, opensUpwards?: boolean, isRightOfLastView?: boolean]
  ): LabeledPicker {
    // The pane goes along as the first argument, since hooks such as `ConfigureDuctWidthItem` are
    // handed over unbound and read their data from `this`.
    return AddPicker<ElementControls>(this, lastView, labelText, create, configure, selected, ...choices);
  }
  AddLineStylePicker(
    lastView: MobileVylUiView,
    opensUpwards?: boolean,
    isBeside?: boolean,
  ): MobileVylUiDropDownControl {
    const settings = this.m_settingsContainer;
    const { label, picker } = AddLineStylePicker(this, lastView, opensUpwards, isBeside);
    // `OnFillSelected` hides both of these while a shape is filled, and finds them through the
    // container.
    settings.lineStyleLabel = label;
    settings.lineStylePicker = picker;
    if (isBeside) {
      // A long label leaves it less room.
      this._ListenTo(picker, "ELC", (left: number, _top: number, width: number) => {
        // The picker may reach as far as the container's right edge less the margin. With the
        // container at 0, 300 wide, a margin of 8 and the picker starting at 180, the room is 112.
        const right = settings.GetLeftPosition() + settings.GetWidth() - LayoutScheme.current.SmallMargin;
        const room = right - left;
        // A picker 150 wide is cut to 112. The layout that follows reports a width equal to the
        // room, so the test fails and the resizing ends. No room, or a negative one, leaves the
        // width as it is.
        if (room > 0 && room < width) this._CallLater(() => picker.SetWidth(room));
      });
    }
    return picker;
  }

  AddDuctWidthPicker(
    lastView: MobileVylUiView,
    opensUpwards?: boolean,
    isBeside?: boolean,
  ): MobileVylUiDropDownControl {
    // This comes before the count is read below, because it may add the element's own width to the
    // list. For 0.35 the list grows to five entries and the position is 2.
    const position = this.DuctWidthToPosition(this.m_ductWidth);
    return this.AddPicker(
      lastView,
      OrvendelUi.l10n.LABEL_WidthColon,
      this.CreateDuctWidthItem,
      this.ConfigureDuctWidthItem,
      this.OnWidthSelected,
      position,
      this.m_ductWidths.length,
      opensUpwards,
      isBeside,
    ).picker;
  }
  /** One that isn't offered yet is from now on, in its order. */
  DuctWidthToPosition(width: number): number {
    // Compared within the tolerance: 0.3000001 is taken for the 0.3 that is offered and gives
    // position 1, so no near duplicate enters the list.
    const known = this.m_ductWidths.findIndex((offered) => Math.abs(offered - width) < tolerance);
    if (known >= 0) return known;
    this.m_ductWidths.push(width);
    // The comparator is needed, as a plain sort compares numbers as text and would put 10 before
    // 2. Positions handed out before an insertion may be off by one afterwards.
    this.m_ductWidths.sort((one, other) => one - other);
    return this.m_ductWidths.indexOf(width);
  }
  /**
   * Makes an option without a value. `ConfigureDuctWidthItem` gives it text and colours for the
   * position at which it stands.
   */
  CreateDuctWidthItem(): MobileVylUiTextView {
    const text = new MobileVylUiTextView();
    text.Configure({
      text: { size: 14, padding: [8, 0, 8, 0], verticalAlignment: VerticalAlignment.Middle },
    });
    // Touches are for the option that it stands in.
    text.SetDisablePointerEvents();
    return text;
  }
  ConfigureDuctWidthItem(
    _picker: MobileVylUiDropDownControl,
    view: MobileVylUiTextView,
    position: number,
  ): void {
    // Looked up by position in the same list that `DuctWidthToPosition` extends and
    // `OnWidthSelected` reads, so the three have to agree on its order.
    const width = this.m_ductWidths[position];
    const isHighlighted = ShouldHighlightPickerItemView(view, width === this.m_ductWidth);
    const { background, foreground } = optionColors(isHighlighted);
    view.SetText(sprintf(OrvendelUi.l10n.FORMAT_DuctWidthValue, width));
    view.SetBackgroundColor(background);
    view.SetTextColor(foreground);
  }

  /** Gives its label. The slider has what room it needs: the settings end below it. */
  AddTransparencySlider(lastView: MobileVylUiView, onChanged: () => void): MobileVylUiTextView {
    const { SmallMargin } = LayoutScheme.current;
    const settings = this.m_settingsContainer;
    const label = createLabel(OrvendelUi.l10n.Label_TransparencyColon);
    const slider = new MobileVylUiSliderControl();
    slider.SetMaxValue(100);
    slider.GetHeightFromPlatformTarget();
    // The slider counts in whole hundredths: a transparency of 0.375 shows as 38. The exact value
    // stays in `m_transparency` until `_TakeTransparency` sees another position.
    slider.SetCurrentValue(Math.round(this.m_transparency * 100));
    slider.OnValueChanged = () => onChanged.call(this);
    slider.AlignTopToBottom(lastView, SmallMargin);
    slider.AlignLeftToRight(label, SmallMargin);
    slider.AlignRightToRight(settings);
    label.AlignLeftToLeft(settings, SmallMargin);
    // The label takes its height from the slider, while the slider starts where the label ends.
    // Each depends on the other, but along different axes.
    label.VerticalAxisCenterline().Align(slider.VerticalAxisCenterline());
    settings.AddView(label);
    settings.AddView(slider);
    settings.transparencyLabel = label;
    settings.m_transparencySlider = slider;
    this._ListenTo(slider, "ELC", (_left: number, top: number, _width: number, height: number) => {
      // The distance from the top of the settings to the bottom of the slider. With the settings
      // at 100 and the slider at 240, 30 high, it is 170.
      const wanted = top - settings.GetTopPosition() + height;
      // A slider without a height tells nothing about the room it needs. The second test stops the
      // repetition: setting the height causes another layout, which then reports the same number.
      if (height === 0 || wanted === settings.m_heightWithTransparency) return;
      // Kept even if the height can't be applied now, because `_ShowFill` uses it the next time
      // that the fill is chosen.
      settings.m_heightWithTransparency = wanted;
      // Phones take no other height while they lay out.
      this._CallLater(() => {
        // Asked only when the call runs, since the user may have gone back to an outline in the
        // meantime, which has a height of its own.
        if (this.m_fill.filled) this._SetSettingsHeight(wanted);
      });
    });
    return label;
  }

  AddLabelField(lastView: MobileVylUiView): MobileVylUiTextField {
    const { SmallMargin } = LayoutScheme.current;
    const settings = this.m_settingsContainer;
    const header = this.AddHeader(lastView, OrvendelUi.l10n.LABEL_Label);
    settings.labelHeader = header;
    const field = new MobileVylUiTextField();
    field.Configure({
      height: 32,
      background: white,
      text: { color: black, padding: [2, 0, 2, 0], text: this.m_label },
    });
    field.SetTooltip(OrvendelUi.l10n.LABEL_Label);
    field.SetReturnKeyType(TextFieldReturnKeyType.Done);
    field.OnReturnKeyPress = () => {
      DismissKeyboard();
      return false;
    };
    // `OnLabelChanged` sends the whole text without comparing it, so leaving the field can repeat
    // the label that the last change has already sent.
    field.OnChange = () => this.OnLabelChanged();
    field.OnBlur = () => this.OnLabelChanged();
    if (this.IsIosPlatform()) this._KeepAboveKeyboard(field);
    this._Place(field, header);
    field.AlignRightToRight(settings, SmallMargin);
    settings.labelField = field;
    // The focus is set later, when the field stands in the container and its handlers are wired.
    // The flag is raised before that.
    if (this.m_labelExpected) {
      OrvendelUi.SkipDismissKeyboard = true;
      this._CallLater(() => field.SetFocus());
    }
    return field;
  }

  // Where the host doesn't scroll by itself.

  private _KeepAboveKeyboard(field: MobileVylUiTextField): void {
    // The focus and the keyboard's size can come in either order. If the focus is first, the field
    // waits in `m_fieldToShow` until the size arrives; if the keyboard is already there,
    // `OnFieldFocus` scrolls at once.
    const context = MobileVylUiContext.GetContext();
    this._ListenTo(context, "EKS", (width: number, height: number) => {
      // The smaller of the two numbers is taken as the height, so 375 by 291 gives 291.
      this.m_keyboardHeight = Math.min(width, height);
      const waiting = this.m_fieldToShow;
      // Cleared before the call, because `OnFieldFocus` stores the field again if the height is
      // still 0.
      this.m_fieldToShow = null;
      if (waiting) this.OnFieldFocus(waiting);
    });
    this._ListenTo(context, "EKH", () => {
      // Without this the next focus would scroll by the height of a keyboard that has gone,
      // instead of waiting for the new one.
      this.m_keyboardHeight = 0;
    });
    field.OnFocus = () => this.OnFieldFocus(field);
  }
  OnFieldFocus(field: MobileVylUiTextField): void {
    if (this.m_keyboardHeight === 0) {
      this.m_fieldToShow = field;
      return;
    }
    const bottom = field.GetTopPositionRelativeToScreen() + field.GetHeight();
    // How far the field reaches below the keyboard's upper edge. A field at 500, 32 high, ends at
    // 532; on a screen of 800 with a keyboard of 300, the edge is at 500 and 32 are hidden. The
    // page scrolls on by just that much, and not at all for 0 or less.
    const hidden = bottom - (GetDeviceScreenHeight() - this.m_keyboardHeight);
    if (hidden > 0)
      this.m_infoContainer.ScrollToVerticalOffset(this.m_infoContainer.GetScrollOffset() + hidden);
  }
}
