/**
 * How the cells of each type of column are made, and how they show an item's value. List rows are used again for other items:
 * filling a cell leaves nothing of what it showed before.
 */
import {
  ButtonState,
  FontWeight,
  HorizontalAlignment,
  VerticalAlignment,
} from "../../../framework/bridge/enums.ts";
import {
  MobileVylUiButton,
  MobileVylUiContainerView,
  type MobileVylUiIconView,
  MobileVylUiTextView,
  type MobileVylUiView,
} from "../../../framework/ui.ts";
import { AppCommon, type IconButton, type IconButtonHandler } from "../../buttons/IconButton.ts";
import { CreateResourceIconView } from "../../icons.ts";
import { formatDateText } from "../../text/dates.ts";
import {
  DefaultColorScheme,
  TABLE_COLUMN_TYPE,
  type TableColumn,
  type TableItem,
  type TableLayout,
  type TableLink,
} from "./tableSchemes.ts";

/**
 * Maps the type of a column to functions that create, fill and recolour its cells. The table calls
 * create once per column when it builds a row view; for each item shown there it then calls
 * setColor, where the kind has one, and after that fill. What must last between these calls is
 * kept on the cell itself, as icon, link or selectedColor. Check boxes are only built here, and
 * the table gives them their image and press handler.
 */
export const checkBoxImages = { on: "checkbox_on_32.png", off: "checkbox_off_32.png" };
const checkBoxSize = 48;
const iconSize = 24;
const defaultIcon = "punch_list_item_dirty.png";
export const textPadding = [6, 0, 6, 0] as const;

interface CellKind<Cell extends MobileVylUiView> {
  create(column: TableColumn, layout: TableLayout): Cell;
  /**
   * The table passes "" as value when the item lacks the column's key, and an empty object as item
   * where the list has a hole. A key that is present may still hold null or undefined.
   */
  fill(cell: Cell, value: unknown, item: TableItem, column: TableColumn): void;
  /** Check boxes keep theirs. */
  setColor?(cell: Cell, color: number, isSelected: boolean): void;
}

/** A text, a number or a truth value as text; nothing for all else. */
export function textOf(value: unknown): string {
  // Tests the type and not the truth, so 0 gives "0" and false gives "false", while null and
  // objects give "". The table's filter searches the result of this same function.
  return ["string", "number", "boolean"].includes(typeof value) ? String(value) : "";
}

/**
 * Only strings reach formatDateText; a date held as a number or an object leaves the cell empty.
 */
const dateOf = (value: unknown): string => (typeof value === "string" ? formatDateText(value) : "");

function textKind(toText: (value: unknown) => string, hasTooltip = false): CellKind<MobileVylUiTextView> {
  return {
    create(_column, { TableRowTextSize, TableMultilineText }) {
      const cell = new MobileVylUiTextView();
      cell.Configure({
        text: {
          text: "",
          size: TableRowTextSize,
          weight: FontWeight.Normal,
          alignment: HorizontalAlignment.Left,
          verticalAlignment: VerticalAlignment.Middle,
          padding: textPadding,
        },
      });
      cell.SetIsMultiline(TableMultilineText);
      return cell;
    },
    fill(cell, value) {
      const text = toText(value);
      if (text !== cell.GetText()) cell.SetText(text);
      if (hasTooltip) cell.SetTooltip(text);
    },
    setColor(cell, color) {
      if (color !== cell.GetTextColor()) cell.SetTextColor(color);
    },
  };
}

interface IconCell extends MobileVylUiContainerView {
  icon: MobileVylUiIconView;
}
const iconKind: CellKind<IconCell> = {
  create({ icon }) {
    const view = CreateResourceIconView(icon ?? defaultIcon, null, iconSize, iconSize);
    view.Hide();
    return centre(view);
  },
  fill({ icon }, value, item, column) {
    const isUnsynced = !column.icon && column.key === "Synced" && (item.LocalEdit || !item.IdNumber);
    if (value || isUnsynced) icon.Show();
    else icon.Hide();
  },
  setColor({ icon }, color) {
    if (color !== icon.GetColor()) icon.SetIconColor(color);
  },
};

export interface CheckBoxCell extends MobileVylUiContainerView {
  icon: IconButton;
}
/** The table fills them: it counts what is checked. */
const checkBoxKind: CellKind<CheckBoxCell> = {
  create: () => centre(createCheckBox()),
  fill() {},
};
/**
 * The header passes a handler and a colour. Boxes in rows are made with neither, as their handler
 * depends on the item and is replaced at each fill.
 */
export function createCheckBox(...look: [onPress?: IconButtonHandler, color?: number]): IconButton {
  const button = AppCommon.ButtonHelper.CreateIconButton(checkBoxImages.off, ...look);
  button.SetDimensions(checkBoxSize, checkBoxSize);
  return button;
}

function centre<Icon extends MobileVylUiView>(icon: Icon): MobileVylUiContainerView & { icon: Icon } {
  const cell = new MobileVylUiContainerView();
  icon.Midpoint().Align(cell.Midpoint());
  cell.AddView(icon);
  // Object.assign returns the same view with the icon attached, so fill and the table reach the
  // icon without searching the children.
  return Object.assign(cell, { icon });
}

export interface LinkCell extends MobileVylUiButton {
  link: TableLink | null;
  /** In a selected row, whose background may be as blue as links are. */
  selectedColor: number | null;
}
const linkKind: CellKind<LinkCell> = {
  create(_column, { TableRowTextSize }) {
    const { TableRowLinkColor, TableRowLinkHoverColor } = DefaultColorScheme;
    const cell = Object.assign(new MobileVylUiButton(), { link: null, selectedColor: null }) as LinkCell;
    cell.SetLabel("");
    const label = cell.GetLabelView();
    label?.SetTextSize(TableRowTextSize);
    label?.SetTextPadding(...textPadding);
    cell.OnApplyStyle((state) => {
      const isHovered = state === ButtonState.MouseOver;
      // Hover wins over selection, and selection over the plain link colour. The colour is read
      // from the cell at each run, so setColor need only store it and ask for a new style. With ??
      // a selected colour of 0 still counts as one.
      label?.SetTextColor(isHovered ? TableRowLinkHoverColor : (cell.selectedColor ?? TableRowLinkColor));
      return isHovered;
    });
    cell.RegisterPlatformTargetPressGestureListener();
    return cell;
  },
  fill(cell, value) {
    const link = (value ?? {}) as Partial<TableLink>;
    // Both parts are needed: { Label: "Plan" } alone gives null, and so does the "" of a missing
    // value, since "".Link is undefined. Label and tooltip then become empty. The table reads
    // cell.link after the fill to decide whether the cell or its row takes the press.
    cell.link = link.Link && link.Label ? (link as TableLink) : null;
    cell.SetLabel(textOf(cell.link?.Label));
    cell.SetTooltip(textOf(cell.link?.Link));
  },
  setColor(cell, color, isSelected) {
    // The ordinary text colour of an unselected row is dropped here: null lets the link colour
    // show again.
    const selectedColor = isSelected ? color : null;
    if (selectedColor === cell.selectedColor) return;
    cell.selectedColor = selectedColor;
    cell.UpdateStyle();
  },
};

/**
 * Shared by the cells of every table, so a kind must keep no state of its own. Because of any, the
 * compiler does not check that a cell is filled by the kind that created it; both lookups must use
 * the same column. A missing value in a BOOLEAN column arrives as "" and shows "No".
 */
const kinds: Record<TABLE_COLUMN_TYPE, CellKind<any>> = {
  [TABLE_COLUMN_TYPE.TEXT]: textKind(textOf, true),
  [TABLE_COLUMN_TYPE.DATE]: textKind(dateOf),
  [TABLE_COLUMN_TYPE.BOOLEAN]: textKind((value) => (value ? "Yes" : "No")),
  [TABLE_COLUMN_TYPE.ICON]: iconKind,
  [TABLE_COLUMN_TYPE.BUTTON]: checkBoxKind,
  [TABLE_COLUMN_TYPE.LINK]: linkKind,
};
/**
 * A type without an entry is shown as text, yet the table's filter skips such a column, as it
 * compares the type with TEXT itself.
 */
export const kindOf = ({ type }: TableColumn): CellKind<any> => kinds[type] ?? kinds[TABLE_COLUMN_TYPE.TEXT];
