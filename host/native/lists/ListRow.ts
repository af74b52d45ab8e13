/** A row's view on the page, in an element that tells screen readers of the row, whatever the view itself is to them. */
import type { NativeView } from "../views/NativeView.ts";
import type { CachedRow } from "./RowCache.ts";

export class ListRow implements CachedRow {
  readonly view: NativeView;
  readonly kind: number;
  readonly item = document.createElement("div");
  #isSpare = false;

  constructor(view: NativeView, kind: number, role: string) {
    this.view = view;
    this.kind = kind;
    this.item.className = "row";
    this.item.role = role;
    this.item.append(view.element);
  }

  get isGone(): boolean {
    return this.view.destroyed;
  }
  set isSpare(isSpare: boolean) {
    if (isSpare === this.#isSpare) return;
    this.#isSpare = isSpare;
    this.item.classList.toggle("spare", isSpare);
  }
  tellPlace(position: number, count: number): void {
    const { item } = this;
    item.ariaPosInSet = String(position + 1);
    const size = String(count);
    if (item.ariaSetSize !== size) item.ariaSetSize = size;
  }
}

/** Has the rows stand in the page in this order. The one with the focus would lose it if it moved: the others do. */
export function sortOnPage(rows: ListRow[]): void {
  const focused = rows.findIndex(({ item }) => item.contains(document.activeElement));
  const fixed = focused < 0 ? rows.length >> 1 : focused;
  const follows = (later: ListRow, row: ListRow) =>
    (row.item.compareDocumentPosition(later.item) & Node.DOCUMENT_POSITION_FOLLOWING) !== 0;
  for (let i = fixed + 1; i < rows.length; i++) {
    if (follows(rows[i], rows[i - 1])) continue;
    rows[i - 1].item.after(rows[i].item);
    rows[i].view.restoreScrolling();
  }
  for (let i = fixed - 1; i >= 0; i--) {
    if (follows(rows[i + 1], rows[i])) continue;
    rows[i + 1].item.before(rows[i].item);
    rows[i].view.restoreScrolling();
  }
}
