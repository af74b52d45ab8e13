/** The help of desktops. */
import { LOGI } from "../../../framework/bridge/log.ts";
import { MobileVylUiViewGroup } from "../../../framework/ui.ts";
import { englishTexts } from "../../../gen/englishTexts.ts";
import { OpenBackstageButton } from "../../../OstrelUi/buttons/OpenBackstageButton.ts";
import { TextToolButton } from "../../../OstrelUi/buttons/TextToolButton.ts";
import { LocalizeStrings } from "../../../OstrelUi/text/localisation.ts";
import { Toolbar } from "../../../OstrelUi/toolbars/Toolbar.ts";
import type { ToolbarItem } from "../../../OstrelUi/toolbars/ToolbarBase.ts";
import { finishGuide, isCurrentGuide, readFinishedGuide } from "../../start/guideVersion.ts";
import { WindowsHelpPageView } from "./WindowsHelpPageView.ts";

const english = englishTexts("Orvendel", [
  "BSTAB_LABEL_Help",
  "Text_Done",
  "TITLE_HelpPageWhatsNewButton",
  "TITLE_HelpPageOnlineHelpButton",
  "TEXT_HelpPageDescription",
]);
/**
 * Taken from the value itself, so what the view's constructor accepts follows the list of keys
 * above without a second declaration.
 */
export type WindowsHelpTexts = typeof english;

export class WindowsHelpPageViewGroup extends MobileVylUiViewGroup {
  /**
   * OnLoad hands this same object to LocalizeStrings, and the toolbar and the page are built from
   * it only in the callback.
   */
  static l10n = english;

  /**
   * Null until a toolbar is attached, and again after unloading. The view below it needs it for
   * its position.
   */
  m_toolbar: Toolbar | null = null;

  override GetName(): string {
    return "Windows_Help";
  }

  /**
   * Two waits, one inside the other: first for the texts, then for the finished guide. The answer
   * decides which toolbar the page gets; a failed request counts as a first run.
   */
  override OnLoad(): void {
    LocalizeStrings("Orvendel", WindowsHelpPageViewGroup.l10n, () => {
      this._TakeLatest(
        "the finished guide",
        readFinishedGuide(),
        (finished) => {
          LOGI(`Help: LastRunVersion response: ${JSON.stringify(finished)}`);
          // By the test beside this page, 505 and 600 lead to the normal run, 504 and null to the
          // first run.
          if (isCurrentGuide(finished)) this.OnLoadNormalRun();
          else this.OnLoadFirstRun();
        },
        () => {
          LOGI("Help: No LastRunVersion.");
          this.OnLoadFirstRun();
        },
      );
    });
  }
  override OnUnload(): void {
    this.m_toolbar = null;
    this.GetContainerView().RemoveAllViews();
  }

  OnLoadNormalRun(): void {
    this._AddToolbar([new OpenBackstageButton(), WindowsHelpPageViewGroup.l10n.BSTAB_LABEL_Help], null);
    this.AddWindowsHelpPageView();
  }
  /**
   * Here the toolbar has no button for the menu, only Done on the right, which records the guide
   * as finished.
   */
  OnLoadFirstRun(): void {
    const { BSTAB_LABEL_Help, Text_Done } = WindowsHelpPageViewGroup.l10n;
    const done = new TextToolButton(null, Text_Done);
    done.OnPressed(() => this.OnDone());
    this._AddToolbar([BSTAB_LABEL_Help], [done]);
    this.AddWindowsHelpPageView();
  }
  /**
   * Has to run before AddWindowsHelpPageView, which adds nothing while m_toolbar is null.
   */
  private _AddToolbar(left: ToolbarItem[], right: ToolbarItem[] | null): void {
    this.m_toolbar = new Toolbar("", left, right, true);
    this.m_toolbar.Attach(this.GetContainerView());
  }
  AddWindowsHelpPageView(): void {
    if (!this.m_toolbar) return;
    const container = this.GetContainerView();
    const view = new WindowsHelpPageView(WindowsHelpPageViewGroup.l10n);
    // The two corners give the view its size as well: all of the container below the toolbar.
    view.LeftTopCorner().Align(this.m_toolbar.LeftBottomCorner());
    view.RightBottomCorner().Align(container.RightBottomCorner());
    container.AddView(view);
  }

  OnDone(): void {
    finishGuide();
  }
}
