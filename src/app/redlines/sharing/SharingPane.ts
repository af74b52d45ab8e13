/**
 * How redlines leave the device: a pane's button opens a choice of ways, and the host saves those that the pane shares into a file,
 * which it hands to a mail program, to another app or to a repository.
 */

import { inTime, patience } from "../../../framework/bridge/inTime.ts";
import { Message } from "../../../framework/bridge/Message.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import { ConfigurableUiManager } from "../../../framework/screens/index.ts";
import {
  MobileVylUiButton,
  MobileVylUiContainerView,
  MobileVylUiContext,
  type MobileVylUiView,
  MobileVylUiViewGroup,
} from "../../../framework/ui.ts";
import { FTI_REDLINES_SHARE_EMAIL, FTI_REDLINES_SHARE_SAVE_AS } from "../../../gen/features.ts";
import { APPSTATE_ModelName } from "../../../gen/keys.ts";
import {
  ORVENDEL_MESSAGE_RenameMarkupAndShare,
  ORVENDEL_MESSAGE_SaveMarkupForEmail,
  ORVENDEL_MESSAGE_SaveMarkupForExport,
} from "../../../gen/messages.ts";
import type { ProjectRecord } from "../../../MobileUtils/records.ts";
import { HandleButtonSizing } from "../../../OstrelUi/buttons/HandleButtonSizing.ts";
import type { PresentForContextPosition } from "../../../OstrelUi/dialogs/presentation.ts";
import { panes } from "../../controls/panes.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { ColorScheme } from "../../schemes.ts";
import { startHostWork } from "./hostWork.ts";

export type ReturnMessage = "Orvendel.Message.OpenKtpUploadMenu" | "Orvendel.Message.ShareFile";

const buttonHeight = 32;
const gap = 10;
/** Where the host doesn't know what the model is called. */
const defaultModelName = "Model";

/** Gives up the last one: one file is saved at a time. */
let stopSaving = () => {};

/** One way in the choice. */
export function AddShareButton(
  buttons: MobileVylUiButton[],
  title: string,
  callback: (button: MobileVylUiButton) => unknown,
): MobileVylUiButton {
  const button = new MobileVylUiButton();
  button.Configure({
    height: buttonHeight,
    margin: [gap, 0, gap, 0],
    title: { title, size: 16, color: ColorScheme.current.DrawerBackground },
  });
  button.GetWidthFromPlatformTarget();
  button.OnPressed(callback);
  buttons.push(button);
  return button;
}

type PaneClass = abstract new (...args: any[]) => MobileVylUiContainerView;

export function sharing<Base extends PaneClass>(base: Base) {
  abstract class SharingPane extends base {
    /** The open choice. On iOS it stays while the file is saved: the system's own choice hangs at it. */
    declare m_uploadPane: MobileVylUiContainerView | null;
    declare m_shareFileButton: MobileVylUiButton | null;

    override _SetDefaults(): void {
      super._SetDefaults();
      this.m_uploadPane = null;
      this.m_shareFileButton = null;
    }

    /** The ids of those that stay out of the file. The others count as shared from now on. */
    abstract GetUnusedRedlinesForSave(): unknown[];
    abstract GetProjectInfo(): ProjectRecord | null;
    /** The frontstage to which people return from the repositories. */
    abstract _GetUploadOrigin(): "modelViewer" | "redlineViewer";
    /** The use of some ways is reported. */
    _TrackSharing(_feature: string): void {}

    // The choice.

    /** With ids, these go to folders of their own, and nowhere else. */
    _ShowShareChoice(
      contextView: MobileVylUiView,
      position: PresentForContextPosition,
      autoUploadIds?: readonly unknown[] | null,
    ): void {
      const { l10n } = OrvendelUi;
      const { DrawerForeground } = ColorScheme.current;
      const buttons: MobileVylUiButton[] = [];
      this.DismissUploadPane();
      if (autoUploadIds) {
        AddShareButton(buttons, l10n.LABEL_AutoUpload, () => this.OnAutoUploadButtonPress(autoUploadIds));
      } else {
        AddShareButton(buttons, l10n.Label_Email, () => this.OnEmailButtonPress(false));
        AddShareButton(buttons, l10n.Label_UploadToKtp, () =>
          this.OnExportButtonPress("Orvendel.Message.OpenKtpUploadMenu", () => this.OpenKtpUploadMenu()),
        );
        this._AddPlatformChoice(buttons);
      }
      const popUp = new MobileVylUiContainerView();
      popUp.Configure({
        width: gap,
        height: (buttonHeight + gap) * buttons.length + gap,
        background: DrawerForeground,
      });
      popUp.FillV(
        buttons.flatMap((button, i) => (i > 0 ? [gap, button] : [button])),
        gap,
        gap,
        null,
        null,
      );
      HandleButtonSizing(buttons, popUp, 2 * gap);
      // The host may have the pane replaced meanwhile.
      popUp.OnContextEnded = () => {};
      popUp._ListenToMessages("Orvendel.Message.ExportFileDone", () => this.OnExportFileDone());
      popUp.PresentForContext(contextView, position, 0, DrawerForeground, true);
      this.m_uploadPane = popUp;
    }
    private _AddPlatformChoice(buttons: MobileVylUiButton[]): void {
      const { Label_SaveAs, Label_OpenIn } = OrvendelUi.l10n;
      if (this.IsIosPlatform()) {
        const share = () =>
          this.OnExportButtonPress("Orvendel.Message.ShareFile", () => this.OnShareFile(), true);
        this.m_shareFileButton = AddShareButton(buttons, Label_OpenIn, share);
      } else if (this.IsAndroidPlatform()) {
        AddShareButton(buttons, Label_OpenIn, () => this.OnEmailButtonPress(true));
      } else AddShareButton(buttons, Label_SaveAs, () => this.OnSaveAsButtonPress());
    }
    HandleButtonSizing(...popUp: Parameters<typeof HandleButtonSizing>): void {
      HandleButtonSizing(...popUp);
    }
    DismissUploadPane(): void {
      const popUp = this.m_uploadPane;
      this.m_uploadPane = null;
      this.m_shareFileButton = null;
      if (popUp && !popUp.__destroyed) popUp.Dismiss();
    }
    OnExportFileDone(): void {
      this.DismissUploadPane();
    }

    // The ways.

    /** `showAll`: not only mail programs. */
    OnEmailButtonPress(showAll: boolean): void {
      this._TrackSharing(FTI_REDLINES_SHARE_EMAIL);
      this.DismissUploadPane();
      const unusedRedlines = this.GetUnusedRedlinesForSave();
      stopSaving();
      stopSaving = startHostWork(
        new Message(ORVENDEL_MESSAGE_SaveMarkupForEmail, { unusedRedlines, showAll }),
        {
          // The file is saved. Who writes the mail now needs no failure to come back to, nor a screen that stays covered,
          // also where the host has replaced the pane meanwhile.
          "Orvendel.Message.TempRedlineFileCreated": (_, end) =>
            MobileVylUiContext.GetContext().RequestDelayedCallback(end, patience.work),
          "Orvendel.Message.StopTextSpinner": (_, end) => end(),
        },
      );
    }
    OnSaveAsButtonPress(): void {
      this._TrackSharing(FTI_REDLINES_SHARE_SAVE_AS);
      const unusedRedlines = this.GetUnusedRedlinesForSave();
      const filter = OrvendelUi.l10n.FILTER_MarkupAndAllFiles;
      MobileVyl.Messages.SendToUiThread(
        new Message("Orvendel.Message.SelectSaveLocation", { unusedRedlines, filter }),
      );
      this.DismissUploadPane();
    }
    /** The host sends the message when it has saved the file. */
    OnExportButtonPress(
      exportMessage: ReturnMessage,
      exportCallback: () => unknown,
      keepUploadPane = false,
    ): void {
      if (!keepUploadPane) this.DismissUploadPane();
      const unusedRedlines = this.GetUnusedRedlinesForSave();
      stopSaving();
      stopSaving = startHostWork(
        new Message(ORVENDEL_MESSAGE_SaveMarkupForExport, { unusedRedlines, exportMessage }),
        {
          [exportMessage]: (_: Message, end: () => void) => {
            end();
            exportCallback();
          },
        },
      );
    }
    OnAutoUploadButtonPress(autoUploadIds: readonly unknown[]): void {
      this.DismissUploadPane();
      panes.redlines.find()?.StartAutoUploads(autoUploadIds);
    }

    /** The file is there: people choose its place in a repository. */
    OpenKtpUploadMenu(): void {
      const open = (lastPageName: string) => {
        // Set again by the visit that begins now. From an earlier one it would lead away from it.
        panes.redlineProperties.find()?.SetOverrideBackButton(false);
        MobileVylUiViewGroup.LoadByName("Repositories", null, {
          projectInfo: this.GetProjectInfo() ?? undefined,
          lastPageName,
          uploadOrigin: this._GetUploadOrigin(),
          uploadMarkup: true,
        });
        ConfigurableUiManager.GetManager().Frontstage("repositories").Open();
      };
      inTime(MobileVyl.AbstractUiState.GetValue(APPSTATE_ModelName, defaultModelName)).Then(
        (name) => open(String(name || defaultModelName)),
        () => open(defaultModelName),
      );
    }
    /** The file is there: the host offers other apps beside the button. */
    OnShareFile(): void {
      const popUp = this.m_uploadPane;
      const buttonRect = {
        x: popUp?.GetLeftPositionRelativeToScreen() ?? 0,
        y: this.m_shareFileButton?.GetTopPositionRelativeToScreen() ?? 0,
        width: popUp?.GetWidth() ?? 0,
        height: this.m_shareFileButton?.GetHeight() ?? 0,
      };
      MobileVyl.Messages.Send(new Message(ORVENDEL_MESSAGE_RenameMarkupAndShare, { buttonRect }));
    }
  }
  return SharingPane;
}
