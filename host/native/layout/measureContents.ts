/**
 * How much room contents want. It is read off copies that stand beside the app for the moment: what the page shows never
 * changes for it, and views far from being seen need no layout of their own.
 */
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
    const size = view.knownContentSize(width);
    if (size) {
      view.setContentSize(size, width);
      continue;
    }
    const copy = view.copyContent(width);
    copies.set(content, copy);
    copyStand.append(copy);
  }
  for (const [{ view, width }, copy] of copies) view.setContentSize(view.readContentSize(copy), width);
  copyStand.replaceChildren();
}
