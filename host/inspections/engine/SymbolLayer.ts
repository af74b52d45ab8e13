/** Pictures at points of the model. They keep their size on the screen, unless the picture shows so much that they would cover it. */
import {
  BufferGeometry,
  CanvasTexture,
  Float32BufferAttribute,
  Points,
  PointsMaterial,
  SRGBColorSpace,
} from "three";
import type { Camera } from "../../model/engine/Camera.ts";
import type { DrawingContext } from "../../model/engine/drawings.ts";
import { viewports } from "../../model/viewports.ts";

/** How much of the ground a symbol may cover, in metres, and how small it gets for that, of its full size. */
const widest = 3.2;
const smallest = 0.5;

/** What becomes of a size in pixels in that picture. */
export const scaleOf = ({ pixelSize }: Pick<Camera, "pixelSize">, size: number): number =>
  Math.min(1, Math.max(smallest, widest / pixelSize / size));

/** For sharp edges on dense screens. */
const textureSide = 96;

/** Draws into a square of that many pixels. */
export type Painter = (context: CanvasRenderingContext2D, side: number) => void | Promise<void>;

export class SymbolLayer {
  readonly #size: number;
  readonly #points: Points<BufferGeometry, PointsMaterial>;

  constructor(size: number, paint: Painter) {
    this.#size = size;
    const canvas = document.createElement("canvas");
    canvas.width = canvas.height = textureSide;
    const texture = new CanvasTexture(canvas);
    texture.colorSpace = SRGBColorSpace;
    const material = new PointsMaterial({
      map: texture,
      size,
      sizeAttenuation: false,
      transparent: true,
      depthTest: false,
      depthWrite: false,
    });
    this.#points = new Points(new BufferGeometry(), material);
    this.#points.frustumCulled = false;
    Promise.resolve(paint(canvas.getContext("2d") as CanvasRenderingContext2D, textureSide)).then(
      () => {
        texture.needsUpdate = true;
        viewports.redraw();
      },
      () => console.warn("A symbol of the map can't be drawn"),
    );
  }

  setPlaces(places: readonly (readonly [x: number, y: number])[]): void {
    const { geometry } = this.#points;
    geometry.setAttribute(
      "position",
      new Float32BufferAttribute(
        places.flatMap(([x, y]) => [x, y, 0]),
        3,
      ),
    );
    this.#points.visible = places.length > 0;
  }

  draw({ renderer, camera }: DrawingContext, scale = 1): void {
    if (!this.#points.visible) return;
    this.#points.material.size = this.#size * scale;
    renderer.render(this.#points, camera.camera);
  }
}
