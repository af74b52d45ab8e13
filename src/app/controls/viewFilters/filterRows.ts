/** The rows of the layers: each has an icon, a name and a box that tells whether the picture shows it. */
import { VerticalAlignment } from "../../../framework/bridge/enums.ts";
import { toText } from "../../../framework/controls/toText.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiIconView,
  MobileVylUiImageView,
  MobileVylUiResourcePath,
  MobileVylUiTextView,
  type MobileVylUiView,
} from "../../../framework/ui.ts";
import { getIcon } from "../../featureIcons.ts";
import { ConfigureItemIcon } from "../../redlines/favourites/favoriteIcon.ts";
import type { Favorite, FavoriteData } from "../../redlines/favourites/format.ts";
import { ColorScheme, LayoutScheme } from "../../schemes.ts";
import { ThreeStateCheckbox } from "../../widgets/ThreeStateCheckbox.ts";
import { panes } from "../panes.ts";
import { createIcon, setShown, showExpanded } from "../paneViews.ts";
import { type Filter, isGroup } from "./filters.ts";

const white = 0xffffffff;
const rowHeight = 48;
const headerIconSize = 16;
const boxWidth = 76;
const holderWidth = 36;
const backgroundSize = 30;
const iconSize = 24;

export function SetTextColorFromItemData(textView: MobileVylUiTextView, itemData: Filter): void {
  const color = itemData.textColor;
  // Channels come without an alpha, so 255 is added: red 255 with green and blue 0 is read back as
  // 0xff0000ff. An object that lacks "r" falls through to white.
  if (color && typeof color === "object" && Object.hasOwn(color, "r")) {
    textView.SetTextColor(color.r, color.g, color.b, 255);
  } else {
    // Zero counts as no colour, just as null and undefined do, since its alpha would be 0 too.
    textView.SetTextColor(typeof color === "number" && color !== 0 ? color : white);
  }
}

/**
 * What headers and rows have in common: the box at the right and the label that ends where the box
 * begins. The label's left edge is left open here; each subclass must align it to its own icon.
 */
class FilterView extends MobileVylUiContainerView {
  declare readonly m_label: MobileVylUiTextView;
  declare readonly m_checkbox: ThreeStateCheckbox;

  constructor() {
    super();
    this.SetHeight(rowHeight);
    const box = new ThreeStateCheckbox();
    box.SetWidth(boxWidth);
    // Else a tap on it would open and close the section as well.
    box.OnPointerUp = () => true;
    box.RightEdgeMidpoint().Align(this.RightEdgeMidpoint());
    this.AddView(box);
    this.m_checkbox = box;
    const label = new MobileVylUiTextView();
    label.Configure({ text: { size: 16, verticalAlignment: VerticalAlignment.Middle } });
    label.AlignRightToLeft(box);
    label.AlignTopToTop(this);
    label.AlignBottomToBottom(this);
    this.AddView(label);
    this.m_label = label;
  }
  /**
   * Returns the view it was given, with its own type, so that a constructor can place it and store
   * it in one step.
   */
  protected _Center<View extends MobileVylUiView>(view: View, size: number, left: number): View {
    view.SetDimensions(size, size);
    view.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint(), left);
    this.AddView(view);
    return view;
  }

  /**
   * Sets the name, colour and state together, so the same view can be filled again with another
   * filter. Subclasses call this first and then choose the icon.
   */
  ShowFilter(filter: Filter, onTapped: () => void): void {
    const name = toText(filter.displayName);
    this.m_label.SetText(name);
    this.m_checkbox.SetTooltip(name);
    SetTextColorFromItemData(this.m_label, filter);
    this.m_checkbox.SetState(filter.isChecked, onTapped);
  }
}

export class SectionHeader extends FilterView {
  declare readonly m_stateIcon: MobileVylUiIconView;
  declare readonly m_image: MobileVylUiImageView;

  constructor() {
    super();
    const { DrawerMarginLeft, SmallMargin } = LayoutScheme.current;
    this.SetBackgroundColor(ColorScheme.current.DrawerContextPane);
    // The arrow and the picture share one place and size. The label can therefore be aligned to
    // the arrow and still fit when the picture is shown instead.
    this.m_stateIcon = this._Center(createIcon(null, headerIconSize), headerIconSize, DrawerMarginLeft);
    this.m_image = this._Center(new MobileVylUiImageView(), headerIconSize, DrawerMarginLeft);
    this.m_label.AlignLeftToRight(this.m_stateIcon, SmallMargin);
    this.ShowExpanded(false);
  }
  ShowExpanded(isExpanded: boolean): void {
    showExpanded(this.m_stateIcon, isExpanded);
  }

  override ShowFilter(filter: Filter, onTapped: () => void): void {
    super.ShowFilter(filter, onTapped);
    setShown(this.m_stateIcon, isGroup(filter));
    setShown(this.m_image, !isGroup(filter));
    // The key is tested first because getIcon answers a missing one with a point's picture; here
    // the place should stay blank. "polygon" gives "areafeature_48.png".
    const icon = filter.MvcIconKey ? getIcon(filter.MvcIconKey, "large") : "empty.png";
    this.m_image.SetPath(new MobileVylUiResourcePath(icon));
  }
}

/** Its icon is a picture, or one in the filter's own colour. */
export class FilterRow extends FilterView {
  declare readonly m_iconHolder: MobileVylUiContainerView;
  declare readonly m_iconBackground: MobileVylUiContainerView;
  declare readonly m_icon: MobileVylUiIconView;
  declare readonly m_image: MobileVylUiImageView;

  constructor() {
    super();
    const { DrawerMarginLeft, SmallMargin } = LayoutScheme.current;
    // The holder spans the row's height, and its views are centred in it. The label is aligned to
    // the holder and not to an icon, so names start at the same place whichever icon is shown.
    const holder = new MobileVylUiContainerView();
    holder.SetWidth(holderWidth);
    holder.AlignLeftToLeft(this, DrawerMarginLeft);
    holder.AlignTopToTop(this);
    holder.AlignBottomToBottom(this);
    this.AddView(holder);
    this.m_iconHolder = holder;
    this.m_iconBackground = this._AddToHolder(new MobileVylUiContainerView(), backgroundSize);
    this.m_icon = this._AddToHolder(new MobileVylUiIconView(), iconSize);
    this.m_image = this._AddToHolder(new MobileVylUiImageView(), iconSize);
    this.m_label.AlignLeftToRight(holder, SmallMargin);
  }
  /**
   * Needs m_iconHolder, so the constructor must set that field before the first call.
   */
  private _AddToHolder<View extends MobileVylUiView>(view: View, size: number): View {
    view.SetDimensions(size, size);
    view.Midpoint().Align(this.m_iconHolder.Midpoint());
    this.m_iconHolder.AddView(view);
    return view;
  }

  override ShowFilter(filter: Filter, onTapped: () => void): void {
    super.ShowFilter(filter, onTapped);
    // A row without a key gets "pointfeature_24.png", unlike a header, which stays blank.
    const icon = getIcon(filter.MvcIconKey, "small");
    // The favourites belong to the redlines pane. While there is none, or it has no data yet, the
    // row falls back to its tint or picture.
    const favorites = filter.type === "redlineFavorite" ? panes.redlines.find()?.m_favoriteData : null;
    if (favorites) this._ShowFavorite(filter, favorites);
    else if (filter.iconColor) this._ShowTinted(icon, filter.iconColor);
    else this.m_image.SetPath(new MobileVylUiResourcePath(icon));
    // Must match the branches above: the picture is shown exactly when the last of them ran. Both
    // kinds of view are set each time, so a refilled row doesn't keep the icon of its former
    // filter.
    const isPicture = !favorites && !filter.iconColor;
    for (const view of [this.m_iconBackground, this.m_icon]) setShown(view, !isPicture);
    setShown(this.m_image, isPicture);
  }
  private _ShowFavorite(filter: Filter, { favorites = [], colors = [] }: FavoriteData): void {
    const favorite = findFavorite(filter, favorites);
    if (favorite) {
      ConfigureItemIcon(this.m_icon, this.m_iconBackground, this.m_iconHolder, favorite, colors);
    } else {
      // A named filter whose favourite isn't found still gets the favourites' icon; one without a
      // name gets the unknown one.
      this._ShowTinted(filter.name ? "redline_favorites_24.png" : "unknown_dark_24.png", white);
    }
  }
  private _ShowTinted(icon: string, color: number): void {
    this.m_icon.SetPath(new MobileVylUiResourcePath(icon));
    this.m_icon.SetIconColor(color);
    // The background is shown along with the icon, so its colour and border are cleared here; a
    // favourite shown in this row before could otherwise shine through.
    this.m_iconBackground.SetBackgroundColor(0);
    this.m_iconBackground.SetBorderWidth(0);
  }
}

/**
 * With a category, the name is sought among that entry's members only; an unknown category gives
 * undefined, with no second search at the top level. The first of equal names wins.
 */
function findFavorite({ category, name }: Filter, favorites: readonly Favorite[]): Favorite | undefined {
  const named = (list: readonly Favorite[], wanted: string) =>
    list.find((favorite) => favorite.name === wanted);
  if (category) return name ? named(named(favorites, category)?.members ?? [], name) : undefined;
  return name ? named(favorites, name) : undefined;
}
