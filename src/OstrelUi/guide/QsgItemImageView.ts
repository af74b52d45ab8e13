/*
 * Builds a slide from three views stacked downwards, each hung on the one before: the title on
 * top, the text under it, and the picture in the height that is left. The picture's margins are
 * read while the constructor runs, so the defaults must be set by then. The text is placed with
 * the device kind known at the start, and again when the looked-up kind arrives or the screen is
 * resized, so placing it has to bear repetition.
 */
import {
  HorizontalAlignment,
  ImageStretchMode,
  LineBreakMode,
  VerticalAlignment,
} from "../../framework/bridge/enums.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiContext,
  MobileVylUiImageView,
  MobileVylUiTextView,
  MobileVylUiWebView,
} from "../../framework/ui.ts";
import { DeviceIsPhone } from "../device.ts";

const white = 0xffffffff;
const phoneInset = 6;
const usualInset = 50;

/** One slide of a guide: a title over a short text, and a picture below them. */
export class QsgItemImageView extends MobileVylUiContainerView {
  declare readonly label: MobileVylUiTextView;
  declare readonly body: MobileVylUiWebView;
  declare readonly imageView: MobileVylUiImageView;
  /**
   * `declare` emits no field of its own, so nothing set by _SetDefaults is overwritten once
   * super() returns.
   */
  declare sidePadding: number;
  declare topPadding: number;
  /** Leaves room for the dots. */
  declare bottomPadding: number;
  declare m_isPhone: boolean;

  /** The text's height goes by the container; without one by the screen. */
  constructor(pageModalContainer: MobileVylUiContainerView | null, position: number) {
    super();
    this.SetBackgroundColor(white);

    this.label = new MobileVylUiTextView();
    this.label.Configure({
      id: "Label",
      height: 24,
      background: 0x00000080,
      text: {
        size: 17,
        color: white,
        alignment: HorizontalAlignment.Center,
        verticalAlignment: VerticalAlignment.Middle,
        lineBreakMode: LineBreakMode.TruncateTail,
      },
    });
    this.FillV([this.label], 0, 0, 0, null);

    // Slide 0 takes web view 1, slide 1 takes web view 2.
    this.body = MobileVylUiWebView.GetPreloadedWebView(position + 1);
    this.body.Configure({ id: "Body", background: white });
    this.body.AlignTopToBottom(this.label);
    this.AddView(this.body);

    this.imageView = new MobileVylUiImageView();
    this.imageView.Configure({ id: "Image", background: white });
    this.imageView.SetImageStretchMode(ImageStretchMode.Fit);
    this.imageView.AlignLeftToLeft(this, this.sidePadding);
    this.imageView.AlignRightToRight(this, this.sidePadding);
    // With slide and container both 600 high, the text ends at 24 + 150 = 174, so the picture runs
    // from 180 to 560.
    this.imageView.AlignTopToBottom(this.body, this.topPadding);
    this.imageView.AlignBottomToBottom(this, this.bottomPadding);
    this.AddView(this.imageView);

    this._PlaceBody(pageModalContainer);
    this._TakeLatest(
      "the kind of device",
      MobileVyl.AbstractUiState.GetValue("QuorvelIsPhone", this.m_isPhone),
      (isPhone) => {
        // Anything but true, undefined included, gives the wide inset.
        this.m_isPhone = isPhone === true;
        this._PlaceBody(pageModalContainer);
      },
    );
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.sidePadding = 6;
    this.topPadding = 6;
    this.bottomPadding = 40;
    this.m_isPhone = DeviceIsPhone();
  }

  /**
   * The text gets a quarter of the container's height, 200 for 800, and 0 when there is no
   * container.
   */
  private _PlaceBody(reference: MobileVylUiContainerView | null): void {
    const inset = this.m_isPhone ? phoneInset : usualInset;
    this.body.AlignLeftToLeft(this.label, inset);
    this.body.AlignRightToRight(this.label, inset);
    const container = reference ?? MobileVylUiContext.GetContext().GetDefaultViewContext().GetContainerView();
    this.body.SetHeight((container?.GetHeight() ?? 0) / 4);
  }

  /** For a new size of the screen. */
  Resize(): void {
    if (!this.__destroyed) this._PlaceBody(null);
  }
  HideText(): void {
    this.body.Hide();
  }
  ShowText(): void {
    this.body.Show();
  }
}
