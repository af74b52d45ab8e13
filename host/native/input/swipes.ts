/**
 * Over a field whose text is longer than the field, the browser would scroll that text alone, and the table around it not at all.
 * Until somebody types there, the field is as wide as its text while a finger is on it.
 */
import { appWindow } from "../device/appWindow.ts";

/** At the end of the text. */
const cursorRoom = 4;
const unused = ".scroll-x.overflows .text-entry > input:not(:focus)";

function widen(field: HTMLElement): void {
  const ends = new AbortController();
  const restore = () => {
    ends.abort();
    field.style.width = "";
  };
  field.style.width = `${field.scrollWidth + cursorRoom}px`;
  // The pointer is cancelled before the browser has chosen what it scrolls.
  for (const end of ["touchend", "touchcancel"])
    field.addEventListener(end, restore, { signal: ends.signal });
}

export function letSwipesPassFields(): void {
  appWindow.root.addEventListener("pointerdown", ({ target, pointerType }) => {
    if (pointerType !== "touch" || !(target instanceof HTMLElement) || !target.matches(unused)) return;
    if (target.scrollWidth > target.clientWidth) widen(target);
  });
}
