/**
 * A drawer's pane with the photos and films of what it shows, in a section of their own. Where people may change them, they can
 * add some. The host keeps them: it hears of each change, and then has a new pane made.
 */

import { LOGI } from "../../framework/bridge/log.ts";
import { Message } from "../../framework/bridge/Message.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import {
  MobileVylUiButton,
  MobileVylUiContainerView,
  MobileVylUiGridView,
  MobileVylUiTextView,
  MobileVylUiVerticalScrollView,
  MobileVylUiView,
} from "../../framework/ui.ts";
import type { ErrorRecord } from "../../MobileUtils/records.ts";
import { HandleButtonSizing } from "../../OstrelUi/buttons/HandleButtonSizing.ts";
import { Alert } from "../../OstrelUi/dialogs/alerts.ts";
import { tellFailure } from "../../OstrelUi/dialogs/noAnswer.ts";
import type { PresentForContextPosition } from "../../OstrelUi/dialogs/presentation.ts";
import { Analytics } from "../../OstrelUi/services/Analytics.ts";
import { TorviskUiLayoutScheme } from "../../OstrelUi/torvisk/TorviskUiLayoutScheme.ts";
import { findDrawer } from "../controls/drawers.ts";
import { setShown } from "../controls/paneViews.ts";
import { OrvendelUi } from "../OrvendelUi.ts";
import { recordsOf } from "../recordsOf.ts";
import { ColorScheme, LayoutScheme } from "../schemes.ts";
import { CollapsibleSection } from "../widgets/CollapsibleSection.ts";
import { MediaTile, tileSize } from "./MediaTile.ts";
import { openMediaPage } from "./openMediaPage.ts";
import { type MediaRecord, RedlineMediaPage } from "./RedlineMediaPage.ts";
import { mediaSources, requestMedium } from "./requestMedium.ts";

/** As the host lists it. */
export interface Attachment extends MediaRecord {
  /** The host's own index. A new one has none. */
  arrayIndex?: number;
}

/** What the host is told of an owner's photos and films. */
export interface MediaOwner {
  /** Goes with each message: by which record the host knows the owner. */
  key?: object;
  /**
   * The message type for each kind of change; _TellHost picks one by its key.
   */
  messages: { add: string; edit: string; delete: string };
  /** The use of these is reported. */
  features: { photoFile: string; videoFile: string };
}

/**
 * What a pane hands to its successor. Sections are matched by index, so both panes must place them
 * in the same order.
 */
interface Arrangement {
  closed: boolean[];
  offset: number;
}

/**
 * The height of the line that says there is no media, and of the container while it holds nothing
 * else.
 */
const noMediaHeight = 40;
const noBreakSpace = "\u00a0";

/**
 * A subclass builds its pane from these parts: _CreateInfoContainer first, then its sections, with
 * _CreateMediaSection for the media, and _PlaceSections last. Changes run from the Add button or a
 * tile to the medium's page, and from there by _TellHost to the host. Since the pane can be
 * replaced while a camera or page is open, later steps look up the current pane by _FindCurrent
 * instead of trusting `this`.
 */
export abstract class MediaPane extends MobileVylUiContainerView {
  declare m_infoContainer: MobileVylUiVerticalScrollView;
  declare m_sections: readonly CollapsibleSection[];
  declare m_scrollMarginContainer: MobileVylUiContainerView;
  /** In the host's order. */
  declare m_attachments: readonly Attachment[];
  /**
   * Holds the "no media" text and the grid on top of each other, one of them shown at a time.
   * _FitMedia sets its height.
   */
  declare m_mediaContainer: MobileVylUiContainerView;
  declare m_noMediaDesc: MobileVylUiTextView;
  /**
   * The column count is the one that the grid's height was last worked out with.
   */
  declare m_mediaGridView: MobileVylUiGridView & { m_previousColumnCount: number };
  declare m_mediaSection: CollapsibleSection;
  /**
   * Stays null where the pane has no media owner and so nothing can be added.
   */
  declare m_addMediaButton: MobileVylUiButton | null;
  /**
   * The pop-up with the ways to add a medium, kept so that it can be closed once one is chosen.
   */
  declare m_attachmentsBtnPane: MobileVylUiContainerView | null;
  declare m_editImagePage: RedlineMediaPage | null;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_attachments = [];
    this.m_addMediaButton = null;
    this.m_attachmentsBtnPane = null;
    this.m_editImagePage = null;
  }

  /** Null where nothing can be changed. */
  protected _GetMediaOwner(): MediaOwner | null {
    // With null there is no Add button, a medium's page opens without saving and deleting, and
    // _TellHost sends nothing.
    return null;
  }
  /**
   * The pane that shows the same thing now: the host has a new one made when something changes, also while a camera is open. Null
   * when the thing isn't there to take a photo any more.
   */
  protected _FindCurrent(): MediaPane | null {
    // Enough for a pane that isn't replaced. Where the host has new ones made, an override must
    // find the successor, or a photo taken meanwhile is reported as not added.
    return this.__destroyed ? null : this;
  }
  /** What a medium is called that people have named so. */
  protected _GetTitle(title: string, _medium: Attachment): string {
    return title;
  }

  // The pane's sections, which scroll.

  /** Below `above`, down to the pane's end. */
  protected _CreateInfoContainer(above: MobileVylUiView): void {
    const scroll = new MobileVylUiVerticalScrollView();
    scroll.AlignLeftToLeft(this);
    scroll.AlignRightToRight(this);
    scroll.AlignTopToBottom(above, LayoutScheme.current.DrawerControlMargin);
    scroll.AlignBottomToBottom(this);
    this.AddView(scroll);
    this.m_infoContainer = scroll;
  }
  protected _CreateSection(title: string, interior: MobileVylUiContainerView): CollapsibleSection {
    const section = new CollapsibleSection(title, interior);
    section.UpdateHeight();
    return section;
  }
  /** One below the other, with some room after the last. */
  protected _PlaceSections(...sections: CollapsibleSection[]): void {
    // Needs `m_infoContainer`, so _CreateInfoContainer has to run first, and at least one section,
    // because the spacer hangs on the last.
    const { DrawerMarginLeft, DrawerMarginRight, DrawerMarginBottom, SmallMargin } = LayoutScheme.current;
    const scroll = this.m_infoContainer;
    this.m_sections = sections;
    sections.forEach((section, index) => {
      if (index === 0) section.AlignTopToTop(scroll);
      else section.AlignTopToBottom(sections[index - 1], SmallMargin);
      // The sides follow the pane, not the scroll view, so the drawer's margins apply whatever the
      // scrolled content measures.
      section.AlignLeftToLeft(this, DrawerMarginLeft);
      section.AlignRightToRight(this, DrawerMarginRight);
      scroll.AddView(section);
    });
    const spacer = new MobileVylUiContainerView();
    spacer.SetHeight(DrawerMarginBottom);
    spacer.AlignTopToBottom(sections.at(-1) as CollapsibleSection);
    spacer.AlignLeftToLeft(scroll);
    spacer.AlignRightToRight(scroll);
    scroll.AddView(spacer);
    this.m_scrollMarginContainer = spacer;
    // Phones begin there by themselves.
    if (!this.IsAndroidPlatform()) scroll.ScrollToTop();
  }
  /** What people have closed and where they have scrolled, for the pane that comes in this one's place. */
  GetArrangement(): Arrangement {
    // `m_expandState` is true for an open section, hence the negation.
    return {
      closed: this.m_sections.map(({ m_expandState }) => !m_expandState),
      offset: this.m_infoContainer.GetScrollOffset(),
    };
  }
  /**
   * Meant for a newly built pane whose sections are still open, because it reports a change of
   * state for each one to be closed. A section beyond the stored list reads undefined and stays as
   * it is.
   */
  Arrange({ closed, offset }: Arrangement): void {
    for (const [index, section] of this.m_sections.entries()) {
      if (closed[index]) section.OnExpansionStateChanged();
    }
    // Scrolling waits until later, as the closing of sections above changes the heights that the
    // offset refers to.
    if (offset > 0) this._CallLater(() => this.m_infoContainer.ScrollToVerticalOffset(offset));
  }

  // That of the photos and films.

  /** The owner places it. */
  protected _CreateMediaSection(attachments: unknown): CollapsibleSection {
    const { l10n } = OrvendelUi;
    this.m_mediaContainer = new MobileVylUiContainerView();
    this.SetupMediaContainer();
    const section = new CollapsibleSection(l10n.Label_PhotosAndVideos, this.m_mediaContainer);
    this.m_mediaSection = section;
    if (this._GetMediaOwner()) {
      const button = this._CreateAddButton();
      // The button is a view of its own on the title bar, so it has to be shown and hidden along
      // with the section's content.
      section.OnSectionExpanded = () => button.Show();
      section.OnSectionCollapsed = () => button.Hide();
      this.m_addMediaButton = button;
    }
    this.UpdateMediaData(recordsOf(attachments as Attachment[]));
    return section;
  }
  /** On the section's title bar. */
  private _CreateAddButton(): MobileVylUiButton {
    const { DrawerMarginRight, SmallMargin } = LayoutScheme.current;
    // Pads the title with spaces that don't break: both go after the word on iOS, elsewhere there
    // is one on each side.
    const before = this.IsIosPlatform() ? "" : noBreakSpace;
    const after = this.IsIosPlatform() ? noBreakSpace.repeat(2) : noBreakSpace;
    const button = new MobileVylUiButton();
    button.Configure({
      height: 26,
      background: 0x3a4046ff,
      border: { width: 1, color: 0xffffffff },
      corner: { radius: 5 },
      title: { title: `${before}${OrvendelUi.l10n.Label_Add}${after}`, size: 16, color: 0xffffffff },
    });
    // No width is configured above, because it depends on the length of the translated word.
    button.GetWidthFromPlatformTarget();
    button.AlignRightToRight(this, DrawerMarginRight + SmallMargin);
    button.AlignTopToTop(this.m_mediaSection, 7);
    button.OnPressed(() => this.ShowMediaButtonPane(button));
    this.m_mediaSection.AddView(button);
    return button;
  }

  SetupMediaContainer(): void {
    const { SmallMargin, DrawerMarginRight } = LayoutScheme.current;
    const { InactiveText, DrawerBackground } = ColorScheme.current;
    const container = this.m_mediaContainer;
    const text = new MobileVylUiTextView();
    text.Configure({
      height: noMediaHeight,
      text: { text: OrvendelUi.l10n.Label_NoMedia, size: 18, color: InactiveText },
    });
    text.AlignTopToTop(container);
    text.AlignLeftToLeft(container, SmallMargin);
    container.AddView(text);
    container.SetHeight(noMediaHeight);
    this.m_noMediaDesc = text;

    // Two columns are assumed until the grid reports its width. If the width does give two, the
    // heights already fit and nothing is redone.
    const grid = Object.assign(new MobileVylUiGridView(), { m_previousColumnCount: 2 });
    grid.Configure({ background: DrawerBackground, rowHeight: tileSize, columnWidth: tileSize });
    grid.AlignTopToTop(container);
    grid.AlignLeftToLeft(container);
    grid.AlignRightToRight(this, DrawerMarginRight);
    grid.CreateItemView = () => this.CreateMediaItem();
    grid.ConfigureItemView = (tile, position) => this.ConfigureMediaItem(tile as MediaTile, position);
    grid.Hide();
    container.AddView(grid);
    this.m_mediaGridView = grid;
    this._ListenTo(grid, "ELC", (_left: number, _top: number, width: number) => {
      // Whole tiles only: a width of 3.7 tiles gives 3 columns. The minimum of 1 covers a grid
      // narrower than one tile and keeps _FitMedia from dividing by zero.
      const columns = Math.max(1, Math.floor(width / tileSize));
      // Only a new number of columns changes the height. Stopping here otherwise also keeps the
      // grid's own resizing, which reports again, from going round in circles.
      if (width <= 0 || columns === grid.m_previousColumnCount || this.m_attachments.length === 0) return;
      // Set before the delayed part, so that further reports of the same width stop above and
      // _FitMedia reckons with the new count.
      grid.m_previousColumnCount = columns;
      // Phones take no other height while they lay out.
      this._CallLater(() => {
        grid.SetColumnWidth(tileSize);
        this._FitMedia();
        grid.Update();
      });
    });
  }

  /**
   * Nothing given leaves the pane as it is, whereas an empty list clears it and brings up the "no
   * media" text.
   */
  UpdateMediaData(attachments?: readonly Attachment[] | null): void {
    if (!attachments) return;
    this.m_attachments = attachments;
    this.m_mediaGridView.SetItemCount(attachments.length);
    this.m_mediaGridView.ScrollToTop();
    setShown(this.m_noMediaDesc, attachments.length === 0);
    setShown(this.m_mediaGridView, attachments.length > 0);
    // Comes last because it counts `m_attachments`.
    this._FitMedia();
  }
  /** The grid shows all its lines: the pane scrolls, not the grid. */
  private _FitMedia(): void {
    // Rounded up, so that a last line that isn't full counts too: 5 media in 2 columns take 3
    // lines, and both heights become 3 tiles. With no media the product is 0, and the container
    // falls back to 40 for the text.
    const lines = Math.ceil(this.m_attachments.length / this.m_mediaGridView.m_previousColumnCount);
    this.m_mediaGridView.SetHeight(lines * tileSize);
    this.m_mediaContainer.SetHeight(lines * tileSize || noMediaHeight);
    // The section has to take over the new height of its interior, or the media would be cut off
    // or leave a gap.
    this.m_mediaSection.UpdateHeight();
  }

  CreateMediaItem(): MediaTile {
    return new MediaTile();
  }
  ConfigureMediaItem(tile: MediaTile, position: number): void {
    // A position that the list no longer has is logged, and the tile is left untouched.
    const medium = this.m_attachments[position];
    if (!medium) {
      LOGI(`Request(${position}) beyond bounds(${this.m_attachments.length})!`);
      return;
    }
    tile.ShowMedium(medium);
    // Set anew each time along with the picture, so that a tile opens the medium it shows now.
    tile.OnPressGesture = () => this.OnPhotoSelected(medium, position);
  }

  // A new one.

  ShowMediaButtonPane(
    contextView: MobileVylUiView,
    place: PresentForContextPosition = MobileVylUiView.PresentForContextPosition.TopLeft,
  ): void {
    const { l10n } = OrvendelUi;
    const { DrawerForeground } = ColorScheme.current;
    // Phones offer camera and gallery, three choices; other platforms offer files, two choices.
    const choices: [title: string, act: () => void][] =
      this.IsIosPlatform() || this.IsAndroidPlatform()
        ? [
            [l10n.Label_CaptureVideo, () => this.OnAddCameraVideoButtonPress()],
            [l10n.Label_CapturePhoto, () => this.OnAddCameraPhotoButtonPress()],
            [l10n.Label_Gallery, () => this.OnAddGalleryPhotoButtonPress()],
          ]
        : [
            [l10n.Label_SelectVideo, () => this.OnAddWpfVideoButtonPress()],
            [l10n.Label_SelectPhoto, () => this.OnAddWpfPhotoButtonPress()],
          ];
    const buttons = choices.map(([title, act]) => this._CreateChoice(title, act));
    const popUp = new MobileVylUiContainerView();
    // The height follows the number of choices: on phones three buttons plus 16, elsewhere two
    // plus 16.
    popUp.Configure({
      width: 10,
      height: TorviskUiLayoutScheme.buttonHeight * buttons.length + 16,
      background: DrawerForeground,
    });
    popUp.FillV(buttons, 8, 8, null, 8);
    HandleButtonSizing(buttons, popUp, 24);
    // The pane may be replaced while people choose.
    popUp.OnContextEnded = () => {};
    popUp.PresentForContext(contextView, place, 0, DrawerForeground, true);
    this.m_attachmentsBtnPane = popUp;
  }
  private _CreateChoice(title: string, act: () => void): MobileVylUiButton {
    const { DrawerForeground, DrawerBackground } = ColorScheme.current;
    const { buttonHeight, buttonFontSize } = TorviskUiLayoutScheme;
    const button = new MobileVylUiButton();
    button.Configure({
      background: DrawerForeground,
      height: buttonHeight,
      margin: [12, 0, 12, 0],
      title: { title, size: buttonFontSize, color: DrawerBackground },
    });
    button.GetWidthFromPlatformTarget();
    button.OnPressed(act);
    return button;
  }

  OnAddCameraPhotoButtonPress(): void {
    this._RequestMedium("cameraPhoto");
  }
  OnAddCameraVideoButtonPress(): void {
    this._RequestMedium("cameraVideo");
  }
  OnAddGalleryPhotoButtonPress(): void {
    this._RequestMedium("gallery");
  }
  OnAddWpfPhotoButtonPress(): void {
    this._TrackFeature("photoFile");
    this._RequestMedium("photoFile");
  }
  OnAddWpfVideoButtonPress(): void {
    this._TrackFeature("videoFile");
    this._RequestMedium("videoFile");
  }
  /**
   * Only the two file choices come through here, as an owner names features for just these.
   * Without an owner nothing is reported.
   */
  private _TrackFeature(source: keyof MediaOwner["features"]): void {
    const feature = this._GetMediaOwner()?.features[source];
    if (feature) Analytics.trackFeature(feature);
  }
  private _RequestMedium(source: keyof typeof mediaSources): void {
    // The pop-up closes before the camera or file choice starts.
    this.m_attachmentsBtnPane?.Dismiss();
    this.m_attachmentsBtnPane = null;
    // The medium may arrive much later, when this pane has been replaced. MediaHandler therefore
    // uses `this` only to find the current pane.
    requestMedium(mediaSources[source], (medium) => this.MediaHandler(medium));
  }
  /**
   * Nothing is saved yet: the new medium gets a title and its page opens, and the host hears of it
   * when the user saves. If the thing or the drawer has gone meanwhile, the user is told that it
   * wasn't added.
   */
  MediaHandler(medium: Attachment): void {
    const pane = this._FindCurrent();
    if (!pane || !findDrawer()) {
      Alert(OrvendelUi.l10n.Label_MediaNotAdded);
      return;
    }
    // Compared with the current pane's media, since this pane's list may be out of date by now.
    medium.imageTitle = RedlineMediaPage.CheckForDuplicateName(medium.fileName, pane.m_attachments);
    // -1 marks a medium that the host doesn't have yet; saving and deleting go by it.
    pane.OnPhotoSelected(medium, -1);
  }

  // The page of one of them.

  OnPhotoSelected(medium: Attachment, position: number): void {
    // With an owner the page gets ways to save and delete, bound to this medium and position;
    // without one it gets neither.
    this.m_editImagePage = this._GetMediaOwner()
      ? openMediaPage(
          medium,
          position,
          () => this.OnImagePageSavePressed(medium, position),
          () => this.OnImagePageDeletePressed(medium, position),
        )
      : openMediaPage(medium, position);
  }
  /**
   * Sends one change and deals only with its refusal, which is shown to the user before
   * `onRefused` runs. Success changes nothing here, as the host then has a new pane made.
   */
  private _TellHost(change: keyof MediaOwner["messages"], data: object, onRefused?: () => void): void {
    const owner = this._GetMediaOwner();
    if (!owner) return;
    // The owner's key is spread last, so its fields win over equal names in `data`.
    const request = new Message(owner.messages[change], { ...data, ...owner.key });
    MobileVyl.Messages.Send(request).Then(null, (error?: ErrorRecord | null) => {
      tellFailure(error);
      onRefused?.();
    });
  }
  OnImagePageSavePressed(medium: Attachment, position: number): void {
    // Written to the medium itself, so that the page shows this title if it has to open again.
    medium.imageTitle = this._GetTitle(medium.imageTitle ?? "", medium);
    const { fileName: filePath, mediaType, description, imageTitle, arrayIndex, thumbnailPath } = medium;
    // What the host refuses isn't lost: its page opens again, with what was entered.
    const reopen = () => this._FindCurrent()?.OnPhotoSelected(medium, position);
    // A position of 0 or more means that the host has the medium and finds it by `arrayIndex`.
    // Otherwise it is sent as a new one, with its media type and thumbnail.
    if (position >= 0) this._TellHost("edit", { filePath, description, imageTitle, arrayIndex }, reopen);
    else {
      // A new medium has no index of the host's, so the current time in milliseconds serves as its
      // id.
      const attachmentId = Date.now();
      this._TellHost(
        "add",
        { filePath, attachmentType: mediaType, description, imageTitle, attachmentId, thumbnailPath },
        reopen,
      );
    }
  }
  /** A new one is dropped without a word. */
  OnImagePageDeletePressed({ fileName: filePath, arrayIndex }: Attachment, position: number): void {
    // The position of a new medium is -1, so the host isn't told; the return to the drawer below
    // happens either way and doesn't wait for the host's answer.
    if (position >= 0) this._TellHost("delete", { filePath, arrayIndex });
    const pane = this._FindCurrent();
    const drawer = findDrawer();
    // An override of _FindCurrent may return a pane that is already destroyed, so this is checked
    // here as well before the drawer is asked to select it.
    if (!pane || pane.__destroyed || !drawer) return;
    drawer.SelectDrawerItem(pane);
    drawer.Show().Open();
  }
}
