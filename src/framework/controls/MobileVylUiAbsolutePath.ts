/*
 * Passes a device path on to the view's own calls for absolute paths, so the view needn't ask
 * which kind of path it was given.
 */
import type { MobileVylUiFileView } from "./MobileVylUiFileView.ts";
import { MobileVylUiPath } from "./MobileVylUiPath.ts";

/** A file of the device. */
export class MobileVylUiAbsolutePath extends MobileVylUiPath {
  override m_pathTypeName = "absolute";

  override _SetPath(element: MobileVylUiFileView): void {
    element._SetAbsolutePath(this.m_path);
  }
  override _IsModified(element: MobileVylUiFileView, lastModified: number): boolean {
    return element._IsModifiedAbsolutePath(this.m_path, lastModified);
  }
}
