/** The kit's drawer. `MobileVylUiDrawer` is the app's own. */
export { MobileVylUiDrawerControl } from "./MobileVylUiDrawerControl.ts";
export { OstrelUiDrawer } from "./OstrelUiDrawer.ts";
