/*
 * Checks the camera's arithmetic with plain numbers, without drawing anything. Each test makes its
 * own Camera and sets the picture's size and the kind of projection before it asks for pixels,
 * because the answers depend on them.
 */
import { Vector3 } from "three";
import { expect, test } from "vitest";
import { Camera } from "./Camera.ts";

test("who has come close to one thing can come as close to another one behind it", () => {
  const camera = new Camera();
  Object.assign(camera, { width: 400, height: 300, is3d: true, isParallel: false });
  camera.pose = { target: [0, 10, 0], distance: 10, heading: 0, pitch: 0 };
  const range = [0.3, 1000] as const;
  const near = new Vector3(0, 10, 0);
  const behind = new Vector3(3, 40, 1);
  // Twenty halvings would bring 10 down to about 0.00001, so it is the range's lower end, 0.3,
  // that stops the camera.
  for (let step = 0; step < 20; step++) camera.zoom(0.5, near, range);
  expect(camera.eye.distanceTo(near)).toBeCloseTo(0.3);
  // Kept from before the second approach: zooming towards a point has to leave it at the same
  // place across the picture.
  const seen = camera.project(behind);
  for (let step = 0; step < 20; step++) camera.zoom(0.5, behind, range);
  expect(camera.depthOf(behind)).toBeCloseTo(0.3);
  expect(camera.project(behind)?.x).toBeCloseTo(seen?.x ?? 0, 3);
});

test("things keep their size when a phone is turned, and a view fits either way", () => {
  const camera = new Camera();
  const size = (width: number, height: number) => {
    Object.assign(camera, { width, height });
    return camera.pixelSize;
  };
  for (const isParallel of [true, false]) {
    camera.isParallel = isParallel;
    expect(size(390, 844)).toBeCloseTo(size(844, 390), 10);
  }
  const bounds = { min: [0, 0, 0], max: [300, 40, 0] } as const;
  for (const [width, height] of [
    [390, 844],
    [844, 390],
  ]) {
    // Called for what it sets; the pixel size it returns isn't needed here.
    size(width, height);
    camera.isParallel = true;
    camera.pose = camera.poseFor(
      { min: [...bounds.min], max: [...bounds.max] },
      { heading: 0, pitch: -Math.PI / 2 },
    );
    // A point that can't be projected becomes NaN, with which every comparison below fails.
    const [left, right] = [0, 300].map((x) => camera.project(new Vector3(x, 20, 0))?.x ?? Number.NaN);
    expect(left).toBeGreaterThan(0);
    expect(right).toBeLessThan(width);
    // Keeps the view from fitting too loosely: at a width of 390 the ends have to be more than 351
    // pixels apart.
    expect(right - left).toBeGreaterThan(width * 0.9);
  }
});

test("of a line only the part before the camera is drawn", () => {
  const camera = new Camera();
  Object.assign(camera, { width: 400, height: 400, is3d: true, isParallel: false });
  camera.pose = { target: [0, 10, 0], distance: 10, heading: 0, pitch: 0 };
  const [ahead, behind] = [new Vector3(2, 8, 0), new Vector3(2, -8, 0)];
  const [from, to] = camera.clip(ahead, behind) ?? [];
  // An end before the camera comes back as the same object, and the order of the ends is kept when
  // they are swapped.
  expect(from).toBe(ahead);
  expect(to?.y).toBeGreaterThan(0);
  expect(camera.clip(behind, ahead)?.[1]).toBe(ahead);
  expect(camera.clip(behind, behind)).toBeNull();
});
