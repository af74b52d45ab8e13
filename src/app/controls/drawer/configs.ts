/** Sizes and images of the edge drawer, under the name `Drawer`. */

export const DRAWER_POSITION_BOTTOM = 0;
export const DRAWER_POSITION_RIGHT = 1;
export const DRAWER_POSITION_TOP = 2;

/** Of a tab, and of the handle. */
export const TabSize = 48;
export const HandleBackgroundSize = 24;
/** Between the handle and the tabs. */
export const HandleMargin = 16;
export const TabMargin = 8;
export const CapSize = 16;
export const CapTabOverlap = 8;
export const BorderWidth = 1;

const upright = {
  ActiveTabImage: "tabverticalselected_dark_48x64.png",
  StartCapImage: "tabverticaltop_dark_50x16.png",
  EndCapImage: "tabverticalbottom_dark_50x16.png",
  CapWidth: 50,
  CapHeight: CapSize,
  ActiveTabWidth: TabSize,
  ActiveTabHeight: 64,
};
const lying = {
  ActiveTabImage: "tab_bottom_selected_dark_64x48.png",
  StartCapImage: "tab_bottom_start_dark_16x50.png",
  EndCapImage: "tab_bottom_end_dark_16x50.png",
  CapWidth: CapSize,
  CapHeight: 50,
  ActiveTabWidth: 64,
  ActiveTabHeight: TabSize,
};

/** By position. */
export const PositionConfigs = [
  { HandleOpenedImage: "drawer_down.png", HandleClosedImage: "drawer_up.png", ...lying },
  {
    HandleOpenedImage: "chevronright_light_24.png",
    HandleClosedImage: "chevronleft_light_24.png",
    ...upright,
  },
  { HandleOpenedImage: "drawer_up.png", HandleClosedImage: "drawer_down.png", ...lying },
];
