/*
 * Runs the inspections on a device against a real inspection server, with both keeping their
 * records in one map in memory. Because nothing but that map outlives an instance, calling start
 * again stands for a reload or another device, and a second instance beside the first stands for
 * another tab. The tests follow an inspection from the form through save, send and pull, and then
 * look at it from a fresh instance to see what really reached the records. Several of them leave a
 * call unawaited on purpose, so that a save, a log-out or another tab comes in between; the order
 * of their lines matters.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { memoryRecords } from "../../test/support/memoryRecords.ts";
import { reference, inspections as samples } from "../sample/inspections/index.ts";
import { type Data, type Inspection, reportStates } from "./description.ts";
import { toFormRecord } from "./formRecord.ts";
import { InspectionServer } from "./InspectionServer.ts";
import { Inspections } from "./Inspections.ts";

const kept = new Map<string, unknown>();
/**
 * The device's keys begin with "user." and the server's with "inspectionServer." or
 * "inspectionPhoto.", so the two don't collide in the one map.
 */
const records = memoryRecords(kept);

/**
 * Each call gives a new tab with a draft key of its own, and a new server that learns what earlier
 * ones took only from the records. By default the server's exchanges don't wait.
 */
async function start(wait: () => Promise<unknown> = async () => {}): Promise<Inspections> {
  const inspections = new Inspections(records);
  inspections.connect(new InspectionServer(reference, samples(), records, wait));
  await inspections.start();
  return inspections;
}

let inspections: Inspections;
beforeEach(async () => {
  // Has to come before start, which would otherwise bring what the previous test saved and sent.
  kept.clear();
  inspections = await start();
});

const id = "Inspection9001";
const yesterday = new Date(Date.now() - 86_400_000).toISOString();
const formOf = (inspection: Inspection): Data & Inspection =>
  toFormRecord(inspection, reference) as Data & Inspection;
/** As the server takes it. */
function finished(inspection = inspections.get(id)) {
  // The default above is evaluated at each call, so it takes the inspection as the current
  // instance has it.
  const form = formOf(inspection);
  // The outcome matters to sendFinished too, which passes over inspections without one.
  return { ...form, INSP_DATE: yesterday, INSP_OUTCOME_TYPE: 1, NOTICE_COMMENTS: "Fine" };
}

test("what is entered outlasts the host's end without a save, unless people don't want it", async () => {
  // Reads the variable at each call: after a restart it enters into the new instance, under that
  // one's draft key.
  const enter = (NOTICE_COMMENTS: string) =>
    inspections.keepDraft({ ...formOf(inspections.get(id)), NOTICE_COMMENTS });
  enter("Half done");
  inspections = await start();
  // The new instance has another draft key, and by default no drafts count as open elsewhere. So
  // the earlier draft is taken for one left behind and goes through save, which is why the state
  // is "changed" below.
  await inspections.restoreDraft();
  const { NOTICE_COMMENTS, InspectionValidationReport } = inspections.get(id);
  expect([NOTICE_COMMENTS, InspectionValidationReport.STATE]).toEqual(["Half done", reportStates.changed]);
  enter("A mistake");
  inspections.dropDraft();
  inspections = await start();
  expect(inspections.get(id)).toMatchObject({ NOTICE_COMMENTS: "Half done" });
});

test("what one tab saves and sends, the other one has as well", async () => {
  const otherTab = await start();
  const seen = async () => {
    // This tab has started already, so the call only reads what others have put into the records
    // since.
    await otherTab.start();
    const { NOTICE_COMMENTS, InspectionValidationReport } = otherTab.get(id);
    return [NOTICE_COMMENTS, InspectionValidationReport.STATE];
  };
  await inspections.save(finished());
  expect(await seen()).toEqual(["Fine", reportStates.changed]);
  await inspections.send(id);
  expect(await seen()).toEqual(["Fine", reportStates.sent]);
  // A pull replaces all that was received. The state stays "sent" because this tab's own server
  // reads from the records what the other server took.
  await otherTab.pull();
  expect(await seen()).toEqual(["Fine", reportStates.sent]);
  expect(await otherTab.sendFinished()).toEqual({ sent: 0, refused: [] });
});

test("what people enter in one tab isn't saved because of another one, unless the first is gone", async () => {
  const enter = (NOTICE_COMMENTS: string) =>
    inspections.keepDraft({ ...formOf(inspections.get(id)), NOTICE_COMMENTS });
  const otherTab = await start();
  // Asks for the key at each call, so the draft no longer counts as open once the first tab drops
  // it.
  otherTab.findOpenDrafts = async () => [inspections.openDraft ?? ""];
  enter("A mistake");
  await otherTab.saveDraft();
  expect(otherTab.get(id)).not.toMatchObject({ NOTICE_COMMENTS: "A mistake" });
  // A tab's own draft is saved even while it is open; the other tab's is still passed over.
  otherTab.keepDraft({ ...formOf(otherTab.get(id)), NOTICE_COMMENTS: "Meant" });
  await otherTab.saveDraft();
  expect(otherTab.get(id)).toMatchObject({ NOTICE_COMMENTS: "Meant" });
  inspections.dropDraft();
  await otherTab.saveDraft();
  expect(otherTab.get(id)).toMatchObject({ NOTICE_COMMENTS: "Meant" });

  enter("Left behind");
  // Now no tab claims the draft, so it is saved over "Meant".
  otherTab.findOpenDrafts = async () => [];
  await otherTab.saveDraft();
  expect(otherTab.get(id)).toMatchObject({ NOTICE_COMMENTS: "Left behind" });
});

test.each(["send", "validate"] as const)("what another tab saves during a %s stays", async (kind) => {
  await inspections.save(finished());
  const otherTab = await start();
  // Not awaited, so that the other tab's save runs beside it. Afterwards the answer must be put
  // onto the newer inspection, not onto the one that was handed to the server.
  const answered = inspections[kind](id);
  await otherTab.save({ ...finished(otherTab.get(id)), NOTICE_COMMENTS: "Newer" });
  await answered;
  await otherTab.start();
  // The fresh third tab shows what the records hold, not just what the two have in memory.
  for (const tab of [inspections, otherTab, await start()]) {
    expect(tab.get(id)).toMatchObject({ NOTICE_COMMENTS: "Newer" });
  }
});

test("two tabs that send all at once send nothing older than what was saved last", async () => {
  const ids = inspections.all.slice(0, 4).map(({ $JxInstanceId }) => $JxInstanceId as string);
  const saveAll = async (NOTICE_COMMENTS: string) => {
    for (const one of ids) await inspections.save({ ...finished(inspections.get(one)), NOTICE_COMMENTS });
  };
  await saveAll("First");
  // Leaves "First" with the server and among the received, as the older state that might come
  // back.
  await inspections.sendFinished();
  await saveAll("Second");
  // Its exchanges take 20 ms each, so the other tab gets ahead of it.
  const otherTab = await start(() => new Promise((resolve) => setTimeout(resolve, 20)));
  // Each send writes all that its tab has received into one record. A tab that didn't read the
  // other's first would put "First" back for inspections it hasn't come to yet.
  await Promise.all([otherTab.sendFinished(), inspections.sendFinished()]);
  for (const tab of [inspections, otherTab, await start()]) {
    await tab.start();
    expect(ids.map((one) => tab.get(one).NOTICE_COMMENTS)).toEqual(ids.map(() => "Second"));
  }
});

test("what is being read for one user isn't there for the next", async () => {
  await inspections.save(finished());
  const reading = inspections.start();
  // By then the records are asked for.
  await Promise.resolve();
  // Ends the session that the reading began in. When the records answer, the reading finds that
  // out and must not fill the emptied maps again.
  inspections.forget();
  await reading;
  expect(inspections.all).toEqual([]);
});

test("the server keeps photos, and gives them to a device that has lost its own", async () => {
  const photo = new Blob(["photo"]);
  // Gives the photo for this one path, so the test also shows that the path reached the reader.
  inspections.readPhoto = async (path) => (path === "/here/image.jpg" ? photo : undefined);
  const attachment = {
    $JxInstanceId: "Attachment-1",
    ATTACHMENT_FILE: "image.jpg",
    ATTACHMENT_DESC: "Trench",
    ATTACHMENT_PATH: "/here/image.jpg",
  };
  await inspections.save({
    ...finished(),
    InspectionInspectionAttachments_InspectionAttachment: [attachment],
  });
  // The server's copy lacks the path, but paths don't count when it is compared with the unsent
  // one, which can therefore be dropped.
  expect(await inspections.send(id)).toBe(true);
  inspections = await start();
  const [taken] = inspections.get(id).InspectionInspectionAttachments_InspectionAttachment;
  // Another photo may lie there by now.
  expect(taken.ATTACHMENT_PATH).toBeUndefined();
  expect(await (await inspections.server.fetchPhoto(taken.$JxInstanceId))?.text()).toBe("photo");
});

test("what was saved outlasts pulls and a reload until the server has it; then it is sent everywhere", async () => {
  await inspections.save(finished());
  await inspections.pull();
  inspections = await start();
  expect(inspections.get(id)).toMatchObject({ NOTICE_COMMENTS: "Fine" });
  expect(inspections.get(id).InspectionValidationReport.STATE).toBe(reportStates.changed);

  expect(await inspections.send(id)).toBe(true);
  inspections = await start();
  expect(inspections.get(id)).toMatchObject({ NOTICE_COMMENTS: "Fine" });
  expect(inspections.get(id).InspectionValidationReport.STATE).toBe(reportStates.sent);
});

test("without a network people have what they had, and nothing is sent", async () => {
  await inspections.save(finished());
  await inspections.send(id);
  const other = inspections.all.find(
    ({ InspectionValidationReport: { STATE } }) => STATE === 1,
  ) as Inspection;
  vi.stubGlobal("navigator", { onLine: false });
  try {
    // The pull fails here, so start falls back on the list that the send above has kept.
    inspections = await start();
    await inspections.save(finished(other));
    await expect(inspections.send(other.$JxInstanceId as string)).rejects.toThrow("no network");
    const states = [id, other.$JxInstanceId].map(
      (one) => inspections.get(one).InspectionValidationReport.STATE,
    );
    expect(states).toEqual([reportStates.sent, reportStates.changed]);
  } finally {
    // Also when an expectation fails, or the later tests would run without a network.
    vi.unstubAllGlobals();
  }
});

test("what the server refuses isn't sent, and says why", async () => {
  const form: Data = finished();
  // Changes the shown site, whose edits save carries into the list of sites. The comma keeps the
  // coordinate from being read as a number.
  Object.assign(form.InspectionSiteInspections as Data, { INSP_SITE_NO: 1, X_COORD: "12,5" });
  await inspections.save({ ...form, INSP_OUTCOME_TYPE: null, INSP_TIME: "24:10" });
  expect(await inspections.send(id)).toBe(false);
  const { STATE, ValidationReportValidationErrors_ValidationError: faults } =
    inspections.get(id).InspectionValidationReport;
  expect(STATE).toBe(reportStates.changed);
  // The order counts as well: the inspection's own faults come before those of its sites.
  expect(
    faults.filter(({ ERROR_TYPE }) => ERROR_TYPE === "Error").map(({ ERROR_TEXT }) => ERROR_TEXT),
  ).toEqual([
    "The outcome is missing.",
    "There is no such time as 24:10.",
    "Site 1: its place can't be read.",
  ]);
});

test("pressed twice, it is sent once; what is saved meanwhile is still to be sent", async () => {
  await inspections.save(finished());
  const push = vi.spyOn(inspections.server, "push");
  // The second call finds an exchange of the same kind under way and gets its promise. The entry
  // is made at once, so pushing can be checked without waiting.
  const sending = [inspections.send(id), inspections.send(id)];
  expect(inspections.pushing).toEqual([id]);
  // The push already has "Fine" in hand. Since "Later" differs from what is taken, it isn't
  // dropped as sent.
  await inspections.save({ ...finished(), NOTICE_COMMENTS: "Later" });
  await Promise.all(sending);
  expect(push).toHaveBeenCalledTimes(1);
  expect(inspections.get(id)).toMatchObject({ NOTICE_COMMENTS: "Later" });
  expect(inspections.get(id).InspectionValidationReport.STATE).toBe(reportStates.changed);
});

test("what the server has taken isn't sent again, though the session or the host has ended meanwhile", async () => {
  await inspections.save(finished());
  const { server } = inspections;
  // Bound because push uses the server's private members.
  const push = server.push.bind(server);
  // The server takes the inspection, and the session ends before the device handles the answer.
  vi.spyOn(server, "push").mockImplementationOnce(async (...sent) => {
    const answer = await push(...sent);
    inspections.forget();
    return answer;
  });
  // The user's records are hidden by then.
  vi.spyOn(records, "delete").mockResolvedValueOnce(undefined);
  expect(await inspections.send(id)).toBe(true);
  // Starts in full again and finds the copy that the skipped delete left. It has the same content
  // as the one the server took, so it is dropped.
  await inspections.start();
  expect(inspections.get(id).InspectionValidationReport.STATE).toBe(reportStates.sent);

  await inspections.save({ ...finished(), NOTICE_COMMENTS: "Again" });
  const saved = structuredClone(kept);
  await inspections.send(id);
  // The host has ended before it could drop its own copy.
  for (const [key, value] of saved) if (key.startsWith("user.")) kept.set(key, value);
  inspections = await start();
  expect(inspections.get(id)).toMatchObject({ NOTICE_COMMENTS: "Again" });
  expect(inspections.get(id).InspectionValidationReport.STATE).toBe(reportStates.sent);
  // A second restart shows that the copy has gone from the records too, not just from memory.
  inspections = await start();
  expect(await inspections.sendFinished()).toEqual({ sent: 0, refused: [] });
});

test("a new inspection that is saved twice is one, and its sites keep their ids", async () => {
  const count = inspections.all.length;
  const form = formOf(inspections.get(id));
  const [site] = form._InspectionSiteInspections;
  // A negative number marks a new inspection. Without instance ids, save makes them from the
  // numbers: "Inspection-7", and "Site-7-1" for a site numbered 1.
  const created = {
    ...form,
    $JxInstanceId: undefined,
    INSPECTION_ID: -7,
    _InspectionSiteInspections: [{ ...site, $JxInstanceId: undefined }],
    InspectionSiteInspections: null,
  };
  const saved = [await inspections.save(created), await inspections.save(created)];
  expect(inspections.all.length).toBe(count + 1);
  const [first, second] = saved.map(({ inspection, addedSites }) => [
    inspection.$JxInstanceId,
    ...addedSites.map(({ $JxInstanceId }) => $JxInstanceId),
  ]);
  expect(first).toEqual(second);
  // Two missing ids would be equal as well.
  expect(first.every(Boolean)).toBe(true);
});

test("what is said of the works' own files is saved", async () => {
  const key = "InspectionWorksAttachments_WorksAttachment";
  const form = formOf(
    inspections.all.find((one) => (formOf(one)[key] as unknown[]).length > 0) as Inspection,
  );
  const described = (form[key] as Data[]).map((file) => ({ ...file, ATTACHMENT_DESCRIPTION: "Plan B" }));
  const { inspection } = await inspections.save({ ...form, [key]: described });
  expect(formOf(inspection)[key]).toEqual(described);
});

test("the shown site's edits go into the list, also where sites have no ids yet", async () => {
  const form = formOf(inspections.get(id));
  const [site] = form._InspectionSiteInspections;
  form._InspectionSiteInspections = [1, 2].map((INSP_SITE_NO) => ({
    ...site,
    $JxInstanceId: undefined,
    INSP_SITE_NO,
  }));
  // A separate copy of site 2, as a form holds it. Without ids only INSP_SITE_NO can tell which
  // entry of the list it belongs to; site 1 must keep its null.
  form.InspectionSiteInspections = { ...form._InspectionSiteInspections[1], SITE_COMMENT_TEXT: "Second" };
  const { inspection } = await inspections.save(form);
  expect(inspection._InspectionSiteInspections.map(({ SITE_COMMENT_TEXT }) => SITE_COMMENT_TEXT)).toEqual([
    null,
    "Second",
  ]);
});
