/*
 * Drives the proxy panel through its own fields and buttons, and plays the service by catching its
 * requests and signalling replies. The cases follow a record from the panel to a save or a test,
 * then the choice of modes, the keyboard on iOS and the questions at sign-out. Helpers take the
 * requests sent so far, so each check sees only what is new since the last one. Dialogs are read
 * from the host's calls and answered by key. Unless a case says otherwise the platform is Android,
 * which offers modes 0 and 3 only.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { settled, signal, takeRequests } from "../../../test/support/hostRequests.ts";
import { host } from "../../../test/support/kitHost.ts";
import {
  MobileVylUiContext,
  MobileVylUiTextInputView,
  MobileVylUiVerticalScrollView,
} from "../../framework/ui.ts";
import { Messenger } from "../../MobileUtils/Messenger.ts";
import type { ProxySettings as ProxyRecord } from "../../MobileUtils/records.ts";
import { OstrelUi } from "../OstrelUi.ts";
import { endSession } from "../services/session.ts";
import { ZendryProfileDialog } from "../signIn/ZendryProfileDialog.ts";
import { ProxySettings } from "./ProxySettings.ts";

const stored: ProxyRecord = {
  proxy_mode: 3,
  proxy_auto_config_url: "http://pac.example/a",
  proxy_server: "proxy.example",
  proxy_port: 3128,
  proxy_credentials_enabled: true,
  credentials: { username: "robin", password: "********" },
};

let features: string[];

// Mocks are undone, the list of features is emptied and pending requests are taken away, so that
// no case sees what another has left.
beforeEach(() => {
  vi.restoreAllMocks();
  features = [];
  vi.spyOn(ProxySettings, "TrackFeature").mockImplementation((feature) => void features.push(feature));
  // The host without a screen keeps no texts.
  vi.spyOn(MobileVylUiTextInputView.prototype, "GetText").mockImplementation(function (
    this: MobileVylUiTextInputView,
  ) {
    return this.m_shownText;
  });
  takeRequests();
});

/** A request to the service, and how to answer it. */
const takeSent = () =>
  takeRequests()
    .filter(({ name }) => name.startsWith("MU.ProxySettingsHandler."))
    .map(({ name, data: { Id, Data } }) => ({
      name: name.split(".")[2],
      settings: Data.proxy_settings as ProxyRecord,
      // The reply is signalled under the request's full name and with its Id, which ties it to the
      // call that waits.
      answer: (reply: { Data?: unknown; Error?: object }) => signal(name, { Id, ...reply }),
    }));

/** What saving sends: null when there is nothing to save. */
function save(panel: ProxySettings): ProxyRecord | null {
  panel.SaveSettings();
  return takeSent()[0]?.settings ?? null;
}

/**
 * Goes from mode to button by the panel's own table, as a mode's place in the list differs between
 * platforms.
 */
const pressMode = (panel: ProxySettings, mode: number) =>
  panel.m_radioButtons[panel.m_modeToIndex[mode]].OnPressGesture();

/** The host's dialog, once it shows; `pick` answers it. */
async function dialog() {
  await settled();
  // The last dialog created is the one that counts. Without any the result is null, which the
  // cases use to say that nobody was asked or told.
  const [, , id, options] = host.take("createSpecialDialog").at(-1) ?? [];
  if (!options) return null;
  const { __getMobileVylScriptIntegerObjectInterfaceValueString: bind } = host.layer;
  const pick = async (key: string) => {
    host.layer.__getMobileVylScriptBooleanObjectInterfaceValueString(
      bind(-4, `${id} _OnOptionPicked`) as number,
      key,
    );
    await settled();
  };
  return { ...JSON.parse(String(options)), pick };
}

test("only what the user has changed is saved, once", async () => {
  const panel = new ProxySettings(stored);
  const heard: boolean[] = [];
  panel.SaveSettings((isSaved) => heard.push(isSaved));
  // Nothing differs from the stored record, so no request goes out and the callback hears false at
  // once.
  expect([takeSent(), heard]).toEqual([[], [false]]);
  panel.m_passwordField.SetText("new");
  panel.SaveSettings((isSaved) => heard.push(isSaved));
  const [request] = takeSent();
  expect(request.settings).toEqual({ ...stored, credentials: { username: "robin", password: "new" } });
  // The reply is still outstanding, yet a second save finds nothing: the record that was sent
  // already counts as the stored one.
  expect(save(panel)).toBeNull();
  await request.answer({ Data: null });
  // True is heard only after the reply.
  expect([save(panel), heard]).toEqual([null, [false, true]]);
});

test("a panel whose settings never came overwrites none, and can test what is entered", () => {
  const panel = new ProxySettings();
  const heard: boolean[] = [];
  panel.SaveSettings((isSaved) => heard.push(isSaved));
  // The fields are empty but no record was ever loaded, so saving stops there.
  expect([takeSent(), heard]).toEqual([[], [false]]);
  panel.m_serverField.SetText("proxy.example");
  panel.m_testSettingsButton._OnPressed(panel.m_testSettingsButton);
  // A test needs no stored record. The script address is empty because this platform has no field
  // for it and there is no record to take it from.
  expect(takeSent()[0].settings).toMatchObject({ proxy_server: "proxy.example", proxy_auto_config_url: "" });
});

test("what could not be saved is sent again, and the user learns of it", async () => {
  const panel = new ProxySettings(stored);
  const show = vi.spyOn(Messenger.global, "DefaultErrorHandler").mockReturnValue();
  panel.m_serverField.SetText("other.example");
  panel.SaveSettings();
  await takeSent()[0].answer({ Error: { Message: "Disk full" } });
  expect(show).toHaveBeenCalledOnce();
  // The failed save has put the earlier record back, so the server's name counts as changed again.
  expect(save(panel)).toMatchObject({ proxy_server: "other.example" });
});

test("the port is the number that its text begins with", () => {
  const panel = new ProxySettings(stored);
  const portOf = (text: string) => {
    panel.m_portField.SetText(text);
    const settings: Partial<ProxyRecord> = {};
    panel.CollectSettings(settings);
    return settings.proxy_port;
  };
  // Leading blanks and trailing letters don't matter, and a 0x prefix is read as hexadecimal: 0x1F
  // is 31. Texts without a number give 8080.
  expect(["80", "  80", "80abc", "0x1F", "", "abc"].map(portOf)).toEqual([80, 80, 80, 31, 8080, 8080]);
});

test("a mode that the platform lacks shows as none, and is replaced only when the user changes something", () => {
  const automatic = { ...stored, proxy_mode: 2 };
  const panel = new ProxySettings(automatic);
  // The stored mode 2 has no button here, so the panel shows mode 0.
  expect([Object.keys(panel.m_modeToIndex), panel.m_proxyMode]).toEqual([["0", "3"], 0]);
  // The mode that shows differs from the stored one, but nobody has chosen it, so nothing is sent.
  expect(save(panel)).toBeNull();
  pressMode(panel, 0);
  // Pressing the mode that shows already is a choice too. Mode 0 also switches the credentials
  // off, hence two features are reported.
  expect(save(panel)).toEqual({ ...automatic, proxy_mode: 0, proxy_credentials_enabled: false });
  expect(features).toEqual(["PROXY_SETTING_MODE_DISABLED", "PROXY_SETTING_CREDS_DISABLE"]);
});

test("other platforms offer their own proxy and scripts", () => {
  const context = MobileVylUiContext.GetContext();
  // The platform is changed before the panel is built, as the constructor decides which controls
  // there are.
  vi.spyOn(context, "IsAndroidPlatform").mockReturnValue(false);
  vi.spyOn(context, "IsIosPlatform").mockReturnValue(true);
  const panel = new ProxySettings({ ...stored, proxy_mode: 2 });
  expect([Object.keys(panel.m_modeToIndex), panel.m_pacUrlField?.m_isEditable]).toEqual([
    ["0", "1", "2", "3"],
    true,
  ]);
  // In script mode only the script's address can be edited, not server and port.
  expect(panel.m_serverField.m_isEditable).toBe(false);
  panel.m_pacUrlField?.SetText("http://pac.example/b");
  expect(save(panel)).toMatchObject({ proxy_mode: 2, proxy_auto_config_url: "http://pac.example/b" });
});

test("on iOS a field is scrolled out from under the keyboard, and back when it is left", () => {
  const context = MobileVylUiContext.GetContext();
  vi.spyOn(context, "IsIosPlatform").mockReturnValue(true);
  vi.spyOn(context, "GetDeviceScreenHeight").mockReturnValue(800);
  const panel = new ProxySettings(stored);
  const page = new MobileVylUiVerticalScrollView();
  page.AddView(panel);
  let offset = 40;
  vi.spyOn(page, "GetVerticalScrollOffset").mockImplementation(() => offset);
  vi.spyOn(page, "ScrollToVerticalOffset").mockImplementation((to) => {
    offset = to;
  });
  const field = panel.m_portField;
  host.place(field.GetParent()?.GetId() as number, 0, 500, 300, 64);
  host.place(field.GetId(), 0, 520, 300, 32);
  field._OnFocus();
  // No keyboard is known yet: 800 - 0 - 32 - 30 leaves 738, and the field at 500 is well above
  // that.
  expect(offset).toBe(40);
  context._OnShowKeyboardIos(400, 300);
  // With a keyboard of 300 the room is 438, so 62 are hidden and the offset goes from 40 to 102.
  expect(offset).toBe(40 + 500 - (800 - 300 - 32 - 30));
  field._OnBlur();
  expect(offset).toBe(40);
});

test("the mode and the check box say what can be edited; texts that can't stay", () => {
  const panel = new ProxySettings(stored);
  const { m_credentialsCheckBox: checkBox } = panel;
  const editable = () =>
    [panel.m_serverField, panel.m_portField, panel.m_usernameField, panel.m_passwordField].map(
      (field) => field.m_isEditable,
    );
  expect([editable(), checkBox.IsSelected()]).toEqual([[true, true, true, true], true]);
  checkBox.OnPressGesture();
  expect(editable()).toEqual([true, true, false, false]);
  checkBox.OnPressGesture();
  pressMode(panel, 0);
  // Mode 0 clears the check box as well as locking the fields.
  expect([editable(), checkBox.IsSelected()]).toEqual([[false, false, false, false], false]);
  checkBox.OnPressGesture();
  // The check box is disabled in mode 0, so the press is ignored.
  expect(checkBox.IsSelected()).toBe(false);
  pressMode(panel, 3);
  // Going back to the manual mode doesn't bring the credentials back; the user has to tick the box
  // again.
  expect([editable(), checkBox.IsSelected()]).toEqual([[true, true, false, false], false]);
  // User name and password are kept in the record, though their fields are locked.
  expect(save(panel)).toEqual({ ...stored, proxy_credentials_enabled: false });
});

test("a test locks its button until the reply, and says what came of it", async () => {
  const panel = new ProxySettings(stored);
  const button = panel.m_testSettingsButton;
  const press = async (reply: object) => {
    button._OnPressed(button);
    expect([button.GetLabelView()?.GetText(), button.IsEnabled()]).toEqual(["Testing...", false]);
    await takeSent()[0].answer(reply);
    expect([button.GetLabelView()?.GetText(), button.IsEnabled()]).toEqual(["Test Settings", true]);
    return dialog();
  };
  expect(await press({ Data: null })).toMatchObject({ title: "Info", message: "Connection Successful!" });
  // A cancelled test gives the button back like any other failure, but shows no message.
  expect(await press({ Error: { Message: "Cancelled", WasCanceled: true } })).toBeNull();
  button._OnPressed(button);
  const [late] = takeSent();
  panel._OnDestroy();
  // The press itself was counted; the list is emptied to see that the late reply adds nothing.
  features = [];
  await late.answer({ Data: null });
  expect([await dialog(), features]).toEqual([null, []]);
});

test("who signs out is asked about stored credentials, and can go on whatever he answers", async () => {
  const ask = async (credentials: ProxyRecord["credentials"]) => {
    let isDone = false;
    ProxySettings.OnZendrySignOut().Then(() => {
      isDone = true;
    });
    await takeSent()[0].answer({ Data: { proxy_settings: { ...stored, credentials } } });
    return { question: await dialog(), isDone: () => isDone };
  };
  const none = await ask({ username: "", password: "" });
  // Without a user name and a password there is nothing to ask, and the sign-out goes on.
  expect([none.question, none.isDone()]).toEqual([null, true]);

  const onlyPassword = await ask({ username: "", password: "*" });
  expect(onlyPassword.question.message).toMatch(/^App proxy settings contain a password/);
  // Declining sends no request, but still lets the sign-out go on.
  await onlyPassword.question.pick("Cancel");
  expect([takeSent(), onlyPassword.isDone()]).toEqual([[], true]);

  const both = await ask(stored.credentials);
  expect(both.question.message).toContain('username "robin" with');
  expect(both.isDone()).toBe(false);
  await both.question.pick("OK");
  expect(takeSent()[0].settings).toEqual({
    ...stored,
    proxy_credentials_enabled: false,
    credentials: { username: "", password: "" },
  });
  // The request that clears the credentials hasn't been answered: the sign-out doesn't wait for
  // it.
  expect(both.isDone()).toBe(true);
});

test("who signs out while the settings can't be read is told, once, and a late answer asks nothing", async () => {
  let isDone = false;
  ProxySettings.OnZendrySignOut().Then(() => {
    isDone = true;
  });
  const [request] = takeSent();
  await settled();
  // Lets the waiting time run out while the request is unanswered.
  host.runDelayed();
  const told = await dialog();
  expect(told.message).toMatch(/^Could not connect/);
  await told.pick("OK");
  await request.answer({ Data: { proxy_settings: stored } });
  // The late record opens no question, and the promise stays pending, so the sign-out doesn't go
  // on.
  expect([await dialog(), isDone]).toEqual([null, false]);

  ProxySettings.OnZendrySignOut();
  await takeSent()[0].answer({ Error: { Message: "Unreadable" } });
  const refused = await dialog();
  expect(refused.message).toBe("Unreadable");
  await refused.pick("OK");
  // A refusal shows its own message and isn't followed by the one about a missing answer.
  expect(await dialog()).toBeNull();
});

test("a session that ends while somebody is asked about the proxy is over: there is nothing to sign out of", async () => {
  Object.assign(OstrelUi, { ProxySettings });
  const profile = new ZendryProfileDialog();
  profile.SetSignOutWarningText("Sign out?");
  const ask = async () => {
    profile.OnSignOut();
    await (await dialog()).pick("OK");
    await takeSent()[0].answer({ Data: { proxy_settings: stored } });
    return dialog();
  };
  const isSignedOut = () => takeRequests().some(({ name }) => name.endsWith(".SignOut"));
  const question = await ask();
  // Ends the session while the question is still on the screen.
  endSession();
  await question.pick("Cancel");
  // The answer comes after the end, and no sign-out request may follow from it.
  expect(isSignedOut()).toBe(false);
  await (await ask()).pick("Cancel");
  // The same answer within a session does lead to the request, which shows that the check above
  // isn't empty.
  expect(isSignedOut()).toBe(true);
});
