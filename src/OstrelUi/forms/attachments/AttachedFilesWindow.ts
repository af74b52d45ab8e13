/** What belongs to an image selector, over the whole of a phone or most of a tablet. Each opening makes a new window. */
import {
  MobileVylUiContainerView,
  MobileVylUiContext,
  MobileVylUiIconView,
  MobileVylUiResourcePath,
  MobileVylUiTextView,
  type MobileVylUiView,
} from "../../../framework/ui.ts";
import { Cover } from "../../dialogs/Cover.ts";
import type { FormBuilder } from "../builder/FormBuilder.ts";
import { l10n } from "../texts.ts";
import { ActionBar, type AddActions } from "./ActionBar.ts";
import { AttachedFilesList } from "./AttachedFilesList.ts";
import { createDivider } from "./divider.ts";
import type { ImageSelector } from "./ImageSelector.ts";

/** A bar that runs while the application is at work. Applications may bring one. */
type ProgressBarClass = { CreateWithProgressManagerTasksListener(): MobileVylUiView };

/**
 * The constructor sets the usual height. Open() lowers it on a tablet, together with the buttons
 * in the bar.
 */
const barHeight = { usual: 60, tablet: 40 };
const helpHeight = 50;
const iconSize = 32;
const iconInset = 24;
const textSize = 16;
const green = 0x56aa1cff;
const coverColor = 0x4b4b4b96;
/** Of the screen. */
const share = 0.85;

/**
 * The constructor builds the content but puts the window nowhere; Open() sets it into its cover
 * and shows that. Help, list and progress bar all hang on the action bar's lower edge, so a change
 * of its height moves them along.
 */
export class AttachedFilesWindow extends MobileVylUiContainerView {
  declare m_selector: ImageSelector;
  declare m_actionBar: ActionBar;
  /** Says what the position's button in the list is for. */
  declare m_gpsHelp: MobileVylUiContainerView;
  declare m_locationIcon: MobileVylUiIconView;
  declare m_locationText: MobileVylUiTextView;
  declare m_divider: MobileVylUiView;
  declare m_fileList: AttachedFilesList;
  /**
   * True exactly when m_indeterminateProgressBar is set; _AddProgressBar() changes the two
   * together.
   */
  declare m_hasProgressBar: boolean;
  declare m_indeterminateProgressBar: MobileVylUiView | null;
  /** A file is being fetched from the server, to be looked at. */
  declare m_isOpeningAttachment: boolean;
  declare m_cover: Cover;

  constructor(
    builder: FormBuilder,
    callbacks: AddActions,
    closeFunction: () => unknown,
    openAttachmentFunction: (path: string) => unknown,
    selector: ImageSelector,
  ) {
    super();
    this.m_selector = selector;
    this.SetBackgroundColor(0xffffffff);
    // Else the cover would take presses of the bar's buttons for some beside the window.
    this.RegisterPlatformTargetPressGestureListener();
    // A press beside the window runs the same closeFunction that the action bar gets.
    this.m_cover = new Cover({
      owner: selector,
      color: coverColor,
      close: closeFunction,
      closesWhenPressed: true,
    });
    // Must exist before _AddHelp(), the list and _AddProgressBar(), which align to its corners.
    this.m_actionBar = new ActionBar(callbacks, closeFunction);
    this.m_actionBar.SetHeight(barHeight.usual);
    this.m_actionBar.LeftTopCorner().Align(this.LeftTopCorner());
    this.m_actionBar.AlignRightToRight(this);
    this.AddView(this.m_actionBar);
    this.m_gpsHelp = this._AddHelp();
    this.m_fileList = new AttachedFilesList(builder, this, openAttachmentFunction);
    this.m_fileList.SetBackgroundColor(0xffffffff);
    // Right while the help is hidden, as it is at first. ShowHelp() moves this corner later; the
    // lower right one stays fixed.
    this.m_fileList.LeftTopCorner().Align(this.m_actionBar.LeftBottomCorner());
    this.m_fileList.RightBottomCorner().Align(this.RightBottomCorner());
    this.AddView(this.m_fileList);
    this._AddProgressBar();
  }
  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_hasProgressBar = false;
    this.m_indeterminateProgressBar = null;
    this.m_isOpeningAttachment = false;
  }

  /**
   * Builds the strip and adds it hidden. It also fills m_locationIcon, m_locationText and
   * m_divider, and it reads m_actionBar, so it can't run earlier in the constructor.
   */
  private _AddHelp(): MobileVylUiContainerView {
    const help = new MobileVylUiContainerView();
    help.SetHeight(helpHeight);
    help.LeftTopCorner().Align(this.m_actionBar.LeftBottomCorner());
    help.AlignRightToRight(this);
    this.m_locationIcon = new MobileVylUiIconView();
    this.m_locationIcon.SetPath(new MobileVylUiResourcePath("location.png"));
    this.m_locationIcon.SetIconColor(green);
    this.m_locationIcon.SetDimensions(iconSize, iconSize);
    this.m_locationIcon.LeftEdgeMidpoint().Align(help.LeftEdgeMidpoint(), iconInset);
    this.m_locationText = new MobileVylUiTextView();
    this.m_locationText.SetTextSize(textSize);
    this.m_locationText.SetIsMultiline(true);
    this.m_locationText.SetText(l10n.TEXT_UseAsFormLocation);
    this.m_locationText.AlignLeftToRight(this.m_locationIcon, 2);
    this.m_locationText.AlignRightToRight(help, 2);
    this.m_locationText.AlignTopToTop(help);
    this.m_locationText.AlignBottomToBottom(help);
    this.m_divider = createDivider(help);
    help.AddView(this.m_locationIcon);
    help.AddView(this.m_locationText);
    help.AddView(this.m_divider);
    help.Hide();
    this.AddView(help);
    return help;
  }
  private _AddProgressBar(): void {
    const { IndeterminateProgressBar: barClass } = globalThis as {
      IndeterminateProgressBar?: ProgressBarClass;
    };
    // Without the class the values from _SetDefaults() stay: no bar, and ShowProgressBar() and
    // HideProgressBar() do nothing but answer false.
    if (!barClass) return;
    const bar = barClass.CreateWithProgressManagerTasksListener();
    // Lies along the lower edge inside the action bar, so showing or hiding it doesn't shift the
    // list.
    bar.LeftBottomCorner().Align(this.m_actionBar.LeftBottomCorner());
    bar.AlignRightToRight(this);
    this.AddView(bar);
    this.m_indeterminateProgressBar = bar;
    this.m_hasProgressBar = true;
  }

  /** Each says whether there is a bar. */
  ShowProgressBar(): boolean {
    this.m_indeterminateProgressBar?.Show();
    return this.m_hasProgressBar;
  }
  HideProgressBar(): boolean {
    this.m_indeterminateProgressBar?.Hide();
    return this.m_hasProgressBar;
  }
  /**
   * The flag is cleared even when the window was destroyed during the fetch. The views are touched
   * only while the window still exists, hence the check between the two.
   */
  _EndOpening(): void {
    this.m_isOpeningAttachment = false;
    if (this.__destroyed) return;
    this.HideProgressBar();
    this.m_fileList.m_loading.clear();
  }

  ShowHelp(isShown: boolean): void {
    if (isShown) this.m_gpsHelp.Show();
    else this.m_gpsHelp.Hide();
    // Moves only the top of the list, so its height shrinks or grows by the 50 of the help. On a
    // phone the list starts at 60 without help and at 60 + 50 = 110 with it, on a tablet at 40 or
    // 90.
    const above = isShown ? this.m_gpsHelp : this.m_actionBar;
    this.m_fileList.LeftTopCorner().Align(above.LeftBottomCorner());
  }

  // Its place.

  Open(isPhone: boolean): void {
    // A phone's window fills the cover and needs no size of its own. A tablet's is centred and
    // sized from the screen.
    if (isPhone) {
      this.FitInView(this.m_cover);
      this.m_actionBar.m_titleText.SetTextSize(textSize);
    } else {
      this.m_cover.AddView(this);
      this.Midpoint().Align(this.m_cover.Midpoint());
      // Once now for the first size, then again at each "ELC" of the cover, as the screen's
      // measures are read anew every time.
      this.ResetFlow();
      this._ListenTo(this.m_cover, "ELC", () => this.ResetFlow());
      this.m_actionBar.SetHeight(barHeight.tablet);
      // The buttons have heights of their own and would stay too tall for the lowered bar.
      for (const button of [this.m_actionBar.m_addButton, this.m_actionBar.m_doneButton]) {
        button.SetHeight(barHeight.tablet);
        button.AlignTopToTop(this.m_actionBar);
      }
    }
    // Comes last, so that the window already has its place and size when the cover appears.
    this.m_cover.Open();
  }
  /** After the screen has changed its size. */
  ResetFlow(): void {
    const context = MobileVylUiContext.GetContext();
    // A screen of 1000 by 800 gives a window of 850 by 680.
    this.SetDimensions(share * context.GetDeviceScreenWidth(), share * context.GetDeviceScreenHeight());
  }
  IsOpen(): boolean {
    // A destroyed window counts as closed, and its cover is then not asked.
    return !this.__destroyed && this.m_cover.IsOpen();
  }
  Close(): void {
    // Takes away the cover, and with it the window it contains.
    this.m_cover._RemoveFromParent();
  }
}
