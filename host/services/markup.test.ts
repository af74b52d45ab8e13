/*
 * Drives markup by the three ways that lead to it, which are service messages, requests to the
 * palette's control and direct calls, and compares the signals that reach the layer. All signals
 * land in one array, which is emptied each time it is read, so a test sees what happened since its
 * last look. The tests share the markup, the session and the app's state. Before each one the
 * model is therefore opened anew with a fresh redline in the editor, and the signals of that setup
 * are thrown away.
 */
import { beforeAll, beforeEach, expect, test, vi } from "vitest";
import { appState } from "../bridge/appState.ts";
import { sendSignal } from "../bridge/layer.ts";
import { queue } from "../bridge/queue.ts";
import type { ElementType } from "../markup/description.ts";
import { markup } from "../markup/index.ts";
import { session } from "../model/session.ts";
import { findControl } from "../screens/hostControls.ts";
import { answer, loadServices } from "./index.ts";
import { defineMarkupControl } from "./markupControl.ts";
import type { ServiceContext } from "./service.ts";

const signals: [name: string, data: any][] = [];
// Takes the place of the layer's receiver. Of the type only the part after the last dot is kept,
// so Orvendel.Message.ShowRedlineList is noted as ShowRedlineList. A text of null stays null and
// isn't parsed.
vi.stubGlobal("__onMobileVylMessageReceived", (type: string, text: string | null) =>
  signals.push([type.split(".").at(-1) as string, text && JSON.parse(text)]),
);

const stored = new Map<string, unknown>();
/**
 * Its clear does nothing; between tests the map behind it is emptied directly.
 */
const store = {
  get: (key: string) => stored.get(key),
  set: (key: string, value: unknown) => void stored.set(key, value),
  clear() {},
};
const context: ServiceContext = {
  store,
  state: appState,
  signal: sendSignal,
  // However long a service wants to wait, it gets one turn of the timer, so the tests don't take
  // the real time.
  delay: () => new Promise((resolve) => setTimeout(resolve)),
};
const setSetting = (key: string, value: unknown) => store.set(`localState.Orvendel.redline_${key}`, value);

/** What the layer has heard since it was last asked. */
async function hear(): Promise<[name: string, data: any][]> {
  // Signals go through a queue, so an answer may be there before its signals are. Reading earlier
  // would miss some and leave them to the next look.
  await vi.waitUntil(() => !queue.busy);
  // Empties the array in place, because the stub goes on pushing into this same one.
  return signals.splice(0);
}
const names = async () => (await hear()).map(([name]) => name);
/**
 * Also checks the status, so a message that a service refuses fails the test at the place where it
 * was sent.
 */
const send = async (type: string, data?: unknown) =>
  expect(await answer(type, data, context)).toMatchObject({ status: "success" });
/**
 * Says nothing when the control isn't defined, hence its definition before all tests. The
 * control's reply is ignored; the tests look at signals and state.
 */
const ask = (requestId: string, data: object = {}) =>
  findControl("MarkupControl")?.answer({ requestId, uniqueId: "palette", ...data }, () => {});

/**
 * What is given in more comes last and may replace even the colour.
 */
const startTool = (tool: string, more: object = {}) =>
  ask("UpdateTool", {
    tool: `Ostrel.Tool.${tool}`,
    color: { name: "Blue", value: [0, 176, 240, 255] },
    ...more,
  });

/**
 * Begins an element and puts it into the open redline, as a finished stroke would. No tool has to
 * run for it: a test below draws its rectangle without one.
 */
function draw(type: ElementType = "line"): string {
  const plane = { origin: [0, 0, 0], right: [1, 0, 0], up: [0, 1, 0], pixelSize: 0.1 } as const;
  const element = markup.begin(type, { isFlat: true, plane: { ...plane }, points: [[0, 0]] });
  markup.put(element);
  return element.id;
}

beforeAll(async () => {
  defineMarkupControl(context);
  await loadServices();
});
// The redlines arrive some time after the model is open, hence the wait. CreateMarkup then gives
// the test a redline to draw in, and the last line drops what all this has signalled.
beforeEach(async () => {
  session.close();
  stored.clear();
  await session.open("pumpHouse");
  await vi.waitUntil(() => markup.redlines.length > 0);
  markup.isInEditor = true;
  await send("Orvendel.Message.CreateMarkup");
  await hear();
});

test("a new redline is listed before its editor opens; leaving it judges its title, and only then", async () => {
  await send("Orvendel.Message.CreateMarkup");
  const told = await hear();
  expect(told.map(([name]) => name)).toEqual([
    "ShowRedlineList",
    "CustomLineStylesChanged",
    "OpenRedlinePropertiesDrawer",
  ]);
  // The third signal is the one that opens the drawer; the list of names above has pinned its
  // place.
  const { redlineProperties } = told[2][1];

  const { id: redlineModelId, title } = redlineProperties;
  const type = (value: string) =>
    send("Orvendel.Message.EditMarkupProperty", { redlineModelId, value, property: "User1" });
  // Somebody is still typing, so the list is refreshed but the title isn't judged yet.
  await type("daily round");
  expect(await names()).toEqual(["ShowRedlineList"]);
  // Saving brings the judgement. The typed title is valid, and the title offered for it has a
  // number added: "daily round" becomes "daily round 2".
  await send("Orvendel.Message.SaveMarkupChanges");
  expect((await hear()).at(-1)).toEqual([
    "InvalidRedlineTitle",
    {
      id: redlineModelId,
      isValidTitle: true,
      autoTitle: "daily round 2",
      userTitle: "daily round",
    },
  ]);
  // With the editor closed, the edit itself is judged at once. A blank title isn't valid, and the
  // one from the start is offered in its place.
  await send("Orvendel.Message.CloseMarkupControl");
  await hear();
  await type(" ");
  expect((await hear()).at(-1)?.[1]).toMatchObject({ isValidTitle: false, autoTitle: title, userTitle: " " });
});

test("the palette hears once of each tool's end, also of one that didn't run", async () => {
  startTool("Pencil");
  ask("UpdateActiveItem", { message: "Orvendel.Message.Pencil" });
  startTool("Highlighter");
  // Going from one tool straight to another tells of two starts and no end.
  expect(await names()).toEqual(["RedlineToolStarted", "RedlineToolStarted"]);
  expect(appState.get("Orvendel.Message.Pencil.IsActive")).toBe(true);
  const exit = ["HideMarkupControl", "RedlineToolExited"];
  ask("ExitTool");
  expect(await names()).toEqual(exit);
  expect(appState.get("Orvendel.Message.Pencil.IsActive")).toBe(false);
  // Nothing runs any more, yet the palette gets the same pair again, as it waits for an answer to
  // each request.
  ask("ExitTool");
  expect(await names()).toEqual(exit);
  // As when somebody starts to measure.
  startTool("Line");
  markup.endTool();
  expect(await names()).toEqual(["RedlineToolStarted", ...exit]);
  startTool("Line");
  // Closing ends a running tool first, so the pair comes before the closing. Without a tool there
  // is the closing alone.
  await send("Orvendel.Message.CloseMarkupControl");
  expect(await names()).toEqual(["RedlineToolStarted", ...exit, "CloseMarkupControl"]);
  await send("Orvendel.Message.CloseMarkupControl");
  expect(await names()).toEqual(["CloseMarkupControl"]);
});

test("an element looks as the settings say when it begins", async () => {
  // Asked afresh at each expectation: settings that change after the tool has started must still
  // count.
  const look = () => markup.tool?.look();
  startTool("Block", { favorite: { name: "No entry" }, favoriteCategoryName: "Safety" });
  setSetting("elemProperties_isFilled", true);
  setSetting("elemProperties_transparency", 0.6);
  setSetting("elemProperties_weight", 12);
  setSetting("elemProperties_lineStyle", "Abandoned");
  setSetting("snap_shapes", true);
  const style = { weight: 12, lineStyle: 9, lineStyleName: "Abandoned" };
  // The colour has red in its lowest byte: 0, 176, 240 are 00, b0, f0 in hex and give 0xf0b000.
  // The switch for filling becomes 1, and the style's name is kept beside its number.
  expect(look()).toEqual({
    info: { color: 0xf0b000, filled: 1, transparency: 0.6, ...style },
    isSnapping: true,
    favorite: { category: "Safety", name: "No entry" },
  });
  startTool("Cloud");
  // The same settings are still stored, but a cloud takes neither filling nor transparency from
  // them, and it doesn't snap.
  expect(look()).toEqual({ info: { color: 0xf0b000, ...style }, isSnapping: false });
  setSetting("textProperties_boxColor", { r: 255, g: 0, b: 0 });
  startTool("Callout", { favorite: { size: "Large", justification: "right" } });
  // For a callout the tool's colour goes to the text, and the box has its own from the settings:
  // red 255 alone is 255. The favourite gives size and alignment, where "right" is 3.
  expect(look()?.info).toEqual({ color: 255, textColor: 0xf0b000, textSize: "Large", alignment: 3 });
});

test("a new element shows its pane only while a favourite draws, and selects nothing", async () => {
  startTool("Line");
  await hear();
  draw();
  expect(await names()).toEqual([]);
  startTool("Line", { favorite: { name: "Gas line" } });
  await hear();
  const id = draw();
  const [[name, info], ...others] = await hear();
  // The empty rest shows that the pane's signal came alone, without a SelectionChanged.
  expect([name, info.elId, info.type, others]).toEqual(["ShowRedlineElementInfo", id, "line", []]);
  await send("Orvendel.Message.MarkupUndo");
  expect(await names()).toEqual(["HideRedlineElementInfo"]);
});

test("an edit keeps the pane, an attachment and an undo renew it", async () => {
  const id = draw("rectangle");
  markup.select(id);
  expect(await names()).toEqual(["SelectionChanged", "ShowRedlineElementInfo"]);
  const edit = (name: string, data: object) => send(`Orvendel.Message.${name}`, { id, ...data });
  await edit("EditMarkupElementWeight", { weight: 7 });
  // The weight of 0 that comes with the filling must not replace the 7 set before.
  await edit("EditMarkupElementFill", { fill: true, weight: 0, transparency: 0.5 });
  // The number comes from r, g and b: 1, 2, 3 give 0x030201. The 8 in value has no part in it.
  await edit("EditMarkupElementColor", { color: { value: 8, name: "Own", r: 1, g: 2, b: 3, t: 255 } });
  // The pane made these edits itself, so it isn't told of them.
  expect(await names()).toEqual([]);
  expect(markup.element(id)?.info).toMatchObject({
    weight: 7,
    filled: 1,
    transparency: 0.5,
    color: 0x030201,
  });

  await edit("AddMarkupElementAttachment", { filePath: "/a", attachmentType: "photo", imageTitle: "a.jpg" });
  const [[name, { imageFilePaths }]] = await hear();
  expect([name, imageFilePaths]).toEqual([
    "ShowRedlineElementInfo",
    [{ fileName: "/a", mediaType: "photo", imageTitle: "a.jpg", description: "", arrayIndex: 0 }],
  ]);
  // Takes back the attachment alone; the pane is sent again, now with an empty list.
  await send("Orvendel.Message.MarkupUndo");
  expect((await hear()).map(([name, data]) => [name, data.imageFilePaths])).toEqual([
    ["ShowRedlineElementInfo", []],
  ]);
  await send("Orvendel.Message.DeleteMarkupElement", { id });
  expect(await names()).toEqual(["SelectionChanged", "HideRedlineElementInfo"]);
  // An edit that comes late, for an element already deleted, is answered with success and doesn't
  // bring it back.
  await edit("EditMarkupElementWeight", { weight: 5 });
  expect(markup.element(id)).toBeUndefined();
});

test("markup that is tapped in the model viewer stays selected into the editor", async () => {
  markup.isInEditor = false;
  const [{ id: redlineId, name: redlineModelName }] = markup.redlines;
  const [{ id }] = markup.elementsOf(redlineId);
  markup.select(id);
  const [, [name, info]] = await hear();
  expect(name).toBe("ShowUneditableRedlineElementInfo");
  expect(info).toMatchObject({ elId: id, id: redlineId, name: redlineModelName, type: "cloud" });
  // The redline is opened first and the editor entered afterwards; the selection has to outlast
  // both steps.
  await send("Orvendel.Message.EditMarkup", { redlineModelName });
  markup.isInEditor = true;
  expect(await names()).not.toContain("SelectionChanged");
  expect(markup.selected?.id).toBe(id);
});

test("a text is taken from the state when it is done, and given up when it is cancelled", async () => {
  const log: string[] = [];
  const ask = () =>
    markup.askText({
      text: "seal",
      type: (text) => log.push(`type ${text}`),
      accept: (text) => log.push(`accept ${text}`),
      cancel: () => log.push("cancel"),
    });
  ask();
  const [[name, { key, ...question }]] = await hear();
  expect([name, question]).toEqual(["PromptForString", { open: true, placeholder: "Text", value: "seal" }]);
  // The layer writes the text into the state under the question's key. The message that follows
  // names the key alone.
  appState.set(key, "replace seal");
  await send("Ostrel.Message.PromptForStringDone", { key });
  ask();
  appState.set(key, "");
  await send("Ostrel.Message.PromptForStringCancel", { key });
  // A key that belongs to another question is answered with success and leaves no trace in the
  // log.
  await send("Ostrel.Message.PromptForStringCancel", { key: "another's" });
  expect(log).toEqual(["type replace seal", "accept replace seal", "type ", "cancel"]);
});
