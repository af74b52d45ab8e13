/** What the sample inspection server has: sixty inspections of the works along the harbour street, due from last week to next month. */

import { createInspection, createSite } from "../../inspections/create.ts";
import { dayFromToday } from "../../inspections/days.ts";
import type { Inspection, Reference, Site } from "../../inspections/description.ts";
import { reportStates } from "../../inspections/description.ts";
import { choose, rounded, vary } from "../../model/samples/building.ts";
import { categories, inspectionTypes, inspectors, lists, promoters, standardTexts } from "./codes.ts";
import { streets, works, worksSites } from "./works.ts";

/**
 * Holds the very arrays and the map of the other modules, not copies. The map of sites is full by
 * now, as the works are created while their module loads.
 */
export const reference: Reference = {
  inspectors,
  inspectionTypes,
  categories,
  promoters,
  standardTexts,
  lists,
  streets,
  works,
  worksSites,
};

/**
 * Comparing as text works because these dates start with year, month and day, in this order. The
 * works with index 9, 19, 29 and 39 start later and drop out, which leaves 39 of 43. This is
 * worked out once, on loading.
 */
const begun = works.filter(({ START_DATE }) => String(START_DATE) < dayFromToday(0));

/** Two of the same works don't cover each other on the map. */
const apart = (place: number | null, index: number): number | null =>
  place && rounded(place + (index >= begun.length ? 1.6 : 0));

/**
 * Everything follows from the index: which works, type, category, inspector, due day and number of
 * sites.
 */
function createSample(index: number): Inspection {
  // With 39 works begun, inspection 39 comes back to the works of inspection 0. From there on
  // "apart" moves the sites by 1.6 m and INSP_RESULT_NUM becomes 2.
  const own = begun[index % begun.length];
  // Adding a half asks "vary" for another number than the due day below, so that type and day
  // don't go together.
  const { INSP_TYPE } = inspectionTypes[Math.floor(vary(index + 0.5) * inspectionTypes.length)];
  const category = choose(
    categories.filter(({ types }) => types.includes(INSP_TYPE)),
    index,
  );
  const number = 9001 + index;
  // Every third inspection goes to the first inspector, so that this one has plenty to do. The
  // others go by the remainder: index 4 to the fifth inspector, but index 8 to the first again.
  const inspector = inspectors[index % 3 === 0 ? 0 : index % inspectors.length];
  // For a number from 0 up to 1 this gives -6 to 23 days from today, so some are overdue.
  const due = Math.floor(vary(index + 7) * 30) - 6;
  // An odd index takes up to two sites, an even one a single site; works with only one site simply
  // give that one. $JxInstanceId comes after the spread so that it wins, as in "Site9001-1".
  const sites = (worksSites.get(own.WORKS_ID) ?? []).slice(0, 1 + (index % 2)).map(
    (site): Site => ({
      ...createSite(category, {
        INSPECTION_ID: number,
        INSP_SITE_NO: site.SITE_NO,
        X_COORD: apart(site.SITE_X_COORD, index),
        Y_COORD: apart(site.SITE_Y_COORD, index),
        SAMPLE_SITE: INSP_TYPE === 1 && site.SITE_NO === 1 ? "Y" : "N",
      }),
      $JxInstanceId: `Site${number}-${site.SITE_NO}`,
    }),
  );
  const inspection = createInspection({
    $JxInstanceId: `Inspection${number}`,
    $JxClassKey: "Inspection",
    INSPECTION_ID: number,
    INSPECTION_TYPE: INSP_TYPE,
    INSP_CATEGORY: category.INSP_CATEGORY_TYPE,
    INSPECTOR_ID: inspector.USER_ID,
    INSPECTOR_NAME: inspector.INSPECTOR_NAME,
    WORKS_ID: own.WORKS_ID,
    WORKS_REF: own.WORKS_REF,
    INSP_RESULT_NUM: 1 + Math.floor(index / begun.length),
    INSP_DATE: dayFromToday(due),
    INSP_DATE_MODIFIED: dayFromToday(due),
    SAMPLE_SITE: INSP_TYPE === 1 ? 1 : null,
    _InspectionSiteInspections: sites,
  });
  // Some were done by others already.
  if (index % 12 === 5) {
    // Applies to the indexes 5, 17, 29, 41 and 53. Outcome 1 is "Passed" in the list of outcomes,
    // and the report counts as sent yesterday.
    inspection.INSP_OUTCOME_TYPE = 1;
    inspection.InspectionValidationReport.STATE = reportStates.sent;
    inspection.InspectionValidationReport.LAST_SENT_DATE = dayFromToday(-1);
  }
  return inspection;
}

/**
 * A function, so each call builds new inspections, numbered 9001 to 9060. The works they refer to
 * are the same ones each time.
 */
export const inspections = (): Inspection[] => Array.from({ length: 60 }, (_, index) => createSample(index));

/** Shown where people log in. */
export const project = { url: "https://inspections.example.com", repository: "Port Ansel Streets" };
