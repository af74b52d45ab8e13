/*
 * Builds a row of fixed height once, in the constructor, and fills it through ShowRedline, so one
 * row can be given another record later. The checkbox sits at the left edge and the chevron at the
 * right, and both texts stretch between the two, which is why these are made first. The row takes
 * presses over its whole area, while ticks go to the callback that comes with each record.
 */
import { DateFormat, FontWeight, VerticalAlignment } from "../../../framework/bridge/enums.ts";
import { toText } from "../../../framework/controls/toText.ts";
import { MobileVylUiContainerView, MobileVylUiTextView, MobileVylUiView } from "../../../framework/ui.ts";
import { createIcon } from "../../controls/paneViews.ts";
import { ColorScheme, LayoutScheme } from "../../schemes.ts";
import { FormatLocalizedDate } from "../../texts.ts";
import { ThreeStateCheckbox } from "../../widgets/ThreeStateCheckbox.ts";
import type { RedlineRecord } from "../records.ts";

export const rowHeight = 72;
const iconSize = 24;

/** One redline: a press opens it, its box chooses it. */
export class RedlineRow extends MobileVylUiContainerView {
  declare readonly m_checkbox: ThreeStateCheckbox;
  declare readonly m_title: MobileVylUiTextView;
  declare readonly m_date: MobileVylUiTextView;

  constructor() {
    super();
    const { DrawerInactiveButton, DrawerRowSeparator } = ColorScheme.current;
    const { DrawerMarginRight } = LayoutScheme.current;
    this.SetHeight(rowHeight);
    this.RegisterPlatformTargetPressGestureListener();
    this.SetPointerDownBackgroundColor(DrawerInactiveButton);
    const box = new ThreeStateCheckbox();
    // Else a tap on it would open the redline as well.
    box.OnPointerUp = () => true;
    box.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint());
    this.AddView(box);
    this.m_checkbox = box;
    const chevron = createIcon("chevronright_light_24.png", iconSize);
    chevron.RightEdgeMidpoint().Align(this.RightEdgeMidpoint(), DrawerMarginRight);
    this.AddView(chevron);
    // The title takes 12 to 36 and the date 36 to 60 of the 72 high row, which leaves 12 free
    // above and below.
    this.m_title = this._AddText(chevron, FontWeight.Bold, 12);
    this.m_date = this._AddText(chevron, FontWeight.Normal, 36);
    const line = new MobileVylUiView();
    line.Configure({ height: 1, background: DrawerRowSeparator });
    line.AlignLeftToLeft(this);
    line.AlignRightToRight(this);
    line.AlignBottomToBottom(this);
    this.AddView(line);
  }
  /**
   * Aligns to `m_checkbox`, so the constructor has to set that field before the first call.
   */
  private _AddText(chevron: MobileVylUiView, weight: FontWeight, top: number): MobileVylUiTextView {
    const text = new MobileVylUiTextView();
    text.Configure({
      height: 24,
      text: {
        size: 16,
        weight,
        color: ColorScheme.current.DrawerForeground,
        verticalAlignment: VerticalAlignment.Middle,
      },
    });
    text.AlignLeftToRight(this.m_checkbox);
    text.AlignRightToLeft(chevron);
    text.AlignTopToTop(this, top);
    this.AddView(text);
    return text;
  }

  ShowRedline({ title, creationDate }: RedlineRecord, isTicked: boolean, onTicked: () => unknown): void {
    const name = toText(title);
    this.m_title.SetText(name);
    // Without a date the text is set to empty and not skipped, or a reused row would keep the date
    // of the redline before.
    this.m_date.SetText(creationDate ? FormatLocalizedDate(toText(creationDate), DateFormat.Medium) : "");
    this.m_checkbox.SetTooltip(name);
    // State and callback go in together, so a reused row gets the callback of the redline it shows
    // now.
    this.m_checkbox.SetState(isTicked, onTicked);
  }
}
