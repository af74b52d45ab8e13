/** The star that marks the Open page's favourites, models and folders alike. */
import { MobileVylUiButton, MobileVylUiResourcePath } from "../../../framework/ui.ts";
import { DeviceIsPhone } from "../../../OstrelUi/device.ts";

export const starSize = (): number => (DeviceIsPhone() ? 24 : 32);

export function createStar(name: string): MobileVylUiButton {
  const star = new MobileVylUiButton();
  star.SetDimensions(starSize(), starSize());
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
