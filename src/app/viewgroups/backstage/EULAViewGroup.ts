/*
 * Shows the license agreement as HTML in a web view below a title bar. The language comes from
 * About.LANGUAGE, which the about page fills from the host's state, and picks a document from
 * eula_text. The document gets a charset if it names none, and then goes into the preloaded web
 * view. The language is read once in each load, so a later change doesn't touch an open page.
 */
import {
  MobileVylUiViewGroup,
  MobileVylUiWebView,
  MobileVylUiWebViewContainer,
} from "../../../framework/ui.ts";
import { eula_text } from "../../../gen/eula.ts";
import { FTI_EULA } from "../../../gen/features.ts";
import { Analytics } from "../../../OstrelUi/services/Analytics.ts";
import { logFlurry } from "../../logFlurry.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { ApplicationBar } from "../../widgets/ApplicationBar.ts";
import { About } from "./AboutPageViewGroup.ts";

/** The license agreement in the app's language, or in English. */
export class EULAViewGroup extends MobileVylUiViewGroup {
  override GetName(): string {
    return "EULA";
  }

  override OnLoad(): void {
    Analytics.trackFeature(FTI_EULA);
    logFlurry("EULA");
    const container = this.GetContainerView();
    const bar = new ApplicationBar(container, true);
    bar.SetLabel(OrvendelUi.l10n.preference_eula_label);
    container.AddView(bar);
    const area = new MobileVylUiWebViewContainer();
    area.LeftTopCorner().Align(bar.LeftBottomCorner());
    area.RightBottomCorner().Align(container.RightBottomCorner());
    const page = MobileVylUiWebView.GetPreloadedWebView(0);
    page.LoadHTMLString(withCharset(findDocument(About.LANGUAGE)));
    page.FitInView(area);
    container.AddView(area);
  }
  override OnUnload(): void {
    this.GetContainerView().RemoveAllViews();
  }
}

function findDocument(language: unknown): string {
  // The value may be false, which becomes the text "false" and is looked up like any other code.
  const code = String(language);
  // Looks at own entries alone: a code such as "constructor" would otherwise find an inherited
  // member. An empty document also gives way to the English one.
  return (Object.hasOwn(eula_text, code) && eula_text[code]) || eula_text.en;
}

/** Without it some web views take the text for another one. */
function withCharset(document: string): string {
  if (/charset=utf-8|charset='utf-8'/i.test(document)) return document;
  return `<html><head><meta charset='UTF-8'></head><body>${document}</body>`;
}
