/** What lists and panes are told of an inspection. */
import type { Data, Inspection, Place, Reference, Site } from "./description.ts";
import { isSameSite } from "./formRecord.ts";

/** Without its related records. */
const flat = (record: Data): Data =>
  Object.fromEntries(
    Object.entries(record).filter(([, value]) => typeof value !== "object" || value === null),
  );

export const worksOf = (inspection: Inspection, { works }: Reference): Data =>
  works.find(({ WORKS_ID }) => WORKS_ID === inspection.WORKS_ID) ??
  (inspection.WorksInspections as Data | undefined) ??
  {};

export function describeInspection(
  inspection: Inspection,
  reference: Reference,
  shown?: Partial<Site> | null,
) {
  const { INSPECTION_TYPE, INSP_CATEGORY, _InspectionSiteInspections: sites } = inspection;
  const type = reference.inspectionTypes.find(({ INSP_TYPE }) => INSP_TYPE === INSPECTION_TYPE);
  const category = reference.categories.find(
    ({ INSP_CATEGORY_TYPE }) => INSP_CATEGORY_TYPE === INSP_CATEGORY,
  );
  const site = shown ? sites.find((site) => isSameSite(site, shown)) : sites[0];
  return {
    Inspection: flat(inspection),
    InspectionType: { ...type },
    CategoryType: category ? flat({ ...category }) : {},
    Works: flat(worksOf(inspection, reference)),
    ValidationReport: flat(inspection.InspectionValidationReport),
    InspectionSite: site ? flat(site) : {},
  };
}

const toPlace = (x: unknown, y: unknown): Place | null =>
  x && y && Number.isFinite(Number(x)) && Number.isFinite(Number(y)) ? { x: Number(x), y: Number(y) } : null;

export const placeOfSite = ({ X_COORD, Y_COORD }: Partial<Site>): Place | null => toPlace(X_COORD, Y_COORD);
export const placeOfWorks = (works: Data): Place | null =>
  toPlace(works.SITE_X_COORD, works.SITE_Y_COORD) ?? toPlace(works.X_COORD, works.Y_COORD);

export const distanceBetween = (one: Place, other: Place): number =>
  Math.hypot(one.x - other.x, one.y - other.y);
