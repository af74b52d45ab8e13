/*
 * Puts views to wrong uses and checks the outcome: a message to mobilevyl.OnAssertFailed, an
 * exception, or both.
 */
import { expect, test } from "vitest";
import "../../../test/support/recordingHost.ts";
import { MobileVylUiListView } from "../lists/MobileVylUiListView.ts";
import { MobileVylUiContainerView } from "../views/MobileVylUiContainerView.ts";
import { MobileVylUiView } from "../views/MobileVylUiView.ts";
import { MobileVylUiViewGroup } from "../views/MobileVylUiViewGroup.ts";
import { mobilevyl } from "./nameSpace.ts";

test("misuse is told to whoever listens, and stops nothing", () => {
  const told: string[] = [];
  mobilevyl.OnAssertFailed = (message) => told.push(message);
  const parent = new MobileVylUiContainerView();
  const child = new MobileVylUiView();
  parent.AddView(child);
  // A second add to the same parent is no misuse, so nothing is told; only a different parent, as
  // below, gives a message.
  expect(parent.AddView(child)).toBeUndefined();
  expect(told).toEqual([]);

  expect(new MobileVylUiContainerView().AddView(child)).toBeUndefined();
  expect(() => new MobileVylUiListView().CreateItemView()).toThrow();
  MobileVylUiViewGroup.Load(class extends MobileVylUiViewGroup {}, new MobileVylUiContainerView());
  expect(told).toEqual([
    "The MobileVylUiView is in a MobileVylUiContainerView already",
    "MobileVylUiListView: the hook CreateItemView is missing",
    "MobileVylUiViewGroup implementations should implement the abstract GetName() method",
  ]);

  // The listener sits on the shared name space, so it is taken off again; the same misuse must
  // then pass silently.
  mobilevyl.OnAssertFailed = undefined;
  expect(new MobileVylUiContainerView().AddView(child)).toBeUndefined();
});

test("a view class that declares a field with a value is refused in tests", () => {
  class Wiping extends MobileVylUiView {
    override m_opacity = 0.5;
  }
  // The field is defined on the instance once the base constructor has returned, and collides with
  // the m_opacity already there.
  expect(() => new Wiping()).toThrow("Cannot redefine property: m_opacity");
});
