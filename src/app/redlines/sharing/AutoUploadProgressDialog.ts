/*
 * Shows the progress of an automatic upload in a dialog with two lines of text, a bar and a Cancel
 * button. The constructor builds the views, shows the first file and then listens to the host's
 * progress messages, each of which sets all three views anew. Cancel and the back key only send
 * the host a request to stop; neither closes the dialog.
 */
import { Message } from "../../../framework/bridge/Message.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import { toText } from "../../../framework/controls/toText.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiContext,
  MobileVylUiProgressBarView,
  MobileVylUiTextView,
} from "../../../framework/ui.ts";
import {
  ORVENDEL_MESSAGE_AutoUploadRedlinesCancel,
  ORVENDEL_MESSAGE_AutoUploadRedlinesProgress,
} from "../../../gen/messages.ts";
import { TextToolButton } from "../../../OstrelUi/buttons/TextToolButton.ts";
import { sprintf } from "../../../OstrelUi/text/sprintf.ts";
import { ToolbarDialog } from "../../../OstrelUi/toolbars/ToolbarDialog.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";

const width = 750;
const margin = 16;
const textHeight = 24;
const barHeight = 32;

/** How far the files are that go to their folders. It stays until the host says how that has ended. */
export class AutoUploadProgressDialog extends ToolbarDialog<MobileVylUiContainerView> {
  declare readonly m_fileNumber: MobileVylUiTextView;
  declare readonly m_fileName: MobileVylUiTextView;
  declare readonly m_progressBar: MobileVylUiProgressBarView;

  /** Opens at once. */
  constructor(numFiles: number) {
    const { l10n } = OrvendelUi;
    const content = new MobileVylUiContainerView();
    // Two lines, the bar and both margins: 2 * 24 + 32 + 2 * 16 = 112.
    content.Configure({ width, height: 2 * textHeight + barHeight + 2 * margin, background: 0xffffffff });
    const cancel = new TextToolButton(null, l10n.Text_Cancel);
    super(l10n.LABEL_UploadingDotDotDot, content, [cancel], null, true);
    // Connected only after `super`, which needs the button but before which `this` can't be used.
    cancel.OnPressed(() => this._OnCancel());
    const [number, name] = [0, 1].map(() => {
      const text = new MobileVylUiTextView();
      text.Configure({ height: textHeight, text: { size: 16 } });
      return text;
    });
    const bar = new MobileVylUiProgressBarView();
    bar.SetHeight(barHeight);
    content.FillV([number, name, bar], margin, margin, margin, null);
    this.m_fileNumber = number;
    this.m_fileName = name;
    this.m_progressBar = bar;
    // Needs the three views in their fields. With 5 files it starts at file 1 of 5, with no name
    // and an empty bar.
    this._ShowProgress({ numFiles });
    this._ListenToMessages(ORVENDEL_MESSAGE_AutoUploadRedlinesProgress, (message) =>
      this._OnAutoUploadProgress(message),
    );
    const context = MobileVylUiContext.GetContext();
    const screen = context.GetDefaultViewContext().GetContainerView();
    this.PresentCentered(screen, 10 + context.GetApplicationStatusBarHeightIos(), true);
  }

  _OnAutoUploadProgress(message: Message): void {
    this._ShowProgress(message.GetData() ?? {});
  }
  /**
   * `fileIndex` counts from 0: index 2 of 5 is shown as 3 of 5. Nothing is remembered between
   * messages, so what one leaves out falls back to its default here, `numFiles` to 1 and not to
   * the constructor's number.
   */
  private _ShowProgress({ fileIndex = 0, numFiles = 1, baseName = "", progress = 0 }): void {
    this.m_fileNumber.SetText(sprintf(OrvendelUi.l10n.FORMAT_FileXofY, fileIndex + 1, numFiles));
    this.m_fileName.SetText(toText(baseName) || " ");
    this.m_progressBar.SetProgress(progress);
  }

  _OnCancel(): void {
    MobileVyl.Messages.Send(new Message(ORVENDEL_MESSAGE_AutoUploadRedlinesCancel, {}));
  }
  override OnBackKey(): void {
    this._OnCancel();
  }
}
