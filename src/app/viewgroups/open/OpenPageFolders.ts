/**
 * The first link of the Open page's chain: the project's recent and favourite folders, and the ways to the pages that show what
 * is in them. A folder lies on the device, then it has a path, or in a repository, then there are steps that lead down to it.
 */
import { LOGE } from "../../../framework/bridge/log.ts";
import { Message } from "../../../framework/bridge/Message.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import type { Promise } from "../../../framework/bridge/Promise.ts";
import {
  type MobileVylUiButton,
  MobileVylUiContainerView,
  MobileVylUiContext,
  MobileVylUiVerticalScrollView,
  type MobileVylUiView,
  MobileVylUiViewGroup,
} from "../../../framework/ui.ts";
import { noteChange } from "../../../framework/views/hastyPresses.ts";
import { englishTexts } from "../../../gen/englishTexts.ts";
import * as features from "../../../gen/features.ts";
import { Messenger } from "../../../MobileUtils/Messenger.ts";
import { RepositoryShortcutHandler } from "../../../MobileUtils/RepositoryShortcutHandler.ts";
import type { ProjectRecord, ShortcutStep } from "../../../MobileUtils/records.ts";
import { VylProjectFileHandler } from "../../../MobileUtils/VylProjectFileHandler.ts";
import { LoadingCount } from "../../../OstrelUi/dialogs/LoadingCount.ts";
import { tellNoAnswer } from "../../../OstrelUi/dialogs/noAnswer.ts";
import { Analytics } from "../../../OstrelUi/services/Analytics.ts";
import { GetFileNameFromFullPath, RemoveTrailingPathSeparator } from "../../../OstrelUi/text/names.ts";
import type { ChangeSetsHelper } from "../../changeSets/ChangeSetsHelper.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { createStar, showStar } from "../star.ts";
import { keyOf, keysOfFolders, type Path, readFolder, type Steps } from "../storedFolders.ts";
import { iconColor, LeftButton } from "./LeftButton.ts";

export const favoriteMode = 0;
export const recentMode = 1;
/** How long people wait for what asks a server, in milliseconds. */
export const serverTime = 10_000;

const gap = 8;
const starOffset = -10;

/** With the separator that the path itself has. */
function withSeparator(path: string): string {
  return RemoveTrailingPathSeparator(path) + (/[/\\]/.exec(path)?.[0] ?? "\\");
}

const isPrevane = (steps: ShortcutStep[]) => steps[0].Label === OpenPageFolders.repositoryL10n.LABEL_Prevane;

export class OpenPageFolders extends MobileVylUiViewGroup {
  static l10n = englishTexts("Orvendel", [
    "LABEL_Browse",
    "Label_Search",
    "LABEL_ChangeProject",
    "LABEL_Folvane",
    "LABEL_OnDevice",
    "LABEL_OnComputer",
    "LABEL_SampleProject",
    "LABEL_Favorites",
    "LABEL_Recent",
    "LABEL_AddFolder",
    "BSTAB_LABEL_Open",
  ]);
  static repositoryL10n = englishTexts("Repository", ["LABEL_Prevane"]);

  readonly m_backgroundColor: number = 0xeef0f3ff;
  readonly m_vylProjectFileHandler = new VylProjectFileHandler(Messenger.global);
  readonly m_repositoryShortcutHandler = new RepositoryShortcutHandler(Messenger.global);
  /** For what the page itself waits for. The models have a card of their own. */
  readonly m_loading = new LoadingCount();

  /** Null until the host has named it. */
  m_project: ProjectRecord | null = null;
  m_changeSetsHelper: ChangeSetsHelper | null = null;
  m_selectedFolderMode = recentMode;
  m_favoriteFoldersView: MobileVylUiVerticalScrollView | null = null;
  m_recentFolderView: MobileVylUiVerticalScrollView | null = null;
  /** False for those that were removed on this page. */
  m_favoriteFolders = new Map<string, boolean>();
  /** Those that the page has asked the host to forget. */
  readonly m_forgottenFolders = new Set<string>();

  protected get _ProjectInfo(): { projectInfo: ProjectRecord } {
    return { projectInfo: this.m_project as ProjectRecord };
  }
  private get _IsDesktop(): boolean {
    return MobileVylUiContext.GetContext().IsWpfPlatform();
  }

  // The lists.

  CreateRecentFolderView(): MobileVylUiVerticalScrollView {
    this.m_recentFolderView = this._CreateList();
    return this.m_recentFolderView;
  }
  CreateFavoriteFoldersView(): MobileVylUiVerticalScrollView {
    this.m_favoriteFoldersView = this._CreateList();
    return this.m_favoriteFoldersView;
  }
  private _CreateList(): MobileVylUiVerticalScrollView {
    const list = new MobileVylUiVerticalScrollView();
    list.SetBackgroundColor(this.m_backgroundColor);
    return list;
  }

  /** Asks which folders are favourites, since the rows of both lists have stars; then it lists them, whatever the answer. */
  InitializeFavoriteFolders(): void {
    this.m_favoriteFolders = new Map();
    const list = () => this.RefreshLeftPane();
    this._TakeLatest(
      "favorite folders",
      this.m_vylProjectFileHandler.GetFavoriteFolders(this._ProjectInfo),
      ({ folderPaths }) => {
        for (const key of keysOfFolders(folderPaths)) {
          // People may have pressed a star meanwhile.
          if (!this.m_favoriteFolders.has(key)) this.m_favoriteFolders.set(key, true);
        }
        list();
      },
      list,
      {},
    );
  }
  RefreshLeftPane(): void {
    this.RefreshRecentFolderView();
    this.RefreshFavoriteFoldersView();
  }
  RefreshRecentFolderView(): void {
    const list = this.m_recentFolderView;
    if (!list || !this.m_project) return;
    list.RemoveAllViews();
    const answer = this.m_vylProjectFileHandler.GetRecentFolders(this._ProjectInfo);
    this._TakeLatest("recent rows", answer, ({ folderPaths }) => this._AddRows(list, folderPaths, false));
  }
  RefreshFavoriteFoldersView(): void {
    const list = this.m_favoriteFoldersView;
    if (!list || !this.m_project) return;
    list.RemoveAllViews();
    if (this._IsDesktop) {
      const { LABEL_AddFolder } = OpenPageFolders.l10n;
      this._AddRow(
        list,
        new LeftButton("add_dark_2x.png", LABEL_AddFolder, null, () => this.AddFavoriteFolder()),
      );
    }
    const answer = this.m_vylProjectFileHandler.GetFavoriteFolders(this._ProjectInfo);
    this._TakeLatest("favorite rows", answer, ({ folderPaths }) => this._AddRows(list, folderPaths, true));
  }
  private _AddRows(list: MobileVylUiContainerView, entries: string[] | undefined, isFavoritePane: boolean) {
    for (const entry of entries ?? []) {
      const folder = readFolder(entry);
      const row = folder && this._CreateRow(...folder, isFavoritePane);
      if (row) this._AddRow(list, row);
    }
  }
  private _AddRow(list: MobileVylUiContainerView, row: MobileVylUiView): void {
    const above = list.GetViews().at(-1);
    if (above) row.AlignTopToBottom(above, gap);
    else row.AlignTopToTop(list);
    row.AlignLeftToLeft(list);
    row.AlignRightToRight(list);
    list.AddView(row);
  }

  /** None for the user's own cloud share, which isn't the project's. */
  private _CreateRow(path: Path, steps: Steps, isFavoritePane: boolean): MobileVylUiView | null {
    if (steps && (steps.length === 0 || isPrevane(steps))) {
      if (steps.length > 0 && isFavoritePane) this._Forget(steps);
      return null;
    }
    const shownPath = RemoveTrailingPathSeparator(path ?? "");
    const name = steps ? steps[steps.length - 1].Label : GetFileNameFromFullPath(shownPath);
    const tooltip = steps ? steps.map(({ Label }) => Label).join(" > ") : shownPath;
    const openedPath = path && isFavoritePane ? withSeparator(path) : path;
    const button = new LeftButton("folder_shortcut_48.png", name, tooltip, () =>
      this.OnFolderShortcut(name, openedPath, steps),
    );
    // The host knows a favourite by the text that it has stored.
    const starredPath = isFavoritePane ? path : path && shownPath;
    const row = new MobileVylUiContainerView();
    this.CreateFolderView(row, button, this.CreateFavoriteButton(starredPath, steps, isFavoritePane));
    return row;
  }
  CreateFolderView(
    containerView: MobileVylUiContainerView,
    folderButton: MobileVylUiButton,
    favoriteButton: MobileVylUiButton,
  ): void {
    containerView.AddView(folderButton);
    containerView.AddView(favoriteButton);
    containerView.SetHeight(folderButton.GetHeight());
    folderButton.AlignLeftToLeft(containerView);
    favoriteButton.RightEdgeMidpoint().Align(containerView.RightEdgeMidpoint());
    folderButton.AlignRightToLeft(favoriteButton);
  }
  /** Once for each: a host that goes on listing it isn't asked for ever. */
  private _Forget(steps: ShortcutStep[]): void {
    const key = keyOf(null, steps) ?? "";
    if (this.m_forgottenFolders.has(key)) return;
    this.m_forgottenFolders.add(key);
    this._CallLater(() => this.UnFavoriteFolder(null, steps), 0);
  }

  // Stars.

  CreateFavoriteButton(
    desktopFolderPath: Path,
    ktpShortcutPath: Steps,
    isFavoritePane: boolean,
  ): MobileVylUiButton {
    const star = createStar(OpenPageFolders.l10n.LABEL_Favorites);
    star.SetLeftOffset(starOffset);
    star.OnPressed(() => this.ToggleFavoriteFolder(star, desktopFolderPath, ktpShortcutPath, isFavoritePane));
    this.UpdateFavoriteFolderButtonImage(desktopFolderPath, ktpShortcutPath, star);
    return star;
  }
  private _IsFavorite(path: Path, steps: Steps): boolean {
    return this.m_favoriteFolders.get(keyOf(path, steps) ?? "") === true;
  }
  UpdateFavoriteFolderButtonImage(
    desktopFolderPath: Path,
    ktpShortcutPath: Steps,
    favButton: MobileVylUiButton,
  ): void {
    showStar(favButton, this._IsFavorite(desktopFolderPath, ktpShortcutPath), iconColor);
  }
  ToggleFavoriteFolder(
    favButton: MobileVylUiButton,
    desktopFolderPath: Path,
    ktpShortcutPath: Steps,
    isFavoritePane: boolean,
  ): void {
    if (!keyOf(desktopFolderPath, ktpShortcutPath)) {
      LOGE("Error. Shortcut has neither Ktp nor desktop shortcut path provided.");
      return;
    }
    if (this._IsFavorite(desktopFolderPath, ktpShortcutPath)) {
      Analytics.trackFeature(features.FTI_FAVORITES_FOLDER_REMOVE);
      this.UnFavoriteFolder(desktopFolderPath, ktpShortcutPath);
      // The row goes, and the star with it: the next one comes to its place.
      if (isFavoritePane) {
        noteChange();
        return;
      }
    } else {
      Analytics.trackFeature(features.FTI_FAVORITES_FOLDER_ADD);
      this.FavoriteFolder(desktopFolderPath, ktpShortcutPath);
    }
    this.UpdateFavoriteFolderButtonImage(desktopFolderPath, ktpShortcutPath, favButton);
  }
  FavoriteFolder(desktopFolderPath: Path, ktpShortcutPath: Steps): void {
    this.m_vylProjectFileHandler.AddFavoriteFolder({
      ...this._ProjectInfo,
      desktopFolderPath,
      ktpShortcutPath,
    });
    const key = keyOf(desktopFolderPath, ktpShortcutPath);
    if (key) this.m_favoriteFolders.set(key, true);
    else LOGE("Error when favoriting folder. No Ktp or desktop path provided.");
  }
  /** The host handles requests in their order: the new list comes without the folder. */
  UnFavoriteFolder(desktopFolderPath: Path, ktpShortcutPath: Steps): void {
    this.m_vylProjectFileHandler.RemoveFavoriteFolder({
      ...this._ProjectInfo,
      desktopFolderPath,
      ktpShortcutPath,
    });
    const key = keyOf(desktopFolderPath, ktpShortcutPath);
    if (key) this.m_favoriteFolders.set(key, false);
    else LOGE("Error when unfavoriting folder. No Ktp or desktop path provided.");
    this.RefreshFavoriteFoldersView();
  }

  // Desktop hosts let people choose a folder, and answer by a message.

  AddFavoriteFolder(): void {
    Analytics.trackFeature(features.FTI_FAVORITES_FOLDER_ADD);
    MobileVyl.Messages.SendToUiThread(new Message("Orvendel.Message.SelectFavoriteFolder", {}));
  }
  HandleMessageFavoriteFolderSelected(message: Message): void {
    this.FavoriteFolderSelected(message.GetData(), null);
  }
  FavoriteFolderSelected(folderPath: Path, ktpPath: Steps): void {
    if (!this.m_project) return;
    this.FavoriteFolder(folderPath, ktpPath);
    this.RefreshFavoriteFoldersView();
  }

  // Ways to other pages.

  /** What every page is told. */
  protected get _Way() {
    return { projectInfo: this.m_project, lastPageName: OpenPageFolders.l10n.BSTAB_LABEL_Open };
  }

  OnFolderShortcut(folderName: string, desktopFolderPath: Path, ktpShortcutPath: Steps): void {
    Analytics.trackFeature(
      this.m_selectedFolderMode === favoriteMode
        ? features.FTI_OPEN_FOLDERS_SELECT_FAVORITE
        : features.FTI_OPEN_FOLDERS_SELECT_RECENT,
    );
    const parameters = { title: folderName, ...this._Way, deleteEnabled: true };
    if (desktopFolderPath) this.LoadBrowse({ ...parameters, desktopFolderPath });
    else if (!ktpShortcutPath?.length) this.LoadBrowse({ ...parameters, ktpShortcutPath });
    else {
      const answer = this.m_repositoryShortcutHandler.GetRepositoryInfo(ktpShortcutPath[0].Id);
      this._Follow(answer, ({ Type }) =>
        this.LoadBrowse({ ...parameters, ktpShortcutPath, ktpRepositoryType: Type }),
      );
    }
  }
  OnDevice(): void {
    Analytics.trackFeature(features.FTI_OPEN_ON_COMPUTER);
    this.LoadBrowse({ title: OpenPageFolders.l10n.LABEL_OnDevice, ...this._Way, deleteEnabled: true });
  }
  /** The files that the project shares. */
  OnBrowseProject(): void {
    Analytics.trackFeature(features.FTI_OPEN_FOLVANE);
    const { m_project: project } = this;
    if (!project) return;
    const parameters = { title: project.Name, ...this._Way };
    if (project.$RemoteId === OrvendelUi.SampleProjectId) {
      this.LoadBrowse({ ...parameters, samplesOnly: true });
      return;
    }
    this._Follow(this.m_repositoryShortcutHandler.GetShortcuts(project.Id), (data) => {
      const share = data?.Repositories?.find(({ Type }) => Type === "Folvane");
      const ktpShortcutPath = share ? [{ Id: share.Id, Label: share.Label }] : [];
      this.LoadBrowse({ ...parameters, ktpShortcutPath, ktpRepositoryType: "ProjectContent" });
    });
  }
  /** Of several ways that were chosen, the last one is gone: late as well, unless people have chosen something else. */
  private _Follow<Answer>(answer: Promise<Answer>, go: (answer: Answer) => void): void {
    this._ForgetChoice();
    this.m_loading.until(answer, this.GetContainerView(), serverTime);
    this._TakeLatest("way", answer, go, undefined, { patience: serverTime, onLate: tellNoAnswer });
  }

  /** Of all that people choose, the last one counts: what is still to come leads nowhere. */
  protected _ForgetChoice(): void {
    this._ForgetQuestion("way");
  }

  LoadBrowse(parameters: object): void {
    this._CancelChangeSets();
    MobileVylUiViewGroup.LoadByName("Browse", null, parameters);
  }
  OnDesktopBrowseRepository(): void {
    this._CancelChangeSets();
    Analytics.trackFeature(features.FTI_OPEN_BROWSE);
    MobileVylUiViewGroup.LoadByName("Repositories", null, this._Way);
  }
  /** Before another page comes. */
  _CancelChangeSets(): void {
    this.m_changeSetsHelper?.WillDelete();
  }
}
