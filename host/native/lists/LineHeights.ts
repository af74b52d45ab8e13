/**
 * The heights of a long list's lines. Those that were never shown count with an estimate, so that a hundred thousand lines
 * need not be asked for one by one. Every question takes a few steps, however many lines there are.
 */
export class LineHeights {
  readonly count: number;
  /** For lines not known yet. Changing it moves all that lie behind such lines. */
  estimate: number;
  readonly #heights: Float64Array;
  // Each entry sums up the lines before it, as far as its number's lowest bit reaches.
  readonly #sums: Float64Array;
  readonly #known: Uint32Array;

  constructor(count: number, estimate: number) {
    this.count = count;
    this.estimate = estimate;
    this.#heights = new Float64Array(count).fill(-1);
    this.#sums = new Float64Array(count + 1);
    this.#known = new Uint32Array(count + 1);
  }

  get(line: number): number {
    const height = this.#heights[line];
    return height < 0 ? this.estimate : height;
  }

  /** True when the line was known to have another. */
  set(line: number, height: number): boolean {
    const before = this.#heights[line];
    if (height === before) return false;
    this.#heights[line] = height;
    const change = height - Math.max(before, 0);
    for (let entry = line + 1; entry <= this.count; entry += entry & -entry) {
      this.#sums[entry] += change;
      if (before < 0) this.#known[entry] += 1;
    }
    return before >= 0;
  }

  /** The height of all lines before this one. */
  top(line: number): number {
    let sum = 0;
    let known = 0;
    for (let entry = line; entry > 0; entry -= entry & -entry) {
      sum += this.#sums[entry];
      known += this.#known[entry];
    }
    return sum + (line - known) * this.estimate;
  }

  get total(): number {
    return this.top(this.count);
  }

  /** The line that covers the offset; the first or the last for one outside. */
  lineAt(offset: number): number {
    let line = 0;
    let rest = offset;
    for (let step = 2 ** Math.floor(Math.log2(this.count || 1)); step >= 1; step /= 2) {
      const entry = line + step;
      if (entry > this.count) continue;
      const height = this.#sums[entry] + (step - this.#known[entry]) * this.estimate;
      if (height > rest) continue;
      line = entry;
      rest -= height;
    }
    return Math.max(Math.min(line, this.count - 1), 0);
  }

  /** Estimates by the average of what is known. */
  learn(): void {
    let sum = 0;
    let known = 0;
    for (let entry = this.count; entry > 0; entry -= entry & -entry) {
      sum += this.#sums[entry];
      known += this.#known[entry];
    }
    if (known > 0) this.estimate = sum / known;
  }
}
