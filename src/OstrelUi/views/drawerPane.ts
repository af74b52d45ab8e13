/** What every view may tell the drawer that it is a pane of. */
import { MobileVylUiView } from "../../framework/ui.ts";
import { extend } from "./extend.ts";

declare module "../../framework/views/MobileVylUiView.ts" {
  interface MobileVylUiView {
    /** Names a packaged image. */
    m_drawerIcon?: string;
    m_drawerTooltip?: string;
    /** The place among the other panes, the lowest first. */
    m_drawerPriority?: number;
    /** Of a drawer itself. */
    m_draggable?: boolean;
    SetDrawerIcon(icon: string): void;
    SetDrawerTooltip(tooltip: string): void;
    SetDrawerPriority(priority: number): void;
    SetDraggable(isDraggable: boolean): void;
  }
}

export function addDrawerPane(): void {
  extend(MobileVylUiView, {
    SetDrawerIcon(icon) {
      this.m_drawerIcon = icon;
    },
    SetDrawerTooltip(tooltip) {
      this.m_drawerTooltip = tooltip;
    },
    SetDrawerPriority(priority) {
      this.m_drawerPriority = priority;
    },
    SetDraggable(isDraggable) {
      this.m_draggable = isDraggable;
    },
  });
}
