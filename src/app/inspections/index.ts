/** Street-works inspections, under the name `ZOV`. */
export { ShowError } from "./errors.ts";
export {
  CloseDrawer,
  GetDrawer,
  OnLoggedIn,
  OnLoggedOut,
  OpenDrawer,
  ShowLoginDialog,
} from "./logIn.ts";
export { HasValue, SendMessage } from "./requests.ts";
