/** Where an issue's form loads. */
import { MobileVylUiContainerView, MobileVylUiVerticalScrollView } from "../../framework/ui.ts";

/**
 * Fills its whole area with one vertical scroll view, which others reach through m_scrollView to
 * put content in.
 */
export class ClashIssuesDetailsPage extends MobileVylUiContainerView {
  declare m_scrollView: MobileVylUiVerticalScrollView;

  constructor() {
    super();
    this.m_scrollView = new MobileVylUiVerticalScrollView();
    this.m_scrollView.FitInView(this);
  }
}
