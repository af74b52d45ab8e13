/**
 * A panel at the right, lower or upper edge of a screen, which slides in over it. It holds panes and shows one of them; a strip with a
 * handle and the panes' tabs stays in sight while it is closed.
 */
import { attempt } from "../../../framework/bridge/log.ts";
import {
  MobileVylUiContainerView,
  type MobileVylUiImageView,
  type MobileVylUiView,
} from "../../../framework/ui.ts";
import {
  createStripImage,
  getDrawerIcon,
  type DrawerPane as KitPane,
} from "../../../OstrelUi/drawer/EdgeDrawerBase.ts";
import { type Edge, join } from "../../../OstrelUi/drawer/edges.ts";
import { l10n } from "../../../OstrelUi/text/l10n.ts";
import { ColorScheme } from "../../schemes.ts";
import { setShown } from "../paneViews.ts";
import { MobileVylUiHandle, MobileVylUiTab } from "./buttons.ts";
import * as Drawer from "./configs.ts";
import { DrawerSizing } from "./DrawerSizing.ts";

/**
 * Holds an edge drawer's panes, the strip of tabs that picks among them and the handle that opens
 * and closes it, on top of inherited sizing and dragging. Attaching fixes the edge, builds handle
 * and strip, and places the drawer closed; the options that shape the strip have to be set before
 * that. Later changes of the panes lead to one update that rebuilds the tabs in the order of the
 * pane list, fits them to the room and marks the visible pane. Presses on the handle or a tab open
 * the drawer by hand, while pointers on the strip and tabs feed the inherited drag.
 */
export interface DrawerPane extends KitPane {
  /** The language has changed. */
  SetLocalizedText?(): unknown;
}

/**
 * The handle's usual distance from the start of the strip, and the most that _FitTabs gives it.
 */
const handleInset = 100;
/** Less than that, and icons cover each other. */
const smallestTab = 28;

export class MobileVylUiDrawer extends DrawerSizing {
  declare m_items: DrawerPane[];
  /** Also while the drawer is closed. */
  declare m_alwaysShowSelectorPane: boolean;

  declare m_handle: MobileVylUiHandle | null;
  /** By pane; none while tabs don't show. */
  declare m_selectorItems: MobileVylUiTab[];
  /**
   * Stays null for a drawer at the top or with the strip disabled. The caps, lines and marker
   * below are then never made, so check this before touching them.
   */
  declare m_selectorPane: MobileVylUiContainerView | null;
  declare m_handleStartCap: MobileVylUiImageView;
  declare m_handleEndCap: MobileVylUiImageView;
  declare m_itemBorderStart: MobileVylUiContainerView;
  declare m_tabBorder: MobileVylUiContainerView;
  declare m_itemBorderEnd: MobileVylUiContainerView;
  /**
   * One image for all tabs; _MarkTabOf moves it to the active one.
   */
  declare m_activeBackground: MobileVylUiImageView;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_alwaysShowSelectorPane = false;
    this.m_handle = null;
    this.m_selectorItems = [];
    this.m_selectorPane = null;
  }

  // Attaching. Sizes are those of a pane, without the tabs.

  AttachToBottomEdge(container: MobileVylUiContainerView, minSize?: number, maxSize?: number): void {
    this._Attach(Drawer.DRAWER_POSITION_BOTTOM, container, minSize, maxSize);
  }
  AttachToRightEdge(container: MobileVylUiContainerView, minSize?: number, maxSize?: number): void {
    this._Attach(Drawer.DRAWER_POSITION_RIGHT, container, minSize, maxSize);
  }
  AttachToTopEdge(container: MobileVylUiContainerView, minSize?: number, maxSize?: number): void {
    this._Attach(Drawer.DRAWER_POSITION_TOP, container, minSize, maxSize);
  }
  _Attach(position: number, container: MobileVylUiContainerView, minSize?: number, maxSize?: number): void {
    // The position comes first, since the configuration, the edge and the handle's place are all
    // derived from it.
    this.m_position = position;
    // The limits here include the strip, while _Place gets the bare pane sizes. If the strip were
    // 40 deep, a pane minimum of 300 would become 340. A size left out keeps the inherited limit.
    if (minSize !== undefined) this.m_minSize = minSize + this.m_tabSize;
    if (maxSize !== undefined) this.m_maxSize = maxSize + this.m_tabSize;
    this._SetupHandle();
    this._SetupSelectorPane();
    this._Place(container, minSize, maxSize);
    // Closed before it joins the container, so that it doesn't appear open first.
    this.Close();
    container.AddView(this);
    this.RequestLayoutChangedCallback();
  }
  private _GetConfig() {
    return Drawer.PositionConfigs[this.m_position];
  }
  /** A drawer at the top has no tabs. */
  private _GetStrip(): Edge | undefined {
    // Without an edge, the methods that build, place and fit tabs return early.
    return this.m_position === Drawer.DRAWER_POSITION_TOP ? undefined : this._GetEdge();
  }
  protected override _GetPanesNeighbour(): MobileVylUiView | null {
    return this.m_handle;
  }
  protected override _RebuildTabs(): void {
    this._UpdateSelectorPane();
  }

  // The handle.

  _SetupHandle(): void {
    // Has to exist before the strip, which is joined to the handle's end and isn't built without
    // it.
    const handle = new MobileVylUiHandle();
    if (this.m_position === Drawer.DRAWER_POSITION_RIGHT) {
      handle.AlignTopToTop(this, handleInset);
      handle.AlignLeftToLeft(this);
    } else if (this.m_position === Drawer.DRAWER_POSITION_TOP) {
      handle.BottomEdgeMidpoint().Align(this.BottomEdgeMidpoint());
    } else {
      handle.AlignLeftToLeft(this, handleInset);
      handle.AlignTopToTop(this);
    }
    handle.OnPressGesture = () => this._OnHandlePress();
    handle.RegisterPlatformTargetPressGestureListener();
    this.AddView(handle);
    this.m_handle = handle;
  }
  _UpdateHandleIcon(): void {
    const { HandleClosedImage, HandleOpenedImage } = this._GetConfig();
    // Read from the drawer's present depth, so call this after the drawer has moved, as Open and
    // Close do.
    const isClosed = this._IsDrawerClosed();
    this.m_handle?.SetHandleIcon(isClosed ? HandleClosedImage : HandleOpenedImage);
    this.m_handle?.SetTooltip(isClosed ? l10n.TOOLTIP_OpenDrawer : l10n.TOOLTIP_CloseDrawer);
  }
  _OnHandlePress(): void {
    if (this._IsDrawerClosed()) this._OpenByHand();
    else this.Close();
  }

  // The strip with the tabs.

  SetAlwaysShowSelectorPane(isShown: boolean): void {
    // Only remembered here; the strip follows at the next _UpdateSelectorPane.
    this.m_alwaysShowSelectorPane = isShown;
  }
  SetSwipeClose(isSet: boolean): void {
    this.m_swipeClose = isSet;
  }

  _SetupSelectorPane(): void {
    const strip = this._GetStrip();
    const handle = this.m_handle;
    // Checked while attaching, so disabling the strip later doesn't take away one that is already
    // built.
    if (this.m_disableSelectorPane || !strip || !handle) return;
    const config = this._GetConfig();
    const { DrawerInactiveButton, DrawerBorder } = ColorScheme.current;
    const createImage = (name: string, width: number, height: number) => {
      const image = createStripImage(name, width, height);
      image.SetDisablePointerEvents();
      return image;
    };

    const pane = new MobileVylUiContainerView();
    pane.SetPlatformTargetId("SelectorPane");
    pane.SetDimensions(Drawer.TabSize, Drawer.TabSize);
    pane.SetBackgroundColor(DrawerInactiveButton);
    join(strip, pane, "start", handle, "end", Drawer.HandleMargin);
    // Only the inner sides are joined, and the caps hang on the pane's two ends. When _FitTabs
    // changes the pane's length, the end cap moves along.
    join(strip, pane, "inner", this, "inner");
    const startCap = createImage(config.StartCapImage, config.CapWidth, config.CapHeight);
    join(strip, startCap, "end", pane, "start");
    join(strip, startCap, "outer", pane, "outer");
    const endCap = createImage(config.EndCapImage, config.CapWidth, config.CapHeight);
    join(strip, endCap, "start", pane, "end");
    join(strip, endCap, "outer", pane, "outer");
    const marker = createImage(config.ActiveTabImage, config.ActiveTabWidth, config.ActiveTabHeight);
    marker.Hide();
    const lines = this._CreateLines(startCap, pane, endCap, DrawerBorder);

    // Tabs are added later, one by one, and so come after the marker and lines.
    for (const view of [startCap, endCap, pane, marker, ...lines]) this.AddView(view);
    this.m_selectorPane = pane;
    this.m_handleStartCap = startCap;
    this.m_handleEndCap = endCap;
    this.m_activeBackground = marker;
    [this.m_itemBorderStart, this.m_tabBorder, this.m_itemBorderEnd] = lines;
    if (this.m_draggable) this._FollowPointersOn(pane);
  }
  private _FollowPointersOn(view: MobileVylUiView): void {
    // Down and up also get the view, because a mouse is captured and released on the very view it
    // pressed.
    view.OnPointerDown = (...pointer) => this._OnSelectorPanePointerDown(view, ...pointer);
    view.OnPointerMove = (...pointer) => this._OnSelectorPanePointerMove(...pointer);
    view.OnPointerUp = (...pointer) => this._OnSelectorPanePointerUp(view, ...pointer);
    // A cancelled pointer ends the drag like a lifted one; otherwise the drawer would stay halfway
    // and count as moving.
    view.OnPointerCancel = view.OnPointerUp;
  }

  /** After each change of the panes. */
  _UpdateSelectorPane(): void {
    const pane = this.m_selectorPane;
    if (this.m_disableSelectorPane || !pane) return;
    // While the drawer is closed and the strip isn't kept, the loop below runs over nothing, so
    // all tabs are removed.
    const isShown = this.m_alwaysShowSelectorPane || !this._IsDrawerClosed();
    setShown(pane, isShown);
    // A pane that stays keeps its tab, on which a finger may lie.
    const oldTabs = this.m_selectorItems;
    // Emptied first, because _PlaceTab appends to it and the last entry is the next tab's
    // neighbour. With tabs A, B, C and pane B gone, A and C are taken out of oldTabs and C is
    // joined to A; B is left over and removed.
    this.m_selectorItems = [];
    for (const item of isShown ? this.m_items : []) {
      const previous = this.m_selectorItems.at(-1);
      const index = oldTabs.findIndex((tab) => tab.item === item);
      if (index < 0) this._CreateTab(item, previous);
      else this._PlaceTab(oldTabs.splice(index, 1)[0], previous);
    }
    // Looked up before the removal, but released only at the end, since the release may snap or
    // close the drawer and should find the strip finished.
    const held = oldTabs.find((tab) => tab._IsPointerDown());
    for (const tab of oldTabs) this.RemoveView(tab);
    const hasTabs = this.m_selectorItems.length > 0;
    const frame = [this.m_handleStartCap, this.m_handleEndCap, this.m_itemBorderStart, this.m_tabBorder];
    for (const view of [...frame, this.m_itemBorderEnd]) setShown(view, hasTabs);
    if (!hasTabs) this.m_activeBackground.Hide();
    this._FitTabs();
    this._MarkTabOf(this.m_items.find((item) => item.m_visible));
    // Nobody hears of that finger any more.
    if (held) this._OnSelectorPanePointerUp(held, 0, 0, held.m_lastPointerDownId, true);
  }
  _CreateTab(item: DrawerPane, previous?: MobileVylUiTab): void {
    if (!this._GetStrip()) return;
    const tab = new MobileVylUiTab(this._GetConfig().HandleClosedImage);
    const icon = getDrawerIcon(item);
    if (icon) {
      tab.SetTabIcon(icon);
      tab.SetPlatformTargetId(`Button_${icon}`);
    } else {
      // Without an icon, the background alone shows where the tab is.
      tab.SetBackgroundColor(ColorScheme.current.DrawerBackground);
    }
    tab.item = item;
    tab.SetTooltip(item.m_drawerTooltip);
    this._FollowPointersOn(tab);
    // Not the button's own press: the tab travels with the drawer, and would count each drag as one.
    tab.OnPressGesture = () => {
      // The pane is chosen before the drawer opens, so that it doesn't slide in with the previous
      // one.
      this.SelectDrawerItem(item);
      this._OpenByHand();
    };
    tab.RegisterPlatformTargetPressGestureListener();
    this.AddView(tab);
    this._PlaceTab(tab, previous);
  }
  private _PlaceTab(tab: MobileVylUiTab, previous?: MobileVylUiTab): void {
    const strip = this._GetStrip();
    if (!strip) return;
    // Later tabs follow their neighbour at TabMargin. The first is measured from the cap's end:
    // back by CapSize, then forward by the overlap and the border.
    const offset = previous ? Drawer.TabMargin : Drawer.CapTabOverlap + Drawer.BorderWidth - Drawer.CapSize;
    // A kept tab is joined anew too, as its neighbour may have gone or changed.
    join(strip, tab, "start", previous ?? this.m_handleStartCap, "end", offset);
    if (this.m_selectorPane) join(strip, tab, "inner", this.m_selectorPane, "inner");
    this.m_selectorItems.push(tab);
  }

  /** On a low screen the handle gives way first, then the tabs move together. */
  protected override _FitTabs(): void {
    const strip = this._GetStrip();
    if (!strip || !this.m_selectorPane) return;
    const tabs = this.m_selectorItems;
    const usualStep = Drawer.TabSize + Drawer.TabMargin;
    const before = Drawer.TabSize + Drawer.HandleMargin;
    // The edge supplies the names of the getters and setters, so one calculation serves upright
    // and lying strips. Before the first layout the size is 0, which counts as unlimited room and
    // gives the usual sizes.
    const room = this[`Get${strip.length}`]() || Number.POSITIVE_INFINITY;
    // Say usualStep is 50, before is 60 and there are 4 tabs. A room of 400 leaves 140, capped to
    // 100; 300 leaves 40; 240 leaves nothing, so the inset is 0 and the step below shrinks to 180
    // / 4 = 45.
    const inset = Math.min(Math.max(room - before - tabs.length * usualStep, 0), handleInset);
    // Never under 28, even when the room is smaller still. The inner maximum avoids dividing by
    // zero tabs.
    const step = Math.min(Math.max((room - before) / Math.max(tabs.length, 1), smallestTab), usualStep);
    // The gap between tabs is used up first; only a step below TabSize makes the tabs themselves
    // smaller.
    const size = Math.min(step, Drawer.TabSize);
    const margin = step - size;

    this.m_handle?.[`Set${strip.start}Inset`](inset);
    for (const [index, tab] of tabs.entries()) {
      tab[`Set${strip.length}`](size);
      // The first tab keeps the offset from the cap that _PlaceTab gave it.
      if (index > 0) tab[`Set${strip.start}Inset`](margin);
    }
    this.m_activeBackground[`Set${strip.length}`](size + Drawer.CapSize);
    // The tabs' whole run without the last gap, less CapSize for the part the caps cover. With no
    // tabs this is negative, hence the floor of 0 below.
    const length = step * tabs.length - margin - Drawer.CapSize;
    this.m_selectorPane[`Set${strip.length}`](Math.max(length, 0));
  }

  private _MarkTabOf(item: MobileVylUiView | null | undefined): void {
    let active: MobileVylUiTab | undefined;
    for (const tab of this.m_selectorItems) {
      const isActive = tab.item === item;
      tab.SetActive(isActive);
      if (isActive) active = tab;
    }
    // Without a matching tab all tabs are inactive and the marker stays as it was;
    // _UpdateSelectorPane hides it once there are no tabs.
    if (!active) return;
    this.m_activeBackground.Midpoint().Align(active.Midpoint());
    this.m_activeBackground.Show();
  }

  // Panes.

  /** Destroys the pane. What took its place shows, whatever the second argument says. */
  RemoveDrawerItem(view: MobileVylUiView, _autoReplace?: boolean): this | undefined {
    const index = this.m_items.indexOf(view);
    if (index < 0) return undefined;
    this.RemoveItemAtIndex(index);
    this._UpdateSelectorPane();
    // The next pane has moved into the removed one's index. Of A, B, C, removing B selects C;
    // removing C finds nothing at index 2 and falls back to B. After the last pane nothing is
    // selected.
    this.SelectDrawerItem(this.m_items[index] ?? this.m_items.at(-1));
    this._CloseWhenEmpty();
    return this;
  }
  _CloseWhenEmpty(): void {
    if (this.m_items.length > 0 || !this.m_autoCloseAndHideOnEmpty) return;
    // Closing first also clears the opened-by-hand mark, so the drawer comes back closed when it
    // is shown again.
    this.Close();
    this.Hide();
  }
  RemoveAllDrawerItems(): void {
    // Relies on each removal shortening the list. Going through RemoveDrawerItem selects a
    // neighbour after each step and closes the drawer after the last.
    while (this.m_items.length > 0) this.RemoveDrawerItem(this.m_items[0]);
  }

  override SelectDrawerItem(item?: MobileVylUiView | null): void {
    // With no item the shown pane stays as it is, and only the tabs lose their mark.
    if (item) this.ActivateItem(item);
    this._MarkTabOf(item);
  }
  SelectDrawerItemAtIndex(index: number): void {
    this.ActivateItemAtIndex(index);
    this._MarkTabOf(this.m_items[index]);
  }
  IsDrawerItemSelected(view: MobileVylUiView): boolean {
    return this.IsItemSelected(view);
  }

  HideDrawer(): void {
    // Hidden separately from the drawer, which is why ShowIfNotEmpty has to show it again.
    this.m_selectorPane?.Hide();
    this.Close();
    this.Hide();
  }
  ShowIfNotEmpty(): void {
    // An empty drawer is left as it is. Otherwise it is shown without being opened.
    if (this.m_items.length === 0) return;
    this.m_selectorPane?.Show();
    this.Show();
  }
  OnLanguageChanged(): void {
    // A copy, in case a pane adds or removes panes while it changes its texts.
    for (const item of [...this.m_items])
      attempt("a pane's SetLocalizedText", () => item.SetLocalizedText?.());
    // After the panes, which may have renewed their tooltips just now.
    for (const tab of this.m_selectorItems) tab.SetTooltip(tab.item?.m_drawerTooltip);
    this._UpdateHandleIcon();
  }
}
