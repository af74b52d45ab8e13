import { HorizontalAlignment, VerticalAlignment } from "../../framework/bridge/enums.ts";
import { MobileVylUiContainerView, MobileVylUiTextView, type MobileVylUiView } from "../../framework/ui.ts";
import { BasicTextButton } from "../buttons/BasicTextButton.ts";
import { ColorScheme } from "../schemes/ColorScheme.ts";
import { LayoutScheme } from "../schemes/LayoutScheme.ts";

const buttonWidth = 500;
/** With one line the button is as high as others. */
const labelPadding = 12;

/** A description over buttons that lead to the web. They are no wider than the view. */
export class DescribedLinks extends MobileVylUiContainerView {
  declare readonly m_description: MobileVylUiTextView;
  declare readonly m_buttons: BasicTextButton[];

  constructor() {
    super();
    const { MediumMargin: margin } = LayoutScheme.current;
    const description = new MobileVylUiTextView();
    description.Configure({
      text: {
        size: 14,
        color: ColorScheme.current.SignOnInputForeground,
        alignment: HorizontalAlignment.Left,
        verticalAlignment: VerticalAlignment.Top,
      },
    });
    description.SetIsMultiline(true);
    description.GetHeightFromPlatformTarget();
    this.FillV([description], margin, margin, margin, null);
    this.m_description = description;
    this.m_buttons = [];
    this.RequestLayoutChangedCallback();
  }

  /** Below what is there. */
  protected _AddButton(label: string, onPressed: () => void): BasicTextButton {
    const button = new BasicTextButton(onPressed, null, label);
    button.SetWidth(buttonWidth);
    // A long label has several lines.
    const text = button.GetLabelView();
    text?.SetIsMultiline(true);
    text?.SetTextPadding(8, labelPadding, 8, labelPadding);
    button.GetHeightFromPlatformTarget();
    const above: MobileVylUiView = this.m_buttons.at(-1) ?? this.m_description;
    const gap = 2 * LayoutScheme.current.MediumMargin;
    button.TopEdgeMidpoint().Align(above.BottomEdgeMidpoint(), 0, false, gap);
    this.AddView(button);
    this.m_buttons.push(button);
    return button;
  }

  override _OnLayoutChanged(left: number, top: number, width: number, height: number): void {
    const widest = Math.min(buttonWidth, width - 2 * LayoutScheme.current.MediumMargin);
    // Hosts may lay it out before there is room for it.
    if (widest > 0) for (const button of this.m_buttons) button.SetWidth(widest);
    super._OnLayoutChanged(left, top, width, height);
  }
}
