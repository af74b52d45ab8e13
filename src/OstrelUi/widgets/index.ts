/** Widgets that many screens use, each with a bare name of its own. */
export { MobileVylUiHorizontalPicker } from "./MobileVylUiHorizontalPicker.ts";
export { MobileVylUiPages } from "./MobileVylUiPages.ts";
export { MobileVylUiSpinnerView } from "./MobileVylUiSpinnerView.ts";
export { OstrelUiSearchBox } from "./OstrelUiSearchBox.ts";
