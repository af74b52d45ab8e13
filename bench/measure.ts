/** What all measurements share: a line of the table, and how often something is done until its figure counts. */

export interface Measure {
  name: string;
  value: number;
  /** "x" for a multiple of the same thing written by hand. */
  unit: "ms" | "x";
  /** The most that the value should be. */
  target?: number;
}

export function median(values: number[]): number {
  const sorted = [...values].sort((a, b) => a - b);
  const middle = sorted.length >> 1;
  return sorted.length % 2 ? sorted[middle] : (sorted[middle - 1] + sorted[middle]) / 2;
}

/** The median time in milliseconds, after some runs in which the engine gets to know the code. */
export async function time(call: () => unknown, runs = 15, unmeasured = 5): Promise<number> {
  const times: number[] = [];
  for (let run = 0; run < unmeasured + runs; run++) {
    const start = performance.now();
    await call();
    if (run >= unmeasured) times.push(performance.now() - start);
  }
  return median(times);
}

/** Times several things by turns. */
export class Stopwatch<Name extends string> {
  readonly #times = new Map<Name, number[]>();
  #isMeasured = false;

  /**
   * So many runs, after some in which the engine gets to know the code. Fewer when they take long: where pictures are drawn by
   * software, a frame of a large model takes a second.
   */
  *runs(most: number, unmeasured: number, patience = 8_000): Generator<number> {
    const end = performance.now() + patience;
    for (let run = 0; run < unmeasured + most; run++) {
      if (run >= unmeasured + 3 && performance.now() > end) return;
      this.#isMeasured = run >= unmeasured;
      yield run;
    }
  }

  async time<Result>(name: Name, call: () => Result): Promise<Awaited<Result>> {
    const start = performance.now();
    const result = await call();
    const time = performance.now() - start;
    if (this.#isMeasured) this.#times.set(name, [...(this.#times.get(name) ?? []), time]);
    return result;
  }

  get medians(): Record<Name, number> {
    const entries = [...this.#times].map(([name, times]) => [name, median(times)]);
    return Object.fromEntries(entries);
  }
}
