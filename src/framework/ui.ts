/** Every class of the framework's UI name space. Rooms above the framework import from here. */

// The host and its events.
export { Exception } from "./bridge/globals.ts";
export { MobileVylUiContext } from "./bridge/MobileVylUiContext.ts";
export { MobileVylUiEvent } from "./bridge/MobileVylUiEvent.ts";
export { MobileVylUiJavaClassFunctionWrapper } from "./bridge/MobileVylUiJavaClassFunctionWrapper.ts";
export { MobileVylUiJavaClassWrapper } from "./bridge/MobileVylUiJavaClassWrapper.ts";
export { MobileVylUiMouseEvent } from "./bridge/MobileVylUiMouseEvent.ts";
export { MobileVylUiPlatformInterface } from "./bridge/MobileVylUiPlatformInterface.ts";
export { MobileVylUiPointerEvent } from "./bridge/MobileVylUiPointerEvent.ts";
export { MobileVylUiTouchEvent } from "./bridge/MobileVylUiTouchEvent.ts";
export { MobileVylUiViewContext } from "./bridge/MobileVylUiViewContext.ts";

// Themes.
export { MobileVylUiTheme } from "./themes/MobileVylUiTheme.ts";
export { _MobileVylUiThemeManager } from "./themes/MobileVylUiThemeManager.ts";

// Views.
export { MobileVylUiContainerView } from "./views/MobileVylUiContainerView.ts";
export { MobileVylUiView } from "./views/MobileVylUiView.ts";
export { MobileVylUiViewGroup } from "./views/MobileVylUiViewGroup.ts";
export { MobileVylUiVirtualView } from "./views/MobileVylUiVirtualView.ts";
