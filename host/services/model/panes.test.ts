/*
 * Sends requests through `answer`, as a pane would, and checks the signals that come back as well
 * as what the shared `session` holds afterwards. `send` begins a new list of signals each time, so
 * what it returns belongs to one request. Before each test the session is closed and the model
 * opened anew with the display of its first view, so no test starts from another's choice of
 * layers. Within a test the order counts: the history needs the search before it, and the second
 * highlight is added to the first.
 */
import { beforeAll, beforeEach, expect, test, vi } from "vitest";
import { memoryStore } from "../../../test/support/memoryStore.ts";
import { describeElement } from "../../model/elementInfo.ts";
import type { Model } from "../../model/Model.ts";
import { Display, session } from "../../model/session.ts";
import { answer, loadServices } from "../index.ts";
import type { ServiceContext } from "../service.ts";

let signals: [type: string, data: any][] = [];
let model: Model;
const store = memoryStore();
const context: ServiceContext = {
  store,
  state: store,
  // The round trip through JSON takes a picture of the data at this moment, so later changes to
  // the same objects don't show in the record. It also drops undefined properties and turns
  // missing data into null.
  signal: (type, data) => signals.push([type, JSON.parse(JSON.stringify(data ?? null))]),
  // The length asked for is ignored, but a timer still ends in a later turn: requests sent
  // together have all begun before one of them goes on.
  delay: () => new Promise((resolve) => setTimeout(resolve)),
};

// What nobody has asked for.
vi.stubGlobal("__onMobileVylMessageReceived", () => {});

beforeAll(loadServices);
beforeEach(async () => {
  session.close();
  store.clear("");
  model = (await session.open("pumpHouse")) as Model;
  session.setDisplay(new Display(model.description.views[0]));
  // Comes last, so that nothing signalled while the model opens is counted.
  signals = [];
});

async function send(type: string, data?: unknown): Promise<[type: string, data: any][]> {
  // A new array, not an emptied one: `signal` looks the variable up at each push, and lists
  // returned earlier stay as they were.
  signals = [];
  expect(await answer(type, data, context)).toMatchObject({ status: "success" });
  return signals;
}
const search = (query: string, more = {}) =>
  send("MVC.Request.Search", { action: "query", query, limit: false, page_length: 1000, ...more });
const names = (features: any[]) => features.map(({ data }) => data.displayLabel);

test("typing suggests, the return key lists by classes, and a row leads to its element", async () => {
  const [[suggested, suggestions]] = await search("valve", { limit: true, page_length: 5 });
  expect([suggested, suggestions.FEATURES.length]).toEqual(["MVC.Command.ShowSuggestions", 5]);

  const [[listed, list]] = await search("p-101", { openSearchDrawer: true });
  expect(listed).toBe("MVC.Command.ShowInstanceList");
  expect(names(list.FEATURES)).toEqual(["Pump P-101", "Cabinet C-2"]);
  // Two elements of two classes: the first caption counts all of them, and the others follow the
  // order of the model's classes.
  expect(list.CLASSINFO.map(({ caption }: any) => caption)).toEqual(["All (2)", "Pump (1)", "Cabinet (1)"]);
  expect(list).toMatchObject({ searchTerm: "p-101", openSearchDrawer: true });

  await send("MVC.Request.Activation", list.FEATURES[0]);
  expect(session.selected?.name).toBe("Pump P-101");
  const [[, { items }]] = await send("MVC.Request.RecentSearchHistory", { query: "" });
  expect(items[0]).toEqual({ MvcLabel: "p-101", MvcLabel2: "" });
});

test("a newer search drops the one before; a cancelled one tells nothing", async () => {
  signals = [];
  // The second request takes the first one's place in `running` while the first still waits in its
  // delay. The first then finds another search there and returns without a signal.
  await Promise.all([
    answer("MVC.Request.Search", { query: "pump" }, context),
    answer("MVC.Request.Search", { query: "motor" }, context),
  ]);
  expect(signals.map(([, { searchTerm }]) => searchTerm)).toEqual(["motor"]);
  signals = [];
  // `rangeQuery` marks this as a search of the visible area, the only kind that a cancel of type
  // "view_search" drops.
  const running = answer("MVC.Request.Search", { query: "", rangeQuery: true }, context);
  await answer("Orvendel.Message.CancelSearch", { type: "view_search" }, context);
  // A cancelled search still resolves. Without waiting for it, the check could come before a wrong
  // signal does.
  await running;
  expect(signals).toEqual([]);
});

test("layers: the tree shows what the view shows, and changes apply to levels, classes and inverted items", async () => {
  const [[, { filters, presets }]] = await send("Orvendel.Message.LoadViewFilters", {});
  const [levels, , surroundings] = filters;
  // Null is neither on nor off: at least "top" below it is hidden.
  expect([levels.isChecked, surroundings.isChecked]).toEqual([null, false]);
  expect(levels.children.find(({ id }: any) => id === "top").isChecked).toBe(false);
  expect(presets.map(({ isSelected }: any) => isSelected)).toEqual([false, false]);

  const piping = { ...levels.children.find(({ id }: any) => id === "piping"), isChecked: false };
  const inverted = surroundings.invertedItems.map((item: any) => ({ ...item, isChecked: false }));
  await send("Orvendel.Message.SetViewFilters", {
    filters: [
      { ...levels, isChecked: false },
      piping,
      { ...surroundings, isChecked: true, invertedItems: inverted },
    ],
    INVERTED_ITEMS: true,
    extraLevels: [],
  });
  // The set is compared as a whole, so a level hidden beyond these four would fail the test too.
  expect(session.display?.hiddenLevels).toEqual(new Set(["outside", "top", "frontWalls", "piping"]));
  expect(session.display?.hiddenClasses).toContain("wall");
  // The search passes over what the display doesn't show, so hiding the piping takes the valves
  // out of the list.
  expect(names((await search("valve"))[0][1].FEATURES)).toEqual([]);
});

test("a preset that is in force is marked, but only for a pane that asks with data", async () => {
  const { levels, presets } = model.description;
  // Both sides are set, the preset's levels on and the remaining ones off, so that the display
  // matches the preset exactly.
  const off = levels.map(({ id }) => id).filter((id) => !presets[0].levelIds.includes(id));
  session.display?.setShown(presets[0].levelIds, true);
  session.display?.setShown(off, false);
  const marks = async (data?: object) =>
    (await send("Orvendel.Message.LoadViewFilters", data))[0][1].presets.map(
      (preset: any) => preset.isSelected,
    );
  expect(await marks({ leaveRedlines: true })).toEqual([true, false]);
  expect(await marks()).toEqual([false, false]);
});

test("attribute groups: one of an element at a time, reported first without a mark", async () => {
  const [valve] = model.search("Gate valve GV-11");
  session.select(valve);
  const [group] = describeElement(model, valve, null).attribute_groups;
  expect(group).toMatchObject({ label: "Diameter", attributes: [{ value: 400 }], selected: false });

  const shown = { instance_info: valve.id, definition: group, is_manual: false };
  const reports = await send("Orvendel.Message.ShowAttributeGroup", shown);
  expect(reports.map(([, { instanceHilite, count }]) => [instanceHilite?.label, count])).toEqual([
    [undefined, 1],
    ["Diameter", 1],
  ]);
  expect([...session.highlights.values()][0].elements).toContain(valve);

  // Typed values are text: "6e2" must be read as the number 600 to find the pipe.
  const typed = { label: "Diameter", attributes: [{ alias: "Diameter (mm)", value: "6e2" }] };
  const [[, { hilites }]] = await send("Orvendel.Message.ShowAttributeGroup", {
    definition: typed,
    is_manual: true,
  });
  expect(Object.values(hilites).map((hilite: any) => hilite.is_manual)).toEqual([false, true]);
  expect([...session.highlights.values()][1].elements.map(({ name }) => name)).toContain("Pipe S-0");

  await send("Orvendel.Message.HideAttributeGroups", shown);
  // `hilites` was taken before the first group was hidden and names it again. That does no harm:
  // the count still ends at 0.
  const [[, last]] = await send("Orvendel.Message.HideAttributeGroups", Object.values(hilites));
  expect([last.count, session.highlights.size]).toEqual([0, 0]);
});

test("measured values have as many decimals as the user wants", async () => {
  const valuesWith = async (precision: number) => {
    store.set("localState.Orvendel.precision_preference", precision);
    await send("Orvendel.Message.UpdatePrecision", {});
    return model.description.elements.flatMap((element) =>
      Object.values(describeElement(model, element, null).instance.Data),
    );
  };
  const own: unknown[] = await valuesWith(9);
  const isMeasured = (value: unknown) => typeof value === "number" && !Number.isInteger(value);
  // Without a measured value among them, the comparison below would pass and prove nothing about
  // rounding.
  expect(own.some(isMeasured)).toBe(true);
  // Only fractions change, and they become text: 1.23456 would be "1.2346", while a whole 400
  // stays a number.
  const expected = own.map((value) => (isMeasured(value) ? Number(value).toFixed(4) : value));
  expect(await valuesWith(4)).toEqual(expected);
  // Clearing the store before the next test doesn't send this message, so the precision is put
  // back here.
  await valuesWith(9);
});
