/*
 * Plays the host's part for the sign-on dialogs: tests call dialog methods, deliver signals in
 * place of answers, and compare the requests, the shown dialogs and the callbacks. The helpers
 * that take things also empty what they read, so their order matters, and a call without `expect`
 * just throws away what came before. Views opened through `open` share one list, from which they
 * are destroyed after the test.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { settled, signal, takeRequests } from "../../../test/support/hostRequests.ts";
import { host } from "../../../test/support/kitHost.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import { Promise as HostPromise } from "../../framework/bridge/Promise.ts";
import { MobileVylUiContainerView, MobileVylUiContext, type MobileVylUiView } from "../../framework/ui.ts";
import { EulaAcceptDialog } from "./EulaAcceptDialog.ts";
import { ZendryProfileDialog } from "./ZendryProfileDialog.ts";
import { ZendrySignOnDialog } from "./ZendrySignOnDialog.ts";

/** What the host's dialogs have shown since the last time. */
const takeDialogs = () =>
  host.take("createSpecialDialog").map((call) => {
    // The last argument of the host call is a JSON text, of which only title and message are
    // compared.
    const { title, message } = JSON.parse(String(call.at(-1)));
    return [title, message];
  });
/** Without those that report features or ask for texts. */
const takeSent = () =>
  takeRequests()
    .filter(({ name }) => /Zendry/.test(name))
    .map(({ name, data }) => [name.split(".").at(-1), data]);
/**
 * The user stands in the message twice, under `Data` and at the top level, just as `signInMessage`
 * builds it.
 */
const signIn = (username: string, password: string) => {
  const user = { username, password };
  return ["SignIn", { Data: user, ...user }];
};

/**
 * The callbacks push to whatever array this holds at the time, so a test may put a new one here
 * between rounds.
 */
let heard: unknown[];
const views: MobileVylUiView[] = [];
/** Goes with the test. */
function open<View extends MobileVylUiView>(view: View): View {
  views.push(view);
  return view;
}
beforeEach(async () => {
  // Every stored value reads as "robin", which the tests then expect as the remembered user name.
  vi.spyOn(MobileVyl.AbstractUiState, "GetValue").mockReturnValue(HostPromise.Resolve("robin") as never);
  heard = [];
  // What is still pending must run before `host.take`, or its calls would count for the new test.
  await settled();
  host.take();
  // Vitest runs the returned function after the test. `splice(0)` empties the shared list, so that
  // no view is destroyed twice.
  return () => {
    for (const view of views.splice(0)) view._OnDestroy();
    vi.restoreAllMocks();
  };
});

test("one message signs in, and a signal ends the wait; empty fields are told of", async () => {
  const dialog = open(new ZendrySignOnDialog());
  dialog.OnSignInSucceeded = () => heard.push("in");
  await settled();
  expect(dialog.m_email.GetUserInputText()).toBe("robin");
  // Throws away what opening the dialog has sent.
  takeSent();

  // The password is still empty here, so an error shows. That nothing was sent is proved further
  // down, where `takeSent` finds a single message.
  dialog.OnPasswordReturnKeyPress();
  await settled();
  expect(takeDialogs().map(([title]) => title)).toEqual(["Error"]);
  dialog.m_email.SetText(" kim ");
  dialog.m_password.SetText(" 1 ");
  dialog.OnSignIn();
  // The first call is still waiting, so this one must send nothing. The name loses its blanks on
  // the way, while the password keeps them.
  dialog.OnSignIn();
  expect(takeSent()).toEqual([signIn("kim", " 1 ")]);

  await signal("Ostrel.Message.Zendry.SignIn_Failed", { message: "Wrong" });
  expect([dialog.m_spinner, takeDialogs()]).toEqual([null, [["Sign-in failed", "Wrong"]]]);
  // Works only because the failure has ended the wait; otherwise it would be ignored like the
  // second call above.
  dialog.OnSignIn();
  await signal("Ostrel.Message.Zendry.SignIn_Succeeded");
  expect([dialog.m_spinner, heard]).toEqual([null, ["in"]]);

  // The owner may tell the user himself.
  dialog.OnSignInFailed = () => true;
  await signal("Ostrel.Message.Zendry.SignIn_Failed");
  expect(takeDialogs()).toEqual([]);
});

test("no card stays when the host refuses a message, or sends no signal", async () => {
  const dialog = open(new ZendrySignOnDialog());
  const agreement = open(new EulaAcceptDialog());
  await settled();
  dialog.m_password.SetText("1");
  const asks = [
    [dialog, () => dialog.OnSignIn()],
    [agreement, () => agreement.OnCheckEula()],
    [agreement, () => agreement.OnAcceptEula()],
  ] as const;
  for (const [owner, ask] of asks) {
    // Two ways to fail: the host refuses the latest request, or the delayed calls run as if the
    // time were up. With three questions that makes six rounds.
    for (const fail of [() => takeRequests().at(-1)?.fail(), () => host.runDelayed()]) {
      // Empties the list, so that the request refused below is the one that this round sends.
      takeRequests();
      ask();
      expect(owner.m_spinner).not.toBeNull();
      await fail();
      await settled();
      // One dialog each time, not two: the timer of `askAndWait` is not stopped by a refusal, but
      // finds another card, or none, when it runs later.
      expect([owner.m_spinner, takeDialogs().length]).toEqual([null, 1]);
    }
  }
});

test("the agreement shows until it is accepted; whoever declines or may not go on is signed out once", async () => {
  const openAgreement = () => {
    const dialog = open(new EulaAcceptDialog());
    dialog.OnEulaStatus = (accepted) => heard.push(accepted);
    dialog.OnStatusReport = (...report) => heard.push(report);
    dialog.OnAbortEula = () => heard.push("out");
    return dialog;
  };
  const status = (data: object) => signal("ZendrySpaces.Message.EulaStatus", { data });
  const report = (statusCode: number) =>
    signal("ZendrySpaces.Message.StatusReport", { data: { statusAction: "accept", statusCode } });

  const dialog = openAgreement();
  dialog.OnCheckEula();
  // A status that is not accepted brings the agreement's text, and with it the web view.
  await status({ accepted: false, EULA: "<p>Yours" });
  expect(dialog.m_webViewContainer).not.toBeNull();
  // The token goes back to the host at once, before the acceptance is sent, as the order of
  // requests below shows.
  await signal("ZendrySpaces.Message.EulaTokenUpdate", { data: "t" });
  dialog.OnAcceptEula();
  await status({ accepted: true });
  // Comes after the acceptance and must not be heard: `heard` ends with true.
  await status({ accepted: false });
  expect(takeSent()).toEqual([
    ["CheckEula", "{}"],
    ["SetEulaToken", { token: "t" }],
    ["AcceptEula", "{}"],
  ]);
  expect(heard).toEqual([false, true]);

  // Code 0 only reports. Any other code here also signs the user out, and of the two only 2 has a
  // message to show.
  for (const [code, message] of [
    [0, undefined],
    [2, "NetworkError"],
    [7, undefined],
  ] as const) {
    heard = [];
    openAgreement();
    await report(code);
    // Sent twice on purpose: "out" may be heard once at most, and with code 0 not at all.
    await signal("Ostrel.Message.Zendry.SignOut_Succeeded");
    await signal("Ostrel.Message.Zendry.SignOut_Succeeded");
    expect(heard).toEqual(code ? [["accept", code], "out"] : [["accept", 0]]);
    expect(takeDialogs()).toEqual(message ? [["", message]] : []);
  }
});

test("signing out goes to the host, and to the proxy settings", async () => {
  const dialog = open(new ZendryProfileDialog());
  dialog.SetTextSize(24);
  dialog.SetUsernameFourPointsLarger(true);
  dialog.UpdateUserName();
  // The user name comes from a promise, so its label can be measured only after this.
  await settled();
  // The name is four points larger than the label: 24 + 4 = 28.
  expect([dialog.m_label.GetTextSize(), dialog.m_userName?.GetTextSize()]).toEqual([24, 28]);
  host.take();
  const told = vi.spyOn(MobileVyl.Messages, "SendToUiThread");
  dialog.OnSignOut();
  // The empty password is what makes this message a sign-out.
  expect(takeSent()).toEqual([signIn("robin", "")]);
  expect(told.mock.calls[0][0].GetType()).toBe("Ostrel.Message.Zendry.SignOut");
});

test("on low screens the dialog makes room for the keyboard", () => {
  const height = vi.spyOn(MobileVylUiContext.GetContext(), "GetDeviceScreenHeight");
  const dialog = open(new ZendrySignOnDialog());
  dialog.SetTopPosition(24);
  const parent = new MobileVylUiContainerView();
  parent.AddView(dialog);
  // Both positions are fixed by hand: the dialog at 74 lies 24 below its parent at 50, and stays
  // there whatever `SetTopPosition` is told.
  vi.spyOn(parent, "GetTopPosition").mockReturnValue(50);
  vi.spyOn(dialog, "GetTopPosition").mockReturnValue(74);
  const tops = vi.spyOn(dialog, "SetTopPosition");
  for (const screen of [800, 700, 650]) {
    height.mockReturnValue(screen);
    dialog.OnEmailFocus();
    dialog.OnPasswordFocus();
    dialog.OnTextFieldBlur();
  }
  // The screen of 800 causes no moves. The other two give three each, for the e-mail, the password
  // and the blur, which puts the dialog back to its own 24. Only the e-mail's move depends on the
  // height: 56 at 700, and 0 at 650.
  expect(tops.mock.calls.flat()).toEqual([56, -30, 24, 0, -30, 24]);
});
