/** Screens of clash issues and punch lists. Hosts open them: no page of the app does. */
import { LocalizeStrings } from "../text/localisation.ts";
import { AddButton, CommentsTab } from "./CommentsTab.ts";
import { _PunchlistUi, nameSpace, PunchlistUi } from "./texts.ts";

export { ClashForm, ClashFormMode } from "./ClashForm.ts";
export { ClashIssuesAttachmentsPage } from "./ClashIssuesAttachmentsPage.ts";
export { ClashIssuesController } from "./ClashIssuesController.ts";
export { ClashIssuesDetailsPage } from "./ClashIssuesDetailsPage.ts";
export { findArrayItem } from "./findArrayItem.ts";
export { PunchListController } from "./PunchListController.ts";
export { GetImageFromCamera, GetImageFromGallery } from "./photos.ts";
export { SortingForm } from "./SortingForm.ts";
export { _PunchlistUi, PunchlistUi };
/**
 * This module exports the two under no name of their own; they are reached through this object.
 */
export const OstrelUiIssues = { CommentsTab, AddButton };

/**
 * The two tables are separate objects, so both are handed over, even for keys they share such as
 * ISSUES_LABEL_Add. SortingForm reads its texts while it is built, so call this before opening it.
 */
export function loadIssueTexts(): void {
  for (const { l10n } of [PunchlistUi, _PunchlistUi]) LocalizeStrings(nameSpace, l10n);
}
