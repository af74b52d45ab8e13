/*
 * Drives a real pane from both ends: signals play the host's messages, and direct calls play the
 * user's taps and choices. The results are read from the records in m_filters, which change in
 * place, and from the requests that the pane has sent. Most tests start with the same three
 * sections, so positions 0, 1 and 2 mean the group, the single level and the section with inverted
 * items.
 */
import { beforeEach, expect, test } from "vitest";
import { signal } from "../../../../test/support/hostRequests.ts";
import { host } from "../../../../test/support/kitHost.ts";
import { drawer, resetPanes, takeSent } from "../../../../test/support/paneHost.ts";
import { MobileVylUiTextView } from "../../../framework/ui.ts";
import { panes } from "../panes.ts";
import { SetTextColorFromItemData } from "./filterRows.ts";
import type { Filter, FilterState } from "./filters.ts";
import { ViewFiltersContainer } from "./ViewFiltersContainer.ts";

let pane: ViewFiltersContainer;

// The pane must be kept in the registry, since the message handlers look it up there; without
// that, a signal would reach no pane.
beforeEach(() => {
  resetPanes();
  pane = new ViewFiltersContainer();
  panes.viewFilters.keep(pane);
  drawer.AddDrawerItem(pane);
});

/**
 * One letter serves as both ids: presets find a layer by id, while the host's new states go by
 * uniqueId.
 */
const level = (id: string, isChecked: FilterState): Filter => ({
  type: "level",
  id,
  uniqueId: id,
  isChecked,
});
/** A group with three rows, a level by itself, and a section that hides what it lists. */
const load = (presets: object[] = [], rows: FilterState[] = [true, true, true]) =>
  signal("Orvendel.Message.ViewFiltersLoaded", {
    filters: [
      {
        type: "group",
        id: "g",
        uniqueId: "g",
        isChecked: true,
        children: rows.map((isChecked, index) => level("abc"[index], isChecked)),
      },
      { ...level("d", true), children: [] },
      {
        type: "hide",
        id: "h",
        uniqueId: "h",
        isChecked: false,
        children: [],
        invertedItems: [level("i", true)],
      },
    ],
    presets,
  });
/**
 * The group's own state comes first, then those of its rows in order.
 */
const groupState = () => {
  const [{ isChecked, children = [] }] = pane.m_filters;
  return [isChecked, ...children.map((row) => row.isChecked)];
};
/** What was sent: the ids with their states. */
const takeChanges = () =>
  takeSent()
    .filter(([name]) => name === "SetViewFilters")
    .map(([, { filters, INVERTED_ITEMS, extraLevels }]) => ({
      filters: Object.fromEntries(filters.map(({ id, isChecked }: Filter) => [id, isChecked])),
      INVERTED_ITEMS,
      extraLevels,
    }));

test("a group follows its rows, and its rows follow it", async () => {
  await load();
  // Undefined taps the group itself. With b off, two of three rows are on, so the group is null;
  // tapping it then turns everything on, and the next tap turns everything off. One row on gives
  // null again, and none gives false.
  const taps: [position: number | undefined, states: FilterState[]][] = [
    [1, [null, true, false, true]],
    [undefined, [true, true, true, true]],
    [undefined, [false, false, false, false]],
    [0, [null, true, false, false]],
    [0, [false, false, false, false]],
  ];
  for (const [position, states] of taps) {
    pane.OnCheckboxClicked(0, position);
    expect(groupState()).toEqual(states);
  }
  // Only the group and the tapped row are sent, not the rows that stayed as they were.
  expect(takeChanges()[0]).toEqual({
    filters: { g: null, b: false },
    INVERTED_ITEMS: false,
    extraLevels: [],
  });
});

test("what a section hides is sent inside its record", async () => {
  await load();
  pane.OnCheckboxClicked(2);
  // Skips the first request and takes the data of the second. Turning the section on turns "i"
  // off, but "i" is no entry of its own in the list.
  const [, [, { filters, INVERTED_ITEMS }]] = takeSent();
  expect([INVERTED_ITEMS, filters[0].isChecked, filters[0].invertedItems[0].isChecked]).toEqual([
    true,
    true,
    false,
  ]);
});

/**
 * A function, so that each load gets fresh records, as from the host.
 */
const presets = () => [
  { displayName: "Pipes", filters: ["a"], levels: [7], isSelected: true },
  { displayName: "All", filters: ["a", "b", "c", "d"] },
];
const presetNames = () => pane.m_presets.map(({ displayName }) => displayName);

test("a marked preset is applied; the first change by hand makes one of its own, which keeps the layers", async () => {
  await load(presets());
  // "Pipes" names only "a": one row of three is on, so the group becomes null, and "d" goes off.
  // The "hide" section is neither level, class nor group, so it isn't sent.
  expect(takeChanges()).toEqual([
    { filters: { a: true, b: false, c: false, g: null, d: false }, INVERTED_ITEMS: false, extraLevels: [7] },
  ]);
  // Two requests follow: the new preset first repeats the layers in force, then the tapped level
  // is sent alone.
  pane.OnCheckboxClicked(1);
  expect(takeChanges().map(({ filters }) => filters)).toEqual([
    { a: true, b: false, c: false, g: null, d: false },
    { d: true },
  ]);
  expect(presetNames()).toEqual(["Custom", "Pipes", "All"]);
  // On and off again: off it stays, also when the preset is chosen once more.
  pane.OnCheckboxClicked(1);
  pane.OnCheckboxClicked(1);
  pane.OnCheckboxClicked(1);
  // "Custom" now stands first, so 2 is "All", which turns "d" on. Going back to 0 must bring back
  // the "d" that was switched off by hand.
  pane.OnPresetSelected(2);
  pane.OnPresetSelected(0);
  expect(pane.m_filters[1].isChecked).toBe(false);
  pane.OnPresetSelected(2);
  // A change under "All" starts from its layers, so "b" and "c" stay on, and "Custom" is replaced,
  // not added twice.
  pane.OnCheckboxClicked(0, 0);
  expect([presetNames(), groupState()]).toEqual([
    ["Custom", "Pipes", "All"],
    [null, false, true, true],
  ]);
});

test("without a preset in force, a change by hand leaves the other layers as they are", async () => {
  // No preset is marked, so loading sends nothing. "d" stays on after the tap although "Pipes"
  // doesn't name it.
  await load([{ displayName: "Pipes", filters: ["a"] }], [true, false, true]);
  expect(takeChanges()).toEqual([]);
  pane.OnCheckboxClicked(0, 0);
  expect([groupState(), pane.m_filters[1].isChecked]).toEqual([[null, false, false, true], true]);
});

test("the host's new states: a mixed group leaves its rows alone", async () => {
  await load();
  // Null for the group touches only the group, and "b" is changed by its own entry. False, in the
  // next signal, goes down to the rows, and an id that nobody has is passed over.
  await signal("Orvendel.Message.RefreshViewFilterStates", { g: null, b: false });
  expect(groupState()).toEqual([null, true, false, true]);
  await signal("Orvendel.Message.RefreshViewFilterStates", { g: false, d: false, unknown: true });
  expect([groupState(), pane.m_filters[1].isChecked]).toEqual([[false, false, false, false], false]);
  // States that came from the host aren't sent back to it.
  expect(takeChanges()).toEqual([]);
});

test("another saved view: the preset's levels are told once more, then the new filters are asked for", async () => {
  await load(presets());
  takeSent();
  await signal("Orvendel.Message.SavedViewChanged", {});
  const sent = takeSent();
  expect(sent.map(([name]) => name)).toEqual([
    "CancelSearch",
    "SetViewFilters",
    "ForceViewRefresh",
    "StartTool",
    "LoadViewFilters",
  ]);
  // The filters are already emptied when this is sent, so the list is empty and only the preset's
  // level 7 is left to tell.
  expect([sent[1][1], sent[4][1]]).toEqual([
    { filters: [], INVERTED_ITEMS: false, extraLevels: [7] },
    { leaveRedlines: true },
  ]);
  // Once out of the drawer the pane is no longer found, and the same messages must cause no
  // requests.
  drawer.RemoveDrawerItem(pane);
  await signal("Orvendel.Message.SavedViewChanged", {});
  await load(presets());
  expect([takeSent(), panes.viewFilters.find()]).toEqual([[], null]);
});

test("a redline's new title leaves the chosen preset alone; another view doesn't", async () => {
  const presets = () => [
    { displayName: "All", filters: ["a", "b", "c", "d"] },
    { displayName: "One", filters: ["a"] },
  ];
  await load(presets());
  pane.m_presetDropdown.SelectOption(1);
  pane.OnCheckboxClicked(0, 1);
  // Empties the list of requests, so that the check below sees only what the second load sends.
  takeSent();
  await load(presets());
  expect([pane.m_selectedPreset?.displayName, takeChanges()]).toEqual(["Custom", []]);

  // What the presets name may have changed, and the host may mark another one.
  const [all, one] = presets();
  await load([all, { ...one, filters: ["a", "c"] }]);
  // The changed "One" names "a" and "c", so "b" alone is off and the group is mixed.
  pane.m_presetDropdown.SelectOption(2);
  expect(groupState()).toEqual([null, true, false, true]);
  await load([{ ...all, isSelected: true }, one]);
  expect([pane.m_selectedPreset?.displayName, groupState()]).toEqual(["All", [true, true, true, true]]);
  // After this refresh the same presets no longer restore the choice; only a marked one is taken
  // up again.
  pane.Refresh(true);
  await load(presets());
  expect(pane.m_selectedPreset).toBeNull();
  await load([{ ...all, isSelected: true }, one]);
  expect(pane.m_selectedPreset).toMatchObject({ displayName: "All" });
});

test("without filters a text says so; odd records are shown as far as they go", async () => {
  await signal("Orvendel.Message.ViewFiltersLoaded");
  expect([pane.m_noFilters.m_visible, pane.m_listView.m_visible, pane.m_presetDropdown.m_visible]).toEqual([
    true,
    false,
    false,
  ]);
  const text = new MobileVylUiTextView();
  const colors = [{ r: 255, g: 0, b: 0 }, 0, undefined, 0x12345678].map((textColor) => {
    SetTextColorFromItemData(text, { textColor });
    // Makes the number unsigned, so that a packed colour with its top bit set compares equal: -1
    // becomes 0xffffffff.
    return text.m_textColor >>> 0;
  });
  expect(colors).toEqual([0xff0000ff, 0xffffffff, 0xffffffff, 0x12345678]);
  // A group without rows or ids, and a level without a state. Position 5, tapped below, has no
  // section at all; none of this may leave anything in the host's log.
  await signal("Orvendel.Message.ViewFiltersLoaded", {
    filters: [{ type: "group" }, { type: "level", id: 1 }],
  });
  for (const section of [0, 1]) pane.ConfigureSectionHeader(pane.CreateSectionHeader(), section);
  pane.OnCheckboxClicked(0);
  pane.OnCheckboxClicked(5);
  expect(host.takeLog()).toEqual([]);
});
