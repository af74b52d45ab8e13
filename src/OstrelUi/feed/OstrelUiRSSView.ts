/** The articles of news feeds, the latest ones on top. An article opens in a web view, under a toolbar that leads back. */
import { ButtonState } from "../../framework/bridge/enums.ts";
import { LOGI } from "../../framework/bridge/log.ts";
import {
  MobileVylUiButton,
  MobileVylUiContainerView,
  MobileVylUiListView,
  MobileVylUiResourcePath,
  type MobileVylUiView,
  MobileVylUiWebView,
  MobileVylUiWebViewContainer,
} from "../../framework/ui.ts";
import { Messenger } from "../../MobileUtils/Messenger.ts";
import { type Article, RSSFeedHandler } from "../../MobileUtils/RSSFeedHandler.ts";
import { LayoutScheme } from "../schemes/LayoutScheme.ts";
import type { ToolbarBase, ToolbarItem } from "../toolbars/ToolbarBase.ts";
import { MobileVylUiSpinnerView } from "../widgets/MobileVylUiSpinnerView.ts";
import { ItemContainerView } from "./ItemContainerView.ts";
import { type FeedTheme, RSSBackButton } from "./RSSBackButton.ts";

type ToolbarClass = new (
  title: string,
  leftItems: ToolbarItem[],
  rightItems: ToolbarItem[] | null,
  isTopToolbar: boolean,
) => ToolbarBase;

interface RefreshButtonOptions {
  iconName?: string | null;
  iconSize?: number | null;
  iconColor1?: number | null;
  iconColor2?: number | null;
}

const defaultTheme: FeedTheme = {
  foregroundColor: 0xffffffff,
  listItemBackgroundColor: 0xf8f8ffff,
  activeForegroundColor: 0x008be1ff,
  disabledForegroundColor: 0x677480ff,
};
const rowHeight = 80;

export class OstrelUiRSSView extends MobileVylUiContainerView {
  declare readonly m_sources: readonly string[];
  declare readonly m_toolbarClass: ToolbarClass;
  /** The screen's own. Without one the refresh button stands over the list. */
  declare readonly m_outerToolbar: ToolbarBase | null;
  declare readonly m_theme: FeedTheme;
  declare readonly loginUser: boolean;
  declare readonly m_list: MobileVylUiListView;
  /** In the order in which they came. */
  declare items: Article[];
  declare loginUrl: string;
  declare loggedInOnce: boolean;
  declare articleTitle: string;
  declare m_spinner: MobileVylUiSpinnerView | null;
  /** A refresh has its own: answers to an earlier one are dropped. */
  declare m_handler: RSSFeedHandler | null;
  declare m_articleToolbar: ToolbarBase | null;
  declare m_webViewContainer: MobileVylUiWebViewContainer | null;

  /** With `loginUser` the first article is opened through the sign-in page. */
  constructor(
    feedString: readonly string[],
    webViewToolBar: ToolbarClass,
    currentToolbar?: ToolbarBase | null,
    refreshButtonOptions?: RefreshButtonOptions | null,
    theme?: FeedTheme | null,
    loginUser?: boolean,
  ) {
    super();
    this.loginUser = loginUser === true;
    this.m_theme = theme ?? defaultTheme;
    this.m_sources = feedString;
    this.m_outerToolbar = currentToolbar ?? null;
    this.m_toolbarClass = webViewToolBar;
    const refresh = this.makeUpdateButton(refreshButtonOptions);
    this.m_list = this._AddList(this.m_outerToolbar ?? refresh);
    this._UntilEnd(() => this._End());
    this.UpdateRSSFeed();
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.items = [];
    this.loginUrl = "";
    this.loggedInOnce = false;
    this.articleTitle = "";
    this.m_spinner = null;
    this.m_handler = null;
    this.m_articleToolbar = null;
    this.m_webViewContainer = null;
  }
  private _End(): void {
    this.m_handler?.Detach();
    // It may lie in the screen's toolbar, which stays.
    if (this.m_articleToolbar) this.m_outerToolbar?.RemoveView(this.m_articleToolbar);
  }

  makeUpdateButton(options?: RefreshButtonOptions | null): MobileVylUiButton {
    const size = options?.iconSize ?? 24;
    const usual = options?.iconColor1 ?? this.m_theme.foregroundColor;
    const active = options?.iconColor2 ?? this.m_theme.activeForegroundColor;
    const button = new MobileVylUiButton();
    button.SetIcon(new MobileVylUiResourcePath(options?.iconName ?? "trash.png"), usual, size, size);
    button.SetWidth(size);
    button.OnApplyStyle((state) => {
      if (state !== ButtonState.Disabled)
        button.GetIconView()?.SetIconColor(state === ButtonState.Normal ? usual : active);
    });
    button.OnPressed(() => this.updateButtonPressed());
    if (this.m_outerToolbar) this.m_outerToolbar.SetRightItems([button], 10);
    else {
      button.SetHeight(size);
      button.TopEdgeMidpoint().Align(this.TopEdgeMidpoint());
      this.AddView(button);
    }
    return button;
  }
  private _AddList(above: MobileVylUiView): MobileVylUiListView {
    const { MediumMargin: margin } = LayoutScheme.current;
    const list = new MobileVylUiListView();
    list.SelectItemsOnViewPressGesture = true;
    list.ToggleItemSelectionOnViewPressGesture = true;
    list.DeselectPreviousSelectionOnViewPressGesture = true;
    list.SetRowHeight(rowHeight);
    list.CreateItemView = () => this.CreateItemView();
    list.ConfigureItemView = (view, position) => this.ConfigureItemView(view as ItemContainerView, position);
    list.OnItemSelected = (position) => this.OnItemSelected(position);
    list.AlignLeftToLeft(this, margin);
    list.AlignRightToRight(this, margin);
    list.AlignTopToBottom(above, margin);
    list.AlignBottomToBottom(this);
    this.AddView(list);
    return list;
  }

  // The feeds.

  updateButtonPressed(): void {
    this.UpdateRSSFeed();
  }
  UpdateRSSFeed(): void {
    this.items = [];
    // What has the row of a selected article now must open at its first press.
    this.m_list.ResetSelection();
    this.m_list.SetItemCount(0);
    this._ShowSpinner();
    this.m_handler?.Detach();
    const handler = new RSSFeedHandler(Messenger.global);
    this.m_handler = handler;
    if (this.loginUser) handler.GetLoginUrl((data) => this.GetLoginUrl(data));
    for (const source of this.m_sources) {
      handler.GetFeedData(
        source,
        (data) => this.receiveData(data),
        (error) => this.handleError(error),
      );
    }
  }
  GetLoginUrl({ loginUrl }: { loginUrl: string }): void {
    this.loginUrl = loginUrl;
    this.loggedInOnce = false;
  }
  /** For owners that open several addresses through the sign-in page. */
  appendLoginUrl(loginUrl: string, addresses: readonly string[]): string[] {
    return addresses.map((address) => loginUrl + address);
  }
  /** A feed without news may come without a list. */
  receiveData(data?: { articles?: Article[] | null } | null): void {
    this._RemoveSpinner();
    this.items.push(...(data?.articles ?? []));
    this.m_list.SetItemCount(this.items.length);
  }
  handleError(error: unknown): void {
    this._RemoveSpinner();
    LOGI("error Occured");
    LOGI(JSON.stringify(error));
  }
  private _ShowSpinner(): void {
    if (this.m_spinner) return;
    const spinner = new MobileVylUiSpinnerView();
    spinner.GetWidthFromPlatformTarget();
    spinner.GetHeightFromPlatformTarget();
    spinner.SetDark(true);
    spinner.Midpoint().Align(this.Midpoint());
    this.AddView(spinner);
    spinner.StartAnimating();
    this.m_spinner = spinner;
  }
  private _RemoveSpinner(): void {
    if (!this.m_spinner) return;
    this.m_spinner.StopAnimating();
    this.RemoveView(this.m_spinner);
    this.m_spinner = null;
  }

  // The rows. The last article has the first one.

  CreateItemView(): ItemContainerView {
    return new ItemContainerView(this.m_theme);
  }
  ConfigureItemView(view: ItemContainerView, position: number): void {
    const article = this.items.at(-1 - position);
    if (!article) {
      LOGI(`Request (${position}) beyond bounds (${this.items.length})!`);
      return;
    }
    view.ShowArticle(article);
    view.Configure({ border: { width: 1, color: 0x000000ff } });
  }

  // An article.

  OnItemSelected(position: number): void {
    const article = this.items.at(-1 - position);
    if (!article) return;
    this.OnPageBack();
    this.articleTitle = article.title;
    const toolbar = this.ConfigureToolbarForPage("Back", "return to feed");
    const container = new MobileVylUiWebViewContainer();
    container.SetBackgroundColor(this.m_theme.foregroundColor);
    const top = this.m_outerToolbar ? this.LeftTopCorner() : toolbar.LeftBottomCorner();
    container.LeftTopCorner().Align(top);
    container.RightBottomCorner().Align(this.RightBottomCorner());
    this.AddView(container);
    this.m_webViewContainer = container;
    const page = MobileVylUiWebView.GetPreloadedWebView(0);
    page.SetBackgroundColor(this.m_theme.foregroundColor);
    page.LoadWebPage(this._FindAddress(article.link));
    page.FitInView(container);
  }
  /** While there is no sign-in page, articles open without it. */
  private _FindAddress(link: string): string {
    if (!this.loginUser || this.loggedInOnce || !this.loginUrl) return link;
    const escaped = encodeURIComponent(link);
    LOGI(`ESCAPED_URL${escaped}`);
    this.loggedInOnce = true;
    return this.loginUrl + escaped;
  }
  ConfigureToolbarForPage(pageName: string, tipText: string): ToolbarBase {
    const back = new RSSBackButton(this.m_theme, pageName, tipText);
    back.OnPressed(() => this.OnPageBack());
    back.SetWidth(100);
    const toolbar = new this.m_toolbarClass(this.articleTitle, [back], null, true);
    if (this.m_outerToolbar) toolbar.FitInView(this.m_outerToolbar);
    else toolbar.Attach(this);
    this.m_articleToolbar = toolbar;
    return toolbar;
  }
  OnPageBack(): void {
    this.UnloadWebView();
    if (this.m_articleToolbar) (this.m_outerToolbar ?? this).RemoveView(this.m_articleToolbar);
    this.m_articleToolbar = null;
  }
  UnloadWebView(): void {
    if (this.m_webViewContainer) this.RemoveView(this.m_webViewContainer);
    this.m_webViewContainer = null;
  }
}
