/** The symbols of inspections and works on the map: which there are, which are shown, and the one that is selected. */
import type { Inspection, Place, Reference, Site, Works } from "./description.ts";
import { placeOfSite, placeOfWorks } from "./info.ts";

/** What symbols can be shown or hidden together, by the names that the layer has icons for. */
export interface SymbolKind {
  /**
   * Hiding goes by this id, so symbols that share it come and go together.
   */
  id: string;
  name: string;
  image: string;
}

const otherInspectors: SymbolKind = {
  id: "ZOV:OtherInspectors",
  name: "Other Inspectors",
  image: "other_inspector_16",
};
/**
 * Looked up by the inspection type less one: type 2 gives "work_cyan_16", and type 8, past the
 * end, "investigatory_red_16".
 */
const images = ["blue", "cyan", "", "red", "pink", "brown", "yellow"];
const worksImages = ["0", "1", "2", "2plus"];

export interface MapSymbol {
  kind: SymbolKind;
  place: Place;
  inspection?: Inspection;
  site?: Site;
  works?: Works;
}

/**
 * Each call of `show` builds all symbols anew, while `hiddenKinds` outlasts both `show` and
 * `clear`, so a hidden kind stays hidden when new data comes.
 */
export class InspectionMap {
  symbols: readonly MapSymbol[] = [];
  readonly hiddenKinds = new Set<string>();
  selected: MapSymbol | null = null;
  /** A tap on a symbol, or null: beside all of them. */
  onTapped: (symbol: MapSymbol | null) => void = () => {};
  readonly #listeners = new Set<() => void>();

  onChange(listener: () => void): void {
    this.#listeners.add(listener);
  }
  #tell(): void {
    for (const listener of this.#listeners) listener();
  }

  /** Of an inspector's own inspections one sees the type, of others' only that there are some. */
  show(inspections: readonly Inspection[], reference: Reference, inspectorId: number): void {
    // Inspections by works, other inspectors' and those without a place included.
    const counts = new Map<number | null, number>();
    const own: MapSymbol[] = [];
    for (const inspection of inspections) {
      const { INSPECTION_TYPE, INSPECTOR_ID, WORKS_ID } = inspection;
      counts.set(WORKS_ID, (counts.get(WORKS_ID) ?? 0) + 1);
      const name = reference.inspectionTypes.find(
        ({ INSP_TYPE }) => INSP_TYPE === INSPECTION_TYPE,
      )?.INSP_TYPE_NAME;
      const image = images[INSPECTION_TYPE - 1]
        ? `work_${images[INSPECTION_TYPE - 1]}_16`
        : "investigatory_red_16";
      // An own inspection whose type the reference doesn't know is shown like those of others.
      const isOwn = name !== undefined && Number(INSPECTOR_ID) === inspectorId;
      const kind = isOwn ? { id: `ZOV:${name}`, name, image } : otherInspectors;
      // One symbol for each site that has a place, so an inspection can have several or none.
      for (const site of inspection._InspectionSiteInspections) {
        const place = placeOfSite(site);
        if (place) own.push({ kind, place, inspection, site });
      }
    }
    const works = reference.works.flatMap((works): MapSymbol[] => {
      const place = placeOfWorks({ X_COORD: works.X_COORD, Y_COORD: works.Y_COORD });
      // Three stands for three or more: 5 inspections become 3, which gives "2+", "Works with more
      // inspections" and "work_2plus_red_16".
      const count = Math.min(counts.get(works.WORKS_ID) ?? 0, 3);
      const number = count === 3 ? "2+" : String(count);
      const kind = {
        id: `ZOV:Works${number}`,
        name: `Works with ${count === 3 ? "more" : count || "no"} inspection${count === 1 ? "" : "s"}`,
        image: `work_${worksImages[count]}_red_16`,
      };
      return place ? [{ kind, place, works }] : [];
    });
    this.symbols = [...works, ...own];
    // The symbols are new objects, so the selection moves to the one that matches the old, or to
    // null when it is gone.
    this.selected = this.selected && (this.symbols.find((symbol) => isSame(symbol, this.selected)) ?? null);
    this.#tell();
  }
  clear(): void {
    this.symbols = [];
    this.selected = null;
    this.#tell();
  }

  get shown(): MapSymbol[] {
    return this.symbols.filter(({ kind }) => !this.hiddenKinds.has(kind.id));
  }
  /**
   * One for each id, hidden ones too, so that they can be shown again.
   */
  get kinds(): SymbolKind[] {
    return [...new Map(this.symbols.map(({ kind }) => [kind.id, kind])).values()].sort((one, other) =>
      one.id.localeCompare(other.id),
    );
  }
  setShown(kinds: readonly string[], isShown: boolean): void {
    for (const id of kinds) {
      if (isShown) this.hiddenKinds.delete(id);
      else this.hiddenKinds.add(id);
    }
    // Once after all the ids, not for each.
    this.#tell();
  }

  select(symbol: MapSymbol | null): void {
    this.selected = symbol;
    this.#tell();
  }
  findSite(id: unknown): MapSymbol | undefined {
    return this.symbols.find(({ site }) => site !== undefined && site.$JxInstanceId === id);
  }
}

/**
 * Sites match by their id, even in newly loaded data. Works match only as the same object of the
 * reference.
 */
function isSame(one: MapSymbol, other: MapSymbol | null): boolean {
  return one.site
    ? one.site.$JxInstanceId === other?.site?.$JxInstanceId
    : one.works !== undefined && one.works === other?.works;
}
