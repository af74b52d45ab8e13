/** The button of a set of viewports, and the list that it opens: a press on a row turns that viewport on or off. */
import { ButtonState, LinearGradientOrientation, VerticalAlignment } from "../bridge/enums.ts";
import { MobileVylUiContext } from "../bridge/MobileVylUiContext.ts";
import { MobileVylUiButton } from "../controls/MobileVylUiButton.ts";
import { MobileVylUiListView } from "../lists/MobileVylUiListView.ts";
import { MobileVylUiContainerView } from "../views/MobileVylUiContainerView.ts";
import { MobileVylUiLinearGradient } from "../views/MobileVylUiLinearGradient.ts";
import type { MobileVylUiVylViewSet } from "./MobileVylUiVylViewSet.ts";
import { MAX_VIEWS } from "./viewportGrid.ts";

const ViewportSelectionListbox_RowHeight = 32;
const ViewportSelectionListbox_Width = 120;
const ViewportSelectionButton_Height = 48;

/** Red in the top byte, alpha in the lowest. */
const Colors = {
  Foreground: 0xffffffff,
  BackgroundOverlay: 0x2a2f34cc,
  ViewportSelectionListbox_Background: 0x00000066,
  ViewportSelectionListbox_Border: 0xffffffa6,
  ViewportSelectionListItem: 0x00000000,
  ViewportSelectionListItem_MouseOver: 0x2c2c34cc,
  ViewportSelectionListItem_Pressed: 0x2c2c34cc,
  ViewportSelectionListItem_Active: 0x008be1e6,
  ViewportSelectionButton_Top: 0x4d575ff2,
  ViewportSelectionButton_Bottom: 0x2a2f34f2,
  ViewportSelectionButton_Top_Hovered: 0x677480f2,
  ViewportSelectionButton_Bottom_Hovered: 0x3c434af2,
  ViewportSelectionButton_Top_Pressed: 0x2a2f34f2,
  ViewportSelectionButton_Bottom_Pressed: 0x4d575ff2,
  ViewportSelectionButton_Top_Active: 0x008be1f2,
  ViewportSelectionButton_Bottom_Active: 0x005a92f2,
  ViewportSelectionButton_Border: 0xffffffa6,
};

/**
 * A row at rest has an alpha of zero, so the list's own background shows through. Active marks a
 * viewport that is there.
 */
const rowBackgrounds: Record<ButtonState, number> = {
  [ButtonState.Normal]: Colors.ViewportSelectionListItem,
  [ButtonState.Disabled]: Colors.ViewportSelectionListItem,
  [ButtonState.MouseOver]: Colors.ViewportSelectionListItem_MouseOver,
  [ButtonState.Pressed]: Colors.ViewportSelectionListItem_Pressed,
  [ButtonState.Active]: Colors.ViewportSelectionListItem_Active,
};
/**
 * Shared by the normal and the disabled state, which therefore look alike. The alpha 0xf2 is 242
 * of 255, about 95 percent.
 */
const idle = [Colors.ViewportSelectionButton_Top, Colors.ViewportSelectionButton_Bottom];
/** From top to bottom. */
const buttonBackgrounds: Record<ButtonState, number[]> = {
  [ButtonState.Normal]: idle,
  [ButtonState.Disabled]: idle,
  [ButtonState.MouseOver]: [
    Colors.ViewportSelectionButton_Top_Hovered,
    Colors.ViewportSelectionButton_Bottom_Hovered,
  ],
  [ButtonState.Pressed]: [
    Colors.ViewportSelectionButton_Top_Pressed,
    Colors.ViewportSelectionButton_Bottom_Pressed,
  ],
  [ButtonState.Active]: [
    Colors.ViewportSelectionButton_Top_Active,
    Colors.ViewportSelectionButton_Bottom_Active,
  ],
};

/**
 * The button is a child of the set, but the list sits in an overlay outside it. Nothing about the
 * viewports is kept here: rows ask the set whenever they are configured or pressed.
 */
export class ViewportSelection {
  readonly #set: MobileVylUiVylViewSet;
  readonly #list: MobileVylUiListView;

  /**
   * Runs inside the set's own constructor, before the set has its viewports container, so only the
   * set's corners and `AddView` may be used here.
   */
  constructor(set: MobileVylUiVylViewSet) {
    this.#set = set;
    const overlay = createOverlay(set);
    const button = createButton(() => {
      overlay.Show();
      overlay.BringToFront();
    });
    button.RightBottomCorner().Align(set.RightBottomCorner(), 4, false, 4);
    set.AddView(button);
    this.#list = this.#createList();
    // The list's lower right corner hangs on the button's upper right one, 4 above it, so the list
    // opens upwards.
    this.#list.RightBottomCorner().Align(button.RightTopCorner(), 0, false, 4);
    overlay.AddView(this.#list);
  }

  /** Viewports have come or gone. */
  Update(): void {
    // The set must change its map before it calls this, because the rows read `HasViewport` anew
    // to show whether they are active.
    this.#list.Update();
  }

  #createList(): MobileVylUiListView {
    const list = new MobileVylUiListView();
    // High enough for a row per possible viewport: the height is 32 times `MAX_VIEWS`.
    list.SetDimensions(ViewportSelectionListbox_Width, ViewportSelectionListbox_RowHeight * MAX_VIEWS);
    list.SetRowHeight(ViewportSelectionListbox_RowHeight);
    list.SetBackgroundColor(Colors.ViewportSelectionListbox_Background);
    list.SetBorderWidth(1);
    list.SetBorderColor(Colors.ViewportSelectionListbox_Border);
    // Makes only the look of a row. Which viewport it stands for, and what a press does, comes
    // with `ConfigureItemView`.
    list.CreateItemView = () => {
      const row = new MobileVylUiButton();
      styleLabel(row, "");
      row.OnApplyStyle((state) => {
        row.SetBackgroundColor(rowBackgrounds[state]);
        return false;
      });
      return row;
    };
    list.ConfigureItemView = (view, viewIndex) => this.#showViewport(view as MobileVylUiButton, viewIndex);
    // The count is fixed, not that of the viewports present: a viewport that is off needs its row
    // too, or it could not be turned on.
    list.SetItemCount(MAX_VIEWS);
    return list;
  }

  /**
   * Indices start at 0 and labels at 1, so index 0 reads "Viewport 1".
   */
  #showViewport(row: MobileVylUiButton, viewIndex: number): void {
    row.SetLabel(`Viewport ${viewIndex + 1}`);
    row.SetActive(this.#set.HasViewport(viewIndex));
    // Asks the set again at the time of the press, as the viewport may have come or gone since the
    // row was configured. Turning on makes the viewport, which already updates this list, and then
    // opens it without an id, leaving the choice of view to the host.
    row.OnPressed(() => {
      if (this.#set.HasViewport(viewIndex)) this.#set.RemoveViewport(viewIndex);
      else this.#set.GetViewport(viewIndex).Open();
    });
  }
}

/** Lies over all that the set shows, hidden at first. A press beside the list closes it. */
function createOverlay(set: MobileVylUiVylViewSet): MobileVylUiContainerView {
  // The overlay goes into the root container rather than the set, so the viewports that are added
  // to the set later are not its siblings.
  const root = MobileVylUiContext.GetContext().GetDefaultViewContext().GetContainerView();
  const overlay = new MobileVylUiContainerView();
  overlay.SetBackgroundColor(Colors.BackgroundOverlay);
  // Tied to two opposite corners of the set, it takes the set's place and size without being its
  // child.
  overlay.LeftTopCorner().Align(set.LeftTopCorner());
  overlay.RightBottomCorner().Align(set.RightBottomCorner());
  overlay.Hide();
  overlay.OnPointerUp = () => {
    overlay.Hide();
    return true;
  };
  root?.AddView(overlay);
  // As the overlay is no child of the set, it has to be taken out of the root by hand when the set
  // ends.
  set._UntilEnd(() => overlay._RemoveFromParent());
  return overlay;
}

/**
 * Shared by the rows and the button that opens the list. Rows pass an empty text and get their
 * real one when they are configured; padding and colour stay as set here.
 */
function styleLabel(button: MobileVylUiButton, text: string): void {
  button.SetLabel(text);
  const label = button.GetLabelView();
  label?.SetTextPadding(8, 0, 8, 0);
  label?.SetTextVerticalAlignment(VerticalAlignment.Middle);
  label?.SetTextColor(Colors.Foreground);
}

function createButton(onPressed: () => void): MobileVylUiButton {
  const button = new MobileVylUiButton();
  button.SetPlatformTargetId("MobileVylUiVylViewSet_Viewports");
  button.SetHeight(ViewportSelectionButton_Height);
  button.GetWidthFromPlatformTarget();
  button.SetCornerRadius(6);
  button.SetBorderWidth(1);
  button.SetBorderColor(Colors.ViewportSelectionButton_Border);
  styleLabel(button, "Viewports");
  // Each call builds a gradient from the two colours of the given state. Pressed swaps the colours
  // of the idle pair, which makes the button look pushed in.
  button.OnApplyStyle((state) => {
    const gradient = new MobileVylUiLinearGradient(
      LinearGradientOrientation.Top_Bottom,
      buttonBackgrounds[state],
    );
    button.SetBackgroundGradient(gradient);
    return false;
  });
  button.OnPressed(onPressed);
  return button;
}
