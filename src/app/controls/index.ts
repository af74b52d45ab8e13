/** Controls of the app's frontstages, by their class ids in the layout files. */
export { ZOVSelectCoordsTool } from "../inspections/ZOVSelectCoordsTool.ts";
export { MarkupControl } from "../redlines/palette/MarkupControl.ts";
export { ManualEntryDialog } from "./attributeGroups/ManualEntryDialog.ts";
export { ConfigurableDrawer } from "./drawer/ConfigurableDrawer.ts";
export { FormControl } from "./FormControl.ts";
export { Toast } from "./Toast.ts";
