/*
 * Checks two promises that several panes share: odd entries in the host's lists don't spoil the
 * good ones, and a refused request leaves a notice from which people can try again. Each case sets
 * up its pane, gets the host's answer or message to it, and returns the list to be looked at.
 * Panes that are to hear a message are first kept in the registry, since the handlers look for
 * them there. The assertions are then the same for every case.
 */
import { beforeEach, expect, test } from "vitest";
import { signal, takeRequest } from "../../../test/support/hostRequests.ts";
import { drawer, resetPanes } from "../../../test/support/paneHost.ts";
import { findUnavailable } from "../../OstrelUi/widgets/UnavailableView.ts";
import type { ActiveAttributeGroupsContainer } from "./attributeGroups/ActiveAttributeGroupsContainer.ts";
import { panes } from "./panes.ts";
import { SavedViewContainer } from "./savedViews/SavedViewContainer.ts";
import { SearchContainer } from "./search/SearchContainer.ts";
import { ViewFiltersContainer } from "./viewFilters/ViewFiltersContainer.ts";

beforeEach(resetPanes);

/** Each lists the one record of those that the host sends. */
const lists: Record<string, (records: (object | null)[]) => Promise<{ length: number }>> = {
  // The saved views come as the answer to the pane's own request, so no registry is needed here.
  async "saved views"(viewList) {
    const pane = new SavedViewContainer("/device/a");
    pane.Refresh();
    await takeRequest("RequestViewList").succeed({ viewList });
    return pane.m_savedViews;
  },
  async results(FEATURES) {
    const pane = new SearchContainer();
    panes.search.keep(pane);
    await signal("MVC.Command.ShowInstanceList", { FEATURES });
    return pane.m_listOfPanels.SearchResults.m_data;
  },
  async "recent searches"(items) {
    const pane = new SearchContainer();
    panes.search.keep(pane);
    await signal("MVC.Command.ShowRecentSearchHistory", { items });
    return pane.m_listOfPanels.RecentSearchHistory.m_data;
  },
  // No pane is made beforehand: the message itself brings one into the drawer.
  async highlights(hilites) {
    await signal("Orvendel.Message.UpdateAttributeGroupForTab", { hilites, count: 1 });
    return (drawer.panes[0] as ActiveAttributeGroupsContainer).m_groups;
  },
  async "layers and their presets"(records) {
    const pane = new ViewFiltersContainer();
    panes.viewFilters.keep(pane);
    const group = { type: "group", children: records, invertedItems: records };
    await signal("Orvendel.Message.ViewFiltersLoaded", { filters: [null, group], presets: records });
    // Opening the group lists it together with its one proper child, which has no type. The null
    // beside the group and the odd entries within it are gone.
    expect(pane._ToggleFilter(0).map(({ type }) => type)).toEqual(["group", undefined]);
    return pane.m_presets;
  },
};

test.each(Object.entries(lists))(
  "what is no record keeps none of the others away: %s",
  async (_name, fill) => {
    // Of null, a record and a number, only the record may be left.
    expect(await fill([null, { id: "1", name: "A" }, 5 as never])).toHaveLength(1);
  },
);

test.each([
  [
    "search",
    "MVC.Request.Search",
    "MVC.Command.ShowInstanceList",
    () => {
      const pane = new SearchContainer();
      panes.search.keep(pane);
      pane._OnSearchValueChange("pump", false, true, false);
      return pane.m_listOfPanels.SearchResults;
    },
  ],
  [
    "layers",
    "LoadViewFilters",
    "Orvendel.Message.ViewFiltersLoaded",
    () => {
      const pane = new ViewFiltersContainer();
      panes.viewFilters.keep(pane);
      pane.Refresh();
      return pane.m_listView;
    },
  ],
])("a refused request for the %s says so, and people can try again", async (_name, request, answer, open) => {
  const list = open();
  // First whether the notice is there, then whether the list is visible; one must replace the
  // other.
  const shown = () => [findUnavailable(list) !== null, list.m_visible];
  await takeRequest(request).fail();
  expect(shown()).toEqual([true, false]);
  findUnavailable(list)?.Retry();
  // Fails unless the retry has sent the request anew. The notice has to go at once, before an
  // answer comes.
  takeRequest(request);
  expect(findUnavailable(list)).toBeNull();
  // One message serves both cases: the search reads `FEATURES` and the layers read `filters`.
  await signal(answer, { FEATURES: [{ id: "1" }], filters: [{ id: "1" }] });
  expect(shown()).toEqual([false, true]);
});
