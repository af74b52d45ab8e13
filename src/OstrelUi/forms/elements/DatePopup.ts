/** The calendar that stands over the screen while a date is picked. A press beside it takes the day that it shows. */
import { HorizontalAlignment } from "../../../framework/bridge/enums.ts";
import {
  MobileVylUiButton,
  MobileVylUiContainerView,
  MobileVylUiDatePickerControl,
  type MobileVylUiView,
} from "../../../framework/ui.ts";
import { Cover } from "../../dialogs/Cover.ts";
import { LayoutScheme } from "../../schemes/LayoutScheme.ts";
import { l10n } from "../texts.ts";

interface DatePopupEvents {
  /** None when it was cleared in the calendar itself. */
  onChosen(date: Date | null): void;
  onCleared(): void;
  /** The day was taken by the return key. */
  onReturn(): void;
  /** Nothing was picked, as with the back key. */
  onLeft(): void;
}

const headerHeight = 50;
const buttonWidth = 100;

export class DatePopup {
  readonly cover: Cover;
  readonly picker = new MobileVylUiDatePickerControl();
  readonly header = new MobileVylUiContainerView();
  readonly clearButton: MobileVylUiButton;
  readonly todayButton: MobileVylUiButton;
  /** Takes the day that it shows. */
  readonly choose: () => void;

  constructor(
    owner: MobileVylUiView,
    date: Date,
    { onChosen, onCleared, onReturn, onLeft }: DatePopupEvents,
  ) {
    const { picker, header } = this;
    const cover = new Cover({ owner, color: 0x4b4b4b96, close: onLeft });
    this.cover = cover;
    this.choose = () => onChosen(picker.m_date);
    cover.OnPressGesture = this.choose;
    picker.UseSystemViewDimensions();
    picker.Midpoint().Align(cover.Midpoint());
    picker.SetBackgroundColor(255, 255, 255, 255);
    picker.SetCurrentDate(date);
    picker.OnReturnKeyPress = () => {
      this.choose();
      onReturn();
    };
    // The first one there, so that keys begin with it.
    cover.AddView(picker);
    header.Configure({ background: 0xffffffff, height: headerHeight });
    header.AlignBottomToTop(picker);
    header.AlignLeftToLeft(picker);
    header.AlignRightToRight(picker);
    cover.AddView(header);
    // Presses on either aren't beside the calendar.
    for (const view of [picker, header]) view.RegisterPlatformTargetPressGestureListener();
    this.clearButton = createButton(l10n.BUTTON_Clear, onCleared);
    this.clearButton.LeftTopCorner().Align(header.LeftTopCorner());
    header.AddView(this.clearButton);
    this.todayButton = createButton(l10n.BUTTON_Today, () => picker.SetCurrentDate(new Date()));
    this.todayButton.RightTopCorner().Align(header.RightTopCorner());
    header.AddView(this.todayButton);
    cover.Open();
  }

  Close(): void {
    this.cover.Close();
    this.cover._RemoveFromParent();
  }
}

function createButton(text: string, onPressed: () => void): MobileVylUiButton {
  const button = new MobileVylUiButton();
  button.SetLabel(text);
  button.SetDimensions(buttonWidth, headerHeight);
  const label = button.GetLabelView();
  label?.SetTextColor(0x000000ff);
  label?.SetTextSize(LayoutScheme.current.ButtonFontSize);
  label?.SetTextAlignment(HorizontalAlignment.Center);
  button.OnPressed(onPressed);
  return button;
}
