/** What the host knows of a form: how it looks, what its record may hold, and where the options of its lists come from. */
import type { DefinitionAnswer, FormDefinition } from "../../src/OstrelUi/forms/data/definition.ts";

/** By property. Related records, and lists of them, stand under their aliases. */
export type FormRecord = Record<string, unknown>;

export interface Property {
  type: "String" | "Number" | "Integer" | "Double" | "Date" | "Boolean" | "Array" | "Hidden";
  /** The record refuses an empty value. */
  isRequired?: boolean;
  /** Shown, but not to be changed. */
  isReadOnly?: boolean;
  min?: number;
  max?: number;
  /** What lists offer that ask for the property's own values. */
  options?: readonly ListRow[];
}

/** The properties of each class, by names such as "Works:Pump". */
export type Schema = Readonly<Record<string, Readonly<Record<string, Property>>>>;

/** What a query for options can find: the option, and what the query compares. */
export interface ListRow {
  /** Left out in records of which queries make options. */
  Value?: string | number;
  DisplayLabel?: string;
  UserId?: string;
  [member: string]: unknown;
}

/** A file that is in the project, and not on the device. */
export interface Upload {
  name: string;
  remoteId: string;
  /** Where it lies once it has been downloaded. */
  filePath: string;
}

export interface ServedForm {
  /** Under which its record is kept. */
  id: string;
  /** One form, or the list of a collection's forms. */
  definition: DefinitionAnswer;
  /** Those of a collection, by "FormId". */
  forms?: Readonly<Record<string, DefinitionAnswer>>;
  schema: Schema;
  /** As it is before anybody has changed it. */
  record: FormRecord;
  /** Whether each change is kept as it comes; else `save` keeps them. */
  isStoredAtOnce: boolean;
  /** Told of each change that isn't. */
  onChange?(): unknown;
  /** By the names that queries begin with. "ProjectMembers" are the people of the project. */
  lists?: Readonly<Record<string, readonly ListRow[]>>;
  /** Paths of the pictures that the form shows, by "FileId". */
  pictures?: Readonly<Record<string, string>>;
  /** By the element id of the image selector. */
  uploads?: Readonly<Record<string, readonly Upload[]>>;
}

export type { DefinitionAnswer, FormDefinition };
