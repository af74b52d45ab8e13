/**
 * What the field UI kit adds to every view: set-up from one block, columns and rows, selection by presses; and the busy spinner
 * in the sizes that callers give it.
 */
import type { MobileVylUiView } from "../../src/framework/ui.ts";
import type { TextConfiguration } from "../../src/OstrelUi/views/configure.ts";
import type { SampleScreen } from "./index.ts";
import { kit, type Ui } from "./ui.ts";

/**
 * Builds a toolbar, a list of things to check and a row of spinners, each set up through the kit's
 * `Configure` and laid out with `FillH` and `FillV`. A press on a row goes to the list, which
 * calls the select or deselect method replaced here; both end in `paint`. That one function keeps
 * the row's colours, the set of checked positions and the count in the toolbar in step.
 */
const assets = ["Pump 3, hall B", "Valve 17", "Heat exchanger", "Fire door 2.04"];

export const kitViews: SampleScreen = (container, ui) => {
  const { OstrelUi, MobileVylUiSpinnerView } = kit();
  const colors = OstrelUi.ColorScheme.current;
  const { SmallMargin, MediumMargin, ToolbarSize } = OstrelUi.LayoutScheme.current;
  const { HeaderSmall, TextMedium } = OstrelUi.LayoutScheme.TextSize;
  const color = colors.ForegroundColor;

  const text = (value: string, look: TextConfiguration["text"]) => {
    const view = new ui.MobileVylUiTextView();
    // `text` is written after the spread, so the value wins over any text in `look`.
    view.Configure({ text: { ...look, text: value } });
    return view;
  };
  const heading = (value: string) => {
    const view = text(value, { size: HeaderSmall, color, weight: ui.enums.FontWeight.Bold });
    view.SetHeight(20);
    return view;
  };

  const title = text("Inspection round", { size: 20, color: colors.ToolbarForegroundColor });
  // Starts empty; `paint` fills it when the first rows are configured.
  const count = text("", { size: 16, color: colors.ToolbarForegroundColor });
  count.Configure({ text: { alignment: ui.enums.HorizontalAlignment.Right } });
  // Called after text and size are set, since both decide how wide the title is.
  title.GetWidthFromPlatformTarget();
  const toolbar = new ui.MobileVylUiContainerView();
  toolbar.Configure({ height: ToolbarSize, background: colors.ToolbarBackgroundColor });
  toolbar.FillH([title, MediumMargin, count], MediumMargin, 0, MediumMargin, 0);

  // As many as there are, selected by a press each.
  const checked = new Set<number>();
  const list = new ui.MobileVylUiListView();
  list.SetPlatformTargetId("assets");
  // The height is 48 times the four assets, 192, so all rows fit and the list itself has nothing
  // to scroll.
  list.Configure({ rowHeight: 48, height: 48 * assets.length, selectionType: 2 });
  // May run many times for the same row: adding to or deleting from a set twice changes nothing,
  // so the count stays right. With two of the four checked it reads "2 of 4". The label has to be
  // the row's first view, as `CreateItemView` makes it.
  const paint = (row: MobileVylUiView, position: number, isSelected: boolean) => {
    row.SetBackgroundColor(isSelected ? colors.HighlightBackgroundColor : colors.ItemBackgroundColor);
    const label = row.m_views[0] as InstanceType<Ui["MobileVylUiTextView"]>;
    label.SetTextColor(isSelected ? 0xffffffff : colors.ForegroundColor);
    if (isSelected) checked.add(position);
    else checked.delete(position);
    count.SetText(OstrelUi.sprintf("%d of %d", checked.size, assets.length));
  };
  // Puts the two methods on this list alone, where they hide those of its class.
  Object.assign(list, {
    SelectItem: (row: MobileVylUiView, position: number) => paint(row, position, true),
    DeselectItem: (row: MobileVylUiView, position: number) => paint(row, position, false),
  });
  list.CreateItemView = () => {
    const row = new ui.MobileVylUiContainerView();
    row.FillH([text("", { size: TextMedium, color })], MediumMargin, 0, MediumMargin, 0);
    return row;
  };
  list.ConfigureItemView = (row, position) => {
    (row.m_views[0] as InstanceType<Ui["MobileVylUiTextView"]>).SetText(assets[position]);
    // Bound again each time the row is configured, so that a press reports the position the row
    // has now.
    row.SetOnPressGesture(() => list.OnItemPressed(row, position));
    // Takes the state from the list and not from the row, which may still carry the colours of
    // another position.
    paint(row, position, list.IsSelected(position));
  };
  list.SetItemCount(assets.length);

  const spinners = [24, 32, 48, 64].map((size) => {
    const spinner = new MobileVylUiSpinnerView();
    spinner.Configure({ width: size, height: size });
    spinner.StartAnimating();
    return spinner;
  });
  const spinnerRow = new ui.MobileVylUiContainerView();
  // As high as the largest spinner.
  spinnerRow.Configure({ height: 64 });
  spinnerRow.FillH(
    spinners.flatMap((spinner) => [spinner, MediumMargin]),
    0,
    null,
    null,
    null,
  );

  const page = new ui.MobileVylUiVerticalScrollView();
  page.FillV(
    [
      heading("Press what you have checked"),
      SmallMargin,
      list,
      MediumMargin,
      heading("Busy"),
      SmallMargin,
      spinnerRow,
    ],
    MediumMargin,
    MediumMargin,
    MediumMargin,
    null,
  );
  // The toolbar lies beside the scroll view, not in it, so title and count stay in sight while the
  // page scrolls.
  container.FillV([toolbar, page]);
};
