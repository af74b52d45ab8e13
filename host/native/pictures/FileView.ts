/**
 * A view whose content the layer names by a path. Each load is answered once, after the call that began it; one that is
 * overtaken by the next, or cancelled, isn't answered at all. The options about the size to decode at are left to the browser.
 */
import { callObject } from "../../bridge/layer.ts";
import { queue } from "../../bridge/queue.ts";
import { defaultImage, imageTitle } from "../../images/index.ts";
import {
  fetchPicture,
  findPicture,
  isAbsolute,
  isModifiedSince,
  loadErrors,
  type Picture,
} from "../../images/load.ts";
import { considerButton } from "../input/pressing.ts";
import { NativeView } from "../views/NativeView.ts";
import type { ViewElement } from "../views/PlacedView.ts";

export class FileView extends NativeView {
  /** Counts the loads, so that a late answer is known for what it is. */
  #load = 0;
  /** The web address of what shows, or is to show. */
  #address = "";

  /** Shows the picture, or nothing. */
  protected show(_picture: Picture | null): void {}
  /** One that the layer has kept. */
  protected showAgain(picture: Picture | null): void {
    this.#address = "";
    this.show(picture);
  }

  View_SetAbsolutePath(path: string): void {
    if (isAbsolute(path)) this.View_SetAssetPath(path);
    else this.#answer(loadErrors.wrongKind);
  }
  View_SetAssetPath(path: string): void {
    this.#address = "";
    this.#entitle(imageTitle(path));
    this.#answer(findPicture(path) ?? loadErrors.notFound);
  }
  View_SetResourcePath(path: string): void {
    this.View_SetAssetPath(path);
  }
  View_SetURL(address: string): void {
    const load = ++this.#load;
    // Rows of lists are used again: until the new picture is there, the old one would stand for something else.
    if (address !== this.#address) this.show(null);
    this.#address = address;
    fetchPicture(address).then((outcome) => {
      if (load === this.#load && !this.destroyed) this.#answer(outcome);
    });
  }

  View_IsModifiedAbsolutePath(path: string, lastModified: number): boolean {
    return isModifiedSince(path, lastModified);
  }
  // What comes with the app changes only with the app.
  View_IsModifiedAssetPath(): boolean {
    return false;
  }
  View_IsModifiedResourcePath(): boolean {
    return false;
  }

  View_CancelPendingTask(): void {
    this.#load += 1;
  }

  /** Names a button that shows nothing else. */
  #entitle(title: string): void {
    this.element.setAttribute("data-picture", title);
    const button = this.element.closest<ViewElement>("[role=button]")?.nativeView;
    if (button) considerButton(button);
  }

  /** An image that doesn't exist has a stand-in, whatever the layer makes of the failure. */
  #answer(outcome: Picture | number): void {
    const load = ++this.#load;
    const failed = typeof outcome === "number";
    this.show(failed ? defaultImage : outcome);
    queue.addSmall("picture", () => {
      if (load !== this.#load || this.destroyed) return;
      if (failed) {
        callObject(this.id, "_OnPathSetFailure", "Boolean", JSON.stringify({ id: outcome }));
      } else {
        const { width, height, lastModified } = outcome;
        const fileInfo = JSON.stringify({ width, height, lastModified });
        callObject(this.id, "_OnPathSetSuccess", "Boolean", fileInfo);
      }
    });
  }
}
