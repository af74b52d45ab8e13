/** The host's side of the backstage, the app's menu: its items, as the application state has them. */
import type { Scope } from "./expressions.ts";
import { differ, evaluate, type ItemState } from "./items.ts";
import type { LayerObject, Request } from "./LayerObject.ts";
import type { Menu } from "./layout.ts";

/** What decides on an item's button. */
const buttonOf = ({ record: { id }, isVisible, isEnabled }: ItemState) => ({ id, isVisible, isEnabled });

export class Backstage {
  readonly #menu: Menu;
  readonly #scope: Scope;
  readonly #object: LayerObject;
  readonly #endMovement: () => void;
  /** The items as the layer heard of them last. */
  #told: ItemState[] = [];

  constructor(menu: Menu, scope: Scope, object: LayerObject, endMovement: () => void) {
    this.#menu = menu;
    this.#scope = scope;
    this.#object = object;
    this.#endMovement = endMovement;
  }

  /** Has the layer make it, unless it has it. */
  initialize(): void {
    this.#told = this.#evaluateItems();
    this.#object.initialize("Backstage", { items: this.#told.map(({ record }) => record) });
  }

  answer({ requestId, id }: Request): object | undefined {
    const items = this.#evaluateItems();
    const item = items.find(({ record }) => record.id === id);
    switch (requestId) {
      case "getItemsList":
        return { items: items.map(buttonOf), separators: this.#menu.separators };
      case "getItem":
        return { item: item?.record };
      case "isVisible":
      case "isEnabled":
        return { [requestId]: item?.[requestId] ?? false };
      case "updateItem":
        this.refresh();
        break;
      case "open":
      case "close":
        this.#move(requestId);
    }
  }

  close(): void {
    if (this.#object.exists) this.#move("close");
  }
  /** The layer opens and closes only what it knows to stand the other way. */
  #move(way: "open" | "close"): void {
    this.#endMovement();
    this.#object.notify(way);
  }
  opened(): void {
    this.#object.notify("Shown");
  }

  /** Tells the layer what has changed since it last heard of the items. */
  refresh(): void {
    if (!this.#object.exists) return;
    const before = this.#told;
    this.#told = this.#evaluateItems();
    this.#told.forEach(({ record }, i) => {
      if (differ(record, before[i].record)) this.#object.notify("itemChanged", record.id);
    });
    if (differ(this.#told.map(buttonOf), before.map(buttonOf))) this.#object.notify("itemsListChanged");
  }

  #evaluateItems(): ItemState[] {
    return this.#menu.items.map((item) => evaluate(item, this.#scope));
  }
}
