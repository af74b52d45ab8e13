/*
 * Checks the bundled collections of forms against the code that reads them. Each file goes through
 * readCollection once, and the tests share the results, partly by position: the first collection
 * has to be the inspection's, which the test of the forms' ids makes sure of. From there the tests
 * follow the data through its uses: links between controls, options of lists, the layout for
 * phones and the types of the record.
 */
import { expect, test } from "vitest";
import { collectionFiles } from "../../assets/ZOV/index.ts";
import { findOptions } from "../forms/optionQueries.ts";
import { reference } from "../sample/inspections/index.ts";
import { readCollection, readSchema, toFlow } from "./formFiles.ts";
import { readXml } from "./readXml.ts";

const collections = Object.values(collectionFiles).map(readCollection);

/** Each record that has a member of that name. */
function findAll(part: unknown, name: string): Record<string, any>[] {
  if (typeof part !== "object" || part === null) return [];
  const inside = Object.values(part).flatMap((member) => findAll(member, name));
  return name in part ? [part, ...inside] : inside;
}

test("XML is read with its entities, and refused when it is broken", () => {
  // The ">" within the attribute and the tag within the comment must not end or open anything.
  // "&#38;" and "&#x41;" give "&" and "A"; attributes are dropped.
  expect(readXml('<?xml version="1.0"?><A b="1>2"><!-- <x> --><B>1 &lt; 2 &#38;&#x41;</B><C/></A>')).toEqual({
    name: "A",
    text: "",
    children: [
      { name: "B", text: "1 < 2 &A", children: [] },
      { name: "C", text: "", children: [] },
    ],
  });
  for (const text of ["<A><B></A>", "<A>", "</A>", "<A/><B/>", "<A", "a"])
    expect(() => readXml(text)).toThrow();
});

test("the files have the forms that the pages look for", () => {
  expect(Object.keys(collectionFiles)).toEqual(["ZOV/Inspection_1061.txt", "ZOV/Works_1081.txt"]);
  const entries = collections.map(({ definition }) =>
    definition.Forms.map(({ FormId, RelationshipDisplayName, Relationship }) =>
      [FormId, RelationshipDisplayName, Relationship].join(" "),
    ),
  );
  // Ordered by the entries' Order. Joining writes a missing relationship as nothing, hence the
  // space at the end of "1841 Summary ".
  expect(entries).toEqual([
    [
      "1841 Summary ",
      "1842 Works WorksInspections",
      "1843 Permit Conditions WorksInspections",
      "1844 Sites InspectionSiteInspections",
      "1845 Attachments ",
      "1846 Validation Reports InspectionValidationReport",
    ],
    ["1842 Summary ", "1843 Permit Conditions "],
  ]);
});

test("ids are found once, rules and bindings name controls that there are, lists have options, phones too", () => {
  // The flowing forms are checked as well, because toFlow rebuilds the controls and could lose or
  // double an id.
  for (const collection of collections.flatMap((all) => [all, toFlow(all)])) {
    const all = Object.values(collection.forms).flatMap(({ Form }) => findAll(Form.Controls, "ElementId"));
    const ids = all.map(({ ElementId }) => ElementId);
    expect(new Set(ids).size).toBe(ids.length);
    const targets = findAll(collection.forms, "TargetControlId").map(({ TargetControlId: id }) => id);
    const bound = findAll(collection.forms, "DataBinding").map(({ DataBinding }) => DataBinding.ElementId);
    // A target may be null; any other id has to belong to a control of the same collection, though
    // not of the same form.
    expect([...targets, ...bound].filter((id) => id !== null && !ids.includes(id))).toEqual([]);
    const queries = all.map(({ ListItems }) => ListItems).filter((items) => items && !items.startsWith("["));
    // One made-up site, so that a query for that class has a record to take its first option from.
    const lists = { ...reference.lists, "JxSchema:InspectionSite": [{ INSP_SITE_NO: 1 }] };
    for (const query of queries) expect(findOptions(lists, query)?.[0].Value, query).toBeDefined();
  }
});

test("on phones, what people enter or press in a table has a line of its own, and lies beyond no edge", () => {
  // ItemTemplate lies within another ItemTemplate, so each table is found twice; the outer one has
  // no Columns and adds nothing.
  const cells = findAll(toFlow(collections[0]).forms, "ItemTemplate").flatMap(({ ItemTemplate }) =>
    (ItemTemplate.Columns ?? []).flatMap((column: object) => Object.entries(column)),
  );
  // Labels may share a line: widths of 20 and 30 become 40 and 60 percent. Whatever else there is
  // must fill its line.
  const widths = cells.filter(([kind]) => kind !== "Label").map(([, { Width }]) => Width);
  expect(new Set(widths)).toEqual(new Set([100]));
});

test("the record's types follow from what the forms show", () => {
  expect(readSchema(collections[0])).toMatchObject({
    "JxSchema:Inspection": { INSP_DATE: { type: "Date" }, INSP_TIME: { type: "String" } },
    "JxSchema:InspectionSite": { InspectionSiteItems_Item: { type: "Array" }, X_COORD: { type: "Double" } },
    "JxSchema:Item": { INSP_ITEM_STATUS: { type: "String" } },
  });
});
