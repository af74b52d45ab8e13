import { englishTexts } from "../../gen/englishTexts.ts";

/** The kit's own texts: English until the host has translated them, which is asked for when the kit starts. */
export const l10n = englishTexts("OstrelUi", [
  "FORMAT_B",
  "FORMAT_KB",
  "FORMAT_MB",
  "FORMAT_GB",
  "LABEL_Delete",
  "LABEL_Error",
  "LABEL_LoadingDotDotDot",
  "LABEL_Search",
  "LABEL_SortOrder",
  "LABEL_Ascending",
  "LABEL_Descending",
  "LABEL_SortBy",
  "LABEL_ShowError",
  "LABEL_SignOn",
  "TOOLTIP_DownloadUpdates",
  "TOOLTIP_Sort",
  "TEXT_CouldNotConnect",
  "TEXT_ListUnavailable",
  "TEXT_VornixsUnavailable",
  "OSTREL_UnknownError",
  "BUTTON_Cancel",
  "BUTTON_Clear",
  "BUTTON_OK",
]);
