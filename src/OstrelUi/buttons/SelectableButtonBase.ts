/** A button that is selected or not, as a record of colours says. A bar at its left edge may tell it as well. */
import { ButtonState, FontWeight } from "../../framework/bridge/enums.ts";
import { MobileVylUiButton, MobileVylUiTextView, MobileVylUiView } from "../../framework/ui.ts";

export interface SelectableButtonStyle {
  selectedIndicatorColor: number;
  unselectedIndicatorColor: number;
  selectedBackgroundColor: number;
  unselectedBackgroundColor: number;
  selectedTextColor: number;
  unselectedTextColor: number;
  /** Whether the button has the bar. */
  selectionIndicator: boolean;
}

const indicatorWidth = 8;

export abstract class SelectableButtonBase extends MobileVylUiButton {
  declare m_style: SelectableButtonStyle;
  declare m_selectionIndicator: MobileVylUiView | null;
  declare m_selectableLabelView: MobileVylUiTextView | null;

  constructor(style?: SelectableButtonStyle | null) {
    super();
    this.m_style = style ?? this._GetDefaultStyle();
    if (this.m_style.selectionIndicator) {
      const indicator = new MobileVylUiView();
      indicator.SetWidth(indicatorWidth);
      indicator.AlignLeftToLeft(this);
      indicator.AlignTopToTop(this);
      indicator.AlignBottomToBottom(this);
      this.AddView(indicator);
      this.m_selectionIndicator = indicator;
    }
    this.OnApplyStyle((state) => this.ApplyStyle(state));
    this.SetSelected(false);
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_selectionIndicator = null;
    this.m_selectableLabelView = null;
  }

  protected abstract _GetDefaultStyle(): SelectableButtonStyle;
  /** Between the bar and the label. */
  protected abstract _GetLabelInset(): number;

  SetSelected(selected: boolean): void {
    this.SetActive(selected);
  }

  // The label keeps clear of the bar, where the framework's would fill the button.

  override SetLabel(text?: string | null): void {
    this.m_selectableLabelView ??= this._CreateSelectableLabel();
    this.m_selectableLabelView.SetText(text);
  }
  override GetLabelView(): MobileVylUiTextView | null {
    return this.m_selectableLabelView;
  }
  private _CreateSelectableLabel(): MobileVylUiTextView {
    const label = new MobileVylUiTextView();
    label.SetIsMultiline(false);
    label.SetDisablePointerEvents();
    if (this.m_selectionIndicator) label.AlignLeftToRight(this.m_selectionIndicator, this._GetLabelInset());
    else label.AlignLeftToLeft(this);
    label.AlignTopToTop(this);
    label.AlignRightToRight(this);
    label.AlignBottomToBottom(this);
    this.AddView(label);
    return label;
  }

  ApplyStyle(state: ButtonState): void {
    const isSelected = state === ButtonState.Pressed || state === ButtonState.Active;
    const isHighlighted = isSelected || state === ButtonState.MouseOver;
    const style = this.m_style;
    const label = this.m_selectableLabelView;
    this.SetBackgroundColor(isHighlighted ? style.selectedBackgroundColor : style.unselectedBackgroundColor);
    label?.SetTextColor(isHighlighted ? style.selectedTextColor : style.unselectedTextColor);
    // The mouse leaves these as they are.
    if (state !== ButtonState.MouseOver) {
      const color = isSelected ? style.selectedIndicatorColor : style.unselectedIndicatorColor;
      this.m_selectionIndicator?.SetBackgroundColor(color);
      label?.SetTextWeight(isSelected ? FontWeight.Bold : FontWeight.Normal);
    }
    // Desktop hosts don't draw the button anew by themselves.
    if (this.IsWpfPlatform()) this.RequestSystemViewLayout();
  }
}
