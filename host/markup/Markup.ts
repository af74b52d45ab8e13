/**
 * The redlines of the open model's file: which there are, which one is open, what is selected, drawn and undone. The one place
 * that the pictures follow and the panes' requests are answered from. Knows nothing of either.
 */
import { createId } from "../bridge/createId.ts";
import type { Records } from "../bridge/records.ts";
import {
  type Attachment,
  type DrawnView,
  defaultInfo,
  type ElementInfo,
  type ElementType,
  type Favorite,
  type MarkupElement,
  type Redline,
  type WholeRedline,
} from "./description.ts";
import { History, isSame } from "./History.ts";
import { MarkupRecords } from "./MarkupRecords.ts";

/** How the next element is to look. What is left out is as always. */
export interface Look {
  info?: Partial<ElementInfo>;
  rotationAngle?: number;
  startTerminator?: MarkupElement["startTerminator"];
  endTerminator?: MarkupElement["endTerminator"];
  favorite?: MarkupElement["favorite"];
  /** Whether points go to the model's corners and edges. */
  isSnapping?: boolean;
}

interface RunningTool {
  readonly id: string;
  readonly look: () => Look;
}

/** A text that somebody types. What he has typed shows at once, and is kept when he accepts it. */
export interface TextEntry {
  /** What it was before; empty for a new one. */
  readonly text: string;
  type(text: string): void;
  /** An empty text leaves no element. */
  accept(text: string): void;
  cancel(): void;
}

export type MarkupEvent =
  /** Another file, another list, or something about a redline itself. */
  | { about: "redlines" }
  /** Another redline is being edited, or none. */
  | { about: "open" }
  /** What is drawn has changed. */
  | { about: "elements" }
  /** Somebody has finished a new element. */
  | { about: "drawn"; element: MarkupElement }
  /** Another element is selected, or an undo has changed the one that is. Not told of edits: whoever makes them knows. */
  | { about: "selection" }
  /** A drawing tool has started, has got other settings, or has ended. */
  | { about: "tool" }
  /** A text is wanted, or not any more. */
  | { about: "text"; entry: TextEntry | null }
  /** Photos and films that nothing mentions any more, undo included. */
  | { about: "unused"; files: readonly string[] }
  /** The browser gives nothing of what was drawn in the file. */
  | { about: "unread" }
  /** The browser keeps nothing more. Told once. */
  | { about: "unsaved" };

/** Typing in one field is one step back; so is one pull at a slider. In milliseconds. */
const patienceFor: { [key in keyof ElementInfo]?: number } = {
  description: Number.POSITIVE_INFINITY,
  label: Number.POSITIVE_INFINITY,
  transparency: 1000,
};

const keyOfFavorite = ({ category, name }: Favorite): string => JSON.stringify([category, name]);

export class Markup {
  /** The running drawing tool. Its look is asked for when an element begins. */
  tool: RunningTool | null = null;
  #toolToStart: RunningTool | null = null;
  /** Takes the place of the element with its id, or is drawn above all: what is under the finger, or being typed. */
  draft: MarkupElement | null = null;
  #whole: () => MarkupElement | null = () => null;
  /** What is kept of the draft, while nobody knows whether the page goes on. */
  #keptDraft: { redlineId: string; id: string } | null = null;
  /** Takes back the last point of what is being drawn. An undo begins there. */
  unfinished: (() => void) | null = null;
  readonly #stored: MarkupRecords;
  readonly #redlines = new Map<string, Redline>();
  /** By redline, in the order in which they are drawn. */
  readonly #elements = new Map<string, Map<string, MarkupElement>>();
  readonly #hidden = new Set<string>();
  /** By `keyOfFavorite`. */
  readonly #hiddenFavorites = new Set<string>();
  #openId: string | null = null;
  #selectedId: string | null = null;
  readonly #history = new History();
  readonly #droppedFiles = new Set<string>();
  readonly #listeners = new Set<(event: MarkupEvent) => void>();
  readonly #draftListeners = new Set<() => void>();
  #isInEditor = false;
  #loading = 0;
  #samples: () => readonly WholeRedline[] = () => [];

  constructor(records: Records) {
    this.#stored = new MarkupRecords(records, () => this.#tell({ about: "unsaved" }));
  }

  /** Hears of every change until the returned function is called. */
  onChange(listener: (event: MarkupEvent) => void): () => void {
    this.#listeners.add(listener);
    return () => this.#listeners.delete(listener);
  }
  /** Of the draft, and of what can be done to the selected element. Of its own, since a finger does it many times a second. */
  onDraft(listener: () => void): () => void {
    this.#draftListeners.add(listener);
    return () => this.#draftListeners.delete(listener);
  }
  #tell(event: MarkupEvent): void {
    for (const listener of [...this.#listeners]) listener(event);
  }

  // The file.

  /** Of the open model; null while there is none. */
  get file(): string | null {
    return this.#stored.file;
  }

  /**
   * Brings the file's redlines. One that has never been opened begins with the samples. What can't be read counts as none, and
   * the user is told. Resolves when they are there, or another file is wanted.
   */
  async load(file: string, samples: () => readonly WholeRedline[] = () => []): Promise<void> {
    if (file === this.file) return;
    this.unload();
    this.#stored.file = file;
    this.#samples = samples;
    const loading = this.#loading;
    let isRead = true;
    const stored = await this.#stored.read().catch(() => {
      isRead = false;
      return [];
    });
    if (loading !== this.#loading) return;
    if (!isRead) this.#tell({ about: "unread" });
    for (const { redline, elements } of stored ?? []) this.#take(redline, elements);
    if (!stored) {
      this.#stored.begin();
      for (const whole of samples()) this.#add(whole);
    }
    this.#tell({ about: "redlines" });
    this.#tell({ about: "elements" });
  }

  /** Somebody else's are there now. */
  async reload(): Promise<void> {
    const { file } = this;
    this.unload();
    if (file) await this.load(file, this.#samples);
  }

  /** What other tabs have kept since counts here, too. What people are drawing in the open redline stays as they see it. */
  async follow(): Promise<void> {
    const loading = this.#loading;
    const stored = this.file && (await this.#stored.readAgain());
    if (!stored || loading !== this.#loading) return;
    const gone = new Set(this.#redlines.keys());
    let hasChanged = false;
    for (const { redline, elements } of stored) {
      const { id } = redline;
      gone.delete(id);
      const shown = { redline: this.redline(id), elements: this.elementsOf(id) };
      const next = { redline, elements: id === this.#openId ? shown.elements : elements };
      if (isSame(next, shown)) continue;
      this.#take(next.redline, next.elements);
      hasChanged = true;
    }
    const { open } = this;
    // Whoever has deleted it there didn't know that people are at it here.
    if (open && gone.delete(open.id)) this.#add({ redline: open, elements: this.elementsOf(open.id) });
    for (const id of gone) {
      this.#redlines.delete(id);
      this.#elements.delete(id);
    }
    if (!hasChanged && gone.size === 0) return;
    if (!this.selected) this.select(null);
    this.#tell({ about: "redlines" });
    this.#tell({ about: "elements" });
  }

  /** The model closes. */
  unload(): void {
    this.#loading += 1;
    if (!this.file) return;
    this.close();
    this.select(null);
    this.#stored.file = null;
    this.#redlines.clear();
    this.#elements.clear();
    this.#hidden.clear();
    this.#hiddenFavorites.clear();
    this.#tell({ about: "redlines" });
    this.#tell({ about: "elements" });
  }

  // Redlines.

  get redlines(): readonly Redline[] {
    return [...this.#redlines.values()];
  }
  redline(id: string): Redline | undefined {
    return this.#redlines.get(id);
  }
  /** The one that is being edited. */
  get open(): Redline | null {
    return (this.#openId !== null && this.#redlines.get(this.#openId)) || null;
  }

  #take(redline: Redline, elements: readonly MarkupElement[]): void {
    this.#redlines.set(redline.id, redline);
    this.#elements.set(redline.id, new Map(elements.map((element) => [element.id, element])));
  }
  #add({ redline, elements }: WholeRedline): void {
    this.#take(redline, elements);
    this.#stored.saveRedline(redline);
    for (const element of elements) this.#stored.saveElement(redline.id, element);
  }

  /** From elsewhere. Ids that exist already are replaced by new ones: nothing is overwritten. */
  add({ redline, elements }: WholeRedline): Redline {
    const isTaken = (id: string) => this.#redlines.has(id) || this.#ownerOf(id) !== undefined;
    const own = isTaken(redline.id) ? { ...redline, id: createId() } : redline;
    this.#add({
      redline: own,
      elements: elements.map((element) => (isTaken(element.id) ? { ...element, id: createId() } : element)),
    });
    this.#tell({ about: "redlines" });
    this.#tell({ about: "elements" });
    return own;
  }

  create(title: string, view?: DrawnView, customLineStyles: Redline["customLineStyles"] = []): Redline {
    const id = createId();
    return this.add({
      redline: {
        id,
        name: `redline ${id}`,
        title,
        creationDate: new Date().toISOString(),
        redlineImageFilePaths: [],
        customLineStyles,
        view,
      },
      elements: [],
    });
  }

  /** Title, dates, photos and the like. They aren't undone. */
  update(id: string, changes: Partial<Omit<Redline, "id">>): void {
    const redline = this.#redlines.get(id);
    if (!redline) return;
    const changed = { ...redline, ...changes };
    if (isSame(redline, changed)) return;
    this.#redlines.set(id, changed);
    this.#drop(redline.redlineImageFilePaths);
    this.#stored.saveRedline(changed);
    this.#tell({ about: "redlines" });
    if (!this.#openId) this.#tidy();
  }

  remove(ids: readonly string[]): void {
    for (const id of ids) {
      const redline = this.#redlines.get(id);
      if (!redline) continue;
      if (id === this.#openId) this.close();
      if (this.#selectedId !== null && this.#ownerOf(this.#selectedId) === id) this.select(null);
      this.#drop(redline.redlineImageFilePaths);
      for (const element of this.elementsOf(id)) this.#drop(element.info.imageFilePaths);
      this.#redlines.delete(id);
      this.#elements.delete(id);
      this.#stored.deleteRedline(id);
    }
    this.#tell({ about: "redlines" });
    this.#tell({ about: "elements" });
    if (!this.#openId) this.#tidy();
  }

  /** Opens it for editing. Undo reaches back to here. What is selected in it stays selected. */
  edit(id: string): void {
    if (!this.#redlines.has(id) || id === this.#openId) return;
    const selected = this.#selectedId;
    const tool = this.#toolToStart;
    this.close();
    this.#openId = id;
    this.#hidden.delete(id);
    if (selected !== null && this.#ownerOf(selected) !== id) this.select(null);
    this.#tell({ about: "open" });
    this.#tell({ about: "elements" });
    if (tool) this.startTool(tool.id, tool.look);
  }

  /** Nothing is being edited any more. */
  close(): void {
    this.endTool();
    if (!this.#openId) return;
    this.forgetDraft();
    this.#openId = null;
    this.#history.clear();
    this.#tidy();
    this.#tell({ about: "open" });
  }

  /** Those that anything was drawn with. */
  get favorites(): readonly Favorite[] {
    const favorites = new Map<string, Favorite>();
    for (const elements of this.#elements.values()) {
      for (const { favorite } of elements.values())
        if (favorite) favorites.set(keyOfFavorite(favorite), favorite);
    }
    return [...favorites.values()];
  }
  isFavoriteShown(favorite: Favorite): boolean {
    return !this.#hiddenFavorites.has(keyOfFavorite(favorite));
  }
  /** What was drawn with them, in whichever redline. */
  setFavoritesShown(favorites: readonly Favorite[], isShown: boolean): void {
    for (const favorite of favorites) {
      if (isShown) this.#hiddenFavorites.delete(keyOfFavorite(favorite));
      else this.#hiddenFavorites.add(keyOfFavorite(favorite));
    }
    this.#tell({ about: "elements" });
  }

  isShown(redlineId: string): boolean {
    return !this.#hidden.has(redlineId);
  }
  setShown(redlineIds: readonly string[], isShown: boolean): void {
    for (const id of redlineIds) {
      if (isShown) this.#hidden.delete(id);
      else if (id !== this.#openId) this.#hidden.add(id);
    }
    this.#tell({ about: "elements" });
  }

  // Photos and films.

  #drop(attachments: readonly Attachment[]): void {
    for (const { fileName } of attachments) this.#droppedFiles.add(fileName);
  }
  /** Tells of those that are really gone. */
  #tidy(): void {
    if (this.#droppedFiles.size === 0) return;
    const keep = (attachments: readonly Attachment[]) => {
      for (const { fileName } of attachments) this.#droppedFiles.delete(fileName);
    };
    for (const redline of this.#redlines.values()) keep(redline.redlineImageFilePaths);
    for (const elements of this.#elements.values())
      for (const { info } of elements.values()) keep(info.imageFilePaths);
    const files = [...this.#droppedFiles];
    this.#droppedFiles.clear();
    if (files.length > 0) this.#tell({ about: "unused", files });
  }

  // Elements.

  elementsOf(redlineId: string): readonly MarkupElement[] {
    return [...(this.#elements.get(redlineId)?.values() ?? [])];
  }
  /** Those of all redlines that aren't hidden, in the order in which they are drawn: the open redline's above the others. */
  get shownElements(): readonly MarkupElement[] {
    const shown: MarkupElement[] = [];
    for (const [id, elements] of this.#elements) {
      if (id === this.#openId || this.#hidden.has(id)) continue;
      for (const element of elements.values()) if (this.#isWanted(element)) shown.push(element);
    }
    if (this.#openId) shown.push(...this.elementsOf(this.#openId));
    return shown;
  }
  #isWanted = ({ favorite }: MarkupElement): boolean => !favorite || this.isFavoriteShown(favorite);

  isShownElement(id: string): boolean {
    const owner = this.#ownerOf(id);
    const element = this.element(id);
    if (!owner || !element) return false;
    return owner === this.#openId || (this.isShown(owner) && this.#isWanted(element));
  }
  /** Whether people may move it about. */
  canEdit(id: string): boolean {
    return this.isInEditor && !this.tool && this.#ownerOf(id) === this.#openId;
  }

  element(id: string): MarkupElement | undefined {
    for (const elements of this.#elements.values()) {
      const element = elements.get(id);
      if (element) return element;
    }
    return undefined;
  }
  #ownerOf(elementId: string): string | undefined {
    for (const [id, elements] of this.#elements) if (elements.has(elementId)) return id;
    return undefined;
  }
  /** The redline that the element belongs to. */
  redlineOf(elementId: string): Redline | undefined {
    return this.#redlines.get(this.#ownerOf(elementId) ?? "");
  }

  /** A new one as the running tool makes it. It isn't drawn before it is the draft, nor kept before it is put. */
  begin(
    type: ElementType,
    place: Pick<MarkupElement, "isFlat" | "plane" | "points">,
    look: Look = this.tool?.look() ?? {},
  ): MarkupElement {
    const { isSnapping: _, info, ...rest } = look;
    const last = this.#openId ? this.elementsOf(this.#openId).at(-1) : undefined;
    const given = Object.fromEntries(Object.entries(info ?? {}).filter(([, value]) => value !== undefined));
    return {
      ...rest,
      ...place,
      id: createId(),
      type,
      info: { ...defaultInfo(type), ...given },
      order: (last?.order ?? 0) + 1,
    };
  }

  /** Adds a new element to the open redline, or replaces the one with its id. Without a change nothing happens. */
  put(element: MarkupElement, subject: string | null = null, patience = 0): void {
    const before = this.element(element.id) ?? null;
    const redlineId = before ? this.#ownerOf(element.id) : this.#openId;
    if (!redlineId || (before && isSame(before, element))) return;
    if (before) this.#drop(before.info.imageFilePaths);
    this.#set(redlineId, element.id, element);
    if (redlineId === this.#openId) this.#history.add([{ before, after: element }], subject, patience);
    this.#tell({ about: "elements" });
    if (!before) this.#tell({ about: "drawn", element });
  }

  /** An edit from outside, as of a pane. An id that is gone changes nothing. */
  change(id: string, info: Partial<ElementInfo>): void {
    const element = this.element(id);
    if (!element) return;
    const keys = Object.keys(info) as (keyof ElementInfo)[];
    const patience = Math.min(...keys.map((key) => patienceFor[key] ?? 0));
    this.put({ ...element, info: { ...element.info, ...info } }, `${id} ${keys}`, patience);
  }

  delete(id: string): void {
    const before = this.element(id);
    const redlineId = this.#ownerOf(id);
    if (!before || !redlineId) return;
    this.#drop(before.info.imageFilePaths);
    this.#set(redlineId, id, null);
    if (redlineId === this.#openId) this.#history.add([{ before, after: null }]);
    if (this.#selectedId === id) this.select(null);
    this.#tell({ about: "elements" });
  }

  #set(redlineId: string, id: string, element: MarkupElement | null): void {
    const elements = this.#elements.get(redlineId);
    if (!elements) return;
    if (!element) {
      elements.delete(id);
      this.#stored.deleteElement(redlineId, id);
      return;
    }
    const isLast = elements.has(id) || element.order >= ([...elements.values()].at(-1)?.order ?? 0);
    elements.set(id, element);
    if (!isLast) {
      // It comes back to its place between the others.
      const sorted = [...elements].sort(([, a], [, b]) => a.order - b.order);
      this.#elements.set(redlineId, new Map(sorted));
    }
    this.#stored.saveElement(redlineId, element);
  }

  undo(): void {
    if (this.unfinished) this.unfinished();
    else this.#restore(this.#history.undo());
  }
  redo(): void {
    this.#restore(this.#history.redo());
  }
  #restore(changes: ReadonlyMap<string, MarkupElement | null>): void {
    if (!this.#openId || changes.size === 0) return;
    for (const [id, element] of changes) {
      const before = this.element(id);
      if (before) this.#drop(before.info.imageFilePaths);
      this.#set(this.#openId, id, element);
    }
    this.#tell({ about: "elements" });
    if (this.#selectedId === null || !changes.has(this.#selectedId)) return;
    if (!changes.get(this.#selectedId)) this.#selectedId = null;
    this.#tell({ about: "selection" });
  }

  // What people are at.

  get selected(): MarkupElement | null {
    return (this.#selectedId !== null && this.element(this.#selectedId)) || null;
  }
  select(id: string | null): void {
    if (id === this.#selectedId) return;
    this.#selectedId = id;
    this.#tell({ about: "selection" });
  }

  /** In the editor a tap selects markup of the open redline, which has handles there; elsewhere that of every redline. */
  get isInEditor(): boolean {
    return this.#isInEditor;
  }
  set isInEditor(isInEditor: boolean) {
    this.#isInEditor = isInEditor;
    this.#tellDraft();
  }

  /** `whole` gives what would be kept of it if people stopped now. */
  setDraft(element: MarkupElement | null, whole: () => MarkupElement | null = () => null): void {
    this.#whole = whole;
    if (element === this.draft) return;
    this.draft = element;
    this.#tellDraft();
  }
  /** Devices end a page in the background without a word: whoever comes back then finds it among the others. */
  keepDraft(): void {
    const element = this.#whole();
    const redlineId = element && (this.#ownerOf(element.id) ?? this.#openId);
    if (!redlineId) return;
    this.#keptDraft = { redlineId, id: element.id };
    this.#stored.saveElement(redlineId, element);
  }
  /** The page goes on, and so does whoever was at it. */
  forgetDraft(): void {
    if (!this.#keptDraft) return;
    const { redlineId, id } = this.#keptDraft;
    this.#keptDraft = null;
    const element = this.element(id);
    if (element) this.#stored.saveElement(redlineId, element);
    else this.#stored.deleteElement(redlineId, id);
  }
  #tellDraft(): void {
    for (const listener of this.#draftListeners) listener();
  }

  /**
   * By the layer's id of the tool. What runs already goes on with the new look, from the next element on. Before a redline is open
   * the tool waits for it.
   */
  startTool(id: string, look: () => Look): void {
    if (!this.#openId) {
      this.#toolToStart = { id, look };
      return;
    }
    this.tool = { id, look };
    this.#tell({ about: "tool" });
  }
  endTool(): void {
    this.#toolToStart = null;
    if (!this.tool) return;
    this.tool = null;
    this.#tell({ about: "tool" });
  }

  /** Asks for a text. The last question counts. */
  askText(entry: TextEntry | null): void {
    this.#tell({ about: "text", entry });
  }
}
