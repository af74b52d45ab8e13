/** Every kind of dialog, over a screen with something to press. The line on top tells the last answer. */
import { flowIn } from "./flow.ts";
import type { SampleScreen } from "./index.ts";

const long = "The model could not be read, because one of its references is missing. ".repeat(30);

const save = { title: "Forms", message: "Would you like to save changes?" };

export const dialogs: SampleScreen = (container, ui) => {
  const { add, newLine } = flowIn(container);
  const report = add(new ui.MobileVylUiTextView(), 320, 24);
  report.SetPlatformTargetId("report");
  report.SetText("Open a dialog");
  newLine();

  const { Alert, Confirm, CustomDialog } = ui.MobileVylUiDialog;
  const tell = (answer: unknown) => report.SetText(`Answer: ${answer}`);
  const ask = (title: string, message: string, ...texts: string[]) => {
    // The key is the text itself, so the report shows the label of the pressed button. Only a
    // button called exactly "Cancel" counts as the way to cancel; "No way back" and "Two at once"
    // have none.
    const buttons = texts.map((text) => ({ key: text, text, isCancel: text === "Cancel" }));
    CustomDialog(JSON.stringify({ title, message, buttons }), tell);
  };

  const openers: Record<string, () => void> = {
    Alert: () => Alert("The file was saved.", tell),
    Confirm: () => Confirm("Delete this photo?", tell, "Photos"),
    "Three buttons": () => ask(save.title, save.message, "Yes", "No", "Cancel"),
    "No way back": () => ask("Error", "The server gave no answer.", "Retry", "Details"),
    "Long texts": () =>
      ask(
        "A title that takes more than one line on a phone",
        long,
        "Send the report",
        "Show the details",
        "Cancel",
      ),
    "Two at once": () => {
      // The second dialog is asked for without waiting for the first one's answer. Both answer to
      // the same line, so the later answer is the one that stays.
      ask("First", "It waits below.", "OK");
      ask("Second", "It has to go first.", "OK");
    },
  };
  // Each key of openers becomes the button's label and its identifier, so a new dialog needs just
  // one more entry.
  for (const [name, open] of Object.entries(openers)) {
    const button = add(new ui.MobileVylUiButton(), 150, 44);
    button.SetPlatformTargetId(name);
    button.SetBackgroundColor(225, 230, 236);
    button.SetLabel(name);
    button.GetLabelView()?.SetTextAlignment(ui.enums.HorizontalAlignment.Center);
    button.OnPressed(open);
  }
};
