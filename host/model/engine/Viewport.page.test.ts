import { beforeAll, expect, test, vi } from "vitest";
import { startApp } from "../../../test/support/app.ts";
import { layer } from "../../bridge/layer.ts";
import { session } from "../session.ts";
import { viewports } from "../viewports.ts";

let app: Awaited<ReturnType<typeof startApp>>;
const signals: { type: string; data: any }[] = [];
const types = () => signals.map(({ type }) => type);

beforeAll(async () => {
  // Small pictures are quickly drawn, also without a graphics card.
  app = await startApp({ device: "phone", screen: "model" });
  const receive = layer.__onMobileVylMessageReceived;
  layer.__onMobileVylMessageReceived = (type: string, text?: string | null) => {
    signals.push({ type, data: text ? JSON.parse(text) : undefined });
    return receive(type, text);
  };
  await vi.waitUntil(() => types().includes("Orvendel.Message.StopSpinner"), { timeout: 20_000 });
});

async function open(id: number): Promise<void> {
  signals.length = 0;
  await app.tap(`view ${id}`);
  await expect.poll(types, { timeout: 20_000 }).toContain("Orvendel.Message.StopSpinner");
}

test("a view opens: first the layer hears of it, then of north, and that the picture is there last", async () => {
  await open(103);
  expect(signals.slice(0, 3).map(({ type, data }) => [type, data?.angle])).toEqual([
    ["MobileVyl.Message.ViewOpened", undefined],
    ["Ostrel.Message.CompassAngle", 20],
    ["Orvendel.Message.StopSpinner", undefined],
  ]);
  await open(201);
  expect(types()).toEqual([
    "MobileVyl.Message.ViewClosed",
    "MobileVyl.Message.ViewOpened",
    "Ostrel.Message.CompassAngle",
    "MVC.UiState.ProjectState.Changed",
    "MVC.UiState.ProjectName.Changed",
    "Orvendel.Message.StopSpinner",
  ]);
  expect(session.display?.hiddenLevels).toContain("roof");
});

test("a view that doesn't exist says so, and the old one stays", async () => {
  await open(101);
  const before = session.display;
  signals.length = 0;
  await viewports.current?.open("199");
  await app.settle();
  expect(types()).toEqual(["Orvendel.Message.StopSpinner", "Orvendel.Message.Alert"]);
  expect(session.display).toBe(before);
});

test("a finger moves a plan, a tap selects what is under it", async () => {
  await open(102);
  const { camera } = viewports.current as NonNullable<typeof viewports.current>;
  const office = camera.project(camera.target.clone().set(112, 50, 0)) as { x: number; y: number };
  await app.tap(office);
  expect(session.selected?.name).toBe("Harbour Office");
  const finger = app.finger();
  await finger.down(office);
  await finger.move(office.x + 60, office.y + 40);
  await finger.up();
  await expect
    .poll(() => {
      const moved = camera.project(camera.target.clone().set(112, 50, 0)) as { x: number; y: number };
      return [moved.x - office.x, moved.y - office.y].map(Math.round);
    })
    .toEqual([60, 40]);
  expect(session.selected?.name).toBe("Harbour Office");
});

test("two fingers zoom about their middle", async () => {
  await open(202);
  const { camera } = viewports.current as NonNullable<typeof viewports.current>;
  const before = camera.distance;
  const [a, b] = [app.finger(0), app.finger(1)];
  await a.down({ x: 145, y: 400 });
  await b.down({ x: 245, y: 400 });
  await a.move(95, 400);
  await b.move(295, 400);
  await expect.poll(() => camera.distance / before).toBeCloseTo(0.5);
  signals.length = 0;
  await a.up();
  await b.up();
  expect(signals).toContainEqual({ type: "MVC.Command.TrackEvent", data: { type: "zoom_view" } });
});

test("a lost graphics context comes back", { timeout: 30_000 }, async () => {
  await open(101);
  const contextNow = () => document.querySelector<HTMLCanvasElement>(".model-canvas")?.getContext("webgl2");
  contextNow()?.getExtension("WEBGL_lose_context")?.loseContext();
  expect(contextNow()?.isContextLost()).toBe(true);
  await expect.poll(() => contextNow()?.isContextLost(), { timeout: 20_000 }).toBe(false);
});
