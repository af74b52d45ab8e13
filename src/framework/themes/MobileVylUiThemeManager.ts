/**
 * Styles views through themes. Whenever something happens to a view, its themes are asked for their configurations; each
 * is then called with the part of its own that no stronger theme overrides. Pointer events are followed only on views
 * where a theme asked for it.
 */
import { ThemeEvents } from "../bridge/enums.ts";
import { LOGE } from "../bridge/log.ts";
import { mobilevyl } from "../bridge/nameSpace.ts";
import type { MobileVylUiView } from "../views/MobileVylUiView.ts";
import type { MobileVylUiCompositeTheme } from "./MobileVylUiCompositeTheme.ts";
import type { MobileVylUiTheme } from "./MobileVylUiTheme.ts";
import { MobileVylUiThemeConfiguration } from "./MobileVylUiThemeConfiguration.ts";
import { _ViewPointerMessageListeners } from "./ViewPointerMessageListeners.ts";

/** Later themes are stronger. */
type ThemeList = readonly MobileVylUiTheme[] | null | undefined;

/** A theme that takes part in an event, and what it is called with. */
interface Applicable {
  readonly theme: MobileVylUiTheme;
  readonly configuration: MobileVylUiThemeConfiguration;
}

const hooks = {
  [ThemeEvents.OnCreated]: "OnCreated",
  [ThemeEvents.OnSetParent]: "OnSetParent",
  [ThemeEvents.OnViewAdded]: "OnViewAdded",
  [ThemeEvents.OnThemeReapply]: "Reapply",
  [ThemeEvents.OnPointerDown]: "OnPointerDown",
  [ThemeEvents.OnPointerUp]: "OnPointerUp",
  [ThemeEvents.OnPointerCancel]: "OnPointerCancel",
  [ThemeEvents.OnPointerEnter]: "OnPointerEnter",
  [ThemeEvents.OnPointerLeave]: "OnPointerLeave",
} as const;
type AppliedEvent = keyof typeof hooks;

const pointerEvents = [
  ThemeEvents.OnPointerDown,
  ThemeEvents.OnPointerUp,
  ThemeEvents.OnPointerCancel,
  ThemeEvents.OnPointerEnter,
  ThemeEvents.OnPointerLeave,
] as const;
type PointerEvent = (typeof pointerEvents)[number];

/** Stands in the cache for an event whose configurations depend on the moment. */
const notCacheable = "not cacheable";

interface Registration {
  readonly viewRef: MobileVylUiView;
  readonly listeners: _ViewPointerMessageListeners;
  /** In the order of the view's theme list. */
  readonly registeredThemes: MobileVylUiTheme[];
}

export class _MobileVylUiThemeManager {
  /** By view id. */
  readonly m_pointerMessageListenersRegistry = new Map<number, Registration>();
  /** By view id. */
  readonly m_pointerEventsConfigCache = new Map<
    number,
    Map<PointerEvent, readonly Applicable[] | typeof notCacheable>
  >();
  /** By theme id, the views that the theme styles, in the order in which it came to them. */
  readonly m_themesInitWithViews = new Map<number, Set<MobileVylUiView>>();
  readonly _PointerEventEnums = pointerEvents;

  // What happens to views.

  ApplyThemesForCreate(themes: ThemeList, view: MobileVylUiView): void {
    const applied = this._ApplyThemesForNonPointerEvent(themes, view, ThemeEvents.OnCreated);
    for (const { theme } of applied) this._AppendThemeInitView(theme, view);
  }
  ApplyThemesForSetParent(themes: ThemeList, view: MobileVylUiView): void {
    const applied = this._ApplyThemesForNonPointerEvent(themes, view, ThemeEvents.OnSetParent);
    for (const { theme } of applied) this._AppendThemeInitView(theme, view);
  }
  ApplyThemesForAddView(themes: ThemeList, container: MobileVylUiView, added: MobileVylUiView): void {
    this._ApplyThemesForNonPointerEvent(themes, container, ThemeEvents.OnViewAdded, added);
  }
  /** Every theme of the list hears of it, whether or not it ever styled the view. */
  ApplyThemesForDestroy(themes: ThemeList, view: MobileVylUiView): void {
    for (const theme of this._RemoveDuplicateThemes(themes)) {
      theme.OnDestroyed(view);
      this._RemoveThemeInitView(theme, view);
    }
    // Themes that don't end their registrations leave them to us.
    this.m_pointerMessageListenersRegistry.delete(view.GetId());
    this.m_pointerEventsConfigCache.delete(view.GetId());
  }

  /**
   * Ends the themes on the view and its direct children, or without a view wherever they were applied. The list that they
   * are about to leave still holds them.
   */
  ApplyThemesForRemoveThemes(themes: ThemeList, view?: MobileVylUiView | null, skipChildViews = false): void {
    const targets = view && (skipChildViews ? [view] : [view, ...view.m_views]);
    for (const theme of themes ?? []) {
      const styled = theme && this.m_themesInitWithViews.get(theme.__id);
      if (!styled) continue;
      for (const target of targets ?? [...styled]) {
        if (!styled.has(target) || this._IsDoubleOnDestroyCallPending(target, theme)) continue;
        theme.OnDestroyed(target);
        this._RemoveThemeInitView(theme, target);
      }
    }
  }
  /** A theme that reaches the view by another way too stays in force there. */
  _IsDoubleOnDestroyCallPending(view: MobileVylUiView, theme: MobileVylUiTheme): boolean {
    const themes = view._GetThemes();
    return themes.indexOf(theme) !== themes.lastIndexOf(theme);
  }

  /** The class's list holds the theme already. */
  ApplyThemesForStaticAddTheme(
    theme: MobileVylUiTheme,
    viewClass: abstract new (...values: any[]) => unknown,
  ): void {
    for (const view of liveViews()) {
      if (!(view instanceof viewClass)) continue;
      this.ApplyThemesForCreate([theme], view);
      this.ReapplyThemes(view._GetThemes(), view);
    }
  }

  /** Without both, every view re-applies its own. */
  ReapplyThemes(themes?: ThemeList, view?: MobileVylUiView | null): void {
    if (!themes || !view) {
      for (const live of liveViews()) this.ReapplyThemes(live._GetThemes(), live);
      return;
    }
    const applied = this._ApplyThemesForNonPointerEvent(themes, view, ThemeEvents.OnThemeReapply);
    for (const { theme } of applied) this._AppendThemeInitView(theme, view);
  }

  _AppendThemeInitView(theme: MobileVylUiTheme, view: MobileVylUiView): void {
    const styled = this.m_themesInitWithViews.get(theme.__id);
    if (styled) styled.add(view);
    else this.m_themesInitWithViews.set(theme.__id, new Set([view]));
  }
  _RemoveThemeInitView(theme: MobileVylUiTheme, view: MobileVylUiView): void {
    const styled = this.m_themesInitWithViews.get(theme.__id);
    if (styled?.delete(view) && styled.size === 0) this.m_themesInitWithViews.delete(theme.__id);
  }

  // Which themes take part, and with what.

  /** Gives back the themes that took part. `added` is the child that a container gets. */
  _ApplyThemesForNonPointerEvent(
    themes: ThemeList,
    view: MobileVylUiView,
    event: AppliedEvent,
    added?: MobileVylUiView,
  ): readonly Applicable[] {
    const unique = this._RemoveDuplicateThemes(themes);
    const applicable = this._SelectApplicableThemesAndConfigs(unique, view, event, added);
    this._ApplyThemes(applicable, view, event, added ? [added] : []);
    return applicable;
  }

  /** Of a theme that stands in the list several times, the last place counts. */
  _RemoveDuplicateThemes(themes: ThemeList): readonly MobileVylUiTheme[] {
    if (!themes) return [];
    // Nearly every view has the default theme alone.
    if (themes.length === 1 && themes[0]) return themes;
    return themes.filter((theme, i) => theme && themes.lastIndexOf(theme) === i);
  }

  /** Those that have a configuration for the event. */
  _SelectApplicableThemesAndConfigs(
    themes: readonly MobileVylUiTheme[],
    view: MobileVylUiView,
    event: AppliedEvent,
    context?: MobileVylUiView,
  ): readonly Applicable[] {
    const applicable: Applicable[] = [];
    for (const theme of themes) {
      const configuration = theme.GetConfiguration(view, event, context);
      if (configuration) applicable.push({ theme, configuration });
    }
    if (applicable.length < 2) return applicable;
    return applicable.map(({ theme }, i) => ({
      theme,
      configuration: this._GenerateConfigurationDiffForIndex(applicable, i),
    }));
  }
  /** The strongest theme keeps its configuration whole. The others lose what any stronger one has. */
  _GenerateConfigurationDiffForIndex(
    applicable: readonly Applicable[],
    index: number,
  ): MobileVylUiThemeConfiguration {
    const { configuration } = applicable[index];
    const stronger = applicable.slice(index + 1);
    if (stronger.length === 0) return configuration;
    const isOverridden = (name: string) => stronger.some((other) => other.configuration.Has(name));
    return new MobileVylUiThemeConfiguration(
      [...configuration.GetEntries()].filter(([name]) => !isOverridden(name)),
    );
  }

  _ApplyThemes(
    applicable: readonly Applicable[],
    view: MobileVylUiView,
    event: AppliedEvent,
    values: readonly unknown[],
  ): void {
    for (const { theme, configuration } of applicable) {
      const hook = theme[hooks[event]] as (...values: unknown[]) => void;
      hook.call(theme, view, ...values, configuration);
    }
  }

  // Pointer events. Only the themes that registered for the view take part.

  ApplyThemesOnPointerDown(view: MobileVylUiView, x: number, y: number, pointerId: number): void {
    this._ApplyThemesForPointerEvents(view, ThemeEvents.OnPointerDown, [x, y, pointerId]);
  }
  ApplyThemesOnPointerUp(view: MobileVylUiView, x: number, y: number, pointerId: number): void {
    this._ApplyThemesForPointerEvents(view, ThemeEvents.OnPointerUp, [x, y, pointerId]);
  }
  ApplyThemesOnPointerCancel(view: MobileVylUiView, x: number, y: number, pointerId: number): void {
    this._ApplyThemesForPointerEvents(view, ThemeEvents.OnPointerCancel, [x, y, pointerId]);
  }
  ApplyThemesOnPointerEnter(
    view: MobileVylUiView,
    x: number,
    y: number,
    pointerId: number,
    isTouch: boolean,
  ): void {
    this._ApplyThemesForPointerEvents(view, ThemeEvents.OnPointerEnter, [x, y, pointerId, isTouch]);
  }
  ApplyThemesOnPointerLeave(
    view: MobileVylUiView,
    x: number,
    y: number,
    pointerId: number,
    isTouch: boolean,
  ): void {
    this._ApplyThemesForPointerEvents(view, ThemeEvents.OnPointerLeave, [x, y, pointerId, isTouch]);
  }
  _ApplyThemesForPointerEvents(view: MobileVylUiView, event: PointerEvent, values: readonly unknown[]): void {
    const registration = this.m_pointerMessageListenersRegistry.get(view.GetId());
    if (registration)
      this._ApplyThemes(this._GetFromPointerEventCache(registration, event), view, event, values);
  }

  /** What is kept stays in use until it is cleared, also when other themes register meanwhile. */
  _GetFromPointerEventCache(registration: Registration, event: PointerEvent): readonly Applicable[] {
    const { viewRef: view, registeredThemes } = registration;
    let cache = this.m_pointerEventsConfigCache.get(view.GetId());
    if (!cache) {
      cache = new Map();
      this.m_pointerEventsConfigCache.set(view.GetId(), cache);
    }
    const kept = cache.get(event);
    if (kept && kept !== notCacheable) return kept;
    const applicable = this._SelectApplicableThemesAndConfigs(registeredThemes, view, event);
    if (!kept) {
      const isCacheable = registeredThemes.every((theme) => theme.IsCacheable(event));
      cache.set(event, isCacheable ? applicable : notCacheable);
    }
    return applicable;
  }

  /** Computes beforehand what pointer events will ask for: of the view, or of all that are followed. */
  CachePointerEventsConfiguration(view?: MobileVylUiView | null, includeChildViews = false): void {
    if (!view) {
      for (const { viewRef } of this.m_pointerMessageListenersRegistry.values()) {
        this.CachePointerEventsConfiguration(viewRef);
      }
      return;
    }
    const registration = this.m_pointerMessageListenersRegistry.get(view.GetId());
    this.m_pointerEventsConfigCache.delete(view.GetId());
    if (registration) for (const event of pointerEvents) this._GetFromPointerEventCache(registration, event);
    if (includeChildViews)
      for (const child of view.m_views) this.CachePointerEventsConfiguration(child, true);
  }
  ClearPointerEventsConfigurationCache(view?: MobileVylUiView | null, includeChildViews = false): void {
    if (!view) {
      this.m_pointerEventsConfigCache.clear();
      return;
    }
    this.m_pointerEventsConfigCache.delete(view.GetId());
    if (includeChildViews)
      for (const child of view.m_views) this.ClearPointerEventsConfigurationCache(child, true);
  }

  /** The theme must be among the view's, unless it is the first one to follow its pointer. */
  RegisterPointerMessageListeners(theme: MobileVylUiTheme, view: MobileVylUiView): void {
    const registration = this.m_pointerMessageListenersRegistry.get(view.GetId());
    if (!registration) {
      this.m_pointerMessageListenersRegistry.set(view.GetId(), {
        viewRef: view,
        listeners: new _ViewPointerMessageListeners(this, view),
        registeredThemes: [theme],
      });
      return;
    }
    const { registeredThemes } = registration;
    if (registeredThemes.includes(theme)) return;
    const order = this._FlattenThemes(view._GetThemes(), view);
    const place = order.indexOf(theme);
    if (place < 0) {
      LOGE("Theme cannot be registered until it is added to a view, its constructor or parent");
      return;
    }
    const next = registeredThemes.findIndex((registered) => order.indexOf(registered) > place);
    registeredThemes.splice(next < 0 ? registeredThemes.length : next, 0, theme);
  }
  UnregisterPointerMessageListeners(theme: MobileVylUiTheme, view: MobileVylUiView): void {
    const registration = this.m_pointerMessageListenersRegistry.get(view.GetId());
    if (!registration) return;
    const { registeredThemes, listeners } = registration;
    const index = registeredThemes.indexOf(theme);
    if (index >= 0) registeredThemes.splice(index, 1);
    if (registeredThemes.length > 0) return;
    listeners.UnregisterPointerMessageListeners();
    this.m_pointerMessageListenersRegistry.delete(view.GetId());
    this.m_pointerEventsConfigCache.delete(view.GetId());
  }
  /** A composite theme's place is that of the theme that it has chosen for the view. */
  _FlattenThemes(
    themes: readonly MobileVylUiTheme[],
    view: MobileVylUiView,
  ): ReadonlyArray<MobileVylUiTheme | null> {
    return themes.map((theme) => {
      const composite = theme as Partial<MobileVylUiCompositeTheme>;
      return composite.GetInnerTheme ? composite.GetInnerTheme(view) : theme;
    });
  }
}

/** In the order of their ids. */
function liveViews(): MobileVylUiView[] {
  const views = [...mobilevyl.s_views.values()].filter(({ m_isView }) => m_isView) as MobileVylUiView[];
  return views.sort((a, b) => a.GetId() - b.GetId());
}
