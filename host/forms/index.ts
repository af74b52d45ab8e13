/** The forms of this host. */
import { records } from "../bridge/records.ts";
import { Forms } from "./Forms.ts";

export const forms = new Forms(records);
