/**
 * An inspection as its forms have it: together with its works, and with the site that is shown, which is a copy beside the list of all
 * sites.
 */
import type { Data, Inspection, Reference, Site } from "./description.ts";

const siteKey = "InspectionSiteInspections";
const worksKey = "WorksInspections";
const worksAttachmentsKey = "InspectionWorksAttachments_WorksAttachment";

/** Sites that were never saved have no id yet. */
export function isSameSite(one: Partial<Site>, other: Partial<Site>): boolean {
  if (one.$JxInstanceId && other.$JxInstanceId) return one.$JxInstanceId === other.$JxInstanceId;
  return one.INSP_SITE_NO === other.INSP_SITE_NO;
}

/** Without a site to show, the first one is shown. */
export function toFormRecord(
  inspection: Inspection,
  { works }: Reference,
  shown?: Partial<Site> | null,
): Data {
  const record: Data & Inspection = structuredClone(inspection);
  const sites = record._InspectionSiteInspections;
  const site = (shown && sites.find((site) => isSameSite(site, shown))) ?? sites[0] ?? null;
  const own = works.find(({ WORKS_ID }) => WORKS_ID === inspection.WORKS_ID) ?? inspection[worksKey];
  return {
    ...record,
    [siteKey]: structuredClone(site),
    [worksKey]: structuredClone(own ?? {}),
    // People may have described them in other words.
    [worksAttachmentsKey]:
      record[worksAttachmentsKey] ?? structuredClone((own as Data | undefined)?.WorksAttachments ?? []),
  };
}

export function fromFormRecord(record: Data, { works, inspectors }: Reference): Inspection {
  const { [siteKey]: shown, [worksKey]: own, ...rest } = structuredClone(record);
  const inspection = rest as Inspection;
  const sites = (inspection._InspectionSiteInspections ?? []).map((site) =>
    shown && isSameSite(site, shown) ? (shown as Site) : site,
  );
  inspection._InspectionSiteInspections = sites;
  // Works that only this inspection knows go with it.
  if (own && !works.some(({ WORKS_ID }) => WORKS_ID === inspection.WORKS_ID)) inspection[worksKey] = own;
  const inspector = inspectors.find(({ USER_ID }) => USER_ID === Number(inspection.INSPECTOR_ID));
  if (inspector) inspection.INSPECTOR_NAME = inspector.INSPECTOR_NAME;
  return inspection;
}
