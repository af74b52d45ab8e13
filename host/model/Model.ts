/** Answers questions about a model from its description. Knows nothing of views, of the layer or of what is shown. */
import { addBounds, addShape, type Bounds, noBounds } from "./bounds.ts";
import type {
  AttributeGroup,
  ElementClass,
  Fact,
  Level,
  ModelDescription,
  ModelElement,
  SavedView,
} from "./description.ts";

export interface SearchOptions {
  /** Stops after so many. */
  limit?: number;
  /** Whether writings in the drawing are found as well. */
  includeTexts?: boolean;
  /** Which elements come into question: those of a class, those in sight. */
  only?: (element: ModelElement) => boolean;
}

/** What elements have in common: the values that make one group of them. */
export interface SharedAttributes {
  label: string;
  attributes: { alias: string; value: Fact }[];
}

export interface Category {
  /** Null for what belongs to none. */
  name: string | null;
  facts: { name: string; label: string; value: Fact }[];
}

export class Model {
  readonly description: ModelDescription;
  readonly #elements = new Map<number, ModelElement>();
  readonly #classes = new Map<string, ElementClass>();
  readonly #levels = new Map<string, Level>();
  readonly #bounds = new Map<number, Bounds>();
  #whole: Bounds | null = null;
  /** What a search looks through, in small letters. */
  #texts: string[] | null = null;

  constructor(description: ModelDescription) {
    this.description = description;
    for (const element of description.elements) this.#elements.set(element.id, element);
    for (const elementClass of description.classes) this.#classes.set(elementClass.id, elementClass);
    for (const level of description.levels) this.#levels.set(level.id, level);
  }

  element(id: number): ModelElement | undefined {
    return this.#elements.get(id);
  }
  /** Every element names a class and a level that exist. */
  classOf({ classId }: ModelElement): ElementClass {
    return this.#classes.get(classId) as ElementClass;
  }
  levelOf({ levelId }: ModelElement): Level {
    return this.#levels.get(levelId) as Level;
  }

  /** Undefined when the model has no view of that number. */
  view(id: number): SavedView | undefined {
    return this.description.views.find((view) => view.id === id);
  }

  boundsOf({ id, shapes }: ModelElement): Bounds {
    let bounds = this.#bounds.get(id);
    if (!bounds) {
      bounds = noBounds();
      for (const shape of shapes) addShape(bounds, shape);
      this.#bounds.set(id, bounds);
    }
    return bounds;
  }

  get bounds(): Bounds {
    this.#whole ??= this.boundsOfAll(this.description.elements);
    return this.#whole;
  }

  /** What has to be seen when all of the model is to be seen. */
  get extent(): Bounds {
    const { extent } = this.description;
    return extent ? { min: [...extent.min], max: [...extent.max] } : this.bounds;
  }

  /** Of these together; empty when there are none. */
  boundsOfAll(elements: Iterable<ModelElement>): Bounds {
    const bounds = noBounds();
    for (const element of elements) addBounds(bounds, this.boundsOf(element));
    return bounds;
  }

  /** All words of the query have to be in the element's name, its class or its facts. Names that begin with it come first. */
  search(query: string, { limit, includeTexts = false, only }: SearchOptions = {}): ModelElement[] {
    const words = query.toLowerCase().split(/\s+/).filter(Boolean);
    const { elements } = this.description;
    this.#texts ??= elements.map((element) =>
      [element.name, this.classOf(element).name, ...Object.values(element.facts)].join("\n").toLowerCase(),
    );
    const found: ModelElement[] = [];
    const first: ModelElement[] = [];
    for (const [i, text] of this.#texts.entries()) {
      const element = elements[i];
      if (!words.every((word) => text.includes(word))) continue;
      const { icon, isScenery } = this.classOf(element);
      if (isScenery || (icon === "point-text" && !includeTexts) || !(only?.(element) ?? true)) continue;
      (words.length > 0 && text.startsWith(words[0]) ? first : found).push(element);
      if (first.length === limit) break;
    }
    return [...first, ...found].slice(0, limit);
  }

  /** What is known of the element, in the order of its class's properties. */
  factsOf(element: ModelElement): Category[] {
    const { properties } = this.classOf(element);
    const categories = new Map<string | null, Category>();
    const add = (name: string, label: string, category: string | null) => {
      const value = element.facts[name];
      if (value === undefined) return;
      const { facts } = categories.get(category) ?? { facts: [] };
      categories.set(category, { name: category, facts: [...facts, { name, label, value }] });
    };
    for (const { name, label, category } of properties) add(name, label, category ?? null);
    const listed = new Set(properties.map(({ name }) => name));
    for (const name of Object.keys(element.facts)) if (!listed.has(name)) add(name, name, null);
    return [...categories.values()];
  }

  /** The groups of elements that this one belongs to. */
  groupsOf(element: ModelElement): SharedAttributes[] {
    return this.description.groups
      .filter(
        ({ classIds, properties }) =>
          classIds.includes(element.classId) && properties.every((name) => name in element.facts),
      )
      .map(({ label, properties }) => ({
        label,
        attributes: properties.map((name) => ({
          alias: this.#labelOf(element.classId, name),
          value: element.facts[name],
        })),
      }));
  }

  /** The elements whose values are those of the group. Numbers that were typed as a text count as numbers. */
  elementsOf({ label, attributes }: SharedAttributes): ModelElement[] {
    const group = this.description.groups.find((group) => group.label === label);
    if (!group) return [];
    return this.description.elements.filter((element) => this.#hasAttributes(element, group, attributes));
  }

  #hasAttributes(element: ModelElement, group: AttributeGroup, attributes: SharedAttributes["attributes"]) {
    if (!group.classIds.includes(element.classId)) return false;
    return group.properties.every((name) => {
      const alias = this.#labelOf(element.classId, name);
      const wanted = attributes.find((attribute) => attribute.alias === alias)?.value;
      const value = element.facts[name];
      return typeof value === "number" ? value === Number(wanted) : value === wanted;
    });
  }

  #labelOf(classId: string, name: string): string {
    const { properties } = this.#classes.get(classId) as ElementClass;
    return properties.find((property) => property.name === name)?.label ?? name;
  }
}
