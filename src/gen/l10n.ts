/** The texts that the app asks its host for at the start, in English. */
import { englishTexts } from "./englishTexts.ts";

export const L10nConsts = englishTexts("Orvendel");

export const L10nOstrelKeys = englishTexts("OstrelUi", [
  "FORMAT_Expired",
  "FORMAT_Expires",
  "FORMAT_ExpiredMessage",
  "LABEL_ExpiredFile",
  "LABEL_Extracting",
  "LABEL_SortOrder",
  "LABEL_Ascending",
  "LABEL_Descending",
  "LABEL_SortBy",
  "LABEL_Name",
  "LABEL_PubDate",
  "LABEL_ExpDate",
  "LABEL_Size",
  "LABEL_Error",
]);
