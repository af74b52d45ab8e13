import { createContext, runInContext } from "node:vm";
import { beforeEach, expect, test, vi } from "vitest";
import { settled, signal, takeRequests } from "../../../test/support/hostRequests.ts";
import { host } from "../../../test/support/kitHost.ts";
import { MobileVylUiContainerView, MobileVylUiContext } from "../../framework/ui.ts";
import { EulaAcceptDialog } from "./EulaAcceptDialog.ts";
import { OskanSignInDialog } from "./OskanSignInDialog.ts";
import { loadSignInTexts, OstrelUiOskanSignIn } from "./OstrelUiOskanSignIn.ts";
import { tokenScripts } from "./tokenScript.ts";
import { ZendryProfileDialog } from "./ZendryProfileDialog.ts";

/** The requests to the sign-in service since the last time: their names, what they carry, and how to answer them. */
const takeSignIn = () =>
  takeRequests()
    .filter(({ name }) => name.startsWith("MU.ZendrySignInHandler."))
    .map(({ name, data: { Id, Data } }) => ({
      name: name.split(".")[2],
      data: Data,
      answer: (reply: { Data?: unknown; Error?: object }) => signal(name, { Id, ...reply }),
    }));

/** Answers the host's dialog: the text that it shows. */
async function pick(key: string): Promise<string> {
  await settled();
  const [, , id, options] = host.take("createSpecialDialog").at(-1) ?? [];
  const { __getMobileVylScriptIntegerObjectInterfaceValueString: bind } = host.layer;
  host.layer.__getMobileVylScriptBooleanObjectInterfaceValueString(
    bind(-4, `${id} _OnOptionPicked`) as number,
    key,
  );
  return JSON.parse(String(options)).message;
}

let dialog: OskanSignInDialog;
let heard: unknown[];
const address = "https://id.example/in?wtrealm=https%3A%2F%2Fapp.example%2F&x=1";

beforeEach(() => {
  dialog = new OskanSignInDialog();
  heard = [];
  dialog.OnSignInSucceeded = () => heard.push("signed in");
  dialog.OnDisplayEulaDialog = (eula) => heard.push(eula);
  takeRequests();
  return () => dialog._OnDestroy();
});

const startedWith = () =>
  host
    .take("View_SetAppRelyingPartyUri", "View_StartOskanLoginSession")
    .map(([, ...values]) => values.at(-1));

test("the host's view gets the address to sign in at, and for whom the token must be made", async () => {
  dialog.LoadSignInPage();
  dialog.RefreshSignInPage();
  const [overtaken, latest] = takeSignIn();
  await latest.answer({ Data: address });
  await overtaken.answer({ Data: "https://old.example" });
  expect(startedWith()).toEqual(["https://app.example/", `${address}&b=nbnr`]);
  for (const url of [
    "https://id.example",
    "https://id.example?wtrealm=&x=1",
    "https://id.example?wtrealm=100%",
  ]) {
    expect(dialog.ExtractRelyingPartyUriFromSignInUrl(url)).toBe("");
  }
});

test("a token signs in; its reply may bring the license agreement, or the question about another user", async () => {
  const find = () => signal("Ostrel.Message.OnTokenFound", { token: "<t>" });
  await find();
  const [first] = takeSignIn();
  expect(first).toMatchObject({ name: "SignInWithToken", data: { Token: "<t>", IgnoreLastUser: false } });
  expect(dialog.m_spinner).not.toBeNull();
  await first.answer({ Error: { Message: "Robin was here", AnotherUser: true } });
  expect(dialog.m_spinner).toBeNull();
  expect(await pick("OK")).toBe("Robin was here");
  const [second] = takeSignIn();
  expect(second.data).toEqual({ Token: "<t>", IgnoreLastUser: true });
  await second.answer({ Error: { Message: "Robin was here", AnotherUser: true } });
  await pick("Cancel");
  expect([takeSignIn().map(({ name }) => name), dialog.loginComplete]).toEqual([
    ["GetFederatedSignInUrl"],
    false,
  ]);

  for (const Data of [{ Eula: "<p>Yours" }, { Eula: "" }, null]) {
    await find();
    await takeSignIn()[0].answer({ Data });
  }
  expect(heard).toEqual(["<p>Yours", "signed in", "signed in"]);
});

test("a host that gives no answer fails, and what it does later counts", async () => {
  await signal("Ostrel.Message.OnTokenFound", { token: "<t>" });
  const [request] = takeSignIn();
  const onLoadFinished = vi.spyOn(dialog, "OnLoadFinished");
  host.runDelayed();
  expect(dialog.m_spinner).toBeNull();
  expect(await pick("OK")).toMatch(/^Could not connect/);
  // The user can try again, also when the page was still loading.
  expect([dialog.loginView, onLoadFinished.mock.calls.length]).toEqual([expect.anything(), 1]);
  await signal("Ostrel.Message.OnTokenFound", { token: "<t>" });
  const [again] = takeSignIn();
  await request.answer({ Data: {} });
  expect(heard).toEqual(["signed in"]);
  // Signed in once is signed in: the second answer is about the same.
  await again.answer({ Data: {} });
  expect(heard).toEqual(["signed in"]);

  // Who has signed in since isn't signed out.
  const profile = new ZendryProfileDialog();
  profile.OnSignOutSucceeded = () => heard.push("signed out");
  profile.OnSignOut();
  const [signOut] = takeSignIn();
  await signal("Ostrel.Message.OnTokenFound", { token: "<t>" });
  await takeSignIn()[0].answer({ Data: {} });
  await signOut.answer({ Data: {} });
  expect(heard).toEqual(["signed in", "signed in"]);
});

test("errors show as texts, whatever they hold", async () => {
  dialog = new OskanSignInDialog("", false, "Arial'><script>");
  dialog.OnLoadFinished = () => heard.push("can be tried again");
  host.take();
  dialog.OnError('<img src="x" onerror="steal()"> 100%');
  const [[, page]] = host.take("View_LoadHTMLString").map(([name, ...values]) => [name, values.at(-1)]);
  expect(page).toContain("&lt;img src=&quot;x&quot; onerror=&quot;steal()&quot;&gt; 100%");
  expect(page).not.toMatch(/<(img|script)/);
  expect(heard).toEqual(["can be tried again"]);
});

test("a pending license agreement is accepted, or ends in a sign-out; after a failure both can be tried again", async () => {
  const eula = new EulaAcceptDialog();
  eula.OnSignIn = () => heard.push("accepted");
  eula.OnAbortEula = () => heard.push("declined");
  for (const press of [() => eula.OnAcceptEula(), () => eula._OnDeclineEula()]) {
    press();
    await takeSignIn()[0].answer({ Error: { Message: "No network" } });
    expect(await pick("OK")).toBe("No network");
    expect(eula.m_spinner).toBeNull();
    press();
    await takeSignIn()[0].answer({ Data: null });
  }
  expect(heard).toEqual(["accepted", "declined"]);
});

test("texts that the host lacks are English", async () => {
  host.texts = { OSTREL_SignOut: "Abmelden" };
  loadSignInTexts();
  await settled();
  const { OSTREL_SignOut, OSTREL_Warning } = OstrelUiOskanSignIn.l10n;
  expect([OSTREL_SignOut, OSTREL_Warning]).toEqual(["Abmelden", "Warning"]);
});

test("in credentials mode a form signs in, and keeps its entries after a failure", async () => {
  const form = new OskanSignInDialog("", true);
  form.OnSignInSucceeded = () => heard.push("signed in");
  const { m_email, m_password, m_showPasswordButton, m_signInButton } = form.m_form ?? {};
  form.LoadSignInPage();
  expect([form.loginView, takeSignIn()]).toEqual([null, []]);
  m_email?.SetText(" kim ");
  m_password?.SetText("1 ");
  for (const isHidden of [false, true]) {
    m_showPasswordButton?.OnPointerDown(1, 1);
    expect(m_password?.IsSecureTextEntrySet()).toBe(isHidden);
    expect(m_showPasswordButton?.GetTooltip()).toBe(isHidden ? "Show Password" : "Hide Password");
  }
  m_signInButton?.OnPointerDown(1, 1);
  const [request] = takeSignIn();
  expect(request).toMatchObject({
    name: "SignInWithCredentials",
    data: { Username: " kim ", Password: "1 " },
  });
  await request.answer({ Error: { Message: "Wrong" } });
  expect([await pick("OK"), m_email?.GetUserInputText(), takeSignIn()]).toEqual(["Wrong", " kim ", []]);
  const ofLastUser = { Error: { Message: "Robin was here", AnotherUser: true } };
  const enter = () => {
    m_password?.OnReturnKeyPress();
    return takeSignIn()[0].answer(ofLastUser);
  };
  await enter();
  expect([await pick("Cancel"), takeSignIn()]).toEqual(["Robin was here", []]);
  await enter();
  await pick("OK");
  const [anyway] = takeSignIn();
  expect(anyway.data).toEqual({ Username: " kim ", Password: "1 ", IgnoreLastUser: true });
  await anyway.answer(ofLastUser);
  // Such a host wouldn't stop asking.
  expect([await pick("OK"), takeSignIn()]).toEqual(["Robin was here", []]);
  m_password?.OnReturnKeyPress();
  await takeSignIn()[0].answer({ Data: {} });
  expect([heard, form.m_spinner]).toEqual([["signed in"], null]);
  form._OnDestroy();
});

/** What the scripts send from a page with these results of sign-ins. */
function sentFrom(results: string[], relyingParty: string): string[] {
  const sent: string[] = [];
  const page = createContext({
    document: {
      readyState: "complete",
      body: {},
      getElementsByName: () => results.map((value) => ({ getAttribute: () => encodeURIComponent(value) })),
    },
    location: {
      set href(to: string) {
        sent.push(to.replace("mobilevyl://sendjson?", ""));
      },
    },
  });
  runInContext("var window = this", page);
  for (const script of tokenScripts(relyingParty)) runInContext(script, page);
  return sent;
}

test("on desktops a script finds the token that was made for the app, and sends it in pieces", () => {
  const app = 'https://app.example/"; steal(); "';
  const assertion = (audience: string, id = "") =>
    `<saml:Assertion ID="\\${id}"><saml:Audience>${audience}</saml:Audience></saml:Assertion>`;
  const lengthOf = (pieces: string[]) =>
    pieces.map((piece) => [piece.split("=")[0], piece.length - piece.indexOf("=") - 1]);
  const encodedLength = encodeURIComponent(JSON.stringify(assertion(app))).length;
  for (const [length, pieces] of [
    [1000, [["data", 1000]]],
    [
      1001,
      [
        ["partialdata", 1000],
        ["data", 1],
      ],
    ],
    [
      2000,
      [
        ["partialdata", 1000],
        ["data", 1000],
      ],
    ],
  ] as const) {
    const token = assertion(app, "x".repeat(length - encodedLength));
    const sent = sentFrom([`<t>${token}</t>`, assertion("other")], app);
    expect(lengthOf(sent)).toEqual(pieces);
    const text = sent.map((piece) => piece.slice(piece.indexOf("=") + 1)).join("");
    expect(JSON.parse(decodeURIComponent(text))).toBe(token);
  }
  expect(sentFrom([assertion("other"), assertion(app)], app)).toEqual([]);
  expect(sentFrom([assertion(app.toUpperCase())], app)).toEqual([]);
  expect(sentFrom([assertion("")], "")).toEqual([]);
  expect(sentFrom(['<saml:Assertion ID="1"></saml:Assertion>'], "")).toEqual([]);
});

test("desktops sign in by the framework's web view, and no script runs once there is a token", async () => {
  const isWpf = vi.spyOn(MobileVylUiContext.GetContext(), "IsWpfPlatform").mockReturnValue(true);
  const desktop = new OskanSignInDialog();
  desktop.OnLoadStarted = () => heard.push("started");
  const parent = new MobileVylUiContainerView();
  parent.AddView(desktop);
  desktop.LoadSignInPage();
  await takeSignIn()[0].answer({ Data: address });
  const view = desktop.loginView;
  if (!view || !("ExecuteScript" in view)) throw new Error("No web view");
  const scripts: string[] = [];
  view.ExecuteScript = (script) => scripts.push(script);
  view._OnPageLoadFinished();
  expect(scripts).toEqual(tokenScripts("https://app.example/"));
  view.OnJsonReceived("<t>");
  view._OnPageLoadFinished();
  expect([scripts.length, heard, takeSignIn().length]).toEqual([9, ["started"], 1]);
  isWpf.mockRestore();
});
