/** Times what the user waits for: from a call until its result is on the screen. Runs in the browser. */
import { queue } from "../host/bridge/queue.ts";
import { type Measure, median } from "./measure.ts";

const runs = 15;
const unmeasured = 5;

/** Ends when the next frame has been painted. */
function painted(): Promise<void> {
  return new Promise((resolve) => {
    requestAnimationFrame(() => {
      const { port1, port2 } = new MessageChannel();
      port1.onmessage = () => resolve();
      port2.postMessage(null);
    });
  });
}

/** Until the result is seen, and all that the call causes is done. */
async function timeToPaint(call: () => void): Promise<number> {
  const start = performance.now();
  call();
  do await painted();
  while (queue.busy);
  return performance.now() - start;
}

/** Late work and waste of one step must not fall into the next. */
async function rest(): Promise<void> {
  do await new Promise((resolve) => setTimeout(resolve));
  while (queue.busy);
  (globalThis as { gc?: () => void }).gc?.();
  await painted();
}

/** What is done one after the other, by name. Each gets the number of the run. */
export type Steps<Name extends string> = Record<Name, (run: number) => void>;

/** The median time of each step, when they are done in several ways by turns. */
export async function timeSteps<Name extends string>(
  ...ways: Steps<Name>[]
): Promise<Record<Name, number>[]> {
  const times = ways.map(() => ({}) as Record<Name, number[]>);
  for (let run = 0; run < unmeasured + runs; run++) {
    for (const [i, steps] of ways.entries()) {
      for (const name of Object.keys(steps) as Name[]) {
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
