/** A player for films or sounds, with the browser's own controls. A path that isn't there leaves it empty. */
import { NativeView } from "../views/NativeView.ts";
import { findMedia } from "./mediaFiles.ts";

export class MediaView extends NativeView {
  readonly #player: HTMLMediaElement;

  constructor(kind: "video" | "audio") {
    super(undefined, true);
    this.#player = document.createElement(kind);
    this.#player.controls = true;
    this.element.classList.add("media");
    this.element.append(this.#player);
  }

  View_SetVideoPath(path: string): void {
    this.#load(path);
  }
  View_SetAudioPath(path: string): void {
    this.#load(path);
  }
  #load(path: string): void {
    const url = findMedia(path);
    if (url) this.#player.src = url;
    else {
      this.#player.removeAttribute("src");
      this.#player.load();
      console.warn(`There is no film or sound ${path}`);
    }
  }
  /** A browser may want a touch on the page first; the controls are there then. */
  View_PlayVideo(): void {
    this.#player.play().catch(() => {});
  }
  View_HideVideoControls(): void {
    this.#player.controls = false;
  }

  override View_OnDestroy(): void {
    this.#player.pause();
    this.#player.removeAttribute("src");
    super.View_OnDestroy();
  }
}
