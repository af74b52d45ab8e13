import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { settled, takeRequests } from "../../../../test/support/hostRequests.ts";
import { host } from "../../../../test/support/kitHost.ts";
import { ConfigurableUiManager } from "../../../framework/screens/index.ts";
import { MobileVylUiContainerView, MobileVylUiViewGroup } from "../../../framework/ui.ts";
import type { ListViewItem } from "../../widgets/ListViewItem.ts";
import type { ListPanelViewGroup } from "./ListPanelViewGroup.ts";
import {
  SelectLevelsPageViewGroup,
  SelectModelsPageViewGroup,
  SelectViewPageViewGroup,
  ShowRedlinesPageViewGroup,
} from "./panels.ts";
import { SelectTaskPageViewGroup } from "./SelectTaskPageViewGroup.ts";

let page: MobileVylUiViewGroup;
/**
 * Holds options, ids and the words "open" and "close" together, so that a test can check their
 * order across different fakes.
 */
let calls: unknown[];
/**
 * A test has to set it before opening the page, because OnLoad already looks for it.
 */
let taskManager: object | null;

/**
 * The panel gets these very objects and changes them when a row is pressed. Two presses leave the
 * first level as it was.
 */
const levels = [
  { id: "1", name: "Piping", isDisplayed: true },
  { id: "2", name: "Roof" },
];
const viewport = {
  RequestLevelDisplayList: (_options: object, onSuccess: (answer: object) => void) => onSuccess({ levels }),
  // One id comes twice and one belongs to no model; neither may disturb the marks.
  RequestDisplayedModelList: (_options: object, onSuccess: (answer: object) => void) =>
    onSuccess({ displayedModelIds: ["b", "b", "x"] }),
  SetLevelDisplay: (options: object) => calls.push(options),
  SetModelDisplay: (options: object) => calls.push(options),
  CloseView: () => calls.push("close"),
  OpenView: (id: string) => calls.push(id),
};

beforeEach(() => {
  vi.restoreAllMocks();
  host.take();
  calls = [];
  taskManager = null;
  const frontstage = {
    // Any other id gets the viewport, which covers "vylView".
    GetControl: (id: string) => (id === "taskManager" ? taskManager : viewport),
    // Calls back at once, so "open" is noted just before the id of the task that starts.
    Open: (_parameters: unknown, _closeBackstage: boolean, onOpened: () => void) => {
      calls.push("open");
      onOpened();
    },
  };
  vi.spyOn(ConfigurableUiManager.GetManager(), "Frontstage").mockImplementation((() => frontstage) as any);
});
// Also runs for a panel that has already unloaded itself after a press.
afterEach(() => page.Unload());

/**
 * Waits after loading, so that answers which the fakes give at once have reached the page before
 * the test looks at it.
 */
async function open<Page extends MobileVylUiViewGroup>(pageClass: new () => Page): Promise<Page> {
  const opened = MobileVylUiViewGroup.Load(pageClass, new MobileVylUiContainerView());
  page = opened;
  await settled();
  return opened;
}
/** The panel's rows as views. */
function rowsOf(panel: ListPanelViewGroup<any>): ListViewItem[] {
  // Uses the list's own two callbacks, as the list would for a visible row, but makes a new view
  // for each position.
  return panel.m_rows.map((_, position) => {
    const view = panel.m_list?.CreateItemView() as ListViewItem;
    panel.m_list?.ConfigureItemView(view, position, 0, false);
    return view;
  });
}
const textsOf = (rows: ListViewItem[]) => rows.map((row) => row.GetLabelView()?.GetText());

test("levels and models are switched by their rows", async () => {
  const rows = rowsOf(await open(SelectLevelsPageViewGroup));
  expect(rows.map((row) => row.IsActive())).toEqual([true, false]);
  // The second press has to undo the first, which works only if the row remembers its state.
  for (let press = 0; press < 2; press++) rows[0]._OnPressed(rows[0]);
  expect(calls).toEqual([
    { id: "1", isDisplayed: false },
    { id: "1", isDisplayed: true },
  ]);
  expect(rows[0].IsActive()).toBe(true);

  const models = await open(SelectModelsPageViewGroup);
  const modelList = ["a", "b"].map((id) => ({ id, name: id }));
  await takeRequests()
    .find(({ name }) => name.endsWith("RequestModelList"))
    ?.succeed({ modelList });
  // Model a is not among the displayed ids, b is.
  expect(rowsOf(models).map((row) => row.IsActive())).toEqual([false, true]);
});

test("a view that is chosen opens, and the panel goes", async () => {
  const panel = await open(SelectViewPageViewGroup);
  await takeRequests()[0].succeed({ viewList: [{ id: "201", name: "Inside" }] });
  const [row] = rowsOf(panel);
  row._OnPressed(row);
  // The old view is closed before the new one opens, and the panel has gone without any answer
  // from the viewport.
  expect([calls, panel.__destroyed]).toEqual([["close", "201"], true]);
});

test("redlines say what is known of them; the panel stays until one has opened", async () => {
  const panel = await open(ShowRedlinesPageViewGroup);
  const redlineList = [
    { Name: "Leak", Creator: "Kim", CreateDate: "", RedlineModelId: 7 },
    { Name: "Crack" },
  ];
  await takeRequests()[0].succeed({ redlineList });
  const rows = rowsOf(panel);
  expect(textsOf(rows)).toEqual(["Leak | Kim", "Crack", "*NEW"]);
  rows[0]._OnPressed(rows[0]);
  // A press sends two requests: the closing of the open redline, then the opening of the pressed
  // one.
  const [close, openRedline] = takeRequests();
  expect([close.name, openRedline.data]).toEqual([
    "MobileVyl.Message.MarkupConnection.CloseRedline",
    { redlineModelId: 7 },
  ]);
  await openRedline.fail();
  expect(panel.__destroyed).toBe(false);
  rows[2]._OnPressed(rows[2]);
  // The first request is again the closing; the second creates the redline.
  await takeRequests()[1].succeed();
  expect(panel.__destroyed).toBe(true);
});

test("tasks stand in their order, whichever answers first; one that is pressed starts in the model viewer", async () => {
  // Keeps each task's callback, so the test can choose the order of the answers.
  const answers: Record<string, (isVisible: boolean) => void> = {};
  const task = (id: string, isEnabled = true) => ({
    id,
    label: `Task ${id}`,
    tooltip: "",
    IsVisible: (callback: (isVisible: boolean) => void) => {
      answers[id] = callback;
    },
    IsEnabled: (callback: (isEnabled: boolean) => void) => callback(isEnabled),
    // Answers while the button is still being constructed, so b is marked from the start.
    IsActive: (callback: (isActive: boolean) => void) => callback(id === "b"),
    Start: () => calls.push(id),
  });
  const tasks = [task("a"), task("b"), task("c", false), task("d")];
  taskManager = { GetTasks: (callback: (list: object[]) => void) => callback(tasks) };
  const list = await open(SelectTaskPageViewGroup);
  // Three of four tasks have answered, so the update must still count as running.
  for (const id of ["c", "a", "b"]) answers[id](true);
  expect(list._tasksUpdateInProgress).toBe(true);
  // An invisible task gets no button, but its answer ends the update.
  answers.d(false);
  expect(list._tasksUpdateInProgress).toBe(false);
  expect(
    list._taskControls.map((control) => [control._task.id, control.IsActive(), control.IsEnabled()]),
  ).toEqual([
    ["a", false, true],
    ["b", true, true],
    ["c", false, false],
  ]);
  for (const control of list._taskControls) control._OnPressed();
  // The disabled task c leaves no trace, not even an "open": the model viewer is opened only after
  // the task has said that it is enabled.
  expect(calls).toEqual(["open", "a", "open", "b"]);
});
