/** Widgets that many screens use, each with a bare name of its own. */

export { AppCommon } from "../buttons/IconButton.ts";
export { OstrelUiGridListView } from "./browser/OstrelUiGridListView.ts";
export { OstrelUiGridListViewModeButton } from "./browser/OstrelUiGridListViewModeButton.ts";
export { OstrelUiProjectPicker } from "./browser/OstrelUiProjectPicker.ts";
export { OstrelUiProjectPickerSortButton } from "./browser/OstrelUiProjectPickerSortButton.ts";
export { MobileVylUiHorizontalPicker } from "./MobileVylUiHorizontalPicker.ts";
export { MobileVylUiPages } from "./MobileVylUiPages.ts";
export { MobileVylUiSpinnerView } from "./MobileVylUiSpinnerView.ts";
export { OstrelUiSearchBox } from "./OstrelUiSearchBox.ts";
export { OstrelUiSegmentedButton } from "./OstrelUiSegmentedButton.ts";
export { OstrelUiTableView } from "./table/OstrelUiTableView.ts";
export { TABLE_COLUMN_TYPE } from "./table/tableSchemes.ts";
