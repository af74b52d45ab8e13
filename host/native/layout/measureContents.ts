/**
 * How much room contents want. It is read off copies that stand beside the app for the moment: what the page shows never
 * changes for it, and views far from being seen need no layout of their own.
 */
import { logFailure } from "../../bridge/queue.ts";
import type { PlacedView } from "../views/PlacedView.ts";

/** Where they stand. The window has it, with its font. */
export const copyStand = document.createElement("div");
copyStand.className = "copy-stand";

export interface Measured {
  view: PlacedView;
  /** The content is to fit in, and may become higher for it. */
  width?: number;
}

/** Measures all with one layout of the page: every copy is there before the first is read. */
export function measureContents(contents: Measured[]): void {
  const copies = new Map<Measured, HTMLElement>();
  for (const content of contents) {
    const { view, width } = content;
    orNothing(content, () => {
      const size = view.knownContentSize(width);
      if (size) {
        view.setContentSize(size, width);
        return;
      }
      const copy = view.copyContent(width);
      copies.set(content, copy);
      copyStand.append(copy);
    });
  }
  for (const [content, copy] of copies) {
    orNothing(content, () => content.view.setContentSize(content.view.readContentSize(copy), content.width));
  }
  copyStand.replaceChildren();
}

/** A view that fails has no size, and keeps no other from its own. */
function orNothing({ view, width }: Measured, measure: () => void): void {
  try {
    measure();
  } catch (error) {
    logFailure("measuring a view", error);
    view.setContentSize({ width: 0, height: 0 }, width);
  }
}
