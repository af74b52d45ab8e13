/** A saved view as its picture, with the name over its lower end. A press opens it. */
import { HorizontalAlignment, ImageStretchMode, VerticalAlignment } from "../../../framework/bridge/enums.ts";
import { Message } from "../../../framework/bridge/Message.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import { toText } from "../../../framework/controls/toText.ts";
import { ConfigurableUiManager, type VylViewportControl } from "../../../framework/screens/index.ts";
import {
  MobileVylUiAbsolutePath,
  MobileVylUiContainerView,
  MobileVylUiImageView,
  MobileVylUiResourcePath,
  MobileVylUiTextView,
} from "../../../framework/ui.ts";
import { FTI_SAVED_VIEWS_SELECTED } from "../../../gen/features.ts";
import { APPSTATE_GPS_State } from "../../../gen/keys.ts";
import { MVC_COMMAND_SHOW_POPUP_MESSAGE, ORVENDEL_MESSAGE_SavedViewChanged } from "../../../gen/messages.ts";
import { Analytics } from "../../../OstrelUi/services/Analytics.ts";
import { RemoveFileProtocolPrefix } from "../../../OstrelUi/text/names.ts";
import type { OstrelUiSearchBox } from "../../../OstrelUi/widgets/OstrelUiSearchBox.ts";
import { GPS_STATE_CENTER, GPS_STATE_CENTER_ROTATE, GPS_STATE_OFF } from "../../GPS.ts";
import { logFlurry } from "../../logFlurry.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import type { ViewRecord } from "../../savedViews.ts";
import { ColorScheme } from "../../schemes.ts";

const pictureHeight = 244;
const labelHeight = 24;

export class SavedViewsGridItemImageView extends MobileVylUiContainerView {
  declare readonly imageView: MobileVylUiImageView;
  declare readonly label: MobileVylUiTextView;
  /**
   * `declare` emits no field, so a value set while the base constructor runs isn't reset to
   * undefined when this constructor goes on.
   */
  declare m_savedView: ViewRecord | null;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_savedView = null;
  }

  /** The box's keyboard closes when the view opens. */
  constructor(searchBox: OstrelUiSearchBox) {
    super();
    const picture = new MobileVylUiImageView();
    picture.SetHeight(pictureHeight);
    picture.AlignLeftToLeft(this, 8);
    picture.AlignRightToRight(this, 8);
    picture.AlignTopToTop(this);
    picture.SetImageStretchMode(ImageStretchMode.Fill);
    // Neither the picture nor the label takes pointer events, because the press belongs to the
    // whole cell, through the gesture registered below.
    picture.SetDisablePointerEvents();
    this.AddView(picture);
    this.imageView = picture;

    const label = new MobileVylUiTextView();
    label.Configure({
      id: "Label",
      height: labelHeight,
      background: 0x00000080,
      text: {
        size: 14,
        color: ColorScheme.current.DrawerForeground,
        alignment: HorizontalAlignment.Center,
        verticalAlignment: VerticalAlignment.Middle,
      },
    });
    // Tied to the picture and not to the cell, so the label keeps the picture's inset of 8 on both
    // sides and covers the lowest 24 of its 244.
    label.AlignLeftToLeft(picture);
    label.AlignRightToRight(picture);
    label.AlignBottomToBottom(picture);
    label.SetDisablePointerEvents();
    this.AddView(label);
    this.label = label;

    this.SetPointerDownBackgroundColor(ColorScheme.current.DrawerRowPressed);
    this.RegisterPlatformTargetPressGestureListener();
    // The view is read when the press comes and not when the cell is made, so a cell that has been
    // given another view opens the one it shows now. Before the first SetSavedView it is null and
    // a press does nothing.
    this.OnPressGesture = () => {
      if (!this.m_savedView) return;
      searchBox.RequestKeyboardClose();
      openInModelViewer(this.m_savedView);
    };
  }

  /**
   * Can be called again on the same cell. It replaces the record, the name and the picture
   * together, so that what is shown and what a press opens stay the same view.
   */
  SetSavedView(savedView: ViewRecord): void {
    this.m_savedView = savedView;
    this.label.SetText(toText(savedView.name));
    const { thumbnailFileName } = savedView;
    // The cell may have shown another view.
    this.imageView.SetPath(
      thumbnailFileName
        ? new MobileVylUiAbsolutePath(RemoveFileProtocolPrefix(thumbnailFileName))
        : new MobileVylUiResourcePath("empty.png"),
    );
  }
}

/**
 * Without a `vylView` control the opening itself is skipped, but the position is still dealt with
 * and the messages still go out.
 */
function openInModelViewer({ id }: ViewRecord): void {
  Analytics.trackFeature(FTI_SAVED_VIEWS_SELECTED);
  logFlurry("Saved_Views_Selected");
  // "42" is opened as the number 42. "9007199254740993" can't be held exactly by a number, so it
  // fails the safe integer test and goes on as the string. So does an id that parses to NaN.
  const number = Number.parseInt(id, 10);
  ConfigurableUiManager.GetManager()
    .Frontstage("modelViewer")
    .GetControl<VylViewportControl>("vylView")
    // A number that is too large would be another view's.
    ?.OpenView(Number.isSafeInteger(number) ? number : id);
  // Not waited for: the state is read asynchronously, so the two messages below don't depend on
  // its answer.
  stopFollowingPosition();
  // Sent over both channels, with empty data: a listener learns that the view has changed, but not
  // which one it is now.
  MobileVyl.Messages.Send(new Message(ORVENDEL_MESSAGE_SavedViewChanged, {}));
  MobileVyl.Messages.SendToUiThread(new Message(ORVENDEL_MESSAGE_SavedViewChanged, {}));
}

/** Else the view would move away from what was chosen. */
function stopFollowingPosition(): void {
  // With no stored state the fallback is off, which ends the callback at its first line.
  MobileVyl.AbstractUiState.GetValue(APPSTATE_GPS_State, GPS_STATE_OFF).Then((state) => {
    // Just the two centring states move the picture. Any other state is left alone, and the user
    // gets no message about it.
    if (state !== GPS_STATE_CENTER && state !== GPS_STATE_CENTER_ROTATE) return;
    const message = OrvendelUi.l10n.Message_TurnOffGPSFromSwitchViewCenter;
    MobileVyl.Messages.SendToUiThread(new Message(MVC_COMMAND_SHOW_POPUP_MESSAGE, { message }));
    MobileVyl.AbstractUiState.SetValue(APPSTATE_GPS_State, GPS_STATE_OFF);
  });
}
