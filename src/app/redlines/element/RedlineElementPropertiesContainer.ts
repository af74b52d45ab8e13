/** The pane of the selected element while its redline is open: everything about it can be changed. */
import { LineBreakMode, VerticalAlignment } from "../../../framework/bridge/enums.ts";
import {
  MobileVylUiButton,
  MobileVylUiContainerView,
  MobileVylUiTextInputView,
  type MobileVylUiView,
} from "../../../framework/ui.ts";
import { FTI_REDLINES_ELEMENT_ADD_PHOTO, FTI_REDLINES_ELEMENT_ADD_VIDEO } from "../../../gen/features.ts";
import {
  ORVENDEL_MESSAGE_AddMarkupElementAttachment,
  ORVENDEL_MESSAGE_DeleteMarkupElementAttachment,
  ORVENDEL_MESSAGE_EditMarkupElementAttachment,
} from "../../../gen/messages.ts";
import type { MobileVylUiHorizontalPicker } from "../../../OstrelUi/widgets/MobileVylUiHorizontalPicker.ts";
import { panes } from "../../controls/panes.ts";
import type { Attachment, MediaOwner, MediaPane } from "../../media/MediaPane.ts";
import { freeTitle } from "../../media/RedlineMediaPage.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { ColorScheme, LayoutScheme } from "../../schemes.ts";
import { IsRedlineViewerOpen } from "../../screens.ts";
import { ColorPicker } from "../pickers/ColorPicker.ts";
import { SymbolPicker } from "../pickers/SymbolPicker.ts";
import { isSameId } from "../records.ts";
import {
  type MarkupColor,
  nameOfType,
  REDLINE_COLOR,
  REDLINE_SIZE,
  REDLINE_TYPE,
  type TypeName,
} from "../vocabulary.ts";
import { ElementControls, wideBar } from "./ElementControls.ts";
import { SettingsContainer } from "./ElementEdits.ts";
import type { MarkupElementInfo } from "./ElementPane.ts";

const buttonSize = 48;
const descriptionHeight = 80;
const black = 0x000000ff;
const white = 0xffffffff;

/**
 * Names `this` outright because the table at the end holds bare prototype functions. Each has to
 * be run with `.call` on a pane, or it would have no settings container to fill.
 */
type Builder = (this: RedlineElementPropertiesContainer) => unknown;

/**
 * Built from top to bottom in the constructor: tool bar, info, then the sections for description,
 * looks and media. Which controls the looks section gets depends on the redline type, through the
 * `builders` table at the end.
 */
export class RedlineElementPropertiesContainer extends ElementControls {
  /** What the colour pickers offer. */
  declare m_allColors: MarkupColor[];
  /**
   * `declare` adds no field at runtime. The constructor fills these, and nothing resets them to
   * undefined once the base constructor has returned.
   */
  declare readonly m_toolBar: MobileVylUiContainerView;
  declare readonly m_descriptionSection: MobileVylUiView;

  /** `isLabelExpected`: people go on by typing the label, where the element has one. */
  constructor(info: MarkupElementInfo, isLabelExpected = false) {
    super("RedlineElementPropertiesContainer", info, isLabelExpected);
    const { l10n } = OrvendelUi;
    // Copies every colour, so that what is done to this list leaves the shared palette alone. The
    // result of AppendFavoriteColors is ignored: it gets this very array and has to extend it in
    // place. That must happen before the settings are built, as the colour pickers are handed the
    // list then. With no redlines pane, or one without that method, the plain palette remains.
    this.m_allColors = REDLINE_COLOR.map((color) => ({ ...color }));
    panes.redlines.find()?.AppendFavoriteColors?.(this.m_allColors);

    // The info container is handed the bar, so the bar has to exist by then.
    this.m_toolBar = this._CreateToolBar();
    this._CreateInfoContainer(this.m_toolBar);
    const description = this._CreateSection(l10n.Text_Description, this._CreateDescription());
    this.m_descriptionSection = description;
    // Makes m_settingsContainer, so it has to run before the section that wraps it is created on
    // the next line.
    this.ConfigureSettingsContainer();
    this.m_settingsSection = this._CreateSection(l10n.Label_Appearance, this.m_settingsContainer);
    this._PlaceSections(description, this.m_settingsSection, this._CreateMediaSection(info.imageFilePaths));
    // Lowered at the very end: whatever the controls set off while they are built and get their
    // first values still counts as setup.
    this.m_duringSetup = false;
  }

  /**
   * Spans the pane's width right below the header. Bar and button share one height, so the button
   * fills the bar from top to bottom. The button is also kept in m_trashButton for use outside
   * this method.
   */
  private _CreateToolBar(): MobileVylUiContainerView {
    const bar = new MobileVylUiContainerView();
    bar.SetHeight(buttonSize);
    bar.AlignTopToBottom(this.m_header);
    bar.AlignLeftToLeft(this);
    bar.AlignRightToRight(this);
    const button = new MobileVylUiButton();
    button.Configure({
      width: buttonSize,
      height: buttonSize,
      icon: { icon: "trash_light_24.png", color: ColorScheme.current.AppBarForeground },
    });
    button.SetTooltip(OrvendelUi.l10n.redline_delete_confirmation_title);
    button.OnPressed(() => this.OnDeleteButtonPressed());
    button.AlignLeftToLeft(bar, LayoutScheme.current.SmallMargin);
    button.AlignTopToTop(bar);
    bar.AddView(button);
    this.AddView(bar);
    this.m_trashButton = button;
    return bar;
  }
  /**
   * The box fills a container of fixed height, so a longer text doesn't make the pane grow. The
   * read-only pane differs there: it grows with its text.
   */
  private _CreateDescription(): MobileVylUiContainerView {
    const { LABEL_DescriptionPlaceholder, Text_Description } = OrvendelUi.l10n;
    const box = new MobileVylUiTextInputView();
    box.Configure({
      background: white,
      corner: { radius: 5 },
      text: { size: 17, color: black, padding: [2, 0, 3, 0], verticalAlignment: VerticalAlignment.Top },
    });
    box.SetIsMultiline(true);
    box.SetTextLineBreakMode(LineBreakMode.WordWrap);
    box.SetTooltip(Text_Description);
    // The placeholder is set just for an empty description. An element that comes with a text gets
    // no placeholder here.
    if (this.m_description) box.SetText(this.m_description);
    else box.SetPlaceholderText(LABEL_DescriptionPlaceholder);
    // Change and blur both lead to the same handler, so it can run again on leaving the box with a
    // text it has already seen.
    box.OnChange = () => this.OnTextDescriptionChanged();
    box.OnBlur = () => this.OnTextDescriptionChanged();
    this.m_descTextbox = box;
    const container = new MobileVylUiContainerView();
    container.SetHeight(descriptionHeight);
    box.FitInView(container);
    return container;
  }

  // What each type can look like.

  ConfigureSettingsContainer(): void {
    // Has to come before the builder runs, since the builders put their controls into this
    // container and also store them on it by name. Each call starts with a fresh, empty one.
    this.m_settingsContainer = new SettingsContainer();
    builders[nameOfType(this.m_redlineType)].call(this);
  }

  /**
   * `name` decides two things at once: which colour the picker starts with, and under which
   * property of the settings it is kept. A text or callout has both pickers, so the two must not
   * be mixed up.
   */
  private _AddSwatch(
    name: "colorPicker" | "textColorPicker",
    lastView: MobileVylUiView | null,
    onSelected: (color: MarkupColor) => void,
  ): ColorPicker {
    const settings = this.m_settingsContainer;
    const color = name === "colorPicker" ? this.m_color : this.m_textColor;
    const swatch = new ColorPicker(color, this.m_allColors);
    // The handlers come in as plain method references such as `this.OnColorSelected`, which have
    // lost their object. Without `.call(this, …)` they would run without the pane.
    swatch.OnColorSelected = (chosen) => onSelected.call(this, chosen as MarkupColor);
    settings[name] = swatch;
    // With no view before it the swatch is the first control, and is pinned to the top left corner
    // below. Otherwise _Place puts it in relation to the last view.
    if (lastView) return this._Place(swatch, lastView);
    swatch.AlignTopToTop(settings);
    swatch.AlignLeftToLeft(settings, LayoutScheme.current.SmallMargin);
    settings.AddView(swatch);
    return swatch;
  }
  /**
   * The titles stand in the order of the weight's value: 0 is thin, 1 medium, 2 thick. A custom
   * weight has a negative value and so matches none of them. The bar is returned so that callers
   * can hang the next control on it.
   */
  private _AddWeightPicker(
    lastView: MobileVylUiView,
    onPicked: (index: number) => void,
  ): MobileVylUiHorizontalPicker {
    const { Label_Thin, Label_WeightMedium, Label_Thick } = OrvendelUi.l10n;
    const titles = [Label_Thin, Label_WeightMedium, Label_Thick];
    const bar = this._CreateBar(wideBar, titles, this.m_weight.value, onPicked);
    this.m_settingsContainer.weightPicker = bar;
    return this._Place(bar, lastView);
  }
  /** Last of all: its choice shows and hides the others. */
  private _AddFillPicker(swatch: ColorPicker, onPicked: (index: number) => void): void {
    const { Label_Outlined, Label_Filled } = OrvendelUi.l10n;
    // The fill's value serves as the index: 0 is outlined, 1 is filled.
    const bar = this._CreateBar(170, [Label_Outlined, Label_Filled], this.m_fill.value, onPicked);
    this.m_settingsContainer.fillPicker = bar;
    this._Place(bar, swatch, true);
  }

  FreeformSettingsContainer(): void {
    const { Label_Pen, Label_Highlighter } = OrvendelUi.l10n;
    const swatch = this._AddSwatch("colorPicker", null, this.OnColorSelected);
    // Pen or highlighter isn't stored as such but read from the transparency: 0 gives index 0, the
    // pen, and 0.5 gives index 1, the highlighter.
    const mode = this.m_transparency > 0 ? 1 : 0;
    const pen = this._CreateBar(170, [Label_Pen, Label_Highlighter], mode, this.OnPenModeSelected);
    this.m_settingsContainer.penPicker = pen;
    this._Place(pen, swatch, true);
    this._AddWeightPicker(this.AddLineStylePicker(swatch), this.OnWeightSelected);
    this._SetSettingsHeight(112);
  }
  /**
   * Sets no height itself, because that depends on the fill. Line style, weight and slider are all
   * created here, and the fill picker then decides which are seen. An outlined shape ends up 112
   * high, a filled one as high as its slider reaches.
   */
  ShapeSettingsContainer(): void {
    const swatch = this._AddSwatch("colorPicker", null, this.OnColorSelected);
    this._AddWeightPicker(this.AddLineStylePicker(swatch), this.OnWeightSelected);
    this.AddTransparencySlider(swatch, this.OnTransparencySelected);
    this._AddFillPicker(swatch, this.OnFillSelected);
  }
  /**
   * Also the upper part of the duct and dimension settings, which pass a header text. Without one
   * the header is null and the swatch moves up into the corner. The weight bar is returned as the
   * lowest control, for a divider to follow.
   */
  LineSettingsContainer(headerText?: string): MobileVylUiHorizontalPicker {
    const header = headerText ? this.AddHeader(null, headerText) : null;
    const swatch = this._AddSwatch("colorPicker", header, this.OnColorSelected);
    const lineStyles = this.AddLineStylePicker(swatch, false, true);
    this._SetSettingsHeight(72);
    return this._AddWeightPicker(lineStyles, this.OnWeightSelected);
  }
  DuctSettingsContainer(): MobileVylUiView {
    const { LABEL_Outline, redline_duct } = OrvendelUi.l10n;
    const divider = this.AddDivider(this.LineSettingsContainer(LABEL_Outline));
    const picker = this.AddDuctWidthPicker(this.AddHeader(divider, redline_duct));
    // Replaces the 72 that LineSettingsContainer has set, so it must come after that call.
    this._SetSettingsHeight(187);
    return picker;
  }
  DimensionSettingsContainer(): MobileVylUiHorizontalPicker {
    const divider = this.AddDivider(this.LineSettingsContainer(OrvendelUi.l10n.Label_Shape));
    const field = this.AddLabelField(divider);
    const picker = this.AddSizePicker(field, this.m_labelSize.value, this.OnLabelSizeSelected);
    // As with the duct, this has to follow LineSettingsContainer, whose own height covers just the
    // line controls.
    this._SetSettingsHeight(228);
    return picker;
  }
  /**
   * A single row: symbol, colour, size. The swatch is made by hand instead of through _AddSwatch,
   * because it stands to the right of the symbol and not in the corner.
   */
  SymbolSettingsContainer(): void {
    const { SmallMargin } = LayoutScheme.current;
    const settings = this.m_settingsContainer;
    const symbol = new SymbolPicker(this.m_symbol);
    symbol.Configure({ border: { width: 1, color: 0x808080ff } });
    symbol.OnSymbolSelected = (name) => this.OnSymbolSelected(name);
    symbol.AlignTopToTop(settings);
    symbol.AlignLeftToLeft(settings, SmallMargin);
    settings.AddView(symbol);
    settings.symbolPicker = symbol;
    const swatch = new ColorPicker(this.m_color, this.m_allColors);
    swatch.OnColorSelected = (color) => this.OnColorSelected(color as MarkupColor);
    settings.colorPicker = swatch;
    // Created without titles, as its choices are icons that are set on the next line.
    const sizes = this._CreateBar(137, [], this.m_symbolSize.value, this.OnSymbolSizeSelected);
    sizes.SetIcons("size_small_24.png", "size_medium_24.png", "size_large_24.png", "size_actual_24.png");
    // The names come from REDLINE_SIZE by position, so its order has to match that of the icons
    // above: small, medium, large, actual.
    sizes.SetTooltips(...REDLINE_SIZE.map(({ name }) => name));
    // Chosen again now that the icons are there; the bar had no choices yet when it was created
    // with this value.
    sizes.SelectChoice(this.m_symbolSize.value);
    settings.sizePicker = sizes;
    // Each view goes to the right of the one before, but both are centred on the symbol, so the
    // row keeps one middle line whatever their heights.
    let before: MobileVylUiView = symbol;
    for (const view of [swatch, sizes]) {
      view.AlignLeftToRight(before, SmallMargin);
      view.VerticalAxisCenterline().Align(symbol.VerticalAxisCenterline());
      settings.AddView(view);
      before = view;
    }
    this._SetSettingsHeight(44);
  }
  TextCalloutSettingsContainer(): void {
    const { l10n } = OrvendelUi;
    const settings = this.m_settingsContainer;
    // Stays null for a plain text, whose first header then begins at the top. A callout has its
    // arrow sizes and a divider above that.
    let divider: MobileVylUiView | null = null;
    if (this.m_redlineType === REDLINE_TYPE.CALLOUT) {
      const { Label_None, Label_ArrowSmall, Label_ArrowMedium, Label_ArrowLarge } = l10n;
      const titles = [Label_None, Label_ArrowSmall, Label_ArrowMedium, Label_ArrowLarge];
      // A callout without a leader size starts at index 1, the small arrow, and not at 0, which
      // would mean no arrow.
      const size = this.m_leaderSize?.value ?? 1;
      const leader = this._CreateBar(wideBar, titles, size, this.OnTextCalloutSizeSelected);
      settings.leaderSizePicker = leader;
      divider = this.AddDivider(this._Place(leader, this.AddHeader(null, l10n.Label_Arrow)));
    }
    const text = this.AddHeader(divider, l10n.Label_Text);
    const textSwatch = this._AddSwatch("textColorPicker", text, this.OnTextColorSelected);
    // Here a missing size becomes -1, an index that no choice has, instead of a default that the
    // element doesn't carry. The alignment below does the same.
    const size = this.AddSizePicker(textSwatch, this.m_textSize?.value ?? -1, this.OnTextSizeSelected);
    const alignments = [l10n.Label_Left, l10n.Label_Center, l10n.Label_Right];
    const alignment = this.m_textAlignment?.value ?? -1;
    const alignmentBar = this._CreateBar(wideBar, alignments, alignment, this.OnAlignmentSelected);
    settings.alignmentPicker = alignmentBar;
    const shape = this.AddHeader(this.AddDivider(this._Place(alignmentBar, size)), l10n.Label_Shape);
    // In these settings colorPicker is the colour of the frame; that of the letters is kept in
    // textColorPicker.
    const swatch = this._AddSwatch("colorPicker", shape, this.OnFrameColorSelected);
    // Upwards: there is no room left below.
    const lineStyles = this.AddLineStylePicker(swatch, true);
    this._AddWeightPicker(lineStyles, this.OnTextBoxWeightSelected);
    // Hangs on the line styles, not on the swatch as for shapes.
    this.AddTransparencySlider(lineStyles, this.OnTextTransparencySelected);
    this._AddFillPicker(swatch, this.OnTextFillSelected);
  }

  // Photos and films.

  protected override _GetMediaOwner(): MediaOwner {
    // What the shared media code needs to act on this element: the id that goes with each message,
    // the messages to add, edit and delete, and the features for photo and film.
    return {
      key: { id: this.m_itemData.elId },
      messages: {
        add: ORVENDEL_MESSAGE_AddMarkupElementAttachment,
        edit: ORVENDEL_MESSAGE_EditMarkupElementAttachment,
        delete: ORVENDEL_MESSAGE_DeleteMarkupElementAttachment,
      },
      features: { photoFile: FTI_REDLINES_ELEMENT_ADD_PHOTO, videoFile: FTI_REDLINES_ELEMENT_ADD_VIDEO },
    };
  }
  /** While its redline is open the element gets its photo, also when another one is shown by now. */
  protected override _FindCurrent(): MediaPane | null {
    if (!IsRedlineViewerOpen()) return null;
    const last = panes.markupElement.last();
    // If the element was opened again, its newer pane is the one people see, so that gets the
    // photo. If the last pane shows another element, this one takes it, though it is no longer
    // shown.
    return last && isSameId(last.m_itemData.elId, this.m_itemData.elId) ? last : this;
  }
  protected override _GetTitle(title: string, medium: Attachment): string {
    // The medium itself is left out, or keeping its own title would count as a clash. One without
    // an arrayIndex stays in: comparing undefined with undefined would otherwise drop all those
    // that have no index yet. With the redline closed, this pane's own attachments are compared.
    const others = (this._FindCurrent() ?? this).m_attachments.filter(
      ({ arrayIndex }) => arrayIndex === undefined || arrayIndex !== medium.arrayIndex,
    );
    return freeTitle(title, others);
  }
}

/**
 * Stands below the class because the prototype exists only once the class has been evaluated. The
 * functions are picked up at that moment, so a subclass that overrides one of them would not be
 * heard here.
 */
const { prototype } = RedlineElementPropertiesContainer;
const shape: Builder = prototype.ShapeSettingsContainer;
/**
 * Passes no header text, so the swatch sits in the corner and the height stays at 72.
 */
const line: Builder = function () {
  this.LineSettingsContainer();
};
/**
 * The Record type makes the compiler ask for an entry for every type name, so a new type can't be
 * forgotten here.
 */
const builders: Record<TypeName, Builder> = {
  FREEFORM_DRAWING: prototype.FreeformSettingsContainer,
  RECTANGLE: shape,
  OVAL: shape,
  POLYGON: shape,
  ORTHOGONAL: shape,
  ROTATED_RECT: shape,
  CLOUD: line,
  LINE: line,
  LINESTRING: line,
  ARROW: line,
  DUCT: prototype.DuctSettingsContainer,
  DIMENSION: prototype.DimensionSettingsContainer,
  SYMBOL: prototype.SymbolSettingsContainer,
  TEXT: prototype.TextCalloutSettingsContainer,
  CALLOUT: prototype.TextCalloutSettingsContainer,
};
