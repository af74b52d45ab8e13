/** A message of a few lines, always of the same size. Its owner presents it. */
import { MobileVylUiContainerView, MobileVylUiTextView, type MobileVylUiView } from "../../framework/ui.ts";
import { addButtonRow } from "./buttonRow.ts";
import { TorviskBasicTextButton } from "./TorviskBasicTextButton.ts";
import { TorviskToolbar } from "./TorviskToolbar.ts";
import { TorviskUiLayoutScheme } from "./TorviskUiLayoutScheme.ts";
import { TorviskUiDarkTheme, TorviskUiTheme } from "./TorviskUiTheme.ts";

/**
 * The message and the buttons are laid out within this width too, so a longer text doesn't widen
 * the alert.
 */
const width = 250;
const messageHeight = 75;

/**
 * Title bar, message and buttons from top to bottom. The height depends on the close button's
 * title alone: 75 + 44 = 119 without it, 75 + 108 = 183 with it, which leaves 64 for the buttons.
 */
export class TorviskAlert extends MobileVylUiContainerView {
  declare toolbar: TorviskToolbar;
  declare contentView: MobileVylUiTextView;

  /** Without a title for the close button there are no buttons at all. */
  constructor(
    title: string | null | undefined,
    content: string | null | undefined,
    closeButtonTitle?: string | null,
    otherButtons?: readonly MobileVylUiView[] | null,
  ) {
    super();
    const { smallMargin: margin, defaultFontSize } = TorviskUiLayoutScheme;
    const message = new MobileVylUiTextView(MobileVylUiTextView.MultiTextViewType);
    message.SetIsMultiline(true);
    message.Configure({
      width,
      height: messageHeight,
      text: {
        text: content,
        size: defaultFontSize,
        color: TorviskUiTheme.foregroundColor,
        padding: [margin, margin, margin, margin],
      },
    });
    this.contentView = message;
    this.toolbar = new TorviskToolbar(title);
    this.Configure({
      background: TorviskUiDarkTheme.bottomDrawerPaneBackgroundColor,
      width,
      height: messageHeight + (closeButtonTitle ? 108 : 44),
    });
    this.toolbar.Attach(this);
    message.LeftTopCorner().Align(this.toolbar.LeftBottomCorner());
    this.AddView(message);
    // An empty title counts as none, as it does for the height above. `otherButtons` are then left
    // out even if some were passed.
    if (!closeButtonTitle) return;
    const close = new TorviskBasicTextButton(() => this.Dismiss(), null, closeButtonTitle);
    const buttons = [close, ...(otherButtons ?? [])];
    // One margin before the first button and one after each. With margins of 10 and two buttons,
    // 250 - 10 - 20 = 220 remain, 110 for each.
    const room = width - margin - margin * buttons.length;
    addButtonRow(this, buttons, { left: margin, gap: margin, width: room / buttons.length });
  }
}
