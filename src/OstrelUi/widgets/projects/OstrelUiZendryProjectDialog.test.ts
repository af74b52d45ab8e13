/*
 * Tests the dialog's logic without a page: requests to the server are caught and answered by hand,
 * in whatever order a test wants. Before each test a new dialog is made, which asks for the
 * favourites at once, so most tests begin by answering GetFavorites. Timers run when
 * host.runDelayed is called, and error messages are gathered in a list where they would otherwise
 * open a dialog.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { type HostRequest, settled, signal, takeRequests } from "../../../../test/support/hostRequests.ts";
import { host } from "../../../../test/support/kitHost.ts";
import { MobileVylUiContainerView, MobileVylUiContext, MobileVylUiDialog } from "../../../framework/ui.ts";
import type { ProjectRecord } from "../../../MobileUtils/records.ts";
import { GetHighlightTextStyle } from "./highlight.ts";
import { Modes, OstrelUiZendryProjectDialog } from "./OstrelUiZendryProjectDialog.ts";

/**
 * The remote id is made from the name, so a request or a chosen project can be recognised by it.
 */
const project = (Number: string, Name: string): ProjectRecord => ({
  Id: Number,
  $RemoteId: `id ${Name}`,
  Number,
  Name,
  Favorite: true,
});
/**
 * Functions, not constants: the dialog writes Favorite into the records that it gets, and a shared
 * one would carry that into the next test.
 */
const harbour = () => project("20", "Harbour Bridge");
const tanks = () => project("10", "Tanks");
const bridge = () => project("30", "Old Bridge");

let requests: HostRequest[];
let errors: string[];
let dialog: OstrelUiZendryProjectDialog;
const onSelect = vi.fn();

/**
 * Moves newly sent requests into the list first, so it also counts those that came since the last
 * look. Requests that take() has handed out are no longer in it.
 */
const waiting = (name: string) => {
  requests.push(...takeRequests());
  return requests.filter((request) => request.name === `MU.ProjectHandler.${name}`);
};
/** The oldest request of that name that was not taken yet. */
function take(name: string) {
  const [request] = waiting(name);
  if (!request) throw new Error(`Nobody asked for ${name}`);
  requests.splice(requests.indexOf(request), 1);
  const { Id, Data: asked } = request.data;
  return {
    asked,
    // The answer bears the request's own Id, so two requests of one name can be answered in either
    // order.
    succeed: (Data: unknown = null) => signal(request.name, { Id, Data }),
    fail: (more = {}) => signal(request.name, { Id, Error: { Message: name, MessageTitle: "", ...more } }),
  };
}

beforeEach(() => {
  vi.restoreAllMocks();
  host.take();
  requests = [];
  errors = [];
  // One test makes onSelect throw; the reset takes that away again.
  onSelect.mockReset();
  vi.spyOn(MobileVylUiDialog, "CustomDialog").mockImplementation((options, answer) => {
    errors.push(JSON.parse(options as string).message);
    answer?.("OK");
  });
  // 800 is wide enough for the bar of modes, so no test here meets the drop-down.
  vi.spyOn(MobileVylUiContext.prototype, "GetDeviceScreenWidth").mockReturnValue(800);
  dialog = new OstrelUiZendryProjectDialog(new MobileVylUiContainerView(), null, onSelect);
});

const names = () => dialog.m_browser.GetItemsBy()?.map(({ Name }) => Name) ?? null;
/**
 * The text shown where a list would be: the mode's title or the notice that projects are
 * unavailable, whichever is visible, else null.
 */
const hint = () => {
  const { m_emptyTitleView: title, m_unavailable: unavailable } = dialog.m_browser;
  return [title, unavailable?.m_message].find((text) => text?.IsVisible())?.GetText() ?? null;
};
const pick = (mode: 0 | 1 | 2) => dialog._PickMode(mode);
/**
 * A row is made and filled just for the press, as no list is laid out here.
 */
function pressStar(position: number): void {
  const row = dialog._CreateItemView();
  dialog._ConfigureItemView(row, position);
  dialog._OnFavorite(row, position);
}

test("it opens where there is something to choose from, and stays in a mode that becomes empty later", async () => {
  await take("GetFavorites").succeed([]);
  // No favourites, so the dialog has gone on to the recent projects and is loading those.
  expect([dialog.m_selectedMode, dialog.m_loading.isLoading]).toEqual([Modes.Recents, true]);
  await take("GetRecents").succeed([tanks()]);
  // One recent project is too few while the dialog is still looking for its first list, so it goes
  // on to the search.
  expect([dialog.m_selectedMode, hint()]).toEqual([Modes.Search, "Search all projects by name or number"]);
  expect(dialog.m_loading.isLoading).toBe(false);

  pick(Modes.Favorites);
  await take("GetFavorites").succeed([tanks()]);
  pressStar(0);
  const request = take("UnfavoriteProject");
  expect(request.asked).toEqual({ $RemoteId: "id Tanks" });
  await request.succeed();
  await take("GetFavorites").succeed([]);
  // The search has counted as the first list, so empty favourites no longer send the dialog
  // elsewhere.
  expect([dialog.m_selectedMode, hint()]).toEqual([Modes.Favorites, "No Favorited Projects"]);
});

test("projects that can't be had, or not in time, leave the other lists to choose from", async () => {
  await take("GetFavorites").fail();
  expect([hint(), dialog.m_loading.isLoading]).toEqual(["Your projects can't be listed right now.", false]);
  pick(Modes.Recents);
  await take("GetRecents").succeed([tanks()]);
  // A failed list ends the first look as well; a single recent project is now enough to stay.
  expect([dialog.m_selectedMode, names(), hint()]).toEqual([Modes.Recents, ["Tanks"], null]);
  pick(Modes.Favorites);
  const late = take("GetFavorites");
  await settled();
  // Lets the time for an answer run out. The loading card goes, yet the answer that comes
  // afterwards is still listed.
  host.runDelayed();
  await settled();
  expect([names(), dialog.m_loading.isLoading]).toEqual([null, false]);
  await late.succeed([harbour()]);
  expect([names(), hint()]).toEqual([["Harbour Bridge"], null]);

  pick(Modes.Search);
  dialog._OnSearch("tank");
  dialog._OnReturnKeyPressed();
  const lateSearch = take("GetProjects");
  await settled();
  host.runDelayed();
  await settled();
  expect(dialog.m_loading.isLoading).toBe(false);
  await lateSearch.succeed([tanks()]);
  expect(names()).toEqual(["Tanks"]);
});

test("typing filters what is listed; the server is asked once, for the last text, and once more for the return key", async () => {
  await take("GetFavorites").succeed([harbour(), tanks(), bridge()]);
  // Sorted by number, 10, 20, 30, and not in the order of the answer.
  expect(names()).toEqual(["Tanks", "Harbour Bridge", "Old Bridge"]);
  dialog._OnSearch("BRI");
  expect(names()).toEqual(["Harbour Bridge", "Old Bridge"]);
  dialog._OnSearch("x");
  expect(hint()).toBe("No items match your search");
  expect(waiting("GetProjects")).toEqual([]);

  dialog._OnSearch("");
  pick(Modes.Search);
  for (const text of ["t", "ta", "tan"]) dialog._OnSearch(text);
  host.runDelayed();
  // Each letter stops the wait that the one before began, so one request is left.
  expect(waiting("GetProjects").map(({ data }) => data.Data)).toEqual([{ SearchTerm: "tan" }]);
  dialog._OnReturnKeyPressed();
  expect(waiting("GetProjects")).toHaveLength(2);
  dialog._OnSearch("tank");
  pick(Modes.Favorites);
  host.runDelayed();
  // The wait for "tank" was stopped by the change of mode, so there is no third request.
  expect(waiting("GetProjects")).toHaveLength(2);
});

test("of searches under way only the one for the current text counts, but each ends its load", async () => {
  await take("GetFavorites").succeed([tanks()]);
  pick(Modes.Search);
  const search = (text: string) => {
    dialog._OnSearch(text);
    dialog._OnReturnKeyPressed();
    return take("GetProjects");
  };
  const [first, second, third] = ["b", "br", "bri"].map(search);
  await third.succeed([harbour()]);
  await first.succeed([bridge()]);
  // The answer for "b" is dropped because the text is "bri" by now; the load still runs, as "br"
  // has no answer yet.
  expect([names(), dialog.m_loading.isLoading]).toEqual([["Harbour Bridge"], true]);
  await second.fail();
  // An outdated search fails without a message, but it ends its share of the load.
  expect([names(), errors, dialog.m_loading.isLoading]).toEqual([["Harbour Bridge"], [], false]);

  const cancelled = search("brid");
  await cancelled.fail({ WasCanceled: true });
  // A cancelled search is still the current one here, so the projects listed before are put back.
  expect([names(), errors]).toEqual([["Harbour Bridge"], []]);
  const failed = search("bridg");
  await failed.fail();
  expect([hint(), errors]).toEqual(["Search all projects by name or number", ["GetProjects"]]);
  const late = search("bridge");
  dialog._OnSearch("");
  await late.succeed([harbour()]);
  // The text was emptied before the answer came, so the answer no longer fits and the hint stays.
  expect([names(), dialog.m_loading.isLoading]).toEqual([null, false]);
  pick(Modes.Favorites);
  await take("GetFavorites").succeed([tanks()]);
  expect(names()).toEqual(["Tanks"]);
});

test("recent projects keep their order; people's own comes back with the other modes", async () => {
  await take("GetFavorites").succeed([tanks(), harbour()]);
  const browser = dialog.m_browser;
  const shown = () => [0, 1].map((position) => browser.GetItem(position).Name);
  browser.SetSortDescending(true);
  // Descending by number puts 20 before 10; the recent projects below keep the server's order of
  // 10, 20.
  expect(shown()).toEqual(["Harbour Bridge", "Tanks"]);
  pick(Modes.Recents);
  await take("GetRecents").succeed([tanks(), harbour()]);
  expect([shown(), dialog.m_sortButton.m_visible]).toEqual([["Tanks", "Harbour Bridge"], false]);
  pick(Modes.Favorites);
  await take("GetFavorites").succeed([tanks(), harbour()]);
  expect([shown(), dialog.m_sortButton.m_visible]).toEqual([["Harbour Bridge", "Tanks"], true]);
});

test("a star changes at once, and back when the server refuses", async () => {
  const listed = tanks();
  await take("GetFavorites").succeed([listed]);
  const isFavorite = () => dialog.m_browser.GetItem(0).Favorite;
  pressStar(0);
  expect(isFavorite()).toBe(false);
  await take("UnfavoriteProject").fail();
  expect([isFavorite(), errors]).toEqual([true, ["UnfavoriteProject"]]);
});

test("the chosen project is told once, whatever its receiver does; what comes later changes nothing", async () => {
  const listed = [harbour(), tanks()];
  await take("GetFavorites").succeed(listed);
  dialog._OnSearch("tank");
  pressStar(0);
  onSelect.mockImplementation(() => {
    throw new Error("The page has gone");
  });
  dialog._OnProjectSelected(0);
  // The first press has destroyed the dialog, though its receiver threw, so the second finds no
  // project.
  dialog._OnProjectSelected(0);
  expect(onSelect.mock.calls).toEqual([[expect.objectContaining({ $RemoteId: "id Tanks" })]]);
  expect(dialog.__destroyed).toBe(true);
  await take("UnfavoriteProject").succeed();
  // While the dialog is open, a removed star makes it fetch the favourites again; once it is
  // closed, the answer has no such effect.
  expect(waiting("GetFavorites")).toEqual([]);

  dialog = new OstrelUiZendryProjectDialog(new MobileVylUiContainerView(), null, onSelect);
  const late = take("GetFavorites");
  dialog._Cancel();
  await late.fail();
  expect([dialog.__destroyed, errors, onSelect.mock.calls.length]).toEqual([true, [], 1]);
});

// The places are start and end pairs in one row. Case doesn't count, and matches may overlap: "aa"
// in "aaa" gives 0 to 2 and 1 to 3. An empty search marks nothing beyond the bold run over the
// whole text.
test.each([
  ["aardvark", "A", [0, 1, 1, 2, 5, 6]],
  ["aaa", "aa", [0, 2, 1, 3]],
  ["BRIDGE", "bri", [0, 3]],
  ["1001", "", []],
])("in %s every %s is marked", (text, searched, places) => {
  const { indices } = JSON.parse(GetHighlightTextStyle(text, searched, true));
  expect(indices[0]).toEqual({ startpos: 0, endpos: text.length, transforms: [{ type: "bold" }] });
  expect(indices.slice(1).flatMap((run: any) => [run.startpos, run.endpos])).toEqual(places);
});
