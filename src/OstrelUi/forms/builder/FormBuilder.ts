/**
 * Shows one form of a record in any container, or several with their list. A screen tells the host which record that is, then
 * loads this class into a container.
 *
 * A form's life, in order:
 * - the host says what it looks like: `ReturnFormDef`.
 * - its controls are made, frozen: `BuildForm`. "LoadComplete", unless they have yet to ask for their values.
 * - the values come: `ReturnFormData`. The controls show them and are unfrozen, "Load" scripts run, "LoadComplete".
 * - each change goes to the host as it is made: `SendChangeRequest`.
 * - "LoadComplete" once more, when lists or pictures of the form came later than its values.
 *
 * The class is the last link of a chain, of which each file has a topic: `FormData`, `FormGps`, `FormRules`, `FormLayout`,
 * `FormOptions`, `FormTables`, `FormImages`, `FormElements`, `FormCollections`.
 */
import { firstOf } from "../../../framework/bridge/inTime.ts";
import { attempt, LOGD, LOGE, LOGI } from "../../../framework/bridge/log.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import type { Promise } from "../../../framework/bridge/Promise.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiContext,
  MobileVylUiHorizontalScrollView,
  type MobileVylUiView,
} from "../../../framework/ui.ts";
import { Alert, Confirm } from "../../dialogs/alerts.ts";
import { readRelatedTypes } from "../data/bindings.ts";
import type { BoundValue, DataAnswer, DataRequest } from "../data/boundData.ts";
import type {
  CollectionEntry,
  DefinitionAnswer,
  ElementDefinition,
  ElementEntry,
  FormDefinition,
} from "../data/definition.ts";
import { createTable, isOn, readNumeral, unwrap } from "../data/values.ts";
import type { CollectionArgs, HeaderArgs, ListItemArgs } from "../elements/CollectionList.ts";
import { forControls } from "../elements/formElement.ts";
import { Panel } from "../elements/Panel.ts";
import type { FormParent } from "../layout/geometry.ts";
import { l10n } from "../texts.ts";
import { keepExamples } from "./examples.ts";
import { FormCollections } from "./FormCollections.ts";
import { FormCover } from "./FormCover.ts";
import { whenTold } from "./whenTold.ts";

const reflowDelay = 5;
/** Before people are told that the host doesn't answer, in milliseconds. */
const patience = 10_000;
/** How long a form that came too late may stand for a newer answer. */
const lateFormLife = 60_000;

/** How a screen wants the form, set right after loading. */
export interface ConfigureArgs {
  generalArgs?: { ignoreMissingBindings?: boolean };
  /** The list of a collection's forms, and its items. */
  collectionArgs?: CollectionArgs;
  defaultListItemArgs?: ListItemArgs;
  selectedListItemArgs?: ListItemArgs;
  headerArgs?: HeaderArgs;
}

const isForm = (definition: object): definition is DefinitionAnswer =>
  (definition as DefinitionAnswer).Form != null;

export class FormBuilder extends FormCollections {
  static l10n = l10n;

  m_configureArgs: ConfigureArgs | null = null;
  m_quickTextStrings: string[] = [];
  /** By full binding. */
  m_boundQuickTextStrings: Record<string, string[] | undefined> = createTable();
  /** The collection's entry whose form is still to come, by an answer or a signal. */
  m_awaitedEntry: CollectionEntry | null = null;
  /** What the host still owes people who have gone on without it. They may ask for it again. */
  readonly #owedForms = new WeakMap<CollectionEntry, Promise<any>>();
  /** Until the form has its values. */
  m_cover: FormCover | null = null;
  /** Closes the question whether to try again. */
  m_endRetry = () => {};
  m_lastWidth = -1;
  m_lastHeight = -1;

  override GetName(): string {
    return "Form Builder";
  }

  // Life.

  override OnLoad(): void {
    LOGD("Loaded FormBUilder");
    this.m_parent = this.GetContainerView();
    this.m_formArea = new MobileVylUiContainerView();
    this.m_formArea.FitInView(this.m_parent);
    // A form of fixed places may be wider than a phone.
    this.m_formView = new MobileVylUiHorizontalScrollView();
    this.m_formView.FitInView(this.m_formArea);
    this.m_cover = new FormCover();
    this.m_cover.FitInView(this.m_formArea);
    const context = MobileVylUiContext.GetContext();
    this._ListenTo(context, "EKS", (width: number, height: number) => this.OnKeyboardShow(width, height));
    this._ListenTo(context, "EKH", () => this.OnKeyboardHide());
    this._ListenTo(this.m_formView, "ELC", (...frame: [number, number, number, number]) =>
      this._OnResize(...frame),
    );
    this._TakeLatest("device", MobileVyl.AbstractUiState.GetValue("QuorvelIsPhone", false), (isPhone) => {
      this.isPhone = Boolean(isPhone);
    });
    this._ListenToMessages("FormDefResponse", (message) =>
      this.ReturnFormDef(message.GetData(), this.m_awaitedEntry ?? this.m_shownEntry),
    );
    this._ListenToMessages("ReturnSelectOptions", (message) => this.ReturnSelectOptions(message));
    this._ListenToMessages("BlurInputs", () => this.BlurInputs());
    this._ListenToMessages("DisplayImage", (message) => this.DisplayImage(message.GetData()));
    this._ListenToMessages("ImagesSelected", (message) => this.ImagesSelected(message));
    this._ListenToMessages("ReturnUploadedAttachments", (message) => this.UploadedAttachments(message));
    this._ListenToMessages("ReturnDownloadedAttachment", (message) => this.OpenAttachment(message));
    this._UntilEnd(() => this._StopAskingForImages());
    this._RequestDefinition();
  }
  private _RequestDefinition(): void {
    const answer = MobileVyl.Project.RequestApplicationQuery("RequestFormDef", {});
    this._RequestForm(this._OrEarlier("definition", answer), null, () =>
      this._OfferRetry(() => this._RequestDefinition()),
    );
  }
  _OfferRetry(retry: () => void): void {
    const onPicked = (isOk: boolean) => isOk && !this.__destroyed && retry();
    const close = Confirm(l10n.OSTREL_UnknownError, onPicked, l10n.LABEL_Error, l10n.BUTTON_Retry);
    this.m_endRetry = this._UntilEnd(close);
  }
  /** Shows the form of the answer, unless another is asked for meanwhile. Until then people go on with the one on screen. */
  _RequestForm(reply: Promise<any>, entry: CollectionEntry | null, onFailure: () => unknown): void {
    // To whoever asks for no entry, an empty one says that there is nothing to show.
    const answer = entry ? this.#OrOwed(entry, whenTold(reply, "Form", "Forms")) : reply;
    this.m_awaitedEntry = entry;
    const endWait = () => {
      if (this.m_awaitedEntry === entry) this.m_awaitedEntry = null;
    };
    answer.Then(endWait, endWait);
    const elements = this.m_elementDic;
    this._TakeLatest(
      "definition",
      answer,
      (definition) => this.ReturnFormDef(definition, entry),
      () => {
        // The host has sent the form by a signal, and people are at it.
        if (this.m_elementDic !== elements) return this._ForgetQuestion("definition");
        if (entry) {
          this.#owedForms.set(entry, answer);
          const forget = () => this.#owedForms.get(entry) === answer && this.#owedForms.delete(entry);
          answer.Then(() => this._CallLater(forget, lateFormLife), forget);
        }
        onFailure();
        this.SendLoadComplete();
      },
      { patience },
    );
  }
  #OrOwed(entry: CollectionEntry, again: Promise<any>): Promise<any> {
    const owed = this.#owedForms.get(entry);
    this.#owedForms.delete(entry);
    return owed ? firstOf(owed, again) : again;
  }
  /** The container may be the screen's own: only what came with the builder goes. */
  override _OnDestroy(): void {
    this.m_formList?._RemoveFromParent();
    this.m_formArea?._RemoveFromParent();
    super._OnDestroy();
    keepExamples(Object.values(this.m_elementDic));
  }

  _OnResize(_left: number, _top: number, width: number, height: number): void {
    if (width === this.m_lastWidth && height === this.m_lastHeight) return;
    this.m_lastWidth = width;
    this.m_lastHeight = height;
    this.OnScreenResize();
  }
  OnScreenResize(): void {
    this._CallLater(() => this.ResetFlow(), reflowDelay);
  }

  // A definition becomes a form.

  /** The entry is that of the collection to which the form belongs. */
  ReturnFormDef(answer: DefinitionAnswer, entry: CollectionEntry | null = this.m_shownEntry): void {
    this.m_endRetry();
    if (answer?.Form == null) {
      this.BuildCollection(answer);
      return;
    }
    const start = Date.now();
    this.#StartForm(answer, entry);
    attempt("building a form", () => this.BuildForm(answer, this.m_formView as FormParent));
    const requests = this.m_usesFormLevelBindings ? [] : this.m_requests;
    this.m_requests = [];
    if (requests.length > 0) this._RequestData(requests);
    else if (this.m_usesFormLevelBindings) this.SendLoadComplete();
    else {
      // It has no record to wait for.
      this._StartEditing();
      this.#EndLoading();
    }
    LOGI(`\n\tForm built in ${(Date.now() - start) / 1000} seconds\n`);
  }
  #StartForm(answer: DefinitionAnswer, entry: CollectionEntry | null): void {
    this._ForgetQuestion("data");
    this.m_cover?.End();
    this.m_awaitedEntry = null;
    this._ShowEntry(entry);
    this.m_auid = answer.Auid ?? null;
    this.m_openRequests = 0;
    this.m_loadComplete = false;
    this.m_fullData = createTable();
    this.m_changeListeners = createTable();
    this.m_bindingDataTypeDic = createTable();
    this.m_elementDic = createTable();
    this.m_nameDic = createTable();
    // A table has made rows since the form before was built.
    this.m_requests = [];
    this.m_previousTextInput = null;
    this.m_lastInput = null;
    this.m_flowRowNumber = 0;
    this.m_flowRowDic = {};
    this.m_subSectionEnds = [];
    this.m_selectedLocationFileObject = {};
    const area = this.m_formView as FormParent;
    area.RemoveAllViews();
    area.absoluteWidth = Math.max(area.GetWidth(), 0) || this._ContainerWidth;
    this._ReadGpsSettings(answer.Form as FormDefinition);
  }

  /** Makes the controls of a whole form, or of what stands in one of them. */
  BuildForm(definition: DefinitionAnswer | readonly ElementEntry[], parent: FormParent): void {
    if (isForm(definition)) {
      const form = definition.Form as FormDefinition;
      this.m_isReadOnly = isOn(definition.IsReadOnly ?? this.m_isCollectionReadOnly);
      this.BuildStyleGroups(form);
      this.GetBoundData(form);
      const controls = form.Controls ?? [];
      this.#BuildElements(Array.isArray(controls) ? controls : [controls], parent);
      return;
    }
    this.#BuildElements(definition as readonly ElementEntry[], parent);
  }
  #BuildElements(entries: readonly ElementEntry[], parent: FormParent): void {
    let rightMost = 0;
    const build = ([key, definition]: [string, ElementDefinition]) => {
      const kind = definition.Type ?? key;
      const element = this.BuildElement(kind, definition, parent);
      if (!element) return;
      parent.AddView(element);
      this.AddQuickTextButtonIfNeeded(element, kind, parent);
      const right = (readNumeral(definition.LeftPosition) ?? 0) + (readNumeral(definition.Width) ?? 0);
      if (!element.IsPercent) rightMost = Math.max(rightMost, right);
    };
    for (const entry of entries) attempt("building a form's control", () => build(Object.entries(entry)[0]));
    if (parent instanceof Panel && !parent.IsFlow) parent._SetContentWidth(rightMost);
  }
  BuildStyleGroups(form: FormDefinition): void {
    for (const group of unwrap(form.StyleGroups, "StyleGroup")) {
      if (group.Name) this.m_styleGroups[group.Name] = group;
    }
  }

  // The record.

  /** Reads the form's own bindings and asks for their values. */
  GetBoundData(form: FormDefinition): void {
    this.m_relatedData = createTable();
    this.m_bindingDic = createTable();
    this.m_usesFormLevelBindings = form.DataBindings != null;
    if (!form.DataBindings) return;
    this.m_relatedData = readRelatedTypes(form.RelatedObjects);
    const requests = unwrap(form.DataBindings, "DataBinding").map((binding): DataRequest => {
      this.m_bindingDic[binding.ElementId] = binding.Binding;
      const request = {
        Binding: this.ConvertToFullBinding(binding.Binding),
        ElementId: binding.ElementId,
      };
      return binding.IsRequired ? { ...request, IsRequired: binding.IsRequired } : request;
    });
    for (const binding of this._GetGpsBindings()) {
      requests.push({ Binding: this.ConvertToFullBinding(binding), ElementId: "" });
    }
    this._RequestData(requests);
  }
  private _RequestData(requests: DataRequest[]): void {
    this.m_cover?.Wait();
    const answer = MobileVyl.Project.RequestApplicationQuery("InitFormData", {
      requests,
      ...this._GetEntryIds(),
    });
    this._TakeLatest(
      "data",
      this._OrEarlier("data", answer),
      (answer) => this.ReturnFormData(answer),
      () => {
        this.m_cover?.GiveUp();
        this.#EndLoading();
        this._OfferRetry(() => this._RequestData(requests));
      },
      { patience },
    );
  }

  ReturnFormData({ BoundData, FullData }: DataAnswer): void {
    this.m_endRetry();
    const values = (BoundData ?? []).filter(Boolean);
    this.m_fullData = FullData ?? createTable();
    this.UnloadIfMissingAnyBindings(values);
    for (const value of values) attempt("showing a form's value", () => this.#ShowBoundValue(value));
    this._RealignSubSectionEnds();
    this._RequestDependentOptions();
    attempt("showing a survey", () => this._ShowSurvey());
    this._StartEditing();
    this.m_cover?.End();
    this.#EndLoading();
    if (this.m_usesGPS) this.RequestGPS();
  }
  #ShowBoundValue({ Binding, ElementId, Value, DataType, IsReadOnly }: BoundValue): void {
    this.m_bindingDataTypeDic[Binding] = DataType;
    // Queries for options look there, as for changes.
    if (!this.m_usesFormLevelBindings) this.m_fullData[Binding] ??= Value;
    const element = this.m_elementDic[ElementId];
    if (!element) return;
    if (element instanceof Panel && typeof element.binding === "string")
      this.FireChangeListeners(element.binding);
    this.SetDataOnElement(element, Value, DataType, IsReadOnly);
  }
  /** From now on changes are reported. */
  private _StartEditing(): void {
    const area = this.m_formView as FormParent;
    forControls(area, (control) => control.UnfreezeChanges());
    const [root] = area.GetViews() as (MobileVylUiView & { OnLoad?(): void })[];
    if (this.m_isReadOnly) this._KeepingValues(() => root?.OnLoad?.());
    else root?.OnLoad?.();
  }
  #EndLoading(): void {
    const waits = this.m_openRequests > 0;
    this.SendLoadComplete();
    this.m_loadComplete = waits;
  }

  /** Owners replace it. People have read that the form can't be shown, and it has gone. */
  OnRefused(): void {}
  UnloadIfMissingAnyBindings(values: readonly BoundValue[]): void {
    if (this.m_configureArgs?.generalArgs?.ignoreMissingBindings === true) return;
    const missing = values.filter(({ DataType }) => DataType === "None").map(({ Binding }) => Binding);
    if (missing.length === 0) return;
    LOGE(
      `Cannot load form. The following bindings are missing or incorrect in FormDefinition: ${missing.join(",")}`,
    );
    const leave = () => {
      if (this.__destroyed) return;
      const presenter = this.GetPresentingViewGroup();
      this.Unload();
      presenter?.Unload();
      this.OnRefused();
    };
    Alert(l10n.TEXT_MissingFormBindingError, leave, l10n.LABEL_Error);
  }

  // Canned texts, which screens give: for all text controls, or for one binding.

  SetQuickTextStrings(texts: unknown): void {
    this.m_quickTextStrings = Array.isArray(texts) ? texts : [];
  }
  GetQuickTextStrings(): string[] {
    return this.m_quickTextStrings;
  }
  SetBoundQuickTextStrings(fullBinding: string, texts: unknown): void {
    if (Array.isArray(texts)) this.m_boundQuickTextStrings[fullBinding] = texts;
    else delete this.m_boundQuickTextStrings[fullBinding];
  }
  GetBoundQuickTextStrings(binding?: string | null, elementId?: string | null): string[] {
    // Most forms have none.
    if (Object.keys(this.m_boundQuickTextStrings).length === 0) return this.m_quickTextStrings;
    // The rows of a table share those of their column.
    const fullBindings = [elementId, null].map((id) => this.ConvertToFullBinding(binding, id));
    const bound = fullBindings.map((full) => full && this.m_boundQuickTextStrings[full]).find(Boolean);
    return bound || this.m_quickTextStrings;
  }
}
