/*
 * Plays the app's beginning against a simulated host: first the choice of the frontstage that
 * opens, then the loading of texts. answerActions installs the host's replies by action name, and
 * they are worked out at the moment of the request, so a test can change the variable behind them
 * between two loads. No test sits through a real time limit: host.runDelayed fires the delayed
 * callbacks by hand, and settled lets the promises that follow run on.
 */
import { beforeEach, expect, test } from "vitest";
import { host } from "../../../test/support/kitHost.ts";
import { OstrelUiSearchBox } from "../../OstrelUi/widgets/OstrelUiSearchBox.ts";
import { OrvendelUi } from "../OrvendelUi.ts";
import { openFirstFrontstage } from "./firstFrontstage.ts";
import { initializeL10n, OrvendelOstrelUi } from "./texts.ts";

const settled = () => new Promise((resolve) => setTimeout(resolve));
const failed = { responseType: -1 };
/**
 * Accepted, but with no reply to follow. A request that wants a value then waits until its time
 * limit, which host.runDelayed brings about.
 */
const unanswered = { responseType: 0 };
const value = (value: unknown) => ({ responseType: 1, value });

/** What the host answers to its actions, by name; to one without an answer, that it is done. */
function answerActions(answers: Record<string, (parameters: any) => object>): void {
  host.answers.executeMobileVylPluginAction = (name: string, text: string) =>
    JSON.stringify(answers[name]?.(JSON.parse(text)) ?? unanswered);
}
beforeEach(() => {
  host.take();
  host.takeLog();
  host.answers = {};
});

// A row without a guide expects that nobody asks for it. The number must be at least 505: the text
// 505 passes, 504 doesn't, null becomes 0, and new becomes NaN, for which the comparison is false.
test.each<[frontstage: string, isSignedIn: object, guide?: object]>([
  ["signin", value(false)],
  ["signin", value("")],
  ["signin", value(undefined)],
  ["signin", failed],
  ["signin", unanswered],
  ["open", value(true), value(505)],
  ["open", value(1), value("505")],
  ["qsg", value(true), value(504)],
  ["qsg", value(true), value(null)],
  ["qsg", value(true), value("new")],
  ["qsg", value(true), failed],
  ["qsg", value(true), unanswered],
])(
  "the app begins with %s where the sign-in is %o and the guide %o",
  async (frontstage, isSignedIn, guide) => {
    const opened: unknown[] = [];
    answerActions({
      handleAbstractUiStateRequest: () => isSignedIn,
      getLocalizedStringsRequest: () => failed,
      handleUiControlRequest(request) {
        opened.push(request);
        return unanswered;
      },
    });
    openFirstFrontstage();
    await settled();
    // Only here does the question about the sign-in have to run out. In other rows this would fire
    // the waits that come after it, such as the guide's, before the test has replied.
    if (isSignedIn === unanswered) host.runDelayed();
    await settled();

    const questions = host
      .take("__sendMobileVylMessageToWorkThread")
      .map(([, , text]) => JSON.parse(String(text)));
    expect(questions).toHaveLength(guide ? 1 : 0);
    for (const { __mobilevyl_message_id, __mobilevyl_message_data } of questions) {
      expect(__mobilevyl_message_data).toEqual({ namespace: "Orvendel", key: "QSG.LastShownVersion" });
      if (guide === unanswered) host.runDelayed();
      else {
        const reply = {
          __mobilevyl_message_id,
          __mobilevyl_message_response_status: guide === failed ? "error" : "success",
          __mobilevyl_message_data: (guide as { value?: unknown }).value,
        };
        host.layer.__onMobileVylMessageReceived("__mobilevyl_response_message", JSON.stringify(reply));
      }
    }
    await settled();
    expect(opened).toEqual([
      expect.objectContaining({
        requestId: "openFrontstage",
        frontstageId: frontstage,
        closeBackstage: false,
      }),
    ]);

    // The host hasn't opened it: the user can ask for it again.
    host.runDelayed();
    await settled();
    const [[, , , dialog]] = host.take("createSpecialDialog");
    expect(JSON.parse(String(dialog)).buttons).toEqual([{ key: "retry", text: "Retry" }]);
  },
);

test("the app's texts are the host's as a whole, and all of them English when one request fails", async () => {
  let kit: object = { responseType: 1, LABEL_Name: "Nom" };
  answerActions({
    getLocalizedStringsRequest: ({ nameSpace }) =>
      nameSpace === "Orvendel" ? { responseType: 1, search: "Chercher" } : kit,
  });
  initializeL10n();
  expect(OrvendelUi.l10n.Text_Cancel).toBe("Cancel");
  await settled();
  // The host's table takes the place of the English one and isn't merged with it: it has no
  // Text_Cancel, so none is left.
  expect([OrvendelUi.l10n.search, OrvendelUi.l10n.Text_Cancel]).toEqual(["Chercher", undefined]);
  expect(OrvendelOstrelUi.l10n.LABEL_Name).toBe("Nom");
  expect(OstrelUiSearchBox.s_appParams.placeholder).toBe("Chercher");

  for (const fault of [failed, unanswered]) {
    // Only the kit's request goes wrong. The app's own would still bring Chercher, yet both tables
    // must go back to English.
    kit = fault;
    initializeL10n();
    await settled();
    host.runDelayed();
    await settled();
    expect([OrvendelUi.l10n.search, OrvendelOstrelUi.l10n.LABEL_Name]).toEqual(["Search", "Name"]);
    expect(OstrelUiSearchBox.s_appParams.placeholder).toBe("Search");
  }
});

test("a host that has one text for several places shows it in all of them", async () => {
  const texts = { redline_number_selected: "ausgewählt", Label_Small: "Klein", Label_ArrowSmall: "Kleine" };
  const unknown = { FORMAT_NRedlinesSelected: "", LABEL_Share: "" };
  answerActions({
    getLocalizedStringsRequest: () => ({ responseType: 1, Label_Medium: "Mittel", ...texts, ...unknown }),
  });
  initializeL10n();
  await settled();
  // Label_ArrowMedium isn't in the reply and borrows Mittel from Label_Medium, whereas
  // Label_ArrowSmall keeps its own Kleine and not the Klein of Label_Small. The count is put
  // together from %d and redline_number_selected. Label_ColorCustom has no source in the reply and
  // stays English.
  expect(OrvendelUi.l10n).toMatchObject({
    FORMAT_NRedlinesSelected: "%d ausgewählt",
    Label_ArrowSmall: "Kleine",
    Label_ArrowMedium: "Mittel",
    Label_ColorCustom: "Custom",
    LABEL_Share: "Share",
  });
});

test("a request for texts that never ends doesn't take the language back that has come meanwhile", async () => {
  let app: object = unanswered;
  answerActions({
    getLocalizedStringsRequest: ({ nameSpace }) => (nameSpace === "Orvendel" ? app : value(1)),
  });
  initializeL10n();
  await settled();
  app = { responseType: 1, search: "Suchen" };
  initializeL10n();
  await settled();
  // Ends the first request, whose answer never came. Its fallback to English must not replace the
  // Suchen that the second has loaded.
  host.runDelayed();
  await settled();
  expect([OrvendelUi.l10n.search, OstrelUiSearchBox.s_appParams.placeholder]).toEqual(["Suchen", "Suchen"]);
});
