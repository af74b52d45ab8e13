/** What scripts and hosts know by its bare name. */
export * from "./drawer/index.ts";
export * from "./feed/index.ts";
export { OstrelUiFilterDropDown } from "./forms/elements/OstrelUiFilterDropDown.ts";
export { FormBuilder } from "./forms/index.ts";
export * from "./guide/index.ts";
export {
  _PunchlistUi,
  ClashForm,
  ClashFormMode,
  ClashIssuesAttachmentsPage,
  ClashIssuesController,
  ClashIssuesDetailsPage,
  findArrayItem,
  GetImageFromCamera,
  GetImageFromGallery,
  OstrelUiIssues,
  PunchListController,
  PunchlistUi,
  SortingForm,
} from "./issues/index.ts";
export { Analytics } from "./services/Analytics.ts";
export { OstrelUiLanguagePicker } from "./settings/OstrelUiLanguagePicker.ts";
export { OstrelUiSettings } from "./settings/OstrelUiSettings.ts";
export { OstrelUiSettingsView } from "./settings/OstrelUiSettingsView.ts";
export { OstrelUiOskanSignIn } from "./signIn/OstrelUiOskanSignIn.ts";
export { OstrelUiOskanSignInWebView } from "./signIn/OstrelUiOskanSignInWebView.ts";
export { OstrelUiZendrySignOn } from "./signOn/index.ts";
export * from "./torvisk/index.ts";
export * from "./viewing/index.ts";
export * from "./widgets/index.ts";
