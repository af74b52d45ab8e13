/** Small helpers of the screens that use the Torvisk family. */
import { MobileVylUiContext } from "../../framework/ui.ts";
import { GetIconForFile } from "../icons.ts";
import { RemoveFileProtocolPrefix } from "../text/names.ts";

/** What a pane at the right leaves free for the status bar, which reaches a little into it. */
function GetRightPaneTopMargin(): number {
  const height = MobileVylUiContext.GetContext().GetApplicationStatusBarHeightIos();
  return height > 4 ? height - 4 : height;
}

export const TorviskUiUtils = { RemoveFileProtocolPrefix, GetIconForFile, GetRightPaneTopMargin };
