/**
 * What the tool palette, its favourites and its pickers share: sizes, the names of tools, and the symbols that the host offers. One
 * record for the whole run.
 */
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import { ORVENDEL_MESSAGE_SymbolsLoaded } from "../../gen/messages.ts";
import { ColorScheme } from "../schemes.ts";
import { markupTools } from "./tools.ts";

export interface MarkupSymbols {
  standard: readonly string[];
  custom: readonly string[];
}

export const MarkupControlConfigs = {
  BorderWidth: 1,
  DropDownSize: 32,
  IconSize: 24,
  ControlSpace: 10,
  ParentSpace: 8,
  BorderColor: ColorScheme.current.DrawerBorder,
  /** What favourites call a tool. */
  ToolNameToFavorite: Object.fromEntries(markupTools.map(({ id, favorite }) => [id, favorite])) as Readonly<
    Record<string, string>
  >,
  FavoriteWeightMap: { thin: 5, medium: 10, thick: 20 } as Readonly<Record<string, number>>,
  Symbols: { standard: ["arrow"], custom: [] } as MarkupSymbols,
  CustomSymbolImagePath: "",
};

/** Each time the host offers symbols, they take the place of those before. */
export function listenForSymbols(): void {
  MobileVyl.Messages.AddHandlerFunction(ORVENDEL_MESSAGE_SymbolsLoaded, (message) => {
    const { symbols, customSymbolImagePath } = message.GetData() ?? {};
    MarkupControlConfigs.Symbols = {
      standard: symbols?.standard ?? [],
      custom: symbols?.custom ?? [],
    };
    MarkupControlConfigs.CustomSymbolImagePath = customSymbolImagePath ?? "";
  });
}
