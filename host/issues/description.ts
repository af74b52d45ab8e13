/** Clash issues and punch items, as the host keeps them. */
import type { FormDefinition, FormRecord, Schema } from "../forms/description.ts";

export const families = ["ClashIssues", "Issues"] as const;
/** As their messages and settings begin. */
export type Family = (typeof families)[number];

export interface Comment {
  $JxInstanceId: string;
  Text: string;
  Author?: string;
  /** Date and time, in UTC. */
  DateModified: string;
}
export interface Attachment {
  $JxInstanceId: string;
  /** The picture's path. */
  FileName: string;
}
/** What the layer has added. */
export type New<Added extends { $JxInstanceId: string }> = Omit<Added, "$JxInstanceId">;

/** What its form works on. */
export interface IssueRecord extends FormRecord {
  $JxClassKey: string;
  $JxInstanceId: string;
  IdNumber: string;
  Subject: string;
  Closed: boolean;
  /** The name of the model's file. */
  Model: string;
  /** Of a punch item: the element that it is about. */
  ElementId?: string;
}
export interface Issue {
  record: IssueRecord;
  /** The oldest first, like the attachments. */
  comments: Comment[];
  attachments: Attachment[];
}

export interface IssueForm {
  id: string;
  name: string;
  form: FormDefinition;
}

/** What a project has of a family. */
export interface Project {
  /** One kind of issue each. */
  forms: readonly IssueForm[];
  schema: Schema;
  /** On the device from the start. */
  issues: readonly Issue[];
  /** On the server: they come with the first synchronisation. */
  later: readonly Issue[];
}
