/** Shows a picture in one colour: its shape counts, its own colours don't. Without a colour it shows as it was drawn. */
import type { Functions } from "../../bridge/classes.ts";
import type { Picture } from "../../images/load.ts";
import { pictureClass } from "../../images/pictureClass.ts";
import { cssColor } from "../views/NativeView.ts";
import type { Size } from "../views/PlacedView.ts";
import { FileView } from "./FileView.ts";

export class IconView extends FileView {
  #picture: Picture | null = null;
  #color = "";
  /** The colour that shows now. */
  #tinted = "";
  /** What shows the picture: the view's element itself, unless that has a look of its own. */
  #canvas: HTMLElement = this.element;

  constructor() {
    super(undefined, true);
  }

  protected override show(picture: Picture | null): void {
    if (picture === this.#picture) return;
    const { classList } = this.#canvas;
    if (this.#picture) classList.remove(pictureClass(this.#picture));
    if (picture) classList.add(pictureClass(picture));
    this.#picture = picture;
    this.#tint();
    this.contentChanged();
  }

  /** Alpha comes first here, unlike in the colours of all views. */
  View_SetIconColor(argb: number): void {
    this.#color = argb === 0 ? "" : cssColor((argb << 8) | (argb >>> 24));
    this.#tint();
  }
  /** Without a picture the colour would fill the view. */
  #tint(): void {
    const color = this.#picture ? this.#color : "";
    if (color === this.#tinted) return;
    this.#tinted = color;
    this.#canvas.classList.toggle("tinted", color !== "");
    this.#canvas.style.backgroundColor = color;
  }

  override knownContentSize(): Size {
    return this.#picture ?? { width: 0, height: 0 };
  }

  /** The way of older screens: a text without a kind, and none for no icon. */
  View_SetIconCompat(path: string): void {
    if (path) {
      this.View_SetAssetPath(path);
    } else {
      this.View_CancelPendingTask();
      this.show(null);
    }
  }

  /** From now on the view's element is free for other things. */
  separateCanvas(): void {
    if (this.#canvas !== this.element) return;
    const picture = this.#picture;
    this.show(null);
    this.#canvas = document.createElement("div");
    this.#canvas.className = "icon-canvas";
    this.element.append(this.#canvas);
    this.show(picture);
  }
}

// Backgrounds and borders: the picture's shape would cut them out as well.
const looks = [
  "View_SetBackgroundColor",
  "View_UnsetBackground",
  "View_SetBackgroundGradientLinear",
  "View_SetBorder",
];
const functions = IconView.prototype as unknown as Functions;
for (const name of looks) {
  const setLook = functions[name];
  functions[name] = function (this: IconView, ...values) {
    this.separateCanvas();
    setLook.apply(this, values);
  };
}
