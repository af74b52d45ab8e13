/** How the host reaches the network: saved when the page is left. */

import type { ProxySettings as ProxyRecord } from "../../../MobileUtils/records.ts";
import { ProxySettings } from "../../../OstrelUi/settings/ProxySettings.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { CategoryContainer } from "./CategoryContainer.ts";
import { margin } from "./shared.ts";

export class ProxyContainer extends CategoryContainer {
  /** Null until the settings have come: the panel saves its record as a whole, and must not save one that was never stored. */
  declare m_panel: ProxySettings | null;
  declare m_room: number;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_panel = null;
    this.m_room = Number.POSITIVE_INFINITY;
  }

  constructor() {
    super(OrvendelUi.l10n.preference_category_proxy, ProxySettings.AreAutoAndPacSupported() ? 558 : 430);
  }

  LoadSettings(settings?: ProxyRecord | null): void {
    if (!settings || this.m_panel) return;
    const panel = new ProxySettings(settings);
    panel.m_testSettingsButton.Hide();
    // The first button is higher than its circle.
    panel.AlignTopToBottom(this.m_hRule, -2);
    panel.AlignLeftToLeft(this, margin);
    panel.SetGreatestWidth(this.m_room);
    this.AddView(panel);
    this.m_panel = panel;
  }

  protected override _Arrange(room: number, isNarrow: boolean): void {
    super._Arrange(room, isNarrow);
    this.m_room = room;
    this.m_panel?.SetGreatestWidth(room);
  }

  override _OnDestroy(): void {
    if (!this.__destroyed) this.m_panel?.SaveSettings();
    super._OnDestroy();
  }
}
