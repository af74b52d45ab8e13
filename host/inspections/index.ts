/** The inspections of this device, and how they show on the map. */
import { records } from "../bridge/records.ts";
import { InspectionMap } from "./InspectionMap.ts";
import { Inspections } from "./Inspections.ts";

export const inspections = new Inspections(records);
export const inspectionMap = new InspectionMap();
