/*
 * Builds one row of a pane: a button with an icon and a label in it, and a separating line at the
 * bottom. All of it happens in the constructor, where the colours are read from the current scheme
 * once, so a row that exists keeps its colours if the scheme changes.
 */
import { ButtonState, VerticalAlignment } from "../../../framework/bridge/enums.ts";
import {
  MobileVylUiButton,
  MobileVylUiContainerView,
  MobileVylUiTextView,
  MobileVylUiView,
} from "../../../framework/ui.ts";
import { createIcon } from "../../controls/paneViews.ts";
import { ColorScheme } from "../../schemes.ts";

const iconSize = 32;
const spacing = 8;

/** Something that people can do from a pane: an icon and what it is called, over a line. */
export class ActionRow extends MobileVylUiContainerView {
  /**
   * The pane enables and disables the row through this button.
   */
  declare readonly button: MobileVylUiButton;

  constructor(text: string, iconPath: string, onPressed: () => unknown) {
    super();
    const { DrawerBackground, DrawerForeground, DrawerRowPressed, DrawerRowSeparator } = ColorScheme.current;
    this.SetBackgroundColor(DrawerBackground);
    const button = new MobileVylUiButton();
    button.OnApplyStyle((state) => {
      button.SetBackgroundColor(state === ButtonState.Pressed ? DrawerRowPressed : DrawerBackground);
      return true;
    });
    button.OnPressed(onPressed);
    button.FitInView(this, 0, 0, 0, 1);
    this.button = button;

    const icon = createIcon(iconPath, iconSize);
    icon.LeftEdgeMidpoint().Align(button.LeftEdgeMidpoint());
    // Icon and label lie on top of the button. They let presses through, so that the whole row
    // reacts as one.
    icon.SetDisablePointerEvents();
    button.AddView(icon);
    const label = new MobileVylUiTextView();
    label.Configure({
      text: { text, size: 18, color: DrawerForeground, verticalAlignment: VerticalAlignment.Middle },
    });
    // The label fills what the icon leaves of the button's width.
    label.AlignLeftToRight(icon, spacing);
    label.AlignRightToRight(button);
    label.AlignTopToTop(button);
    label.AlignBottomToBottom(button);
    label.SetDisablePointerEvents();
    button.AddView(label);

    const line = new MobileVylUiView();
    line.Configure({ height: 1, background: DrawerRowSeparator });
    line.AlignLeftToLeft(this);
    line.AlignRightToRight(this);
    line.AlignBottomToBottom(this);
    this.AddView(line);
  }
}
