/** The thin bar that shows for a moment where a scrolling view stands. The browser's own bars would cover the content. */
import { callObject } from "../../bridge/layer.ts";
import { queue } from "../../bridge/queue.ts";
import { appWindow } from "../device/appWindow.ts";
import type { Axis } from "../layout/Box.ts";
import type { NativeView } from "./NativeView.ts";

const margin = 2;
const shortest = 24;

const bar = document.createElement("div");
bar.className = "scroll-indicator";
bar.ariaHidden = "true";
/** How long it stays after the last move, in milliseconds. */
const stay = 500;
let hiding: ReturnType<typeof setTimeout> | undefined;

let shownFor: NativeView | undefined;

/** There is one bar, since only one view scrolls at a time. */
export function showScrollIndicator(view: NativeView, axis: Axis): void {
  const { element, box } = view;
  const vertical = axis === "y";
  const length = vertical ? box.height : box.width;
  const content = vertical ? element.scrollHeight : element.scrollWidth;
  if (content <= length + 1) return;
  const size = Math.max((length * length) / content, shortest);
  const offset = vertical ? view.scrollY : view.scrollX;
  const along = (offset / (content - length)) * (length - size);
  const left = view.seenAt("x") + (vertical ? box.width - 4 - margin : along);
  const top = view.seenAt("y") + (vertical ? along : box.height - 4 - margin);
  if (!bar.isConnected) appWindow.root.append(bar);
  bar.style.width = `${vertical ? 4 : size}px`;
  bar.style.height = `${vertical ? size : 4}px`;
  bar.style.transform = `translate(${left}px, ${top}px)`;
  // Each move only writes the place: an animation begun anew would cost more than the rows that scroll in.
  shownFor = view;
  if (hiding === undefined) bar.classList.add("shown");
  clearTimeout(hiding);
  hiding = setTimeout(hideUnlessOpen, stay, view, axis);
}

/** A drop-down's options show for as long as they are open that there are more. */
function hideUnlessOpen(view: NativeView, axis: Axis): void {
  hide();
  queue.enter("scroll indicator", () => {
    if (!view.destroyed && callObject(view.id, "IsExpanded", "Boolean") === true)
      showScrollIndicator(view, axis);
  });
}

function hide(): void {
  hiding = undefined;
  shownFor = undefined;
  bar.classList.remove("shown");
}

/** To be called when the view hides or goes: the bar of what scrolls in it would stay over the next screen. */
export function endScrollIndicator(view: NativeView): void {
  if (!shownFor || !view.isMade || !view.shell.contains(shownFor.shell)) return;
  clearTimeout(hiding);
  hide();
  // At once: fading would take as long as the next screen.
  bar.remove();
}
