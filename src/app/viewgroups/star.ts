/** The star that marks favourites on every page, models and folders alike. */
import { MobileVylUiButton, MobileVylUiResourcePath } from "../../framework/ui.ts";
import { DeviceIsPhone } from "../../OstrelUi/device.ts";

export const starSize = (): number => (DeviceIsPhone() ? 24 : 32);

/** The button may be larger than what it shows. */
export function createStar(name: string, size = starSize()): MobileVylUiButton {
  const star = new MobileVylUiButton();
  star.SetDimensions(size, size);
  star.SetTooltip(name);
  return star;
}

/** Without the mark it is drawn in the colour. */
export function showStar(star: MobileVylUiButton, isFavorite: boolean, color: number): void {
  const size = starSize();
  // Screen readers tell it.
  star.SetActive(isFavorite);
  if (isFavorite) star.SetImage(new MobileVylUiResourcePath("favorite_button_on.png"), size, size);
  else star.SetIcon(new MobileVylUiResourcePath("favorite_button_off.png"), color, size, size);
}
