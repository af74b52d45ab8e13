import { englishTexts } from "../../gen/englishTexts.ts";

/** The forms' own texts: English until the host has translated them. */
export const l10n = englishTexts("OstrelUi", [
  "BUTTON_Add",
  "BUTTON_Cancel",
  "BUTTON_Clear",
  "BUTTON_Delete",
  "BUTTON_Done",
  "BUTTON_Edit",
  "BUTTON_Retry",
  "BUTTON_Today",
  "LABEL_Copy",
  "LABEL_Empty",
  "LABEL_Error",
  "LABEL_LoadingDotDotDot",
  "OSTREL_UnknownError",
  "TEXT_CommentHeader",
  "TEXT_EmptyFormsGridControl1",
  "TEXT_EmptyFormsGridControl2",
  "TEXT_UseAsFormLocation",
  "TEXT_MissingFormBindingError",
  "TEXT_UploadsUnavailable",
  "TOOLTIP_ClearFormLocation",
  "TOOLTIP_Comment",
  "TOOLTIP_QuickTexts",
  "TOOLTIP_UseAsFormLocation",
]);
