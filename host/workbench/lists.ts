/**
 * Every kind of list, each with a hundred thousand items. The line on top tells what was selected last, and how many row
 * views there are.
 */
import type {
  MobileVylUiAdapterView,
  MobileVylUiContainerView,
  MobileVylUiTextView,
  MobileVylUiView,
} from "../../src/framework/ui.ts";
import { appWindow } from "../native/device/appWindow.ts";
import { flowIn } from "./flow.ts";
import type { SampleScreen } from "./index.ts";

/**
 * Must be a multiple of perSection, since the quotient is used as a section count: 100,000 / 100
 * makes 1,000 sections.
 */
const count = 100_000;
const perSection = 100;

/**
 * Sets up each list in the same order: place and frame it through addList, assign the callbacks
 * that create and fill its rows, and give the counts last. Rows come from createRow and get their
 * text from fill, except in the picker, whose items are bare text views. Selections end in the one
 * report line at the top.
 */
export const lists: SampleScreen = (container, ui) => {
  const page = new ui.MobileVylUiVerticalScrollView();
  container.AddView(page);
  const { add, addNamed, newLine } = flowIn(page);
  // Below 600 a list takes the full width less 32. From 600 on, three fit side by side with four
  // gaps of 16: at 1,264 each is (1,264 - 64) / 3 = 400 wide.
  const width = appWindow.width < 600 ? appWindow.width - 32 : (appWindow.width - 4 * 16) / 3;
  const report = add(new ui.MobileVylUiTextView(), appWindow.width - 32, 24);
  report.SetPlatformTargetId("report");
  report.SetText("Select something");
  newLine();

  const addBorder = (view: MobileVylUiView) => {
    view.SetBorderColor(200, 205, 211);
    view.SetBorderWidth(1);
  };
  // Returns the view with its own type, so that a caller can go on to set what only that kind of
  // list has.
  const addList = <T extends MobileVylUiView>(view: T, name: string): T => {
    const height = 310;
    add(view, width, height);
    view.SetPlatformTargetId(name);
    view.SetBackgroundColor(255, 255, 255);
    addBorder(view);
    return view;
  };

  /** A row with a text; `fill` shows another text in it. */
  const createRow = (shade = 255) => {
    const row = new ui.MobileVylUiContainerView();
    row.SetBackgroundColor(shade, shade, shade);
    row.SetBorderColor(230, 233, 237);
    row.SetBorderWidth(1, ui.enums.Borders.Bottom);
    const label = new ui.MobileVylUiTextView();
    // The label has to be the first child, because fill looks for it at index 0.
    row.AddView(label);
    label.SetLeftInset(12);
    label.SetRightInset(12);
    return row;
  };
  // Sets the background in both cases, because a row filled again for another item would otherwise
  // keep the selection color. The shade must be repeated on each call for rows that aren't white,
  // or the default of 255 whitens them.
  const fill = (view: MobileVylUiView, text: string, isSelected = false, shade = 255) => {
    const row = view as MobileVylUiContainerView;
    (row.GetViews()[0] as MobileVylUiTextView).SetText(text);
    if (isSelected) row.SetBackgroundColor(205, 226, 250);
    else row.SetBackgroundColor(shade, shade, shade);
  };

  // The number of views is read when an item is selected, so it tells the state at that moment.
  // Index 5 in section 0 with 12 views gives "List: 0, 5 of 12 views".
  const select = (list: MobileVylUiAdapterView, name: string) => {
    list.SelectItemsOnViewPressGesture = true;
    list.OnItemSelected = (index, section) =>
      report.SetText(`${name}: ${section}, ${index} of ${list.m_views.length} views`);
  };

  const list = addList(new ui.MobileVylUiListView(), "list");
  select(list, "List");
  list.SetRowHeight(44);
  list.CreateItemView = () => createRow();
  list.ConfigureItemView = (view, position, _section, isSelected) =>
    fill(view, `Row ${position}`, isSelected);
  // Comes after the callbacks, so that rows made in answer to the count already have them.
  list.SetItemCount(count);

  const sections = addList(new ui.MobileVylUiSectionListView(), "sections");
  select(sections, "Sections");
  // These three settings work together for choosing several rows: no limit, earlier choices stay,
  // and a press toggles its row.
  sections.SelectionLimit = null;
  sections.DeselectPreviousSelectionOnViewPressGesture = false;
  sections.ToggleItemSelectionOnViewPressGesture = true;
  sections.SetRowHeight(40);
  sections.SetSectionHeaderHeight(28);
  sections.CreateItemView = () => createRow();
  sections.ConfigureItemView = (view, position, section, isSelected) =>
    fill(view, `Item ${section}.${position}`, isSelected);
  sections.CreateSectionHeaderView = () => createRow(236);
  sections.ConfigureSectionHeaderView = (view, section, isSelected) =>
    fill(view, `Section ${section}`, isSelected, 236);
  // Every seventh row is taller.
  for (let position = 3; position < count; position += 7) sections.SetCustomRowHeight(position, 72);
  sections.SetSectionCount(count / perSection, true);
  // The last argument is false for section 0 and true for the 999 after it.
  for (let i = 0; i < count / perSection; i++) sections.SetItemCount(perSection, i, i > 0);

  const groups = addList(new ui.MobileVylUiExpandableListView(), "groups");
  // addList framed the outer view; the list inside it gets a border of its own.
  addBorder(groups.m_listView);
  groups.SetRowHeight(40);
  groups.SetSectionHeaderHeight(44);
  groups.CreateItemView = () => createRow();
  groups.ConfigureItemView = (view, position, section) => fill(view, `Item ${section}.${position}`);
  groups.CreateSectionHeaderView = () => createRow(245);
  groups.ConfigureSectionHeaderView = (view, section) => fill(view, `+ Group ${section}`, false, 245);
  // Opening or closing a group rewrites the whole header text to change its sign. The shade 245 is
  // passed again since fill sets the background too.
  groups.OnSectionExpanded = (view, section) => fill(view, `– Group ${section}`, false, 245);
  groups.OnSectionCollapsed = (view, section) => fill(view, `+ Group ${section}`, false, 245);
  groups.SetSectionCount(count / perSection, true);
  for (let i = 0; i < count / perSection; i++) groups.SetItemCount(perSection, i, i > 0);

  const grid = addList(new ui.MobileVylUiGridView(), "grid");
  select(grid, "Grid");
  grid.SetRowHeight(64);
  grid.SetColumnWidth(72);
  grid.SetMinimumHorizontalSpacing(8);
  grid.SetVerticalSpacing(8);
  grid.CreateItemView = () => createRow();
  // createRow makes these cells white; their gray of 240 comes from here, at each filling.
  grid.ConfigureItemView = (view, position, _section, isSelected) =>
    fill(view, `${position}`, isSelected, 240);
  grid.SetItemCount(count);

  /** The framework's own engine. */
  const rows = addList(new ui.MobileVylUiVerticalScrollingCollectionView(), "rows");
  // This view asks for its count through a function instead of being told it. Its configure
  // callback also differs from the lists above: the view comes third, after the position and an
  // info value.
  rows.GetItemCount = () => count;
  rows.CreateItemView = () => createRow();
  rows.ConfigureItemView = (position, _info, view) => fill(view, `Row ${position}`);
  // Works out the place from the position alone, without looking at other rows: row 1,000 starts
  // 44,000 below the parent's top. The step and the height must stay equal, or rows overlap or
  // leave gaps.
  rows.LayoutItem = (position, _info, layout) => {
    layout.left = layout.parentLeft;
    layout.top = layout.parentTop + position * 44;
    layout.width = layout.parentWidth;
    layout.height = 44;
  };

  const columns = addList(new ui.MobileVylUiHorizontalScrollingCollectionView(), "columns");
  columns.GetItemCount = () => count;
  columns.CreateItemView = () => createRow(240);
  columns.ConfigureItemView = (position, _info, view) => fill(view, `${position}`, false, 240);
  // The step of 88 is the width of 80 plus a gap of 8, so column 3 starts at 8 + 264 = 272. Taking
  // 16 off the height leaves 8 above and 8 below.
  columns.LayoutItem = (position, _info, layout) => {
    layout.left = layout.parentLeft + 8 + position * 88;
    layout.top = layout.parentTop + 8;
    layout.width = 80;
    layout.height = layout.parentHeight - 16;
  };

  const picker = addNamed("Choice", new ui.MobileVylUiPickerControl(), 200, 44);
  picker.SetPlatformTargetId("picker");
  addBorder(picker);
  picker.SetRowHeight(44);
  picker.CreateItemView = () => {
    const label = new ui.MobileVylUiTextView();
    label.SetTextPadding(12, 0, 12, 0);
    return label;
  };
  // The item is the text view itself, with no row around it, so fill can't be used here: it would
  // look for a child.
  picker.ConfigureItemView = (view, position) => (view as MobileVylUiTextView).SetText(`Choice ${position}`);
  picker.OnItemSelected = (position) => report.SetText(`Picker: ${position}`);
  picker.SetItemCount(30);
};
