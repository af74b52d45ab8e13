/**
 * Where a viewport looks from: at a target, from a distance, in a direction. A plan is seen straight from above. All places
 * in the picture are pixels from its left top corner.
 */
import { Matrix4, OrthographicCamera, PerspectiveCamera, Vector3 } from "three";
import type { Bounds } from "../bounds.ts";
import type { Point, SavedView } from "../description.ts";

/** Half the angle that the picture's smaller side covers: things keep their size when a phone is turned. */
const halfAngle = (21 * Math.PI) / 180;
/** Saved views in space are made for such a picture. A narrower one is seen from farther away, so that nothing is cut off. */
const savedAspect = 1.4;
/** What lies nearer before the eye, in metres, has no place in the picture that one could draw a line to. */
const nearest = 0.05;
const steepest = Math.PI / 2;
const margin = 1.06;

export interface Pose {
  target: Point;
  distance: number;
  /** Where the camera looks, clockwise from north; what is up in a plan. In radians, as all angles here. */
  heading: number;
  /** Above the horizon; straight down is -90 degrees. */
  pitch: number;
}

export class Camera {
  width = 1;
  height = 1;
  is3d = false;
  isParallel = true;
  readonly target = new Vector3();
  distance = 100;
  heading = 0;
  pitch = -steepest;
  readonly eye = new Vector3();
  readonly right = new Vector3();
  readonly up = new Vector3();
  readonly forward = new Vector3();
  readonly #perspective = new PerspectiveCamera();
  readonly #parallel = new OrthographicCamera();

  /** What is drawn with. */
  get camera(): PerspectiveCamera | OrthographicCamera {
    return this.isParallel ? this.#parallel : this.#perspective;
  }

  /** Of what the picture shows at a distance of 1. */
  get #halfHeight(): number {
    return Math.tan(halfAngle) * Math.max(1, this.height / this.width);
  }

  /** The size of a pixel in the model: in a parallel picture everywhere, else at a distance of 1. */
  get pixelSize(): number {
    return (2 * this.#halfHeight * (this.isParallel ? this.distance : 1)) / this.height;
  }

  /** At that point. */
  pixelSizeAt(point: Vector3): number {
    return this.isParallel ? this.pixelSize : this.pixelSize * Math.max(this.depthOf(point), 0.01);
  }

  get pose(): Pose {
    const { target, distance, heading, pitch } = this;
    return { target: [target.x, target.y, target.z], distance, heading, pitch };
  }
  set pose({ target, distance, heading, pitch }: Pose) {
    this.target.set(...target);
    Object.assign(this, { distance, heading, pitch });
    this.#turned();
  }

  #turned(): void {
    const [sinH, cosH] = [Math.sin(this.heading), Math.cos(this.heading)];
    const [sinP, cosP] = [Math.sin(this.pitch), Math.cos(this.pitch)];
    this.forward.set(sinH * cosP, cosH * cosP, sinP);
    this.up.set(-sinH * sinP, -cosH * sinP, cosP);
    this.right.set(cosH, -sinH, 0);
    this.eye.copy(this.target).addScaledVector(this.forward, -this.distance);
  }

  /** Brings what is drawn with up to date. Nothing of the model lies outside the bounds. */
  update(bounds: Bounds): void {
    const middle = new Vector3(...bounds.min).add(new Vector3(...bounds.max)).divideScalar(2);
    const radius = middle.distanceTo(new Vector3(...bounds.max)) + 1;
    const depth = this.depthOf(middle);
    const near = Math.max(depth - radius, radius / 1500);
    const far = Math.max(depth + radius, near * 2);
    const aspect = this.width / this.height;
    if (this.isParallel) {
      const top = this.distance * this.#halfHeight;
      const range = { left: -top * aspect, right: top * aspect, top, bottom: -top };
      Object.assign(this.#parallel, range, { near: depth - radius, far });
    } else {
      Object.assign(this.#perspective, {
        fov: (Math.atan(this.#halfHeight) * 360) / Math.PI,
        aspect,
        near,
        far,
      });
    }
    const { camera } = this;
    camera.matrixAutoUpdate = false;
    camera.matrix.copy(
      new Matrix4().makeBasis(this.right, this.up, this.forward.clone().negate()).setPosition(this.eye),
    );
    camera.matrixWorld.copy(camera.matrix);
    camera.matrixWorldInverse.copy(camera.matrix).invert();
    camera.updateProjectionMatrix();
  }

  depthOf(point: Vector3): number {
    return (
      (point.x - this.eye.x) * this.forward.x +
      (point.y - this.eye.y) * this.forward.y +
      (point.z - this.eye.z) * this.forward.z
    );
  }

  /** Where the point is in the picture; null when it lies behind the camera. */
  project(point: Vector3): { x: number; y: number } | null {
    const depth = this.depthOf(point);
    if (!this.isParallel && depth <= 0.001) return null;
    const away = point.clone().sub(this.eye);
    const scale = 1 / (this.isParallel ? this.pixelSize : this.pixelSize * depth);
    return {
      x: this.width / 2 + away.dot(this.right) * scale,
      y: this.height / 2 - away.dot(this.up) * scale,
    };
  }

  /** What lies behind a place in the picture. The direction's length is 1. */
  rayAt(x: number, y: number): { origin: Vector3; direction: Vector3 } {
    const [right, up] = [x - this.width / 2, this.height / 2 - y];
    const { pixelSize } = this;
    const move = (from: Vector3) =>
      from
        .clone()
        .addScaledVector(this.right, right * pixelSize)
        .addScaledVector(this.up, up * pixelSize);
    // A parallel picture also shows what lies behind the eye.
    if (this.isParallel) {
      return { origin: move(this.eye).addScaledVector(this.forward, -1e4), direction: this.forward.clone() };
    }
    return { origin: this.eye.clone(), direction: move(this.forward).normalize() };
  }

  /** The point there as far away as the target is. */
  pointAt(x: number, y: number): Vector3 {
    const { pixelSize } = this;
    const scale = this.isParallel ? pixelSize : pixelSize * this.distance;
    return this.target
      .clone()
      .addScaledVector(this.right, (x - this.width / 2) * scale)
      .addScaledVector(this.up, (this.height / 2 - y) * scale);
  }

  // Movements.

  /** What was under the finger at that point of the model stays under it. */
  pan(dx: number, dy: number, at: Vector3): void {
    const scale = this.pixelSizeAt(at);
    this.target.addScaledVector(this.right, -dx * scale).addScaledVector(this.up, dy * scale);
    this.#turned();
  }

  /** Below 1 the picture gets closer. The point stays where it is seen. */
  zoom(factor: number, about: Vector3, [least, most]: readonly [number, number]): void {
    // Aimed at something near, the camera would come no closer to what lies behind it.
    if (!this.isParallel && this.distance * factor < least) this.#aimAt(this.depthOf(about));
    const distance = Math.min(Math.max(this.distance * factor, least), most);
    this.target
      .sub(about)
      .multiplyScalar(distance / this.distance)
      .add(about);
    this.distance = distance;
    this.#turned();
  }

  /** The eye stays where it is. */
  #aimAt(depth: number): void {
    if (depth <= this.distance) return;
    this.target.copy(this.eye).addScaledVector(this.forward, depth);
    this.distance = depth;
  }

  /** Turns about a point of the model, which stays where it is seen. */
  turn(heading: number, pitch: number, about: Vector3): void {
    const away = this.target.clone().sub(about);
    const [right, up, forward] = [away.dot(this.right), away.dot(this.up), away.dot(this.forward)];
    this.heading += heading;
    if (this.is3d) this.pitch = Math.min(Math.max(this.pitch + pitch, -steepest), steepest * 0.9);
    this.#turned();
    this.target
      .copy(about)
      .addScaledVector(this.right, right)
      .addScaledVector(this.up, up)
      .addScaledVector(this.forward, forward);
    this.#turned();
  }

  /** Turns the head: the eye stays. */
  look(heading: number, pitch: number): void {
    this.turn(heading, pitch, this.eye.clone());
  }

  /** Moves the eye over the ground, in metres. */
  walk(forward: number, right: number, up: number): void {
    const [sin, cos] = [Math.sin(this.heading), Math.cos(this.heading)];
    this.target.x += sin * forward + cos * right;
    this.target.y += cos * forward - sin * right;
    this.target.z += up;
    this.#turned();
  }

  /** Of a line between two points, the part before the camera. */
  clip(from: Vector3, to: Vector3): [Vector3, Vector3] | null {
    if (this.isParallel) return [from, to];
    const [a, b] = [this.depthOf(from) - nearest, this.depthOf(to) - nearest];
    if (a < 0 && b < 0) return null;
    const cut = () => from.clone().lerp(to, a / (a - b));
    return [a < 0 ? cut() : from, b < 0 ? cut() : to];
  }

  // Poses.

  /** Shows all of it from the same side. */
  poseFor({ min, max }: Bounds, { heading, pitch }: Pick<Pose, "heading" | "pitch"> = this): Pose {
    const looking = new Camera();
    looking.pose = { target: [0, 0, 0], distance: 1, heading, pitch };
    const middle = new Vector3(...min).add(new Vector3(...max)).divideScalar(2);
    const tallest = this.#halfHeight / margin;
    const widest = (tallest * this.width) / this.height;
    let distance = 0.5;
    for (let corner = 0; corner < 8; corner++) {
      const away = new Vector3(
        corner & 1 ? max[0] : min[0],
        corner & 2 ? max[1] : min[1],
        corner & 4 ? max[2] : min[2],
      ).sub(middle);
      const nearer = this.isParallel ? 0 : -away.dot(looking.forward);
      distance = Math.max(
        distance,
        Math.abs(away.dot(looking.up)) / tallest + nearer,
        Math.abs(away.dot(looking.right)) / widest + nearer,
      );
    }
    return { target: [middle.x, middle.y, middle.z], distance, heading, pitch };
  }

  /** Begins a saved view. */
  open(view: SavedView): void {
    this.is3d = view.is3d;
    this.isParallel = !view.is3d;
    const aspect = this.width / this.height;
    if (!view.is3d) {
      const { center, width, height, turn = 0 } = view.camera;
      this.pose = {
        target: [...center, 0],
        distance: Math.max(height, width / aspect) / 2 / this.#halfHeight,
        heading: (-turn * Math.PI) / 180,
        pitch: -steepest,
      };
      return;
    }
    const { eye, target } = view.camera;
    const [dx, dy, dz] = [target[0] - eye[0], target[1] - eye[1], target[2] - eye[2]];
    const distance = Math.hypot(dx, dy, dz);
    this.pose = {
      target,
      distance: distance * Math.max(1, savedAspect / Math.max(aspect, 1)),
      heading: Math.atan2(dx, dy),
      pitch: Math.asin(dz / distance),
    };
  }

  /** How far clockwise north lies from the top of the picture, in degrees from 0 to below 360. */
  get northAngle(): number {
    const angle = ((-this.heading * 180) / Math.PI) % 360;
    return angle < 0 ? angle + 360 : angle;
  }
}
