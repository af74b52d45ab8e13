/*
 * Runs the deprecated button control against a host that records native calls, and compares what
 * was recorded with what the control reports. The tests cover the title sharing the button's
 * native view up to its end, the images of an image button, and the order of hooks and host calls.
 * Each takes the recorded calls out before the step it checks, so that only that step's calls are
 * compared.
 */
import { expect, test, vi } from "vitest";
import { host } from "../../../test/support/recordingHost.ts";
import { MobileVylUiButtonControl, MobileVylUiContainerView } from "../ui.ts";

const create = (viewType?: number) => {
  host.take();
  return new MobileVylUiButtonControl(viewType);
};

test("the title is written on the button's own native view, which ends once", () => {
  const parent = new MobileVylUiContainerView();
  const button = create();
  const title = button.GetTextView();
  expect(host.take("createPortableUiView")).toHaveLength(1);
  expect(title?.GetPlatformTarget()).toBe(button.GetPlatformTarget());
  button.SetTitle("Go");
  expect([button.GetTitle(), host.take("setText")]).toEqual(["Go", [["setText", "Go"]]]);

  parent.AddView(button);
  // Read before the removal, which ends the button and its hold on them.
  const handles = [button.GetPlatformTarget(), button.GetPlatformViewProxy()];
  host.take();
  host.takeReleased();
  parent.RemoveView(button);
  expect(host.take("View_OnDestroy", "View_RemoveFromParent")).toHaveLength(2);
  // The title used the same native view, so a second release by it would show up here as extra
  // entries.
  expect(host.takeReleased()).toEqual(handles);
  expect([title?.__destroyed, button.GetTextView()]).toEqual([true, null]);
  button.Disable();
  expect(host.take("setEnabled")).toEqual([]);
});

test("an image button has an image for each state and no title", () => {
  const { ImageButtonViewType } = MobileVylUiButtonControl;
  const button = create(ImageButtonViewType);
  expect(button.GetPlatformViewClass()).toBe("com.quorvel.android.vyl.PortableUiImageButtonView");
  button.SetTitle("Go");
  expect(button.GetTitle()).toBeUndefined();

  // Skips the call's name and the argument after it, which leaves the four image names.
  const images = () =>
    host
      .take("setImageViewStateListImageDrawable", "setViewStateListBackgroundDrawable")
      .map(([, , ...names]) => names);
  button.SetIconImages("a.png");
  button.SetBackgroundImages("a.png", "", "c.png", "d.png");
  expect(images()).toEqual([
    ["a.png", null, null, null],
    ["a.png", null, "c.png", "d.png"],
  ]);
  // A text button ignores icon images, so no call is expected.
  create().SetIconImages("a.png");
  expect(images()).toEqual([]);
});

test("hooks hear of a new state before the host does", () => {
  const button = create();
  host.take();
  // The inner check runs in the middle of Disable(), when the flag has changed but no call has
  // gone out.
  button.OnDisable = vi.fn(() => expect([button.IsEnabled(), host.take("setEnabled")]).toEqual([false, []]));
  button.Disable();
  button.Select();
  expect(button.OnDisable).toHaveBeenCalled();
  expect([button.IsSelected(), host.take("setEnabled", "setSelected")]).toEqual([
    true,
    [
      ["setEnabled", false],
      ["setSelected", true],
    ],
  ]);
});
