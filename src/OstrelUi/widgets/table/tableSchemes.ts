/** What a table's owner states: its columns, and maybe colours and sizes of its own. */

export const TABLE_COLUMN_TYPE = { TEXT: 0, DATE: 1, BOOLEAN: 2, ICON: 3, BUTTON: 4, LINK: 5 } as const;
export type TABLE_COLUMN_TYPE = (typeof TABLE_COLUMN_TYPE)[keyof typeof TABLE_COLUMN_TYPE];

export interface TableColumn {
  /** The member of an item that the column shows. */
  key: string;
  title: string;
  type: TABLE_COLUMN_TYPE;
  width: number;
  /** A packaged image, for columns of icons. */
  icon?: string;
}

/** What a column of links shows. */
export interface TableLink {
  Link: string;
  Label: string;
}

/** The table writes `IsChecked` where it has a column of check boxes. */
export type TableItem = Record<string, unknown>;

export const DefaultColorScheme = {
  TableBorderColor: 0xffffffff,
  TableHeaderCellColor: 0x2a2f34ff,
  TableHeaderTextColor: 0xffffffff,
  TableRowCellColor: 0xdce0e3ff,
  TableRowTextColor: 0x000000ff,
  /** Links have these two in every table. */
  TableRowLinkColor: 0x008be1ff,
  TableRowLinkHoverColor: 0x000080ff,
  TableRowSelectedCellColor: 0x008be1ff,
  TableRowSelectedTextColor: 0xe5f3ffff,
  TableRowHoverCellColor: 0xe5f3ffff,
};
export type TableColors = typeof DefaultColorScheme;

export const DefaultLayoutScheme = {
  /** Titles and texts wrap. */
  TableMultilineText: false,
  TableHeaderHeight: 44,
  TableHeaderTextSize: 16,
  TableRowHeight: 44,
  TableRowTextSize: 16,
  TableBorderWidth: 0.5,
};
export type TableLayout = typeof DefaultLayoutScheme;

export const PhoneLayoutScheme: TableLayout = {
  ...DefaultLayoutScheme,
  TableHeaderHeight: 40,
  TableHeaderTextSize: 12,
  TableRowHeight: 40,
  TableRowTextSize: 12,
};
