/*
 * Starts the app signed in, with one request of the start misbehaving at a time, and checks three
 * things: whether people get a message, what it says, and on which page they end up. The requests
 * met on the way are returned, and the end checks that the important ones were among them.
 */
import { afterAll, beforeAll, expect, test } from "vitest";
import { FailingHost } from "./support/failures.ts";

let host: FailingHost;
beforeAll(async () => {
  host = await FailingHost.start();
});
afterAll(() => host?.stop());

/** Where the app begins when it can't know better. */
const firstPages: Record<string, string> = {
  QuorvelZendry_SignedIn: "signin",
  "QSG.LastShownVersion": "qsg",
};

test("whichever request of the start goes wrong, people learn what matters to them, and can go on", async () => {
  const requests = await host.eachFault("signedIn", async (app) => {
    const { request, fault } = app;
    await app.pass(4000);
    // A screen that opens is there, whenever the host says so.
    const isMissing = request === "open" && fault !== "late";
    // Other requests go wrong in silence, and then the check below wants no dialog at all.
    const isTold = isMissing || (request.startsWith("MU.") && fault === "fail");
    if (isTold) await app.until(async () => (await app.dialog()) !== null, true);
    const message = await app.dialog();
    if (isMissing) {
      expect(message).toContain("Please try again");
      await app.mend();
      await app.press("Retry");
    } else if (isTold) {
      expect(message).toContain("made to fail");
      await app.press("OK");
    } else expect(message).toBeNull();
    // By then the late answers have come, and have changed nothing.
    await app.pass(2000);
    // Without an answer about the sign-in the app begins at signin, without the last shown version
    // at qsg, and otherwise at open.
    await app.until(() => app.touchedFrontstage(), firstPages[request] ?? "open");
  });
  const texts = ["OstrelUi", "Orvendel"];
  const account = ["CheckIfTokenExpired", "ShouldUseZendryClient"].map(
    (name) => `MU.ZendrySignInHandler.${name}`,
  );
  const news = "Orvendel.Message.ScriptUiStarted";
  const expected = [...texts, ...account, ...Object.keys(firstPages), "lang_preference", news, "open"];
  // Further requests may be there, but a start that no longer sends one of these would leave it
  // untested.
  expect(requests).toEqual(expect.arrayContaining(expected));
});
