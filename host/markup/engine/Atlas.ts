/** The letters and symbols of many elements, on one picture. Letters and most symbols are white there: the element has the colour. */
import { CanvasTexture, LinearMipmapLinearFilter, RedFormat, RGBAFormat } from "three";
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

/** In pixels. It grows as it is filled: with each new text all of it goes to the graphics card. */
const smallest = { width: 1024, height: 512 };
const largest = { width: 2048, height: 4096 };
/** How much of a line the letters' height is: the same share as in the element. */
const share = 1 / 1.3;
const symbolSize = 128;
/** Else the neighbour would shine through at the edges. */
const gap = 2;

let redraw = () => {};
/** To be called when a symbol's picture has come. */
export const onSymbolLoaded = (call: () => void): void => {
  redraw = call;
};

/** By their addresses. */
const images = new Map<string, HTMLImageElement>();

function imageAt(url: string): HTMLImageElement {
  let image = images.get(url);
  if (!image) {
    image = new Image();
    image.src = url;
    images.set(url, image);
  }
  return image;
}

/** Not drawn by the graphics card: taking the picture from there would wait until the card has drawn the model. */
function createContext(size: { width: number; height: number }): CanvasRenderingContext2D {
  const canvas = Object.assign(document.createElement("canvas"), size);
  return canvas.getContext("2d", { willReadFrequently: true }) as CanvasRenderingContext2D;
}

export class Atlas {
  /** Null as long as there is nothing on it. Its colours are multiplied by their opacity. */
  texture: CanvasTexture | null = null;
  /** Grows when all is drawn anew: every spot is another then. */
  generation = 0;
  #context = createContext(smallest);
  readonly #spots = new Map<string, Spot>();
  #hasColors = false;
  #isReleased = false;
  #lineHeight = 64;
  #rows: { x: number; y: number; height: number }[] = [];

  get width(): number {
    return this.#context.canvas.width;
  }
  get height(): number {
    return this.#context.canvas.height;
  }

  /** What is on it so far may go, as soon as its room is needed. */
  release(): void {
    this.#isReleased = this.#spots.size > 0;
  }

  text(letters: string): Spot {
    const key = `text ${letters}`;
    const known = this.#spots.get(key);
    if (known) return known;
    const height = this.#lineHeight;
    const font = letterFont(height * share);
    this.#context.font = font;
    const length = Math.min(Math.ceil(this.#context.measureText(letters).width), largest.width - gap);
    const spot = this.#reserve(key, length, height);
    // It may be another now.
    Object.assign(this.#context, { font, textBaseline: "middle", fillStyle: "#fff" });
    this.#context.fillText(letters, spot.x, spot.y + height / 2, length);
    this.#upload();
    return spot;
  }

  symbol(name: string): Spot {
    const key = `symbol ${name}`;
    const known = this.#spots.get(key);
    if (known) return known;
    const spot = this.#reserve(key, symbolSize, symbolSize);
    const { url, isColored } = symbolPicture(name);
    spot.isColored = isColored;
    this.#hasColors ||= isColored;
    const image = imageAt(url);
    const draw = () => {
      // All may have been begun anew meanwhile.
      if (this.#spots.get(key) !== spot) return;
      const scale = symbolSize / Math.max(image.width, image.height, 1);
      const [wide, high] = [image.width * scale, image.height * scale];
      const [left, top] = [(symbolSize - wide) / 2, (symbolSize - high) / 2];
      this.#context.drawImage(image, spot.x + left, spot.y + top, wide, high);
      this.#upload();
    };
    if (image.complete && image.width > 0) draw();
    else
      image.addEventListener("load", () => {
        draw();
        redraw();
      });
    return spot;
  }

  #upload(): void {
    // What is all white needs one number for each pixel, and goes to the card five times as fast.
    const format = this.#hasColors ? RGBAFormat : RedFormat;
    if (this.texture?.format !== format) {
      this.texture?.dispose();
      this.texture = new CanvasTexture(this.#context.canvas);
      this.texture.format = format;
      this.texture.premultiplyAlpha = true;
      this.texture.flipY = false;
      this.texture.minFilter = LinearMipmapLinearFilter;
      this.texture.anisotropy = 4;
    }
    this.texture.needsUpdate = true;
  }

  #reserve(key: string, length: number, height: number): Spot {
    for (;;) {
      const last = this.#rows.at(-1);
      const next = { x: 0, y: last ? last.y + last.height + gap : 0, height };
      const row = [...this.#rows, next].find(
        (row) => row.height === height && row.x + length + gap <= this.width && row.y + height <= this.height,
      );
      if (!row) {
        if (this.#isReleased || !this.#grow()) this.#clear();
        continue;
      }
      if (row === next) this.#rows.push(row);
      const spot = { x: row.x, y: row.y, width: length, height, isColored: false };
      row.x += length + gap;
      this.#spots.set(key, spot);
      return spot;
    }
  }

  /** False when it is as large as every graphics card takes it. */
  #grow(): boolean {
    const { width, height } = this;
    const isWider = width <= height && width < largest.width;
    if (!isWider && height >= largest.height) return false;
    const { canvas } = this.#context;
    this.#context = createContext(isWider ? { width: width * 2, height } : { width, height: height * 2 });
    this.#context.drawImage(canvas, 0, 0);
    this.texture?.dispose();
    this.texture = null;
    return true;
  }

  /** There are more texts than have room: they become less sharp, rather than getting lost. */
  coarsen(): void {
    this.#lineHeight = Math.max(this.#lineHeight / 2, 8);
    this.#clear();
  }

  #clear(): void {
    this.#spots.clear();
    this.#rows = [];
    this.#context.clearRect(0, 0, this.width, this.height);
    this.#isReleased = false;
    this.generation += 1;
  }
}
