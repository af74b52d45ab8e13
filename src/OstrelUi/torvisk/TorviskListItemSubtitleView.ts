/** A row with a bold title, a line of details and maybe an icon at its end. */
import { FontWeight } from "../../framework/bridge/enums.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiImageView,
  MobileVylUiResourcePath,
  MobileVylUiTextView,
} from "../../framework/ui.ts";

const lineHeight = 24;
const leftInset = 16;
const iconWidth = 32;

export class TorviskListItemSubtitleView extends MobileVylUiContainerView {
  declare label: MobileVylUiTextView;
  declare detailLabel: MobileVylUiTextView;
  declare accessoryIcon: MobileVylUiImageView;

  constructor() {
    super();
    // The icon comes first because both lines align their right edge to it.
    this.accessoryIcon = new MobileVylUiImageView();
    // With no width, the icon leaves the lines all the room up to 2 units from the row's right
    // edge.
    this.accessoryIcon.SetWidth(0);
    this.accessoryIcon.AlignRightToRight(this, 2);
    this.accessoryIcon.AlignTopToTop(this, 6);
    this.accessoryIcon.AlignBottomToBottom(this, 6);
    this.AddView(this.accessoryIcon);
    this.label = this._AddLine("Label", FontWeight.Bold);
    this.label.AlignTopToTop(this, 2);
    this.detailLabel = this._AddLine("DetailLabel", FontWeight.Normal);
    // The details hang below the title, so the two lines end at 2 + 24 + 24 = 50 units from the
    // top.
    this.detailLabel.AlignTopToBottom(this.label);
  }

  private _AddLine(id: string, weight: FontWeight): MobileVylUiTextView {
    const line = new MobileVylUiTextView();
    line.Configure({ id, height: lineHeight, text: { size: 14, weight } });
    line.AlignLeftToLeft(this, leftInset);
    // The end of the line follows the icon's left edge: when the icon widens to 32, the texts get
    // shorter by themselves.
    line.AlignRightToLeft(this.accessoryIcon);
    if (this.IsWpfPlatform()) line.SetDisablePointerEvents();
    this.AddView(line);
    return line;
  }

  /** Without a name there is no icon. */
  SetAccessoryIcon(iconName?: string | null): void {
    // Without a name the former picture stays set, and the width of 0 is what makes it disappear.
    if (iconName) this.accessoryIcon.SetPath(new MobileVylUiResourcePath(iconName));
    this.accessoryIcon.SetWidth(iconName ? iconWidth : 0);
  }
}
