/*
 * Checks the rules of the inspection form on plain records, with neither page nor host.
 * Comparison, outcomes, times and quick texts are given values and their results compared. The
 * site functions change the inspection that they get, so in those tests each step starts from what
 * the one before has left, and their order matters.
 */
import { expect, test } from "vitest";
import { ObjectsAreEqual } from "./changes.ts";
import {
  GetDefaultNextInspectionType,
  GetNextInspectionTypes,
  GetOutcomeTypes,
  IsValidTimeString,
} from "./outcomeRules.ts";
import { groupStandardTexts } from "./quickTexts.ts";
import type { Inspection, Site } from "./records.ts";
import { addSite, findFreeSites, removeActiveSite, roundCoordinate, storeActiveSite } from "./sites.ts";

// The comparison has a direction: null may become an empty text, but not the reverse. Likewise a
// member that is new may be null, while one that has gone is a change even if it was null.
test.each([
  [{ a: null }, { a: "" }, true],
  [{ a: "" }, { a: null }, false],
  [{ a: "x" }, { a: "" }, false],
  [{ a: null }, { a: 0 }, false],
  [{}, { a: null }, true],
  [{}, { a: "" }, false],
  [{ a: null }, {}, false],
  [{ a: [{ b: 1 }, { b: null }] }, { a: [{ b: 1 }, { b: "" }] }, true],
  [{ a: [1] }, { a: [1, 2] }, false],
  [{ a: [] }, { a: {} }, false],
  [{ a: 1 }, { a: "1" }, false],
])("saved %j, now %j: the same is %s", (saved, now, areEqual) => {
  expect(ObjectsAreEqual(saved, now, true)).toBe(areEqual);
});

test("outcomes follow the category, the next inspection type and category", () => {
  expect(GetOutcomeTypes(1, 14)).toEqual([0, 5, 6, 7, 8]);
  expect(GetOutcomeTypes(7, 12)).toEqual([0, 1, 2, 3, 4]);
  expect(GetNextInspectionTypes(3, 13)).toEqual([3, 6]);
  expect(GetNextInspectionTypes(5, 9)).toEqual([]);
  // The text "3" fits no row, though the number 3 does just above.
  expect(GetNextInspectionTypes("3", 13)).toEqual([]);
  const proposed = (type: number, category: number, ...outcomes: number[]) =>
    outcomes.map((outcome) => GetDefaultNextInspectionType(type, category, outcome));
  // For type 1 and category 9 the row has only 2, 3 and 4, so 0, 1 and 90 propose nothing.
  expect(proposed(1, 9, 0, 1, 2, 4, 90)).toEqual([undefined, undefined, 6, 1, undefined]);
  expect(proposed(6, 13, 2, 4)).toEqual([2, 6]);
  expect(proposed(7, 14, 3, 4, 5, 6, 8)).toEqual([undefined, 7, undefined, 7, 7]);
  expect(proposed(7, 16, 3)).toEqual([6]);
  // Here the whole row is lacking: type 1 has one for categories 9, 10 and 11 only.
  expect(proposed(1, 13, 2)).toEqual([undefined]);
});

test("times have one or two digits for the hour, and two for the minute", () => {
  const times = ["7:05", "07:05", "19:59", "23:00", "0:00", "24:00", "7:5", "12:60", "1230", " 7:05"];
  // The first five are valid. The others fail by the hour, a single minute digit, minute 60, the
  // lacking colon and the leading space.
  expect(times.filter(IsValidTimeString)).toEqual(times.slice(0, 5));
});

/**
 * The shown site is a copy, as in the page's record: a change to it doesn't reach the list by
 * itself.
 */
const createInspection = (...sites: Partial<Site>[]): Inspection => ({
  INSPECTION_ID: -4,
  INSPECTION_TYPE: "1",
  _InspectionSiteInspections: sites as Site[],
  InspectionSiteInspections: structuredClone(sites[0]) as Site,
});
const numbersOf = ({ _InspectionSiteInspections: sites }: Inspection) =>
  sites?.map((site) => site.INSP_SITE_NO);

test("sites that were never saved are told apart by their numbers", () => {
  const inspection = createInspection({ INSP_SITE_NO: 5, $JxInstanceId: "a" }, { INSP_SITE_NO: 9 });
  // The coordinate repeats the number, so that the site added below can be traced to its place.
  const works = [12, 9, null, 3, 7].map((SITE_NO) => ({ SITE_NO, SITE_X_COORD: SITE_NO }));
  const free = findFreeSites([...works, {}], inspection);
  // 9 is taken by a site without an instance id, null and the empty record have no number, and the
  // rest come sorted.
  expect(free.map(({ SITE_NO }) => SITE_NO)).toEqual([3, 7, 12]);
  // The second free place is 7; it must go between 5 and 9, not to the end.
  addSite(inspection, free[1], []);
  expect(numbersOf(inspection)).toEqual([5, 7, 9]);
  expect(inspection.InspectionSiteInspections).toMatchObject({ SAMPLE_SITE: "Y", X_COORD: 7 });
  // As the host gives it: a record beside the list.
  inspection.InspectionSiteInspections = { INSP_SITE_NO: 9, SITE_COMMENT_TEXT: "Barrier down" };
  // Without an instance id, only the number 9 leads to the right entry, the last one. The comment
  // must not land on 5 or 7.
  storeActiveSite(inspection);
  expect(inspection._InspectionSiteInspections?.map((site) => site.SITE_COMMENT_TEXT)).toEqual([
    undefined,
    undefined,
    "Barrier down",
  ]);
});

test("a deleted site gives way to the next one, the last to the one before", () => {
  const inspection = createInspection({ INSP_SITE_NO: 1 }, { INSP_SITE_NO: 2 }, { INSP_SITE_NO: 3 });
  const shown = () => inspection.InspectionSiteInspections?.INSP_SITE_NO;
  inspection.InspectionSiteInspections = { INSP_SITE_NO: 2 };
  // From 1, 2, 3 with 2 shown, 3 moves up. Next, 3 is the last, so 1 is shown.
  expect([removeActiveSite(inspection), shown()]).toEqual([true, 3]);
  expect([removeActiveSite(inspection), shown()]).toEqual([true, 1]);
  expect([removeActiveSite(inspection), shown(), numbersOf(inspection)]).toEqual([true, undefined, []]);
  // With no site left to remove, the answer is false.
  expect(removeActiveSite(inspection)).toBe(false);
});

test("coordinates are rounded to the hundredth", () => {
  // Halves go up: 98.765 gives 98.77, and 0.005 gives 0.01 rather than 0.
  expect([123.456, 98.765, 0.005].map(roundCoordinate)).toEqual([123.46, 98.77, 0.01]);
});

test("top-ranked texts come first, the latest before the others", () => {
  const text = (STANDARD_TEXT: string, TOP_RANKING?: string) => ({
    TABLE_NAME: "Inspection",
    COLUMN_NAME: "NOTICE_COMMENTS",
    STANDARD_TEXT,
    TOP_RANKING,
  });
  // A goes to the front, B to the end, then C to the front before A. Top-ranked texts thus end up
  // in reverse order of arrival.
  expect([...groupStandardTexts([text("A", "Y"), text("B"), text("C", "Y")])]).toEqual([
    ["JxSchema:Inspection.NOTICE_COMMENTS", ["C", "A", "B"]],
  ]);
});
