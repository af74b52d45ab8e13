/** The standard buttons: a press swaps the hovered and the active look. */
import { ButtonState, ThemeEvents } from "../bridge/enums.ts";
import type { MobileVylUiView } from "../views/MobileVylUiView.ts";
import { isButton, MobileVylUiConfigurableButtonTheme } from "./MobileVylUiConfigurableButtonTheme.ts";
import type { MobileVylUiThemeConfiguration } from "./MobileVylUiThemeConfiguration.ts";

export class MobileVylUiQvStdButtonTheme extends MobileVylUiConfigurableButtonTheme {
  override GetConfiguration(
    view: MobileVylUiView,
    themeEvent: ThemeEvents,
    context?: MobileVylUiView,
  ): MobileVylUiThemeConfiguration | undefined {
    if (themeEvent === ThemeEvents.OnPointerDown && isButton(view) && view.IsEnabled()) {
      return this.GetConfigurationForTarget(view._HasState(ButtonState.MouseOver) ? "Active" : "Hovered");
    }
    return super.GetConfiguration(view, themeEvent, context);
  }
}
