/** Widgets that many screens use, each with a bare name of its own. */
export { MobileVylUiSpinnerView } from "./MobileVylUiSpinnerView.ts";
