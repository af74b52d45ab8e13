/**
 * Whether people use keys or a screen reader at the moment, and not fingers or the mouse: only they look for the focus. The page
 * has the class "uses-keys" meanwhile.
 */
let hasKeys = false;

function change(now: boolean): void {
  if (now === hasKeys) return;
  hasKeys = now;
  document.documentElement.classList.toggle("uses-keys", now);
}

const before = { capture: true };
const onKey = ({ key, target }: KeyboardEvent) => {
  // Whoever types may have come by a touch, and the keyboard may be on the screen.
  const isTyping = (target as Element).matches?.("input, textarea") && key !== "Tab";
  if (!isTyping) change(true);
};
addEventListener("keydown", onKey, before);
// Screen readers click without a pointer.
addEventListener("click", ({ pointerId }) => pointerId < 0 && change(true), before);
// Keys press buttons by events that the host makes.
addEventListener("pointerdown", ({ isTrusted }) => isTrusted && change(false), before);

export const usesKeys = (): boolean => hasKeys;
