/** Controls of the app's frontstages, by their class ids in the layout files. */
export { Toast } from "./Toast.ts";
