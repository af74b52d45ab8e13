/** The six forms of inspections and works. */
import {
  box,
  buttons,
  type Condition,
  disable,
  enable,
  type FormSource,
  field,
  heading,
  hide,
  is,
  list,
  noneOf,
  oneOf,
  paint,
  type Rule,
  row,
  table,
  tell,
  text,
  write,
} from "./words.ts";

/**
 * A string like this one reaches the list's ListItems unchanged as a query, whereas an array of
 * options is turned into JSON first.
 */
const inspectionTypes = "ZOVSchema:InspectionType{INSP_TYPE_NAME:asc}.INSP_TYPE!INSP_TYPE_NAME";
/**
 * Feeds both the "Set All Status" list and the Status column of the items table on the sites form,
 * so the two offer the same choices.
 */
const itemStates = "JxSchema:ItemStatusType{ITEM_STATUS_NAME:asc}.ITEM_STATUS_TYPE!ITEM_STATUS_NAME";
/**
 * The rules on the SLG flag compare with exactly these letters, and one of them writes "N" back,
 * so a change here has to be made in those rules too.
 */
const yesOrNo = ["Y", "N"];
const date = "Choose a date";
const time = "hh:mm";
/**
 * Goes into a script expression, which writes colours as 0x and eight digits; the style groups in
 * words.ts use the # notation instead.
 */
const red = "0xFF0000FF";

const fee = "INSPECTION_FEE";
const outcome = "INSP_OUTCOME_TYPE";
const callLogged = "INSP_CALL_LOGGED_DATIM";

/**
 * On load the Sample Site field goes, caption included, unless the record's INSPECTION_TYPE is 1;
 * that property has no control here and is read from the record. Rules with an empty condition
 * list, such as the one that tells "InspectorChanged", depend on nothing but the event. `height`
 * is set by hand and not derived from the rows: these end at about 560 of 1088, so check the sum
 * when adding some.
 */
const summary: FormSource = {
  id: "1841",
  name: "Summary",
  class: "Inspection",
  height: 1088,
  onLoad: [[[is("INSPECTION_TYPE", "<>", 1)], hide(field("SAMPLE_SITE"))]],
  rows: [
    heading("Inspection Outcome"),
    row(
      list("Inspector:", "INSPECTOR_ID", "JxSchema:Inspector{INSPECTOR_NAME:asc}.USER_ID!INSPECTOR_NAME", {
        events: { Change: [[[], tell("InspectorChanged")]] },
      }),
      text("Inspect No:", "INSP_RESULT_NUM", { isReadOnly: true }),
    ),
    row(
      text("Scheduled Date:", "INSP_DATE_MODIFIED", { isReadOnly: true }),
      text("Inspection Date:", "INSP_DATE", {
        sample: date,
        events: { Change: [[[], tell("InspectionDateChanged")]] },
      }),
    ),
    row(
      text("Time:", "INSP_TIME", { sample: time }),
      text("Inspection Fee:", fee, {
        events: {
          Change: [
            [[is(fee, "<", 0)], paint(box(fee), red)],
            [[is(fee, ">", 200)], paint(box(fee), red)],
            [[is(fee, ">=", 0), is(fee, "<=", 200)], enable(box(fee))],
          ],
        },
      }),
    ),
    row(
      list("Outcome:", outcome, "JxSchema:OutcomeType{INSP_OUTCOME_NAME:asc}.INSP_OUTCOME_TYPE!INSP_OUTCOME_NAME", {
        name: "OutcomeType",
        events: {
          Change: [
            [noneOf(outcome, 2, 3), disable(box(callLogged))],
            [[is(outcome, "=", 2)], enable(box(callLogged))],
            [[is(outcome, "=", 3)], enable(field(callLogged))],
          ],
        },
      }),
      text("Call Logged:", callLogged),
    ),
    row(
      list("Site Informed:", "INSP_SITE_INFORMED", yesOrNo),
      list("Sample Site:", "SAMPLE_SITE", "JxSchema:InspectionSite{INSP_SITE_NO:asc}.INSP_SITE_NO!INSP_SITE_NO", {
        name: "SampleSite",
      }),
    ),
    row(text("Private Comments:", "INSP_PRIVATE_COMMENTS", { name: "TextArea2", lines: 4, isWide: true })),
    row(text("Notice Comments:", "NOTICE_COMMENTS", { lines: 4, isWide: true })),
    heading("Next Inspection"),
    row(
      list("Type:", "NEXT_INSPECTION_TYPE", inspectionTypes, { name: "NextInspection" }),
      text("Date:", "NEXT_INSPECTION_DATE", { sample: date }),
    ),
    row(text("Time:", "NEXT_INSPECTION_TIME", { sample: time })),
  ],
};

/**
 * Shared by the works and validation forms. Besides locking a box, the flag makes `row` report it
 * in `readOnlyBoxes`, for which `define` appends a load rule that sets dark ink. Spread it where a
 * field needs further options.
 */
const shown = { isReadOnly: true };
/**
 * Must be the same text in `related` and in the table, because the alias is what the table binds
 * to. Columns extend it, as in "WorksDesigs_Desig.TP63_LOCATION".
 */
const desigs = "WorksDesigs_Desig";
/**
 * Both collections use this one object, so an edit shows in the inspection's forms and in the
 * works' own. Column widths are percentages and add up to 100: 22 + 24 + 17 + 17 + 20.
 */
const worksForm: FormSource = {
  id: "1842",
  name: "Works",
  class: "Works",
  related: [{ alias: desigs, class: "Desig", relationship: "WorksDesigs" }],
  height: 1088,
  rows: [
    heading("Works Information"),
    row(
      text("Promoter:", "PROMOTER_ORG_NAME", shown),
      text("Works Reference:", "WORKS_REF", shown),
    ),
    row(text("Permit Status:", "PERMIT_STATUS", shown), text("Phase Status:", "PHASE_STATUS_DESCR", shown)),
    row(text("Phase:", "PHASE_NO", shown), text("Category:", "WORKS_CATEGORY_DESCR", shown)),
    row(text("Start:", "START_DATE", shown), text("End:", "END_DATE", shown)),
    row(text("Works Description:", "WORKS_DESCR", { ...shown, lines: 3, isWide: true })),
    row(text("Street:", "STR_DESCR", { ...shown, lines: 2 }), text("Town:", "STR_TOWN", { ...shown, lines: 2 })),
    row(text("Works Location:", "WORKS_LOCATION_DESCR", { ...shown, isWide: true })),
    row(text("Carriageway Restriction:", "CWAY_RESTRICT_TYPE_DESCR", { ...shown, isWide: true })),
    heading("Street Information"),
    table(
      desigs,
      [
        { caption: "ASD", property: "TP63_DESIG_CODE_DESC", width: 22 },
        { caption: "Location", property: "TP63_LOCATION", width: 24 },
        { caption: "Start", property: "TP63_DESIGNATION_START_DATE", width: 17 },
        { caption: "End", property: "TP63_DESIGNATION_END_DATE", width: 17 },
        { caption: "Periodicity", property: "TP63_PERIODICITY_DESC", width: 20 },
      ],
      { height: 240, isReadOnly: true },
    ),
  ],
};

const conditions = "WorksPermitConditions_PermitCondition";
/**
 * Its base class is Works, as for the works form, so an inspection reaches it through the same
 * relationship. The two-line column makes the table's rows 52 high instead of 40, for both
 * columns.
 */
const permitConditions: FormSource = {
  id: "1843",
  name: "Permit Conditions",
  class: "Works",
  related: [{ alias: conditions, class: "PermitCondition", relationship: "WorksPermitConditions" }],
  height: 1024,
  rows: [
    heading("Permit Conditions"),
    table(
      conditions,
      [
        { caption: "Applicable Conditions", property: "PERMIT_CONDITION_DESC", width: 30 },
        { caption: "Condition Text", property: "PERMIT_CONDITION_TEXT", width: 70, lines: 2 },
      ],
      { height: 480, isReadOnly: true },
    ),
  ],
};

/**
 * Codes 1, 2 and 5 open the flag and the notice. With another code chosen, both are disabled and
 * the flag is set to "N".
 */
const code = "SITE_ADM_CODE";
const flag = "SITE_SLG_DEFAULT_FLAG";
const notice = "SITE_SLG_DEFAULT_TEXT";
const items = "InspectionSiteItems_Item";
const inspection = "InspectionSiteInspections_Inspection";
/**
 * The form's record is a site, so the outcome is read through the alias of the related inspection:
 * "InspectionSiteInspections_Inspection.INSP_OUTCOME_TYPE".
 */
const ofInspection = `${inspection}.${outcome}`;
/** How long the promoter has, by the outcome. Only where `conditions` hold, too. */
const deadline = (result: number, text: string, ...conditions: Condition[]): Rule => [
  [is(flag, "=", "Y"), is(ofInspection, "=", result), ...conditions],
  write(box(notice), text),
];
/**
 * On load the defect code is disabled only if the outcome is neither 2 nor 3 and no code is
 * stored, so an existing code stays editable. The deadline rules come in pairs because conditions
 * within a rule are joined by "and": one covers an empty notice, the other the text of the
 * opposite outcome. With flag "Y" and outcome 2, "4 Hours" becomes "2 Hours", while "by noon"
 * stays. Changing the flag to "Y" has no such condition and replaces any text. Lists without a
 * property need a `name`, since their element id is built from it.
 */
const sites: FormSource = {
  id: "1844",
  name: "Sites",
  class: "InspectionSite",
  related: [
    { alias: inspection, class: "Inspection", relationship: "InspectionSiteInspections" },
    { alias: items, class: "Item", relationship: "InspectionSiteItems" },
  ],
  height: 1088,
  onLoad: [
    [[...noneOf(ofInspection, 2, 3), is(code, "Is Empty")], disable(box(code))],
    [noneOf(code, 1, 2, 5), disable(box(flag)), disable(box(notice))],
    // The inspector may have written something else.
    deadline(2, "2 Hours", is(notice, "Is Empty")),
    deadline(2, "2 Hours", is(notice, "=", "4 Hours")),
    deadline(3, "4 Hours", is(notice, "Is Empty")),
    deadline(3, "4 Hours", is(notice, "=", "2 Hours")),
  ],
  rows: [
    row(list("Site", undefined, [], { name: "SiteDropdown" }), list("Sampled:", "SAMPLE_SITE", yesOrNo)),
    buttons(
      ["Delete Site", "DeleteSite", "DeleteSiteButton"],
      ["Add Site", "AddSite", "AddSiteButton"],
      ["Get Coord From Map", "SelectSiteCoordinates", "GetCoordButton"],
    ),
    row(text("Easting (X):", "X_COORD"), text("Northing (Y):", "Y_COORD")),
    row(
      list("Defect Code:", code, "JxSchema:DefectMessageType{SITE_ADM_CODE:asc}.SITE_ADM_CODE!SITE_ADM_NAME", {
        name: "DefectCode",
        events: {
          Change: [
            [oneOf(code, 1, 2, 5), enable(box(flag)), enable(box(notice))],
            [noneOf(code, 1, 2, 5), disable(box(flag)), disable(box(notice)), write(box(flag), "N")],
          ],
        },
      }),
      list("SLG Flag:", flag, yesOrNo, {
        events: {
          Change: [
            [[is(flag, "=", "N")], write(box(notice), "")],
            deadline(2, "2 Hours"),
            deadline(3, "4 Hours"),
          ],
        },
      }),
    ),
    row(text("SLG Improvement Notice:", notice, { lines: 2, isWide: true })),
    row(text("Site Comments:", "SITE_COMMENT_TEXT", { lines: 3, isWide: true })),
    heading("Inspected Items"),
    row(
      list("Set All Status:", undefined, itemStates, {
        name: "DefectItemStatus",
        events: { Change: [[[], tell("DefectItemStatusChanged")]] },
      }),
    ),
    table(
      items,
      [
        { caption: "Item", property: "INSP_ITEM_TYPE", width: 28, isReadOnly: true },
        { caption: "Status", property: "INSP_ITEM_STATUS", width: 26, items: itemStates },
        { caption: "Defect Text", property: "INSP_ITEM_DEFECT_REASON", width: 46, lines: 2 },
      ],
      { height: 320 },
    ),
  ],
};

/**
 * Each alias is written out twice, in `related` and in its table, and the two must agree. A column
 * with a `message` becomes an "Open" button that sends it; having no property, it gets no data
 * binding. The descriptions are text boxes because neither table is read-only.
 */
const attachments: FormSource = {
  id: "1845",
  name: "Attachments",
  class: "Inspection",
  related: [
    {
      alias: "InspectionInspectionAttachments_InspectionAttachment",
      class: "InspectionAttachment",
      relationship: "InspectionInspectionAttachments",
    },
    {
      alias: "InspectionWorksAttachments_WorksAttachment",
      class: "WorksAttachment",
      relationship: "InspectionWorksAttachments",
    },
  ],
  height: 1024,
  rows: [
    heading("Inspection Attachments"),
    buttons(["Add File", "AddInspectionAttachment"]),
    table(
      "InspectionInspectionAttachments_InspectionAttachment",
      [
        { caption: "Description", property: "ATTACHMENT_DESC", width: 72, lines: 2 },
        { caption: "", width: 28, message: "OpenAttachment" },
      ],
      { height: 260 },
    ),
    heading("Works Attachments"),
    table(
      "InspectionWorksAttachments_WorksAttachment",
      [
        { caption: "Description", property: "ATTACHMENT_DESCRIPTION", width: 72, lines: 2 },
        { caption: "Action", width: 28, message: "OpenWorksAttachment" },
      ],
      { height: 260 },
    ),
  ],
};

const errors = "ValidationReportValidationErrors_ValidationError";
/**
 * The buttons' element ids come from their messages, here "1846_ValidateInspection" and
 * "1846_SendInspection", so a message may occur only once among a form's buttons. They are 200
 * wide and start 216 apart, at 12 and 228; a fourth in one row would start at 660 and run past the
 * form's width of 720.
 */
const validation: FormSource = {
  id: "1846",
  name: "Validation Reports",
  class: "ValidationReport",
  related: [{ alias: errors, class: "ValidationError", relationship: "ValidationReportValidationErrors" }],
  height: 1024,
  rows: [
    heading("Inspection Validation"),
    row(text("Validation State:", "STATE", shown), text("Last sent at:", "LAST_SENT_DATE", shown)),
    buttons(["Save and Validate", "ValidateInspection"], ["Send to Server", "SendInspection"]),
    heading("Validation Reports"),
    table(
      errors,
      [
        { caption: "No", property: "ERROR_ID", width: 12 },
        { caption: "Type", property: "ERROR_TYPE", width: 20 },
        { caption: "Description", property: "ERROR_TEXT", width: 68, lines: 2 },
      ],
      { height: 420, isReadOnly: true },
    ),
  ],
};

export interface CollectionSource {
  id: string;
  name: string;
  /**
   * `relationship` is null where the form's class is the collection's own, and otherwise names the
   * link that leads to the other record. `linkId` identifies the membership, not the form.
   */
  forms: { name: string; relationship: string | null; linkId: number; form: FormSource }[];
}

/**
 * The arguments are positional, so giving a form another name in a collection means passing the
 * relationship too, as in `entry(1441, worksForm, null, "Summary")`. Without a name the form's own
 * is used.
 */
const entry = (linkId: number, form: FormSource, relationship: string | null = null, name = form.name) => ({
  name,
  relationship,
  linkId,
  form,
});
/**
 * The position in `forms` is written out as Order, so moving an entry changes the file. A form may
 * stand in several collections under its one id, as 1842 and 1843 do, but each entry has a link id
 * of its own.
 */
export const collections: CollectionSource[] = [
  {
    id: "1061",
    name: "Inspection",
    forms: [
      entry(1421, summary),
      entry(1422, worksForm, "WorksInspections"),
      entry(1423, permitConditions, "WorksInspections"),
      entry(1424, sites, "InspectionSiteInspections"),
      entry(1425, attachments),
      entry(1426, validation, "InspectionValidationReport"),
    ],
  },
  {
    id: "1081",
    name: "Works",
    forms: [entry(1441, worksForm, null, "Summary"), entry(1442, permitConditions)],
  },
];
