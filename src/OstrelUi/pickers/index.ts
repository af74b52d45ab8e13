/** Choosing an order, a colour, a page. */
export { MultiPageView } from "./MultiPageView.ts";
export { SortButton } from "./SortButton.ts";
export { SortOptionsView } from "./SortOptionsView.ts";
