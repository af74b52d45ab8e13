/** Choosing an order, a colour, a page. */
export { SortButton } from "./SortButton.ts";
export { SortOptionsView } from "./SortOptionsView.ts";
