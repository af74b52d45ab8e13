/** A vertical list of rows of one height, each as wide as the view. */
import type { ThemeListName } from "../bridge/nameSpace.ts";
import { MobileVylUiHorizontalFlowGridLayoutView } from "./MobileVylUiHorizontalFlowGridLayoutView.ts";

export class MobileVylUiRowLayoutView extends MobileVylUiHorizontalFlowGridLayoutView {
  static override readonly ThemeListName: ThemeListName = "s_rowLayoutViewThemes";

  override _OnLayoutChanged(left: number, top: number, width: number, height: number): void {
    this.m_isLayoutDue ||= width !== this.m_columnWidth;
    this.m_columnWidth = width;
    super._OnLayoutChanged(left, top, width, height);
  }
  // The one column is as wide as the view.
  override SetColumnWidth(_width: number): void {}
  override SetMinimumHorizontalSpacing(_spacing: number): void {}
}
