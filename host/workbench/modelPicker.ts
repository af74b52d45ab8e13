/** The device's models. Here they can be deleted, by holding them, and the samples come back at the button's press. */
import type { SampleScreen } from "./index.ts";
import { kit } from "./ui.ts";

export const modelPicker: SampleScreen = (container, ui) => {
  const { OstrelUi, OstrelUiGridListViewModeButton, OstrelUiProjectPicker, OstrelUiProjectPickerSortButton } =
    kit();
  // Made before the bar, because the mode and sort buttons take the picker they control as an
  // argument.
  const picker = new OstrelUiProjectPicker("workbench.models", null, 8);
  picker.SetDeleteEnabled(true);
  picker.SetSampleDeleteEnabled(true);
  picker.SetEmptyTitle("No models");
  picker.OnProjectOpened = ({ name }) => OstrelUi.Alert(`${name} is open.`);
  const bar = new ui.MobileVylUiContainerView();
  bar.Configure({ height: 48, background: 0xeef0f3ff });
  const showSamples = new OstrelUi.BasicTextButton(
    () => {
      // The flag starts out true, so the first press turns it off. ShowItems follows to draw the
      // models again under the new setting.
      picker.SetSampleDeleteEnabled(!picker.GetSampleDeleteEnabled());
      picker.ShowItems();
    },
    null,
    "Samples",
  );
  const mode = new OstrelUiGridListViewModeButton(picker);
  bar.FillH([showSamples, new OstrelUiProjectPickerSortButton(picker), mode], null, 0, 0, 0);
  container.FillV([bar, picker]);
  // Comes last, when the picker has its settings and handler and is in the container.
  picker.Refresh();
};
