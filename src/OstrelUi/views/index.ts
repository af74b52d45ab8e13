/** Views that place others. What the kit adds to the framework's own views has a line in `startup.ts`. */
export { AutoWidth } from "./AutoWidth.ts";
export { QvCommunityView } from "./QvCommunityView.ts";
