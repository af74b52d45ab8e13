/** The letters and symbols of all elements, on one picture. Letters and most symbols are white there: the element has the colour. */
import { CanvasTexture, LinearMipmapLinearFilter } from "three";
import { letterFont } from "../letters.ts";
import { symbolPicture } from "../symbols.ts";

/** Where something is on the picture, in its pixels from the left top corner. */
export interface Spot {
  x: number;
  y: number;
  width: number;
  height: number;
  /** It has colours of its own. */
  isColored: boolean;
}

const width = 2048;
const tallest = 4096;
/** How much of a line the letters' height is: the same share as in the element. */
const share = 1 / 1.3;
const symbolSize = 128;
/** Else the neighbour would shine through at the edges. */
const gap = 2;

export class Atlas {
  readonly texture: CanvasTexture;
  /** Grows when all is drawn anew: every spot is another then. */
  generation = 0;
  /** Called when a symbol has come. */
  onLoaded: () => void = () => {};
  readonly #canvas = document.createElement("canvas");
  readonly #context: CanvasRenderingContext2D;
  readonly #spots = new Map<string, Spot>();
  #lineHeight = 64;
  #rows: { x: number; y: number; height: number }[] = [];

  constructor() {
    Object.assign(this.#canvas, { width, height: width / 4 });
    this.#context = this.#canvas.getContext("2d", { willReadFrequently: false }) as CanvasRenderingContext2D;
    this.texture = this.#createTexture();
  }

  #createTexture(): CanvasTexture {
    const texture = new CanvasTexture(this.#canvas);
    texture.flipY = false;
    texture.minFilter = LinearMipmapLinearFilter;
    texture.anisotropy = 4;
    return texture;
  }

  get height(): number {
    return this.#canvas.height;
  }

  text(letters: string): Spot {
    const key = `text ${letters}`;
    const known = this.#spots.get(key);
    if (known) return known;
    const height = this.#lineHeight;
    const font = letterFont(height * share);
    this.#context.font = font;
    const length = Math.min(Math.ceil(this.#context.measureText(letters).width), width - gap);
    const spot = this.#reserve(key, length, height);
    // A canvas that has grown has forgotten it.
    Object.assign(this.#context, { font, textBaseline: "middle", fillStyle: "#fff" });
    this.#context.fillText(letters, spot.x, spot.y + height / 2, length);
    this.texture.needsUpdate = true;
    return spot;
  }

  symbol(name: string): Spot {
    const key = `symbol ${name}`;
    const known = this.#spots.get(key);
    if (known) return known;
    const spot = this.#reserve(key, symbolSize, symbolSize);
    const picture = symbolPicture(name);
    spot.isColored = picture.isColored;
    const image = new Image();
    image.onload = () => {
      // The picture may have been begun anew meanwhile.
      if (this.#spots.get(key) !== spot) return;
      const scale = symbolSize / Math.max(image.width, image.height, 1);
      const [wide, high] = [image.width * scale, image.height * scale];
      const [left, top] = [(symbolSize - wide) / 2, (symbolSize - high) / 2];
      this.#context.drawImage(image, spot.x + left, spot.y + top, wide, high);
      this.texture.needsUpdate = true;
      this.onLoaded();
    };
    image.src = picture.url;
    return spot;
  }

  #reserve(key: string, length: number, height: number): Spot {
    let row = this.#rows.find((row) => row.height === height && row.x + length + gap <= width);
    if (!row) {
      const last = this.#rows.at(-1);
      row = { x: 0, y: last ? last.y + last.height + gap : 0, height };
      if (row.y + height > this.#canvas.height && !this.#grow()) {
        this.#clear();
        row.y = 0;
      }
      this.#rows.push(row);
    }
    const spot = { x: row.x, y: row.y, width: length, height, isColored: false };
    row.x += length + gap;
    this.#spots.set(key, spot);
    return spot;
  }

  /** False when it is as large as every graphics card takes it. */
  #grow(): boolean {
    const { height } = this.#canvas;
    if (height >= tallest) return false;
    const drawn = this.#context.getImageData(0, 0, width, height);
    this.#canvas.height = height * 2;
    this.#context.putImageData(drawn, 0, 0);
    // Else the card would keep the old size.
    this.texture.dispose();
    return true;
  }

  /** There are more texts than have room: they become less sharp, rather than getting lost. */
  coarsen(): void {
    this.#lineHeight = Math.max(this.#lineHeight / 2, 8);
    this.#clear();
  }

  /** Texts that were typed letter by letter have left much behind. */
  #clear(): void {
    this.#spots.clear();
    this.#rows = [];
    this.#context.clearRect(0, 0, width, this.#canvas.height);
    this.generation += 1;
  }

  static readonly width = width;
}
