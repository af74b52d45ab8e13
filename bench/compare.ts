/** Times the work from a call until its result is on the screen. Runs in the browser. */
import { queue } from "../host/bridge/queue.ts";
import { hasLateWork } from "../host/native/views/afterPaint.ts";
import { type Measure, median } from "./measure.ts";

const runs = 15;
const unmeasured = 5;
/** Before each step, in milliseconds: a processor that has rested is slower at first. */
const pause = 60;

/** A task of its own, without the delay that timers have. */
function nextTask(): Promise<void> {
  return new Promise((resolve) => {
    const { port1, port2 } = new MessageChannel();
    port1.onmessage = () => resolve();
    port2.postMessage(null);
  });
}

/** Gives the time at which the page begins to work on its next frame. It tells of scrolling first. */
function nextFrame(): Promise<number> {
  return new Promise((resolve) => {
    let begin: number | undefined;
    const onScroll = () => {
      begin ??= performance.now();
    };
    addEventListener("scroll", onScroll, true);
    requestAnimationFrame(() => {
      removeEventListener("scroll", onScroll, true);
      resolve(begin ?? performance.now());
    });
  });
}

/** The time that the page works until the result is seen. Waiting for the screen's next frame isn't work. */
async function timeToPaint(call: () => void): Promise<number> {
  let start = performance.now();
  call();
  while (queue.busy) await nextTask();
  let time = performance.now() - start;
  do {
    start = await nextFrame();
    await nextTask();
    time += performance.now() - start;
  } while (queue.busy);
  return time;
}

/** Late work and waste of one step must not fall into the next. */
async function rest(): Promise<void> {
  do await new Promise((resolve) => setTimeout(resolve, pause));
  while (queue.busy || hasLateWork());
  (globalThis as { gc?: () => void }).gc?.();
  await nextFrame();
  await nextTask();
}

/** What can be done, by name. Each gets the number of the run. */
export type Steps<Name extends string> = Record<Name, (run: number) => void>;

/** The median time of each step, when they are done in that order, and in several ways by turns. */
export async function timeSteps<Name extends string>(
  order: Name[],
  ...ways: Steps<Name>[]
): Promise<Record<Name, number>[]> {
  const times = ways.map(() => ({}) as Record<Name, number[]>);
  for (let run = 0; run < unmeasured + runs; run++) {
    for (const [i, steps] of ways.entries()) {
      for (const name of order) {
        await rest();
        const duration = await timeToPaint(() => steps[name](run));
        times[i][name] ??= [];
        if (run >= unmeasured) times[i][name].push(duration);
      }
    }
  }
  return times.map(
    (steps) =>
      Object.fromEntries(
        Object.entries<number[]>(steps).map(([name, values]) => [name, median(values)]),
      ) as Record<Name, number>,
  );
}

/** How much longer the layer takes than elements written by hand. */
export function compare(name: string, layer: number, byHand: number, target: number): Measure {
  return { name, value: layer / byHand, unit: "x", target };
}
