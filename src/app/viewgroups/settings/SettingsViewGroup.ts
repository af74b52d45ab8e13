/** The page on which people set the app up. It asks the host once for all settings; its categories save each change at once. */
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import {
  MobileVylUiContext,
  MobileVylUiVerticalScrollView,
  MobileVylUiViewGroup,
} from "../../../framework/ui.ts";
import { FTI_SETTINGS } from "../../../gen/features.ts";
import type { ProxySettings as ProxyRecord } from "../../../MobileUtils/records.ts";
import { Analytics } from "../../../OstrelUi/services/Analytics.ts";
import { logFlurry } from "../../logFlurry.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { ApplicationBar } from "../../widgets/ApplicationBar.ts";
import type { CategoryContainer } from "./CategoryContainer.ts";
import { DirectionsContainer } from "./DirectionsContainer.ts";
import { DisplayContainer } from "./DisplayContainer.ts";
import { LoggingContainer } from "./LoggingContainer.ts";
import { MiscContainer } from "./MiscContainer.ts";
import { PIPContainer } from "./PIPContainer.ts";
import { ProxyContainer } from "./ProxyContainer.ts";
import { RedlinesContainer } from "./RedlinesContainer.ts";
import { type LoadedSettings, margin } from "./shared.ts";

/** By category. Any of them may be missing. */
interface AppSettings {
  display?: LoadedSettings;
  redlines?: LoadedSettings;
  directions?: LoadedSettings;
  misc?: LoadedSettings;
  /**
   * Without a record ProxyContainer builds no panel, and so has nothing to save on leaving.
   */
  proxy?: ProxyRecord | null;
  pip?: LoadedSettings;
  logging?: LoadedSettings;
}

/** Support reads logs in English. */
const languagesWithLogging: readonly unknown[] = ["en", "pseudo"];

/**
 * OnLoad builds the bar, the scroll view and the categories first and then asks for the settings,
 * so the page is usable before the answer comes. LoadAppSettings hands each category its part.
 * Logging is added last, once the settings and the language are both there.
 */
export class SettingsViewGroup extends MobileVylUiViewGroup {
  m_appBar: ApplicationBar | null = null;
  m_scrollContainer: MobileVylUiVerticalScrollView | null = null;
  m_displayContainer: DisplayContainer | null = null;
  m_redlinesContainer: RedlinesContainer | null = null;
  m_directionsContainer: DirectionsContainer | null = null;
  m_miscContainer: MiscContainer | null = null;
  m_proxyContainer: ProxyContainer | null = null;
  m_pipContainer: PIPContainer | null = null;
  m_loggingContainer: LoggingContainer | null = null;
  /**
   * AddCategoryContainer places the next category below this one and then moves it on, so the
   * order of calls is the order on the page.
   */
  m_lastCategoryContainer: CategoryContainer | null = null;

  override GetName(): string {
    return "Settings";
  }

  override OnLoad(): void {
    Analytics.trackFeature(FTI_SETTINGS);
    logFlurry("Settings");
    const container = this.GetContainerView();
    this.m_appBar = new ApplicationBar(container);
    this.m_appBar.SetLabel(OrvendelUi.l10n.BSTAB_LABEL_Settings);
    container.AddView(this.m_appBar);
    const scrollView = new MobileVylUiVerticalScrollView();
    // The scroll view takes all the room below the bar, down to the container's opposite corner.
    scrollView.LeftTopCorner().Align(this.m_appBar.LeftBottomCorner());
    scrollView.RightBottomCorner().Align(container.RightBottomCorner());
    container.AddView(scrollView);
    this.m_scrollContainer = scrollView;

    const context = MobileVylUiContext.GetContext();
    this.m_displayContainer = this.AddCategoryContainer(new DisplayContainer());
    // The two fields stay null on other platforms, which is why LoadAppSettings reaches the
    // categories through optional chaining.
    if (context.IsIosPlatform()) {
      this.m_redlinesContainer = this.AddCategoryContainer(new RedlinesContainer());
      this.m_directionsContainer = this.AddCategoryContainer(new DirectionsContainer());
    }
    this.m_miscContainer = this.AddCategoryContainer(new MiscContainer());
    this.m_proxyContainer = this.AddCategoryContainer(new ProxyContainer());
    if (!context.IsWpfPlatform()) this.m_pipContainer = this.AddCategoryContainer(new PIPContainer());

    // Must follow the creation of the categories, since the answer is written into them. An empty
    // answer and a failed request both end in LoadAppSettings({}), so that defaults show and
    // logging can still be added.
    this._TakeLatest(
      "settings",
      MobileVyl.Project.RequestApplicationQuery("Orvendel.Query.LoadAppSettings", {}),
      (settings) => this.LoadAppSettings(settings ?? {}),
      () => this.LoadAppSettings({}),
    );
  }
  override OnUnload(): void {
    // What has to be told or saved on leaving is not done here but in _OnDestroy of PIPContainer
    // and ProxyContainer.
    this.GetContainerView().RemoveAllViews();
  }

  /** Below the one added last. */
  AddCategoryContainer<Category extends CategoryContainer>(category: Category): Category {
    // The cast holds only after OnLoad has created the scroll view; no category can be added
    // earlier.
    const scrollView = this.m_scrollContainer as MobileVylUiVerticalScrollView;
    category.AlignLeftToLeft(scrollView);
    category.AlignRightToRight(scrollView);
    // The first category has none above it and hangs on the top of the scroll view instead.
    if (this.m_lastCategoryContainer) category.AlignTopToBottom(this.m_lastCategoryContainer, margin);
    else category.AlignTopToTop(scrollView, margin);
    scrollView.AddView(category);
    this.m_lastCategoryContainer = category;
    return category;
  }

  /** Whatever is missing shows by its default. */
  LoadAppSettings(settings: AppSettings): void {
    this.m_displayContainer?.LoadSettings(settings.display);
    this.m_redlinesContainer?.LoadSettings(settings.redlines);
    this.m_directionsContainer?.LoadSettings(settings.directions);
    this.m_miscContainer?.LoadSettings(settings.misc);
    this.m_proxyContainer?.LoadSettings(settings.proxy);
    // Logging depends on the category above it: on WPF, where PIPContainer is not created, there
    // is no logging either, whatever the language.
    if (this.m_pipContainer) {
      this.m_pipContainer.LoadSettings(settings.pip);
      this._AddLogging(settings.logging);
    }
    this.m_scrollContainer?.FlashScrollIndicators();
  }
  /**
   * The language is asked for only now, so the settings are at hand when the container is built
   * and can be loaded into it at once.
   */
  private _AddLogging(settings: LoadedSettings): void {
    const language = MobileVyl.AbstractUiState.GetValue("Orvendel.UiState.Language", "");
    this._TakeLatest("language", language, (code) => {
      // For "de", say, nothing is added and m_loggingContainer stays null. The list is typed as
      // unknown so that includes takes whatever the state holds.
      if (!languagesWithLogging.includes(code)) return;
      this.m_loggingContainer = this.AddCategoryContainer(new LoggingContainer());
      this.m_loggingContainer.LoadSettings(settings);
    });
  }
}
