/** A project in a list: its star, and its number over its name. */
import { LineBreakMode } from "../../../framework/bridge/enums.ts";
import {
  MobileVylUiButton,
  MobileVylUiContainerView,
  MobileVylUiFormattedTextView,
  MobileVylUiResourcePath,
  MobileVylUiView,
} from "../../../framework/ui.ts";
import type { ProjectRecord } from "../../../MobileUtils/records.ts";
import { DeviceIsPhone } from "../../device.ts";
import { GetHighlightTextStyle } from "./highlight.ts";

const starIconSize = 32;
const textSize = 17;
const margin = 8;
const lineColor = 0xdce0e3ff;

const white = 0xffffffff;
const hoverColors = { background: 0xe5f3ffff, star: 0x0073baff };
const stars = {
  on: { icon: "favorite_button_on.png", color: 0xf18c00ff },
  off: { icon: "favorite_button_off.png", color: 0x292f34ff },
};

export class ProjectItemView extends MobileVylUiContainerView {
  /**
   * `declare` emits no field, so a value that _SetDefaults stores while super() runs isn't reset
   * to undefined once super() returns. The same goes for m_starColor.
   */
  declare readonly m_star: MobileVylUiButton;
  declare readonly m_number: MobileVylUiFormattedTextView;
  declare readonly m_name: MobileVylUiFormattedTextView;
  /** The star's while no pointer is over it. */
  declare m_starColor: number;

  /** The star's name is for screen readers. */
  constructor(height: number, starName: string, hasMouseOverStyle: boolean) {
    super();
    this.SetHeight(height);
    const star = new MobileVylUiButton();
    star.SetTooltip(starName);
    // The texts begin at the star's right edge, so this width is also their left inset: 48 on a
    // phone, 64 elsewhere.
    star.SetDimensions(DeviceIsPhone() ? 48 : 64, height);
    star.AlignLeftToLeft(this);
    star.VerticalAxisCenterline().Align(this.VerticalAxisCenterline());
    // Else its taps are the item's.
    star.RegisterPlatformTargetPressGestureListener();
    this.AddView(star);
    // Must be set before the first _AddText call, which aligns the new text to m_star.
    this.m_star = star;
    this.m_number = this._AddText();
    this.m_number.AlignTopToTop(this, 2);
    this.m_name = this._AddText();
    // The name hangs from the number's bottom edge, so it would move up if the number's line lost
    // its height.
    this.m_name.AlignTopToBottom(this.m_number);
    if (!this.IsIosPlatform()) this._AddLine();
    if (hasMouseOverStyle) this._FollowPointer();
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    // Gives m_starColor a value before ShowFavorite first runs, the same as for a project that
    // isn't a favourite.
    this.m_starColor = stars.off.color;
  }

  private _AddText(): MobileVylUiFormattedTextView {
    const text = new MobileVylUiFormattedTextView();
    text.SetIsMultiline(false);
    text.SetTextLineBreakMode(LineBreakMode.TruncateMiddle);
    text.SetTextSize(textSize);
    // WPF gets a fixed line of 17 + 8 = 25; elsewhere the height is taken from the platform's own
    // view.
    if (this.IsWpfPlatform()) text.SetHeight(textSize + margin);
    else text.GetHeightFromPlatformTarget();
    text.AlignLeftToRight(this.m_star);
    text.AlignRightToRight(this, margin);
    text.SetDisablePointerEvents();
    this.AddView(text);
    return text;
  }
  private _AddLine(): void {
    const line = new MobileVylUiView();
    line.Configure({ height: 1, background: lineColor });
    line.AlignLeftToLeft(this);
    line.AlignRightToRight(this);
    line.AlignBottomToBottom(this);
    line.SetDisablePointerEvents();
    this.AddView(line);
  }
  private _FollowPointer(): void {
    const follow = (view: MobileVylUiView, show: (isOver: boolean) => void) => {
      view.RegisterPointerEnterMessageListener(() => show(true));
      view.RegisterPointerLeaveMessageListener(() => show(false));
    };
    follow(this, (isOver) => this.SetBackgroundColor(isOver ? hoverColors.background : white));
    // m_starColor is read when the pointer leaves, not when the listener is registered, so a star
    // switched while hovered goes back to its new colour. Without an icon view nothing is
    // coloured.
    follow(this.m_star, (isOver) =>
      this.m_star.GetIconView()?.SetIconColor(isOver ? hoverColors.star : this.m_starColor),
    );
  }

  /** Marks what was searched for. */
  ShowProject({ Number: number, Name: name, Favorite }: ProjectRecord, searched: string): void {
    // Both texts are marked by the same search. A number of 0 counts as none: it shows as the
    // blank, not bold.
    const show = (view: MobileVylUiFormattedTextView, text: string, isBold: boolean) =>
      view.SetFormattedText(text, GetHighlightTextStyle(text, searched, isBold));
    // A blank keeps the line's height.
    show(this.m_number, String(number || " "), Boolean(number));
    show(this.m_name, String(name ?? ""), false);
    // Strict, so a missing or null Favorite counts as off.
    this.ShowFavorite(Favorite === true);
  }
  ShowFavorite(isFavorite: boolean): void {
    const { icon, color } = isFavorite ? stars.on : stars.off;
    // Kept for when the pointer leaves the star, which would otherwise bring back the previous
    // state's colour.
    this.m_starColor = color;
    this.m_star.SetIcon(new MobileVylUiResourcePath(icon), color, starIconSize, starIconSize);
    this.m_star.SetActive(isFavorite);
  }
}
