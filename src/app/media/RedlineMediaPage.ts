/**
 * One photo or film that belongs to a redline, an element or an inspection: what it is called, what it is about, and how it looks.
 * The owner hears what people have entered, and sends it.
 */
import { ImageStretchMode, TextTransform, VerticalAlignment } from "../../framework/bridge/enums.ts";
import { patience } from "../../framework/bridge/inTime.ts";
import { LOGW } from "../../framework/bridge/log.ts";
import { Message } from "../../framework/bridge/Message.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import { nextSignal } from "../../framework/bridge/signals.ts";
import { toText } from "../../framework/controls/toText.ts";
import {
  MobileVylUiAbsolutePath,
  MobileVylUiButton,
  MobileVylUiContainerView,
  MobileVylUiImageView,
  MobileVylUiResourcePath,
  MobileVylUiTextInputView,
  MobileVylUiTextView,
  MobileVylUiView,
} from "../../framework/ui.ts";
import {
  ORVENDEL_MESSAGE_ExtractEmbeddedFile,
  ORVENDEL_MESSAGE_ExtractionComplete,
  ORVENDEL_MESSAGE_OpenEmbeddedFile,
} from "../../gen/messages.ts";
import { DeviceIsPhone } from "../../OstrelUi/device.ts";
import { Alert } from "../../OstrelUi/dialogs/alerts.ts";
import { LoadingCount } from "../../OstrelUi/dialogs/LoadingCount.ts";
import { GetFileNameFromFullPath } from "../../OstrelUi/text/names.ts";
import { sprintf } from "../../OstrelUi/text/sprintf.ts";
import { OstrelUiProjectPicker } from "../../OstrelUi/widgets/browser/OstrelUiProjectPicker.ts";
import { NamedTarget } from "../../OstrelUi/widgets/NamedTarget.ts";
import { OrvendelUi } from "../OrvendelUi.ts";
import { recordsOf } from "../recordsOf.ts";
import { ColorScheme } from "../schemes.ts";

/**
 * The page works on the owner's own object, not on a copy: it writes `ext` when it opens, and the
 * title and description when it is confirmed or deleted.
 */
export interface MediaRecord {
  fileName: string;
  /** With its extension. */
  imageTitle?: string;
  description?: string;
  /**
   * "photo" and "video" get a preview on the page. With another value, or none, the page shows
   * just the texts.
   */
  mediaType?: string;
  /** A film's picture. */
  thumbnailPath?: string;
  /** With its dot. The page sets it. */
  ext?: string;
}

const margin = 8;
const buttonSize = 32;
const white = 0xffffffff;

/** At the last dot. A title without one has no extension. */
export function splitTitle(title: string): { base: string; ext: string } {
  // "plan.v2.jpg" gives "plan.v2" and ".jpg". The dot stays with the extension, so base + ext is
  // the whole title again.
  const dot = title.lastIndexOf(".");
  return dot < 0 ? { base: title, ext: "" } : { base: title.slice(0, dot), ext: title.slice(dot) };
}

/**
 * An empty title counts as none, hence `||` and not `??`: the file's name without its folders
 * takes its place.
 */
export const titleOf = ({ imageTitle, fileName }: MediaRecord): string =>
  toText(imageTitle) || GetFileNameFromFullPath(toText(fileName));

/**
 * The constructor lays the page out from top to bottom, each row aligned to the one above, and
 * adds the preview last. Both buttons first write the entries into the record and then call a
 * hook, which the owner replaces. The record and position given to the constructor travel through
 * the callbacks; the page keeps neither in a field.
 */
export class RedlineMediaPage extends MobileVylUiContainerView {
  declare readonly m_nameTextbox: MobileVylUiTextView;
  declare readonly m_descTextbox: MobileVylUiTextView;
  declare m_imageView: MobileVylUiImageView | null;
  declare m_videoPreview: MobileVylUiContainerView | null;
  declare m_playButton: MobileVylUiImageView | null;
  declare readonly m_confirmButton: MobileVylUiButton;
  declare readonly m_deleteButton: MobileVylUiButton | null;
  declare m_loadingView: LoadingCount;

  /**
   * The fields are only declared, so the class emits no initialisers that could overwrite what is
   * set here. The three preview fields stay null for a medium without a preview, and for a photo
   * m_imageView stays null until its orientation is answered.
   */
  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_imageView = null;
    this.m_videoPreview = null;
    this.m_playButton = null;
    this.m_loadingView = new LoadingCount();
  }

  /** `position` is the medium's place in its owner's list; -1 is a new one. */
  constructor(selectedImage: MediaRecord, position: number, allowEdits: boolean) {
    super();
    const { l10n } = OrvendelUi;
    // People edit the base alone. The extension is shown beside it and kept in the record, where
    // _TakeEntries finds it to put the title together again.
    const { base, ext } = splitTitle(titleOf(selectedImage));
    selectedImage.ext = ext;
    this.SetBackgroundColor(ColorScheme.current.DrawerBackground);
    // Touches beside the fields would else reach what the page covers.
    this.OnPointerUp = () => true;

    this.m_confirmButton = this._AddButton("confirm_light_24.png", l10n.done, () =>
      this.ConfirmPressed(selectedImage, position),
    );
    this.m_confirmButton.LeftTopCorner().Align(this.LeftTopCorner(), margin, false, 2 * margin);
    this.m_deleteButton = null;
    // Without edits there is no delete button and the texts can't be changed, but the confirm
    // button remains as the way out.
    if (allowEdits) {
      const remove = this._AddButton("trash_light_24.png", l10n.redline_delete_confirmation_title, () =>
        this.DeletePressed(selectedImage, position),
      );
      remove.RightTopCorner().Align(this.RightTopCorner(), margin, false, 2 * margin);
      this.m_deleteButton = remove;
    }
    const line = new MobileVylUiView();
    line.Configure({ height: 1, background: 0x808080ff });
    line.AlignTopToBottom(this.m_confirmButton, margin);
    this._Span(line);

    const nameLabel = this._AddLabel(l10n.LABEL_NameColon, 30);
    nameLabel.GetWidthFromPlatformTarget();
    nameLabel.AlignLeftToLeft(this, margin);
    nameLabel.AlignTopToBottom(line, margin);
    const name = this._CreateText(allowEdits, 18, base, l10n.name);
    name.SetHeight(30);
    name.AlignLeftToRight(nameLabel, margin);
    name.AlignTopToTop(nameLabel);
    this.AddView(name);
    this.m_nameTextbox = name;
    // A title without an extension shows "-" here, while the record keeps the empty string.
    const extension = this._AddLabel(sprintf(l10n.FORMAT_ExtensionType, ext || "-"), 30);
    extension.AlignRightToRight(this, margin);
    // On a phone the extension goes below the name, elsewhere to its right. The description hangs
    // from the extension in both cases, so it needs no branch of its own.
    if (DeviceIsPhone()) {
      // There is no room for both in one line.
      name.AlignRightToRight(this, margin);
      extension.AlignLeftToLeft(this, margin);
      extension.AlignTopToBottom(name, margin);
    } else {
      name.SetWidth(300);
      extension.AlignLeftToRight(name, 20);
      extension.AlignTopToTop(name);
    }

    const label = this._AddLabel(l10n.Text_Description, 32);
    label.AlignTopToBottom(extension, margin);
    label.AlignLeftToLeft(this, margin);
    label.AlignRightToRight(this, margin);
    const isStored = position > -1;
    const text = selectedImage.description ?? "";
    const description = this._CreateText(allowEdits, 17, text, l10n.Text_Description);
    description.SetIsMultiline(true);
    description.SetTextVerticalAlignment(VerticalAlignment.Top);
    description.SetHeight(DeviceIsPhone() ? 44 : 80);
    // The placeholder is for a new medium that can be edited. The instanceof check is needed
    // because _CreateText returns a plain text view when editing is off, and that check also
    // narrows the type.
    if (!isStored && description instanceof MobileVylUiTextInputView) {
      description.SetPlaceholderText(l10n.LABEL_DescriptionPlaceholder);
    }
    // Set here for both kinds of view: the read-only one comes from _CreateText without a
    // background and in the drawer's text colour.
    description.SetBackgroundColor(white);
    description.SetTextColor(0x000000ff);
    description.AlignTopToBottom(label, margin);
    this._Span(description);
    // Has to be set before the previews below are built, as both align their top to this field.
    this.m_descTextbox = description;

    if (selectedImage.mediaType === "photo") this._ShowPhoto(selectedImage.fileName);
    if (selectedImage.mediaType === "video") this._ShowFilm(selectedImage, position);
  }

  /**
   * Besides stretching the view between the page's margins it adds it to the page, so callers must
   * not add it again.
   */
  private _Span(view: MobileVylUiView): void {
    view.AlignLeftToLeft(this, margin);
    view.AlignRightToRight(this, margin);
    this.AddView(view);
  }
  private _AddButton(icon: string, tooltip: string, onPressed: () => void): MobileVylUiButton {
    const button = new MobileVylUiButton();
    const color = ColorScheme.current.AppBarForeground;
    button.Configure({
      width: buttonSize,
      height: buttonSize,
      icon: { icon, color, width: buttonSize, height: buttonSize },
    });
    button.SetTooltip(tooltip);
    button.OnPressed(onPressed);
    this.AddView(button);
    return button;
  }
  private _AddLabel(text: string, height: number): MobileVylUiTextView {
    const label = new MobileVylUiTextView();
    label.Configure({
      height,
      text: {
        text,
        size: 18,
        color: ColorScheme.current.DrawerForeground,
        verticalAlignment: VerticalAlignment.Middle,
      },
    });
    this.AddView(label);
    return label;
  }
  /**
   * The view is returned without a parent, and the caller adds it. Both kinds are handed back as a
   * text view, so _TakeEntries can read either with GetText.
   */
  private _CreateText(isEditable: boolean, size: number, text: string, tooltip: string): MobileVylUiTextView {
    if (!isEditable) {
      const view = new MobileVylUiTextView();
      view.Configure({ text: { text, size, color: ColorScheme.current.DrawerForeground } });
      return view;
    }
    const field = new MobileVylUiTextInputView();
    field.Configure({ background: white, text: { text, size, color: 0x000000ff, padding: [4, 4, 4, 4] } });
    field.SetTextTransform(TextTransform.NoAutoCapitalization);
    field.SetTooltip(tooltip);
    return field;
  }

  /** Browsers and phones turn photos in different ways: the host says how far this one has to be turned. */
  private _ShowPhoto(fileName: string): void {
    // Builds the image only once the answer is there, because the orientation decides the layout
    // as well as the rotation.
    const show = ({ orientation }: { orientation?: number }) => {
      const image = new MobileVylUiImageView();
      image.SetPath(new MobileVylUiAbsolutePath(fileName));
      if (orientation) image.SetRotation(orientation);
      image.AlignTopToBottom(this.m_descTextbox, margin);
      image.AlignBottomToBottom(this, margin);
      // A quarter turn in either direction, 90 or -90, swaps width and height. With 0 or 180 the
      // image can simply span the page.
      if (Math.abs(orientation ?? 0) === 90) {
        // Turned, it fits when it is as wide as high.
        image.SetWidth(100);
        image.HorizontalAxisCenterline().Align(this.HorizontalAxisCenterline());
        // The height follows from the alignment at top and bottom, and the width is made equal to
        // it. If the layout reports 100 by 400, the width becomes 400; the next report has both
        // equal, and the check ends the round. A height of 0 means there is nothing to copy yet.
        image.OnLayoutChanged = (_left, _top, width, height) => {
          if (height !== 0 && height !== width) image.SetWidth(height);
        };
        image.RequestLayoutChangedCallback();
      } else {
        image.AlignLeftToLeft(this, margin);
        image.AlignRightToRight(this, margin);
      }
      image.SetImageStretchMode(ImageStretchMode.Fit);
      this.AddView(image);
      this.m_imageView = image;
    };
    // An empty answer counts as no orientation and shows the photo unturned. A failure shows no
    // image and is only logged, and the rest of the page stays usable.
    this._TakeLatest(
      "orientation",
      MobileVyl.Project.RequestApplicationQuery("Orvendel.Query.GetImageOrientation", { fileName }),
      (answer) => show(answer ?? {}),
      () => LOGW(`No preview: the host doesn't say how ${fileName} is turned.`),
      {},
    );
  }

  /**
   * The whole area below the description can be pressed, not just the picture or the play sign in
   * it.
   */
  private _ShowFilm(medium: MediaRecord, position: number): void {
    const preview = new NamedTarget();
    preview.SetTooltip(titleOf(medium));
    preview.AlignTopToBottom(this.m_descTextbox, margin);
    preview.AlignBottomToBottom(this);
    preview.AlignLeftToLeft(this);
    preview.AlignRightToRight(this);
    preview.RegisterPlatformTargetPressGestureListener();
    preview.OnPressGesture = () => this.OnThumbnailPressed(medium, position);
    this.AddView(preview);
    const image = new MobileVylUiImageView();
    image.SetPath(
      medium.thumbnailPath
        ? new MobileVylUiAbsolutePath(medium.thumbnailPath)
        : new MobileVylUiResourcePath("documentvideo_128.png"),
    );
    image.SetImageStretchMode(ImageStretchMode.Fit);
    image.FitInView(preview, 0, 50 - margin, 0, 50);
    const play = new MobileVylUiImageView();
    play.SetPath(new MobileVylUiResourcePath("play_large.png"));
    play.SetDimensions(100, 100);
    play.Midpoint().Align(image.Midpoint());
    preview.AddView(play);
    // Otherwise these two would catch the press that is meant for the preview beneath them.
    for (const view of [image, play]) view.SetDisablePointerEvents();
    this.m_videoPreview = preview;
    this.m_imageView = image;
    this.m_playButton = play;
  }

  /** A stored film lies in the markup, and has to be taken out first. */
  OnThumbnailPressed({ fileName }: MediaRecord, position: number): void {
    // A new film is not in the markup yet, so its own file can be opened directly.
    if (position < 0) {
      this._OpenFile(fileName);
      return;
    }
    // Sending is handed over as a function and not done beforehand: an answer that came before
    // somebody listened would be lost.
    const extraction = nextSignal(ORVENDEL_MESSAGE_ExtractionComplete, () =>
      MobileVyl.Messages.Send(new Message(ORVENDEL_MESSAGE_ExtractEmbeddedFile, { filePath: fileName })),
    );
    const stopWaiting = this.m_loadingView.until(extraction, null, patience.work);
    // Serves both a failed extraction and one that takes too long. The loading sign goes first, so
    // that it doesn't stay up along with the alert.
    const onFailure = (reason?: unknown) => {
      stopWaiting();
      LOGW(`${fileName} could not be taken out of the markup: ${reason}`);
      Alert(OstrelUiProjectPicker.l10n.Text_ExtractFailed);
    };
    // The loading sign and this question are given the same patience, so neither is set to give up
    // before the other.
    this._TakeLatest("extraction", extraction, (message) => this.ExtractionHandler(message), onFailure, {
      patience: patience.work,
      onLate: onFailure,
    });
  }
  ExtractionHandler(signal: Message): void {
    // A signal without data is treated like one without a path: it throws here, and no open
    // request goes out with an undefined name.
    const { filePath } = signal.GetData() ?? {};
    if (!filePath) throw new Error("there is no such file");
    // Opens the path that the answer names, where the film now lies, and not the `fileName` that
    // was asked for.
    this._OpenFile(filePath);
  }
  private _OpenFile(fileName: string): void {
    MobileVyl.Messages.SendToUiThread(new Message(ORVENDEL_MESSAGE_OpenEmbeddedFile, { fileName }));
  }

  /**
   * The entries have to be in the record before the hook runs, since the owner gets that same
   * record and may send it at once.
   */
  ConfirmPressed(selectedImage: MediaRecord, position: number): void {
    this._TakeEntries(selectedImage);
    this.OnConfirmPressed(selectedImage, position);
  }
  /**
   * Deleting takes the entries too, so the owner's hook sees the record in the same state as after
   * confirming.
   */
  DeletePressed(selectedImage: MediaRecord, position: number): void {
    this._TakeEntries(selectedImage);
    this.OnDeletePressed(selectedImage, position);
  }
  /**
   * "Crack" in the name field and ".jpg" in the record give "Crack.jpg". A medium that had no
   * title gets one this way, because the field was filled from its file name.
   */
  private _TakeEntries(medium: MediaRecord): void {
    medium.imageTitle = `${this.m_nameTextbox.GetText()}${medium.ext ?? ""}`;
    medium.description = this.m_descTextbox.GetText();
  }
  // Hooks of the owner, who dismisses the page.
  OnConfirmPressed(_selectedImage: MediaRecord, _position: number): void {}
  OnDeletePressed(_selectedImage: MediaRecord, _position: number): void {}

  /**
   * Takes down a loading sign that an extraction may still hold, so that it doesn't outlast the
   * page.
   */
  override _OnDestroy(): void {
    this.m_loadingView.clear();
    super._OnDestroy();
  }

  /** The file's name, or that name with a number behind it when one of the others has it. */
  static CheckForDuplicateName(fileName: string, allAttachments?: readonly MediaRecord[] | null): string {
    // Folders are cut off first, as the titles to compare with are plain names: "photos/wall.jpg"
    // is looked up as "wall.jpg".
    return freeTitle(GetFileNameFromFullPath(fileName), allAttachments);
  }
}

/** The same for a title that people have typed: a slash in it is no folder. */
export function freeTitle(title: string, others?: readonly MediaRecord[] | null): string {
  // Compares whole titles, extension and case included, so "wall.png" does not block "wall.jpg". A
  // record without a title blocks nothing, even if its file has the same name.
  const taken = new Set(recordsOf(others).map(({ imageTitle }) => imageTitle));
  const { base, ext } = splitTitle(title);
  let free = title;
  // The number goes before the extension and always onto the original base. With "wall.jpg" and
  // "wall_1.jpg" taken, "wall.jpg" becomes "wall_2.jpg", not "wall_1_1.jpg". A title that is free
  // comes back unchanged.
  for (let count = 1; taken.has(free); count++) free = `${base}_${count}${ext}`;
  return free;
}
