/**
 * A frontstage's control that shows pages of settings. Which ones says its entry in the layout file, or who opens the frontstage;
 * their classes are registered by whoever has them.
 */
import { inTime } from "../../framework/bridge/inTime.ts";
import { attempt, LOGI } from "../../framework/bridge/log.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import { Promise } from "../../framework/bridge/Promise.ts";
import type { IConfigurableCreateInfo } from "../../framework/screens/IConfigurable.ts";
import { ConfigurableUiControl, ConfigurableUiManager } from "../../framework/screens/index.ts";
import {
  type MobileVylUiContainerView,
  MobileVylUiContext,
  type MobileVylUiView,
} from "../../framework/ui.ts";
import { ColorScheme } from "../schemes/ColorScheme.ts";
import { OstrelUiSettingsView } from "./OstrelUiSettingsView.ts";

interface SettingsPage {
  classId: string;
  /** Where the title in the list of pages is found. */
  l10nNamespace?: string;
  l10nLabelId?: string;
  /** A script that registers the class. */
  sourceFile?: string;
}

/**
 * Comes from the layout entry; what the frontstage was opened with is laid over it, key by key.
 */
export interface SettingsOptions {
  initialPages?: SettingsPage[];
  /** A class id. Else the first page shows. */
  initiallySelectedPage?: string;
  settingsPlatformTargetId?: string;
}

type PageClass = new () => MobileVylUiView;
type Texts = Readonly<Record<string, unknown>>;

/**
 * The constructor gathers the options, runs the scripts that pages name and asks for the titles;
 * _ShowPages builds the view when these have arrived. Until then the container holds no pages, and
 * m_settingsView is null.
 */
export class OstrelUiSettings extends ConfigurableUiControl {
  /** By class id. */
  static readonly m_registeredPages: Record<string, PageClass | undefined> = {};

  /**
   * A second registration under the same id replaces the first. It has effect if it comes before
   * the titles arrive, since the class is looked up only then.
   */
  static RegisterSettingsPage(classId: string, page: PageClass): void {
    OstrelUiSettings.m_registeredPages[classId] = page;
  }

  declare m_container: MobileVylUiContainerView | null;
  declare m_settingsView: OstrelUiSettingsView | null;

  constructor(
    createInfo: IConfigurableCreateInfo,
    container: MobileVylUiContainerView,
    options: SettingsOptions = {},
  ) {
    super(createInfo, container, options);
    const parameters = ConfigurableUiManager.GetManager().Frontstage()?.GetOpenParameters();
    if (parameters) {
      LOGI(`openParams: ${JSON.stringify(parameters)}`);
      // The opener's values win over the layout's. This has to come before initialPages is read
      // below, as the opener may replace the list.
      Object.assign(options, parameters);
    }
    container.SetBackgroundColor(ColorScheme.current.ContentBackgroundColor);
    this.m_container = container;
    const pages = options.initialPages ?? [];
    for (const { sourceFile } of pages) {
      // Scripts run before the titles are asked for, so that a class registered by one is there
      // when _ShowPages looks for it.
      if (sourceFile) attempt(sourceFile, () => MobileVylUiContext.GetContext().ExecuteScript(sourceFile));
    }
    // loadTitles turns a failed request into empty texts, so a name space that can't be had
    // doesn't keep the pages from showing.
    this._TakeLatest("titles", loadTitles(pages), (titles) => this._ShowPages(pages, titles, options));
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_container = null;
    this.m_settingsView = null;
  }

  private _ShowPages(
    pages: readonly SettingsPage[],
    titles: ReadonlyMap<string, Texts>,
    { initiallySelectedPage, settingsPlatformTargetId }: SettingsOptions,
  ): void {
    const container = this.m_container;
    // A page whose class isn't registered is dropped here, and the rest keep their order. Pages
    // are created at this point, all of them and not just the selected one.
    const entries = pages.flatMap(({ classId, l10nNamespace = "", l10nLabelId = "" }) => {
      const PageClass = OstrelUiSettings.m_registeredPages[classId];
      const title = titles.get(l10nNamespace)?.[l10nLabelId];
      // A missing or empty title gives way to the class id, so the list has a name for the page.
      return PageClass ? [{ classId, name: String(title || classId), page: new PageClass() }] : [];
    });
    // The container is null once the control is destroyed; titles that come later then build
    // nothing.
    if (!container || entries.length === 0) return;
    const view = new OstrelUiSettingsView(entries);
    if (settingsPlatformTargetId) view.SetPlatformTargetId(settingsPlatformTargetId);
    view.LeftTopCorner().Align(container.LeftTopCorner());
    view.RightBottomCorner().Align(container.RightBottomCorner());
    container.AddView(view);
    this.m_settingsView = view;
    // The search runs over the pages that are left, so an id whose class is unknown falls back to
    // the first. There is one, as an empty list has returned above.
    const selected = entries.find(({ classId }) => classId === initiallySelectedPage) ?? entries[0];
    view.GetMultiPageView().SelectPage(selected.page);
  }

  override DoesMinimize(): boolean {
    return false;
  }
  override _OnDestroy(): void {
    this.m_settingsView = null;
    // This is what _ShowPages checks before it adds a view.
    this.m_container = null;
    super._OnDestroy();
  }
}

/** By name space. One that can't be had has none. */
function loadTitles(pages: readonly SettingsPage[]): Promise<Map<string, Texts>> {
  // Gathers the names so that each name space is asked for once: pages with A/x, A/maps and
  // B/units give A with x and maps, and B with units.
  const names = new Map<string, string[]>();
  for (const { l10nNamespace, l10nLabelId } of pages) {
    // A page that lacks either part has no title to ask for.
    if (!l10nNamespace || !l10nLabelId) continue;
    names.set(l10nNamespace, [...(names.get(l10nNamespace) ?? []), l10nLabelId]);
  }
  // The failure is caught for each request separately. A single rejection would otherwise reject
  // Promise.All and lose the other titles too.
  const answers = [...names].map(([nameSpace, names]) =>
    inTime(MobileVyl.GetLocalizedStrings({ nameSpace, names }))
      .Catch(() => ({}))
      .Then((texts): [string, Texts] => [nameSpace, texts]),
  );
  return Promise.All(answers).Then((all) => new Map(all));
}
