/** Inspections, works and streets on the map. */

import { inspections } from "../inspections/index.ts";
import { session } from "../model/session.ts";
import { reference, withInspections } from "./inspectionAccess.ts";
import type { Handler, Service } from "./service.ts";

/**
 * Does nothing and gives undefined, so that these messages have a handler without any effect.
 */
const nothing: Handler = () => {};

export const inspectionMapService: Service = {
  "ZOV.Message.GetSelectedStreet": withInspections(() => {
    // Undefined when nothing is selected. The street is also undefined when no USRN equals the
    // number; the comparison is strict, so a text doesn't match a number.
    const number = session.selected?.facts.NSG_REFERENCE;
    return { street: reference().streets.find(({ STR_USRN }) => STR_USRN === number) };
  }),
  "ZOV.Message.CreateInspectionSprite": withInspections(() => inspections.onChange()),
};

/** Nobody waits for their answers. */
export const inspectionMapMessages: Service = {
  "ZOV.Message.RefreshViewFilters": nothing,
  "ZOV.Message.ZoomToSelection": nothing,
  "ZOV.Message.SelectSiteIcon": nothing,
};
