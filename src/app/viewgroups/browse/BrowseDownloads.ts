/**
 * How the Browse page gets a model from a server: the host fetches the file while a card shows how far it is, and then tells what
 * is in it. Models that get a star are fetched as well, since the host keeps the star for its own copy.
 */
import { inTime, patience } from "../../../framework/bridge/inTime.ts";
import { LOGI } from "../../../framework/bridge/log.ts";
import type { MobileVylUiButton } from "../../../framework/ui.ts";
import { FileHandler } from "../../../MobileUtils/FileHandler.ts";
import { Messenger } from "../../../MobileUtils/Messenger.ts";
import type { ModelRecord } from "../../../MobileUtils/records.ts";
import { tellOfDelay } from "../../../OstrelUi/dialogs/noAnswer.ts";
import { askCache, type OpenError } from "../../../OstrelUi/widgets/browser/ModelOpeningView.ts";
import { BrowseFavorites, type FavoriteTile } from "./BrowseFavorites.ts";
import { showHostWork } from "./showHostWork.ts";
import { texts } from "./texts.ts";

type OnModel = (model: ModelRecord) => unknown;

export abstract class BrowseDownloads extends BrowseFavorites {
  readonly m_fileHandler = new FileHandler(Messenger.global);
  /** The stars that the host has stored. A press is ahead of them until the model is there. */
  readonly m_storedFavorites = new Set<string>();
  m_forgetOpening: (() => void) | null = null;
  /** What people have pressed last: a model, or something that may lead to one. */
  m_chosenId: string | null = null;

  /**
   * What goes wrong is shown. `endWaiting` runs once the host's progress has a card of its own, or nothing more is heard: then people
   * can go on, and the model still counts when it comes. Gives a function that forgets the download: then nothing comes of it.
   */
  DownloadModel(
    itemId: string,
    onModel: OnModel,
    onFailure?: () => unknown,
    endWaiting?: () => void,
  ): () => void {
    LOGI(`DownloadModel modelId: ${itemId}`);
    let isWanted = true;
    const giveUp = () => {
      isWanted = false;
      hideProgress();
    };
    const fail = (tell: () => unknown) => {
      if (!isWanted || this.__destroyed) return;
      giveUp();
      onFailure?.();
      tell();
    };
    const failToOpen = (srcPath: string, error?: OpenError | null) =>
      fail(() => this.m_picker?.OnProjectOpenError({ srcPath }, error));
    const letGo = () => {
      if (!isWanted || this.__destroyed) return;
      endWaiting?.();
      this._UntilEnd(tellOfDelay());
    };
    const hideProgress = showHostWork(this, {
      itemId,
      caption: texts.LABEL_DownloadingDotDotDot,
      staysUp: false,
      onProgress: endWaiting,
      onSilence: letGo,
    });
    const onFile = (srcPath: string) => {
      hideProgress();
      if (!isWanted) return;
      const answer = askCache("GetModelInfo", { srcPath, includeSamples: false });
      answer.Then(
        (data) => {
          const model: ModelRecord | undefined = data?.modelInfo;
          if (!model) failToOpen(srcPath);
          else if (isWanted && !this.__destroyed) onModel(Object.assign(model, { cacheItemId: itemId }));
        },
        (error) => failToOpen(srcPath, error),
      );
      inTime(answer, patience.answer).Then(null, letGo);
    };
    this.m_fileHandler.RetrieveFile(itemId, null, onFile, (error) =>
      fail(() => Messenger.global.DefaultErrorHandler(error)),
    );
    return giveUp;
  }

  /** Of several models that are chosen one after the other, the last one opens. */
  protected _OpenKtpModel(itemId: string, chosenId = this.m_chosenId): void {
    this._ForgetOpening(chosenId);
    const loading = this.m_picker?.m_loading;
    loading?.begin(this.m_picker);
    // Until the host's progress has a card of its own.
    const endCard = this._UntilEnd(() => loading?.end());
    const open = (model: ModelRecord) => {
      endCard();
      this.m_picker?.OnProjectSelected(model);
    };
    const forget = this.DownloadModel(itemId, open, endCard, endCard);
    this.m_forgetOpening = () => {
      endCard();
      forget();
    };
  }
  /** People have chosen something else, or the same once more: a model that is being opened already isn't opened twice then. */
  protected _ForgetOpening(chosenId: string | null = null): void {
    this.m_forgetOpening?.();
    this.m_forgetOpening = null;
    if (chosenId === null || chosenId !== this.m_chosenId) this.m_picker?.ForgetModel();
    this.m_chosenId = chosenId;
  }

  // Stars.

  protected override _OnFavoriteRead(key: string): void {
    super._OnFavoriteRead(key);
    this.m_storedFavorites.add(key);
  }
  OnKtpFavorite(
    position: number,
    button: MobileVylUiButton,
    item: ModelRecord | null | undefined = this.m_picker?.GetItem(position),
  ): void {
    if (!item) return;
    const key = this._KeyOf(item);
    this._SetModelFavorite(item, !this.m_modelFavorites.has(key));
    this._ShowFavorite(button, this.m_modelFavorites.has(key));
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
    this.DownloadModel(key, store, () => this.changeFavoriteButtonImageOnError(item));
  }
  changeFavoriteButtonImageOnError(item: ModelRecord): void {
    const key = this._KeyOf(item);
    this._SetModelFavorite(item, this.m_storedFavorites.has(key));
    // Another tile than the one that was pressed may show it by now.
    const { m_picker: picker } = this;
    const count = picker?.GetItemsBy()?.length ?? 0;
    for (let position = 0; position < count; position++) {
      if (this._KeyOf(picker?.GetItem(position)) !== key) continue;
      const tile = picker?.GetItemView(position) as FavoriteTile | null | undefined;
      if (tile) this.UpdateFavoriteButtonImage(position, tile.m_favoriteButton);
    }
  }

  override OnUnload(): void {
    super.OnUnload();
    this.m_fileHandler.Detach();
  }
}
