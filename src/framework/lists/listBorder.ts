/** A list's border lies inside its bounds: its rows make room for it. */
import { Borders } from "../bridge/enums.ts";
import { mobilevyl } from "../bridge/nameSpace.ts";
import { native } from "../bridge/nativeFunctions.ts";
import type { MobileVylUiView } from "../views/MobileVylUiView.ts";

export function padByBorder(list: MobileVylUiView, width: number, borders: Borders = Borders.All): void {
  const nativeView = list.GetPlatformTarget();
  if (!nativeView) return;
  const pixels = Math.ceil(width * mobilevyl.s_displayDensity);
  const padding = (side: number) => (borders & side ? pixels : 0);
  native.s_android_view_View_setPadding.Call(
    nativeView,
    padding(Borders.Left),
    padding(Borders.Top),
    padding(Borders.Right),
    padding(Borders.Bottom),
  );
}

/** What the border leaves of the list's width. */
export function widthWithinBorder(list: MobileVylUiView): number {
  const sides = [Borders.Left, Borders.Right].filter((side) => list.m_borderWidthMask & side);
  return list.GetWidth() - sides.length * list.m_borderWidth;
}
