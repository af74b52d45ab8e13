/*
 * Checks the sample models' descriptions against the rules that Model relies on, then the answers
 * Model gives from them. The consistency test runs once for each id in modelIds; the later ones
 * mostly load one model by name and expect exact names and counts, so a change to the sample data
 * can break them. What a model is asked goes through loadModel, which has to be awaited first.
 */
import { describe, expect, test } from "vitest";
import { isEmpty } from "./bounds.ts";
import { loadModel, modelIds, modelOfFile, modelOfView } from "./models.ts";

describe.each(modelIds)("the model %s", (id) => {
  test("is consistent", { timeout: 30_000 }, async () => {
    const model = await loadModel(id);
    const { elements, levels, classes, views, groups, presets, route } = model.description;
    const levelIds = new Set(levels.map((level) => level.id));
    const classIds = new Set(classes.map(({ id }) => id));
    // A set drops duplicates, so equal sizes mean unique ids. Model keeps elements and their
    // computed bounds by id: two elements with one id would share the bounds of whichever was
    // asked first.
    expect(new Set(elements.map((element) => element.id)).size).toBe(elements.length);
    expect(
      elements.filter(({ levelId, classId }) => !levelIds.has(levelId) || !classIds.has(classId)),
    ).toEqual([]);
    // Bounds stay empty for an element without shapes, but also for a pipe with a single point, as
    // only stretches between two points count.
    expect(elements.filter((element) => isEmpty(model.boundsOf(element)))).toEqual([]);
    // Whoever turns things on and off names both in one list.
    expect([...levelIds].filter((id) => classIds.has(id))).toEqual([]);
    const named = [
      ...views.flatMap(({ hiddenLevelIds = [] }) => hiddenLevelIds),
      ...presets.flatMap((p) => p.levelIds),
    ];
    expect(named.filter((levelId) => !levelIds.has(levelId))).toEqual([]);
    // Each group has members, and those that one of them names are the same.
    for (const { label } of groups) {
      // Goes there and back: groupsOf gives the member's values, and elementsOf has to find the
      // member again by them. A group without members leaves undefined here, which fails as well.
      const member = elements.find((element) =>
        model.groupsOf(element).some((group) => group.label === label),
      );
      const group = member && model.groupsOf(member).find((group) => group.label === label);
      expect(member && group && model.elementsOf(group).includes(member)).toBe(true);
    }
    expect(route.length).toBeGreaterThan(1);
  });
});

test("a view's number leads to its model", async () => {
  for (const id of modelIds) {
    const { views } = (await loadModel(id)).description;
    expect(new Set(views.map((view) => view.id)).size).toBe(views.length);
    // Also keeps numbers apart across models: modelOfView gives one id for a number, so if two
    // models shared it, one of them would fail here.
    expect(views.map((view) => modelOfView(view.id))).toEqual(views.map(() => id));
  }
  expect([-1, 0, 99, 900].map(modelOfView)).toEqual([undefined, undefined, undefined, undefined]);
});

test("the large model has 20,000 elements", async () => {
  expect((await loadModel("plant")).description.elements).toHaveLength(20_000);
});

describe("a search", () => {
  const names = async (query: string, options = {}) =>
    (await loadModel("street")).search(query, options).map(({ name }) => name);

  // The words may be found in different places: "closed" isn't in the valve's name, so it comes
  // from its class or facts.
  test("wants every word, in names, classes or facts", async () => {
    expect(await names("gate closed")).toEqual(["Gate valve GV-13"]);
    expect((await names("VALVE")).length).toBe(8);
    expect(await names("no such thing")).toEqual([]);
  });

  test("puts names first that begin with it, and stops at the limit", async () => {
    expect((await names("manhole"))[0]).toBe("Manhole MH-101");
    expect(await names("manhole", { limit: 2 })).toHaveLength(2);
  });

  // A writing is left out by its class's icon, "point-text", unless includeTexts is set; isScenery
  // leaves an element out in either case.
  test("finds writings only when asked, and scenery never", async () => {
    expect(await names("basin")).toEqual([]);
    expect(await names("basin", { includeTexts: true })).toEqual(["Harbour Basin"]);
  });
});

// Categories stand in the order in which the class's properties first name them. Null gathers
// properties without a category and facts that the class doesn't list.
test("facts come by category, in the class's order", async () => {
  const model = await loadModel("pumpHouse");
  const [pump] = model.search("Pump P-101");
  const facts = model.factsOf(pump);
  expect(facts.map(({ name }) => name)).toEqual(["Identity", "Technical Data", "Maintenance", null]);
  expect(facts[0].facts[0]).toEqual({ name: "Tag", label: "Tag", value: "P-101" });
});

test("a group's numbers may be typed", async () => {
  const model = await loadModel("street");
  const typed = (value: string) =>
    model.elementsOf({ label: "Diameter", attributes: [{ alias: "Diameter (mm)", value }] }).length;
  expect(typed("1e2")).toBe(typed("100"));
  // Without this the line above would also hold if neither text found anything, for instance after
  // the label "Diameter (mm)" had changed.
  expect(typed("100")).toBeGreaterThan(0);
  expect(typed("101")).toBe(0);
});

test("files lead to models", () => {
  expect(
    ["/device/Models/Pump House.vornix", "Site Overview.vornix", "Loop East.vornix"].map(modelOfFile),
  ).toEqual(["pumpHouse", "street", "plant"]);
});
