/** Drawing on a model that has 1,000 elements already, next to the same model and lines drawn with nothing but `three`. */
import {
  AmbientLight,
  BufferAttribute,
  BufferGeometry,
  DirectionalLight,
  Mesh,
  MeshLambertMaterial,
  Scene,
  Vector2,
} from "three";
import { LineMaterial } from "three/addons/lines/LineMaterial.js";
import { LineSegments2 } from "three/addons/lines/LineSegments2.js";
import { LineSegmentsGeometry } from "three/addons/lines/LineSegmentsGeometry.js";
import { createId } from "../host/bridge/createId.ts";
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
import { inModel } from "../host/markup/planes.ts";
import { rounded } from "../host/markup/strokes.ts";
import { Triangles } from "../host/model/engine/Triangles.ts";
import type { Viewport } from "../host/model/engine/Viewport.ts";
import type { Model } from "../host/model/Model.ts";
import { loadModel } from "../host/model/models.ts";
import { loadServices } from "../host/services/index.ts";
import { redlinesLoaded } from "../host/services/markup/redlineRecords.ts";
import { compare } from "./compare.ts";
import { type Measure, Stopwatch } from "./measure.ts";
import { preparePictures } from "./pictures.ts";

/** The whole pump house from outside. */
const viewId = 203;
const count = 1000;
/**
 * The name under which the markup is loaded at first and again in each run, so that the runs read
 * back what was added once.
 */
const file = "bench";

const colors = [packColor(211, 10, 10), packColor(0, 176, 240), packColor(112, 48, 160)];
const types: ElementType[] = ["freeformdrawing", "rectangle", "cloud", "arrow", "polygon", "ellipse", "text"];

/** Some of each, all over the picture. Every third was drawn by hand. */
function createElements({ camera }: Viewport): MarkupElement[] {
  // The plane of the drawing goes through the camera's target and is parallel to the picture.
  const [right, up, origin] = [camera.right, camera.up, camera.target].map(
    ({ x, y, z }) => [x, y, z] as const,
  );
  // Turns pixels into lengths in the model at the distance of the target, so the elements keep the
  // same size in the picture whatever the scale of the view.
  const pixelSize = camera.pixelSizeAt(camera.target);
  const plane = { origin, right, up, pixelSize };
  return Array.from({ length: count }, (_, i) => {
    // Elements 0, 3, 6 and so on are drawn by hand. The others go through the list of types, in
    // which 7 lands on "freeformdrawing" as well.
    const type = i % 3 === 0 ? "freeformdrawing" : types[i % types.length];
    // Spreads the elements from -450 to 449 across and from -300 to 299 up, in pixels from the
    // target. Element 1 is at -413, -247.
    const [x, y] = [((i * 37) % 900) - 450, ((i * 53) % 600) - 300];
    const place = (dx: number, dy: number): FlatPoint => [(x + dx) * pixelSize, (y + dy) * pixelSize];
    const corners = [place(0, 0), place(60, 40)];
    const points =
      type === "freeformdrawing"
        ? Array.from({ length: 30 }, (_, step) => place(step * 2, Math.sin(step / 3 + i) * 20))
        : type === "polygon"
          ? [...corners, place(10, 50)]
          : corners;
    // Colour and weight both repeat after three elements, so just three pairs of them occur.
    const info = { color: colors[i % colors.length], weight: [5, 10, 20][i % 3] };
    return {
      ...markup.begin(type, { isFlat: false, plane, points: rounded(points) }, { info }),
      text: `Valve ${i}`,
      order: i,
    };
  });
}

/** One mesh for each class; writings are left out. */
function buildModel(model: Model): Scene {
  const parts = new Map<string, Triangles>();
  for (const element of model.description.elements) {
    const { id, color } = model.classOf(element);
    const triangles = parts.get(id) ?? new Triangles();
    parts.set(id, triangles);
    for (const shape of element.shapes) triangles.add(shape, color);
  }
  const material = new MeshLambertMaterial({ vertexColors: true });
  const scene = new Scene().add(new AmbientLight(0xffffff, 2), new DirectionalLight(0xffffff, 1));
  // `finish` gives the arrays of one class. Positions have three numbers for each corner, normals
  // and colours four, and `true` tells three to read those two as normalized.
  for (const { positions, normals, colors } of [...parts.values()].map((part) => part.finish())) {
    const geometry = new BufferGeometry()
      .setAttribute("position", new BufferAttribute(positions, 3))
      .setAttribute("normal", new BufferAttribute(normals, 4, true))
      .setAttribute("color", new BufferAttribute(colors, 4, true));
    scene.add(new Mesh(geometry, material));
  }
  return scene;
}

/** One mesh for each colour and width. */
function buildLines(elements: readonly MarkupElement[]): Scene {
  const lines = new Scene();
  const parts = new Map<string, { color: number; linewidth: number; places: number[] }>();
  for (const element of elements) {
    for (const ink of inksOf(element)) {
      if (ink.kind !== "line") continue;
      // Inks with the same colour and width share a part and thus a single draw call.
      const key = `${ink.color} ${ink.width}`;
      const part = parts.get(key) ?? { color: ink.color, linewidth: ink.width, places: [] };
      parts.set(key, part);
      const places = outlineOf(ink).map((point) => inModel(element.plane, point));
      // LineSegments2 wants both ends of every segment, so inner points go in twice: an outline of
      // 4 points gives 3 segments and 18 numbers. A single point gives none.
      for (let i = 1; i < places.length; i++) part.places.push(...places[i - 1], ...places[i]);
    }
  }
  // What remains without the places, colour and linewidth, goes to the material as it is.
  for (const { places, ...look } of parts.values()) {
    // Without a depth test the lines also show where the model lies in front of them.
    const material = new LineMaterial({ ...look, depthTest: false });
    // The material needs the size of the picture to turn a linewidth in pixels into a width on the
    // screen.
    material.resolution = new Vector2(innerWidth, innerHeight);
    lines.add(new LineSegments2(new LineSegmentsGeometry().setPositions(places), material));
  }
  return lines;
}

/** Where the finger is after so many steps. It leaves nothing where it was before. */
const placeOf = (step: number) => ({
  clientX: 200 + step,
  clientY: 300 + Math.round(Math.sin(step / 9) * 50),
});

export async function measureMarkup(): Promise<Measure[]> {
  const { viewport, element, byHand, ...pictures } = preparePictures();
  // The app's own markup of the model comes first, or it would take the place of ours.
  await loadServices();
  await viewport.open(viewId);
  await redlinesLoaded;
  // Takes away what is stored under "user." before the file is loaded, so that the figures cover
  // just the elements added below.
  await records.clear("user.");
  await markup.load(file);
  // Needs the opened view, because the elements are laid out by its camera.
  const elements = createElements(viewport);
  const redline = {
    id: createId(),
    name: "",
    title: "Bench",
    redlineImageFilePaths: [],
    customLineStyles: [],
  };
  markup.add({ redline, elements });

  // One frame by hand takes two renders, the model and then the lines. With autoClear the second
  // would wipe out the first, so the loop clears once itself.
  byHand.autoClear = false;
  const scene = buildModel(await loadModel("pumpHouse"));
  const lines = buildLines(elements);
  const point = (type: string, step: number) =>
    element.dispatchEvent(new PointerEvent(type, { pointerId: 1, pointerType: "touch", ...placeOf(step) }));

  const watch = new Stopwatch<"read" | "open" | "ink" | "frame" | "byHand">();
  // One run to warm up, then at most 15 that count.
  for (const _ of watch.runs(15, 1)) {
    // Has to come before the load, so that each run reads the file again.
    markup.unload();
    await watch.time("read", () => markup.load(file));
    await watch.time("open", () => {
      markup.edit(redline.id);
      viewport.picture.draw();
    });
    // Stands outside the timers, so that its cost counts neither as opening nor as part of the
    // frame below.
    pictures.finish();

    // Pure green is none of the three colours of the elements, so the check below can tell this
    // stroke from theirs.
    markup.startTool("Ostrel.Tool.Pencil", () => ({ info: { color: packColor(0, 255, 0), weight: 20 } }));
    point("pointerdown", 0);
    // Builds up a long stroke without timing it. The move that is measured is the one to step 500.
    for (let step = 1; step < 500; step++) point("pointermove", step);
    // The frame has this stroke besides, which the one by hand lacks.
    const { clientX, clientY } = placeOf(500);
    // The two timers are nested: "ink" covers the move and the drawing, while "frame" also
    // includes `finish`, which returns the colour at the finger's place. For step 500 that is 700,
    // 258.
    const [red, green] = await watch.time("frame", async () => {
      await watch.time("ink", () => {
        point("pointermove", 500);
        viewport.picture.draw();
      });
      return pictures.finish(clientX, clientY);
    });
    // Guards the figures: a frame that lacks the new stroke must not count as a fast one.
    if (red !== 0 || green !== 255) throw new Error("The ink isn't where the finger is");
    point("pointercancel", 500);
    markup.endTool();

    // The frame by hand uses the viewport's own camera, so both show the same view.
    const { camera } = viewport.camera;
    await watch.time("byHand", () => {
      byHand.clear();
      byHand.render(scene, camera);
      // Must come after the model, as the lines have no depth test and would otherwise be painted
      // over.
      byHand.render(lines, camera);
      pictures.finishByHand();
    });
  }
  markup.unload();
  // Removes the stored elements again, so that nothing of them is left for whatever runs next.
  await records.clear("user.");
  pictures.dispose();
  // Renamed because `byHand` is already the renderer in this function.
  const { read, open, ink, frame, byHand: frameByHand } = watch.medians;
  return [
    { name: "Open a redline of 1,000 elements", value: open, unit: "ms", target: 100 },
    { name: "Read it from storage, as the model opens", value: read, unit: "ms" },
    { name: "From a finger's move to the frame with its ink", value: ink, unit: "ms", target: 16 },
    compare("A frame under 1,000 elements, against by hand", frame, frameByHand, 1.2),
  ];
}
