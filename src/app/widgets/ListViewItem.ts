/*
 * Makes a button into a list row of fixed height, with its label set up once and its background
 * chosen anew for each state.
 */
import { ButtonState, VerticalAlignment } from "../../framework/bridge/enums.ts";
import { MobileVylUiButton } from "../../framework/ui.ts";
import { ColorScheme, LayoutScheme } from "../schemes.ts";

/** A row of a list that is a button with one line of text. */
export class ListViewItem extends MobileVylUiButton {
  constructor() {
    super();
    // Comes before `GetLabelView`, whose `?.` would silently skip the styling if there were no
    // label view.
    this.SetLabel("");
    this.GetLabelView()?.Configure({
      text: {
        padding: [8, 0, 8, 0],
        verticalAlignment: VerticalAlignment.Middle,
        color: ColorScheme.current.ForegroundColorInverted,
      },
    });
    this.SetConsumePointerEvents(true);
    this.SetHeight(LayoutScheme.current.ListViewItemHeight);
  }

  override _OnApplyStyle(state: ButtonState): void {
    super._OnApplyStyle(state);
    // Read at each call, so a changed scheme shows at the next styling. `ListViewItem` is a colour
    // here and hides the class's name.
    const { ListViewItem, ListViewItem_MouseOver, ListViewItem_Active } = ColorScheme.current;
    const { MouseOver, Pressed, Active } = ButtonState;
    if (state === Active) this.SetBackgroundColor(ListViewItem_Active);
    else
      this.SetBackgroundColor(
        state === MouseOver || state === Pressed ? ListViewItem_MouseOver : ListViewItem,
      );
  }
}
