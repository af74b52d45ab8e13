/*
 * Runs the drawing tools, text entry and selection inside a started app and checks what they leave
 * in `markup`. Gestures come in two ways: `drag` sends awaited finger events through the app,
 * while `stroke` calls the running tool directly and needs no waiting. One app serves the whole
 * file, so the state is cleared before each test by ending the tool and deleting the shown
 * elements. A change listener keeps the latest text entry in `entry`, through which the tests type
 * as a person would. Drawn colours are read back from the WebGL canvas.
 */
import { beforeAll, beforeEach, expect, test, vi } from "vitest";
import { startApp } from "../../../test/support/app.ts";
import { records } from "../../bridge/records.ts";
import type { Viewport } from "../../model/engine/Viewport.ts";
import { session } from "../../model/session.ts";
import { runningTool } from "../../model/tools.ts";
import { viewports } from "../../model/viewports.ts";
import { markup } from "../index.ts";
import type { MarkupEvent, TextEntry } from "../Markup.ts";

let app: Awaited<ReturnType<typeof startApp>>;
type Place = readonly [x: number, y: number];
/**
 * Set by the change listener when markup asks for a text, and null again before each test, so a
 * test can't type into an earlier one's entry.
 */
let entry: TextEntry | null = null;

beforeAll(async () => {
  app = await startApp({ device: "tablet", screen: "markupTools" });
  // Tools need both a display and an open markup; loading them may take up to a minute.
  await vi.waitUntil(() => session.display && markup.open, { timeout: 60_000 });
  // The view's own tool begins after it.
  await app.settle();
  markup.onChange((event: MarkupEvent) => {
    if (event.about === "text") entry = event.entry;
  });
});

beforeEach(() => {
  // Ending the tool comes first, so that whatever it may still put among the elements is deleted
  // with them.
  markup.endTool();
  for (const { id } of markup.shownElements) markup.delete(id);
  entry = null;
});

const viewport = () => viewports.current as Viewport;
const last = () => markup.shownElements.at(-1);
const start = (tool: string, info = {}) => markup.startTool(`Ostrel.Tool.${tool}`, () => ({ info }));

/**
 * Places are pixels of the picture. With a single place the finger goes down and up without
 * moving, which is a tap.
 */
async function drag(...places: readonly Place[]): Promise<void> {
  const finger = app.finger();
  await finger.down({ x: places[0][0], y: places[0][1] });
  for (const [x, y] of places.slice(1)) await finger.move(x, y);
  await finger.up();
}

/** What the tool gets of a finger, without the time that a real one takes. */
function stroke(...places: readonly Place[]): void {
  // `stroke(a)` ends at `a` as a tap; `stroke(a, b, c)` begins at `a`, moves to `b` and `c`, and
  // ends at `c` as a drag. When the tool begins no stroke, the rest is skipped.
  const [first, ...others] = places.map(([x, y]) => ({ x, y }));
  const begun = runningTool().beginStroke?.(viewport(), first, false);
  for (const place of others) begun?.move?.(place);
  begun?.end(others.at(-1) ?? first, others.length === 0);
}

/** As it is drawn now: red, green, blue. */
function colorAt(x: number, y: number): number[] {
  // Drawn right before reading, in the same turn, since a WebGL canvas needn't keep its pixels
  // once the browser has shown them.
  viewport().picture.draw();
  const canvas = document.querySelector<HTMLCanvasElement>(".model-canvas");
  const context = canvas?.getContext("webgl2") as WebGL2RenderingContext;
  const pixel = new Uint8Array(4);
  // The drawing buffer can have more pixels than the picture has units, so places are scaled to
  // it.
  const scale = context.drawingBufferWidth / viewport().camera.width;
  // WebGL counts rows from the bottom while places count from the top, hence the subtraction for
  // y.
  context.readPixels(
    x * scale,
    context.drawingBufferHeight - y * scale,
    1,
    1,
    context.RGBA,
    context.UNSIGNED_BYTE,
    pixel,
  );
  return [...pixel.slice(0, 3)];
}

test("every tool makes its element, with strokes or with taps", () => {
  const a = [300, 300] as const;
  const b = [420, 380] as const;
  const c = [360, 460] as const;
  // The last number is how many points the finished element has, which can differ from the number
  // of taps. A tap on a polygon's first corner closes it and a second tap on the same place ends a
  // linestring or a duct; neither adds a point, so four taps give a polygon of 3.
  const tools: [tool: string, type: string, strokes: Place[][], points: number][] = [
    ["Pencil", "freeformdrawing", [[a, b, c]], 3],
    ["Highlighter", "freeformdrawing", [[a]], 1],
    ["Block", "rectangle", [[a, b]], 2],
    ["Ellipse", "ellipse", [[a], [b]], 2],
    ["Cloud", "cloud", [[a, b]], 2],
    ["Line", "line", [[a], [b]], 2],
    ["Arrow", "arrow", [[a, b]], 2],
    ["Dimension", "dimension", [[a, b]], 2],
    ["RotatedRect", "rotatedrect", [[a, b], [c]], 3],
    ["Polygon", "polygon", [[a], [b], [c], [a]], 3],
    ["Orthogonal", "orthogonal", [[a, b], [c], [c]], 4],
    ["LineString", "linestring", [[a, b], [c], [c]], 3],
    ["Duct", "duct", [[a], [b], [b]], 2],
    ["Symbol", "symbol", [[a]], 1],
  ];
  for (const [tool, type, strokes, points] of tools) {
    start(tool);
    for (const places of strokes) stroke(...places);
    expect(last(), tool).toMatchObject({ type, isFlat: true });
    expect(last()?.points, tool).toHaveLength(points);
    // No draft is left, so the strokes alone finished the element, without the tool being ended.
    expect(markup.draft, tool).toBeNull();
  }
  expect(markup.shownElements).toHaveLength(tools.length);

  // Two taps on one place: nobody means such a small shape.
  const drawn = markup.shownElements;
  // Block to Dimension, the tools that are done after two points. The second tap is about 4 pixels
  // from the first and must leave neither an element nor a draft.
  for (const [tool] of tools.slice(2, 8)) {
    start(tool);
    stroke(a);
    stroke([a[0] + 3, a[1] - 3]);
    expect([markup.shownElements.length, markup.draft], tool).toEqual([drawn.length, null]);
  }
});

test("a text shows while it is typed; an empty one leaves no element", async () => {
  start("Text");
  await drag([300, 300]);
  entry?.type("Pump 2");
  // Typing changes only the draft; the element is put among the others when the text is accepted.
  expect(markup.draft?.text).toBe("Pump 2");
  expect(markup.shownElements).toHaveLength(0);
  entry?.accept("Pump 2 leaks");
  expect(last()?.text).toBe("Pump 2 leaks");
  start("Callout");
  await drag([500, 300], [560, 260]);
  // Blank letters count as empty, so the callout is dropped and the text stays the only element.
  entry?.accept(" ");
  expect(markup.shownElements).toHaveLength(1);

  markup.endTool();
  // With no tool running, the first tap selects the text and the second one, on what is already
  // selected, opens its entry again.
  await drag([310, 310]);
  expect(markup.selected).toBe(last());
  await drag([310, 310]);
  expect(entry?.text).toBe("Pump 2 leaks");
  entry?.type("Pump");
  // Cancelling clears the draft; the stored element was never touched by the typing.
  entry?.cancel();
  expect(last()?.text).toBe("Pump 2 leaks");
});

test("a second finger takes back the unfinished stroke and moves the picture; corners that are set stay", async () => {
  start("Polygon");
  await drag([300, 300]);
  await drag([400, 300]);
  const { target } = viewport().camera.pose;
  const [one, two] = [app.finger(0), app.finger(1)];
  // The third corner is still under the finger when the second finger comes down, so that stroke
  // must be dropped, and the draft keeps its 2 corners.
  await one.down({ x: 400, y: 400 });
  await one.move(420, 420);
  await two.down({ x: 500, y: 500 });
  await one.move(440, 440);
  await two.move(520, 520);
  await two.up();
  await one.up();
  expect(viewport().camera.pose.target).not.toEqual(target);
  expect(markup.draft?.points).toHaveLength(2);
  // While a draft is open, undo takes back its last corner and not a finished element.
  markup.undo();
  expect(markup.draft?.points).toHaveLength(1);
  // Another tool takes its place: too little for a polygon.
  start("Line");
  expect(markup.draft).toBeNull();
  expect(markup.shownElements).toHaveLength(0);
});

test("corners that are set are kept when the page is reloaded", () => {
  start("Polygon");
  for (const place of [
    [300, 300],
    [400, 300],
    [350, 400],
  ] as const)
    stroke(place);
  // Three corners without a closing tap are still a draft, so nothing is shown until `pagehide`
  // makes an element of them.
  expect(last()).toBeUndefined();
  window.dispatchEvent(new Event("pagehide"));
  expect(last()?.points).toHaveLength(3);
});

test("what is begun is kept while the page is hidden, and goes on when it is seen again", async () => {
  // The page can't hide itself, so the getter is replaced and the event sent by hand.
  const isHidden = vi.spyOn(document, "hidden", "get");
  const turn = (hidden: boolean) => {
    isHidden.mockReturnValue(hidden);
    document.dispatchEvent(new Event("visibilitychange", { bubbles: true }));
  };
  // Reads the records themselves and not `markup`, since they are what would outlast the page.
  // Each element is reduced to its text, or else to its number of points.
  const stored = async () => {
    const all = (await records.getAll(`user.markup.${markup.file}`)).map((text) => JSON.parse(text).element);
    return all.filter(Boolean).map(({ text, points }) => text ?? points.length);
  };
  // New records are told from old ones by value alone. That is why the polygon has five corners: a
  // count that was stored before would be filtered out.
  const before = await stored();
  const added = async () => (await stored()).filter((each) => !before.includes(each));
  try {
    start("Polygon");
    for (const place of [
      [300, 300],
      [400, 300],
      [350, 400],
      [250, 450],
      [200, 380],
    ] as const)
      stroke(place);
    turn(true);
    // While hidden, the polygon is in the records but not among the shown elements.
    expect([await added(), last()]).toEqual([[5], undefined]);
    turn(false);
    // Back in view, the stored copy is gone and the draft goes on with its five corners, so it
    // isn't kept twice.
    expect([await added(), markup.draft?.points.length]).toEqual([[], 5]);
    markup.unfinished?.();
    expect(markup.draft?.points).toHaveLength(4);

    start("Text");
    await drag([500, 300]);
    entry?.type("Pump 2");
    turn(true);
    expect(await added()).toContain("Pump 2");
    turn(false);
    entry?.accept("Pump 21");
    expect(await added()).toContain("Pump 21");
  } finally {
    // Restored even when an expectation fails, or later tests would go on with a replaced
    // `document.hidden`.
    isHidden.mockRestore();
  }
});

test("the selected element is moved and resized by a finger, each in one step", async () => {
  start("Block");
  await drag([300, 300], [400, 360]);
  const drawn = last();
  markup.endTool();
  // The middle of the upper side: on the block, but 50 pixels from its nearest corners, so the
  // drag that follows moves it and doesn't resize it.
  await drag([350, 300]);
  expect(markup.selected).toBe(drawn);
  await drag([350, 300], [360, 320], [390, 340]);
  const moved = last();
  const { pixelSize } = viewport().camera;
  // The finger went 40 pixels right and 40 down. The plane's second axis points up, so down is
  // negative.
  expect(moved?.points[0][0]).toBeCloseTo(40 * pixelSize);
  expect(moved?.points[0][1]).toBeCloseTo(-40 * pixelSize);
  // The corner drawn at (400, 360) is at (440, 400) after the move. Dragged to x = 500, it is 200
  // pixels from where the plane begins, at x = 300.
  await drag([440, 400], [470, 420], [500, 440]);
  expect(last()?.points[1][0]).toBeCloseTo(200 * pixelSize);
  // Each drag is one step for undo, however many moves it had.
  markup.undo();
  expect(last()).toBe(moved);
  markup.undo();
  expect(last()).toBe(drawn);
  await drag([700, 500]);
  expect(markup.selected).toBeNull();
});

test("small elements are moved by their middle and sides, and resized by their corners", async () => {
  const { pixelSize } = viewport().camera;
  start("Symbol");
  await drag([300, 300]);
  markup.endTool();
  await drag([300, 300]);
  await drag([300, 300], [330, 300], [400, 300]);
  expect(last()?.info.sizeMultiplier).toBe(1);
  expect(last()?.points[0][0]).toBeCloseTo(100 * pixelSize);
  // The symbol is 26 pixels wide around (400, 300), so its handle is at (413, 313). Dragging by 30
  // each way makes it about 56 / 26 = 2.15 times as large, which rounds to the next size.
  await drag([416, 316], [430, 330], [446, 346]);
  expect(last()?.info.sizeMultiplier).toBe(2);

  start("Block");
  await drag([500, 300], [540, 340]);
  markup.endTool();
  await drag([500, 320]);
  // Left side, middle, and 2 pixels outside the right side. Each round moves the block 30 pixels
  // and back, so an unchanged place and a width of 40 show that no corner was taken.
  for (const from of [500, 520, 542]) {
    const [[x]] = last()?.points ?? [];
    await drag([from, 320], [from + 20, 320], [from + 30, 320]);
    await drag([from + 30, 320], [from + 10, 320], [from, 320]);
    expect(last()?.points[0][0], `from ${from}`).toBeCloseTo(x);
    expect(last()?.points[1][0], `from ${from}`).toBeCloseTo(x + 40 * pixelSize);
  }
});

test("ink lies over the model, the last above the first; what is transparent isn't darker where it crosses itself", async () => {
  // Packed colours have blue in the highest byte, so this is blue and not red.
  const blue = 0xff0000;
  start("Block", { color: blue, filled: 1 });
  await drag([300, 300], [400, 400]);
  expect(colorAt(350, 350)).toEqual([0, 0, 255]);
  start("Highlighter", { color: 0, weight: 20 });
  await drag([310, 310], [390, 390], [310, 390], [390, 310]);
  const [, , once] = colorAt(330, 330);
  // Black ink of about half opacity leaves about half of the blue, near 127.
  expect(once).toBeGreaterThan(110);
  expect(once).toBeLessThan(145);
  // The stroke crosses itself at (350, 350). Painted twice there, the blue would fall to about a
  // quarter.
  expect(colorAt(350, 350)).toEqual(colorAt(330, 330));
  markup.undo();
  expect(colorAt(350, 350)).toEqual([0, 0, 255]);
});

test("a stroke of very many points is drawn to its end, and letters beside it", () => {
  start("Pencil", { color: 0xff0000, weight: 20 });
  // A zigzag between y = 300 and 306, half a pixel further right with each point, so it ends near
  // x = 650. Colours are read along its middle, the last near its end.
  stroke(...Array.from({ length: 700 }, (_, i): Place => [300 + i / 2, 300 + (i % 2) * 6]));
  expect(last()?.points).toHaveLength(700);
  for (const x of [310, 480, 640]) expect(colorAt(x, 303), `at ${x}`).toEqual([0, 0, 255]);
  const { plane, isFlat, points } = last() as NonNullable<ReturnType<typeof last>>;
  // Four blocks without a gap, 40 pixels lower.
  const [x, y] = points[0];
  // The plane's second axis points up, so lower on the screen means a smaller y.
  const place = [x, y - 40 * plane.pixelSize] as const;
  const info = { textColor: 0x00ff00, textSize: "Large", weight: 1 } as const;
  markup.put({ ...markup.begin("text", { plane, isFlat, points: [place] }, { info }), text: "████" });
  const [red, green] = colorAt(350, 360);
  // Green letters give a difference near 255, while a white or grey background would give one near
  // 0.
  expect(green - red).toBeGreaterThan(240);
});
