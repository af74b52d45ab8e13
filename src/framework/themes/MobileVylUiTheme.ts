/**
 * The base of every theme. The theme manager asks a theme for its configuration when something happens to a view, and
 * calls the hook of that event with the part of it that no stronger theme overrides.
 */
import type { ThemeEvents } from "../bridge/enums.ts";
import { mobilevyl } from "../bridge/nameSpace.ts";
import type { MobileVylUiView } from "../views/MobileVylUiView.ts";
import { loadConfiguration, standardConfigsPathPrefix } from "./configurationFiles.ts";
import type { MobileVylUiThemeConfiguration } from "./MobileVylUiThemeConfiguration.ts";
import type { _MobileVylUiThemeManager } from "./MobileVylUiThemeManager.ts";

type Configuration = MobileVylUiThemeConfiguration;

const manager = () => mobilevyl.s_themeManager as _MobileVylUiThemeManager;

let standardLight: MobileVylUiTheme | undefined;
let standardDark: MobileVylUiTheme | undefined;

export class MobileVylUiTheme {
  /** The next theme's id. */
  static __idBase = Date.now();
  readonly __id = MobileVylUiTheme.__idBase++;

  /** What the theme has to say to an event; nothing keeps it out. */
  GetConfiguration(
    _view: MobileVylUiView,
    _themeEvent: ThemeEvents,
    _context?: MobileVylUiView,
  ): Configuration | undefined {
    return undefined;
  }
  /** Whether a pointer event's configuration may be kept, because it doesn't depend on the moment. */
  IsCacheable(_themeEvent: ThemeEvents): boolean {
    return true;
  }

  Reapply(_view: MobileVylUiView, _configuration: Configuration): void {}
  OnCreated(_view: MobileVylUiView, _configuration: Configuration): void {}
  OnDestroyed(_view: MobileVylUiView): void {}
  OnSetParent(_view: MobileVylUiView, _configuration: Configuration): void {}
  OnViewAdded(_container: MobileVylUiView, _added: MobileVylUiView, _configuration: Configuration): void {}
  OnPointerDown(
    _view: MobileVylUiView,
    _x: number,
    _y: number,
    _pointerId: number,
    _configuration: Configuration,
  ): void {}
  OnPointerUp(
    _view: MobileVylUiView,
    _x: number,
    _y: number,
    _pointerId: number,
    _configuration: Configuration,
  ): void {}
  OnPointerCancel(
    _view: MobileVylUiView,
    _x: number,
    _y: number,
    _pointerId: number,
    _configuration: Configuration,
  ): void {}
  OnPointerEnter(
    _view: MobileVylUiView,
    _x: number,
    _y: number,
    _pointerId: number,
    _isTouch: boolean,
    _configuration: Configuration,
  ): void {}
  OnPointerLeave(
    _view: MobileVylUiView,
    _x: number,
    _y: number,
    _pointerId: number,
    _isTouch: boolean,
    _configuration: Configuration,
  ): void {}

  /** Lets the theme follow the view's pointer. */
  RegisterPointerMessageListeners(view: MobileVylUiView): void {
    manager().RegisterPointerMessageListeners(this, view);
  }
  UnregisterPointerMessageListeners(view: MobileVylUiView): void {
    manager().UnregisterPointerMessageListeners(this, view);
  }

  static GetDefaultTheme(): MobileVylUiTheme | null {
    return mobilevyl.s_defaultTheme;
  }
  /** Views that exist take it with their next event. */
  static SetDefaultTheme(theme: MobileVylUiTheme): void {
    if (mobilevyl.s_defaultTheme) manager().ApplyThemesForRemoveThemes([mobilevyl.s_defaultTheme]);
    mobilevyl.s_defaultTheme = theme;
  }
  static ReapplyThemes(): void {
    manager().ReapplyThemes();
  }
  /** The configuration of a theme file; nothing when it cannot be loaded. */
  static LoadConfiguration(path: string): Configuration | undefined {
    return loadConfiguration(path);
  }
  static GetStandardConfigsPathPrefix(): string {
    return standardConfigsPathPrefix;
  }
  static CachePointerEventsConfiguration(view?: MobileVylUiView | null, includeChildViews?: boolean): void {
    manager().CachePointerEventsConfiguration(view, includeChildViews);
  }
  static ClearPointerEventsConfigurationCache(
    view?: MobileVylUiView | null,
    includeChildViews?: boolean,
  ): void {
    manager().ClearPointerEventsConfigurationCache(view, includeChildViews);
  }
  static QuorvelStandardLight(): MobileVylUiTheme {
    standardLight ??= new mobilevyl.ui.QuorvelStandardLightTheme();
    return standardLight;
  }
  static QuorvelStandardDark(): MobileVylUiTheme {
    standardDark ??= new mobilevyl.ui.QuorvelStandardDarkTheme();
    return standardDark;
  }
}
