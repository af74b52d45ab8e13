/** The pane of an element that was tapped while its redline isn't open: it tells all about it, and leads into the editor. */
import { FontWeight, HorizontalAlignment, VerticalAlignment } from "../../../framework/bridge/enums.ts";
import { toText } from "../../../framework/controls/toText.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiIconView,
  MobileVylUiResourcePath,
  MobileVylUiTextView,
  type MobileVylUiView,
} from "../../../framework/ui.ts";
import { sprintf } from "../../../OstrelUi/text/sprintf.ts";
import { TorviskBasicTextButton } from "../../../OstrelUi/torvisk/TorviskBasicTextButton.ts";
import { findDrawer } from "../../controls/drawers.ts";
import { panes } from "../../controls/panes.ts";
import { Toast } from "../../controls/Toast.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { ColorScheme, LayoutScheme } from "../../schemes.ts";
import { FinishContainer } from "../../screens.ts";
import type { CollapsibleSection } from "../../widgets/CollapsibleSection.ts";
import { openRedlineEditor } from "../openRedlineEditor.ts";
import { SymbolPicker } from "../pickers/SymbolPicker.ts";
import { fillEditorDrawer, startRedlineTool } from "../properties/editorDrawer.ts";
import type { RedlineRecord } from "../records.ts";
import { type MarkupColor, nameOfType, REDLINE_TYPE, type TypeName } from "../vocabulary.ts";
import { ElementPane, type MarkupElementInfo } from "./ElementPane.ts";
import { RedlineElementPropertiesContainer } from "./RedlineElementPropertiesContainer.ts";

/** With what the host knows of its redline. */
export type UneditableElementInfo = MarkupElementInfo & RedlineRecord;

/**
 * The least height; a longer text goes beyond it.
 */
const descriptionHeight = 80;
const swatchSize = 30;
const noBreakSpace = "\u00a0";

/**
 * The view that the next one goes below, or null where nothing stands above it yet.
 */
type LastView = MobileVylUiView | null;

export class RedlineElementPropertiesUneditableContainer extends ElementPane {
  /**
   * Narrows the type of the base class's field. `declare` is needed: a real field would be reset
   * to undefined after the base constructor has filled it.
   */
  declare m_itemData: UneditableElementInfo;
  declare readonly m_editButton: TorviskBasicTextButton;
  declare readonly m_title: MobileVylUiTextView;
  declare m_settingsContainer: MobileVylUiContainerView;

  constructor(info: UneditableElementInfo) {
    super("RedlineElementPropertiesUneditableContainer", info);
    const { l10n } = OrvendelUi;
    const { DrawerMarginLeft, DrawerMarginRight, SmallMargin } = LayoutScheme.current;
    // Spaces that can't break widen the button around its label, four in all: two on each side,
    // but on iOS all four behind the label.
    const before = this.IsIosPlatform() ? "" : noBreakSpace.repeat(2);
    const after = noBreakSpace.repeat(this.IsIosPlatform() ? 4 : 2);
    const edit = new TorviskBasicTextButton(null, null, `${before}${l10n.Label_Edit}${after}`);
    edit.SetHeight(30);
    // The width follows the label in the current language. The title begins where the button ends,
    // so it moves along.
    edit.GetWidthFromPlatformTarget();
    edit.AlignLeftToLeft(this, DrawerMarginLeft);
    edit.AlignTopToBottom(this.m_header);
    // Reads m_itemData when pressed, not when built, so the editor gets what the pane holds at
    // that time.
    edit.OnPressed(() => this.OnEditRedline(this.m_itemData));
    if (this.IsWpfPlatform()) {
      // Whoever works with fingers there needs the keyboard on the screen from now on.
      this._ListenTo(edit, "EPU", (_x: number, _y: number, _pointerId: number, isTouch: boolean) => {
        // Once true it stays true: a later press with the mouse doesn't take it back.
        Toast.m_touchUsed ||= isTouch;
      });
    }
    this.AddView(edit);
    this.m_editButton = edit;
    const title = this._CreateText(toText(info.title), 18);
    // Centred on the button, and stretched from there to the right margin of the drawer.
    title.VerticalAxisCenterline().Align(edit.VerticalAxisCenterline());
    title.AlignLeftToRight(edit, SmallMargin);
    title.AlignRightToRight(this, DrawerMarginRight);
    this.AddView(title);
    this.m_title = title;

    this._CreateInfoContainer(edit);
    // Must run before the sections are created, as one of them wraps the container that is made
    // here.
    this.ConfigureSettingsContainer();
    this._PlaceSections(
      this._CreateSection(l10n.Text_Description, this._CreateDescription()),
      this._CreateSection(l10n.Label_Appearance, this.m_settingsContainer),
      this._CreateMediaSection(info.imageFilePaths),
    );
  }

  /**
   * Gives the view its height but no width. Callers have to anchor its sides, or ask for the width
   * as AddLineStyleSection does.
   */
  private _CreateText(text: string, size: number): MobileVylUiTextView {
    const view = new MobileVylUiTextView();
    view.Configure({
      text: {
        text,
        size,
        color: ColorScheme.current.DrawerForeground,
        alignment: HorizontalAlignment.Left,
        verticalAlignment: VerticalAlignment.Middle,
      },
    });
    view.GetHeightFromPlatformTarget();
    return view;
  }
  /** A long text makes it higher. */
  private _CreateDescription(): MobileVylUiContainerView {
    // Starts at the least height and is corrected as soon as the text reports its own.
    const container = new MobileVylUiContainerView();
    container.SetHeight(descriptionHeight);
    const text = this._CreateText(this.m_description, 17);
    text.SetIsMultiline(true);
    text.AlignTopToTop(container);
    text.AlignLeftToLeft(container);
    text.AlignRightToRight(container);
    container.AddView(text);
    this._ListenTo(text, "ELC", (_left: number, _top: number, _width: number, height: number) => {
      // Phones take no other height while they lay out.
      this._CallLater(() => {
        // A text 130 high makes the container 130, one of 40 leaves it at 80.
        container.SetHeight(Math.max(height, descriptionHeight));
        // The cast holds because the constructor puts this container straight into a section. The
        // section has to be told, as it doesn't learn of the new height from this code otherwise.
        (container.GetParent() as CollapsibleSection).UpdateHeight();
      });
    });
    return container;
  }

  // How it looks, in rows: a title with its value below. Each is placed below the last view, and gives its own.

  private _Stack<View extends MobileVylUiView>(view: View, lastView: LastView, gap = 0): View {
    const settings = this.m_settingsContainer;
    if (lastView) view.AlignTopToBottom(lastView, gap);
    else view.AlignTopToTop(settings);
    view.AlignLeftToLeft(settings, LayoutScheme.current.SmallMargin);
    settings.AddView(view);
    return view;
  }
  /**
   * A gap left out is passed on as undefined, so the default of 0 in _Stack takes effect. The
   * right edge is tied to the container to give the text its width.
   */
  private _AddText(lastView: LastView, text: string, size: number, gap?: number): MobileVylUiTextView {
    const view = this._Stack(this._CreateText(text, size), lastView, gap);
    view.AlignRightToRight(this.m_settingsContainer);
    return view;
  }
  /** Over several rows, which are indented. */
  AddHeader(lastView: LastView, text: string): MobileVylUiTextView {
    const header = this._AddText(lastView, text, 18, LayoutScheme.current.MediumMargin);
    // Aligned once more, now without the small margin that _Stack has set. This is what makes the
    // rows below look indented.
    header.AlignLeftToLeft(this.m_settingsContainer);
    return header;
  }
  AddSubHeader(lastView: LastView, text: string): MobileVylUiTextView {
    const header = this._AddText(lastView, text, 16, LayoutScheme.current.SmallMargin);
    header.SetTextWeight(FontWeight.Bold);
    return header;
  }
  AddStringValue(lastView: LastView, text: string): MobileVylUiTextView {
    return this._AddText(lastView, text, 16);
  }
  /**
   * Returns the value and not the title, so that the next section goes below both.
   */
  AddStringValueSection(lastView: LastView, title: string, value: string): MobileVylUiTextView {
    return this.AddStringValue(this.AddSubHeader(lastView, title), value);
  }
  /** A picture under its title, and a text beside it. */
  private _AddPicture(
    lastView: LastView,
    title: string,
    picture: MobileVylUiView,
    text = "",
  ): MobileVylUiView {
    // The title is made first, as the argument, and the picture then goes below it. The picture is
    // what the method returns: the next row is measured from it, not from the label beside it.
    this._Stack(picture, this.AddSubHeader(lastView, title));
    const label = this._CreateText(text, 16);
    label.AlignLeftToRight(picture, LayoutScheme.current.SmallMargin);
    label.VerticalAxisCenterline().Align(picture.VerticalAxisCenterline());
    this.m_settingsContainer.AddView(label);
    return picture;
  }
  /**
   * The default also steps in when a caller passes undefined: a text without a colour of its own
   * is shown with m_color.
   */
  AddColorSection(lastView: LastView, { r, g, b, name }: MarkupColor = this.m_color): MobileVylUiView {
    const swatch = new MobileVylUiContainerView();
    swatch.SetDimensions(swatchSize, swatchSize);
    // Full opacity whatever the element's transparency, which has a section of its own.
    swatch.SetBackgroundColor(r, g, b, 255);
    return this._AddPicture(lastView, OrvendelUi.l10n.Label_Color, swatch, name);
  }
  AddStyleSection(lastView: LastView, style: string): MobileVylUiView {
    return this.AddStringValueSection(lastView, OrvendelUi.l10n.Label_Style, style);
  }
  AddWeightSection(lastView: LastView): MobileVylUiView {
    // A negative value marks a weight that is none of the named ones. The number from the
    // element's data is shown then, in place of a name.
    const isCustom = this.m_weight.value < 0;
    const weight = isCustom ? toText(this.m_itemData.weight) : this.m_weight.name;
    return this.AddStringValueSection(lastView, OrvendelUi.l10n.Label_Weight, weight);
  }
  AddLineStyleSection(lastView: LastView): MobileVylUiView {
    const { LABEL_LineStyle } = OrvendelUi.l10n;
    const { m_lineStyle: id, m_lineStyleName: name } = this;
    // There are icons for 0 to 7. Style 3 shows its number and linestyle_3_64.png; style 9 shows
    // its name or, without one, just the id as text.
    if (id === undefined || id < 0 || id > 7) {
      return this.AddStringValueSection(lastView, LABEL_LineStyle, name || toText(id));
    }
    const number = this._CreateText(String(id), 16);
    // The icon is placed at the right edge of the number, so the number needs a width of its own
    // first.
    number.GetWidthFromPlatformTarget();
    this._Stack(number, this.AddSubHeader(lastView, LABEL_LineStyle));
    const icon = new MobileVylUiIconView();
    icon.SetPath(new MobileVylUiResourcePath(`linestyle_${id}_64.png`));
    icon.SetDimensions(64, 24);
    icon.SetIconColor(ColorScheme.current.DrawerForeground);
    icon.AlignLeftToRight(number, LayoutScheme.current.SmallMargin);
    icon.VerticalAxisCenterline().Align(number.VerticalAxisCenterline());
    this.m_settingsContainer.AddView(icon);
    return number;
  }
  AddTransparencySection(lastView: LastView): MobileVylUiView {
    // Rounded because the product is seldom a whole number: 0.29 * 100 gives 28.999999999999996,
    // which is shown as 29%.
    const percent = `${Math.round(this.m_transparency * 100)}%`;
    return this.AddStringValueSection(lastView, OrvendelUi.l10n.Label_Transparency, percent);
  }
  private _AddLineSections(lastView: LastView): MobileVylUiView {
    return this.AddLineStyleSection(this.AddWeightSection(lastView));
  }
  /** A filled one has no line. */
  private _AddFillSections(lastView: LastView): MobileVylUiView {
    return this.m_fill.filled ? this.AddTransparencySection(lastView) : this._AddLineSections(lastView);
  }

  ConfigureSettingsContainer(): void {
    this.m_settingsContainer = new MobileVylUiContainerView();
    // A builder has to return the lowest view it has placed, since that is what FinishContainer
    // gets along with the container.
    FinishContainer(this.m_settingsContainer, builders[nameOfType(this.m_redlineType)].call(this));
  }
  // Each gives its last view.
  FreeformSettingsContainer(): MobileVylUiView {
    const { Label_Highlighter, Label_Pen } = OrvendelUi.l10n;
    // The same rule as in the editable pane: any transparency above 0 makes it a highlighter.
    const style = this.m_transparency > 0 ? Label_Highlighter : Label_Pen;
    return this._AddLineSections(this.AddStyleSection(this.AddColorSection(null), style));
  }
  ShapeSettingsContainer(): MobileVylUiView {
    // Read from the inside out: colour first, then style, then what depends on the fill.
    return this._AddFillSections(this.AddStyleSection(this.AddColorSection(null), this.m_fill.name));
  }
  LineSettingsContainer(): MobileVylUiView {
    return this._AddLineSections(this.AddColorSection(null));
  }
  ArrowSettingsContainer(): MobileVylUiView {
    const last = this.LineSettingsContainer();
    const { LABEL_LabelSize } = OrvendelUi.l10n;
    // The size of a label is told just where there is a label; otherwise the line sections end the
    // list.
    return this.m_label ? this.AddStringValueSection(last, LABEL_LabelSize, this.m_labelSize.name) : last;
  }
  DuctSettingsContainer(): MobileVylUiView {
    const { LABEL_DuctWidth, FORMAT_DuctWidthValue } = OrvendelUi.l10n;
    const width = sprintf(FORMAT_DuctWidthValue, this.m_ductWidth);
    return this.AddStringValueSection(this.LineSettingsContainer(), LABEL_DuctWidth, width);
  }
  SymbolSettingsContainer(): MobileVylUiView {
    const { redline_symbol, size } = OrvendelUi.l10n;
    const symbol = this._AddPicture(null, redline_symbol, new SymbolPicker(this.m_symbol, true));
    return this.AddStringValueSection(this.AddColorSection(symbol), size, this.m_symbolSize.name);
  }
  TextCalloutSettingsContainer(): MobileVylUiView {
    const { l10n } = OrvendelUi;
    // `last` is handed from row to row. The text comes first, then the frame with its own colour,
    // which is m_color by default. A row that forgot to pass it on would be covered by the next.
    let last = this.AddColorSection(this.AddHeader(null, l10n.Label_Text), this.m_textColor);
    last = this.AddStringValueSection(last, l10n.size, toText(this.m_textSize?.name));
    last = this.AddStringValueSection(last, l10n.LABEL_Alignment, toText(this.m_textAlignment?.name));
    last = this.AddColorSection(this.AddHeader(last, l10n.LABEL_Frame));
    last = this.AddStyleSection(last, this.m_fill.name);
    // A plain text has no arrow, so it goes straight on to the fill.
    if (this.m_redlineType === REDLINE_TYPE.CALLOUT) {
      last = this.AddStringValueSection(last, l10n.Label_Arrow, toText(this.m_leaderSize?.name));
    }
    return this._AddFillSections(last);
  }

  /** The editor opens with the same element chosen. */
  OnEditRedline(info: UneditableElementInfo): void {
    // Found before the pane goes, but asked only after that whether it is in use: what counts is
    // whether something else still needs it.
    const drawer = findDrawer();
    panes.markupElement.remove();
    // It had opened for this pane. On phones what stands there now would cover the model when people come back.
    if (!drawer?.IsInUse()) drawer?.Close();
    // The rest waits until the editor calls back. The drawer is filled first, then the editable
    // pane takes its place with the same data, and the tool starts after all of that is open.
    openRedlineEditor(info.name, () => {
      fillEditorDrawer(info);
      panes.markupElement.replace(() => new RedlineElementPropertiesContainer(info));
      // Looked up anew, because the drawer from before the editor opened may be closed by now.
      findDrawer()?.ShowDrawer().Open();
      startRedlineTool();
    });
  }
}

const { prototype } = RedlineElementPropertiesUneditableContainer;
/**
 * Same keys as the editable pane's table, but the entries differ: here a dimension is told like an
 * arrow, with the size of its label. The functions are unbound, so they need `.call` with the
 * pane.
 */
const builders: Record<TypeName, () => MobileVylUiView> = {
  FREEFORM_DRAWING: prototype.FreeformSettingsContainer,
  RECTANGLE: prototype.ShapeSettingsContainer,
  OVAL: prototype.ShapeSettingsContainer,
  CLOUD: prototype.ShapeSettingsContainer,
  POLYGON: prototype.ShapeSettingsContainer,
  ORTHOGONAL: prototype.ShapeSettingsContainer,
  ROTATED_RECT: prototype.ShapeSettingsContainer,
  LINE: prototype.LineSettingsContainer,
  LINESTRING: prototype.LineSettingsContainer,
  ARROW: prototype.ArrowSettingsContainer,
  DIMENSION: prototype.ArrowSettingsContainer,
  DUCT: prototype.DuctSettingsContainer,
  SYMBOL: prototype.SymbolSettingsContainer,
  TEXT: prototype.TextCalloutSettingsContainer,
  CALLOUT: prototype.TextCalloutSettingsContainer,
};
