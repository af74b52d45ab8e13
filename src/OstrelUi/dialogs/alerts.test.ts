/*
 * Opens notices and questions through OstrelUi, answers them as the host would, and checks the
 * options that the host got and what the callbacks heard. Each test first empties the host's
 * records with take(), since pick reads the first dialog recorded after that.
 */
import { expect, test } from "vitest";
import { host } from "../../../test/support/kitHost.ts";
import { OstrelUi } from "../OstrelUi.ts";
import { endSession } from "../services/session.ts";

/** Picks a button of the dialog that was opened last, and gives what the host was told. */
function pick(key: string) {
  const [[, , id, options]] = host.take("createSpecialDialog");
  // The key reaches the dialog's handler by way of the id under which the dialog was created.
  const call = host.layer.__getMobileVylScriptIntegerObjectInterfaceValueString(-4, `${id} _OnOptionPicked`);
  host.layer.__getMobileVylScriptBooleanObjectInterfaceValueString(call as number, key);
  return String(options);
}

test("a notice has one button, a question two, whose keys are the same in every language", () => {
  const heard: unknown[] = [];
  host.take();
  OstrelUi.Alert("Saved", (...values: unknown[]) => heard.push(values));
  expect(pick("OK")).toBe('{"title":"","message":"Saved","buttons":[{"key":"OK","text":"OK"}]}');
  for (const key of ["OK", "Cancel", ""]) {
    OstrelUi.Confirm("Delete?", (isOk) => heard.push(isOk), "Photos", "Delete");
    expect(JSON.parse(pick(key))).toEqual({
      title: "Photos",
      message: "Delete?",
      buttons: [
        { key: "OK", text: "Delete" },
        { key: "Cancel", text: "Cancel", isCancel: true },
      ],
    });
  }
  OstrelUi.Confirm("Nobody listens");
  pick("OK");
  // The notice's callback gets no arguments, hence the empty list. OK gives true, Cancel and the
  // empty key give false.
  expect(heard).toEqual([[], true, false, false]);
});

test("a notice goes with the session, and nothing follows it", () => {
  const heard: unknown[] = [];
  host.take();
  OstrelUi.Alert("Wrong password", () => heard.push("asks again"));
  endSession();
  expect(host.take("dismiss")).toHaveLength(1);
  OstrelUi.Alert("Wrong password", () => heard.push("asks again"));
  // An answered notice has left the overlays, so the next end of the session finds nothing to
  // dismiss.
  pick("OK");
  endSession();
  expect(host.take("dismiss")).toEqual([]);
  expect(heard).toEqual(["asks again"]);
});
