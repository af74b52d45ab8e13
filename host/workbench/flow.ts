/** Lines views up as words in a text: from left to right, then on to the next line. */
import type { MobileVylUiContainerView, MobileVylUiView } from "../../src/framework/ui.ts";
import { appWindow } from "../native/device/appWindow.ts";
import { ui } from "./ui.ts";

const margin = 16;

export function flowIn(parent: MobileVylUiContainerView, start = margin, firstTop = margin) {
  let left = start;
  let top = firstTop;
  let tallest = 0;

  const newLine = () => {
    left = start;
    top += tallest + margin;
    tallest = 0;
  };
  const add = <T extends MobileVylUiView>(view: T, width: number, height: number): T => {
    if (left > start && left + width + margin > appWindow.width) newLine();
    parent.AddView(view);
    view.SetDimensions(width, height);
    view.SetLeftInset(left);
    view.SetTopInset(top);
    left += width + margin;
    tallest = Math.max(tallest, height);
    return view;
  };
  /** The view with a text beside it, or above it where there is no room. */
  const addNamed = <T extends MobileVylUiView>(name: string, view: T, width: number, height: number): T => {
    const captionWidth = 100;
    if (left > margin && left + captionWidth + width + 2 * margin > appWindow.width) newLine();
    const caption = add(new (ui().MobileVylUiTextView)(), captionWidth, height);
    caption.SetText(name);
    caption.SetTextVerticalAlignment(ui().enums.VerticalAlignment.Middle);
    return add(view, width, height);
  };
  return { add, addNamed, newLine };
}
