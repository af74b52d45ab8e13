/** A horizontal strip of columns of one width, each as tall as the view. */
import type { ThemeListName } from "../bridge/nameSpace.ts";
import { MobileVylUiVerticalFlowGridLayoutView } from "./MobileVylUiVerticalFlowGridLayoutView.ts";

export class MobileVylUiColumnLayoutView extends MobileVylUiVerticalFlowGridLayoutView {
  static override readonly ThemeListName: ThemeListName = "s_columnLayoutViewThemes";

  override _OnLayoutChanged(left: number, top: number, width: number, height: number): void {
    this.m_isLayoutDue ||= height !== this.m_rowHeight;
    this.m_rowHeight = height;
    super._OnLayoutChanged(left, top, width, height);
  }
  // The one row is as tall as the view.
  override SetRowHeight(_height: number): void {}
  override SetMinimumVerticalSpacing(_spacing: number): void {}
}
