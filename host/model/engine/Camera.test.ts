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
  for (let step = 0; step < 20; step++) camera.zoom(0.5, near, range);
  expect(camera.eye.distanceTo(near)).toBeCloseTo(0.3);
  const seen = camera.project(behind);
  for (let step = 0; step < 20; step++) camera.zoom(0.5, behind, range);
  expect(camera.depthOf(behind)).toBeCloseTo(0.3);
  expect(camera.project(behind)?.x).toBeCloseTo(seen?.x ?? 0, 3);
});
