/**
 * The app's colours (0xRRGGBBAA), sizes and images. The kit has tables of the same names for its own: `OstrelUi.ColorScheme`
 * and so on.
 */

const colors = {
  ForegroundColor: 0x212529ff,
  ForegroundColorInverted: 0xffffffff,
  PageButtonColor: 0xffffffff,
  PageButtonColor_MouseOver: 0xcdecffff,
  PageButtonColor_Active: 0x7fceffff,
  ListViewItem: 0x00000000,
  ListViewItem_MouseOver: 0x2c2c34cc,
  ListViewItem_Active: 0x008be1e6,
  AppBarBackground: 0x2a2f34ff,
  AppBarForeground: 0xffffffff,
  AppBarButton: 0x00000000,
  AppBarButton_Pressed: 0x4d595fff,
  HeaderRowBackground: 0x005a92ff,
  HeaderRowBottomStroke: 0x30b0ffff,
  DrawerInactiveButton: 0x4d575fff,
  DrawerActiveButton: 0x30b0ffff,
  DrawerBorder: 0xffffffa5,
  DrawerBackground: 0x2a2f34ff,
  DrawerForeground: 0xffffffff,
  DrawerContextPane: 0x3a4046ff,
  DrawerRowSeparator: 0x677480ff,
  DrawerRowPressed: 0x1d78cc64,
  DialogBackground: 0x677480ff,
  DialogRowSeparator: 0xc7ccd1ff,
  DialogRowPressed: 0x1d78cc64,
  ActiveText: 0xffffffff,
  InactiveText: 0x808080ff,
  IconForeground: 0x2a2f34ff,
};
/**
 * `Default` and `current` are one object: a colour changed through either shows in both, while
 * assigning another table to `current` leaves `Default` as it is. The last byte is opacity:
 * 0x1d78cc64 ends in 0x64, 100 of 255, so about 39 percent, and 0x00000000 can't be seen at all.
 */
export const ColorScheme = { Default: colors, current: colors };

const sizes = {
  SmallMargin: 8,
  MediumMargin: 16,
  PageButtonIconSize: 48,
  PageButtonHeight: 64,
  ListViewItemHeight: 48,
  AppBarHeight: 48,
  AppBarFontSize: 24,
  BackstageIconWidth: 40,
  BackstageIconHeight: 32,
  AppBarBackSize: 24,
  AppIconSize: 32,
  DrawerWidth: 300,
  DrawerControlMargin: 10,
  DrawerMarginTop: 20,
  DrawerMarginLeft: 14,
  DrawerMarginRight: 14,
  DrawerMarginBottom: 14,
};
/**
 * Shared in the same way as the colours: a size set on `current` changes `Default` too.
 */
export const LayoutScheme = { Default: sizes, current: sizes };

/**
 * Unlike the two tables above, this one has no `Default` and `current`: an image is read directly
 * by its key.
 */
export const Icons = {
  Right_16: "chevronright_dark_24.png",
  Logo: "appicon_32.png",
  Backstage: "orvendel_backstage.png",
  Back: "chevronleft_light_24.png",
};
