/** What the page of an inspection reads of its record, in the inspection server's names. Whatever else is in it stays as it is. */
import type { FormRecord } from "../../../OstrelUi/forms/data/boundData.ts";

export interface Item extends FormRecord {
  INSP_ITEM_STATUS?: unknown;
}

export interface Site extends FormRecord {
  /** None until it has been saved. */
  $JxInstanceId?: string;
  /** No other site of the inspection has it. */
  INSP_SITE_NO: number;
  InspectionSiteItems_Item?: Item[] | null;
}

/** One of the places at which the works are done. */
export interface WorksSite {
  SITE_NO?: number | null;
  STR_DESCR?: string;
  SITE_X_COORD?: number | null;
  SITE_Y_COORD?: number | null;
}

export interface Attachment extends FormRecord {
  $JxInstanceId: string;
  ATTACHMENT_FILE?: string;
  ATTACHMENT_DESC?: string;
}

export interface Inspection extends FormRecord {
  /** Both are there once it has been saved on the device. */
  $JxInstanceId?: string;
  $JxClassKey?: string;
  /** Negative when it was made on a device. */
  INSPECTION_ID?: number;
  INSPECTION_TYPE?: unknown;
  INSP_CATEGORY?: unknown;
  INSP_OUTCOME_TYPE?: unknown;
  /** The site that the form "Sites" shows: what people enter there is in this record, and not yet in the list. */
  InspectionSiteInspections?: Site | null;
  /** In the order of their numbers. */
  _InspectionSiteInspections?: Site[] | null;
  WorksInspections?: FormRecord | null;
  InspectionValidationReport?: FormRecord | null;
  InspectionInspectionAttachments_InspectionAttachment?: Attachment[] | null;
  InspectionWorksAttachments_WorksAttachment?: { ATTACHMENT_FULL_URL?: unknown }[] | null;
}

/** The state of a report when the server has taken the inspection. */
export const sent = 2;

/** What the server has found, beside the record. */
export interface ValidationData {
  validationReport?: FormRecord;
  validationErrors?: FormRecord[];
}
