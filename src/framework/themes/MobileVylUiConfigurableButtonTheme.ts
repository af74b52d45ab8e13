/** Styles buttons by their state, and follows their pointer to do so. */
import { ButtonState, ThemeEvents } from "../bridge/enums.ts";
import { mobilevyl } from "../bridge/nameSpace.ts";
import type { MobileVylUiButton } from "../controls/MobileVylUiButton.ts";
import type { MobileVylUiView } from "../views/MobileVylUiView.ts";
import { MobileVylUiConfigurableTheme } from "./MobileVylUiConfigurableTheme.ts";
import type { MobileVylUiTheme } from "./MobileVylUiTheme.ts";
import type { MobileVylUiThemeConfiguration } from "./MobileVylUiThemeConfiguration.ts";

type Configuration = MobileVylUiThemeConfiguration;
type Values<Hook extends `OnPointer${string}` & keyof MobileVylUiTheme> = Parameters<MobileVylUiTheme[Hook]>;

/** The text settings reach the button's label. */
const labelSettings = [
  "SetTextSize",
  "SetTextColor",
  "SetTextAlignment",
  "SetTextVerticalAlignment",
  "SetTextStyle",
  "SetTextTransform",
  "SetTextWeight",
  "SetTextPadding",
] as const;

/** The padding gives a button its size: one without a label gets an empty one. */
function ensureLabel(button: MobileVylUiButton): void {
  if (!button.GetLabelView()) button.SetLabel("");
}

function applyToLabel(name: (typeof labelSettings)[number]) {
  return (button: MobileVylUiButton, ...values: unknown[]) => {
    if (name === "SetTextPadding") ensureLabel(button);
    const label = button.GetLabelView() as unknown as Record<string, (...values: unknown[]) => void> | null;
    label?.[name](...values);
  };
}

export const isButton = (view: MobileVylUiView): view is MobileVylUiButton =>
  view instanceof mobilevyl.ui.MobileVylUiButton;

export class MobileVylUiConfigurableButtonTheme extends MobileVylUiConfigurableTheme {
  protected override readonly _settings = Object.fromEntries(
    labelSettings.map((name) => [name, applyToLabel(name)]),
  );

  /** The label comes first, so that it gets all settings, in whatever order they stand. */
  override ApplyConfiguration(
    view: MobileVylUiView | null,
    configuration: Configuration | null | undefined,
  ): void {
    if (view && isButton(view) && configuration?.Has("SetTextPadding")) ensureLabel(view);
    super.ApplyConfiguration(view, configuration);
  }

  override GetConfiguration(
    view: MobileVylUiView,
    themeEvent: ThemeEvents,
    _context?: MobileVylUiView,
  ): Configuration | undefined {
    if (!isButton(view)) return undefined;
    const isEnabled = view.IsEnabled();
    switch (themeEvent) {
      case ThemeEvents.OnCreated:
      case ThemeEvents.OnSetParent:
      case ThemeEvents.OnThemeReapply:
        return this.GetConfigurationForTarget(isEnabled ? "Enabled" : "Disabled");
      case ThemeEvents.OnPointerDown:
        return isEnabled ? this.GetConfigurationForTarget("Pressed") : undefined;
      case ThemeEvents.OnPointerUp:
        if (!isEnabled) return undefined;
        return this.GetConfigurationForTarget(view._HasState(ButtonState.MouseOver) ? "Hovered" : "Active");
      case ThemeEvents.OnPointerEnter:
        return isEnabled ? this.GetConfigurationForTarget("Hovered") : undefined;
      case ThemeEvents.OnPointerCancel:
      case ThemeEvents.OnPointerLeave:
        return isEnabled ? this.GetConfigurationForTarget("Active") : undefined;
      default:
        return undefined;
    }
  }
  /** The configuration follows the button's state. */
  override IsCacheable(_themeEvent: ThemeEvents): boolean {
    return false;
  }

  override OnCreated(view: MobileVylUiView, configuration: Configuration): void {
    this.RegisterPointerMessageListeners(view);
    super.OnCreated(view, configuration);
  }
  override OnSetParent(view: MobileVylUiView, configuration: Configuration): void {
    this.RegisterPointerMessageListeners(view);
    super.OnSetParent(view, configuration);
  }
  /** With this call a view may hear of the theme for the first time. */
  override Reapply(view: MobileVylUiView, configuration: Configuration): void {
    this.RegisterPointerMessageListeners(view);
    super.Reapply(view, configuration);
  }
  override OnDestroyed(view: MobileVylUiView): void {
    this.UnregisterPointerMessageListeners(view);
  }

  _ApplyPointerEventConfig(view: MobileVylUiView, configuration: Configuration): void {
    if (isButton(view) && view.IsEnabled()) this.ApplyConfiguration(view, configuration);
  }
  override OnPointerDown(...[view, , , , configuration]: Values<"OnPointerDown">): void {
    this._ApplyPointerEventConfig(view, configuration);
  }
  override OnPointerUp(...[view, , , , configuration]: Values<"OnPointerUp">): void {
    this._ApplyPointerEventConfig(view, configuration);
  }
  override OnPointerCancel(...[view, , , , configuration]: Values<"OnPointerCancel">): void {
    this._ApplyPointerEventConfig(view, configuration);
  }
  override OnPointerEnter(...[view, , , , , configuration]: Values<"OnPointerEnter">): void {
    this._ApplyPointerEventConfig(view, configuration);
  }
  override OnPointerLeave(...[view, , , , , configuration]: Values<"OnPointerLeave">): void {
    this._ApplyPointerEventConfig(view, configuration);
  }
}
