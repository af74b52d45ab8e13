/** One key in a form's field whose rules colour 200 others, from the key until all of them are seen. */
import { rootContainer } from "../host/workbench/index.ts";
import { kit, ui } from "../host/workbench/ui.ts";
import { timeSteps } from "./compare.ts";
import type { Measure } from "./measure.ts";

/**
 * Counts both the rules and the coloured fields: rule 7 targets the control `field7`, so the two
 * lists must stay equally long.
 */
const count = 200;

const field = (ElementId: string, more = {}) => ({
  TextBox: { ElementId, Binding: ElementId, Width: 90, Height: 30, ...more },
});
/** Half the keys colour all fields, the others take the colours back. */
const rules = Array.from({ length: count }, (_, index) => ({
  Script: {
    Conditions: [{ ScriptCondition: { Property: "typed", Operator: "Contains", Value: "'1'" } }],
    Actions: [
      {
        ScriptAction: {
          ActionType: "Style",
          Expression: "BackgroundColor=0xFFDD00FF",
          TargetControlId: `field${index}`,
        },
      },
    ],
  },
}));

export async function measureFormRules(): Promise<Measure[]> {
  const container = new (ui().MobileVylUiContainerView)();
  rootContainer().AddView(container);
  const builder = ui().MobileVylUiViewGroup.Load(kit().FormBuilder, container);
  builder._ForgetQuestion("definition");
  // The 200 rules hang on the Change event of this one field, which is the first child of the
  // panel.
  const typed = field("typed", { ScriptEvents: [{ ScriptEvent: { Event: "Change", Scripts: rules } }] });
  const others = Array.from({ length: count }, (_, index) => field(`field${index}`));
  builder.ReturnFormDef({
    Form: { Controls: [{ Panel: { LayoutType: 1, Children: [typed, ...others] } }], DataBindings: [] },
  });
  builder._ForgetQuestion("data");
  builder.ReturnFormData({ BoundData: [], FullData: {} });
  // The key step finds the field in the page by this id. Its selector accepts an input that has
  // the id itself or one inside an element that has it.
  builder.m_elementDic.typed?.SetPlatformTargetId("typed");
  const [times] = await timeSteps(["key"], {
    key(run) {
      const input = document.querySelector("[data-id=typed] input, input[data-id=typed]") as HTMLInputElement;
      // Even runs type "0" and odd runs "1", so the condition, which looks for a 1, turns over
      // from one run to the next.
      input.value = `${run % 2}`;
      // Setting `value` from a script fires no event, so the input event is sent by hand.
      input.dispatchEvent(new Event("input", { bubbles: true }));
    },
  });
  // Has to be read while the form is still loaded. `| 0` turns 0xffdd00ff into the signed number
  // -2293505 for the comparison. The check expects the colour to be there at the end, so the last
  // run must have typed a "1", that is, have an odd number.
  const color = builder.m_elementDic.field7?.GetBackgroundColor();
  if (color !== (0xffdd00ff | 0)) throw new Error("The rules haven't run");
  ui().MobileVylUiViewGroup.UnloadLoadedViewGroup();
  rootContainer().RemoveAllViews();
  return [{ name: "Press a key whose rules colour 200 fields", value: times.key, unit: "ms", target: 8 }];
}
