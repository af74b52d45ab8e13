/** Settings by name, those of a parent included. They never change: themes and views share them. */
export class MobileVylUiThemeConfiguration {
  readonly #settings: ReadonlyMap<string, unknown>;

  constructor(
    own: Iterable<readonly [string, unknown]>,
    parent: MobileVylUiThemeConfiguration | null = null,
  ) {
    const settings = new Map(own);
    for (const [name, value] of parent?.GetEntries() ?? []) {
      if (!settings.has(name)) settings.set(name, value);
    }
    this.#settings = settings;
  }

  Has(name: string): boolean {
    return this.#settings.has(name);
  }
  Get(name: string): unknown {
    return this.#settings.get(name);
  }
  /** The own settings in their order, then the inherited ones. */
  GetEntries(): Iterable<readonly [name: string, value: unknown]> {
    return this.#settings.entries();
  }
}
