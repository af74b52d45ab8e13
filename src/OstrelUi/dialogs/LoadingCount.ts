/** One loading card for all loads of a screen: it stands there while at least one is under way. */
import type { MobileVylUiContainerView } from "../../framework/ui.ts";
import { LoadingView } from "./LoadingView.ts";

const backingColor = 0x00000080;

export class LoadingCount {
  #count = 0;
  #card: LoadingView | null = null;

  get isLoading(): boolean {
    return this.#count > 0;
  }

  /** The first load's container has the card. */
  begin(container?: MobileVylUiContainerView | null): void {
    this.#count += 1;
    if (this.#count > 1) return;
    this.#card = new LoadingView();
    this.#card.PresentCentered({ container, modal: true, backingColor });
    this.#card.StartAnimating();
  }
  /** More ends than begins do nothing. */
  end(): void {
    if (this.#count === 0) return;
    this.#count -= 1;
    if (this.#count === 0) this.#dismiss();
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
