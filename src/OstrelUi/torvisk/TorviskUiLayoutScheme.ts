/** The sizes of the Torvisk family, in layout units, and its text sizes. */
export const TorviskUiLayoutScheme = {
  smallMargin: 8,
  mediumMargin: 16,
  largeMargin: 32,
  toolbarSize: 48,
  tableRowHeight: 48,
  titleFontSize: 24,
  buttonHeight: 32,
  buttonFontSize: 16,
  buttonIconSize: 24,
  defaultFontSize: 16,
  mediumFontSize: 20,
  largeFontSize: 24,
  iconButtonSize: 48,
  iconButtonIconSize: 24,
};
