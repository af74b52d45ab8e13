/**
 * The kit's colours by role, packed as 0xRRGGBBAA. A screen reads `ColorScheme.current` when it builds or restyles a view; it
 * isn't told of later changes. What always looks the same reads `Dark` or `Light` by name.
 */

/** Each role's colour in the dark table, which may lack it, and in the light one. */
const roles = {
  ForegroundColor: [0xffffffff, 0x212529ff],
  ActiveForegroundColor: [0x008be1ff, 0x008be1ff],
  BackgroundColor: [0x212529ff, 0xffffffff],
  ThumbnailTileColor: [0x212529ff, 0xffffffff],
  AppBarBackground: [0x2a2f34ff, 0x2a2f34ff],
  AppBarForeground: [0xffffffff, 0xffffffff],
  EulaButtonBackground: [0x56aa1cff, 0x56aa1cff],
  EulaButtonForeground: [0xffffffff, 0xffffffff],
  EulaButtonTouched: [0x56aa1ca0, 0x56aa1ca0],
  SignOnTitleForeground: [0xffffffff, 0x000000ff],
  SignOnTitleBackground: [0x00000040, 0xffffff40],
  SignOnInfoForeground: [0xffffffff, 0x000000ff],
  SignOnInfoBackground: [0x2a2f34ff, 0xc7ccd1ff],
  SignOnBottomBackground: [0x000000a0, 0xffffffa0],
  SignOnForeground: [0xffffffff, 0x000000ff],
  SignOnBackground: [0x212529ff, 0xffffffff],
  SignOnInputForeground: [0x000000ff, 0x000000ff],
  SignOnInputBackground: [0xffffffff, 0xffffffff],
  SignOnInputBorder: [0x85929dff, 0x000000ff],
  SignInButtonBackground: [0x56aa1cff, 0x56aa1cff],
  SignInButtonTouched: [0x56aa1ca0, 0x56aa1ca0],
  SignInButtonForeround: [0xffffffff, 0xffffffff],
  SignOnLink: [0x7fceffff, 0x008be1ff],
  SignOutButtonBackground: [0xd30a0aff, 0xd30a0aff],
  SignOutButtonForeround: [0xffffffff, 0xffffffff],
  SignOutButtonMouseOverBackground: [0xb30808ff, 0xb30808ff],
  SearchBoxBlurBackground: [0x4d575fff, 0xffffffff],
  SearchBoxFocusBackground: [0xffffffff, 0xffffffff],
  SearchBoxBlurText: [0x9ba5aeff, 0x3c4c4aff],
  SearchBoxFocusText: [0x3c4c4aff, 0x3c4c4aff],
  SearchBoxBlurPlaceholder: [0x9ba5aeff, 0x9ba5aeff],
  SearchBoxFocusPlaceholder: [0x9ba5aeff, 0x9ba5aeff],
  SearchBoxBorder: [0x00000000, 0x3c4c4aff],
  PickerActiveBackground: [0xffffffff, 0x008be1ff],
  PickerActiveForeground: [0x2a2f34ff, 0xffffffff],
  PickerInactiveBackground: [0x2a2f34ff, 0xffffffff],
  PickerInactiveForeground: [0xffffffff, 0x3c434aff],
  PickerActiveMouseOverBackground: [0x0073baff, 0x0073baff],
  PickerActiveMouseOverForeground: [0x2a2f34ff, 0xffffffff],
  PickerInactiveMouseOverBackground: [0x0073baff, 0x0073baff],
  PickerInactiveMouseOverForeground: [0xffffffff, 0xffffffff],
  PickerPressed: [0x005a92ff, 0x005a92ff],
  PickerDropdownText: [undefined, 0x000000ff],
  PickerDropdownBorder: [undefined, 0x000000ff],
  BasicTextButtonText: [0xffffffff, 0xffffffff],
  BasicTextButtonBackground: [0x008be1ff, 0x008be1ff],
  BasicTextButtonDisabled: [0x9ba5aeff, 0x9ba5aeff],
  BasicTextButtonHover: [0x0073baff, 0x0073baff],
  BasicTextButtonPressed: [0x005a92ff, 0x005a92ff],
  ToolbarBackgroundColor: [0x2a2f34ff, 0x2a2f34ff],
  ToolbarForegroundColor: [0xffffffff, 0xffffffff],
  ContentBackgroundColor: [0xffffffff, 0xffffffff],
  InactiveContentBackgroundColor: [0xc7ccd1ff, 0xc7ccd1ff],
  ContentForegroundColor: [0x2a2f34ff, 0x2a2f34ff],
  HighlightForegroundColor: [0xffffffff, 0x000000ff],
  HighlightBackgroundColor: [0x0073baff, 0x0073baff],
  ItemBackgroundColor: [0x2a2f34ff, 0xeef0f3ff],
  ListItemBackgroundColor: [0x3c434aff, 0xeef0f3ff],
  PrimaryButtonBackgroundColor: [0x56aa1cff, 0x56aa1cff],
  PrimaryButtonPressedBackgroundColor: [0x458816ff, 0x458816ff],
  HollowButtonTextColor: [0xffffffff, 0x3c434aff],
  HollowButtonBorderColor: [0xc7ccd1ff, 0x85929dff],
  HollowButtonPressedTextColor: [0xffffffff, 0x070809ff],
  HollowButtonPressedBorderColor: [0x85929dff, 0x4d575fff],
} as const;

/**
 * Taken from the keys of `roles`, so a role added there is in the types of both tables without a
 * second declaration.
 */
type Role = keyof typeof roles;
/**
 * The roles whose dark entry isn't a number, here `PickerDropdownText` and `PickerDropdownBorder`.
 * Each role maps to its own name or to `never`, and indexing by `Role` joins what is left into a
 * union, so another undefined in the dark column extends it by itself.
 */
type LightOnly = { [R in Role]: (typeof roles)[R][0] extends number ? never : R }[Role];

/** Widgets that bring roles of their own merge them into this interface, and set them in both tables at their start. */
export interface ColorTable extends Record<Role, number> {}
/**
 * Reading a light-only role from the dark table gives a number or undefined, and the reader has to
 * allow for both. Roles that widgets merge into `ColorTable` aren't in `LightOnly`, so they are
 * required here too.
 */
export type DarkColorTable = Omit<ColorTable, LightOnly> & { [R in LightOnly]?: number };

/**
 * Picks one column of `roles`, 0 for dark and 1 for light, into a new object: `ForegroundColor`
 * becomes 0xffffffff or 0x212529ff. The return type has every role, which holds for column 1 only;
 * the dark table is therefore given its own type where it is made.
 */
function tableOf(column: 0 | 1): ColorTable {
  const colors = Object.entries(roles).map(([role, both]) => [role, both[column]]);
  // An undefined colour is dropped together with its key, so `"PickerDropdownText" in
  // ColorScheme.Dark` is false.
  return Object.fromEntries(colors.filter(([, color]) => color !== undefined));
}

/**
 * Built once and used twice below: `Light` and `current` are the same object at first, so a role
 * set in one is there in the other.
 */
const Light = tableOf(1);

/**
 * `current` has the type of the full table. `Dark` can't be assigned to it as it is, since two of
 * its roles are optional; they need values first, or a cast.
 */
export const ColorScheme = {
  Dark: tableOf(0) as DarkColorTable,
  Light,
  current: Light,
};
