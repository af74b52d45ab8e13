/**
 * Another way of signing in and out, for hosts that use messages and signals for it. Two of its classes have the names of the app's
 * own, so all of them stand on an object of their own, too.
 */
export { EulaAcceptDialog } from "./EulaAcceptDialog.ts";
export { OstrelUiZendrySignOn } from "./OstrelUiZendrySignOn.ts";
export { ZendryProfileDialog } from "./ZendryProfileDialog.ts";
export { ZendrySignOnDialog } from "./ZendrySignOnDialog.ts";
export { ZendrySignOnScreen } from "./ZendrySignOnScreen.ts";
