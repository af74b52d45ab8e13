/** Packaged images as views. */
import { MobileVylUiIconView, MobileVylUiResourcePath } from "../framework/ui.ts";

/** An icon in one colour. A left-out size is the image's own. */
export function CreateResourceIconView(
  iconName: string | null | undefined,
  color?: number | null,
  width?: number | null,
  height?: number | null,
): MobileVylUiIconView {
  const icon = new MobileVylUiIconView();
  if (iconName) icon.SetPath(new MobileVylUiResourcePath(iconName));
  icon.SetIconColor(color);
  if (width != null) icon.SetWidth(width);
  if (height != null) icon.SetHeight(height);
  return icon;
}
