/** The chain's link for the form "Attachments": photos of the inspection, and what came with the works. */
import { patience } from "../../../framework/bridge/inTime.ts";
import { LOGE } from "../../../framework/bridge/log.ts";
import { Message } from "../../../framework/bridge/Message.ts";
import { MobileVylUiContext, MobileVylUiViewGroup } from "../../../framework/ui.ts";
import { ORVENDEL_MESSAGE_CaptureMedia } from "../../../gen/messages.ts";
import { Alert, Confirm } from "../../../OstrelUi/dialogs/alerts.ts";
import { Cover } from "../../../OstrelUi/dialogs/Cover.ts";
import type { LoadingView } from "../../../OstrelUi/dialogs/LoadingView.ts";
import { joinOverlays } from "../../../OstrelUi/dialogs/overlays.ts";
import { type MediaRecord, RedlineMediaPage } from "../../media/RedlineMediaPage.ts";
import { mediaSources, requestMedium } from "../../media/requestMedium.ts";
import { recordsOf } from "../../recordsOf.ts";
import { ShowError } from "../errors.ts";
import { ask } from "../requests.ts";
import { showBusyCard } from "./busyCard.ts";
import { InspectionPageSites } from "./InspectionPageSites.ts";
import type { Attachment } from "./records.ts";

/**
 * The record keeps its photos under this key. The code here puts a new array there instead of
 * changing the old one in place.
 */
const attachmentsKey = "InspectionInspectionAttachments_InspectionAttachment";

const onePhoto = {
  mediaType: "photo" as const,
  request: () => new Message(ORVENDEL_MESSAGE_CaptureMedia, { source: 2 }),
};

export abstract class InspectionPageAttachments extends InspectionPageSites {
  /** Under which people wait for the host to add a photo. */
  m_photoCard: LoadingView | null = null;

  /**
   * Whether the inspection can be changed is asked before anyone picks or takes a photo, not when
   * the file comes back: _AddPhoto then needs only a living page with a record.
   */
  ShowPhotoGallery(): void {
    if (!this._CanChange) return;
    const isDesktop = MobileVylUiContext.GetContext().IsWpfPlatform();
    requestMedium(isDesktop ? mediaSources.photoFile : onePhoto, ({ fileName }) => this._AddPhoto(fileName));
  }
  private _AddPhoto(filePath: string): void {
    if (this.__destroyed || !this._Record) return;
    const data = { inspection: this._Record, filePath, fileDescription: "" };
    const add = ({ attachment }: { attachment?: Attachment }) => {
      // Read again, since a save or a form that was loaded meanwhile may have put another object
      // in the place of the one that was sent.
      const record = this._Record;
      if (!record || !attachment) return;
      record[attachmentsKey] = [...recordsOf(record[attachmentsKey]), attachment];
      this.ReloadForm();
      this.ShowAttachmentEditor(attachment);
    };
    // Nobody has to take the photo again.
    const offerRetry = () => {
      const onPicked = (isOk: boolean) => isOk && this._AddPhoto(filePath);
      this._UntilEnd(Confirm("The photo has not been added yet.", onPicked, "Add File", "Retry"));
    };
    this._AskAndWait("AddAttachment", data, add, offerRetry);
    // _AskAndWait has put up the card by now, so this must come after it. The field is not cleared
    // at the answer: HideLoadingView empties the other one, and the comparison in _AskForPhoto
    // fails from then on.
    this.m_photoCard = this.m_validationLoadingView;
  }
  /** Whoever leaves now loses a photo that the record doesn't have yet. False when there is none. */
  protected _AskForPhoto(leave: () => unknown): boolean {
    const card = this.m_photoCard;
    if (!card || card !== this.m_validationLoadingView) return false;
    const onPicked = (isOk: boolean) => {
      if (!isOk) return;
      // From here on the same card no longer counts, so leave() can come through this method again
      // without a second question.
      this.m_photoCard = null;
      leave();
    };
    const question = "The photo has not been added yet. Leave without it?";
    this._UntilEnd(Confirm(question, onPicked, "Add File", "Leave"));
    return true;
  }

  /**
   * A position may be text: "1" gives the second attachment. One beyond the end of the list finds
   * nothing, and while a card is up nothing opens.
   */
  protected _OpenAttachment(position: unknown): void {
    const attachment = recordsOf(this._Record?.[attachmentsKey])[Number(position)];
    if (attachment && !this.m_validationLoadingView) this.ShowAttachmentEditor(attachment);
  }
  ShowAttachmentEditor(attachment: Attachment): void {
    const data = { attachment };
    this._AskAndWait<{ attachmentFilePath?: string }>("GetAttachmentFilePath", data, (answer) => {
      const fileName = answer.attachmentFilePath ?? "";
      this._EditAttachment(attachment, {
        fileName,
        description: attachment.ATTACHMENT_DESC,
        mediaType: "photo",
        imageTitle: attachment.ATTACHMENT_FILE,
      });
    });
  }
  private _EditAttachment(attachment: Attachment, medium: MediaRecord): void {
    const canEdit = !this.IsNewAndAlreadyPushed();
    const page = new RedlineMediaPage(medium, 0, canEdit);
    // By id, not by object: the record's list may hold other copies once the form has been loaded
    // again.
    const isSame = (other: Attachment) => other.$JxInstanceId === attachment.$JxInstanceId;
    const describe = (description: string) => (other: Attachment) =>
      isSame(other) ? { ...other, ATTACHMENT_DESC: description } : other;
    const cover = new Cover({
      container: MobileVylUiViewGroup.GetDefaultContainerView(),
      owner: this.m_pageContainer ?? undefined,
      // People have gone to another screen, or were signed out: the inspection is saved with what they have typed.
      close: () => {
        const record = this._Record;
        const text = page.m_descTextbox.GetText();
        // Empty text leaves the old description. Nothing is sent from here, nor is the form loaded
        // again.
        if (record && text) record[attachmentsKey] = recordsOf(record[attachmentsKey]).map(describe(text));
        cover._RemoveFromParent();
      },
    });
    // The host comes first and the record follows only when it has answered, so after a failure
    // the page is still open and the list is as before. The function "change" gets the list as it
    // is at the answer, not as it was at the request, which keeps photos that were added
    // meanwhile.
    const send = (operation: string, data: object, change: (all: Attachment[]) => Attachment[]) => {
      const card = showBusyCard(cover);
      const leave = () => cover._RemoveFromParent();
      const take = () => {
        leave();
        const record = this._Record;
        if (!record) return;
        record[attachmentsKey] = change(recordsOf(record[attachmentsKey]));
        this.ReloadForm();
      };
      const fail = (error: unknown) => {
        card.Dismiss();
        // Or nobody could leave while the service is gone.
        const onPicked = (isOk: boolean) => isOk && leave();
        ShowError(error, () => Confirm("Close the photo without saving?", onPicked, null, "Close"));
      };
      // Updating and deleting share one name, so the later request takes the place of the earlier.
      // The attachment still carries its old description here; the new one goes beside it as
      // fileDescription.
      this._TakeLatest("attachment", ask(operation, { attachment, ...data }), take, fail, {
        patience: patience.work,
      });
    };
    page.OnConfirmPressed = ({ description = "" }) => {
      // Comes before the check for an empty description. Otherwise nobody could confirm their way
      // out of an attachment that has none and can't be edited.
      if (!canEdit) {
        cover._RemoveFromParent();
        return;
      }
      if (description === "") {
        Alert("Attachment must have a description", null, "Error");
        return;
      }
      send("UpdateAttachment", { fileDescription: description }, (all) => all.map(describe(description)));
    };
    page.OnDeletePressed = () => {
      const remove = () => send("DeleteAttachment", {}, (all) => all.filter((other) => !isSame(other)));
      const question = "Are you sure you want to delete this attachment?";
      // Tied to the photo's page, not to the inspection's: the question goes when the photo does.
      page._UntilEnd(Confirm(question, (isOk) => isOk && remove(), "Delete attachment"));
    };
    page.FitInView(cover);
    cover.Open();
    page._UntilEnd(joinOverlays({ views: [cover], onBack: () => page.ConfirmPressed(medium, 0) }));
  }

  /**
   * Needs neither a request nor _CanChange: these attachments are only opened, also while a card
   * is up or after sending. An address that is missing, empty or no string leaves just a log
   * entry.
   */
  protected _OpenWorksAttachment(position: unknown): void {
    const attachment = recordsOf(this._Record?.InspectionWorksAttachments_WorksAttachment)[Number(position)];
    if (!attachment) return;
    const { ATTACHMENT_FULL_URL: url } = attachment;
    if (typeof url === "string" && url !== "") MobileVylUiContext.GetContext().OpenUrl(url);
    else LOGE("No URL for attachment.");
  }
}
