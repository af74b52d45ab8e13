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
export { MobileVylUiCompositeConfigurableTheme } from "./themes/MobileVylUiCompositeConfigurableTheme.ts";
export { MobileVylUiCompositeTheme } from "./themes/MobileVylUiCompositeTheme.ts";
export { MobileVylUiConfigurableButtonTheme } from "./themes/MobileVylUiConfigurableButtonTheme.ts";
export { MobileVylUiConfigurableTheme } from "./themes/MobileVylUiConfigurableTheme.ts";
export { MobileVylUiQvStdButtonTheme } from "./themes/MobileVylUiQvStdButtonTheme.ts";
export { MobileVylUiTheme } from "./themes/MobileVylUiTheme.ts";
export { MobileVylUiThemeConfiguration } from "./themes/MobileVylUiThemeConfiguration.ts";
export { _MobileVylUiThemeManager } from "./themes/MobileVylUiThemeManager.ts";
export { QuorvelStandardDarkTheme, QuorvelStandardLightTheme } from "./themes/standardThemes.ts";

// Views.
export { MobileVylUiColumnLayoutView } from "./views/MobileVylUiColumnLayoutView.ts";
export { MobileVylUiContainerView } from "./views/MobileVylUiContainerView.ts";
export { MobileVylUiGradient } from "./views/MobileVylUiGradient.ts";
export { MobileVylUiHorizontalFlowGridLayoutView } from "./views/MobileVylUiHorizontalFlowGridLayoutView.ts";
export { MobileVylUiHorizontalScrollView } from "./views/MobileVylUiHorizontalScrollView.ts";
export { MobileVylUiLinearGradient } from "./views/MobileVylUiLinearGradient.ts";
export { MobileVylUiRowLayoutView } from "./views/MobileVylUiRowLayoutView.ts";
export { MobileVylUiVerticalFlowGridLayoutView } from "./views/MobileVylUiVerticalFlowGridLayoutView.ts";
export { MobileVylUiVerticalScrollView } from "./views/MobileVylUiVerticalScrollView.ts";
export { MobileVylUiView } from "./views/MobileVylUiView.ts";
export { MobileVylUiViewGroup } from "./views/MobileVylUiViewGroup.ts";
export { MobileVylUiVirtualView } from "./views/MobileVylUiVirtualView.ts";

// Controls.
export { MobileVylUiAbsolutePath } from "./controls/MobileVylUiAbsolutePath.ts";
export { MobileVylUiAssetPath } from "./controls/MobileVylUiAssetPath.ts";
export { MobileVylUiButton } from "./controls/MobileVylUiButton.ts";
export { MobileVylUiButtonControl } from "./controls/MobileVylUiButtonControl.ts";
export { MobileVylUiControl } from "./controls/MobileVylUiControl.ts";
export { MobileVylUiFileView } from "./controls/MobileVylUiFileView.ts";
export { MobileVylUiFileViewCaching } from "./controls/MobileVylUiFileViewCaching.ts";
export { MobileVylUiFormattedTextView } from "./controls/MobileVylUiFormattedTextView.ts";
export { MobileVylUiIconView } from "./controls/MobileVylUiIconView.ts";
export { MobileVylUiImageLoadOptions } from "./controls/MobileVylUiImageLoadOptions.ts";
export { MobileVylUiImageView } from "./controls/MobileVylUiImageView.ts";
export { MobileVylUiPasswordField } from "./controls/MobileVylUiPasswordField.ts";
export { MobileVylUiPath } from "./controls/MobileVylUiPath.ts";
export { MobileVylUiPlatformAssetPath } from "./controls/MobileVylUiPlatformAssetPath.ts";
export { MobileVylUiPlatformResourcePath } from "./controls/MobileVylUiPlatformResourcePath.ts";
export { MobileVylUiResourcePath } from "./controls/MobileVylUiResourcePath.ts";
export { MobileVylUiTextField } from "./controls/MobileVylUiTextField.ts";
export { MobileVylUiTextInputView } from "./controls/MobileVylUiTextInputView.ts";
export { MobileVylUiTextView } from "./controls/MobileVylUiTextView.ts";
export { MobileVylUiURL } from "./controls/MobileVylUiURL.ts";
