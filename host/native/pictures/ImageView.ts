/** Shows one picture, scaled in one of three ways. To the layer, a picture is an object that it only keeps and gives back. */
import type { Picture } from "../../images/load.ts";
import type { Size, ViewElement } from "../views/PlacedView.ts";
import { FileView } from "./FileView.ts";

/** For an `img` that has had a picture: without a source it would show that as a torn one. */
export const nothing = "data:image/svg+xml,%3Csvg%20xmlns='http://www.w3.org/2000/svg'/%3E";

export class ImageView extends FileView {
  override get element(): HTMLImageElement & ViewElement {
    return super.element as HTMLImageElement;
  }
  #picture: Picture | null = null;

  constructor() {
    super(document.createElement("img"), true);
    this.element.alt = "";
    this.element.className += " image";
  }

  protected override show(picture: Picture | null): void {
    if (picture === this.#picture) return;
    this.#picture = picture;
    this.element.src = picture?.url ?? nothing;
    this.contentChanged();
  }

  /** In less width than the picture's own, it keeps its shape. */
  override knownContentSize(givenWidth?: number): Size {
    const { width, height } = this.#picture ?? { width: 0, height: 0 };
    return { width, height: givenWidth === undefined ? height : (height * givenWidth) / width };
  }

  View_GetBitmap(): Picture | null {
    return this.#picture;
  }
  View_SetBitmap(picture: Picture | null): void {
    this.showAgain(picture);
  }
  setImageBitmap(picture: Picture | null): void {
    this.showAgain(picture);
  }

  View_FitImage(): void {
    this.element.style.objectFit = "";
  }
  /** Covers the view; what sticks out is cut off. */
  View_FillImage(): void {
    this.element.style.objectFit = "cover";
  }
  View_StretchImage(): void {
    this.element.style.objectFit = "fill";
  }
}
