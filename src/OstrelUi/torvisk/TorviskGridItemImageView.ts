/** A cell with an image and a caption over its lower end. */
import { HorizontalAlignment, VerticalAlignment } from "../../framework/bridge/enums.ts";
import { MobileVylUiContainerView, MobileVylUiImageView, MobileVylUiTextView } from "../../framework/ui.ts";

const imageInset = 10;
/**
 * Also the label's distance from the image's edges, so that the caption lies inside the border and
 * doesn't cover it.
 */
const borderWidth = 6;

export class TorviskGridItemImageView extends MobileVylUiContainerView {
  declare imageView: MobileVylUiImageView;
  declare label: MobileVylUiTextView;

  constructor() {
    super();
    // Fully transparent, so what is behind the cell shows around the image.
    this.SetBackgroundColor(0x00000000);
    this.imageView = new MobileVylUiImageView();
    this.imageView.SetBorderWidth(borderWidth);
    this.imageView.FitInView(this, imageInset, imageInset, imageInset, imageInset);
    this.label = new MobileVylUiTextView();
    this.label.Configure({
      id: "Label",
      background: 0x00000080,
      height: 24,
      text: {
        size: 17,
        color: 0xffffffff,
        alignment: HorizontalAlignment.Center,
        verticalAlignment: VerticalAlignment.Middle,
      },
    });
    // Held at both sides, the label gets its width from the image: it starts 10 + 6 = 16 from the
    // cell's edge and ends as far from the other. Its height stays 24.
    this.label.AlignLeftToLeft(this.imageView, borderWidth);
    this.label.AlignRightToRight(this.imageView, borderWidth);
    this.label.AlignBottomToBottom(this.imageView, borderWidth);
    // Added after the image, over which its half transparent black background lies.
    this.AddView(this.label);
  }
}
