/** Layers: what the open view shows, by levels and by classes, and named choices of them. */
import type { Model } from "../model/Model.ts";
import { type Display, session } from "../model/session.ts";
import { viewports } from "../model/viewports.ts";
import { type Handler, noData, type Service } from "./service.ts";

/**
 * A row as the layer sends it back. Groups have null in isChecked when their children differ, and
 * the row of the surroundings carries its classes in invertedItems.
 */
interface Filter {
  type: string;
  id: string;
  isChecked?: boolean | null;
  invertedItems?: Filter[];
}

/** True, false, or null when some are on and some are off. */
function stateOf(rows: readonly { isChecked: boolean }[]): boolean | null {
  // Of three rows, three on give true, one gives null, none gives false. An empty list gives true,
  // as zero equals its length.
  const on = rows.filter(({ isChecked }) => isChecked).length;
  return on === rows.length || (on > 0 ? null : false);
}

/**
 * Turns what is hidden into what is checked: the display keeps sets of hidden ids, the rows say
 * whether something is shown.
 */
function describeFilters({ description }: Model, { hiddenLevels, hiddenClasses }: Display) {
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
  // Scenery is taken out of the group of classes, so it doesn't count for that group's state. It
  // is reached through the surroundings' row instead.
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
  // The last row reads the other way round: it is checked when all scenery is hidden, while the
  // rows in its invertedItems keep the usual sense. A model without scenery has it checked.
  return [
    group("levels", "Levels", levels),
    group("classes", "Classes", things),
    {
      type: "surroundings",
      id: "surroundings",
      uniqueId: "surroundings",
      displayName: "Hide Surroundings",
      isChecked: surroundings.every(({ isChecked }) => !isChecked),
      children: [],
      invertedItems: surroundings,
    },
  ];
}

function describePresets({ description }: Model, { hiddenLevels, hiddenClasses }: Display, canMark: boolean) {
  const classIds = description.classes.map(({ id }) => id);
  // In force means that no class is hidden and each level is either listed or hidden, not both or
  // neither. With levels A and B and a preset of A, hiding B fits; hiding A as well, or showing B,
  // doesn't.
  return description.presets.map(({ name, levelIds }) => {
    const isInForce =
      hiddenClasses.size === 0 &&
      description.levels.every(({ id }) => levelIds.includes(id) !== hiddenLevels.has(id));
    // The filters name the preset's levels and all classes, since a preset leaves no class hidden.
    return { displayName: name, filters: [...levelIds, ...classIds], isSelected: canMark && isInForce };
  });
}

/**
 * Groups and the surroundings' row hold no id that could be shown or hidden, so they are dropped,
 * as is a row whose state is null.
 */
const isApplied = ({ type, isChecked }: Filter): boolean =>
  (type === "level" || type === "class") && typeof isChecked === "boolean";

export const layerService: Service = {
  "Orvendel.Message.LoadViewFilters": async (data, { signal }) => {
    // The session is read after this wait; read earlier, it could still lack the model or the
    // display. If either is missing even now, the signal goes out with empty lists, so the layer
    // gets its answer.
    await viewports.opened;
    const { model, display } = session;
    const isOpen = model && display;
    // A marked preset is applied at once, which only a pane that has just been made may want.
    signal("Orvendel.Message.ViewFiltersLoaded", {
      filters: isOpen ? describeFilters(model, display) : [],
      presets: isOpen ? describePresets(model, display, data !== noData) : [],
    });
  },

  "Orvendel.Message.SetViewFilters": (({ filters = [], INVERTED_ITEMS }) => {
    const records: Filter[] = filters;
    // The scenery's rows lie inside another row and are applied only when the message asks for it.
    // Their own isChecked counts, not that of the row around them.
    const inverted = INVERTED_ITEMS ? records.flatMap(({ invertedItems = [] }) => invertedItems) : [];
    const applied = [...records, ...inverted].filter(isApplied);
    // At most two calls, one with all that is shown and one with all that is hidden. An id that
    // comes with both states ends up hidden, as that call is the second.
    for (const shown of [true, false]) {
      const ids = applied.filter(({ isChecked }) => isChecked === shown).map(({ id }) => id);
      if (ids.length > 0) session.display?.setShown(ids, shown);
    }
  }) satisfies Handler,
};
