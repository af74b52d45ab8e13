import { beforeEach, expect, test, vi } from "vitest";
import { host } from "../../../test/support/kitHost.ts";
import { MobileVylUiContainerView, MobileVylUiContext, VirtualMouseControl } from "../../framework/ui.ts";
import { dismissOverlays, giveBackKeyToOverlays } from "../../OstrelUi/dialogs/overlays.ts";
import { Toast } from "./Toast.ts";

const viewContext = MobileVylUiContext.GetContext().GetDefaultViewContext();
const screen = viewContext.GetContainerView() as MobileVylUiContainerView;

let container: MobileVylUiContainerView;
let toast: Toast;

const signal = (name: string, data?: unknown) => {
  host.take();
  host.layer.__onMobileVylMessageReceived(name, JSON.stringify(data));
};
const showMessage = (data: object) => signal("MVC.Command.ShowPopupMessage", data);
const showProperties = (values: string[]) =>
  signal("MVC.Command.ShowPopupProperties", {
    properties: values.map((value) => ({ label: "Name", value })),
  });
/**
 * These are the popups' own flags, which hold whether or not the container around them is hidden.
 */
const isOpen = () => ({ message: toast.m_messagePopup.m_visible, table: toast.m_popup.m_visible });
const delays = () => host.take("requestDelayedCallback").map(([, , delay]) => delay);

beforeEach(() => {
  // Two tests put a typed text in here, which would otherwise be the answer in the tests after
  // them.
  host.answers = {};
  screen.RemoveAllViews();
  container = new MobileVylUiContainerView();
  screen.AddView(container);
  toast = new Toast({ id: "toast", classId: "Toast", uniqueId: "7", viewContext }, container);
});

test("a message goes after four seconds, after its own time, or when it is taken back", () => {
  showMessage({ message: "Saved" });
  expect([isOpen(), delays()]).toEqual([{ message: true, table: false }, [4000]]);
  // 0 isn't replaced by the usual 4000, because a default in destructuring applies to undefined
  // only. No new clock starts, yet the old one has to stop.
  showMessage({ message: "Sent", duration: 0 });
  expect(delays()).toEqual([]);
  // The first one's clock has stopped.
  host.runDelayed();
  expect(isOpen().message).toBe(true);

  signal("Ostrel.Message.OutputPrompt", "Tap a point");
  expect([toast.m_messagePopup.GetText(), delays()]).toEqual(["Tap a point", []]);
  signal("Ostrel.Message.HideOutputPrompt");
  expect(isOpen()).toEqual({ message: false, table: false });
});

test("a message lies over a drawer that has opened since", () => {
  // The constructor brings the toast to the front too. Emptying the record here makes sure that
  // the call found below comes from the message.
  host.takeByView();
  showMessage({ message: "Sent" });
  expect(host.takeByView()).toContainEqual([toast.GetId(), "View_BringToFront"]);
});

test("a message and a table of facts take each other's place; the table is as large as its facts", () => {
  showMessage({ message: "Saved" });
  // Three rows of 20 make a table of 60, and the popup adds 16, which gives 76. The longest value
  // has 25 characters, and 8 * 25 = 200 is just not above the limit, so the width stays 344.
  showProperties(["Pump 3", "Hall B", "x".repeat(25)]);
  expect(isOpen()).toEqual({ message: false, table: true });
  const size = () => [toast.m_popup.m_width, toast.m_popup.m_height, toast.m_propertiesTable?.m_height];
  expect(size()).toEqual([344, 76, 60]);
  // 30 characters need 144 + 8 * 30 = 384. The shorter facts that follow leave this width alone,
  // since the same table stays open; only the message resets it to 344.
  showProperties(["x".repeat(30)]);
  expect(size()).toEqual([384, 36, 20]);
  showProperties(["Pump 3"]);
  expect(size()).toEqual([384, 36, 20]);
  showMessage({ message: "Saved" });
  expect([isOpen(), toast.m_popup.m_width, toast.m_propertiesTable]).toEqual([
    { message: true, table: false },
    344,
    null,
  ]);
});

test("behind another screen a toast hears nothing, but what it shows ends in time; a destroyed one does nothing", () => {
  showMessage({ message: "Saved" });
  container.Hide();
  signal("Ostrel.Message.OutputPrompt", "For the others");
  expect(toast.m_messagePopup.GetText()).toBe("Saved");
  // The clock doesn't ask whether the container is visible, so the old message is gone by the time
  // the container shows again.
  host.runDelayed();
  container.Show();
  expect(isOpen().message).toBe(false);

  showMessage({ message: "Saved" });
  // Removing the container ends the toast while its clock may still be pending. Neither that clock
  // nor a new message may reach the host after this.
  screen.RemoveView(container);
  host.takeLog();
  host.runDelayed();
  showMessage({ message: "Saved" });
  expect(host.takeLog()).toEqual([]);
});

test("a tool that ends behind another screen takes back what it has said and asked", () => {
  const ask = (open: boolean) => signal("Ostrel.Message.PromptForString", { open, key: "Text" });
  // Counts real closings of the keyboard. The first `ask(false)` finds the dialog open and closes
  // it; the second finds it closed and must leave the keyboard alone.
  const closeKeyboard = vi.spyOn(toast.m_promptInput, "RequestKeyboardClose");
  signal("Ostrel.Message.OutputPrompt", "Tap a point");
  ask(true);
  container.Hide();
  signal("Ostrel.Message.HideOutputPrompt");
  ask(false);
  container.Show();
  expect([isOpen().message, toast.m_promptDialog.IsVisible()]).toEqual([false, false]);
  // Somebody may be typing elsewhere.
  ask(false);
  expect(closeKeyboard).toHaveBeenCalledTimes(1);
});

test("the next user, or the next model, finds nothing of what was said, asked and typed; what was typed counts", () => {
  host.answers.getEditTextValue = () => "a note";
  signal("Ostrel.Message.OutputPrompt", "Tap a point");
  signal("Ostrel.Message.PromptForString", { open: true, key: "Text", value: "a note" });
  container.Hide();
  host.take();
  // The container is hidden here, so this also shows that clearing reaches toasts behind the open
  // frontstage. The open question ends as done, with its text written to the state, and isn't
  // cancelled.
  Toast.ClearAll();
  const calls = host.take();
  const [, type] = calls.find(([name]) => name === "__sendMobileVylMessageToWorkThread") ?? [];
  expect(JSON.stringify(calls)).toContain("a note");
  container.Show();
  expect([type, isOpen().message, toast.m_promptDialog.IsVisible()]).toEqual([
    "Ostrel.Message.PromptForStringDone",
    false,
    false,
  ]);
  // What ends all that lies over the screen ends the question, and the next one can still be asked.
  const ask = () => signal("Ostrel.Message.PromptForString", { open: true, key: "Text" });
  ask();
  dismissOverlays();
  expect(toast.m_promptDialog.IsVisible()).toBe(false);
  ask();
  expect(toast.m_promptDialog.IsVisible()).toBe(true);
});

test("all of it fits a narrow screen, and keeps clear of what people measure with on a low one", () => {
  const turn = (width: number, height: number) => {
    host.place(screen.GetId(), 0, 0, width, height);
    host.place(container.GetId(), 0, 0, width, height);
  };
  // At the bottom 8 stays free on either side: 340 - 16 = 324. That cuts both the message's 344
  // and the 624 that 60 characters ask for.
  turn(340, 700);
  showProperties(["x".repeat(60)]);
  expect([toast.m_popup.m_width, toast.m_messagePopup.m_width]).toEqual([324, 324]);
  // A height of 340 is below 450, so the popups move to the top, where 64 stays free on either
  // side: 700 - 128 = 572. The message gets its 344 back. No new message is needed for this; the
  // change of size is enough.
  turn(700, 340);
  expect([toast.m_popup.m_width, toast.m_messagePopup.m_width]).toEqual([572, 344]);
  showProperties(["x".repeat(60)]);
  expect([toast.m_popup.m_width, toast.m_messagePopup.m_width]).toEqual([572, 344]);
  // The null entry is dropped before rows are counted: one row of 20 and 16 around it.
  signal("MVC.Command.ShowPopupProperties", { properties: [null, { label: "Name", value: "Pump 3" }] });
  expect(toast.m_popup.m_height).toBe(36);
});

test("what a tool says makes way for the pointer that people drag down to it", () => {
  host.place(container.GetId(), 0, 0, 360, 740);
  const pointer = new VirtualMouseControl();
  VirtualMouseControl.s_virtualMouse = pointer;
  container.AddView(pointer);
  // The pointer has to be there before this message, because showing a message is what makes the
  // toast listen to the pointer's moves.
  signal("Ostrel.Message.OutputPrompt", "Tap a point");
  const isAtTop = [300, 560, 300].map((y) => {
    signal("MobileVyl.Message.VirtualMouse.Show", { viewIndex: 0, point: { x: 180, y } });
    return toast.m_isAtTop;
  });
  expect(isAtTop).toEqual([false, true, false]);
});

test("a tool's question: the answer goes into the application's state, and only its key to the tool", () => {
  // Picks the writes to the application's state out of the plugin calls, as pairs of key and
  // value.
  const written = () =>
    host.take("executeMobileVylPluginAction").flatMap(([, , text]) => {
      const { requestId, arg } = JSON.parse(String(text));
      return requestId === "SetValue" ? [[arg.key, arg.value]] : [];
    });
  const sent = () => {
    const [[, type, text]] = host.take("__sendMobileVylMessageToWorkThread");
    return [type, JSON.parse(String(text)).__mobilevyl_message_data];
  };
  const ask = (value?: string) =>
    signal("Ostrel.Message.PromptForString", { open: true, key: "Text", placeholder: "Enter text", value });
  const isAsking = () => toast.m_promptDialog.IsVisible();
  expect(isAsking()).toBe(false);
  ask("abc");
  expect([isAsking(), toast.m_promptPlaceholder.m_visible]).toEqual([true, false]);
  host.answers.getEditTextValue = () => "  abc ";
  host.take();
  toast.OnPromptDone();
  const calls = host.take();
  expect(isAsking()).toBe(false);
  expect(calls.filter(([name]) => name === "executeMobileVylPluginAction")).toEqual([
    [
      "executeMobileVylPluginAction",
      "handleAbstractUiStateRequest",
      JSON.stringify({ requestId: "SetValue", arg: { key: "Text", value: "abc" } }),
      null,
    ],
  ]);
  // The host may tell only now that the input has changed.
  toast.m_promptInput._OnChange();
  // The dialog is closed by now, so the late change writes nothing and the answer "abc" stands.
  expect(written()).toEqual([]);

  ask();
  expect(toast.m_promptPlaceholder.m_visible).toBe(true);
  host.take();
  toast.OnPromptCancel();
  expect(sent()).toEqual(["Ostrel.Message.PromptForStringCancel", { key: "Text" }]);
  // The back key closes the keyboard as well: what was typed stays.
  ask();
  host.take();
  giveBackKeyToOverlays();
  expect(sent()).toEqual(["Ostrel.Message.PromptForStringDone", { key: "Text" }]);
  ask();
  host.take();
  // The tool itself ends the question, so nothing is written to the state.
  signal("Ostrel.Message.PromptForString", { open: false });
  expect([isAsking(), written()]).toEqual([false, []]);
});
