/** A line of the list of attached files. A press on it opens the file. */
import { ImageStretchMode, LineBreakMode, VerticalAlignment } from "../../../framework/bridge/enums.ts";
import {
  MobileVylUiAbsolutePath,
  MobileVylUiContainerView,
  MobileVylUiImageView,
  MobileVylUiResourcePath,
  MobileVylUiTextView,
  type MobileVylUiView,
} from "../../../framework/ui.ts";
import { IconButton } from "../../buttons/IconButton.ts";
import { GetIconForFile } from "../../icons.ts";
import { l10n } from "../texts.ts";
import type { AttachedFilesList } from "./AttachedFilesList.ts";
import { createDivider } from "./divider.ts";
import { type FileRecord, hasLocation, nameOf } from "./selection.ts";

/** Applications may have icons of their own for kinds of files. */
type IconService = { GetNavigationIcon(extension: string): string };

const thumbnailSize = { width: 128, height: 96 };
const fileIconSize = 64;
const gap = 8;
const edge = 16;
const iconSize = 32;
const buttonWidth = 50;
const badgeSize = 20;
const textSize = 16;
/**
 * Each value packs four bytes into one number. Where the top bit is set, `| 0` turns the value
 * into the signed 32-bit number with the same bits: 0xffffffff becomes -1. 0x56aa1cff lies below
 * 0x80000000 and would stay the same, so it goes without.
 */
const colors = {
  trash: 0x000000ff,
  location: 0x9ba5aeff | 0,
  chosenLocation: 0x56aa1cff,
  usual: 0xffffffff | 0,
  hovered: 0xe5f3ffff | 0,
};
/**
 * Compared with an extension that is already in lower case and has no dot, so entries must be
 * written the same way.
 */
const films = ["mp4", "mov"];

export class AttachedFilesListItem extends MobileVylUiContainerView {
  /**
   * Null until the first update(). Until then _Act() ignores presses.
   */
  declare m_list: AttachedFilesList | null;
  /** What the line shows now. */
  declare m_fileObject: FileRecord | null;
  /**
   * `declare` emits no field, so nothing is reset to undefined after super() returns, and values
   * set while the base constructor runs survive.
   */
  declare m_thumbnailImage: MobileVylUiImageView;
  declare m_videoBadge: MobileVylUiImageView;
  declare m_deleteButton: IconButton;
  declare m_locationButton: IconButton;
  declare m_descriptionText: MobileVylUiTextView;
  declare m_divider: MobileVylUiView;

  constructor() {
    super();
    this.initialize();
  }
  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_list = null;
    this.m_fileObject = null;
  }

  /**
   * Builds once everything that is the same for all files. What depends on the file, including the
   * right edge of the text, is left to update(), so a line is complete only after that.
   */
  initialize(): void {
    this.SetBackgroundColor(colors.usual);
    const thumbnail = new MobileVylUiImageView();
    thumbnail.SetImageStretchMode(ImageStretchMode.Fit);
    thumbnail.AlignLeftToLeft(this, gap);
    thumbnail.VerticalAxisCenterline().Align(this.VerticalAxisCenterline());
    this.AddView(thumbnail);
    const badge = new MobileVylUiImageView();
    badge.SetDimensions(badgeSize, badgeSize);
    badge.SetImageStretchMode(ImageStretchMode.Fill);
    badge.SetPath(new MobileVylUiResourcePath("video.png"));
    // Tied to the thumbnail view and not to the line, so the badge stays in the picture's lower
    // right corner wherever _ShowPicture() puts it.
    badge.AlignRightToRight(thumbnail, gap);
    badge.AlignBottomToBottom(thumbnail, gap);
    badge.Hide();
    this.AddView(badge);
    this.m_thumbnailImage = thumbnail;
    this.m_videoBadge = badge;

    this.m_deleteButton = this._AddButton("trash_dark.png", colors.trash, (file, list) =>
      list.DeleteFile(file.File),
    );
    this.m_deleteButton.SetTooltip(l10n.BUTTON_Delete);
    this.m_deleteButton.AlignRightToRight(this, edge);
    this.m_locationButton = this._AddButton("location.png", colors.location, (file, list) =>
      list.SetLocationFile(file),
    );
    this.m_locationButton.AlignRightToLeft(this.m_deleteButton, gap);

    const text = new MobileVylUiTextView();
    text.SetTextSize(textSize);
    text.SetIsMultiline(true);
    text.SetTextLineBreakMode(LineBreakMode.WordWrap);
    text.SetTextVerticalAlignment(VerticalAlignment.Middle);
    text.AlignTopToTop(this);
    text.AlignBottomToBottom(this);
    text.AlignLeftToRight(thumbnail, gap);
    this.AddView(text);
    this.m_descriptionText = text;
    this.m_divider = createDivider(this);
    this.AddView(this.m_divider);
    this.SetOnPressGesture(() => this._Act((file, list) => list.OpenFile(file)));
  }
  /**
   * Makes a button that is centred vertically but has no horizontal place yet: the caller must
   * align it. The action gets its file and list from _Act() at the moment of the press.
   */
  private _AddButton(
    icon: string,
    color: number,
    act: (file: FileRecord, list: AttachedFilesList) => unknown,
  ): IconButton {
    // Answers true even when _Act() found no file to act on.
    const onPress = () => {
      this._Act(act);
      return true;
    };
    const button = new IconButton(icon, onPress, color);
    button.GetIconView()?.SetDimensions(iconSize, iconSize);
    button.SetDimensions(buttonWidth, thumbnailSize.height);
    button.VerticalAxisCenterline().Align(this.VerticalAxisCenterline());
    this.AddView(button);
    return button;
  }
  /**
   * Reads the fields at the time of the press. The handlers are attached only once, so this is
   * what makes a reused line act on the file it shows now and not on an earlier one.
   */
  private _Act(act: (file: FileRecord, list: AttachedFilesList) => unknown): void {
    if (this.m_fileObject && this.m_list) act(this.m_fileObject, this.m_list);
  }

  /** Lines are used again for other files. */
  update(file: FileRecord, list: AttachedFilesList): void {
    this.m_fileObject = file;
    this.m_list = list;
    const name = nameOf(file.File);
    this.m_descriptionText.SetText(name);
    // Only a file on the device can be deleted. Both branches are needed, since the line may have
    // shown another kind of file before.
    if (file.IsLocal) this.m_deleteButton.Show();
    else this.m_deleteButton.Hide();
    this._ShowLocation(file);
    // The text ends at the leftmost button in use. With a position that is 16 + 50 + 8 + 50 + 8 =
    // 132 from the line's right edge, without one 16 + 50 + 8 = 74. The delete button keeps its
    // place as an anchor even when it is hidden.
    const last = hasLocation(file) ? this.m_locationButton : this.m_deleteButton;
    this.m_descriptionText.AlignRightToLeft(last, gap);
    // "Clip.MP4" gives "mp4". Without a dot lastIndexOf() is -1, the slice starts at 0, and the
    // whole name counts as the extension.
    const extension = name.slice(name.lastIndexOf(".") + 1).toLowerCase();
    // A film without a thumbnail shows a file icon instead, and that gets no badge.
    if (file.Thumbnail && films.includes(extension)) this.m_videoBadge.Show();
    else this.m_videoBadge.Hide();
    this._ShowPicture(file.Thumbnail, name, extension);
    this.Show();
  }
  private _ShowLocation(file: FileRecord): void {
    if (hasLocation(file)) this.m_locationButton.Show();
    else this.m_locationButton.Hide();
    const color = file.IsSelected ? colors.chosenLocation : colors.location;
    this.m_locationButton.GetIconView()?.SetIconColor(color);
    this.m_locationButton.SetTooltip(
      file.IsSelected ? l10n.TOOLTIP_ClearFormLocation : l10n.TOOLTIP_UseAsFormLocation,
    );
  }
  /**
   * Both branches set size, inset and path, because the line may have shown the other kind of
   * picture before.
   */
  private _ShowPicture(thumbnail: string, name: string, extension: string): void {
    const image = this.m_thumbnailImage;
    if (thumbnail) {
      image.SetDimensions(thumbnailSize.width, thumbnailSize.height);
      image.AlignLeftToLeft(this, gap);
      image.SetPath(new MobileVylUiAbsolutePath(thumbnail));
      return;
    }
    const { IconHelper: icons } = globalThis as { IconHelper?: IconService };
    // The application's service comes first. GetIconForFile() steps in when there is no service or
    // when it answers null or undefined.
    const icon = icons?.GetNavigationIcon(extension) ?? GetIconForFile(name, fileIconSize);
    image.SetDimensions(fileIconSize, fileIconSize);
    // 8 + (128 - 64) / 2 = 40, which centres the smaller icon in the space a thumbnail would take.
    // Its right edge is then at 104 and not at 136, and the text, which hangs on it, starts
    // further left.
    image.AlignLeftToLeft(this, gap + (thumbnailSize.width - fileIconSize) / 2);
    image.SetPath(new MobileVylUiResourcePath(icon));
  }

  override OnPointerEnter(): unknown {
    this.SetBackgroundColor(colors.hovered);
    return false;
  }
  override OnPointerLeave(): unknown {
    this.SetBackgroundColor(colors.usual);
    return false;
  }
}
