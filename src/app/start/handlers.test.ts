/*
 * Drives the app's registered handlers through a simulated host and checks what comes back.
 * Signals and key codes go in through host.layer or the manager's broadcasts, and the calls made
 * in answer pile up in the host until host.take hands them over and empties the pile. A test
 * therefore sees only what came after its last take, so the order of acting and taking matters.
 * The handlers are registered once, and the manager and the panes are shared, which is why tests
 * put back what they have changed there.
 */
import { beforeAll, beforeEach, expect, test, vi } from "vitest";
import { host } from "../../../test/support/kitHost.ts";
import { ConfigurableUiManager } from "../../framework/screens/index.ts";
import { MobileVylUiView } from "../../framework/ui.ts";
import { englishTexts } from "../../gen/englishTexts.ts";
import { OstrelUi } from "../../OstrelUi/OstrelUi.ts";
import { whenSessionEnds } from "../../OstrelUi/services/session.ts";
import { LocalizeStrings } from "../../OstrelUi/text/localisation.ts";
import { panes } from "../controls/panes.ts";
import { GPS } from "../GPS.ts";
import { KtpLoginDialog } from "../KtpLoginDialog.ts";
import { OrvendelUi } from "../OrvendelUi.ts";
import { startOrvendelUi } from "../startup.ts";
import { registerHandlers } from "./handlers.ts";
import { InitZendrySignInHandler } from "./signIn.ts";

const settled = () => new Promise((resolve) => setTimeout(resolve));
const manager = ConfigurableUiManager.GetManager();
const signal = (type: string, data?: unknown) =>
  host.layer.__onMobileVylMessageReceived(type, JSON.stringify(data));

interface Sent {
  type: string;
  data?: any;
}
/** What the layer has sent to the host's work thread since the last time, but not which features were used. */
const takeSent = (): Sent[] =>
  host
    .take("__sendMobileVylMessageToWorkThread")
    .map(([, type, text]) => ({
      type: String(type),
      data: JSON.parse(String(text)).__mobilevyl_message_data,
    }))
    .filter(({ type }) => type !== "Ostrel.Message.TrackFeature");

/** Values that the layer has set in the application's state, and frontstages that it has asked for. */
const takeRequests = (): unknown[] =>
  host.take("executeMobileVylPluginAction").flatMap(([, , text]) => {
    const { requestId, arg, frontstageId } = JSON.parse(String(text));
    // flatMap removes one level of arrays. That uses up the outer brackets, and the key stays
    // together with its value as one entry.
    if (requestId === "SetValue") return [[arg.key, arg.value]];
    return requestId === "openFrontstage" ? [frontstageId] : [];
  });

const code = (type: number) => host.layer.__onMessageForMobileVylScriptUiContext(type, 0, null, null, -1);
const start = -3;
const stop = -6;
const back = -8;

/** A frontstage as listeners know it, with the browser of its pages. */
const frontstage = (id: string, GoBack = () => false) => ({
  GetFrontstageId: () => id,
  GetControl: (control: string) => (control === "browser" ? { GoBack } : null),
});
const show = (shown: unknown) => manager._FrontstageManager().SetActiveFrontstage(shown as never);

beforeAll(() => {
  startOrvendelUi();
  registerHandlers();
  InitZendrySignInHandler();
});
beforeEach(() => {
  host.take();
  host.answers = {};
});

test("closing the markup saves it, unless the host has stopped; a new start ends that", () => {
  const close = () => manager.BroadcastMessage("frontstage_closing", [frontstage("redlineViewer"), null, []]);
  const saved = ["CloseMarkupControl", "SaveMarkupChanges", "ClearSelection"];
  const operations = () => takeSent().map(({ type }) => type.replace("Orvendel.Message.", ""));
  close();
  expect(operations()).toEqual(saved);
  code(stop);
  close();
  // Opening a frontstage sends CancelSearch while the host runs, so the empty list below shows
  // that both listeners keep quiet after the stop.
  manager.BroadcastMessage("frontstage_opened", [frontstage("open")]);
  expect(operations()).toEqual([]);
  code(start);
  close();
  expect(operations()).toEqual(saved);
});

test("after a visit to the repositories, Back leads from the markup to the model, and other ways where people want to go", () => {
  let isOverridden = false;
  const pane = Object.assign(new MobileVylUiView(), {
    GetOverrideBackButton: () => isOverridden,
    SetOverrideBackButton(value: boolean) {
      isOverridden = value;
    },
  });
  panes.redlineProperties.keep(pane as never);
  const openedAfterClosing = (next: string | null) => {
    // Opening the repositories raises the pane's flag, which closing the markup reads and lowers;
    // each round therefore begins with a visit.
    manager.BroadcastMessage("frontstage_opened", [frontstage("repositories")]);
    takeRequests();
    const replacing = next && frontstage(next);
    manager.BroadcastMessage("frontstage_closing", [frontstage("redlineViewer"), replacing, []]);
    return [...takeRequests(), isOverridden];
  };
  // With signin as the next page the flag falls but nothing opens, as the user is on his way
  // elsewhere. With repositories, or with no next page, it counts as Back and modelViewer is asked
  // for.
  expect(openedAfterClosing("signin")).toEqual([false]);
  expect(openedAfterClosing("about")).toEqual([false]);
  expect(openedAfterClosing("repositories")).toEqual(["modelViewer", false]);
  expect(openedAfterClosing(null)).toEqual(["modelViewer", false]);
  panes.redlineProperties.keep(null);
});

test("Back goes to what lies over the screen, to the page, and to the menu; then it is the host's", () => {
  const pages = ["Settings"];
  show(frontstage("settings", () => pages.pop() !== undefined));
  const popup = new MobileVylUiView();
  popup.PresentCentered(null, null, true, null, true);
  code(back);
  expect([popup.__destroyed, pages.length]).toEqual([true, 1]);
  // Array items are evaluated from left to right, so the length is read after the key has acted:
  // it falls from 1 to 0.
  expect([code(back), pages.length]).toEqual([1, 0]);

  host.take();
  expect(code(back)).toBe(1);
  const asked = host
    .take("executeMobileVylPluginAction")
    .map(([, , text]) => JSON.parse(String(text)).requestId);
  expect(asked).toContain("initializeBackstage");
  // An open menu makes onBackKey return false before it asks the page to go back, hence the 0
  // below and the list that keeps its entry.
  const backstage = { IsOpen: () => true };
  const { m_backstage } = manager;
  manager.m_backstage = backstage as never;
  // A page that lies under the open menu stays.
  pages.push("Settings");
  expect([code(back), pages.length]).toEqual([0, 1]);
  manager.m_backstage = m_backstage;
  show(null);
});

test("an expired session signs out, also without texts, and no file of another app opens meanwhile", async () => {
  host.answers.executeMobileVylPluginAction = (name) =>
    JSON.stringify({ responseType: name === "getLocalizedStringsRequest" ? -1 : 0 });
  OstrelUi.SetReadyForOpenIn(true);
  const answers: unknown[] = [];
  const dialog = new KtpLoginDialog({ promptText: "", resultCallback: (isOk) => answers.push(isOk) });
  const forgotten: string[] = [];
  const forget = [
    whenSessionEnds(() => {
      // An error in one listener mustn't keep the next from running: markup is still forgotten
      // below.
      throw new Error("This one fails");
    }),
    whenSessionEnds(() => forgotten.push("markup")),
  ];
  // The host may say it twice: nobody has to read it twice.
  for (const _ of [1, 2]) signal("MU.ZendrySignInHandler.TokenExpired");
  await settled();
  const dialogs = host.take("createSpecialDialog");
  expect(dialogs).toHaveLength(1);
  const [[, , id, options]] = dialogs;
  expect(JSON.parse(String(options))).toMatchObject({
    title: "Sign in",
    message: "Session expired. Please sign in again.",
  });
  // Taps the dialog's button: the inner call turns the callback's name into a number, and the
  // outer one passes OK to it. That runs onRead, which lowers isTelling and signs out.
  host.layer.__getMobileVylScriptBooleanObjectInterfaceValueString(
    host.layer.__getMobileVylScriptIntegerObjectInterfaceValueString(-4, `${id} _OnOptionPicked`) as number,
    "OK",
  );
  const calls = JSON.stringify(host.take());
  const names = ["GPSState", "openFrontstage", "CloseProject", "DeleteUserData"];
  // Filtering keeps the order of names, so the result must be the first three. DeleteUserData is
  // in the list to show that an expired session doesn't ask for it.
  expect(names.filter((name) => calls.includes(name))).toEqual(names.slice(0, 3));
  expect([OstrelUi.readyForOpenIn, dialog.__destroyed, answers, forgotten]).toEqual([
    false,
    true,
    [false],
    ["markup"],
  ]);
  for (const stop of forget) stop();

  // Who is about to sign in again isn't disturbed.
  show(frontstage("signin"));
  // isTelling is false again since the tap, so it is the open sign-in page that holds this signal
  // back.
  signal("MU.ZendrySignInHandler.TokenExpired");
  await settled();
  show(null);
  expect(host.take("createSpecialDialog")).toEqual([]);
});

test("commands of the tool bars go to the host's work thread", () => {
  const rows: [signal: string, data: unknown, sent: Sent][] = [
    ["Camera.Fit_Iso", {}, { type: "SetCamera", data: { Orientation: "Iso" } }],
    ["Camera.Iso", {}, { type: "SetCamera", data: { Orientation: "Iso" } }],
    ["Camera.Top", {}, { type: "SetCamera", data: { Orientation: "Top" } }],
    ["Camera.ToggleOnOff", {}, { type: "SetCamera", data: { ToggleOnOff: "" } }],
    ["CancelSearch", { type: "view_search" }, { type: "CancelSearch", data: { type: "view_search" } }],
    ["MarkupUndo", { any: 1 }, { type: "MarkupUndo", data: {} }],
  ];
  for (const [type, data, sent] of rows) {
    signal(`Orvendel.Message.${type}`, data);
    expect(takeSent()).toEqual([{ ...sent, type: `Orvendel.Message.${sent.type}` }]);
  }
  // The types have a dot before the view's name, so this spelling with an underscore has no
  // handler and nothing is sent.
  signal("Orvendel.Message.Camera_Top", {});
  expect(takeSent()).toEqual([]);
});

test("the app's state follows the selection and the menu", () => {
  const key = "Orvendel.UiState.ActiveSelectionSet";
  // Only the boolean true counts as a selection: the text true doesn't, nor does undefined, which
  // JSON.stringify leaves out of the object.
  for (const [isSelected, expected] of [
    ["true", false],
    [true, true],
    [undefined, false],
  ]) {
    signal("Orvendel.Message.SelectionChanged", { isSelected });
    expect(takeRequests()).toEqual([[key, expected]]);
  }
  // Tracking comes back in the state in which it was, not in the one that the menu brings.
  const steps: unknown[] = [];
  // Takes the requests at the moment of the stop. Had the handler set GPSState to 0 before it
  // stopped tracking, that request would stand right after stop in the list; as it is, it stays in
  // the host until the last line.
  const stop = vi.spyOn(GPS, "Stop").mockImplementation(() => void steps.push("stop", ...takeRequests()));
  const restore = vi.spyOn(GPS, "RestoreState").mockImplementation(() => void steps.push("restore"));
  manager.BroadcastMessage("backstage_opened", [{}]);
  manager.BroadcastMessage("backstage_closed", [{}]);
  for (const spy of [stop, restore]) spy.mockRestore();
  expect([...steps, ...takeRequests()]).toEqual(["stop", "restore", ["Orvendel.UiState.GPSState", 0]]);
});

test("the drawer closes the keyboard, but not where it only changes its height, nor where a pane has the focus", () => {
  const isClosedBy = (type: string) => {
    signal(`Orvendel.Message.${type}`, {});
    return host.take("forceCloseSoftKeyboard").length === 1;
  };
  // The first close uses up the count of 1 and leaves the keyboard alone; the second finds 0 and
  // closes it. SkipDismissKeyboard likewise holds for one change of tab, so both are back at rest
  // when the test ends.
  OrvendelUi.DrawerClosesToSkip = 1;
  expect([isClosedBy("DrawerClose"), isClosedBy("DrawerClose")]).toEqual([false, true]);
  OrvendelUi.SkipDismissKeyboard = true;
  expect([isClosedBy("DrawerTabChanged"), isClosedBy("DrawerTabChanged")]).toEqual([false, true]);
});

test("the drawer closes when a model is ready, unless somebody has opened it or picked something by then", async () => {
  const drawer = { IsInUse: () => false, Close: vi.fn() };
  show({ ...frontstage("modelViewer"), GetControl: () => drawer });
  const closes = async (state: number) => {
    // The handler takes nothing from the signal but asks the host for the state, so the number is
    // given as the answer to that question.
    host.answers.executeMobileVylPluginAction = () => JSON.stringify({ responseType: 1, value: state });
    signal("MVC.UiState.ProjectState.Changed", {});
    await settled();
    return drawer.Close.mock.calls.splice(0).length;
  };
  expect([await closes(1), await closes(2)]).toEqual([0, 1]);
  const find = vi.spyOn(panes.worksInfo, "find").mockReturnValue({} as never);
  // Something picked is imitated while the drawer is still not in use, so that this reason is
  // tried alone.
  expect(await closes(2)).toBe(0);
  find.mockRestore();
  drawer.IsInUse = () => true;
  expect(await closes(2)).toBe(0);
  show(null);
  host.answers = {};
});

test("another language reaches texts that the host has translated before", async () => {
  const speak = (BUTTON_Retry: string) => {
    host.answers.executeMobileVylPluginAction = () => JSON.stringify({ responseType: 1, BUTTON_Retry });
  };
  const texts = englishTexts("OstrelUi", ["BUTTON_Retry"]);
  speak("Nochmal");
  LocalizeStrings("OstrelUi", texts);
  await settled();
  expect(texts.BUTTON_Retry).toBe("Nochmal");
  speak("Encore");
  // The handler has the kit's tables fetched again before it loads the app's own, and the same
  // texts object must then hold Encore.
  signal("Orvendel.Message.LoadLanguage", {});
  await settled();
  expect(texts.BUTTON_Retry).toBe("Encore");
  host.answers = {};
});
