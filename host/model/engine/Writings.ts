/** The texts that lie in a model: all drawn on one picture, each a rectangle that shows its part of it. */
import {
  BufferGeometry,
  CanvasTexture,
  Float32BufferAttribute,
  Mesh,
  MeshBasicMaterial,
  SRGBColorSpace,
} from "three";
import type { Color, Writing } from "../description.ts";

const letterHeight = 44;
const lineHeight = 64;
const pictureWidth = 2048;
/** How much of a line the letters' height is. */
const share = 0.62;

export function createWritings(writings: readonly (Writing & { color: Color })[]): Mesh {
  const canvas = document.createElement("canvas");
  const context = canvas.getContext("2d") as CanvasRenderingContext2D;
  const font = `600 ${letterHeight}px system-ui, sans-serif`;
  context.font = font;
  // The first pass only measures and hands out places, row by row, because the picture's height
  // must be known before anything is drawn. Equal text in an equal colour shares one place.
  let x = 0;
  let y = 0;
  const places = new Map<string, { x: number; y: number; width: number }>();
  for (const { text, color } of writings) {
    const key = `${color} ${text}`;
    if (places.has(key)) continue;
    // The 12 extra pixels leave room for the outline. A text wider than the picture gets a whole
    // row, and the last argument of `strokeText` and `fillText` squeezes it in.
    const width = Math.min(Math.ceil(context.measureText(text).width) + 12, pictureWidth);
    // With `x` at 2000, a text 100 wide would end at 2100, past 2048, so it opens the next row.
    if (x + width > pictureWidth) {
      x = 0;
      y += lineHeight;
    }
    places.set(key, { x, y, width });
    x += width;
  }
  // Setting a canvas's size wipes it and resets its context, so the font and the rest are set
  // again after this, not before.
  canvas.width = pictureWidth;
  canvas.height = y + lineHeight;
  Object.assign(context, {
    font,
    textBaseline: "middle",
    textAlign: "center",
    lineWidth: 5,
    lineJoin: "round",
  });
  context.strokeStyle = "#ffffff70";

  const positions: number[] = [];
  const uvs: number[] = [];
  const drawn = new Set<string>();
  for (const { text, color, at, height, turn = 0 } of writings) {
    const key = `${color} ${text}`;
    const place = places.get(key) as { x: number; y: number; width: number };
    if (!drawn.has(key)) {
      context.fillStyle = `#${color.toString(16).padStart(6, "0")}`;
      // Readable also on lines.
      context.strokeText(text, place.x + place.width / 2, place.y + lineHeight / 2, place.width - 4);
      context.fillText(text, place.x + place.width / 2, place.y + lineHeight / 2, place.width - 4);
      drawn.add(key);
    }
    const angle = (turn * Math.PI) / 180;
    const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
    // A row is `height / share` tall in the model: a height of 0.62 gives 1, and each pixel 1/64.
    const scale = height / share / lineHeight;
    const [halfWidth, halfHeight] = [(place.width * scale) / 2, (lineHeight * scale) / 2];
    for (const [right, up] of [
      [-1, -1],
      [1, -1],
      [1, 1],
      [-1, -1],
      [1, 1],
      [-1, 1],
    ]) {
      const [dx, dy] = [right * halfWidth, up * halfHeight];
      positions.push(at[0] + dx * cos - dy * sin, at[1] + dx * sin + dy * cos, at[2]);
      // Canvas rows count downwards and `v` upwards, hence `1 -`. In a picture 128 high, the first
      // row spans `v` from 1 down to 0.5.
      uvs.push(
        (place.x + (right > 0 ? place.width : 0)) / canvas.width,
        1 - (place.y + (up > 0 ? 0 : lineHeight)) / canvas.height,
      );
    }
  }

  const texture = new CanvasTexture(canvas);
  texture.colorSpace = SRGBColorSpace;
  texture.anisotropy = 4;
  const geometry = new BufferGeometry();
  geometry.setAttribute("position", new Float32BufferAttribute(positions, 3));
  geometry.setAttribute("uv", new Float32BufferAttribute(uvs, 2));
  // The empty parts of a rectangle would hide what is drawn later behind them if they wrote depth.
  return new Mesh(geometry, new MeshBasicMaterial({ map: texture, transparent: true, depthWrite: false }));
}
