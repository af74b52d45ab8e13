/** The only page of its frontstage: it shows the page of inspections or works that the opener has named, and leads back to the model. */
import { ConfigurableUiManager, type Frontstage } from "../../framework/screens/index.ts";
import { MobileVylUiViewGroup } from "../../framework/ui.ts";

const frontstageId = "zov_page_presenter";
const pages = ["ZOVWorksList", "ZOVWorksForm", "ZOVInspectionList", "ZOVInspectionForm"];

/** What the frontstage is opened with. */
export interface PresentedPage {
  page: string;
  data?: unknown;
}

export function openPage(page: PresentedPage): void {
  ConfigurableUiManager.GetManager().Frontstage(frontstageId).Open(page);
}

export class ZOVPagePresenterViewGroup extends MobileVylUiViewGroup {
  m_hasPresented = false;

  override GetName(): string {
    return "ZOVPagePresenter";
  }
  override OnLoad(): void {
    const container = this.GetContainerView();
    container.SetForcePointerEventsPassThrough();
    container.BringToFront();
  }
  override OnActivate(): void {
    const manager = ConfigurableUiManager.GetManager();
    if (this.m_hasPresented) {
      // Another screen may have taken this one's place.
      if (manager.Frontstage()?.GetFrontstageId() === frontstageId) manager.Frontstage("modelViewer").Open();
      return;
    }
    this.m_hasPresented = true;
    const frontstage = manager.Frontstage(frontstageId) as Frontstage;
    const { page, data }: PresentedPage = frontstage.GetOpenParameters() ?? {};
    const Page = pages.includes(page) ? MobileVylUiViewGroup.GetRegisteredViewGroupConstructor(page) : null;
    if (Page) this.PresentViewGroup(Page, null, data);
  }
}
