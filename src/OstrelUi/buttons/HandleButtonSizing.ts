import type { MobileVylUiView } from "../../framework/ui.ts";

/** Keeps a pop-up as wide as its widest button, whose width the platform takes from its title. */
export function HandleButtonSizing(
  buttons: readonly MobileVylUiView[],
  popUp: MobileVylUiView,
  margin: number,
  minWidth = 0,
): void {
  const follow = () =>
    popUp.SetWidth(Math.max(minWidth, ...buttons.map((button) => button.GetWidth())) + margin);
  for (const button of buttons) popUp._ListenTo(button, "ELC", follow);
  follow();
}
