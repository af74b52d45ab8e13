/** An issue's pictures, and what people add to them: screenshots and photos. */
import { LOGI } from "../../framework/bridge/log.ts";
import { Message } from "../../framework/bridge/Message.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import { ConfigurableUiManager } from "../../framework/screens/index.ts";
import {
  MobileVylUiAbsolutePath,
  MobileVylUiContainerView,
  MobileVylUiGridView,
  MobileVylUiImageView,
  MobileVylUiVerticalScrollView,
  MobileVylUiView,
} from "../../framework/ui.ts";
import { HandleButtonSizing } from "../buttons/HandleButtonSizing.ts";
import { DeviceIsPhone } from "../device.ts";
import { GetFileNameFromFullPath } from "../text/names.ts";
import { TorviskIconButton } from "../torvisk/TorviskIconButton.ts";
import { TorviskTextToolButton } from "../torvisk/TorviskTextToolButton.ts";
import { TorviskUiTheme } from "../torvisk/TorviskUiTheme.ts";
import { GridListSelectionType } from "../torvisk/torviskEnums.ts";
import { setSelectionHooks } from "../views/pressSelection.ts";
import { NamedTarget } from "../widgets/NamedTarget.ts";
import type { ClashForm } from "./ClashForm.ts";
import { torviskUi } from "./hostApp.ts";
import type { IssueAttachment } from "./IssuesController.ts";
import { GetImageFromCamera, GetImageFromGallery } from "./photos.ts";
import { PunchlistUi } from "./texts.ts";

/**
 * Shows the pictures of a form in a scrolling grid below a bar with an add button. The page keeps
 * no list of its own: the grid asks for tiles by position, and each is filled from the form's
 * imagePaths, so a change there shows only after UpdateItems. A press on a tile goes to the grid's
 * selection, whose hooks colour the tile and send a message to preview the file. The add button
 * leads to a screenshot directly or to a pop-up of choices, and each choice closes the pop-up
 * before it acts.
 */
const barHeight = 48;
const transparent = 0x00000000;
const popUpInset = 8;

/**
 * Slightly smaller than the grid's cell of 235 by 180, so neighbours don't touch. The picture is
 * inset by 8 on each side, which leaves a rim where the tile's background shows whether it is
 * selected.
 */
class AttachmentTile extends NamedTarget {
  declare markupImage: MobileVylUiImageView;

  constructor() {
    super();
    this.SetDimensions(224.8, 173.6);
    this.markupImage = new MobileVylUiImageView();
    // Presses have to reach the tile behind the picture, because the tile carries the press
    // handler.
    this.markupImage.SetDisablePointerEvents();
    this.markupImage.FitInView(this, 8, 8, 8, 8);
  }
}

export class ClashIssuesAttachmentsPage extends MobileVylUiVerticalScrollView {
  declare form: ClashForm;
  declare redlinesGrid: MobileVylUiGridView;
  /** The open choices, what to add. */
  declare m_attachmentsBtnPane: MobileVylUiContainerView | null;

  constructor(form: ClashForm) {
    super();
    this.form = form;
    const { contentForegroundColor, activeForegroundColor } = TorviskUiTheme;
    // The press function refers to add itself. That works because it runs on a press, when the
    // constant has long been assigned.
    const add = new TorviskIconButton(
      () => {
        // WPF goes straight to the screenshot, without a pop-up; elsewhere the pop-up hangs from
        // this button.
        if (this.IsWpfPlatform()) this.OnAddScreenshotButtonPress();
        else this.ShowAttachmentsButtonPane(add);
      },
      "plus_small.png",
      PunchlistUi.l10n.TOOLTIP_AddAttachment,
      contentForegroundColor,
      activeForegroundColor,
    );
    add.SetBackgroundColor(torviskUi().contentBackgroundColor);
    const bar = new MobileVylUiContainerView();
    bar.SetHeight(barHeight);
    add.LeftEdgeMidpoint().Align(bar.LeftEdgeMidpoint());
    bar.AddView(add);
    this.redlinesGrid = this._CreateGrid();
    this.FillV([bar, this.redlinesGrid]);
    // Comes last because it needs both the form and the grid.
    this.UpdateItems();
  }
  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_attachmentsBtnPane = null;
  }

  private _CreateGrid(): MobileVylUiGridView {
    const grid = new MobileVylUiGridView();
    grid.Configure({ background: transparent, rowHeight: 180, columnWidth: 235, verticalSpacing: 10 });
    // Arrow functions keep this bound to the page, although the grid makes the calls.
    grid.CreateItemView = () => this.CreateItemView();
    grid.ConfigureItemView = (view, position, section) =>
      this.ConfigureItemView(view as AttachmentTile, position, section);
    setSelectionHooks(grid, {
      SelectItem: (tile: MobileVylUiView, position) => {
        tile.SetBackgroundColor(TorviskUiTheme.activeForegroundColor);
        // The tile is coloured before the lookup, so a position without a picture still looks
        // selected but sends no message.
        const attachment = this.form.imagePaths[position];
        if (!attachment) return;
        const data = { path: attachment.FileName };
        MobileVyl.Messages.SendToUiThread(new Message("Torvisk.FrontStage.Message.PreviewFileAtPath", data));
      },
      DeselectItem: (tile: MobileVylUiView) => tile.SetBackgroundColor(transparent),
    });
    return grid;
  }
  /** The form has other attachments. None of them is selected. */
  UpdateItems(): void {
    this.redlinesGrid.SetSelectionType(GridListSelectionType.SingleSelection);
    // Only the number is handed over. The tiles read imagePaths when they are configured, so the
    // form's list must have changed before this call.
    this.redlinesGrid.SetItemCount(this.form.imagePaths.length);
  }
  CreateItemView(): MobileVylUiView {
    return new AttachmentTile();
  }
  /**
   * A tile may have shown another picture before, so whatever depends on the position is set anew,
   * including the transparent background of a tile that isn't selected.
   */
  ConfigureItemView(tile: AttachmentTile, position: number, section?: number): void {
    const { redlinesGrid: grid } = this;
    const { imagePaths } = this.form;
    // With three pictures the valid positions are 0 to 2; a request for 3 is logged and leaves the
    // tile as it was.
    if (position >= imagePaths.length) {
      LOGI(`Request (${position}) beyond bounds (${imagePaths.length})!`);
      return;
    }
    const isSelected = grid.IsSelected(position, section);
    // The selection remembers a view, which has to be the tile that shows this position now, not
    // one that showed it earlier.
    if (isSelected && grid.m_selectedItem) grid.m_selectedItem.view = tile;
    tile.SetBackgroundColor(isSelected ? TorviskUiTheme.activeForegroundColor : transparent);
    const { FileName } = imagePaths[position];
    tile.markupImage.SetPath(new MobileVylUiAbsolutePath(FileName));
    tile.SetTooltip(GetFileNameFromFullPath(FileName ?? ""));
    tile.RegisterPlatformTargetPressGestureListener();
    // Assigned, not added: a tile that is configured again drops the handler with its former
    // position.
    tile.OnPressGesture = () => grid.OnItemPressed(tile, position, section);
  }

  /**
   * Pictures without an instance id are the ones the host hasn't stored. Of one with id "7" and
   * one without, only the second is returned; the form's list stays as it is.
   */
  GetNewAttachments(): IssueAttachment[] {
    return this.form.imagePaths.filter(({ $JxInstanceId }) => !$JxInstanceId);
  }

  // Another one.

  ShowAttachmentsButtonPane(contextView: MobileVylUiView): void {
    const { l10n } = PunchlistUi;
    const { toolbarBackgroundColor } = TorviskUiTheme;
    // The screenshot is offered in both cases, so there are three choices on mobile devices and
    // two elsewhere, and buttons[0] below exists.
    const choices: [title: string, act: () => void][] = [
      [l10n.ISSUES_LABEL_AddScreenshot, () => this.OnAddScreenshotButtonPress()],
      ...(torviskUi().IsMobile()
        ? ([
            [l10n.ISSUES_LABEL_TakePhoto, () => this.OnAddCameraPhotoButtonPress()],
            [l10n.ISSUES_LABEL_UseGalleryPhoto, () => this.OnAddGalleryPhotoButtonPress()],
          ] as [string, () => void][])
        : ([["Add Image", () => this.OnAddImageButtonPressWpf()]] as [string, () => void][])),
    ];
    const buttons = choices.map(([title, act]) => new TorviskTextToolButton(act, title, null, true));
    const popUp = new MobileVylUiContainerView();
    // The height has to be given: three buttons of 40 with the inset above and below make 3 * 40 +
    // 2 * 8 = 136.
    popUp.Configure({
      background: toolbarBackgroundColor,
      height: buttons[0].GetHeight() * buttons.length + 2 * popUpInset,
    });
    popUp.FillV(buttons, popUpInset, popUpInset, null, popUpInset);
    HandleButtonSizing(buttons, popUp, 24, 200);
    const { Right, Bottom } = MobileVylUiView.PresentForContextPosition;
    popUp.PresentForContext(contextView, DeviceIsPhone() ? Right : Bottom, 0, toolbarBackgroundColor, true);
    this.m_attachmentsBtnPane = popUp;
  }
  /**
   * Does nothing when no pop-up is open, as after a direct press on WPF, so the add methods can
   * call it unconditionally.
   */
  private _EndChoice(): void {
    this.m_attachmentsBtnPane?.Dismiss();
    this.m_attachmentsBtnPane = null;
  }
  OnAddScreenshotButtonPress(): void {
    this._EndChoice();
    // The mode is set before the frontstage opens, so that it already holds when the screen comes
    // up.
    torviskUi().markupMode = "Screenshot";
    ConfigurableUiManager.GetManager().Frontstage("screenshot").Open(null, false);
  }
  OnAddCameraPhotoButtonPress(): void {
    this._EndChoice();
    // Only starts the camera. Nothing here puts the photo into imagePaths or refreshes the grid.
    GetImageFromCamera();
  }
  OnAddGalleryPhotoButtonPress(): void {
    this._EndChoice();
    GetImageFromGallery();
  }
  /** The app shows what it has for it. */
  OnAddImageButtonPressWpf(): void {
    this._EndChoice();
    torviskUi().markupMode = "Gallery";
  }
}
