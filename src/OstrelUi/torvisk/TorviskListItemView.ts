/** A row with one line of text, after an icon if the list asks for it. */
import { MobileVylUiContainerView, MobileVylUiImageView, MobileVylUiTextView } from "../../framework/ui.ts";
import { DeviceIsPhone } from "../device.ts";

export class TorviskListItemView extends MobileVylUiContainerView {
  /** The view type of rows with an icon. */
  static readonly iconViewType = "TorviskListItemIconView";

  declare label: MobileVylUiTextView;
  declare icon?: MobileVylUiImageView;

  constructor(viewType?: string) {
    super();
    const isPhone = DeviceIsPhone();
    this.label = new MobileVylUiTextView();
    this.label.Configure({
      id: "Label",
      margin: isPhone ? [8, 2, 8, 2] : [10, 8, 2, 8],
      text: { size: isPhone ? 16 : 24 },
    });
    if (viewType !== TorviskListItemView.iconViewType) {
      this.FillH([this.label]);
      return;
    }
    this.icon = new MobileVylUiImageView();
    this.icon.Configure({ width: 32, height: 32, margin: [10, 6, 10, 6] });
    this.FillH([this.icon, this.label]);
  }
}
