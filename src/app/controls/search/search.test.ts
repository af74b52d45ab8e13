/*
 * Drives one search pane the way the host and the user would: signals stand for the host's
 * messages, calls on the pane and its controls stand for typing and taps. What comes out is read
 * back as messages sent, panels in sight, and the drawer's state. `takeSent` and `host.take` hand
 * over what has gathered since the last call, so the order of the checks within a test matters.
 * Delayed steps run only when a test calls `host.runDelayed`, and `settled` then lets the promises
 * finish.
 */
import { beforeEach, expect, test } from "vitest";
import { settled, signal, takeRequest } from "../../../../test/support/hostRequests.ts";
import { host } from "../../../../test/support/kitHost.ts";
import { appState, drawer, frontstage, resetPanes, takeSent } from "../../../../test/support/paneHost.ts";
import type { MobileVylUiTextView } from "../../../framework/ui.ts";
import { APPSTATE_GPS_State } from "../../../gen/keys.ts";
import { findUnavailable } from "../../../OstrelUi/widgets/UnavailableView.ts";
import { panes } from "../panes.ts";
import { type Feature, FeatureRow, type GenericSearchPanel } from "./GenericSearchPanel.ts";
import { SearchArea, SearchContainer } from "./SearchContainer.ts";

/**
 * Built anew before each test; the helpers below read it when they are called, so they follow the
 * current one.
 */
let pane: SearchContainer;

// A new pane reads its setting from the host at once. That read is answered with null and the
// recorded calls are emptied, so a test sees only the traffic that it causes. `panes.search.keep`
// comes before any signal, because the message handlers find the pane through it.
beforeEach(async () => {
  resetPanes();
  pane = new SearchContainer();
  panes.search.keep(pane);
  drawer.AddDrawerItem(pane);
  await takeRequest("LocalState.GetValue").succeed(null);
  host.take();
});

/**
 * What goes out, in this order, when the box is emptied outside the visible area.
 */
const recent = ["CancelSearch", "RecentSearchHistory"];
const names = () => takeSent().map(([name]) => name);
/** Which searches were sent, in short. */
const searches = () =>
  takeSent()
    .filter(([name]) => name === "Search")
    .map(
      ([, { query, limit, rangeQuery, openSearchDrawer }]) =>
        `${limit ? "suggest" : "list"} "${query}"${rangeQuery ? " in view" : ""}${openSearchDrawer ? ", open" : ""}`,
    );

// The third argument of `_OnSearchValueChange` stands for the return key. The second "pu" sends
// nothing, and neither does "pump" after its list was asked for, so each check sees one search.
// Clearing "motor" adds no message: the single `Search` comes from setting the value.
test("pauses in typing suggest, the return key lists, and what was searched already isn't searched again", () => {
  const type = (text: string) => pane._OnSearchValueChange(text, false, false, false);
  type("pu");
  type("pu");
  expect(searches()).toEqual(['suggest "pu", open']);
  pane._OnSearchValueChange("pump", false, true, false);
  // The pause after the last key ends.
  type("pump");
  expect(searches()).toEqual(['list "pump", open']);
  type("");
  expect(names()).toEqual(recent);
  pane.m_searchBox.SetSearchValue("motor");
  pane.ClearSearchValue();
  expect(names()).toEqual(["Search"]);
});

test("in the visible area, nothing to look for means everything; another area ends the search there", () => {
  pane.m_areaPicker.SelectChoice(SearchArea.view);
  // `CancelSearch` is known by its `type` and `Search` has none, so `type ?? query` shows the
  // telling field of each.
  expect(takeSent().map(([name, { type, query }]) => [name, type ?? query])).toEqual([
    ["CancelSearch", "view_search"],
    ["Search", ""],
  ]);
  pane.m_searchBox.SetSearchValue("", true);
  expect(searches()).toEqual(['list "" in view']);
  // Leaving the visible area cancels twice: once for the search there, then once more as the start
  // of the usual request for recent searches.
  pane.m_areaPicker.SelectChoice(SearchArea.model);
  expect(names()).toEqual(["CancelSearch", ...recent]);
});

test("the task bar's button searches the visible area with texts, and brings up the pane", async () => {
  await signal("Orvendel.Message.SearchInVisibleArea");
  // `toEqual` takes a property that is undefined as absent, so this also holds that the request
  // sets no `openSearchDrawer`. The drawer is therefore checked by itself below.
  const [[, request]] = takeSent().filter(([name]) => name === "Search");
  expect(request).toEqual({
    action: "query",
    query: "",
    includeTextQuery: true,
    rangeQuery: true,
    page_length: 1000,
    limit: false,
  });
  expect([drawer.isOpen, drawer.active]).toEqual([true, pane]);
});

// Two more containers are built here, each with its own read still open, so that the test decides
// when and how the read ends.
test("the setting for texts: a failed read stores nothing, and the user's own choice is not taken back", async () => {
  const stored = () => host.take().filter(([, type]) => String(type).endsWith("LocalState.SaveValue")).length;
  const readAgain = () => {
    const other = new SearchContainer();
    return { other, request: takeRequest("LocalState.GetValue") };
  };
  const failing = readAgain();
  await failing.request.fail();
  expect([failing.other.m_includeText, stored()]).toEqual([false, 0]);
  // The switch is turned on before the read is answered with false. The answer comes too late to
  // count, and the one stored value is the user's.
  const late = readAgain();
  late.other.m_textSwitch._OnChecked();
  await late.request.succeed(false);
  expect([late.other.m_includeText, stored()]).toEqual([true, 1]);
});

const feature = (displayLabel: string, classId?: string, className?: string): Feature => ({
  type: "element",
  data: { displayLabel, classId, className, labels: ["Tag"], values: [displayLabel] },
});
/**
 * The third has a class id that no option below uses, so it can only be found by its class name.
 */
const FEATURES = [feature("Pump 1", "pump"), feature("Motor 1", "motor"), feature("Valve 1", "x", "Valve")];
/**
 * `more` is spread last, so a test can replace the features or the search term.
 */
const list = (more: object) => signal("MVC.Command.ShowInstanceList", { FEATURES, searchTerm: "1", ...more });
const listed = ({ m_data }: GenericSearchPanel) => m_data.map(({ data }) => data?.displayLabel);
const panelInSight = () =>
  Object.entries(pane.m_listOfPanels)
    .filter(([, panel]) => panel.m_visible)
    .map(([name]) => name);

// Option 1 finds "Motor 1" by the id "motor". Option 2 has the id "v", which fits no feature, and
// finds "Valve 1" because its `data` equals the class name. Rows are 28 high while a class is
// picked and 52 for the full list. Without `openSearchDrawer` the results are filled in but the
// drawer stays closed.
test("results come up only when they were asked for in the search box, and are narrowed by their classes", async () => {
  const results = pane.m_listOfPanels.SearchResults;
  const CLASSINFO = [
    { caption: "All" },
    { caption: "Motor", classId: "motor", data: "m" },
    { caption: "Valve", classId: "v", data: "Valve" },
  ];
  await list({ CLASSINFO });
  expect([drawer.isOpen, panelInSight(), pane.m_presetDropdown.m_visible]).toEqual([
    false,
    ["SearchResults"],
    true,
  ]);
  expect(listed(results)).toEqual(["Pump 1", "Motor 1", "Valve 1"]);
  for (const [position, only] of [
    [1, "Motor 1"],
    [2, "Valve 1"],
  ] as const) {
    pane.m_presetDropdown.SelectOption(position);
    expect([listed(results), results.m_listView.GetRowHeight()]).toEqual([[only], 28]);
  }
  // An empty class list hides the drop-down and also ends the narrowing: all three are listed
  // again.
  await list({ CLASSINFO: [], openSearchDrawer: true });
  expect([drawer.isOpen, pane.m_presetDropdown.m_visible, listed(results).length]).toEqual([true, false, 3]);
  expect(results.m_listView.GetRowHeight()).toBe(52);
});

test("rows and the text for no results show what the host sends, whatever it is", async () => {
  const panel = pane.m_listOfPanels.SearchResults;
  const row = new FeatureRow();
  const texts = () => [row.m_title, row.m_label, row.m_value].map((text: MobileVylUiTextView) => text.m_text);
  // Markup stays plain text, numbers become text, and an empty record gives empty texts. One row
  // serves all four, so the third also shows that nothing is left over from the second. For null
  // it is enough that configuring the row doesn't throw.
  const odd = [feature("<b>1</b>"), { data: { displayLabel: 7, values: [0.5] } }, {}, null];
  await list({ FEATURES: odd });
  const shown = odd.map((_, position) => {
    panel.ConfigureItemView(row, position, 0, false);
    return texts();
  });
  expect(shown.slice(0, 3)).toEqual([
    ["<b>1</b>", "Tag:\u00a0", "<b>1</b>"],
    ["7", "", "0.5"],
    ["", "", ""],
  ]);
  // A search term that looks like a placeholder must come out as it was typed.
  await list({ FEATURES: [], searchTerm: "%s", additionalMessage: "Look elsewhere" });
  expect(panel.m_noResults.m_text).toBe("No results found for '%s'\n\nLook elsewhere");
  await list({ FEATURES: [], searchTerm: "" });
  expect(panel.m_noResults.m_text).toBe("No features found in visible area");
  await signal("MVC.Command.ShowInstanceList", null);
  expect(panelInSight()).toEqual(["SearchResults"]);
});

// The pairs are the state before and after the pick: 2 and 3 go down to 1, while 1 and 0 stay as
// they are.
test("a picked element is shown as it came, also when the list has changed; the view stops following the position", async () => {
  for (const [before, after] of [
    [2, 1],
    [3, 1],
    [1, 1],
    [0, 0],
  ]) {
    appState[APPSTATE_GPS_State] = before;
    await list({});
    takeSent();
    pane.m_listOfPanels.SearchResults.m_listView.SelectItem(1, 0);
    // The list is emptied between the tap and the delayed step. The activation must carry the
    // record picked then, not look it up again by its position.
    await list({ FEATURES: [] });
    host.runDelayed();
    await settled();
    const { type, data } = FEATURES[1];
    expect(takeSent().at(-1)).toEqual(["Activation", { type, data }]);
    expect(appState[APPSTATE_GPS_State]).toBe(after);
  }
  // A state that can't be read keeps nobody from it.
  host.answers.executeMobileVylPluginAction = () => JSON.stringify({ responseType: -1 });
  await list({});
  pane.m_listOfPanels.SearchResults.m_listView.SelectItem(0, 0);
  host.runDelayed();
  await settled();
  expect(names()).toContain("Activation");
});

test("while the host searches, nothing shows beneath the spinner; what was there comes back, with its classes", async () => {
  const CLASSINFO = [{ caption: "All" }, { caption: "Pumps" }];
  await signal("MVC.Command.ShowInstanceList", { FEATURES: [{ label: "P-1" }], CLASSINFO });
  const inSight = () => [panelInSight(), pane.m_presetDropdown.m_visible];
  expect(inSight()).toEqual([["SearchResults"], true]);
  // Shown twice but hidden once: the second message must not replace the remembered panel with
  // "nothing in sight", nor ask for a second hiding.
  for (const _ of [1, 2]) await signal("MVC.Command.ShowProgressDialog", { message: "Searching" });
  expect(inSight()).toEqual([[], false]);
  await signal("MVC.Command.HideProgressDialog");
  expect(inSight()).toEqual([["SearchResults"], true]);

  // A list that arrives meanwhile takes the place of the remembered one, and the classes of the
  // old results don't come back with it.
  await signal("MVC.Command.ShowProgressDialog", { message: "Searching" });
  await signal("MVC.Command.ShowSuggestions", { FEATURES: [] });
  await signal("MVC.Command.HideProgressDialog");
  expect(inSight()).toEqual([["Suggestions"], false]);
});

test("who waits for results in vain can try again, but not while the host is at it, nor when nobody waits any more", async () => {
  // Searches with the return key, lets `since` happen, then runs the delayed steps so that the
  // waiting is over.
  const isUnavailable = async (since: () => unknown) => {
    pane._OnSearchValueChange("pump", false, true, false);
    await since();
    await settled();
    host.runDelayed();
    await settled();
    return findUnavailable(pane.m_listOfPanels.SearchResults) !== null;
  };
  // The cases share one pane. The second is false although the first left the notice there, so a
  // new search takes it away; the last shows that clearing doesn't stop later searches from giving
  // up.
  expect(await isUnavailable(() => {})).toBe(true);
  expect(await isUnavailable(() => signal("Orvendel.Message.SearchStarted"))).toBe(false);
  expect(await isUnavailable(() => pane.ClearSearchValue())).toBe(false);
  expect(await isUnavailable(() => {})).toBe(true);
});

test("recent searches wait for the end of a running search; a tap on one searches again", async () => {
  await signal("MVC.Command.ShowProgressDialog", { message: "Searching" });
  // Results may come up during the search, but the recent searches that follow are held back until
  // the progress ends.
  await list({});
  await signal("MVC.Command.ShowRecentSearchHistory", { items: [{ MvcLabel: "pump" }] });
  expect(panelInSight()).toEqual(["SearchResults"]);
  await signal("MVC.Command.HideProgressDialog");
  expect(panelInSight()).toEqual(["RecentSearchHistory"]);
  takeSent();
  const panel = pane.m_listOfPanels.RecentSearchHistory;
  // The row is made and filled through the panel's own hooks, as its list would do it.
  const row = panel.CreateItem();
  panel.ConfigureItem(row, 0, 0);
  expect(row.m_text.m_text).toBe("'pump'");
  row.OnPressGesture();
  expect(searches()).toEqual(['list "pump", open']);
});

test("where the host says that the drawer covers what was asked for, the one in sight closes", async () => {
  for (const id of ["modelViewer", "redlineViewer"]) {
    frontstage.id = id;
    // Opened in each round, since the round before has closed it.
    drawer.control.Open();
    await signal("MVC.Command.FocusToMap");
    expect(drawer.isOpen, id).toBe(false);
  }
});
