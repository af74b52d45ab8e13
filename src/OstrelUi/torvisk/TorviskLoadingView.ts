/** A spinner over its caption, without a card, as large as both. */
import { MobileVylUiContainerView, MobileVylUiTextView } from "../../framework/ui.ts";
import { MobileVylUiSpinnerView } from "../widgets/MobileVylUiSpinnerView.ts";

export class TorviskLoadingView extends MobileVylUiContainerView {
  declare spinner: MobileVylUiSpinnerView;
  declare label: MobileVylUiTextView;
  declare textColor: number;
  declare sizeFixed: boolean;

  constructor(lightBackground = false) {
    super();
    this.sizeFixed = false;
    this.textColor = lightBackground ? 0x000000ff : 0xffffffff;
    // A provisional size, which holds until `FixLayout` knows the real sizes of both children.
    this.Configure({ background: 0x00000000, width: 200, height: 74 });

    this.spinner = new MobileVylUiSpinnerView();
    this.spinner.SetPlatformTargetId("Spinner_Loading");
    // The spinner hangs from the top edge and the caption stands on the bottom edge. They meet
    // without overlapping once the height is the sum of theirs.
    this.spinner.TopEdgeMidpoint().Align(this.TopEdgeMidpoint());
    if (lightBackground) this.spinner.SetDark(true);

    this.label = new MobileVylUiTextView();
    this.label.Configure({
      id: "Text_Loading",
      background: 0x00000000,
      text: { text: "Loading...", size: 24, color: this.textColor },
    });
    // The platform measures the caption, so its size is known only after a layout.
    this.label.GetWidthFromPlatformTarget();
    this.label.GetHeightFromPlatformTarget();
    this.label.LeftBottomCorner().Align(this.LeftBottomCorner());

    // Either child may be laid out first, so both report to `FixLayout`, and the call that finds
    // both sizes known does the work.
    for (const view of [this.spinner, this.label]) {
      view.RequestLayoutChangedCallback();
      view.OnLayoutChanged = () => this.FixLayout();
      this.AddView(view);
    }
  }

  /**
   * Takes the larger width and the sum of the heights: a spinner of 50 by 50 over a caption of 120
   * by 24 gives 120 by 74.
   */
  FixLayout(): void {
    const { spinner, label } = this;
    const isLaidOut = spinner.GetWidth() >= 0 && spinner.GetHeight() >= 0;
    if (this.sizeFixed || !isLaidOut || label.GetWidth() <= 0 || label.GetHeight() <= 0) return;
    // Set before the resize, so that a layout callback that follows from it returns at once. The
    // size is fixed only once and does not follow later changes of the caption.
    this.sizeFixed = true;
    this.SetDimensions(
      Math.max(spinner.GetWidth(), label.GetWidth()),
      spinner.GetHeight() + label.GetHeight(),
    );
  }
  StartAnimating(): void {
    this.spinner.StartAnimating();
  }
  StopAnimating(): void {
    this.spinner.StopAnimating();
  }
}
