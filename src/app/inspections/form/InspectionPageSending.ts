/**
 * The chain's link for the form "Validation Reports". The host validates or sends what was saved, and tells the end with the signal
 * "InspectionPushed". Where that doesn't come, the page asks what has become of it before anything is sent again.
 */
import { inTime, patience } from "../../../framework/bridge/inTime.ts";
import type { Message } from "../../../framework/bridge/Message.ts";
import { Promise } from "../../../framework/bridge/Promise.ts";
import { Confirm, LastingAlert } from "../../../OstrelUi/dialogs/alerts.ts";
import { recordsOf } from "../../recordsOf.ts";
import { ShowError } from "../errors.ts";
import { ask } from "../requests.ts";
import { ObjectsAreEqual } from "./changes.ts";
import { InspectionPageOutcome } from "./InspectionPageOutcome.ts";
import { leaveOrder, type Order, takeOrderBack, tellRefusal } from "./orders.ts";
import { sent, type ValidationData } from "./records.ts";

const notSent = "The inspection has not been sent yet.";

export abstract class InspectionPageSending extends InspectionPageOutcome {
  /** Settled once the host has said whether it was sending the inspection when the page opened. */
  m_opening: Promise<unknown> = Promise.Resolve();
  /** What the host was told to do, until the page has the report of it. */
  m_openOrder: Order | null = null;
  /** Whether the host has taken that order. */
  m_orderAnswer: Promise<unknown> = Promise.Resolve();
  /** What people want after it: something else, or the same with what they have entered since. */
  m_nextOrder: Order | null = null;
  m_stopWatching = () => {};
  /** Whether people have given an order that the host doesn't have yet: it gets it once all is saved. */
  m_isSubmitting = false;
  /** For who wants to leave meanwhile. */
  m_onOrder: (() => unknown) | null = null;

  protected _AskWhetherPushing(): Promise<boolean> {
    const answer = ask<{ inspections?: { $JxInstanceId?: string }[] }>("GetPushingInspections");
    return inTime(answer, patience.work).Then(({ inspections }) =>
      recordsOf(inspections).some(({ $JxInstanceId: id }) => Boolean(id) && id === this.m_jxInstanceId),
    );
  }
  /** It may have been opened while the host sends it. */
  protected _WaitIfPushing(): void {
    const answer = this._AskWhetherPushing();
    this.m_opening = answer;
    this._TakeLatest("pushing", answer, (isPushing) => {
      if (!isPushing) return;
      this.m_openOrder = takeOrderBack(this.m_jxInstanceId) ?? "ValidateInspection";
      this.ShowLoadingView();
      this._Watch();
    });
  }

  protected _Submit(order: Order): void {
    if (!this._CanChange || !this.ShowErrorIfNotValidNextInspectionTime()) return;
    this.ShowLoadingView();
    this.m_isSubmitting = true;
    const begin = () => !this.__destroyed && this._Begin(order);
    inTime(this.m_opening, patience.answer).Then(begin, begin);
  }
  /** Nothing is done twice: what became of the last order comes first. */
  private _Begin(order: Order): void {
    this._StopWaiting();
    if (!this.m_openOrder) {
      this._SaveAndSubmit(order);
      return;
    }
    const isSame = order === this.m_openOrder && ObjectsAreEqual(this.m_savedInspection, this._Record, true);
    this.m_nextOrder = isSame ? null : order;
    this._FindEnd();
    if (isSame) this._EndSubmitting()?.();
  }
  /** Who leaves meanwhile does so as soon as the host has the order. Who won't wait is asked. False when there is none. */
  protected _LeaveAfterOrder(leave: () => unknown): boolean {
    if (!this.m_isSubmitting) return false;
    const onPicked = (isOk: boolean) => {
      this.m_onOrder = null;
      if (!isOk) return;
      this._EndSubmitting();
      leave();
    };
    if (this.m_onOrder) {
      this._UntilEnd(Confirm(`${notSent} Leave anyway?`, onPicked, "Validation Reports", "Leave"));
    }
    this.m_onOrder = leave;
    return true;
  }
  /** Gives how people leave, if they want to. */
  private _EndSubmitting(): (() => unknown) | null {
    const leave = this.m_onOrder;
    this.m_isSubmitting = false;
    this.m_onOrder = null;
    return leave;
  }
  private _SaveAndSubmit(order: Order): void {
    this.m_nextOrder = null;
    this.SaveChanges(({ error }) => {
      if (this.__destroyed) return;
      if (error) {
        // People stay with what isn't saved.
        this._EndSubmitting();
        this.HideLoadingView();
        ShowError(error);
        return;
      }
      // The end of an earlier one is told here, too.
      takeOrderBack(this.m_jxInstanceId);
      this.m_openOrder = order;
      const refuse = (reason: unknown) => {
        this.m_openOrder = null;
        this._EndInVain(reason);
      };
      this.m_orderAnswer = ask(order, { inspection: this._Record });
      const wait = { patience: patience.work, onLate: () => this._FindEnd() };
      this._TakeLatest("order", this.m_orderAnswer, () => this._Watch(), refuse, wait);
      this._EndSubmitting()?.();
    });
  }

  /** The host is at work. A signal may get lost. */
  private _Watch(): void {
    this.m_stopWatching();
    this.m_stopWatching = this._CallLater(() => this._FindEnd(), patience.work);
  }
  private _FindEnd(): void {
    this._TakeLatest(
      "end",
      this._AskWhetherPushing(),
      (isPushing) => (isPushing ? this._Watch() : this._GoOn()),
      (error) => this._EndInVain(error),
    );
  }
  /** The host is done with the open order. */
  private _GoOn(): void {
    if (this.m_nextOrder) this._SaveAndSubmit(this.m_nextOrder);
    else this._ShowReport();
  }
  private _EndInVain(error: unknown): void {
    this.m_nextOrder = null;
    this._EndSubmitting();
    this.HideLoadingView();
    // It was saved: its state is another one since.
    this.ReloadForm();
    if (error) ShowError(error);
    else tellRefusal();
  }

  protected _OnInspectionPushed(signal: Message): void {
    const { inspection, success, error } = signal.GetData() ?? {};
    if (!this.m_jxInstanceId || inspection?.$JxInstanceId !== this.m_jxInstanceId) return;
    // It is about an earlier order: the host doesn't have the new one yet.
    if (this.m_isSubmitting && !this.m_openOrder) return;
    this._StopWaiting();
    if (success === false) this.m_openOrder = null;
    if (success !== false || this.m_nextOrder) this._GoOn();
    else this._EndInVain(error);
  }
  private _StopWaiting(): void {
    this.m_stopWatching();
    for (const question of ["pushing", "order", "end", "GetValidationData"]) this._ForgetQuestion(question);
  }
  private _ShowReport(): void {
    this._AskAndWait<ValidationData>("GetValidationData", { inspection: this._Record }, (data) => {
      const record = this._Record;
      if (!record) return;
      const isRefused = this.m_openOrder === "SendInspection" && data.validationReport?.STATE !== sent;
      this._StopWaiting();
      this.m_openOrder = null;
      const report = {
        ...data.validationReport,
        ValidationReportValidationErrors_ValidationError: recordsOf(data.validationErrors),
      };
      record.InspectionValidationReport = report;
      // The report is no change of the inspector's. What he has entered meanwhile is.
      const saved = this.m_savedInspection;
      if (saved) saved.InspectionValidationReport = JSON.parse(JSON.stringify(report));
      this.ReloadForm();
      if (isRefused) tellRefusal(data);
    });
  }
  override OnUnload(): void {
    if (this.m_isSubmitting) LastingAlert(notSent);
    if (this._Record && this.m_openOrder) leaveOrder(this._Record, this.m_openOrder, this.m_orderAnswer);
    super.OnUnload();
  }
}
