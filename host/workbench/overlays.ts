/** What the kit shows over a screen: dialogs, pop-ups with their arrow, cards while people wait; and its buttons. */
import type { MobileVylUiButton, MobileVylUiView } from "../../src/framework/ui.ts";
import { flowIn } from "./flow.ts";
import type { SampleScreen } from "./index.ts";
import { kit } from "./ui.ts";

/**
 * Makes the toolbar and a scrolling page, then the openers for dialogs, pop-ups and waiting cards,
 * and finally one button for each opener. Each overlay is created anew at a press and dismissed by
 * its own buttons, timer or an outside touch. Dialog answers come back to the report line.
 */
export const overlays: SampleScreen = (container, ui) => {
  const { OstrelUi } = kit();
  const { BasicTextButton, TextToolButton, Toolbar, ToolbarDialog, SelectableButton, ColorScheme } = OstrelUi;
  const { PresentForContextPosition } = ui.MobileVylUiView;

  // The "Edit" handler names report before it is declared. That works because it runs at a press,
  // after the declaration; reading report while the toolbar is being built would throw.
  const toolbar = new Toolbar(
    "Harbour Pump Station",
    [new OstrelUi.OpenBackstageButton(), "2024"],
    [new TextToolButton(() => report.SetText("Edit"), "Edit"), new TextToolButton(null, "Share", null, true)],
  );
  toolbar.Attach(container);
  const page = new ui.MobileVylUiVerticalScrollView();
  page.FitInView(container, 0, 48);
  const { add, newLine } = flowIn(page);
  const report = add(new ui.MobileVylUiTextView(), 320, 24);
  report.SetPlatformTargetId("report");
  report.SetText("Open something");
  newLine();

  /** A white page with lines of text and a field at its end. */
  const content = (width: number, height: number) => {
    const view = new ui.MobileVylUiContainerView();
    view.Configure({ width, height, background: 0xffffffff });
    const field = new ui.MobileVylUiTextField();
    field.Configure({ height: 40, border: { width: 1, color: 0x85929dff }, text: { size: 16 } });
    field.SetPlaceholderText("Password");
    // The 80 sets room aside for the field and the spacing, and the rest is cut into lines of 32:
    // a height of 248 gives 168 / 32, so 5 lines, and 900 gives 25. Below 112 there are none.
    const lines = Array.from({ length: Math.floor((height - 80) / 32) }, (_, i) => {
      const line = new ui.MobileVylUiTextView();
      line.Configure({ height: 32, text: { text: `Line ${i + 1}: inspected, nothing to report` } });
      return line;
    });
    view.FillV([...lines, 8, field, 8], 16, 16, 16, null);
    return view;
  };
  const openDialog = (title: string, width: number, height: number, topInset?: number) => {
    // Returns the handler instead of closing at once. It refers to dialog, which is assigned
    // further down, so it must not run before the dialog exists.
    const close = (answer: string) => () => {
      dialog.Dismiss();
      report.SetText(`${title}: ${answer}`);
    };
    const dialog = new ToolbarDialog(
      title,
      content(width, height),
      [new TextToolButton(close("Cancel"), "Cancel", null, true)],
      [new TextToolButton(close("OK"), "OK")],
    );
    dialog.SetPlatformTargetId("dialog");
    dialog.GetToolbar().EnableDragHandlers();
    dialog.PresentCentered(null, topInset, true);
  };
  // Takes the position now and the button later: openPopup("Right") returns an opener that places
  // its pop-up by whichever button it is handed.
  const openPopup = (position: keyof typeof PresentForContextPosition) => (button: MobileVylUiView) => {
    const popup = new ui.MobileVylUiContainerView();
    popup.Configure({ id: "popup", width: 200, background: ColorScheme.Dark.ToolbarBackgroundColor });
    const buttons = ["Photo", "Document"].map((name) => {
      const choice = new TextToolButton(() => popup.Dismiss(), name);
      choice.SetHeight(40);
      return choice;
    });
    // The height follows from the number of choices, here 2 * 40 = 80, and is set before
    // presenting. The 40 must match the height given to each choice.
    popup.SetHeight(40 * buttons.length);
    popup.FillV(buttons, null, 0, null);
    popup.PresentForContext(
      button,
      PresentForContextPosition[position],
      4,
      ColorScheme.Dark.ToolbarBackgroundColor,
      true,
    );
  };

  add(new BasicTextButton(null, null, "Disabled"), 150, 44).SetEnabled(false);
  const choices = ["Map", "List"].map((name) => {
    const button = add(new SelectableButton(), 150, 44);
    button.SetLabel(name);
    button.OnPressed(() => {
      // Goes through both buttons, so that selecting one deselects the other, and pressing the
      // selected one again leaves it selected. The array is complete by the time a press reads it.
      for (const choice of choices) choice.SetSelected(choice === button);
    });
    return button;
  });
  // No press has happened yet, so the first choice is selected by hand.
  choices[0].SetSelected(true);
  add(new OstrelUi.SwitchControl(), 80, 38);
  newLine();

  const { ProgressView, LoadingView } = OstrelUi;
  // Passes the message on unchanged: "Progress" leaves it undefined and "Bar alone" hands over
  // null. A default value here would blur that difference.
  const showProgress = (message?: string | null) => {
    const card = new ProgressView(false, message);
    card.PresentCentered(null, null, true, 0x000000a0);
    let percent = 0;
    // Adds 5 every 100 milliseconds, so 100 is reached at the twentieth tick, after about two
    // seconds. The timer is cleared there too; without that it would go on setting progress on a
    // dismissed card.
    const timer = setInterval(() => {
      percent += 5;
      card.SetProgress(percent);
      if (percent < 100) return;
      clearInterval(timer);
      card.Dismiss();
    }, 100);
  };
  // Unlike the progress card, this one has no timer to end it: it stays until a touch outside
  // dismisses it.
  const showSpinner = (options?: { message?: string | null; lightBackground?: boolean }) => {
    const card = new LoadingView(options);
    card.SetPlatformTargetId("spinner card");
    card.PresentCentered({ dismissWhenTouchedOutside: true });
    card.StartAnimating();
  };

  // Keys become both label and id of the buttons. The pop-up entries are functions already
  // returned by openPopup; the others are wrapped because they don't take the button.
  const openers: Record<string, (button: MobileVylUiButton) => void> = {
    Dialog: () => openDialog("Sign On", 480, 248, 10),
    "Long dialog": () => openDialog("Sites of the street works", 520, 900, 10),
    Progress: () => showProgress(),
    "Bar alone": () => showProgress(null),
    Spinner: () => showSpinner(),
    "Dark spinner": () => showSpinner({ message: "Opening Harbour Pump Station", lightBackground: true }),
    "Pop-up right": openPopup("Right"),
    "Pop-up below": openPopup("Bottom"),
    "Pop-up above": openPopup("TopRight"),
  };
  for (const [name, open] of Object.entries(openers)) {
    // The opener is given directly as the press handler, and the pop-ups depend on receiving the
    // pressed button as its first argument.
    const button = add(new BasicTextButton(open, null, name), 150, 44);
    button.SetPlatformTargetId(name);
  }
};
