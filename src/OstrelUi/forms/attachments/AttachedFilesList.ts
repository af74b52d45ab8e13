/** The files of an image selector: first those on the device, then those that only the server has. */
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import { nextSignal } from "../../../framework/bridge/signals.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiListView,
  type MobileVylUiView,
} from "../../../framework/ui.ts";
import { noteChange } from "../../../framework/views/hastyPresses.ts";
import { LoadingCount } from "../../dialogs/LoadingCount.ts";
import { tellNoAnswer } from "../../dialogs/noAnswer.ts";
import { hideUnavailable, showUnavailable, UnavailableView } from "../../widgets/UnavailableView.ts";
import type { FormBuilder } from "../builder/FormBuilder.ts";
import { l10n } from "../texts.ts";
import { AttachedFilesListItem } from "./AttachedFilesListItem.ts";
import type { AttachedFilesWindow } from "./AttachedFilesWindow.ts";
import { deleteMedium } from "./hostMedia.ts";
import { type FileRecord, hasLocation } from "./selection.ts";

const rowHeight = 112;
/** For the list, and for a file from the server, in milliseconds. */
const patience = 10_000;
const downloadPatience = 30_000;
/** Whoever waits longer for the list sees that something is under way. */
const quietTime = 500;
const missingHeight = 150;

export class AttachedFilesList extends MobileVylUiContainerView {
  declare m_files: FileRecord[];
  declare m_builder: FormBuilder | null;
  declare m_window: AttachedFilesWindow;
  declare m_openAttachmentFunction: (path: string) => unknown;
  declare listContainer: MobileVylUiListView;
  /** Whether the host has told what is on the device. */
  declare m_isFilled: boolean;
  declare m_loading: LoadingCount;
  /** While the list is being filled. */
  declare m_filling: LoadingCount;
  declare m_stopWaiting: () => void;
  declare m_retry: () => void;
  /** Stands below the device's files when those of the server can't be had. */
  declare m_missing: UnavailableView | null;

  constructor(
    builder: FormBuilder,
    files: AttachedFilesWindow,
    openAttachmentFunction: (path: string) => unknown,
  ) {
    super();
    this.m_builder = builder;
    this.m_window = files;
    this.m_openAttachmentFunction = openAttachmentFunction;
    const list = new MobileVylUiListView();
    list.SetRowHeight(rowHeight);
    list.CreateItemView = () => new AttachedFilesListItem();
    list.ConfigureItemView = (view: MobileVylUiView, position: number) => {
      const file = this.m_files[position];
      if (file) (view as AttachedFilesListItem).update(file, this);
    };
    list.FitInView(this);
    this.listContainer = list;
  }
  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_files = [];
    this.m_isFilled = false;
    this.m_loading = new LoadingCount();
    this.m_filling = new LoadingCount();
    this.m_stopWaiting = () => {};
    this.m_retry = () => {};
    this.m_missing = null;
  }
  override _OnDestroy(): void {
    super._OnDestroy();
    this.m_loading.clear();
    this.m_filling.clear();
    this.m_builder = null;
  }

  getModels(): FileRecord[] {
    return this.m_files;
  }
  /** How many of them can give the form its position. */
  get m_locationFiles(): number {
    return this.m_files.filter(hasLocation).length;
  }
  /** Asks the host what there is. People see when it doesn't answer, and can ask again. */
  Load(ask: () => unknown): void {
    this.m_retry = () => this.Load(ask);
    this._HideMissing();
    this.m_stopWaiting = this._CallLater(() => this.m_filling.begin(this), quietTime);
    const isAgain = this.m_isFilled;
    ask();
    this._CallLater(() => {
      if (!this.m_isFilled) {
        this.EndFilling();
        showUnavailable(this.listContainer, this.m_retry);
      } else if (isAgain && this.m_filling.isLoading) this.ShowMissing();
    }, patience);
  }
  /** All has come that will. */
  EndFilling(): void {
    this.m_stopWaiting();
    this.m_filling.clear();
  }
  /** The server's files can't be had. Those on the device stay. */
  ShowMissing(): void {
    this.EndFilling();
    if (this.m_missing) return;
    const missing = new UnavailableView(this.m_retry, { message: l10n.TEXT_UploadsUnavailable });
    missing.SetHeight(missingHeight);
    missing.AlignLeftToLeft(this);
    missing.AlignRightToRight(this);
    missing.AlignBottomToBottom(this);
    this.AddView(missing);
    missing.Show();
    this.listContainer.AlignBottomToTop(missing);
    this.m_missing = missing;
  }
  private _HideMissing(): void {
    hideUnavailable(this.listContainer);
    this.listContainer.AlignBottomToBottom(this);
    this.m_missing?._RemoveFromParent();
    this.m_missing = null;
  }
  /** They take the place of those of their own kind, on the device or on the server. */
  showFiles(files: readonly FileRecord[], isLocal = files[0]?.IsLocal === true): void {
    if (this.__destroyed) return;
    this.m_isFilled = true;
    if (!isLocal || files.length > 0) this.EndFilling();
    if (isLocal) hideUnavailable(this.listContainer);
    else this._HideMissing();
    const others = this.m_files.filter((file) => file.IsLocal !== isLocal);
    this._Show(isLocal ? [...files, ...others] : [...others, ...files]);
  }
  removeItems(): void {
    this._Show([]);
  }
  private _Show(files: FileRecord[]): void {
    this.m_files = files;
    this.m_window.ShowHelp(this.m_locationFiles > 0);
    this.listContainer.SetItemCount(files.length);
    this.listContainer.Update();
  }

  /** The form keeps the position that it has from the file. */
  removeFile(path: string): void {
    const file = this.m_files.find(({ File }) => File === path);
    if (!file) return;
    if (file.IsSelected && this.m_builder) this.m_builder.m_selectedLocationFileObject = {};
    this._Show(this.m_files.filter((other) => other !== file));
  }
  DeleteFile(path: string): void {
    noteChange();
    this.removeFile(path);
    deleteMedium(path);
  }

  /** The form gets its position from the file; or none, when it had it from there. */
  SetLocationFile(file: FileRecord): void {
    const builder = this.m_builder;
    if (!builder) return;
    const isChosen = !file.IsSelected;
    builder.SendChangeRequest("Latitude", isChosen ? file.Latitude : null);
    builder.SendChangeRequest("Longitude", isChosen ? file.Longitude : null);
    builder.m_selectedLocationFileObject = isChosen ? file : {};
    for (const other of this.m_files) other.IsSelected = isChosen && other.File === file.File;
    this.listContainer.Update();
  }

  /** What only the server has is fetched first. Then the host says where it lies, which the form hears. */
  OpenFile({ File, IsLocal, Id }: FileRecord): void {
    if (IsLocal) {
      this.m_openAttachmentFunction(File);
      return;
    }
    if (this.m_window.m_isOpeningAttachment) return;
    this.m_window.m_isOpeningAttachment = true;
    const download = nextSignal("ReturnDownloadedAttachment", () =>
      MobileVyl.Project.RequestApplicationQuery("DownloadAttachment", { RemoteId: Id }),
    );
    if (!this.m_window.ShowProgressBar()) this.m_loading.until(download, this.m_window, downloadPatience);
    const giveUp = () => {
      this.m_window._EndOpening();
      tellNoAnswer();
    };
    this._TakeLatest("download", download, () => {}, giveUp, { patience: downloadPatience });
  }
}
