/** Whether anonymous data about the app's use are collected. The host learns of it when the page is left. */
import { Message } from "../../../framework/bridge/Message.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import { MobileVylUiTextView } from "../../../framework/ui.ts";
import { ORVENDEL_MESSAGE_FlurryState } from "../../../gen/messages.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { CategoryContainer } from "./CategoryContainer.ts";
import type { LabeledSwitch } from "./LabeledSwitch.ts";
import { type LoadedSettings, margin, note } from "./shared.ts";

const key = "enabled_analytics";

/**
 * The switch saves each change under its key like those of other categories. In addition its final
 * state goes to the host as a message when the view is destroyed, provided that state is known to
 * be true to the settings or to the user's choice.
 */
export class PIPContainer extends CategoryContainer {
  declare readonly m_pipToggle: LabeledSwitch;
  declare readonly m_pipSummary: MobileVylUiTextView;
  /** Until then the switch shows what may not be so. */
  declare m_isStateKnown: boolean;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_isStateKnown = false;
  }

  constructor() {
    const { l10n } = OrvendelUi;
    super(l10n.preference_category_product_improvement, 120);
    this.m_pipToggle = this.AddLabeledSwitch(l10n.preference_tracking_title);
    this.m_pipToggle.OnChecked = () => this._Save(key, true);
    this.m_pipToggle.OnUnchecked = () => this._Save(key, false);
    const summary = new MobileVylUiTextView();
    summary.Configure(note);
    summary.SetText(l10n.preference_tracking_summary);
    summary.SetIsMultiline(true);
    summary.GetHeightFromPlatformTarget();
    summary.AlignLeftToLeft(this.m_pipToggle);
    summary.AlignRightToRight(this, margin);
    this._PlaceBelow(summary, 8);
    this.m_pipSummary = summary;
  }

  LoadSettings(settings: LoadedSettings): void {
    // A stored false counts as known just as true does. Missing settings, null or a value of
    // another type do not, and the switch then merely shows the default.
    this.m_isStateKnown = typeof settings?.[key] === "boolean";
    this._ShowStored(settings, key, (isOn) => this.m_pipToggle.SetState(isOn));
  }

  override _OnDestroy(): void {
    // A second call sends nothing, as the view is already marked destroyed. Without a stored value
    // or a choice by the user, the default on display would be reported as if someone had set it.
    if (!this.__destroyed && (this.m_isStateKnown || this.m_chosen.has(key))) {
      const state = this.m_pipToggle.GetState();
      MobileVyl.Messages.SendToUiThread(new Message(ORVENDEL_MESSAGE_FlurryState, { state }));
    }
    super._OnDestroy();
  }
}
