/** Layers: what the open view shows, by levels, by classes and by redlines, and named choices of the first two. */
import { sendSignal } from "../../bridge/layer.ts";
import { hostText } from "../../bridge/strings.ts";
import { inspectionMap } from "../../inspections/index.ts";
import { markup } from "../../markup/index.ts";
import type { Model } from "../../model/Model.ts";
import { type Display, session } from "../../model/session.ts";
import { viewports } from "../../model/viewports.ts";
import { redlinesLoaded } from "../markup/redlineRecords.ts";
import { type Handler, noData, type Service } from "../service.ts";

interface Filter {
  type: string;
  id: string;
  /**
   * Null comes from a group that is partly on. SetViewFilters compares with true and false
   * strictly, so such a row changes nothing.
   */
  isChecked?: boolean | null;
  /**
   * Filled for the surroundings row, which carries its scenery classes here instead of as
   * children.
   */
  invertedItems?: Filter[];
  /**
   * These two, not the joined id, are what a favourite is found by when it is shown or hidden.
   */
  category?: string;
  name?: string;
}

/** True, false, or null when some are on and some are off. */
function stateOf(rows: readonly { isChecked: boolean }[]): boolean | null {
  const on = rows.filter(({ isChecked }) => isChecked).length;
  // Of three rows, three on give true, one gives null and none gives false. No rows at all give
  // true, as 0 equals 0.
  return on === rows.length || (on > 0 ? null : false);
}

function describeFilters({ description }: Model, { hiddenLevels, hiddenClasses }: Display) {
  // The display keeps what is hidden, so a row is checked when its id is not in the set.
  const levels = description.levels.map(({ id, name }) => ({
    type: "level",
    id,
    uniqueId: id,
    displayName: name,
    isChecked: !hiddenLevels.has(id),
    children: [],
    MvcIconKey: "model",
  }));
  const classes = description.classes.map(({ id, name, icon, isScenery }) => ({
    type: "class",
    id,
    uniqueId: id,
    displayName: name,
    isChecked: !hiddenClasses.has(id),
    children: [],
    MvcIconKey: icon,
    isScenery,
  }));
  const redlines = markup.redlines.map(({ id, title }) => ({
    type: "redline",
    id,
    uniqueId: id,
    displayName: title,
    isChecked: markup.isShown(id),
    children: [],
    MvcIconKey: "redline",
  }));
  /** What was drawn with a favourite can be told apart from the rest. */
  const favorites = markup.favorites.map((favorite) => ({
    type: "redlineFavorite",
    id: `${favorite.category}/${favorite.name}`,
    uniqueId: `${favorite.category}/${favorite.name}`,
    displayName: favorite.name,
    ...favorite,
    isChecked: markup.isFavoriteShown(favorite),
    children: [],
    MvcIconKey: "redline",
  }));
  const streetWorks = inspectionMap.kinds.map(({ id, name }) => ({
    type: "streetWorks",
    id,
    uniqueId: id,
    displayName: name,
    isChecked: !inspectionMap.hiddenKinds.has(id),
    children: [],
    MvcIconKey: id,
  }));
  // Scenery classes are kept out of the group of classes. Their single row works the other way
  // round: it is checked when all of them are hidden.
  const surroundings = classes.filter(({ isScenery }) => isScenery);
  const things = classes.filter(({ isScenery }) => !isScenery);
  const group = (id: string, displayName: string, children: { isChecked: boolean }[]) => ({
    type: "group",
    id,
    uniqueId: id,
    displayName,
    isChecked: stateOf(children),
    children,
    "auto-expand": id === "levels",
  });
  // Levels, classes and surroundings are there even when empty; the other groups appear only when
  // they have rows.
  return [
    group("levels", hostText("layersLevels"), levels),
    group("classes", hostText("layersClasses"), things),
    {
      type: "surroundings",
      id: "surroundings",
      uniqueId: "surroundings",
      displayName: hostText("layersHideSurroundings"),
      isChecked: surroundings.every(({ isChecked }) => !isChecked),
      children: [],
      invertedItems: surroundings,
    },
    ...(streetWorks.length > 0 ? [group("streetWorks", hostText("layersInspections"), streetWorks)] : []),
    ...(redlines.length > 0 ? [group("redlines", hostText("redlines"), redlines)] : []),
    ...(favorites.length > 0
      ? [group("redlineFavorites", hostText("layersRedlineFavorites"), favorites)]
      : []),
  ];
}

function describePresets({ description }: Model, { hiddenLevels, hiddenClasses }: Display, canMark: boolean) {
  const classIds = description.classes.map(({ id }) => id);
  return description.presets.map(({ name, levelIds }) => {
    // No class may be hidden, and the hidden levels must be exactly those the preset doesn't list.
    // With levels A, B and C and a preset of A and B, hiding C alone fits; hiding B as well does
    // not, since B is then both listed and hidden.
    const isInForce =
      hiddenClasses.size === 0 &&
      description.levels.every(({ id }) => levelIds.includes(id) !== hiddenLevels.has(id));
    // Presets name levels only, so all classes are added.
    return { displayName: name, filters: [...levelIds, ...classIds], isSelected: canMark && isInForce };
  });
}

/** What was drawn, as the layer was told last. Null until it has asked. */
let told: string | null = null;
/**
 * Titles and visibility are not part of this, so renaming or hiding a redline doesn't make the
 * list count as changed.
 */
const drawn = () => JSON.stringify([markup.redlines.map(({ id }) => id), markup.favorites]);

function describeLayers(canMark: boolean) {
  const { model, display } = session;
  const isOpen = model && display;
  // Noted with each description, so that startLayers can compare later changes with what this
  // answer contained.
  told = drawn();
  return {
    filters: isOpen ? describeFilters(model, display) : [],
    presets: isOpen ? describePresets(model, display, canMark) : [],
  };
}

/** A hidden redline shows from when somebody edits it. */
function tellShown({ id }: { id: string }): void {
  // The group's state is sent under its id, "redlines", next to the row of the redline itself.
  const redlines = stateOf(markup.redlines.map((redline) => ({ isChecked: markup.isShown(redline.id) })));
  sendSignal("Orvendel.Message.RefreshViewFilterStates", { redlines, [id]: true });
}

/** Nobody asks again when there is another redline. */
export function startLayers(): void {
  markup.onChange(({ about }) => {
    // Without a file the old list no longer counts, and nothing is sent until LoadViewFilters has
    // asked again.
    if (!markup.file) told = null;
    if (about === "open" && markup.open && told !== null) tellShown(markup.open);
    const canDiffer = about === "redlines" || about === "open";
    // Stops here when the layer already has this list. Otherwise describeLayers renews "told", so
    // one change is sent once.
    if (!canDiffer || told === null || told === drawn()) return;
    sendSignal("Orvendel.Message.ViewFiltersLoaded", describeLayers(false));
  });
}

/** Groups are as their rows are. */
const appliers: Record<string, (filters: Filter[], isShown: boolean) => void> = {
  // Levels and classes go to the same method by id alone. With no view open the call does nothing.
  level: (filters, isShown) => session.display?.setShown(idsOf(filters), isShown),
  class: (filters, isShown) => session.display?.setShown(idsOf(filters), isShown),
  streetWorks: (filters, isShown) => inspectionMap.setShown(idsOf(filters), isShown),
  redline: (filters, isShown) => markup.setShown(idsOf(filters), isShown),
  redlineFavorite: (filters, isShown) =>
    markup.setFavoritesShown(
      filters.map(({ category = "", name = "" }) => ({ category, name })),
      isShown,
    ),
};
const idsOf = (filters: readonly Filter[]) => filters.map(({ id }) => id);

export const layerService: Service = {
  "Orvendel.Message.LoadViewFilters": async (data, { signal, delay }) => {
    // Has to come before the description, which is empty as long as session has no model or
    // display.
    await viewports.opened;
    // Storage that doesn't answer costs the redlines alone.
    await Promise.race([redlinesLoaded, delay(1000)]);
    // Only a request with data that doesn't ask to leave the redlines shows all redlines and
    // favourites again.
    const isNewView = data !== noData && !data.leaveRedlines;
    if (isNewView) {
      markup.setShown(
        markup.redlines.map(({ id }) => id),
        true,
      );
      markup.setFavoritesShown(markup.favorites, true);
    }
    // A marked preset is applied at once, which only a pane that has just been made may want.
    signal("Orvendel.Message.ViewFiltersLoaded", describeLayers(data !== noData));
  },

  "Orvendel.Message.SetViewFilters": (({ filters = [], INVERTED_ITEMS }) => {
    const records: Filter[] = filters;
    // The scenery classes inside the surroundings row count only when the message says so; they
    // are then applied by their own isChecked, like other rows.
    const inverted = INVERTED_ITEMS ? records.flatMap(({ invertedItems = [] }) => invertedItems) : [];
    for (const [kind, apply] of Object.entries(appliers)) {
      // Shows first and hides second, so an id that comes with both states ends up hidden. Rows of
      // type "group" or "surroundings" have no applier and are passed over.
      for (const isShown of [true, false]) {
        const meant = [...records, ...inverted].filter(
          ({ type, isChecked }) => type === kind && isChecked === isShown,
        );
        if (meant.length > 0) apply(meant, isShown);
      }
    }
  }) satisfies Handler,
};
