/** Toolbars, and the dialogs that are a toolbar over their content. */
export { Toolbar } from "./Toolbar.ts";
export { ToolbarDialog } from "./ToolbarDialog.ts";
