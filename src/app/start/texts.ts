/** Has the host translate the app's texts, at the start and for another language. */
import { inTime } from "../../framework/bridge/inTime.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import type { Promise } from "../../framework/bridge/Promise.ts";
import { englishTexts } from "../../gen/englishTexts.ts";
import { L10nConsts, L10nOstrelKeys } from "../../gen/l10n.ts";
import { OstrelUi } from "../../OstrelUi/OstrelUi.ts";
import { ZendryProfileDialog } from "../../OstrelUi/signIn/ZendryProfileDialog.ts";
import { OstrelUiProjectPicker } from "../../OstrelUi/widgets/browser/OstrelUiProjectPicker.ts";
import { OstrelUiSearchBox } from "../../OstrelUi/widgets/OstrelUiSearchBox.ts";
import { OrvendelUi } from "../OrvendelUi.ts";

/** Texts of the kit that belong to no screen, for scripts of hosts. */
export const OrvendelOstrelUi = { l10n: L10nOstrelKeys as Record<string, string> };

const ask = (nameSpace: string, english: Record<string, string>) =>
  inTime(MobileVyl.GetLocalizedStrings({ nameSpace, names: Object.keys(english) }));

/**
 * What stands in for texts that a host's own table lacks: it may have one text for several places, or only the words that stand
 * beside a value.
 */
const substitutes: Record<string, string> = {
  FORMAT_ErrorMessage: "<redline_upload_error>%s",
  FORMAT_ExtensionType: "<Label_ExtType>: %s",
  FORMAT_FileSize: "<redline_upload_file_size>%s",
  FORMAT_NRedlinesSelected: "%d <redline_number_selected>",
  FORMAT_RecentSearch: "'%s'",
  FORMAT_UploadName: "<redline_upload_file_name>%s",
  LABEL_NameColon: "<name>: ",
  Label_ArrowLarge: "<Label_Large>",
  Label_ArrowMedium: "<Label_Medium>",
  Label_ArrowSmall: "<Label_Small>",
  Label_ColorCustom: "<Label_Custom>",
  Label_SizeCustom: "<Label_Custom>",
  Label_SymbolsCustom: "<Label_Custom>",
  Label_WeightMedium: "<Label_Medium>",
  redline_callout: "<redline_text>",
  redline_upload_duplicate_title: "<redline_upload_failed>",
  // Such a table has nothing like these: they stay English.
  ...englishTexts("Orvendel", [
    "FORMAT_UnknownTool",
    "LABEL_NoFavoritesDesc",
    "LABEL_NoFavoritesTitle",
    "LABEL_NoRecentVornixsDesc",
    "LABEL_NoRecentVornixsTitle",
    "LABEL_SelectAll",
    "LABEL_Share",
    "Label_MediaNotAdded",
    "Message_NoTasks",
  ]),
};
function withSubstitutes(texts: Record<string, string>): Record<string, string> {
  const english: Record<string, string> = L10nConsts;
  const made = Object.entries(substitutes).map(([name, text]) => [
    name,
    texts[name] || text.replace(/<(\w+)>/g, (_, part) => texts[part] || english[part]),
  ]);
  return { ...texts, ...Object.fromEntries(made) };
}

/** How often the texts have been asked for. */
let rounds = 0;

/**
 * Replaces both tables as wholes, and is fulfilled then. Until the host has answered they stay as they are; both are English when
 * it fails. Once a newer call has been made, an older one changes nothing: it may be for the language before.
 */
export function initializeL10n(): Promise<void> {
  rounds += 1;
  const round = rounds;
  const replace = (app: Record<string, string>, kit: Record<string, string>) => {
    if (round !== rounds) return;
    OrvendelUi.l10n = app;
    OrvendelOstrelUi.l10n = kit;
  };
  OstrelUiProjectPicker.LoadLocalizedText();
  ZendryProfileDialog.LoadLocalizedText();
  return ask("Orvendel", L10nConsts)
    .Then((answer) => {
      const texts = withSubstitutes(answer);
      replace(texts, OrvendelOstrelUi.l10n);
      return ask("OstrelUi", L10nOstrelKeys).Then((kitTexts) => replace(texts, kitTexts));
    })
    .Catch(() => replace(L10nConsts, L10nOstrelKeys))
    .Then(setSearchBoxDefaults);
}

function setSearchBoxDefaults(): void {
  const { Light } = OstrelUi.ColorScheme;
  OstrelUiSearchBox.Initialize(OrvendelUi.l10n.search, "search_16.png", "cancel_16.png", Light);
}
