/** A dialog with its buttons at the bottom, or the closing one in its title bar. Its owner presents it. */
import { MobileVylUiContainerView, type MobileVylUiView } from "../../framework/ui.ts";
import { addButtonRow } from "./buttonRow.ts";
import { TorviskBasicTextButton } from "./TorviskBasicTextButton.ts";
import { TorviskTextToolButton } from "./TorviskTextToolButton.ts";
import { TorviskToolbar } from "./TorviskToolbar.ts";
import { TorviskUiDarkTheme } from "./TorviskUiTheme.ts";

const gap = 10;
/**
 * Height that is added for the row of buttons when `otherButtons` are passed.
 */
const buttonBand = 64;

export class TorviskDialog extends MobileVylUiContainerView {
  declare toolbar: TorviskToolbar;
  declare contentView: MobileVylUiView;

  /** Without a title for the close button there are no buttons at all. */
  constructor(
    title: string | null | undefined,
    contentView: MobileVylUiView,
    closeButtonTitle?: string | null,
    otherButtons?: readonly MobileVylUiView[] | null,
    placeCloseInTitlebar = false,
  ) {
    super();
    this.toolbar = new TorviskToolbar(title);
    this.contentView = contentView;
    // Size is taken from the content once, here, so the content needs its dimensions before it is
    // passed in.
    const width = contentView.GetWidth();
    this.Configure({
      background: TorviskUiDarkTheme.bottomDrawerPaneBackgroundColor,
      width,
      height: contentView.GetHeight() + this.toolbar.GetToolButtonSize() + (otherButtons ? buttonBand : 0),
    });
    this.toolbar.Attach(this);
    contentView.LeftTopCorner().Align(this.toolbar.LeftBottomCorner());
    this.AddView(contentView);
    if (!closeButtonTitle) return;

    const others = otherButtons ?? [];
    const close = () => this.Dismiss();
    if (placeCloseInTitlebar) {
      const button = new TorviskTextToolButton(close, closeButtonTitle);
      // Aligned with the title bar but added to the dialog itself, `gap` away from the bar's right
      // end.
      button.RightEdgeMidpoint().Align(this.toolbar.RightEdgeMidpoint(), gap);
      this.AddView(button);
    }
    const atBottom = placeCloseInTitlebar
      ? others
      : [new TorviskBasicTextButton(close, null, closeButtonTitle), ...others];
    // With the closing button in the row, a width of 300 and one other give (300 - 20 - 10) / 2 =
    // 135 each, and 10 stay free at both ends. With it in the title bar, two others get (300 - 20
    // - 20) / 2 = 130. They and their gap take 270, so starting at 15 leaves 15 at the right as
    // well.
    addButtonRow(this, atBottom, {
      left: placeCloseInTitlebar ? 15 : gap,
      gap,
      width: (width - 2 * gap - gap * others.length) / atBottom.length,
    });
  }
}
