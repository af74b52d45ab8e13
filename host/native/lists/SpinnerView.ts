/** A picker: it shows one row of the layer's, and all of them in a list that drops down. */

import { callObject, messageObject } from "../../bridge/layer.ts";
import { attempt, queue } from "../../bridge/queue.ts";
import { nameByCaption } from "../controls/captions.ts";
import { appWindow } from "../device/appWindow.ts";
import { layoutPass } from "../layout/layoutPass.ts";
import { NativeView } from "../views/NativeView.ts";
import { ListView } from "./ListView.ts";

const questions = { count: -1, row: -2 };
/** Free space that the open list leaves at the window's edges. */
const margin = 8;

/** The rows that drop down. It stays for the next time, since the layer keeps the rows' views. */
class DropDown extends ListView {
  readonly #picker: number;

  constructor(picker: number) {
    super();
    this.#picker = picker;
    this.box.parent = layoutPass.solver.root;
    this.element.classList.add("picker-rows");
    this.element.role = "listbox";
  }
  protected override get asked(): number {
    return this.#picker;
  }
  protected override get rowRole(): string {
    return "option";
  }
}

/** The one whose list is open. */
let open: SpinnerView | null = null;

/** For the back button: closes the list that is open, if there is one. */
export function closeOpenPicker(): boolean {
  const isOpen = open !== null;
  open?.close();
  return isOpen;
}
// It lies where the picker was, as high as there was room.
addEventListener("resize", closeOpenPicker);

export class SpinnerView extends NativeView {
  #position = 0;
  #count = 0;
  #row: NativeView | null = null;
  #dropDown: DropDown | null = null;
  /** Over the whole window while the list is open: a touch beside the list closes it. */
  readonly #panel = document.createElement("div");

  constructor() {
    super(undefined, true);
    const { element } = this;
    element.classList.add("picker");
    element.role = "combobox";
    element.tabIndex = 0;
    element.ariaHasPopup = "listbox";
    element.ariaExpanded = "false";
    nameByCaption(this);
    element.addEventListener("click", () => this.#open());
    element.addEventListener("keydown", (event) => this.#onKey(event));
    element.addEventListener("blur", () => this.close());
    this.#panel.className = "picker-panel";
    // Its touches are none of the layer's, and leave the focus here.
    this.#panel.addEventListener("pointerdown", (event) => event.stopPropagation());
    this.#panel.addEventListener("mousedown", (event) => event.preventDefault());
    this.#panel.addEventListener("click", (event) => this.#onClick(event));
    this.reload();
  }

  reload(): void {
    layoutPass.afterNext(() => this.#showRow());
    this.#dropDown?.reload();
  }

  #showRow(): void {
    if (this.destroyed) return;
    attempt("picker", () => {
      this.#count = Number(messageObject(this.id, questions.count, 0, 0, 0)) || 0;
      this.#position = Math.max(Math.min(this.#position, this.#count - 1), 0);
      this.#row?.element.classList.toggle("spare", this.#count === 0);
      if (this.#count === 0) return;
      const view: NativeView = messageObject(this.id, questions.row, this.#position, this.#row?.id ?? 0, 0);
      if (view === this.#row) return;
      this.#row = view;
      view.parent = this;
      view.box.parent = this.box;
      this.element.append(view.element);
    });
  }

  get #isOpen(): boolean {
    return open === this;
  }

  /** Below the picker, or above it where there is more room. */
  #open(): void {
    if (this.#isOpen || this.#count === 0) return;
    this.#dropDown ??= new DropDown(this.id);
    const list = this.#dropDown;
    const top = this.seenAt("y");
    const bottom = top + this.box.height;
    const roomBelow = appWindow.height - bottom - margin;
    const roomAbove = top - margin;
    const wanted = this.#count * Math.max(this.#row?.getHeightNoLayout() ?? 0, 1);
    const isBelow = wanted <= roomBelow || roomBelow >= roomAbove;
    const height = Math.min(wanted, isBelow ? roomBelow : roomAbove);
    list.box.setFixedPosition("x", this.seenAt("x"));
    list.box.setFixedPosition("y", isBelow ? bottom : top - height);
    list.box.setFixedSize("x", this.box.width);
    list.box.setFixedSize("y", height);
    open = this;
    this.#panel.append(list.element);
    appWindow.root.append(this.#panel);
    list.restoreScrolling();
    this.element.ariaExpanded = "true";
    list.reload();
    list.mark(this.#position);
  }
  close(): void {
    if (open === this) open = null;
    this.#panel.remove();
    this.element.ariaExpanded = "false";
  }

  #onClick(event: MouseEvent): void {
    const list = this.#dropDown;
    if (list?.element.contains(event.target as Node)) {
      this.#pick(list.positionAt(event.clientY - appWindow.top - list.seenAt("y")));
    }
    this.close();
  }
  #pick(position: number): void {
    this.#position = position;
    queue.enter("picker", () =>
      callObject(this.id, "_PickerControlViewProxy_OnItemSelected", "Boolean", position),
    );
    layoutPass.afterNext(() => this.#showRow());
  }

  /** As the browser's own pickers have it: arrows pick at once, also while the list is closed. */
  #onKey(event: KeyboardEvent): void {
    const targets: Record<string, number> = {
      ArrowDown: this.#position + 1,
      ArrowUp: this.#position - 1,
      Home: 0,
      End: this.#count - 1,
    };
    const target = targets[event.key];
    if (target !== undefined) {
      if (target >= 0 && target < this.#count && target !== this.#position) this.#pick(target);
      this.#dropDown?.mark(this.#position);
    } else if (event.key === "Enter" || event.key === " ") {
      if (this.#isOpen) this.close();
      else this.#open();
    } else if (event.key === "Escape" && this.#isOpen) {
      this.close();
    } else {
      return;
    }
    event.preventDefault();
  }

  override View_OnDestroy(): void {
    super.View_OnDestroy();
    this.close();
    this.#dropDown?.View_OnDestroy();
  }
}
