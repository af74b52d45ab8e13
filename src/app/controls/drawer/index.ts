/** The edge drawer. Scripts find its classes by their bare names. */
export { ProgressBar } from "../../widgets/ProgressBar.ts";
export { MobileVylUiHandle, MobileVylUiTab } from "./buttons.ts";
export { ConfigurableDrawer } from "./ConfigurableDrawer.ts";
export * as Drawer from "./configs.ts";
export { DRAWER_POSITION_BOTTOM, DRAWER_POSITION_RIGHT, DRAWER_POSITION_TOP } from "./configs.ts";
export { MobileVylUiDrawer } from "./MobileVylUiDrawer.ts";
