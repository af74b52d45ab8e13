/** Colours, sizes and pictures that the task manager shares with its buttons and panels. `current` is the table in use. */
import { getPackedColorInt } from "../../bridge/colors.ts";
import { ButtonState } from "../../bridge/enums.ts";
import { MobileVylUiPlatformResourcePath } from "../../controls/MobileVylUiPlatformResourcePath.ts";

const dark = {
  Foreground: getPackedColorInt(255, 255, 255, 255),
  BackgroundOverlay: getPackedColorInt(42, 47, 52, 204),
  // Gradients, from top to bottom.
  ToolButtonTop: getPackedColorInt(77, 87, 95, 242),
  ToolButtonBottom: getPackedColorInt(42, 47, 52, 242),
  ToolButtonTop_Hovered: getPackedColorInt(103, 116, 128, 242),
  ToolButtonBottom_Hovered: getPackedColorInt(60, 67, 74, 242),
  ToolButtonTop_Pressed: getPackedColorInt(42, 47, 52, 242),
  ToolButtonBottom_Pressed: getPackedColorInt(77, 87, 95, 242),
  ToolButtonTop_Active: getPackedColorInt(0, 139, 225, 242),
  ToolButtonBottom_Active: getPackedColorInt(0, 90, 146, 242),
  ToolButtonBorder: getPackedColorInt(255, 255, 255, 166),
};
export const ColorScheme = { Dark: dark, current: dark };

const buttonWidth = 48;
const defaultLayout = {
  SmallMargin: 8,
  MediumMargin: 16,
  LargeMargin: 80,
  ButtonWidth: buttonWidth,
  ButtonHeight: 48,
  ButtonIconSize: 32,
  ButtonBorderWidth: 1,
  ButtonCornerRadius: 6,
  TextButtonWidth: 5 * buttonWidth,
  MainButtonSize: 72,
  MainButtonIconSize: 48,
  MainButtonBorderWidth: 1,
  MainButtonCornerRadius: 6,
};
export const LayoutScheme = { Default: defaultLayout, current: defaultLayout };

/** Images of the framework itself, which every host has. */
export const Icons = {
  Back: new MobileVylUiPlatformResourcePath("taskmanager/previous_light_48.png"),
  DropDownArrow: new MobileVylUiPlatformResourcePath("taskmanager/dropdownarrow_light_8.png"),
  HalfMenu: new MobileVylUiPlatformResourcePath("taskmanager/menuhalf_light_12x48.png"),
};

/** A group button is also `Expanded`, while its panel is open. */
export const TaskManagerGroupButtonState = { ...ButtonState, Expanded: ButtonState.Disabled << 1 } as const;
