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
// Controls.
export { MobileVylUiAbsolutePath } from "./controls/MobileVylUiAbsolutePath.ts";
export { MobileVylUiActivityIndicatorView } from "./controls/MobileVylUiActivityIndicatorView.ts";
export { MobileVylUiAssetPath } from "./controls/MobileVylUiAssetPath.ts";
export { MobileVylUiButton } from "./controls/MobileVylUiButton.ts";
export { MobileVylUiButtonControl } from "./controls/MobileVylUiButtonControl.ts";
export { MobileVylUiControl } from "./controls/MobileVylUiControl.ts";
export { MobileVylUiCustomDialog } from "./controls/MobileVylUiCustomDialog.ts";
export { MobileVylUiDatePickerControl } from "./controls/MobileVylUiDatePickerControl.ts";
export { MobileVylUiDialog } from "./controls/MobileVylUiDialog.ts";
export { MobileVylUiDropDownControl } from "./controls/MobileVylUiDropDownControl.ts";
export { MobileVylUiFileView } from "./controls/MobileVylUiFileView.ts";
export { MobileVylUiFileViewCaching } from "./controls/MobileVylUiFileViewCaching.ts";
export { MobileVylUiFormattedTextView } from "./controls/MobileVylUiFormattedTextView.ts";
export { MobileVylUiIconView } from "./controls/MobileVylUiIconView.ts";
export { MobileVylUiImageLoadOptions } from "./controls/MobileVylUiImageLoadOptions.ts";
export { MobileVylUiImageView } from "./controls/MobileVylUiImageView.ts";
export { MobileVylUiPagedHorizontalScrollView } from "./controls/MobileVylUiPagedHorizontalScrollView.ts";
export { MobileVylUiPageIndicatorView } from "./controls/MobileVylUiPageIndicatorView.ts";
export { MobileVylUiPasswordField } from "./controls/MobileVylUiPasswordField.ts";
export { MobileVylUiPath } from "./controls/MobileVylUiPath.ts";
export { MobileVylUiPlatformAssetPath } from "./controls/MobileVylUiPlatformAssetPath.ts";
export { MobileVylUiPlatformResourcePath } from "./controls/MobileVylUiPlatformResourcePath.ts";
export { MobileVylUiProgressBarView } from "./controls/MobileVylUiProgressBarView.ts";
export { MobileVylUiResourcePath } from "./controls/MobileVylUiResourcePath.ts";
export { MobileVylUiSliderControl } from "./controls/MobileVylUiSliderControl.ts";
export { MobileVylUiSwitchBase } from "./controls/MobileVylUiSwitchBase.ts";
export { MobileVylUiSwitchControl } from "./controls/MobileVylUiSwitchControl.ts";
export { MobileVylUiTextField } from "./controls/MobileVylUiTextField.ts";
export { MobileVylUiTextInputView } from "./controls/MobileVylUiTextInputView.ts";
export { MobileVylUiTextView } from "./controls/MobileVylUiTextView.ts";
export { MobileVylUiURL } from "./controls/MobileVylUiURL.ts";
export { MobileVylUiWebView } from "./controls/MobileVylUiWebView.ts";
export { MobileVylUiWebViewContainer } from "./controls/MobileVylUiWebViewContainer.ts";
// Lists.
export { GridViewWpf } from "./lists/GridViewWpf.ts";
export { ListViewWpf } from "./lists/ListViewWpf.ts";
export { MobileVylUiAdapterView } from "./lists/MobileVylUiAdapterView.ts";
export { MobileVylUiExpandableListView } from "./lists/MobileVylUiExpandableListView.ts";
export { MobileVylUiGridView } from "./lists/MobileVylUiGridView.ts";
export { MobileVylUiHorizontalScrollingCollectionView } from "./lists/MobileVylUiHorizontalScrollingCollectionView.ts";
export { MobileVylUiListView } from "./lists/MobileVylUiListView.ts";
export { MobileVylUiPickerControl } from "./lists/MobileVylUiPickerControl.ts";
export { MobileVylUiSectionListView } from "./lists/MobileVylUiSectionListView.ts";
export { MobileVylUiVerticalScrollingCollectionView } from "./lists/MobileVylUiVerticalScrollingCollectionView.ts";
export { SectionListViewWpf } from "./lists/SectionListViewWpf.ts";
export { ViewTouchPointerStateSynchronizer } from "./lists/ViewTouchPointerStateSynchronizer.ts";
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
// Viewports.
export { MobileVylUiVylView } from "./viewports/MobileVylUiVylView.ts";
export { VirtualMouseControl } from "./viewports/virtualMouse/VirtualMouseControl.ts";
export { ItemField } from "./viewports/virtualMouse/VirtualMouseTolvexDrawPanel.ts";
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
