/** Street-works inspections, under the name `ZOV`. */
export { ZOVCreateInspectionDialog } from "./create/ZOVCreateInspectionDialog.ts";
export { ShowError } from "./errors.ts";
export {
  CloseDrawer,
  GetDrawer,
  OnLoggedIn,
  OnLoggedOut,
  OpenDrawer,
  ShowLoginDialog,
} from "./logIn.ts";
export { ZOVContainer } from "./pane/ZOVContainer.ts";
export { ZOVInfoContainer } from "./pane/ZOVInfoContainer.ts";
export { HasValue, SendMessage } from "./requests.ts";
