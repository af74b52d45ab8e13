/** The host's number for how a text lies in its view: one bit set for each axis. */
import { HorizontalAlignment, VerticalAlignment } from "../bridge/enums.ts";
import { LOGI } from "../bridge/log.ts";

const horizontal: Record<number, number> = {
  [HorizontalAlignment.Left]: 3,
  [HorizontalAlignment.Center]: 1,
  [HorizontalAlignment.Right]: 5,
  [HorizontalAlignment.Justify]: 3,
};
const vertical: Record<number, number> = {
  [VerticalAlignment.Top]: 48,
  [VerticalAlignment.Middle]: 16,
  [VerticalAlignment.Bottom]: 80,
};

export function textGravity(alignment: HorizontalAlignment, verticalAlignment: VerticalAlignment): number {
  if (alignment === HorizontalAlignment.Justify) {
    LOGI("Justified text alignment not supported on Android. Using left alignment instead.");
  }
  return (horizontal[alignment] ?? 0) | (vertical[verticalAlignment] ?? 0);
}
