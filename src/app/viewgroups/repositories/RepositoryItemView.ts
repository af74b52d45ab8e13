/*
 * Lays out one list row of fixed height from two text views, a bold label above a smaller
 * description, and on WPF also draws the row's bottom line. All layout happens once in the
 * constructor. `Update` only replaces the two texts, so the same row can show one record after
 * another without being built again.
 */
import { Borders, FontWeight, VerticalAlignment } from "../../../framework/bridge/enums.ts";
import { MobileVylUiContainerView, MobileVylUiTextView } from "../../../framework/ui.ts";
import type { RepositoryRecord } from "../../../MobileUtils/records.ts";
import { TorviskUiLayoutScheme } from "../../../OstrelUi/torvisk/TorviskUiLayoutScheme.ts";

const lineColor = 0xd3d3d3ff;

/** A repository in two lines: its name, and what it is for. */
export class RepositoryItemView extends MobileVylUiContainerView {
  static readonly LabelHeight = 28;
  static readonly Height = 54;

  declare readonly m_label: MobileVylUiTextView;
  declare readonly m_description: MobileVylUiTextView;

  constructor() {
    super();
    const { LabelHeight, Height } = RepositoryItemView;
    const { defaultFontSize: size, smallMargin } = TorviskUiLayoutScheme;
    this.SetHeight(Height);
    this.m_label = new MobileVylUiTextView();
    this.m_label.Configure({
      height: LabelHeight,
      text: { size, weight: FontWeight.Bold, verticalAlignment: VerticalAlignment.Bottom },
    });
    this.m_description = new MobileVylUiTextView();
    // The description gets the height that the label leaves, 54 - 28 = 26, so changing either
    // constant moves the boundary but keeps the total at `Height`.
    this.m_description.Configure({
      height: Height - LabelHeight,
      text: { size: 0.75 * size, verticalAlignment: VerticalAlignment.Top },
    });
    this.FillV([this.m_label, this.m_description], smallMargin, 0, 0, null);
    if (!this.IsWpfPlatform()) return;
    // As the lists of other platforms do by themselves.
    this.SetBorderWidth(1, Borders.Bottom);
    this.SetBorderColor(lineColor);
    // Reached only on WPF because of the return above; on other platforms the row and its texts
    // keep their pointer events.
    for (const view of [this, this.m_label, this.m_description]) view.SetDisablePointerEvents();
  }

  Update({ Label, Description }: RepositoryRecord): void {
    this.m_label.SetText(Label);
    this.m_description.SetText(Description);
  }
}
