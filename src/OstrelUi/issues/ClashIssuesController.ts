/** Clash issues: where parts of a model are in each other's way. */
import type { Options } from "../../framework/bridge/connections.ts";
import { attempt } from "../../framework/bridge/log.ts";
import type { Promise } from "../../framework/bridge/Promise.ts";
import type { MobileVylUiContainerView } from "../../framework/ui.ts";
import { DeviceIsPhone } from "../device.ts";
import { ClashForm, type ClashFormData } from "./ClashForm.ts";
import { type ResultsView, torviskUi } from "./hostApp.ts";
import {
  type IssueAttachment,
  type IssueComment,
  IssuesController,
  type OnSyncDone,
} from "./IssuesController.ts";

/** On phones the form covers the screen. */
const topInset = 30;

export class ClashIssuesController extends IssuesController {
  /** Nobody sets it: an automatic synchronisation does nothing here. */
  m_syncOnStart = false;

  constructor() {
    super({ prefix: "ClashIssues.Message.", settings: "ClashIssues" });
  }

  /** Brings neither forms nor issues: `_GetIssues` does. */
  Sync(
    autoSync: boolean,
    _OnSyncFormDefinitions?: unknown,
    _OnSyncIssues?: unknown,
    OnSyncDone?: OnSyncDone,
  ): void {
    if (!this._BeginSync()) return;
    if (autoSync) {
      this._EndSync();
      return;
    }
    this._SendForSync("SyncIssues", OnSyncDone, () => {
      attempt("OnSyncDone", () => OnSyncDone?.());
      this._EndSync();
    });
  }

  _GetIssues(
    autoSync: boolean,
    OnSyncIssues?: ((issues: unknown) => unknown) | null,
    OnSyncDone?: OnSyncDone,
  ): void {
    const end = () => {
      attempt("OnSyncDone", () => OnSyncDone?.(true));
      this._EndSync();
    };
    this._SendForSync("GetIssues", OnSyncDone, (data) => {
      const issues = data?.issues;
      attempt("OnSyncIssues", () => OnSyncIssues?.(issues));
      if (!autoSync || this.m_syncOnStart)
        this._SendForSync("GetIssuesWithAllData", OnSyncDone, end, { issues });
      else end();
    });
  }

  /** Its "formData" is the issue's record. */
  LoadFormDataForResult(selectedResult: Options): Promise<{ formData: ClashFormData }> {
    return this._Query("LoadFormDataForResult", selectedResult);
  }
  UpdateClashIssue(data: { comments: IssueComment[]; attachments: IssueAttachment[] }): Promise<unknown> {
    return this._Query("SaveFormData", data);
  }

  /** Opens the form of the chosen issue over the list, unless one is open there or people have gone to another screen. */
  DisplayForm(resultsView: ResultsView, selectedResult: Options): Promise<void> {
    return this.LoadFormDataForResult(selectedResult).Then(({ formData }) => {
      const container = torviskUi().BottomDrawer().GetParent() as MobileVylUiContainerView | null;
      if (resultsView.clashIssuesForm || !container?.IsVisible()) return;
      const form = new ClashForm(resultsView, formData);
      form.PresentCentered(container, DeviceIsPhone() ? 0 : topInset, true);
    });
  }
}
