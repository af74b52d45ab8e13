/** Records of inspections and street works, with the inspection server's own names. What isn't named here is only shown. */

export type Data = Record<string, unknown>;

export interface Street {
  /** Its number in the country's list, as a text. */
  STR_USRN: string;
  STR_DESCR: string;
  STR_TOWN: string;
}

/** Easting and northing. */
export interface Place {
  x: number;
  y: number;
}

export interface WorksSite {
  SITE_NO: number;
  STR_DESCR: string;
  SITE_X_COORD: number | null;
  SITE_Y_COORD: number | null;
}

export interface Works extends Data {
  WORKS_ID: number;
  WORKS_REF: string;
  STR_USRN: string;
  X_COORD: number | null;
  Y_COORD: number | null;
}

export interface Item extends Data {
  INSP_ITEM_TYPE: string;
  /** 0 until the inspector has looked at it. */
  INSP_ITEM_STATUS: unknown;
  INSP_ITEM_DEFECT_REASON: unknown;
}

export interface Site extends Data {
  $JxInstanceId?: string;
  INSP_SITE_NO: number;
  X_COORD: unknown;
  Y_COORD: unknown;
  InspectionSiteItems_Item: Item[];
}

export interface Attachment extends Data {
  $JxInstanceId: string;
  ATTACHMENT_FILE: string;
  ATTACHMENT_DESC: string;
  /** Where it lies on the device. */
  ATTACHMENT_PATH?: string;
}

/** Whether an inspection has been sent. */
export const reportStates = { changed: 0, received: 1, sent: 2 };

export interface Report extends Data {
  STATE: number;
  LAST_SENT_DATE: string | null;
  ValidationReportValidationErrors_ValidationError: Fault[];
}
export interface Fault {
  ERROR_ID: number;
  ERROR_TYPE: string;
  ERROR_TEXT: string;
}

export interface Inspection extends Data {
  /** None until it has been saved for the first time. */
  $JxInstanceId?: string;
  $JxClassKey?: string;
  /** Negative when it was made on a device. */
  INSPECTION_ID: number;
  INSPECTION_TYPE: number;
  INSP_CATEGORY: number;
  INSPECTOR_ID: unknown;
  WORKS_ID: number | null;
  WORKS_REF: string | null;
  _InspectionSiteInspections: Site[];
  InspectionValidationReport: Report;
  InspectionInspectionAttachments_InspectionAttachment: Attachment[];
}

export interface Inspector {
  USER_ID: number;
  INSPECTOR_NAME: string;
  /** With which he logs in. */
  userName: string;
}

export interface Category {
  INSP_CATEGORY_TYPE: number;
  INSP_CATEGORY_NAME: string;
  /** The types of inspection that have it. */
  types: readonly number[];
  /** What is looked at. */
  items: readonly string[];
}

/** What all devices get from the server, and never change. */
export interface Reference {
  inspectors: readonly Inspector[];
  inspectionTypes: readonly { INSP_TYPE: number; INSP_TYPE_NAME: string }[];
  categories: readonly Category[];
  promoters: readonly {
    ORG_REF: string;
    ORG_NAME: string;
    districts: readonly { DIST_REF: string; DIST_NAME: string }[];
  }[];
  standardTexts: readonly Data[];
  /** What forms choose from, by class. */
  lists: Readonly<Record<string, readonly Data[]>>;
  streets: readonly Street[];
  works: readonly Works[];
  /** By the works' ids. */
  worksSites: ReadonlyMap<number, readonly WorksSite[]>;
}
