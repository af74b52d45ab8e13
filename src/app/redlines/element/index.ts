/** The pane of a piece of markup, under the name `RedlineElementProperties`. */
import { panes } from "../../controls/panes.ts";

export { CreateLineStyles, FindColor, GetLineStyleIndex, LocalizeRedlineGlobals } from "../vocabulary.ts";
export { RemoveTab } from "./elementMessages.ts";
export {
  AddLineStylePicker,
  AddPicker,
  ConfigureLineStyleItem,
  CreateLineStyleItem,
  OnLineStyleSelected,
  ShouldHighlightPickerItemView,
} from "./optionPickers.ts";
export { RedlineElementPropertiesContainer } from "./RedlineElementPropertiesContainer.ts";
/**
 * The pane for editing and the one for reading share the slot markupElement, so uneditable.ts
 * exports the same index, and showing one of them replaces the other.
 */
export const DrawerIndex = panes.markupElement.index;
