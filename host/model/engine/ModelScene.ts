/**
 * A model as the graphics card has it. What can be turned on and off together is one mesh, however many elements it has.
 * Several viewports may draw the same scene, each with its own display.
 */
import { BufferAttribute, BufferGeometry, Group, Mesh, type ShaderMaterial, Sphere, Vector3 } from "three";
import type { Color, ModelElement, Writing } from "../description.ts";
import type { Model } from "../Model.ts";
import type { Display, Highlight } from "../session.ts";
import { createMaterial } from "./material.ts";
import { Triangles } from "./Triangles.ts";
import { createWritings } from "./Writings.ts";

/** Where an element's triangles are. Its corners are numbered from `start` to before `end`. */
export interface Place {
  triangles: Triangles;
  start: number;
  end: number;
}

/** Shows an element through what stands before it. */
interface Ghost {
  element: ModelElement;
  mesh: Mesh;
}

interface Part {
  /** One of the elements in it; all have its level and its class. */
  sample: ModelElement;
  mesh: Mesh;
  colors?: BufferAttribute;
}

/** What lies so far apart, in metres, isn't in one mesh: the camera may see only some of it. */
const blockSize = 150;
/** A model with more elements than this has fewer sides to its round things. */
const manyElements = 5000;

const selectionColor: Color = 0xff8a1f;
const ghostOpacity = 0.45;

export class ModelScene {
  readonly model: Model;
  readonly root = new Group();
  readonly #parts: Part[] = [];
  readonly #places = new Map<number, Place>();
  readonly #geometries = new Map<Triangles, BufferGeometry>();
  readonly #ghosts = new Map<Triangles, Ghost>();
  #selected: ModelElement | null = null;
  readonly #colors = new Map<Triangles, BufferAttribute>();
  /** The own colours of painted elements. */
  readonly #painted = new Map<ModelElement, { color: Color; own: Uint8Array }>();

  constructor(model: Model) {
    this.model = model;
    this.root.matrixAutoUpdate = false;
    const parts = new Map<string, ModelElement[]>();
    for (const element of model.description.elements) {
      const { min } = model.boundsOf(element);
      const place = min.slice(0, 2).map((value) => Math.floor(value / blockSize));
      const key = `${element.levelId} ${element.classId} ${place}`;
      const part = parts.get(key);
      if (part) part.push(element);
      else parts.set(key, [element]);
    }
    for (const elements of parts.values()) this.#addPart(elements);
  }

  #addPart(elements: ModelElement[]): void {
    const { color } = this.model.classOf(elements[0]);
    const triangles = new Triangles(this.model.description.elements.length > manyElements ? 0.6 : 1);
    const writings: (Writing & { color: Color })[] = [];
    for (const element of elements) {
      const start = triangles.count;
      for (const shape of element.shapes) {
        if (shape.kind === "text") writings.push({ ...shape, color: shape.color ?? color });
        else triangles.add(shape, color);
      }
      this.#places.set(element.id, { triangles, start, end: triangles.count });
    }
    if (triangles.count > 0) {
      triangles.finish();
      const geometry = new BufferGeometry();
      const colors = new BufferAttribute(triangles.colors, 4, true);
      geometry.setAttribute("position", new BufferAttribute(triangles.positions, 3));
      geometry.setAttribute("across", new BufferAttribute(triangles.normals, 4, true));
      geometry.setAttribute("paint", colors);
      const { min, max } = this.model.boundsOfAll(elements);
      geometry.boundingSphere = new Sphere(
        new Vector3(...min).add(new Vector3(...max)).divideScalar(2),
        new Vector3(...min).distanceTo(new Vector3(...max)) / 2,
      );
      this.#colors.set(triangles, colors);
      this.#geometries.set(triangles, geometry);
      this.#put({ sample: elements[0], mesh: new Mesh(geometry, createMaterial()), colors });
    }
    if (writings.length > 0) {
      const mesh = createWritings(writings);
      mesh.renderOrder = 1;
      this.#put({ sample: elements[0], mesh });
    }
  }

  #put(part: Part): void {
    part.mesh.matrixAutoUpdate = false;
    this.#parts.push(part);
    this.root.add(part.mesh);
  }

  placeOf({ id }: ModelElement): Place {
    return this.#places.get(id) as Place;
  }

  /** To be called before each frame. `pixelSize`: how large a pixel is in the model, at a distance of 1 unless it is parallel. */
  prepare(display: Display, pixelSize: number, isParallel: boolean): void {
    for (const { sample, mesh } of this.#parts) {
      mesh.visible = display.shows(sample);
      const opacity = 1 - (display.transparencies.get(sample.levelId) ?? 0);
      const material = mesh.material as ShaderMaterial;
      if (!material.uniforms) {
        material.opacity = opacity;
        continue;
      }
      material.transparent = opacity < 1;
      material.depthWrite = opacity === 1;
      material.uniforms.opacity.value = opacity;
      material.uniforms.hasEdges.value = display.hasEdges;
      material.uniforms.pixelSize.value = pixelSize;
      material.uniforms.isParallel.value = isParallel;
    }
    for (const { element, mesh } of this.#ghosts.values()) {
      // In a plan nothing is behind anything.
      mesh.visible = display.savedView.is3d && element === this.#selected && display.shows(element);
      const { uniforms } = mesh.material as ShaderMaterial;
      uniforms.pixelSize.value = pixelSize;
      uniforms.isParallel.value = isParallel;
    }
  }

  /** A large surface would only tint all that stands on it. */
  #showThrough(selected: ModelElement | null): void {
    this.#selected = selected && this.model.classOf(selected).icon !== "polygon" ? selected : null;
    if (!this.#selected) return;
    const { triangles, start, end } = this.placeOf(this.#selected);
    const geometry = this.#geometries.get(triangles);
    if (!geometry || start === end) return;
    let ghost = this.#ghosts.get(triangles);
    if (!ghost) {
      // It draws some of the same triangles.
      const own = new BufferGeometry();
      for (const [name, attribute] of Object.entries(geometry.attributes)) own.setAttribute(name, attribute);
      const material = createMaterial();
      Object.assign(material, { transparent: true, depthTest: false, depthWrite: false });
      material.uniforms.opacity.value = ghostOpacity;
      material.uniforms.hasEdges.value = false;
      ghost = { element: this.#selected, mesh: new Mesh(own, material) };
      ghost.mesh.frustumCulled = ghost.mesh.matrixAutoUpdate = false;
      this.#ghosts.set(triangles, ghost);
      this.root.add(ghost.mesh);
    }
    ghost.element = this.#selected;
    ghost.mesh.geometry.setDrawRange(start, end - start);
  }

  /** Paints the highlighted elements, and over those the selected one. All others have their own colours. */
  paint(highlights: Iterable<Highlight>, selected: ModelElement | null): void {
    this.#showThrough(selected);
    const wanted = new Map<ModelElement, Color>();
    for (const { elements, color } of highlights) for (const element of elements) wanted.set(element, color);
    if (selected) wanted.set(selected, selectionColor);
    for (const [element, { color, own }] of this.#painted) {
      if (wanted.get(element) === color) continue;
      const { triangles, start } = this.placeOf(element);
      triangles.colors.set(own, start * 4);
      this.#upload(element);
      this.#painted.delete(element);
    }
    for (const [element, color] of wanted) {
      if (this.#painted.has(element)) continue;
      const { triangles, start, end } = this.placeOf(element);
      this.#painted.set(element, { color, own: triangles.colors.slice(start * 4, end * 4) });
      for (let i = start * 4; i < end * 4; i += 4) {
        triangles.colors[i] = color >> 16;
        triangles.colors[i + 1] = (color >> 8) & 0xff;
        triangles.colors[i + 2] = color & 0xff;
      }
      this.#upload(element);
    }
  }

  #upload(element: ModelElement): void {
    const { triangles, start, end } = this.placeOf(element);
    const colors = this.#colors.get(triangles);
    if (!colors) return;
    colors.addUpdateRange(start * 4, (end - start) * 4);
    colors.needsUpdate = true;
  }

  dispose(): void {
    for (const { mesh } of [...this.#parts, ...this.#ghosts.values()]) {
      mesh.geometry.dispose();
      const material = mesh.material as ShaderMaterial & { map?: { dispose(): void } };
      material.map?.dispose();
      material.dispose();
    }
  }
}
