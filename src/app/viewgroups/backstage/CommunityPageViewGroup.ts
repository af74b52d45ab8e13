/** Leads to the app's community on the web. */
import { MobileVylUiContext, MobileVylUiViewGroup } from "../../../framework/ui.ts";
import { COMMUNITY_URL } from "../../../gen/addresses.ts";
import { englishTexts } from "../../../gen/englishTexts.ts";
import { OpenBackstageButton } from "../../../OstrelUi/buttons/OpenBackstageButton.ts";
import { LocalizeStrings } from "../../../OstrelUi/text/localisation.ts";
import { Toolbar } from "../../../OstrelUi/toolbars/Toolbar.ts";
import { QvCommunityView } from "../../../OstrelUi/views/QvCommunityView.ts";

export class CommunityPageViewGroup extends MobileVylUiViewGroup {
  /**
   * Its keys also give the type of the texts that _Build takes, so a name has to be listed here
   * before _Build can use it.
   */
  static l10n = englishTexts("Orvendel", ["BSTAB_LABEL_Community", "LABEL_VisitCommunity"]);

  override GetName(): string {
    return "Community";
  }

  override OnLoad(): void {
    LocalizeStrings("Orvendel", CommunityPageViewGroup.l10n, (texts) => {
      // The texts come by a callback, and the page may have been destroyed before it runs. Nothing
      // may be added to its container then.
      if (!this.__destroyed) this._Build(texts);
    });
  }
  private _Build({ BSTAB_LABEL_Community, LABEL_VisitCommunity }: typeof CommunityPageViewGroup.l10n): void {
    const container = this.GetContainerView();
    const toolbar = new Toolbar("", [new OpenBackstageButton(), BSTAB_LABEL_Community], null, true);
    toolbar.Attach(container);
    const view = new QvCommunityView(LABEL_VisitCommunity);
    // Two opposite corners settle the view's place and size: it takes what the toolbar leaves of
    // the container.
    view.LeftTopCorner().Align(toolbar.LeftBottomCorner());
    view.RightBottomCorner().Align(container.RightBottomCorner());
    // Looks the method up when the button is pressed, so an override in a subclass is the one that
    // runs.
    view.OnVisitButtonPressed = () => this.OnVisitButtonPressed();
    container.AddView(view);
  }
  override OnUnload(): void {
    this.GetContainerView().RemoveAllViews();
  }

  OnVisitButtonPressed(): void {
    MobileVylUiContext.GetContext().OpenUrl(COMMUNITY_URL);
  }
}
