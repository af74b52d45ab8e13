/** What the sample inspection server knows by numbers: types, categories, outcomes. */
import type { Category, Data, Inspector, Reference } from "../../inspections/description.ts";

/**
 * The order counts: the position gives the USER_ID, and the first one gets the largest share of
 * the sample inspections. Put new names at the end.
 */
const names = [
  "Robin Field",
  "Ada Lund",
  "Bo Ohlsen",
  "Carla Meyn",
  "Dev Patel",
  "Erin Walsh",
  "Finn Aas",
  "Gwen Rhys",
];
/**
 * The second name has index 1 and so USER_ID 102; its userName is the first word in lower case.
 * Two people with the same first name would share a userName.
 */
export const inspectors: Inspector[] = names.map((name, index) => ({
  USER_ID: 101 + index,
  INSPECTOR_NAME: name,
  userName: name.split(" ")[0].toLowerCase(),
}));

/**
 * The categories refer to these numbers in their "types", and createSample treats type 1
 * specially. Each type needs at least one category that lists it, or createSample has nothing to
 * choose from; type 5 has just one, "Completion".
 */
export const inspectionTypes = [
  { INSP_TYPE: 1, INSP_TYPE_NAME: "Sample" },
  { INSP_TYPE: 2, INSP_TYPE_NAME: "Defect Followup" },
  { INSP_TYPE: 3, INSP_TYPE_NAME: "Investigatory" },
  { INSP_TYPE: 4, INSP_TYPE_NAME: "Third Party Report" },
  { INSP_TYPE: 5, INSP_TYPE_NAME: "Defect Follow Up Completion" },
  { INSP_TYPE: 6, INSP_TYPE_NAME: "Defect Site Visit" },
  { INSP_TYPE: 7, INSP_TYPE_NAME: "Routine" },
];

/**
 * Two categories hold this same array, and four hold the next one, so a change in place would show
 * in all of them.
 */
const openTrench = ["Signs", "Lamps", "Barriers", "Footway Boards", "Traffic Control"];
const reinstatement = ["Surface Level", "Edges", "Texture", "Sealing", "Ironware"];
/**
 * The parameters are named like the fields, so that the object can be written in short form.
 */
const category = (
  INSP_CATEGORY_TYPE: number,
  INSP_CATEGORY_NAME: string,
  types: readonly number[],
  items: readonly string[],
): Category => ({ INSP_CATEGORY_TYPE, INSP_CATEGORY_NAME, types, items });

/**
 * The third argument lists the inspection types that a category is for. An inspection of type 1
 * can have 9, 10 or 11, one of type 5 only 12, and one of type 7 any but 12.
 */
export const categories: Category[] = [
  category(1, "Signing and Guarding", [2, 3, 4, 6, 7], openTrench),
  category(9, "A - Works in Progress", [1, 2, 3, 4, 6, 7], openTrench),
  category(10, "B - New Reinstatement", [1, 2, 3, 4, 6, 7], reinstatement),
  category(11, "C - End of Guarantee", [1, 2, 3, 4, 6, 7], reinstatement),
  category(12, "Completion", [5], reinstatement),
  category(13, "Interim Reinstatement", [2, 3, 4, 6, 7], reinstatement),
  category(14, "Occupancy", [7], ["Permit on Site", "Owner Named", "Safe Passage"]),
  category(15, "Permit Conditions", [7], ["Working Hours", "Road Space", "Permit on Site"]),
  category(16, "Apparatus", [7], ["Cover", "Frame", "Surround"]),
  category(90, "Other", [7], ["General State"]),
];

/**
 * Works take these in turn by their index, and ORG_REF starts their reference: the first works get
 * "NW240100", the second "HP240107". Another promoter would shift nearly all of them. Two
 * districts of "HP" have the same name, so only DIST_REF tells them apart.
 */
export const promoters: Reference["promoters"] = [
  {
    ORG_REF: "NW",
    ORG_NAME: "Norvik Water",
    districts: [
      { DIST_REF: "NW1", DIST_NAME: "Supply" },
      { DIST_REF: "NW2", DIST_NAME: "Sewers" },
    ],
  },
  {
    ORG_REF: "HP",
    ORG_NAME: "Harbour Power",
    districts: [
      { DIST_REF: "HP1", DIST_NAME: "Coast" },
      { DIST_REF: "HP2", DIST_NAME: "Coast" },
      { DIST_REF: "HP3", DIST_NAME: "Inland" },
    ],
  },
  {
    ORG_REF: "CT",
    ORG_NAME: "Coastline Telecom",
    districts: [{ DIST_REF: "CT1", DIST_NAME: "Whole Network" }],
  },
  {
    ORG_REF: "PA",
    ORG_NAME: "Port Ansel Council",
    districts: [
      { DIST_REF: "PA1", DIST_NAME: "Roads" },
      { DIST_REF: "PA2", DIST_NAME: "Lighting" },
    ],
  },
];

/**
 * COLUMN_NAME is the field that the text is meant for; TOP_RANKING is a letter, "Y" or "N", not a
 * boolean.
 */
const phrase = (column: string, STANDARD_TEXT: string, isTop = false): Data => ({
  TABLE_NAME: "Inspection",
  COLUMN_NAME: column,
  TOP_RANKING: isTop ? "Y" : "N",
  STANDARD_TEXT,
});
/**
 * Each of the two columns has one text with top ranking, and it isn't always the first in the
 * list.
 */
export const standardTexts: Data[] = [
  phrase("INSP_PRIVATE_COMMENTS", "Nobody on site."),
  phrase("INSP_PRIVATE_COMMENTS", "Spoke to the foreman.", true),
  phrase("INSP_PRIVATE_COMMENTS", "Photos taken from the footway."),
  phrase("NOTICE_COMMENTS", "Make safe at once.", true),
  phrase("NOTICE_COMMENTS", "Reinstate within the guarantee period."),
  phrase("NOTICE_COMMENTS", "Barriers to be put back after working hours."),
];

/** 2 and 3 are defects. */
const outcomes = [
  "No Access",
  "Passed",
  "Failed - High Risk",
  "Failed - Low Risk",
  "Works in Progress",
  "Promoter Found",
  "Made Safe",
  "Promoter Unknown",
  "Under Investigation",
  "Conditions Not Met",
];
/**
 * The position is the SITE_ADM_CODE, from 0 for "Other" to 5 for "Signing Missing". An entry put
 * in between would renumber those after it.
 */
const defects = [
  "Other",
  "Danger to Walkers",
  "Danger to Traffic",
  "Poor Surface",
  "Sunken",
  "Signing Missing",
];

/**
 * Outcomes, defects and item states get their numbers from their positions, counted from 0:
 * outcome 1 is "Passed", item state 3 is "N/A". The inspectors' userName is left out here.
 */
export const lists: Record<string, readonly Data[]> = {
  "JxSchema:Inspector": inspectors.map(({ USER_ID, INSPECTOR_NAME }) => ({ USER_ID, INSPECTOR_NAME })),
  "JxSchema:OutcomeType": outcomes.map((INSP_OUTCOME_NAME, INSP_OUTCOME_TYPE) => ({
    INSP_OUTCOME_TYPE,
    INSP_OUTCOME_NAME,
  })),
  "ZOVSchema:InspectionType": inspectionTypes,
  "JxSchema:DefectMessageType": defects.map((SITE_ADM_NAME, SITE_ADM_CODE) => ({
    SITE_ADM_CODE,
    SITE_ADM_NAME,
  })),
  "JxSchema:ItemStatusType": ["To Do", "Passed", "Failed", "N/A"].map(
    (ITEM_STATUS_NAME, ITEM_STATUS_TYPE) => ({ ITEM_STATUS_TYPE, ITEM_STATUS_NAME }),
  ),
};
