/** The button of an item of the menu. It looks as the item's record says, and looks again whenever that has changed. */
import { LOGI } from "../../bridge/log.ts";
import { MobileVylUiImageView } from "../../controls/MobileVylUiImageView.ts";
import { MobileVylUiResourcePath } from "../../controls/MobileVylUiResourcePath.ts";
import type { MobileVylUiTextView } from "../../controls/MobileVylUiTextView.ts";
import type { MobileVylUiView } from "../../views/MobileVylUiView.ts";
import { EventSource } from "../EventSource.ts";
import type { Backstage } from "./Backstage.ts";
import { BackstageButtonControl } from "./BackstageButtonControl.ts";
import type { BackstageItem } from "./BackstageItem.ts";
import { ColorScheme, LayoutScheme } from "./backstageSchemes.ts";

/** Small pictures stand further in than large ones. */
const smallPictureInset = 12;

export class BackstageItemControl<Item extends BackstageItem = BackstageItem> extends BackstageButtonControl {
  /** The backstage keeps it up to date. */
  declare m_item: Item;
  /**
   * Holds `_Initialize` bound to this button, as it is registered for the item's "Changed".
   */
  declare m_itemChangedHandler: () => void;
  /** A picture in its own colours. Icons are the base button's. */
  declare m_itemImageView: MobileVylUiImageView | null;

  constructor(backstage: Backstage, item: Item) {
    super(backstage);
    // `_Initialize` reads the item, so this comes before it. Whatever `super()` calls runs while
    // `m_item` is still unset.
    this.m_item = item;
    this._Initialize();
    this.m_itemChangedHandler = () => this._Initialize();
    this._ListenTo(item, "Changed", this.m_itemChangedHandler);
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_itemImageView = null;
  }

  GetItem(): Item {
    return this.m_item;
  }

  /**
   * Runs once from the constructor and again after each "Changed", so it must also undo what an
   * earlier record left behind, such as a picture of the other kind.
   */
  _Initialize(): void {
    const { id, label, tooltip, size } = this.m_item;
    const { LargeItemHeight, SmallItemHeight, LargeItemIconSize, SmallItemIconSize } = LayoutScheme.current;
    // Any other size, or none, counts as small.
    const isLarge = size === "large";
    this.SetPlatformTargetId(`Backstage_Item_${id}`);
    this.SetLabel(label);
    this.SetTooltip(tooltip);
    this.SetHeight(isLarge ? LargeItemHeight : SmallItemHeight);
    this._ShowPicture(isLarge, isLarge ? LargeItemIconSize : SmallItemIconSize);
  }

  /**
   * Shows one picture at most, and an icon wins over an image. The label's offset is 8 for a large
   * item and 12 + 8 = 20 for a small one.
   */
  private _ShowPicture(isLarge: boolean, size: number): void {
    const { iconPath, imagePath } = this.m_item;
    const { SmallMargin, LargeItemIconSize } = LayoutScheme.current;
    const label = this.GetLabelView() as MobileVylUiTextView;
    const labelOffset = isLarge ? SmallMargin : smallPictureInset + SmallMargin;
    if (iconPath) {
      // The record may have named an image before; without this, both pictures would show.
      this._RemoveImage();
      const path = new MobileVylUiResourcePath(iconPath);
      this.SetIcon(path, ColorScheme.current.ForegroundColorInverted, size);
      this.GetIconView()?.SetLeftOffset(isLarge ? 0 : smallPictureInset);
      this._PlaceLabel(label, labelOffset);
    } else if (imagePath) {
      this._RemoveIcon();
      // A later change reuses the view and only gives it a new path, size and place.
      const image = this.m_itemImageView ?? this._CreateImage();
      image.SetPath(new MobileVylUiResourcePath(imagePath));
      image.SetDimensions(size, size);
      image.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint(), isLarge ? SmallMargin : smallPictureInset);
      // The label now starts from the picture's right edge. A small text thus begins at 12 + 24 +
      // 20 = 56, a large one at 8 + 48 + 8 = 64.
      label.LeftEdge().Align(image.RightEdge());
      this._PlaceLabel(label, labelOffset);
    } else {
      this._RemoveIcon();
      this._RemoveImage();
      label.LeftEdge().Align(this.LeftEdge());
      // 48 + 2 * 8 = 64 for both sizes, the column where the text of a large item with an image
      // begins.
      this._PlaceLabel(label, LargeItemIconSize + 2 * SmallMargin);
    }
  }
  /** The offset moves the whole label, so its right side gives way: a long text ends inside the button. */
  private _PlaceLabel(label: MobileVylUiTextView, offset: number): void {
    label.SetLeftOffset(offset);
    // With an offset of 20 the right edge is set 28 in; the shift of 20 then leaves a margin of 8.
    label.RightEdge().Align(this.RightEdge(), offset + LayoutScheme.current.SmallMargin);
  }
  private _CreateImage(): MobileVylUiImageView {
    const image = new MobileVylUiImageView();
    image.SetDisablePointerEvents();
    this.m_itemImageView = image;
    this.AddView(image);
    return image;
  }
  private _RemoveImage(): void {
    this._RemovePicture(this.m_itemImageView);
    // Has to be null again, or the next image path would go to a view that is no longer in the
    // button.
    this.m_itemImageView = null;
  }
  private _RemoveIcon(): void {
    this._RemovePicture(this.m_iconView);
    // The field belongs to the base button, which is why it is cleared here by hand.
    this.m_iconView = null;
  }
  private _RemovePicture(picture: MobileVylUiView | null): void {
    if (picture) this.RemoveView(picture);
  }

  override _OnPressed(button: this): void {
    super._OnPressed(button);
    LOGI(`Activated Backstage item '${this.m_item.id}'`);
    // A press is the one caller that passes `User`; subclasses use this to tell it from activation
    // by an event.
    this._OnActivated(EventSource.User);
  }
  /**
   * Does nothing for a plain item. Commands and tabs override it with their action.
   */
  _OnActivated(_source: EventSource): void {}

  /** Where the next button hangs: under the band, if there is one. */
  LeftBottomCornerAdjusted(): MobileVylUiView {
    return (this.m_separator ?? this).LeftBottomCorner();
  }
}
