/** Has the host translate the app's texts, at the start and for another language. */
import { inTime } from "../../framework/bridge/inTime.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import type { Promise } from "../../framework/bridge/Promise.ts";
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
    .Then((texts) => {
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
