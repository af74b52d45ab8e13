/**
 * One file, model or saved view in a grid or a list. The lists use their tiles again for other items: whoever fills one sets
 * everything that may differ, and calls `ForgetItem` first when the item is another one.
 *
 * Tiles of models may tell of change sets, the updates that wait for a model: how many there are, how far they have come
 * down, what went wrong. The tile decides nothing about them.
 */
import { ActivityIndicatorViewStyle, HorizontalAlignment } from "../../framework/bridge/enums.ts";
import {
  MobileVylUiActivityIndicatorView,
  MobileVylUiButton,
  MobileVylUiContainerView,
  MobileVylUiContext,
  MobileVylUiProgressBarView,
  MobileVylUiTextView,
  type MobileVylUiView,
} from "../../framework/ui.ts";
import { Messenger } from "../../MobileUtils/Messenger.ts";
import type { ErrorRecord } from "../../MobileUtils/records.ts";
import { ThumbnailTileMode } from "../enums.ts";
import { CreateResourceIconView } from "../icons.ts";
import { ColorScheme } from "../schemes/ColorScheme.ts";
import { LayoutScheme } from "../schemes/LayoutScheme.ts";
import { l10n } from "../text/l10n.ts";
import { MobileVylUiSpinnerView } from "../widgets/MobileVylUiSpinnerView.ts";
import { badgeHeight, DeletableTile } from "./DeletableTile.ts";

/**
 * These views are attached to the box itself, so that the one nullable field of the tile leads to
 * all of them.
 */
interface MessageBox {
  m_message: MobileVylUiTextView;
  progressBar: MobileVylUiProgressBarView;
  cancelButton: MobileVylUiButton;
}

const white = 0xffffffff;
const cornerRadius = 5;
/**
 * The tuple type is what lets it be spread into `SetTextPadding`.
 */
const labelPadding: [number, number, number, number] = [4, 0, 4, 0];
/** Of the badge, less the count. */
const badgeWidth = 46;
/**
 * With a margin of 8 the icon ends at 40, where the count begins; of the 46 in `badgeWidth`, 6 are
 * then left to the right of the count.
 */
const badgeIconSize = 32;
const cancelSize = 24;
/**
 * Room for the message with the progress bar and the cancel button below it. The compact height
 * holds the message alone.
 */
const fullBoxHeight = 64;
const compactBoxHeight = 32;
/** How long people may read how it ended. */
const messageTime = 3000;

/**
 * The badges lie on top of each other in one corner, so the methods that change the state hide or
 * cover what they replace. Afterwards they put two neighbours right: the delete button, which
 * moves below a badge, and in a list the name, which ends before it. A method that shows or hides
 * a badge must do the same.
 */
export class ThumbnailTile extends DeletableTile {
  // Null on tiles without change sets.
  declare m_changeSetsSpinnerBox: MobileVylUiContainerView | null;
  /**
   * Runs inside the box above; which class it is depends on the platform.
   */
  declare m_changeSetsSpinner: MobileVylUiActivityIndicatorView | MobileVylUiSpinnerView | null;
  declare m_changeSetsButton: MobileVylUiButton | null;
  declare m_changeSetsMessageBox: (MobileVylUiContainerView & MessageBox) | null;
  /**
   * The narrow badge, for an error without details. Pressing it does nothing.
   */
  declare m_changeSetsError: MobileVylUiButton | null;
  /**
   * The wide badge, with a label that says what a press does.
   */
  declare m_changeSetsShowError: MobileVylUiButton | null;

  declare m_changeSetsCountLabel: MobileVylUiTextView | null;
  /**
   * Kept for the press on the wide badge. Hiding the badge does not clear it; the next error
   * replaces it.
   */
  declare m_changeSetsErrorObject: ErrorRecord | null;
  declare m_isSignOnError: boolean;
  /**
   * Null while no hiding of the message is pending.
   */
  declare m_cancelDelayedChangeSetsMessageId: number | null;

  constructor(
    noExtraInfo?: boolean | null,
    mode?: ThumbnailTileMode | null,
    changeSetsEnabled?: boolean | null,
  ) {
    super(noExtraInfo, mode);
    // The fields stay null on such a tile, and that is how the other methods know that there is
    // nothing to do.
    if (!changeSetsEnabled) return;
    this.CreateChangeSetsSpinner();
    this.CreateChangeSetsButton();
    this.CreateChangeSetsMessageBox();
    this.m_changeSetsError = this.CreateChangeSetsError(false);
    this.m_changeSetsShowError = this.CreateChangeSetsError(true);
  }

  /**
   * The fields are only declared and have no initial values of their own; they get them here.
   */
  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_changeSetsSpinnerBox = null;
    this.m_changeSetsSpinner = null;
    this.m_changeSetsButton = null;
    this.m_changeSetsMessageBox = null;
    this.m_changeSetsError = null;
    this.m_changeSetsShowError = null;
    this.m_changeSetsCountLabel = null;
    this.m_changeSetsErrorObject = null;
    this.m_isSignOnError = false;
    this.m_cancelDelayedChangeSetsMessageId = null;
  }

  /** Nothing that was brought up for the earlier item is left: neither its delete button nor a message. */
  ForgetItem(): void {
    this.HideDeleteUI();
    // A hiding still pending for the earlier item would otherwise take away the message of the
    // next one. The badges stay as they are until the owner sets them; `SetChangeSetsCount(0)`
    // clears them all.
    this._CancelDelayedChangeSetsMessageHide();
    this.m_changeSetsMessageBox?.Hide();
  }

  // For owners to replace.

  OnSignOn(): void {}
  OnChangeSetsButtonPressed(_tile: ThumbnailTile): void {}
  OnChangeSetsCancelButtonPressed(): void {}

  /**
   * Looks the handler up at the time of the press, so an owner may replace it long after the tile
   * was built. The tile hands itself over, and one handler can serve many tiles.
   */
  _OnChangeSetsButtonPressed(): void {
    this.OnChangeSetsButtonPressed(this);
  }
  _OnChangeSetsCancelButtonPressed(): void {
    this.OnChangeSetsCancelButtonPressed();
  }

  // The views. All but the message box share the tile's right top corner.

  CreateChangeSetsSpinner(): void {
    const box = this._PutInCorner(new MobileVylUiContainerView());
    box.Configure({
      width: badgeHeight,
      height: badgeHeight,
      background: ColorScheme.Dark.SignInButtonBackground,
      corner: { radius: cornerRadius },
    });
    const spinner = this._CreateSpinner();
    // Centred: a spinner of 32 in the box of 48 has 8 around it.
    spinner.Midpoint().Align(box.Midpoint());
    box.AddView(spinner);
    this.m_changeSetsSpinnerBox = box;
    this.m_changeSetsSpinner = spinner;
  }
  private _CreateSpinner(): MobileVylUiActivityIndicatorView | MobileVylUiSpinnerView {
    if (this.IsWpfPlatform()) {
      const spinner = new MobileVylUiSpinnerView();
      spinner.SetDimensions(32, 32);
      spinner.SetDark(false);
      spinner.SetDelay(0);
      return spinner;
    }
    // The style is set on the class, not on one view, and is meant for the indicator made next.
    // `finally` puts it to Large even if the constructor throws, so that indicators made later
    // elsewhere don't come out small.
    MobileVylUiActivityIndicatorView.SetStyle(ActivityIndicatorViewStyle.Normal);
    try {
      return new MobileVylUiActivityIndicatorView();
    } finally {
      MobileVylUiActivityIndicatorView.SetStyle(ActivityIndicatorViewStyle.Large);
    }
  }

  CreateChangeSetsButton(): void {
    const { SmallMargin, TitleFontSize } = LayoutScheme.current;
    const button = this._PutInCorner(new MobileVylUiButton());
    button.Configure({
      width: badgeWidth,
      height: badgeHeight,
      background: ColorScheme.Dark.SignInButtonBackground,
      corner: { radius: cornerRadius },
    });
    const { ForegroundColor } = ColorScheme.Dark;
    const icon = CreateResourceIconView(
      "download_light_32.png",
      ForegroundColor,
      badgeIconSize,
      badgeIconSize,
    );
    icon.LeftEdgeMidpoint().Align(button.LeftEdgeMidpoint(), SmallMargin);
    button.AddView(icon);
    const count = new MobileVylUiTextView();
    count.Configure({ text: { text: "0", size: TitleFontSize, color: white, padding: labelPadding } });
    count.SetDisablePointerEvents();
    // The label is as wide as the platform measures its text, and the badge follows it in
    // `OnLayoutChanged`.
    count.GetWidthFromPlatformTarget();
    count.AlignLeftToRight(icon);
    count.AlignTopToTop(button);
    count.AlignBottomToBottom(button);
    // A label 20 wide makes the badge 66. In a list the name has to be placed again then, as its
    // end depends on that width.
    count.OnLayoutChanged = (_left, _top, width) => {
      button.SetWidth(badgeWidth + width);
      this._PlaceName();
    };
    count.RequestLayoutChangedCallback();
    button.AddView(count);
    // Tells screen readers what the number is about.
    button.SetTooltip(l10n.TOOLTIP_DownloadUpdates);
    button.OnPressed(() => this._OnChangeSetsButtonPressed());
    this.m_changeSetsButton = button;
    this.m_changeSetsCountLabel = count;
  }

  CreateChangeSetsMessageBox(): void {
    const { SmallMargin, DefaultFontSize } = LayoutScheme.current;
    const message = new MobileVylUiTextView();
    const progressBar = new MobileVylUiProgressBarView();
    const cancelButton = new MobileVylUiButton();
    // Typed as a container that also carries its three parts, which `UpdateChangeSetsStatus`
    // changes later.
    const box = Object.assign(new MobileVylUiContainerView(), {
      m_message: message,
      progressBar,
      cancelButton,
    });
    box.Configure({
      height: fullBoxHeight,
      background: ColorScheme.Dark.SignInButtonBackground,
      corner: { radius: cornerRadius },
    });
    box.AlignLeftToLeft(this, SmallMargin);
    box.AlignRightToRight(this, SmallMargin);
    // Only a first place: `StartChangeSetsOperation` sets the top again, according to the mode.
    box.AlignTopToTop(this, fullBoxHeight);
    box.Hide();

    message.Configure({ text: { size: DefaultFontSize, color: white } });
    message.AlignLeftToLeft(box, SmallMargin);
    message.AlignRightToRight(box, SmallMargin);
    // On Android the label gets a fixed height from the top edge; elsewhere it starts below a
    // margin and is as high as its text.
    if (this.IsAndroidPlatform()) {
      message.AlignTopToTop(box);
      message.SetHeight(compactBoxHeight);
    } else {
      message.AlignTopToTop(box, SmallMargin);
      message.GetHeightFromPlatformTarget();
    }
    box.AddView(message);

    progressBar.Configure({ height: DefaultFontSize, background: white });
    progressBar.SetProgress(0);
    progressBar.AlignLeftToLeft(box, SmallMargin);
    // Leaves room for the cancel button with a margin on either side of it: 2 * 8 + 24 = 40.
    progressBar.AlignRightToRight(box, 2 * SmallMargin + cancelSize);
    progressBar.AlignBottomToBottom(box, SmallMargin);
    box.AddView(progressBar);

    cancelButton.Configure({
      width: cancelSize,
      height: cancelSize,
      title: { title: "x", color: white, size: DefaultFontSize },
    });
    cancelButton.SetTooltip(l10n.BUTTON_Cancel);
    cancelButton.GetLabelView()?.SetTextPadding(...labelPadding);
    cancelButton.OnPressed(() => this._OnChangeSetsCancelButtonPressed());
    cancelButton.AlignRightToRight(box, SmallMargin);
    cancelButton.AlignBottomToBottom(box, SmallMargin);
    box.AddView(cancelButton);
    this.AddView(box);
    this.m_changeSetsMessageBox = box;
  }

  /** The wide one does something about the error. */
  CreateChangeSetsError(isShowButton: boolean): MobileVylUiButton {
    const { DefaultFontSize, TitleFontSize } = LayoutScheme.current;
    const badge = this._PutInCorner(new MobileVylUiButton());
    badge.Configure({
      width: isShowButton ? 128 : badgeHeight,
      height: badgeHeight,
      background: ColorScheme.Dark.SignOutButtonBackground,
      corner: { radius: cornerRadius },
      title: { title: "?", color: white, size: isShowButton ? DefaultFontSize : TitleFontSize },
    });
    badge.GetLabelView()?.SetTextPadding(...labelPadding);
    // Only this one has an error to act on. Its "?" is replaced by `SetChangeSetsError` before it
    // is shown.
    if (isShowButton) badge.OnPressed(() => this._OnErrorPressed());
    return badge;
  }
  private _OnErrorPressed(): void {
    // Signing on goes first, even though an error object is there too. Without a global messenger
    // a press on any other error does nothing.
    if (this.m_isSignOnError) this.OnSignOn();
    else if (this.m_changeSetsErrorObject)
      Messenger.global?.DefaultErrorHandler(this.m_changeSetsErrorObject);
  }

  /**
   * Adds the badge hidden; the methods for the states decide when it shows. With a margin of 8 it
   * reaches from 8 to 56, and the delete button below it starts at 64.
   */
  private _PutInCorner<T extends MobileVylUiView>(badge: T): T {
    const { SmallMargin } = LayoutScheme.current;
    badge.AlignRightToRight(this, SmallMargin);
    badge.AlignTopToTop(this, SmallMargin);
    badge.Hide();
    this.AddView(badge);
    return badge;
  }

  /** In a list the badges stand beside the name, which ends before them. */
  protected override _PlaceName(): void {
    // Outside a list the filter leaves nothing, and the name keeps its full width.
    const badges = [
      this.m_changeSetsSpinnerBox,
      this.m_changeSetsButton,
      this.m_changeSetsError,
      this.m_changeSetsShowError,
    ].filter((badge) => this._IsList && badge?.m_visible);
    // More than one badge can be visible, one covering the other, so the widest counts. The 0 is
    // for an empty list, for which `Math.max` alone would give -Infinity.
    const width = Math.max(0, ...badges.map((badge) => badge?.m_width ?? 0));
    // Without a badge it passes a plain 0 and not the two margins, so that the inset set by the
    // owner holds. A badge of 128 gives 144.
    super._PlaceName(width && width + 2 * LayoutScheme.current.SmallMargin);
  }

  // What happens to the model. On tiles without change sets these do nothing.

  /** It is being looked whether there are any. */
  StartChangeSetsSpinner(): void {
    if (!this.m_changeSetsSpinnerBox) return;
    this._HideErrors();
    this.m_changeSetsSpinnerBox.Show();
    // The count found earlier may still be visible in the same corner; the spinner covers it until
    // the new count arrives.
    this.m_changeSetsSpinnerBox.BringToFront();
    this.m_changeSetsSpinner?.StartAnimating();
    this._DeleteButtonPositionUnderChangeSet();
    this._PlaceName();
  }
  private _HideErrors(): void {
    this.m_changeSetsError?.Hide();
    this.m_changeSetsShowError?.Hide();
  }

  /** So many wait. */
  SetChangeSetsCount(count: number | string): void {
    const button = this.m_changeSetsButton;
    if (!button) return;
    // A new count ends the search and clears the errors. An error that was set before it would
    // therefore be lost.
    this._HideErrors();
    this.m_changeSetsSpinnerBox?.Hide();
    const text = String(count);
    // The number 0 and the text "0" are the same here. Any other text is shown as it is.
    if (text === "0") {
      button.Hide();
      this._DeleteButtonPositionAtTop();
    } else {
      this.m_changeSetsCountLabel?.SetText(text);
      button.Show();
      this._DeleteButtonPositionUnderChangeSet();
    }
    // This uses the width the badge has now. If the new text turns out wider, the layout callback
    // of the label places the name once more.
    this._PlaceName();
  }

  /** Without an error there is nothing to be done about it. Set the count before. */
  SetChangeSetsError(
    error?: ErrorRecord | null,
    isSignOnError?: boolean | null,
    OnSignOn?: (() => unknown) | null,
  ): void {
    const badge = this.m_changeSetsShowError;
    if (!badge) return;
    if (error) {
      badge.SetLabel(isSignOnError ? l10n.LABEL_SignOn : l10n.LABEL_ShowError);
      // Replaces the handler of this tile. Without a callback the one already there stays.
      if (isSignOnError && OnSignOn) this.OnSignOn = () => void OnSignOn();
      badge.Show();
      // The count badge may still be showing and would share the corner with it.
      badge.BringToFront();
      this.m_changeSetsErrorObject = error;
      this.m_isSignOnError = isSignOnError === true;
    } else this.m_changeSetsError?.Show();
    this._DeleteButtonPositionUnderChangeSet();
    this._PlaceName();
  }

  /** They are coming down, or will. */
  StartChangeSetsOperation(): void {
    const box = this.m_changeSetsMessageBox;
    if (!box) return;
    // That was for the message of an earlier one.
    this._CancelDelayedChangeSetsMessageHide();
    // The count is hidden while the updates come down. `CancelChangeSetsOperation` shows it again.
    this.m_changeSetsButton?.Hide();
    this._PlaceName();
    // Rows are lower than tiles. In a row 96 high the box of 64 just fits below 32; in a tile 64
    // keeps it clear of the badges.
    box.AlignTopToTop(this, this.m_mode === ThumbnailTileMode.List ? 32 : 64);
    box.Show();
    box.BringToFront();
  }
  /** In per cent. Without a progress the message stands alone; without a message the last one stays. */
  UpdateChangeSetsStatus(progress?: number | null, message?: string | null): void {
    // Fills the box but does not show it: `StartChangeSetsOperation` has to come first.
    const box = this.m_changeSetsMessageBox;
    if (!box) return;
    // A progress of 0 is one too, and shows an empty bar.
    const hasProgress = progress != null;
    box.SetHeight(hasProgress ? fullBoxHeight : compactBoxHeight);
    box.m_message.SetTextAlignment(hasProgress ? HorizontalAlignment.Left : HorizontalAlignment.Center);
    if (hasProgress) box.progressBar.SetProgress(progress);
    for (const view of [box.progressBar, box.cancelButton]) {
      if (hasProgress) view.Show();
      else view.Hide();
    }
    // Null and an empty text both leave the last message in place.
    if (!message) return;
    box.m_message.SetText(message);
    box.m_message.Show();
  }
  /** It is over. The message can be read for a while. */
  HideChangeSetsMessage(): void {
    if (!this.m_changeSetsMessageBox) return;
    // Starts the time anew. Two pending callbacks would be one too many, since only the later id
    // is remembered.
    this._CancelDelayedChangeSetsMessageHide();
    this.m_cancelDelayedChangeSetsMessageId = MobileVylUiContext.GetContext().RequestDelayedCallback(() => {
      // The callback has run, so its id must not be cancelled any more.
      this.m_cancelDelayedChangeSetsMessageId = null;
      this.m_changeSetsMessageBox?.Hide();
    }, messageTime);
  }
  /**
   * Brings back the badge with the number it last had. It leaves the message box alone;
   * `HideChangeSetsMessage` takes that away.
   */
  CancelChangeSetsOperation(): void {
    if (!this.m_changeSetsButton) return;
    this.m_changeSetsButton.Show();
    this._DeleteButtonPositionUnderChangeSet();
    this._PlaceName();
  }
  _CancelDelayedChangeSetsMessageHide(): void {
    // Compared with null, so that an id of 0 would be cancelled as well. Calling this twice does
    // no harm, because the id is cleared below.
    if (this.m_cancelDelayedChangeSetsMessageId === null) return;
    MobileVylUiContext.GetContext().CancelDelayedCallback(this.m_cancelDelayedChangeSetsMessageId);
    this.m_cancelDelayedChangeSetsMessageId = null;
  }

  override _OnDestroy(): void {
    // Otherwise the callback could still reach for the box up to three seconds after the tile is
    // gone.
    this._CancelDelayedChangeSetsMessageHide();
    super._OnDestroy();
  }
}
