/** A table of 10,000 inspections with every type of column, a search box over it, and rows that are selected by a press. */
import type { SampleScreen } from "./index.ts";
import { kit } from "./ui.ts";

/**
 * Generated records fill a table whose columns name the record's fields by key. Remainders of the
 * index decide the values, so the data is the same on each run and includes nulls. Text from the
 * search box goes to the table as a filter, and presses on rows, links and buttons are told in the
 * report line.
 */
const streets = ["Station Road", "West Lane", "Harbour Street", "Mill Hill", "Church Walk"];
const types = ["Sample A", "Sample B, before the guarantee ends", "Third party report"];

/**
 * Date.UTC carries extra days into later months: index 31 asks for 32 January and gets 1 February.
 * The dates repeat after 700 records, the last being 30 November 2025. Cutting at 23 characters
 * drops the closing Z, which leaves 2024-01-01T00:00:00.000 for index 0. Type is null at multiples
 * of 7, Report at multiples of 5.
 */
const items = Array.from({ length: 10_000 }, (_, index) => ({
  Locate: index % 3 !== 0,
  Schedule: new Date(Date.UTC(2024, 0, 1 + (index % 700))).toISOString().slice(0, 23),
  Reference: `TX${String(index).padStart(6, "0")}`,
  Street: streets[index % streets.length],
  Type: index % 7 === 0 ? null : types[index % types.length],
  Done: index % 4 === 0,
  Report: index % 5 === 0 ? null : { Link: `https://example.com/${index}`, Label: `Report ${index}` },
}));

export const table: SampleScreen = (container, ui) => {
  const { OstrelUi, OstrelUiSearchBox, OstrelUiTableView, TABLE_COLUMN_TYPE } = kit();
  const { TEXT, DATE, BOOLEAN, ICON, BUTTON, LINK } = TABLE_COLUMN_TYPE;
  const columns = [
    { key: "", title: "", type: BUTTON, width: 50 },
    { key: "Locate", title: "", type: ICON, width: 50, icon: "locate.png" },
    { key: "Schedule", title: "Schedule Date", type: DATE, width: 120 },
    { key: "Reference", title: "Reference", type: TEXT, width: 110 },
    { key: "Street", title: "Street", type: TEXT, width: 140 },
    { key: "Type", title: "Type", type: TEXT, width: 260 },
    { key: "Done", title: "Done", type: BOOLEAN, width: 70 },
    { key: "Report", title: "Report", type: LINK, width: 130 },
  ];
  const report = new ui.MobileVylUiTextView();
  report.Configure({ height: 24, text: { text: "Press something", size: 14 } });
  const view = new OstrelUiTableView(columns);
  view.SetPlatformTargetId("table");
  // A tap both reports the record and selects it.
  view.OnRowTap = (item, _row, position) => {
    report.SetText(`Row ${position}: ${item.Reference}`);
    view.SelectItem(item);
  };
  view.OnLinkTap = ({ Link }) => report.SetText(Link);
  view.OnItemButtonToggled = (_item, _isChecked, count) => report.SetText(`${count} checked`);
  const searchBox = new OstrelUiSearchBox();
  searchBox.OnSearchValueChange = (text) => view.ApplyFilter(text);

  const { SmallMargin } = OstrelUi.LayoutScheme.current;
  container.FillV([searchBox, report, SmallMargin, view], SmallMargin, 0, SmallMargin, SmallMargin);
  view.SetItems(items);
  view.Show();
};
