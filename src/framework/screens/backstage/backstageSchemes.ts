/** Colours and sizes that the backstage shares with its buttons. `current` is the table in use. */
import { getPackedColorInt } from "../../bridge/colors.ts";

const transparent = getPackedColorInt(0, 0, 0, 0);
const highlighted = getPackedColorInt(77, 89, 95);

const dark = {
  ForegroundColorInverted: getPackedColorInt(255, 255, 255),
  BackstageBackground: getPackedColorInt(42, 47, 52),
  TabButton: transparent,
  TabButton_MouseOver: highlighted,
  TabButton_Pressed: highlighted,
  TabButton_Active: highlighted,
  /** Invisible, but not without a colour. */
  TabButtonDecoration: getPackedColorInt(255, 0, 0, 0),
  TabButtonDecoration_Active: getPackedColorInt(0, 139, 225),
  MajorSeparator: getPackedColorInt(7, 8, 9),
  MinorSeparator: getPackedColorInt(60, 67, 74),
};
export const ColorScheme = { Dark: dark, current: dark };

const defaultLayout = {
  SmallMargin: 8,
  BackstageWidth: 280,
  SmallItemHeight: 48,
  LargeItemHeight: 64,
  SmallItemIconSize: 24,
  LargeItemIconSize: 48,
  SeparatorMajorHeight: 8,
  SeparatorMinorHeight: 1,
};
export const LayoutScheme = { Default: defaultLayout, current: defaultLayout };
