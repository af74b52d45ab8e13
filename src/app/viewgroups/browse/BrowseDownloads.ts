/**
 * How the Browse page gets a model from a server: the host fetches the file while a card shows how far it is, and then tells what
 * is in it. Models that get a star are fetched as well, since the host keeps the star for its own copy.
 */
import { LOGI } from "../../../framework/bridge/log.ts";
import { type MobileVylUiButton, MobileVylUiViewGroup } from "../../../framework/ui.ts";
import { FileHandler } from "../../../MobileUtils/FileHandler.ts";
import { Messenger } from "../../../MobileUtils/Messenger.ts";
import { g_progressManager, type Progress } from "../../../MobileUtils/ProgressManager.ts";
import type { ModelRecord } from "../../../MobileUtils/records.ts";
import { ProgressView } from "../../../OstrelUi/dialogs/ProgressView.ts";
import type { ModelTile } from "../../../OstrelUi/widgets/browser/ModelChangeSetsView.ts";
import { askCache, type OpenError } from "../../../OstrelUi/widgets/browser/ModelOpeningView.ts";
import { BrowseFavorites } from "./BrowseFavorites.ts";
import { texts } from "./texts.ts";

type OnModel = (model: ModelRecord) => unknown;

const backingColor = 0x000000a0;

export abstract class BrowseDownloads extends BrowseFavorites {
  readonly m_fileHandler = new FileHandler(Messenger.global);
  /** The stars that the host has stored. A press is ahead of them until the model is there. */
  readonly m_storedFavorites = new Set<string>();
  m_forgetOpening: (() => void) | null = null;

  /** What goes wrong is shown. Gives a function that forgets the download: then nothing comes of it. */
  DownloadModel(itemId: string, onModel: OnModel, onFailure?: () => unknown): () => void {
    LOGI(`DownloadModel modelId: ${itemId}`);
    let isWanted = true;
    const hideProgress = this._ShowProgress(itemId);
    const onFile = (srcPath: string) => {
      hideProgress();
      const answer = askCache("GetModelInfo", { srcPath, includeSamples: false });
      const fail = (error?: OpenError | null) => {
        if (!isWanted || this.__destroyed) return;
        onFailure?.();
        this.m_picker?.OnProjectOpenError({ srcPath }, error);
      };
      answer.Then((data) => {
        const model: ModelRecord | undefined = data?.modelInfo;
        if (!model) fail();
        else if (isWanted && !this.__destroyed) onModel(Object.assign(model, { cacheItemId: itemId }));
      }, fail);
    };
    this.m_fileHandler.RetrieveFile(itemId, null, onFile, (error) => {
      hideProgress();
      if (!isWanted) return;
      onFailure?.();
      Messenger.global.DefaultErrorHandler(error);
    });
    return () => {
      isWanted = false;
      hideProgress();
    };
  }
  /** The card comes with the first report, and goes with the page at the latest. */
  private _ShowProgress(itemId: string): () => void {
    let card: ProgressView | null = null;
    const onProgress = ({ value }: Progress) => {
      if (!card) {
        card = new ProgressView(false, texts.LABEL_DownloadingDotDotDot);
        card.PresentCentered(MobileVylUiViewGroup.GetDefaultContainerView(), null, true, backingColor);
      }
      card.SetProgress(Math.round(Number(value) * 100));
    };
    const dismiss = () => {
      if (card && !card.__destroyed) card.Dismiss();
      card = null;
    };
    g_progressManager.RegisterCallbacks(itemId, onProgress, dismiss);
    return this._UntilEnd(() => {
      g_progressManager.UnregisterCallbacks(itemId, onProgress, dismiss);
      dismiss();
    });
  }

  /** Of several models that are chosen one after the other, the last one opens. */
  protected _OpenKtpModel(itemId: string): void {
    this.m_forgetOpening?.();
    this.m_forgetOpening = this.DownloadModel(itemId, (model) => this.m_picker?.OnProjectSelected(model));
  }

  // Stars.

  protected override _OnFavoriteRead(key: string): void {
    super._OnFavoriteRead(key);
    this.m_storedFavorites.add(key);
  }
  OnKtpFavorite(position: number, button: MobileVylUiButton): void {
    const item: ModelRecord | null = this.m_picker?.GetItem(position);
    if (!item) return;
    const key = this._KeyOf(item);
    this._SetModelFavorite(item, !this.m_modelFavorites.has(key));
    this.UpdateFavoriteButtonImage(position, button);
    const store = (model: ModelRecord) => {
      const isFavorite = this.m_modelFavorites.has(key);
      this._StoreFavorite(model, isFavorite);
      if (isFavorite) {
        this.m_storedFavorites.add(key);
        this.m_favoritesHandler.AddFavorite(key);
      } else {
        this.m_storedFavorites.delete(key);
        this.m_favoritesHandler.RemoveFavorite(key);
      }
    };
    this.DownloadModel(key, store, () => this.changeFavoriteButtonImageOnError(item, button));
  }
  changeFavoriteButtonImageOnError(item: ModelRecord, button: MobileVylUiButton): void {
    const key = this._KeyOf(item);
    this._SetModelFavorite(item, this.m_storedFavorites.has(key));
    // The tile may show another item by now.
    const { modelInfo } = (button.GetParent() ?? {}) as Partial<ModelTile>;
    if (modelInfo && this._KeyOf(modelInfo) === key) this._ShowFavorite(button, item.favorite === true);
  }

  override OnUnload(): void {
    super.OnUnload();
    this.m_fileHandler.Detach();
  }
}
