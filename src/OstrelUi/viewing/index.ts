/** What steers and reads the view of a model, each with a bare name of its own. */
export { OstrelUiCompassItem } from "./OstrelUiCompassItem.ts";
export { OstrelUiCompassView } from "./OstrelUiCompassView.ts";
export { OstrelUiElevationIndicatorView } from "./OstrelUiElevationIndicatorView.ts";
export { OstrelUiEyeView } from "./OstrelUiEyeView.ts";
export { OstrelUiWalkControlPane } from "./OstrelUiWalkControlPane.ts";
export { OstrelUiWalkUtils } from "./walkButtonStyle.ts";
