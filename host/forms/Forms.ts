/**
 * The form that the layer gets next, and its record. Whoever opens a form says first what is served. Records are kept on the
 * device, each under the form's id: as they are changed, or only by a save.
 */
import type { Records } from "../bridge/records.ts";
import { hostText } from "../bridge/strings.ts";
import { findFault } from "./check.ts";
import type { DefinitionAnswer, FormRecord, Property, ServedForm } from "./description.ts";
import { findPlace, isRecord, memberOf, type Place, type Types, typesOf } from "./places.ts";

/** Which of a collection's forms is meant, and which record of several. */
export interface FormIds {
  formId?: string;
  instanceNumber?: number;
}
export interface ValueRequest {
  Binding: string;
  ElementId: string;
}
export interface Change extends FormIds {
  Binding: string;
  NonFullBinding?: string;
  Value?: unknown;
  /** A table gets an empty row at its end. */
  Add?: number;
  /** A table's row goes. */
  RemoveIndex?: number;
}

/** What is kept of a form. */
export interface KeptForm {
  record: FormRecord;
  /** Paths of the photos and films that were added, by the element id of their image selector. */
  media: Record<string, string[]>;
}

/** Whoever asked for something that can't be. People read the message. */
export class FormError extends Error {}

/** A change that the record hasn't taken. */
interface RefusedChange {
  form: string;
  owner: object;
  property: string;
  fault: string;
}
const nameOf = ({ formId, instanceNumber }: FormIds): string => `${formId} ${instanceNumber}`;

const keyStart = "user.form.";
const surveyAnswers = "FM_SURVEY_Instance";

const allMedia = ({ media }: KeptForm): string[] => Object.values(media).flat();

const copy = <Value>(value: Value): Value => structuredClone(value);

export class Forms {
  readonly #records: Records;
  #served: ServedForm | null = null;
  #kept: KeptForm = { record: {}, media: {} };
  /** Paths of the photos and films that the kept form needs. */
  #savedMedia: readonly string[] = [];
  #seenMedia = new Set<string>();
  /** Until the property gets a value that it takes, its row goes, or its form shows what the record has. */
  #refused: RefusedChange[] = [];
  /** Until what was kept is there. */
  #ready: Promise<unknown> = Promise.resolve();
  /** Told of the photos and films that no form needs any more. */
  onUnused: (paths: string[]) => unknown = () => {};

  constructor(records: Records) {
    this.#records = records;
  }

  /**
   * From now on the layer gets this form. What people have entered earlier is in it again. A screen that has to prepare something
   * says when it is done.
   */
  serve(form: ServedForm, preparation?: Promise<unknown>): Promise<void> {
    this.end();
    this.#served = form;
    const fresh = { record: copy(form.record), media: {} };
    this.#kept = fresh;
    const ready = this.#restore(form.id, fresh).then(() => preparation);
    this.#ready = ready;
    return ready.then(() => {});
  }
  async #restore(id: string, fresh: KeptForm): Promise<void> {
    try {
      const kept = await this.find(id);
      if (!kept || this.#kept !== fresh) return;
      this.#kept = kept;
      this.#savedMedia = allMedia(kept);
      this.#seenMedia = new Set(this.#savedMedia);
    } catch {
      console.warn("What was entered earlier can't be read");
    }
  }
  /** Nobody has chosen a form any more. What isn't saved is dropped. */
  end(): void {
    this.#dropMedia(this.#savedMedia);
    this.#served = null;
    this.#kept = { record: {}, media: {} };
    this.#savedMedia = [];
    this.#refused = [];
  }
  /** The form that is served, once its record is there. Rejects when another one takes its place meanwhile. */
  async whenReady(): Promise<ServedForm> {
    const { served } = this;
    await this.#ready;
    if (this.#served !== served) throw new FormError(hostText("noOpenForm"));
    return served;
  }
  get served(): ServedForm {
    if (!this.#served) throw new FormError(hostText("noOpenForm"));
    return this.#served;
  }
  get isServing(): boolean {
    return this.#served !== null;
  }

  /** As people see it now, with what isn't saved yet. */
  get record(): FormRecord {
    return this.#kept.record;
  }
  /** A screen has changed the record itself. What people enter from now on goes into this one. */
  replace(record: FormRecord): void {
    this.#kept = { ...this.#kept, record: copy(record) };
  }
  /** What is kept under a form's id. Undefined when nothing is. */
  find(id: string): Promise<KeptForm | undefined> {
    return this.#records.get(keyStart + id);
  }
  async forget(id: string): Promise<void> {
    await this.#records.delete(keyStart + id);
  }
  /** Rejects when the device can't keep it. */
  async save(): Promise<void> {
    await this.#records.set(keyStart + this.served.id, this.#kept);
    this.#savedMedia = allMedia(this.#kept);
    this.#dropMedia(this.#savedMedia);
  }
  /** Those of this visit that aren't among the given ones. */
  #dropMedia(needed: readonly string[]): void {
    const unused = [...this.#seenMedia].filter((path) => !needed.includes(path));
    this.#seenMedia = new Set(needed);
    if (unused.length > 0) this.onUnused(unused);
  }
  /** Why the record hasn't taken what shows, where it hasn't. */
  get faults(): string[] {
    return this.#refused.map(({ fault }) => fault);
  }
  async #keepChange(): Promise<void> {
    if (this.served.isStoredAtOnce) await this.save();
    else this.served.onChange?.();
  }

  // Definitions.

  /** One of a collection's, by its id. */
  definition(formId?: string): DefinitionAnswer {
    if (formId === undefined) return this.served.definition;
    const found = memberOf(this.served.forms, formId) as DefinitionAnswer | undefined;
    if (!found) throw new FormError(hostText("noSuchForm"));
    return found;
  }

  // Values.

  /** What the form works on: the whole record, or the one that the collection's entry names. */
  #baseOf({ formId, instanceNumber }: FormIds): { whole: FormRecord; base: FormRecord | null } {
    const entry = this.served.definition.Forms?.find(({ FormId }) => FormId === formId);
    const { record } = this.#kept;
    const relationship = entry?.Relationship;
    if (relationship == null) return { whole: record, base: record };
    const related = memberOf(record, relationship);
    const base = Array.isArray(related) ? related[instanceNumber ?? 0] : related;
    return { whole: { ...record, [relationship]: base ?? null }, base: isRecord(base) ? base : null };
  }
  #typesOf({ formId }: FormIds): Types {
    return typesOf(this.definition(formId).Form ?? {});
  }
  #propertyAt({ property, type }: Place): Property | undefined {
    const { schema } = this.served;
    // Controls that name their bindings themselves leave the type out.
    const [onlyClass] = Object.keys(schema);
    return memberOf(memberOf(schema, type ?? onlyClass), property) as Property | undefined;
  }

  /** The answer to a form that asks for its values. */
  read(requests: readonly ValueRequest[], ids: FormIds) {
    this.#refused = this.#refused.filter(({ form }) => form !== nameOf(ids));
    const { whole, base } = this.#baseOf(ids);
    const types = this.#typesOf(ids);
    const bindings = this.definition(ids.formId).Form?.DataBindings ?? [];
    const shortBindings = new Map(
      bindings.map(({ DataBinding: { ElementId, Binding } }) => [ElementId, Binding]),
    );
    const BoundData = requests.map(({ Binding, ElementId }) => {
      const place = findPlace(base ?? {}, types, Binding, shortBindings.get(ElementId));
      const property = place && this.#propertyAt(place);
      if (!place || !property) return { Binding, ElementId, Value: null, DataType: "None" };
      const value = memberOf(place.owner, place.property) ?? null;
      return {
        Binding,
        ElementId,
        Value: property.type === "Array" ? JSON.stringify(value ?? []) : value,
        DataType: property.type,
        // Without a record there is nothing to change.
        ...((property.isReadOnly || !base) && { IsReadOnly: true }),
      };
    });
    return { BoundData, FullData: copy(whole) };
  }

  /** Rejects with a `FormError` when the record can't take it, and with another one when the device can't keep it. */
  async change(change: Change): Promise<void> {
    const { base } = this.#baseOf(change);
    if (!base) throw new FormError(hostText("noSuchRecord"));
    const { Binding, NonFullBinding, Value } = change;
    if (Binding === surveyAnswers) {
      const instance = memberOf(base, surveyAnswers);
      base[surveyAnswers] = { ...(isRecord(instance) && instance), Answers: JSON.parse(String(Value)) };
      return this.#keepChange();
    }
    const place = findPlace(base, this.#typesOf(change), Binding, NonFullBinding);
    const property = place && this.#propertyAt(place);
    if (!place || !property) throw new FormError(hostText("noSuchProperty"));
    if (change.Add !== undefined || change.RemoveIndex !== undefined) this.#changeRows(place, change);
    else {
      const { owner } = place;
      const fault = findFault(Value, property);
      this.#refused = this.#refused.filter((old) => old.owner !== owner || old.property !== place.property);
      if (fault) {
        const text = `${place.property}: ${fault}`;
        this.#refused.push({ form: nameOf(change), owner, property: place.property, fault: text });
        throw new FormError(fault);
      }
      place.owner[place.property] = Value;
    }
    return this.#keepChange();
  }
  #changeRows({ owner, property }: Place, { RemoveIndex }: Change): void {
    const rows = Array.isArray(owner[property]) ? owner[property] : [];
    if (RemoveIndex === undefined) rows.push({});
    else if (RemoveIndex in rows) {
      const [row] = rows.splice(RemoveIndex, 1);
      this.#refused = this.#refused.filter(({ owner: refusing }) => refusing !== row);
    } else throw new FormError(hostText("noSuchRow"));
    owner[property] = rows;
  }

  // Photos and films.

  mediaOf(elementId: string): readonly string[] {
    return (memberOf(this.#kept.media, elementId) as string[] | undefined) ?? [];
  }
  async setMedia(elementId: string, paths: readonly string[]): Promise<void> {
    this.#kept.media[elementId] = [...paths];
    for (const path of paths) this.#seenMedia.add(path);
    await this.#keepChange();
  }
  /** Whichever selector it belongs to. */
  async removeMedium(path: string): Promise<void> {
    for (const [elementId, paths] of Object.entries(this.#kept.media)) {
      this.#kept.media[elementId] = paths.filter((other) => other !== path);
    }
    await this.#keepChange();
  }
}
