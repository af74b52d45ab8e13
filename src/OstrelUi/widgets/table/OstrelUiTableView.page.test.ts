/*
 * Puts a table of 50 rows into the started app and checks its measured layout, then presses a row
 * by keyboard alone.
 */
import { expect, test } from "vitest";
import { startApp } from "../../../../test/support/app.ts";
import { OstrelUiTableView } from "./OstrelUiTableView.ts";
import { TABLE_COLUMN_TYPE } from "./tableSchemes.ts";

const app = await startApp();

test("the rows lie below the header, as wide as the columns and down to the table's end; keys press a row", async () => {
  const { TEXT, BUTTON } = TABLE_COLUMN_TYPE;
  const columns = [
    { key: "a", title: "a", type: TEXT, width: 400 },
    { key: "b", title: "b", type: TEXT, width: 400 },
    { key: "c", title: "", type: BUTTON, width: 50 },
  ];
  const table = new OstrelUiTableView(columns);
  const tapped: unknown[] = [];
  table.OnRowTap = (_item, _view, position) => tapped.push(position);
  table.grid.SetPlatformTargetId("rows");
  table.SetDimensions(500, 300);
  app.root.AddView(table);
  table.SetItems(Array.from({ length: 50 }, (_, index) => ({ a: `a${index}`, b: `b${index}` })));
  table.Show();
  await app.settle();
  // The columns add up to 400 + 400 + 50 = 850, wider than the table's 500. The header takes 44 of
  // the 300, which leaves 256 for the rows.
  expect(app.frame("rows")).toEqual({ left: 0, top: 44, width: 850, height: 256 });
  const cell = (table.grid.GetItemView(1) as ReturnType<typeof table.CreateItemView>).rowCells[1];
  expect([cell.GetWidth(), cell.GetHeight(), cell.GetXOffsetFromParent()]).toEqual([400, 44, 400]);

  // Focus starts on the first row; the arrow moves it to the second, so Enter reports position 1.
  app.view("rows").querySelector<HTMLElement>("[role=button]")?.focus();
  await app.type("{ArrowDown}{Enter}");
  expect(tapped).toEqual([1]);
});
