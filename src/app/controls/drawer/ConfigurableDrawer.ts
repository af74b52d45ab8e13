/**
 * The control by which a screen's layout file has a drawer. Whoever brings a pane takes the control from the frontstage, as
 * `findDrawer` does.
 */
import { patience } from "../../../framework/bridge/inTime.ts";
import { LOGW } from "../../../framework/bridge/log.ts";
import type { MessageHandlerFunction } from "../../../framework/bridge/MessageManager.ts";
import { ConfigurableUiControl, type IConfigurableCreateInfo } from "../../../framework/screens/index.ts";
import type { MobileVylUiContainerView, MobileVylUiView } from "../../../framework/ui.ts";
import { MVC_PROGRESS_CHANGESETS_DOWNLOAD, MVC_RESPONSE_CHANGESETS_DOWNLOAD } from "../../../gen/messages.ts";
import { whenSessionEnds } from "../../../OstrelUi/services/session.ts";
import { ProgressBar } from "../../widgets/ProgressBar.ts";
import { type DrawerPane, MobileVylUiDrawer } from "./MobileVylUiDrawer.ts";

/** From the layout file. Sizes are a pane's. */
interface DrawerOptions {
  position?: "top" | "right" | "bottom";
  minSize?: number;
  maxSize?: number;
  disableSelectorPane?: boolean;
  stretching?: boolean;
  draggable?: boolean;
  alwaysShowSelectorPane?: boolean;
  swipeClose?: boolean;
  icon?: string;
}

const attachTo = {
  top: "AttachToTopEdge",
  right: "AttachToRightEdge",
  bottom: "AttachToBottomEdge",
} as const;

export class ConfigurableDrawer extends ConfigurableUiControl {
  /** Beside the control, in the same container. */
  declare readonly m_drawer: MobileVylUiDrawer;
  declare readonly m_progressBar: ProgressBar;
  declare readonly boundProgressHandler: MessageHandlerFunction;
  declare readonly boundResponseHandler: MessageHandlerFunction;

  constructor(
    info: IConfigurableCreateInfo,
    container: MobileVylUiContainerView,
    options: DrawerOptions = {},
  ) {
    super(info, container, options);
    this.LeftTopCorner().Align(container.LeftTopCorner());
    this.RightBottomCorner().Align(container.RightBottomCorner());
    this.SetBackgroundColor(0);
    this.SetDisablePointerEvents();

    this.m_progressBar = new ProgressBar(container);
    // Nothing beneath it can be pressed, and the host may fall silent before it is done.
    let stopWaiting = () => {};
    this.boundProgressHandler = (message) => {
      const { message: text, progress } = message.GetData() ?? {};
      this.m_progressBar.AddAndShow(text, progress);
      stopWaiting();
      stopWaiting = this._CallLater(() => this.m_progressBar.RemoveAndHide(), patience.work);
    };
    this.boundResponseHandler = () => this.m_progressBar.RemoveAndHide();
    this._ListenToMessages(MVC_PROGRESS_CHANGESETS_DOWNLOAD, this.boundProgressHandler);
    this._ListenToMessages(MVC_RESPONSE_CHANGESETS_DOWNLOAD, this.boundResponseHandler);

    const drawer = new MobileVylUiDrawer();
    this.m_drawer = drawer;
    if (options.disableSelectorPane === true) drawer.DisableSelectorPane();
    if (options.icon) drawer.m_drawerIcon = options.icon;
    drawer.m_draggable = options.draggable !== false;
    if (options.stretching) drawer.EnableDrawerStetching();
    else drawer.DisableDrawerStetching();
    drawer.SetAlwaysShowSelectorPane(options.alwaysShowSelectorPane === true);
    drawer.SetSwipeClose(options.swipeClose === true);
    const attach = options.position && attachTo[options.position];
    if (attach) drawer[attach](container, options.minSize, options.maxSize);
    else LOGW(`The drawer "${info.id}" names no edge to stand at`);
    drawer.Hide();
    // Its screen may be kept, and the next user comes to it.
    this._UntilEnd(whenSessionEnds(() => this.RemoveAllDrawerItems()));
  }

  // Panes. See the drawer.

  AddDrawerItem(view: DrawerPane, autoSelect?: boolean): this {
    this.m_drawer.AddDrawerItem(view, autoSelect);
    return this;
  }
  /** The index says where the pane stands among the others; it is no position in the list. */
  InsertDrawerItemAtIndex(view: DrawerPane, index: number, autoSelect?: boolean): void {
    this.m_drawer.InsertDrawerItemAtIndex(view, index, autoSelect);
  }
  RemoveDrawerItem(view: MobileVylUiView, autoReplace?: boolean): this {
    this.m_drawer.RemoveDrawerItem(view, autoReplace);
    return this;
  }
  RemoveAllDrawerItems(): this {
    this.m_drawer.RemoveAllDrawerItems();
    return this;
  }
  SelectDrawerItem(view: MobileVylUiView): void {
    this.m_drawer.SelectDrawerItem(view);
  }
  SelectDrawerItemAtIndex(index: number): void {
    this.m_drawer.SelectDrawerItemAtIndex(index);
  }
  IsDrawerItemSelected(view: MobileVylUiView): boolean {
    return this.m_drawer.IsDrawerItemSelected(view);
  }
  GetActiveDrawerItem(): DrawerPane | undefined {
    return this.m_drawer.GetActiveItem();
  }

  // The drawer. Its control is never seen, so that showing and hiding are the drawer's, also when the frontstage is minimized.

  override Hide(): this {
    this.m_drawer.HideDrawer();
    return this;
  }
  override Show(): this {
    return this.ShowDrawer();
  }
  ShowDrawer(): this {
    this.m_drawer.ShowIfNotEmpty();
    this.m_drawer.BringToFront();
    return this;
  }
  ShowIfNotEmpty(): void {
    this.m_drawer.ShowIfNotEmpty();
  }
  /** Also when it is empty. */
  Open(): this {
    this.m_drawer.Show();
    this.m_drawer.Open();
    return this;
  }
  Close(): this {
    this.m_drawer.Close();
    return this;
  }
  IsOpen(): boolean {
    return !this.m_drawer._IsDrawerClosed();
  }
  /** How much of the screen it takes, with its tabs. Nothing while it is closed. */
  GetDepth(): number {
    return this.m_drawer.m_visible && this.IsOpen() ? -this.m_drawer._GetDrawerInset() : 0;
  }
  /** Somebody has opened it, and not the app by itself. */
  IsInUse(): boolean {
    return this.m_drawer.IsInUse();
  }
  SetMinMaxSizes(minViewSize?: number | null, maxViewSize?: number | null): this {
    this.m_drawer.SetMinMaxSizes(minViewSize, maxViewSize);
    return this;
  }
  DisableSelectorPane(): void {
    this.m_drawer.DisableSelectorPane();
  }
  EnableDrawerStetching(): void {
    this.m_drawer.EnableDrawerStetching();
  }
  DisableDrawerStetching(): void {
    this.m_drawer.DisableDrawerStetching();
  }
  override SetDrawerIcon(icon: string): void {
    this.m_drawer.SetDrawerIcon(icon);
  }
  override SetDrawerPriority(priority: number): void {
    this.m_drawer.SetDrawerPriority(priority);
  }
  OnLanguageChanged(): void {
    this.m_drawer.OnLanguageChanged();
  }

  override _OnDestroy(): void {
    // The container has it from its first showing on.
    if (!this.m_progressBar.GetParent()) this.m_progressBar._OnDestroy();
    super._OnDestroy();
  }
}
