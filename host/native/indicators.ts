/** The native classes that show that work is under way. */
import "./indicators.css";
import { ActivityIndicatorView } from "./ActivityIndicatorView.ts";
import { ProgressBarView } from "./ProgressBarView.ts";
import { defineViewClass } from "./views.ts";

defineViewClass("PortableUiActivityIndicatorView", () => new ActivityIndicatorView(), {
  SetStyle: ActivityIndicatorView.SetStyle,
});
defineViewClass("PortableUiProgressBarView", () => new ProgressBarView());
