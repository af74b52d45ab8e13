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
  WebGLRenderer,
} from "three";
import { mergeGeometries } from "three/addons/utils/BufferGeometryUtils.js";
import type { Shape } from "../host/model/description.ts";
import { Viewport } from "../host/model/engine/Viewport.ts";
import type { Model } from "../host/model/Model.ts";
import { loadModel } from "../host/model/models.ts";
import { session } from "../host/model/session.ts";
import { compare } from "./compare.ts";
import { type Measure, median } from "./measure.ts";

const runs = 7;
const unmeasured = 2;
const viewId = 301;

/** Drawing only begins with the call: the card is done when it can tell a pixel. */
export function finish(renderer: WebGLRenderer | HTMLElement): void {
  const canvas = renderer instanceof WebGLRenderer ? renderer.domElement : renderer.querySelector("canvas");
  const context = canvas?.getContext("webgl2");
  context?.readPixels(0, 0, 1, 1, context.RGBA, context.UNSIGNED_BYTE, new Uint8Array(4));
}

function geometryOf(shape: Shape): BufferGeometry {
  if (shape.kind === "pipe") {
    const [from, to] = [
      new Vector3(...shape.points[0]),
      new Vector3(...shape.points[shape.points.length - 1]),
    ];
    const along = to.clone().sub(from);
    const sides = Math.round((9 + shape.radius * 16) * 0.6);
    const geometry = new CylinderGeometry(shape.radius, shape.radius, along.length(), sides);
    geometry.rotateX(Math.PI / 2).lookAt(along);
    return geometry.translate(...from.add(to).divideScalar(2).toArray());
  }
  if (shape.kind === "box") {
    const [width, depth, height] = shape.size;
    const [x, y, z] = shape.at;
    return new BoxGeometry(width, depth, height).translate(x, y, z + height / 2);
  }
  if (shape.kind !== "area") throw new Error("The plant has no such shapes");
  const [[left, bottom], , [right, top]] = shape.outline;
  return new BoxGeometry(right - left, top - bottom, 0.01).translate(
    (left + right) / 2,
    (bottom + top) / 2,
    shape.z,
  );
}

/** One mesh for each class, as anybody would do it. */
export function buildByHand(model: Model): Object3D {
  const parts = new Map<string, BufferGeometry[]>();
  for (const element of model.description.elements) {
    const { id, color } = model.classOf(element);
    for (const shape of element.shapes) {
      const geometry = geometryOf(shape);
      const { r, g, b } = new Color(shape.color ?? color);
      const { count } = geometry.attributes.position;
      const colors = new Float32Array(count * 3);
      for (let i = 0; i < colors.length; i += 3) colors.set([r, g, b], i);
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
  const model = await loadModel("plant");
  const element = document.createElement("div");
  element.style.cssText = "position: fixed; inset: 0";
  document.body.append(element);
  const viewport = new Viewport(element, 0);
  viewport.picture.setSize(innerWidth, innerHeight);
  const renderer = new WebGLRenderer({ antialias: true });
  renderer.setSize(innerWidth, innerHeight);

  const times: Record<"open" | "frame" | "openByHand" | "frameByHand", number[]> = {
    open: [],
    frame: [],
    openByHand: [],
    frameByHand: [],
  };
  const measure = async (name: keyof typeof times, call: () => unknown) => {
    const start = performance.now();
    await call();
    times[name].push(performance.now() - start);
  };
  for (let run = 0; run < unmeasured + runs; run++) {
    await measure("open", async () => {
      await viewport.open(viewId);
      finish(element);
    });
    await measure("frame", () => {
      viewport.camera.turn(0.01, 0, viewport.camera.target.clone());
      viewport.picture.draw();
      finish(element);
    });
    const { camera } = viewport.camera;
    let scene: Object3D | undefined;
    await measure("openByHand", () => {
      scene = buildByHand(model);
      renderer.render(scene, camera);
      finish(renderer);
    });
    await measure("frameByHand", () => {
      renderer.render(scene as Object3D, camera);
      finish(renderer);
    });
    scene?.traverse((mesh) => (mesh as Mesh).geometry?.dispose());
    session.close();
  }
  viewport.dispose();
  renderer.dispose();
  element.remove();

  const of = (name: keyof typeof times) => median(times[name].slice(unmeasured));
  return [
    compare("Open the large model, against three by hand", of("open"), of("openByHand"), 1.5),
    compare("Move the large model, against three by hand", of("frame"), of("frameByHand"), 1.2),
    { name: "A frame of the large model", value: of("frame"), unit: "ms" },
  ];
}
