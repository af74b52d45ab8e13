/** The kit's sizes, in layout units, and its text sizes. A screen reads them from `LayoutScheme.current`. */

const sizes = {
  NoMargin: 0,
  /** The usual gap between a view and its neighbour or the container's edge. */
  SmallMargin: 8,
  MediumMargin: 16,
  LargeMargin: 32,
  ThumbnailTileIconWidth: 64,
  ThumbnailTileIconHeight: 64,
  ThumbnailTileInfoHeight: 68,
  ToolbarSize: 48,
  TitleFontSize: 24,
  DefaultFontSize: 16,
  ButtonCornerRadius: 6,
  ButtonFontSize: 16,
  ButtonIconSize: 24,
  ButtonHeight: 32,
  /** Around the text of a button that sizes itself. */
  ButtonPaddingX: 12,
  ButtonPaddingY: 10,
  Dialog: {
    Width: 600,
    PaddingSmall: 8,
    PaddingLarge: 125,
    MaxDialogHeightLandscape: 500,
    MaxDialogHeightPortrait: 700,
  },
};

type Sizes = typeof sizes;
/** Widgets that bring sizes of their own merge them into this interface, and set them at their start. */
export interface SizeTable extends Sizes {}

const Default = sizes as SizeTable;

export const LayoutScheme = {
  Default,
  /** Read directly, never through `current`. */
  TextSize: {
    HeaderXLarge: 24,
    HeaderLarge: 20,
    HeaderMedium: 16,
    HeaderSmall: 14,
    TextLarge: 20,
    TextMedium: 16,
    TextSmall: 12,
    TextTiny: 10,
  },
  current: Default,
};
