/** What the layer's panes are told of an element, as they read it. */
import { hostText } from "../bridge/strings.ts";
import { factText } from "./decimals.ts";
import type { ModelElement, Point } from "./description.ts";
import { highlights } from "./highlights.ts";
import type { Model } from "./Model.ts";

/** The layer knows this category by its name. */
const miscellaneous = "Miscellaneous";

const shownFacts = ({ facts }: ModelElement) =>
  Object.fromEntries(Object.entries(facts).map(([name, fact]) => [name, factText(fact)]));

/** The data of "MVC.Command.ShowInstanceInfo". */
export function describeElement(model: Model, element: ModelElement, at: Point | null) {
  const groups = model.groupsOf(element).map((group) => {
    const shown = highlights.find(group);
    return { ...group, selected: shown !== undefined, color: shown?.color, id: shown?.id };
  });
  const facts = model.factsOf(element);
  return {
    MvcId: element.id,
    Coord: at,
    id: groups.find(({ selected }) => selected)?.id ?? 0,
    attribute_groups: groups,
    instance: {
      MvcIconKey: model.classOf(element).icon,
      Data: { ...shownFacts(element), $JxClassLabel: element.name },
      Headers: facts.map(({ name, facts }) => ({
        DisplayLabel: name ?? hostText("miscellaneous"),
        CategoryName: name ?? miscellaneous,
        Properties: facts.map(({ name, label }) => ({ DisplayLabel: label, Name: name })),
      })),
    },
  };
}

/** One row of a list of elements. What comes back with it when it is picked is its data. */
export function describeFeature(model: Model, element: ModelElement) {
  const { id: classId, name: className, icon: classIcon } = model.classOf(element);
  const facts = model.factsOf(element).flatMap(({ facts }) => facts);
  return {
    type: "element",
    data: {
      id: element.id,
      classIcon,
      displayLabel: element.name,
      labels: facts.map(({ label }) => label),
      values: facts.map(({ value }) => String(factText(value))),
      classId,
      className,
    },
  };
}
