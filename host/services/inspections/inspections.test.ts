/*
 * Runs the inspection services through answer, as the layer's requests would, and checks the
 * answers, the signals and what the forms, the map and the records hold afterwards. The records
 * live in memory, and one context with one store serves nearly all requests. Each test starts with
 * a log-in, but inspections, drafts and map are not reset, so a test finds what the ones before it
 * have left. Signals that follow an answer are gathered in one list and those the host sends by
 * itself in another.
 */
import { beforeAll, beforeEach, expect, test, vi } from "vitest";
import { memoryStore } from "../../../test/support/memoryStore.ts";
import { records } from "../../bridge/records.ts";
import { forms } from "../../forms/index.ts";
import { inspectionMap } from "../../inspections/index.ts";
import { samplePassword } from "../../sample/services/account.ts";
import { answer, loadServices } from "../index.ts";
import type { ServiceContext } from "../service.ts";

// Vitest lifts this call above the imports, so the services get the records in memory as well. The
// factory has to import its helper itself, because nothing imported above is ready when it runs.
vi.mock("../../bridge/records.ts", async () => {
  const { memoryRecords } = await import("../../../test/support/memoryRecords.ts");
  return { records: memoryRecords() };
});

/** Signals that the host sends by itself. */
const told: string[] = [];
// Just the type is noted, which is enough to count signals and see their order.
vi.stubGlobal("__onMobileVylMessageReceived", (type: string) => told.push(type));

const store = memoryStore();
const signals: [type: string, data: any][] = [];
const context: ServiceContext = {
  store,
  state: store,
  // Signals sent through the context land here, apart from those in told.
  signal: (type, data) => signals.push([type, data]),
  // The milliseconds are ignored, but a timer still runs. What waits for a delay thus comes after
  // the promises that are already settled, as tests of the order need.
  delay: () => new Promise((resolve) => setTimeout(resolve)),
};

/** Gives the bare data of the message that answers. */
const ask = async (name: string, data?: object): Promise<any> =>
  (await answer(`ZOV.Message.${name}`, data, context))?.message;

beforeAll(loadServices);
beforeEach(async () => {
  // Logging in trims the name and puts it in lower case, so "Ada" finds the same user as "ada".
  await ask("Login", { username: "Ada", password: samplePassword });
  // Emptied in place, since the context's signal function pushes to this very array. The list told
  // isn't emptied here.
  signals.length = 0;
});

test("who isn't logged in, or not with the right password, is asked to log in", async () => {
  await ask("Logout");
  expect(await ask("IsLoggedIn")).toEqual({ loggedIn: false });
  const refused = { error: { WSErrorId: 1, type: expect.any(String), description: expect.any(String) } };
  expect(await ask("InitializeCache")).toEqual(refused);
  // The right name with an empty password is refused too, and the next line shows that the failed
  // attempt has logged nobody in.
  expect(await ask("Login", { username: "ada", password: "" })).toEqual(refused);
  expect(await ask("IsLoggedIn")).toEqual({ loggedIn: false });
});

test("a request whose session ends meanwhile saves nothing", async () => {
  const [{ Inspection: inspection }] = (await ask("GetInspectionInfo")).inspectionInfo;
  await ask("LoadInspectionFormCollection", { inspection });
  let isOver = false;
  const own: ServiceContext = { ...context, run: context, isOver: () => isOver };
  // A clone, so that the note is in the request alone. If it turns up in forms.record later, the
  // save must have put it there.
  const entered = { ...structuredClone(forms.record), INSP_NOTES: "for the next user" };
  const saved = answer("ZOV.Message.SaveInspectionFormCollection", { inspection: entered }, own);
  // Set after the request has begun but before it is awaited. The log-in is still valid then, so
  // the refusal comes from the isOver check that follows the start of the inspections.
  isOver = true;
  expect((await saved)?.message).toHaveProperty("error.WSErrorId", 1);
  expect(forms.record).not.toHaveProperty("INSP_NOTES");
});

test("a new inspection goes through its forms, and keeps its second site on the screen when it is saved", async () => {
  const [works] = (await ask("GetWorksInStreet", { street: { STR_USRN: "30100101" } })).works;
  const created = await ask("CreateAdhocInspection", {
    worksId: works.WORKS_ID,
    inspectionType: 1,
    inspectionCategory: 9,
    xCoord: works.X_COORD,
    yCoord: works.Y_COORD,
  });
  expect((await ask("LoadInspectionFormCollection", created)).standardTexts.length).toBeGreaterThan(0);
  // Changes to the clone reach the forms only through UpdateFormData, which is what the following
  // lines test.
  const form: any = structuredClone(forms.record);
  expect(form).toMatchObject({
    InspectionSiteInspections: { INSP_SITE_NO: 1, InspectionSiteItems_Item: created.items },
    WorksInspections: { WORKS_REF: works.WORKS_REF },
  });

  const second = { ...form.InspectionSiteInspections, INSP_SITE_NO: 2 };
  form._InspectionSiteInspections.push(second);
  // The second site becomes the one on the screen; after the save it is expected to be there
  // still, at index 1 of the list.
  form.InspectionSiteInspections = second;
  await ask("UpdateFormData", { formData: form });
  // A form that has no data yet doesn't take them away.
  await ask("UpdateFormData", { formData: {} });
  // An empty record is refused before a draft is kept or the forms are replaced, so the forms
  // still equal what was entered.
  expect(await ask("SaveInspectionFormCollection", { inspection: {} })).toHaveProperty("error");
  expect(forms.record).toEqual(form);

  const { inspection, addedSites } = await ask("SaveInspectionFormCollection", { inspection: form });
  expect(addedSites).toHaveLength(2);
  expect(inspection.InspectionSiteInspections).toEqual(inspection._InspectionSiteInspections[1]);
  expect(forms.record).toEqual(inspection);

  expect(await ask("SendInspection", { inspection })).toEqual({});
  // The answer comes before the signal: signalEnd waits for a timer besides the exchange, so
  // nothing has been signalled yet.
  expect(signals).toEqual([]);
  expect((await ask("GetPushingInspections")).inspections).toEqual([
    { $JxInstanceId: inspection.$JxInstanceId },
  ]);
  await vi.waitFor(() => expect(signals).toHaveLength(1));
  expect(signals[0]).toEqual([
    "ZOV.Message.Signal.InspectionPushed",
    { inspection: { $JxInstanceId: inspection.$JxInstanceId }, success: true },
  ]);
  // The signal's success tells that the exchange went through, not that the inspection was
  // accepted: its report has state 0 and names an error.
  const { validationReport, validationErrors } = await ask("GetValidationData", { inspection });
  expect([validationReport.STATE, validationErrors[0].ERROR_TEXT]).toEqual([0, "The outcome is missing."]);

  await ask("BatchUpload");
  const nothingToSend = { message: "There is no finished inspection to send." };
  // The refused inspection isn't counted as finished. Nothing is sent and nothing refused, which
  // leads to the message instead of an error.
  await vi.waitFor(() => expect(signals).toContainEqual(["MVC.Command.ShowPopupMessage", nothingToSend]));
});

test("streets of the same name have works of their own", async () => {
  const { streets } = await ask("GetStreets");
  const twins = streets.filter(({ STR_DESCR }: any) => STR_DESCR === "High Street");
  const ids = await Promise.all(
    twins.map(async (street: object) =>
      (await ask("GetWorksInStreet", { street })).works.map((one: any) => one.WORKS_ID),
    ),
  );
  expect(ids).toHaveLength(2);
  expect(ids[0]).not.toEqual(ids[1]);
  // Several streets may be asked for at once. The answer has the works of both, with one distance
  // for each.
  const { works, distances } = await ask("GetWorksInStreet", { street: twins });
  expect([works.length, distances.length]).toEqual([ids.flat().length, ids.flat().length]);
});

test("works and inspections that are looked for on the map are marked there, and only a tap tells of them", async () => {
  await ask("ResetGraphics");
  const [works] = (await ask("GetWorksInStreet", { street: { STR_USRN: "30100101" } })).works;
  // The place has no checkBounds, so works at exactly these coordinates are marked before the view
  // moves.
  answer("MVC.Request.ZoomTo", { x: works.SITE_X_COORD, y: works.SITE_Y_COORD }, context);
  expect(inspectionMap.selected?.works?.WORKS_ID).toBe(works.WORKS_ID);
  const site = inspectionMap.symbols.find((symbol) => symbol.site)?.site;
  // Without handleTouch the site is marked and no pane is asked for; the next request has it and
  // opens one.
  answer("ZOV.Message.SelectSiteIcon", { site }, context);
  expect(inspectionMap.selected?.site).toBe(site);
  answer("ZOV.Message.SelectSiteIcon", { site, handleTouch: true }, context);
  const toldOf = () => told.filter((type) => type === "MVC.Command.ZOV.ShowInfoPane").length;
  await vi.waitFor(() => expect(toldOf()).toBeGreaterThan(0));
  // Exactly one, although three requests have selected something: the two that only marked a
  // symbol told nothing.
  expect(toldOf()).toBe(1);
  // The pane that it has opened is none of the next inspector's.
  told.length = 0;
  // Logging out redraws the map without an inspector. That clears the selected symbol, and its
  // pane is hidden.
  await ask("Logout");
  await vi.waitFor(() => expect(told).toEqual(["MVC.Command.HidePropertiesDialog"]));
  expect(inspectionMap.selected).toBeNull();
});

test("only what people have entered in an open form is kept for after a reload", async () => {
  const draft = async () => (await records.getAll("user.openInspection."))[0];
  const [{ Inspection: inspection }] = (await ask("GetInspectionInfo")).inspectionInfo;
  await ask("LoadInspectionFormCollection", { inspection });
  const { FullData: formData } = forms.read([], { formId: "1841" });
  // An emptied time counts as no entry, so the text equals the saved one and no draft appears.
  await ask("UpdateFormData", { formData: { ...formData, INSP_TIME: "" } });
  expect(await draft()).toBeUndefined();
  const change = { formId: "1841", Binding: "JxSchema:Inspection.NOTICE_COMMENTS" };
  await forms.change({ ...change, NonFullBinding: "NOTICE_COMMENTS", Value: "Half done" });
  expect(await draft()).toMatchObject({ NOTICE_COMMENTS: "Half done" });
  answer("ZOV.Message.DropFormData", {}, context);
  expect(await draft()).toBeUndefined();
});

test("what couldn't be saved when its form closed is in the list, and when the form opens again", async () => {
  const [{ Inspection: inspection }] = (await ask("GetInspectionInfo")).inspectionInfo;
  const find = async () =>
    (await ask("GetInspectionInfo")).inspectionInfo.find(
      ({ Inspection }: any) => Inspection.$JxInstanceId === inspection.$JxInstanceId,
    );
  const enter = async (Value: string) => {
    await ask("LoadInspectionFormCollection", { inspection });
    const change = { formId: "1841", Binding: "JxSchema:Inspection.NOTICE_COMMENTS" };
    await forms.change({ ...change, NonFullBinding: "NOTICE_COMMENTS", Value });
  };
  await enter("Barrier down");
  // Opening wasn't followed by a save, yet the entry is listed, because the list restores the
  // draft before it answers.
  expect(await find()).toMatchObject({
    Inspection: { NOTICE_COMMENTS: "Barrier down" },
    ValidationReport: { STATE: 0 },
  });
  await enter("Barrier up");
  // Fails one write only. The first attempt to open the form then ends in an error with the draft
  // intact, and the second stores it and shows "Barrier up".
  vi.spyOn(records, "set").mockRejectedValueOnce(new Error("Full"));
  // Another one's entries would take their place.
  expect(await ask("LoadInspectionFormCollection", { inspection })).toHaveProperty("error");
  await ask("LoadInspectionFormCollection", { inspection });
  expect(forms.record).toMatchObject({ NOTICE_COMMENTS: "Barrier up" });

  // The list asks for all while the form that people have just left is being saved.
  await enter("Barrier moved");
  const left = { ...structuredClone(forms.record), NOTICE_COMMENTS: "Barrier gone" };
  // Both requests run at the same time. The older draft, "Barrier moved", must not be stored over
  // what is being saved.
  await Promise.all([ask("SaveInspectionFormCollection", { inspection: left }), find()]);
  expect(await find()).toMatchObject({ Inspection: { NOTICE_COMMENTS: "Barrier gone" } });
});
