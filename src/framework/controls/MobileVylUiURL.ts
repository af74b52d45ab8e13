import type { MobileVylUiFileView } from "./MobileVylUiFileView.ts";
import { MobileVylUiPath } from "./MobileVylUiPath.ts";

/** A web address. It never counts as modified. */
export class MobileVylUiURL extends MobileVylUiPath {
  override m_pathTypeName = "URL";

  override _SetPath(element: MobileVylUiFileView): void {
    element._SetURL(this.m_path);
  }
}
