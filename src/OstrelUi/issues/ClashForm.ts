/**
 * A clash issue over the list of them: its form, its pictures and its comments. The form goes to the host as it is filled in; a save
 * sends what was added besides, and has the host store all of it.
 */
import { ButtonState } from "../../framework/bridge/enums.ts";
import { Message } from "../../framework/bridge/Message.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import type { Promise } from "../../framework/bridge/Promise.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiContext,
  type MobileVylUiView,
  MobileVylUiViewGroup,
} from "../../framework/ui.ts";
import { DeviceIsPhone, GetDeviceScreenHeight, GetDeviceScreenWidth } from "../device.ts";
import { AskToSave } from "../dialogs/alerts.ts";
import { tellFailure, tellNoAnswer } from "../dialogs/noAnswer.ts";
import { FormBuilder } from "../forms/builder/FormBuilder.ts";
import { FormCover } from "../forms/builder/FormCover.ts";
import { recordsOf } from "../recordsOf.ts";
import { TorviskMultiPageView } from "../torvisk/TorviskMultiPageView.ts";
import { TorviskTextToolButton } from "../torvisk/TorviskTextToolButton.ts";
import { TorviskToolbar } from "../torvisk/TorviskToolbar.ts";
import { hideUnavailable, showUnavailable } from "../widgets/UnavailableView.ts";
import { ClashIssuesAttachmentsPage } from "./ClashIssuesAttachmentsPage.ts";
import { ClashIssuesDetailsPage } from "./ClashIssuesDetailsPage.ts";
import { CommentsTab } from "./CommentsTab.ts";
import { type ResultsView, torviskUi } from "./hostApp.ts";
import type { IssueAttachment, IssueComment, IssueKey } from "./IssuesController.ts";
import { PunchlistUi } from "./texts.ts";

export const ClashFormMode = { CREATE: 0, MODIFY: 1 } as const;

/** The issue's record. Its other members are the form's. */
export interface ClashFormData extends IssueKey {
  IdNumber?: string | number | null;
  [member: string]: unknown;
}

interface AddedToIssue {
  comments: IssueComment[];
  attachments: IssueAttachment[];
}

const white = 0xffffffff;
const size = { width: 480, height: 700 };
const heightOnDesktops = 600;
/** How far the details move up for the keyboard. */
const lift = 30;
/** Before people are told that the host doesn't answer, in milliseconds. */
const patience = 10_000;

export class ClashForm extends MobileVylUiContainerView {
  declare pane: ResultsView;
  /** In the order in which they show. */
  declare imagePaths: IssueAttachment[];
  declare issueId: IssueKey;
  declare toolbar: TorviskToolbar;
  declare detailsPanel: ClashIssuesDetailsPage;
  declare attachmentsPanel: ClashIssuesAttachmentsPage;
  declare commentsPanel: CommentsTab;
  declare multiPageView: TorviskMultiPageView;
  /** The host has it. */
  declare formDefinition: { Definition?: unknown };
  declare detailsPanelScrolled: boolean;
  declare m_boundShowKeyboard: (() => unknown) | null;
  declare m_boundHideKeyboard: (() => unknown) | null;
  /** Lies over the pages while the issue is saved. */
  declare m_cover: FormCover;
  declare m_isSaving: boolean;
  /** The host hasn't answered the save in time. */
  declare m_isLate: boolean;
  /** The form has other values than it began with. */
  declare m_isChanged: boolean;
  /** People have cancelled it, or the issue is saved. */
  declare m_isSettled: boolean;
  /** What stays free above it. */
  declare m_gapAbove: number;
  /** Until the host knows which issue is open. */
  declare m_ready: Promise<unknown>;

  constructor(pane: ResultsView, formData: ClashFormData) {
    super();
    const { l10n } = PunchlistUi;
    this.pane = pane;
    this._Fit();
    pane.clashIssuesForm = this;
    pane.uiManager.clashIssuesForm = this;
    this.SetBackgroundColor(white);

    const cancel = new TorviskTextToolButton(() => this.OnCancelButtonPress(), l10n.ISSUES_LABEL_Cancel);
    const done = new TorviskTextToolButton(() => this.OnSaveButtonPress(), l10n.ISSUES_LABEL_Done);
    const title = String(formData.IdNumber ?? "") || l10n.ISSUES_LABEL_EditItem;
    this.toolbar = new TorviskToolbar(title, [cancel], [done]);
    this.toolbar.EnableDragHandlers();

    this.detailsPanel = new ClashIssuesDetailsPage();
    this.attachmentsPanel = new ClashIssuesAttachmentsPage(this);
    this.commentsPanel = new CommentsTab(() => {});
    for (const page of [this.detailsPanel, this.attachmentsPanel, this.commentsPanel])
      page.SetBackgroundColor(white);
    this.multiPageView = new TorviskMultiPageView([
      { name: l10n.ISSUES_LABEL_Details, page: this.detailsPanel },
      { name: l10n.ISSUES_LABEL_Attachments, page: this.attachmentsPanel },
      { name: l10n.ISSUES_LABEL_Comments, page: this.commentsPanel },
    ]);
    this.multiPageView.SelectPage(this.detailsPanel);
    this.FillV([this.toolbar, this.multiPageView]);
    this.m_cover = new FormCover();
    this.m_cover.FitInView(this.multiPageView);
    this._ListenToKeyboard();

    const { $JxClassKey, $JxInstanceId } = formData;
    this.issueId = { $JxClassKey, $JxInstanceId };
    this.LoadForm(this.formDefinition, formData);
  }
  override _SetDefaults(): void {
    super._SetDefaults();
    this.imagePaths = [];
    this.formDefinition = {};
    this.detailsPanelScrolled = false;
    this.m_boundShowKeyboard = null;
    this.m_boundHideKeyboard = null;
    this.m_isSaving = false;
    this.m_isLate = false;
    this.m_isChanged = false;
    this.m_isSettled = false;
    this.m_gapAbove = 0;
  }
  /** However it was closed. */
  override _OnDestroy(): void {
    for (const owner of [this.pane, this.pane.uiManager]) {
      if (owner.clashIssuesForm === this) owner.clashIssuesForm = null;
    }
    this.UnregisterKeyboardListeners();
    super._OnDestroy();
  }

  // Its size: a phone's whole screen, elsewhere as much as there is room for.

  private _Fit(): void {
    if (DeviceIsPhone()) {
      this.SetDimensions(GetDeviceScreenWidth(), GetDeviceScreenHeight());
      return;
    }
    const height = this.IsWpfPlatform() ? heightOnDesktops : size.height;
    const room = this.m_parent ? this.m_parent.GetHeight() - this.m_gapAbove : 0;
    this.SetDimensions(size.width, room > 0 ? Math.min(height, room) : height);
  }
  override PresentCentered(...values: Parameters<MobileVylUiView["PresentCentered"]>): void {
    this.m_gapAbove = values[1] ?? 0;
    super.PresentCentered(...values);
  }
  override _OnSetParent(): void {
    super._OnSetParent();
    if (!this.m_parent) return;
    this._Fit();
    // At once: the host then keeps the field in sight that people type in.
    this._ListenTo(this.m_parent, "ELC", () => this._Fit());
  }

  // What it shows.

  LoadForm(formDefinition: { Definition?: unknown }, formData: ClashFormData): void {
    this._RequestForm({ definition: formDefinition.Definition, data: formData });
    this.LoadAttachments();
    this.LoadComments();
  }
  private _RequestForm(data: { definition: unknown; data: ClashFormData }): void {
    const { m_scrollView: place } = this.detailsPanel;
    const offerRetry = () =>
      showUnavailable(place, () => this._RequestForm(data), {
        message: PunchlistUi.l10n.ISSUES_MessageFormUnavailable,
      });
    this.m_ready = MobileVyl.Project.RequestApplicationQuery("ClashIssues.Message.ReadyForm", data);
    this._TakeLatest(
      "form",
      this.m_ready,
      () => {
        hideUnavailable(place);
        const onFormChanged = () => {
          this.m_isChanged = true;
        };
        Object.assign(place, { OnFormChanged: onFormChanged });
        const builder = MobileVylUiViewGroup.Load(FormBuilder, place);
        // It doesn't go with its container.
        this._UntilEnd(() => builder.Unload());
      },
      (error) => {
        tellFailure(error);
        offerRetry();
      },
      { patience, onLate: offerRetry },
    );
  }

  LoadAttachments(): void {
    this._LoadList<IssueAttachment>(this.attachmentsPanel.redlinesGrid, "GetIssueAttachments", (stored) => {
      // What people have added meanwhile stays, behind the host's.
      this.imagePaths = [...stored, ...this.attachmentsPanel.GetNewAttachments()];
      this.attachmentsPanel.UpdateItems();
    });
  }
  LoadComments(): void {
    this._LoadList<IssueComment>(this.commentsPanel.commentList, "GetIssueComments", (comments) =>
      this.commentsPanel.SetComments(comments),
    );
  }
  /** Asked anew, the first answer counts: it tells no request from another for the same issue. */
  private _LoadList<Item extends object>(
    list: MobileVylUiView,
    request: "GetIssueAttachments" | "GetIssueComments",
    show: (items: Item[]) => void,
  ): void {
    let isThere = false;
    const offerRetry = () => !isThere && showUnavailable(list, ask);
    const ask = () => {
      const giveUp = this.pane.clashIssuesController[request](
        this.issueId,
        (items: unknown) => {
          if (isThere || this.__destroyed) return;
          isThere = true;
          hideUnavailable(list);
          show(recordsOf(items as Item[]).reverse());
        },
        offerRetry,
      );
      this._UntilEnd(giveUp);
      this._CallLater(offerRetry, patience);
    };
    ask();
  }

  /** The message's data are the picture's path. */
  AddImage(message?: Message | null): void {
    const FileName = message?.GetData();
    if (!FileName) return;
    this.imagePaths.push({ FileName });
    this.attachmentsPanel.UpdateItems();
  }

  // The keyboard, where the host doesn't make room for it by itself.

  private _ListenToKeyboard(): void {
    const context = MobileVylUiContext.GetContext();
    this.m_boundShowKeyboard = () => this.OnKeyboardShow(this.multiPageView);
    this.m_boundHideKeyboard = () => this.OnKeyboardHide(this.multiPageView);
    context.RegisterShowKeyboardIosMessageListener(this.m_boundShowKeyboard);
    context.RegisterHideKeyboardIosMessageListener(this.m_boundHideKeyboard);
  }
  UnregisterKeyboardListeners(): void {
    const context = MobileVylUiContext.GetContext();
    if (this.m_boundShowKeyboard) context.UnregisterShowKeyboardIosMessageListener(this.m_boundShowKeyboard);
    if (this.m_boundHideKeyboard) context.UnregisterHideKeyboardIosMessageListener(this.m_boundHideKeyboard);
    this.m_boundShowKeyboard = null;
    this.m_boundHideKeyboard = null;
  }
  OnKeyboardShow(multiPageView: TorviskMultiPageView): void {
    const details = multiPageView.m_pagesList.find(({ page }) => page === this.detailsPanel);
    if (this.detailsPanelScrolled || details?.selector?.m_state !== ButtonState.Active) return;
    this._ScrollDetails(-lift);
    for (const view of [multiPageView, multiPageView.m_pagesContainer]) {
      view.SendToBack();
      view.SetTopOffset(-lift);
    }
    this.detailsPanelScrolled = true;
  }
  OnKeyboardHide(multiPageView: TorviskMultiPageView): void {
    if (this.detailsPanelScrolled) this._ScrollDetails(lift);
    this.detailsPanelScrolled = false;
    for (const view of [multiPageView, multiPageView.m_pagesContainer]) view.SetTopOffset(0);
  }
  private _ScrollDetails(distance: number): void {
    const { m_scrollView: scroll } = this.detailsPanel;
    scroll.ScrollToVerticalOffset(scroll.GetScrollOffset() + distance);
  }

  // Its end.

  /** A slip of the finger costs nothing that was entered. */
  override OnBackKey(): void {
    const cancel = () => this.OnCancelButtonPress();
    if (this._HasEntries()) this._UntilEnd(AskToSave(() => this.OnSaveButtonPress(), cancel));
    else cancel();
  }
  private _HasEntries(): boolean {
    const { commentsPanel, attachmentsPanel } = this;
    const added = [...commentsPanel.GetNewComments(), ...attachmentsPanel.GetNewAttachments()];
    return this.m_isChanged || added.length > 0 || commentsPanel.HasText();
  }
  /** At the end of a session, for instance: what was entered is saved, though nobody waits for it. */
  override Dismiss(): void {
    if (!this.m_isSettled) {
      this.m_isSettled = true;
      const data = this._TakeAdded();
      const isChanged = this.m_isChanged || data.comments.length > 0 || data.attachments.length > 0;
      if (isChanged && !this.m_isSaving) this.m_ready.Then(() => this._Save(data)).Catch(() => {});
    }
    super.Dismiss();
  }
  private _Close(): void {
    this.m_isSettled = true;
    this.Dismiss();
    torviskUi().BottomDrawer().Open();
  }
  OnCancelButtonPress(): void {
    const { imagePaths } = this;
    this._Close();
    // The host may still need them.
    if (this.m_isSaving) return;
    const data = { redlineImagePaths: imagePaths };
    MobileVyl.Messages.Send(new Message("Torvisk.Method.RemoveTemporaryRedlineImages", data)).Catch(() => {});
  }
  private _TakeAdded(): AddedToIssue {
    const { commentsPanel, attachmentsPanel } = this;
    // Who has written a comment means it to be there.
    if (commentsPanel.HasText()) commentsPanel.OnAddCommentButtonTap();
    return {
      comments: commentsPanel.GetNewComments(),
      attachments: attachmentsPanel.GetNewAttachments(),
    };
  }
  private _Save(added: AddedToIssue): Promise<unknown> {
    return this.pane.clashIssuesController.UpdateClashIssue(added);
  }
  /** It stays open until the host has the issue: nothing that was entered is lost. */
  OnSaveButtonPress(): void {
    if (this.m_isSaving && !this.m_isLate) return;
    const data = this._TakeAdded();
    this.m_isSaving = true;
    this.m_isLate = false;
    this.m_cover.Wait();
    // Saves don't name their issue. Until the host has this one, they would go to the one before.
    const saved = this.m_ready.Then(() => {
      if (this.__destroyed) throw new Error("The form was left before it could be saved");
      return this._Save(data);
    });
    saved.Then(
      () => {
        if (this.m_isSaving && !this.__destroyed) this._Close();
        // Also when people have left the form meanwhile.
        this.pane.Reload();
      },
      () => {},
    );
    this._TakeLatest(
      "save",
      saved,
      () => {},
      (error) => {
        this.m_isSaving = false;
        this.m_cover.End();
        tellFailure(error);
      },
      {
        patience,
        // The pages stay covered, as the answer may still come. Done sends it once more.
        onLate: () => {
          this.m_isLate = true;
          tellNoAnswer();
        },
      },
    );
  }
}
