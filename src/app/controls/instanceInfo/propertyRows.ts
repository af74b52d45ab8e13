/** The rows of an element's facts: a header for each category, and a label over its value. */
import { FontWeight } from "../../../framework/bridge/enums.ts";
import {
  MobileVylUiContainerView,
  type MobileVylUiIconView,
  MobileVylUiTextView,
} from "../../../framework/ui.ts";
import { UrlLinkButton } from "../../../OstrelUi/buttons/UrlLinkButton.ts";
import { ColorScheme as KitColors } from "../../../OstrelUi/schemes/ColorScheme.ts";
import { ColorScheme, LayoutScheme } from "../../schemes.ts";
import { createIcon, setShown, showExpanded } from "../paneViews.ts";

const iconSize = 16;
const lineHeight = 22;

export class PropertyHeader extends MobileVylUiContainerView {
  declare readonly m_title: MobileVylUiTextView;
  declare readonly m_stateIcon: MobileVylUiIconView;

  constructor() {
    super();
    const { DrawerMarginLeft, DrawerMarginRight, SmallMargin } = LayoutScheme.current;
    this.SetBackgroundColor(ColorScheme.current.DrawerContextPane);
    const icon = createIcon(null, iconSize);
    // The icon is placed before the title, whose right edge is aligned to it.
    icon.RightEdgeMidpoint().Align(this.RightEdgeMidpoint(), DrawerMarginRight);
    this.AddView(icon);
    this.m_stateIcon = icon;
    // Needs `m_stateIcon`, so it can't come before that is set. A header starts out closed.
    this.ShowExpanded(false);

    const title = new MobileVylUiTextView();
    title.Configure({
      text: { size: 16, weight: FontWeight.Bold, color: ColorScheme.current.DrawerForeground },
    });
    title.AlignLeftToLeft(this, DrawerMarginLeft);
    title.AlignRightToLeft(icon, SmallMargin);
    title.AlignTopToTop(this);
    title.AlignBottomToBottom(this);
    this.AddView(title);
    this.m_title = title;
  }
  ShowExpanded(isExpanded: boolean): void {
    showExpanded(this.m_stateIcon, isExpanded);
  }
}

/** As wide as its text, or as the room that there is: where the button ends, the text ends in dots. */
class FactLink extends UrlLinkButton {
  /**
   * `declare` creates no field of its own, so a value that `_SetDefaults` gives during `super()`
   * isn't reset to undefined afterwards.
   */
  declare private _room: number;

  constructor() {
    super();
    // Ties the underline to the button's edge, so that a shortened link isn't underlined beyond
    // its end.
    this.m_underline.AlignRightToRight(this);
  }
  override _SetDefaults(): void {
    super._SetDefaults();
    // Until the room is known, `Math.min` leaves the text's width as it is.
    this._room = Number.POSITIVE_INFINITY;
  }

  /**
   * A change of room doesn't change the text's own layout, so its callback is run again here with
   * the width that the text has now. A text of 300 gives 100 in a room of 100, and 300 in a room
   * of 400.
   */
  SetRoom(width: number): void {
    this._room = width;
    this._OnTextViewLayoutChanged(0, 0, this.m_textView.GetWidth(), this.GetHeight());
  }
  override _OnTextViewLayoutChanged(left: number, top: number, width: number, height: number): void {
    super._OnTextViewLayoutChanged(left, top, Math.min(width, this._room), height);
  }
}

/**
 * The label starts 4 below the top and each line is 22 high, so label and value together fill 4 +
 * 22 + 22 = 48, the height of a list item.
 */
export class PropertyRow extends MobileVylUiContainerView {
  declare readonly m_label: MobileVylUiTextView;
  declare readonly m_value: MobileVylUiTextView;
  /** Over the beginning of the value, which is the same text. */
  declare readonly m_link: FactLink;

  constructor() {
    super();
    this.m_label = this._AddLine(FontWeight.Bold);
    this.m_label.AlignTopToTop(this, 4);
    this.m_value = this._AddLine(FontWeight.Normal);
    this.m_value.AlignTopToBottom(this.m_label);

    const link = new FactLink();
    link.GetWidthFromPlatformTarget();
    // Height and text size are those of the value's line, because the link lies exactly over the
    // beginning of the same text.
    link.Configure({
      height: lineHeight,
      background: ColorScheme.current.DrawerBackground,
      text: { size: 14, color: KitColors.current.ActiveForegroundColor },
    });
    link.AlignLeftToLeft(this.m_value);
    link.AlignTopToTop(this.m_value);
    link.Hide();
    this.AddView(link);
    this.m_link = link;
    // The value spans the row between its margins, so its width is the most that the link may
    // take. It is passed on whenever the value is laid out anew.
    this._ListenTo(this.m_value, "ELC", (_left, _top, width) => link.SetRoom(width));
  }
  private _AddLine(weight: FontWeight): MobileVylUiTextView {
    const { DrawerMarginLeft, DrawerMarginRight } = LayoutScheme.current;
    const line = new MobileVylUiTextView();
    line.Configure({
      height: lineHeight,
      text: { size: 14, weight, color: ColorScheme.current.DrawerForeground },
    });
    line.AlignLeftToLeft(this, DrawerMarginLeft);
    line.AlignRightToRight(this, DrawerMarginRight);
    this.AddView(line);
    return line;
  }

  /** `url` is what the value begins with, if that can be opened. */
  ShowProperty(label: string, value: string, url: string | null): void {
    this.m_label.SetText(label);
    // If the address is the whole value, the link shows all of it and the text beneath is left
    // out. If more follows, the value keeps its full text and the rest is read beyond the link's
    // end.
    this.m_value.SetText(url === value ? "" : value);
    // Null is passed on as well, so that a reused row doesn't keep the address of the element
    // before.
    this.m_link.SetUrl(url);
    this.m_link.SetText(url);
    setShown(this.m_link, url !== null);
  }
}
