/** A form of 200 controls with their values: from the host's answers until it is seen. */
import { appWindow } from "../host/native/device/appWindow.ts";
import { rootContainer } from "../host/workbench/index.ts";
import { MobileVyl } from "../src/framework/bridge/MobileVyl.ts";
import { Promise as LayerPromise } from "../src/framework/bridge/Promise.ts";
import { MobileVylUiContainerView, MobileVylUiViewGroup } from "../src/framework/ui.ts";
import { FormBuilder } from "../src/OstrelUi/forms/builder/FormBuilder.ts";
import type { FormDefinition } from "../src/OstrelUi/forms/data/definition.ts";
import { compare, type Steps, timeSteps } from "./compare.ts";
import type { Measure } from "./measure.ts";
import "./forms.css";

/**
 * Each entry gives a caption and a text field, so 100 of them make the 200 controls.
 */
const count = 100;
/**
 * The height of 64 is made up of the caption's 24 and the text field's 40, which starts at 24.
 */
const place = { width: 320, height: 64, gap: 10 };
/**
 * The values are numbers below 1,000 as text: field 27 has "999", and field 28 has "36", because
 * 1,036 wraps around.
 */
const fields = Array.from({ length: count }, (_, index) => ({
  id: `field${index}`,
  label: `Reading ${index + 1}`,
  value: String((index * 37) % 1000),
}));

/** Captions with a text field each, in rows. */
const form: FormDefinition = {
  DataBindings: fields.map(({ id }) => ({ DataBinding: { ElementId: id, Binding: id } })),
  Controls: [
    {
      Panel: {
        LayoutType: 1,
        Children: fields.map(({ id, label }) => ({
          LabeledControl: {
            Width: place.width,
            Height: place.height,
            Label: { Label: { DisplayLabel: label, Width: place.width, Height: 24 } },
            Control: { TextBox: { ElementId: id, TopPosition: 24, Width: place.width, Height: 40 } },
          },
        })),
      },
    },
  ],
};
/**
 * The same values in two forms: here by id, and in BoundData as a list of bindings with their
 * type.
 */
const record = Object.fromEntries(fields.map(({ id, value }) => [id, value]));
const BoundData = fields.map(({ id, value }) => ({
  Binding: id,
  ElementId: id,
  Value: value,
  DataType: "String",
}));

/** As the host sends them. */
const definition = JSON.stringify({ Form: form });
/**
 * Kept as text and parsed within the steps, so that parsing counts as part of showing the form and
 * each run gets objects that no earlier run has touched.
 */
const data = JSON.stringify({ BoundData, FullData: record });

type Step = "open" | "show" | "close";

/**
 * Set by open and used by show, so the two have to run in this order.
 */
let builder: FormBuilder;
const layer: Steps<Step> = {
  open() {
    const container = new MobileVylUiContainerView();
    container.FitInView(rootContainer());
    builder = MobileVylUiViewGroup.Load(FormBuilder, container);
  },
  show() {
    // Passes the definition alone. The values come by way of the query "InitFormData", which
    // measureForms answers from `data`.
    builder.ReturnFormDef(JSON.parse(definition));
  },
  close() {
    MobileVylUiViewGroup.UnloadLoadedViewGroup();
    rootContainer().RemoveAllViews();
  },
};

/**
 * Each open puts a new element here, which show fills and close removes.
 */
let page: HTMLElement;
const byHand: Steps<Step> = {
  open() {
    page = document.createElement("div");
    page.className = "form-by-hand";
    appWindow.root.append(page);
  },
  show() {
    const parts: HTMLElement[] = [];
    for (const { id, label, value } of fields) {
      const field = document.createElement("div");
      const caption = document.createElement("label");
      caption.textContent = label;
      caption.htmlFor = id;
      const input = document.createElement("input");
      input.id = id;
      input.value = value;
      field.append(caption, input);
      parts.push(field);
    }
    // The fields are put together outside the page and enter it in a single call.
    page.append(...parts);
  },
  close() {
    page.remove();
  },
};

export async function measureForms(): Promise<Measure[]> {
  const project = MobileVyl.Project;
  // Kept, like `info` below, because both are replaced for the measurement and must be put back
  // afterwards.
  const ask = project.RequestApplicationQuery;
  const { info } = console;
  // There is nothing to show until the measurement begins.
  project.RequestApplicationQuery = (type) =>
    LayerPromise.Resolve(type === "InitFormData" ? JSON.parse(data) : {});
  // Each form says how long it took. That is dear while a tool reads the console, as the one that runs this does.
  console.info = () => {};
  // The `finally` puts the query and the console back even when a step throws. Without it,
  // whatever runs later in this page would get the answers of this form and a console whose `info`
  // says nothing.
  try {
    const [ours, theirs] = await timeSteps(["open", "show", "close"], layer, byHand);
    // Compares show only; loading the empty builder or adding the empty page is left out on both
    // sides.
    return [compare("Show a form of 200 controls", ours.show, theirs.show, 1.5)];
  } finally {
    project.RequestApplicationQuery = ask;
    console.info = info;
  }
}
