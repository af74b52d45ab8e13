/** Pages of settings with a list of their titles, below a bar that leads to the menu. */
import { MobileVylUiContainerView } from "../../framework/ui.ts";
import { englishTexts } from "../../gen/englishTexts.ts";
import { OpenBackstageButton } from "../buttons/OpenBackstageButton.ts";
import { MultiPageView } from "../pickers/MultiPageView.ts";
import type { PageRecord } from "../pickers/MultiPageViewBase.ts";
import { LocalizeStrings } from "../text/localisation.ts";
import { Toolbar } from "../toolbars/Toolbar.ts";

const texts = englishTexts("Torvisk", ["BSTAB_LABEL_Settings"]);

/**
 * Lays the pages out between the toolbar's lower edge and its own lower right corner, so they
 * follow the view's size. The page list is fixed at construction; the owner selects a page through
 * GetMultiPageView.
 */
export class OstrelUiSettingsView extends MobileVylUiContainerView {
  declare readonly m_multiPageView: MultiPageView;

  constructor(pages: readonly PageRecord[]) {
    super();
    const toolbar = new Toolbar("", null, null, true);
    // The toolbar is attached first, because the pages are aligned to its lower corner.
    toolbar.Attach(this);
    this.m_multiPageView = new MultiPageView(pages, MultiPageView.Style.LeftSelectors);
    this.m_multiPageView.LeftTopCorner().Align(toolbar.LeftBottomCorner());
    this.m_multiPageView.RightBottomCorner().Align(this.RightBottomCorner());
    this.AddView(this.m_multiPageView);
    LocalizeStrings("Torvisk", texts, ({ BSTAB_LABEL_Settings }) => {
      // The texts may arrive after the view is gone, and then the toolbar is left alone. The bar
      // has no items until this callback has run.
      if (!this.__destroyed) toolbar.SetLeftItems([new OpenBackstageButton(), BSTAB_LABEL_Settings]);
    });
  }

  GetMultiPageView(): MultiPageView {
    return this.m_multiPageView;
  }
}
