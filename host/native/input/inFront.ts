/**
 * What the layer says of views that come to the front. Some tell news: screen readers read what shows in them at once. Some are
 * modal, and cover their parent: what lies beneath is out of reach for keys and screen readers, as it is for fingers.
 */
import { callObject } from "../../bridge/layer.ts";
import { queue } from "../../bridge/queue.ts";
import { elementsIn } from "../views/groups.ts";
import type { NativeView } from "../views/NativeView.ts";
import { setCovered } from "./beyondWindow.ts";

const modal = new Set<NativeView>();
let covered = new Set<HTMLElement>();

/** To be called when the view has come to the front. */
export function considerFront(view: NativeView): void {
  queue.addAfterLayout("front", () => {
    if (view.destroyed || !view.parent) return;
    if (callObject(view.id, "TellsNews", "Boolean") === true) view.element.ariaLive = "polite";
    if (callObject(view.id, "IsModalView", "Boolean") !== true) return;
    modal.add(view);
    update();
  });
}

/** To be called when the view shows, hides or leaves: what was beneath it may get the focus at once. */
export function modalChanged(view: NativeView): void {
  if (modal.has(view)) update();
}

function update(): void {
  const now = new Set<HTMLElement>();
  for (const view of modal) {
    if (view.destroyed || !view.parent) modal.delete(view);
    else if (view.element.style.visibility !== "hidden") {
      for (const element of elementsIn(view.parent.content)) {
        if (isBeneath(element, view.element)) now.add(element);
      }
    }
  }
  for (const element of covered) if (!now.has(element)) setCovered(element, false);
  for (const element of now) if (!covered.has(element)) setCovered(element, true);
  covered = now;
}

function isBeneath(element: HTMLElement, other: HTMLElement): boolean {
  const levels = Number(other.style.zIndex) - Number(element.style.zIndex);
  const isBefore = (element.compareDocumentPosition(other) & Node.DOCUMENT_POSITION_FOLLOWING) !== 0;
  return levels > 0 || (levels === 0 && isBefore);
}
