/** The models that the host offers from a server. One that is chosen shows its saved views. No screen leads here: hosts load it. */
import { patience } from "../../../framework/bridge/inTime.ts";
import { LOGE } from "../../../framework/bridge/log.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import { ConfigurableUiManager, type VylViewportControl } from "../../../framework/screens/index.ts";
import { MobileVylUiVerticalScrollView, MobileVylUiViewGroup } from "../../../framework/ui.ts";
import { hideUnavailable, showUnavailable } from "../../../OstrelUi/widgets/UnavailableView.ts";
import { ApplicationBar } from "../../widgets/ApplicationBar.ts";
import { PageButtonControl } from "../../widgets/PageButtonControl.ts";
import { tellThatNothingOpens } from "./openSavedView.ts";

interface ServerModel {
  displayName: string;
  fileUrl: string;
}

const smallMargin = 8;
const mediumMargin = 16;

export class SelectServerProjectPageViewGroup extends MobileVylUiViewGroup {
  /** Null once the page has gone. */
  _projectsContainer: MobileVylUiVerticalScrollView | null = null;

  override GetName(): string {
    return "SelectServerProject";
  }

  override OnLoad(): void {
    const container = this.GetContainerView();
    const bar = new ApplicationBar(container);
    bar.SetLabel("Select Server Project");
    container.AddView(bar);
    const projects = new MobileVylUiVerticalScrollView();
    projects.AlignLeftToLeft(container, smallMargin);
    projects.AlignTopToBottom(bar);
    projects.RightBottomCorner().Align(container.RightBottomCorner());
    container.AddView(projects);
    this._projectsContainer = projects;
    this._AskForModels();
  }
  /**
   * Runs from OnLoad and once more from the retry that _OnGetServerVornixsError hands to the page.
   * Both runs use the key "models", and the outcome ends in one of the two handlers below.
   */
  private _AskForModels(): void {
    this._TakeLatest(
      "models",
      this._OrEarlier(
        "models",
        MobileVyl.Project.RequestApplicationQuery("QPLX.REQUEST.GetServerVornixs", {}),
      ),
      (reply) => this._OnGetServerVornixsSuccess(reply),
      () => this._OnGetServerVornixsError(),
      { patience: patience.answer },
    );
  }
  /**
   * Setting the container to null tells the handlers that the page has gone: a reply handled after
   * this fills nothing, and an error is logged but shows nothing.
   */
  override OnUnload(): void {
    this.GetContainerView().RemoveAllViews();
    this._projectsContainer = null;
  }

  _OnGetServerVornixsSuccess(reply?: { serverVornixs?: ServerModel[] } | null): void {
    if (this._projectsContainer) hideUnavailable(this._projectsContainer);
    // Each button gets a gap in front of it, and slice(1) drops the first gap. Two models give [8,
    // A, 8, B] and then [A, 8, B]. A null reply or one without a list gives no buttons at all.
    const buttons = (reply?.serverVornixs ?? []).flatMap((model) => [smallMargin, this._CreateButton(model)]);
    this._projectsContainer?.FillV(buttons.slice(1), smallMargin, mediumMargin, 0, null);
  }
  _OnGetServerVornixsError(): void {
    LOGE("error getting server vornixs");
    if (this._projectsContainer) showUnavailable(this._projectsContainer, () => this._AskForModels());
  }
  private _CreateButton(model: ServerModel): PageButtonControl {
    const { displayName, fileUrl } = model;
    const button = new PageButtonControl("icons/document_light_64.png", true, displayName, fileUrl, false);
    button.OnPressed(() => this._Open(model));
    return button;
  }

  /**
   * Closes whatever the model viewer shows before it asks for the other project. The saved views
   * page opens only when the host has answered, because its projectInfoDir comes from that answer.
   */
  private _Open({ displayName, fileUrl }: ServerModel): void {
    const manager = ConfigurableUiManager.GetManager();
    manager.Frontstage("modelViewer").GetControl<VylViewportControl>("vylView")?.CloseView();
    this._TakeLatest(
      "open",
      MobileVyl.OpenProject({ fileName: fileUrl }),
      (reply) => {
        // Without fileInfo the directory is undefined instead of the destructuring throwing.
        const { projectInfoDir } = reply?.fileInfo ?? {};
        manager.Frontstage("select_view").Open({ projectInfoDir, projectName: displayName }, true);
      },
      (error) => {
        // A missing error is logged as null, since JSON.stringify turns undefined into no string.
        LOGE(`onOpenProjectError: ${JSON.stringify(error ?? null)}`);
        tellThatNothingOpens();
      },
    );
  }
}
