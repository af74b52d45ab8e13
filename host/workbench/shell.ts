/** What the app shows over any of its pages: while people wait, to sign on to a repository, and news for a moment. */
import { appState } from "../bridge/appState.ts";
import { sendSignal } from "../bridge/layer.ts";
import { flowIn } from "./flow.ts";
import type { SampleScreen } from "./index.ts";
import { app, kit } from "./ui.ts";

/**
 * A column of buttons lets people call up the app's overlays, and a text view reports what came
 * back. Some actions call the app's own classes directly, others send a signal with a payload. The
 * sign-on dialog answers through its callback, whereas the answer to the tool's question comes
 * back through the app state under a key.
 */
const pump = [
  { label: "Name", value: "Pump 3" },
  { label: "Level", value: "Harbour pump station, hall B" },
  { label: "Last inspected", value: "12 March" },
];

export const shell: SampleScreen = (container, ui) => {
  const { OstrelUi } = kit();
  const { OrvendelUi } = app();
  // Behind the frontstage's controls, and beside its tool bars.
  container.SendToBack();
  const { add, newLine } = flowIn(container, 90, 80);
  const report = add(new ui.MobileVylUiTextView(), 280, 24);
  report.SetPlatformTargetId("report");
  report.SetText("Open something");
  newLine();

  // The timer hands type to sendSignal after three seconds, so a spinner is ended by a signal and
  // not by a call.
  const later = (type: string) => setTimeout(sendSignal, 3000, type);
  // The keys serve as button titles and as target ids, so renaming one changes both.
  const actions: Record<string, () => void> = {
    "Open a model"() {
      OrvendelUi.ShowLoadingSpinner(true);
      later("Orvendel.Message.StopSpinner");
    },
    Save() {
      OrvendelUi.ShowTextSpinner("Saving...");
      later("Orvendel.Message.StopTextSpinner");
    },
    "Sign on": () =>
      new OrvendelUi.KtpLoginDialog({
        promptText:
          "Enter your credentials to check Harbour Pump Station, hall B.vyl in the repository Harbour Works on server GATEWAY-07 for updates.",
        username: "Ada",
        resultCallback: (isOk, username) => report.SetText(isOk ? `Signed on as ${username}` : "Cancelled"),
      }),
    Message: () => sendSignal("MVC.Command.ShowPopupMessage", { message: "The redline was uploaded." }),
    Properties: () => sendSignal("MVC.Command.ShowPopupProperties", { properties: pump }),
    "Tool's prompt": () => sendSignal("Ostrel.Message.OutputPrompt", "Tap the second point."),
    "End of prompt": () => sendSignal("Ostrel.Message.HideOutputPrompt"),
    "Tool's question": () =>
      sendSignal("Ostrel.Message.PromptForString", {
        open: true,
        placeholder: "Enter text",
        key: "sample.text",
      }),
  };
  appState.onChange((key, value) => {
    // Changes to other keys of the shared state are ignored.
    if (key === "sample.text") report.SetText(`Text: ${value}`);
  });
  for (const [name, act] of Object.entries(actions)) {
    const button = add(new OstrelUi.BasicTextButton(act, null, name), 130, 44);
    button.SetPlatformTargetId(name);
  }
};
