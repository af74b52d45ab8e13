/** Whether photos in redlines are made smaller. */
import { OrvendelUi } from "../../OrvendelUi.ts";
import { CategoryContainer } from "./CategoryContainer.ts";
import type { LabeledSwitch } from "./LabeledSwitch.ts";
import type { LoadedSettings } from "./shared.ts";

const key = "enabled_redlines_reduce_photos";

/**
 * A single switch, shown from the stored settings and saved under the same key. The page creates
 * this category on iOS alone.
 */
export class RedlinesContainer extends CategoryContainer {
  declare readonly m_reducePhotosToggle: LabeledSwitch;

  constructor() {
    const { l10n } = OrvendelUi;
    super(l10n.preference_category_redlines, 80);
    this.m_reducePhotosToggle = this.AddLabeledSwitch(l10n.preference_reduce_photo_resolutions);
    this.m_reducePhotosToggle.OnChecked = () => this._Save(key, true);
    this.m_reducePhotosToggle.OnUnchecked = () => this._Save(key, false);
  }

  /**
   * Called once the host has answered or failed to. Without a stored value the switch shows the
   * default, and showing it saves nothing.
   */
  LoadSettings(settings: LoadedSettings): void {
    this._ShowStored(settings, key, (isOn) => this.m_reducePhotosToggle.SetState(isOn));
  }
}
