/*
 * Checks markup from the outside: messages, palette requests and direct calls go in, and signals,
 * state and redlines are compared. Store and records live in memory, so closing and opening the
 * model within a test stands for an end of the app, while between tests both are emptied. Signals
 * gather in one array that each look empties, which makes the order of looks part of a test.
 * Beyond drawing and editing, the tests follow redlines out to a file and back, into the layers
 * and up to the server.
 */
import { beforeAll, beforeEach, expect, test, vi } from "vitest";
import { memoryStore } from "../../../test/support/memoryStore.ts";
import { appState } from "../../bridge/appState.ts";
import { sendSignal } from "../../bridge/layer.ts";
import { queue } from "../../bridge/queue.ts";
import { records } from "../../bridge/records.ts";
import type { ElementType, MarkupElement, Redline } from "../../markup/description.ts";
import { markup } from "../../markup/index.ts";
import type { Model } from "../../model/Model.ts";
import { Display, session } from "../../model/session.ts";
import { guarded } from "../../sample/services/changeSets.ts";
import { findControl } from "../../screens/hostControls.ts";
import { answer, loadServices } from "../index.ts";
import type { ServiceContext } from "../service.ts";
import { defineMarkupControl } from "./markupControl.ts";
import { importMarkup, lastExport } from "./markupExport.ts";

// Vitest lifts this call above the imports, so the factory can't use one of them and loads its
// helper by itself. Services that import the records get these in memory.
vi.mock("../../bridge/records.ts", async () => {
  const { memoryRecords } = await import("../../../test/support/memoryRecords.ts");
  return { records: memoryRecords() };
});

const signals: [name: string, data: any][] = [];
// Notes each signal by the last part of its dotted name, with its data parsed. A signal without
// data keeps its null.
vi.stubGlobal("__onMobileVylMessageReceived", (type: string, text: string | null) =>
  signals.push([type.split(".").at(-1) as string, text && JSON.parse(text)]),
);

const store = memoryStore();
const context: ServiceContext = {
  store,
  state: appState,
  signal: sendSignal,
  // Ignores the length that is asked for and resolves at the next turn of the timer. Other work
  // still gets its turn in between, which the cancelled upload below needs.
  delay: () => new Promise((resolve) => setTimeout(resolve)),
};
const setSetting = (key: string, value: unknown) => store.set(`localState.Orvendel.redline_${key}`, value);

/** What the layer has heard since it was last asked. */
async function hear(): Promise<[name: string, data: any][]> {
  // The queue hands signals on after the answer. Only when it is idle is the array complete.
  await vi.waitUntil(() => !queue.busy);
  return signals.splice(0);
}
const names = async () => (await hear()).map(([name]) => name);
/**
 * An answer other than success fails here. Where an error is expected, a test calls answer itself.
 */
const send = async (type: string, data?: unknown) =>
  expect(await answer(type, data, context)).toMatchObject({ status: "success" });
/**
 * A control that isn't defined would swallow the request in silence, so it has to be there before
 * the first test.
 */
const ask = (requestId: string, data: object = {}) =>
  findControl("MarkupControl")?.answer({ requestId, uniqueId: "palette", ...data }, () => {});

/**
 * The tool's id is built from the short name, as a later test sees in markup.tool. Members of more
 * win over those above them.
 */
const startTool = (tool: string, more: object = {}) =>
  ask("UpdateTool", {
    tool: `Ostrel.Tool.${tool}`,
    color: { name: "Blue", value: [0, 176, 240, 255] },
    ...more,
  });

/**
 * Puts a one-point element into the redline that is open and returns its id. A running tool isn't
 * needed, but with a favourite's tool the element's pane opens.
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
// Store and records are emptied while no model is open. Emptied later, they could bring redlines
// of the last test into this one. The redlines are awaited since they come after the model, and
// the closing hear leaves each test with no signals but its own.
beforeEach(async () => {
  session.close();
  store.clear("");
  await records.clear("");
  await session.open("pumpHouse");
  await vi.waitUntil(() => markup.redlines.length > 0);
  markup.isInEditor = true;
  await send("Orvendel.Message.CreateMarkup");
  await hear();
});

test("a new redline is listed before its editor opens; leaving it judges its title, and only then", async () => {
  await send("Orvendel.Message.CreateMarkup");
  const told = await hear();
  // The list comes first, so that the layer knows the redline by the time its drawer opens.
  expect(told.map(([name]) => name)).toEqual([
    "ShowRedlineList",
    "CustomLineStylesChanged",
    "OpenRedlinePropertiesDrawer",
  ]);
  const { redlineProperties } = told[2][1];

  const { id: redlineModelId, title } = redlineProperties;
  const type = (value: string) =>
    send("Orvendel.Message.EditMarkupProperty", { redlineModelId, value, property: "User1" });
  // One refresh of the list and no judgement, as the title may be half typed.
  await type("daily round");
  expect(await names()).toEqual(["ShowRedlineList"]);
  // Now it is judged: the user's title is kept beside the offered one, which has a 2 because the
  // title is taken.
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
  await send("Orvendel.Message.CloseMarkupControl");
  await hear();
  // No editor is open, so nothing would judge the title later; it happens with the edit. A blank
  // is refused and the former title offered.
  await type(" ");
  expect((await hear()).at(-1)?.[1]).toMatchObject({ isValidTitle: false, autoTitle: title, userTitle: " " });
});

test("titles that nobody has judged when the app ended are judged when the model opens again", async () => {
  // Three cases: the first redline, whose title must stay; the one from the setup, which gets the
  // same title; and one that has just been created. No judgement comes between the changes and the
  // close.
  const [old] = markup.redlines;
  const own = markup.redlines.at(-1) as Redline;
  const nameless = markup.create("");
  markup.update(own.id, { title: old.title });
  session.close();
  await session.open("pumpHouse");
  // Looks the redline up again by its id, since the objects held from before the close don't show
  // what the new session made of them.
  const titleOf = ({ id }: { id: string }) => markup.redline(id)?.title;
  // Judging goes on after the model has opened. A title on the third redline is the sign that it
  // is done.
  await vi.waitUntil(() => titleOf(nameless));
  // The older one keeps its title, the later double gets a 2, and the third gets a numbered title.
  expect([old, own, nameless].map(titleOf)).toEqual([
    old.title,
    `${old.title} 2`,
    expect.stringMatching(/^Redline \d+$/),
  ]);
});

test("a double tap makes one redline", async () => {
  // A redline is already open from the setup while the editor isn't entered yet, which is the
  // moment of a second tap. With the editor entered, the same message makes a new redline, as the
  // first test shows.
  markup.isInEditor = false;
  const { length } = markup.redlines;
  await send("Orvendel.Message.CreateMarkup");
  expect([markup.redlines.length, await names()]).toEqual([length, []]);
});

test("the palette hears once of each tool's end, also of one that didn't run", async () => {
  startTool("Pencil");
  ask("UpdateActiveItem", { message: "Orvendel.Message.Pencil" });
  startTool("Highlighter");
  // Changing the tool counts as no end: two starts, nothing between them.
  expect(await names()).toEqual(["RedlineToolStarted", "RedlineToolStarted"]);
  expect(appState.get("Orvendel.Message.Pencil.IsActive")).toBe(true);
  const exit = ["HideMarkupControl", "RedlineToolExited"];
  // One request, one pair of signals, and the active item in the state is switched off with it.
  ask("ExitTool");
  expect(await names()).toEqual(exit);
  expect(appState.get("Orvendel.Message.Pencil.IsActive")).toBe(false);
  // No tool is left to end, but the palette is answered all the same.
  ask("ExitTool");
  expect(await names()).toEqual(exit);
  // As when somebody starts to measure.
  startTool("Line");
  // Here the end comes from the markup itself and not from the palette, with the same pair as
  // result.
  markup.endTool();
  expect(await names()).toEqual(["RedlineToolStarted", ...exit]);
  startTool("Line");
  // The tool's end is told before the editor's. The second close finds no tool and tells of itself
  // alone.
  await send("Orvendel.Message.CloseMarkupControl");
  expect(await names()).toEqual(["RedlineToolStarted", ...exit, "CloseMarkupControl"]);
  await send("Orvendel.Message.CloseMarkupControl");
  expect(await names()).toEqual(["CloseMarkupControl"]);
});

test("a tool that is chosen before its redline is open draws as soon as that is", async () => {
  const [{ name: redlineModelName }] = markup.redlines;
  // Without an open redline a tool can't draw yet; the choice is remembered until one opens.
  markup.close();
  startTool("Line");
  // Leaving the tool must also drop the remembered choice, or the redline would open with a tool
  // that nobody wants any more.
  ask("ExitTool");
  await send("Orvendel.Message.EditMarkup", { redlineModelName });
  expect(markup.tool).toBeNull();
  markup.close();
  startTool("Line");
  await send("Orvendel.Message.EditMarkup", { redlineModelName });
  expect(markup.tool?.id).toBe("Ostrel.Tool.Line");
});

test("an element looks as the settings say when it begins", async () => {
  // A function, so that each expectation reads the settings as they are at that moment and not as
  // they were when the tool started.
  const look = () => markup.tool?.look();
  startTool("Block", { favorite: { name: "No entry" }, favoriteCategoryName: "Safety" });
  setSetting("elemProperties_isFilled", true);
  setSetting("elemProperties_transparency", 0.6);
  setSetting("elemProperties_weight", 12);
  setSetting("elemProperties_lineStyle", "Abandoned");
  setSetting("snap_shapes", true);
  const style = { weight: 12, lineStyle: 9, lineStyleName: "Abandoned" };
  // Red is the lowest byte, so 0, 176, 240 become 0xf0b000. "Abandoned" is stored by name and
  // turns into number 9, with the name kept.
  expect(look()).toEqual({
    info: { color: 0xf0b000, filled: 1, transparency: 0.6, ...style },
    isSnapping: true,
    favorite: { category: "Safety", name: "No entry" },
  });
  // A style may also be stored as a number in text: "3" gives the number 3 and keeps "3" as its
  // name.
  setSetting("elemProperties_lineStyle", "3");
  expect(look()?.info).toMatchObject({ lineStyle: 3, lineStyleName: "3" });
  setSetting("elemProperties_lineStyle", "Abandoned");
  startTool("Cloud");
  // Filling, transparency and snapping are still set, but don't apply to a cloud.
  expect(look()).toEqual({ info: { color: 0xf0b000, ...style }, isSnapping: false });
  setSetting("textProperties_boxColor", { r: 255, g: 0, b: 0 });
  startTool("Callout", { favorite: { size: "Large", justification: "right" } });
  // The box takes its colour from the settings, pure red being 255, and the text takes the tool's.
  // "right" is alignment 3.
  const text = { color: 255, textColor: 0xf0b000, textSize: "Large", alignment: 3 };
  expect(look()?.info).toEqual(text);
  // Such an arrow couldn't be drawn.
  setSetting("textProperties_leaderSize", "Tiny");
  // An unknown size is left out entirely, so the look is the same as without the setting, while
  // "None" is a known value and is passed on.
  expect(look()?.info).toEqual(text);
  setSetting("textProperties_leaderSize", "None");
  expect(look()?.info).toEqual({ ...text, leaderSize: "None" });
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
  // Nothing follows the pane's signal, so drawing has selected nothing.
  expect([name, info.elId, info.type, others]).toEqual(["ShowRedlineElementInfo", id, "line", []]);
  await send("Orvendel.Message.MarkupUndo");
  expect(await names()).toEqual(["HideRedlineElementInfo"]);
  draw();
  await hear();
  // The pane belongs to the favourite's tool and closes with it, though the element stays. Signals
  // of the tool's own end arrive too, hence toContain.
  markup.endTool();
  expect(await names()).toContain("HideRedlineElementInfo");
});

test("an edit keeps the pane, an attachment and an undo renew it", async () => {
  const id = draw("rectangle");
  markup.select(id);
  expect(await names()).toEqual(["SelectionChanged", "ShowRedlineElementInfo"]);
  const edit = (name: string, data: object) => send(`Orvendel.Message.${name}`, { id, ...data });
  await edit("EditMarkupElementWeight", { weight: 7 });
  // Filling is set from true to 1; the 0 for the weight is passed over, and 7 stays.
  await edit("EditMarkupElementFill", { fill: true, weight: 0, transparency: 0.5 });
  await edit("EditMarkupElementColor", { color: { value: 8, name: "Own", r: 1, g: 2, b: 3, t: 255 } });
  // The three edits came from the pane, which already shows them. Sending it again would disturb
  // whoever is using it.
  expect(await names()).toEqual([]);
  expect(markup.element(id)?.info).toMatchObject({
    weight: 7,
    filled: 1,
    transparency: 0.5,
    color: 0x030201,
  });

  // The pane can't know the finished entry, with its index and its empty description, so it is
  // sent again.
  await edit("AddMarkupElementAttachment", { filePath: "/a", attachmentType: "photo", imageTitle: "a.jpg" });
  const [[name, { imageFilePaths }]] = await hear();
  expect([name, imageFilePaths]).toEqual([
    "ShowRedlineElementInfo",
    [{ fileName: "/a", mediaType: "photo", imageTitle: "a.jpg", description: "", arrayIndex: 0 }],
  ]);
  await send("Orvendel.Message.MarkupUndo");
  expect((await hear()).map(([name, data]) => [name, data.imageFilePaths])).toEqual([
    ["ShowRedlineElementInfo", []],
  ]);
  // As when somebody pulls at a handle.
  const element = markup.element(id) as MarkupElement;
  // Moved points don't appear in the pane, so it isn't sent. A change of info, as in the next
  // step, does renew it.
  markup.put({ ...element, points: [[5, 5]] });
  expect(await names()).toEqual([]);
  markup.put({ ...element, info: { ...element.info, textSize: "Large" } });
  expect(await names()).toEqual(["ShowRedlineElementInfo"]);
  await send("Orvendel.Message.DeleteMarkupElement", { id });
  expect(await names()).toEqual(["SelectionChanged", "HideRedlineElementInfo"]);
  // Succeeds without effect: the id is unknown by now, and the element must not come back through
  // an edit.
  await edit("EditMarkupElementWeight", { weight: 5 });
  expect(markup.element(id)).toBeUndefined();
});

test("markup that is tapped in the model viewer stays selected into the editor", async () => {
  markup.isInEditor = false;
  const [{ id: redlineId, name: redlineModelName }] = markup.redlines;
  const [{ id }] = markup.elementsOf(redlineId);
  markup.select(id);
  // The first signal is skipped; the second is the pane for reading, as the editor isn't entered.
  const [, [name, info]] = await hear();
  expect(name).toBe("ShowUneditableRedlineElementInfo");
  expect(info).toMatchObject({ elId: id, id: redlineId, name: redlineModelName, type: "cloud" });
  // EditMarkup comes while the editor is still not entered. If either step dropped the selection,
  // a SelectionChanged would show it.
  await send("Orvendel.Message.EditMarkup", { redlineModelName });
  markup.isInEditor = true;
  expect(await names()).not.toContain("SelectionChanged");
  expect(markup.selected?.id).toBe(id);
});

test("redlines leave as a file, which adds them to a model again and overwrites none", async () => {
  const [first, second, ...others] = markup.redlines;
  // Gives the first redline a picture, so that the copy can show that its reference survives the
  // file.
  markup.update(first.id, {
    redlineImageFilePaths: [{ fileName: "/device/Pictures/valve.jpg", mediaType: "photo" }],
  });
  await hear();
  // All but the first are named as unused, so the file holds one redline.
  const unusedRedlines = [second, ...others].map(({ id }) => id);
  await send("Orvendel.Message.SaveMarkupForEmail", { unusedRedlines, showAll: true });
  // The file is named after the model. What the message holds besides the unused ids comes back as
  // messageData.
  expect(await hear()).toEqual([
    [
      "TempRedlineFileCreated",
      { filePath: "/device/Exports/Pump House.markupdb", messageData: { showAll: true } },
    ],
  ]);
  const file = lastExport();
  await importMarkup(file);
  const copy = markup.redlines.at(-1) as typeof first;
  // The unused ones, the first, and its copy: with three redlines before, two are unused and four
  // are there now.
  expect(markup.redlines).toHaveLength(unusedRedlines.length + 2);
  expect(copy).toMatchObject({
    title: `${first.title} 2`,
    redlineImageFilePaths: [{ fileName: "/device/Pictures/valve.jpg", mediaType: "photo" }],
  });
  expect([copy.id, copy.name]).not.toContain([first.id, first.name]);
  // Compares elements without their ids. The way through JSON drops members that are undefined,
  // which a file couldn't hold either.
  const pictureOf = (id: string) =>
    JSON.parse(JSON.stringify(markup.elementsOf(id).map(({ id, ...element }) => element)));
  expect(pictureOf(copy.id)).toEqual(pictureOf(first.id));

  // Somebody else's files may hold anything.
  const lines = (await file.text()).split("\n");
  // The first line of the file is JSON with the redlines and their elements. The next steps bend
  // this part to see what an import puts up with.
  const header = JSON.parse(lines[0]);
  const [whole] = header.redlines;
  const [element] = whole.elements;
  // Five entries, of which two may remain: one of the original type, and the text with its values
  // mended. An unknown size becomes "Medium", a filling of 2 becomes 0, and the alignment of 3 is
  // kept.
  whole.elements = [
    null,
    { ...element, type: "bomb" },
    { ...element, points: [["a", 0]] },
    { ...element, info: 3 },
    { ...element, type: "text", info: { textSize: "Huge", alignment: 3, filled: 2 } },
  ];
  // A title that isn't a text is replaced by a numbered one, and the redline itself is still
  // taken.
  header.redlines = [7, { redline: { title: 7 } }, whole];
  await importMarkup(new Blob([JSON.stringify(header), "\n"]));
  const [empty, mended] = markup.redlines.slice(-2);
  expect(empty.title).toBe("Redline 2");
  expect(markup.elementsOf(mended.id)).toMatchObject([
    { type: element.type },
    { type: "text", info: { textSize: "Medium", alignment: 3, filled: 0 } },
  ]);
  await hear();
  // Not a file of redlines at all: the user gets an alert, and no other signal is sent.
  await importMarkup(new Blob(["\u0000SQLite"]));
  expect(await names()).toEqual(["Alert"]);

  // On success the message named in exportMessage is sent as a signal. Not every name is accepted:
  // the next one ends in an error, which is why it goes through answer and not through send.
  await send("Orvendel.Message.SaveMarkupForExport", { exportMessage: "Orvendel.Message.OpenKtpUploadMenu" });
  expect(await names()).toEqual(["OpenKtpUploadMenu"]);
  const other = { exportMessage: "Orvendel.Message.DeleteUserData" };
  expect(await answer("Orvendel.Message.SaveMarkupForExport", other, context)).toMatchObject({
    status: "error",
  });
});

test("the layers list redlines and what favourites have drawn, and switch them", async () => {
  // Sets a display from the model's first view, for the layers to read and switch.
  session.setDisplay(new Display((session.model as Model).description.views[0]));
  startTool("Line", { favorite: { name: "Gas line" }, favoriteCategoryName: "Pipes" });
  const id = draw();
  await send("Orvendel.Message.CloseMarkupControl");
  // Takes the last signal's filters and keeps the rows whose id begins with "redline": the group
  // of redlines and that of favourites.
  const load = async (data?: object) => {
    await send("Orvendel.Message.LoadViewFilters", data);
    const [, { filters }] = (await hear()).at(-1) as [string, any];
    return filters.filter(({ id }: any) => id.startsWith("redline"));
  };
  const [redlines, favorites] = await load({});
  expect(redlines.children.map(({ displayName }: any) => displayName)).toEqual(
    markup.redlines.map(({ title }) => title),
  );
  expect(favorites.children).toMatchObject([
    { type: "redlineFavorite", category: "Pipes", name: "Gas line" },
  ]);
  const off = (row: object) => ({ ...row, isChecked: false });
  // Switches off the group's row, one redline and the favourite. That the group reads null
  // afterwards shows that its own row hid nothing; only the single redline did.
  await send("Orvendel.Message.SetViewFilters", {
    filters: [off(redlines), off(redlines.children[0]), off(favorites.children[0])],
  });
  const [{ id: hidden }] = markup.redlines;
  expect([markup.isShown(hidden), markup.isShownElement(id)]).toEqual([false, false]);
  // A key in a title, another saved view, another model.
  for (const data of [undefined, { leaveRedlines: true }]) {
    // Loading the filters again, with or without data, must not switch anything back on: some
    // redlines are shown, so null, and no favourite is, so false.
    expect((await load(data)).map(({ isChecked }: any) => isChecked)).toEqual([null, false]);
  }
  // Whoever edits a hidden one sees it.
  await send("Orvendel.Message.EditMarkup", { redlineModelName: markup.redlines[0].name });
  // The layer is told which rows have changed: the hidden redline is on, and with it the whole
  // group.
  expect(await hear()).toContainEqual(["RefreshViewFilterStates", { redlines: true, [hidden]: true }]);
  await send("Orvendel.Message.CloseMarkupControl");
  expect((await load({})).map(({ isChecked }: any) => isChecked)).toEqual([true, true]);
  // Nobody asks again when one is gone.
  await send("Orvendel.Message.DeleteMarkup", { redlineModelName: markup.redlines[0].name });
  expect(await names()).toContain("ViewFiltersLoaded");
});

test("redlines go to their folder by themselves once the server knows the user, until he cancels", async () => {
  // Starts an upload, lets act interfere while it runs, and gathers signals until the response has
  // come. One look isn't enough, since the queue may be idle between two steps of the upload.
  const upload = async (act = async () => {}) => {
    const ids = markup.redlines.filter(({ extraData }) => extraData?.hidden).map(({ id }) => id);
    await send("Orvendel.Message.AutoUploadRedlines", { ids });
    await act();
    const told: Awaited<ReturnType<typeof hear>> = [];
    while (told.at(-1)?.[0] !== "AutoUploadRedlinesResponse") told.push(...(await hear()));
    const [, { successfulIds, ...outcome }] = told.at(-1) as (typeof told)[0];
    // Compares how many have arrived with how many were sent, so a case can tell a full upload
    // from a broken one without knowing ids.
    return { names: told.map(([name]) => name), isAll: successfulIds.length === ids.length, outcome };
  };
  const { names: first, outcome } = await upload();
  expect(first).toEqual(["ShowAutoUploadProgress", "AutoUploadRedlinesResponse"]);
  // No credentials are stored yet: the upload ends before any progress, and the response has what
  // a login form needs, an empty user name and the server's properties.
  expect(outcome).toMatchObject({ isError: true, loginFailed: true, credentials: { username: "" } });
  expect(outcome.properties).toEqual({
    ChangeSetsFullyQualifiedServerName: expect.any(String),
    ChangeSetsRepository: guarded.repository,
  });
  // Stored once, the credentials serve both uploads that follow.
  await send("Orvendel.Message.SaveKtpRepositoryCredentials", guarded.user);
  const { names: second, ...done } = await upload();
  expect(second.slice(0, 2)).toEqual(["ShowAutoUploadProgress", "AutoUploadRedlinesProgress"]);
  expect(done).toMatchObject({ isAll: true, outcome: { isError: false, wasCanceled: false } });
  // The cancel is sent after the upload has been answered but before its response, so some
  // redlines are still missing at the end.
  const cancelled = await upload(() => send("Orvendel.Message.AutoUploadRedlinesCancel", {}).then(() => {}));
  expect(cancelled).toMatchObject({ isAll: false, outcome: { wasCanceled: true } });
});

test("a text is taken from the state when it is done or the editor closes, and given up when it is cancelled", async () => {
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
  // Writing to the state counts as typing. Done then accepts what the state holds, as the message
  // carries no text.
  appState.set(key, "replace seal");
  await send("Ostrel.Message.PromptForStringDone", { key });
  ask();
  // The second question uses the same key as the first, so this counts as typing for it, and the
  // cancel that follows accepts nothing.
  appState.set(key, "");
  await send("Ostrel.Message.PromptForStringCancel", { key });
  await send("Ostrel.Message.PromptForStringCancel", { key: "another's" });
  expect(log.splice(0)).toEqual(["type replace seal", "accept replace seal", "type ", "cancel"]);

  // Written while no question is open, so nobody is told of it. The next question starts from its
  // own text, and closing the editor accepts "seal", not this leftover.
  appState.set(key, "tighten bolts");
  ask();
  await send("Orvendel.Message.CloseMarkupControl", {});
  expect(log).toEqual(["accept seal"]);
});
