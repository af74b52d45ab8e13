/** The colours of the Torvisk family by role, packed as 0xRRGGBBAA. */

/** Each role's colour in the dark table and in the light one. */
const roles = {
  foregroundColor: [0xffffffff, 0x2a2f34ff],
  activeForegroundColor: [0x008be1ff, 0x008be1ff],
  disabledForegroundColor: [0x677480ff, 0x677480ff],
  itemBackgroundColor: [0x2a2f34ff, 0xeef0f3ff],
  toolbarForegroundColor: [0xffffffff, 0x2a2f34ff],
  toolbarBackgroundColor: [0x2a2f34ff, 0xeef0f3ff],
  toolbarSearchBackgroundColor: [0xdce0e3ff, 0xdce0e3ff],
  bottomDrawerPaneBackgroundColor: [0x677480ff, 0x808080ff],
  rightDrawerPaneBackgroundColor: [0x2a2f34ff, 0xeef0f3ff],
  listItemBackgroundColor: [0x3c434aff, 0xeef0f3ff],
  listItemForegroundColor: [0xffffffff, 0x2a2f34ff],
  listHeaderBackgroundColor: [0x005a92ff, 0x7fceffff],
  listHeaderBottomStrokeColor: [0x30b0ffff, 0x30b0ffff],
  highlightForegroundColor: [0xffffffff, 0xffffffff],
  highlightBackgroundColor: [0x0073baff, 0x0073baff],
  dialogBackgroundColor: [0x808080ff, 0x808080ff],
  contentBackgroundColor: [0xffffffff, 0xffffffff],
  inactiveContentBackgroundColor: [0xd3d3d3ff, 0xd3d3d3ff],
  contentForegroundColor: [0x2a2f34ff, 0x2a2f34ff],
  basicTextButtonBackgroundColor: [0x008be1ff, 0x008be1ff],
  basicTextButtonHoverColor: [0x0073baff, 0x0073baff],
  basicTextButtonPressedColor: [0x005a92ff, 0x005a92ff],
} as const;

export type TorviskColorTable = Record<keyof typeof roles, number>;

const tableOf = (column: 0 | 1) =>
  Object.fromEntries(Object.entries(roles).map(([role, both]) => [role, both[column]])) as TorviskColorTable;

/** Colours that stay apart from each other, as 0xRRGGBB, with white and black at the end. */
const kellys22ColorsOfMaximumContrast = [
  0xffb300, 0x53377a, 0x007d34, 0xc10020, 0xa6bdd7, 0xff6800, 0xcea262, 0x00538a, 0xf6768e, 0xff7a5c,
  0x803e75, 0x232c16, 0xb32851, 0xf4c800, 0x7f180d, 0x93aa00, 0x593315, 0xf13a13, 0x817066, 0xff8e00,
  0xffffff, 0x000000,
];

export const TorviskUiLightTheme = tableOf(1);
export const TorviskUiDarkTheme = { ...tableOf(0), kellys22ColorsOfMaximumContrast };
/** The current table. */
export const TorviskUiTheme = TorviskUiDarkTheme;
