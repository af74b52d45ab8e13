/** How much of something is done, from 0 to 100. */

import { hostText } from "../../bridge/strings.ts";
import { NativeView } from "../views/NativeView.ts";
import type { Size } from "../views/PlacedView.ts";
import { nameByCaption } from "./captions.ts";

export class ProgressBarView extends NativeView {
  constructor() {
    super();
    this.element.classList.add("progress-bar");
    this.element.role = "progressbar";
    this.element.ariaLabel = hostText("progress");
    // A caption found beside the bar takes precedence over the label set above, which stays as the
    // name where there is none.
    nameByCaption(this);
    this.View_ProgressBarSetProgress(0);
  }

  View_ProgressBarSetProgress(value: number): void {
    // 130 fills the bar as 100 does, and -5 as 0; 33.4 is drawn as such but told to screen readers
    // as 33.
    const percentage = Math.min(Math.max(value, 0), 100);
    this.element.ariaValueNow = String(Math.round(percentage));
    this.element.style.setProperty("--done", `${percentage}%`);
  }

  override knownContentSize(): Size {
    return { width: 160, height: 16 };
  }
}
