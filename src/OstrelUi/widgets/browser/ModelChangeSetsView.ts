/**
 * What a browser of models knows of their change sets, by the models' source paths. Each tile that comes to show a model is told
 * of it; who checks for change sets and downloads them needn't know which tile that is.
 */
import { MobileVylUiContext } from "../../../framework/ui.ts";
import type { ErrorRecord, ModelRecord } from "../../../MobileUtils/records.ts";
import type { ThumbnailTile } from "../../tiles/ThumbnailTile.ts";
import { ModelOpeningView } from "./ModelOpeningView.ts";

/** The tile keeps the record that it shows. */
export type ModelTile = ThumbnailTile & { modelInfo?: ModelRecord };

interface ChangeSetsError {
  isError: boolean;
  error?: ErrorRecord | null;
  isSignOnError: boolean;
  OnSignOn?: (() => unknown) | null;
}
/** What the message over the tile says. */
interface Operation {
  progress?: number | null;
  message?: string | null;
  /** It is over: the message goes with this callback. */
  hidingId?: number;
}

const messageTime = 3000;

export class ModelChangeSetsView extends ModelOpeningView {
  declare m_changeSetsEnabled: boolean;
  declare m_modelToView: Map<string, ModelTile>;
  declare m_changeSetCounters: Map<string, number | string>;
  declare m_changeSetsWithErrors: Map<string, ChangeSetsError>;
  declare m_changeSetsOperations: Map<string, Operation>;
  declare m_isRefreshDue: boolean;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_changeSetsEnabled = false;
    this.m_modelToView = new Map();
    this.m_changeSetCounters = new Map();
    this.m_changeSetsWithErrors = new Map();
    this.m_changeSetsOperations = new Map();
    this.m_isRefreshDue = false;
  }

  // For owners to replace: the badge of a model was pressed, or the button that cancels a download.

  OnChangeSetsTrigger(_model: ModelRecord): void {}
  OnChangeSetsCancelTrigger(): void {}

  GetChangeSetsEnabled(): boolean {
    return this.m_changeSetsEnabled;
  }
  /** For tiles that are made from now on. */
  SetChangeSetsEnabled(enabled: boolean): void {
    this.m_changeSetsEnabled = enabled;
  }

  /** The tile that shows the model, if one does. */
  _GetViewByModelId(srcPath: string): ModelTile | null {
    const tile = this.m_modelToView.get(srcPath);
    return tile?.modelInfo?.srcPath === srcPath && !tile.__destroyed && tile.GetParent() ? tile : null;
  }

  /** Tells a tile what there is to know of the model that it shows from now on. */
  protected _ShowChangeSets(tile: ModelTile, model: ModelRecord): void {
    const id = model.srcPath ?? "";
    tile.SetChangeSetsCount(this.m_changeSetCounters.get(id) ?? "0");
    const failure = this.m_changeSetsWithErrors.get(id);
    if (failure?.isError) tile.SetChangeSetsError(failure.error, failure.isSignOnError, failure.OnSignOn);
    const operation = this.m_changeSetsOperations.get(id);
    if (operation) {
      tile.StartChangeSetsOperation();
      tile.UpdateChangeSetsStatus(operation.progress, operation.message);
      if (operation.hidingId !== undefined) this._ShowBadge(tile, id);
    } else tile.m_changeSetsMessageBox?.Hide();
    tile.OnChangeSetsButtonPressed = () => this.OnChangeSetsTrigger(model);
    tile.OnChangeSetsCancelButtonPressed = () => this.OnChangeSetsCancelTrigger();
  }
  private _ShowBadge(tile: ModelTile, id: string): void {
    if (String(this.m_changeSetCounters.get(id) ?? 0) !== "0") tile.CancelChangeSetsOperation();
  }

  StartChangeSetsSpinner(id: string): void {
    this._GetViewByModelId(id)?.StartChangeSetsSpinner();
  }
  GetChangeSetsCount(id: string): number | string | undefined {
    return this.m_changeSetCounters.get(id);
  }
  SetChangeSetsCount(id: string, count: number | string): void {
    if (this.m_changeSetsWithErrors.has(id)) {
      this.m_changeSetsWithErrors.set(id, { isError: false, isSignOnError: false });
    }
    this.m_changeSetCounters.set(id, count);
    this._GetViewByModelId(id)?.SetChangeSetsCount(count);
    if (!this.IsAndroidPlatform() || this.m_isRefreshDue || !this.m_shownOnce) return;
    // The native lists there draw anew only when they are told to. Many counts come at once.
    this.m_isRefreshDue = true;
    this._CallLater(() => {
      this.m_isRefreshDue = false;
      // Not `Refresh`, which ends what people have begun on a tile.
      this._ActiveView.Update();
    }, 0);
  }
  /** Gives the model's tile, which may need to know how to sign on. */
  SetChangeSetsError(id: string, error?: ErrorRecord | null, isSignOnError = false): ModelTile | null {
    this.m_changeSetsWithErrors.set(id, { isError: true, error, isSignOnError });
    const tile = this._GetViewByModelId(id);
    tile?.SetChangeSetsError(error, isSignOnError);
    return tile;
  }
  SetChangeSetsOnSignOn(id: string, OnSignOn: () => unknown): void {
    const failure = this.m_changeSetsWithErrors.get(id);
    if (failure) failure.OnSignOn = OnSignOn;
  }

  StartChangeSetsOperation(id: string): void {
    this._KeepMessage(id);
    this.m_changeSetsOperations.set(id, {});
    this._GetViewByModelId(id)?.StartChangeSetsOperation();
  }
  UpdateChangeSetsStatus(id: string, progress?: number | null, message?: string | null): void {
    const operation = this.m_changeSetsOperations.get(id);
    if (operation) {
      operation.progress = progress;
      operation.message = message || operation.message;
    }
    this._GetViewByModelId(id)?.UpdateChangeSetsStatus(progress, message);
  }
  CancelChangeSetsOperation(id: string): void {
    this._GetViewByModelId(id)?.CancelChangeSetsOperation();
  }
  /** The message can be read for a while, on whatever tile shows the model. */
  HideChangeSetsMessage(id: string): void {
    const operation = this.m_changeSetsOperations.get(id);
    if (!operation) return;
    this._KeepMessage(id);
    operation.hidingId = MobileVylUiContext.GetContext().RequestDelayedCallback(() => {
      this.m_changeSetsOperations.delete(id);
      this._GetViewByModelId(id)?.m_changeSetsMessageBox?.Hide();
    }, messageTime);
  }
  private _KeepMessage(id: string): void {
    const hidingId = this.m_changeSetsOperations.get(id)?.hidingId;
    if (hidingId !== undefined) MobileVylUiContext.GetContext().CancelDelayedCallback(hidingId);
  }

  override _OnDestroy(): void {
    for (const id of this.m_changeSetsOperations.keys()) this._KeepMessage(id);
    this.m_changeSetsOperations.clear();
    super._OnDestroy();
  }
}
