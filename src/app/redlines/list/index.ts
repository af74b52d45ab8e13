/** The list of redlines, and what its panes share, under the name `Redlines`. */
import { panes } from "../../controls/panes.ts";

export { GetUploadFolder, UpdateSubmissionDate } from "../records.ts";
export { RedlineContainer } from "./RedlineContainer.ts";
export const DrawerIndex = panes.redlines.index;
