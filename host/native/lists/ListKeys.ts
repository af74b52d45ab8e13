/**
 * The keyboard in a list. Arrows, Home, End and the page keys lead from row to row, also to those that have no view yet. For
 * Tab a list of buttons is one stop, at the row that was used last; in a list that holds fields each is one.
 */
import { queue } from "../../bridge/queue.ts";
import { layoutPass } from "../layout/layoutPass.ts";
import { fillAll } from "../views/farOff.ts";
import type { ViewElement } from "../views/PlacedView.ts";
import type { ListView } from "./ListView.ts";

/** What the keyboard needs to know of its list. */
export interface KeyedList {
  readonly element: HTMLElement;
  readonly rowCount: number;
  readonly columnCount: number;
  /** The rows that have views, in order. */
  readonly rowElements: Array<[position: number, element: HTMLElement]>;
  /** The first and the last row of which something is seen. */
  readonly inSight: [first: number, last: number];
  positionOf(node: Node | null): number;
  rowElement(position: number): HTMLElement | undefined;
  View_ScrollToPosition(position: number): void;
  /** Has the rows stand in the page as they are seen. */
  sortRows(): void;
}

const controls = "[role][tabindex]:not([aria-disabled=true]), input, textarea, select, iframe";
/** There the keys have other uses. */
const takesKeys = "input, textarea, select, iframe, [role=slider], [role=combobox]";

const controlsIn = (row: HTMLElement): HTMLElement[] => [
  ...(row.matches(controls) ? [row] : []),
  ...row.querySelectorAll<HTMLElement>(controls),
];
/** It is pressed apart from what is in it. */
const hearsOfTaps = (row: HTMLElement): boolean => Boolean((row as ViewElement).nativeView?.gestures);
/** Whether the control is all that there is in the row. */
const fills = (control: HTMLElement, row: HTMLElement): boolean =>
  control === row || (control.parentElement === row && row.childElementCount === 1);

export class ListKeys {
  readonly #list: KeyedList;
  /** The row that was used last. */
  #last = -1;
  /** Where the keys have led, while the row isn't there yet. */
  #next: number | null = null;

  constructor(list: KeyedList) {
    this.#list = list;
    const { element } = list;
    const use = ({ target }: Event) => {
      const position = list.positionOf(target as Node);
      if (position >= 0) this.#last = position;
    };
    element.addEventListener("pointerdown", use);
    element.addEventListener("focusin", use);
    element.addEventListener("keydown", (event) => this.#onKey(event));
    element.tabIndex = -1;
  }

  #onKey(event: KeyboardEvent): void {
    const { element } = this.#list;
    const focused = event.target as HTMLElement;
    if (event.defaultPrevented || event.ctrlKey || event.altKey || event.metaKey) return;
    if (focused.matches(takesKeys) || focused.closest(".list") !== element) return;
    const target = this.#findTarget(event.key);
    if (target === undefined) return;
    event.preventDefault();
    if (target < 0 || target >= this.#list.rowCount) return;
    this.#next = target;
    this.#list.View_ScrollToPosition(target);
    if (this.#list.rowElement(target)) this.#focusNext(target);
    else layoutPass.afterNext(() => queue.add("list focus", () => this.#focusNext(target)));
  }

  /** The position that the key leads to, which may lie outside; none for other keys. */
  #findTarget(key: string): number | undefined {
    const { rowCount, columnCount, inSight } = this.#list;
    const last = rowCount - 1;
    const [first, lastInSight] = inSight;
    const page = Math.max(Math.floor((lastInSight - first) / columnCount), 1) * columnCount;
    // Keys may come faster than rows.
    const from = this.#next ?? Math.min(this.#last, last);
    const sideways = columnCount > 1 ? 1 : undefined;
    const steps: Record<string, number | undefined> = {
      ArrowDown: columnCount,
      ArrowUp: -columnCount,
      ArrowRight: sideways,
      ArrowLeft: sideways && -sideways,
      PageDown: Math.min(page, last - from),
      PageUp: -Math.min(page, from),
      Home: -from,
      End: last - from,
    };
    const step = steps[key];
    if (step === undefined) return undefined;
    return from < 0 && !["Home", "End"].includes(key) ? first : from + step;
  }

  #focusNext(position: number): void {
    if (position !== this.#next) return;
    this.#next = null;
    const row = this.#list.rowElement(position);
    if (!row) return;
    const [control, ...others] = controlsIn(row);
    const isSingle = control && others.length === 0 && !control.matches(takesKeys);
    const target = isSingle && !hearsOfTaps(row) ? control : row;
    if (!target.hasAttribute("tabindex")) target.tabIndex = -1;
    target.focus({ preventScroll: true });
  }

  /** Has the next Tab find the stops that there are, in the order in which they are seen. */
  prepareTab(): void {
    const list = this.#list;
    list.sortRows();
    const rows = list.rowElements
      .map(([position, row]) => ({ position, row, controls: controlsIn(row) }))
      .filter(({ controls }) => controls.length > 0);
    const isMenu = rows.every(
      ({ row, controls }) => !controls[0].matches(takesKeys) && fills(controls[0], row),
    );
    const [first, last] = list.inSight;
    const focused = list.positionOf(document.activeElement);
    const candidates = rows.filter(({ position }) => position >= first && position <= last);
    const lastUsed = candidates.find(({ position }) => position === this.#last);
    const stop = focused >= 0 ? focused : (lastUsed ?? candidates[0] ?? rows[0])?.position;
    for (const { position, row, controls } of rows) {
      const tabIndex = isMenu && position !== stop ? -1 : 0;
      const stops = hearsOfTaps(row) && !controls.includes(row) ? [row, ...controls] : controls;
      for (const control of stops) if (control.tabIndex !== tabIndex) control.tabIndex = tabIndex;
    }
    // What only shows something can be scrolled by keys, too.
    list.element.tabIndex = rows.length > 0 ? -1 : 0;
  }
}

/** Nobody else asks for the tab stops: they are made when the key is pressed. A picker's rows have none. */
export function listenToTab(): void {
  const onKey = ({ key }: KeyboardEvent) => {
    if (key !== "Tab") return;
    fillAll();
    prepareLists(document);
  };
  addEventListener("keydown", onKey, { capture: true });
}
export function prepareLists(root: ParentNode): void {
  for (const { nativeView } of root.querySelectorAll<ViewElement>(".list[role=list]")) {
    (nativeView as ListView).keys.prepareTab();
  }
}
