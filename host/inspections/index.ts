/** The inspections of this device. */
import { records } from "../bridge/records.ts";
import { Inspections } from "./Inspections.ts";

export const inspections = new Inspections(records);
