/**
 * Opens each sample form in the frontstage for forms, which no menu leads to. The buttons of its tool bar are the host's: one
 * saves the form and closes it, others give it a photo.
 */
import type { FormBuilder } from "../../src/OstrelUi/forms/builder/FormBuilder.ts";
import { sendSignal } from "../bridge/layer.ts";
import { onPost } from "../bridge/messages.ts";
import { hostText } from "../bridge/strings.ts";
import type { ServedForm } from "../forms/description.ts";
import { forms } from "../forms/index.ts";
import { quickTexts, sampleForms } from "../sample/forms/index.ts";
import { giveMedia } from "../services/forms.ts";
import type { SampleScreen } from "./index.ts";
import { kit, messages, ui } from "./ui.ts";

const viewer = "formViewer";

const frontstage = () => ui().configurableui.ConfigurableUiManager.GetManager().Frontstage(viewer);
const tell = (message: string) => sendSignal("Orvendel.Message.Alert", { title: hostText("form"), message });

async function saveForm(): Promise<void> {
  // Does nothing without a form. While there are faults it only lists them, and nothing is saved.
  // The form closes after the save has succeeded, so a failed one leaves it open with its values.
  if (!forms.isServing) return;
  if (forms.faults.length > 0) return tell(forms.faults.join("\n"));
  try {
    await forms.save();
    frontstage().Close();
  } catch {
    tell(hostText("formNotKept"));
  }
}

/** What the record hasn't taken is lost with the form. */
function askAndClose(): void {
  const { Frontstage } = ui().configurableui;
  // prepare has replaced Close on this frontstage with askAndClose. Calling it there would only
  // ask again, so the original is taken from the prototype.
  const close = () => Frontstage.prototype.Close.call(frontstage());
  if (forms.faults.length === 0) close();
  else
    kit().OstrelUi.Confirm(
      forms.faults.join("\n"),
      (leaves) => leaves && close(),
      hostText("valuesNotSaved"),
      hostText("leave"),
      hostText("stay"),
    );
}

/** The first of the form's image selectors gets it. */
function findSelector(part: unknown): { id: string; isSingle: boolean } | undefined {
  // Searches depth first, through objects and arrays alike, and looks for a selector on each level
  // before going deeper. For { Rows: [{ Text: {} }, { ImageSelector: ... }] } it passes the first
  // row and returns the second one's. The definition must be free of cycles, which could keep it
  // going for ever.
  if (typeof part !== "object" || part === null) return undefined;
  const { ImageSelector: found } = part as { ImageSelector?: { ElementId: string; IsSingleImage: boolean } };
  if (found) return { id: found.ElementId, isSingle: found.IsSingleImage };
  for (const inner of Object.values(part)) {
    const selector = findSelector(inner);
    if (selector) return selector;
  }
  return undefined;
}
function addPhoto(source: "gallery" | "photo"): unknown {
  // The definition is asked for only while a form is served. No form and a form without a selector
  // end in the same message.
  const selector = forms.isServing && findSelector(forms.definition().Form);
  if (!selector) return tell(hostText("formTakesNoPhotos"));
  return giveMedia(selector.id, selector.isSingle, source).catch(() => tell(hostText("photoNotKept")));
}

/**
 * Holds the resolver of the form opened last. It does nothing at first, so prepare can call it
 * even if open never ran.
 */
let giveDefinition = () => {};

function open(form: ServedForm): void {
  // Canned texts have to be there before the form is.
  const preparation = new Promise<void>((resolve) => {
    // A promise runs this function at once, so the resolver is in place before the form is served
    // and its frontstage opens.
    giveDefinition = resolve;
  });
  forms.serve(form, preparation);
  frontstage().Open();
}
function prepare({ frontstage: id }: { frontstage: string }): void {
  // The message comes for other frontstages too, which must keep their own Close.
  if (id !== viewer) return;
  frontstage().Close = askAndClose;
  const builder = ui().MobileVylUiViewGroup.GetActiveViewGroup() as FormBuilder;
  for (const [binding, texts] of Object.entries(quickTexts)) builder.SetBoundQuickTextStrings(binding, texts);
  // Releases the form that open has served. Without this call its preparation would never end.
  giveDefinition();
}

export const formScreen: SampleScreen = (container) => {
  messages().AddHandlerFunction("Orvendel.Message.SaveForm", saveForm);
  messages().AddHandlerFunction("Orvendel.Message.PhotoFromGallery", () => addPhoto("gallery"));
  messages().AddHandlerFunction("Orvendel.Message.PhotoFromCamera", () => addPhoto("photo"));
  // Registered before the buttons exist, so that prepare hears of the first form opened.
  onPost("Orvendel.Message.FrontstageOpened", prepare);
  const { BasicTextButton } = kit().OstrelUi;
  const buttons = Object.entries(sampleForms).map(
    ([name, form]) => new BasicTextButton(() => open(form), null, name),
  );
  const page = new (ui().MobileVylUiVerticalScrollView)();
  page.FitInView(container);
  page.FillV(
    buttons.flatMap((view) => [view, 8]),
    16,
    80,
    16,
    null,
  );
};
