/** What the kit object carries beside its tables. Each topic's folder lists its own in its `index.ts`. */
export * from "./buttons/index.ts";
export * from "./device.ts";
export * from "./dialogs/index.ts";
export * from "./icons.ts";
export * from "./pickers/index.ts";
export * from "./records.ts";
export * from "./services/index.ts";
export * from "./settings/index.ts";
export * from "./signIn/index.ts";
export { ZendrySignOnDialog, ZendrySignOnScreen } from "./signOn/index.ts";
export * from "./text/index.ts";
export * from "./tiles/index.ts";
export * from "./toolbars/index.ts";
export * from "./views/index.ts";
