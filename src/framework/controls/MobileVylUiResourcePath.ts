import { mobilevyl } from "../bridge/nameSpace.ts";
import type { MobileVylUiFileView } from "./MobileVylUiFileView.ts";
import { MobileVylUiPath } from "./MobileVylUiPath.ts";

/** An image packaged with the host application. */
export class MobileVylUiResourcePath extends MobileVylUiPath {
  override m_pathTypeName = "resource";

  /** Hosts on other platforms put it in front of the path. */
  static SetResourcePathPrefix(prefix?: string | null): void {
    mobilevyl.s_resourcePathPrefix = prefix || "";
  }
  static GetResourcePathPrefix(): string {
    return mobilevyl.s_resourcePathPrefix;
  }

  override _SetPath(element: MobileVylUiFileView): void {
    element._SetResourcePath(this.m_path);
  }
  override _IsModified(element: MobileVylUiFileView, lastModified: number): boolean {
    return element._IsModifiedResourcePath(this.m_path, lastModified);
  }
}
