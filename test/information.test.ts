/*
 * Opens each information page once for each fault of its requests, and waits until its texts are
 * visible although the answer went wrong.
 */
import { afterAll, beforeAll, expect, test } from "vitest";
import { FailingHost } from "./support/failures.ts";

let host: FailingHost;
beforeAll(async () => {
  host = await FailingHost.start();
});
afterAll(() => host?.stop());

/** What each page asks for, and what it shows all the same. */
const pages = {
  qsg: {
    requests: ["Orvendel_QSG", "QSG.LastShownVersion", "QuorvelIsPhone"],
    texts: ["Help", "What is Orvendel?"],
  },
  community: { requests: ["Orvendel", "OstrelUi"], texts: ["Community", "Meet the people"] },
  about: { requests: ["Orvendel.UiState.Language"], texts: ["About", "Legal Notices"] },
};

test.each(Object.entries(pages))(
  "whichever request goes wrong, %s says what it has to say",
  async (id, page) => {
    // The host takes the names as a map, here with true for each.
    const requests = new Map(page.requests.map((request) => [request, true]));
    await host.eachFaultOf(requests, `signedIn&frontstage=${id}`, async (app) => {
      for (const text of page.texts) {
        await app.until(() => app.page.getByText(text).first().isVisible(), true);
      }
      // The texts alone aren't enough: an error dialog lying over them would also fail the page.
      expect(await app.dialog()).toBeNull();
    });
  },
);
