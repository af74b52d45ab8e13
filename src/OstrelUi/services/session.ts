/**
 * The end of a user's session: he has signed out, here or elsewhere, or was signed in for too long. Whoever keeps something of his
 * in memory, or on a screen that stays, lets it go then.
 */
import { attempt } from "../../framework/bridge/log.ts";
import { dismissOverlays } from "../dialogs/overlays.ts";

const endings = new Set<() => unknown>();

/** Gives the function that takes it back. Views hand that to `_UntilEnd`. */
export function whenSessionEnds(forget: () => unknown): () => void {
  endings.add(forget);
  return () => endings.delete(forget);
}

/** What people were at is cancelled first, while everything that it needs is still there. */
export function endSession(): void {
  dismissOverlays();
  for (const forget of [...endings]) attempt("letting go of a user's things", forget);
}
