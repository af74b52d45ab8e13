/** The sites of an inspection: which is which, and what becomes of them. */
import { recordsOf } from "../../recordsOf.ts";
import { HasValue } from "../requests.ts";
import type { Inspection, Item, Site, WorksSite } from "./records.ts";

const sampleInspection = 1;

export type SiteKey = Pick<Site, "$JxInstanceId"> & { INSP_SITE_NO?: number };

/** Sites that were added and not yet saved have no id, but a number of their own. */
export function isSameSite(one?: SiteKey | null, other?: SiteKey | null): boolean {
  if (!one || !other) return one === other;
  if (one.$JxInstanceId && other.$JxInstanceId) return one.$JxInstanceId === other.$JxInstanceId;
  return HasValue(one.INSP_SITE_NO) && one.INSP_SITE_NO === other.INSP_SITE_NO;
}

export const sitesOf = (inspection?: Inspection | null): Site[] =>
  recordsOf(inspection?._InspectionSiteInspections);

/** The record's own, and not the copy that is shown. */
export const findSite = (inspection: Inspection | null, key?: SiteKey | null): Site | undefined =>
  key ? sitesOf(inspection).find((site) => isSameSite(site, key)) : undefined;

/** What people have entered for the shown site comes into the list as well. */
export function storeActiveSite(inspection: Inspection): void {
  const active = inspection.InspectionSiteInspections;
  if (!active) return;
  inspection._InspectionSiteInspections = sitesOf(inspection).map((site) =>
    isSameSite(site, active) ? active : site,
  );
}

/** Those of the works that the inspection doesn't have yet, in the order of their numbers. */
export function findFreeSites(works: readonly WorksSite[], inspection: Inspection): WorksSite[] {
  const taken = new Set(sitesOf(inspection).map((site) => Number(site.INSP_SITE_NO)));
  return works
    .filter(({ SITE_NO }) => HasValue(SITE_NO) && !taken.has(Number(SITE_NO)))
    .sort((first, second) => Number(first.SITE_NO) - Number(second.SITE_NO));
}

/** The new site is the one that is shown. */
export function addSite(inspection: Inspection, works: WorksSite, items: Item[]): void {
  const site: Site = {
    INSP_REGIME: 2,
    INSP_SITE_NO: works.SITE_NO as number,
    INSPECTION_ID: inspection.INSPECTION_ID,
    INSPECTION_ID_VER_NUM: 0,
    InspectionSiteItems_Item: items,
    SAMPLE_SITE: Number(inspection.INSPECTION_TYPE) === sampleInspection ? "Y" : "N",
    SITE_ADM_CODE: null,
    SITE_SLG_DEFAULT_FLAG: null,
    SITE_SLG_DEFAULT_TEXT: null,
    X_COORD: works.SITE_X_COORD,
    Y_COORD: works.SITE_Y_COORD,
  };
  inspection._InspectionSiteInspections = [...sitesOf(inspection), site].sort(
    (first, second) => first.INSP_SITE_NO - second.INSP_SITE_NO,
  );
  inspection.InspectionSiteInspections = site;
}

/** The one after it is shown then; after the last, the one before. Gives whether there was such a site. */
export function removeActiveSite(inspection: Inspection): boolean {
  const sites = sitesOf(inspection);
  const index = sites.findIndex((site) => isSameSite(site, inspection.InspectionSiteInspections));
  if (index < 0) return false;
  sites.splice(index, 1);
  inspection._InspectionSiteInspections = sites;
  inspection.InspectionSiteInspections = sites[index] ?? sites.at(-1) ?? null;
  return true;
}

/** To the nearest hundredth. */
export const roundCoordinate = (value: number): number => Math.round(value * 100) / 100;
