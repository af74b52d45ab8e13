/**
 * Which model is open and how it is shown: the one place that the pictures follow and the panes' requests are answered
 * from. Knows nothing of either.
 */
import type { Color, ModelElement, Point, SavedView } from "./description.ts";
import type { Model } from "./Model.ts";
import { loadModel, type ModelId } from "./models.ts";

/** What one viewport shows of the open model. */
export class Display {
  readonly savedView: SavedView;
  readonly hiddenLevels: Set<string>;
  readonly hiddenClasses = new Set<string>();
  /** From 0 to 1, by level. */
  readonly transparencies = new Map<string, number>();
  isModelShown = true;
  /** Whether fine lines are drawn along edges. */
  hasEdges = true;
  /** Whether some of the element is in the picture. The viewport puts its own answer here. */
  isInSight: (element: ModelElement) => boolean = () => true;

  constructor(savedView: SavedView) {
    this.savedView = savedView;
    this.hiddenLevels = new Set(savedView.hiddenLevelIds);
  }

  /** Its level and its class have to be on, and the model itself. */
  shows({ levelId, classId }: ModelElement): boolean {
    return this.isModelShown && !this.hiddenLevels.has(levelId) && !this.hiddenClasses.has(classId);
  }

  /** Turns levels and classes on or off, all at once; no id names both. */
  setShown(ids: Iterable<string>, shown: boolean): void {
    const classIds = new Set(session.model?.description.classes.map(({ id }) => id));
    for (const id of ids) {
      const hidden = classIds.has(id) ? this.hiddenClasses : this.hiddenLevels;
      if (shown) hidden.delete(id);
      else hidden.add(id);
    }
    tell("display");
  }

  setModelShown(isShown: boolean): void {
    this.isModelShown = isShown;
    tell("display");
  }

  setEdges(hasEdges: boolean): void {
    this.hasEdges = hasEdges;
    tell("display");
  }

  setTransparency(levelId: string, transparency: number): void {
    this.transparencies.set(levelId, Math.min(Math.max(transparency, 0), 1));
    tell("display");
  }
}

/** Elements that are painted in one colour. */
export interface Highlight {
  color: Color;
  elements: readonly ModelElement[];
}

/** What has changed: another model, a viewport's display, the selected element, the highlights. */
export type Change = "model" | "display" | "selection" | "highlights";

const listeners = new Set<(change: Change) => void>();
const locators = new Set<(elements: readonly ModelElement[]) => void>();

function tell(change: Change): void {
  for (const listener of [...listeners]) listener(change);
}

let opening = 0;

export const session = {
  model: null as Model | null,
  /** That of the viewport in which the user works. Null while no view is open. */
  display: null as Display | null,
  selected: null as ModelElement | null,
  /** Where it was tapped; null when it was chosen otherwise. */
  selectedAt: null as Point | null,
  highlights: new Map<number, Highlight>() as ReadonlyMap<number, Highlight>,
  /** How often all was closed. What was opening by then isn't to come any more. */
  closings: 0,

  /** Resolves with the model once it is the open one, with null when another was opened or all was closed meanwhile. */
  async open(id: ModelId): Promise<Model | null> {
    const number = ++opening;
    const model = await loadModel(id);
    if (number !== opening) return null;
    session.show(model);
    return model;
  },

  /** Makes it the open model, at once. */
  show(model: Model): void {
    opening += 1;
    if (model !== session.model) replaceModel(model);
  },

  close(): void {
    opening += 1;
    session.closings += 1;
    if (session.model) replaceModel(null);
  },

  /** The viewport in which the user works shows something else now. Highlights end with the view that they were made in. */
  setDisplay(display: Display | null): void {
    session.display = display;
    if (!display) session.setHighlights(new Map());
    tell("display");
  },

  /** Tells also when the same element is selected once more, so that its facts show again. */
  select(element: ModelElement | null, at: Point | null = null): void {
    if (!element && !session.selected) return;
    session.selected = element;
    session.selectedAt = at;
    tell("selection");
  },

  /** By numbers of the caller's choice. */
  setHighlights(highlights: ReadonlyMap<number, Highlight>): void {
    if (highlights.size === 0 && session.highlights.size === 0) return;
    session.highlights = highlights;
    tell("highlights");
  },

  /** Moves the picture so that the elements are seen. */
  locate(elements: readonly ModelElement[]): void {
    if (elements.length > 0) for (const locator of [...locators]) locator(elements);
  },

  /** Hears of every change until the returned function is called. */
  onChange(listener: (change: Change) => void): () => void {
    listeners.add(listener);
    return () => listeners.delete(listener);
  },

  /** For the viewport in which the user works. */
  onLocate(locator: (elements: readonly ModelElement[]) => void): () => void {
    locators.add(locator);
    return () => locators.delete(locator);
  },
};

function replaceModel(model: Model | null): void {
  session.select(null);
  session.setHighlights(new Map());
  session.model = model;
  session.display = null;
  tell("model");
}
