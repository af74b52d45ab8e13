/*
 * Tests the information pages without a real device: pages are loaded by name into one container,
 * and what they ask of the host is read back from a test host. Covered are the language of the
 * license agreement, the lifetime of the sign-in page's dialogs, late and repeated sign-in
 * answers, and the choice of the help page on desktops. Loading a further page is also how the
 * tests unload the one before it.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { settled } from "../../../../test/support/hostRequests.ts";
import { host } from "../../../../test/support/kitHost.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import { Promise as HostPromise } from "../../../framework/bridge/Promise.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiContext,
  MobileVylUiTextView,
  MobileVylUiViewGroup,
} from "../../../framework/ui.ts";
import { eula_text } from "../../../gen/eula.ts";
import { startOrvendelUi } from "../../startup.ts";
import { registerPages } from "../index.ts";
import { About } from "./AboutPageViewGroup.ts";
import type { SignInPageViewGroup } from "./SignInPageViewGroup.ts";

startOrvendelUi();
// Has to come before the first load, since LoadByName finds pages by their registered names.
registerPages();
const container = new MobileVylUiContainerView();
const load = (name: string) => MobileVylUiViewGroup.LoadByName(name, container);

beforeEach(() => {
  host.take();
  // Vitest runs a function returned from beforeEach after the test, so spies on shared objects
  // don't reach the next one.
  return () => vi.restoreAllMocks();
});

test("the license agreement is in the app's language, or in English", () => {
  // Codes have to match exactly: "ZH-CN" in capitals falls back to English. "constructor" is a
  // name that plain objects inherit, so a bare lookup would find a function there instead of a
  // text.
  for (const [language, code] of [
    ["de", "de"],
    ["zh-tw", "zh-tw"],
    ["ZH-CN", "en"],
    ["pseudo", "en"],
    [false, "en"],
    ["constructor", "en"],
  ] as const) {
    About.LANGUAGE = language;
    load("EULA");
    expect(host.take("View_LoadHtmlString")[0].at(-1)).toBe(eula_text[code]);
  }
});

test("the sign-in page leaves no agreement behind that nobody has seen", () => {
  load("SignIn");
  const { m_eulaDialog } = MobileVylUiViewGroup.GetLoadedViewGroup() as SignInPageViewGroup;
  expect(m_eulaDialog?.__destroyed).toBe(false);
  load("EULA");
  expect(m_eulaDialog?.__destroyed).toBe(true);
});

test("whatever the desktop's client answers, and how often, a user is signed in once", () => {
  load("SignIn");
  const page = MobileVylUiViewGroup.GetLoadedViewGroup() as SignInPageViewGroup;
  const requests: { succeed(): void; refuse(error: object): void }[] = [];
  // Keeps the callbacks instead of answering, so that the test decides when each request is
  // answered, and in which order.
  page.m_signInHandler = {
    SignInWithZendryClient: (_: boolean, succeed: () => void, refuse: () => void) =>
      requests.push({ succeed, refuse }),
    Detach() {},
  } as never;
  const text = new MobileVylUiTextView();
  page.m_statusText = text;
  const signedIn = vi.spyOn(page, "OnSignInSucceeded").mockImplementation(() => {});
  page.DoZendryClientSignIn();
  page.OnZendryClientSignIn();
  const signingIn = text.GetText();
  // The second press has made request 1 the current one. A refusal of request 0 must leave the
  // text alone; that of request 1 is shown.
  requests[0].refuse({ Message: "Nobody" });
  expect(text.GetText()).toBe(signingIn);
  requests[1].refuse({ Message: "Refused" });
  expect(text.GetText()).toBe("Refused");
  page.DoZendryClientSignIn();
  page.OnZendryClientSignIn();
  // These are requests 2 and 3. Both succeed, but only one may sign the user in.
  for (const { succeed } of requests.slice(2)) succeed();
  expect(signedIn).toHaveBeenCalledOnce();

  // A question goes with its page.
  page.DoZendryClientSignIn();
  // Request 4 is refused with a question about another user. It stays open until the next page is
  // loaded, which dismisses it once.
  requests[4].refuse({ Message: "Robin was here", AnotherUser: true });
  expect(host.take("dismiss")).toHaveLength(0);
  load("EULA");
  expect(host.take("dismiss")).toHaveLength(1);
});

test("desktops have a page with links for help; the guide never comes there", async () => {
  vi.spyOn(MobileVylUiContext.GetContext(), "IsWpfPlatform").mockReturnValue(true);
  const finished = vi.spyOn(MobileVyl.LocalState, "GetValue");
  const build = { OnLoadNormalRun: vi.fn(), OnLoadFirstRun: vi.fn() };
  const [normal, first] = Object.values(build);
  // The border lies at 505: 504 still gets the first run, as do a missing answer and a failed one.
  for (const [answer, expected] of [
    [HostPromise.Resolve(505), normal],
    [HostPromise.Resolve(600), normal],
    [HostPromise.Resolve(504), first],
    [HostPromise.Resolve(null), first],
    [HostPromise.Reject(), first],
  ] as const) {
    finished.mockReturnValue(answer as never);
    load("Qsg");
    const page = MobileVylUiViewGroup.GetLoadedViewGroup();
    expect(page?.GetName()).toBe("Windows_Help");
    // The spies go onto the loaded page before its answer has arrived, so they are called in place
    // of the real methods.
    Object.assign(page ?? {}, build);
    await settled();
    await settled();
    expect(expected).toHaveBeenCalledOnce();
    // The spies serve several rows, so a call left over would make the next count two.
    expected.mockClear();
  }
});
