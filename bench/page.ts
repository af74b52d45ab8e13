/** Runs in the browser: the layer on the stand-in host, next to the same things written by hand. */
import { startHost } from "../host/start.ts";

const host = startHost({ page: document.body, device: "tablet" });
await import("../src/main.ts");
host.begin();

const { measureRows } = await import("./rows.ts");
const { measureLists } = await import("./lists.ts");
const { measureDialogs } = await import("./dialogs.ts");
const { measureTable } = await import("./table.ts");
const { measureTyping } = await import("./typing.ts");
const { measurePicker } = await import("./picker.ts");
const { measureForms } = await import("./forms.ts");
const { measureModel } = await import("./model.ts");
const { measureMarkup } = await import("./markup.ts");

Object.assign(globalThis, {
  bench: async () => [
    // First, since the others leave the browser with much to tidy up: a key is over before that matters.
    ...(await measureTyping()),
    ...(await measureRows()),
    ...(await measureLists()),
    ...(await measureDialogs()),
    ...(await measureTable()),
    ...(await measurePicker()),
    ...(await measureForms()),
    ...(await measureModel()),
    ...(await measureMarkup()),
  ],
});
