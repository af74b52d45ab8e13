/**
 * A list that asks the layer for the rows in sight and a few around them, and gives it back the views of those that left.
 * Rows lie in lines, here one in each. Everything happens in the layout pass: however often the layer says that something
 * changed, the rows are asked for once.
 */
import { HostObject } from "../../bridge/classes.ts";
import { callObject, messageObject } from "../../bridge/layer.ts";
import { attempt, queue } from "../../bridge/queue.ts";
import { nameByHeading } from "../controls/captions.ts";
import { considerButton, considerNamedButtons } from "../input/pressing.ts";
import { Box } from "../layout/Box.ts";
import { layoutPass } from "../layout/layoutPass.ts";
import { fillAround } from "../views/farOff.ts";
import type { NativeView } from "../views/NativeView.ts";
import { ScrollView } from "../views/ScrollView.ts";
import { LineHeights } from "./LineHeights.ts";
import { type KeyedList, ListKeys } from "./ListKeys.ts";
import { ListRow, sortOnPage } from "./ListRow.ts";
import { RowCache } from "./RowCache.ts";

const questions = { count: -1, row: -2, kind: -12 };

/** So much more than the visible height has rows, above and below. */
const margin = 0.25;
/** Scrolling that rests so long, in milliseconds, is over. */
const scrollPause = 300;
/** Heights that turn out to be others than estimated may move what was looked for. */
const maximumTries = 4;
/** So many failures in a row are enough, as long as nobody knows how high rows are: all of them may be asked for. */
const maximumFailures = 5;

/** How the rows of a line stand. */
export interface Columns {
  count: number;
  /** From one to the next. */
  pitch: number;
}

interface Padding {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

/** The first row in sight, for the layer's arithmetic with it. */
class FirstChild extends HostObject {
  readonly getTop: () => number;

  constructor(getTop: () => number) {
    super();
    this.getTop = getTop;
  }
}

export class ListView extends ScrollView implements KeyedList {
  readonly keys: ListKeys;
  /** As long as all rows together. */
  readonly #strip = document.createElement("div");
  #shownLength = 0;
  #overflows = false;
  /** The rows' frame: what padding leaves. */
  readonly #frame = new Box(layoutPass.solver, this);
  #padding: Padding = { left: 0, top: 0, right: 0, bottom: 0 };

  #count = 0;
  #columns: Columns = { count: 1, pitch: 0 };
  #lines = new LineHeights(0, 0);
  readonly #rows = new RowCache<ListRow>((row) => this.#onRowLeaves(row));
  /** The row with the focus stays, wherever the list is scrolled to: whoever types there goes on. -1 is none. */
  #focused = -1;
  #failures = 0;
  #sorting: ReturnType<typeof setTimeout> | undefined;
  #refreshedAt = 0;

  #marked = -1;
  #mustReload = true;
  #heightsChanged = false;
  #hasOtherHeights = false;
  #refreshWaits = false;
  /** Where to scroll next, by what is known of the lines then. */
  #goal: (() => number) | null = null;
  #lastScrolled = Number.NEGATIVE_INFINITY;

  constructor() {
    super("y");
    this.#strip.className = "rows";
    this.element.append(this.#strip);
    this.element.role = "list";
    this.element.classList.add("list");
    nameByHeading(this);
    this.#frame.parent = this.box;
    this.#frame.scrolls = "y";
    this.element.addEventListener("focusout", ({ target }) => {
      const row = this.#rows.get(this.positionOf(target as Node));
      if (row) this.#holdRow(row);
    });
    // The browser shows no more than the line in which somebody types.
    this.element.addEventListener("input", ({ target }) => {
      const position = this.positionOf(target as Node);
      const height = this.#rows.get(position)?.view.box.height ?? Number.POSITIVE_INFINITY;
      if (height <= this.box.height) this.View_ScrollToPosition(position);
    });
    this.keys = new ListKeys(this);
  }

  override get content(): HTMLElement {
    return this.#strip;
  }

  /** The solver doesn't know where rows are. Those that are here are in sight, or nearly so. */
  override isFarOff(): boolean {
    return this.parent?.isFarOff(this) ?? false;
  }

  /** The layer has other rows, or another number of them. */
  reload(): void {
    this.#mustReload = true;
    this.refreshSoon();
  }

  /** The view of the row, if it has one now. While a reload waits, nobody knows which rows there are. */
  viewAtPosition(position: number): NativeView | undefined {
    return this.#mustReload ? undefined : this.#rows.get(position)?.view;
  }

  /** The row at this height of the list's own. */
  positionAt(y: number): number {
    return this.#lines.lineAt(this.scrollY + y - this.#padding.top) * this.#columns.count;
  }

  /** Shows the row as the chosen one. */
  mark(position: number): void {
    this.#marked = position;
    this.View_ScrollToPosition(position);
  }

  // For other kinds of lists.

  /** The layer's object that knows the rows. */
  protected get asked(): number {
    return this.id;
  }
  protected get rowRole(): string {
    return "listitem";
  }

  /** Between the lines. */
  protected lineGap = 0;
  /** When one line changes its height, all do. */
  protected hasEqualLines = false;
  protected arrange(_width: number): Columns {
    return this.#columns;
  }

  // Refreshing.

  protected refreshSoon(): void {
    if (this.#refreshWaits) return;
    this.#refreshWaits = true;
    layoutPass.afterNext(() => {
      this.#refreshWaits = false;
      this.#refresh();
    });
  }
  protected override onResized(_width: number, height: number): void {
    this.#strip.style.setProperty("--visible-height", `${height}px`);
    this.refreshSoon();
  }

  #refresh(): void {
    const { width, height } = this.box;
    if (this.destroyed || width <= 0 || height <= 0) return;
    const first = this.#firstVisible();
    const position = first.line * this.#columns.count;
    this.#focused = this.positionOf(document.activeElement);
    this.#failures = 0;
    const isReload = this.#mustReload;
    if (isReload) this.#askCount();
    const columns = this.arrange(width - this.#padding.left - this.#padding.right);
    const lineCount = Math.ceil(this.#count / columns.count);
    const isOther = lineCount !== this.#lines.count || columns.count !== this.#columns.count;
    const forgets = isOther || (this.#heightsChanged && this.hasEqualLines);
    if (forgets) this.#lines = new LineHeights(lineCount, this.#lines.estimate);
    this.#heightsChanged = false;
    this.#columns = columns;

    const line = Math.min(Math.floor(position / columns.count), Math.max(lineCount - 1, 0));
    this.#hasOtherHeights = false;
    this.#fill(line, first.top, isReload || forgets);
    if (isReload && this.#hasOtherHeights) {
      // So may those rows that aren't in sight.
      this.#lines = new LineHeights(lineCount, this.#lines.estimate);
      this.#fill(line, first.top, true);
    }
    this.#reachGoal();
    this.#rows.endReload();
    for (const row of this.#rows.spares) row.isSpare = true;
    this.#refreshedAt = performance.now();
    this.#sorting ??= setTimeout(() => this.#sortWhenAtRest(), scrollPause);
  }
  #sortWhenAtRest(): void {
    const rest = performance.now() - this.#refreshedAt;
    this.#sorting = rest < scrollPause ? setTimeout(() => this.#sortWhenAtRest(), scrollPause) : undefined;
    if (!this.#sorting) this.sortRows();
  }

  #askCount(): void {
    this.#mustReload = false;
    this.#rows.beginReload();
    this.#count = 0;
    attempt("list", () => {
      this.#count = Math.max(Number(messageObject(this.asked, questions.count, 0, 0, 0)) || 0, 0);
    });
  }

  #reachGoal(): void {
    const goal = this.#goal;
    if (!goal) return;
    for (let tries = 0; tries < maximumTries; tries++) {
      const offset = this.#clamp(goal());
      if (Math.abs(offset - this.scrollY) < 1) break;
      this.#setOffset(offset);
      const { line, top } = this.#firstVisible();
      this.#fill(line, top, false);
    }
    this.#goal = null;
  }

  /** The first line in sight, and where it begins, seen from the list's upper edge. */
  #firstVisible(): { line: number; top: number } {
    const line = this.#lines.lineAt(this.scrollY - this.#padding.top);
    return { line, top: this.#padding.top + this.#lines.top(line) - this.scrollY };
  }

  /** Gives all lines in sight their rows, from one outwards that stays where it is. */
  #fill(line: number, top: number, learns: boolean): void {
    const { height } = this.box;
    const lines = this.#lines;
    // At the top there is nothing above: as many rows more below, and the first scrolling makes no new ones.
    const above = Math.min(height * margin, this.scrollY);
    const below = 2 * height * margin - above;
    this.#keepRows(lines.lineAt(this.scrollY - above), lines.lineAt(this.scrollY + height + below) + 1);

    // A line counts for at least one unit, or a list without heights would ask for all its rows.
    let end = line;
    const canFill = () => this.#failures < maximumFailures || lines.total > 0;
    for (let y = top; end < lines.count && y < height + below && canFill(); end++)
      y += Math.max(this.#fillLine(end), 1);
    let start = line;
    for (let y = top; start > 0 && y > -above && canFill(); ) y -= Math.max(this.#fillLine(--start), 1);
    if (this.#focused >= 0 && this.#focused < this.#count) this.#fillLine(this.#lineOf(this.#focused));
    this.#keepRows(start, end);
    if (learns) lines.learn();

    this.#showLength();
    for (const [position, { view, item }] of this.#rows.shown) {
      view.setSlot((position % this.#columns.count) * this.#columns.pitch, lines.top(this.#lineOf(position)));
      if (this.#marked >= 0) item.ariaSelected = String(position === this.#marked);
    }

    const wanted = this.#padding.top + lines.top(line) - top;
    const offset = this.#clamp(wanted);
    this.#setOffset(offset);
    // The list has become too short for that place.
    if (Math.abs(offset - wanted) > 1 && lines.count > 0) {
      const first = this.#firstVisible();
      if (first.line < start || this.#lineAtBottom() >= end) this.#fill(first.line, first.top, false);
    }
  }
  #lineAtBottom(): number {
    return this.#lines.lineAt(this.scrollY + this.box.height - this.#padding.top - 1);
  }

  #lineOf(position: number): number {
    return Math.floor(position / this.#columns.count);
  }

  get #contentHeight(): number {
    const gap = this.#lines.count > 0 ? this.lineGap : 0;
    return this.#padding.top + this.#lines.total - gap + this.#padding.bottom;
  }
  #showLength(): void {
    const length = this.#contentHeight;
    const overflows = length > this.box.height;
    if (overflows !== this.#overflows) this.element.classList.toggle("overflows", overflows);
    if (length !== this.#shownLength) this.#strip.style.height = `${length}px`;
    this.#overflows = overflows;
    this.#shownLength = length;
  }
  #clamp(offset: number): number {
    return Math.max(Math.min(offset, this.#contentHeight - this.box.height), 0);
  }
  #setOffset(offset: number): void {
    if (Math.abs(offset - this.scrollY) < 0.5) return;
    fillAround(this);
    this.scrollY = offset;
    this.element.scrollTop = offset;
  }

  // Rows.

  /** Gives the line's height. */
  #fillLine(line: number): number {
    const { count } = this.#columns;
    for (let position = line * count; position < Math.min((line + 1) * count, this.#count); position++) {
      if (!this.#rows.get(position)) this.#askRow(position);
    }
    const height = this.#measureLine(line);
    if (height !== undefined && this.#lines.set(line, height)) this.#hasOtherHeights = true;
    return this.#lines.get(line);
  }
  /** As high as its highest row; unknown without rows. */
  #measureLine(line: number): number | undefined {
    const { count } = this.#columns;
    let highest: number | undefined;
    for (let position = line * count; position < (line + 1) * count; position++) {
      const height = this.#rows.get(position)?.view.getHeightNoLayout();
      if (height !== undefined) highest = Math.max(highest ?? 0, height);
    }
    return highest === undefined ? undefined : highest + this.lineGap;
  }

  /** None when the layer fails to give one: its place stays empty. */
  #askRow(position: number): void {
    this.#failures += 1;
    attempt("list row", () => {
      const kind = Number(messageObject(this.asked, questions.kind, position, 0, 0));
      const used = this.#rows.take(position, kind);
      let view: NativeView | null = null;
      try {
        view = messageObject(this.asked, questions.row, position, used?.view.id ?? 0, 0);
      } finally {
        // It still shows what it did before.
        if (used && used.view !== view) this.#rows.giveBack(used);
      }
      if (!view) return;
      const row = used?.view === view ? used : this.#addRow(view, kind);
      if (row === used) considerNamedButtons(view);
      this.#rows.show(position, row);
      row.isSpare = false;
      row.tellPlace(position, this.#count);
      this.#failures = 0;
    });
  }
  #addRow(view: NativeView, kind: number): ListRow {
    view.parent = this;
    view.box.parent = this.#frame;
    const row = new ListRow(view, kind, this.rowRole);
    this.#strip.append(row.item);
    return row;
  }

  /** Lets go of all rows outside these lines. */
  #keepRows(start: number, end: number): void {
    const focused = this.#focused < 0 ? -1 : this.#lineOf(this.#focused);
    this.#rows.keep((position) => {
      const line = this.#lineOf(position);
      return (line >= start && line < end) || line === focused;
    });
  }
  /** The keys go on in the list. */
  #onRowLeaves(row: ListRow): void {
    const { activeElement } = document;
    if (!(activeElement instanceof HTMLElement && row.item.contains(activeElement))) return;
    activeElement.blur();
    this.#holdRow(row);
    this.element.focus({ preventScroll: true });
  }
  /** The layer hears what happened in the row before the row becomes another. */
  #holdRow(row: ListRow): void {
    this.#rows.hold(row);
    queue.add("list row", () => this.#rows.release(row));
  }

  override onChildSelected(view: NativeView, isSelected: boolean): void {
    const item = view.element.parentElement;
    if (item?.role === "listitem") item.ariaCurrent = isSelected ? "true" : null;
    // A row that is a button tells of it as well.
    if (view.element.role === "button") considerButton(view);
  }

  // For the keyboard.

  get rowCount(): number {
    return this.#count;
  }
  get columnCount(): number {
    return this.#columns.count;
  }
  get rowElements(): Array<[position: number, element: HTMLElement]> {
    const rows = [...this.#rows.shown].sort(([a], [b]) => a - b);
    return rows.map(([position, { view }]) => [position, view.element]);
  }
  rowElement(position: number): HTMLElement | undefined {
    return this.#rows.get(position)?.view.element;
  }
  positionOf(node: Node | null): number {
    if (!this.#strip.contains(node)) return -1;
    return [...this.#rows.shown].find(([, { item }]) => item.contains(node))?.[0] ?? -1;
  }
  get inSight(): [first: number, last: number] {
    const { count } = this.#columns;
    return [this.#firstVisible().line * count, Math.min((this.#lineAtBottom() + 1) * count, this.#count) - 1];
  }

  /** Rows stand in the page in the order in which they were made. Moving them costs: it is done when the list rests. */
  sortRows(): void {
    sortOnPage([...this.#rows.shown].sort(([a], [b]) => a - b).map(([, row]) => row));
  }

  // Scrolling.

  /** Rows may have got other heights. */
  override onContentPlaced(): void {
    this.#showLength();
    for (const [position] of this.#rows.shown) {
      if (position % this.#columns.count !== 0) continue;
      const line = this.#lineOf(position);
      if (this.#measureLine(line) !== this.#lines.get(line)) this.#heightsChanged = true;
    }
    if (this.#heightsChanged) this.refreshSoon();
  }

  override onScrolled(): void {
    const isUsers = this.isAhead;
    super.onScrolled();
    if (!isUsers) return;
    // That is still before the next frame, however much waits in the queue.
    this.refreshSoon();
    const now = performance.now();
    if (now - this.#lastScrolled > scrollPause) {
      queue.enter("scroll started", () => callObject(this.asked, "_OnScrollStarted", "Boolean"));
    }
    this.#lastScrolled = now;
  }

  override keepOffset(): void {
    super.keepOffset();
    this.refreshSoon();
  }

  #scrollBy(goal: () => number): void {
    this.#goal = goal;
    this.refreshSoon();
  }
  override scrollTo(offset: number): void {
    this.#scrollBy(() => offset);
  }
  /** As little as shows the whole row. */
  View_ScrollToPosition(position: number): void {
    this.#scrollBy(() => {
      const { count } = this.#lines;
      if (count === 0) return 0;
      const line = Math.max(Math.min(Math.floor(position / this.#columns.count), count - 1), 0);
      const top = this.#lines.top(line);
      const bottom = top + this.#lines.get(line) + this.#padding.top + this.#padding.bottom;
      return Math.min(Math.max(this.scrollY, bottom - this.box.height), top);
    });
  }
  View_ScrollToVerticalOffset(offset: number): void {
    this.scrollTo(offset);
  }
  View_ListView_FlashScrollIndicators(): void {
    this.View_VerticalScrollView_FlashScrollIndicators();
  }

  // What the layer reads counts with what it has just asked for.

  View_GetScrollOffset(): number {
    return Math.round(this.#goal ? this.#clamp(this.#goal()) : this.scrollY);
  }
  getFirstVisiblePosition(): number {
    return this.#lines.lineAt(this.View_GetScrollOffset() - this.#padding.top) * this.#columns.count;
  }
  getChildAt(): HostObject | null {
    if (this.#count === 0) return null;
    const offset = this.View_GetScrollOffset();
    const line = this.#lines.lineAt(offset - this.#padding.top);
    return new FirstChild(() => this.#lines.top(line) - offset);
  }

  /** Room for the border. */
  setPadding(left: number, top: number, right: number, bottom: number): void {
    this.#padding = { left, top, right, bottom };
    for (const side of ["left", "top", "right", "bottom"] as const) {
      this.#frame.setInset(side, this.#padding[side], false);
    }
    this.refreshSoon();
  }
  /** Over the rows, which scroll under it. */
  override View_SetBorder(width: number, rgba: number, sides: number): void {
    super.View_SetBorder(width, rgba, sides);
    this.#strip.style.setProperty("--border", this.element.style.boxShadow);
  }

  override View_OnDestroy(): void {
    super.View_OnDestroy();
    clearTimeout(this.#sorting);
    this.#frame.destroy();
    this.#rows.clear();
  }
}
