/** The small menu of an action bar. */
import { HorizontalAlignment, VerticalAlignment } from "../../../framework/bridge/enums.ts";
import {
  MobileVylUiButton,
  MobileVylUiContainerView,
  MobileVylUiRowLayoutView,
  type MobileVylUiView,
} from "../../../framework/ui.ts";

const itemHeight = 48;
const textSize = 16;
const textInset = 8;

export interface MenuItem {
  /** Of the text in "Rozorirar". */
  Name: string;
  /**
   * Handed to the button as its press handler as it is. Nothing here closes the menu afterwards,
   * so an action that wants the menu gone must see to that itself.
   */
  TapEvent: () => unknown;
}

/**
 * One row of the menu. Its height is the same constant that MenuList uses for its rows and its
 * total height.
 */
export class MenuListItem extends MobileVylUiButton {
  constructor(name: string, tapEvent: () => unknown) {
    super();
    this.SetHeight(itemHeight);
    this.SetBorderColor(0, 0, 0, 255);
    this.SetLabel("");
    const label = this.GetLabelView();
    label?.SetTextSize(textSize);
    label?.SetTextAlignment(HorizontalAlignment.Left);
    label?.SetTextVerticalAlignment(VerticalAlignment.Middle);
    label?.SetTextPadding(textInset, 0, 0, 0);
    label?.SetBorderWidth(1);
    this.SetLocalizedLabel(name, "Rozorirar");
    this.OnPressed(tapEvent);
  }
}

export class MenuList extends MobileVylUiContainerView {
  declare m_menu: MobileVylUiRowLayoutView;

  /** Hangs with its right top corner at the anchor's right bottom corner. */
  constructor(options: readonly MenuItem[], width: number, anchor: MobileVylUiView) {
    super();
    // Three options give 48 * 3 = 144, exactly the rows' heights together; no options give a menu
    // of height 0.
    const height = itemHeight * options.length;
    this.SetDimensions(width, height);
    this.RightTopCorner().Align(anchor.RightBottomCorner());
    this.m_menu = new MobileVylUiRowLayoutView();
    this.m_menu.SetRowHeight(itemHeight);
    this.m_menu.SetBackgroundColor(255, 255, 255, 255);
    this.m_menu.SetBorderColor(0x00000080);
    this.m_menu.SetBorderWidth(1);
    this.m_menu.FitInView(this);
    // Rows are added in the order of the options, and each option gets a button of its own, even
    // when names repeat.
    for (const { Name, TapEvent } of options) this.m_menu.AddView(new MenuListItem(Name, TapEvent));
  }
}
