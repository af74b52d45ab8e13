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

/** The themes that take part in an event, weakest first, with what each is called with. */
type Applicable = Array<{ theme: MobileVylUiTheme; configuration: MobileVylUiThemeConfiguration }>;

const notCacheable = "not cacheable";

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

interface Registration {
  viewRef: MobileVylUiView;
  listeners: _ViewPointerMessageListeners;
  /** In the order of the view's theme list. */
  registeredThemes: MobileVylUiTheme[];
}

type ThemeList = readonly MobileVylUiTheme[] | null | undefined;

export class _MobileVylUiThemeManager {
  readonly m_pointerMessageListenersRegistry = new Map<number, Registration>();
  readonly m_pointerEventsConfigCache = new Map<
    number,
    Map<PointerEvent, Applicable | typeof notCacheable>
  >();
  /** By theme id, the views that the theme styles, in the order in which it came to them. */
  readonly m_themesInitWithViews = new Map<number, MobileVylUiView[]>();
  readonly _PointerEventEnums = pointerEvents;

  // What happens to views.

  ApplyThemesForCreate(themes: ThemeList, view: MobileVylUiView): void {
    this.#RecordView(this.#Apply(themes, view, ThemeEvents.OnCreated, []), view);
  }
  ApplyThemesForSetParent(themes: ThemeList, view: MobileVylUiView): void {
    this.#RecordView(this.#Apply(themes, view, ThemeEvents.OnSetParent, []), view);
  }
  ApplyThemesForAddView(themes: ThemeList, container: MobileVylUiView, added: MobileVylUiView): void {
    this.#Apply(themes, container, ThemeEvents.OnViewAdded, [added], added);
  }
  /** Every theme of the list hears of it, whether or not it ever styled the view. */
  ApplyThemesForDestroy(themes: ThemeList, view: MobileVylUiView): void {
    for (const theme of lastOccurrences(themes)) {
      theme.OnDestroyed(view);
      this.#ForgetView(theme, view);
    }
  }

  /**
   * Ends the themes on the view and its direct children, or without a view wherever they were applied. A theme that also
   * reaches a view by another way stays in force there.
   */
  ApplyThemesForRemoveThemes(themes: ThemeList, view?: MobileVylUiView | null, skipChildViews = false): void {
    const targets = view && (skipChildViews ? [view] : [view, ...view.m_views]);
    for (const theme of themes ?? []) {
      const styled = theme && this.m_themesInitWithViews.get(theme.__id);
      if (!styled) continue;
      for (const target of targets ?? [...styled]) {
        if (!styled.includes(target) || occursTwice(theme, target._GetThemes())) continue;
        theme.OnDestroyed(target);
        this.#ForgetView(theme, target);
      }
    }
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
    if (themes && view) {
      this.#Apply(themes, view, ThemeEvents.OnThemeReapply, []);
      return;
    }
    for (const live of liveViews()) this.#Apply(live._GetThemes(), live, ThemeEvents.OnThemeReapply, []);
  }

  #Apply(
    themes: ThemeList,
    view: MobileVylUiView,
    event: AppliedEvent,
    values: unknown[],
    context?: MobileVylUiView,
  ): Applicable {
    const applicable = selectApplicable(lastOccurrences(themes), view, event, context);
    callHooks(applicable, view, event, values);
    return applicable;
  }

  #RecordView(applicable: Applicable, view: MobileVylUiView): void {
    for (const { theme } of applicable) {
      const styled = this.m_themesInitWithViews.get(theme.__id);
      if (!styled) this.m_themesInitWithViews.set(theme.__id, [view]);
      else if (!styled.includes(view)) styled.push(view);
    }
  }
  #ForgetView(theme: MobileVylUiTheme, view: MobileVylUiView): void {
    const styled = this.m_themesInitWithViews.get(theme.__id);
    const index = styled?.indexOf(view) ?? -1;
    if (index < 0) return;
    styled?.splice(index, 1);
    if (styled?.length === 0) this.m_themesInitWithViews.delete(theme.__id);
  }

  // Pointers.

  ApplyThemesOnPointerDown(view: MobileVylUiView, x: number, y: number, pointerId: number): void {
    this.#ApplyPointerEvent(view, ThemeEvents.OnPointerDown, [x, y, pointerId]);
  }
  ApplyThemesOnPointerUp(view: MobileVylUiView, x: number, y: number, pointerId: number): void {
    this.#ApplyPointerEvent(view, ThemeEvents.OnPointerUp, [x, y, pointerId]);
  }
  ApplyThemesOnPointerCancel(view: MobileVylUiView, x: number, y: number, pointerId: number): void {
    this.#ApplyPointerEvent(view, ThemeEvents.OnPointerCancel, [x, y, pointerId]);
  }
  ApplyThemesOnPointerEnter(
    view: MobileVylUiView,
    x: number,
    y: number,
    pointerId: number,
    isTouch: boolean,
  ): void {
    this.#ApplyPointerEvent(view, ThemeEvents.OnPointerEnter, [x, y, pointerId, isTouch]);
  }
  ApplyThemesOnPointerLeave(
    view: MobileVylUiView,
    x: number,
    y: number,
    pointerId: number,
    isTouch: boolean,
  ): void {
    this.#ApplyPointerEvent(view, ThemeEvents.OnPointerLeave, [x, y, pointerId, isTouch]);
  }
  #ApplyPointerEvent(view: MobileVylUiView, event: PointerEvent, values: unknown[]): void {
    const registration = this.m_pointerMessageListenersRegistry.get(view.GetId());
    if (!registration) return;
    let cache = this.m_pointerEventsConfigCache.get(view.GetId());
    if (!cache) {
      cache = new Map();
      this.m_pointerEventsConfigCache.set(view.GetId(), cache);
    }
    let applicable = cache.get(event);
    if (!applicable || applicable === notCacheable) {
      const isNew = !applicable;
      applicable = selectApplicable(registration.registeredThemes, view, event);
      if (isNew) cache.set(event, isCacheable(registration, event) ? applicable : notCacheable);
    }
    callHooks(applicable, view, event, values);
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
    const order = flatten(view._GetThemes(), view);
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
    const index = registration.registeredThemes.indexOf(theme);
    if (index >= 0) registration.registeredThemes.splice(index, 1);
    if (registration.registeredThemes.length > 0) return;
    registration.listeners.UnregisterPointerMessageListeners();
    this.m_pointerMessageListenersRegistry.delete(view.GetId());
    this.m_pointerEventsConfigCache.delete(view.GetId());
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
    if (registration) {
      const entries = pointerEvents.map((event) => {
        const { registeredThemes } = registration;
        const cached = isCacheable(registration, event) && selectApplicable(registeredThemes, view, event);
        return [event, cached || notCacheable] as const;
      });
      this.m_pointerEventsConfigCache.set(view.GetId(), new Map(entries));
    }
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
}

/** Of a theme that stands in a list several times, the last place counts. */
function lastOccurrences(themes: ThemeList): readonly MobileVylUiTheme[] {
  if (!themes) return [];
  if (themes.length < 2) return themes;
  return themes.filter((theme, i) => theme && themes.lastIndexOf(theme) === i);
}

const occursTwice = (theme: MobileVylUiTheme, themes: readonly MobileVylUiTheme[]) =>
  themes.indexOf(theme) !== themes.lastIndexOf(theme);

function selectApplicable(
  themes: readonly MobileVylUiTheme[],
  view: MobileVylUiView,
  event: AppliedEvent,
  context?: MobileVylUiView,
): Applicable {
  let applicable: Applicable | undefined;
  for (const theme of themes) {
    const configuration = theme?.GetConfiguration(view, event, context);
    if (!configuration) continue;
    applicable ??= [];
    applicable.push({ theme, configuration });
  }
  if (!applicable) return nothing;
  // The strongest keeps its configuration as it is. The others lose what any stronger one has.
  for (let i = 0; i < applicable.length - 1; i++) {
    const stronger = applicable.slice(i + 1);
    const entries = [...applicable[i].configuration.GetEntries()];
    applicable[i].configuration = new MobileVylUiThemeConfiguration(
      entries.filter(([key]) => !stronger.some(({ configuration }) => configuration.Has(key))),
    );
  }
  return applicable;
}

const nothing: Applicable = [];

function callHooks(
  applicable: Applicable,
  view: MobileVylUiView,
  event: AppliedEvent,
  values: unknown[],
): void {
  for (const { theme, configuration } of applicable) {
    const hook = theme[hooks[event]] as (...values: unknown[]) => void;
    hook.call(theme, view, ...values, configuration);
  }
}

const isCacheable = ({ registeredThemes }: Registration, event: PointerEvent) =>
  registeredThemes.every((theme) => theme.IsCacheable(event));

/** Composite themes stand for the theme that they have chosen for the view. */
function flatten(themes: readonly MobileVylUiTheme[], view: MobileVylUiView) {
  return themes.map((theme) => {
    const composite = theme as Partial<MobileVylUiCompositeTheme>;
    return composite.GetInnerTheme ? composite.GetInnerTheme(view) : theme;
  });
}

/** In the order of their ids. */
function liveViews(): MobileVylUiView[] {
  const views = [...mobilevyl.s_views.values()].filter(
    (registered) => registered.m_isView,
  ) as MobileVylUiView[];
  return views.sort((a, b) => a.GetId() - b.GetId());
}
