/** What the inspection server finds wrong with an inspection. Values come as people have typed them. */
import type { Fault, Inspection } from "./description.ts";

/**
 * Zero and false are values, not empty ones.
 */
const isEmpty = (value: unknown): boolean => value === null || value === undefined || value === "";

/** Minutes since midnight; undefined when there is no such time. */
function readTime(value: unknown): number | undefined {
  // Without a match the names stay undefined. 7:05 gives 7 * 60 + 5 = 425; 24:00 and 7:5 give
  // nothing.
  const [, hours, minutes] = /^([01]?\d|2[0-3]):([0-5]\d)$/.exec(String(value)) ?? [];
  return hours === undefined ? undefined : Number(hours) * 60 + Number(minutes);
}

/** Dates come in UTC, with or without saying so. Undefined when it can't be read. */
function readDay(value: unknown): Date | undefined {
  const text = String(value);
  // JavaScript takes a date with a time but no zone as local time, so that 2024-05-01T08:00 needs
  // the Z. A date alone already counts as UTC.
  const date = new Date(/T[\d:.]+$/.test(text) ? `${text}Z` : text);
  return Number.isNaN(date.getTime()) ? undefined : date;
}

const highRisk = 2;
/**
 * Outcomes with which at least one failed item is expected.
 */
const defects = [highRisk, 3];
const passed = 1;
const itemStates = { notChecked: 0, failed: 2 };
const highestFee = 200;

/** Those of the type "Error" keep it from being taken. */
export function validate(inspection: Inspection, now = new Date()): Fault[] {
  const faults: Fault[] = [];
  // Errors and warnings go into one list, so that their numbers run on from 1 across both, in the
  // order of the checks.
  const add = (ERROR_TYPE: string) => (isFound: boolean, ERROR_TEXT: string) => {
    if (isFound) faults.push({ ERROR_ID: faults.length + 1, ERROR_TYPE, ERROR_TEXT });
  };
  const refuse = add("Error");
  const warn = add("Warning");
  const { INSP_DATE, INSP_TIME, INSPECTION_FEE, NEXT_INSPECTION_DATE, NEXT_INSPECTION_TIME } = inspection;
  const outcome = isEmpty(inspection.INSP_OUTCOME_TYPE) ? null : Number(inspection.INSP_OUTCOME_TYPE);
  const sites = inspection._InspectionSiteInspections;

  refuse(outcome === null, "The outcome is missing.");
  refuse(sites.length === 0, "The inspection has no site.");
  const day = isEmpty(INSP_DATE) ? undefined : readDay(INSP_DATE);
  const time = isEmpty(INSP_TIME) ? undefined : readTime(INSP_TIME);
  refuse(day === undefined, "The inspection date is missing, or can't be read.");
  refuse(!isEmpty(INSP_TIME) && time === undefined, `There is no such time as ${INSP_TIME}.`);
  // An empty or unreadable time counts as midnight. With 8:30, 510 minutes are added to the date.
  const moment = day && new Date(day.getTime() + (time ?? 0) * 60_000);
  refuse(moment !== undefined && moment > now, "The inspection lies in the future.");
  const fee = isEmpty(INSPECTION_FEE) ? 0 : Number(INSPECTION_FEE);
  // Put as a negation so that text that is no number is refused, too: NaN fails both comparisons.
  refuse(!(fee >= 0 && fee <= highestFee), `The fee must be between 0 and ${highestFee}.`);

  // An empty choice is stored as -1.
  const hasNext = !isEmpty(inspection.NEXT_INSPECTION_TYPE) && Number(inspection.NEXT_INSPECTION_TYPE) > 0;
  const nextDay = isEmpty(NEXT_INSPECTION_DATE) ? undefined : readDay(NEXT_INSPECTION_DATE);
  refuse(hasNext && nextDay === undefined, "The date of the next inspection is missing.");
  // Only the dates are compared, not the separate times; an equal date passes.
  refuse(!!day && !!nextDay && nextDay < day, "The next inspection lies before this one.");
  refuse(
    !isEmpty(NEXT_INSPECTION_TIME) && readTime(NEXT_INSPECTION_TIME) === undefined,
    `There is no such time for the next inspection as ${NEXT_INSPECTION_TIME}.`,
  );

  // Counted over all sites, for the checks of the outcome after the loop.
  let failed = 0;
  for (const { INSP_SITE_NO, X_COORD, Y_COORD, InspectionSiteItems_Item: items } of sites) {
    // An empty coordinate is no fault; only text that gives no number is.
    const isMisplaced = [X_COORD, Y_COORD].some((value) => !isEmpty(value) && Number.isNaN(Number(value)));
    refuse(isMisplaced, `Site ${INSP_SITE_NO}: its place can't be read.`);
    for (const { INSP_ITEM_TYPE, INSP_ITEM_STATUS, INSP_ITEM_DEFECT_REASON } of items ?? []) {
      // A status of null or undefined counts as not checked, which brings a warning but no
      // refusal.
      const state = Number(INSP_ITEM_STATUS ?? itemStates.notChecked);
      const name = `Site ${INSP_SITE_NO}, ${INSP_ITEM_TYPE}`;
      if (state === itemStates.failed) failed += 1;
      refuse(
        state === itemStates.failed && isEmpty(INSP_ITEM_DEFECT_REASON),
        `${name}: failed, but there is no defect text.`,
      );
      warn(state === itemStates.notChecked, `${name}: nobody has checked it.`);
    }
  }
  refuse(outcome === passed && failed > 0, "The outcome is a pass, but items have failed.");
  warn(outcome !== null && defects.includes(outcome) && failed === 0, "No item has failed.");
  warn(outcome === highRisk && isEmpty(inspection.INSP_CALL_LOGGED_DATIM), "No call has been logged.");
  return faults;
}

/**
 * Warnings alone, or no faults at all, let it through.
 */
export const isRefused = (faults: readonly Fault[]): boolean =>
  faults.some(({ ERROR_TYPE }) => ERROR_TYPE === "Error");
