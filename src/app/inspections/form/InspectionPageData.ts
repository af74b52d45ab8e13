/**
 * The first link of the inspection page's chain: its record, which the forms hold, and how it reaches the host. `UpdateFormData` hands
 * it to the forms service, `SaveChanges` stores it on the device. A part of the page that changes the record calls `ReloadForm` then.
 */
import { inTime, patience } from "../../../framework/bridge/inTime.ts";
import { Promise } from "../../../framework/bridge/Promise.ts";
import type { LoadingView } from "../../../OstrelUi/dialogs/LoadingView.ts";
import type { FormElement } from "../../../OstrelUi/forms/elements/formElement.ts";
import { SelectList } from "../../../OstrelUi/forms/elements/SelectList.ts";
import { ShowError } from "../errors.ts";
import { ask } from "../requests.ts";
import { showBusyCard } from "./busyCard.ts";
import { FormPage } from "./FormPage.ts";
import { type InspectionForm, withoutReports } from "./InspectionForm.ts";
import { type Inspection, type Site, sent } from "./records.ts";
import { findSite, storeActiveSite } from "./sites.ts";

interface SaveAnswer {
  error?: unknown;
  inspection?: Inspection;
  addedSites?: Site[];
}

export abstract class InspectionPageData extends FormPage {
  /** None until the inspection has been saved on the device. */
  m_jxInstanceId: string | null = null;
  /** Made on this device. */
  m_isNew = false;
  m_inspectionHasSites = false;
  m_form: InspectionForm | null = null;
  /** As it is stored: what differs from it is lost when the page is left without saving. */
  m_savedInspection: Inspection | null = null;
  /** Those that a new inspection got before it was saved last. */
  m_addedSites: Site[] = [];
  m_validationLoadingView: LoadingView | null = null;
  /** The latest save. It never fails. */
  m_saving: Promise<SaveAnswer> = Promise.Resolve({});

  protected get _Record(): Inspection | null {
    return this.m_form?.record ?? null;
  }

  /** The server has it, and it was made here: nothing can be changed any more. */
  IsNewAndAlreadyPushed(inspection: Inspection | null = this._Record): boolean {
    return this.m_isNew && inspection?.InspectionValidationReport?.STATE === sent;
  }

  // Waiting.

  /** Until it is hidden, nobody can change anything, but people can leave. */
  ShowLoadingView(): void {
    if (this.m_validationLoadingView) return;
    this.m_form?.BlurInputs();
    this.m_validationLoadingView = showBusyCard(this.m_formContainer, () => this.Exit());
  }
  HideLoadingView(): void {
    this.m_validationLoadingView?.Dismiss();
    this.m_validationLoadingView = null;
  }
  /** Asks for something that people wait for. A late answer still counts, unless they have asked again. */
  protected _AskAndWait<Answer>(
    operation: string,
    data: object,
    onAnswer: (answer: Answer) => unknown,
    onRead?: () => unknown,
  ): void {
    this.ShowLoadingView();
    const take = (answer: Answer) => {
      this.HideLoadingView();
      onAnswer(answer);
    };
    const fail = (error: unknown) => {
      this.HideLoadingView();
      ShowError(error, onRead);
    };
    this._TakeLatest(operation, ask<Answer>(operation, data), take, fail, { patience: patience.work });
  }
  /** Whether the page takes orders: the host isn't at work on the inspection, and it isn't done with. */
  protected get _CanChange(): boolean {
    return this._Record !== null && !this.m_validationLoadingView && !this.IsNewAndAlreadyPushed();
  }

  // The forms.

  GetFormElementByName(name: string): FormElement | undefined {
    const form = this.m_form;
    return form?.m_elementDic[form.m_nameDic[name]];
  }
  /** Only when it has options. */
  protected _FindFilledList(name: string): SelectList | undefined {
    const list = this.GetFormElementByName(name);
    return list instanceof SelectList && list.ListItems?.length ? list : undefined;
  }
  /** The list goes on showing what it shows, if that is still on offer. */
  ReplaceListItems(dropDown: SelectList, listItems: readonly object[]): void {
    withoutReports(dropDown, () => dropDown.SetListItems(listItems));
  }

  /** Shows another form with the record as it is now. */
  OpenForm(formName: string, callback?: () => unknown): void {
    const form = this.m_form;
    const index =
      form?.m_formList?.m_forms.findIndex((entry) => entry.RelationshipDisplayName === formName) ?? -1;
    if (!form || index < 0) return;
    // What people entered would go nowhere.
    form.m_isCollectionReadOnly ||= this.IsNewAndAlreadyPushed();
    form.Change();
    form.Open(index, callback);
  }
  /** The form shows what the page has changed in the record. */
  ReloadForm(callback?: () => unknown): void {
    this.OpenForm(this.m_form?.m_formList?.GetSelectedForm()?.RelationshipDisplayName ?? "", callback);
  }

  // The record.

  UpdateActiveSite(): void {
    if (this.m_inspectionHasSites && this._Record) storeActiveSite(this._Record);
  }
  /** The callback gets the answer, also one with an "error". */
  UpdateFormData(callback?: (answer: unknown) => unknown): void {
    this._SendFormData().Then(callback, (error) => callback?.({ error }));
  }
  protected _SendFormData(): Promise<unknown> {
    this.UpdateActiveSite();
    const form = this.m_form;
    const changes = form?.m_changes ?? 0;
    return inTime(ask("UpdateFormData", { formData: this._Record }), patience.work).Then((answer) => {
      if (form) form.m_storedChanges = changes;
      return answer;
    });
  }

  /** One save after the other. The callback hears of an "error", and decides what to do with it. */
  SaveChanges(callback?: (answer: SaveAnswer) => unknown): void {
    const answer = this.m_saving.Then(() => this._Save());
    this.m_saving = answer;
    answer.Then(callback);
  }
  private _Save(): Promise<SaveAnswer> {
    // The whole record goes with it, whether the forms service has taken it or not.
    const save = () =>
      inTime(ask<SaveAnswer>("SaveInspectionFormCollection", { inspection: this._Record }), patience.work);
    return inTime(this._SendFormData(), patience.answer)
      .Then(save, save)
      .Then(
        (answer) => {
          this._TakeSaved(answer);
          return answer;
        },
        (error): SaveAnswer => ({ error }),
      );
  }
  private _TakeSaved({ inspection, addedSites }: SaveAnswer): void {
    if (this.__destroyed) return;
    if (inspection && this.m_form) this.m_form.record = inspection;
    if (this.m_isNew && inspection?.$JxInstanceId && inspection.$JxClassKey) {
      this.m_jxInstanceId = inspection.$JxInstanceId;
      this.m_addedSites = addedSites ?? [];
    }
    this.SaveFormData();
  }
  SaveFormData(): void {
    this.m_savedInspection = JSON.parse(JSON.stringify(this._Record));
  }
  /** Shows another site. That alone is no change of the inspection. */
  protected _SetActiveSite(site: Site | null): void {
    const [record, saved] = [this._Record, this.m_savedInspection];
    if (record) record.InspectionSiteInspections = site;
    if (saved) saved.InspectionSiteInspections = findSite(saved, site) ?? null;
  }
}
