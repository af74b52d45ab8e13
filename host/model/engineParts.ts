/** The model engine, which is fetched when the first view opens, and what others add to it: tools and drawings. */

const parts: (() => Promise<unknown>)[] = [];

/** To be called while the host starts. The first picture waits for it, so that nothing is missing there. */
export function addEnginePart(load: () => Promise<unknown>): void {
  parts.push(load);
}

/** Whatever can't be had is fetched again with the next call. */
export async function loadEngine(): Promise<typeof import("./engine/Viewport.ts")> {
  const [engine] = await Promise.all([import("./engine/Viewport.ts"), ...parts.map((load) => load())]);
  return engine;
}
