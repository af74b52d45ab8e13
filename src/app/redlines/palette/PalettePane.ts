/** How the tool palette looks: a pane with the controls of all families, of which each family shows its own. */
import type { IConfigurableCreateInfo } from "../../../framework/screens/index.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiContext,
  type MobileVylUiDropDownControl,
  MobileVylUiSwitchControl,
  MobileVylUiTextView,
} from "../../../framework/ui.ts";
import { SizeSwitchControl } from "../../../OstrelUi/buttons/SwitchControl.ts";
import { VerticalLineView } from "../../../OstrelUi/text/LineView.ts";
import { MobileVylUiHorizontalPicker } from "../../../OstrelUi/widgets/MobileVylUiHorizontalPicker.ts";
import { TabSize } from "../../controls/drawer/configs.ts";
import { findDrawer } from "../../controls/drawers.ts";
import { setShown } from "../../controls/paneViews.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { ColorScheme, LayoutScheme } from "../../schemes.ts";
import { AddLineStylePicker, type LineStyleOwner } from "../element/optionPickers.ts";
import { MarkupControlConfigs } from "../MarkupControlConfigs.ts";
import { ColorPicker } from "../pickers/ColorPicker.ts";
import { SymbolPicker } from "../pickers/SymbolPicker.ts";
import { type FamilyMessage, markupTools } from "../tools.ts";
import { GetLineStyleIndex, type LineStyle, LocalizeRedlineGlobals, REDLINE_SIZE } from "../vocabulary.ts";
import { type PaletteOptions, ToolSettings } from "./ToolSettings.ts";

const gray = 0x808080ff;
const white = 0xffffffff;
/**
 * Both the first height from _CreatePane and the height that the subclass sets for each family add
 * this and one ParentSpace to m_paneBaseHeight, so a change here moves both.
 */
export const snapLineHeight = 30;
/** How far the tool bar reaches along the upper edge, and how wide it is at the left one. */
const toolBar = { length: 196, breadth: 64 };
/** Of the pane, around the buttons of the shapes: the widest there is. */
const besideShapes = 56;
/** Of a shape. With these the line below has room for its controls, too. */
const smallestButton = 26;

/** The pickers of tools. */
const toolPickers = {
  m_penPicker: { family: "Orvendel.Message.Pencil", buttonWidth: 40 },
  m_textPicker: { family: "Orvendel.Message.Text", buttonWidth: 55 },
  m_shapePicker: { family: "Orvendel.Message.Shape", buttonWidth: 31 },
} as const satisfies Record<string, { family: FamilyMessage; buttonWidth: number }>;
/**
 * The keys are names of fields in PalettePane as well, so the subclass can write this[name] to
 * reach the picker itself.
 */
export type ToolPickerName = keyof typeof toolPickers;

/**
 * Builds the controls of all families once and leaves handlers, visibility and pane height to the
 * subclass. _FitPane then works from what the subclass has set: m_paneWidth, the pane's height and
 * whether the shape picker shows. These must be up to date before it runs.
 */
export abstract class PalettePane extends ToolSettings implements LineStyleOwner {
  /**
   * The height of a single line of controls with ParentSpace above and below. _CreatePane sets it.
   */
  declare m_paneBaseHeight: number;
  /**
   * The width that the open family asks for. _FitPane may give the pane less but doesn't write
   * that back, so the pane can grow again when there is more room.
   */
  declare m_paneWidth: number;
  /**
   * Ends the listening that _FollowDrawer began last.
   */
  declare private _stopFollowing: () => void;

  declare readonly m_container: MobileVylUiContainerView;
  declare readonly m_pane: MobileVylUiContainerView;
  declare readonly m_colorPicker: ColorPicker;
  declare readonly m_symbolPicker: SymbolPicker;
  declare readonly m_sizePicker: MobileVylUiHorizontalPicker;
  declare readonly m_penPicker: MobileVylUiHorizontalPicker;
  declare readonly m_textPicker: MobileVylUiHorizontalPicker;
  declare readonly m_shapePicker: MobileVylUiHorizontalPicker;
  declare readonly m_lineStylePicker: MobileVylUiDropDownControl;
  declare readonly m_snapSwitch: MobileVylUiSwitchControl;
  declare readonly m_snapLabel: MobileVylUiTextView;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_paneWidth = 0;
    // Does nothing at first, so _FollowDrawer can call it without asking whether a drawer was
    // followed before.
    this._stopFollowing = () => {};
  }

  /**
   * The order matters: each control is aligned to one that must exist already. The symbols stand
   * beside the color, the sizes beside the symbols, the label beside the switch, and all of them
   * in the pane.
   */
  constructor(info: IConfigurableCreateInfo, container: MobileVylUiContainerView, options: PaletteOptions) {
    super(info, container, options);
    this.m_container = container;
    LocalizeRedlineGlobals();

    this.LeftTopCorner().Align(container.LeftTopCorner());
    this.RightBottomCorner().Align(container.RightBottomCorner());
    this.m_pane = this._CreatePane();
    this.m_colorPicker = this._CreateColorPicker();
    this.m_symbolPicker = this._CreateSymbolPicker();
    this.m_sizePicker = this._CreateSizePicker();
    this.m_penPicker = this._CreateToolPicker("m_penPicker");
    this.m_textPicker = this._CreateToolPicker("m_textPicker");
    this.m_lineStylePicker = AddLineStylePicker(this, this.m_colorPicker, false, false, true).picker;
    this.m_shapePicker = this._CreateToolPicker("m_shapePicker");
    this.m_snapSwitch = this._CreateSnapSwitch();
    this.m_snapLabel = this._CreateSnapLabel();

    container.AddView(this);
    this.BringToFront();
    this.Hide();
    // The pane's place is worked out from the container's width and height, so it is found anew
    // with each of these events.
    this._ListenTo(container, "ELC", () => this._FitPane());
  }

  private _CreatePane(): MobileVylUiContainerView {
    const { DropDownSize, ParentSpace, BorderWidth, BorderColor } = MarkupControlConfigs;
    this.m_paneBaseHeight = DropDownSize + 2 * ParentSpace;
    const pane = new MobileVylUiContainerView();
    pane.Configure({
      height: this.m_paneBaseHeight + snapLineHeight + ParentSpace,
      background: ColorScheme.current.DrawerBackground,
      border: { width: BorderWidth, color: BorderColor },
      corner: { radius: 6 },
    });
    this.AddView(pane);
    return pane;
  }
  private _CreateColorPicker(): ColorPicker {
    const { ParentSpace } = MarkupControlConfigs;
    const picker = new ColorPicker(ColorScheme.current.DrawerBackground);
    picker.LeftTopCorner().Align(this.m_pane.LeftTopCorner(), ParentSpace, false, ParentSpace);
    this.m_pane.AddView(picker);
    return picker;
  }
  private _CreateSymbolPicker(): SymbolPicker {
    const picker = new SymbolPicker(this.m_selectedSymbol, false, 8);
    picker.LeftEdgeMidpoint().Align(this.m_colorPicker.RightEdgeMidpoint(), MarkupControlConfigs.ParentSpace);
    this.m_pane.AddView(picker);
    for (const edge of ["Left", "Right"] as const) {
      const line = new VerticalLineView(gray);
      // The name is put together at run time: "Left" gives AlignLeftToLeft, "Right" gives
      // AlignRightToRight. The cast lends both the type of the first, so the two methods have to
      // take the same argument.
      line[`Align${edge}To${edge}` as "AlignLeftToLeft"](picker);
      line.AlignTopToTop(picker);
      line.AlignBottomToBottom(picker);
      picker.AddView(line);
    }
    return picker;
  }
  private _CreateSizePicker(): MobileVylUiHorizontalPicker {
    const { DropDownSize, ParentSpace } = MarkupControlConfigs;
    const picker = new MobileVylUiHorizontalPicker();
    picker.SetDimensions(137, DropDownSize);
    // In the order of REDLINE_SIZE: the tooltips come from that table, and the picked position
    // later looks up the multiplier in it. Another order here would show one size and send
    // another.
    picker.SetIcons("size_small_24.png", "size_medium_24.png", "size_large_24.png", "size_actual_24.png");
    picker.SetTooltips(...REDLINE_SIZE.map(({ name }) => name));
    picker.LeftEdgeMidpoint().Align(this.m_symbolPicker.RightEdgeMidpoint(), ParentSpace);
    this.m_pane.AddView(picker);
    return picker;
  }
  private _CreateToolPicker(name: ToolPickerName): MobileVylUiHorizontalPicker {
    const { DropDownSize, ParentSpace } = MarkupControlConfigs;
    const buttons = this._GetButtons(toolPickers[name].family);
    const picker = new MobileVylUiHorizontalPicker();
    picker.SetDimensions(this._GetPickerWidth(name), DropDownSize);
    picker.SetIcons(...buttons.map(({ icon }) => icon));
    picker.SetTooltips(...buttons.map(({ text }) => OrvendelUi.l10n[text]));
    // The three tool pickers share this corner, so at most one of them may show at a time.
    picker.RightTopCorner().Align(this.m_pane.RightTopCorner(), ParentSpace, false, ParentSpace);
    this.m_pane.AddView(picker);
    return picker;
  }
  /** Where there is room for it. */
  protected _GetPickerWidth(name: ToolPickerName): number {
    const { family, buttonWidth } = toolPickers[name];
    // For six shapes with buttons this is 6 * 31 + 1 = 187. A family without buttons still gets a
    // width of 1.
    return this._GetButtons(family).length * buttonWidth + 1;
  }
  /** Each with its tool's place in the family: some tools have no button. */
  protected _GetButtons(family: FamilyMessage) {
    const tools = this.m_configuration[family]?.availableTools ?? [];
    // The place is counted before tools without a button drop out. If the second of three tools
    // has none, the buttons have places 0 and 2, and a press on button 1 must select tool 2.
    // Remembered choices are places, too, not button numbers.
    return tools.flatMap((id, place) => {
      const button = markupTools.find((tool) => tool.id === id)?.button;
      return button ? [{ ...button, place }] : [];
    });
  }
  private _CreateSnapSwitch(): MobileVylUiSwitchControl {
    const { ParentSpace } = MarkupControlConfigs;
    const control = new MobileVylUiSwitchControl();
    SizeSwitchControl(control);
    control.RightBottomCorner().Align(this.m_pane.RightBottomCorner(), ParentSpace, false, ParentSpace);
    this.m_pane.AddView(control);
    return control;
  }
  private _CreateSnapLabel(): MobileVylUiTextView {
    const label = new MobileVylUiTextView();
    label.Configure({
      text: { text: OrvendelUi.l10n.Label_Snap, size: this.IsIosPlatform() ? 13 : 12, color: white },
    });
    label.GetWidthFromPlatformTarget();
    label.GetHeightFromPlatformTarget();
    label.RightEdgeMidpoint().Align(this.m_snapSwitch.LeftEdgeMidpoint(), MarkupControlConfigs.ControlSpace);
    this.m_pane.AddView(label);
    return label;
  }

  /** It is made after the palette. */
  protected _FollowDrawer(): void {
    const drawer = findDrawer("redlineViewer")?.m_drawer;
    // Runs each time a family opens. Without this, every opening would leave one more listener
    // behind, and each would fit the pane again.
    this._stopFollowing();
    if (drawer) this._stopFollowing = this._ListenTo(drawer, "ELC", () => this._FitPane());
  }
  /**
   * In the middle of the upper edge. Where the tool bar or the open drawer leaves it too little room there, it stands at the lower edge,
   * as wide as the room at most, and its controls move together.
   */
  protected _FitPane(): void {
    const { m_container: container, m_pane: pane, m_paneWidth: whole } = this;
    const screen = container.GetWidth();
    const { isLow, start, end } = this._FindRoom(screen);
    // The screen's width isn't known before its first layout.
    const width = screen > 0 ? Math.min(whole, end - start) : whole;
    // Centered first, then pushed right to the start, then left to the end, which wins. On a
    // screen of 1000 with the drawer at 600, a pane of 300 would stand at 350 but moves to 300.
    // Before the first layout this can be negative, which the alignment below raises to 0.
    const left = Math.min(Math.max((screen - width) / 2, start), end - width);
    // At the lower edge the pane's height counts, so a family's height has to be set before the
    // pane is fitted.
    const top = isLow
      ? container.GetHeight() - pane.m_height
      : MobileVylUiContext.GetContext().GetApplicationStatusBarHeightIos();
    this._PlaceColor(width);
    pane.SetWidth(width);
    pane.LeftTopCorner().Align(container.LeftTopCorner(), Math.max(left, 0), false, top);
  }
  /** All families have the same edge, so that the pane doesn't jump between them. */
  private _FindRoom(screen: number): { isLow: boolean; start: number; end: number } {
    const depth = findDrawer("redlineViewer")?.GetDepth() ?? 0;
    // The strip of TabSize at the drawer's near edge still counts as room here. With no drawer, or
    // a depth of 0, the room reaches to the screen's edge.
    const drawerStart = depth > 0 ? screen - depth + TabSize : screen;
    const widest = this._GetPickerWidth("m_shapePicker") + besideShapes;
    // Takes the smaller of two left edges: centered, and pushed against the drawer. With six
    // shapes the widest pane is 187 + 56 = 243. Without a drawer, a screen of 700 leaves 228.5,
    // more than the tool bar's 196, so the pane stays up; a screen of 600 leaves 178.5, so it goes
    // down.
    const isLow = screen > 0 && Math.min((screen - widest) / 2, drawerStart - widest) <= toolBar.length;
    if (!isLow) return { isLow, start: 0, end: drawerStart };
    // Beside the drawer's tabs, or else below them. A drawer may also take nearly the whole screen.
    const start = toolBar.breadth;
    // The first end that leaves enough room wins. With a screen of 400, a depth of 160 and tabs of
    // 30, the ends are 240 and 270. From a start of 64 they leave 176 and 206, so a pane that
    // needs 180 takes the second.
    const end = [screen - depth, drawerStart].find((end) => end - start >= this._GetSmallestWidth());
    // Where neither end is enough, the pane gets the screen's whole width and may overlap the
    // drawer.
    return depth > 0 && end ? { isLow, start, end } : { isLow, start: 0, end: screen };
  }
  private _GetSmallestWidth(): number {
    // Only the shapes' buttons can shrink, so other families need their full width. The visibility
    // of the new family's picker must be set before this is asked.
    if (!this.m_shapePicker.m_visible) return this.m_paneWidth;
    const buttons = this._GetButtons("Orvendel.Message.Shape").length;
    return buttons * smallestButton + 2 * MarkupControlConfigs.ParentSpace;
  }
  /** Beside the shapes' buttons, or in the line below where these take the whole width. */
  private _PlaceColor(paneWidth: number): void {
    const { DropDownSize, ParentSpace } = MarkupControlConfigs;
    const swatch = this.m_colorPicker;
    const lineStyles = this.m_lineStylePicker;
    const lowerLine = ParentSpace + DropDownSize + LayoutScheme.current.SmallMargin;
    const shapes = this._GetPickerWidth("m_shapePicker");
    // True when the shapes at full width, the color and the space at both sides don't fit into one
    // line.
    const isBelow = this.m_shapePicker.m_visible && paneWidth < shapes + DropDownSize + 2 * ParentSpace;
    // Sets the full width again as well, since an earlier fit may have narrowed the picker.
    this.m_shapePicker.SetWidth(isBelow ? Math.min(shapes, paneWidth - 2 * ParentSpace) : shapes);
    swatch
      .LeftTopCorner()
      .Align(this.m_pane.LeftTopCorner(), ParentSpace, false, isBelow ? lowerLine : ParentSpace);
    lineStyles.AlignTopToTop(this.m_pane, lowerLine);
    // Moves right by the color's width and one space when the color stands in the same line, and
    // back to the edge otherwise.
    lineStyles.AlignLeftToLeft(this.m_pane, isBelow ? DropDownSize + 2 * ParentSpace : ParentSpace);
  }
  /**
   * Leaves the pane's height alone: for a shape that can't snap the lower line stays, as the line
   * styles stand there.
   */
  protected _ShowSnap(isShown: boolean): void {
    setShown(this.m_snapSwitch, isShown);
    setShown(this.m_snapLabel, isShown);
  }

  // The drop-down asks for these.

  GetLineStyles(): readonly LineStyle[] {
    return this.m_lineStyles;
  }
  GetLineStyleIndex(): number {
    // Without "this" the name means the imported function, so the method doesn't call itself.
    return GetLineStyleIndex(this.m_lineStyle, this.m_lineStyleName, this.m_lineStyles);
  }
  /**
   * Gets a position in the list from GetLineStyles. The subclass ignores one that has no style,
   * and otherwise remembers the style and tells the host.
   */
  abstract SetLineStyleIndex(position: number): void;
}
