/** The calendar that stands over the screen while a date is picked. A touch outside takes the day that it shows. */
import { HorizontalAlignment, VerticalAlignment } from "../../../framework/bridge/enums.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiDatePickerControl,
  MobileVylUiTextView,
  MobileVylUiViewGroup,
} from "../../../framework/ui.ts";
import { joinOverlays } from "../../dialogs/overlays.ts";
import { LayoutScheme } from "../../schemes/LayoutScheme.ts";
import { l10n } from "../texts.ts";

interface DatePopupOwner {
  onChosen(date: Date | null): void;
  onCleared(): void;
}

const headerHeight = 50;
const buttonWidth = 100;

export class DatePopup {
  readonly #overlay = new MobileVylUiContainerView();
  readonly #picker = new MobileVylUiDatePickerControl();
  readonly #leaveOverlays: () => void;

  constructor(date: Date, owner: DatePopupOwner) {
    const screen = MobileVylUiViewGroup.GetDefaultContainerView() as MobileVylUiContainerView;
    const overlay = this.#overlay;
    const picker = this.#picker;
    const choose = () => owner.onChosen(picker.m_date);
    overlay.FitInView(screen);
    overlay.SetBackgroundColor(75, 75, 75, 150);
    overlay.RegisterPlatformTargetPressGestureListener();
    overlay.OnPressGesture = choose;
    picker.UseSystemViewDimensions();
    picker.Midpoint().Align(overlay.Midpoint());
    picker.SetBackgroundColor(255, 255, 255, 255);
    picker.SetCurrentDate(date);
    overlay.AddView(picker);
    overlay.AddView(this.#CreateHeader(owner));
    screen.AddView(overlay);
    overlay.BringToFront();
    this.#leaveOverlays = joinOverlays({
      IsVisible: () => overlay.IsVisible(),
      OnBackKey: () => {
        choose();
        return true;
      },
    });
  }

  #CreateHeader(owner: DatePopupOwner): MobileVylUiContainerView {
    const header = new MobileVylUiContainerView();
    header.SetBackgroundColor(0xffffffff);
    header.SetHeight(headerHeight);
    header.BottomEdge().Align(this.#picker.TopEdge());
    header.LeftEdge().Align(this.#picker.LeftEdge());
    header.RightEdge().Align(this.#picker.RightEdge());
    const clear = createButton(l10n.BUTTON_Clear, () => owner.onCleared());
    clear.LeftTopCorner().Align(header.LeftTopCorner());
    header.AddView(clear);
    const today = createButton(l10n.BUTTON_Today, () => this.#picker.SetCurrentDate(new Date()));
    today.RightTopCorner().Align(header.RightTopCorner());
    header.AddView(today);
    return header;
  }

  Close(): void {
    this.#leaveOverlays();
    this.#overlay._RemoveFromParent();
  }
}

function createButton(text: string, onPress: () => void): MobileVylUiTextView {
  const button = new MobileVylUiTextView();
  button.SetText(text);
  button.SetDimensions(buttonWidth, headerHeight);
  button.SetTextColor(0x000000ff);
  button.SetTextSize(LayoutScheme.current.ButtonFontSize);
  button.SetTextAlignment(HorizontalAlignment.Center);
  button.SetTextVerticalAlignment(VerticalAlignment.Middle);
  button.RegisterPlatformTargetPressGestureListener();
  button.OnPressGesture = onPress;
  return button;
}
