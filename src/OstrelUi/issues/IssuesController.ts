/**
 * What screens of issues ask of the host, for both kinds of issues. The host answers most requests by a message of the request's
 * name; its progress and errors are signals. A controller keeps no issues itself.
 */

import type { Options } from "../../framework/bridge/connections.ts";
import type { Message } from "../../framework/bridge/Message.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import type { Promise } from "../../framework/bridge/Promise.ts";
import { answerInTurn, type GiveUp } from "../../framework/bridge/signals.ts";

export interface IssueKey {
  $JxClassKey?: string;
  $JxInstanceId?: string;
}
export interface IssueComment {
  Text: string;
  Author?: string;
  DateModified: string;
  /** Of those that the host has stored. */
  $JxInstanceId?: string;
}
export interface IssueAttachment {
  /** The picture's path. */
  FileName: string;
  $JxInstanceId?: string;
}
export type SignalHandler = ((message: Message) => unknown) | null;
type Callback = ((data: any) => unknown) | null;
/** Of a request that the host has refused. */
export type OnFailure = (reason: unknown) => unknown;
export type OnSyncDone = ((isDone?: boolean) => unknown) | null;

/** The host's words for a kind of issues. */
interface IssueFamily {
  /** Of its messages. */
  prefix: string;
  /** Of its settings. */
  settings: string;
}

export abstract class IssuesController {
  m_progressHandler: (message: Message) => void = () => {};
  m_errorHandler: (message: Message) => void = () => this._FailSync();
  /** While it synchronises. */
  m_syncInAction = false;
  /** What the synchronisation under way still waits for: each function gives one request up. */
  protected readonly m_awaitedBySync = new Set<GiveUp>();

  readonly #family: IssueFamily;

  constructor(family: IssueFamily) {
    this.#family = family;
    this._Listen("OnMessage", this.m_progressHandler);
    this._Listen("OnError", this.m_errorHandler);
  }

  private _Listen(signal: string, handler: (message: Message) => void): void {
    MobileVyl.Messages.AddHandlerFunction(this._NameOf(signal), handler);
  }
  private _StopListening(signal: string, handler: (message: Message) => void): void {
    MobileVyl.Messages.RemoveHandlerFunction(this._NameOf(signal), handler);
  }
  protected _NameOf(message: string): string {
    return this.#family.prefix + message;
  }

  /** Answered by the query's own reply. */
  protected _Query<T = any>(message: string, data: Options): Promise<T> {
    return MobileVyl.Project.RequestApplicationQuery(this._NameOf(message), data) as Promise<T>;
  }

  /** Answered by a message of that name, the oldest request first. Gives a function that gives the request up. */
  SendMessage(name: string, data: Options, callback?: Callback, onFailure?: OnFailure): GiveUp {
    return answerInTurn(
      name,
      () => MobileVyl.Project.RequestApplicationQuery(name, data) as Promise<unknown>,
      (message) => callback?.(message.GetData()),
      onFailure,
    );
  }
  protected _Send(message: string, data: Options, callback?: Callback, onFailure?: OnFailure): () => void {
    return this.SendMessage(this._NameOf(message), data, callback, onFailure);
  }

  /** A step of the synchronisation. When the host refuses it, the synchronisation has ended. */
  protected _SendForSync(
    message: string,
    onSyncDone: OnSyncDone | undefined,
    callback: (data: any) => void,
    data: Options = {},
  ): () => void {
    const giveUp = this.SendMessage(
      this._NameOf(message),
      data,
      (answer) => {
        this.m_awaitedBySync.delete(giveUp);
        callback(answer);
      },
      () => {
        this.m_awaitedBySync.delete(giveUp);
        this._EndSync();
        onSyncDone?.(false);
      },
    );
    this.m_awaitedBySync.add(giveUp);
    return giveUp;
  }
  /** False while one is under way. Answers to an earlier one that has failed mean nothing to this one. */
  protected _BeginSync(): boolean {
    if (this.m_syncInAction) return false;
    for (const giveUp of this.m_awaitedBySync) giveUp();
    this.m_awaitedBySync.clear();
    this.m_syncInAction = true;
    return true;
  }
  protected _EndSync(): void {
    this.m_syncInAction = false;
  }
  /** The error is the answer to what it waits for: the next one's answers are its own. */
  private _FailSync(): void {
    for (const giveUp of this.m_awaitedBySync) giveUp(true);
    this._EndSync();
  }

  SetScope(projectId: string, modelFileName: string, callback?: Callback): void {
    this._Query("SetScope", { ProjectId: projectId, VornixFileName: modelFileName }).Then(
      (data) => callback?.(data),
      () => {},
    );
  }
  LoadSettings(callback?: Callback): void {
    this._Query("Settings.Load", {}).Then(
      (data) => callback?.(data),
      () => {},
    );
  }
  private _Set(setting: string, value: unknown): void {
    this._Send(`Settings.Set${setting}`, { [`AppSettings.${this.#family.settings}.${setting}`]: value });
  }
  SetFilter(filter: unknown): void {
    this._Set("Filter", filter);
  }
  SetHideClosedItems(hide: boolean): void {
    this._Set("HideClosedItems", hide);
  }
  SetSyncOnStartup(syncOnStartup: boolean): void {
    this._Set("SyncOnStartup", syncOnStartup);
  }

  /** From now on the host's forms service serves this issue. */
  ReadyForm(
    formDefinition: { Definition?: unknown },
    formData: unknown,
    callback?: Callback,
    onFailure?: OnFailure,
  ): void {
    const data = { definition: formDefinition.Definition, data: formData };
    this._Send("ReadyForm", data, callback, onFailure);
  }
  // Each gives a function that gives the request up: its late answer is nobody else's.

  GetIssueComments(
    issueId: IssueKey,
    callback?: (comments: IssueComment[]) => unknown,
    onFailure?: OnFailure,
  ): () => void {
    return this._Send("GetIssueComments", { issueId }, (data) => callback?.(data?.comments), onFailure);
  }
  GetIssueAttachments(
    issueId: IssueKey,
    callback?: (attachments: IssueAttachment[]) => unknown,
    onFailure?: OnFailure,
  ): () => void {
    return this._Send("GetIssueAttachments", { issueId }, (data) => callback?.(data?.attachments), onFailure);
  }
  /** Of the issue that `ReadyForm` named last. */
  ModifyIssue(
    newComments: IssueComment[],
    newAttachments: IssueAttachment[],
    callback?: Callback,
    onFailure?: OnFailure,
  ): void {
    const data = { comments: newComments, attachments: newAttachments };
    this._Send("ModifyIssue", data, callback, onFailure);
  }

  IsSyncInAction(): boolean {
    return this.m_syncInAction;
  }

  SetProgressHandler(handler?: SignalHandler): void {
    this._StopListening("OnMessage", this.m_progressHandler);
    this.m_progressHandler = (message) => void handler?.(message);
    this._Listen("OnMessage", this.m_progressHandler);
  }
  SetErrorHandler(handler?: SignalHandler): void {
    this._StopListening("OnError", this.m_errorHandler);
    this.m_errorHandler = (message) => {
      this._FailSync();
      handler?.(message);
    };
    this._Listen("OnError", this.m_errorHandler);
  }

  /** Answers that are still to come reach their callbacks. */
  Destroy(): void {
    this._StopListening("OnMessage", this.m_progressHandler);
    this._StopListening("OnError", this.m_errorHandler);
  }
}
