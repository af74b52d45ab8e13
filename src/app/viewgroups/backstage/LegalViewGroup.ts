/*
 * Builds a scrolling page of titled notices below a title bar. A fixed list gives their order, and
 * each name in it leads to two texts in OrvendelUi.l10n, a title and a body. Bodies have their
 * stored escapes replaced before they are shown. The texts are read during the load, so an open
 * page keeps its language.
 */
import { FontWeight } from "../../../framework/bridge/enums.ts";
import {
  MobileVylUiTextView,
  MobileVylUiVerticalScrollView,
  MobileVylUiViewGroup,
} from "../../../framework/ui.ts";
import { FTI_LEGAL } from "../../../gen/features.ts";
import { Analytics } from "../../../OstrelUi/services/Analytics.ts";
import { logFlurry } from "../../logFlurry.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { RemoveEscapes } from "../../texts.ts";
import { ApplicationBar } from "../../widgets/ApplicationBar.ts";

const black = 0x000000ff;

export const Legal = {
  Configs: {
    ContainerMargin: 20,
    CategoryLabel: { height: 20, text: { size: 16, color: black, weight: FontWeight.Bold } },
    ItemLabel: { text: { size: 14, color: black } },
  },
};

/**
 * A name added here needs both its texts in the table: "trademark" reads
 * preference_trademark_title and preference_trademark_text.
 */
const notices = [
  "trademark",
  "copyright",
  "acknowledgements",
  "libcurl_license",
  "restricted_rights",
  "privacy_policy",
] as const;

/** The legal notices, one below the other. */
export class LegalViewGroup extends MobileVylUiViewGroup {
  override GetName(): string {
    return "Legal";
  }

  override OnLoad(): void {
    Analytics.trackFeature(FTI_LEGAL);
    logFlurry("Legal");
    const { l10n } = OrvendelUi;
    const { ContainerMargin: margin, CategoryLabel, ItemLabel } = Legal.Configs;
    const container = this.GetContainerView();
    const bar = new ApplicationBar(container, true);
    bar.SetLabel(l10n.preference_legal_label);
    container.AddView(bar);

    const scroller = new MobileVylUiVerticalScrollView();
    scroller.AlignLeftToLeft(container);
    scroller.AlignRightToRight(container);
    scroller.AlignTopToBottom(bar);
    scroller.AlignBottomToBottom(container, margin);
    // Each notice gives four entries, its two views and a number after each: 10 between title and
    // text, 20 before the next title. flatMap joins them into the one flat list that FillV takes.
    const views = notices.flatMap((notice) => {
      const title = new MobileVylUiTextView();
      title.Configure(CategoryLabel);
      title.SetText(l10n[`preference_${notice}_title`]);
      const text = new MobileVylUiTextView(MobileVylUiTextView.MultiTextViewType);
      text.Configure(ItemLabel);
      text.SetIsMultiline(true);
      text.GetHeightFromPlatformTarget();
      text.SetText(RemoveEscapes(l10n[`preference_${notice}_text`]));
      return [title, 10, text, margin];
    });
    scroller.FillV(views, margin, margin, margin, null);
    container.AddView(scroller);
  }
  override OnUnload(): void {
    this.GetContainerView().RemoveAllViews();
  }
}
