/** Names what a file, image or icon view loads. Its kind knows which of the view's operations does that. */
import type { MobileVylUiFileView } from "./MobileVylUiFileView.ts";

export class MobileVylUiPath {
  m_pathTypeName = "";
  /** As the host receives it. */
  readonly m_path: string;

  constructor(path: string) {
    this.m_path = path;
  }

  GetPath(): string {
    return this.m_path;
  }
  /** Starts loading into the view. Without a kind there is nothing to load. */
  _SetPath(_element: MobileVylUiFileView): void {}
  /** Whether the content has changed since the host's `lastModified` of an earlier load. */
  _IsModified(_element: MobileVylUiFileView, _lastModified: number): boolean {
    return false;
  }
}
