/**
 * The pane over the redline editor with the settings of the tools that people draw with. The host draws: it hears of each choice by a
 * request "UpdateTool". A press on the tool bar opens the pane for a family of tools, the next one closes it.
 */
import { LOGW } from "../../../framework/bridge/log.ts";
import { Message } from "../../../framework/bridge/Message.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import type { IConfigurableCreateInfo } from "../../../framework/screens/index.ts";
import type { MobileVylUiContainerView } from "../../../framework/ui.ts";
import * as names from "../../../gen/messages.ts";
import { setShown } from "../../controls/paneViews.ts";
import { MarkupControlConfigs } from "../MarkupControlConfigs.ts";
import type { FamilyMessage } from "../tools.ts";
import { type ElementType, GetLineStyleIndex, type MarkupColor, REDLINE_SIZE } from "../vocabulary.ts";
import { PalettePane, snapLineHeight, type ToolPickerName } from "./PalettePane.ts";
import { type ColorValue, type PaletteOptions, symbolTool } from "./ToolSettings.ts";

const cloudTool = "Ostrel.Tool.Cloud";

/** What a family has of its own in the pane. */
interface FamilyTraits {
  picker?: ToolPickerName;
  /** Of the pane, without the picker. */
  width: number;
  selected?: {
    /** Where it is remembered, in the palette and in the local state. */
    field: "m_selectedPen" | "m_selectedText" | "m_selectedShape";
    key: string;
    /** Takes each choice. */
    handler: "OnAvailablePenToolSelected" | "OnAvailableTextToolSelected" | "OnAvailableToolSelected";
  };
  snap?: { field: "m_snapShapes" | "m_snapText" | "m_snapSymbols"; key: string };
}

const families: Record<FamilyMessage, FamilyTraits> = {
  "Orvendel.Message.Pencil": {
    picker: "m_penPicker",
    width: 57,
    selected: { field: "m_selectedPen", key: "selectedTool_pen", handler: "OnAvailablePenToolSelected" },
  },
  "Orvendel.Message.Shape": {
    picker: "m_shapePicker",
    width: 56,
    selected: { field: "m_selectedShape", key: "selectedTool_shape", handler: "OnAvailableToolSelected" },
    snap: { field: "m_snapShapes", key: "snap_shapes" },
  },
  "Orvendel.Message.Text": {
    picker: "m_textPicker",
    width: 72,
    selected: { field: "m_selectedText", key: "selectedTool_text", handler: "OnAvailableTextToolSelected" },
    snap: { field: "m_snapText", key: "snap_text" },
  },
  "Orvendel.Message.Symbol": { width: 245, snap: { field: "m_snapSymbols", key: "snap_symbols" } },
};
export const familyMessages = Object.keys(families) as FamilyMessage[];

/** What goes to the host with "UpdateTool". */
export interface ToolPayload extends Record<string, unknown> {
  tool: string;
  color?: { name: string; value: ColorValue };
}

export class ToolPalette extends PalettePane {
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
  }

  constructor(info: IConfigurableCreateInfo, container: MobileVylUiContainerView, options: PaletteOptions) {
    super(info, container, options);
    this.m_colorPicker.OnColorSelected = (color, position) => this.OnColorSelected(color, position);
    this.m_symbolPicker.OnSymbolSelected = (name) => this.OnSymbolSelected(name);
    this.m_sizePicker.OnChoicePicked = (position) => this.OnSymbolSizeSelected(position);
    for (const family of familyMessages) {
      const { picker } = families[family];
      if (picker) this[picker].OnChoicePicked = (button) => this._OnButton(family, button);
    }
    this.m_snapSwitch.OnChecked = () => this.OnSnapChanged();
    this.m_snapSwitch.OnUnchecked = () => this.OnSnapChanged();
    this.UpdateColorPicker();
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
    const androidWidth = family === "Orvendel.Message.Text" && this.IsAndroidPlatform() ? 25 : 0;
    const colorWidth = hasColor ? 0 : DropDownSize + ControlSpace;
    this.m_paneWidth = width + (picker ? this._GetPickerWidth(picker) : 0) + androidWidth - colorWidth;
    this._FollowDrawer();
    this._FitPane();
  }
  private _SelectRememberedTool(family: FamilyMessage): void {
    const { picker, selected } = families[family];
    if (!picker || !selected) return;
    const position = this[selected.field] ?? 0;
    const button = this._FindButton(family, position);
    this[picker].SelectChoice(button);
    if (button === -1) this[selected.handler](position);
  }
  /** -1 for a tool without one. */
  private _FindButton(family: FamilyMessage, position: number): number {
    return this._GetButtons(family).findIndex(({ place }) => place === position);
  }
  GetSelectedShapeIndex(): number {
    return this._FindButton("Orvendel.Message.Shape", this.m_selectedShape ?? 0);
  }

  // Choices. Each is saved before the host hears of it.

  OnColorSelected(_color: Omit<MarkupColor, "value">, position: number): void {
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

  /** -1 when the picker shows none. */
  private _OnButton(family: FamilyMessage, button: number): void {
    const { selected } = families[family];
    const tool = this._GetButtons(family)[button];
    if (selected && tool) this[selected.handler](tool.place);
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
    if (!this.m_selectedTool || this.m_selectedSize === null) return;
    if (this.m_selectedTool === symbolTool && !this.m_selectedSymbol) return;
    const payload: ToolPayload = {
      tool: this.m_selectedTool,
      ...(this.m_selectedSymbol && { symbol: this.m_selectedSymbol }),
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
