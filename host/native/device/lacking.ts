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
