/** The texts of the issue screens, in English until the host's are there. */
import { englishTexts } from "../../gen/englishTexts.ts";

/**
 * The English texts and loadIssueTexts both use this name. It has to stay the same for both, or
 * the host's texts would be sought under another name than the English ones.
 */
export const nameSpace = "Rozorirar";

/**
 * A screen that needs another text adds its key here first, since `l10n` is built from this list.
 * `as const` keeps the keys as literal types instead of plain strings, so the exact names remain
 * known to the type checker. The tab with an issue's comments reads a table of its own below, so a
 * key that it needs has to be added there as well, even if it already stands here.
 */
const names = [
  "ISSUES_LABEL_Cancel",
  "ISSUES_LABEL_Done",
  "ISSUES_LABEL_PickIssueType",
  "ISSUES_LABEL_AddScreenshot",
  "ISSUES_LABEL_TakePhoto",
  "ISSUES_LABEL_UseGalleryPhoto",
  "ISSUES_LABEL_Comment",
  "ISSUES_LABEL_AddItem",
  "ISSUES_LABEL_EditItem",
  "ISSUES_LABEL_Details",
  "ISSUES_LABEL_Attachments",
  "ISSUES_LABEL_Comments",
  "ISSUES_LABEL_ReorderColumn",
  "ISSUES_LABEL_AtoZ",
  "ISSUES_LABEL_ZtoA",
  "ISSUES_LABEL_FilterDownloads",
  "ISSUES_LABEL_AllItems",
  "ISSUES_LABEL_AllOpenItems",
  "ISSUES_LABEL_CreatedByMe",
  "ISSUES_LABEL_ActiveFile",
  "ISSUES_LABEL_HideClosedItems",
  "ISSUES_LABEL_SyncOnStart",
  "ISSUES_LABEL_Add",
  "ISSUES_LABEL_DownloadingIssues",
  "ISSUES_LABEL_UnknownZendryUser",
  "ISSUES_HEADER_LABEL_IDNumber",
  "ISSUES_HEADER_LABEL_Subject",
  "ISSUES_HEADER_LABEL_Closed",
  "ISSUES_HEADER_LABEL_CreatedBy",
  "ISSUES_HEADER_LABEL_CreatedOn",
  "ISSUES_HEADER_LABEL_Model",
  "ISSUES_MessageZendryRequired",
  "ISSUES_MessageFormUnavailable",
  "ALERT_SelectElementForIssue_Title",
  "ALERT_SelectElementForIssue_Message",
  "ALERT_IssueFormMissing_Title",
  "ALERT_IssueFormMissing_Message",
  "ALERT_PunchListUnavailable_Title",
  "ALERT_PunchListUnavailable_Message",
  "ALERT_SelectedElementsForIssue_Message",
  "ALERT_SelectedElementsForIssue_Title",
  "TOOLTIP_SyncPunchListItems",
  "TOOLTIP_PunchListSettings",
  "TOOLTIP_TogglePunchListIndicators",
  "TOOLTIP_CreatePunchListItem",
  "TOOLTIP_EditPunchListItem",
  "TOOLTIP_Punchlist",
  "TOOLTIP_AddAttachment",
] as const;

/** Of all issue screens, also of those that hosts have themselves. */
export const PunchlistUi = { names, l10n: englishTexts(nameSpace, names) };

/** Of the tab with an issue's comments. */
export const _PunchlistUi = {
  l10n: englishTexts(nameSpace, [
    "ISSUES_LABEL_Add",
    "ISSUES_LABEL_UnknownZendryUser",
    "ISSUES_LABEL_Comment",
  ]),
};
