/** Sorts a picker of models by what is known of them. */
import { SortButton } from "../../pickers/SortButton.ts";
import { texts } from "./ModelOpeningView.ts";
import { type OstrelUiProjectPicker, sortFields } from "./OstrelUiProjectPicker.ts";

export class OstrelUiProjectPickerSortButton extends SortButton {
  constructor(
    picker?: OstrelUiProjectPicker | null,
    iconColor?: number | null,
    selectedField?: number | null,
    sortDescending?: boolean | null,
  ) {
    const { LABEL_Name, LABEL_PubDate, LABEL_ExpDate, LABEL_Size } = texts;
    // Kept in the order of `sortFields`, so that label and field agree by index: LABEL_ExpDate and
    // `expirationDate` are both at 2.
    const labels = [LABEL_Name, LABEL_PubDate, LABEL_ExpDate, LABEL_Size];
    // Four labels take the first four fields, which leaves out the empty one at the end of
    // `sortFields`.
    super(picker, iconColor, labels, sortFields.slice(0, labels.length), selectedField, sortDescending);
  }
}
