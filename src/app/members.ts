/** What the app's global object carries beside its tables. */
export { HandleChangeSetsCounter } from "./changeSets/HandleChangeSetsCounter.ts";
export { FillDrawer } from "./controls/drawer/FillDrawer.ts";
export * from "./directions.ts";
export { getIcon } from "./featureIcons.ts";
export { _SetupSkippedSignOn, KtpLoginDialog } from "./KtpLoginDialog.ts";
export { GetLocalizedFontFamily, InitCurrentLanguage } from "./language.ts";
export * from "./screens.ts";
export * from "./spinners.ts";
export { OnAlert, OnRequestDirections, OnSelectionSetChanged } from "./start/handlers.ts";
export { InitZendrySignInHandler } from "./start/signIn.ts";
export * from "./texts.ts";
export { ApplicationBar } from "./widgets/ApplicationBar.ts";
export { CollapsibleSection } from "./widgets/CollapsibleSection.ts";
export { ListViewItem } from "./widgets/ListViewItem.ts";
export { PageButtonControl } from "./widgets/PageButtonControl.ts";
export { ThreeStateCheckbox } from "./widgets/ThreeStateCheckbox.ts";
