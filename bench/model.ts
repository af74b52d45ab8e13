/** The large sample model in the host's viewport, next to the same shapes built and drawn with nothing but `three`. */
import {
  AmbientLight,
  BoxGeometry,
  BufferAttribute,
  type BufferGeometry,
  Color,
  CylinderGeometry,
  DirectionalLight,
  Mesh,
  MeshLambertMaterial,
  type Object3D,
  Scene,
  Vector3,
} from "three";
import { mergeGeometries } from "three/addons/utils/BufferGeometryUtils.js";
import type { Shape } from "../host/model/description.ts";
import type { Model } from "../host/model/Model.ts";
import { loadModel } from "../host/model/models.ts";
import { session } from "../host/model/session.ts";
import { compare } from "./compare.ts";
import { type Measure, Stopwatch } from "./measure.ts";
import { preparePictures } from "./pictures.ts";

const viewId = 301;

function geometryOf(shape: Shape): BufferGeometry {
  if (shape.kind === "pipe") {
    // Uses the first and the last point only, so a pipe is taken to be straight.
    const [from, to] = [
      new Vector3(...shape.points[0]),
      new Vector3(...shape.points[shape.points.length - 1]),
    ];
    const along = to.clone().sub(from);
    // Thicker pipes get more sides: a radius of 0.25 gives 8, one of 0.5 gives 10.
    const sides = Math.round((9 + shape.radius * 16) * 0.6);
    const geometry = new CylinderGeometry(shape.radius, shape.radius, along.length(), sides);
    // A cylinder of three stands along y. The quarter turn lays it along z, the axis that `lookAt`
    // then points along the pipe, so the order of the two matters.
    geometry.rotateX(Math.PI / 2).lookAt(along);
    // Moves it to the middle between both ends. `add` changes `from` itself, which does no harm
    // here because `along` has been calculated already.
    return geometry.translate(...from.add(to).divideScalar(2).toArray());
  }
  if (shape.kind === "box") {
    const [width, depth, height] = shape.size;
    const [x, y, z] = shape.at;
    // `at` is the middle of the bottom, whereas a BoxGeometry is centred on its middle, hence the
    // half height: a box 3 high at z 2 gets its centre at 3.5.
    return new BoxGeometry(width, depth, height).translate(x, y, z + height / 2);
  }
  if (shape.kind !== "area") throw new Error("The plant has no such shapes");
  // Takes the first and the third corner as opposite ones, so the outline has to be a rectangle
  // parallel to the axes. It becomes a plate 0.01 thick.
  const [[left, bottom], , [right, top]] = shape.outline;
  return new BoxGeometry(right - left, top - bottom, 0.01).translate(
    (left + right) / 2,
    (bottom + top) / 2,
    shape.z,
  );
}

/** One mesh for each class, as anybody would do it. */
function buildByHand(model: Model): Object3D {
  const parts = new Map<string, BufferGeometry[]>();
  for (const element of model.description.elements) {
    const { id, color } = model.classOf(element);
    for (const shape of element.shapes) {
      const geometry = geometryOf(shape);
      // A shape's own colour goes before that of its class.
      const { r, g, b } = new Color(shape.color ?? color);
      const { count } = geometry.attributes.position;
      const colors = new Float32Array(count * 3);
      for (let i = 0; i < colors.length; i += 3) colors.set([r, g, b], i);
      // Merging requires the same attributes on all geometries of a class, so each one gets
      // colours. The texture coordinates go, as the material has no texture.
      geometry.setAttribute("color", new BufferAttribute(colors, 3)).deleteAttribute("uv");
      parts.set(id, [...(parts.get(id) ?? []), geometry]);
    }
  }
  const material = new MeshLambertMaterial({ vertexColors: true });
  const scene = new Scene().add(new AmbientLight(0xffffff, 2), new DirectionalLight(0xffffff, 1));
  for (const geometries of parts.values()) scene.add(new Mesh(mergeGeometries(geometries), material));
  return scene;
}

export async function measureModel(): Promise<Measure[]> {
  // Loaded before the first run, so neither side's figures include this call.
  const model = await loadModel("plant");
  const { viewport, byHand, ...pictures } = preparePictures();
  const watch = new Stopwatch<"open" | "frame" | "openByHand" | "frameByHand">();
  for (const _ of watch.runs(7, 2)) {
    // `finish` is inside the timer, as `finishByHand` is in the steps by hand, so both sides are
    // measured up to the same point.
    await watch.time("open", async () => {
      await viewport.open(viewId);
      pictures.finish();
    });
    await watch.time("frame", pictures.turn);
    // Read after the turn, so that the frames by hand show the model from where the viewport now
    // does.
    const { camera } = viewport.camera;
    // Building and the first render count together, since three hands the geometries to the
    // graphics card when it first draws them. The scene is returned for the next step, which draws
    // it once more without that cost.
    const scene = await watch.time("openByHand", () => {
      const scene = buildByHand(model);
      byHand.render(scene, camera);
      pictures.finishByHand();
      return scene;
    });
    await watch.time("frameByHand", () => {
      byHand.render(scene, camera);
      pictures.finishByHand();
    });
    // Three doesn't free the buffers of a geometry by itself, so they would pile up with each run.
    // The scene and its lights have no geometry, hence the `?.`.
    scene.traverse((mesh) => (mesh as Mesh).geometry?.dispose());
    // Closes the model, so that the next run opens it anew.
    session.close();
  }
  pictures.dispose();
  const { open, frame, openByHand, frameByHand } = watch.medians;
  return [
    compare("Open the large model, against three by hand", open, openByHand, 1.5),
    compare("Move the large model, against three by hand", frame, frameByHand, 1.2),
    { name: "A frame of the large model", value: frame, unit: "ms" },
  ];
}
