/** Widgets that many screens use, each with a bare name of its own. */

export { AppCommon } from "../buttons/IconButton.ts";
export { OstrelUiGridListView } from "./browser/OstrelUiGridListView.ts";
export { OstrelUiGridListViewModeButton } from "./browser/OstrelUiGridListViewModeButton.ts";
export { OstrelUiProjectPicker } from "./browser/OstrelUiProjectPicker.ts";
export { OstrelUiProjectPickerSortButton } from "./browser/OstrelUiProjectPickerSortButton.ts";
export { OstrelUiAnimation } from "./help/OstrelUiAnimation.ts";
export { OstrelUiBalloonTip } from "./help/OstrelUiBalloonTip.ts";
export { OstrelUiBalloonTipBox } from "./help/OstrelUiBalloonTipBox.ts";
export { OstrelUiBalloonTipChain } from "./help/OstrelUiBalloonTipChain.ts";
export { OstrelUiBalloonTipDotButton } from "./help/OstrelUiBalloonTipDotButton.ts";
export { OstrelUiBalloonTipScheme } from "./help/OstrelUiBalloonTipScheme.ts";
export { MobileVylUiHorizontalPicker } from "./MobileVylUiHorizontalPicker.ts";
export { MobileVylUiPages } from "./MobileVylUiPages.ts";
export { MobileVylUiSpinnerView } from "./MobileVylUiSpinnerView.ts";
export { MobileVylUiRichTextBoxView } from "./media/MobileVylUiRichTextBoxView.ts";
export { OstrelUiAudioView } from "./media/OstrelUiAudioView.ts";
export { OstrelUiVideoView } from "./media/OstrelUiVideoView.ts";
export { OstrelUiDebug } from "./OstrelUiDebug.ts";
export { OstrelUiSearchBox } from "./OstrelUiSearchBox.ts";
export { OstrelUiSegmentedButton } from "./OstrelUiSegmentedButton.ts";
export { OstrelUiToast } from "./OstrelUiToast.ts";
export {
  Modes,
  OstrelUiZendryProject,
  OstrelUiZendryProjectDialog,
} from "./projects/OstrelUiZendryProjectDialog.ts";
export { OstrelUiTableView } from "./table/OstrelUiTableView.ts";
export { TABLE_COLUMN_TYPE } from "./table/tableSchemes.ts";
export { OstrelUiTreeView } from "./tree/OstrelUiTreeView.ts";
