/** Texts and their tables: localisation, formats, names and paths; labelled fields and lines. */
export { LabeledTextField } from "./LabeledTextField.ts";
export { HorizontalLineView, VerticalLineView } from "./LineView.ts";
export { GetLocalizedStrings, LocalizeStrings, RelocalizeStrings } from "./localisation.ts";
export * from "./names.ts";
export * from "./numbers.ts";
export { sprintf } from "./sprintf.ts";
