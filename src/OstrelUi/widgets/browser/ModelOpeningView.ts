/**
 * How a browser of models opens one: the host extracts it first, where it has no copy that it could open. Of several models that
 * are chosen one after the other, the last one counts. Large ones take their time: after a minute without a word people can go on,
 * and the model still opens when it is ready, unless they have chosen something else.
 */
import { DateFormat, TimeFormat } from "../../../framework/bridge/enums.ts";
import { inTime, patience } from "../../../framework/bridge/inTime.ts";
import { LOGE } from "../../../framework/bridge/log.ts";
import { Message } from "../../../framework/bridge/Message.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import { ConfigurableUiManager } from "../../../framework/screens/index.ts";
import { MobileVylUiContext, MobileVylUiViewGroup } from "../../../framework/ui.ts";
import { englishTexts } from "../../../gen/englishTexts.ts";
import type { ModelRecord } from "../../../MobileUtils/records.ts";
import { Alert } from "../../dialogs/alerts.ts";
import { LoadingView } from "../../dialogs/LoadingView.ts";
import { tellOfDelay } from "../../dialogs/noAnswer.ts";
import { ProgressView } from "../../dialogs/ProgressView.ts";
import { sprintf } from "../../text/sprintf.ts";
import { OstrelUiGridListView } from "./OstrelUiGridListView.ts";

/** Why the host didn't open a model. */
export interface OpenError {
  responseInfo?: { expired?: boolean; modelInfo?: ModelRecord; errorMessage?: string; status?: number };
}

export const texts = englishTexts("OstrelUi", [
  "FORMAT_Expired",
  "FORMAT_Expires",
  "FORMAT_ExpiredMessage",
  "LABEL_ExpiredFile",
  "LABEL_Extracting",
  "LABEL_Name",
  "LABEL_PubDate",
  "LABEL_ExpDate",
  "LABEL_Size",
  "LABEL_Error",
  "Text_GenericOpenError",
  "Text_ExtractFailed",
  "TOOLTIP_GridView",
  "TOOLTIP_ListView",
]);

const backingColor = 0x000000a0;

/** Short, from milliseconds. */
export function formatDate(time: number): string {
  const date = new Date(time);
  if (Number.isNaN(date.getTime())) return "";
  return MobileVylUiContext.GetContext().FormatLocalizedDate(
    date.toISOString(),
    DateFormat.Short,
    TimeFormat.None,
  );
}

export const askCache = (query: string, data: Record<string, unknown>) =>
  MobileVyl.Project.RequestApplicationQuery(`VornixCache.Query.${query}`, data);

export class ModelOpeningView extends OstrelUiGridListView {
  declare m_extractingModel: ModelRecord | null;
  /** While people wait for it. */
  declare m_extractingView: ProgressView | null;
  declare m_stopWaiting: () => void;
  /** The host has been asked to open it. */
  declare m_openingModel: ModelRecord | null;
  /** Of each request to open, while people wait. */
  declare m_openingViews: Set<LoadingView>;

  constructor(...values: ConstructorParameters<typeof OstrelUiGridListView>) {
    super(...values);
    const onEnd = (message: Message) => this._OnProjectExtracted(message.GetData()?.cacheFileInfo);
    this.AddPreBoundEventListener("VornixCache.Message.FileExtracted", onEnd);
    this.AddPreBoundEventListener("VornixCache.Message.ExtractFailed", onEnd);
    this.AddPreBoundEventListener("VornixCache.Message.ExtractProgress", (message) =>
      this._OnExtractProgress(message.GetData()),
    );
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_extractingModel = null;
    this.m_extractingView = null;
    this.m_stopWaiting = () => {};
    this.m_openingModel = null;
    this.m_openingViews = new Set();
  }

  // For owners to replace.

  /** The model is open. */
  OnProjectOpened(_model: ModelRecord): void {}
  /** It isn't, and hasn't expired. */
  OnProjectOpenError(_model: ModelRecord, error?: OpenError | null): void {
    const { errorMessage, status } = error?.responseInfo ?? {};
    Alert(errorMessage || sprintf(texts.Text_GenericOpenError, (status ?? 0) >>> 0), null, "");
  }

  /** Opens the model. One that is being opened isn't opened twice. */
  OnProjectSelected(model: ModelRecord): void {
    MobileVyl.AbstractUiState.GetValue("PerfMon.Enabled", false).Then((isEnabled) => {
      if (isEnabled === true) MobileVyl.Messages.Send(new Message("Ostrel.Message.OnProjectSelected", {}));
    });
    const isAwaited = this.m_extractingView !== null || this.m_openingViews.size > 0;
    const chosen = this.m_extractingModel ?? this.m_openingModel;
    if (isAwaited && chosen && chosen.srcPath === model.srcPath) return;
    if (model.cachePath) {
      this._EndExtraction();
      this.OpenProject(model, false);
    } else {
      this._ForgetOpening();
      this._Extract(model);
    }
  }
  /** People have chosen something else: no model leads on any more, and nobody waits for one. */
  ForgetModel(): void {
    this._EndExtraction();
    this._ForgetOpening();
    for (const card of this.m_openingViews) this._DismissCard(card);
  }
  private _ForgetOpening(): void {
    this.m_openingModel = null;
    this._ForgetQuestion("open");
  }
  private _TellOfDelay(): void {
    this._UntilEnd(tellOfDelay());
  }

  // Extraction.

  private _Extract(model: ModelRecord): void {
    MobileVyl.Messages.SendToUiThread(new Message("Ostrel.Message.OnExtractingProject", {}));
    this.m_extractingModel = model;
    this._ShowExtraction();
    askCache("ExtractProjectInBackground", { srcPath: model.srcPath }).Then(null, () => {
      if (this.m_extractingModel !== model) return;
      this._EndExtraction();
      this._TellOfFailure();
    });
  }
  private _TellOfFailure(): void {
    Alert(texts.Text_ExtractFailed, null, texts.LABEL_Error);
  }
  /** Called with every sign of life. */
  private _ShowExtraction(): ProgressView {
    this.m_stopWaiting();
    this.m_stopWaiting = this._CallLater(() => {
      this._HideExtraction();
      this._TellOfDelay();
    }, patience.work);
    if (!this.m_extractingView) {
      this.m_extractingView = new ProgressView(false, texts.LABEL_Extracting);
      const container = MobileVylUiViewGroup.GetDefaultContainerView();
      this.m_extractingView.PresentCentered(container, null, true, backingColor);
    }
    return this.m_extractingView;
  }
  private _EndExtraction(): void {
    this.m_extractingModel = null;
    this._HideExtraction();
  }
  private _HideExtraction(): void {
    const view = this.m_extractingView;
    this.m_stopWaiting();
    this.m_extractingView = null;
    if (view && !view.__destroyed) view.Dismiss();
  }
  _OnExtractProgress(data?: { srcPath?: string; progress?: number } | null): void {
    // Whoever has gone on is covered no more.
    if (!this.m_extractingView || data?.srcPath !== this.m_extractingModel?.srcPath) return;
    this._ShowExtraction().SetProgress(Math.round(Number(data?.progress ?? 0) * 100));
  }
  /** However it has ended: with a copy the model can be opened. */
  _OnProjectExtracted(file?: ModelRecord | null): void {
    const model = this.m_extractingModel;
    if (!model || !file || file.srcPath !== model.srcPath) return;
    this._EndExtraction();
    const extracted = { ...model, ...file };
    if (extracted.cachePath && file.cachePath) this.OpenProject(extracted, true);
    else this._TellOfFailure();
  }
  /** For hidden browsers: extraction ends without them. */
  UnbindOnProjectExtracted(): void {
    this.RemoveBoundEventListener("VornixCache.Message.FileExtracted");
    this.RemoveBoundEventListener("VornixCache.Message.ExtractFailed");
  }

  // Opening.

  /** After an extraction people have waited already: then the card shows at once. */
  OpenProject(model: ModelRecord, isAfterExtraction: boolean): void {
    // Who chooses the same model once more takes whichever answer comes first.
    if (this.m_openingModel?.srcPath !== model.srcPath) this._ForgetOpening();
    this.m_openingModel = model;
    const card = new LoadingView();
    this.m_openingViews.add(card);
    card.PresentCentered({ container: MobileVylUiViewGroup.GetDefaultContainerView() });
    card.StartAnimating(isAfterExtraction ? 0 : undefined);
    const { cachePath: fileName, srcPath, cacheItemId } = model;
    const answer = this._OrEarlier("open", askCache("OpenProject", { fileName, srcPath, cacheItemId }));
    this._TakeLatest(
      "open",
      answer,
      (data) => this._OnOpened(model, data?.fileInfo?.projectInfoDir),
      (error) => this._OnNotOpened(model, error),
      { patience: patience.work, onLate: () => this._TellOfDelay() },
    );
    const end = () => this._DismissCard(card);
    inTime(answer, patience.work).Then(end, end);
  }
  private _OnOpened(model: ModelRecord, projectInfoDir?: string): void {
    this.m_openingModel = null;
    ConfigurableUiManager.GetManager().Backstage().Update();
    if (projectInfoDir) model.projectInfoDir = projectInfoDir;
    this.OnProjectOpened(model);
  }
  private _OnNotOpened(model: ModelRecord, error?: OpenError | null): void {
    this.m_openingModel = null;
    LOGE(`The host didn't open ${model.name}: ${JSON.stringify(error ?? null)}`);
    const { expired, modelInfo } = error?.responseInfo ?? {};
    if (!expired) {
      this.OnProjectOpenError(model, error);
      return;
    }
    const { name, expirationDate } = modelInfo ?? model;
    const date = expirationDate ? formatDate(expirationDate) : "";
    Alert(sprintf(texts.FORMAT_ExpiredMessage, name, date), null, texts.LABEL_ExpiredFile);
  }
  private _DismissCard(card: LoadingView): void {
    this.m_openingViews.delete(card);
    if (!card.__destroyed && card.GetParent()) card.Dismiss();
  }

  override _OnDestroy(): void {
    if (!this.__destroyed) {
      this._EndExtraction();
      for (const card of this.m_openingViews) if (!card.__destroyed) card.Dismiss();
      this.m_openingViews.clear();
    }
    super._OnDestroy();
  }
}
