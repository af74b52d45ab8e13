/*
 * Pins down how rules read the texts of form definitions, with plain records and no form built.
 * Single conditions come first, then how several are joined, as the second relies on the first.
 * The rest covers telling names from literals, the texts of actions, and queries filled with a
 * form's values. Stored definitions depend on these conversions, so an odd-looking expectation is
 * a rule to keep.
 */
import { expect, test } from "vitest";
import "../../../../test/support/kitHost.ts";
import { mathFunctions, readMathExpression, readNumerals, readStyleExpression } from "./actions.ts";
import { allowRule, holds } from "./conditions.ts";
import { dependsOnData, fillQuery } from "./queries.ts";
import { isJxName } from "./values.ts";

test.each<[left: unknown, operator: string, value: unknown, dataType: string | undefined, holds: boolean]>([
  // An empty text counts as the number 0.
  ["", "=", "''", undefined, false],
  [undefined, "=", "''", undefined, false],
  ["0", "=", "''", undefined, true],
  ["", "<>", "''", undefined, true],
  [undefined, "<>", "'3'", undefined, true],
  [2, "=", "'2'", undefined, true],
  ["2.50", "=", "'2.5'", "Double", true],
  ["9", "<", "'10'", undefined, true],
  ["9a", "<", "'10'", undefined, false],
  ["9a", ">=", "'10'", undefined, true],
  ["12:30", "=", "'12:30'", undefined, true],
  [5, "=", "Limit", undefined, true],
  ["wet paint", "Contains", "'paint'", undefined, true],
  ["wet paint", "Contains", "'Paint'", undefined, false],
  [null, "Does Not Contain", "'x'", undefined, false],
  [null, "Is Empty", undefined, undefined, true],
  [null, "Is Empty", undefined, "Boolean", false],
  ["0", "Is Not Empty", undefined, undefined, true],
  ["2026-12-21T08:00:00Z", "=", "'2026-12-21T08:00:00.400Z'", "Date", true],
  ["2026-12-21T08:00:00Z", "<", "'2026-12-21T08:00:00.400Z'", "Date", true],
  [1, "about", "'1'", undefined, false],
])("%j %s %s as %s: %s", (left, Operator, Value, dataType, expected) => {
  // `Limit` serves the case whose operand is a bare name: 5 stands in its place. "9a" is no
  // number, so it is compared with "10" by characters, and "9" comes after "1". The two dates are
  // equal as texts yet 400 milliseconds apart for "<". As a Boolean, null becomes false, which
  // isn't empty.
  const record = { P: left, Limit: 5 };
  expect(holds({ Property: "P", Operator, Value }, { record, property: "P", dataType })).toBe(expected);
});

test.each([
  ["", true],
  ["+and", true],
  ["-and", false],
  ["+and +and", true],
  ["+and -and +or", false],
  ["-and +and +or", true],
  ["-and +and -or", false],
  ["+and -or", true],
  ["-and +or -and", true],
  ["?and -and", false],
  ["?and +and", true],
])("conditions %j let a rule run: %s", (conditions, expected) => {
  // "+" holds, "-" fails, "?" is about a record that isn't there.
  const list = conditions
    .split(" ")
    .filter(Boolean)
    .map((text) => ({ Property: text[0], Operator: "=", Value: "'+'", Conditional: text.slice(1) }));
  const subject = ({ Property }: { Property?: string }) =>
    Property === "?" ? undefined : { record: { P: Property }, property: "P" };
  // In "-and +and -or" the first failure sets the result to false, and the later "and" that holds
  // doesn't repair it. Only an "or" that holds does, as in "-and +or -and", where the last
  // condition is no longer looked at.
  expect(allowRule(list, subject)).toBe(expected);
});

test("names are told from literals", () => {
  // Having the key is enough, even with null. "S:Base.P" needs no key, while "a:" has nothing
  // after its colon.
  const data = { Size: null };
  const names = ["Size", "S:Base.P", "12", "", '"S:Base.P"', "'12:30'", "Weight", "a:"];
  expect(names.filter((name) => isJxName(name, data))).toEqual(["Size", "S:Base.P"]);
});

test("actions are read from their texts", () => {
  expect(readStyleExpression("BackgroundColor=0xFF0000FF")).toEqual({
    key: "BackgroundColor",
    value: "0xFF0000FF",
  });
  expect(readStyleExpression("Hide")).toEqual({ key: "Hide", value: "" });
  expect(readMathExpression("Sum(a, b)")).toEqual({ name: "Sum", ids: ["a", " b"] });
  const results = (texts: string[]) =>
    Object.values(mathFunctions).map((calculate) => calculate(readNumerals(texts)));
  // The order is that of `mathFunctions`: sum, average, product, maximum, minimum. Only 1 and 2.5
  // count, so the average is 3.5 / 2.
  expect(results([" 1 ", "", "abc", "2.5"])).toEqual([3.5, 1.75, 2.5, 2.5, 1]);
  // With no numbers left, the product is its starting value 1 and the others are 0.
  expect(results(["", "x"])).toEqual([0, 0, 1, 0, 0]);
});

test("a query gets the values of the properties that it names, each in its own place", () => {
  const data = {
    Name: "O'Hara] & 'Size'",
    Size: 5,
    S: "x",
    Text: "12",
    None: null,
    Off: false,
    Zero: 0,
    Blank: " ",
  };
  const cases = [
    ["Select S:Pump", "Select S:Pump", []],
    ["S:Pump[Size=Size&Maker=Name]", "S:Pump[Size=5&Maker='O''Hara] & ''Size''']", ["Size", "Name"]],
    ["S:Pump[A=S||B>=Text|C!=None&D=Off]", "S:Pump[A='x'||B>=12|C!=''&D='']", ["S", "Text", "None", "Off"]],
    ["S:Pump[A=Zero&B=Blank]", "S:Pump[A=0&B=' ']", ["Zero", "Blank"]],
    ["S:Pump[A = Size&B=7&C=\"Size\"&D='Size'&E]", "S:Pump[A = Size&B=7&C=\"Size\"&D='Size'&E]", []],
    ["S:Pump[A=S:Base.P]", "S:Pump[A='']", ["S:Base.P"]],
    ["]S[", "]S[", []],
  ] as const;
  // Operands are found before any value is put in, so the "]", "&" and "Size" inside `Name` are
  // never read as parts of the query. In "A = Size" the operand is " Size" with its blank, which
  // is no key of the data.
  for (const [text, query, names] of cases) expect(fillQuery(text, data)).toEqual({ query, names });
  expect(["S:P[A=Size]", "S:P[A=7]", "S:P"].map(dependsOnData)).toEqual([true, false, false]);
});
