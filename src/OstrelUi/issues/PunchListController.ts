/** Items of a punch list: what has been found unfinished. */
import { attempt } from "../../framework/bridge/log.ts";
import type { GiveUp } from "../../framework/bridge/signals.ts";
import {
  type IssueAttachment,
  type IssueComment,
  IssuesController,
  type OnFailure,
  type OnSyncDone,
} from "./IssuesController.ts";

/**
 * Synchronises in a chain where each request is sent from the answer to the one before: form
 * definitions are retrieved and read, then issues are synchronised if wanted, and read.
 * SendMessage books each request under its full name, and the steps of the chain pass through it
 * as well. That lets RemoveSyncHandler give up the requests named here. GetIssues is left out of
 * this list on purpose of the code's flow: once it is pending, its answer ends the
 * synchronisation.
 */
const syncMessages = ["SyncIssues", "GetFormDefinitions", "RetrieveFormDefinitions"];

export class PunchListController extends IssuesController {
  /** What is still to be answered, by message, the oldest first. */
  readonly m_handlerFunctionsMap = new Map<string, GiveUp[]>();
  /**
   * Each is called once, at the next RemoveSyncHandler, and then dropped.
   */
  readonly m_onSyncRemovedFunctions: (() => unknown)[] = [];
  /** What the user has set, once the host has said so. */
  m_syncOnStart = false;

  constructor() {
    // The map above exists only after this call returns, so the base constructor must not send
    // anything through SendMessage.
    super({ prefix: "Issues.Message.", settings: "Issues" });
    this._Query("Settings.GetSyncOnStartup", {}).Then(
      (data) => {
        // The name with its dots is a single key. Anything but true itself leaves the setting off,
        // and so does a refused query.
        this.m_syncOnStart = data?.["AppSettings.Issues.SyncOnStartup"] === true;
      },
      () => {},
    );
  }

  CreateIssue(
    formDefId: string,
    selectedElementId: string | null | undefined,
    newComments: IssueComment[],
    newAttachments: IssueAttachment[],
    callback?: (data: any) => unknown,
    onFailure?: OnFailure,
  ): void {
    // Without an element the ElementId key is missing altogether, not null: spreading null,
    // undefined or an empty string adds no keys.
    const issue = {
      comments: newComments,
      attachments: newAttachments,
      FormDefinitionID: formDefId,
      ...(selectedElementId && { ElementId: selectedElementId }),
    };
    this._Send("CreateIssue", issue, callback, onFailure);
  }

  /** Without `autoSync`, or when the user wants it at the start, the server's issues come first. */
  Sync(
    autoSync: boolean,
    OnSyncFormDefinitions?: ((formDefinitions: unknown) => unknown) | null,
    OnSyncIssues?: ((issues: unknown) => unknown) | null,
    OnSyncDone?: OnSyncDone,
  ): void {
    // A call during a running synchronisation ends here, and none of its callbacks is called.
    if (!this._BeginSync()) return;
    this._SendForSync("RetrieveFormDefinitions", OnSyncDone, (retrieved) => {
      if (retrieved?.withNetworkError === true) {
        // The synchronisation still counts as running during this callback, so a Sync started
        // directly from it is turned away.
        attempt("OnSyncDone", () => OnSyncDone?.(false));
        this._EndSync();
        return;
      }
      this._SendForSync("GetFormDefinitions", OnSyncDone, (data) => {
        attempt("OnSyncFormDefinitions", () => OnSyncFormDefinitions?.(data?.formDefinitions));
        const getIssues = () => this._GetIssues(autoSync, OnSyncIssues, OnSyncDone);
        if (!autoSync || this.m_syncOnStart) this._SendForSync("SyncIssues", OnSyncDone, getIssues);
        else getIssues();
      });
    });
  }
  _GetIssues(
    _autoSync: boolean,
    OnSyncIssues?: ((issues: unknown) => unknown) | null,
    OnSyncDone?: OnSyncDone,
  ): void {
    // The last step on both routes. It ends a synchronisation but doesn't begin one; that is up to
    // Sync.
    this._SendForSync("GetIssues", OnSyncDone, (data) => {
      attempt("OnSyncIssues", () => OnSyncIssues?.(data?.issues));
      attempt("OnSyncDone", () => OnSyncDone?.(true));
      this._EndSync();
    });
  }

  /** Books each request until it is answered or given up. */
  override SendMessage(
    ...[name, data, callback, onFailure]: Parameters<IssuesController["SendMessage"]>
  ): GiveUp {
    const forget = () => {
      const pending = this.m_handlerFunctionsMap.get(name) ?? [];
      // Builds a new array instead of changing the old one, because EmptyHandlerFunctionsArray may
      // be looping over it. As giveUp is declared further down, no answer may arrive before
      // super.SendMessage has returned.
      const others = pending.filter((one) => one !== giveUp);
      this.m_handlerFunctionsMap.set(name, others);
    };
    const end = super.SendMessage(
      name,
      data,
      (answer) => {
        forget();
        callback?.(answer);
      },
      (reason) => {
        forget();
        onFailure?.(reason);
      },
    );
    // Passes hasFailed on, which the base class sets when an error signal has ended the request.
    const giveUp = (hasFailed?: boolean) => {
      forget();
      end(hasFailed);
    };
    this.MapHandlerFunctionToMessage(name, giveUp);
    // Must be the very function that was booked: the base class keeps it in m_awaitedBySync, and
    // EmptyHandlerFunctionsArray removes it from there by identity.
    return giveUp;
  }
  MapHandlerFunctionToMessage(name: string, giveUp: GiveUp): void {
    this.m_handlerFunctionsMap.set(name, [...(this.m_handlerFunctionsMap.get(name) ?? []), giveUp]);
  }

  /** Cuts the synchronisation short, unless the issues are on their way already: those end it. */
  RemoveSyncHandler(): void {
    this.CallOnSyncRemovedFunctions();
    for (const message of syncMessages) this.RemoveHandlerFunctionsByMessage(this._NameOf(message));
    // Answered requests leave an empty array behind, so the length counts, not the key. While
    // GetIssues is pending, the synchronisation stays in action and Sync refuses to start another.
    if (!this.m_handlerFunctionsMap.get(this._NameOf("GetIssues"))?.length) this._EndSync();
  }
  AddOnSyncRemoveFunction(callback: () => unknown): void {
    this.m_onSyncRemovedFunctions.push(callback);
  }
  CallOnSyncRemovedFunctions(): void {
    // The list is emptied before the first call, so a function added during the calls waits for
    // the next removal.
    for (const callback of this.m_onSyncRemovedFunctions.splice(0))
      attempt("an on-sync-removed function", callback);
  }
  RemoveHandlerFunctionsByMessage(name: string): void {
    if (this.m_handlerFunctionsMap.has(name)) this.EmptyHandlerFunctionsArray(name);
  }
  EmptyHandlerFunctionsArray(name: string): void {
    for (const giveUp of this.m_handlerFunctionsMap.get(name) ?? []) {
      // Otherwise the next _BeginSync or error signal would give the same request up again.
      this.m_awaitedBySync.delete(giveUp);
      giveUp();
    }
    // Has to follow the loop: each giveUp stores a shorter array under the name, which would bring
    // the key back.
    this.m_handlerFunctionsMap.delete(name);
  }
}
