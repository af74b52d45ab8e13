/**
 * Keeps the models of a picker up to date. It asks the host about one model after the other whether change sets wait for it, shows
 * their number on the tiles, and downloads them, one model at a time.
 *
 * The host answers by signals. A pass is all checks from one `StartOperation` to the last answer; its number travels with them, so
 * that an answer to an earlier pass counts for nothing.
 */
import { patience } from "../../framework/bridge/inTime.ts";
import { ListeningCarrier } from "../../framework/bridge/ListeningCarrier.ts";
import { Message } from "../../framework/bridge/Message.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import type { MobileVylUiButton } from "../../framework/ui.ts";
import { FTI_CHANGESETS_DOWNLOAD, FTI_CHANGESETS_REFRESH_ALL } from "../../gen/features.ts";
import { LOCALSTATE_EnabledChangeSets } from "../../gen/keys.ts";
import * as names from "../../gen/messages.ts";
import type { ErrorRecord, ModelRecord } from "../../MobileUtils/records.ts";
import { noAnswer } from "../../OstrelUi/dialogs/noAnswer.ts";
import { Analytics } from "../../OstrelUi/services/Analytics.ts";
import { sprintf } from "../../OstrelUi/text/sprintf.ts";
import type { OstrelUiProjectPicker } from "../../OstrelUi/widgets/browser/OstrelUiProjectPicker.ts";
import { OrvendelUi } from "../OrvendelUi.ts";
import { type ChangeSetsAnswer, signOnToRepository } from "./signOnToRepository.ts";

interface DownloadAnswer {
  srcPath?: string;
  /** Change sets that the model lacks still. */
  failedItems?: number | string;
  wasCanceled?: boolean;
}

const buttonWidth = 48;

/** What people can read of a failure. */
const errorOf = (error?: ErrorRecord | null): ErrorRecord => (error?.Message ? error : noAnswer());

const pathOf = ({ srcPath }: ModelRecord): string => srcPath ?? "";

function setShown(button: MobileVylUiButton | null, isShown: boolean): void {
  button?.SetWidth(isShown ? buttonWidth : 0);
  if (isShown) button?.Show();
  else button?.Hide();
}

export class ChangeSetsHelper extends ListeningCarrier {
  /** The number of the pass, for all helpers. */
  static s_iteration = 0;

  m_picker: OstrelUiProjectPicker | null = null;
  readonly m_updateAllButton: MobileVylUiButton | null;
  readonly m_refreshButton: MobileVylUiButton | null;
  m_isEnabled = true;
  /** Change sets are wanted here at all. */
  readonly m_isOn: boolean;
  /** There is something to update. The button may lack the room. */
  m_isUpdateAllButtonShown = false;
  m_noUpdateAllButton = false;
  m_noRefreshButton = false;

  m_modelsToCheck: ModelRecord[] = [];
  /** The host has been asked about it. */
  m_checkedModel: ModelRecord | null = null;
  m_checkedIteration = 0;
  /** Somebody is to sign on, or not: until then the pass waits. */
  m_isAsking = false;
  /** Paths of the models that were found to have some. */
  readonly m_modelsWithChangeSets = new Set<string>();

  m_modelsToDownload: ModelRecord[] = [];
  m_downloadedModel: ModelRecord | null = null;
  /** What the pass finds is downloaded as well. */
  m_isUpdatingAll = false;
  /** Once for each press, however often the list comes anew meanwhile: updates may fail without end. */
  readonly m_updatedModels = new Set<string>();
  // End the wait for the host's next word about the model.
  m_stopAwaitingCheck = () => {};
  m_stopAwaitingDownload = () => {};

  /** Answers the presses of the two buttons. A disabled one is for pickers whose models have no change sets. */
  constructor(
    picker: OstrelUiProjectPicker | null,
    updateAllButton: MobileVylUiButton,
    refreshButton?: MobileVylUiButton | null,
    isDisabled = false,
  ) {
    super();
    this.m_updateAllButton = updateAllButton;
    this.m_refreshButton = refreshButton ?? null;
    this.m_isOn = picker !== null && !isDisabled;
    if (!picker) return;
    this.m_picker = picker;
    updateAllButton.OnPressed(() => this._OnUpdateAll());
    refreshButton?.OnPressed(() => this._OnRefresh());
    if (!isDisabled) {
      picker.SetChangeSetsEnabled(true);
      picker.OnChangeSetsTrigger = (model) => this._OnChangeSetsTrigger(model);
      picker.OnChangeSetsCancelTrigger = () => this._OnChangeSetsCancelTrigger();
      this._ListenToMessages(names.MVC_RESPONSE_CHANGESETS_HAS_PROPERTIES, (message) =>
        this._ChangeSetsHasProperties(message.GetData()),
      );
      this._ListenToMessages(names.MVC_RESPONSE_CHANGESETS_COUNTER, (message) =>
        this._ChangeSetsCounter(message.GetData()),
      );
    }
    this._TakeLatest(
      "setting",
      MobileVyl.LocalState.GetValue("Orvendel", LOCALSTATE_EnabledChangeSets),
      (isEnabled) => (isEnabled ? this._ShowRefreshButton() : this._Disable()),
      () => this._Disable(),
    );
  }

  private _Disable(): void {
    this._ForgetPass();
    this.m_isEnabled = false;
    this.HideUpdateAllButton();
    this.SetNoRefreshButton(true);
  }

  // For the page.

  /** The picker has a new list. */
  StartOperation(): void {
    if (!this.m_isEnabled || !this.m_picker) return;
    this._ForgetPass();
    this.m_modelsToCheck = [...(this.m_picker.GetItemsBy() ?? [])];
    this.m_modelsWithChangeSets.clear();
    this.HideUpdateAllButton();
    if (this.m_modelsToCheck.length > 0) this._RequestChangeSetHasProperties();
  }
  /** The picker is to have another list. */
  StopOperations(): void {
    this._OnChangeSetsCancelTrigger();
    for (const model of this.m_picker?.GetItemsBy() ?? []) this._HideSpinner(pathOf(model));
  }
  /** The page goes. */
  WillDelete(): void {
    if (this.__destroyed) return;
    this._OnChangeSetsCancelTrigger();
    this.__destroyed = true;
    this.m_picker = null;
    this._StopListening();
  }

  // The buttons.

  SetNoUpdateAllButton(isForbidden: boolean): void {
    this.m_noUpdateAllButton = isForbidden;
  }
  SetNoRefreshButton(isForbidden: boolean): void {
    if (isForbidden === this.m_noRefreshButton) return;
    this.m_noRefreshButton = isForbidden;
    this._ShowRefreshButton();
  }
  private _ShowRefreshButton(): void {
    setShown(this.m_refreshButton, this.m_isEnabled && !this.m_noRefreshButton);
  }
  ShowUpdateAllButton(): void {
    if (!this.m_isEnabled) return;
    this.m_isUpdateAllButtonShown = true;
    setShown(this.m_updateAllButton, !this.m_noUpdateAllButton);
  }
  HideUpdateAllButton(): void {
    this.m_isUpdateAllButtonShown = false;
    setShown(this.m_updateAllButton, false);
  }
  IsUpdateAllButtonShown(): boolean {
    return this.m_isUpdateAllButtonShown;
  }
  _OnRefresh(): void {
    this.StopOperations();
    this.StartOperation();
  }

  // Checking.

  private _ForgetPass(): void {
    ChangeSetsHelper.s_iteration += 1;
    if (this.m_checkedModel) this._HideSpinner(pathOf(this.m_checkedModel));
    this.m_stopAwaitingCheck();
    this.m_checkedModel = null;
    this.m_modelsToCheck = [];
  }
  private _HideSpinner(path: string): void {
    this.m_picker?._GetViewByModelId(path)?.m_changeSetsSpinnerBox?.Hide();
  }
  /** A request that is refused gets no signal: that counts as the failed answer. */
  private _Ask(name: string, data: unknown, onRefused: (error: any) => void): void {
    const iteration = ChangeSetsHelper.s_iteration;
    MobileVyl.Messages.Send(new Message(name, data)).Then(null, (error) => {
      if (!this.__destroyed && iteration === ChangeSetsHelper.s_iteration) onRefused(error);
    });
  }

  /** The next model, unless one is being checked. */
  _RequestChangeSetHasProperties(): void {
    if (!this.m_isOn || this.__destroyed || this.m_checkedModel || this.m_isAsking) return;
    const model = this.m_modelsToCheck.shift();
    if (!model) {
      this._EndUpdatingAll();
      if (this.m_modelsWithChangeSets.size > 0 && !this.m_isUpdatingAll) this.ShowUpdateAllButton();
      return;
    }
    this.m_checkedModel = model;
    const iteration = ChangeSetsHelper.s_iteration;
    this.m_checkedIteration = iteration;
    this._AwaitCheck(model);
    this._Ask(names.MVC_REQUEST_CHANGESETS_HAS_PROPERTIERS, { model, iteration }, () =>
      this._ChangeSetsHasProperties({ iteration, modelInfo: model, properties: null }),
    );
  }
  /** One whose answer stays out doesn't keep the others waiting. */
  private _AwaitCheck(model: ModelRecord): void {
    this.m_stopAwaitingCheck();
    this.m_stopAwaitingCheck = this._CallLater(() => {
      this._HideSpinner(pathOf(model));
      // What the host still tells of it isn't about the next one.
      ChangeSetsHelper.s_iteration += 1;
      this._CheckNext();
    }, patience.work);
  }
  private _IsAwaited({ iteration, modelInfo }: ChangeSetsAnswer): boolean {
    // Another helper may have begun a pass.
    const isOfNow = iteration === ChangeSetsHelper.s_iteration && iteration === this.m_checkedIteration;
    // Hosts that don't name the model mean the only one that they were asked about.
    return isOfNow && (!modelInfo || this.m_checkedModel?.srcPath === modelInfo.srcPath);
  }
  _ChangeSetsHasProperties(answer: ChangeSetsAnswer): void {
    const model = this.m_checkedModel;
    if (!model || !this._IsAwaited(answer)) return;
    if (!answer.properties) {
      this._CheckNext();
      return;
    }
    this._AwaitCheck(model);
    this.m_picker?.StartChangeSetsSpinner(pathOf(model));
    this._Ask(names.MVC_REQUEST_CHANGESETS_COUNTER, answer, (error) =>
      this._ChangeSetsCounter({ ...answer, changeSets: 0, isError: true, error }),
    );
  }
  private _CheckNext(): void {
    this.m_stopAwaitingCheck();
    this.m_checkedModel = null;
    this._RequestChangeSetHasProperties();
  }

  _ChangeSetsCounter(answer: ChangeSetsAnswer): void {
    const { m_checkedModel: model, m_picker: picker } = this;
    if (!model || !picker || !this._IsAwaited(answer)) return;
    const path = pathOf(model);
    const count = Number(answer.changeSets) || 0;
    picker.SetChangeSetsCount(path, count);
    if (count > 0) {
      this.m_modelsWithChangeSets.add(path);
      if (!this.m_isUpdatingAll) this.ShowUpdateAllButton();
      else if (!this.m_updatedModels.has(path)) this._OnChangeSetsTrigger(model);
    } else this._HideSpinner(path);
    if (answer.isError && answer.loginFailed && answer.properties) {
      this.m_stopAwaitingCheck();
      this.m_checkedModel = null;
      this._SignOn({ ...answer, modelInfo: model });
      return;
    }
    if (answer.isError && !answer.loginFailed) picker.SetChangeSetsError(path, errorOf(answer.error));
    this._CheckNext();
  }
  private _SignOn(answer: ChangeSetsAnswer): void {
    this.m_isAsking = true;
    signOnToRepository(this, answer, (models) => {
      this.m_isAsking = false;
      const paths = new Set(models.map(pathOf));
      const others = this.m_modelsToCheck.filter((model) => !paths.has(pathOf(model)));
      this.m_modelsToCheck = [...models, ...others];
      this._RequestChangeSetHasProperties();
    });
  }

  // Downloading.

  _OnUpdateAll(): void {
    const { m_picker: picker } = this;
    if (!picker) return;
    Analytics.trackFeature(FTI_CHANGESETS_REFRESH_ALL);
    this.HideUpdateAllButton();
    this.m_updatedModels.clear();
    for (const model of picker.GetItemsBy() ?? []) {
      if (Number(picker.GetChangeSetsCount(pathOf(model))) > 0) this._Enqueue(model);
    }
    this.m_isUpdatingAll = true;
    this._StartChangeSetsDownloadIfNeeded();
    this._EndUpdatingAll();
  }
  _OnChangeSetsTrigger(model: ModelRecord): void {
    this._Enqueue(model);
    this._StartChangeSetsDownloadIfNeeded();
  }
  private _Enqueue(model: ModelRecord): void {
    this.m_modelsToDownload.push(model);
    this.m_updatedModels.add(pathOf(model));
    this.m_picker?.StartChangeSetsOperation(pathOf(model));
    this._Tell(pathOf(model), OrvendelUi.l10n.Label_ChangeSets_WaitingToDownload);
  }
  private _Tell(path: string, text: string): void {
    this.m_picker?.UpdateChangeSetsStatus(path, null, text);
  }
  /** Once neither the pass nor the downloads go on. */
  private _EndUpdatingAll(): void {
    const isChecking = this.m_checkedModel || this.m_isAsking || this.m_modelsToCheck.length > 0;
    if (!isChecking && !this.m_downloadedModel) this.m_isUpdatingAll = false;
  }

  _StartChangeSetsDownloadIfNeeded(): void {
    if (this.m_downloadedModel || this.m_modelsToDownload.length === 0) return;
    this.AddBoundEventListener(names.MVC_PROGRESS_CHANGESETS_DOWNLOAD, (message) =>
      this._OnProgress(message.GetData()),
    );
    this.AddBoundEventListener(names.MVC_RESPONSE_CHANGESETS_DOWNLOAD, (message) =>
      this._OnChangeSetDownloaded(message.GetData()),
    );
    this._GetNextModelForChangeSetsDownload();
  }
  _GetNextModelForChangeSetsDownload(): void {
    const model = this.m_modelsToDownload.shift() ?? null;
    this.m_downloadedModel = model;
    if (!model) {
      this.RemoveBoundEventListener(names.MVC_PROGRESS_CHANGESETS_DOWNLOAD);
      this.RemoveBoundEventListener(names.MVC_RESPONSE_CHANGESETS_DOWNLOAD);
      if (this.m_modelsWithChangeSets.size > 0) this.ShowUpdateAllButton();
      this._EndUpdatingAll();
      return;
    }
    this._AwaitDownload(model);
    MobileVyl.Messages.Send(new Message(names.MVC_REQUEST_CHANGESETS_DOWNLOAD, model)).Then(null, () => {
      if (this.m_downloadedModel === model) this._OnChangeSetDownloaded({ srcPath: pathOf(model) });
    });
  }
  private _AwaitDownload(model: ModelRecord): void {
    this.m_stopAwaitingDownload();
    const giveUp = () => this._OnChangeSetDownloaded({ srcPath: pathOf(model) });
    this.m_stopAwaitingDownload = this._CallLater(giveUp, patience.work);
  }
  private _OnProgress(data: { srcPath: string; progress: number; item?: number; total?: number }): void {
    const { srcPath, progress, item, total } = data;
    const { m_downloadedModel: model } = this;
    if (model && pathOf(model) === srcPath) this._AwaitDownload(model);
    const { Label_ChangeSets_DownloadingProgress: format } = OrvendelUi.l10n;
    this.m_picker?.UpdateChangeSetsStatus(srcPath, progress, item ? sprintf(format, item, total) : null);
  }
  /** Another page's download may end meanwhile. */
  _OnChangeSetDownloaded({ srcPath, failedItems, wasCanceled }: DownloadAnswer): void {
    const { m_picker: picker, m_downloadedModel: model } = this;
    if (!picker || !model || pathOf(model) !== srcPath) return;
    const { l10n } = OrvendelUi;
    Analytics.trackFeature(FTI_CHANGESETS_DOWNLOAD);
    this.m_stopAwaitingDownload();
    // Without a number nobody knows: it failed, and as many wait as before.
    const count = Number.parseInt(String(failedItems), 10);
    picker.SetChangeSetsCount(
      srcPath,
      Number.isNaN(count) ? (picker.GetChangeSetsCount(srcPath) ?? 0) : count,
    );
    if (count === 0) {
      this._Tell(srcPath, l10n.Label_ChangeSets_SuccessDownload);
      this.m_modelsWithChangeSets.delete(srcPath);
      if (this.m_modelsWithChangeSets.size === 0) this.HideUpdateAllButton();
    } else {
      const { Label_ChangeSets_CanceledDownload: canceled, Label_ChangeSets_FailedDownload: failed } = l10n;
      this._Tell(srcPath, wasCanceled ? canceled : failed);
    }
    picker.HideChangeSetsMessage(srcPath);
    this._HideSpinner(srcPath);
    this._GetNextModelForChangeSetsDownload();
  }

  /** Of all models. The host still answers the download that runs. */
  _OnChangeSetsCancelTrigger(): void {
    if (!this.m_isEnabled || !this.m_isOn || this.__destroyed) return;
    this._ForgetPass();
    this.m_isUpdatingAll = false;
    for (const model of this.m_modelsToDownload.splice(0)) {
      const path = pathOf(model);
      this.m_picker?.CancelChangeSetsOperation(path);
      this._Tell(path, OrvendelUi.l10n.Label_ChangeSets_CanceledDownload);
      this.m_picker?.HideChangeSetsMessage(path);
    }
    if (this.m_modelsWithChangeSets.size > 0) this.ShowUpdateAllButton();
    else this.HideUpdateAllButton();
    MobileVyl.Messages.Send(new Message(names.ORVENDEL_MESSAGE_ChangeSetsCancel, ""));
  }
}
