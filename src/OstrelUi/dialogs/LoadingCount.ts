/** One loading card for all loads of a screen: it stands there while at least one is under way. */
import { inTime } from "../../framework/bridge/inTime.ts";
import type { Promise } from "../../framework/bridge/Promise.ts";
import type { MobileVylUiContainerView } from "../../framework/ui.ts";
import { LoadingView } from "./LoadingView.ts";

const backingColor = 0x00000080;

export class LoadingCount {
  #count = 0;
  #card: LoadingView | null = null;

  get isLoading(): boolean {
    return this.#count > 0;
  }

  /** The first load's container has the card, and its message is the caption. */
  begin(container?: MobileVylUiContainerView | null, message?: string | null): void {
    this.#count += 1;
    if (this.#count > 1) return;
    this.#card = new LoadingView({ message });
    this.#card.PresentCentered({ container, modal: true, backingColor });
    this.#card.StartAnimating();
  }
  /** More ends than begins do nothing. */
  end(): void {
    if (this.#count === 0) return;
    this.#count -= 1;
    if (this.#count === 0) this.#dismiss();
  }
  /**
   * Loads until the answer has come or failed, but no longer than `patience`, in milliseconds: then people can go on. What this
   * gives ends it earlier.
   */
  until(
    answer: Promise<unknown>,
    container?: MobileVylUiContainerView | null,
    patience?: number,
    message?: string | null,
  ): () => void {
    this.begin(container, message);
    const card = this.#card;
    let isLoading = true;
    const end = () => {
      if (isLoading && this.#card === card) this.end();
      isLoading = false;
    };
    inTime(answer, patience).Then(end, end);
    return end;
  }
  /** The screen has gone. */
  clear(): void {
    this.#count = 0;
    this.#dismiss();
  }
  #dismiss(): void {
    const card = this.#card;
    this.#card = null;
    if (card && !card.__destroyed) card.Dismiss();
  }
}
