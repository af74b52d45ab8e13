/**
 * The drawer's list of favourites, some of them in categories. A press has the palette set up the favourite's tool, and a second one
 * ends it. The favourite in force is marked, until people choose another tool, colour or way of snapping.
 */
import { FontWeight, VerticalAlignment } from "../../../framework/bridge/enums.ts";
import { LOGE } from "../../../framework/bridge/log.ts";
import type { Message } from "../../../framework/bridge/Message.ts";
import { toText } from "../../../framework/controls/toText.ts";
import { ConfigurableUiManager } from "../../../framework/screens/index.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiExpandableListView,
  MobileVylUiIconView,
  MobileVylUiTextView,
  type MobileVylUiView,
} from "../../../framework/ui.ts";
import {
  ORVENDEL_MESSAGE_RedlineToolExited,
  ORVENDEL_MESSAGE_RedlineToolStarted,
  ORVENDEL_MESSAGE_SelectionChanged,
} from "../../../gen/messages.ts";
import { createIcon, setShown, showExpanded } from "../../controls/paneViews.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { recordsOf } from "../../recordsOf.ts";
import { ColorScheme, LayoutScheme } from "../../schemes.ts";
import { MarkupControlConfigs } from "../MarkupControlConfigs.ts";
import type { MarkupControl } from "../palette/MarkupControl.ts";
import {
  ConfigureItemIcon,
  IconBackgroundSize,
  IconHolderWidth,
  IconMargin,
  IconSize,
} from "./favoriteIcon.ts";
import { type Favorite, type FavoriteColor, type FavoriteData, FindColor } from "./format.ts";
import { AddFavoritesRefreshButtonIfNeeded } from "./refreshButton.ts";

const rowHeight = 48;

/** What the host tells of the tool that draws now. */
interface StartedTool {
  tool?: string;
  color?: { value?: readonly number[] };
}

const isCategory = (entry: Favorite | undefined) => entry?.type === "Category";
/**
 * Anything but an array counts as no members. Single members may still be null, so whoever takes
 * one by its position has to check it.
 */
const membersOf = (category: Favorite | undefined) =>
  Array.isArray(category?.members) ? (category.members as readonly (Favorite | null)[]) : [];

function mark(view: MobileVylUiView, isActive: boolean): void {
  const { DrawerRowPressed, DrawerBackground } = ColorScheme.current;
  view.SetBackgroundColor(isActive ? DrawerRowPressed : DrawerBackground);
}

/**
 * One class serves items and section headers: only a header has a stateIcon, and an item is set in
 * twice as far. A header stands for a category, with the stateIcon, or for a single favourite,
 * with the icon. Both pictures lie in the same place of the holder, so one of them has to be
 * hidden.
 */
class FavoriteRow extends MobileVylUiContainerView {
  declare readonly iconHolder: MobileVylUiContainerView;
  declare readonly iconBackground: MobileVylUiContainerView;
  declare readonly icon: MobileVylUiIconView;
  declare readonly label: MobileVylUiTextView;
  /** Of a section's header. */
  declare readonly stateIcon: MobileVylUiIconView | null;
  declare m_isActive: boolean;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_isActive = false;
  }
  constructor(isHeader: boolean) {
    super();
    this.SetHeight(rowHeight);
    const { DrawerMarginLeft } = LayoutScheme.current;
    const holder = new MobileVylUiContainerView();
    holder.SetWidth(IconHolderWidth);
    holder.AlignLeftToLeft(this, isHeader ? DrawerMarginLeft : 2 * DrawerMarginLeft);
    holder.AlignTopToTop(this);
    holder.AlignBottomToBottom(this);
    this.AddView(holder);
    this.iconHolder = holder;
    // _Hold() reads iconHolder, so the holder must be assigned before the first call.
    this.iconBackground = this._Hold(new MobileVylUiContainerView(), IconBackgroundSize, 0);
    this.iconBackground.SetBorderColor(ColorScheme.current.DrawerForeground);
    this.icon = this._Hold(new MobileVylUiIconView(), IconSize, IconMargin);
    this.stateIcon = isHeader ? this._Hold(createIcon(null, IconSize), IconSize, IconMargin) : null;
    if (this.stateIcon) showExpanded(this.stateIcon, false);
    const label = new MobileVylUiTextView();
    label.Configure({
      text: { color: ColorScheme.current.DrawerForeground, verticalAlignment: VerticalAlignment.Middle },
    });
    label.AlignTopToTop(this);
    label.AlignBottomToBottom(this);
    label.AlignRightToRight(this);
    this.AddView(label);
    this.label = label;
    this.RegisterPlatformTargetPressGestureListener();
  }
  private _Hold<View extends MobileVylUiView>(view: View, size: number, left: number): View {
    view.SetDimensions(size, size);
    view.LeftEdgeMidpoint().Align(this.iconHolder.LeftEdgeMidpoint(), left);
    this.iconHolder.AddView(view);
    return view;
  }
  /** For screen readers. */
  IsActive(): boolean {
    return this.m_isActive;
  }
  SetActive(isActive: boolean): void {
    this.m_isActive = isActive;
    mark(this, isActive);
  }
}

/**
 * Much here turns on m_activeFavorite: OnItemPress() sets it, the three host messages can clear
 * it, and the rows read it through _IsActive() to be marked. A row shows a change only when it is
 * configured again, so both methods that change the favourite update the list afterwards.
 */
export class RedlineFavoritesContainer extends MobileVylUiContainerView {
  static ConfigureItemIcon = ConfigureItemIcon;

  /** By section. The records are the host's own: the palette sends them back as they are. */
  declare m_favorites: readonly Favorite[];
  declare m_colors: readonly FavoriteColor[] | undefined;
  declare m_terminators: readonly Favorite[] | undefined;
  declare m_activeFavorite: Favorite | null;
  /** The next tool to end is the one whose place the favourite has taken. */
  declare m_skipExitTool: boolean;
  declare readonly m_header: MobileVylUiTextView;
  declare readonly m_listView: MobileVylUiExpandableListView;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_favorites = [];
    this.m_activeFavorite = null;
    this.m_skipExitTool = false;
  }

  /**
   * The order counts: the list is aligned to the header, and Update() fills the list, so the
   * header comes first and the data after both. The host's messages are listened to once the list
   * is filled.
   */
  constructor(favoriteData: FavoriteData) {
    super();
    const { DrawerBackground, DrawerForeground } = ColorScheme.current;
    const { DrawerMarginLeft, DrawerMarginTop } = LayoutScheme.current;
    const title = OrvendelUi.l10n.LABEL_RedlineFavorites;
    this.Configure({ background: DrawerBackground, drawerIcon: "redline_favorites_24.png" });
    this.SetDrawerTooltip(title);
    const header = new MobileVylUiTextView();
    header.Configure({ height: rowHeight, text: { text: title, size: 24, color: DrawerForeground } });
    header.GetWidthFromPlatformTarget();
    header.LeftTopCorner().Align(this.LeftTopCorner(), DrawerMarginLeft, false, DrawerMarginTop);
    this.AddView(header);
    this.m_header = header;
    AddFavoritesRefreshButtonIfNeeded(this, header);
    this.m_listView = this._CreateListView();
    this.Update(favoriteData);

    const handlers = {
      [ORVENDEL_MESSAGE_RedlineToolStarted]: this.OnRedlineToolStarted,
      [ORVENDEL_MESSAGE_RedlineToolExited]: this.OnRedlineToolExited,
      [ORVENDEL_MESSAGE_SelectionChanged]: this.OnSelectionChanged,
    };
    for (const [name, handler] of Object.entries(handlers)) this.AddBoundEventListener(name, handler);
  }
  private _CreateListView(): MobileVylUiExpandableListView {
    const list = new MobileVylUiExpandableListView();
    list.Configure({
      background: ColorScheme.current.DrawerBackground,
      rowHeight,
      sectionHeaderHeight: rowHeight,
    });
    // Headers of favourites open nothing.
    list.SuppressToggleSectionOnHeaderPressGesture();
    list.CreateItemView = () => this.CreateItemView();
    list.ConfigureItemView = (view, position, section) =>
      this.ConfigureItemView(view as FavoriteRow, position, section);
    list.CreateSectionHeaderView = () => this.CreateSectionHeaderView();
    list.ConfigureSectionHeaderView = (view, section) =>
      this.ConfigureSectionHeaderView(view as FavoriteRow, section);
    list.OnSectionExpanded = (view) => this.OnSectionExpanded(view as FavoriteRow);
    list.OnSectionCollapsed = (view) => this.OnSectionCollapsed(view as FavoriteRow);
    list.AlignLeftToLeft(this);
    list.AlignTopToBottom(this.m_header, LayoutScheme.current.DrawerControlMargin);
    list.RightBottomCorner().Align(this.RightBottomCorner());
    this.AddView(list);
    return list;
  }

  /**
   * Each entry becomes a section; a single favourite is one without items and shows in the header
   * alone. The running numbers start at 1 and include the categories: a favourite, a category of
   * two and another favourite get 1, then 2, 3 and 4, then 5. They are written into the host's
   * records, and _IsActive() compares them.
   */
  Update(favoriteData: FavoriteData): void {
    this.m_favorites = recordsOf(favoriteData.favorites);
    this.m_colors = favoriteData.colors;
    this.m_terminators = favoriteData.terminators;
    const list = this.m_listView;
    let count = 0;
    for (const [section, entry] of this.m_favorites.entries()) {
      entry.favoriteIndex = ++count;
      const members = isCategory(entry) ? membersOf(entry) : [];
      for (const member of recordsOf(members)) member.favoriteIndex = ++count;
      // Members that are null count here as well, since ConfigureItemView() takes the member at
      // the same position of the unfiltered array.
      list.SetItemCount(members.length, section, true);
    }
    list.SetSectionCount(this.m_favorites.length, true);
    list.Update();
  }
  FindColor(color: Favorite["color"]): FavoriteColor | null {
    return FindColor(this.m_colors, color);
  }

  // Rows.

  CreateItemView(): FavoriteRow {
    return new FavoriteRow(false);
  }
  CreateSectionHeaderView(): FavoriteRow {
    return new FavoriteRow(true);
  }
  /**
   * A single favourite is drawn like an item and ends the method early. A category has to undo
   * what a favourite may have left in the row: icon, background, border and the width of the
   * holder.
   */
  ConfigureSectionHeaderView(view: FavoriteRow, section: number): void {
    view.SetActive(false);
    const entry = this.m_favorites[section];
    if (!entry) return;
    const isGroup = isCategory(entry);
    if (view.stateIcon) setShown(view.stateIcon, isGroup);
    if (!isGroup) {
      this._ShowFavorite(view, entry);
      return;
    }
    this.ConfigureLabel(view, entry);
    view.icon.Hide();
    view.iconBackground.SetBackgroundColor(0);
    view.iconBackground.SetBorderWidth(0);
    view.iconHolder.SetWidth(IconHolderWidth);
    view.OnPressGesture = () => this.OnSectionHeaderPress(section);
  }
  ConfigureItemView(view: FavoriteRow, position: number, section: number): void {
    view.SetActive(false);
    const category = this.m_favorites[section];
    const member = isCategory(category) ? membersOf(category)[position] : null;
    if (member && typeof member === "object") this._ShowFavorite(view, member, category);
  }
  /**
   * Items and single favourites in headers both come through here. The press handler holds this
   * very view and record, so it is set anew whenever the row is configured.
   */
  private _ShowFavorite(view: FavoriteRow, favorite: Favorite, category?: Favorite): void {
    this.ConfigureItemIcon(view, favorite);
    this.ConfigureLabel(view, favorite);
    view.SetActive(this._IsActive(favorite));
    view.OnPressGesture = () => this.OnItemPress(view, favorite, category);
  }
  /**
   * Numbers are compared and not objects, so the mark outlasts an Update() that brings new records
   * of the same list.
   */
  private _IsActive({ favoriteIndex }: Favorite): boolean {
    return this.m_activeFavorite !== null && this.m_activeFavorite.favoriteIndex === favoriteIndex;
  }
  ConfigureItemIcon(view: FavoriteRow, favorite: Favorite): void {
    ConfigureItemIcon(view.icon, view.iconBackground, view.iconHolder, favorite, this.m_colors);
  }
  /**
   * Items have no stateIcon and so take the second branch. Both branches set left edge, size and
   * weight, as a header may have shown the other kind before.
   */
  ConfigureLabel(view: FavoriteRow, entry: Favorite): void {
    const { label, stateIcon, iconHolder } = view;
    if (isCategory(entry) && stateIcon) {
      label.AlignLeftToRight(stateIcon, LayoutScheme.current.DrawerControlMargin);
      label.Configure({ text: { size: 18, weight: FontWeight.Normal } });
    } else {
      label.AlignLeftToRight(iconHolder);
      label.Configure({ text: { size: 14, weight: FontWeight.Bold } });
    }
    label.SetText(toText(entry.name));
  }

  OnSectionExpanded(view: FavoriteRow): void {
    if (view.stateIcon) showExpanded(view.stateIcon, true);
  }
  OnSectionCollapsed(view: FavoriteRow): void {
    if (view.stateIcon) showExpanded(view.stateIcon, false);
  }
  /**
   * Toggles the section explicitly, since the list's own reaction to a header press is suppressed.
   * Only categories get this handler; the header of a single favourite has OnItemPress().
   */
  OnSectionHeaderPress(section: number): boolean {
    this.m_listView.ToggleSection(section);
    return true;
  }

  // The favourite in force.

  private _FindPalette(): MarkupControl | null {
    // Looked up on each call, so that it is the palette of the screen in front at that moment;
    // null if there is none.
    const frontstage = ConfigurableUiManager.GetManager().Frontstage();
    return frontstage?.GetControl<MarkupControl>("MarkupControl") ?? null;
  }

  /** The view may stand in another list than the pane's own. */
  OnItemPress(view: MobileVylUiView, favorite: Favorite, category?: Favorite): void {
    const palette = this._FindPalette();
    if (!palette) return;
    // With favourite 3 in force, a press on 3 cancels it. A press on 4 hands 4 to the palette, and
    // it comes into force only if OnFavorite() agrees; otherwise none is active, not even 3.
    if (this._IsActive(favorite)) {
      palette.OnCancelFavorite(favorite);
      this.m_activeFavorite = null;
    } else this.m_activeFavorite = palette.OnFavorite(favorite, category) ? favorite : null;
    // The pressed view is marked directly, because updating this list would not reach a view of
    // another one. The update then takes the mark from the row that was active before.
    mark(view, this.m_activeFavorite !== null);
    this.m_listView.Update();
  }
  DeactivateFavorite(): void {
    if (!this.m_activeFavorite) return;
    this.m_activeFavorite = null;
    this.m_listView.Update();
  }

  OnSelectionChanged(message: Message): void {
    if (message.GetData()?.isSelected === true) this.DeactivateFavorite();
  }
  /**
   * When a favourite takes the place of a running tool, that tool's exit still arrives. The flag
   * swallows one such message; the next exit deactivates the favourite.
   */
  OnRedlineToolExited(): void {
    if (this.m_skipExitTool) this.m_skipExitTool = false;
    else this.DeactivateFavorite();
  }
  /**
   * The favourite's own tool is reported here too, so a start by itself means nothing. Only a
   * tool, colour or snapping that differs from the favourite's ends it.
   */
  OnRedlineToolStarted(message: Message): void {
    const favorite = this.m_activeFavorite;
    if (!favorite) return;
    const started: StartedTool = message.GetData() ?? {};
    LOGE(`OnRedlineToolStarted${JSON.stringify(started, null, 2)}`);
    const isOther =
      this.ToolChanged(favorite, started) ||
      this.ColorChanged(favorite, started) ||
      this.SnapChanged(favorite);
    if (isOther) this.DeactivateFavorite();
  }
  /**
   * The host's tool names and the types of favourites are two vocabularies; the table leads from
   * the first to the second.
   */
  ToolChanged(favorite: Favorite, { tool = "" }: StartedTool): boolean {
    return MarkupControlConfigs.ToolNameToFavorite[tool] !== favorite.type;
  }
  /** The host may not tell the colour: then it is the same. */
  ColorChanged(favorite: Favorite, { color }: StartedTool): boolean {
    const own = this.FindColor(favorite.color);
    const value = color?.value;
    // A favourite whose colour isn't found among m_colors can't be compared, so it counts as
    // unchanged too.
    if (!own || !value) return false;
    // The host's list has red, green and blue in this order. For an own colour of 255, 0, 0 the
    // value 255, 0, 0 is no change, while 0, 176, 240 is one.
    return own.r !== value[0] || own.g !== value[1] || own.b !== value[2];
  }
  /**
   * A favourite without a boolean snap demands nothing of the palette, so snapping can't end it.
   * With snap true and m_snapState false it has changed; without a palette there is nothing to
   * compare.
   */
  SnapChanged({ snap }: Favorite): boolean {
    const palette = this._FindPalette();
    return typeof snap === "boolean" && palette !== null && palette.m_snapState !== snap;
  }
}
