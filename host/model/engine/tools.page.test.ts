/*
 * Runs the whole app on a simulated phone and checks how tools, fingers, pens and added drawings
 * share the model's picture. A made-up tool writes each call it gets into `heard`, and the tests
 * compare that list and the camera's pose with what the gestures should have caused. App, viewport
 * and tool are set up once and shared, so the tests build on one another's camera. Before each
 * test the tool is started afresh and the list emptied.
 */
import { Mesh, MeshBasicMaterial, PlaneGeometry, Scene } from "three";
import { beforeAll, beforeEach, expect, test, vi } from "vitest";
import { startApp } from "../../../test/support/app.ts";
import { appState } from "../../bridge/appState.ts";
import { runningToolKey } from "../../bridge/stateKeys.ts";
import { session } from "../session.ts";
import { defineTool, endTool, type Place, startTool } from "../tools.ts";
import { viewports } from "../viewports.ts";
import { addDrawing } from "./drawings.ts";
import { drawViews } from "./drawViews.ts";
import type { Viewport } from "./Viewport.ts";

let app: Awaited<ReturnType<typeof startApp>>;
let viewport: Viewport;
const heard: string[] = [];
const round = ({ x, y }: Place) => `${Math.round(x)} ${Math.round(y)}`;

beforeAll(async () => {
  app = await startApp({ device: "phone", screen: "model" });
  // `waitUntil` returns the first truthy value, so `viewport` is set from here on. Being there
  // isn't being open, hence the second wait.
  viewport = await vi.waitUntil(() => viewports.current, { timeout: 60_000 });
  await vi.waitUntil(() => viewport.isOpen);
  defineTool("Test.Pen", {
    start: () => heard.push("start"),
    // Notes the key at the moment of stopping, which shows whether the next tool is already
    // entered by then.
    stop: () => heard.push(`stop for ${appState.get(runningToolKey)}`),
    beginStroke(_viewport, place) {
      // As a tool does whose handles lie on the right: the rest of the picture can be moved.
      if (place.x < 100) return null;
      heard.push(`down ${round(place)}`);
      return {
        move: (next) => heard.push(`move ${round(next)}`),
        end: (last, isTap) => heard.push(`${isTap ? "tap" : "end"} ${round(last)}`),
        cancel: () => heard.push("cancel"),
      };
    },
    onTap: (_viewport, place) => heard.push(`beside ${round(place)}`),
  });
});

// The list is emptied last, so the stop and start made here don't show up in a test. It stays the
// same array, which the tool's functions hold.
beforeEach(() => {
  endTool();
  startTool("Test.Pen");
  heard.length = 0;
});

test("a tool takes one finger, and the picture stays", async () => {
  const before = viewport.camera.pose;
  const finger = app.finger();
  // Each step is 6.25 pixels, less than `slop`, but together they make 50. The stroke must still
  // end as "end" and not as "tap", so the distance has to count from the start.
  await finger.down({ x: 200, y: 300 });
  // Slowly: no step is longer than what a tap may move.
  for (let step = 1; step <= 8; step++) await finger.move(200 + step * 3.75, 300 + step * 5);
  await finger.up();
  expect([heard[0], ...heard.slice(-2)]).toEqual(["down 200 300", "move 230 340", "end 230 340"]);
  heard.length = 0;
  await app.tap({ x: 200, y: 300 });
  // Left of 100 the tool declines the stroke, so the tap reaches `onTap` instead.
  await app.tap({ x: 50, y: 300 });
  expect(heard).toEqual(["down 200 300", "tap 200 300", "beside 50 300"]);
  expect(viewport.camera.pose).toEqual(before);
});

test("a second finger takes back what isn't finished, and moves the picture", async () => {
  const before = viewport.camera.distance;
  const [a, b] = [app.finger(0), app.finger(1)];
  await a.down({ x: 145, y: 400 });
  await b.down({ x: 245, y: 400 });
  await b.move(345, 400);
  // The fingers go from 100 to 200 pixels apart, which halves the camera's distance.
  await expect.poll(() => before / viewport.camera.distance).toBeCloseTo(2);
  await b.up();
  const zoomed = viewport.camera.pose;
  // What began as a stroke moves nothing once a single finger is left, neither the tool nor the
  // picture.
  await a.move(200, 500);
  await a.up();
  expect(heard).toEqual(["down 145 400", "cancel"]);
  expect(viewport.camera.pose).toEqual(zoomed);
});

test("whoever draws with a pen may rest his hand on the screen, before or after", () => {
  const before = viewport.camera.pose;
  const canvas = document.querySelector("canvas") as HTMLCanvasElement;
  const { left, top } = canvas.getBoundingClientRect();
  const point = (type: string, pointerType: "pen" | "touch", x: number, y: number) => {
    const pointerId = pointerType === "pen" ? 71 : 72;
    const place = { clientX: left + x, clientY: top + y };
    // Made events aren't trusted, so the pointer isn't captured, and they hold no coalesced
    // events: the move itself is passed to the stroke.
    canvas.dispatchEvent(
      new PointerEvent(`pointer${type}`, { pointerType, pointerId, ...place, bubbles: true }),
    );
  };
  // First the hand comes after the pen and is ignored. Then it comes before, and the pen takes
  // over from it.
  for (const isEarly of [false, true]) {
    if (isEarly) point("down", "touch", 300, 500);
    heard.length = 0;
    point("down", "pen", 200, 300);
    if (!isEarly) point("down", "touch", 300, 500);
    point("move", "touch", 320, 520);
    point("move", "pen", 230, 340);
    point("up", "pen", 230, 340);
    point("up", "touch", 320, 520);
    // An early hand has begun a stroke of its own, which the pen cancels; that entry is left out
    // so both orders compare alike.
    expect(heard.filter((event) => event !== "cancel")).toEqual([
      "down 200 300",
      "move 230 340",
      "end 230 340",
    ]);
  }
  expect(viewport.camera.pose).toEqual(before);
});

test("a tool that ends takes its stroke along, and one that is started again hears of it", async () => {
  const finger = app.finger();
  await finger.down({ x: 200, y: 300 });
  startTool("Test.Pen");
  startTool("Orvendel.Tool.Default");
  await finger.move(230, 340);
  await finger.up();
  // Starting the running tool again calls `start` without `stop`. When another tool replaces it,
  // the stroke is cancelled before `stop`, and the finger's later moves go unheard.
  expect(heard).toEqual(["down 200 300", "start", "cancel", "stop for Orvendel.Tool.Default"]);
});

test("what others draw lies over the model, on the screen and in pictures", { timeout: 90_000 }, async () => {
  // Without a depth test, and far larger than the view, the plane covers whatever the model has
  // drawn.
  const material = new MeshBasicMaterial({ color: 0xff0000, depthTest: false });
  const plane = new Mesh(new PlaneGeometry(1e4, 1e4), material);
  const scene = new Scene().add(plane);
  // Added first, so the red plane appears only if a failure doesn't keep later drawings from their
  // turn.
  const broken = addDrawing(() => {
    throw new Error("This one fails");
  });
  const log = vi.spyOn(console, "error").mockImplementation(() => {});
  const remove = addDrawing(({ renderer, camera }) => renderer.render(scene, camera.camera));
  viewport.picture.draw();
  // Drawn twice, so that the broken drawing fails twice while the log may hear of it once.
  viewport.picture.draw();
  const context = app
    .view("viewport")
    .querySelector("canvas")
    ?.getContext("webgl2") as WebGL2RenderingContext;
  const pixel = new Uint8Array(4);
  // Read in the same task as the drawing, because a WebGL buffer may be emptied once it has been
  // shown.
  context.readPixels(100, 100, 1, 1, context.RGBA, context.UNSIGNED_BYTE, pixel);
  expect([...pixel]).toEqual([255, 0, 0, 255]);
  expect(log).toHaveBeenCalledTimes(1);

  const pictures: string[] = [];
  const model = session.model as NonNullable<typeof session.model>;
  const draw = () => drawViews(model, model.description.views.slice(0, 1), (_, url) => pictures.push(url));
  await draw();
  remove();
  broken();
  // The same view again without the plane, to have an ordinary picture to compare with.
  await draw();
  log.mockRestore();
  // One colour takes little room.
  expect(pictures[0].length * 3).toBeLessThan(pictures[1].length);
});
