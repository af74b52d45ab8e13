export { recordsOf } from "../OstrelUi/recordsOf.ts";
