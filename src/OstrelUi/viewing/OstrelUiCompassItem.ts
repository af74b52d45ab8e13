/**
 * The tool bars' north button: its arrow turns with the view, and a press turns the view back. Where north is up there is nothing
 * to turn, and it hides, unless the layout wants it always.
 */
import { ButtonState, FontWeight, VerticalAlignment } from "../../framework/bridge/enums.ts";
import { Message } from "../../framework/bridge/Message.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import {
  type TaskManager,
  type TaskManagerItem,
  TaskManagerItemButtonControl,
} from "../../framework/screens/index.ts";
import { MobileVylUiImageView, MobileVylUiResourcePath, MobileVylUiTextView } from "../../framework/ui.ts";
import { englishTexts } from "../../gen/englishTexts.ts";
import { Analytics } from "../services/Analytics.ts";
import { LocalizeStrings } from "../text/localisation.ts";

const texts = englishTexts("Tools", ["Label_NorthAbbrev"]);

/** An active button looks as it did before. */
const pictures: Partial<Record<ButtonState, string>> = {
  [ButtonState.Normal]: "compass_arrow.png",
  [ButtonState.Disabled]: "compass_arrow.png",
  [ButtonState.MouseOver]: "compass_arrow_mouseover.png",
  [ButtonState.Pressed]: "compass_arrow_pressed.png",
};

export class OstrelUiCompassItem extends TaskManagerItemButtonControl {
  declare m_alwaysVisible: boolean;
  /** The use of which feature a press is. */
  declare m_tapFeatureTrackingID: string | null;
  /** In degrees, as the host told it last. Null once it counts no more, so that the same one is taken again. */
  declare m_angle: number | null;
  declare m_image: MobileVylUiImageView | null;
  declare m_text: MobileVylUiTextView | null;

  constructor(taskManager: TaskManager, item: TaskManagerItem) {
    super(taskManager, item);
    this.SetBackgroundColor(0);
    this.SetBorderWidth(0);
    item.GetOption("alwaysVisible", (value) => {
      this.m_alwaysVisible = value === true;
    });
    item.GetOption("tapFeatureTrackingID", (value) => {
      this.m_tapFeatureTrackingID = value || null;
    });
    this.m_image = new MobileVylUiImageView();
    this.m_image.SetDisablePointerEvents();
    this.m_image.FitInView(this);
    this.m_text = this._AddText();
    this.UpdateStyle();

    this.AddBoundEventListener("Ostrel.Message.CompassAngle", (message) => this._OnCompassAngle(message));
    this.AddBoundEventListener("Ostrel.Message.CompassChangeVisibility", (message) =>
      this._OnCompassChangeVisibility(message.GetData()?.Visible),
    );
    this.AddBoundEventListener("Ostrel.Message.CompassChangeAlwaysVisible", (message) =>
      this._OnCompassChangeAlwaysVisible(message.GetData()?.alwaysVisible),
    );
    this.AddBoundEventListener("MobileVyl.Message.ViewOpened", () => this._OnViewOpened());
    this._TakeLatest(
      "angle",
      MobileVyl.Project.RequestApplicationQuery("Ostrel.Query.CompassGetAngle", {}),
      (answer) => this.SetCompassAngle(answer?.angle),
    );
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_alwaysVisible = false;
    this.m_tapFeatureTrackingID = null;
    this.m_angle = null;
    this.m_image = null;
    this.m_text = null;
  }

  private _AddText(): MobileVylUiTextView {
    const text = new MobileVylUiTextView();
    text.SetHeight(32);
    text.GetWidthFromPlatformTarget();
    text.SetTextSize(16);
    text.SetTextWeight(FontWeight.Bold);
    text.SetTextColor(0xffffffff);
    text.SetTextVerticalAlignment(VerticalAlignment.Bottom);
    if (this.IsWpfPlatform()) text.SetTextPadding(3, 0, 0, 0);
    text.SetDisablePointerEvents();
    text.Midpoint().Align(this.Midpoint());
    this.AddView(text);
    LocalizeStrings("Tools", texts, () => {
      if (!text.__destroyed) text.SetText(texts.Label_NorthAbbrev);
    });
    return text;
  }

  // It is the button that is shown or hidden, however much of the screen is.

  private _SetShown(isShown: boolean): void {
    if (isShown === this.m_visible) return;
    if (isShown) this.Show();
    else this.Hide();
  }

  SetCompassAngle(angle: unknown): void {
    if (typeof angle !== "number" || angle === this.m_angle) return;
    this.m_angle = angle;
    if (!this.m_alwaysVisible) this._SetShown(angle !== 0);
    this.m_image?.SetRotation(angle);
    this.m_text?.SetRotation(angle);
  }
  _OnCompassAngle(message: Message): void {
    // The first answer may be still to come. It is older.
    this._ForgetQuestion("angle");
    this.SetCompassAngle(message.GetData()?.angle);
  }
  /** Whatever angle comes next counts, also the same. */
  private _ForgetAngle(): void {
    this.m_angle = null;
    if (!this.m_alwaysVisible) this._SetShown(false);
  }
  _OnViewOpened(): void {
    this._ForgetAngle();
  }
  _OnCompassChangeVisibility(isVisible: unknown): void {
    if (typeof isVisible === "boolean") this._SetShown(isVisible);
  }
  _OnCompassChangeAlwaysVisible(alwaysVisible: unknown): void {
    if (typeof alwaysVisible !== "boolean" || alwaysVisible === this.m_alwaysVisible) return;
    this.m_alwaysVisible = alwaysVisible;
    if (alwaysVisible) this._SetShown(true);
    else if (!this.m_angle) this._SetShown(false);
  }

  /** The host turns the view. */
  override _OnPressed(): void {
    this._ForgetAngle();
    if (this.m_tapFeatureTrackingID) Analytics.trackFeature(this.m_tapFeatureTrackingID);
    MobileVyl.Messages.Send(new Message("Ostrel.Message.CompassItemTap", {}));
  }

  /** Nothing is drawn behind the round picture. */
  override _OnApplyStyle(state: ButtonState): void {
    const picture = pictures[state];
    if (picture) this.m_image?.SetPath(new MobileVylUiResourcePath(picture));
  }
  /** The arrow is its icon. */
  override ShowIcon(): void {}
}
