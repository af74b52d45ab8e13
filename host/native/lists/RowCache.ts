/** Which views show which rows of a list, and which wait to be used again. It knows neither the page nor the layer. */

export interface CachedRow {
  /** The layer fills a view again only for rows of one kind. */
  readonly kind: number;
  readonly isGone: boolean;
}

export class RowCache<Row extends CachedRow> {
  /** By position. */
  readonly #shown = new Map<number, Row>();
  /** Rows from before a reload, that may show the same positions again. */
  readonly #former = new Map<number, Row>();
  #spares: Row[] = [];
  /** How often each is held. */
  readonly #held = new Map<Row, number>();
  readonly #onLeave: (row: Row) => void;

  /** Calls with each row that shows no position any more, before another may have its view. */
  constructor(onLeave: (row: Row) => void) {
    this.#onLeave = onLeave;
  }

  get(position: number): Row | undefined {
    return this.#shown.get(position);
  }
  get shown(): Iterable<[position: number, row: Row]> {
    return this.#shown;
  }
  get spares(): readonly Row[] {
    return this.#spares;
  }
  show(position: number, row: Row): void {
    this.#shown.set(position, row);
  }

  /** A view to fill again: at best the one that shows the position already. Whoever takes a row shows it or gives it back. */
  take(position: number, kind: number): Row | undefined {
    const fits = (row: Row) => row.kind === kind && !row.isGone;
    const former = this.#former.get(position);
    if (former && fits(former)) {
      this.#former.delete(position);
      return former;
    }
    const index = this.#spares.findLastIndex((row) => fits(row) && !this.#held.has(row));
    return index < 0 ? undefined : this.#spares.splice(index, 1)[0];
  }
  giveBack(row: Row): void {
    this.#onLeave(row);
    this.#spares.push(row);
  }
  /** Gives back what shows other positions. */
  keep(isNeeded: (position: number) => boolean): void {
    for (const [position, row] of this.#shown) {
      if (isNeeded(position)) continue;
      this.#shown.delete(position);
      this.giveBack(row);
    }
  }

  /** The row isn't another's until it is released: what was typed there has still to be told. */
  hold(row: Row): void {
    this.#held.set(row, (this.#held.get(row) ?? 0) + 1);
  }
  release(row: Row): void {
    const times = this.#held.get(row) ?? 0;
    if (times > 1) this.#held.set(row, times - 1);
    else this.#held.delete(row);
  }

  /** From here on each position has to be shown anew. */
  beginReload(): void {
    // Those that a failed reload left over are kept, too.
    this.endReload();
    for (const [position, row] of this.#shown) this.#former.set(position, row);
    this.#shown.clear();
  }
  endReload(): void {
    for (const row of this.#former.values()) this.giveBack(row);
    this.#former.clear();
    this.#spares = this.#spares.filter((row) => !row.isGone);
  }

  clear(): void {
    this.#shown.clear();
    this.#former.clear();
    this.#held.clear();
    this.#spares = [];
  }
}
