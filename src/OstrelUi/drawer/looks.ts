/** Sizes and images of the kit's drawer. */
import { MobileVylUiContext } from "../../framework/ui.ts";

export const position = { bottom: 0, left: 1, top: 2, right: 3 } as const;

/** From where the drawer begins to the strip of tabs. */
export const edgeInset = 148;
/** Of a tab, and of the handle. */
export const buttonSize = 48;
export const handleSize = 24;
export const handleIconSize = 16;
export const iconSize = 24;
export const capLargeSize = 50;
export const capSmallSize = 16;
export const itemSpacing = 8;
/** How far the caps reach over the strip. */
export const getCapInset = () => (MobileVylUiContext.GetContext().IsWpfPlatform() ? 15.5 : 15);

const lying = {
  selectedBackgroundWidth: 64,
  selectedBackgroundHeight: buttonSize,
  capWidth: capSmallSize,
  capHeight: capLargeSize,
};
const upright = {
  selectedBackgroundWidth: buttonSize,
  selectedBackgroundHeight: 64,
  capWidth: capLargeSize,
  capHeight: capSmallSize,
};

/** By position. No drawer stands at the left. */
export const settings = [
  {
    selectedBackgroundImage: "tab_bottom_selected_dark_64x48.png",
    startCapImage: "tab_bottom_start_dark_16x50.png",
    endCapImage: "tab_bottom_end_dark_16x50.png",
    handleOpenedImage: "chevrondown_light_16.png",
    handleClosedImage: "chevronup_light_16.png",
    ...lying,
  },
  null,
  {
    selectedBackgroundImage: "tab_top_selected_dark_64x48.png",
    startCapImage: "tab_top_start_dark_16x50.png",
    endCapImage: "tab_top_end_dark_16x50.png",
    handleOpenedImage: "chevronup_light_16.png",
    handleClosedImage: "chevrondown_light_16.png",
    ...lying,
  },
  {
    selectedBackgroundImage: "tab_right_selected_dark_48x64.png",
    startCapImage: "tab_right_start_dark_50x16.png",
    endCapImage: "tab_right_end_dark_50x16.png",
    handleOpenedImage: "chevronright_light_16.png",
    handleClosedImage: "chevronleft_light_16.png",
    ...upright,
  },
] as const;
export type DrawerSettings = NonNullable<(typeof settings)[number]>;
