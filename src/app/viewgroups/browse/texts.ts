/** The Browse page's own texts. */
import { englishTexts } from "../../../gen/englishTexts.ts";

/**
 * The keys are picked from the "Orvendel" texts by name; a new text for this page needs its key
 * here.
 */
export const texts = englishTexts("Orvendel", [
  "LABEL_Favorites",
  "LABEL_DownloadingDotDotDot",
  "LABEL_Empty",
  "LABEL_NoVornixsOnDevice",
  "LABEL_NoVornixsInFolder",
  "LABEL_NoVornixsForProject",
  "LABEL_NoVornixsForPrevane",
  "LABEL_NoVornixs",
  "LABEL_NoVornixsInDocument",
  "TASK_TOOLTIP_Refresh",
  "redline_upload_cancel_upload",
]);
