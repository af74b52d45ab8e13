/** The element's inspections. */
import { Message } from "../../../framework/bridge/Message.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import { MobileVylUiButton, MobileVylUiContainerView, MobileVylUiListView } from "../../../framework/ui.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { ListItemHeight } from "./constants.ts";

/**
 * The second page of the element's pane: a list over the whole container, with a button of one
 * row's height along its upper edge.
 */
export class FormInfoContainer extends MobileVylUiContainerView {
  declare readonly m_listView: MobileVylUiListView;
  declare readonly m_createButton: MobileVylUiButton;

  constructor() {
    super();
    this.m_listView = new MobileVylUiListView();
    this.m_listView.SetRowHeight(ListItemHeight);
    this.m_listView.FitInView(this);
    const button = new MobileVylUiButton();
    // The title is read once, when the container is built.
    button.Configure({ height: ListItemHeight, title: { title: OrvendelUi.l10n.Button_CreateInspection } });
    // The message carries no data, so the host isn't told here which element the pane shows.
    button.OnPressed(() => MobileVyl.Messages.Send(new Message("LOAD_SAMPLE_FORM", {})));
    button.AlignTopToTop(this);
    button.AlignLeftToLeft(this);
    button.AlignRightToRight(this);
    this.AddView(button);
    this.m_createButton = button;
  }
}
