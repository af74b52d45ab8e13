/**
 * The card that covers the Browse page while the host fetches or sends a file. A host that falls silent doesn't keep people
 * behind it.
 */
import { patience } from "../../../framework/bridge/inTime.ts";
import { MobileVylUiViewGroup } from "../../../framework/ui.ts";
import { g_progressManager, type Progress } from "../../../MobileUtils/ProgressManager.ts";
import { ProgressView } from "../../../OstrelUi/dialogs/ProgressView.ts";

interface HostWork {
  /** Under it the host reports the progress. */
  itemId: string;
  caption: string;
  /** The card is there at once, and until the work is ended here. Else it comes and goes with the host's reports. */
  staysUp: boolean;
  /** The host has reported something: the card is there. */
  onProgress?(): void;
  /** For a minute the host has said nothing. The card has gone. */
  onSilence(): void;
}

const backingColor = 0x000000a0;

/** Gives what ends it. The page's end does so at the latest. */
export function showHostWork(
  page: MobileVylUiViewGroup,
  { itemId, caption, staysUp, onSilence, ...hooks }: HostWork,
): () => void {
  let card: ProgressView | null = null;
  let stopWaiting = () => {};
  const show = () => {
    if (card) return card;
    card = new ProgressView(false, caption);
    card.PresentCentered(MobileVylUiViewGroup.GetDefaultContainerView(), null, true, backingColor);
    return card;
  };
  const dismiss = () => {
    if (card && !card.__destroyed) card.Dismiss();
    card = null;
  };
  const waitOn = () => {
    stopWaiting();
    stopWaiting = page._CallLater(() => {
      end();
      onSilence();
    }, patience.work);
  };
  const onProgress = ({ value }: Progress) => {
    hooks.onProgress?.();
    show().SetProgress(Math.round(Number(value) * 100));
    waitOn();
  };
  const onFinished = staysUp ? null : dismiss;
  const end = page._UntilEnd(() => {
    stopWaiting();
    g_progressManager.UnregisterCallbacks(itemId, onProgress, onFinished);
    dismiss();
  });
  if (staysUp) show();
  waitOn();
  g_progressManager.RegisterCallbacks(itemId, onProgress, onFinished);
  return end;
}
