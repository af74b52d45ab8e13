/** New records, as the server would make them. */
import {
  type Category,
  type Data,
  type Inspection,
  type Item,
  reportStates,
  type Site,
} from "./description.ts";

/**
 * Numbers the items from 1 in the category's order: the third type gets ITEM_NO 3. The place comes
 * first, so it can't replace the item's own fields.
 */
export const createItems = ({ items }: Category, place: Data): Item[] =>
  items.map((INSP_ITEM_TYPE, index) => ({
    ...place,
    ITEM_NO: index + 1,
    INSP_ITEM_TYPE,
    INSP_ITEM_STATUS: 0,
    INSP_ITEM_DEFECT_REASON: null,
  }));

/**
 * Values override the defaults, but not the items, which come last. Each item repeats the site's
 * two numbers: for site 2 of inspection -7, all carry -7 and 2.
 */
export function createSite(
  category: Category,
  values: {
    INSPECTION_ID: number;
    INSP_SITE_NO: number;
    X_COORD: number | null;
    Y_COORD: number | null;
  } & Data,
): Site {
  const { INSPECTION_ID, INSP_SITE_NO } = values;
  return {
    INSP_REGIME: 2,
    INSPECTION_ID_VER_NUM: 0,
    SAMPLE_SITE: "N",
    SITE_ADM_CODE: null,
    SITE_SLG_DEFAULT_FLAG: null,
    SITE_SLG_DEFAULT_TEXT: null,
    SITE_COMMENT_TEXT: null,
    ...values,
    InspectionSiteItems_Item: createItems(category, { INSPECTION_ID, INSP_SITE_NO }),
  };
}

/**
 * What createInspection has no default for, so that callers must give it.
 */
type Needed =
  | "INSPECTION_ID"
  | "INSPECTION_TYPE"
  | "INSP_CATEGORY"
  | "INSPECTOR_ID"
  | "WORKS_ID"
  | "WORKS_REF"
  | "_InspectionSiteInspections";

/**
 * Values replace defaults whole: a report given here must be complete, as it isn't merged. An
 * instance id may be missing, since save makes one.
 */
export const createInspection = (values: Pick<Inspection, Needed> & Data): Inspection => ({
  INSP_RESULT_NUM: null,
  INSP_DATE: null,
  INSP_DATE_MODIFIED: null,
  INSP_TIME: null,
  INSPECTION_FEE: null,
  INSP_OUTCOME_TYPE: null,
  INSP_CALL_LOGGED_DATIM: null,
  INSP_SITE_INFORMED: null,
  SAMPLE_SITE: null,
  INSP_PRIVATE_COMMENTS: null,
  NOTICE_COMMENTS: null,
  NEXT_INSPECTION_TYPE: null,
  NEXT_INSPECTION_DATE: null,
  NEXT_INSPECTION_TIME: null,
  InspectionInspectionAttachments_InspectionAttachment: [],
  InspectionValidationReport: {
    STATE: reportStates.received,
    LAST_SENT_DATE: null,
    ValidationReportValidationErrors_ValidationError: [],
  },
  ...values,
});
