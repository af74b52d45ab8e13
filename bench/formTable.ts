/** A form's table of 1,000 rows with a text, a list and a date, next to a list of entry fields by hand. */
import { rootContainer } from "../host/workbench/index.ts";
import { kit, ui } from "../host/workbench/ui.ts";
import type { DataStructureContainer } from "../src/OstrelUi/forms/elements/DataStructureContainer.ts";
import { compare, timeSteps } from "./compare.ts";
import { type ListSteps, listByHand, type RowsByHand } from "./lists.ts";
import type { Measure } from "./measure.ts";
import "./formTable.css";

const count = 1000;
/**
 * Goes into the cells of the form as well as the rows by hand, so that both lists have rows of one
 * height.
 */
const height = 40;
const states = ["Good", "Worn", "Broken"];
/**
 * The keys are the ids of the cells and the values name the fields of a record. The row by hand
 * also takes its number of inputs from here.
 */
const columns = { Part: "Part", State: "State", Seen: "Seen" };

/**
 * Makes new objects on each call. Record 4 is "Part 4", "Worn", "2026-05-14"; the days run from 10
 * to 29 and then start over, so they have two digits throughout.
 */
const records = () =>
  Array.from({ length: count }, (_, index) => ({
    Part: `Part ${index}`,
    State: states[index % states.length],
    Seen: `2026-05-${10 + (index % 20)}`,
  }));

function tableOfForm(): ListSteps {
  // `more` is spread last and therefore wins: the table itself replaces the width of 33 by 100 and
  // the row's height by 700.
  const cell = (ElementId: string, more = {}) => ({
    ElementId,
    Width: 33,
    Height: height,
    IsPercent: true,
    ...more,
  });
  // Looked up at each use, because every make builds another table.
  const list = (): HTMLElement => document.querySelector("[data-id=formTable]") as HTMLElement;
  const form = () => ({
    Controls: [
      {
        DataStructureContainer: {
          ...cell("table", { Width: 100, Height: 700 }),
          Body: {
            DataStructureGroup: {
              ItemTemplate: {
                ItemTemplate: {
                  Columns: [
                    { TextBox: cell("Part") },
                    { SelectList: cell("State", { ListItems: JSON.stringify(states) }) },
                    { TextBox: cell("Seen") },
                  ],
                },
              },
            },
          },
        },
      },
    ],
    DataBindings: Object.entries({ table: "Rows", ...columns }).map(([ElementId, Binding]) => ({
      DataBinding: { ElementId, Binding },
    })),
  });
  return {
    make() {
      const container = new (ui().MobileVylUiContainerView)();
      rootContainer().AddView(container);
      const builder = ui().MobileVylUiViewGroup.Load(kit().FormBuilder, container);
      builder._ForgetQuestion("definition");
      builder.ReturnFormDef({ Form: form() });
      builder._ForgetQuestion("data");
      // The same array goes in twice, under `Rows` in FullData and as the value bound to the
      // element `table`.
      const FullData = { Rows: records() };
      builder.ReturnFormData({
        FullData,
        BoundData: [
          { Binding: "Seen", ElementId: "Seen", DataType: "Date" },
          { Binding: "Rows", ElementId: "table", Value: FullData.Rows },
        ],
      });
      // The id goes on the body of the table, since that is the element that `page` scrolls
      // through `list()`. It can be set only once the definition has produced the table.
      (builder.m_elementDic.table as DataStructureContainer).m_body.SetPlatformTargetId("formTable");
    },
    page() {
      list().scrollTop += list().clientHeight;
    },
    // The type asks for this step, but the order in measureFormTable doesn't contain it.
    jump() {},
    remove() {
      ui().MobileVylUiViewGroup.UnloadLoadedViewGroup();
      rootContainer().RemoveAllViews();
    },
  };
}

/**
 * Made once and read by `fill` in all runs, while the form gets new records with each make.
 */
const rows = records();
const fieldsByHand: RowsByHand = {
  count,
  height,
  create() {
    const row = document.createElement("div");
    row.className = "form-row";
    row.append(...Object.keys(columns).map(() => document.createElement("input")));
    // The extra element comes after the second input, that of the State. `fill` selects inputs
    // only, so its indexes 0 to 2 still match Part, State and Seen.
    row.children[1].after(document.createElement("i"));
    return row;
  },
  fill(row, position) {
    const { Part, State, Seen } = rows[position];
    const inputs = row.querySelectorAll("input");
    for (const [index, value] of [Part, State, new Date(Seen).toDateString()].entries())
      inputs[index].value = value;
  },
};

export async function measureFormTable(): Promise<Measure[]> {
  const pages = Array<"page">(10).fill("page");
  // The results come in the order of the two lists passed in. Just their page times are compared;
  // make and remove are there to set up and clear away.
  const [form, byHand] = await timeSteps(
    ["make", ...pages, "remove"],
    tableOfForm(),
    listByHand(fieldsByHand),
  );
  return [compare("Scroll a form's table of 1,000 rows by a page", form.page, byHand.page, 1.5)];
}
