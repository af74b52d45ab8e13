/** The list of redlines, and what its panes share, under the name `Redlines`. */
import { panes } from "../../controls/panes.ts";

export { GetUploadFolder, UpdateSubmissionDate } from "../records.ts";
export { AutoUploadProgressDialog } from "../sharing/AutoUploadProgressDialog.ts";
export { InvalidTitleDialog } from "../sharing/InvalidTitleDialog.ts";
export { AddShareButton } from "../sharing/SharingPane.ts";
export { RedlineContainer } from "./RedlineContainer.ts";
export const DrawerIndex = panes.redlines.index;
