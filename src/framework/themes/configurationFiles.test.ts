/*
 * Runs `loadConfiguration` on the JSON files under assets and on objects held in memory. The
 * global file reader is replaced by `read`, which sends paths with the standard prefix to the disk
 * and looks the others up in `files`. Between tests only the mocks are cleared: loaded
 * configurations stay in the namespace's cache, so a new test needs paths that no earlier one has
 * loaded.
 */
import { readFileSync } from "node:fs";
import { beforeEach, expect, test, vi } from "vitest";
import { loadConfiguration, standardConfigsPathPrefix } from "./configurationFiles.ts";

const shipped = (path: string) =>
  JSON.parse(readFileSync(new URL(`../../../assets/${path}`, import.meta.url), "utf8"));

const files: Record<string, unknown> = {};
const read = vi.fn((path: string) =>
  path.startsWith(standardConfigsPathPrefix) ? shipped(path) : files[path],
);
const logError = vi.fn();

beforeEach(() => {
  read.mockClear();
  logError.mockClear();
  vi.stubGlobal("getScriptValueFromFile", read);
  vi.stubGlobal("__logd", () => {});
  // Keeps the message alone, so that the expected lists need no namespace.
  vi.stubGlobal("__loge", (_nameSpace: string, message: string) => logError(message));
});

const loadShipped = (path: string) => {
  const configuration = loadConfiguration(standardConfigsPathPrefix + path);
  if (!configuration) throw new Error(`${path} doesn't load`);
  return configuration;
};

test("a file has its own settings first, then those of its parents", () => {
  const button = loadShipped("button/default-button.json");
  // The order is part of the check: the file's own names lead, the inherited ones follow, and a
  // name set by both, such as "InheritsFrom", appears once.
  expect([...button.GetEntries()].map(([name]) => name)).toEqual([
    "InheritsFrom",
    "SetBackgroundColor",
    "SetTextColor",
    "SetBorderWidth",
    "Target",
    "SetTextPadding",
    "GetHeightFromPlatformTarget",
    "GetWidthFromPlatformTarget",
    "SetOpacity",
    "SetCornerRadius",
    "SetTextSize",
    "SetTextAlignment",
    "SetTextVerticalAlignment",
  ]);
  expect(button.Get("Target")).toBe("Enabled");
  expect(button.Get("InheritsFrom")).toBe("std-themes/button/base-button.json");
  expect(button.Get("SetTextAlignment")).toBe(2);

  const disabled = loadShipped("button/disabled-button.json");
  expect(["Target", "SetOpacity", "SetCornerRadius"].map((name) => disabled.Get(name))).toEqual([
    "Disabled",
    0.4,
    3,
  ]);
  expect(loadShipped("std-dark/button/secondary-button.json").Get("SetBorderWidth")).toEqual([1, 15]);
  expect(loadShipped("switch/disabled-primary-switch.json").Get("SetWidth")).toBe(68);
});

test("a file is read once, with its parents, and never changes", () => {
  files.parent = { Colors: { dark: [1, 2] } };
  files.child = { InheritsFrom: "parent" };
  const child = loadConfiguration("child");
  expect(loadConfiguration("child")).toBe(child);
  loadConfiguration("parent");
  // Three loads make two reads. Loading "child" reads its parent as well, and the later loads of
  // both come from the cache.
  expect(read.mock.calls).toEqual([["child"], ["parent"]]);
  const colors = child?.Get("Colors") as { dark: number[] };
  // Freezing reaches nested values, so pushing to an inner array throws instead of changing what
  // all users of the cached file share.
  expect(() => colors.dark.push(3)).toThrow();
});

test("files that cannot be loaded are not kept, and neither is who inherits from them", () => {
  Object.assign(files, {
    itself: { InheritsFrom: "itself" },
    one: { InheritsFrom: "other" },
    other: { InheritsFrom: "one" },
    number: 5,
    orphan: { InheritsFrom: "missing" },
  });
  const cyclic = "cyclic theme configuration hierarchy is not allowed";
  // The messages expected for each path. "one" leads to "other" and back to "one", where the cycle
  // is logged once; the outer loads then give up silently. A file that isn't there logs nothing,
  // nor does the one that inherits from it.
  const failures: Record<string, string[]> = {
    itself: [cyclic],
    one: [cyclic],
    number: ["theme configuration must be an object"],
    missing: [],
    orphan: [],
  };
  for (const [path, messages] of Object.entries(failures)) {
    logError.mockClear();
    expect(loadConfiguration(path), path).toBeUndefined();
    expect(logError.mock.calls.flat(), path).toEqual(messages);
  }
  // Since neither failure was cached, supplying the parent is enough: "orphan" is read again and
  // takes the opacity from it.
  files.missing = { SetOpacity: 1 };
  expect(loadConfiguration("orphan")?.Get("SetOpacity")).toBe(1);
});

test("expressions are names from a table and texts, nothing that could run", () => {
  const run = vi.fn();
  vi.stubGlobal("run", run);
  const enums = "eval:__global__.quorvel.mobilevyl.ui.enums";
  files.expressions = {
    nested: { list: [`${enums}.Borders.All`, "plain", 1] },
    sum: `${enums}.Borders.All + __global__.quorvel.mobilevyl.ui.enums.Borders.Left + " a+b"`,
    program: "eval:run()",
    inherited: `${enums}.Borders.constructor`,
  };
  const configuration = loadConfiguration("expressions");
  expect(configuration?.Get("nested")).toEqual({ list: [15, "plain", 1] });
  // Terms are added from the left: 15 + 1 makes 16, and joining the text gives "16 a+b". The plus
  // inside the quotes doesn't split the term.
  expect(configuration?.Get("sum")).toBe("16 a+b");
  // `constructor` can be reached on any plain object, but only an enumeration's own members count.
  // A setting that fails is left out alone, and the rest of the file still loads.
  expect([configuration?.Has("program"), configuration?.Has("inherited")]).toEqual([false, false]);
  // Picks the setting's name out of the quotes in each message.
  expect(logError.mock.calls.map(([message]) => message.match(/'(\w+)'/)?.[1])).toEqual([
    "program",
    "inherited",
  ]);
  expect(run).not.toHaveBeenCalled();
});
