/** What lists and panes are told of an inspection. */
import type { Data, Inspection, Place, Reference, Site } from "./description.ts";
import { isSameSite } from "./formRecord.ts";
import { InspectionError } from "./InspectionServer.ts";
import type { Inspections } from "./Inspections.ts";

/** Without its related records. */
export const flat = (record: Data): Data =>
  Object.fromEntries(
    Object.entries(record).filter(([, value]) => typeof value !== "object" || value === null),
  );

/**
 * The device's list goes first; the works within the inspection count only if that list doesn't
 * have them. An empty record at the end lets callers flatten the result without asking.
 */
export const findWorks = (inspection: Inspection, { works }: Reference): Data =>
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
  // Without a site to show, the first one is taken. One that is asked for but not found gives an
  // empty record below, not the first site's.
  const site = shown ? sites.find((site) => isSameSite(site, shown)) : sites[0];
  return {
    Inspection: flat(inspection),
    InspectionType: { ...type },
    CategoryType: category ? flat({ ...category }) : {},
    Works: flat(findWorks(inspection, reference)),
    ValidationReport: flat(inspection.InspectionValidationReport),
    InspectionSite: site ? flat(site) : {},
  };
}

/**
 * Coordinates may be texts: "431200.5" becomes a number. Null, an empty text, the number 0 or
 * something unreadable in either of them means that there is no place.
 */
const toPlace = (x: unknown, y: unknown): Place | null =>
  x && y && Number.isFinite(Number(x)) && Number.isFinite(Number(y)) ? { x: Number(x), y: Number(y) } : null;

export const placeOfSite = ({ X_COORD, Y_COORD }: Partial<Site>): Place | null => toPlace(X_COORD, Y_COORD);
/**
 * The pairs are never mixed: if only one of the SITE coordinates is usable, both come from X_COORD
 * and Y_COORD.
 */
export const placeOfWorks = (works: Data): Place | null =>
  toPlace(works.SITE_X_COORD, works.SITE_Y_COORD) ?? toPlace(works.X_COORD, works.Y_COORD);

export const distanceBetween = (one: Place, other: Place): number =>
  Math.hypot(one.x - other.x, one.y - other.y);

interface ShownInfo {
  inspectionInfo?: { Inspection?: Data } | null;
  site?: Partial<Site> | null;
  works?: Data | null;
}

/** The same again, as it is now. */
export function updateInfo(
  { inspectionInfo, site, works }: ShownInfo,
  all: Inspections,
  reference: Reference,
) {
  // An inspection's pane is recognised by having both members. They serve only to find the records
  // again; what is returned comes from the current ones.
  if (inspectionInfo && site) {
    const inspection = all.get(inspectionInfo.Inspection?.$JxInstanceId);
    return describeSite(inspection, reference, site);
  }
  // Works that the reference doesn't have, such as those made on the device, stay as they were
  // given.
  return { works: reference.works.find(({ WORKS_ID }) => WORKS_ID === works?.WORKS_ID) ?? works };
}

/** What the pane about an inspection's site shows. */
export function describeSite(inspection: Inspection, reference: Reference, shown: Partial<Site>) {
  // Matched by instance id if both have one, else by number, so a pane opened before the first
  // save still finds its site.
  const site = inspection._InspectionSiteInspections.find((site) => isSameSite(site, shown));
  if (!site) throw new InspectionError("The inspection has no such site any more.");
  return { site: flat(site), inspectionInfo: describeInspection(inspection, reference, site) };
}
