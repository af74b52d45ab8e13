/*
 * Fills a page of described links with texts that its creator hands in: a description and two
 * buttons. A press passes one of two generated addresses to the UI context, which is asked to open
 * it.
 */
import { MobileVylUiContext } from "../../../framework/ui.ts";
import { ONLINE_HELP_URL, WHATS_NEW_URL } from "../../../gen/addresses.ts";
import { DescribedLinks } from "../../../OstrelUi/views/DescribedLinks.ts";
import type { WindowsHelpTexts } from "./WindowsHelpPageViewGroup.ts";

/** What the app is for, and the way to the help on the web. */
export class WindowsHelpPageView extends DescribedLinks {
  constructor(texts: WindowsHelpTexts) {
    super();
    this.m_description.SetText(texts.TEXT_HelpPageDescription);
    this._AddButton(texts.TITLE_HelpPageWhatsNewButton, () => this.OpenUrl(WHATS_NEW_URL));
    this._AddButton(texts.TITLE_HelpPageOnlineHelpButton, () => this.OpenUrl(ONLINE_HELP_URL));
  }

  OpenUrl(address: string): void {
    MobileVylUiContext.GetContext().OpenUrl(address);
  }
}
