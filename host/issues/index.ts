/** The issues of this device's project. */
import { records } from "../bridge/records.ts";
import { forms } from "../forms/index.ts";
// biome-ignore lint/style/noRestrictedImports: a project begins with its samples.
import { clashIssues, punchItems } from "../sample/issues/index.ts";
import type { Family } from "./description.ts";
import { Issues } from "./Issues.ts";

export const issues: Readonly<Record<Family, Issues>> = {
  ClashIssues: new Issues("ClashIssues", clashIssues, records, forms),
  Issues: new Issues("Issues", punchItems, records, forms),
};
