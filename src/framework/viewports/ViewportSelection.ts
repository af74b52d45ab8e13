/** The button of a set of viewports, and the list that it opens: a press on a row turns that viewport on or off. */
import { ButtonState, LinearGradientOrientation, VerticalAlignment } from "../bridge/enums.ts";
import { MobileVylUiContext } from "../bridge/MobileVylUiContext.ts";
import { MobileVylUiButton } from "../controls/MobileVylUiButton.ts";
import { MobileVylUiListView } from "../lists/MobileVylUiListView.ts";
import { MobileVylUiContainerView } from "../views/MobileVylUiContainerView.ts";
import { MobileVylUiLinearGradient } from "../views/MobileVylUiLinearGradient.ts";
import type { MobileVylUiVylViewSet } from "./MobileVylUiVylViewSet.ts";
import { MAX_VIEWS } from "./viewportGrid.ts";

const rowHeight = 32;
const white = 0xffffffff;
const border = 0xffffffa6;

const rowBackgrounds: Record<ButtonState, number> = {
  [ButtonState.Normal]: 0x00000000,
  [ButtonState.Disabled]: 0x00000000,
  [ButtonState.MouseOver]: 0x2c2c34cc,
  [ButtonState.Pressed]: 0x2c2c34cc,
  [ButtonState.Active]: 0x008be1e6,
};
/** From top to bottom. */
const buttonBackgrounds: Record<ButtonState, [top: number, bottom: number]> = {
  [ButtonState.Normal]: [0x4d575ff2, 0x2a2f34f2],
  [ButtonState.Disabled]: [0x4d575ff2, 0x2a2f34f2],
  [ButtonState.MouseOver]: [0x677480f2, 0x3c434af2],
  [ButtonState.Pressed]: [0x2a2f34f2, 0x4d575ff2],
  [ButtonState.Active]: [0x008be1f2, 0x005a92f2],
};

export class ViewportSelection {
  readonly #set: MobileVylUiVylViewSet;
  readonly #list: MobileVylUiListView;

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
    this.#list.RightBottomCorner().Align(button.RightTopCorner(), 0, false, 4);
    overlay.AddView(this.#list);
  }

  /** Viewports have come or gone. */
  Update(): void {
    this.#list.Update();
  }

  #createList(): MobileVylUiListView {
    const list = new MobileVylUiListView();
    list.SetDimensions(120, rowHeight * MAX_VIEWS);
    list.SetRowHeight(rowHeight);
    list.SetBackgroundColor(0x00000066);
    list.SetBorderWidth(1);
    list.SetBorderColor(border);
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
    list.SetItemCount(MAX_VIEWS);
    return list;
  }

  #showViewport(row: MobileVylUiButton, viewIndex: number): void {
    row.SetLabel(`Viewport ${viewIndex + 1}`);
    row.SetActive(this.#set.HasViewport(viewIndex));
    row.OnPressed(() => {
      if (this.#set.HasViewport(viewIndex)) this.#set.RemoveViewport(viewIndex);
      else this.#set.GetViewport(viewIndex).Open();
    });
  }
}

/** Lies over all that the set shows, hidden at first. A press beside the list closes it. */
function createOverlay(set: MobileVylUiVylViewSet): MobileVylUiContainerView {
  const root = MobileVylUiContext.GetContext().GetDefaultViewContext().GetContainerView();
  const overlay = new MobileVylUiContainerView();
  overlay.SetBackgroundColor(0x2a2f34cc);
  overlay.LeftTopCorner().Align(set.LeftTopCorner());
  overlay.RightBottomCorner().Align(set.RightBottomCorner());
  overlay.Hide();
  overlay.OnPointerUp = () => {
    overlay.Hide();
    return true;
  };
  root?.AddView(overlay);
  set._UntilEnd(() => overlay._RemoveFromParent());
  return overlay;
}

function styleLabel(button: MobileVylUiButton, text: string): void {
  button.SetLabel(text);
  const label = button.GetLabelView();
  label?.SetTextPadding(8, 0, 8, 0);
  label?.SetTextVerticalAlignment(VerticalAlignment.Middle);
  label?.SetTextColor(white);
}

function createButton(onPressed: () => void): MobileVylUiButton {
  const button = new MobileVylUiButton();
  button.SetPlatformTargetId("MobileVylUiVylViewSet_Viewports");
  button.SetHeight(48);
  button.GetWidthFromPlatformTarget();
  button.SetCornerRadius(6);
  button.SetBorderWidth(1);
  button.SetBorderColor(border);
  styleLabel(button, "Viewports");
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
