/**
 * The first link of the form builder's chain: what the form on screen holds, its bindings and ids, and how changes reach the host
 * and the record.
 */
import { attempt } from "../../../framework/bridge/log.ts";
import { Message } from "../../../framework/bridge/Message.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import {
  type MobileVylUiContainerView,
  MobileVylUiContext,
  MobileVylUiViewGroup,
} from "../../../framework/ui.ts";
import { type RelatedTypes, toFullBinding, writeBoundValue } from "../data/bindings.ts";
import type { DataRequest, FormRecord } from "../data/boundData.ts";
import type { CollectionEntry, ElementDefinition } from "../data/definition.ts";
import { findRow, propertyOf } from "../data/rows.ts";
import { createTable, isBinding, isOn, memberOf } from "../data/values.ts";
import type { FormElement, FormInput } from "../elements/formElement.ts";
import type { FormBuilder } from "./FormBuilder.ts";

/** The view that a builder is loaded into may want to hear of each change that the host took. */
type FormContainer = MobileVylUiContainerView & { OnFormChanged?(): unknown };

/** An older one's answer says nothing of what shows now. */
interface Change {
  isLatest: boolean;
  isRefused: boolean;
}

export class FormData extends MobileVylUiViewGroup {
  m_auid: string | null = null;
  m_parent: FormContainer | null = null;
  /** The whole container, or what a collection's list leaves of it. */
  m_formArea: MobileVylUiContainerView | null = null;
  /** Fills that area. Its first child is the form's root panel. */
  m_formView: MobileVylUiContainerView | null = null;
  /** The collection's entry whose form is on screen, while another may be on its way. */
  m_shownEntry: CollectionEntry | null = null;
  m_isReadOnly = false;
  /** Whether the form names its bindings itself; else its controls do. */
  m_usesFormLevelBindings = true;

  /** The record, with the related ones. Screens read it, change it and replace it. */
  m_fullData: FormRecord = createTable();
  /** By full binding. */
  m_bindingDataTypeDic: Record<string, string | undefined> = createTable();
  /** By alias. */
  m_relatedData: RelatedTypes = createTable();
  /** Short bindings by element id. */
  m_bindingDic: Record<string, string> = createTable();
  /** Controls by element id. */
  m_elementDic: Record<string, FormElement | undefined> = createTable();
  /** Element ids by the names that the definition gives controls for its screens. */
  m_nameDic: Record<string, string> = createTable();
  m_elementId = 0;
  m_requests: DataRequest[] = [];
  /** The latest of each property: by the control, or by the record of a table's row, whose view shows other records meanwhile. */
  readonly #changes = new WeakMap<object, Record<string, Change>>();
  /** Element ids by the short binding, or the property, whose changes they follow. */
  m_changeListeners: Record<string, string[]> = createTable();

  /** Lists and pictures that the host still owes. */
  m_openRequests = 0;
  /** Whether "LoadComplete" is to come once more when none of them is left. */
  m_loadComplete = false;

  /** This object as the class at the end of the chain. */
  protected get _Self(): FormBuilder {
    return this as unknown as FormBuilder;
  }

  // Whether the form is ready.

  /** For each list or picture that is asked for. When it has come, or never will, `DecrementRequests`. */
  IncrementRequests(): void {
    this.m_openRequests += 1;
  }
  DecrementRequests(): void {
    this.m_openRequests = Math.max(0, this.m_openRequests - 1);
    if (this.m_loadComplete && this.m_openRequests === 0) this.SendLoadComplete();
  }
  SendLoadComplete(): void {
    this.m_loadComplete = false;
    MobileVyl.Messages.SendToUiThread(new Message("LoadComplete", {}));
  }
  SendCollectionRequestedForm(): void {
    MobileVyl.Messages.SendToUiThread(new Message("CollectionRequestedForm", {}));
  }

  // What every control asks of its form.

  _IsReadOnly(definition: ElementDefinition): boolean {
    return isOn(definition.IsReadOnly) || this.m_isReadOnly;
  }
  BlurInputs(): void {
    MobileVylUiContext.GetContext().ForceCloseSoftKeyboard();
  }

  // Names.

  /** Registers a control. A table builds the same definition again for each row: then the id gets a number. */
  SetId(element: FormElement, definitionId?: string | null, name?: string | null): string {
    const wanted = definitionId || `FormElement${this.m_elementId}`;
    let id = wanted;
    for (let number = this.m_elementId; this.m_elementDic[id]; number++) id = wanted + number;
    this.m_elementId += 1;
    this.m_elementDic[id] = element;
    if (name) this.m_nameDic[name] = id;
    element.id = id;
    if (definitionId) element.definitionId = definitionId;
    return id;
  }
  /** The full binding; in a table's row it begins with the row's. */
  ConvertToFullBinding(binding?: string | null, elementId?: string | null): string {
    const full = toFullBinding(binding, this.m_relatedData);
    const row = elementId ? this.m_elementDic[elementId]?.containerBinding : null;
    return row ? `${toFullBinding(row, this.m_relatedData)};${full}` : full;
  }
  /** The record that the form, or the collection's entry, works on. None for a form whose controls name their bindings. */
  GetFormDataReference(entry: CollectionEntry | null = this.m_shownEntry): FormRecord | null | undefined {
    if (!this.m_usesFormLevelBindings) return null;
    if (entry?.Relationship == null) return this.m_fullData;
    // Without that record, nothing is read from the whole one or written into it.
    return (memberOf(this.m_fullData, entry.Relationship) ?? undefined) as FormRecord | undefined;
  }
  /** What changes are written into. Undefined when the collection's entry has no record. */
  get _EditedRecord(): FormRecord | undefined {
    const reference = this.GetFormDataReference();
    return reference === null ? this.m_fullData : reference;
  }
  /** What every request says of the collection's entry. */
  _GetEntryIds(): { formId?: string; instanceNumber?: number } {
    const entry = this.m_shownEntry;
    if (!entry) return {};
    const { FormId, InstanceNumber } = entry;
    return InstanceNumber == null ? { formId: FormId } : { formId: FormId, instanceNumber: InstanceNumber };
  }

  /** For a control that names its binding itself. */
  SubmitRequest(request: DataRequest): void {
    this.m_requests.push(request);
  }
  /** Only forms that name no bindings of their own send it. */
  _RequestValue({ Binding, IsRequired }: ElementDefinition, id: string, tellsRequired = false): void {
    if (!isBinding(Binding)) return;
    const request = { Binding, ElementId: id };
    this.SubmitRequest(tellsRequired && isOn(IsRequired) ? { ...request, IsRequired } : request);
  }

  // Changes.

  /**
   * Tells the host of a new value and writes it into the record, without waiting. `isUnqualified` sends the binding as it is.
   * Values that no control holds have no element id.
   */
  SendChangeRequest(binding: string, value: unknown, elementId?: string | null, isUnqualified = false): void {
    const fullBinding = isUnqualified ? binding : this.ConvertToFullBinding(binding, elementId);
    const element = elementId ? (this.m_elementDic[elementId] as FormInput | undefined) : undefined;
    const row = this.#FindRow(element);
    const property = propertyOf(binding);
    const change = this.#NoteChange(row ?? element ?? {}, property);
    const show = (valid: boolean) => {
      change.isRefused = !valid;
      if (change.isLatest && element && !element.__destroyed && this.#FindRow(element) === row)
        element.SetValid(valid);
    };
    this._SendChange(binding, fullBinding, { Value: value }).Then(
      () => {
        if (this.__destroyed) return;
        attempt("a form's OnFormChanged", () => this.m_parent?.OnFormChanged?.());
        show(true);
      },
      () => show(false),
    );
    const record = this.GetFormDataReference();
    if (row) row[property] = value;
    else if (record === null) {
      this.m_fullData[binding] = value;
      // Rules name the property alone.
      if (binding.includes(":")) this.m_fullData[property] = value;
    }
    // A cell whose row has gone has no place in the record.
    else if (!element?.containerBinding) writeBoundValue(record, binding, value);
    this.FireChangeListeners(binding);
    if (fullBinding !== binding) this.FireChangeListeners(fullBinding);
  }
  /** The record that a table's row shows now; none for a control outside. */
  #FindRow(element?: FormElement): FormRecord | undefined {
    const address = element?.containerBinding;
    return address ? findRow(this._EditedRecord, address) : undefined;
  }
  /** Until it is answered, the mark of the one before it stays. */
  #NoteChange(place: object, property: string): Change {
    const changes = this.#changes.get(place) ?? createTable();
    const before = changes[property];
    if (before) before.isLatest = false;
    const change = { isLatest: true, isRefused: before?.isRefused ?? false };
    changes[property] = change;
    this.#changes.set(place, changes);
    return change;
  }
  /** Whether the host hasn't taken what a table's row shows there. */
  _IsRefused(row: FormRecord, property: string): boolean {
    return this.#changes.get(row)?.[property]?.isRefused ?? false;
  }
  /** Fails when the host refuses: the row must go again. */
  SendAddRowRequest(binding: string, elementId: string) {
    return this._SendChange(binding, this.ConvertToFullBinding(binding, elementId), { Add: 1 });
  }
  /** Fails when the host refuses: the row must come back. */
  SendDeleteRowRequest(binding: string, index: number, elementId: string) {
    return this._SendChange(binding, this.ConvertToFullBinding(binding, elementId), { RemoveIndex: index });
  }
  private _SendChange(binding: string, fullBinding: string, change: Record<string, unknown>) {
    return MobileVyl.Project.RequestApplicationQuery("DataChanged", {
      Binding: fullBinding,
      NonFullBinding: binding,
      ...change,
      ...this._GetEntryIds(),
      RelatedData: this.m_relatedData,
    });
  }

  /** From now on the control's `OnDependentDataChange` runs when the property of that name, or short binding, changes. */
  RegisterChangeListener(elementId: string, key: string): void {
    this.m_changeListeners[key] ??= [];
    this.m_changeListeners[key].push(elementId);
  }
  FireChangeListeners(key: string): void {
    for (const elementId of [...(this.m_changeListeners[key] ?? [])]) {
      this.m_elementDic[elementId]?.OnDependentDataChange?.();
    }
  }
}
