/** The square button of the tool bars and of the panels that open from them. */
import type { ButtonState } from "../../bridge/enums.ts";
import { MobileVylUiButton } from "../../controls/MobileVylUiButton.ts";
import type { MobileVylUiView } from "../../views/MobileVylUiView.ts";
import { ColorScheme, LayoutScheme } from "./taskManagerSchemes.ts";
import { applyToolGradient } from "./toolButtonStyle.ts";

/** How the buttons around it are arranged. */
export type Flow = "vertical" | "horizontal" | "grid";

/** Where a panel opens: the corner that it starts at, and the axes on which it keeps a gap from there. */
export interface PanelPlace {
  handle: MobileVylUiView;
  left: boolean;
  top: boolean;
}

export class TaskManagerButtonControl extends MobileVylUiButton {
  declare m_flow: Flow;

  constructor() {
    super();
    const { ButtonWidth, ButtonHeight, ButtonCornerRadius, ButtonBorderWidth } = LayoutScheme.current;
    this.SetDimensions(ButtonWidth, ButtonHeight);
    this.SetCornerRadius(ButtonCornerRadius);
    this.SetBorderWidth(ButtonBorderWidth);
    this.SetBorderColor(ColorScheme.current.ToolButtonBorder);
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_flow = "vertical";
  }

  override _OnApplyStyle(state: ButtonState): void {
    super._OnApplyStyle(state);
    applyToolGradient(this, state);
  }

  /** What it stands in has been scrolled. */
  _OnScrolled(): void {}

  _SetFlow(flow: Flow): void {
    this.m_flow = flow;
  }
  /** Below a button of the horizontal bar, right of any other. */
  _GetLayoutProperties(): PanelPlace {
    const isBelow = this.m_flow === "horizontal";
    const handle = isBelow ? this.LeftBottomCorner() : this.RightTopCorner();
    return { handle, left: !isBelow, top: isBelow };
  }

  _SetLabel(text?: string | null): void {
    this.SetLabel(text);
    const label = this.GetLabelView();
    const { SmallMargin, MediumMargin } = LayoutScheme.current;
    label?.SetTextColor(ColorScheme.current.Foreground);
    label?.SetTextSize(15);
    label?.SetTextPadding(SmallMargin, 0, MediumMargin, 0);
  }
}
