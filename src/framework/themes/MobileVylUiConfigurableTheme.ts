/** Styles views from data: each setting of a configuration calls the view's operation of that name. */
import type { ThemeEvents } from "../bridge/enums.ts";
import type { MobileVylUiView } from "../views/MobileVylUiView.ts";
import { MobileVylUiTheme } from "./MobileVylUiTheme.ts";
import type { MobileVylUiThemeConfiguration } from "./MobileVylUiThemeConfiguration.ts";

type Configuration = MobileVylUiThemeConfiguration;
type Setter = (view: any, ...values: unknown[]) => void;

const defaultTarget = "_default";

export class MobileVylUiConfigurableTheme extends MobileVylUiTheme {
  /** By target: a state of the view, or the number of a theme event. */
  readonly m_themeConfigs = new Map<string, Configuration>();
  /** Settings that the theme applies itself, in place of an operation of the view. */
  protected readonly _settings: Readonly<Record<string, Setter>> = {};

  /** Each configuration is filed under its "Target", one or a list. Without one it is the default of all. */
  constructor(configurations?: Configuration | ReadonlyArray<Configuration | null | undefined> | null) {
    super();
    const list = configurations && !isList(configurations) ? [configurations] : configurations;
    for (const configuration of list ?? []) {
      if (!configuration) continue;
      const target = configuration.Get("Target");
      for (const one of isList(target) ? target : [target]) {
        this.m_themeConfigs.set(String(one ?? defaultTarget), configuration);
      }
    }
  }

  GetConfigurationForTarget(target?: string | number | null): Configuration | undefined {
    return this.m_themeConfigs.get(String(target ?? defaultTarget)) ?? this.m_themeConfigs.get(defaultTarget);
  }
  override GetConfiguration(
    _view: MobileVylUiView,
    themeEvent: ThemeEvents,
    _context?: MobileVylUiView,
  ): Configuration | undefined {
    return this.GetConfigurationForTarget(themeEvent);
  }

  /**
   * A list holds the operation's arguments. Names that the view doesn't know are passed over, "Target" and "InheritsFrom"
   * among them.
   */
  ApplySetting(view: MobileVylUiView | null, name: string | null, value: unknown): void {
    if (!view || !name) return;
    const values = isList(value) ? value : [value];
    const own = Object.hasOwn(this._settings, name) ? this._settings[name] : undefined;
    if (own) {
      own(view, ...values);
      return;
    }
    const operation = (view as unknown as Record<string, unknown>)[name];
    if (typeof operation === "function") operation.apply(view, values);
  }
  ApplyConfiguration(view: MobileVylUiView | null, configuration: Configuration | null | undefined): void {
    if (!view || !configuration) return;
    for (const [name, value] of configuration.GetEntries()) this.ApplySetting(view, name, value);
  }

  override OnCreated(view: MobileVylUiView, configuration: Configuration): void {
    this.ApplyConfiguration(view, configuration);
  }
  override OnSetParent(view: MobileVylUiView, configuration: Configuration): void {
    this.ApplyConfiguration(view, configuration);
  }
  override Reapply(view: MobileVylUiView, configuration: Configuration): void {
    this.ApplyConfiguration(view, configuration);
  }
}

const isList = (value: unknown): value is readonly any[] => Array.isArray(value);
