/** Inspections that are made on the device. Their numbers are negative until the server has one of its own. */
import { createInspection, createSite } from "./create.ts";
import { dayFromToday } from "./days.ts";
import type { Category, Data, Reference } from "./description.ts";
import { InspectionError } from "./InspectionServer.ts";

/** As the layer sends it. */
export interface OtherInspection {
  /**
   * These two only look up names: if nothing matches, the works get null for them, and the
   * inspection is made all the same.
   */
  promoterOrgRef: string;
  promoterDistRef: string;
  locationDescription: string;
  inspectionType: number;
  inspectionCategory: number;
  /**
   * Has to equal a street's STR_USRN as text, else createOther refuses.
   */
  usrn: string;
  xCoord: number;
  yCoord: number;
  /** Something of the promoter's is broken; else nobody knows whose works these are. */
  isDefective: boolean;
}
export interface AdhocInspection {
  worksId: number;
  worksRef: string;
  inspectionType: number;
  inspectionCategory: number;
  xCoord: number;
  yCoord: number;
}

/**
 * Gives the inspection, its site, the site's items and the works as separate records, none nested
 * in another. An unknown category stops it before anything is made.
 */
function create(
  category: Category | undefined,
  { INSPECTION_TYPE, INSPECTOR_ID, works }: { INSPECTION_TYPE: number; INSPECTOR_ID: unknown; works: Data },
  INSP_SITE_NO: number,
  { xCoord, yCoord }: { xCoord: number; yCoord: number },
) {
  if (!category) throw new InspectionError("Please choose a category.");
  const INSPECTION_ID = -Date.now();
  // The site has the same INSPECTION_ID as the inspection, which ties the two together once they
  // are apart. Coordinates are rounded: 431234.5678 becomes 431234.57.
  const { InspectionSiteItems_Item: items, ...site } = createSite(category, {
    INSPECTION_ID,
    INSP_SITE_NO,
    X_COORD: round(xCoord),
    Y_COORD: round(yCoord),
    SAMPLE_SITE: INSPECTION_TYPE === 1 ? "Y" : "N",
  });
  // The empty list of sites is taken out again, as the site is returned beside the inspection. For
  // type 1 SAMPLE_SITE holds the site's number here, but "Y" in the site itself; for other types
  // it is null here and "N" there.
  const { _InspectionSiteInspections: _, ...inspection } = createInspection({
    INSPECTION_ID,
    INSPECTION_TYPE,
    INSP_CATEGORY: category.INSP_CATEGORY_TYPE,
    INSPECTOR_ID,
    WORKS_ID: Number(works.WORKS_ID),
    WORKS_REF: String(works.WORKS_REF),
    INSP_DATE: dayFromToday(0),
    SAMPLE_SITE: INSPECTION_TYPE === 1 ? INSP_SITE_NO : null,
    _InspectionSiteInspections: [],
  });
  return { inspection, site, items, works };
}

/** To the centimetre: nobody taps more exactly. */
const round = (coordinate: number): number => Math.round(coordinate * 100) / 100;

/**
 * Finds nothing for an unknown type; create turns that into the message for people.
 */
const categoryOf = ({ categories }: Reference, type: number) =>
  categories.find(({ INSP_CATEGORY_TYPE }) => INSP_CATEGORY_TYPE === type);

export function createOther(data: OtherInspection, reference: Reference, INSPECTOR_ID: unknown) {
  const street = reference.streets.find(({ STR_USRN }) => STR_USRN === data.usrn);
  if (!street) throw new InspectionError("Please select a street on the map first.");
  const promoter = reference.promoters.find(({ ORG_REF }) => ORG_REF === data.promoterOrgRef);
  const district = promoter?.districts.find(({ DIST_REF }) => DIST_REF === data.promoterDistRef);
  // Made up from the street and what was entered, with a negative id like the inspection's.
  // SITE_NO has to agree with the 1 that create gets below.
  const works = {
    ...street,
    WORKS_ID: -Date.now(),
    WORKS_REF: "",
    WORKS_DESCR: data.isDefective ? "Defective apparatus" : "Works of an unknown promoter",
    PROMOTER_ORG_NAME: promoter?.ORG_NAME ?? null,
    PROMOTER_DIST_NAME: district?.DIST_NAME ?? null,
    WORKS_LOCATION_DESCR: data.locationDescription,
    SITE_LOCATION_DESCR: data.locationDescription,
    SITE_NO: 1,
    X_COORD: data.xCoord,
    Y_COORD: data.yCoord,
  };
  const common = { INSPECTION_TYPE: data.inspectionType, INSPECTOR_ID, works };
  return create(categoryOf(reference, data.inspectionCategory), common, 1, data);
}

export function createAdhoc(data: AdhocInspection, reference: Reference, INSPECTOR_ID: unknown) {
  const works = reference.works.find(({ WORKS_ID }) => WORKS_ID === data.worksId);
  if (!works) throw new InspectionError("The works aren't on this device.");
  // Only the first site of the works gives its number, and 1 serves if there is none. The
  // coordinates are those that were sent, not the site's.
  const [site] = reference.worksSites.get(data.worksId) ?? [];
  const common = { INSPECTION_TYPE: data.inspectionType, INSPECTOR_ID, works };
  return create(categoryOf(reference, data.inspectionCategory), common, site?.SITE_NO ?? 1, data);
}
