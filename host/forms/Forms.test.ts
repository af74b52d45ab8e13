/*
 * Exercises `Forms` and `findOptions` without a browser, on one served pump whose form is built to
 * be ambiguous: two related objects share the type "S:Motor" and two tables share "S:Row". Each
 * test gets its own `Forms` over records in memory, serves the form, waits for it, and then reads
 * or changes values. Most of them look at the resulting record, the faults, or what is still there
 * when the form is served again.
 */
import { expect, test } from "vitest";
import { memoryRecords } from "../../test/support/memoryRecords.ts";
import type { ServedForm } from "./description.ts";
import { FormError, Forms } from "./Forms.ts";
import { findOptions } from "./optionQueries.ts";

const bound = (ElementId: string, Binding: string) => ({ DataBinding: { ElementId, Binding } });
/**
 * "Motor" and "Spare" differ only by alias, as do "Rows" and "Others", so a type alone never tells
 * which one is meant. "Old" is bound but missing from the schema.
 */
const pumpForm = {
  Controls: [],
  DataBindings: [
    bound("a", "Serial"),
    bound("b", "Motor.Power"),
    bound("c", "Spare.Power"),
    bound("d", "Old"),
  ],
  RelatedObjects: [
    { RelatedObject: { Type: "S:Pump" } },
    { RelatedObject: { Type: "S:Motor", Alias: "Motor" } },
    { RelatedObject: { Type: "S:Motor", Alias: "Spare" } },
    { RelatedObject: { Type: "S:Row", Alias: "Rows" } },
    { RelatedObject: { Type: "S:Row", Alias: "Others" } },
  ],
};
const siteForm = { Controls: [], RelatedObjects: [{ RelatedObject: { Type: "S:Site" } }] };

const pump: ServedForm = {
  id: "pump",
  definition: { Form: pumpForm },
  schema: {
    "S:Pump": {
      Serial: { type: "String", isRequired: true },
      Rows: { type: "Array" },
      Others: { type: "Array" },
    },
    "S:Motor": { Power: { type: "Double", max: 100 } },
    "S:Row": { Note: { type: "String" } },
    "S:Site": { Name: { type: "String" } },
  },
  record: {
    Serial: "P-1",
    Motor: { Power: 22 },
    Spare: { Power: 11 },
    Rows: [{ Note: "1" }, { Note: "2" }],
    Others: [{ Note: "x" }],
    Sites: [{ Name: "North" }, { Name: "South" }],
  },
  isStoredAtOnce: true,
};

/**
 * What is given replaces whole properties of the pump, not parts of them. `ready` is handed out
 * without waiting, so that a test can also act while the form is still being served. `kept` shows
 * what has been written to the records.
 */
function start(form: Partial<ServedForm> = {}) {
  const kept = new Map<string, unknown>();
  const forms = new Forms(memoryRecords(kept));
  const served = { ...pump, ...form };
  return { forms, served, ready: forms.serve(served), kept };
}

test("values are found by their full bindings, and tell when there is no such property", async () => {
  const { forms, ready } = start();
  await ready;
  const requests = [
    { Binding: "S:Pump.Serial", ElementId: "a" },
    { Binding: "S:Motor.Power", ElementId: "b" },
    { Binding: "S:Motor.Power", ElementId: "c" },
    { Binding: "S:Pump.Old", ElementId: "d" },
  ];
  // Elements b and c ask with the same binding, "S:Motor.Power". Only the element's own binding in
  // the form leads one to 22 and the other to 11.
  const { BoundData } = forms.read(requests, {});
  expect(BoundData.map(({ Value, DataType }) => [Value, DataType])).toEqual([
    ["P-1", "String"],
    [22, "Double"],
    [11, "Double"],
    [null, "None"],
  ]);
});

test("changes go to their own row of their own table, and are there again", async () => {
  const { forms, served, ready } = start();
  await ready;
  const change = (Binding: string, NonFullBinding: string, more: object) =>
    forms.change({ Binding, NonFullBinding, ...more });
  // Here `NonFullBinding` names the table and `arrayPosition` the row, counted from 0. Row 1 of
  // "Rows" becomes "two", and removing row 0 afterwards leaves it as the only one. "Others" gains
  // an empty row.
  await change("S:Row[arrayPosition=1];S:Row.Note", "Rows.Note", { Value: "two" });
  await change("S:Row[arrayPosition=0];S:Row.Note", "Others.Note", { Value: "y" });
  await change("S:Row", "Others", { Add: 1 });
  await change("S:Row", "Rows", { RemoveIndex: 0 });
  await change("S:Motor.Power", "Spare.Power", { Value: "12" });
  const wanted = { Rows: [{ Note: "two" }], Others: [{ Note: "y" }, {}], Motor: { Power: 22 } };
  expect(forms.record).toMatchObject({ ...wanted, Spare: { Power: "12" } });
  // Serving the same form again starts from the served record and must bring the stored changes
  // back. That works only if the served record itself was never changed, hence the check that it
  // still has two rows.
  await forms.serve(served);
  expect(forms.record).toMatchObject(wanted);
  expect(served.record.Rows).toHaveLength(2);
});

test("a record refuses what it can't take, and says why until something better comes", async () => {
  const { forms, ready } = start();
  await ready;
  const set = (Value: unknown) =>
    forms.change({ Binding: "S:Motor.Power", NonFullBinding: "Motor.Power", Value });
  // Not a number, above the maximum of 100, and of the wrong type. All three concern one property,
  // so they leave one fault, not three, and the record keeps 22.
  for (const wrong of ["many", 101, true]) await expect(set(wrong)).rejects.toThrow();
  expect(forms.faults).toHaveLength(1);
  expect(forms.record).toMatchObject({ Motor: { Power: 22 } });
  // Empty is accepted here because the power isn't required, and it clears the fault. The serial
  // number is required, so the same value is refused there.
  await set("");
  expect(forms.faults).toEqual([]);
  await expect(forms.change({ Binding: "S:Pump.Serial", Value: "" })).rejects.toThrow("empty");
  await expect(forms.change({ Binding: "S:Pump.Nothing", Value: 1 })).rejects.toThrow("no such");
});

test("a refused value is forgotten with its row, and when its form shows the record again", async () => {
  // The note becomes required, so that emptying it is refused and leaves a fault for each row.
  const { forms, ready } = start({
    schema: { ...pump.schema, "S:Row": { Note: { type: "String", isRequired: true } } },
  });
  await ready;
  const empty = (at: number, table: string) =>
    forms.change({
      Binding: `S:Row[arrayPosition=${at}];S:Row.Note`,
      NonFullBinding: `${table}.Note`,
      Value: "",
    });
  const rows = { Binding: "S:Row", NonFullBinding: "Rows" };
  for (const [at, table] of [
    [0, "Rows"],
    [1, "Rows"],
    [0, "Others"],
  ] as const) {
    await expect(empty(at, table)).rejects.toThrow("empty");
  }
  const counts = [forms.faults.length];
  // Takes the fault of this row along: 3 become 2. The former row 1 is now row 0 and its fault
  // must have moved with it, or the next removal wouldn't bring the count to 1. What remains
  // belongs to "Others".
  await forms.change({ ...rows, RemoveIndex: 0 });
  counts.push(forms.faults.length);
  await forms.change({ ...rows, RemoveIndex: 0 });
  counts.push(forms.faults.length);
  forms.read([], {});
  expect([...counts, forms.faults.length]).toEqual([3, 2, 1, 0]);
});

test("of several forms, each works on the record that its entry names", async () => {
  const { forms, ready } = start({
    definition: {
      Forms: [{ FormId: "site", Relationship: "Sites", Multiform: true, NumberOfForms: 2 }],
    },
    forms: { site: { Form: siteForm } },
  });
  await ready;
  // Instances count from 0, so 1 is the second site, "South".
  const south = { formId: "site", instanceNumber: 1 };
  await forms.change({ Binding: "S:Site.Name", Value: "South gate", ...south });
  // For this form `FullData` holds the one site it works on in place of the whole list.
  expect(forms.read([{ Binding: "S:Site.Name", ElementId: "" }], south)).toMatchObject({
    BoundData: [{ Value: "South gate" }],
    FullData: { Sites: { Name: "South gate" } },
  });
  expect(forms.record.Sites).toEqual([{ Name: "North" }, { Name: "South gate" }]);
});

test("where only a save keeps changes, what isn't saved goes, with its photos", async () => {
  const { forms, served, ready, kept } = start({ isStoredAtOnce: false });
  const unused: string[] = [];
  forms.onUnused = (paths) => unused.push(...paths);
  await ready;
  await forms.setMedia("photos", ["/a.jpg"]);
  await forms.save();
  await forms.change({ Binding: "S:Pump.Serial", Value: "P-2" });
  await forms.setMedia("photos", ["/b.jpg"]);
  // Nothing is unused yet: "/b.jpg" is in use, and "/a.jpg" returns if the change is dropped.
  expect(unused).toEqual([]);
  // Serving again drops what came after the save, so "/b.jpg" is reported. Below, "/a.jpg" is
  // reported once its removal has been saved.
  await forms.serve(served);
  expect([forms.record.Serial, forms.mediaOf("photos"), unused]).toEqual(["P-1", ["/a.jpg"], ["/b.jpg"]]);
  await forms.removeMedium("/a.jpg");
  await forms.save();
  expect(unused).toEqual(["/b.jpg", "/a.jpg"]);
  // The key begins with "user.", so these changes are hidden and shown with the user's other
  // records.
  expect([...kept.keys()]).toEqual(["user.form.pump"]);
});

test("queries choose options, and texts in them stay texts", () => {
  const lists = {
    Parts: [
      { Value: "Seal", Line: "Cooling", Power: 4 },
      { Value: "Valve", Line: "Crane's", Power: 12 },
      { Value: "Odd", Line: "a]b&c='d'", Power: 1 },
    ],
  };
  // `undefined` is turned into null, since `toEqual` tells the two apart within a list.
  const found = (query: string) => findOptions(lists, query)?.map(({ Value }) => Value) ?? null;
  expect(found("Parts")).toEqual(["Seal", "Valve", "Odd"]);
  expect(found("Parts[Line='Crane''s']")).toEqual(["Valve"]);
  // The text itself contains the signs of the query language. Within quotes they must not end the
  // condition, and a doubled quote stands for one.
  expect(found("Parts[Line='a]b&c=''d''']")).toEqual(["Odd"]);
  // `&` binds more tightly than `|`. "Seal" meets the power but fails on its line, "Valve" meets
  // both, and "Odd" comes in by its power of 1 alone.
  expect(found("Parts[Power>=4&Line!='Cooling'|Power<2]")).toEqual(["Valve", "Odd"]);
  // An unknown list, a condition without a comparison, and a name that every object inherits all
  // give no list, rather than an empty one.
  expect([found("Others"), found("Parts[Line]"), found("constructor")]).toEqual([null, null, null]);
});

test("who has asked about one form gets nothing of the next, and changes nothing there", async () => {
  const { forms, served } = start();
  // Asked while the pump is still being served. The next form must reject this promise, or the
  // asker would go on with a form it never meant.
  const asked = forms.whenReady();
  const next = forms.serve({ ...served, id: "other" });
  await expect(asked).rejects.toThrow(FormError);
  await next;
  expect((await forms.whenReady()).id).toBe("other");
});
