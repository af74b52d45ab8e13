/** A slider that counts only while the switch above it is on. */
import {
  MobileVylUiContainerView,
  type MobileVylUiIconView,
  MobileVylUiSliderControl,
  MobileVylUiView,
} from "../../../framework/ui.ts";
import { CreateResourceIconView } from "../../../OstrelUi/icons.ts";
import type { LabeledSwitch } from "./LabeledSwitch.ts";
import { coverColor } from "./shared.ts";

export interface SliderGroup {
  toggle: LabeledSwitch;
  sliderPane: MobileVylUiContainerView;
  /** Pictures of the least and the most. */
  sliderMin: MobileVylUiIconView;
  sliderMax: MobileVylUiIconView;
  slider: MobileVylUiSliderControl;
  /** Lies over the slider while the switch is off. */
  sliderDisablePane: MobileVylUiView;
}

/** Hosts may also tell of a position that the slider was given: nobody has chosen that one. */
class ChoiceSlider extends MobileVylUiSliderControl {
  override _OnValueChanged(position: number): unknown {
    return position === this.m_currentValue ? undefined : super._OnValueChanged(position);
  }
  /** It may come before the last change is told. */
  override _OnDragCompleted(position: number): unknown {
    this._OnValueChanged(position);
    return super._OnDragCompleted(position);
  }
}

const paneHeight = 48;
const iconSize = 24;
const black = 0x000000ff;

/** Makes the group's views. The caller adds the pane. */
export function CreateSliderPane(
  group: Pick<SliderGroup, "toggle"> & Partial<SliderGroup>,
  minIcon: string,
  maxIcon: string,
): asserts group is SliderGroup {
  const pane = new MobileVylUiContainerView();
  pane.SetHeight(paneHeight);
  pane.AlignTopToBottom(group.toggle, 10);
  pane.AlignLeftToLeft(group.toggle);
  pane.AlignRightToRight(group.toggle);

  const least = CreateResourceIconView(minIcon, black, iconSize, iconSize);
  least.LeftEdgeMidpoint().Align(pane.LeftEdgeMidpoint());
  const most = CreateResourceIconView(maxIcon, black, iconSize, iconSize);
  most.RightEdgeMidpoint().Align(pane.RightEdgeMidpoint());
  const slider = new ChoiceSlider();
  slider.VerticalAxisCenterline().Align(pane.VerticalAxisCenterline());
  slider.AlignLeftToRight(least);
  slider.AlignRightToLeft(most);
  slider.GetHeightFromPlatformTarget();
  for (const view of [least, slider, most]) pane.AddView(view);

  const cover = new MobileVylUiView();
  cover.SetBackgroundColor(coverColor);
  cover.FitInView(pane);
  Object.assign(group, {
    sliderPane: pane,
    sliderMin: least,
    sliderMax: most,
    slider,
    sliderDisablePane: cover,
  });
}
