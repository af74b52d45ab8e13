/** The native classes that show that work is under way. */
import "./indicators.css";
import { defineViewClass } from "../views/views.ts";
import { ActivityIndicatorView } from "./ActivityIndicatorView.ts";
import { ProgressBarView } from "./ProgressBarView.ts";

defineViewClass("PortableUiActivityIndicatorView", () => new ActivityIndicatorView(), {
  SetStyle: ActivityIndicatorView.SetStyle,
});
defineViewClass("PortableUiProgressBarView", () => new ProgressBarView());
