/** The control by which a layout file has the kit's drawer on a screen, with panes that are registered by their class ids. */
import { LOGW } from "../../framework/bridge/log.ts";
import { ConfigurableUiControl, type IConfigurableCreateInfo } from "../../framework/screens/index.ts";
import type { MobileVylUiContainerView } from "../../framework/ui.ts";
import { OstrelUiDrawer } from "./OstrelUiDrawer.ts";

interface DrawerControlOptions {
  /** One of `OstrelUiDrawer.position`. */
  position?: number;
  drawerPlatformTargetId?: string;
  initiallyHidden?: boolean;
  initiallyClosed?: boolean;
  selectorPaneDisabled?: boolean;
  /** Of a pane. With either of them the drawer opens. */
  minSize?: number;
  maxSize?: number;
  initialWidth?: number;
  initialDrawers?: { classId: string; id?: string; enabled?: unknown }[];
}

export class MobileVylUiDrawerControl extends ConfigurableUiControl {
  /** Beside the control, in the same container. */
  declare m_drawer: OstrelUiDrawer | null;

  constructor(
    info: IConfigurableCreateInfo,
    container: MobileVylUiContainerView,
    options: DrawerControlOptions = {},
  ) {
    super(info, container, options);
    const { position = -1, minSize, maxSize, initialDrawers } = options;
    if (!OstrelUiDrawer.settings[position]) {
      LOGW(`The drawer "${info.id}" names no edge to stand at`);
      return;
    }
    const drawer = new OstrelUiDrawer(position, container);
    this.m_drawer = drawer;
    if (options.drawerPlatformTargetId) drawer.SetPlatformTargetId(options.drawerPlatformTargetId);
    if (options.initiallyHidden) drawer.Hide();
    if (options.initiallyClosed) drawer.Close();
    if (options.selectorPaneDisabled) drawer.DisableSelectorPane();
    if (minSize || maxSize) drawer.SetMinMaxSizes(minSize, maxSize);
    if (options.initialWidth) drawer.SetWidth(options.initialWidth);
    if (!initialDrawers) return;
    for (const { classId, id, enabled = true } of initialDrawers) {
      const Pane = OstrelUiDrawer.m_registeredPanes.get(classId);
      // Layout files may have "0" for false.
      if (!Pane || Number(enabled) === 0) continue;
      const pane = new Pane();
      if (id) pane.SetPlatformTargetId(id);
      drawer.AddDrawerItem(pane);
    }
    drawer.ShowIfNotEmpty();
  }
  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_drawer = null;
  }

  override OnMinimize(): void {
    this.m_drawer?.Hide();
  }
  override OnRestore(): void {
    this.m_drawer?.ShowIfNotEmpty();
  }
  override _OnDestroy(): void {
    super._OnDestroy();
    this.m_drawer = null;
  }
}
