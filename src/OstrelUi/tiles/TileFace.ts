/**
 * The first link of the thumbnail tile's chain: what the tile shows of its item. In a grid the picture fills the tile, with a
 * band over its bottom; in a list the picture is a square at the left, beside the texts.
 */
import type { Color } from "../../framework/bridge/colors.ts";
import { Cursor, FontWeight, HorizontalAlignment, ImageStretchMode } from "../../framework/bridge/enums.ts";
import {
  MobileVylUiAbsolutePath,
  MobileVylUiButton,
  MobileVylUiContainerView,
  MobileVylUiIconView,
  MobileVylUiImageLoadOptions,
  MobileVylUiImageView,
  MobileVylUiResourcePath,
  MobileVylUiTextView,
} from "../../framework/ui.ts";
import { DeviceIsPhone } from "../device.ts";
import { ThumbnailTileMode } from "../enums.ts";
import { ColorScheme } from "../schemes/ColorScheme.ts";
import { LayoutScheme } from "../schemes/LayoutScheme.ts";

const black = 0x000000ff;
const white = 0xffffffff;
const translucent = 0x00000080;

/** The picture's side while its place has no size yet. */
const leastSide = 24;
/** Of the lines round the picture. */
const borders = 2;

/** What `SetIconPath` takes in place of a size. */
const sizeOfHeight = -1;
const sizeWithinBorders = -2;

export class TileFace extends MobileVylUiContainerView {
  declare m_mode: ThumbnailTileMode;
  /** There is a name, and nothing else to read. */
  declare m_noExtraInfo: boolean;
  /** Covers the tile and takes its presses. */
  declare m_button: MobileVylUiButton;
  declare m_thumbnailClipper: MobileVylUiContainerView;
  /** Of these three one shows, as a rule. */
  declare m_thumbnail: MobileVylUiImageView;
  declare m_icon: MobileVylUiIconView;
  declare m_placeholderIcon: MobileVylUiImageView;
  declare m_clipperOverlay: MobileVylUiContainerView;
  /** The picture's place above the band. Made when it is first needed. */
  declare m_centeringView: MobileVylUiContainerView | null;
  declare m_infoView: MobileVylUiContainerView;
  declare m_nameLabel: MobileVylUiTextView;
  /** What the owner needs at the name's right, and where the name ends. */
  declare m_nameInset: number;
  declare m_nameEnd: number;
  declare m_extraInfoLabels: MobileVylUiTextView[];
  declare m_cover: MobileVylUiContainerView | null;
  declare m_coverTextView: MobileVylUiTextView | null;

  declare m_thumbnailSizeOverride: number | null;
  declare m_preferredThumbnailSize: number | null;
  declare m_imageCacheId: string | null;
  declare m_imageCacheIndex: number;
  declare m_havePlaceholderIcon: boolean;
  /** What it shows, or last did. Most items of a list have the same. */
  declare m_placeholder: { readonly path: string; readonly size: number } | null;
  declare m_haveIcon: boolean;
  declare m_iconColor: number;

  constructor(noExtraInfo?: boolean | null, mode?: ThumbnailTileMode | null) {
    super();
    this.m_mode = mode === ThumbnailTileMode.List ? ThumbnailTileMode.List : ThumbnailTileMode.Tile;
    this.m_noExtraInfo = noExtraInfo === true;
    this.SetBackgroundColor(ColorScheme.current.ThumbnailTileColor);
    this.m_button = new MobileVylUiButton();
    this.m_button.FitInView(this);
    this._CreatePicture();
    this._CreateInfo();
    this.m_button.BringToFront();
    this.CreateCover();
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_centeringView = null;
    this.m_nameInset = 0;
    this.m_nameEnd = 0;
    this.m_extraInfoLabels = [];
    this.m_cover = null;
    this.m_coverTextView = null;
    this.m_thumbnailSizeOverride = null;
    this.m_preferredThumbnailSize = null;
    this.m_imageCacheId = null;
    this.m_imageCacheIndex = 0;
    this.m_havePlaceholderIcon = false;
    this.m_placeholder = null;
    this.m_haveIcon = false;
    this.m_iconColor = ColorScheme.current.BackgroundColor;
  }

  protected get _IsList(): boolean {
    return this.m_mode === ThumbnailTileMode.List;
  }

  // Construction.

  private _CreatePicture(): void {
    const { SmallMargin, ThumbnailTileIconWidth, ThumbnailTileIconHeight } = LayoutScheme.current;
    const margin = this._IsList ? SmallMargin : 0;
    const clipper = new MobileVylUiContainerView();
    this.m_thumbnailClipper = clipper;
    clipper.Configure({ background: black, border: { width: 1, color: black } });
    clipper.SetClipToBounds();
    clipper.SetDisablePointerEvents();
    clipper.AlignLeftToLeft(this, margin);
    clipper.AlignTopToTop(this, margin);
    clipper.AlignBottomToBottom(this, margin);
    if (!this._IsList) clipper.AlignRightToRight(this);
    this.AddView(clipper);

    this.m_thumbnail = this._CreateImage();
    this.m_thumbnail.SetImageStretchMode(ImageStretchMode.Fill);
    this.m_thumbnail.Hide();
    this.m_icon = new MobileVylUiIconView();
    this.m_icon.SetIconColor(this.m_iconColor);
    this.m_icon.SetDimensions(ThumbnailTileIconWidth, ThumbnailTileIconHeight);
    this.m_icon.Midpoint().Align(clipper.Midpoint());
    clipper.AddView(this.m_icon);
    this.m_placeholderIcon = this._CreateImage();

    const overlay = new MobileVylUiContainerView();
    this.m_clipperOverlay = overlay;
    overlay.Configure({ border: { width: 1, color: black } });
    overlay.SetDisablePointerEvents();
    overlay.LeftTopCorner().Align(clipper.LeftTopCorner());
    overlay.RightBottomCorner().Align(clipper.RightBottomCorner());
    this.AddView(overlay);

    this.UpdateThumbnailSize();
    clipper.OnLayoutChanged = () => this.UpdateThumbnailSize();
    clipper.RequestLayoutChangedCallback();
  }
  private _CreateImage(): MobileVylUiImageView {
    const image = new MobileVylUiImageView();
    image.SetDisablePointerEvents();
    image.Midpoint().Align(this.m_thumbnailClipper.Midpoint());
    this.m_thumbnailClipper.AddView(image);
    return image;
  }

  private _CreateInfo(): void {
    const { SmallMargin, ThumbnailTileInfoHeight } = LayoutScheme.current;
    const clipper = this.m_thumbnailClipper;
    const info = new MobileVylUiContainerView();
    this.m_infoView = info;
    info.SetDisablePointerEvents();
    if (this._IsList) {
      info.AlignLeftToRight(clipper);
      info.AlignRightToRight(this);
      info.AlignTopToTop(this);
      info.AlignBottomToBottom(this);
    } else {
      info.Configure({ height: ThumbnailTileInfoHeight, background: translucent });
      info.AlignLeftToLeft(clipper, 1);
      info.AlignRightToRight(clipper, 1);
      info.AlignBottomToBottom(clipper, 1);
    }
    this.AddView(info);

    const isPhone = DeviceIsPhone();
    const hasLongName = this.m_noExtraInfo && !this._IsList;
    const name = hasLongName
      ? new MobileVylUiTextView(MobileVylUiTextView.MultiTextViewType)
      : new MobileVylUiTextView();
    this.m_nameLabel = name;
    name.Configure({ text: { size: isPhone ? 14 : 18, weight: FontWeight.Bold } });
    this.SetupTextLabel(name);
    name.AlignLeftToLeft(info, SmallMargin);
    name.AlignTopToTop(info, SmallMargin);
    this._PlaceName();
    if (!this.m_noExtraInfo) name.SetHeight(isPhone ? 24 : 30);
    else if (hasLongName) name.SetHeight(isPhone ? 56 : 52);
    // In the middle of its row, however high that is.
    else name.AlignBottomToBottom(info, SmallMargin);
    info.AddView(name);
    if (!this.m_noExtraInfo) this._CreateExtraInfo();
  }
  /** Two side by side in a tile, three below each other in a list. */
  private _CreateExtraInfo(): void {
    const gap = 4;
    const { m_infoView: info, m_nameLabel: name } = this;
    let previous: MobileVylUiTextView | null = null;
    for (let index = 0; index < (this._IsList ? 3 : 2); index++) {
      const label = new MobileVylUiTextView();
      this.SetupSmallTextLabel(label);
      if (!previous) {
        label.AlignLeftToLeft(name);
        label.AlignTopToBottom(name, gap);
      } else if (this._IsList) {
        label.AlignLeftToLeft(previous);
        label.AlignTopToBottom(previous);
      } else {
        label.AlignLeftToRight(previous);
        label.AlignTopToTop(previous);
        label.SetTextAlignment(HorizontalAlignment.Right);
      }
      if (this._IsList || previous) label.AlignRightToRight(info, gap);
      else label.RightEdge().Align(info.HorizontalAxisCenterline());
      info.AddView(label);
      this.m_extraInfoLabels.push(label);
      previous = label;
    }
  }

  /** A text of the information area. */
  SetupTextLabel(label: MobileVylUiTextView): void {
    label.SetTextColor(this._IsList ? black : white);
    label.SetIsMultiline(this.m_noExtraInfo && !this._IsList);
    label.SetCursor(Cursor.Pointer);
    label.SetDisablePointerEvents();
  }
  SetupSmallTextLabel(label: MobileVylUiTextView): void {
    const isPhone = DeviceIsPhone();
    label.Configure({ height: isPhone ? 18 : 24, text: { size: isPhone ? 12 : 14 } });
    this.SetupTextLabel(label);
  }

  // Texts.

  GetInfoView(): MobileVylUiContainerView {
    return this.m_infoView;
  }
  SetName(name?: string | null): void {
    this.m_nameLabel.SetText(name);
    // Else the button that covers the tile has no name for those who don't see it.
    this.m_button.SetTooltip(this.m_nameLabel.GetText());
  }
  /** For owners who put something of their own beside the name. */
  SetNameInset(inset: number): void {
    this.m_nameInset = inset;
    this._PlaceName();
  }
  protected _PlaceName(badgeInset = 0): void {
    const end = Math.max(this.m_nameInset, badgeInset, LayoutScheme.current.SmallMargin);
    if (end === this.m_nameEnd) return;
    this.m_nameEnd = end;
    this.m_nameLabel.AlignRightToRight(this.m_infoView, end);
  }
  /** Nothing happens when the tile has no such line. */
  SetExtraText(index: number, text?: string | null): void {
    this.m_extraInfoLabels[index]?.SetText(text);
  }

  /** A message over the whole tile, which can be pressed all the same. */
  CreateCover(): void {
    const cover = new MobileVylUiContainerView();
    cover.SetBackgroundColor(translucent);
    cover.SetDisablePointerEvents();
    cover.Hide();
    cover.FitInView(this);
    this.m_cover = cover;
  }
  /** Made when it is first needed: the host measures it, which would hold up all tiles that have none. */
  private _CreateCoverText(cover: MobileVylUiContainerView): MobileVylUiTextView {
    const text = new MobileVylUiTextView(MobileVylUiTextView.MultiTextViewType);
    text.SetIsMultiline(true);
    text.Configure({ text: { size: 20, color: white, alignment: HorizontalAlignment.Center } });
    text.GetHeightFromPlatformTarget();
    text.VerticalAxisCenterline().Align(cover.VerticalAxisCenterline());
    text.AlignLeftToLeft(cover);
    text.AlignRightToRight(cover);
    cover.AddView(text);
    return text;
  }
  /** Without a text the cover goes. */
  SetCoverText(coverText?: string | null): void {
    if (!coverText) {
      if (this.m_cover?.m_visible) this.m_cover.Hide();
      return;
    }
    if (!this.m_cover) return;
    this.m_coverTextView ??= this._CreateCoverText(this.m_cover);
    this.m_coverTextView.SetText(coverText);
    this.m_cover.Show();
  }

  // The picture.

  /** Pictures from files are kept in the cache of that name. */
  SetImageCacheId(cacheId: string): void {
    this.m_imageCacheId = cacheId;
    this.m_imageCacheIndex = 0;
  }
  /** The item's place in its list. */
  SetImageCacheIndex(cacheIndex: number): void {
    this.m_imageCacheIndex = cacheIndex;
  }
  /** How large the next picture from a file will be seen. */
  SetPreferredThumbnailSize(size: number): void {
    this.m_preferredThumbnailSize = size;
  }

  /** To be called when the picture's place has another size. */
  UpdateThumbnailSize(): void {
    const clipper = this.m_thumbnailClipper;
    const height = Math.max(clipper.GetHeight(), 0);
    if (this._IsList && clipper.m_width !== height) clipper.SetWidth(height);
    const fixed = this.m_thumbnailSizeOverride;
    let side: number;
    if (fixed === sizeOfHeight) side = height;
    else if (fixed === sizeWithinBorders) side = height - borders;
    else if (fixed) side = fixed;
    else if (this._IsList) side = height - borders;
    else side = Math.max(Math.max(clipper.GetWidth(), height) - borders, leastSide);
    if (fixed === sizeOfHeight) clipper.SetBorderWidth(0);
    else if (fixed && fixed !== sizeWithinBorders) clipper.SetBorderWidth(1);
    side = Math.max(side, 0);
    const { m_thumbnail: thumbnail } = this;
    if (thumbnail.m_width !== side || thumbnail.m_height !== side) thumbnail.SetDimensions(side, side);
  }

  /** Shows until a picture has loaded. Without a name there is none. */
  SetPlaceholderIconPath(iconPath?: string | null, sizeOverride = 0): void {
    const placeholder = this.m_placeholderIcon;
    this.m_havePlaceholderIcon = Boolean(iconPath);
    if (!iconPath) {
      placeholder.Hide();
      return;
    }
    this._ForgetPendingPicture();
    const { path, size } = this.m_placeholder ?? {};
    if (path !== iconPath || size !== sizeOverride) {
      this.m_placeholder = { path: iconPath, size: sizeOverride };
      if (!this._IsList) placeholder.Midpoint().Align(this._GetCenteringView().Midpoint());
      placeholder.SetDimensions(sizeOverride, sizeOverride);
      placeholder.SetPath(new MobileVylUiResourcePath(iconPath));
    }
    this._ShowOnly(placeholder);
  }
  private _GetCenteringView(): MobileVylUiContainerView {
    if (this.m_centeringView) return this.m_centeringView;
    const view = new MobileVylUiContainerView();
    view.LeftTopCorner().Align(this.m_thumbnailClipper.LeftTopCorner());
    view.RightBottomCorner().Align(this.m_infoView.RightTopCorner());
    this.m_thumbnailClipper.AddView(view);
    this.m_centeringView = view;
    return view;
  }

  /**
   * A mask is drawn in the icon's colour. Anything else is a picture: one of the app's with `isResource`, otherwise a file.
   * Without a path the tile shows none.
   */
  SetIconPath(
    iconPath?: string | null,
    isMask?: boolean | null,
    sizeOverride?: number | null,
    alternateVerticalCenter?: boolean | null,
    isResource?: boolean | null,
  ): void {
    this._ForgetPendingPicture();
    if (!iconPath) {
      this._ShowOnly(null);
      return;
    }
    if (isMask) {
      this.m_haveIcon = true;
      this.m_icon.SetPath(new MobileVylUiResourcePath(iconPath));
      this.m_icon.Show();
      this.m_thumbnail.Hide();
      return;
    }
    this.m_thumbnailSizeOverride = sizeOverride || null;
    this.UpdateThumbnailSize();
    const area = alternateVerticalCenter ? this._GetCenteringView() : this.m_thumbnailClipper;
    this.m_thumbnail.Midpoint().Align(area.Midpoint());
    if (isResource) {
      this.m_thumbnail.SetPath(new MobileVylUiResourcePath(iconPath));
      this._ShowOnly(this.m_thumbnail);
    } else {
      this._SetThumbnailPath(iconPath, this._CreateLoadOptions());
    }
  }
  private _CreateLoadOptions(): MobileVylUiImageLoadOptions {
    const options = new MobileVylUiImageLoadOptions();
    options.SetSimpleLoad(true);
    const size = this.m_preferredThumbnailSize || this.m_thumbnailSizeOverride || 0;
    if (this.IsAndroidPlatform() && size > 0) options.SetPreferredDimensions(size, size);
    const isTooSmall = this.m_thumbnail.m_height <= leastSide;
    if (isTooSmall || (this.IsWpfPlatform() && this.m_imageCacheId)) options.SetIgnoreViewDimensions(true);
    return options;
  }
  _SetThumbnailPath(path: string, options: MobileVylUiImageLoadOptions): void {
    if (this.m_imageCacheId) {
      options.SetCacheSystemImageObject(true, this.m_imageCacheId, this.m_imageCacheIndex);
    }
    this.m_thumbnail.Hide();
    if (this.m_havePlaceholderIcon) this.m_placeholderIcon.Show();
    else if (this.m_haveIcon) this.m_icon.Show();
    this.m_thumbnail.OnPathSetSuccess = () => this._OnThumbnailPathSetSuccess();
    this.m_thumbnail.SetPath(new MobileVylUiAbsolutePath(path), options);
  }
  _OnThumbnailPathSetSuccess(): void {
    this._ShowOnly(this.m_thumbnail);
  }
  /** The tile shows another item by now: a picture that is still on its way isn't for it. */
  private _ForgetPendingPicture(): void {
    this.m_thumbnail.OnPathSetSuccess = () => {};
  }
  private _ShowOnly(shown: MobileVylUiImageView | null): void {
    for (const view of [this.m_thumbnail, this.m_icon, this.m_placeholderIcon]) {
      if (view.m_visible === (view === shown)) continue;
      if (view === shown) view.Show();
      else view.Hide();
    }
  }

  // Colours. Some are for one mode alone.

  SetTileBorderColor(...color: Color): void {
    if (!this._IsList) this.SetThumbnailBorderColor(...color);
  }
  SetThumbnailBorderColor(...color: Color): void {
    this.m_thumbnailClipper.SetBorderColor(...color);
  }
  SetThumbnailBackgroundColor(...color: Color): void {
    this.m_thumbnailClipper.SetBackgroundColor(...color);
  }
  SetListBackgroundColor(...color: Color): void {
    if (this._IsList) this.SetBackgroundColor(...color);
  }
  SetTileInfoBackgroundColor(...color: Color): void {
    if (!this._IsList) this.m_infoView.SetBackgroundColor(...color);
  }
  SetTileInfoForegroundColor(...color: Color): void {
    if (!this._IsList) this.SetInfoForegroundColor(...color);
  }
  /** Of all its texts. */
  SetInfoForegroundColor(...color: Color): void {
    for (const view of this.m_infoView.GetViews()) {
      if (view instanceof MobileVylUiTextView) view.SetTextColor(...color);
    }
  }
  SetIconColor(color: number): void {
    this.m_iconColor = color;
    this.m_icon.SetIconColor(color);
  }
}
