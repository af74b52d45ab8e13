/**
 * The places from which models come, beside the Open page's own: the device, and the repositories of the project, which people
 * connect, change and disconnect here. A tap leads on to the Browse page. Who has markup to upload sees the repositories alone.
 */
import { patience } from "../../../framework/bridge/inTime.ts";
import { LOGE, LOGI } from "../../../framework/bridge/log.ts";
import { Message } from "../../../framework/bridge/Message.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import type { Promise } from "../../../framework/bridge/Promise.ts";
import { ConfigurableUiManager } from "../../../framework/screens/index.ts";
import { MobileVylUiContext, type MobileVylUiView, MobileVylUiViewGroup } from "../../../framework/ui.ts";
import { englishTexts } from "../../../gen/englishTexts.ts";
import {
  FTI_REPOSITORIES_COMPUTER,
  FTI_REPOSITORIES_CONNECT_TO_SERVER,
  FTI_REPOSITORIES_USER_REPOSITORY,
} from "../../../gen/features.ts";
import {
  MU_RepositoryIconType_Kq,
  MU_RepositoryIconType_Moltrane,
  MU_RepositoryIconType_QuorvelZendry,
  MU_RepositoryIconType_Repository,
  MU_RepositoryIconType_SharePoint,
  MU_RepositoryIconType_UserShortcut,
  MU_RepositoryType_ZendryPrevane,
} from "../../../MobileUtils/gen/values.ts";
import { Messenger } from "../../../MobileUtils/Messenger.ts";
import { ProjectHandler } from "../../../MobileUtils/ProjectHandler.ts";
import { RepositoryShortcutHandler } from "../../../MobileUtils/RepositoryShortcutHandler.ts";
import type {
  ErrorRecord,
  ModelRecord,
  ProjectRecord,
  RepositoryRecord,
  ShortcutRecord,
} from "../../../MobileUtils/records.ts";
import { VylProjectFileHandler } from "../../../MobileUtils/VylProjectFileHandler.ts";
import { DeviceIsPhone } from "../../../OstrelUi/device.ts";
import { Confirm } from "../../../OstrelUi/dialogs/alerts.ts";
import { LoadingCount } from "../../../OstrelUi/dialogs/LoadingCount.ts";
import { tellNoAnswer } from "../../../OstrelUi/dialogs/noAnswer.ts";
import { joinOverlays } from "../../../OstrelUi/dialogs/overlays.ts";
import { ThumbnailTileMode } from "../../../OstrelUi/enums.ts";
import { LayoutScheme } from "../../../OstrelUi/schemes/LayoutScheme.ts";
import { Analytics } from "../../../OstrelUi/services/Analytics.ts";
import { LocalizeStrings } from "../../../OstrelUi/text/localisation.ts";
import { ThumbnailTile } from "../../../OstrelUi/tiles/ThumbnailTile.ts";
import { TorviskFrontstageBackButton } from "../../../OstrelUi/torvisk/TorviskFrontstageBackButton.ts";
import { TorviskIconButton } from "../../../OstrelUi/torvisk/TorviskIconButton.ts";
import { TorviskTextToolButton } from "../../../OstrelUi/torvisk/TorviskTextToolButton.ts";
import { TorviskToolbar } from "../../../OstrelUi/torvisk/TorviskToolbar.ts";
import { askCache } from "../../../OstrelUi/widgets/browser/ModelOpeningView.ts";
import { OstrelUiGridListView } from "../../../OstrelUi/widgets/browser/OstrelUiGridListView.ts";
import { OstrelUiProjectPicker } from "../../../OstrelUi/widgets/browser/OstrelUiProjectPicker.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { WaitIndicator } from "../../widgets/WaitIndicator.ts";
import { type RepositoriesPage, RepositoryConnectionDialog } from "./RepositoryConnectionDialog.ts";

/**
 * Everything is optional: a missing project is asked for, and a missing origin leads back to the
 * model viewer.
 */
export interface RepositoriesParameters {
  projectInfo?: ProjectRecord;
  /** Stands beside the arrow that leads back. */
  lastPageName?: string;
  /** People are here to upload the open model's markup. */
  uploadMarkup?: boolean;
  /** The frontstage to which they return then. */
  uploadOrigin?: string;
}

/**
 * The texts are read where the views are built, after OnLoad has had them localised. Reading one
 * while the module loads would keep the English.
 */
const texts = englishTexts("Orvendel", [
  "BSTAB_LABEL_Repositories",
  "LABEL_ConnectServer",
  "LABEL_Computer",
  "LABEL_ComputerDescription",
  "LABEL_DeleteRepositoryConnection",
  "LABEL_EditRepositoryConnection",
  "Text_Warning",
  "LABEL_ConfirmRepositoryDeletion",
  "LABEL_OnDevice",
]);

/**
 * These two ids mark the entries that the page adds itself. They must differ from the ids that the
 * host gives its repositories, because a tap is told apart by them.
 */
const computerId = "-1";
const deviceId = "-2";
const computerIcon = "Repository.MyComputer";
const deviceIcon = "Repository.OnDevice";
const serverImage = "server_48.png";

const iconSize = 48;
const dialogTop = 80;
const white = 0xffffffff;
const iconColor = 0x2a2f34ff;
/**
 * One object shared by all pages that have no project, so it must not be changed. Its empty Id is
 * what makes the page ask for the active project.
 */
const noProject: ProjectRecord = { Id: "", $RemoteId: "", Number: "", Name: "" };
/**
 * For the actions on a single repository: when the time for an answer is over, people are told so.
 */
const late = { patience: patience.answer, onLate: tellNoAnswer };
/** Errors are shown where the answer is taken. */
const ignore = () => {};

/**
 * Wrapped in a function so that the handler is called on the messenger, and can be handed on as a
 * plain callback.
 */
const showError = (error?: ErrorRecord) => Messenger.global.DefaultErrorHandler(error);

/** A repository, or the place on this side of the network. */
class RepositoryTile extends ThumbnailTile {
  declare readonly m_editButton: TorviskIconButton;
  declare readonly m_deleteButton: TorviskIconButton;

  constructor(mode?: ThumbnailTileMode) {
    super(false, mode);
    const { SmallMargin: margin } = LayoutScheme.current;
    const info = this.GetInfoView();
    const { LABEL_EditRepositoryConnection: edit, LABEL_DeleteRepositoryConnection: remove } = texts;
    this.m_editButton = new TorviskIconButton(null, "edit_32.png", edit, iconColor);
    this.m_deleteButton = new TorviskIconButton(null, "trash_32.png", remove, iconColor);
    // The edit button stands at the right end and the delete button to its left, so the texts have
    // to end before the delete button.
    this.m_editButton.AlignRightToRight(info, margin);
    this.m_deleteButton.AlignRightToLeft(this.m_editButton, margin);
    for (const button of [this.m_editButton, this.m_deleteButton]) {
      button.SetBackgroundColor(white);
      button.VerticalAxisCenterline().Align(info.VerticalAxisCenterline());
      this.AddView(button);
    }
  }

  /** Without actions the texts have the whole width. */
  SetActions(onEdit: (() => unknown) | null, onDelete: (() => unknown) | null): void {
    const { SmallMargin: margin } = LayoutScheme.current;
    // A tile may be given another item later, so both cases are handled: a button without an
    // action is hidden, and one with an action is shown again.
    for (const [button, onPressed] of [
      [this.m_editButton, onEdit],
      [this.m_deleteButton, onDelete],
    ] as const) {
      button.OnPressed(onPressed);
      if (onPressed) {
        button.Show();
        // Lifts the button above the tile's other views, so that a tap on it doesn't open the
        // repository.
        button.BringToFront();
      } else button.Hide();
    }
    // The texts go by the delete action alone, so both actions are given or neither, as the
    // callers do.
    for (const label of [this.m_nameLabel, ...this.m_extraInfoLabels]) {
      if (onDelete) label.AlignRightToLeft(this.m_deleteButton, margin);
      else label.AlignRightToRight(this.GetInfoView(), margin);
    }
  }
}

/**
 * Loading builds the toolbar, the list and a picker that stays out of sight, and then refreshes.
 * The list calls back into FetchItems, CreateItemView and ConfigureItemView; FetchItems puts the
 * page's own entry before those of the host. Questions to the host go through _TakeLatest under a
 * name, where a newer question of the same name takes the place of the older. Connecting, changing
 * and deleting all end in Refresh, so the list shows what the host knows and isn't edited here.
 */
export class RepositoriesViewGroup extends MobileVylUiViewGroup implements RepositoriesPage {
  static l10n = texts;
  /** For the way back, and for the frontstage's own browser: neither gives any. */
  static lastParams: RepositoriesParameters = {};
  static RepositoryIconTypeToFileNameMap: Readonly<Record<string, string>> = {
    [MU_RepositoryIconType_QuorvelZendry]: "org_hx_48.png",
    [MU_RepositoryIconType_Moltrane]: serverImage,
    [MU_RepositoryIconType_SharePoint]: serverImage,
    [MU_RepositoryIconType_Kq]: serverImage,
    [MU_RepositoryIconType_Repository]: serverImage,
    [MU_RepositoryIconType_UserShortcut]: serverImage,
  };

  readonly m_repositoryShortcutHandler = new RepositoryShortcutHandler(Messenger.global);
  readonly m_vylProjectFileHandler = new VylProjectFileHandler(Messenger.global);

  m_project = noProject;
  m_uploadMarkup = false;
  m_uploadOrigin: string | undefined;
  /** What is listed. Null until there is something. */
  m_repositories: ShortcutRecord[] | null = null;

  m_toolbar: TorviskToolbar | null = null;
  m_list: OstrelUiGridListView | null = null;
  /** Shows no models: it opens the one that was chosen on the computer. */
  m_projectPicker: OstrelUiProjectPicker | null = null;
  /** The page's, and its dialog's. */
  readonly m_loading = new LoadingCount();

  override GetName(): string {
    return "Repositories";
  }

  /**
   * Null or nothing means the parameters of the last load; an empty object is taken as it is and
   * replaces them.
   */
  override OnLoad(parameters?: RepositoriesParameters | null): void {
    // At once: the next load may come before the texts.
    if (parameters) RepositoriesViewGroup.lastParams = parameters;
    // The texts may arrive when the page is gone already. Building it then would put views into a
    // container that belongs to the next page.
    LocalizeStrings("Orvendel", texts, () => {
      if (!this.__destroyed) this._Build(RepositoriesViewGroup.lastParams);
    });
  }
  private _Build(parameters: RepositoriesParameters): void {
    // This writes into the object that lastParams holds, which is the caller's own.
    parameters.uploadMarkup ??= false;
    this.m_project = parameters.projectInfo ?? noProject;
    this.m_uploadMarkup = parameters.uploadMarkup;
    this.m_uploadOrigin = parameters.uploadOrigin;
    // The order matters: the toolbar needs m_uploadMarkup and m_uploadOrigin, the list is placed
    // beneath the toolbar, and Refresh needs the list.
    this.CreateAndAttachToolbar(parameters.lastPageName);
    this.CreateBottomPane();
    this.m_projectPicker = new OstrelUiProjectPicker("RepositoriesPage", ThumbnailTileMode.List);
    // The picker reports a model here once it has handled the choice that OnProjectSelected passes
    // to it.
    this.m_projectPicker.OnProjectOpened = (modelInfo) => this.OnProjectOpened(modelInfo);
    this.Refresh();
    this._ListenToMessages("Orvendel.Message.ProjectSelected", (message) => this.OnProjectSelected(message));
  }

  override OnUnload(): void {
    this.m_repositoryShortcutHandler.Detach();
    this.m_vylProjectFileHandler.Detach();
    this.m_loading.clear();
    this.GetContainerView().RemoveAllViews();
    // The picker was not added to the container, so removing the views doesn't reach it and it has
    // to be ended by hand.
    this.m_projectPicker?._OnDestroy();
    // Callbacks that come later find null, and their optional calls then do nothing.
    this.m_toolbar = this.m_list = this.m_projectPicker = null;
  }

  // The views.

  CreateAndAttachToolbar(lastPageName?: string): void {
    const back = new TorviskFrontstageBackButton(lastPageName);
    if (this.m_uploadMarkup) this._LeadBackToOrigin(back);
    // On phones the toolbar has no button to connect a server.
    const connect = DeviceIsPhone()
      ? null
      : [new TorviskTextToolButton(() => this.OnConnectServer(), texts.LABEL_ConnectServer)];
    this.m_toolbar = new TorviskToolbar(texts.BSTAB_LABEL_Repositories, [back], connect, true);
    this.m_toolbar.Attach(this.GetContainerView());
  }
  /** The arrow and the back key: the page was the first on its frontstage. */
  private _LeadBackToOrigin(back: TorviskFrontstageBackButton): void {
    const manager = ConfigurableUiManager.GetManager();
    // The origin is read when people leave. Without one they get to the model viewer, from where
    // markup comes by default.
    const leave = () => manager.Frontstage(this.m_uploadOrigin ?? "modelViewer").Open();
    back.OnPressed(leave);
    this._UntilEnd(joinOverlays({ views: [back], onBack: leave }));
  }
  /**
   * Expects the toolbar to be there, since the top of the list hangs on its lower edge.
   */
  CreateBottomPane(): void {
    const { SmallMargin: margin, MinFileColumnWidth = 300 } = LayoutScheme.current;
    const container = this.GetContainerView();
    const list = new OstrelUiGridListView("RepositoriesGridListView", ThumbnailTileMode.List, margin);
    list.SetRememberLastSettings(true);
    list.SetMinColumnWidth(MinFileColumnWidth);
    list.SetMinimumHorizontalSpacing(margin);
    list.SetVerticalSpacing(margin);
    list.SetEmptyTitle(RepositoryConnectionDialog.l10n.ALERT_NoRepositories_Title);
    // The list is the one that asks: ShowItems leads to FetchItems, and its tiles are made and
    // filled by the two functions below.
    list.FetchItems = () => this.FetchItems();
    list.CreateItemView = () => this.CreateItemView();
    list.ConfigureItemView = (view, position) => this.ConfigureItemView(view, position);
    if (this.m_toolbar) list.AlignTopToBottom(this.m_toolbar);
    list.AlignLeftToLeft(container);
    list.AlignRightToRight(container);
    list.AlignBottomToBottom(container);
    container.AddView(list);
    this.m_list = list;
  }

  /** One card at a time. */
  SetLoading(isLoading: boolean, message?: string | null): void {
    // Clearing first ends the card that is showing, so two calls with true leave one card, and
    // false just clears.
    this.m_loading.clear();
    if (isLoading) this.m_loading.begin(this.GetContainerView(), message);
  }
  /**
   * The card goes with the answer here, while SetLoading leaves it until the next call. The
   * function that is returned is the one from the count.
   */
  ShowLoadingUntil(answer: Promise<unknown>, patience?: number, message?: string): () => void {
    return this.m_loading.until(answer, this.GetContainerView(), patience, message);
  }

  // The entries.

  Refresh(): void {
    this.m_list?.ShowItems();
  }
  /**
   * Lists the page's own entry together with what the host offers. There are three ends: the
   * answer gives both, an error gives the own entry and a message, and a long silence gives the
   * own entry for the time being, until the answer comes.
   */
  FetchItems(): void {
    const started = this.InitializeRepositoryList();
    const request = this._AskForShortcuts();
    // On another try the answer to the earlier request is still welcome: a slow host may reply to
    // the first while the second is under way.
    const answer = this.m_list?.m_isTryingAgain ? this._OrEarlier("repositories", request) : request;
    // Nobody has to wait for the network to open what is on the device.
    const longest = started.length > 0 ? undefined : patience.answer;
    // The card covers the list and not the page, so the arrow that leads back can be used during
    // the wait.
    this.m_loading.until(answer, this.m_list, longest);
    this._TakeLatest(
      "repositories",
      answer,
      (data) => {
        // No data and no list both count as no repositories. With R1, R2 and a third of the
        // filtered type, the device and two repositories are listed.
        const offered = (data?.Repositories ?? []).filter(
          ({ Type }) => Type !== MU_RepositoryType_ZendryPrevane,
        );
        this._List([...started, ...offered]);
      },
      (error) => {
        // The list comes before the message, so the device can be opened although the host failed.
        // Who uploads gets an empty list here.
        this._List(started);
        showError(error);
      },
      {
        patience: longest,
        onLate: () => {
          // A list that is already shown, as after a refresh, stays until the answer comes.
          if (this.m_repositories) return;
          // Who uploads has no entry of the page's own. An empty list would say that there are no
          // repositories, which isn't known yet, so the list says that it is unavailable and
          // offers another try.
          if (started.length > 0) this._List(started);
          else this.m_list?.ShowUnavailable();
        },
      },
    );
  }
  /** Hosts may open the page without telling of which project. */
  private _AskForShortcuts() {
    // Keeps the project as well as asking for it, because the pages that open from here and the
    // changes to kept folders need it later.
    const ask = (project: ProjectRecord) => {
      this.m_project = project;
      return this.m_repositoryShortcutHandler.GetShortcuts(project.Id, null, ignore);
    };
    // A known project is asked about directly; after the first answer a refresh therefore skips
    // the question for the active one.
    if (this.m_project.Id) return ask(this.m_project);
    const answer = new ProjectHandler(Messenger.global).GetActiveProject(null, ignore);
    // With no active project the shortcuts are still asked for, with an empty id.
    return answer.Then((project) => ask(project ?? noProject));
  }
  /**
   * From here on m_repositories isn't null, even for an empty list, and a late answer no longer
   * counts as nothing shown.
   */
  private _List(repositories: ShortcutRecord[]): void {
    this.m_repositories = repositories;
    this.m_list?.SetItems(repositories);
    this.m_list?.UpdateFilteredItems();
  }
  /**
   * Gives one entry or none: none for an upload, the computer where the host is a WPF program, and
   * the device elsewhere. FetchItems takes its length as the sign that people have something to
   * open already.
   */
  InitializeRepositoryList(): ShortcutRecord[] {
    if (this.m_uploadMarkup) return [];
    if (MobileVylUiContext.GetContext().IsWpfPlatform()) {
      const { LABEL_Computer: Label, LABEL_ComputerDescription: Description } = texts;
      return [{ Id: computerId, Label, Description, Type: "", IconType: computerIcon }];
    }
    return [{ Id: deviceId, Label: texts.LABEL_OnDevice, Description: "", Type: "", IconType: deviceIcon }];
  }

  /**
   * Goes by the type of the icon, not by the type of the repository. These entries can't be
   * changed or disconnected here.
   */
  IsZendryRepositoryItem({ IconType }: ShortcutRecord): boolean {
    return IconType === MU_RepositoryIconType_QuorvelZendry;
  }
  IconFileNameFromRepositoryIconType(iconType: string): string {
    if (iconType === computerIcon) return "device_desktop_48.png";
    if (iconType === deviceIcon) return "device_mobile_48.png";
    // A type that isn't in the map gets the picture of a server, so a new kind from the host still
    // has one.
    return RepositoriesViewGroup.RepositoryIconTypeToFileNameMap[iconType] ?? serverImage;
  }

  CreateItemView(): MobileVylUiView {
    const tile = new RepositoryTile(this.m_list?.GetMode());
    tile.SetPlatformTargetId("RepositoriesGridItem");
    tile.SetThumbnailBackgroundColor(white);
    return tile;
  }
  ConfigureItemView(view: MobileVylUiView, position: number): void {
    // The list may have no item at that position any more; the tile is then left as it is.
    const item: ShortcutRecord | null = this.m_list?.GetItem(position);
    if (!item) return;
    const tile = view as RepositoryTile;
    // What the tile held of an earlier item is dropped before the new one is filled in.
    tile.ForgetItem();
    tile.SetName(item.Label);
    tile.SetExtraText(0, item.Description);
    tile.SetIconPath(this.IconFileNameFromRepositoryIconType(item.IconType), false, iconSize, false, true);
    // A tap looks the item up by its position at that moment, whereas the edit and delete actions
    // below hold on to the item itself.
    tile.OnPressed(() => this.OnSelectItem(position));
    const isLocal = item.Id === computerId || item.Id === deviceId;
    // Null is passed on purpose, since the tile may still have the actions of another item.
    if (isLocal || this.IsZendryRepositoryItem(item)) tile.SetActions(null, null);
    else {
      tile.SetActions(
        () => this.OnEditItem(item),
        () => this.OnDeleteItem(item),
      );
    }
  }

  OnSelectItem(position: number): void {
    const item: ShortcutRecord | null = this.m_list?.GetItem(position);
    if (!item) return;
    // Compared as numbers, so "-1" and -1 are the same. An id such as "R2" becomes NaN, which
    // equals nothing, and so falls through to the repositories.
    if (Number(item.Id) === Number(computerId)) this.OnSelectLocalComputer();
    else if (Number(item.Id) === Number(deviceId)) this.OnSelectOnDevice();
    else this.OnSelectRepository(item);
  }
  OnSelectOnDevice(): void {
    this._Browse({ title: texts.LABEL_OnDevice, deleteEnabled: true });
  }
  /**
   * The path that Browse gets begins with the repository itself, as in [{ Id: "R2", Label: "Plant"
   * }]. The upload's parameters go along, so that the next page knows of it too.
   */
  OnSelectRepository({ Id, Label, Type }: ShortcutRecord): void {
    Analytics.trackFeature(FTI_REPOSITORIES_USER_REPOSITORY);
    this._Browse({
      title: Label,
      ktpShortcutPath: [{ Id, Label }],
      ktpRepositoryType: Type,
      uploadMarkup: this.m_uploadMarkup,
      uploadOrigin: this.m_uploadOrigin,
    });
  }
  private _Browse(place: object): void {
    // What the place says comes last and would win over the common parameters.
    MobileVylUiViewGroup.LoadByName("Browse", null, { ...this._GetPageParameters(), ...place });
  }
  /** What every page that opens from here is told. */
  private _GetPageParameters() {
    return { projectInfo: this.m_project, lastPageName: texts.BSTAB_LABEL_Repositories };
  }

  // The computer. The host shows its file picker there.

  OnSelectLocalComputer(): void {
    Analytics.trackFeature(FTI_REPOSITORIES_COMPUTER);
    const data = { filter: OrvendelUi.l10n.FILTER_ProjectFiles, defaultExt: ".vornix" };
    // Nothing is awaited here. The choice comes back as a message of its own, which
    // OnProjectSelected takes.
    MobileVyl.Messages.SendToUiThread(new Message("Orvendel.Message.SelectProject", data));
  }
  OnProjectSelected(message: Message): void {
    const srcPath = message.GetData();
    // When a second file is chosen before the first has its answer, the second one counts. The
    // picker gets the outcome either way, and after a success it calls OnProjectOpened.
    this._TakeLatest(
      "model",
      askCache("GetModelInfo", { srcPath }),
      (data) => this.m_projectPicker?.OnProjectSelected(data.modelInfo),
      (error) => this.m_projectPicker?.OnProjectOpenError({ srcPath }, error),
    );
  }
  /**
   * Shows the model's page at once with what is known, and a second time when the host has opened
   * the model. If the picker came with /info/1 and the host answers /info/2, the page loads first
   * with the one and then with the other.
   */
  OnProjectOpened(modelInfo: ModelRecord): void {
    // Until the next page takes its place.
    new WaitIndicator(this.GetContainerView()).AddAndShow(OrvendelUi.l10n.Message_OpeningProject);
    OstrelUiProjectPicker.ClearThumbnailCache();
    const { cachePath: fileName, srcPath } = modelInfo;
    // The question and the parameters are made before the next page loads, because loading it ends
    // this one.
    const answer = askCache("OpenProject", { fileName, srcPath, readWrite: false });
    const parameters = { ...this._GetPageParameters(), modelInfo };
    const show = () => MobileVylUiViewGroup.LoadByName("VornixIndex", null, parameters);
    const index = show();
    // Taken directly and not through _TakeLatest, since this page is gone when the answer comes.
    answer.Then(
      (data) => {
        const projectInfoDir = data?.fileInfo?.projectInfoDir;
        if (projectInfoDir) {
          if (projectInfoDir !== modelInfo.projectInfoDir) LOGI("projectInfoDir CHANGED");
          // The parameters hold this same object, so the second show() passes the new folder on
          // without being told.
          modelInfo.projectInfoDir = projectInfoDir;
        }
        // People may have gone on meanwhile.
        if (index && MobileVylUiViewGroup.GetLoadedViewGroup() === index) show();
      },
      (error) => LOGE(`onOpenProjectError: ${JSON.stringify(error ?? null)}`),
    );
  }

  // Connections.

  OnConnectServer(): void {
    Analytics.trackFeature(FTI_REPOSITORIES_CONNECT_TO_SERVER);
    // The dialog gets no repository here, which is how connecting differs from changing one.
    this._OpenDialog(null, () => this.Refresh());
  }
  private _OpenDialog(repository: RepositoryRecord | null, onCompleted: () => void): void {
    // Another one that is still to come would cover it.
    this._ForgetQuestion("edit");
    const dialog = new RepositoryConnectionDialog(this, repository, onCompleted);
    dialog.PresentCentered(this.GetContainerView(), dialogTop, true);
  }

  /**
   * The list has just a shortcut, so the whole repository is fetched before the dialog opens. Null
   * opens no dialog and fetches the list again.
   */
  OnEditItem({ Id, Label }: ShortcutRecord): void {
    LOGI(`RepositoriesViewGroup.OnEditItem: about to edit repository with ID=${Id}, name=${Label}`);
    // The error is ignored here because showError below gets it as well; otherwise people could
    // read it twice.
    const answer = this.m_repositoryShortcutHandler.GetRepository(Id, null, ignore);
    this.ShowLoadingUntil(answer, patience.answer);
    // All edits share one name: if people tap a second repository before the first has its answer,
    // one dialog opens, for the second.
    this._TakeLatest(
      "edit",
      answer,
      (repository) => {
        if (repository) this._OpenDialog(repository, () => this._OnEdited(Id, Label));
        else this.Refresh();
      },
      showError,
      late,
    );
  }
  /**
   * The dialog doesn't say what was changed, so the repository is asked for again and its name
   * compared with the one from the list.
   */
  private _OnEdited(id: string, oldName: string): void {
    LOGI(`RepositoriesViewGroup: Updated repository with ID=${id}`);
    this.Refresh();
    this.m_repositoryShortcutHandler.GetRepository(id, (repository) => {
      const newRepositoryName = repository?.Label;
      // From "Plant" to "Plant" nothing more happens; from "Plant" to "Works" the recent and the
      // favourite folders are updated. A missing repository or an empty name changes nothing.
      if (!newRepositoryName || newRepositoryName === oldName) return;
      LOGI(
        `RepositoriesViewGroup.OnEditItem: repository name changed to ${newRepositoryName} - updating folder shortcuts`,
      );
      const renamed = { ...this._InProject(id), newRepositoryName };
      this.m_vylProjectFileHandler.UpdateRecentFolders(renamed);
      this.m_vylProjectFileHandler.UpdateFavoriteFolders(renamed);
    });
  }
  /**
   * Kept folders are found by the project's remote id, not by its Id, together with the
   * repository's id.
   */
  private _InProject(repositoryShortcutId: string) {
    return { projectRemoteId: this.m_project.$RemoteId, repositoryShortcutId };
  }

  OnDeleteItem({ Id }: ShortcutRecord): void {
    const { LABEL_ConfirmRepositoryDeletion: question, Text_Warning: title } = texts;
    // The page may have been left while the question was open; then nothing is deleted.
    Confirm(question, (isOk) => isOk && !this.__destroyed && this._Delete(Id), title);
  }
  private _Delete(id: string): void {
    const answer = this.m_repositoryShortcutHandler.DeleteRepository(id, null, ignore);
    this.ShowLoadingUntil(answer, patience.answer);
    // The name holds the id, so deleting a second repository doesn't push aside the answer for the
    // first, whose folders must still go.
    this._TakeLatest(
      `delete ${id}`,
      answer,
      () => {
        LOGI(`RepositoriesViewGroup: Deleted repository with ID=${id}`);
        this.Refresh();
        // The folders go only after the host has deleted the repository. If that fails they stay,
        // as the repository does.
        this.m_vylProjectFileHandler.DeleteRecentFolders(this._InProject(id));
        this.m_vylProjectFileHandler.DeleteFavoriteFolders(this._InProject(id));
      },
      showError,
      late,
    );
  }
}
