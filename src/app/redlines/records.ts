/** Redlines as the host describes them. Each member may be missing. */
import { Message } from "../../framework/bridge/Message.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import type { Promise } from "../../framework/bridge/Promise.ts";
import { REDLINE_SUBMISSION_DATE_PROPERTY, REDLINE_TITLE_PROPERTY } from "../../gen/keys.ts";
import { ORVENDEL_MESSAGE_EditMarkupProperty, ORVENDEL_MESSAGE_LoadViewFilters } from "../../gen/messages.ts";
import type { Attachment } from "../media/MediaPane.ts";

type Fields = Readonly<Record<string, unknown>>;

export interface RedlineRecord {
  id?: string | number;
  /** By which the host finds it. People see the title. */
  name?: string;
  title?: string;
  statusData?: { readOnlyTitle?: boolean };
  creationDate?: string;
  /** When it was shared last. */
  submissionDate?: string;
  /** A list keeps the fields' order. */
  extraData?: { visible?: Fields | readonly Fields[]; hidden?: Fields | readonly Fields[] };
  redlineImageFilePaths?: Attachment[];
}

/** Some hosts have numbers, some texts; of elements also whole records. */
const keyOf = (id: unknown): string => (typeof id === "object" ? JSON.stringify(id) : String(id));
export const isSameId = (id: unknown, other: unknown): boolean => keyOf(id) === keyOf(other);

/** The folder of a repository to which it goes by itself, if it has one. */
export function GetUploadFolder(itemData?: RedlineRecord | null): unknown {
  const hidden = itemData?.extraData?.hidden;
  const parts = Array.isArray(hidden) ? hidden : [hidden];
  return parts.map((part) => part?.AutoUploadFolder).find(Boolean);
}

/** The host judges it, and asks for another one when it has to. */
export function sendTitle(redlineModelId: unknown, title: string): Promise<unknown> {
  const { Messages } = MobileVyl;
  const data = { redlineModelId, value: title, property: REDLINE_TITLE_PROPERTY };
  const answer = Messages.Send(new Message(ORVENDEL_MESSAGE_EditMarkupProperty, data));
  Messages.Send(new Message(ORVENDEL_MESSAGE_LoadViewFilters));
  return answer;
}

/** When it was shared. */
export function UpdateSubmissionDate(itemData: RedlineRecord, date: string): void {
  const { id: redlineModelId, name } = itemData;
  const property = REDLINE_SUBMISSION_DATE_PROPERTY;
  MobileVyl.Messages.Send(
    new Message(ORVENDEL_MESSAGE_EditMarkupProperty, { redlineModelId, value: date, name, property }),
  );
}
