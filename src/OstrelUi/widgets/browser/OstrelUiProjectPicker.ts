/**
 * The models that lie on the device, or in one folder, each in a tile with its picture. A tap opens one. Owners may bring their
 * own lists: they replace `FetchItems`, and hand over what they got with `HandleFetchedItems`.
 */
import { patience } from "../../../framework/bridge/inTime.ts";
import { LOGE, LOGI } from "../../../framework/bridge/log.ts";
import { Message } from "../../../framework/bridge/Message.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import type { Promise } from "../../../framework/bridge/Promise.ts";
import { MobileVylUiFileView, type MobileVylUiView, MobileVylUiViewGroup } from "../../../framework/ui.ts";
import type { ModelRecord } from "../../../MobileUtils/records.ts";
import { LoadingCount } from "../../dialogs/LoadingCount.ts";
import { ProjectPickerSortBy, ThumbnailTileMode } from "../../enums.ts";
import { GetIconForFile } from "../../icons.ts";
import { LayoutScheme } from "../../schemes/LayoutScheme.ts";
import { l10n } from "../../text/l10n.ts";
import { LocalizeStrings } from "../../text/localisation.ts";
import { FileSizeString } from "../../text/numbers.ts";
import { sprintf } from "../../text/sprintf.ts";
import { ThumbnailTile } from "../../tiles/ThumbnailTile.ts";
import { ModelChangeSetsView, type ModelTile } from "./ModelChangeSetsView.ts";
import { askCache, formatDate, texts } from "./ModelOpeningView.ts";
import type { OstrelUiGridListView } from "./OstrelUiGridListView.ts";

const cacheId = "OstrelUiProjectPicker";
const deletedSamplesKey = "DeletedSamples";
/** Of a model's row on a phone: there is room for date, size and expiry, and for the message that updates come down. */
export const phoneModelRowHeight = 96;

/** By `ProjectPickerSortBy`. */
export const sortFields = ["name", "creationDate", "expirationDate", "fileSize", ""];

export class OstrelUiProjectPicker extends ModelChangeSetsView {
  static CacheThumbnails = true;
  /** How many are kept. */
  static CacheSize = 30;
  static override l10n = texts;

  static override LoadLocalizedText(): void {
    LocalizeStrings("OstrelUi", texts);
  }
  /** The pictures take much memory: to be called before a model is opened. */
  static ClearThumbnailCache(): void {
    if (!OstrelUiProjectPicker.CacheThumbnails) return;
    MobileVylUiFileView.DeleteImageObjectCache(cacheId);
    MobileVylUiFileView.CreateImageObjectCache(cacheId, OstrelUiProjectPicker.CacheSize);
  }

  declare m_deleteEnabled: boolean;
  declare m_sampleDeleteEnabled: boolean;
  declare m_srcDir: string | null;
  declare m_includeSamples: boolean;
  /** By name. */
  declare m_deletedSamples: Record<string, true>;
  declare m_sortBy: ProjectPickerSortBy | undefined;
  declare m_loading: LoadingCount;
  /** Of the list that was asked for last. */
  declare m_endListCard: () => void;
  /** Source paths of the models whose details were asked for. */
  declare m_detailRequests: Set<string>;
  /** Pictures that came before their models, by source path. */
  declare m_lateThumbnails: Map<string, string>;
  declare m_wasRefreshed: boolean;

  constructor(...values: ConstructorParameters<typeof OstrelUiGridListView>) {
    super(...values);
    const { MinFileColumnWidth, SmallMargin } = LayoutScheme.current;
    this.SetMinColumnWidth(MinFileColumnWidth);
    this.SetMinimumHorizontalSpacing(SmallMargin);
    this.SetVerticalSpacing(SmallMargin);
    this._TakeLatest(deletedSamplesKey, MobileVyl.LocalState.GetValue(cacheId, deletedSamplesKey), (value) =>
      this._OnDeletedSamples(value),
    );
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_deleteEnabled = false;
    this.m_sampleDeleteEnabled = false;
    this.m_srcDir = null;
    this.m_includeSamples = true;
    this.m_deletedSamples = {};
    this.m_sortBy = undefined;
    this.m_loading = new LoadingCount();
    this.m_endListCard = () => {};
    this.m_detailRequests = new Set();
    this.m_lateThumbnails = new Map();
    this.m_wasRefreshed = false;
  }

  // For owners to replace.

  /** A list has come in. */
  OnFetchItemsDone(): void {}
  /** Files have come to the device, or gone. */
  OnDeviceFilesChanged(): void {
    this.ShowItems();
  }
  /** For models that are shown by an icon. */
  GetIconForItem(model: ModelRecord): string {
    return GetIconForFile(model.name ?? "");
  }

  // Settings for the next fetch, and for tiles that are filled from now on.

  GetDeleteEnabled(): boolean {
    return this.m_deleteEnabled;
  }
  SetDeleteEnabled(enabled: boolean): void {
    this.m_deleteEnabled = enabled;
  }
  GetSampleDeleteEnabled(): boolean {
    return this.m_sampleDeleteEnabled;
  }
  /** A deleted sample is only hidden. */
  SetSampleDeleteEnabled(enabled: boolean): void {
    this.m_sampleDeleteEnabled = enabled;
  }
  /** The folder whose models are listed; without one, all of the device. */
  SetSrcDir(folder: string | null): void {
    this.m_srcDir = folder;
  }
  SetIncludeSamples(include: boolean): void {
    this.m_includeSamples = include;
  }

  GetSortBy(): ProjectPickerSortBy | undefined {
    return this.m_sortBy;
  }
  SetSortBy(sortBy: ProjectPickerSortBy): void {
    this.m_sortBy = sortBy;
    super.SetSortByField(sortFields[sortBy] ?? "name");
  }
  override SetSortByField(field: string): void {
    const index = sortFields.indexOf(field);
    this.m_sortBy = index < 0 ? ProjectPickerSortBy.Unsorted : (index as ProjectPickerSortBy);
    super.SetSortByField(field);
  }

  // Fetching.

  override Refresh(): void {
    if (!this.m_wasRefreshed) {
      this.m_wasRefreshed = true;
      this.AddBoundEventListener("VornixCache.Message.DocsDirChanged", () => this.OnDeviceFilesChanged());
      this.AddBoundEventListener("VornixCache.Message.ProjectThumbnailExportSucceded", (message) =>
        this._OnThumbnail(message.GetData()?.projectThumbnailInfo),
      );
    }
    super.Refresh();
  }

  override FetchItems(): void {
    this.m_items = null;
    this.m_detailRequests.clear();
    const request = { abbreviated: false, includeSamples: this.m_includeSamples };
    const answer = askCache("GetProjects", this.m_srcDir ? { ...request, srcDir: this.m_srcDir } : request);
    this.TakeLatestModels(answer, (data) => data?.models ?? []);
  }
  /**
   * Takes the models out of the answer, unless a newer one is waited for. What was listed before is `kept` when they can't be had,
   * or not in time; without it the picker says so. `onFailure` hears of that, once.
   */
  TakeLatestModels<Answer>(
    request: Promise<Answer>,
    read: (answer: Answer) => ModelRecord[],
    kept?: ModelRecord[] | null,
    onFailure?: () => unknown,
  ): void {
    const answer = this.m_isTryingAgain ? this._OrEarlier("models", request) : request;
    // Nobody has to wait for long to use what is listed already, and for the rest of the page not at all.
    this.CoverListUntil(answer, kept ? undefined : patience.answer);
    this._TakeLatest(
      "models",
      answer,
      (data) => this._ListModels(read(data)),
      (reason) => {
        LOGE(`The models can't be listed: ${JSON.stringify(reason ?? null)}`);
        this.SetItems(kept);
        if (kept) this.UpdateFilteredItems();
        else this.ShowUnavailable();
        onFailure?.();
      },
      { patience: patience.answer },
    );
  }
  /** While the list is on its way nobody knows whether it is empty. */
  override UpdateFilteredItems(): void {
    if (this.m_items || this.m_isUnavailable || !this.m_loading.isLoading) super.UpdateFilteredItems();
  }
  override ShowUnavailable(message = l10n.TEXT_VornixsUnavailable): void {
    super.ShowUnavailable(message);
  }
  /** For owners who have called `PresentLoadingView`. */
  HandleFetchedItems(models: ModelRecord[]): void {
    if (this.__destroyed) return;
    try {
      this._TakeModels(models);
    } finally {
      this.DismissLoadingView();
    }
    this.OnFetchItemsDone();
  }
  /** For others. */
  _ListModels(models: ModelRecord[]): void {
    this._TakeModels(models);
    this.OnFetchItemsDone();
  }
  /** The picker's card, for an answer, at most so long. */
  ShowLoadingUntil(answer: Promise<unknown>, longest?: number): void {
    this.m_loading.until(answer, MobileVylUiViewGroup.GetDefaultContainerView(), longest);
  }
  /** The same over the list alone, and only for the latest answer that is awaited there. */
  CoverListUntil(answer: Promise<unknown>, longest?: number): void {
    const endCard = this.m_loading.until(answer, this, longest);
    this.m_endListCard();
    this.m_endListCard = endCard;
  }
  private _TakeModels(models: ModelRecord[]): void {
    this.m_detailRequests.clear();
    if (this.m_sampleDeleteEnabled) {
      const isKept = ({ sample, name }: ModelRecord) =>
        !(sample && Object.hasOwn(this.m_deletedSamples, name ?? ""));
      models.splice(0, models.length, ...models.filter(isKept));
    }
    this.SetItems(models);
    this.UpdateFilteredItems();
  }
  private _OnDeletedSamples(stored: unknown): void {
    try {
      if (typeof stored === "string" && stored) this.m_deletedSamples = { ...JSON.parse(stored) };
    } catch {
      LOGE(`What was stored as ${deletedSamplesKey} can't be read`);
    }
    const models = this.m_items?.raw;
    if (!models?.length || Object.keys(this.m_deletedSamples).length === 0) return;
    this._TakeModels(models);
    this.OnFetchItemsDone();
  }

  /** One card for all that is being fetched. Each call needs its `DismissLoadingView`. */
  PresentLoadingView(): void {
    this.m_loading.begin(MobileVylUiViewGroup.GetDefaultContainerView());
  }
  DismissLoadingView(): void {
    this.m_loading.end();
  }

  // Sorting.

  override FieldHasCustomSorting(fieldName: string): boolean {
    return fieldName === "expirationDate";
  }
  /** Models that expire, the soonest first; then the others, the oldest first. */
  override CustomSortItemsBy(models: ModelRecord[], _fieldName: string): void {
    const expiry = ({ expirationDate }: ModelRecord) => expirationDate || Number.POSITIVE_INFINITY;
    models.sort((one, other) => {
      if (one.expirationDate || other.expirationDate) return expiry(one) - expiry(other);
      return (one.creationDate ?? 0) - (other.creationDate ?? 0);
    });
  }

  // Tiles.

  override CreateItemView(): MobileVylUiView {
    const tile = new ThumbnailTile(false, this.GetMode(), this.m_changeSetsEnabled);
    if (OstrelUiProjectPicker.CacheThumbnails) tile.SetImageCacheId(cacheId);
    return tile;
  }
  override ConfigureItemView(view: MobileVylUiView, position: number): void {
    const model: ModelRecord | null = this.GetItem(position);
    // While a fetch runs there are none.
    if (!model) return;
    const tile = view as ModelTile;
    const srcPath = model.srcPath ?? "";
    if (tile.modelInfo?.srcPath !== srcPath) tile.ForgetItem();
    tile.modelInfo = model;
    this.m_modelToView.set(srcPath, tile);
    tile.SetName(model.name);
    this._ConfigureDeletion(tile, model);
    this._ConfigureTexts(tile, model);
    model.thumbnailPath ||= this.m_lateThumbnails.get(srcPath);
    tile.SetImageCacheIndex(position);
    this._ConfigurePicture(tile, model);
    if (this.m_changeSetsEnabled) this._ShowChangeSets(tile, model);
    tile.OnPressed(() => this.OnProjectSelected(model));
    if (model.abbreviated) this._AskForDetails(srcPath);
  }

  private _ConfigureDeletion(tile: ModelTile, model: ModelRecord): void {
    const canDelete = this.m_deleteEnabled && (!model.sample || this.m_sampleDeleteEnabled);
    tile.SetDeleteEnabled(canDelete);
    tile.OnDeletePressed = canDelete ? () => this._Delete(model) : () => {};
  }
  private _ConfigureTexts(tile: ModelTile, model: ModelRecord): void {
    const { creationDate, expirationDate, fileSize, fileSizeString } = model;
    const date = creationDate ? formatDate(creationDate) : "";
    const size = () => fileSizeString || FileSizeString(fileSize ?? 0);
    const expiry = expirationDate ? formatDate(expirationDate) : "";
    const hasExpired = expirationDate ? Date.now() > expirationDate : false;
    const expires = expiry && !hasExpired ? sprintf(texts.FORMAT_Expires, expiry) : "";
    const isList = this.GetMode() === ThumbnailTileMode.List;
    const info = isList ? [date, size()] : [this.m_sortBy === ProjectPickerSortBy.Size ? size() : date];
    const lines = [...info, expires];
    for (const [index, line] of lines.entries()) tile.SetExtraText(index, line);
    if (!isList) tile.SetTooltip([model.name, ...info, ...(expires ? [expires] : [])].join("\n"));
    tile.SetCoverText(hasExpired ? sprintf(texts.FORMAT_Expired, expiry) : "");
  }
  private _ConfigurePicture(tile: ModelTile, model: ModelRecord): void {
    const isList = this.GetMode() === ThumbnailTileMode.List;
    if (model.showIcon) {
      const size = isList ? 64 : 128;
      tile.SetPreferredThumbnailSize(size);
      const [kind, ...rest] = this.GetIconForItem(model).split("_");
      const icon = rest.length > 0 ? `${kind}_${size}.png` : kind;
      tile.SetIconPath(icon, false, size, false, true);
    } else if (model.thumbnailPath) {
      const height = this.m_listRowHeight - 2 * LayoutScheme.current.SmallMargin;
      tile.SetPreferredThumbnailSize((isList ? height : this.m_gridView.GetColumnWidth()) - 2);
      tile.SetPlaceholderIconPath();
      tile.SetIconPath(model.thumbnailPath);
    } else this.SetVornixPlaceholderIcon(tile);
  }
  SetVornixPlaceholderIcon(tile: ThumbnailTile): void {
    const size = this.GetMode() === ThumbnailTileMode.List ? 64 : 128;
    tile.SetPlaceholderIconPath(`documentvornix_${size}.png`, size);
  }

  /** Fills the model's tile again, if one shows it. */
  private _UpdateTile(srcPath: string): void {
    const index = (this.GetItemsBy() ?? []).findIndex((model) => model.srcPath === srcPath);
    if (index < 0) return;
    const count = this.m_items?.filtered.length ?? 0;
    const position = this.GetSortDescending() ? count - 1 - index : index;
    const tile = this.GetItemView(position);
    if (tile) this.ConfigureItemView(tile, position);
  }
  private _AskForDetails(srcPath: string): void {
    if (this.m_detailRequests.has(srcPath)) return;
    this.m_detailRequests.add(srcPath);
    askCache("GetModelInfo", { srcPath }).Then(
      (data) => {
        const model = this.m_items?.raw.find((item) => item.srcPath === srcPath);
        // A new list asks again for what it needs.
        if (this.__destroyed || !this.m_detailRequests.delete(srcPath) || !model || !data?.modelInfo) return;
        // Whatever the host says: it has nothing more.
        Object.assign(model, data.modelInfo, { abbreviated: false });
        this._UpdateTile(srcPath);
      },
      () => this.m_detailRequests.delete(srcPath),
    );
  }
  private _OnThumbnail(info?: { srcPath?: string; thumbnailPath?: string } | null): void {
    if (!info?.srcPath || !info.thumbnailPath) return;
    const model = this.m_items?.raw.find((item) => item.srcPath === info.srcPath);
    if (!model) {
      this.m_lateThumbnails.set(info.srcPath, info.thumbnailPath);
      return;
    }
    model.thumbnailPath = info.thumbnailPath;
    this._UpdateTile(info.srcPath);
  }

  // Deleting.

  private _Delete(model: ModelRecord): void {
    if (model.sample) {
      this.m_deletedSamples[model.name ?? ""] = true;
      MobileVyl.LocalState.SaveValue(cacheId, deletedSamplesKey, JSON.stringify(this.m_deletedSamples));
      this.ShowItems();
      return;
    }
    askCache("DeleteProject", { srcPath: model.srcPath }).Then(
      () => {
        this.ShowItems();
        MobileVyl.Messages.Send(new Message("Ostrel.Message.DeleteProjectSucceeded", model));
      },
      () => LOGI("Portable UI", `${model.name} wasn't deleted`),
    );
  }

  override _OnDestroy(): void {
    this.m_loading.clear();
    super._OnDestroy();
  }
}

declare module "../../schemes/LayoutScheme.ts" {
  interface SizeTable {
    MinFileColumnWidth: number;
  }
}

/** Before the first picker exists. */
export function startProjectPicker(): void {
  LayoutScheme.Default.MinFileColumnWidth = 300;
  OstrelUiProjectPicker.LoadLocalizedText();
  if (OstrelUiProjectPicker.CacheThumbnails) {
    MobileVylUiFileView.CreateImageObjectCache(cacheId, OstrelUiProjectPicker.CacheSize);
  }
}
