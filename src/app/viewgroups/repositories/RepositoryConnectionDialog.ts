/**
 * Connects the project with a repository, or changes the name, the description and the password of a connection. The password
 * goes to the server that the dialog shows, and nowhere else: whatever is found out about another one counts for nothing.
 */
import {
  FontWeight,
  HorizontalAlignment,
  TextFieldKeyboardType,
  TextFieldReturnKeyType,
  TextTransform,
  VerticalAlignment,
} from "../../../framework/bridge/enums.ts";
import { patience } from "../../../framework/bridge/inTime.ts";
import type { Promise } from "../../../framework/bridge/Promise.ts";
import {
  MobileVylUiDropDownControl,
  MobileVylUiTextField,
  MobileVylUiTextView,
  MobileVylUiVerticalScrollView,
  MobileVylUiView,
} from "../../../framework/ui.ts";
import { englishTexts } from "../../../gen/englishTexts.ts";
import { Messenger } from "../../../MobileUtils/Messenger.ts";
import type { RepositoryShortcutHandler } from "../../../MobileUtils/RepositoryShortcutHandler.ts";
import type { ErrorRecord, ProjectRecord, RepositoryRecord } from "../../../MobileUtils/records.ts";
import { DismissKeyboard } from "../../../OstrelUi/device.ts";
import { Alert } from "../../../OstrelUi/dialogs/alerts.ts";
import { tellNoAnswer } from "../../../OstrelUi/dialogs/noAnswer.ts";
import { ColorScheme } from "../../../OstrelUi/schemes/ColorScheme.ts";
import { GetLocalizedStrings } from "../../../OstrelUi/text/localisation.ts";
import { TorviskTextToolButton } from "../../../OstrelUi/torvisk/TorviskTextToolButton.ts";
import { TorviskToolbarDialog } from "../../../OstrelUi/torvisk/TorviskToolbarDialog.ts";
import { TorviskUiLayoutScheme } from "../../../OstrelUi/torvisk/TorviskUiLayoutScheme.ts";
import { RepositoryItemView } from "./RepositoryItemView.ts";

/** The page that the dialog works for. */
export interface RepositoriesPage {
  readonly m_repositoryShortcutHandler: RepositoryShortcutHandler;
  readonly m_project: ProjectRecord;
  /** Its card, which covers the dialog as well. Gives a function that ends it earlier. */
  ShowLoadingUntil(answer: Promise<unknown>, patience?: number, message?: string): () => void;
}

/**
 * The literal types make a misspelt name on `l10n` a type error, and the same list decides which
 * loaded texts are taken over.
 */
const names = [
  "LABEL_ConnectToRepository",
  "LABEL_EditRepositoryConnection",
  "Text_Cancel",
  "Text_Done",
  "LABEL_ServerUrl",
  "LABEL_ServerUrlPlaceholder",
  "LABEL_Repository",
  "LABEL_Username",
  "LABEL_Password",
  "LABEL_RepositoryName",
  "LABEL_RequiredPlaceholder",
  "Text_Description",
  "LABEL_DescriptionPlaceholder",
  "LABEL_RetrievingRepositoryInfo",
  "LABEL_CreatingRepositoryConnection",
  "LABEL_UpdatingRepositoryConnection",
  "ALERT_NoRepositories_Title",
  "ALERT_NoRepositories_Message",
] as const;

const white = 0xffffffff;
const contentWidth = 575;
const contentHeight = 455;
/** Of the screen, beside the content. Where that leaves too little, the content takes what the toolbar leaves. */
const roomAround = 200;
/**
 * The content's floor on a low screen, unless the toolbar leaves even less.
 */
const leastHeight = 160;
const fieldHeight = 30;
/** Until the next field says that it has the focus, in milliseconds. */
const focusTime = 100;

const serverOf = (url?: string): string | undefined =>
  /^https:\/\/([^/?#]+)/i
    .exec(url ?? "")?.[1]
    .replace(/:443$/, "")
    .toLowerCase();

/** Only such an address may take the place of the one that shows: the password goes there. */
function isSameServer(url: string | undefined, shownUrl: string): boolean {
  // Without the check for undefined, two addresses that both give no server would count as the
  // same.
  const server = serverOf(url);
  return server !== undefined && server === serverOf(shownUrl);
}

export class RepositoryConnectionDialog extends TorviskToolbarDialog<MobileVylUiVerticalScrollView> {
  static readonly names = names;
  /**
   * The English texts serve until the localized ones are there, and for names that have none.
   */
  static l10n = englishTexts("Orvendel", names);
  static RepositoryItemView = RepositoryItemView;

  /** Before the first dialog. */
  static LoadLocalizedText(): void {
    GetLocalizedStrings("Orvendel", names, (texts) => {
      // Unknown names and empty texts are dropped, so an empty translation doesn't wipe out the
      // English text. Labels copy their text when a dialog is built, so a later load doesn't
      // change those already made.
      const known = Object.entries(texts).filter(([name, text]) => names.includes(name as never) && text);
      Object.assign(RepositoryConnectionDialog.l10n, Object.fromEntries(known));
    });
  }

  /**
   * These fields are only declared. With an initialiser they would be set after `super` returns,
   * over whatever _SetDefaults had put there by then.
   */
  declare readonly m_page: RepositoriesPage;
  declare readonly m_onCompleted: (() => unknown) | null;
  /** The one that is edited. */
  declare readonly m_repository: RepositoryRecord | null;
  declare readonly m_doneButton: TorviskTextToolButton;
  declare readonly m_server: MobileVylUiTextField;
  declare readonly m_picker: MobileVylUiDropDownControl;
  declare readonly m_username: MobileVylUiTextField;
  declare readonly m_password: MobileVylUiTextField;
  declare readonly m_name: MobileVylUiTextField;
  declare readonly m_description: MobileVylUiTextField;

  /** The server whose repositories are listed. */
  declare m_serverUrl: string;
  /** The server that has yet to answer. */
  declare m_askedServerUrl: string;
  /** The one that gave none. People have been told: it is asked again when they type, or press the return key. */
  declare m_uselessServerUrl: string;
  /**
   * In the order of the picker's options: a position in the picker is an index here. When editing
   * it holds just the connection itself.
   */
  declare m_remoteRepositories: RepositoryRecord[];
  /** -1 for none. */
  declare m_iSelectedRemoteRepository: number;
  /**
   * Keeps Done off while a save waits for its answer, so that one press doesn't become two
   * connections.
   */
  declare m_isSaving: boolean;
  /**
   * The last field that reported the focus, or null once it has been left. The delayed step in
   * _Leave reads it.
   */
  declare m_focusedField: MobileVylUiTextField | null;

  /** Without a repository a new connection is made. `onCompleted` is called when the dialog has done its work, and has gone. */
  constructor(
    page: RepositoriesPage,
    repository?: RepositoryRecord | null,
    onCompleted?: (() => unknown) | null,
  ) {
    // `this` can't be used before `super`, so the content and the buttons are made as locals and
    // get their handlers afterwards.
    const { l10n } = RepositoryConnectionDialog;
    const content = new MobileVylUiVerticalScrollView();
    content.Configure({ width: contentWidth, height: contentHeight, background: white });
    const cancel = new TorviskTextToolButton(null, l10n.Text_Cancel);
    const done = new TorviskTextToolButton(null, l10n.Text_Done);
    const title = repository ? l10n.LABEL_EditRepositoryConnection : l10n.LABEL_ConnectToRepository;
    super(title, content, [cancel], [done]);
    this.toolbar.titleLabel.SetAutoFontScaling(true);
    this.m_page = page;
    this.m_repository = repository ?? null;
    this.m_onCompleted = typeof onCompleted === "function" ? onCompleted : null;
    this.m_doneButton = done;
    cancel.OnPressed(() => this.OnCancel());
    done.OnPressed(() => this._OnDone());

    this.m_server = this.CreateTextInputView(l10n.LABEL_ServerUrlPlaceholder);
    this.m_server.SetKeyboardType(TextFieldKeyboardType.Url);
    // Made when editing too, though a plain item view is shown then: selecting its option is what
    // fills in the name and the description.
    this.m_picker = this.CreateRepositoryPicker();
    this.m_username = this.CreateTextInputView(l10n.LABEL_RequiredPlaceholder);
    this.m_password = this.CreateTextInputView(l10n.LABEL_RequiredPlaceholder);
    this.m_password.SetSecureTextEntry(true);
    this.m_name = this.CreateTextInputView(l10n.LABEL_RequiredPlaceholder);
    this.m_description = this.CreateTextInputView(l10n.LABEL_DescriptionPlaceholder);
    const picker = repository ? this.CreateRepositoryPickerFacade(repository) : this.m_picker;
    const pairs: [string, MobileVylUiView][] = [
      [l10n.LABEL_ServerUrl, this.m_server],
      [l10n.LABEL_Repository, picker],
      [l10n.LABEL_Username, this.m_username],
      [l10n.LABEL_Password, this.m_password],
      [l10n.LABEL_RepositoryName, this.m_name],
      [l10n.Text_Description, this.m_description],
    ];
    const { smallMargin } = TorviskUiLayoutScheme;
    const views = pairs.flatMap(([label, view]) => [this.CreateLabelView(label), view]);
    const end = new MobileVylUiView();
    end.SetHeight(smallMargin);
    content.FillV([...views, end], smallMargin, 0, smallMargin, null);
    this._ListenToFields();
    // Needs the fields, the picker and the Done button to exist, since showing the repository and
    // selecting it both bring the button up to date.
    if (repository) this.PopulateFromRepository(repository, picker);
    this.SetDoneButtonEnableState();
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.ClearRepositoryList();
    this.m_askedServerUrl = "";
    this.m_uselessServerUrl = "";
    this.m_isSaving = false;
    this.m_focusedField = null;
  }

  /**
   * The three belong together: an index says nothing without its list, and the list counts only
   * for the server it came from.
   */
  ClearRepositoryList(): void {
    this.m_serverUrl = "";
    this.m_remoteRepositories = [];
    this.m_iSelectedRemoteRepository = -1;
  }

  // The views.

  CreateLabelView(text: string): MobileVylUiTextView {
    const { defaultFontSize: size, mediumMargin } = TorviskUiLayoutScheme;
    const label = new MobileVylUiTextView();
    // The extra height lies above the text, which sits at the bottom, so a label stands nearer to
    // its own field than to the one before.
    label.Configure({
      height: size + 1.5 * mediumMargin,
      text: {
        text,
        size,
        weight: FontWeight.Bold,
        alignment: HorizontalAlignment.Left,
        verticalAlignment: VerticalAlignment.Bottom,
      },
    });
    return label;
  }
  CreateTextInputView(placeholder: string): MobileVylUiTextField {
    const field = new MobileVylUiTextField();
    field.Configure({
      height: fieldHeight,
      text: { size: TorviskUiLayoutScheme.defaultFontSize, verticalAlignment: VerticalAlignment.Middle },
    });
    field.SetPlaceholderText(placeholder);
    field.SetReturnKeyType(TextFieldReturnKeyType.Next);
    // Capitals and corrections put in by the keyboard would spoil addresses, user names and
    // passwords.
    field.SetTextTransform(TextTransform.NoAutoCapitalization);
    field.DisableSystemViewAutoCorrection();
    return field;
  }
  CreateRepositoryPicker(): MobileVylUiDropDownControl {
    const picker = new MobileVylUiDropDownControl();
    picker.SetPlatformTargetId("RepositoryPicker");
    picker.SetOptionHeight(RepositoryItemView.Height);
    picker.OnCreateOptionView = () => new RepositoryItemView();
    picker.OnConfigureOptionView = (view, position) => {
      // A position outside the current list leaves the view as it is.
      const repository = this.m_remoteRepositories[position];
      if (repository) (view as RepositoryItemView).Update(repository);
    };
    picker.OnOptionSelected = (position) => this.OnOptionSelected(position);
    return picker;
  }
  /** In place of the picker, where there is nothing to choose. */
  CreateRepositoryPickerFacade(repository: RepositoryRecord): RepositoryItemView {
    const view = new RepositoryItemView();
    view.Update(repository);
    return view;
  }
  DisableInputView(view: MobileVylUiView): void {
    view.SetDisablePointerEvents();
    view.SetBackgroundColor(ColorScheme.current.InactiveContentBackgroundColor);
  }

  PopulateFromRepository(repository: RepositoryRecord, pickerFacade: MobileVylUiView): void {
    this.m_server.SetText(repository.ServerUrl);
    this.m_username.SetText(repository.Username);
    // No address is passed, so `m_serverUrl` stays empty; SetDoneButtonEnableState therefore has
    // its own rule for editing.
    this._ShowRepositories([repository]);
    // Runs OnOptionSelected, which sets the name and the description from the record. The password
    // stays empty and has to be typed.
    this.m_picker.SelectOption(0);
    for (const field of [this.m_server, this.m_username]) {
      // A text that can't be edited has this one in place of its own.
      field.SetDisabledBackground(ColorScheme.current.InactiveContentBackgroundColor);
      field.SetEditable(false);
    }
    for (const view of [this.m_server, this.m_username, pickerFacade]) this.DisableInputView(view);
  }

  /** On a small screen the content scrolls. */
  override PresentCentered(...values: Parameters<MobileVylUiView["PresentCentered"]>): void {
    super.PresentCentered(...values);
    const room = this.m_room;
    // Fits the dialog to the room, now and whenever the room reports a change. With a toolbar of
    // 50, a room of 800 allows 600, so the content has its full 455. A room of 400 gives 200. A
    // room of 300 would leave 100, which the floor lifts to 160. A room of 180 leaves only 130
    // beside the toolbar, and that limit wins over the floor.
    const followRoom = () => {
      const height = room?.GetHeight() ?? 0;
      // A room without a height would give a negative size, so the dialog keeps the one it has.
      if (height <= 0) return;
      const toolbarHeight = this.toolbar.GetHeight();
      const most = Math.min(Math.max(height - roomAround, leastHeight), height - toolbarHeight);
      this.contentView.SetHeight(Math.min(contentHeight, most));
      // Uses the height that was just set on the content, so the two lines can't change places.
      this.SetHeight(this.contentView.m_height + toolbarHeight);
    };
    if (room) this._ListenTo(room, "ELC", followRoom);
    followRoom();
  }

  // The fields.

  private _ListenToFields(): void {
    const { m_server: server, m_description: description } = this;
    // When editing, the server is fixed: without these handlers nothing asks it for repositories.
    if (!this.m_repository) {
      server.OnChange = () => {
        this.m_uselessServerUrl = "";
        this.SetDoneButtonEnableState();
      };
      server.OnBlur = () => this.OnBlurServerUrl();
      // Clearing the mark first is what makes the return key ask again after a failure or an empty
      // list; merely leaving the field with the same address doesn't.
      server.OnReturnKeyPress = () => {
        this.m_uselessServerUrl = "";
        this.OnBlurServerUrl();
        return true;
      };
    }
    for (const field of [server, this.m_username, this.m_password, this.m_name, description]) {
      field.OnFocus = () => {
        this.m_focusedField = field;
        return false;
      };
    }
    // In the order in which the return key goes through them. The description is last, so each
    // other field has a successor at `index + 1`.
    const fields = [this.m_username, this.m_password, this.m_name, description];
    for (const [index, field] of fields.entries()) {
      field.OnChange = () => this.SetDoneButtonEnableState();
      field.OnBlur = () => this.OnBlurGenericInput(field);
      field.OnReturnKeyPress = () => {
        this.OnBlurGenericInput(field);
        // On this platform the return key only tidies the text; it neither moves the focus nor
        // saves.
        if (this.IsWpfPlatform()) return true;
        if (field !== description) {
          // Set before the focus moves, because OnBlurGenericInput has just started the delayed
          // step of _Leave. That step would otherwise find no field and put the keyboard away.
          this.m_focusedField = fields[index + 1];
          this.m_focusedField.SetFocus();
          return true;
        }
        DismissKeyboard();
        // The same condition as for a press on the button: with something missing, or during a
        // save, the return key saves nothing.
        if (this.m_doneButton.IsEnabled()) this._OnDone();
        return true;
      };
    }
    // The return key saves from the last field, so its caption says so, except where it doesn't
    // save.
    if (!this.IsWpfPlatform()) description.SetReturnKeyType(TextFieldReturnKeyType.Done);
  }
  OnBlurGenericInput(field: MobileVylUiTextField): void {
    // Blanks may belong to a password.
    if (field !== this.m_password) {
      const text = field.GetText();
      // Written back only when there was something to trim.
      if (text !== text.trim()) field.SetText(text.trim());
    }
    this.SetDoneButtonEnableState();
    this._Leave(field);
  }
  /** Who goes on to another field keeps it under the finger, and the keyboard. */
  private _Leave(field: MobileVylUiTextField): void {
    // If the next field has already reported its focus, this is no longer the field that is left,
    // and the newer one must stay.
    if (this.m_focusedField === field) this.m_focusedField = null;
    // The focus of the next field may be reported after this field's blur, so whether anyone still
    // types is decided only after `focusTime`. If nobody does, the keyboard goes and the content
    // scrolls back to its top, except under an open picker, which would move along.
    this._CallLater(() => {
      if (this.m_focusedField) return;
      DismissKeyboard();
      if (!this.m_picker.IsExpanded()) this.contentView.ScrollToVerticalOffset(0);
    }, focusTime);
  }
  /**
   * Read in this one place for the Done button and for saving, and not trimmed, so a password of
   * blanks counts as filled in.
   */
  GetPasswordText(): string {
    return this.m_password.GetUserInputText();
  }

  /**
   * Has to run after each change to what it reads: the texts, the listed server, the picked
   * repository and `m_isSaving`.
   */
  SetDoneButtonEnableState(): void {
    const server = this.m_server.GetText();
    const isServerKnown = this.m_repository ? server !== "" : server !== "" && server === this.m_serverUrl;
    const isComplete =
      isServerKnown &&
      this.m_iSelectedRemoteRepository >= 0 &&
      this.m_username.GetText().trim() !== "" &&
      this.GetPasswordText() !== "" &&
      this.m_name.GetText().trim() !== "";
    this.m_doneButton.SetEnabled(isComplete && !this.m_isSaving);
  }

  // The server and its repositories.

  /** Scheme and path may be left out. */
  static FormatServerUrl(text: string): string {
    const address = text.replaceAll("\\", "/");
    const host = address.includes("://") ? address.split("://")[1] : address;
    return `https://${host}${host.includes("/") ? "" : "/ws"}`;
  }

  OnBlurServerUrl(): void {
    // The focus is given up first, before a question or a message can follow.
    this._Leave(this.m_server);
    const text = this.m_server.GetText();
    const typed = text.trim();
    const url = typed ? RepositoryConnectionDialog.FormatServerUrl(typed) : "";
    // The completed address is put in the field, because it is compared with `m_serverUrl`
    // character by character and people should see where the password goes.
    if (url !== text) this.m_server.SetText(url);
    // If this very server is being asked already, its answer is awaited and no second question is
    // put. Otherwise the pending one is dropped, and a new one is put only if the address is
    // neither listed nor marked as useless. The old list stays meanwhile, but Done is off because
    // its server no longer matches the text.
    if (url !== this.m_askedServerUrl) {
      // An answer that is still to come is for another server.
      this._ForgetQuestion("repositories");
      this.m_askedServerUrl = "";
      if (!url) this._ShowRepositories([]);
      else if (url !== this.m_serverUrl && url !== this.m_uselessServerUrl) this._AskForRepositories(url);
    }
    this.SetDoneButtonEnableState();
  }
  private _AskForRepositories(url: string): void {
    this.m_askedServerUrl = url;
    const { m_repositoryShortcutHandler: handler } = this.m_page;
    const answer = handler.GetRemoteRepositories(url, true, null, () => {});
    this._ShowCardUntil(answer, RepositoryConnectionDialog.l10n.LABEL_RetrievingRepositoryInfo);
    // The key is the one that OnBlurServerUrl forgets, so of several questions only the newest can
    // change the list. Saving has its own key and isn't touched by this.
    this._TakeLatest(
      "repositories",
      answer,
      (repositories) => this._OnRepositories(url, repositories ?? []),
      (error) => {
        this.m_askedServerUrl = "";
        // Marked before the error is shown: the message takes the focus from the field, and that
        // blur would otherwise ask the same server again, fail and show the next message.
        this.m_uselessServerUrl = url;
        this._ShowRepositories([]);
        Messenger.global.DefaultErrorHandler(error);
      },
      { patience: patience.answer, onLate: tellNoAnswer },
    );
  }
  private _OnRepositories(url: string, repositories: RepositoryRecord[]): void {
    this.m_askedServerUrl = "";
    // From here on `url` is the listed server, so Done can come on once a repository is picked and
    // the rest is filled in.
    this._ShowRepositories(repositories, url);
    if (repositories.length > 0) this.m_picker.OpenOptions();
    else {
      // Before the alert, for the same reason as after a failure: the alert may blur the field.
      this.m_uselessServerUrl = url;
      const { ALERT_NoRepositories_Message, ALERT_NoRepositories_Title } = RepositoryConnectionDialog.l10n;
      Alert(ALERT_NoRepositories_Message, null, ALERT_NoRepositories_Title);
    }
  }
  /** None of them is picked yet. */
  private _ShowRepositories(repositories: RepositoryRecord[], url = ""): void {
    // Comes first, since it also empties the list and the address that are set next.
    this.ClearRepositoryList();
    this.m_remoteRepositories = repositories;
    // An empty list belongs to no server, so Done can't come on for one that offers nothing.
    this.m_serverUrl = repositories.length > 0 ? url : "";
    this.m_picker.CloseOptions();
    this.m_picker.ClearCurrentOptionView();
    // The count must match the new list before the options are loaded again, because they are
    // configured by position.
    this.m_picker.SetOptionCount(repositories.length);
    this.m_picker.ReloadOptions();
    this.SetDoneButtonEnableState();
  }
  /**
   * Picking writes over a name and a description that were typed before; what is typed afterwards
   * is kept and sent.
   */
  OnOptionSelected(position: number): void {
    const { Label, Description } = this.m_remoteRepositories[position] ?? {};
    this.m_iSelectedRemoteRepository = position;
    this.m_name.SetText(Label);
    this.m_description.SetText(Description);
    this.SetDoneButtonEnableState();
  }

  private _ShowCardUntil(answer: Promise<unknown>, message: string): void {
    // The card gets the same patience as the answer, so it doesn't stay longer than the dialog
    // waits. The function that ends it early is handed on to _UntilEnd.
    this._UntilEnd(this.m_page.ShowLoadingUntil(answer, patience.answer, message));
  }

  // The end.

  OnCancel(): void {
    this.Dismiss();
  }
  override OnBackKey(): void {
    this.OnCancel();
  }
  private _OnDone(): void {
    if (this.m_repository) this.OnDoneEdit(this.m_repository);
    else this.OnDoneCreate();
  }
  /** What the user has typed, in a copy: the password stays in no record of the page's. */
  private _FillIn(repository: RepositoryRecord): RepositoryRecord {
    // Name and description are trimmed here as well, since Done can be pressed before the field
    // has reported its blur. The other values come from the record unchanged.
    return {
      ...repository,
      Label: this.m_name.GetText().trim(),
      Description: this.m_description.GetText().trim(),
      Password: this.GetPasswordText(),
    };
  }
  OnDoneCreate(): void {
    // With nothing picked the index is -1, which gives undefined, and nothing is sent.
    const picked = this.m_remoteRepositories[this.m_iSelectedRemoteRepository];
    if (!picked) return;
    const { m_repositoryShortcutHandler: handler, m_project: project } = this.m_page;
    const repository = {
      ...this._FillIn(picked),
      Username: this.m_username.GetText().trim(),
      ServerUrl: isSameServer(picked.ServerUrl, this.m_serverUrl) ? picked.ServerUrl : this.m_serverUrl,
    };
    this._Save(
      handler.CreateRepository(project.Id, repository, null, () => {}),
      RepositoryConnectionDialog.l10n.LABEL_CreatingRepositoryConnection,
    );
  }
  /**
   * User name and address come from the record, as their fields can't be edited; only the name,
   * the description and the password are new.
   */
  OnDoneEdit(repository: RepositoryRecord): void {
    this._Save(
      this.m_page.m_repositoryShortcutHandler.UpdateRepository(this._FillIn(repository), null, () => {}),
      RepositoryConnectionDialog.l10n.LABEL_UpdatingRepositoryConnection,
    );
  }
  /** After a failure everything is as it was typed. Without an answer in time people can try again as well. */
  private _Save(answer: Promise<unknown>, message: string): void {
    // The request is already on its way here, as the callers make it in the argument.
    DismissKeyboard();
    this.m_isSaving = true;
    this.SetDoneButtonEnableState();
    this._ShowCardUntil(answer, message);
    // Shared by failure and lateness: Done comes on again if the fields are still complete, and no
    // text is touched.
    const goOn = () => {
      this.m_isSaving = false;
      this.SetDoneButtonEnableState();
    };
    // Saving again after the patience has run out uses the same key, so the newer save takes over
    // and a late answer to the first doesn't complete the dialog a second time.
    this._TakeLatest(
      "saving",
      answer,
      () => {
        // The dialog goes first, so `m_onCompleted` finds it closed and may open something else.
        this.Dismiss();
        this.m_onCompleted?.();
      },
      (error: ErrorRecord) => {
        goOn();
        Messenger.global.DefaultErrorHandler(error);
      },
      {
        patience: patience.answer,
        // Lateness is not a failure: the server may still have done the work, so people are told
        // only that no answer came.
        onLate: () => {
          goOn();
          tellNoAnswer();
        },
      },
    );
  }

  override _OnDestroy(): void {
    // The picker is looked after once, even if this is called again, and before the base class
    // takes the dialog apart. A picker that has a parent is left to it.
    if (!this.__destroyed) {
      // In edit mode it stands on no screen.
      if (!this.m_picker.GetParent()) this.m_picker._OnDestroy();
    }
    super._OnDestroy();
  }
}
