/** Runs in the browser: the layer on the stand-in host, next to the same things written by hand. */
import { startHost } from "../host/start.ts";
import type { Measure } from "./measure.ts";

/**
 * The host has to be there before the layer is loaded, and `begin` follows once the layer's main
 * module has run to its end.
 */
const host = startHost({ page: document.body, language: "en", device: "tablet" });
await import("../src/main.ts");
host.begin();

/**
 * The benches come in by `await import` because static imports are evaluated before the first
 * statement of this module, so theirs would load before `startHost` had run.
 */
const { measureRows } = await import("./rows.ts");
const { measureLists } = await import("./lists.ts");
const { measureDialogs } = await import("./dialogs.ts");
const { measureTable } = await import("./table.ts");
const { measureTyping } = await import("./typing.ts");
const { measureFormRules } = await import("./formRules.ts");
const { measureFormTable } = await import("./formTable.ts");
const { measureInspections } = await import("./inspections.ts");
const { measurePicker } = await import("./picker.ts");
const { measureForms } = await import("./forms.ts");
const { measureModel } = await import("./model.ts");
const { measureMarkup } = await import("./markup.ts");

const all: Record<string, () => Promise<Measure[]>> = {
  typing: measureTyping,
  formRules: measureFormRules,
  rows: measureRows,
  lists: measureLists,
  dialogs: measureDialogs,
  table: measureTable,
  formTable: measureFormTable,
  inspections: measureInspections,
  picker: measurePicker,
  forms: measureForms,
  model: measureModel,
  markup: measureMarkup,
};

// Whoever drives the page reads the names from `benches` and awaits `bench("rows")`, one at a
// time. A name that is not in the table throws a TypeError.
Object.assign(globalThis, { benches: Object.keys(all), bench: (name: string) => all[name]() });
