/** The kit's pickers of colours and pages: a page to itself each, chosen at the left or, on a phone, at the top. */
import type { SampleScreen } from "./index.ts";
import { kit } from "./ui.ts";

export const choosing: SampleScreen = (container, ui) => {
  const { OstrelUi } = kit();
  const { MediumMargin, SmallMargin } = OstrelUi.LayoutScheme.current;

  const colors = new ui.MobileVylUiContainerView();
  const preview = new ui.MobileVylUiView();
  preview.SetHeight(40);
  const any = new OstrelUi.FullColorPickerView();
  any.SetHeight(150);
  // The preview follows the sliders when a drag ends, not while it goes on.
  any.UpdateColorOnDragCompleted = (red, green, blue) => preview.SetBackgroundColor(red, green, blue);
  any.UpdateSlider(31, 78, 121);
  const palette = new OstrelUi.ColorPickerView();
  // A colour picked from the palette goes to the sliders, not straight to the preview.
  palette.OnColorPicked = ({ red, green, blue }) => any.UpdateSlider(red, green, blue);
  colors.FillV([preview, SmallMargin, any], MediumMargin, MediumMargin, MediumMargin, null);
  // The palette isn't among the views that FillV lines up, so it is placed by hand below the
  // sliders and added separately.
  palette.AlignTopToBottom(any, MediumMargin);
  palette.AlignLeftToLeft(colors, SmallMargin);
  palette.SetBackgroundColor(0x85929dff);
  colors.AddView(palette);

  const community = new OstrelUi.QvCommunityView("Visit the community");
  const note = new ui.MobileVylUiTextInputView();
  const pages = [
    { name: "Colours", page: colors },
    { name: "Community", page: community },
    { name: "Note", page: note },
  ];
  const { TopSelectors, LeftSelectors } = OstrelUi.MultiPageView.Style;
  const view = new OstrelUi.MultiPageView(pages, OstrelUi.DeviceIsPhone() ? TopSelectors : LeftSelectors);
  view.FitInView(container);
  // The page is chosen by its view, which has to be one of those in pages, not by name or
  // position.
  view.SelectPage(colors);
};
