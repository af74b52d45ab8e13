/** Whether people use keys or a screen reader at the moment, and not fingers or the mouse: only they look for the focus. */
let hasKeys = false;

const before = { capture: true };
const onKeys = () => {
  hasKeys = true;
};
addEventListener("keydown", onKeys, before);
// Screen readers click without a pointer.
addEventListener("click", ({ pointerId }) => pointerId < 0 && onKeys(), before);
const onPointer = ({ isTrusted }: PointerEvent) => {
  // Keys press buttons by events that the host makes.
  if (isTrusted) hasKeys = false;
};
addEventListener("pointerdown", onPointer, before);

export const usesKeys = (): boolean => hasKeys;
