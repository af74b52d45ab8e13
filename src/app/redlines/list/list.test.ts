/*
 * Drives a RedlineContainer with simulated host messages and checks ticks, order, enabled tools
 * and deletion. Each test starts with a fresh pane that holds the same three redlines. The helpers
 * work on the shared `pane` variable, and `list` delivers a new list to it. The last test needs no
 * pane and calls sortRedlines directly.
 */
import { beforeEach, expect, test } from "vitest";
import { signal, takeRequests } from "../../../../test/support/hostRequests.ts";
import { host } from "../../../../test/support/kitHost.ts";
import { resetPanes, takeSent } from "../../../../test/support/paneHost.ts";
import { panes } from "../../controls/panes.ts";
import type { RedlineRecord } from "../records.ts";
import { RedlineContainer } from "./RedlineContainer.ts";
import { sortOptions, sortRedlines } from "./sorting.ts";

/**
 * By title, ignoring case, these come as A, b, c; by newest date as c (May), b (March), A (no
 * date).
 */
const redlines: RedlineRecord[] = [
  { id: 1, name: "r1", title: "b", creationDate: "2025-03-04T08:12:40.000" },
  { id: 2, name: "r2", title: "A" },
  { id: 3, name: "r3", title: "c", creationDate: "2025-05-04T08:12:40.000Z" },
];
const uploaded = { extraData: { hidden: [{}, { AutoUploadFolder: "F1" }] } };

let pane: RedlineContainer;
const list = async (records: unknown) => {
  await signal("MVC.Command.ShowRedlineList", records);
  for (const request of takeRequests()) {
    // Stored settings are answered with null, as if nothing had been saved; other requests stay
    // unanswered.
    if (/LocalState/.test(request.name)) await request.succeed({ value: null });
  }
};
/**
 * The default is evaluated at each call, so it reads the pane that beforeEach put in last.
 */
const titles = (records = pane.GetCheckedRedlines()) => records.map(({ title }) => title);
/**
 * Clicks in the order of the pane's list, not of the names given, and passes over names that
 * aren't listed.
 */
const tick = (...names: string[]) => {
  for (const redline of pane.GetRedlines()) {
    if (names.includes(String(redline.name))) pane.OnCheckboxClicked(redline);
  }
};
const tools = () => [pane.m_deleteButton, pane.m_uploadButton, pane.m_sortButton].map((b) => b.IsEnabled());

/** Answers the question. */
function pick(key: string): void {
  // The third argument of the recorded call is the dialog's id, which the lookup of its callback
  // needs.
  const [[, , id]] = host.take("createSpecialDialog");
  const call = host.layer.__getMobileVylScriptIntegerObjectInterfaceValueString(-4, `${id} _OnOptionPicked`);
  host.layer.__getMobileVylScriptBooleanObjectInterfaceValueString(call as number, key);
}

beforeEach(async () => {
  resetPanes();
  pane = panes.redlines.replace(() => new RedlineContainer()) as RedlineContainer;
  host.take();
  await list(redlines);
});

test("what is ticked stays ticked, whatever the order or the list, and is deleted by name", async () => {
  expect(titles([...pane.GetRedlines()])).toEqual(["A", "b", "c"]);
  tick("r1");
  expect([pane.m_header.GetText(), pane.m_checkboxOverride.GetState()]).toEqual([
    "1 redlines selected",
    null,
  ]);
  pane.m_sortButton.sortOpt = sortOptions.newestFirst;
  pane.SortRedlines();
  expect([titles([...pane.GetRedlines()]), titles()]).toEqual([["c", "b", "A"], ["b"]]);

  // This list lacks r3 and brings r4. The tick on r1 was set before it came and has to survive it.
  await list([...redlines.slice(0, 2), { id: 4, name: "r4", title: "0" }]);
  tick("r4");
  expect(titles()).toEqual(["0", "b"]);
  // Drops what was sent before, so that the deletion stands alone in the comparison below.
  takeSent();
  pane.OnDeleteButtonPressed();
  pick("OK");
  expect(takeSent()).toEqual([["DeleteMultipleMarkups", { deletedRedlines: ["r4", "r1"] }]]);
});

test("redlines that go to a folder of their own aren't shared together with others", async () => {
  // Only r2 and r3 get the folder. Ticked as a pair they can be uploaded; adding r1, which has
  // none, turns the upload button off while deletion stays possible.
  await list(redlines.map((redline, i) => (i > 0 ? { ...redline, ...uploaded } : redline)));
  expect(tools()).toEqual([false, false, true]);
  tick("r2", "r3");
  expect(tools()).toEqual([true, true, true]);
  tick("r1");
  expect(tools()).toEqual([true, false, true]);
  await list(null);
  expect([tools(), pane.m_noRedlines.m_visible]).toEqual([[false, false, false], true]);
});

test("redlines without a date come last, whichever way the others go", () => {
  // Both x and y count as undated, y because its date can't be read, and they keep their order in
  // either direction.
  const undated = { title: "x" };
  const all = [
    undated,
    ...redlines.filter(({ creationDate }) => creationDate),
    { title: "y", creationDate: "?" },
  ];
  expect(titles(sortRedlines(all, sortOptions.newestFirst))).toEqual(["c", "b", "x", "y"]);
  expect(titles(sortRedlines(all, sortOptions.oldestFirst))).toEqual(["b", "c", "x", "y"]);
});
