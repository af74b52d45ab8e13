/** The family of classes with the Torvisk theme. Where the kit has a twin, both are one class with a parameter. */
export { TorviskBasicIconButton } from "./TorviskBasicIconButton.ts";
export { TorviskBasicTextButton } from "./TorviskBasicTextButton.ts";
export { TorviskContextMenuConfiguration } from "./TorviskContextMenuConfiguration.ts";
export { TorviskFrontstageBackButton } from "./TorviskFrontstageBackButton.ts";
export { TorviskIconButton } from "./TorviskIconButton.ts";
export { TorviskIconToolButton } from "./TorviskIconToolButton.ts";
export { TorviskMultiPageView } from "./TorviskMultiPageView.ts";
export { TorviskSelectableButton } from "./TorviskSelectableButton.ts";
export { TorviskTextToolButton } from "./TorviskTextToolButton.ts";
export { TorviskToolbar } from "./TorviskToolbar.ts";
export { TorviskToolbarDialog } from "./TorviskToolbarDialog.ts";
export { TorviskUiLayoutScheme } from "./TorviskUiLayoutScheme.ts";
export { TorviskUiDarkTheme, TorviskUiLightTheme, TorviskUiTheme } from "./TorviskUiTheme.ts";
export { _TorviskToolButtonSetApplyStyle } from "./toolButtonStyle.ts";
export * as torviskEnums from "./torviskEnums.ts";
