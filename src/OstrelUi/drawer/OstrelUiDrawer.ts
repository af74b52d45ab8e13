/**
 * The kit's own drawer: a panel that slides in at the lower, upper or right edge of a container and shows one of its panes. Beside
 * its handle stands a strip of tabs, one for each pane; it follows the finger on any of these. The app has another one, whose
 * layout files ask for "ConfigurableDrawer".
 */
import { Cursor } from "../../framework/bridge/enums.ts";
import { attempt, LOGI, LOGW } from "../../framework/bridge/log.ts";
import { MobileVylUiContainerView, MobileVylUiContext, type MobileVylUiView } from "../../framework/ui.ts";
import { DeviceIsPhone } from "../device.ts";
import { l10n } from "../text/l10n.ts";
import { createStripImage, getDrawerIcon, getScreen } from "./EdgeDrawerBase.ts";
import { type Edge, edges, join } from "./edges.ts";
import { type KitDrawerPane, KitDrawerSizing } from "./KitDrawerSizing.ts";
import * as looks from "./looks.ts";
import { MobileVylUiDrawerButton } from "./MobileVylUiDrawerButton.ts";

/**
 * Without arguments, because the layout control creates a registered pane with a bare new and sets
 * its id afterwards.
 */
export type DrawerPaneClass = new () => KitDrawerPane;

/**
 * Looked up by position in _GetEdge. The empty entry at 1 has no edge of its own, so _GetEdge
 * falls back to the lower one there.
 */
const edgesByPosition = [edges.bottom, null, edges.top, edges.right];
const lineColor = 0xffffffa5;

/**
 * Attaching builds the handle and the strip once; the tabs inside the strip are thrown away and
 * made again by _SetupSelectorPane whenever the selection, the panes or the open state change.
 * Changes of depth pass through _Reveal, which keeps the handle's icon in step. Until _Attach has
 * set m_settings the views of the strip don't exist, so methods that may run earlier test that
 * field first.
 */
export class OstrelUiDrawer extends KitDrawerSizing {
  static readonly position = looks.position;
  static readonly settings = looks.settings;
  /** By class id, for the layout files. */
  static readonly m_registeredPanes = new Map<string, DrawerPaneClass>();
  /**
   * A class id that is registered again replaces the earlier class. Registration has to come
   * before the layout control is constructed, as that skips ids it doesn't find.
   */
  static RegisterDrawerPane(classId: string, constructor: DrawerPaneClass): void {
    OstrelUiDrawer.m_registeredPanes.set(classId, constructor);
  }

  /** Null while it stands at no edge. */
  declare m_settings: looks.DrawerSettings | null;
  /**
   * Taken off the usual distance between the strip and the start of its edge, so a phone's strip
   * stands 20 nearer to that start.
   */
  declare m_edgeInsetOffset: number;
  declare m_showTabWhenClosed: boolean;

  /**
   * From here to m_endEdge the fields are filled at the end of _CreateStrip and are undefined
   * before that.
   */
  declare m_handle: MobileVylUiDrawerButton;
  declare m_handleBackground: MobileVylUiContainerView;
  declare m_handleStartCap: MobileVylUiView;
  declare m_handleEndCap: MobileVylUiView;
  declare m_selectorPane: MobileVylUiContainerView;
  declare m_selectorPaneBackground: MobileVylUiContainerView;
  declare m_startEdge: MobileVylUiView;
  declare m_handleEdge: MobileVylUiView;
  declare m_endEdge: MobileVylUiView;
  /** Of a phone's lower drawer. */
  declare m_backgroundShade: MobileVylUiView | null;
  /** By pane; none while tabs don't show. */
  declare m_selectorItems: MobileVylUiDrawerButton[];

  /** With both arguments it is attached at once. */
  constructor(position?: number, container?: MobileVylUiContainerView) {
    super();
    // Compared with undefined because 0 is a usable position: edgesByPosition has the lower edge
    // there.
    if (position !== undefined && container) this._Attach(position, container);
    const screen = getScreen();
    // Of the reported rectangle just the size matters. A drawer that isn't attached yet listens as
    // well, but _OnAppWindowResize ignores the report until m_settings is set.
    const follow = (_left: number, _top: number, width: number, height: number) =>
      this._OnAppWindowResize(width, height);
    if (screen) this._ListenTo(screen, "ELC", follow);
  }
  override _SetDefaults(): void {
    super._SetDefaults();
    const isPhone = DeviceIsPhone();
    this.m_settings = null;
    this.m_edgeInsetOffset = isPhone ? 20 : 0;
    this.m_showTabWhenClosed = !isPhone;
    this.m_backgroundShade = null;
    this.m_selectorItems = [];
  }
  override _GetEdge(): Edge {
    return edgesByPosition[this.m_position] ?? edges.bottom;
  }
  protected override _GetPanesNeighbour(): MobileVylUiView | null {
    // Gives null before attaching, when there is no strip yet that panes could stand beside.
    return this.m_settings && this.m_selectorPane;
  }
  protected override _RebuildTabs(): void {
    this._SetupSelectorPane();
  }

  // Attaching. Here sizes are those of the drawer, with its tabs.

  AttachToBottomEdge(container: MobileVylUiContainerView, minSize?: number, maxSize?: number): void {
    this._Attach(looks.position.bottom, container, minSize, maxSize);
  }
  AttachToTopEdge(container: MobileVylUiContainerView, minSize?: number, maxSize?: number): void {
    this._Attach(looks.position.top, container, minSize, maxSize);
  }
  AttachToRightEdge(container: MobileVylUiContainerView, minSize?: number, maxSize?: number): void {
    this._Attach(looks.position.right, container, minSize, maxSize);
  }
  /**
   * An unknown position is logged and leaves the drawer as it was. Otherwise the position must be
   * set before the strip is made, since _GetEdge reads it, and the strip must exist before
   * _Reveal, which puts the icon on the handle. Sizes that are left out keep their defaults.
   */
  _Attach(position: number, container: MobileVylUiContainerView, minSize?: number, maxSize?: number): void {
    const settings = looks.settings[position];
    if (!settings) {
      LOGW(`No drawer stands at the position ${position}`);
      return;
    }
    this.m_position = position;
    this.m_settings = settings;
    if (minSize !== undefined) this.m_minSize = minSize;
    if (maxSize !== undefined) this.m_maxSize = maxSize;
    // At the top of an iOS screen the closed drawer has to reach past the status bar. With a
    // reveal of 48 and a bar of 20, for example, it shows 68.
    if (this._GetEdge() === edges.top && this.IsIosPlatform()) {
      this.m_minReveal += MobileVylUiContext.GetContext().GetApplicationStatusBarHeightIos();
    }
    this._CreateStrip(settings);
    this._FollowContainer(container);
    this._Reveal(this.m_minReveal);
    container.AddView(this);
  }

  /**
   * The pane for the tabs is the anchor: caps, background and handle are joined to it along the
   * edge, so _FitStrip can move the whole strip by changing the pane's inset. At the upper edge
   * the pane is centred instead and isn't moved.
   */
  private _CreateStrip(settings: looks.DrawerSettings): void {
    const edge = this._GetEdge();
    const capInset = looks.getCapInset();
    const pane = new MobileVylUiContainerView();
    pane.SetPlatformTargetId("SelectorPane");
    pane.SetDimensions(looks.buttonSize, looks.buttonSize);
    if (edge === edges.top) {
      pane.BottomEdgeMidpoint().Align(this.BottomEdgeMidpoint());
    } else {
      join(edge, pane, "start", this, "start");
      join(edge, pane, "inner", this, "inner", 1);
    }
    const startCap = createStripImage(settings.startCapImage, settings.capWidth, settings.capHeight);
    join(edge, startCap, "end", pane, "start", -capInset);
    const endCap = createStripImage(settings.endCapImage, settings.capWidth, settings.capHeight);
    join(edge, endCap, "start", pane, "end", -capInset);
    for (const cap of [startCap, endCap]) join(edge, cap, "inner", this, "inner", -1);

    const background = new MobileVylUiContainerView();
    background.SetBackgroundColor(0x4d575fff);
    join(edge, background, "start", pane, "start", capInset);
    join(edge, background, "end", pane, "end", capInset);
    join(edge, background, "inner", pane, "inner");
    join(edge, background, "outer", pane, "outer");
    const lines = this._CreateLines(startCap, background, endCap, lineColor);

    const handle = new MobileVylUiDrawerButton();
    handle.SetPlatformTargetId("Btn_Handle");
    join(edge, handle, "end", pane, "start");
    join(edge, handle, "inner", pane, "inner");
    // The handle toggles the drawer by its press gesture. Below it gets the drag handler without a
    // press callback, so lifting the finger there settles the drag and doesn't toggle a second
    // time.
    handle.OnPressGesture = () => this._OnHandlePress();
    handle.RegisterPlatformTargetPressGestureListener();
    const handleBackground = new MobileVylUiContainerView();
    handleBackground.SetDimensions(looks.handleSize, looks.handleSize);
    handleBackground.SetBackgroundColor(0x2a2f34ff);
    handleBackground.SetCornerRadius(3);
    handleBackground.SetBorderWidth(1);
    handleBackground.SetBorderColor(lineColor);
    handleBackground.Midpoint().Align(handle.Midpoint());

    const cursor = edge === edges.right ? Cursor.SizeWE : Cursor.SizeNS;
    for (const view of [handle, pane]) view.SetCursor(cursor);
    // The drag works on the handle, both caps and the gaps between tabs. Tabs come and go, so
    // _CreateTabs gives them the same handler when it makes them.
    for (const view of [handle, startCap, pane, endCap]) this._AddOpenCloseResizeHandler(view);
    if (edge === edges.bottom && DeviceIsPhone()) this._AddShade();
    for (const view of [startCap, endCap, background, pane, ...lines, handleBackground, handle]) {
      this.AddView(view);
    }
    this.m_selectorPane = pane;
    this.m_selectorPaneBackground = background;
    this.m_handleStartCap = startCap;
    this.m_handleEndCap = endCap;
    [this.m_startEdge, this.m_handleEdge, this.m_endEdge] = lines;
    this.m_handle = handle;
    this.m_handleBackground = handleBackground;
    // Has to follow the assignments above, because it reads m_selectorPane and m_handle. There are
    // no tabs yet, so the strip gets its shortest length.
    this._FitStrip();
  }
  private _AddShade(): void {
    const shade = new MobileVylUiContainerView();
    shade.SetBackgroundColor(0x000000d8);
    // The shade is there for the eye alone and must not take touches meant for the views around
    // it.
    shade.SetDisablePointerEvents();
    shade.SetHeight(100);
    shade.AlignLeftToLeft(this);
    shade.AlignRightToRight(this);
    shade.AlignTopToTop(this, -20);
    this.AddView(shade);
    this.m_backgroundShade = shade;
  }

  // The handle.

  _OnHandlePress(): void {
    const isClosed = this._IsDrawerClosed();
    LOGI(`The drawer's handle ${isClosed ? "opens" : "closes"} it`);
    // Both ways end in _SetupSelectorPane, so tabs that hide with a closed drawer appear or vanish
    // with the press.
    if (isClosed) this.Open();
    else this.Close();
  }
  HideHandle(): void {
    this.m_handle.Hide();
    this.m_handleBackground.Hide();
  }
  ShowHandle(): void {
    this.m_handle.Show();
    this.m_handleBackground.Show();
  }
  /**
   * Runs for every step of a drag as well as for opening and closing. The depth is changed first,
   * so that the question whether the drawer is closed is answered for the new depth.
   */
  protected override _Reveal(depth: number): void {
    super._Reveal(depth);
    if (!this.m_settings) return;
    const { handleClosedImage, handleOpenedImage } = this.m_settings;
    const isClosed = this._IsDrawerClosed();
    const image = isClosed ? handleClosedImage : handleOpenedImage;
    // Most steps of a drag don't change between open and closed. Comparing the image spares the
    // handle a new icon view for each of them.
    if (image === this.m_handle.iconPath) return;
    this.m_handle.SetTooltip(isClosed ? l10n.TOOLTIP_OpenDrawer : l10n.TOOLTIP_CloseDrawer);
    this.m_handle.SetIconPath(image, null, looks.handleIconSize, looks.handleIconSize);
  }

  // Tabs.

  ShowTabWhenClosed(): void {
    this._SetShowTabWhenClosed(true);
  }
  HideTabWhenClosed(): void {
    this._SetShowTabWhenClosed(false);
  }
  private _SetShowTabWhenClosed(isShown: boolean): void {
    if (isShown === this.m_showTabWhenClosed) return;
    this.m_showTabWhenClosed = isShown;
    this._SetupSelectorPane();
  }

  /**
   * Builds the tabs from nothing, so callers needn't track what changed. If a finger was on one of
   * the old tabs, _SettleDrag at the end may open or close the drawer and so come back here; that
   * ends after one round, because the new tabs aren't held and the pointer id is already cleared.
   */
  _SetupSelectorPane(): void {
    if (!this.m_settings) return;
    if (this.m_disableSelectorPane) {
      LOGI("The drawer shows no tabs");
      this._ShowStrip(false);
      return;
    }
    // Must be asked before the tabs are removed, as the answer comes from the old views.
    const isHeld = this.m_selectorItems.some((tab) => tab._IsPointerDown());
    this.m_selectorPane.RemoveAllViews();
    this.m_selectorItems = [];
    const isShown = this.m_showTabWhenClosed || !this._IsDrawerClosed();
    this._ShowStrip(isShown);
    if (isShown) this._CreateTabs(this.m_settings);
    // The length is computed from m_selectorItems, so this has to wait until the tabs are made.
    this._FitStrip();
    // Nobody hears any more of a finger on a tab that is gone.
    if (isHeld) this._SettleDrag();
  }
  /**
   * The handle is left out on purpose of this list: it stays usable when the tabs are hidden, and
   * HideHandle deals with it separately. The shade may be null, hence the optional calls.
   */
  private _ShowStrip(isShown: boolean): void {
    const views = [
      this.m_handleStartCap,
      this.m_selectorPane,
      this.m_selectorPaneBackground,
      this.m_handleEndCap,
      this.m_startEdge,
      this.m_handleEdge,
      this.m_endEdge,
      this.m_backgroundShade,
    ];
    for (const view of views) {
      if (isShown) view?.Show();
      else view?.Hide();
    }
  }
  /**
   * Tabs follow the order of m_items and are chained, each to the one before. With a button of 48
   * and a spacing of 8 they start at 8, 64 and 120. A single marker is shared and centred on the
   * selected tab.
   */
  private _CreateTabs(settings: looks.DrawerSettings): void {
    const edge = this._GetEdge();
    const marker = createStripImage(
      settings.selectedBackgroundImage,
      settings.selectedBackgroundWidth,
      settings.selectedBackgroundHeight,
    );
    marker.SetDisablePointerEvents();
    this.m_selectorPane.AddView(marker);
    for (const pane of this.m_items) {
      const tab = new MobileVylUiDrawerButton();
      const isSelected = pane === this._selectedItem;
      const icon = getDrawerIcon(pane);
      if (icon) {
        tab.SetIconPath(icon, isSelected ? this.m_selectedIconColor : this.m_unselectedIconColor);
        tab.SetPlatformTargetId(`Button_${icon}`);
        if (pane.m_drawerTooltip) tab.SetTooltip(pane.m_drawerTooltip);
      } else {
        // A pane without an icon still gets a tab that can be pressed, as a grey square. It takes
        // no hover colour, since its iconPath stays null.
        tab.SetBackgroundColor(0x808080ff);
      }
      const previous = this.m_selectorItems.at(-1);
      if (previous) join(edge, tab, "start", previous, "end", looks.itemSpacing);
      else join(edge, tab, "start", this.m_selectorPane, "start", looks.itemSpacing);
      join(edge, tab, "inner", this.m_selectorPane, "inner");
      // The callback holds the pane and not its index, so it still means the right one after tabs
      // were rebuilt or panes removed during the touch.
      this._AddOpenCloseResizeHandler(tab, () => this._OnTabPress(pane));
      if (isSelected) marker.Midpoint().Align(tab.Midpoint());
      this.m_selectorPane.AddView(tab);
      this.m_selectorItems.push(tab);
    }
    // With nothing selected the marker was never aligned to a tab and would have no proper place.
    if (!this.m_items.some((pane) => pane === this._selectedItem)) marker.Hide();
  }
  /** On a short edge the strip moves towards its start, so that all tabs stay in reach. */
  private _FitStrip(): void {
    const edge = this._GetEdge();
    const { buttonSize, itemSpacing, capSmallSize } = looks;
    const count = this.m_selectorItems.length;
    // One more gap than there are tabs: three of 48 with gaps of 8 give 176, and none gives 8.
    const length = buttonSize * count + itemSpacing * (count + 1);
    this.m_selectorPane[`Set${edge.length}`](length);
    const handleInset = edge === edges.bottom && DeviceIsPhone() ? 0 : itemSpacing;
    if (edge === edges.top) {
      // In the middle of the drawer, unless it would lie on a tab there.
      const inset = count > 0 ? handleInset : -(buttonSize + length) / 2;
      // Without tabs the strip is 8 long and centred, so an inset of -28 puts the right side of
      // the handle 24 past the middle, which is half of its 48.
      this.m_handle.SetRightInset(inset);
      return;
    }
    this.m_handle[`Set${edge.end}Inset`](handleInset);
    const usual = looks.edgeInset - this.m_edgeInsetOffset + capSmallSize - looks.getCapInset();
    // No screen, or one that reports a length of 0, counts as endless, so that the usual inset
    // applies.
    const room = getScreen()?.[`Get${edge.length}`]() || Number.POSITIVE_INFINITY;
    // Room for the handle, which stands before the strip, wins over room for the tabs. On an edge
    // of 200 three tabs leave at most 24, yet the inset stays 56, from a button of 48 and a gap of
    // 8.
    const inset = Math.max(Math.min(usual, room - length - capSmallSize), buttonSize + handleInset);
    this.m_selectorPane[`Set${edge.start}Inset`](inset);
  }
  override _OnAppWindowResize(width: number, height: number): void {
    if (!this.m_settings) return;
    // Comes first because it may change the depth to suit the new maximum; the strip is then
    // fitted to the new length of the edge.
    super._OnAppWindowResize(width, height);
    this._FitStrip();
  }
  /**
   * Reached when a finger lifts without having dragged, and on Android after a drag too, which is
   * why drawerDragged is tested here. The pane is selected before its hook runs, and the hook also
   * runs for a pane that was already selected.
   */
  private _OnTabPress(pane: KitDrawerPane): void {
    LOGI("A tab of the drawer is pressed");
    // What was dragged shut stays shut.
    if (this._IsDrawerClosed() && !this.drawerDragged) this.Open();
    this.SelectDrawerItem(pane);
    attempt("a pane's OnDrawerItemSelected", () => pane.OnDrawerItemSelected?.());
  }

  // Panes.

  /** Destroys the pane. One that was selected is replaced by its neighbour. */
  RemoveDrawerItem(view: MobileVylUiView): this {
    this.RemoveItem(view, true);
    this._SetupSelectorPane();
    // Closed before it is hidden, so that a later Show brings back a closed drawer and not an
    // open, empty one.
    if (this.m_items.length === 0 && this.m_autoCloseAndHideOnEmpty) this.Close().Hide();
    return this;
  }
  override SelectDrawerItem(item?: MobileVylUiView | null): void {
    // The tabs are made anew just when SelectItem reports a result, so a selection that comes to
    // nothing leaves them alone.
    if (this.SelectItem(item)) this._SetupSelectorPane();
  }
  SelectDrawerItemAtIndex(index: number): void {
    if (this.SelectItemAtIndex(index)) this._SetupSelectorPane();
  }
  IsDrawerItemSelected(item: MobileVylUiView): boolean {
    return item === this._selectedItem;
  }
  /** A container without anything in it has nothing to show. */
  _IsAtLeastOneItemPopulated(): boolean {
    // A pane that is no container counts as populated, since its contents can't be asked for. One
    // such pane, or one container with a view in it, is enough.
    return this.m_items.some(
      (pane) => !(pane instanceof MobileVylUiContainerView) || pane.GetViews().length > 0,
    );
  }
  ShowIfNotEmpty(): void {
    // Shows but never hides: a drawer that is visible already stays so even when its panes are
    // empty.
    if (this._IsAtLeastOneItemPopulated()) this.Show();
  }
}
