/** What the layer is told of an item of the menu or of the tool bars. */
import type { Scope } from "./expressions.ts";
import type { Item } from "./layout.ts";

export interface ItemState {
  record: { id: string; [key: string]: unknown };
  isVisible: boolean;
  isEnabled: boolean;
}

export function evaluate(item: Item, scope: Scope, options = item.options): ItemState {
  const record: ItemState["record"] = { id: item.id, type: item.type };
  for (const [key, expression] of Object.entries(item.record)) {
    // The layer keeps what a record leaves out, so a value that has gone is an empty text.
    if (expression) record[key] = expression(scope, options) ?? "";
  }
  return {
    record,
    isVisible: Boolean(item.isVisible(scope, options)),
    isEnabled: Boolean(item.isEnabled(scope, options)),
  };
}

export const differ = (one: unknown, other: unknown): boolean =>
  JSON.stringify(one) !== JSON.stringify(other);
