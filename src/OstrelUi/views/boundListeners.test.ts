/*
 * Sends one signal through the fake host after each change of the listeners, and reads and empties
 * what the handlers noted.
 */
import { expect, test } from "vitest";
import { host } from "../../../test/support/kitHost.ts";
import { MobileVylUiView, MobileVylUiViewGroup } from "../../framework/ui.ts";

test("an owner has one handler for a name, and two owners don't touch each other's", () => {
  const heard: unknown[] = [];
  const signal = () => {
    host.layer.__onMobileVylMessageReceived("Signal", "7");
    return heard.splice(0);
  };
  const view = new MobileVylUiView();
  const page = new MobileVylUiViewGroup();
  view.AddBoundEventListener("Signal", () => heard.push("first"));
  // Replaces the first handler; the 7 appears only if `this` is the view.
  view.AddBoundEventListener("Signal", function (message) {
    heard.push(this === view && message.GetData());
  });
  page.AddPreBoundEventListener("Signal", () => heard.push("page"));
  expect(signal()).toEqual([7, "page"]);

  view.RemoveAllBoundEventListeners();
  // Nothing is left to remove by now, and that must pass quietly.
  view.RemoveBoundEventListener("Signal");
  expect(signal()).toEqual(["page"]);
  view.AddBoundEventListener("Signal", () => heard.push("again"));
  // Destroying one owner leaves the other's handler in place.
  page._OnDestroy();
  expect(signal()).toEqual(["again"]);
  view._OnDestroy();
  expect(signal()).toEqual([]);
});
