/**
 * The page on which an inspector fills in an inspection, site by site, then saves, validates and sends it. The forms hold the record;
 * the page loads them, adds what a form alone can't do, and asks before anything is lost.
 *
 * The class is the last link of a chain, of which each file has a topic: `FormPage`, `InspectionPageData`, `InspectionPageSites`,
 * `InspectionPageAttachments`, `InspectionPageOutcome`, `InspectionPageSending`.
 */
import { inTime, patience } from "../../../framework/bridge/inTime.ts";
import type { Message } from "../../../framework/bridge/Message.ts";
import { AskToSave } from "../../../OstrelUi/dialogs/alerts.ts";
import { ShowError } from "../errors.ts";
import { ask, tell } from "../requests.ts";
import { ObjectsAreEqual } from "./changes.ts";
import { InspectionForm } from "./InspectionForm.ts";
import { InspectionPageSending } from "./InspectionPageSending.ts";
import { groupStandardTexts, type StandardText } from "./quickTexts.ts";
import type { Inspection, Item, Site } from "./records.ts";
import { findSite, type SiteKey, sitesOf } from "./sites.ts";

/** In English, as all that inspectors of street works read. */
const savingQuestion = {
  title: "Forms",
  message: "Would you like to save changes?",
  yes: "Yes",
  no: "No",
  cancel: "Cancel",
};

export interface InspectionPageParameters {
  inspection: Inspection;
  // A new one has these with it.
  site?: Site;
  items?: Item[];
  works?: object;
  /** The page opens with that site. */
  startOnSitesForm?: boolean;
  startSite?: SiteKey;
}

const sitesRelationship = "InspectionSiteInspections";

export class ZOVInspectionFormViewGroup extends InspectionPageSending {
  m_newSite?: Site;
  m_newItems?: Item[];
  m_newWorks?: object;
  /** Once the forms have had the record for the first time. */
  m_onFormLoaded: (() => void) | null = null;
  /** Nothing of what isn't saved is wanted any more. */
  m_isSettled = false;

  override GetName(): string {
    return "ZOVInspectionForm";
  }

  override OnLoad(parameters: InspectionPageParameters): void {
    const { inspection, site, items, works, startOnSitesForm, startSite } = parameters;
    this.m_jxInstanceId = inspection.$JxInstanceId ?? null;
    this.m_isNew = Number(inspection.INSPECTION_ID) < 0;
    this.m_newSite = site;
    this.m_newItems = items;
    this.m_newWorks = works;
    this._BuildPage();
    this.BindFormEventHandlers();
    this.PresentFormBuilder(inspection, () => {
      if (startOnSitesForm && startSite) this._ShowStartSite(startSite);
      this._WaitIfPushing();
    });
  }

  BindFormEventHandlers(): void {
    const handlers: Record<string, (message: Message) => unknown> = {
      LoadComplete: () => this._OnLoadComplete(),
      "ZOV.Message.Signal.InspectionPushed": (message) => this._OnInspectionPushed(message),
      "ZOV.Message.Form.SelectSiteCoordinates": () => this._SelectSiteCoordinates(),
      "ZOV.Message.Form.DeleteSite": () => this._DeleteSite(),
      "ZOV.Message.Form.AddSite": () => this.AddSite(),
      "ZOV.Message.Form.ValidateInspection": () => this._Submit("ValidateInspection"),
      "ZOV.Message.Form.SendInspection": () => this._Submit("SendInspection"),
      "ZOV.Message.Form.AddInspectionAttachment": () => this.ShowPhotoGallery(),
      "ZOV.Message.Form.OpenAttachment": (message) => this._OpenAttachment(message.GetData()?.position),
      "ZOV.Message.Form.OpenWorksAttachment": (message) =>
        this._OpenWorksAttachment(message.GetData()?.position),
      "ZOV.Message.Form.DefectItemStatusChanged": () => this._SetAllStatuses(),
    };
    for (const [type, handler] of Object.entries(handlers)) this._ListenToMessages(type, handler);
  }

  PresentFormBuilder(inspection: Inspection, callback?: () => unknown): void {
    const data = { inspection, site: this.m_newSite, items: this.m_newItems, works: this.m_newWorks };
    this._PresentForms<InspectionForm, { standardTexts?: StandardText[] }>(
      InspectionForm,
      "LoadInspectionFormCollection",
      data,
      (form, { standardTexts }) => {
        this.m_form = form;
        form.m_store = () => this._SendFormData();
        for (const [binding, texts] of groupStandardTexts(standardTexts)) {
          form.SetBoundQuickTextStrings(binding, texts);
        }
        this.m_onFormLoaded = () => {
          this.m_onFormLoaded = null;
          this.m_inspectionHasSites = sitesOf(this._Record).length > 0;
          this.SetupActiveForm();
          callback?.();
          if (this.IsNewAndAlreadyPushed()) this.ReloadForm();
          this.SaveFormData();
        };
      },
    );
  }
  /** A form says so before it has its values, too, and again when its lists have their options. */
  private _OnLoadComplete(): void {
    if (!this.m_form?.m_isLoaded) return;
    if (this.m_onFormLoaded) this.m_onFormLoaded();
    else this.SetupActiveForm();
  }
  SetupActiveForm(): void {
    const record = this._Record;
    if (!record || !this.m_inspectionHasSites) return;
    const relationship = this.m_form?.m_shownEntry?.Relationship ?? null;
    if (relationship === null) this._SetUpInspection(record);
    else if (relationship === sitesRelationship) this._SetUpSite(record);
  }
  private _ShowStartSite(key: SiteKey): void {
    const site = findSite(this._Record, key);
    if (!site) return;
    this._SetActiveSite(site);
    this.OpenForm("Sites");
  }

  // Leaving.

  /** A new one is, though nothing may have been entered yet: people have said where it is, and what of. */
  private _IsUnsaved(): boolean {
    if (!this._Record || this.IsNewAndAlreadyPushed()) return false;
    const isStored = !this.m_isNew || this.m_jxInstanceId !== null;
    return !isStored || !this.ObjectsAreEqual(this.m_savedInspection, this._Record, true);
  }
  /** For scripts as well. */
  ObjectsAreEqual(saved: unknown, now: unknown, emptyStringsAreNull?: boolean): boolean {
    return ObjectsAreEqual(saved, now, emptyStringsAreNull);
  }

  override Exit(): void {
    if (this._AskForPhoto(() => this.Exit())) return;
    if (this._LeaveAfterOrder(() => this.Exit())) return;
    if (!this._IsUnsaved()) {
      this.UnloadAndCreateSprite();
      return;
    }
    const ifThere = (act: () => unknown) => () => !this.__destroyed && act();
    const save = ifThere(() => this._SaveAndLeave());
    const leave = ifThere(() => this.UnloadAndCreateSprite());
    this._UntilEnd(AskToSave(save, leave, savingQuestion));
  }
  private _SaveAndLeave(): void {
    this.ShowLoadingView();
    // One may be under way.
    this.m_saving.Then(() => {
      if (this.__destroyed) return;
      if (!this._IsUnsaved()) {
        this.UnloadAndCreateSprite();
        return;
      }
      this.SaveChanges(({ error }) => {
        if (this.__destroyed) return;
        if (!error) {
          this.UnloadAndCreateSprite();
          return;
        }
        this.HideLoadingView();
        ShowError(error);
      });
    });
  }

  /** A new inspection with one new site is selected on the map then. */
  UnloadAndCreateSprite(): void {
    const inspectionId = this._Record?.INSPECTION_ID;
    const [site, ...others] = this.m_addedSites;
    this.m_isSettled = true;
    // Without a form, what the host keeps is that of another one, or of a new inspection that nobody has seen yet.
    if (this._Record) tell("DropFormData");
    this.Unload();
    if (!this.m_isNew || !site || others.length > 0) return;
    const select = () => tell("SelectSiteIcon", { site, handleTouch: true });
    ask("CreateInspectionSprite", { inspectionId }).Then(select, select);
  }
  override OnUnload(): void {
    // People have gone to another screen by the menu, or were signed out: what they have entered is kept.
    if (!this.m_isSettled && this._IsUnsaved()) {
      // Should it not be saved, the host has at least what was entered.
      this.UpdateFormData();
      const answer = ask("SaveInspectionFormCollection", { inspection: this._Record });
      inTime(answer, patience.work).Then(null, (error) => ShowError(error));
    }
    super.OnUnload();
  }
}
