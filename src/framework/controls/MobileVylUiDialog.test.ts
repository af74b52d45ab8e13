/*
 * Runs the dialogs against a recording host, which notes native calls and lets a test play the
 * user's part. Messages and option picks go in through the host's layer, as a real host would send
 * them, and the tests check what the callbacks heard. They also check that a dialog stays in
 * `mobilevyl.s_views` until it is answered and leaves it afterwards. Delayed callbacks run only
 * when a test calls `runDelayed`, so the order of presses and delays is exact.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { host } from "../../../test/support/recordingHost.ts";
import { mobilevyl } from "../bridge/nameSpace.ts";
import { MobileVylUiContainerView, MobileVylUiDialog } from "../ui.ts";

// All tests share the one host, so calls left over from one would turn up in what the next one
// takes.
beforeEach(() => {
  host.answers = {};
  host.take();
});

/** The ids of the dialogs that were made since the last time. */
const shown = () => host.take("createDialog", "createSpecialDialog").map(([, , id]) => id as number);
/**
 * The dialog looks only at the message id: 1 confirms, and any other number is a no.
 */
const answer = (id: number, messageId: number) =>
  host.layer.__onMessageForMobileVylScriptUiContext(5, messageId, "text", "group", id);

test("an alert and a confirmation tell the host all before they are shown", () => {
  MobileVylUiDialog.Alert("Saved");
  MobileVylUiDialog.Confirm("Delete?", null, "Photos");
  const calls = host.take().map(([name, ...values]) => [name, values.at(-1)]);
  expect(calls).toEqual([
    ["createDialog", "DTA"],
    ["setMessage", "Saved"],
    ["setTitle", ""],
    ["show", undefined],
    ["createDialog", "DTC"],
    ["setMessage", "Delete?"],
    ["setTitle", "Photos"],
    ["show", undefined],
  ]);
});

test("each dialog takes one answer, whichever comes first", () => {
  const answers: unknown[] = [];
  MobileVylUiDialog.Confirm("First", (yes) => answers.push(["first", yes]));
  MobileVylUiDialog.Confirm("Second", (yes) => answers.push(["second", yes]));
  const [first, second] = shown();
  expect(answer(second, 1)).toBe(0);
  // 2 is a no and destroys the dialog, which drops its callback, so the 1 that follows finds
  // nobody to tell. The late 0 for the second dialog is lost in the same way.
  for (const messageId of [2, 1]) answer(first, messageId);
  answer(second, 0);
  expect(answers).toEqual([
    ["second", true],
    ["first", false],
  ]);
});

test("a dialog is there until its callback has run, also when that fails", () => {
  let id = 0;
  MobileVylUiDialog.Alert("Broken", () => {
    expect(mobilevyl.s_views.has(id)).toBe(true);
    throw new Error("from the callback");
  });
  // The callback reads `id` only once the answer comes, so it is enough to fill it in after
  // `Alert`.
  [id] = shown();
  expect(() => answer(id, 1)).toThrow("from the callback");
  expect(mobilevyl.s_views.has(id)).toBe(false);
});

test("a dialog of the caller's gives the key of the first button that was picked", () => {
  const options = '{"title":"Forms","message":"Save?","buttons":[{"key":"Yes","text":"Ja"}]}';
  const picked = vi.fn();
  const { layer } = host;
  let pick = -1;
  // Hosts may bind the answer while they make the dialog.
  host.answers.createSpecialDialog = (_context, id) => {
    // This works only because the constructor enters the dialog in `s_views` before it calls the
    // host.
    pick = layer.__getMobileVylScriptIntegerObjectInterfaceValueString(-4, `${id} _OnOptionPicked`);
    return {};
  };
  MobileVylUiDialog.CustomDialog(options, picked);
  const [[, , id, text]] = host.take("createSpecialDialog");
  expect(text).toBe(options);
  for (const key of ["Yes", "No"]) layer.__getMobileVylScriptBooleanObjectInterfaceValueString(pick, key);
  expect(picked.mock.calls).toEqual([["Yes"]]);
  expect(mobilevyl.s_views.has(id as number)).toBe(false);
});

test("a dialog that went without an answer has answered once people have pressed the page again", () => {
  const happened: string[] = [];
  const page = new MobileVylUiContainerView();
  // `push` gives the new length, so the handler returns true.
  page.OnPointerUp = () => happened.push("pressed") > 0;
  const press = (eventId: number) => {
    for (const type of [0, 2])
      host.layer.__onMobileVylScriptPlatformContextPointerEvent(type, 1, 1, 0, page.GetId(), eventId, 1, 1);
  };
  MobileVylUiDialog.CustomDialog("{}", (key) => happened.push(`answered "${key}"`));
  // The dialog can't be seen yet.
  press(1);
  host.runDelayed();
  host.runDelayed();
  // Both presses reach the page at once and each queues an answer. The first to run destroys the
  // dialog, so the second neither dismisses nor answers again.
  for (const eventId of [2, 3]) press(eventId);
  host.runDelayed();
  press(4);
  host.runDelayed();
  expect(happened).toEqual(["pressed", "pressed", "pressed", 'answered ""', "pressed"]);
  expect(host.take("dismiss")).toHaveLength(1);
});
