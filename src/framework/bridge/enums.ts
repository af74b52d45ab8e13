/**
 * The small integer codes that views, theme files and the host share, each with a type of its name. Bit sets say so; the
 * others are single codes.
 */

type OneOf<Codes> = Codes[keyof Codes];

/**
 * Codes start at 1 here and in `VerticalAlignment`, so 0 is no member and the type refuses it.
 */
export const HorizontalAlignment = { Left: 1, Center: 2, Right: 3, Justify: 4 } as const;
/**
 * Constant and type can share a name because values and types live apart. `OneOf` turns the
 * literals that `as const` keeps into the union 1 | 2 | 3 | 4.
 */
export type HorizontalAlignment = OneOf<typeof HorizontalAlignment>;
export const VerticalAlignment = { Top: 1, Middle: 2, Bottom: 3 } as const;
export type VerticalAlignment = OneOf<typeof VerticalAlignment>;
/**
 * The numbers don't follow heaviness: `Light` is 1 and `Normal` 0, so compare for equality, not by
 * size.
 */
export const FontWeight = { Normal: 0, Light: 1, Bold: 2 } as const;
export type FontWeight = OneOf<typeof FontWeight>;
export const FontStyle = { Normal: 0, Italic: 1 } as const;
export type FontStyle = OneOf<typeof FontStyle>;
export const TextTransform = {
  None: 0,
  Uppercase: 1,
  Lowercase: 2,
  Capitalize: 3,
  NoAutoCapitalization: 4,
} as const;
export type TextTransform = OneOf<typeof TextTransform>;
/** A bit set. */
export const ButtonState = { Normal: 0, Active: 1, MouseOver: 2, Pressed: 4, Disabled: 8 } as const;
/**
 * A plain number, since combinations are no members: `Active | Pressed` is 1 | 4 = 5.
 */
export type ButtonState = number;
/**
 * 0 is the default cursor, while `None` is 6, so a test for truth doesn't tell whether there is
 * one.
 */
export const Cursor = {
  Default: 0,
  Pointer: 1,
  Move: 2,
  Text: 3,
  Wait: 4,
  Help: 5,
  None: 6,
  SizeNS: 7,
  SizeWE: 8,
} as const;
export type Cursor = OneOf<typeof Cursor>;
/** A bit set. */
export const Borders = { None: 0, Left: 1, Top: 2, Right: 4, Bottom: 8, All: 15 } as const;
/**
 * `All` is 1 + 2 + 4 + 8 = 15; a new side would need a bit of its own and a larger `All`.
 */
export type Borders = number;
/** A bit set. */
export const Corners = {
  None: 0,
  TopLeft: 1,
  TopRight: 2,
  BottomLeft: 4,
  BottomRight: 8,
  Top: 3,
  Bottom: 12,
  Left: 5,
  Right: 10,
  All: 15,
} as const;
/**
 * The sides are unions of their two corners: `Top` is 1 | 2 = 3, `Left` is 1 | 4 = 5. The same 5
 * means left and right in `Borders`, and as both types are plain numbers, the compiler won't
 * notice a mix-up.
 */
export type Corners = number;
export const LineBreakMode = {
  WordWrap: 0,
  CharWrap: 1,
  Clip: 2,
  TruncateHead: 3,
  TruncateTail: 4,
  TruncateMiddle: 5,
} as const;
export type LineBreakMode = OneOf<typeof LineBreakMode>;
/**
 * Directions turn clockwise by an eighth each, so the reverse of a code is (code + 4) % 8:
 * `LeftTop_RightBottom` 1 becomes `RightBottom_LeftTop` 5, and `Bottom_Top` 6 becomes `Top_Bottom`
 * 2.
 */
export const LinearGradientOrientation = {
  Left_Right: 0,
  LeftTop_RightBottom: 1,
  Top_Bottom: 2,
  RightTop_LeftBottom: 3,
  Right_Left: 4,
  RightBottom_LeftTop: 5,
  Bottom_Top: 6,
  LeftBottom_RightTop: 7,
} as const;
export type LinearGradientOrientation = OneOf<typeof LinearGradientOrientation>;
export const ImageStretchMode = { Stretch: 0, Fill: 1, Fit: 2 } as const;
export type ImageStretchMode = OneOf<typeof ImageStretchMode>;
/**
 * Powers of two, yet not for combining: the type takes 1, 2 or 4, and 3 is no member.
 */
export const MapType = { MAP_TYPE_NORMAL: 1, MAP_TYPE_SATELLITE: 2, MAP_TYPE_HYBRID: 4 } as const;
export type MapType = OneOf<typeof MapType>;
export const MapAnnotationColors = {
  MAP_ANNOTATION_RED: 0,
  MAP_ANNOTATION_GREEN: 1,
  MAP_ANNOTATION_PURPLE: 2,
} as const;
export type MapAnnotationColors = OneOf<typeof MapAnnotationColors>;
export const MapOverlayTypes = { MAP_OVERLAY_POINT: 0, MAP_OVERLAY_LINE: 1, MAP_OVERLAY_POLYGON: 2 } as const;
export type MapOverlayTypes = OneOf<typeof MapOverlayTypes>;
export const TextFieldReturnKeyType = { Default: 0, Go: 1, Search: 2, Send: 3, Next: 4, Done: 5 } as const;
export type TextFieldReturnKeyType = OneOf<typeof TextFieldReturnKeyType>;
export const TextFieldKeyboardType = {
  Default: 0,
  Numbers: 1,
  Email: 2,
  Url: 3,
  Decimal: 4,
  Phone: 5,
} as const;
export type TextFieldKeyboardType = OneOf<typeof TextFieldKeyboardType>;
export const OrientationMode = { CompassHeading: 0, RelativeHeading: 1, IgnoreHeading: 2 } as const;
export type OrientationMode = OneOf<typeof OrientationMode>;
export const ThemeEvents = {
  OnCreated: 0,
  OnDestroyed: 1,
  OnSetParent: 2,
  OnViewAdded: 3,
  OnPointerDown: 4,
  OnPointerUp: 5,
  OnPointerCancel: 6,
  OnPointerEnter: 7,
  OnPointerLeave: 8,
  OnThemeReapply: 9,
} as const;
export type ThemeEvents = OneOf<typeof ThemeEvents>;
export const DeviceIdiom = { Unknown: 0, Phone: 1, Tablet: 2, Desktop: 3 } as const;
export type DeviceIdiom = OneOf<typeof DeviceIdiom>;
export const DateFormat = { None: 0, Short: 1, Medium: 2, Long: 3 } as const;
export type DateFormat = OneOf<typeof DateFormat>;
/**
 * Not interchangeable with `DateFormat`: `Long` is 2 here but 3 there, where 2 is `Medium`. The
 * compiler accepts a 2 for either.
 */
export const TimeFormat = { None: 0, Short: 1, Long: 2 } as const;
export type TimeFormat = OneOf<typeof TimeFormat>;
export const ActivityIndicatorViewStyle = { Small: 0, Normal: 1, Large: 2 } as const;
export type ActivityIndicatorViewStyle = OneOf<typeof ActivityIndicatorViewStyle>;
/**
 * `None` is 4, and 0 stands for `Contained`, so a zero or falsy value doesn't mean that navigation
 * is off.
 */
export const KeyboardNavigationMode = {
  Contained: 0,
  Continue: 1,
  Cycle: 2,
  Local: 3,
  None: 4,
  Once: 5,
} as const;
export type KeyboardNavigationMode = OneOf<typeof KeyboardNavigationMode>;
