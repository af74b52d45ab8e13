/** Many views at once: a thousand rows of five. */
import type { SampleScreen } from "./index.ts";

/**
 * A tall page is filled in one go with rows at fixed offsets, without any reuse of views. Each row
 * is a container with four coloured parts, so 5000 views are made.
 */
const count = 1000;
const height = 56;

export const rows: SampleScreen = (container, ui) => {
  const page = new ui.MobileVylUiVerticalScrollView();
  container.AddView(page);
  page.SetPlatformTargetId("page");
  for (let i = 0; i < count; i++) {
    const row = new ui.MobileVylUiContainerView();
    row.SetHeight(height);
    // Row 999 starts at 55,944 and ends at 56,000.
    row.SetTopInset(i * height);
    row.SetBackgroundColor(255, 255, 255);
    row.SetBorderWidth(1, ui.enums.Borders.Bottom);
    row.SetBorderColor(225, 228, 232);
    const part = (left: number, top: number, width: number, tall: number, shade: number) => {
      const view = new ui.MobileVylUiView();
      row.AddView(view);
      view.SetDimensions(width, tall);
      view.SetLeftInset(left);
      view.SetTopInset(top);
      view.SetBackgroundColor(shade, shade + 20, 200);
      return view;
    };
    part(12, 12, 32, 32, 90);
    // Widths vary from 120 to 209 so that rows differ.
    part(56, 10, 120 + ((i * 37) % 90), 14, 60);
    part(56, 32, 160, 10, 170);
    const end = part(0, 18, 36, 20, 120);
    // part has set a left inset, which has to go before the right edge can place the view.
    end.UnsetLeftInset();
    end.AlignRightToRight(row, 12);
    page.AddView(row);
  }
};
