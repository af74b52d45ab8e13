/** Incremental file updates, the drawer of redline favourites, and what the host may spend on drawing models. */
import { Message } from "../../../framework/bridge/Message.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import { FTI_SETTINGS_TOGGLE_CHANGESETS } from "../../../gen/features.ts";
import { ORVENDEL_MESSAGE_ClearChangeSetsCredentials } from "../../../gen/messages.ts";
import { Analytics } from "../../../OstrelUi/services/Analytics.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { CategoryContainer } from "./CategoryContainer.ts";
import type { LabeledSwitch } from "./LabeledSwitch.ts";
import { defaults, type LoadedSettings, MaxFps, MinFps } from "./shared.ts";
import { CreateSliderPane, type SliderGroup } from "./sliderPane.ts";

// Sliders go from 0 to 100.

const factorAt = (position: number) => -100 + 2 * position;
/**
 * Undoes factorAt: a stored factor of -50 gives 50 - 25 = 25, and factorAt(25) gives -50 again.
 * Odd factors fall between two positions, and onSlider rounds them.
 */
const positionOfFactor = (factor: number) => 50 + factor / 2;

/** In milliseconds a frame. */
function intervalAt(position: number): number {
  // The rate, not the interval, grows evenly along the slider, so its right end stands for the
  // shortest interval. The tests expect 200 ms at position 0, 30 at 50 and 16 at 100.
  const fps = MinFps + (position * (MaxFps - MinFps)) / 100;
  // A quotient may lie just below the whole number that it should be.
  return Math.floor(1000 / fps + 0.001);
}
/**
 * Undoes intervalAt, but for the fraction of a millisecond that was dropped there, so the result
 * may lie between two positions or beyond the end. The interval must not be zero.
 */
const positionOfInterval = (interval: number) => (100 * (1000 / interval - MinFps)) / (MaxFps - MinFps);

/**
 * Stored values may lie beyond what the slider offers. The 16 ms saved at its right end come back
 * as 62.5 frames a second, a little more than MaxFps, and are held at 100.
 */
const onSlider = (position: number) => Math.round(Math.min(Math.max(position, 0), 100));

/**
 * Each slider has a switch of its own: the switch saves the override flag, the slider saves the
 * value under another key, and a pane covers the slider while the switch is off.
 */
export class MiscContainer extends CategoryContainer {
  declare readonly m_changeSetsToggle: LabeledSwitch;
  declare readonly m_favoritesToggle: LabeledSwitch;
  declare m_memoryUsage: SliderGroup;
  declare m_frameRate: SliderGroup;

  constructor() {
    const { l10n } = OrvendelUi;
    super(l10n.preference_category_misc, 300);
    this.m_changeSetsToggle = this.AddLabeledSwitch(l10n.preference_changesets_enabled);
    this.m_changeSetsToggle.OnChecked = () => this._OnChangeSetsToggled(true);
    this.m_changeSetsToggle.OnUnchecked = () => this._OnChangeSetsToggled(false);
    this.m_favoritesToggle = this.AddLabeledSwitch(l10n.preference_favorite_close_drawer);
    this.m_favoritesToggle.OnChecked = () => this._Save("favorite_drawer_autoclose", true);
    this.m_favoritesToggle.OnUnchecked = () => this._Save("favorite_drawer_autoclose", false);
    this.AssembleMemoryUsageControls();
    this.AssembleFrameRateControls();
    // Shows the defaults until the host has answered, when the page calls LoadSettings again. Both
    // slider groups must be assembled by now, because LoadSettings reads them.
    this.LoadSettings(null);
  }

  AssembleMemoryUsageControls(): void {
    this.m_memoryUsage = this._AddSliderGroup(
      OrvendelUi.l10n.preference_memoryusage_title,
      "override_max_element_factor",
      "memory_usage",
    );
    this.m_memoryUsage.slider.OnValueChanged = (position) =>
      this._Save("max_element_factor", factorAt(position));
  }
  AssembleFrameRateControls(): void {
    this.m_frameRate = this._AddSliderGroup(
      OrvendelUi.l10n.preference_framerate_title,
      "override_dynamic_stop_interval",
      "frame_rate",
    );
    this.m_frameRate.slider.OnValueChanged = (position) =>
      this._Save("dynamic_stop_interval", intervalAt(position));
  }
  private _AddSliderGroup(
    label: string,
    overrideKey: "override_max_element_factor" | "override_dynamic_stop_interval",
    icon: string,
  ): SliderGroup {
    // Holds the switch alone at first. CreateSliderPane adds the slider and its panes to this same
    // object and narrows its type, without which it could not be returned as a SliderGroup.
    const group: Pick<SliderGroup, "toggle"> & Partial<SliderGroup> = {
      toggle: this.AddLabeledSwitch(label),
    };
    const build: typeof CreateSliderPane = CreateSliderPane;
    build(group, `${icon}_min.png`, `${icon}_max.png`);
    const { toggle, sliderPane, sliderDisablePane } = group;
    // Runs for a state set by LoadSettings as well as for a press, so the cover also follows what
    // was stored.
    toggle.OnChecked = () => {
      sliderDisablePane.Hide();
      this._Save(overrideKey, true);
    };
    toggle.OnUnchecked = () => {
      sliderDisablePane.Show();
      this._Save(overrideKey, false);
    };
    this._PlaceBelow(sliderPane);
    return group;
  }

  LoadSettings(settings: LoadedSettings): void {
    const { m_memoryUsage: memory, m_frameRate: frameRate } = this;
    const toggles = [
      ["enabled_changesets", this.m_changeSetsToggle],
      ["favorite_drawer_autoclose", this.m_favoritesToggle],
      ["override_max_element_factor", memory.toggle],
      ["override_dynamic_stop_interval", frameRate.toggle],
    ] as const;
    for (const [key, toggle] of toggles) this._ShowStored(settings, key, (isOn) => toggle.SetState(isOn));
    this._ShowStored(settings, "max_element_factor", (factor) =>
      memory.slider.SetCurrentValue(onSlider(positionOfFactor(factor))),
    );
    this._ShowStored(settings, "dynamic_stop_interval", (stored) => {
      // Zero would divide to infinity and show as 100, and a negative interval would show as 0;
      // both give way to the default.
      const interval = stored > 0 ? stored : defaults.dynamic_stop_interval;
      frameRate.slider.SetCurrentValue(onSlider(positionOfInterval(interval)));
    });
  }

  private _OnChangeSetsToggled(isOn: boolean): void {
    this._Save("enabled_changesets", isOn);
    this._Choose("enabled_changesets", () => {
      // Credentials are cleared on switching off alone, while the use of the feature is counted
      // both ways.
      if (!isOn) MobileVyl.Messages.Send(new Message(ORVENDEL_MESSAGE_ClearChangeSetsCredentials, {}));
      Analytics.trackFeature(FTI_SETTINGS_TOGGLE_CHANGESETS);
    });
  }
}
