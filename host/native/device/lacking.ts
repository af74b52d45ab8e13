/** What some browsers lack, so that the rest of the host needn't ask. Imported before all else. */

/** In milliseconds. Nobody can tell when the page is idle, but one that has just opened is mostly there by then. */
const idlePause = 200;

// Safari.
globalThis.requestIdleCallback ??= (callback) =>
  Number(setTimeout(callback, idlePause, { didTimeout: true, timeRemaining: () => 0 }));

// Safari before 18.
URL.parse ??= (address, base) => (URL.canParse(address, base) ? new URL(address, base) : null);

/** In milliseconds. What hasn't scrolled for so long has come to rest. */
const scrollPause = 150;

// Safari before 26.2.
if (!("onscrollend" in globalThis)) {
  const timers = new WeakMap<EventTarget, ReturnType<typeof setTimeout>>();
  const onScroll = ({ target }: Event) => {
    if (!target) return;
    clearTimeout(timers.get(target));
    timers.set(
      target,
      setTimeout(() => target.dispatchEvent(new Event("scrollend")), scrollPause),
    );
  };
  addEventListener("scroll", onScroll, { capture: true, passive: true });
}

let heldButtons = 0;
const onPointer = (event: PointerEvent) => {
  const isNews = event.buttons !== heldButtons;
  heldButtons = event.buttons;
  if (!isNews || event.type !== "pointermove" || event.button !== 0 || event.buttons !== 1) return;
  event.stopImmediatePropagation();
  event.target?.dispatchEvent(new PointerEvent("pointerdown", event));
};
// Some Safaris tell of the first press after their own menu as of a move. The first real move after it looks the same.
for (const type of ["pointerdown", "pointermove"] as const)
  addEventListener(type, onPointer, { capture: true });
