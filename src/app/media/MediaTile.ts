/** A photo or film in a grid, with its title. */
import { HorizontalAlignment, ImageStretchMode, VerticalAlignment } from "../../framework/bridge/enums.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import {
  MobileVylUiAbsolutePath,
  MobileVylUiImageView,
  type MobileVylUiPath,
  MobileVylUiResourcePath,
  MobileVylUiTextView,
} from "../../framework/ui.ts";
import { ORVENDEL_QUERY_GetImageOrientation } from "../../gen/messages.ts";
import { NamedTarget } from "../../OstrelUi/widgets/NamedTarget.ts";
import { setShown } from "../controls/paneViews.ts";
import type { MediaRecord } from "./RedlineMediaPage.ts";

/**
 * The picture starts in the tile's top left corner, so 130 - 120 leaves a strip of 10 free at the
 * right and at the bottom.
 */
export const tileSize = 130;
const imageSize = 120;
const captionHeight = 24;
const badgeSize = 20;
const badgeInset = 8;
const resource = (name: string) => new MobileVylUiResourcePath(name);

/**
 * The views are built once in the constructor, and ShowMedium fills them again for each record. It
 * therefore has to reset whatever the record before may have left: a rotation, a badge, a question
 * still open.
 */
export class MediaTile extends NamedTarget {
  declare readonly image: MobileVylUiImageView;
  declare readonly caption: MobileVylUiTextView;
  /** On films. */
  declare readonly badge: MobileVylUiImageView;

  constructor() {
    super();
    this.SetDimensions(tileSize, tileSize);
    const image = new MobileVylUiImageView();
    image.SetDimensions(imageSize, imageSize);
    image.SetImageStretchMode(ImageStretchMode.Fit);
    image.LeftTopCorner().Align(this.LeftTopCorner());
    const caption = new MobileVylUiTextView();
    caption.Configure({
      height: captionHeight,
      background: 0x00000080,
      text: {
        size: 12,
        color: 0xffffffff,
        alignment: HorizontalAlignment.Center,
        verticalAlignment: VerticalAlignment.Middle,
        padding: [4, 0, 4, 0],
      },
    });
    caption.AlignLeftToLeft(image);
    caption.AlignRightToRight(image);
    caption.AlignBottomToBottom(image);
    const badge = new MobileVylUiImageView();
    badge.SetDimensions(badgeSize, badgeSize);
    badge.SetImageStretchMode(ImageStretchMode.Fill);
    badge.SetPath(resource("video.png"));
    badge.AlignRightToRight(caption, badgeInset);
    badge.AlignBottomToTop(caption, badgeInset);
    badge.Hide();
    for (const view of [image, caption, badge]) {
      // Presses have to land on the tile itself, which listens for them, and not on the views that
      // cover it.
      view.SetDisablePointerEvents();
      this.AddView(view);
    }
    this.image = image;
    this.caption = caption;
    this.badge = badge;
    this.RegisterPlatformTargetPressGestureListener();
  }

  ShowMedium({ fileName, mediaType, thumbnailPath, imageTitle }: MediaRecord): void {
    // A film asks nothing, so the earlier photo's question has to be dropped here. Its late answer
    // would otherwise replace the picture set below.
    this._ForgetQuestion("orientation");
    this.image.SetRotation(0);
    this.caption.SetText(imageTitle ?? "");
    this.SetTooltip(imageTitle);
    const isVideo = mediaType === "video";
    // The badge marks a film that shows its own thumbnail. Without one, the general film picture
    // from pictureOf stands alone.
    setShown(this.badge, isVideo && Boolean(thumbnailPath));
    if (mediaType === "photo" && fileName) this._ShowPhoto(fileName);
    else this.image.SetPath(pictureOf(isVideo, thumbnailPath));
  }
  /** When the host has said how far it has to be turned. The tile showed another one before. */
  private _ShowPhoto(fileName: string): void {
    // An empty picture stands in until the answer comes.
    this.image.SetPath(resource("empty.png"));
    this._TakeLatest(
      "orientation",
      MobileVyl.Project.RequestApplicationQuery(ORVENDEL_QUERY_GetImageOrientation, { fileName }),
      (answer) => {
        // A missing or zero orientation keeps the 0 that ShowMedium has set. The rotation comes
        // before the path, so the photo doesn't first appear unturned.
        if (answer?.orientation) this.image.SetRotation(answer.orientation);
        this.image.SetPath(new MobileVylUiAbsolutePath(fileName));
      },
    );
  }
}

/**
 * A photo without a file name also ends here and gets the "not found" picture.
 */
function pictureOf(isVideo: boolean, thumbnailPath?: string): MobileVylUiPath {
  if (!isVideo) return resource("image_not_found.png");
  return thumbnailPath ? new MobileVylUiAbsolutePath(thumbnailPath) : resource("documentvideo_128.png");
}
