/** Settings by name, which may inherit others from a parent. They never change: themes and views share them. */
export class MobileVylUiThemeConfiguration {
  readonly #own: ReadonlyMap<string, unknown>;
  readonly #parent: MobileVylUiThemeConfiguration | null;

  constructor(
    own: Iterable<readonly [string, unknown]>,
    parent: MobileVylUiThemeConfiguration | null = null,
  ) {
    this.#own = new Map(own);
    this.#parent = parent;
  }

  Has(key: string): boolean {
    return this.#own.has(key) || (this.#parent?.Has(key) ?? false);
  }

  Get(key: string): unknown {
    return this.#own.has(key) ? this.#own.get(key) : this.#parent?.Get(key);
  }

  /** Every setting once: the own ones in their order, then the inherited ones. */
  *GetEntries(): Generator<readonly [string, unknown]> {
    yield* this.#own;
    for (const entry of this.#parent?.GetEntries() ?? []) if (!this.#own.has(entry[0])) yield entry;
  }
}
