/** Choosing an order, a colour, a page. */
export { ColorPickerView } from "./ColorPickerView.ts";
export { FullColorPickerView } from "./FullColorPickerView.ts";
export { MultiPageView } from "./MultiPageView.ts";
export { SortButton } from "./SortButton.ts";
export { SortOptionsView } from "./SortOptionsView.ts";
