/**
 * The forms of an inspection. The page around them changes the record, too, and shows that by loading the form again: until then
 * nobody can type, since what is on screen may belong to another site than the record.
 */
import { inTime, patience } from "../../../framework/bridge/inTime.ts";
import { Promise } from "../../../framework/bridge/Promise.ts";
import { FormBuilder } from "../../../OstrelUi/forms/builder/FormBuilder.ts";
import type { DataAnswer } from "../../../OstrelUi/forms/data/boundData.ts";
import type { CollectionEntry, DefinitionAnswer } from "../../../OstrelUi/forms/data/definition.ts";
import { memberOf, readNumeral, toFormText } from "../../../OstrelUi/forms/data/values.ts";
import { LabeledControl } from "../../../OstrelUi/forms/elements/LabeledControl.ts";
import { SelectList } from "../../../OstrelUi/forms/elements/SelectList.ts";
import type { Inspection } from "./records.ts";

const hasData = (record: object): boolean => Object.keys(record).length > 0;

/** What is done to a list from here is no choice of the user's. */
export function withoutReports(list: SelectList, act: () => unknown): void {
  const areFrozen = list.m_changesFrozen;
  list.FreezeChanges();
  try {
    act();
  } finally {
    if (!areFrozen) list.UnfreezeChanges();
  }
}

export class InspectionForm extends FormBuilder {
  /** The latest that had data: from each form's definition until its values `m_fullData` is empty. */
  m_record: Inspection | null = null;
  /** How often the page has changed the record, and how many of that the host has taken. */
  m_changes = 0;
  m_storedChanges = 0;
  m_isReloading = false;
  /** Has the host take the record as it is now. */
  m_store: () => Promise<unknown> = () => Promise.Resolve();
  /** Asks the host for the form of the collection's entry at that place. */
  m_request: (index: number) => void = () => {};

  get m_isLoaded(): boolean {
    return hasData(this.m_fullData);
  }
  get m_isAhead(): boolean {
    return this.m_changes > this.m_storedChanges;
  }
  get record(): Inspection | null {
    return this.m_isLoaded ? this.m_fullData : this.m_record;
  }
  set record(record: Inspection) {
    this.m_fullData = record;
    this.m_record = record;
  }

  /** The page has changed the record, and will load the form again. */
  Change(): void {
    this.m_changes += 1;
    this.m_isReloading = true;
    this.BlurInputs();
    this.m_cover?.Wait();
  }
  /** The form can't be loaded again: it shows what isn't so any more. Others of the list can be chosen. */
  GiveUpReload(): void {
    if (this.m_isReloading) this.m_cover?.GiveUp();
  }

  override BuildCollection(answer: DefinitionAnswer): void {
    super.BuildCollection(answer);
    const list = this.m_formList;
    if (!list) return;
    const request = list.FormSelected;
    this.m_request = (index) => request.call(list, index);
    list.FormSelected = (index) => this.Open(index);
  }
  /**
   * The host has the record first: each form comes from its copy, in which those values are missing that it didn't take when they were
   * entered.
   */
  Open(index: number, callback?: () => unknown): void {
    const open = () => {
      this.m_request(index);
      callback?.();
    };
    const offerRetry = () => {
      this.GiveUpReload();
      this.m_formList?._MarkShown(this.m_shownEntry);
      this._OfferRetry(() => this.Open(index, callback));
    };
    this.m_formList?._MarkShown(this.m_formList.m_forms[index] ?? null);
    if (!this.record) open();
    else if (this.m_isAhead) this._TakeLatest("record", this.m_store(), open, offerRetry);
    else this._TakeLatest("record", inTime(this.m_store(), patience.answer), open, open);
  }
  override _RequestForm(answer: Promise<any>, entry: CollectionEntry | null, onFailure: () => unknown): void {
    super._RequestForm(answer, entry, () => {
      onFailure();
      this.GiveUpReload();
    });
  }
  override ReturnFormDef(answer: DefinitionAnswer, entry?: CollectionEntry | null): void {
    const isSame = this.m_isReloading && entry === this.m_shownEntry;
    const offset = isSame ? this._GetRootPanel()?.GetScrollOffset() : 0;
    if (answer?.Form != null) this.m_isReloading = false;
    super.ReturnFormDef(answer, entry);
    // People go on where they are.
    if (offset) this._GetRootPanel()?.ScrollToVerticalOffset(offset);
  }
  override ReturnFormData(answer: DataAnswer): void {
    // What the page has changed meanwhile isn't in the host's record yet.
    const isOld = this.m_isAhead && this.m_record !== null;
    super.ReturnFormData(isOld ? { ...answer, FullData: this.m_record } : answer);
    // The record has what was typed, also where the host hasn't taken it.
    for (const { ElementId, DataType, Value } of answer.BoundData ?? []) {
      const isNoNumber = toFormText(Value) !== "" && readNumeral(Value) === undefined;
      const element = this.m_elementDic[ElementId];
      const control = element instanceof LabeledControl ? element.GetControl() : element;
      if (DataType === "Double" && isNoNumber) control?.SetValid(false);
    }
    if (this.m_isLoaded) this.m_record = this.m_fullData;
    if (isOld) this.m_cover?.Wait();
  }
  /** Options that come after the values choose nothing, and set off no rules: the record has what it had. */
  override ReturnSelectOptions(answer: unknown): void {
    const data = (answer as { GetData?(): unknown } | null)?.GetData?.() ?? answer;
    const list = this.m_elementDic[String(memberOf(data, "ElementId"))];
    if (list instanceof SelectList) withoutReports(list, () => super.ReturnSelectOptions(answer));
    else super.ReturnSelectOptions(answer);
    // The page narrows them. Nobody else tells it of those that were asked for again.
    if (this.m_isLoaded && !this.m_loadComplete) this.SendLoadComplete();
  }
}
