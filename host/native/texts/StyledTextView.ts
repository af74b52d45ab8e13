/**
 * The look that labels and text fields share: size, weight, colour, alignment, case and padding of a text. The element has
 * the styles, what is inside inherits them.
 */

import type { Style } from "../views/LateView.ts";
import { cssColor, NativeView } from "../views/NativeView.ts";
import { type Font, lineHeight, widthOf } from "./font.ts";

/** How a text is shown in another case. The text itself stays as it is. */
export interface CaseTransformation {
  css: string;
  apply(text: string): string;
}

const black = 0xff000000 | 0;
const weights = [400, 300, 700];

/** The parts of the layer's number for the alignment. */
const horizontal = { mask: 7, values: { 1: "center", 3: "left", 5: "right" } as Record<number, string> };
const vertical = { mask: 112, values: { 16: "center", 48: "start", 80: "end" } as Record<number, string> };
const leftAndTop = 51;

export abstract class StyledTextView extends NativeView {
  readonly #font: Font = { size: 14, weight: weights[0], italic: false };
  #adjustedSize = -1;
  #color = black;
  #gravity = leftAndTop;
  #transformation: CaseTransformation | null = null;
  #paddingX: number;
  #paddingY: number;

  /** With the padding that the style sheet gives the class, both sides together. */
  constructor(className: string, paddingX = 0, paddingY = 0) {
    super(className, true);
    this.#paddingX = paddingX;
    this.#paddingY = paddingY;
  }

  /** Where a text goes that is higher than its view: beyond both edges, unless it can be scrolled. */
  protected readonly overflow: "safe" | "unsafe" = "unsafe";

  /**
   * An element that clips, with a size and a left edge of its own, is laid out by itself when its text changes. For one text
   * that is more work than doing it with the elements around it. A margin instead of the edge has it done so.
   */
  protected override readonly leftStyle = "marginLeft";

  /** Sets a style of the element in which the text lies: that has the padding and the alignment. */
  protected setTextStyle(name: Style, value: string): void {
    this.setStyle(name, value);
  }

  /** Called when the text takes another room than before. */
  protected onRoomChanged(): void {
    this.contentChanged();
  }

  protected get lineHeight(): number {
    return lineHeight(this.#shownSize);
  }
  get #shownSize(): number {
    return this.#adjustedSize > 0 ? this.#adjustedSize : this.#font.size;
  }
  /** The room beside and above the text, both sides together. */
  protected get paddingX(): number {
    return this.#paddingX;
  }
  protected get paddingY(): number {
    return this.#paddingY;
  }

  /** As shown: in its case, and bold where the caller says so. */
  protected widthOf(text: string, bold = false, size = this.#shownSize): number {
    const weight = bold ? weights[2] : this.#font.weight;
    return widthOf(this.#transformation?.apply(text) ?? text, { ...this.#font, size, weight });
  }
  View_MeasureText(text: string, size: number): number {
    return this.widthOf(text, false, size);
  }

  View_SetTextSize(size: number): void {
    if (size === this.#font.size) return;
    this.#font.size = size;
    this.#sizeChanged();
  }
  /** Holds in place of the text's own size until it is -1. */
  View_SetAdjustedTextSize(size: number): void {
    if (size === this.#adjustedSize) return;
    this.#adjustedSize = size;
    this.#sizeChanged();
  }
  #sizeChanged(): void {
    this.setStyle("fontSize", `${this.#shownSize}px`);
    this.onRoomChanged();
  }

  View_SetFontWeightAndStyle(weight: number, style: number): void {
    this.#font.weight = weights[weight] ?? weights[0];
    this.#font.italic = style === 1;
    this.setStyle("fontWeight", String(this.#font.weight));
    this.setStyle("fontStyle", this.#font.italic ? "italic" : "");
    this.onRoomChanged();
  }

  View_SetTextPadding(left: number, top: number, right: number, bottom: number): void {
    this.#paddingX = left + right;
    this.#paddingY = top + bottom;
    this.setTextStyle("padding", `${top}px ${right}px ${bottom}px ${left}px`);
    this.onRoomChanged();
  }

  /** Alpha comes first here, unlike in the colours of all views. */
  setTextColor(argb: number): void {
    if (argb === this.#color) return;
    this.#color = argb;
    this.setStyle("color", cssColor((argb << 8) | (argb >>> 24)));
  }

  setGravity(gravity: number): void {
    const changed = gravity ^ this.#gravity;
    this.#gravity = gravity;
    if (changed & horizontal.mask) {
      this.setTextStyle("textAlign", horizontal.values[gravity & horizontal.mask] ?? "");
    }
    if (changed & vertical.mask) {
      const place = vertical.values[gravity & vertical.mask] ?? "start";
      this.setTextStyle("alignContent", `${this.overflow} ${place}`);
    }
  }

  setTransformationMethod(transformation: CaseTransformation | null): void {
    this.#transformation = transformation;
    const isCapitalized = transformation?.css === "capitalize";
    this.toggleClass("capitalized", isCapitalized);
    // What the class adds must be laid out when the browser looks for the first letter.
    if (isCapitalized && this.isOnPage) this.shell.getBoundingClientRect();
    this.setStyle("textTransform", transformation?.css ?? "");
    this.onRoomChanged();
  }
}
