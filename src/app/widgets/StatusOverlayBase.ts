/** Dims a container while the host is busy, and says with what. Derived classes show how far it is. */
import { HorizontalAlignment } from "../../framework/bridge/enums.ts";
import { MobileVylUiContainerView, MobileVylUiTextView } from "../../framework/ui.ts";

export abstract class StatusOverlayBase extends MobileVylUiContainerView {
  declare parentView: MobileVylUiContainerView | null;
  declare readonly statusView: MobileVylUiTextView;

  /** It doesn't join the container yet. */
  constructor(parentView: MobileVylUiContainerView) {
    super();
    this.parentView = parentView;
    this.LeftTopCorner().Align(parentView.LeftTopCorner());
    this.RightBottomCorner().Align(parentView.RightBottomCorner());
    this.SetBackgroundColor(0x00000080);

    const status = new MobileVylUiTextView();
    status.Configure({
      width: 300,
      text: { size: 22, color: 0xffffffff, alignment: HorizontalAlignment.Center },
    });
    status.SetIsMultiline(true);
    status.GetHeightFromPlatformTarget();
    status.Midpoint().Align(this.Midpoint());
    this.AddView(status);
    this.statusView = status;
  }

  override _OnDestroy(): void {
    super._OnDestroy();
    this.parentView = null;
  }
}
