/** Drawing on a model that has 1,000 elements already, next to the same lines drawn with nothing but `three`. */
import { type Object3D, Scene, Vector2, WebGLRenderer } from "three";
import { LineMaterial } from "three/addons/lines/LineMaterial.js";
import { LineSegments2 } from "three/addons/lines/LineSegments2.js";
import { LineSegmentsGeometry } from "three/addons/lines/LineSegmentsGeometry.js";
import { records } from "../host/bridge/records.ts";
import {
  type ElementType,
  type FlatPoint,
  type MarkupElement,
  packColor,
} from "../host/markup/description.ts";
import "../host/markup/engine/index.ts";
import { markup } from "../host/markup/index.ts";
import { inksOf, outlineOf } from "../host/markup/inks.ts";
import { createId } from "../host/markup/Markup.ts";
import { inModel } from "../host/markup/planes.ts";
import { rounded } from "../host/markup/strokes.ts";
import { Viewport } from "../host/model/engine/Viewport.ts";
import { loadModel } from "../host/model/models.ts";
import { session } from "../host/model/session.ts";
import { loadServices } from "../host/services/index.ts";
import { redlinesLoaded } from "../host/services/redlineRecords.ts";
import { compare } from "./compare.ts";
import { type Measure, median } from "./measure.ts";
import { buildByHand, finish } from "./model.ts";

const runs = 15;
const unmeasured = 4;
const viewId = 301;
const count = 1000;
const file = "bench";

const colors = [packColor(211, 10, 10), packColor(0, 176, 240), packColor(112, 48, 160)];
const types: ElementType[] = ["freeformdrawing", "rectangle", "cloud", "arrow", "polygon", "ellipse", "text"];

/** Some of each, all over the picture. Every third was drawn by hand. */
function createElements({ camera }: Viewport): MarkupElement[] {
  const [right, up, origin] = [camera.right, camera.up, camera.target].map(
    ({ x, y, z }) => [x, y, z] as const,
  );
  const pixelSize = camera.pixelSizeAt(camera.target);
  const plane = { origin, right, up, pixelSize };
  return Array.from({ length: count }, (_, i) => {
    const type = i % 3 === 0 ? "freeformdrawing" : types[i % types.length];
    const [x, y] = [((i * 37) % 900) - 450, ((i * 53) % 600) - 300];
    const place = (dx: number, dy: number): FlatPoint => [(x + dx) * pixelSize, (y + dy) * pixelSize];
    const corners = [place(0, 0), place(60, 40)];
    const points =
      type === "freeformdrawing"
        ? Array.from({ length: 30 }, (_, step) => place(step * 2, Math.sin(step / 3 + i) * 20))
        : type === "polygon"
          ? [...corners, place(10, 50)]
          : corners;
    const info = { color: colors[i % colors.length], weight: [5, 10, 20][i % 3] };
    return {
      ...markup.begin(type, { isFlat: false, plane, points: rounded(points) }, { info }),
      text: `Valve ${i}`,
      order: i,
    };
  });
}

/** One mesh for each colour and width. */
function linesByHand(elements: readonly MarkupElement[]): { lines: Object3D; materials: LineMaterial[] } {
  const lines = new Scene();
  const parts = new Map<string, { color: number; linewidth: number; places: number[] }>();
  for (const element of elements) {
    for (const ink of inksOf(element)) {
      if (ink.kind !== "line") continue;
      const key = `${ink.color} ${ink.width}`;
      const part = parts.get(key) ?? { color: ink.color, linewidth: ink.width, places: [] };
      parts.set(key, part);
      const places = outlineOf(ink).map((point) => inModel(element.plane, point));
      for (let i = 1; i < places.length; i++) part.places.push(...places[i - 1], ...places[i]);
    }
  }
  const materials = [...parts.values()].map(({ places, ...look }) => {
    const material = new LineMaterial({ ...look, depthTest: false });
    lines.add(new LineSegments2(new LineSegmentsGeometry().setPositions(places), material));
    return material;
  });
  return { lines, materials };
}

export async function measureMarkup(): Promise<Measure[]> {
  const model = await loadModel("plant");
  const element = document.createElement("div");
  element.style.cssText = "position: fixed; inset: 0";
  document.body.append(element);
  const viewport = new Viewport(element, 0);
  viewport.picture.setSize(innerWidth, innerHeight);
  // The app's own markup of the model comes first, or it would take the place of ours.
  await loadServices();
  await viewport.open(viewId);
  await redlinesLoaded;
  await records.clear("user.");
  await markup.load(file);
  const elements = createElements(viewport);
  const redline = {
    id: createId(),
    name: "",
    title: "Bench",
    redlineImageFilePaths: [],
    customLineStyles: [],
  };
  markup.add({ redline, elements });

  const renderer = new WebGLRenderer({ antialias: true });
  renderer.setSize(innerWidth, innerHeight);
  renderer.autoClear = false;
  const scene = buildByHand(model);
  const { lines, materials } = linesByHand(elements);
  for (const material of materials) material.resolution = new Vector2(innerWidth, innerHeight);

  const times: Record<"open" | "ink" | "frame" | "byHand", number[]> = {
    open: [],
    ink: [],
    frame: [],
    byHand: [],
  };
  const measure = async (name: keyof typeof times, call: () => unknown) => {
    const start = performance.now();
    await call();
    times[name].push(performance.now() - start);
  };
  for (let run = 0; run < unmeasured + runs; run++) {
    markup.unload();
    finish(element);
    // While the browser reads, frames of the model alone would take the time of what is measured.
    viewport.picture.setShown(false);
    await measure("open", async () => {
      await markup.load(file);
      markup.edit(redline.id);
      viewport.picture.draw();
    });
    viewport.picture.setShown(true);
    finish(element);
    await measure("frame", () => {
      viewport.camera.turn(0.01, 0, viewport.camera.target.clone());
      viewport.picture.draw();
      finish(element);
    });
    const { camera } = viewport.camera;
    await measure("byHand", () => {
      renderer.clear();
      renderer.render(scene, camera);
      renderer.render(lines, camera);
      finish(renderer);
    });
    // What a move costs beside the frame that follows it anyway.
    const stroke = markup.begin("freeformdrawing", { ...elements[0], points: [] });
    const points: FlatPoint[] = Array.from({ length: 500 }, (_, i) => [i / 10, Math.sin(i / 9)]);
    markup.setDraft({ ...stroke, points: points.slice(0, -1) });
    viewport.picture.draw();
    finish(element);
    await measure("ink", () => {
      markup.setDraft({ ...stroke, points });
      viewport.picture.draw();
    });
    finish(element);
    markup.setDraft(null);
  }
  markup.unload();
  await records.clear("user.");
  session.close();
  viewport.dispose();
  renderer.dispose();
  element.remove();

  const of = (name: keyof typeof times) => median(times[name].slice(unmeasured));
  return [
    { name: "Open a redline of 1,000 elements", value: of("open"), unit: "ms", target: 100 },
    { name: "From a finger's move to the frame with its ink", value: of("ink"), unit: "ms", target: 16 },
    compare("Move a model under 1,000 elements, by hand", of("frame"), of("byHand"), 1.2),
  ];
}
