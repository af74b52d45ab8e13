import { beforeEach, expect, test, vi } from "vitest";
import { host } from "../../../test/support/kitHost.ts";
import { joinOverlays } from "../dialogs/overlays.ts";
import { OstrelUi } from "../OstrelUi.ts";
import { createLocalStateAdapterClass } from "./LocalStateAdapter.ts";

const settled = () => new Promise((resolve) => setTimeout(resolve));

beforeEach(() => {
  host.take();
  host.answers = {};
});

test("a script runs once for each name, again after it failed, and never when the layer has it", () => {
  host.answers.executeScriptFromFile = () => {
    throw new Error("No such file");
  };
  expect(() => OstrelUi.LoadScript("Report.js")).toThrow();
  host.answers = {};
  OstrelUi.LoadScript("Report.js");
  OstrelUi.LoadScript("Report.js");
  OstrelUi.LoadGridListView();
  OstrelUi.LoadSearchBox();
  // One entry is the run that failed, the other the one that worked, as a name is noted only after
  // its script has run. The repeated name and the layer's own parts add none.
  expect(host.take("executeScriptFromFile")).toEqual(
    Array(2).fill(["executeScriptFromFile", "script/ostrel.scriptui/Report.js"]),
  );
  expect(OstrelUi.GetApplicationScriptPath("pages/Help.js")).toBe("pages/Help.js");
});

test("a file from another app opens the page anew, once that is ready for it, and nothing lies over that", () => {
  const requests = () =>
    host.take("executeMobileVylPluginAction").map(([, , text]) => JSON.parse(String(text)).frontstageId);
  const tell = () => host.layer.__onMobileVylMessageReceived("OpenIn", "");
  const dismiss = vi.fn();
  // An overlay without views, there only to count how often overlays are dismissed.
  const leave = joinOverlays({ views: [], end: dismiss });
  OstrelUi.ListenForOpenIn("OpenIn");
  tell();
  expect([requests(), dismiss.mock.calls.length]).toEqual([[], 0]);
  OstrelUi.SetReadyForOpenIn(1);
  tell();
  expect([requests(), dismiss.mock.calls.length]).toEqual([["open"], 1]);
  leave();
  OstrelUi.SetReadyForOpenIn("");
  tell();
  expect(requests()).toEqual([]);
});

test("stored values are asked for in the adapter's name space; a callback that fails counts as a failure", async () => {
  const heard: unknown[] = [];
  const AppAdapter = createLocalStateAdapterClass("Orvendel");
  // Plays the host's side: takes the one request that was sent, and replies under its id so that
  // the reply finds its caller. Returns the request's type and data.
  const answer = (status: string, data: unknown) => {
    const [[, type, text]] = host.take("__sendMobileVylMessageToWorkThread");
    const request = JSON.parse(String(text));
    host.layer.__onMobileVylMessageReceived(
      "__mobilevyl_response_message",
      JSON.stringify({
        __mobilevyl_message_id: request.__mobilevyl_message_id,
        __mobilevyl_message_response_status: status,
        __mobilevyl_message_data: data,
      }),
    );
    return [type, request.__mobilevyl_message_data];
  };
  // An empty name space falls back to the default of the class.
  const values = new AppAdapter("");
  values.GetValue("units", (value) => heard.push(value));
  expect(answer("success", "m")).toEqual([
    "MobileVyl.Message.LocalState.GetValue",
    { namespace: "Orvendel", key: "units" },
  ]);
  // This adapter has no default, so the name space is undefined and missing from the JSON.
  OstrelUi.LocalStateAdapter().SaveValue("units", 5, null, (error) => heard.push(error));
  expect(answer("error", "full")).toEqual([
    "MobileVyl.Message.LocalState.SaveValue",
    { key: "units", value: 5 },
  ]);
  const fail = () => {
    throw "callback";
  };
  values.GetValue("units", fail, (error) => heard.push(error));
  answer("success", 1);
  // The thrown text reaches the error callback through a promise, so the pending callbacks must
  // run before the comparison.
  await settled();
  expect(heard).toEqual(["m", "full", "callback"]);
});
