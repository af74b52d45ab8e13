/**
 * The bits of a view's two sets of flags, for all classes: whoever needs a new one sees here which are free. Later scripts
 * read them by their values, so those stay.
 */

/** Of `m_isSetFlags`: what was set on the view, or happened to it, at least once. */
export const isSet = {
  backgroundColor: 1,
  xTranslation: 2,
  yTranslation: 4,
  text: 8,
  textColor: 16,
  textSize: 32,
  leftInset: 64,
  rightInset: 128,
  topInset: 256,
  bottomInset: 512,
  leftOffset: 1024,
  topOffset: 2048,
  inScrollView: 4096,
  textPadding: 8192,
  downListener: 32768,
  upListener: 65536,
  cancelListener: 131072,
  enterListener: 524288,
  leaveListener: 1048576,
  pointerEventsDisabled: 2097152,
  pointerDownBackgroundColor: 8388608,
  borderColor: 16777216,
  moveListener: 67108864,
} as const;

/** Of `m_layoutFlags`: what the numbers of the layout rules mean, and which of them are there. */
export const layoutFlags = {
  leftInsetIsPercentage: 1,
  rightInsetIsPercentage: 2,
  topInsetIsPercentage: 4,
  bottomInsetIsPercentage: 8,
  fixedLeftPosition: 16,
  fixedTopPosition: 32,
  fixedWidth: 64,
  fixedHeight: 128,
  measuredHeight: 65536,
  leftOffsetIsPercentage: 131072,
  topOffsetIsPercentage: 262144,
  measuredWidth: 524288,
} as const;
