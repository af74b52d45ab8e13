/*
 * Drives the inspection form page as people would, against a host that the tests play themselves.
 * open loads the page with the shared record, and run takes what the page asks for, answers it
 * from the table answers and signals the result back, until nothing more comes. Storing and saving
 * replace record, so the tests read from it what has reached the host. An entry taken out of
 * answers holds a request back, which lets a test act in the middle of a save. beforeEach rebuilds
 * this shared state, and open empties the log of requests.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { collectionFiles } from "../../../../assets/ZOV/index.ts";
import { readCollection } from "../../../../host/inspections/formFiles.ts";
import { resetForms, settled, takePosts } from "../../../../test/support/formHost.ts";
import { type HostRequest, signal, takeRequests } from "../../../../test/support/hostRequests.ts";
import { host } from "../../../../test/support/kitHost.ts";
import { MobileVylUiContainerView, MobileVylUiDialog, MobileVylUiViewGroup } from "../../../framework/ui.ts";
import * as alerts from "../../../OstrelUi/dialogs/alerts.ts";
import { dismissOverlays } from "../../../OstrelUi/dialogs/overlays.ts";
import { Panel } from "../../../OstrelUi/forms/elements/Panel.ts";
import type { SelectList } from "../../../OstrelUi/forms/elements/SelectList.ts";
import type { TextInput } from "../../../OstrelUi/forms/elements/textInput.ts";
import { RedlineMediaPage } from "../../media/RedlineMediaPage.ts";
import * as errors from "../errors.ts";
import type { Inspection } from "./records.ts";
import { ZOVInspectionFormViewGroup } from "./ZOVInspectionFormViewGroup.ts";

/**
 * The page asks for a binding with the type of the form's RelatedObject before it, as in
 * S:InspectionSite.X_COORD, which the answer to InitFormData takes apart again.
 */
const bound = (ElementId: string, Binding: string) => ({ DataBinding: { ElementId, Binding } });
const listOf = (ElementId: string, Name: string, query?: string) => ({
  SelectList: { ElementId, Name, ListItems: query },
});
const panel = (...Children: object[]) => [{ Panel: { Children } }];
const note = { ScriptAction: { ActionType: "ChangeValue", Expression: "'Chosen'", TargetControlId: "note" } };
/**
 * Runs when the outcome changes and writes Chosen into the text box that is bound to
 * NOTICE_COMMENTS. Were it to run on mere opening, the first test would find the record altered.
 */
const noting = { ScriptEvent: { Event: "Change", Scripts: [{ Script: { Actions: [note] } }] } };
const outcome = listOf("outcome", "OutcomeType", "Outcomes");
const forms: Record<string, object> = {
  Summary: {
    Controls: panel(
      { SelectList: { ...outcome.SelectList, ScriptEvents: [noting] } },
      listOf("next", "NextInspection", "Types"),
      { TextBox: { ElementId: "note" } },
    ),
    DataBindings: [
      bound("outcome", "INSP_OUTCOME_TYPE"),
      bound("next", "NEXT_INSPECTION_TYPE"),
      bound("note", "NOTICE_COMMENTS"),
    ],
    RelatedObjects: [{ RelatedObject: { Type: "S:Inspection" } }],
  },
  Sites: {
    Controls: panel(
      listOf("site", "SiteDropdown"),
      { TextBox: { ElementId: "comment", Name: "Comment" } },
      {
        LabeledControl: {
          ElementId: "easting",
          Label: { Label: {} },
          Control: { TextBox: { ElementId: "eastingBox", Name: "Easting" } },
        },
      },
    ),
    DataBindings: [bound("comment", "SITE_COMMENT_TEXT"), bound("easting", "X_COORD")],
    RelatedObjects: [{ RelatedObject: { Type: "S:InspectionSite" } }],
  },
  Report: {
    Controls: [{ TextBox: { ElementId: "state", Name: "State" } }],
    DataBindings: [bound("state", "STATE")],
    RelatedObjects: [{ RelatedObject: { Type: "S:Report" } }],
  },
};
/**
 * Relationship names the property of the inspection whose record the form shows, null the
 * inspection itself. The tests select forms by their index here: 0 is Summary, 1 is Sites.
 */
const entries = [
  { FormId: "Summary", RelationshipDisplayName: "Summary", Relationship: null, Order: 0 },
  { FormId: "Sites", RelationshipDisplayName: "Sites", Relationship: "InspectionSiteInspections", Order: 1 },
  {
    FormId: "Report",
    RelationshipDisplayName: "Report",
    Relationship: "InspectionValidationReport",
    Order: 2,
  },
];
/**
 * options(3) has the Values 0, 1 and 2. The lists are offered ten, more than the rules allow, so
 * that a test can see what the page leaves out.
 */
const options = (count: number) =>
  Array.from({ length: count }, (_, Value) => ({ Value, DisplayLabel: `Type ${Value}` }));

const createSite = (INSP_SITE_NO: number, more: object = {}) => ({
  INSP_SITE_NO,
  SITE_COMMENT_TEXT: null,
  InspectionSiteItems_Item: [],
  ...more,
});
/**
 * The shown site is a copy of the first one in the list, not the same object, so the page has to
 * bring the two together itself. Outcome 1 proposes the next inspection 4, which is set here
 * already.
 */
function createInspection(): Inspection {
  const sites = [createSite(1, { $JxInstanceId: "s1" }), createSite(2, { $JxInstanceId: "s2" })];
  return {
    $JxInstanceId: "i1",
    $JxClassKey: "Inspection",
    INSPECTION_ID: 12,
    INSPECTION_TYPE: 1,
    INSP_CATEGORY: 9,
    INSP_OUTCOME_TYPE: 1,
    NEXT_INSPECTION_TYPE: 4,
    NEXT_INSPECTION_TIME: null,
    _InspectionSiteInspections: sites,
    InspectionSiteInspections: structuredClone(sites[0]),
    InspectionValidationReport: { STATE: 1 },
  };
}

/** What the host has, and what it does with each request: those without an entry stay unanswered. */
let record: Inspection;
let answers: Record<string, ((data: any) => unknown) | undefined>;
const sent: string[] = [];
const shownErrors: unknown[] = [];
const shownAlerts: unknown[] = [];
/** Answers what the page asks before it closes. */
let question: { answer(key: string): void } | null = null;
let page: ZOVInspectionFormViewGroup;

function resetAnswers(): void {
  answers = {
    RequestFormDef: () => ({ Forms: entries }),
    RequestCollForm: ({ FormId }) => ({ Form: forms[FormId] }),
    InitFormData: ({ requests }) => ({
      BoundData: requests.map(({ Binding, ElementId }: { Binding: string; ElementId: string }) => {
        const [type, property = ""] = Binding.split(".");
        const { InspectionSiteInspections: site, InspectionValidationReport: report } = record;
        // The type picks the part of the record that the property is read from. Without a site or
        // a report the owner is missing and the Value is null.
        const owner = type === "S:InspectionSite" ? site : type === "S:Report" ? report : record;
        const DataType = property.endsWith("_COORD") ? "Double" : "String";
        return { Binding, ElementId, Value: owner?.[property] ?? null, DataType };
      }),
      FullData: record,
    }),
    InitSelectOptions: ({ ElementId }) => ({ ElementId, ListItems: options(10) }),
    DataChanged: () => null,
    LoadInspectionFormCollection: () => ({}),
    GetPushingInspections: () => ({ inspections: [] }),
    UpdateFormData: ({ formData }) => {
      // A copy, so that what the page changes later doesn't show up here before it is stored.
      record = structuredClone(formData);
      return {};
    },
    SaveInspectionFormCollection: ({ inspection }) => {
      record = { ...structuredClone(inspection), InspectionValidationReport: { STATE: 0 } };
      return { inspection: record, addedSites: [] };
    },
    ValidateInspection: () => ({}),
    SendInspection: () => ({}),
    GetValidationData: () => ({ validationReport: { STATE: 2 }, validationErrors: [] }),
  };
}

/**
 * Requests with the prefix are answered by a signal of the same name, the others through their own
 * succeed. The name is logged before the answer is looked up, so held requests count as sent.
 */
async function answer({ name, data, succeed }: HostRequest): Promise<void> {
  const operation = name.replace("ZOV.Message.", "");
  const isService = operation !== name;
  if (isService) sent.push(operation);
  const reply = answers[operation];
  if (!reply) return;
  if (isService) await signal(name, reply(data));
  else await succeed(reply(data));
}
/** Until nobody asks for anything any more. */
async function run(): Promise<void> {
  // Three silent rounds in a row after the last activity end the loop: a busy round sets idle to
  // 0, the loop makes it 1, and rounds at 1, 2 and 3 follow. One silent round wouldn't do, as an
  // answer may lead to the next request a little later.
  for (let idle = 0; idle < 4; idle++) {
    await settled();
    const requests = takeRequests();
    const posts = takePosts();
    if (requests.length + posts.length > 0) idle = 0;
    for (const request of requests) await answer(request);
    // JSON.parse fails on empty text, so a post without content is read as null.
    for (const [type, text] of posts) await signal(type, JSON.parse(text || "null"));
  }
}
/**
 * Empties the log, so the next call tells just what came since. UpdateFormData is left out, as the
 * tests look at its effect on record and not at when it is sent.
 */
const takeSent = () => sent.splice(0).filter((name) => name !== "UpdateFormData");
const list = (name: string) => page.GetFormElementByName(name) as SelectList;
const labels = (name: string) => list(name).ListItems?.map(({ Value }) => Value);
const say = (message: string, data: unknown = {}) => signal(`ZOV.Message.${message}`, data).then(run);
const pick = (key: string) => question?.answer(key);
const write = (text: string) => list("Comment")._ChangeValue(text);

/**
 * The default is read at the call, so a test can replace record before it opens the page. Requests
 * made while loading are dropped from the log.
 */
async function open(inspection: Inspection = record, more: object = {}): Promise<void> {
  page = MobileVylUiViewGroup.Load(ZOVInspectionFormViewGroup, new MobileVylUiContainerView(), {
    inspection,
    ...more,
  });
  await run();
  takeSent();
}

beforeEach(() => {
  resetForms();
  resetAnswers();
  record = createInspection();
  question = null;
  shownErrors.length = 0;
  shownAlerts.length = 0;
  vi.spyOn(alerts, "Alert").mockImplementation((text) => void shownAlerts.push(text));
  vi.spyOn(errors, "ShowError").mockImplementation((error) => void shownErrors.push(error));
  // Keeps the callback instead of showing the dialog; pick calls it with the key of a button.
  vi.spyOn(MobileVylUiDialog, "CustomDialog").mockImplementation((_, callback) => {
    question = callback ? { answer: callback } : null;
  });
});
afterEach(async () => {
  // Unloading can still store or save something. With the usual answers back, run serves that now,
  // and nothing is left over for the next test.
  MobileVylUiViewGroup.UnloadLoadedViewGroup();
  resetAnswers();
  await run();
});

test("an inspection that was only looked at is left without a question, and is as it was", async () => {
  const before = structuredClone(record);
  await open();
  page.OpenForm("Sites");
  await run();
  list("SiteDropdown").SelectOption(1);
  await run();
  expect(record.InspectionSiteInspections?.INSP_SITE_NO).toBe(2);
  page.OpenForm("Summary");
  await run();
  page.Exit();
  await run();
  expect([question, page.__destroyed, takeSent()]).toEqual([null, true, ["DropFormData"]]);
  // The shown site has gone from 1 to 2 by looking alone, so it is taken out of the comparison.
  expect({ ...record, InspectionSiteInspections: before.InspectionSiteInspections }).toEqual(before);
});

test("a form that the page loads again stays where people have scrolled it, another one begins at its top", async () => {
  await open();
  vi.spyOn(Panel.prototype, "GetScrollOffset").mockReturnValue(300);
  const scroll = vi.spyOn(Panel.prototype, "ScrollToVerticalOffset");
  const places = [];
  for (const show of [() => page.OpenForm("Sites"), () => page.ReloadForm()]) {
    show();
    await run();
    // The calls add up over both rounds: none after opening Sites, then the one to 300 after
    // ReloadForm.
    places.push(scroll.mock.calls.map(([offset]) => offset));
  }
  // Before the check, so that a failing one doesn't leave Panel mocked for the tests that follow.
  vi.restoreAllMocks();
  expect(places).toEqual([[], [300]]);
});

test("outcomes and next inspections are those that the rules allow, and an outcome proposes the next one", async () => {
  await open();
  expect([labels("OutcomeType"), labels("NextInspection")]).toEqual([
    [0, 1, 2, 3, 4],
    [-1, 1, 2, 4, 6, 7],
  ]);
  // Reads the record right after the selection, without run: the proposal has to be there at once,
  // not after an answer from the host.
  const choose = (outcome: number) => {
    list("OutcomeType").SelectOption(outcome);
    const { INSP_OUTCOME_TYPE, NEXT_INSPECTION_TYPE } = page.m_form?.record ?? {};
    return [INSP_OUTCOME_TYPE, NEXT_INSPECTION_TYPE];
  };
  expect([choose(1), choose(2), choose(4), choose(0)]).toEqual([
    [1, 4],
    [2, 6],
    [4, 1],
    [0, -1],
  ]);
});

test("what was entered is stored whole while another form is on its way, and stays when it can't be stored", async () => {
  await open();
  page.OpenForm("Sites");
  await run();
  write("Barrier down");
  const { InitFormData, SaveInspectionFormCollection: save } = answers;
  // Keeps the next form from loading, so that the exit falls between two forms.
  answers.InitFormData = undefined;
  page.m_form?.m_formList?.FormSelected(0);
  await run();
  expect(page.m_form?.m_isLoaded).toBe(false);
  const error = { type: "Storage", description: "Full" };
  answers.SaveInspectionFormCollection = () => ({ error });
  page.Exit();
  pick("Yes");
  await run();
  expect([page.__destroyed, shownErrors]).toEqual([false, [error]]);
  // Makes sure that the second Yes answers a question asked by the second exit.
  question = null;
  Object.assign(answers, { InitFormData, SaveInspectionFormCollection: save });
  page.Exit();
  pick("Yes");
  await run();
  expect(page.__destroyed).toBe(true);
  expect(record._InspectionSiteInspections?.map((site) => site.SITE_COMMENT_TEXT)).toEqual([
    "Barrier down",
    null,
  ]);
});

test("what the host hasn't taken as it was entered comes along to the next form, and holds nobody up", async () => {
  await open();
  const { m_formList } = page.m_form ?? {};
  const choose = async (index: number) => {
    m_formList?.FormSelected(index);
    await run();
    return page.m_form?.m_shownEntry?.FormId;
  };
  const easting = () => page.GetFormElementByName("Easting") as SelectList;
  await choose(1);
  // No valid number, yet it must survive: the text itself stays in X_COORD, and on return the box
  // shows it as invalid.
  easting()._ChangeValue("12,5");
  expect([await choose(0), await choose(1)]).toEqual(["Summary", "Sites"]);
  expect(page.m_form?.record?.InspectionSiteInspections?.X_COORD).toBe("12,5");
  expect(easting().m_valid).toBe(false);
  // Even when the host refuses the update, the page moves on.
  answers.UpdateFormData = () => ({ error: "Not now" });
  expect(await choose(0)).toBe("Summary");
});

test("a notice has its deadline from the outcome, unless the inspector has written another", async () => {
  const { forms: real } = readCollection(collectionFiles["ZOV/Inspection_1061.txt"]);
  answers.RequestCollForm = ({ FormId }) => (FormId === "Sites" ? real["1844"] : { Form: forms[FormId] });
  const noticeFor = async (outcome: number, SITE_SLG_DEFAULT_TEXT: string | null) => {
    const site = createSite(1, { $JxInstanceId: "s1", SITE_SLG_DEFAULT_FLAG: "Y", SITE_SLG_DEFAULT_TEXT });
    const sites = { _InspectionSiteInspections: [site], InspectionSiteInspections: structuredClone(site) };
    // The page of the round before is unloaded first, as it may still store its record over the
    // new one.
    MobileVylUiViewGroup.UnloadLoadedViewGroup();
    await run();
    record = { ...createInspection(), ...sites, INSP_OUTCOME_TYPE: outcome };
    await open();
    page.OpenForm("Sites");
    await run();
    return page.m_form?.record?.InspectionSiteInspections?.SITE_SLG_DEFAULT_TEXT;
  };
  // The defaults are 2 Hours for outcome 2 and 4 Hours for outcome 3. A text that equals the
  // default of the other outcome is replaced, as 2 Hours is under outcome 3, while By Friday is no
  // default and stays.
  expect([
    await noticeFor(2, null),
    await noticeFor(3, "2 Hours"),
    await noticeFor(2, "4 Hours"),
    await noticeFor(2, "By Friday"),
  ]).toEqual(["2 Hours", "4 Hours", "2 Hours", "By Friday"]);
  // Without a site there is nobody to notify.
  await say("Form.DeleteSite");
  const notice = page.m_form?.m_elementDic["1844_SITE_SLG_DEFAULT_TEXT"] as unknown as { m_text: string };
  expect([page.m_form?.record?.InspectionSiteInspections, notice.m_text]).toEqual([null, ""]);
});

test("a page that never had its forms drops nothing of what the host keeps", async () => {
  answers.LoadInspectionFormCollection = () => ({ error: "The last one couldn't be saved" });
  await open();
  page.Exit();
  await run();
  // Unlike after a normal exit, DropFormData isn't sent: the host keeps a state that this page has
  // never loaded.
  expect([page.__destroyed, takeSent()]).toEqual([true, []]);
});

test("two presses save and send once; the report is no change, what was entered meanwhile is", async () => {
  await open();
  await say("Form.SendInspection");
  await say("Form.SendInspection");
  expect(takeSent()).toEqual(["SaveInspectionFormCollection", "SendInspection"]);
  // News of another inspection must not end the wait.
  await say("Signal.InspectionPushed", { inspection: { $JxInstanceId: "other" }, success: true });
  expect(page.m_validationLoadingView).not.toBe(null);
  await say("Signal.InspectionPushed", { inspection: { $JxInstanceId: "i1" }, success: true });
  expect([takeSent(), page.m_validationLoadingView]).toEqual([["GetValidationData"], null]);
  expect(page.m_form?.record?.InspectionValidationReport?.STATE).toBe(2);
  page.OpenForm("Sites");
  await run();
  write("Barrier up");
  // No order is open any more, so this signal must not pass the new comment off as saved; the exit
  // still has to ask.
  await say("Signal.InspectionPushed", { inspection: { $JxInstanceId: "i1" } });
  page.Exit();
  expect(question).not.toBe(null);
});

const pushed = (more: object) =>
  say("Signal.InspectionPushed", { inspection: { $JxInstanceId: "i1" }, ...more });
/**
 * The warning comes first, yet the alert has to show the error.
 */
const refusal = {
  validationReport: { STATE: 0 },
  validationErrors: [
    { ERROR_TYPE: "Warning", ERROR_TEXT: "Nobody has checked the edges." },
    { ERROR_TYPE: "Error", ERROR_TEXT: "The outcome is missing." },
  ],
};

test("who has sent in vain reads why, and sees that the inspection is saved and not sent", async () => {
  await open();
  page.OpenForm("Report");
  await run();
  const state = () => (page.GetFormElementByName("State") as unknown as { m_text: string }).m_text;
  expect(state()).toBe("1");
  await say("Form.SendInspection");
  await pushed({ success: false });
  // STATE goes from 1 to 0 with the save, though the sending itself fails.
  expect([state(), shownAlerts]).toEqual(["0", ["Inspection update failed"]]);
  answers.GetValidationData = () => refusal;
  await say("Form.SendInspection");
  await pushed({ success: true });
  expect(shownAlerts.slice(1)).toEqual(["The outcome is missing."]);
});

test("who has left while the inspection is sent hears once of a failure, also when he is back", async () => {
  const sendAndLeave = async () => {
    await open();
    await say("Form.SendInspection");
    page.Exit();
    await run();
    expect(page.__destroyed).toBe(true);
  };
  record.WORKS_REF = "HP1";
  answers.GetValidationData = () => refusal;
  await sendAndLeave();
  await pushed({ success: true });
  // With the page gone, the alert names the works before the text. splice empties the list, so the
  // check at the end proves that the second failure was told once, as an error.
  expect(shownAlerts.splice(0)).toEqual(["HP1: The outcome is missing."]);
  await sendAndLeave();
  // The reopened page finds the inspection still on its way; it and what stayed behind of the
  // first one must not both report.
  answers.GetPushingInspections = () => ({ inspections: [{ $JxInstanceId: "i1" }] });
  await open();
  await pushed({ success: false, error: "No network" });
  expect([shownErrors, shownAlerts]).toEqual([["No network"], []]);
});

test("who leaves while the inspection is still being saved has sent it, stays and reads why not, or is asked", async () => {
  await open();
  const save = answers.SaveInspectionFormCollection;
  // Saves stay open until the test itself signals an answer with say.
  answers.SaveInspectionFormCollection = undefined;
  const sendAndLeave = async () => {
    await say("Form.SendInspection");
    page.Exit();
    // The exit waits for the save and neither closes the page nor asks.
    expect([page.__destroyed, question]).toEqual([false, null]);
  };
  await sendAndLeave();
  await say("SaveInspectionFormCollection", { error: "No room" });
  expect([page.__destroyed, shownErrors]).toEqual([false, ["No room"]]);
  await sendAndLeave();
  takeSent();
  await say("SaveInspectionFormCollection", save?.({ inspection: record }));
  expect([page.__destroyed, takeSent()]).toEqual([true, ["SendInspection", "DropFormData"]]);

  await open();
  await sendAndLeave();
  // A second exit during the wait does ask. After OK the page is gone, and the answer to the save
  // no longer leads to SendInspection.
  page.Exit();
  takeSent();
  pick("OK");
  await say("SaveInspectionFormCollection");
  expect([page.__destroyed, takeSent()]).toEqual([true, ["DropFormData"]]);
});

test("what wasn't answered isn't sent again before the host has said what became of it", async () => {
  await open();
  answers.SendInspection = undefined;
  await say("Form.SendInspection");
  takeSent();
  // Lets the page's waiting time run out; it then asks for the inspections under way to learn what
  // became of the order.
  host.runDelayed();
  answers.GetPushingInspections = () => ({ error: "Nobody is there" });
  await run();
  expect([page.m_validationLoadingView, shownErrors]).toEqual([null, ["Nobody is there"]]);
  answers.GetPushingInspections = () => ({ inspections: [] });
  takeSent();
  await say("Form.SendInspection");
  // Neither saved nor sent again: the host doesn't list the inspection as on its way, so the page
  // fetches the report, with STATE 2.
  expect(takeSent()).toEqual(["GetPushingInspections", "GetValidationData"]);
  expect(page.m_form?.record?.InspectionValidationReport?.STATE).toBe(2);
});

/** Each leaves people on the page without the report of what they have sent. */
const lostEnds: Record<string, () => Promise<unknown>> = {
  "has no report": async () => {
    answers.GetValidationData = () => ({ error: "No network" });
    await pushed({ success: true });
  },
  "has a late report": async () => {
    answers.GetValidationData = undefined;
    await pushed({ success: true });
    host.runDelayed();
  },
  "is still on its way": async () => {
    answers.GetPushingInspections = () => ({ error: "No network" });
    host.runDelayed();
  },
};
test.each(Object.keys(lostEnds))(
  "what people correct after an order that %s goes out with the next one",
  async (end) => {
    await open();
    // Kept before the lost end changes the answers, and put back before the second order.
    const usual = { ...answers };
    await say("Form.SendInspection");
    await lostEnds[end]();
    await run();
    expect([page.m_validationLoadingView, shownErrors.length]).toEqual([null, 1]);
    page.OpenForm("Sites");
    await run();
    write("Barrier up");
    await run();
    takeSent();

    const isPushing = end === "is still on its way";
    const inspections = isPushing ? [{ $JxInstanceId: "i1" }] : [];
    Object.assign(answers, usual, { GetPushingInspections: () => ({ inspections }) });
    await say("Form.SendInspection");
    if (isPushing) await pushed({ success: true });
    expect(takeSent()).toEqual(["GetPushingInspections", "SaveInspectionFormCollection", "SendInspection"]);
    expect(record._InspectionSiteInspections?.[0].SITE_COMMENT_TEXT).toBe("Barrier up");
    // It is about the first one.
    if (end === "has a late report") await say("GetValidationData", refusal);
    // The late refusal belongs to the first order: it must neither end the wait for the second nor
    // raise an alert.
    expect([page.m_validationLoadingView === null, shownAlerts]).toEqual([false, []]);
    await pushed({ success: true });
    expect([page.m_validationLoadingView, takeSent()]).toEqual([null, ["GetValidationData"]]);
  },
);

test("the page opens while the inspection is sent, and nobody says when that ends: its buttons work again", async () => {
  answers.GetPushingInspections = () => ({ inspections: [{ $JxInstanceId: "i1" }] });
  await open();
  expect(page.m_validationLoadingView).not.toBe(null);
  answers.GetPushingInspections = () => ({ inspections: [] });
  // The end was never signalled, so the page has to ask again by itself after a while.
  host.runDelayed();
  await run();
  expect([page.m_validationLoadingView, takeSent()]).toEqual([
    null,
    ["GetPushingInspections", "GetValidationData"],
  ]);
  await say("Form.ValidateInspection");
  expect(takeSent()).toEqual(["SaveInspectionFormCollection", "ValidateInspection"]);
});

test("a time that can't be is neither saved nor sent, and neither is what couldn't be saved", async () => {
  record.NEXT_INSPECTION_TIME = "24:00";
  await open();
  await say("Form.ValidateInspection");
  expect([takeSent(), shownErrors]).toEqual([
    [],
    [{ type: "Error", description: "Invalid Next Inspection Time: 24:00" }],
  ]);
  // An hour with one digit passes, while 24:00 didn't. This time the save fails, and
  // ValidateInspection must not follow.
  Object.assign(page.m_form?.record ?? {}, { NEXT_INSPECTION_TIME: "7:05" });
  answers.SaveInspectionFormCollection = () => ({ error: "Full" });
  await say("Form.ValidateInspection");
  expect([takeSent(), page.m_validationLoadingView]).toEqual([["SaveInspectionFormCollection"], null]);
});

test("two new sites keep what was entered for each, also where the host hasn't taken the change yet", async () => {
  await open();
  page.OpenForm("Sites");
  await run();
  const works = [3, 4].map((SITE_NO) => ({ SITE_NO, SITE_X_COORD: 1, SITE_Y_COORD: 2 }));
  answers.CreateItems = () => ({ items: [] });
  for (const site of works) {
    page._AddWorksSite(site);
    await run();
    write(`Site ${site.SITE_NO}`);
  }
  expect(labels("SiteDropdown")).toEqual([1, 2, 3, 4]);
  const { UpdateFormData } = answers;
  answers.UpdateFormData = () => ({ error: "Not now" });
  // Index 2 is site 3. The change of site meets a refused update and has to be sent again with the
  // next step.
  list("SiteDropdown").SelectOption(2);
  await run();
  answers.UpdateFormData = UpdateFormData;
  // The list of forms leads on, and the change with it.
  page.m_form?.m_formList?.FormSelected(1);
  await run();
  expect(record.InspectionSiteInspections?.SITE_COMMENT_TEXT).toBe("Site 3");
  // Site 3 is the shown one, so the place has to find site 4 by its number; 123.456 is rounded to
  // 123.46. The call after it lacks x and must change nothing.
  page._PlaceSite({ INSP_SITE_NO: 4 }, 123.456, 98.765);
  page._PlaceSite({ INSP_SITE_NO: 4 }, undefined, 1);
  await run();
  await say("Form.DeleteSite");
  const sites = record._InspectionSiteInspections?.map((site) => [site.SITE_COMMENT_TEXT, site.X_COORD]);
  expect(sites).toEqual([
    [null, undefined],
    [null, undefined],
    ["Site 4", 123.46],
  ]);
  expect(record.InspectionSiteInspections?.INSP_SITE_NO).toBe(4);
});

test("a new inspection asks until it is saved; other ways out keep what was entered", async () => {
  // Without the two keys and with a negative INSPECTION_ID the record counts as new, so the exit
  // asks although nothing was entered.
  const { $JxInstanceId: _id, $JxClassKey: _key, ...fresh } = record;
  record = { ...fresh, INSPECTION_ID: -3 };
  await open();
  page.Exit();
  expect(question).not.toBe(null);
  pick("Cancel");
  // Leaves without Exit, so nobody can be asked; the page saves on its own.
  MobileVylUiViewGroup.UnloadLoadedViewGroup();
  await run();
  expect(takeSent()).toEqual(["SaveInspectionFormCollection"]);
  await open();
  page.OpenForm("Sites");
  await run();
  write("Barrier down");
  MobileVylUiViewGroup.UnloadLoadedViewGroup();
  await run();
  expect(takeSent()).toEqual(["SaveInspectionFormCollection"]);
  const stored = () => record._InspectionSiteInspections?.[0].SITE_COMMENT_TEXT;
  expect(stored()).toBe("Barrier down");

  await open();
  page.OpenForm("Sites");
  await run();
  write("Barrier up");
  answers.SaveInspectionFormCollection = () => ({ error: "Full" });
  MobileVylUiViewGroup.UnloadLoadedViewGroup();
  await run();
  // The save has failed, but the text got to the host by UpdateFormData before, so it is still
  // there.
  expect([stored(), shownErrors]).toEqual(["Barrier up", ["Full"]]);
});

test("what was made here and is sent can be looked at, site by site, and not changed any more", async () => {
  record = { ...record, INSPECTION_ID: -3 };
  await open();
  const canType = async (index: number) => {
    page.m_form?.m_formList?.FormSelected(index);
    await run();
    return !(page.GetFormElementByName(index === 0 ? "OutcomeType" : "Comment") as TextInput).isReadOnly;
  };
  const typing = [await canType(0), await canType(1)];
  await say("Form.SendInspection");
  await pushed({ success: true });
  typing.push(await canType(0), await canType(1));
  page.Exit();
  await open();
  typing.push(await canType(0), await canType(1));
  // Three pairs of Summary and Sites: before sending, after it has succeeded, and after the page
  // was opened again.
  expect(typing).toEqual([true, true, false, false, false, false]);
  // _SetUpSite unlocks this list even where the form is read-only, or the other sites couldn't be
  // looked at.
  expect(list("SiteDropdown").isReadOnly).toBe(false);
});

test("who leaves while a photo is still being added is asked, and finds it in the record if he stays", async () => {
  await open();
  // AddAttachment has no entry in answers, so the photo stays on its way until the test signals
  // it.
  answers.GetAttachmentFilePath = () => ({ attachmentFilePath: "/trench.jpg" });
  await say("Form.AddInspectionAttachment");
  await signal("Orvendel.Message.MediaCaptured", { filePath: "/trench.jpg" });
  await run();
  page.Exit();
  pick("Cancel");
  expect([page.__destroyed, takeSent()]).toEqual([false, ["AddAttachment"]]);
  const attachment = { $JxInstanceId: "a1", ATTACHMENT_FILE: "trench.jpg" };
  page.Exit();
  await say("AddAttachment", { attachment });
  // The question was still there: the photo isn't lost by the answer either.
  pick("OK");
  expect(page.m_form?.record?.InspectionInspectionAttachments_InspectionAttachment).toEqual([attachment]);
  // OK was the answer for leaving without the photo. As it has arrived meanwhile, the page stays,
  // and Yes then saves it.
  expect(page.__destroyed).toBe(false);
  pick("Yes");
  await run();
  expect([page.__destroyed, takeSent()]).toEqual([
    true,
    expect.arrayContaining(["SaveInspectionFormCollection"]),
  ]);
});

test("a photo keeps its description, and its page stays, until the host has taken the change", async () => {
  const key = "InspectionInspectionAttachments_InspectionAttachment";
  const photo = { $JxInstanceId: "a1", ATTACHMENT_FILE: "trench.jpg", ATTACHMENT_DESC: "Trench" };
  record[key] = [photo];
  await open();
  answers.GetAttachmentFilePath = () => ({ attachmentFilePath: "/trench.jpg" });
  page.ShowAttachmentEditor(photo);
  await run();
  // The editor lies one container below the default one, so the search goes down a single level.
  const findEditor = () => {
    const views = MobileVylUiViewGroup.GetDefaultContainerView()?.GetViews() ?? [];
    const inner = views.flatMap((view) => (view instanceof MobileVylUiContainerView ? view.GetViews() : []));
    return inner.find((view) => view instanceof RedlineMediaPage);
  };
  const confirm = async (description: string) => {
    findEditor()?.OnConfirmPressed({ fileName: "", description }, 0);
    await run();
    return [page.m_form?.record?.[key]?.[0].ATTACHMENT_DESC, findEditor() !== undefined];
  };
  answers.UpdateAttachment = () => ({ error: "Full" });
  // An empty description isn't sent at all; the editor stays open and the old text remains.
  expect([await confirm(""), takeSent().includes("UpdateAttachment")]).toEqual([["Trench", true], false]);
  expect([await confirm("Barrier"), shownErrors]).toEqual([["Trench", true], ["Full"]]);
  answers.UpdateAttachment = () => ({});
  expect(await confirm("Barrier")).toEqual(["Barrier", false]);

  // The session ends over it.
  page.ShowAttachmentEditor(photo);
  await run();
  // Text typed but not confirmed; dismissOverlays closes the editor from outside, and the text has
  // to reach the record all the same.
  vi.spyOn(findEditor()?.m_descTextbox as { GetText(): string }, "GetText").mockReturnValue("Half typed");
  dismissOverlays();
  expect([page.m_form?.record?.[key]?.[0].ATTACHMENT_DESC, findEditor()]).toEqual(["Half typed", undefined]);
});
