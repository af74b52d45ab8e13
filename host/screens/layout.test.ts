/*
 * Checks the way from the text of a layout file to the values the screens use. The first tests
 * feed small handwritten texts to the JSON reader, the expression parser and the layout reader,
 * and compare results or whole error messages. The later ones send the shipped files through the
 * same reading and evaluate what comes out, so a change to those files can break them without any
 * change to the code. Each test builds its own scope and layout, so their order doesn't matter.
 */
import { expect, test } from "vitest";
import { findString } from "../bridge/strings.ts";
import { LayoutError } from "./Entry.ts";
import { parseExpression, type Scope } from "./expressions.ts";
import { layoutFiles } from "./files.ts";
import { parseJson } from "./json.ts";
import { checkTools, type Item, readLayout } from "./layout.ts";

/**
 * Its `text` answers every name, so a missing text can't show up in tests that use this scope
 * unchanged.
 */
const createScope = (state: Record<string, unknown> = {}, platform = "Android"): Scope => ({
  getState: (key) => state[key],
  text: (nameSpace, name) => `${nameSpace}.${name}`,
  platform,
});

/**
 * `readLayout` leaves the tool bars unread until `tools` is first asked for. Without `checkTools`,
 * mistakes in tool items would go unnoticed here.
 */
const read = (texts: Record<string, string>) => {
  const layout = readLayout({ texts, scope: createScope() });
  checkTools(layout);
  return layout;
};

test("comments end with their line and are no comments in a text", () => {
  // Slashes within quotes belong to the text token, which the reader takes whole. The bracket
  // after the escaped text is in a comment, so the one on the next line closes the list. The last
  // comment ends with the text, without a line break.
  const text = `// { "a": 0 }
    { // "b": 1,
      "page": "https://example.com//x", // "c"
      "list": [1, // 2,
        -3.5e1, true, null, "\\"//\\u0041\\\\"//]
      ] }//`;
  expect(parseJson(text)).toEqual({
    page: "https://example.com//x",
    list: [1, -35, true, null, '"//A\\'],
  });
});

test("an expression has its value", () => {
  const scope = createScope({ set: "x", zero: 0 }, "Windows");
  // The space before the parenthesis is deliberate, as tokens may stand apart. The state holds 0,
  // which `??` keeps, so the value is 0 and not 7; the nested `iif` below therefore passes over
  // "one" and gives "none".
  const value = 'MobileVyl.abstractUiState.getValue ("zero", 7)';
  // `Not` takes in the whole comparison after it: with the platform "Windows", the comparison is
  // true and the result false. `&` binds tighter than `=`, so "Win" and "dows" are joined before
  // they are compared.
  const cases: [string, unknown][] = [
    ["true", true],
    ['"a & \\b" & 1.5 & this.options[icon]', "a & \\b1.5pin.png"],
    ["this.options[other]", undefined],
    ['MobileVyl.paths.assetsRootDirectory & "UIConfig/ui.json"', "UIConfig/ui.json"],
    ['Not MobileVyl.abstractUiState.getValue("unset", false)', true],
    ['Not MobileVyl.system.platform = "Windows"', false],
    ['"Win" & "dows" = MobileVyl.system.platform', true],
    ["MobileVyl.isAnyViewportOpen", false],
    [`iif (${value} = 1, "one", iif (${value} = 0, "none", "more"))`, "none"],
    ['iif((Not false) = true, MobileVyl.abstractUiState.getValue("set", ""), 2)', "x"],
  ];
  // The text is passed to `expect` as well, so that a failure names its expression.
  for (const [text, expected] of cases) {
    expect(parseExpression(text)(scope, { icon: "pin.png" }), text).toBe(expected);
  }
});

test("a mistake is told in one line: file, entry and reason", () => {
  const frontstage = (controls: string) => ({
    "UIConfig/ui.json": `{ "backstage": "\\"menu.json\\"", "frontstages": { "a": { "controls": [${controls}] } } }`,
    "menu.json": '{ "items": [] }',
  });
  // A valid task comes first, so the item under test is `items[1]` in the messages, and `tasks`
  // and `defaultTask` have something to refer to.
  const tools = (items: string, rest = '"tasks": ["t"], "defaultTask": "t"') =>
    frontstage(`{ "classId": "TaskManager", "items": [{ "taskId": "t" }, ${items}], ${rest} }`);
  const menu = (item: string) => ({ ...frontstage(""), "menu.json": `// Menu\n{ "items": [\n${item}\n] }` });

  // Reading stops at the first mistake, so each case holds just one. Frontstages are read before
  // the menu, which is why a menu item can be checked against them.
  const cases: [Record<string, string>, string][] = [
    [{}, "UIConfig/ui.json: there is no such file"],
    [menu('"separator",'), "menu.json: line 4: a value expected instead of ]"],
    [menu('{ "tabId" "x" }'), 'menu.json: line 3: : expected instead of "x"'],
    [
      menu('{ "tabId": "x", "frontstageId": "b" }'),
      "menu.json: items[0].frontstageId: there is no frontstage b",
    ],
    [frontstage('"\\"b.json\\""'), "UIConfig/ui.json: frontstages.a.controls[0]: there is no file b.json"],
    [frontstage("{}"), "UIConfig/ui.json: frontstages.a.controls[0].classId: a text expected"],
    [
      frontstage('{ "classId": "x" }, { "id": "x", "classId": "y" }'),
      "UIConfig/ui.json: frontstages.a.controls[1]: x is there twice",
    ],
    [
      tools('{ "toolId": "x", "isVisible": "iif (true, 1" }'),
      "UIConfig/ui.json: frontstages.a.controls[0].items[1].isVisible: " +
        ", expected instead of the end in iif (true, 1",
    ],
    [
      tools('{ "toolId": "x", "isActive": "alert(1)" }'),
      "UIConfig/ui.json: frontstages.a.controls[0].items[1].isActive: " +
        "a value expected instead of alert in alert(1)",
    ],
    [
      tools('{ "toolId": "x", "groupId": "y" }'),
      "UIConfig/ui.json: frontstages.a.controls[0].items[1]: " +
        "one of taskId, groupId, messageId, toolId, ostrelUiCompass expected",
    ],
    [
      tools('{ "groupId": "x", "items": ["t", "y"] }'),
      "UIConfig/ui.json: frontstages.a.controls[0].items[1].items[1]: there is no item y",
    ],
  ];
  for (const [texts, message] of cases) expect(() => read(texts)).toThrow(new LayoutError(message));
});

/** All items of the shipped files, with where they stand. */
function* shippedItems(): Iterable<[string, Item]> {
  // Reads the files anew for each caller. Controls without tool bars have no `tools` and yield
  // nothing.
  const { menu, frontstages } = read(layoutFiles);
  for (const item of menu.items) yield ["menu", item];
  for (const { id, controls } of frontstages.values()) {
    for (const { tools } of controls) for (const item of tools?.items.values() ?? []) yield [id, item];
  }
}

test("the shipped files are whole, and their expressions have values", () => {
  const { menu, frontstages } = read(layoutFiles);
  expect(Object.keys(layoutFiles)).toHaveLength(8);
  expect(menu.separators).toEqual([2]);
  expect([...frontstages.keys()]).toHaveLength(17);
  const modelViewer = frontstages.get("modelViewer");
  expect(modelViewer?.controls.map(({ id }) => id)).toEqual([
    "drawer",
    "manualEntryDialog",
    "vylView",
    "toast",
    "taskManager",
  ]);
  expect(frontstages.get("walk")?.controls[3].id).toBe("OstrelUiWalkControlPane");

  const counts: Record<string, number> = {};
  for (const [place, item] of shippedItems()) {
    counts[place] = (counts[place] ?? 0) + 1;
    // The raw results must be booleans, since `evaluate` would turn a stray text into true
    // unnoticed. `isActive` is optional; where it is missing, `isVisible` just gets checked again.
    for (const expression of [item.isVisible, item.isEnabled, item.isActive ?? item.isVisible]) {
      expect(typeof expression(createScope(), item.options), item.id).toBe("boolean");
    }
  }
  // Frontstages without tool items get no entry, so five of the 17 appear beside the menu.
  expect(counts).toEqual({
    menu: 9,
    walk: 1,
    modelViewer: 25,
    formViewer: 5,
    redlineViewer: 12,
    screenshot: 2,
  });
});

test("the shipped files name only texts that the host has", () => {
  const missing: string[] = [];
  // Collects instead of failing at once, so that the final comparison lists all missing texts
  // together. An empty text counts as missing, too.
  const text = (nameSpace: string, name: string) => {
    if (!findString(nameSpace, name)) missing.push(`${nameSpace}.${name}`);
    return "";
  };
  // Labels that are made from an item's id don't call `text` and so pass unchecked.
  for (const [, item] of shippedItems()) {
    item.record.label?.({ ...createScope(), text }, {});
    item.record.tooltip?.({ ...createScope(), text }, {});
  }
  expect(missing).toEqual([]);
});

test("the position button's picture follows its state", () => {
  // If no item has this id, `item` is undefined, and so are all pictures, which fails the
  // comparison below.
  const [, item] = [...shippedItems()].find(([, { id }]) => id === "Orvendel.Message.GPS") ?? [];
  // The first case is a state that has not been set, which must look the same as 0.
  const pictures = [undefined, 0, 1, 2, 3].map((GPSState) =>
    item?.record.iconPath?.(createScope({ "Orvendel.UiState.GPSState": GPSState }), {}),
  );
  expect(pictures).toEqual([
    "locationoff_light_32.png",
    "locationoff_light_32.png",
    "locationon_light_32.png",
    "locationoncentered_light_32.png",
    "locationoncenteredrotated_light_32.png",
  ]);
});
