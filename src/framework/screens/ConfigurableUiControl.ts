/** The base of every control that stands on a frontstage. */
import type { MobileVylUiContainerView } from "../views/MobileVylUiContainerView.ts";
import type { Frontstage } from "./Frontstage.ts";
import { IConfigurable, type IConfigurableCreateInfo } from "./IConfigurable.ts";

export class ConfigurableUiControl extends IConfigurable {
  declare m_cid: string;
  declare m_hiddenToMinimize: boolean;
  /** Known once the control is made, not yet in its constructor. */
  declare m_frontstage: Frontstage | null;

  constructor(createInfo: IConfigurableCreateInfo, containerView: MobileVylUiContainerView, options?: any) {
    super(createInfo, containerView, options);
    this.m_cid = createInfo.id;
    this.SetPlatformTargetId(createInfo.id);
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_hiddenToMinimize = false;
    this.m_frontstage = null;
  }

  /** False leaves the control alone when its frontstage is minimized and restored. */
  DoesMinimize(): boolean {
    return true;
  }
  OnMinimize(): void {
    if (!this.IsVisible()) return;
    this.Hide();
    this.m_hiddenToMinimize = true;
  }
  _OnMinimize(): void {
    this.OnMinimize();
  }
  /** What was hidden before the frontstage was minimized stays hidden. */
  OnRestore(): void {
    if (!this.m_hiddenToMinimize) return;
    this.Show();
    this.m_hiddenToMinimize = false;
  }
  _OnRestore(): void {
    this.OnRestore();
  }

  GetConfigurableUiControlId(): string {
    return this.m_cid;
  }
  _SetFrontstage(frontstage: Frontstage): void {
    this.m_frontstage = frontstage;
  }
  GetFrontstage(): Frontstage | null {
    return this.m_frontstage;
  }
}
