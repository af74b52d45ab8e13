/*
 * Tests the helpers that the app's global object offers: icons, texts, dates, directions, tool
 * bars and language. The object gets its functions at the start of the app, so `startOrvendelUi`
 * has to run before the tests. The host is a fake whose record of calls is emptied before each
 * test. Settings are asked for by message, and `answerSetting` plays the reply.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { host } from "../../test/support/kitHost.ts";
import { DateFormat, TimeFormat } from "../framework/bridge/enums.ts";
import { Message } from "../framework/bridge/Message.ts";
import { ConfigurableUiManager } from "../framework/screens/index.ts";
import { MobileVylUiContext } from "../framework/ui.ts";
import { OrvendelUi } from "./OrvendelUi.ts";
import { startOrvendelUi } from "./startup.ts";

startOrvendelUi();
const context = MobileVylUiContext.GetContext();

beforeEach(() => {
  host.take();
  host.takeLog();
  host.answers = {};
});
afterEach(() => {
  vi.restoreAllMocks();
});

// An unknown key falls back to the point icon and an unknown size to the name without a suffix.
// "toString" and "constructor" are names that every plain object inherits, so a careless table
// lookup would find something there. The last two rows have icons of their own, whatever the size.
test.each([
  ["polygon", "tiny", "areafeature_16.png"],
  ["polygon", undefined, "areafeature.png"],
  ["collection-point-cell", "medium", "pointfeaturecollection_32.png"],
  ["unknown", "large", "pointfeature_48.png"],
  ["toString", "constructor", "pointfeature.png"],
  [null, "small", "pointfeature_24.png"],
  ["directions", "large", "action_location_directions.png"],
  ["ZOV:Works2+", "large", "work_2plus_red_16.png"],
])("the icon of %s, %s, is %s", (key, size, file) => {
  expect(OrvendelUi.getIcon(key, size)).toBe(file);
});

test("texts of files and servers are made readable", () => {
  expect(OrvendelUi.RemoveEscapes('\\"A\\" \\u00A9 1 &#8211; 2 \\U00b7 &#8211;')).toBe('"A" (c) 1 - 2 · -');
  expect(OrvendelUi.GetFilenamePart("a\\b/c.vyl")).toBe("c.vyl");
  // The server's name is put in lower case, the repository's is left as it is.
  expect(OrvendelUi.GetRepositoryKey("SERVER1", "Docs")).toBe("server1:Docs");

  const remove = OrvendelUi.RemoveFileProtocolPrefix;
  // The prefix goes only at the very start. On a desktop the third slash goes with it, so that the
  // path begins with the drive.
  expect([remove("file:///a/b"), remove("/a/file://b")]).toEqual(["/a/b", "/a/file://b"]);
  vi.spyOn(context, "IsWpfPlatform").mockReturnValue(true);
  expect([remove("file:///C:/b"), remove("C:/b")]).toEqual(["C:/b", "C:/b"]);
});

test("dates are formatted by the host: those without a zone are UTC, what is no date stays", () => {
  // The fake host joins its arguments, so the result shows the time, the date style and the time
  // style that it was given.
  host.answers.formatDate = (...values) => values.join(" ");
  const format = OrvendelUi.FormatLocalizedDate;
  expect(format("2026-03-01T23:30:00.000")).toBe("2026-03-01T23:30:00.000Z 1 0");
  expect(format("2026-03-01T23:30:00+02:00", DateFormat.Medium, TimeFormat.Long)).toBe(
    "2026-03-01T21:30:00.000Z 2 2",
  );
  expect([format("soon"), format(""), format(null), format(undefined)]).toEqual([
    "soon",
    "",
    null,
    undefined,
  ]);
  vi.spyOn(context, "IsWpfPlatform").mockReturnValue(true);
  // On a desktop a bare date means midnight in local time, and the styles are 1 and 0 although
  // another one was asked for. The month in `new Date` counts from 0, so 2 is March.
  expect(format("2026-03-01", DateFormat.Medium)).toBe(`${new Date(2026, 2, 1).toISOString()} 1 0`);
});

/** Answers the one question for a stored value. */
async function answerSetting(value: unknown): Promise<unknown> {
  // The reply must carry the question's message id, by which it finds its asker. The question's
  // data is returned so that a test can check which setting was read.
  const [[, , text]] = host.take("__sendMobileVylMessageToWorkThread");
  const { __mobilevyl_message_id, __mobilevyl_message_data } = JSON.parse(String(text));
  const reply = {
    __mobilevyl_message_id,
    __mobilevyl_message_response_status: "success",
    __mobilevyl_message_data: value,
  };
  host.layer.__onMobileVylMessageReceived("__mobilevyl_response_message", JSON.stringify(reply));
  await new Promise((resolve) => setTimeout(resolve));
  return __mobilevyl_message_data;
}

test("directions lead to the place in the message, which must be numbers", async () => {
  const show = (data?: unknown) => OrvendelUi.OnShowDirections(new Message("", data));
  const opened = () => host.take("openUrl").map(([, address]) => String(address).split("&destination=")[1]);
  // A latitude of 0 is a real place and must not be taken for a missing one.
  show({ destAddrLat: 0, destAddrLong: "-4.5" });
  expect(opened()).toEqual(["0,-4.5"]);
  // The empty string needs a case of its own, because `Number("")` is 0. Each of the four refusals
  // leaves one entry in the log.
  const unusable = [undefined, { destAddrLat: 1 }, { destAddrLat: "", destAddrLong: 1 }];
  for (const data of [...unusable, { destAddrLat: 1, destAddrLong: '2" & calc' }]) show(data);
  expect([opened(), host.takeLog().length]).toEqual([[], 4]);

  // On iOS the setting is read first. False and null, which is no stored value, both open no such
  // address.
  vi.spyOn(context, "IsIosPlatform").mockReturnValue(true);
  for (const value of [true, false, null]) {
    show({ destAddrLat: 1, destAddrLong: 2 });
    expect(await answerSetting(value)).toEqual({ namespace: "Orvendel", key: "force_google_maps" });
    expect(opened()).toEqual(value ? ["1,2"] : []);
  }
});

test("the open screen's tool bars are brought up to date, where there are any", () => {
  const manager = ConfigurableUiManager.GetManager();
  expect(OrvendelUi.IsRedlineViewerOpen()).toBe(false);
  OrvendelUi.UpdateActiveTask();
  const Update = vi.fn();
  const GetActiveTask = vi.fn((callback) => callback({ Update }));
  const frontstage = { GetFrontstageId: () => "redlineViewer", GetControl: () => ({ GetActiveTask }) };
  vi.spyOn(manager, "Frontstage").mockReturnValue(frontstage as never);
  expect(OrvendelUi.IsRedlineViewerOpen()).toBe(true);
  OrvendelUi.UpdateActiveTask();
  GetActiveTask.mockImplementation((callback) => callback(null));
  OrvendelUi.UpdateActiveTask();
  // Three calls, one update: the first had no screen, the last no active task.
  expect(Update).toHaveBeenCalledOnce();
});

test("the language is English until the setting says another one", async () => {
  const fonts: string[] = [];
  for (const language of [null, "ja", "zh-CN"]) {
    OrvendelUi.InitCurrentLanguage();
    // English holds at once, before the setting is answered, also when an earlier round had chosen
    // another language.
    expect(globalThis.g_currentAppLanguage).toBe("en");
    await answerSetting(language);
    expect(globalThis.g_currentAppLanguage).toBe(language ?? "en");
    fonts.push(OrvendelUi.GetLocalizedFontFamily());
  }
  expect(fonts).toEqual(["Verdana", "Meiryo", "Verdana"]);
});
