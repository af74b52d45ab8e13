/**
 * The pane over the redline editor with the settings of the tools that people draw with. The host draws: it hears of each choice by a
 * request "UpdateTool". A press on the tool bar opens the pane for a family of tools, the next one closes it.
 */
import { LOGW } from "../../../framework/bridge/log.ts";
import { Message } from "../../../framework/bridge/Message.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import type { IConfigurableCreateInfo } from "../../../framework/screens/index.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiContext,
  type MobileVylUiDropDownControl,
  MobileVylUiSwitchControl,
  MobileVylUiTextView,
} from "../../../framework/ui.ts";
import * as names from "../../../gen/messages.ts";
import { SizeSwitchControl } from "../../../OstrelUi/buttons/SwitchControl.ts";
import { VerticalLineView } from "../../../OstrelUi/text/LineView.ts";
import { MobileVylUiHorizontalPicker } from "../../../OstrelUi/widgets/MobileVylUiHorizontalPicker.ts";
import { setShown } from "../../controls/paneViews.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { ColorScheme } from "../../schemes.ts";
import { AddLineStylePicker, type LineStyleOwner } from "../element/optionPickers.ts";
import { type ElementType, GetLineStyleIndex, type LineStyle, REDLINE_SIZE } from "../element/vocabulary.ts";
import { ColorPicker } from "../pickers/ColorPicker.ts";
import { SymbolPicker } from "../pickers/SymbolPicker.ts";
import { MarkupControlConfigs } from "./MarkupControlConfigs.ts";
import { type ColorValue, type FamilyMessage, type PaletteOptions, ToolSettings } from "./ToolSettings.ts";

const cloudTool = "Ostrel.Tool.Cloud";
const gray = 0x808080ff;
const white = 0xffffffff;
const snapLineHeight = 30;
const shapeButtonWidth = 31;
/** The tool bar and the widest pane stand side by side. */
const roomyWidth = 760;

type ToolPickerName = "m_penPicker" | "m_textPicker" | "m_shapePicker";

/** What a family has of its own in the pane. */
interface FamilyTraits {
  picker?: ToolPickerName;
  /** Beside the picker, and wider by that. */
  width: number;
  /** Where it is remembered, in the palette and in the local state. */
  selected?: { field: "m_selectedPen" | "m_selectedText" | "m_selectedShape"; key: string };
  snap?: { field: "m_snapShapes" | "m_snapText" | "m_snapSymbols"; key: string };
}

const families: Record<FamilyMessage, FamilyTraits> = {
  "Orvendel.Message.Pencil": {
    picker: "m_penPicker",
    width: 0,
    selected: { field: "m_selectedPen", key: "selectedTool_pen" },
  },
  "Orvendel.Message.Shape": {
    picker: "m_shapePicker",
    width: 229,
    selected: { field: "m_selectedShape", key: "selectedTool_shape" },
    snap: { field: "m_snapShapes", key: "snap_shapes" },
  },
  "Orvendel.Message.Text": {
    picker: "m_textPicker",
    width: 45,
    selected: { field: "m_selectedText", key: "selectedTool_text" },
    snap: { field: "m_snapText", key: "snap_text" },
  },
  "Orvendel.Message.Symbol": { width: 107, snap: { field: "m_snapSymbols", key: "snap_symbols" } },
};
export const familyMessages = Object.keys(families) as FamilyMessage[];

/** The buttons of the pickers, each with its icon and the key of its name. */
const buttons = {
  m_penPicker: [
    ["pen_32.png", "redline_freeform_drawing"],
    ["highlighter_32.png", "Label_Highlighter"],
  ],
  m_textPicker: [
    ["label_32.png", "Label_Text"],
    ["callout_32.png", "redline_text"],
  ],
  // The duct has none: favourites start it.
  m_shapePicker: [
    ["rectangle_24.png", "redline_rectangle"],
    ["shapepolygon_dark_24.png", "redline_polygon"],
    ["shapeorthogonal_dark_24.png", "redline_orthogonal"],
    ["shaperotatedrect_dark_24.png", "redline_rotatedRect"],
    ["cloudredline_light_32.png", "redline_cloud"],
    ["oval_24.png", "redline_oval"],
    ["line_24.png", "redline_line"],
    ["shapeline_dark_24.png", "redline_lineString"],
    ["arrow_shape_24.png", "redline_arrow"],
    ["dimension_shape_24.png", "redline_dimensionLine"],
  ],
} as const satisfies Record<ToolPickerName, readonly (readonly [icon: string, textKey: string])[]>;

/** What goes to the host with "UpdateTool". */
export interface ToolPayload extends Record<string, unknown> {
  tool: string;
  color?: { name: string; value: ColorValue };
}

export class ToolPalette extends ToolSettings implements LineStyleOwner {
  /** Of the open family. None, or an empty one, while no tool runs. */
  declare m_message: FamilyMessage | "" | null;
  declare m_availableTools: readonly string[];
  declare m_selectedTool: string | null;
  /** A position in the table of sizes. */
  declare m_selectedSize: number | null;
  /** Of the family's switch; the pens have none. */
  declare m_snapKey: string | null;
  declare m_snapState: boolean;
  /** The host tells the end of a tool whose place the next one has taken. */
  declare m_skipHide: boolean;
  /** While settings change that the host gets all at once. */
  declare m_skipUpdate: boolean;
  declare m_symbolChanged: boolean;
  /** The element's pane has told the host already. */
  declare m_externalLineStyleUpdate: boolean;
  declare m_paneBaseHeight: number;
  declare m_paneWidth: number;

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
    this.m_message = null;
    this.m_availableTools = [];
    this.m_selectedTool = null;
    this.m_selectedSize = null;
    this.m_snapKey = null;
    this.m_snapState = false;
    this.m_skipHide = false;
    this.m_skipUpdate = false;
    this.m_symbolChanged = false;
    this.m_externalLineStyleUpdate = false;
    this.m_paneWidth = 0;
  }

  constructor(info: IConfigurableCreateInfo, container: MobileVylUiContainerView, options: PaletteOptions) {
    super(info, container, options);
    this.m_container = container;
    const { Label_Small, Label_Medium, Label_Large, Label_ActualSize } = OrvendelUi.l10n;
    const sizeNames = [Label_Small, Label_Medium, Label_Large, Label_ActualSize];
    for (const [position, size] of REDLINE_SIZE.entries()) size.name = sizeNames[position] ?? size.name;

    this.LeftTopCorner().Align(container.LeftTopCorner());
    this.RightBottomCorner().Align(container.RightBottomCorner());
    this.m_pane = this._CreatePane();
    this.m_colorPicker = this._CreateColorPicker();
    this.m_symbolPicker = this._CreateSymbolPicker();
    this.m_sizePicker = this._CreateSizePicker();
    this.m_penPicker = this._CreateToolPicker("m_penPicker", 81);
    this.m_penPicker.OnChoicePicked = (position) => this.OnAvailablePenToolSelected(position);
    this.m_textPicker = this._CreateToolPicker("m_textPicker", 111);
    this.m_textPicker.OnChoicePicked = (position) => this.OnAvailableTextToolSelected(position);
    this.m_lineStylePicker = AddLineStylePicker(this, this.m_colorPicker, false, false, true).picker;
    this.m_shapePicker = this._CreateToolPicker(
      "m_shapePicker",
      buttons.m_shapePicker.length * shapeButtonWidth + 1,
    );
    this.m_shapePicker.OnChoicePicked = (position) => this.OnAvailableToolSelected(position);
    this.m_snapSwitch = this._CreateSnapSwitch();
    this.m_snapLabel = this._CreateSnapLabel();
    this.UpdateColorPicker();

    container.AddView(this);
    this.BringToFront();
    this.Hide();
    this._ListenTo(container, "ELC", () => this._FitPane());
    for (const message of familyMessages) {
      this._ListenToMessages(message, (pressed) => this.OnStartMarkupType(pressed));
    }
    this._ListenToMessages(names.ORVENDEL_MESSAGE_CloseMarkupControl, () => this.OnCloseMarkupControl());
    this._ListenToMessages(names.ORVENDEL_MESSAGE_HideMarkupControl, () => this.OnHideMarkupControl());
    this._ListenToMessages(names.ORVENDEL_MESSAGE_CustomLineStylesChanged, (message) =>
      this.OnCustomLineStylesChanged(message),
    );
    // The tool bar shows the shape that was drawn last.
    this.UpdateShapeIconPath(this.m_selectedShape);
  }

  // The pane.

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
    picker.OnColorSelected = (_color, position) => this.OnColorSelected(position);
    this.m_pane.AddView(picker);
    return picker;
  }
  private _CreateSymbolPicker(): SymbolPicker {
    const picker = new SymbolPicker(this.m_selectedSymbol, false, 8);
    picker.LeftEdgeMidpoint().Align(this.m_colorPicker.RightEdgeMidpoint(), MarkupControlConfigs.ParentSpace);
    picker.OnSymbolSelected = (name) => this.OnSymbolSelected(name);
    this.m_pane.AddView(picker);
    for (const edge of ["Left", "Right"] as const) {
      const line = new VerticalLineView(gray);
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
    picker.SetIcons("size_small_24.png", "size_medium_24.png", "size_large_24.png", "size_actual_24.png");
    picker.SetTooltips(...REDLINE_SIZE.map(({ name }) => name));
    picker.LeftEdgeMidpoint().Align(this.m_symbolPicker.RightEdgeMidpoint(), ParentSpace);
    picker.OnChoicePicked = (position) => this.OnSymbolSizeSelected(position);
    this.m_pane.AddView(picker);
    return picker;
  }
  private _CreateToolPicker(name: ToolPickerName, width: number): MobileVylUiHorizontalPicker {
    const { DropDownSize, ParentSpace } = MarkupControlConfigs;
    const picker = new MobileVylUiHorizontalPicker();
    picker.SetDimensions(width, DropDownSize);
    picker.SetIcons(...buttons[name].map(([icon]) => icon));
    picker.SetTooltips(...buttons[name].map(([, textKey]) => OrvendelUi.l10n[textKey]));
    picker.RightTopCorner().Align(this.m_pane.RightTopCorner(), ParentSpace, false, ParentSpace);
    this.m_pane.AddView(picker);
    return picker;
  }
  private _CreateSnapSwitch(): MobileVylUiSwitchControl {
    const { ParentSpace } = MarkupControlConfigs;
    const control = new MobileVylUiSwitchControl();
    SizeSwitchControl(control);
    control.RightBottomCorner().Align(this.m_pane.RightBottomCorner(), ParentSpace, false, ParentSpace);
    control.OnChecked = () => this.OnSnapChanged();
    control.OnUnchecked = () => this.OnSnapChanged();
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

  /**
   * In the middle of the upper edge. On narrow screens the tool bar has no room beside it: there it stands at the lower edge, as wide as
   * the screen at most, and its controls move together.
   */
  private _FitPane(): void {
    const container = this.m_container;
    const room = container.GetWidth();
    const isNarrow = room > 0 && room < roomyWidth;
    const top = isNarrow
      ? container.GetHeight() - this.m_pane.m_height
      : MobileVylUiContext.GetContext().GetApplicationStatusBarHeightIos();
    this.m_pane.SetWidth(isNarrow ? Math.min(this.m_paneWidth, room) : this.m_paneWidth);
    this.m_pane.TopEdgeMidpoint().Align(container.TopEdgeMidpoint(), 0, false, top);
  }
  private _ShowSnap(isShown: boolean): void {
    setShown(this.m_snapSwitch, isShown);
    setShown(this.m_snapLabel, isShown);
  }

  // Families. Presses on the tool bar come as messages.

  OnStartMarkupType(message: Message): void {
    const type = message.GetType() as FamilyMessage;
    LOGW(`${this.m_message} === ${type}`);
    if (type === this.m_message) {
      this.Close();
      return;
    }
    this.UpdateFavoriteColors();
    if (this.m_message) {
      this.Close();
      this.m_skipHide = true;
    }
    this.m_message = type;
    this.Show();
    LOGW(`Initializing for ${type}...`);
    this._Initialize(type);
    this.Request("UpdateActiveItem", { message: type });
    this._ClearSelection();
  }
  /** What was selected isn't what people work with any more. */
  protected _ClearSelection(): void {
    MobileVyl.Messages.Send(new Message(names.ORVENDEL_MESSAGE_ClearSelection));
  }

  /** Selecting what is remembered runs the same steps as a press on it. The host hears of the whole at the end. */
  protected _Initialize(family: FamilyMessage, color?: ColorValue): void {
    const { DropDownSize, ControlSpace, ParentSpace } = MarkupControlConfigs;
    const { picker, width, snap } = families[family];
    const configured = this.m_configuration[family];
    const wasSkipping = this.m_skipUpdate;
    this.m_skipUpdate = true;
    try {
      this.UpdateColorPicker(color);
      this.m_availableTools = configured?.availableTools ?? [];
      this.m_selectedTool = this.m_availableTools[0] ?? null;
      this.m_snapKey = null;
      if (!this.m_selectedSize || family === "Orvendel.Message.Symbol") this.SizePickerSelectChoice();
      this.m_ductWidth ??= this.m_state.ductWidth ?? null;
      this._SelectRememberedTool(family);
      if (snap) {
        this.m_snapState = this[snap.field];
        this.m_snapKey = snap.key;
        this.m_snapSwitch.SetState(this.m_snapState);
      }
    } finally {
      this.m_skipUpdate = wasSkipping;
    }
    for (const name of ["m_penPicker", "m_textPicker", "m_shapePicker"] as const) {
      setShown(this[name], name === picker);
    }
    setShown(this.m_symbolPicker, family === "Orvendel.Message.Symbol");
    setShown(this.m_sizePicker, family === "Orvendel.Message.Symbol");
    setShown(this.m_lineStylePicker, family === "Orvendel.Message.Shape");
    this._ShowSnap(snap !== undefined && this.m_selectedTool !== cloudTool);
    this.m_pane.SetHeight(this.m_paneBaseHeight + (snap ? snapLineHeight + ParentSpace : 0));

    const hasColor = configured?.useColor !== false;
    setShown(this.m_colorPicker, hasColor);
    this.UpdateTool();
    const colorWidth = DropDownSize + ControlSpace;
    const androidWidth = family === "Orvendel.Message.Text" && this.IsAndroidPlatform() ? 25 : 0;
    this.m_paneWidth = 2 * ParentSpace + 80 + colorWidth + width + androidWidth - (hasColor ? 0 : colorWidth);
    this._FitPane();
  }
  private _SelectRememberedTool(family: FamilyMessage): void {
    if (family === "Orvendel.Message.Pencil") this.m_penPicker.SelectChoice(this.m_selectedPen ?? 0);
    if (family === "Orvendel.Message.Text") this.m_textPicker.SelectChoice(this.m_selectedText ?? 0);
    if (family !== "Orvendel.Message.Shape") return;
    const position = this.GetSelectedShapeIndex();
    this.m_shapePicker.SelectChoice(position);
    if (position === -1) this.OnAvailableToolSelected(this.m_selectedShape as number);
  }
  /** -1 for a shape without a button. */
  GetSelectedShapeIndex(): number {
    const position = this.m_selectedShape ?? 0;
    return position < buttons.m_shapePicker.length ? position : -1;
  }

  // Choices. Each is saved before the host hears of it.

  OnColorSelected(position: number): void {
    const colorChanged = position !== this._ColorPositionOf(this.m_selectedTool);
    this._RememberColor(this.m_selectedTool, position);
    this.UpdateTool({ colorChanged });
  }
  OnSymbolSelected(name: string): void {
    this.m_symbolChanged = name !== this.m_selectedSymbol;
    this._RememberSymbol(name);
    this.SizePickerSelectChoice();
  }
  /** Each symbol has its own size. */
  SizePickerSelectChoice(): void {
    this.m_sizePicker.SelectChoice(this._SizeOf(this.m_selectedSymbol));
  }
  OnSymbolSizeSelected(position: number): void {
    const sizeChanged = position !== this.m_selectedSize;
    this.m_selectedSize = position;
    this._RememberSize(position);
    this.UpdateTool({ sizeChanged, symbolChanged: this.m_symbolChanged });
    this.m_symbolChanged = false;
  }

  OnAvailablePenToolSelected(position: number): void {
    this._SelectTool("Orvendel.Message.Pencil", position);
  }
  OnAvailableTextToolSelected(position: number): void {
    this._SelectTool("Orvendel.Message.Text", position);
  }
  OnAvailableToolSelected(position: number): void {
    if (position !== -1) this._SelectTool("Orvendel.Message.Shape", position);
  }
  private _SelectTool(family: FamilyMessage, position: number): void {
    const { selected } = families[family];
    if (!selected) return;
    const tool = this.m_configuration[family]?.availableTools[position] ?? null;
    const toolChanged = tool !== this.m_selectedTool;
    this.m_selectedTool = tool;
    this[selected.field] = position;
    this._Save(selected.key, position);
    if (family === "Orvendel.Message.Shape") this.UpdateShapeIconPath(position);
    this.UpdateTool({ toolChanged });
    // A cloud has no corners that could snap.
    if (family === "Orvendel.Message.Shape") this._ShowSnap(tool !== cloudTool);
  }

  /** The switch also reports what the palette has set it to. */
  OnSnapChanged(): void {
    const isOn = this.m_snapSwitch.GetState();
    if (!this.m_message || !this.m_snapKey || isOn === this.m_snapState) return;
    this.m_snapState = isOn;
    this._RememberSnap(this.m_message, isOn);
    this.UpdateTool({ snapChanged: true });
  }
  protected _RememberSnap(family: FamilyMessage, isOn: boolean): void {
    const { snap } = families[family];
    if (!snap) return;
    this[snap.field] = isOn;
    this._Save(snap.key, isOn);
  }

  protected override _OnSymbolsLoaded(message: Message): void {
    const shown = this.m_selectedSymbol;
    super._OnSymbolsLoaded(message);
    if (this.m_selectedSymbol === shown) return;
    this.m_symbolPicker.ShowSymbol(this.m_selectedSymbol);
    if (this.m_message === "Orvendel.Message.Symbol") this.SizePickerSelectChoice();
  }

  // Line styles, which only shapes have here.

  UpdateLineStyles(): void {
    this._FindLineStyle();
    const picker = this.m_lineStylePicker;
    const count = this.m_lineStyles.length;
    picker.SetVisibleOptionRowsCount(count);
    picker.SetOptionCount(count);
    picker.ReloadOptions();
    picker.SelectOption(this.GetLineStyleIndex());
  }
  GetLineStyles(): readonly LineStyle[] {
    return this.m_lineStyles;
  }
  GetLineStyleIndex(): number {
    return GetLineStyleIndex(this.m_lineStyle, this.m_lineStyleName, this.m_lineStyles);
  }
  SetLineStyleIndex(position: number): void {
    const style = this.m_lineStyles[position];
    if (!style) return;
    this.m_lineStyle = style.id;
    this.m_lineStyleName = style.name;
    this.OnLineStyleChanged();
  }
  OnLineStyleChanged(): void {
    this._RememberLineStyle();
    if (!this.m_externalLineStyleUpdate) this.UpdateTool({ lineStyleChanged: true });
  }
  /** The next shape is drawn like the one whose style people have changed. */
  LineStyleChanged(type: ElementType, id: number, name: string): void {
    if (type.message !== "Orvendel.Message.Shape") return;
    this.m_externalLineStyleUpdate = true;
    try {
      const position = GetLineStyleIndex(id, name, this.m_lineStyles);
      this.SetLineStyleIndex(position);
      this.m_lineStylePicker.SelectOption(position);
    } finally {
      this.m_externalLineStyleUpdate = false;
    }
  }

  // What the host hears.

  /** `extraInfo` says what people have changed. */
  UpdateTool(extraInfo?: Record<string, boolean>): void {
    if (this.m_skipUpdate) return;
    if (!this.m_selectedTool || !this.m_selectedSymbol || this.m_selectedSize === null) return;
    const payload: ToolPayload = {
      tool: this.m_selectedTool,
      symbol: this.m_selectedSymbol,
      sizeMultiplier: REDLINE_SIZE[this.m_selectedSize]?.multiplier,
      ...(this.m_ductWidth !== null && { ductWidth: this.m_ductWidth }),
      ...(extraInfo && { extraInfo }),
    };
    this.UpdateToolColor(payload);
    this.UpdateColorPicker(payload.color?.value);
    this.UpdateLineStyles();
    this.Request("UpdateTool", payload);
  }
  UpdateToolColor(payload: ToolPayload): void {
    const position = this._ColorPositionOf(this.m_selectedTool);
    const color = position === null ? undefined : this.m_allColors[position];
    payload.color = color
      ? { name: color.name, value: [color.r, color.g, color.b, color.t] }
      : this.m_colors[0];
  }
  UpdateColorPicker(color: ColorValue | undefined = this.m_colors[0]?.value): void {
    if (!color) return;
    const [r, g, b, t] = color;
    this.m_colorPicker.SetColor({ name: this._NameOf(color), r, g, b, t });
  }
  private _NameOf([r, g, b]: ColorValue): string {
    return this.m_allColors.find((color) => color.r === r && color.g === g && color.b === b)?.name ?? "";
  }
  override UpdateFavoriteColors(): void {
    super.UpdateFavoriteColors();
    this.m_colorPicker.SetColors(this.m_allColors);
  }

  UpdateShapeIconPath(position: number | null | undefined): void {
    const tool = this.m_configuration["Orvendel.Message.Shape"]?.availableTools[position ?? -1];
    if (!tool) {
      LOGW(`No tool found at position: ${position}`);
      return;
    }
    const image = this.m_tools.filter(({ value }) => value === tool).at(-1)?.image ?? "";
    this.Request("UpdateShapeIconPath", { iconPath: `${image.split("_24.png")[0]}_32.png` });
  }

  // The end.

  Close(): void {
    this._Leave(null);
    this.Request("ExitTool");
  }
  /** It doesn't come back with a screen that was minimized meanwhile. */
  private _Leave(message: "" | null): void {
    this.m_message = message;
    this.m_hiddenToMinimize = false;
    this.Hide();
  }
  /** The editor closes: its screen no longer shows then. */
  OnCloseMarkupControl(): void {
    const wasOpen = this.m_visible || this.m_hiddenToMinimize;
    this._Leave("");
    LOGW("Force closing markup control...");
    if (wasOpen) this.Close();
  }
  OnHideMarkupControl(): void {
    if (this.m_skipHide) this.m_skipHide = false;
    else this._Leave("");
  }
}
