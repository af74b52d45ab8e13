/** A switch at the end of its label. It is as wide as both, or as the room that it is given: then the label wraps. */
import { HorizontalAlignment } from "../../../framework/bridge/enums.ts";
import { MobileVylUiContainerView, MobileVylUiTextView } from "../../../framework/ui.ts";
import { SwitchControl } from "../../../OstrelUi/buttons/SwitchControl.ts";
import { Configs, margin } from "./shared.ts";

const labelWidth = Configs.LabeledSwitch.width;

export class LabeledSwitch extends MobileVylUiContainerView {
  declare readonly m_label: MobileVylUiTextView;
  declare readonly m_switch: SwitchControl;
  declare m_isOn: boolean;
  declare m_room: number;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_isOn = false;
    this.m_room = Number.POSITIVE_INFINITY;
  }

  constructor(text: string) {
    super();
    const label = new MobileVylUiTextView();
    label.Configure(Configs.LabeledSwitch);
    label.SetText(text);
    label.SetTextAlignment(HorizontalAlignment.Right);
    label.AlignLeftToLeft(this);
    this.m_label = label;

    const control = new SwitchControl();
    control.AlignLeftToRight(label, margin);
    control.VerticalAxisCenterline().Align(this.VerticalAxisCenterline());
    control.OnChecked = () => this._Take(true);
    control.OnUnchecked = () => this._Take(false);
    this.m_switch = control;
    label.VerticalAxisCenterline().Align(control.VerticalAxisCenterline());

    for (const view of [label, control]) {
      this.AddView(view);
      this._ListenTo(view, "ELC", () => this._Fit());
    }
  }

  // Hooks for the owner: the switch has changed, by whatever means.
  OnChecked(): void {}
  OnUnchecked(): void {}

  GetState(): boolean {
    return this.m_isOn;
  }
  SetState(isOn: boolean): void {
    this.m_switch.SetState(isOn);
    this._Take(isOn);
  }
  /** Hosts tell of a state that the switch was given at once, later or never: the owner hears of it once, within `SetState`. */
  private _Take(isOn: boolean): void {
    if (isOn === this.m_isOn) return;
    this.m_isOn = isOn;
    if (isOn) this.OnChecked();
    else this.OnUnchecked();
  }

  SetRoom(room: number): void {
    this.m_room = room;
    this._Fit();
  }
  private _Fit(): void {
    const { m_label: label, m_switch: control } = this;
    const width = control.GetWidth() + margin;
    if (width === margin) return;
    const isNarrow = this.m_room < width + labelWidth;
    if (isNarrow !== label.IsMultiline()) this._SetWraps(isNarrow);
    label.SetWidth(isNarrow ? this.m_room - width : labelWidth);
    this.SetWidth(label.m_width + width);
    this.SetHeight(isNarrow ? Math.max(control.GetHeight(), label.GetHeight()) : control.GetHeight());
  }
  private _SetWraps(isWrapping: boolean): void {
    const { m_label: label } = this;
    label.SetIsMultiline(isWrapping);
    label.SetTextAlignment(isWrapping ? HorizontalAlignment.Left : HorizontalAlignment.Right);
    if (isWrapping) {
      label.UnsetHeight();
      label.GetHeightFromPlatformTarget();
    } else {
      label.UnsetGetHeightFromPlatformTarget();
      label.SetHeight(Configs.LabeledSwitch.height);
    }
  }
}
