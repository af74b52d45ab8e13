/** The drop-down above a pane's list, by which people choose what it shows. */
import { MobileVylUiDropDownControl, MobileVylUiTextView, type MobileVylUiView } from "../../framework/ui.ts";
import { ColorScheme } from "../schemes.ts";

export const presetHeight = 32;
const mostRows = 10;

interface PresetOwner {
  CreateFilterPreset(position?: number): MobileVylUiView;
  ConfigureFilterPreset(view: MobileVylUiView, position: number): void;
  OnPresetSelected(position: number): void;
}

export function createPresetDropDown(owner: PresetOwner): MobileVylUiDropDownControl {
  const dropDown = new MobileVylUiDropDownControl();
  dropDown.SetOptionHeight(presetHeight);
  dropDown.OnCreateOptionView = () => owner.CreateFilterPreset();
  dropDown.OnConfigureOptionView = (view, position) => owner.ConfigureFilterPreset(view, position);
  dropDown.OnOptionSelected = (index) => owner.OnPresetSelected(index);
  return dropDown;
}

/** `rowsWhenMore` are to be seen of a longer list. */
export function setPresetCount(
  dropDown: MobileVylUiDropDownControl,
  count: number,
  rowsWhenMore = mostRows,
): void {
  dropDown.SetOptionCount(count);
  dropDown.SetVisibleOptionRowsCount(count > mostRows ? rowsWhenMore : count);
}

export function createPresetOption(): MobileVylUiTextView {
  const text = new MobileVylUiTextView();
  text.Configure({
    text: { size: 14, color: ColorScheme.current.ForegroundColor, padding: [8, 0, 8, 0] },
  });
  // Touches are for the option that it stands in.
  text.SetDisablePointerEvents();
  return text;
}
