/** Chooses a theme by the view's class: the nearest class that has one wins. */
import type { ThemeEvents } from "../bridge/enums.ts";
import { LOGE } from "../bridge/log.ts";
import type { MobileVylUiView } from "../views/MobileVylUiView.ts";
import { MobileVylUiCompositeTheme } from "./MobileVylUiCompositeTheme.ts";
import type { MobileVylUiTheme } from "./MobileVylUiTheme.ts";
import type { MobileVylUiThemeConfiguration } from "./MobileVylUiThemeConfiguration.ts";

type Configuration = MobileVylUiThemeConfiguration;
export type ThemesOfClasses = ReadonlyArray<readonly [viewClass: unknown, theme: MobileVylUiTheme]>;

export class MobileVylUiCompositeConfigurableTheme extends MobileVylUiCompositeTheme {
  /** Chosen once for a view, until it leaves the theme; null when no class of the view's has a theme. */
  readonly m_viewIdToThemeMap = new Map<number, MobileVylUiTheme | null>();
  readonly m_ctorToThemeMap: ThemesOfClasses;

  constructor(themesOfClasses?: ThemesOfClasses | null) {
    super();
    this.m_ctorToThemeMap = themesOfClasses ?? [];
  }

  override GetInnerTheme(view: MobileVylUiView | null): MobileVylUiTheme | null {
    if (!view) return null;
    let theme = this.m_viewIdToThemeMap.get(view.GetId());
    if (theme === undefined) {
      theme = this._FindBestSuitableTheme(view);
      this.m_viewIdToThemeMap.set(view.GetId(), theme);
    }
    return theme;
  }

  _FindBestSuitableTheme(view: MobileVylUiView): MobileVylUiTheme | null {
    for (let viewClass: unknown = view.constructor; viewClass; viewClass = Object.getPrototypeOf(viewClass)) {
      const matching = this.m_ctorToThemeMap.filter(([candidate]) => candidate === viewClass);
      if (matching.length > 1) {
        LOGE("More than one class matched at the same level: only the last theme of the map is applied");
      }
      const last = matching.at(-1);
      if (last) return last[1];
    }
    return null;
  }

  override GetConfiguration(
    view: MobileVylUiView,
    themeEvent: ThemeEvents,
    context?: MobileVylUiView,
  ): Configuration | undefined {
    return this.GetInnerTheme(view)?.GetConfiguration(view, themeEvent, context);
  }
  override IsCacheable(themeEvent: ThemeEvents): boolean {
    return this.m_ctorToThemeMap.every(([, theme]) => theme.IsCacheable(themeEvent));
  }
  override OnCreated(view: MobileVylUiView, configuration: Configuration): void {
    this.GetInnerTheme(view)?.OnCreated(view, configuration);
  }
  override OnSetParent(view: MobileVylUiView, configuration: Configuration): void {
    this.GetInnerTheme(view)?.OnSetParent(view, configuration);
  }
  override OnViewAdded(view: MobileVylUiView, added: MobileVylUiView, configuration: Configuration): void {
    this.GetInnerTheme(view)?.OnViewAdded(view, added, configuration);
  }
  override Reapply(view: MobileVylUiView, configuration: Configuration): void {
    this.GetInnerTheme(view)?.Reapply(view, configuration);
  }
  override OnDestroyed(view: MobileVylUiView): void {
    this.GetInnerTheme(view)?.OnDestroyed(view);
    this.m_viewIdToThemeMap.delete(view.GetId());
  }
}
