/** The look that the task manager's buttons share: a gradient that follows the state, and the pictures of items. */
import { ButtonState, LinearGradientOrientation } from "../../bridge/enums.ts";
import type { MobileVylUiButton } from "../../controls/MobileVylUiButton.ts";
import type { MobileVylUiFileView } from "../../controls/MobileVylUiFileView.ts";
import { MobileVylUiResourcePath } from "../../controls/MobileVylUiResourcePath.ts";
import { MobileVylUiLinearGradient } from "../../views/MobileVylUiLinearGradient.ts";
import type { TaskManagerItem } from "./TaskManagerItem.ts";
import { ColorScheme, TaskManagerGroupButtonState } from "./taskManagerSchemes.ts";

/** Which pair of the colour scheme a state has. */
const colorSuffixes = new Map<number, "" | "_Hovered" | "_Pressed" | "_Active">([
  [ButtonState.Normal, ""],
  [ButtonState.Disabled, ""],
  [ButtonState.MouseOver, "_Hovered"],
  [ButtonState.Pressed, "_Pressed"],
  [ButtonState.Active, "_Active"],
  [TaskManagerGroupButtonState.Expanded, "_Pressed"],
]);

/** Other states leave the gradient as it was. */
export function applyToolGradient(button: MobileVylUiButton, state: ButtonState): void {
  const suffix = colorSuffixes.get(state);
  if (suffix === undefined) return;
  const colors = ColorScheme.current;
  const pair = [colors[`ToolButtonTop${suffix}`], colors[`ToolButtonBottom${suffix}`]];
  button.SetBackgroundGradient(new MobileVylUiLinearGradient(LinearGradientOrientation.Top_Bottom, pair));
}

/** An icon before an image. What shows already isn't loaded again, and an item without a picture changes nothing. */
export function showItemPicture(button: MobileVylUiButton, item: TaskManagerItem, size: number): void {
  const { iconPath, imagePath } = item;
  const shows = (view: MobileVylUiFileView | null, path: string) => view?.GetPathObject()?.GetPath() === path;
  if (iconPath) {
    if (shows(button.GetIconView(), iconPath)) return;
    button.SetIcon(new MobileVylUiResourcePath(iconPath), ColorScheme.current.Foreground, size);
  } else if (imagePath && !shows(button.GetImageView(), imagePath)) {
    button.SetImage(new MobileVylUiResourcePath(imagePath), size);
  }
}
