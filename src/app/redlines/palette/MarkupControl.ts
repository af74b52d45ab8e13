/**
 * The markup tools of the redline editor: the palette, which favourites set up as well. A favourite chooses a tool and settings as people
 * would by hand, and stays in force until it is cancelled or another tool comes.
 */
import { LOGE, LOGW } from "../../../framework/bridge/log.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import { LOCALSTATE_FavoriteDrawerAutoClose } from "../../../gen/keys.ts";
import { Alert } from "../../../OstrelUi/dialogs/alerts.ts";
import { recordsOf } from "../../../OstrelUi/recordsOf.ts";
import { sprintf } from "../../../OstrelUi/text/sprintf.ts";
import { findDrawer } from "../../controls/drawers.ts";
import { panes } from "../../controls/panes.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import type { Favorite, FavoriteBox, FavoriteColor } from "../favourites/format.ts";
import { MarkupControlConfigs } from "../MarkupControlConfigs.ts";
import { type FamilyMessage, markupTools } from "../tools.ts";
import { leaderSizeWords, REDLINE_SIZE } from "../vocabulary.ts";
import { familyMessages, ToolPalette, type ToolPayload } from "./ToolPalette.ts";
import type { ColorValue } from "./ToolSettings.ts";

/** By the types of favourites. */
interface FavoriteMaps {
  tools: Readonly<Record<string, FamilyMessage>>;
  /** Of the tool bar. */
  shapeIcons: Readonly<Record<string, string>>;
  /** The tool's position in its family. */
  availableTools: Record<string, number>;
  /** Positions of symbols' sizes, by their words. */
  sizes: Readonly<Record<string, number>>;
}

/**
 * Tools without a `barIcon` are left out, so a favourite of such a type sends no icon path.
 */
const shapeIcons: Readonly<Record<string, string>> = Object.fromEntries(
  markupTools.flatMap(({ favorite, barIcon }) => (barIcon ? [[favorite, barIcon]] : [])),
);

/** Where a favourite's strokes are remembered. */
interface StrokeKeys {
  weight: string;
  lineStyle: string;
  isFilled?: string;
  transparency?: string;
}
/**
 * `areaKeys("textProperties")` gives `textProperties_weight`, `textProperties_lineStyle` and so
 * on, for what has a fill and a transparency besides its stroke.
 */
const areaKeys = (group: string): Required<StrokeKeys> => ({
  weight: `${group}_weight`,
  lineStyle: `${group}_lineStyle`,
  isFilled: `${group}_isFilled`,
  transparency: `${group}_transparency`,
});
/**
 * Pass these objects themselves and no copies: `_SaveStroke` recognises the one for shapes by
 * identity.
 */
const strokeKeys = {
  Pencil: { weight: "penProperties_penWeight", lineStyle: "penProperties_penLineStyle" },
  Highlighter: { weight: "penProperties_highlightWeight", lineStyle: "penProperties_highlightLineStyle" },
  shape: areaKeys("elemProperties"),
  text: areaKeys("textProperties"),
} satisfies Record<string, StrokeKeys>;

/** What lies at the end of a line. */
interface Terminator {
  symbolName?: string;
  /**
   * Null when the line end names no colour or one that isn't found.
   */
  color: ColorValue | null;
  rotationAngle?: number;
  sizeMultiplier: number;
}

/** Where nothing else is said, symbols at line ends have their actual size. */
const actualSize = 3;

/** The value of a table's own key: favourites come from files. */
function lookUp<Value>(table: Readonly<Record<string, Value>>, key: unknown): Value | undefined {
  // Only own keys count, so a favourite of type "constructor" finds nothing instead of an
  // inherited function. Keys that aren't strings find nothing either.
  return typeof key === "string" && Object.hasOwn(table, key) ? table[key] : undefined;
}

export class MarkupControl extends ToolPalette {
  /**
   * Null until InitFavoriteMaps first needs it, and again after `_SetDefaults`.
   */
  declare m_favoriteMaps: FavoriteMaps | null;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_favoriteMaps = null;
  }

  InitFavoriteMaps(): FavoriteMaps {
    // Later calls get the same maps, so a change of `m_configuration` counts only after
    // `_SetDefaults` has cleared them.
    if (this.m_favoriteMaps) return this.m_favoriteMaps;
    const tools = markupTools.map(({ favorite, family }) => [favorite, family]);
    const maps: FavoriteMaps = {
      // Some favourites say "Dimension" for "DimensionLine".
      tools: { ...Object.fromEntries(tools), Dimension: "Orvendel.Message.Shape" },
      shapeIcons,
      availableTools: {},
      sizes: { small: 0, medium: 1, large: 2, unscaled: 3 },
    };
    // Positions start at 0 in each family, so a position means something only together with the
    // family from `tools`.
    for (const family of familyMessages) {
      this.MapAvailableTools(this.m_configuration[family]?.availableTools ?? [], maps.availableTools);
    }
    this.m_favoriteMaps = maps;
    return maps;
  }
  /**
   * Adds to `positions` and returns nothing. An unmapped name is logged but still counts: if the
   * second of three is unmapped, the others get 0 and 2 and so still fit the configured list. When
   * two names lead to one type, the later position wins.
   */
  MapAvailableTools(availableTools: readonly string[], positions: Record<string, number>): void {
    for (const [position, tool] of availableTools.entries()) {
      const type = lookUp(MarkupControlConfigs.ToolNameToFavorite, tool);
      if (type) positions[type] = position;
      else LOGE(`Unmapped tool name: ${tool}`);
    }
  }

  /** Whether the favourite's tool runs now. If not, people know why. */
  OnFavorite(favorite: Favorite, category?: Favorite | null): boolean {
    this.UpdateFavoriteColors();
    const { tools, availableTools } = this.InitFavoriteMaps();
    const family = lookUp(tools, favorite.type);
    const position = lookUp(availableTools, favorite.type);
    // Index -1 of an array is undefined, so a type without a position ends in the same alert as
    // one without a family.
    const tool = family && this.m_configuration[family]?.availableTools[position ?? -1];
    if (!tool) {
      LOGW(`No tool for favorites of type: ${favorite.type}`);
      Alert(sprintf(OrvendelUi.l10n.FORMAT_UnknownTool, favorite.name ?? favorite.type ?? ""));
      return false;
    }
    // Stays up while the settings and the tool change step by step. The `finally` lowers it also
    // after the early return for an unknown symbol or an exception.
    this.m_skipUpdate = true;
    try {
      if (typeof favorite.labelScale === "number") {
        this._Save("elemProperties_labelScale", favorite.labelScale);
      }
      // Comes before the symbol is selected and before `_StartFavorite` closes a running tool, so
      // an unknown symbol leaves that tool running.
      if (family === "Orvendel.Message.Symbol" && !this._Knows(favorite.symbolName)) {
        const { LABEL_UnknownSymbol, FORMAT_UnknownSymbol } = OrvendelUi.l10n;
        Alert(sprintf(FORMAT_UnknownSymbol, favorite.symbolName ?? ""), null, LABEL_UnknownSymbol);
        return false;
      }
      // The next three steps share this object: two fill it, and `_StartFavorite` completes and
      // sends it, so it has to come last.
      const payload: ToolPayload = { tool };
      this._TakeSettings(favorite, family, position as number, payload);
      this._AddTerminators(favorite, payload);
      this._StartFavorite(favorite, category, family, payload);
    } finally {
      this.m_skipUpdate = false;
    }
    this._MakeRoom(family);
    return true;
  }
  /**
   * A symbol is known by its own entry in `m_symbolSizes`; a favourite without a symbol name isn't
   * known.
   */
  private _Knows(symbolName: string | undefined): boolean {
    return lookUp(this.m_symbolSizes, symbolName) !== undefined;
  }

  // The settings, as if people had chosen them in the palette.

  private _TakeSettings(
    favorite: Favorite,
    family: FamilyMessage,
    position: number,
    payload: ToolPayload,
  ): void {
    switch (family) {
      case "Orvendel.Message.Pencil":
        // The tool is selected first and the stroke saved after it, so the favourite's own values
        // are written last.
        this.OnAvailablePenToolSelected(position);
        this._SaveStroke(favorite, strokeKeys[favorite.type === "Highlighter" ? "Highlighter" : "Pencil"]);
        break;
      case "Orvendel.Message.Shape":
        if (favorite.type === "Duct") this._TakeDuctWidth(favorite, payload);
        this.OnAvailableToolSelected(position);
        this._SaveStroke(favorite, strokeKeys.shape);
        break;
      case "Orvendel.Message.Text":
        this.OnAvailableTextToolSelected(position);
        this._TakeText(favorite);
        break;
      case "Orvendel.Message.Symbol":
        this._TakeSymbol(favorite, payload);
    }
    // A favourite that says nothing of snapping leaves what is remembered for the family.
    if (typeof favorite.snap === "boolean") this._RememberSnap(family, favorite.snap);
  }
  private _TakeDuctWidth({ width }: Favorite, payload: ToolPayload): void {
    if (typeof width !== "number") return;
    // The same width goes into the field, the message to the host and the saved settings, which
    // have to agree.
    this.m_ductWidth = width;
    payload.ductWidth = width;
    this._Save("duct_width", width);
  }
  private _TakeText({ box, arrowSize }: Favorite): void {
    if (box) {
      this._SaveStroke(box, strokeKeys.text);
      // Undefined, null and an empty text mean that the box has no colour to set. Any other key
      // that isn't found saves null.
      if (box.color !== undefined && box.color !== null && box.color !== "") {
        this._Save("textProperties_boxColor", this._FindFavoriteColor(box.color));
      }
    }
    const word = this.GetFavoriteEnumValue(arrowSize);
    // Case is ignored in the comparison, but what gets saved is the spelling in `leaderSizeWords`.
    // A word that isn't there changes nothing.
    const size = leaderSizeWords.find((size) => size.toLowerCase() === word);
    if (size) this._Save("textProperties_leaderSize", size);
  }
  private _TakeSymbol({ symbolName = "", size, rotationAngle }: Favorite, payload: ToolPayload): void {
    this.m_symbolPicker.SelectSymbol(symbolName);
    // "Medium" becomes "medium" and so position 1. An unknown or missing word leaves the symbol's
    // size as it was.
    const position = lookUp(this.InitFavoriteMaps().sizes, this.GetFavoriteEnumValue(size));
    if (position !== undefined) this.OnSymbolSizeSelected(position);
    payload.symbol = symbolName;
    // Asked for after the favourite's size has been selected, so that this size can count.
    payload.sizeMultiplier = REDLINE_SIZE[this._SizeOf(symbolName)]?.multiplier;
    // A rotation of 0 is left out of the message, like a missing one.
    if (typeof rotationAngle === "number" && rotationAngle !== 0) payload.rotationAngle = rotationAngle;
  }
  /**
   * Saves what the source states in a usable form and leaves the other settings untouched. It
   * serves whole favourites as well as the box around a text, which has keys of its own.
   */
  private _SaveStroke(source: FavoriteBox, keys: StrokeKeys): void {
    const { isFilled, transparency } = source;
    const weight = this.GetFavoriteWeight(source.weight);
    if (weight !== null) this._Save(keys.weight, weight);
    const lineStyle = this.GetFavoriteLineStyle(source.lineStyle);
    if (lineStyle !== null) {
      this._Save(keys.lineStyle, lineStyle);
      // Only the line style of shapes is also taken over into the palette; pens and text boxes
      // just save theirs.
      if (keys === strokeKeys.shape) {
        this._TakeLineStyle(lineStyle);
        this.UpdateLineStyles();
      }
    }
    // Both bounds are allowed: 0, 0.5 and 1 are saved, while 1.2 is ignored. Pens have no key for
    // this and skip it.
    if (keys.transparency && typeof transparency === "number" && transparency >= 0 && transparency <= 1) {
      this._Save(keys.transparency, transparency);
    }
    if (keys.isFilled && typeof isFilled === "boolean") this._Save(keys.isFilled, isFilled);
  }

  // The words and keys of favourites.

  GetFavoriteEnumValue(value: unknown): string | null {
    // An empty text counts as no value, and lower case makes the words fit the keys of the tables.
    return typeof value === "string" && value ? value.toLowerCase() : null;
  }
  GetFavoriteWeight(weight: unknown): number | null {
    // Numbers are weights already and pass unchanged, 0 included; only words need the table.
    if (typeof weight === "number") return weight;
    return lookUp(MarkupControlConfigs.FavoriteWeightMap, this.GetFavoriteEnumValue(weight)) ?? null;
  }
  GetFavoriteLineStyle(lineStyle: unknown): number | string | null {
    return typeof lineStyle === "number" || typeof lineStyle === "string" ? lineStyle : null;
  }
  GetFavoriteColorComponent(component: unknown): number {
    return typeof component === "number" ? component : 255;
  }
  FavoriteColorToArrayColor(color: FavoriteColor | null | undefined): ColorValue | null {
    if (!color) return null;
    // `{ r: 10, g: 20 }` gives [10, 20, 255, 255]: a missing part counts as 255, and the fourth
    // value is fixed. The method is passed without its object, so it must not use `this`.
    return [...[color.r, color.g, color.b].map(this.GetFavoriteColorComponent), 255];
  }
  private _FindFavoriteColor(key: Favorite["color"]): FavoriteColor | null {
    return panes.redlineFavorites.find()?.FindColor(key) ?? null;
  }
  GetFavoriteTerminator(name: string | null | undefined): Terminator | null {
    const terminators = recordsOf(panes.redlineFavorites.find()?.m_terminators);
    // If several share a name, the first one counts.
    const found = name ? terminators.find((terminator) => terminator.name === name) : undefined;
    if (!found) return null;
    const { symbolName, color, rotationAngle, size } = found;
    // A size that isn't a key of `sizes` gets position 3, the same as "unscaled".
    const position = lookUp(this.InitFavoriteMaps().sizes, size) ?? actualSize;
    return {
      symbolName,
      color: this.FavoriteColorToArrayColor(this._FindFavoriteColor(color)),
      ...(typeof rotationAngle === "number" && { rotationAngle }),
      sizeMultiplier: REDLINE_SIZE[position].multiplier,
    };
  }
  /** An end's own symbol goes before the one for both. */
  private _AddTerminators(favorite: Favorite, payload: ToolPayload): void {
    const both = this.GetFavoriteTerminator(favorite.terminators);
    for (const end of ["startTerminator", "endTerminator"] as const) {
      // With "X" for both ends and "Y" as `startTerminator`, the start gets Y and the end X. A
      // name that isn't found falls back to the one for both, and without that the end is left out
      // of the message.
      const terminator = this.GetFavoriteTerminator(favorite[end]) ?? both;
      if (terminator) payload[end] = terminator;
    }
  }

  // The tool.

  private _StartFavorite(
    favorite: Favorite,
    category: Favorite | null | undefined,
    family: FamilyMessage,
    payload: ToolPayload,
  ): void {
    if (this.m_message) {
      // The host tells of its end when the new one runs already.
      this.Close();
      // Both flags are raised only when a tool was running, since otherwise no report of an old
      // tool's end is due.
      this.m_skipHide = true;
      const pane = panes.redlineFavorites.find();
      if (pane) pane.m_skipExitTool = true;
    }
    this.m_message = family;
    const iconPath = lookUp(shapeIcons, favorite.type);
    if (iconPath) this.Request("UpdateShapeIconPath", { iconPath });
    // Without a category its name is sent as an empty text and `favoriteCategory` is left out. A
    // missing description is replaced by the favourite's name.
    Object.assign(payload, {
      favorite,
      ...(category && { favoriteCategory: category }),
      favoriteCategoryName: category?.name ?? "",
      favoriteName: favorite.name,
      favoriteDescription: favorite.description ?? favorite.name,
    });
    this.m_selectedTool = payload.tool;
    this._TakeColor(favorite, payload);
    // Can be read only after `_TakeColor`, which puts the favourite's colour into the message.
    const color = payload.color?.value;
    this.Request("UpdateTool", payload);
    this.Request("UpdateActiveItem", { message: family });
    this._Initialize(family, color);
    this._ClearSelection();
  }
  private _TakeColor({ color: key }: Favorite, payload: ToolPayload): void {
    const color = this._FindFavoriteColor(key);
    const value = this.FavoriteColorToArrayColor(color);
    if (!color || !value) {
      // A favourite whose colour is missing or not found leaves the choice of colour to the
      // palette.
      this.UpdateToolColor(payload);
      return;
    }
    payload.color = { name: color.name ?? "", value };
    const position = this.m_allColors.findIndex(
      ({ r, g, b }) => r === color.r && g === color.g && b === color.b,
    );
    // The palette marks the colour only if one with the same red, green and blue is among its own.
    // Otherwise the tool still gets the colour through the message.
    if (position >= 0) this.OnColorSelected(this.m_allColors[position], position);
  }

  /** People see the model, unless they have chosen to keep the drawer open. Then the palette shows what the favourite has set. */
  private _MakeRoom(family: FamilyMessage): void {
    const closeDrawer = () => findDrawer("redlineViewer")?.Close();
    const answer = MobileVyl.LocalState.GetValue("Orvendel", LOCALSTATE_FavoriteDrawerAutoClose);
    this._TakeLatest(
      "autoclose",
      answer,
      (isClosing) => {
        // Only a stored false keeps the drawer open; when nothing is stored, it closes.
        if (isClosing !== false) closeDrawer();
        // The tool may have ended meanwhile.
        else if (this.m_message === family) this.Show();
      },
      closeDrawer,
    );
  }

  OnCancelFavorite(favorite: Favorite): void {
    const message = lookUp(this.InitFavoriteMaps().tools, favorite.type);
    // An unknown type sends no family here, and the running tool is closed all the same.
    this.Request("UpdateActiveItem", { message });
    this.Close();
  }
}
