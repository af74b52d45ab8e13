/** Toolbars, and the dialogs that are a toolbar over their content. */

export {};
