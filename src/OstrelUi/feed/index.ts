/** News from the web. */
export { OstrelUiRSSView } from "./OstrelUiRSSView.ts";
export { _RSSBackButtonSetApplyStyle, RSSBackButton } from "./RSSBackButton.ts";
