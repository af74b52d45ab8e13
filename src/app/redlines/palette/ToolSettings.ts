/**
 * What people have chosen for the markup tools. Each change is saved at once; the host gives all of it back when the palette is made
 * the next time, and reads it itself when somebody draws.
 */
import { LOGW } from "../../../framework/bridge/log.ts";
import type { Message } from "../../../framework/bridge/Message.ts";
import { ConfigurableUiControl, type IConfigurableCreateInfo } from "../../../framework/screens/index.ts";
import type { MobileVylUiContainerView } from "../../../framework/ui.ts";
import { ORVENDEL_MESSAGE_SymbolsLoaded } from "../../../gen/messages.ts";
import type { StoredValues } from "../../../OstrelUi/services/LocalStateAdapter.ts";
import { panes } from "../../controls/panes.ts";
import { LocalStateAdapter } from "../../LocalStateAdapter.ts";
import { MarkupControlConfigs } from "../MarkupControlConfigs.ts";
import type { FamilyMessage } from "../tools.ts";
import { CreateLineStyles, type LineStyle, type MarkupColor, REDLINE_COLOR } from "../vocabulary.ts";

export const symbolTool = "Ostrel.Tool.Symbol";

interface RememberedSymbols {
  /** Positions in the table of sizes, by symbol. */
  symbolSizes?: Record<string, number>;
  symbolColors?: Record<string, MarkupColor>;
}
/** What was chosen last. The colour of each tool stands under the tool's id. */
interface RememberedChoices extends RememberedSymbols {
  selectedSymbol?: string | null;
  selectedShape?: number | null;
  selectedPen?: number | null;
  selectedText?: number | null;
  snapShapes?: boolean;
  snapText?: boolean;
  snapSymbols?: boolean;
  /** A built-in style's id, or a custom one's name. */
  elementLineStyle?: number | string | null;
  /** In metres. */
  ductWidth?: number | null;
  customLineStyles?: readonly LineStyle[];
  [toolId: string]: unknown;
}

/** A colour as the host has it: red, green, blue and alpha. */
export type ColorValue = readonly number[];

/** From the layout file, with the host's `state`. */
export interface PaletteOptions extends Partial<Record<FamilyMessage, ToolFamily>> {
  colors: readonly { name: string; value: ColorValue }[];
  tools: readonly { name: string; value: string; image: string }[];
  state: RememberedChoices;
}
export interface ToolFamily {
  /** What is remembered of a choice is the tool's place here: a new tool stands at the end. */
  availableTools: readonly string[];
  useColor?: boolean;
}

export abstract class ToolSettings extends ConfigurableUiControl {
  declare readonly m_localState: StoredValues;
  declare readonly m_configuration: PaletteOptions;
  declare readonly m_colors: PaletteOptions["colors"];
  declare readonly m_tools: PaletteOptions["tools"];
  declare readonly m_state: RememberedChoices;

  declare m_selectedSymbol: string;
  // Positions in their families.
  declare m_selectedShape: number | null | undefined;
  declare m_selectedPen: number | null | undefined;
  declare m_selectedText: number | null | undefined;
  declare m_symbolSizes: Record<string, number>;
  /** The colours themselves: where they stand among all changes with the favourites. */
  declare m_symbolColors: Record<string, MarkupColor>;
  declare m_snapShapes: boolean;
  declare m_snapText: boolean;
  declare m_snapSymbols: boolean;
  declare m_ductWidth: number | null;
  /** Of shapes. A name until the list of styles has been looked through. */
  declare m_lineStyle: number | string;
  declare m_lineStyleName: string | null;
  declare m_lineStyles: LineStyle[];
  /** The built-in ones, then the favourites'. */
  declare m_allColors: MarkupColor[];

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_ductWidth = null;
    this.m_lineStyles = [];
    this.m_allColors = [...REDLINE_COLOR];
  }

  constructor(info: IConfigurableCreateInfo, container: MobileVylUiContainerView, options: PaletteOptions) {
    super(info, container, options);
    this.m_localState = new LocalStateAdapter("Orvendel");
    this.m_configuration = options;
    this.m_colors = options.colors ?? [];
    this.m_tools = options.tools ?? [];
    const state = options.state ?? {};
    this.m_state = state;
    this._RecallLineStyle();
    this._FindLineStyle();
    this.m_selectedShape = state.selectedShape;
    this.m_selectedPen = state.selectedPen;
    this.m_selectedText = state.selectedText;
    this._RecallSymbols(state);
    this.m_snapShapes = Boolean(state.snapShapes);
    this.m_snapText = Boolean(state.snapText);
    this.m_snapSymbols = Boolean(state.snapSymbols);
    this._ListenToMessages(ORVENDEL_MESSAGE_SymbolsLoaded, (message) => this._OnSymbolsLoaded(message));
  }

  protected _Save(key: string, value: unknown): void {
    this.m_localState.SaveValue(`redline_${key}`, value);
  }

  // Symbols.

  private _RecallSymbols({ symbolSizes, symbolColors }: RememberedSymbols): void {
    this.m_symbolSizes = { ...symbolSizes };
    this.m_symbolColors = { ...symbolColors };
    const { standard, custom } = MarkupControlConfigs.Symbols;
    const name = this.m_state.selectedSymbol;
    if (name && (standard.includes(name) || custom.includes(name))) {
      this.m_selectedSymbol = name;
      return;
    }
    LOGW(`Saved selected symbol no longer valid: ${name}`);
    // What was saved stays: the host may offer it again.
    this.m_selectedSymbol = standard[0] ?? custom[0] ?? "";
  }
  /** The host may tell them only after the palette was made. */
  protected _OnSymbolsLoaded(message: Message): void {
    this._RecallSymbols(message.GetData()?.state ?? {});
  }
  /** The smallest for a symbol that has none yet. */
  protected _SizeOf(symbolName: string): number {
    return Object.hasOwn(this.m_symbolSizes, symbolName) ? this.m_symbolSizes[symbolName] : 0;
  }
  protected _RememberSymbol(name: string): void {
    this.m_selectedSymbol = name;
    this.m_state.selectedSymbol = name;
    this._Save("selectedTool_symbol", name);
  }
  protected _RememberSize(position: number): void {
    // The host may have none.
    if (!this.m_selectedSymbol) return;
    this.m_symbolSizes[this.m_selectedSymbol] = position;
    this._Save(`symbolSize_${this.m_selectedSymbol}`, position);
  }

  // Colours. They are remembered as such, and looked for among those that there are now.

  UpdateFavoriteColors(): void {
    this.m_allColors = [...REDLINE_COLOR];
    panes.redlines.find()?.AppendFavoriteColors?.(this.m_allColors);
  }
  /** The first one for a colour that there is no more. */
  FindIndexOfColor({ r, g, b, t }: MarkupColor): number {
    const found = this.m_allColors.findIndex(
      (color) => color.r === r && color.g === g && color.b === b && color.t === t,
    );
    return Math.max(found, 0);
  }
  /** Of a tool, or of the selected symbol. Null when none was chosen yet. */
  protected _ColorPositionOf(tool: string | null): number | null {
    const record = tool ? (this.m_state[tool] as { color?: MarkupColor } | undefined) : undefined;
    const color = tool === symbolTool ? this.m_symbolColors[this.m_selectedSymbol] : record?.color;
    return color && typeof color === "object" ? this.FindIndexOfColor(color) : null;
  }
  protected _RememberColor(tool: string | null, position: number): void {
    const color = this.m_allColors[position];
    if (!color || !tool) return;
    if (tool === symbolTool) {
      this.m_symbolColors[this.m_selectedSymbol] = color;
      this._Save(`symbolColor_${this.m_selectedSymbol}`, color);
    } else {
      this.m_state[tool] = { color };
      this._Save(`toolColor_${tool}`, color);
    }
  }

  // Line styles. A custom one belongs to a redline's file: another file may lack it.

  private _RecallLineStyle(): void {
    this.m_lineStyle = this.m_state.elementLineStyle ?? 0;
    this.m_lineStyleName = null;
  }
  protected _FindLineStyle(): void {
    if (this.m_lineStyles.length === 0) this.m_lineStyles = CreateLineStyles(this.m_state.customLineStyles);
    if (typeof this.m_lineStyle === "string") {
      const found = this.m_lineStyles.find(({ name }) => name === this.m_lineStyle);
      this.m_lineStyle = found?.id ?? 0;
      this.m_lineStyleName = found?.name ?? null;
    }
    this.m_lineStyleName ??= String(this.m_lineStyle);
  }
  protected _RememberLineStyle(): void {
    const style = Number(this.m_lineStyle) >= 8 ? this.m_lineStyleName : this.m_lineStyle;
    this.m_state.elementLineStyle = style;
    this._Save("elemProperties_lineStyle", style);
  }
  /** It was saved already. */
  protected _TakeLineStyle(style: number | string): void {
    this.m_state.elementLineStyle = style;
    this._RecallLineStyle();
    this._FindLineStyle();
  }
  OnCustomLineStylesChanged(message: Message): void {
    this.m_state.customLineStyles = message.GetData()?.customLineStyles ?? [];
    this.m_lineStyles = CreateLineStyles(this.m_state.customLineStyles);
    this._RecallLineStyle();
    this._FindLineStyle();
  }
}
