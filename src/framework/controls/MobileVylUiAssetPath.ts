/*
 * Passes the path on to the view's own calls for app files, the counterpart of the absolute path.
 */
import type { MobileVylUiFileView } from "./MobileVylUiFileView.ts";
import { MobileVylUiPath } from "./MobileVylUiPath.ts";

/** A file that comes with the app. */
export class MobileVylUiAssetPath extends MobileVylUiPath {
  /**
   * Goes into the image cache's ids, where it keeps an app file apart from a device file of the
   * same path.
   */
  override m_pathTypeName = "relative";

  override _SetPath(element: MobileVylUiFileView): void {
    element._SetAssetPath(this.m_path);
  }
  override _IsModified(element: MobileVylUiFileView, lastModified: number): boolean {
    return element._IsModifiedAssetPath(this.m_path, lastModified);
  }
}
