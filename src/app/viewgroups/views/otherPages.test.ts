/*
 * Checks the grid arithmetic and two pages: one that lists a model's saved views and one that
 * lists a server's models. The host and the screens are faked, so nothing really opens. A test
 * loads a page with `open`, replies to the request that the page sent with `answer`, and then
 * looks at the page or at `calls`, where the fakes record what was asked of them. `beforeEach`
 * renews `calls` and `openParameters`; a test may replace either midway, because the fakes read
 * the variables when they are called.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { settled, takeRequests } from "../../../../test/support/hostRequests.ts";
import { host } from "../../../../test/support/kitHost.ts";
import { ConfigurableUiManager } from "../../../framework/screens/index.ts";
import { MobileVylUiContainerView, MobileVylUiDialog, MobileVylUiViewGroup } from "../../../framework/ui.ts";
import type { PageButtonControl } from "../../widgets/PageButtonControl.ts";
import { CalcGridColumnWidth, CalcGridRowHeight } from "./gridGeometry.ts";
import { SelectProjectViewPageViewGroup } from "./SelectProjectViewPageViewGroup.ts";
import { SelectServerProjectPageViewGroup } from "./SelectServerProjectPageViewGroup.ts";

/**
 * Gives "piping" the id 201, "From Outside" 202 and "Inside" 203, in an order that is sorted
 * neither way.
 */
const views = ["piping", "From Outside", "Inside"].map((name, index) => ({ id: String(201 + index), name }));

let page: MobileVylUiViewGroup | undefined;
/** What was asked of the screens, in order. */
let calls: unknown[];
/**
 * What the faked screen says it was opened with; null stands for a page opened without parameters.
 */
let openParameters: object | null;

beforeEach(() => {
  vi.restoreAllMocks();
  host.take();
  calls = [];
  openParameters = { projectInfoDir: "/device/info", projectName: "Pump House" };
  // Dialogs get their options as JSON. Only the message is kept, and no dialog ever reports that
  // it was read.
  vi.spyOn(MobileVylUiDialog, "CustomDialog").mockImplementation((options) => {
    calls.push(JSON.parse(options as string).message);
  });
  const manager = ConfigurableUiManager.GetManager();
  // One fake serves for every id, and its one control is both the browser and the viewport.
  const frontstage = (id?: string) => ({
    GetOpenParameters: () => openParameters,
    GetControl: () => ({
      GetParent: () => null,
      GetActiveTask: () => {},
      // `push` returns the new length, which is truthy, so `leavePage` takes it that there was a
      // page before and doesn't open the menu.
      GoBack: () => calls.push("back"),
      CloseView: () => calls.push("close"),
      OpenView: (viewId: string) => calls.push(viewId),
    }),
    Open: (parameters: unknown, _closeBackstage: boolean, onOpened?: () => void) => {
      calls.push([id, parameters]);
      // Reports at once that the screen is open, so `openSavedView` cancels its timer and goes on
      // to show the view within the same call.
      onOpened?.();
    },
  });
  vi.spyOn(manager, "Frontstage").mockImplementation(frontstage as any);
});
afterEach(() => page?.Unload());

async function open<Page extends MobileVylUiViewGroup>(pageClass: new () => Page): Promise<Page> {
  const opened = MobileVylUiViewGroup.Load(pageClass, new MobileVylUiContainerView());
  // Kept before the wait, so that `afterEach` can unload the page even if the wait fails.
  page = opened;
  await settled();
  return opened;
}
/**
 * Finds the request by the end of its name and lets it succeed with the reply, or fail when the
 * reply is null. Gives back the request's data, so a test can check what was asked; without a
 * match that is undefined.
 */
async function answer(name: string, reply: object | null): Promise<any> {
  const request = takeRequests().find((candidate) => candidate.name.endsWith(name));
  await (reply ? request?.succeed(reply) : request?.fail({}));
  return request?.data;
}

// For 1024, floor(1032 / 240) gives 4 columns, and (1024 - 3 * 8) / 4 = 250. The row is floor(234
// * 3 / 4) + 16 = 191.
test.each([
  [1024, 250, 191],
  [768, 250, 191],
  [600, 296, 226],
  [360, 360, 274],
  [480, 236, 181],
])("a grid %i wide has columns of %i and rows of %i", (width, columnWidth, rowHeight) => {
  expect(CalcGridColumnWidth(width)).toBe(columnWidth);
  expect(CalcGridRowHeight(columnWidth)).toBe(rowHeight);
});

test("the views of the open model are sorted and found by their names, whatever the case", async () => {
  const grid = await open(SelectProjectViewPageViewGroup);
  const shown = () => grid.m_viewList.map(({ name }) => name);
  expect((await answer("RequestViewList", { viewList: views })).exportDirectory).toBe("/device/info");
  expect(shown()).toEqual(["From Outside", "Inside", "piping"]);
  // Sorting and searching each send a new request, so each needs an answer of its own before the
  // list is read.
  grid.OnSortPressed();
  await answer("RequestViewList", { viewList: views });
  expect(shown()).toEqual(["piping", "Inside", "From Outside"]);
  // The search keeps the reversed order, so "Inside" stays ahead of "From Outside".
  grid.OnSearch("SIDE");
  await answer("RequestViewList", { viewList: views });
  expect(shown()).toEqual(["Inside", "From Outside"]);
  // The old view has to be closed before "201" is opened, and the page has let go of its
  // container.
  grid._OnViewSelected(views[0]);
  expect([grid._viewsContainer, calls]).toEqual([null, [["modelViewer", undefined], "close", "201"]]);
});

test("one view opens at once; a model without any is told of, and left", async () => {
  await open(SelectProjectViewPageViewGroup);
  await answer("RequestViewList", { viewList: [views[1]] });
  expect(calls.at(-1)).toBe("202");
  calls = [];
  openParameters = null;
  await open(SelectProjectViewPageViewGroup);
  await answer("RequestViewList", { viewList: [] });
  expect(calls).toEqual(["File not opened: unknown error (0x0)", "back"]);
});

test("a server's models are listed in its order; one that opens shows its views", async () => {
  const serverVornixs = ["B", "A"].map((displayName) => ({
    displayName,
    fileUrl: `https://x/${displayName}`,
  }));
  const list = await open(SelectServerProjectPageViewGroup);
  await answer("GetServerVornixs", { serverVornixs });
  const buttons = list._projectsContainer?.GetViews() as PageButtonControl[];
  expect(buttons.map((button) => button._labelControl.GetText())).toEqual(["B", "A"]);
  // The second button is "A". The null reply makes its first try fail, after which the same button
  // must still work.
  buttons[1]._OnPressed(buttons[1]);
  await answer("OpenProject", null);
  expect(calls).toEqual(["close", "Unable to open file"]);
  buttons[1]._OnPressed(buttons[1]);
  const { fileName } = await answer("OpenProject", { fileInfo: { projectInfoDir: "/device/a" } });
  const parameters = { projectInfoDir: "/device/a", projectName: "A" };
  expect([fileName, calls.at(-1)]).toEqual(["https://x/A", ["select_view", parameters]]);
});
