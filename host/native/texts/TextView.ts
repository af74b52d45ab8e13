/**
 * A label. Its text is one text node as long as nothing more is needed. A text that is too long is shortened to whole lines,
 * or where the label's way of breaking says; the page holds all of it even then, for those who listen, search or copy.
 */
import { layoutPass } from "../layout/layoutPass.ts";
import type { Size, ViewElement } from "../views/PlacedView.ts";
import { StyledTextView } from "./StyledTextView.ts";
import { applyStyle, findCut, slicePieces, type TextPiece } from "./textPieces.ts";

const breakModes = { characters: 1, clip: 2, cutHead: 3, cutTail: 4, cutMiddle: 5 };
const ellipsis = "…";

export class TextView extends StyledTextView {
  /** Null until the text is on the page. */
  #node: Text | null = null;
  #text = "";
  /** Null for a text that has one look. */
  #pieces: TextPiece[] | null = null;
  #breakMode = breakModes.cutTail;
  #isSingleLine = false;
  /** Holds the text once it has had several lines, or less room than one. */
  #lines: HTMLElement | null = null;
  #isCut = false;
  #measuredHeight = 0;
  /** On one line. -1 until it is needed. */
  #textWidth = -1;
  #maximumWidth = "";
  /** Its beginning would lie before the parent's. */
  #isMoved = false;

  constructor() {
    super("text");
  }
  protected override onMade(shell: ViewElement): void {
    if (this.#text) this.#showWhole();
    super.onMade(shell);
  }

  setText(text: string): void {
    this.#setContent(text, null);
  }
  /** The layer's texts are plain. */
  View_SetRichText(text: string): void {
    this.#setContent(text, null);
  }
  View_SetFormattedText(text: string, style: string): void {
    this.#setContent(text, applyStyle(text, style));
  }
  #setContent(text: string, pieces: TextPiece[] | null): void {
    if (text === this.#text && !pieces && !this.#pieces) return;
    this.#text = text;
    this.#pieces = pieces;
    this.#showWhole();
    this.onRoomChanged();
  }

  setSingleLine(isSingleLine: boolean): void {
    if (isSingleLine === this.#isSingleLine) return;
    this.#isSingleLine = isSingleLine;
    this.#lines = null;
    if (!this.#text) return;
    if (this.isMade) this.element.replaceChildren();
    this.#showWhole();
    this.onRoomChanged();
  }
  View_SetTextLineBreakMode(mode: number): void {
    this.#breakMode = mode;
    const { characters, cutTail } = breakModes;
    this.setStyle("wordBreak", mode === characters ? "break-all" : "");
    this.setStyle("textOverflow", mode > characters && mode !== cutTail ? "clip" : "");
    this.#showWhole();
    this.onRoomChanged();
  }
  setTextIsSelectable(isSelectable: boolean): void {
    this.setStyle("userSelect", isSelectable ? "text" : "");
  }

  get #holder(): HTMLElement {
    if (this.#isSingleLine) return this.element;
    if (!this.#lines) {
      this.#lines = createLines();
      this.element.prepend(this.#lines);
    }
    return this.#lines;
  }

  #showWhole(): void {
    this.#isCut = false;
    if (!this.isMade) return;
    if (this.#pieces) {
      this.#node?.remove();
      this.#holder.replaceChildren(...this.#pieces.map(show));
      return;
    }
    const data = this.#isSingleLine ? this.#text.replace(/\r\n|[\r\n]/g, " ") : this.#text;
    this.#node ??= new Text();
    this.#node.data = data;
    if (!this.#isSingleLine && !this.#lines) {
      if (!this.#isAlone) this.element.prepend(this.#node);
      return;
    }
    const holder = this.#holder;
    if (holder.firstChild !== this.#node || holder.lastChild !== this.#node)
      holder.replaceChildren(this.#node);
  }

  // Shortening. It depends on the frame, so it follows the layout.

  protected override onRoomChanged(): void {
    super.onRoomChanged();
    this.#textWidth = -1;
    if ((this.#text && !this.#isSingleLine) || this.#cutsAnywhere) layoutPass.placeAgain(this);
  }

  override place(): void {
    super.place();
    this.#endInParent();
    if (!this.#isSingleLine && this.#node && this.#isAlone && !this.#fitsOnLine) {
      this.#holder.append(this.#node);
    }
    if (this.#lines) this.#limitLines(this.#lines);
    else if (this.#cutsAnywhere) this.#cut();
  }

  /** A line as wide as it wants may reach beyond its parent. There it shows its beginning and an ellipsis. */
  #endInParent(): void {
    const { box, parent } = this;
    const { style } = this.element;
    const isHeld = this.#isSingleLine && box.x.measured && parent !== null && parent.box.scrolls !== "x";
    const x = box.left - (parent?.box.left ?? 0);
    const isMoved = isHeld && x < 0 && box.width > parent.box.width;
    if (isMoved || this.#isMoved) style.marginLeft = isMoved ? "0px" : `${x}px`;
    this.#isMoved = isMoved;
    const limit = isHeld ? `calc(100% - ${isMoved ? 0 : x}px)` : "";
    if (limit !== this.#maximumWidth) style.maxWidth = limit;
    this.#maximumWidth = limit;
  }

  /** Whether it is cut elsewhere than at its end, which the browser does by itself. */
  get #cutsAnywhere(): boolean {
    const { cutHead, cutMiddle } = breakModes;
    return this.#isSingleLine && (this.#breakMode === cutHead || this.#breakMode === cutMiddle);
  }

  #cut(): void {
    const pieces = this.#pieces ?? [{ text: this.#text }];
    const { length } = this.#text;
    const width = (from: number, to: number) =>
      slicePieces(pieces, from, to).reduce((sum, { text, bold }) => sum + this.widthOf(text, bold), 0);
    // The page's own widths differ by a little.
    const room = this.box.width - this.paddingX + 0.5;
    if (width(0, length) <= room) {
      if (this.#isCut) this.#showWhole();
      return;
    }
    const ellipsisWidth = this.widthOf(ellipsis);
    const keepsHead = this.#breakMode === breakModes.cutMiddle;
    const [from, to] = findCut(
      this.#text,
      keepsHead,
      (start, end) => width(0, start) + ellipsisWidth + width(end, length) <= room,
    );
    const omitted = document.createElement("span");
    omitted.className = "omitted";
    omitted.style.width = `${ellipsisWidth}px`;
    omitted.textContent = this.#text.slice(from, to);
    const shown = (start: number, end: number) => slicePieces(pieces, start, end).map(show);
    this.#holder.replaceChildren(...shown(0, from), omitted, ...shown(to, length));
    this.#isCut = true;
  }

  #limitLines({ style }: HTMLElement): void {
    const { box } = this;
    const fits = box.y.measured && box.height >= this.#measuredHeight;
    const count = Math.floor((box.height - this.paddingY) / this.lineHeight);
    const limit = fits || this.#breakMode === breakModes.clip ? "" : String(Math.max(count, 1));
    if (style.webkitLineClamp !== limit) style.webkitLineClamp = limit;
  }

  /** Without an element around it: that of several lines is much work for the browser. */
  get #isAlone(): boolean {
    return this.#node?.parentNode === this.shell;
  }
  /** Whether there surely is room for all on one line. The page's own widths differ by a little. */
  get #fitsOnLine(): boolean {
    const { width, height } = this.box;
    if (height < this.lineHeight + this.paddingY || /[\r\n\t]/.test(this.#text)) return false;
    // Next to no letter is as wide as that, and measuring takes time.
    if (this.#text.length * this.lineHeight < width - this.paddingX) return true;
    if (this.#textWidth < 0) this.#textWidth = this.widthOf(this.#text);
    return this.#textWidth + 2 <= width - this.paddingX;
  }

  protected override get adaptsToWidth(): boolean {
    return !this.#isSingleLine;
  }
  /** Of the whole text. */
  override copyContent(width?: number): HTMLElement {
    const copy = super.copyContent(width);
    copy.style.maxWidth = "";
    const lines = this.#lines && (copy.firstElementChild as HTMLElement);
    if (lines?.style.webkitLineClamp) lines.style.webkitLineClamp = "";
    if (!lines && !this.#isSingleLine && copy.firstChild) {
      const all = createLines();
      copy.firstChild.replaceWith(all);
      all.append(this.#text);
    }
    if (this.#isCut) copy.replaceChildren(...(this.#pieces?.map(show) ?? [this.#text]));
    return copy;
  }
  /** An empty label is as high as one line. */
  override readContentSize(copy: HTMLElement): Size {
    const { width, height } = super.readContentSize(copy);
    this.#measuredHeight = Math.max(height, this.lineHeight + this.paddingY);
    return { width, height: this.#measuredHeight };
  }
}

function createLines(): HTMLElement {
  const lines = document.createElement("div");
  lines.className = "lines";
  return lines;
}

function show({ text, bold, color, background }: TextPiece): Node {
  if (!bold && !color && !background) return new Text(text);
  const element = document.createElement("span");
  element.textContent = text;
  if (bold) element.style.fontWeight = "700";
  if (color) element.style.color = color;
  if (background) element.style.backgroundColor = background;
  return element;
}
