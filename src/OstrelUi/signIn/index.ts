/** Signing in and out. */
export { EulaAcceptDialog } from "./EulaAcceptDialog.ts";
export { OskanSignInDialog } from "./OskanSignInDialog.ts";
export { ZendryProfileDialog } from "./ZendryProfileDialog.ts";
