/**
 * The drawer's list of the open model's redlines. People tick some of them, delete or share those, and open one for editing. The
 * host sends the list after each change, and draws and keeps what is in it.
 */
import { FontWeight, HorizontalAlignment, VerticalAlignment } from "../../../framework/bridge/enums.ts";
import { Message } from "../../../framework/bridge/Message.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import { toText } from "../../../framework/controls/toText.ts";
import {
  MobileVylUiButton,
  MobileVylUiContainerView,
  MobileVylUiListView,
  MobileVylUiTextView,
  MobileVylUiView,
} from "../../../framework/ui.ts";
import {
  FTI_REDLINES_ADD_LAYER,
  FTI_REDLINES_DELETE_LAYER,
  FTI_REDLINES_OPEN_MARKUP_FILE,
} from "../../../gen/features.ts";
import { LOCALSTATE_RedlineSortOrder } from "../../../gen/keys.ts";
import {
  ORVENDEL_MESSAGE_CreateMarkup,
  ORVENDEL_MESSAGE_DeleteMultipleMarkups,
  ORVENDEL_MESSAGE_OpenMarkupDb,
  ORVENDEL_MESSAGE_SelectMarkupDb,
  ORVENDEL_QUERY_LoadRedlineFavorites,
} from "../../../gen/messages.ts";
import type { ProjectRecord } from "../../../MobileUtils/records.ts";
import { Alert, Confirm } from "../../../OstrelUi/dialogs/alerts.ts";
import { tellFailure } from "../../../OstrelUi/dialogs/noAnswer.ts";
import { Analytics } from "../../../OstrelUi/services/Analytics.ts";
import { RemoveFileNameExtension } from "../../../OstrelUi/text/names.ts";
import { sprintf } from "../../../OstrelUi/text/sprintf.ts";
import { findDrawer } from "../../controls/drawers.ts";
import { setShown } from "../../controls/paneViews.ts";
import { Toast } from "../../controls/Toast.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { recordsOf } from "../../recordsOf.ts";
import { ColorScheme, LayoutScheme } from "../../schemes.ts";
import { OrvendelOstrelUi } from "../../start/texts.ts";
import { GetFilenamePart } from "../../texts.ts";
import { ThreeStateCheckbox } from "../../widgets/ThreeStateCheckbox.ts";
import { appendFavoriteColors, type FavoriteData } from "../favourites/format.ts";
import { AddFavoritesRefreshButtonIfNeeded } from "../favourites/refreshButton.ts";
import { findPalette, openRedlineEditor } from "../openRedlineEditor.ts";
import { fillEditorDrawer, showFavorites, startRedlineTool } from "../properties/editorDrawer.ts";
import { GetUploadFolder, type RedlineRecord, UpdateSubmissionDate } from "../records.ts";
import type { MarkupColor } from "../vocabulary.ts";
import { AutoUploadPane } from "./AutoUploadPane.ts";
import { RedlineRow, rowHeight } from "./RedlineRow.ts";
import { sortOptions, sortRedlines } from "./sorting.ts";
import { openSortPopUp } from "./sortPopUp.ts";

/**
 * Also the side of each square tool button.
 */
const barHeight = 48;
const stateSpace = "Orvendel";

const markupFileHeight = 24;

/** The file's name without its endings: that of the model may stand before its own. */
const markupNameOf = (path: string) =>
  RemoveFileNameExtension(GetFilenamePart(path).replace(/(\.(?:vornix|ivyldb))\.markupdb$/, "$1"));

/**
 * The id may be a number or a text; as a string, 7 and "7" are the same key. A redline without an
 * id goes by its name.
 */
const keyOf = ({ id, name }: RedlineRecord) => String(id ?? name);

type SortButton = MobileVylUiButton & { sortOpt: number };

/**
 * What is on the screen comes from three things: m_redlines in their shown order, the keys in
 * m_ticked, and the option kept on the sort button. Code that changes the ticks has to call
 * _UpdateTicks, or the rows, header and buttons keep showing the old state. Adding and deleting
 * send requests to the host and leave m_redlines as it is until a new list comes.
 */
export class RedlineContainer extends AutoUploadPane {
  static AddFavoritesRefreshButtonIfNeeded = AddFavoritesRefreshButtonIfNeeded;

  declare readonly m_project: ProjectRecord | null;
  /** Null until they have come, or when there are none. */
  declare m_favoriteData: FavoriteData | null;
  /** As the list shows them. */
  declare m_redlines: readonly RedlineRecord[];
  /** By id: a new order or a new list ticks no others. */
  declare m_ticked: Set<string>;
  /**
   * The last pop-up that was opened, kept so that the next one can replace it.
   */
  declare m_sortPane: MobileVylUiView | null;

  declare readonly m_header: MobileVylUiTextView;
  /** On desktops, which markup file is open. */
  declare readonly m_markupFile: MobileVylUiTextView | null;
  declare readonly m_toolBar: MobileVylUiContainerView;
  declare readonly m_checkboxOverride: ThreeStateCheckbox;
  declare readonly m_addButton: MobileVylUiButton;
  declare readonly m_deleteButton: MobileVylUiButton;
  declare readonly m_uploadButton: MobileVylUiButton;
  declare readonly m_sortButton: SortButton;
  declare readonly m_listView: MobileVylUiListView;
  declare readonly m_noRedlines: MobileVylUiTextView;

  /**
   * The fields are declared without values, and the constructor relies on these after super() has
   * returned.
   */
  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_favoriteData = null;
    this.m_redlines = [];
    this.m_ticked = new Set();
    this.m_sortPane = null;
  }

  /** The project goes on to pages that are opened from here. */
  constructor(project?: ProjectRecord | null) {
    super();
    this.m_project = project ?? null;
    this.Configure({
      id: "RedlineContainer",
      background: ColorScheme.current.DrawerBackground,
      drawerIcon: "redline_24.png",
    });
    // The order matters from here on: each part is aligned to one made before it, the tool bar to
    // the header or the markup file's name, and each button to its left neighbour.
    this.m_header = this._CreateHeader();
    AddFavoritesRefreshButtonIfNeeded(this, this.m_header);
    // Stays null off the desktop, which later also leaves out the button for opening files.
    this.m_markupFile = this.IsWpfPlatform() ? this._CreateMarkupFile() : null;
    this.m_toolBar = this._CreateToolBar();
    this.m_checkboxOverride = this._CreateCheckboxOverride();
    this.m_addButton = this._AddTool("plus_small.png", this.m_checkboxOverride, () =>
      this.OnAddButtonPressed(),
    );
    this.m_deleteButton = this._AddTool("trash_light_24.png", this.m_addButton, () =>
      this.OnDeleteButtonPressed(),
    );
    this.m_uploadButton = this._AddTool("action_32.png", this.m_deleteButton, () =>
      this.OnUploadButtonPressed(this.m_uploadButton),
    );
    const sort = this._AddTool("reorder_24.png", this.m_uploadButton, () => this.OnSortButtonPressed());
    // Needed before _ShowRedlines, which sorts by this option.
    this.m_sortButton = Object.assign(sort, { sortOpt: sortOptions.byTitle });
    if (this.m_markupFile) {
      const open = this._AddTool("folder_open_24.png", sort, () => this.OnOpenFileButtonPressed());
      open.SetTooltip(OrvendelUi.l10n.LABEL_OpenMarkupFile);
    }
    this.m_listView = this._CreateListView();
    this.m_noRedlines = this._CreateNotice();
    // Fills in texts and also refreshes the ticks' state, so the buttons and the notice have to
    // exist by now.
    this.SetLocalizedText();
    // Shows the notice until the host has sent a list.
    this._ShowRedlines([]);
    this.LoadFavorites();
  }

  // What it consists of.

  private _CreateHeader(): MobileVylUiTextView {
    const { DrawerMarginLeft, DrawerMarginRight } = LayoutScheme.current;
    const header = new MobileVylUiTextView();
    header.Configure({
      height: barHeight,
      text: {
        size: 20,
        weight: FontWeight.Bold,
        color: ColorScheme.current.DrawerForeground,
        verticalAlignment: VerticalAlignment.Middle,
      },
    });
    header.AlignTopToTop(this);
    header.AlignLeftToLeft(this, DrawerMarginLeft);
    header.AlignRightToRight(this, DrawerMarginRight);
    this.AddView(header);
    return header;
  }
  private _CreateMarkupFile(): MobileVylUiTextView {
    const text = new MobileVylUiTextView();
    // Without height until a file is open, so the tool bar sits right below the header.
    text.Configure({ height: 0, text: { size: 16, color: ColorScheme.current.DrawerForeground } });
    text.AlignTopToBottom(this.m_header);
    text.AlignLeftToLeft(this.m_header);
    text.AlignRightToRight(this.m_header);
    this.AddView(text);
    this._ListenToMessages(ORVENDEL_MESSAGE_OpenMarkupDb, (message) => this.OnOpenMarkupDb(message));
    return text;
  }
  private _CreateToolBar(): MobileVylUiContainerView {
    const bar = new MobileVylUiContainerView();
    bar.SetHeight(barHeight);
    bar.AlignTopToBottom(this.m_markupFile ?? this.m_header);
    bar.AlignLeftToLeft(this);
    bar.AlignRightToRight(this);
    this.AddView(bar);
    const line = new MobileVylUiView();
    line.Configure({ height: 1, background: ColorScheme.current.DrawerRowSeparator });
    line.AlignLeftToLeft(this);
    line.AlignRightToRight(this);
    line.AlignTopToBottom(bar);
    this.AddView(line);
    return bar;
  }
  private _CreateCheckboxOverride(): ThreeStateCheckbox {
    const box = new ThreeStateCheckbox();
    box.LeftEdgeMidpoint().Align(this.m_toolBar.LeftEdgeMidpoint());
    box.SetState(false, () => this.OnCheckboxOverrideClicked());
    this.m_toolBar.AddView(box);
    return box;
  }
  private _AddTool(icon: string, before: MobileVylUiView, onPressed: () => unknown): MobileVylUiButton {
    const button = new MobileVylUiButton();
    button.Configure({ width: barHeight, height: barHeight, icon: { icon } });
    button.OnPressed(onPressed);
    // The buttons stand closer together on desktops, which have one more of them.
    button.LeftEdgeMidpoint().Align(before.RightEdgeMidpoint(), this.IsWpfPlatform() ? 5 : 15);
    this.m_toolBar.AddView(button);
    return button;
  }
  private _CreateListView(): MobileVylUiListView {
    const list = new MobileVylUiListView();
    list.Configure({ rowHeight });
    list.CreateItemView = () => this.CreateItem();
    // Rows are filled by position, so m_redlines must be in its final order before the list is
    // updated.
    list.ConfigureItemView = (row, position) => this.ConfigureItem(row as RedlineRow, position);
    list.AlignLeftToLeft(this);
    list.AlignRightToRight(this);
    // Leaves one unit free for the line below the tool bar.
    list.AlignTopToBottom(this.m_toolBar, 1);
    list.AlignBottomToBottom(this);
    this.AddView(list);
    return list;
  }
  private _CreateNotice(): MobileVylUiTextView {
    const notice = new MobileVylUiTextView();
    notice.Configure({
      text: {
        size: 16,
        color: ColorScheme.current.DrawerForeground,
        alignment: HorizontalAlignment.Center,
      },
    });
    notice.SetIsMultiline(true);
    notice.GetHeightFromPlatformTarget();
    notice.AlignTopToBottom(this.m_toolBar, 20);
    notice.AlignLeftToLeft(this, 10);
    notice.AlignRightToRight(this, 10);
    this.AddView(notice);
    return notice;
  }

  SetLocalizedText(): void {
    const { l10n } = OrvendelUi;
    this.SetDrawerTooltip(l10n.redline_dialogfragment_title);
    this.m_noRedlines.SetText(l10n.Message_NoRedlinesFound);
    this.m_checkboxOverride.SetTooltip(l10n.LABEL_SelectAll);
    this.m_addButton.SetTooltip(l10n.LABEL_AddRedline);
    this.m_deleteButton.SetTooltip(l10n.redline_delete_confirmation_title);
    this.m_uploadButton.SetTooltip(l10n.LABEL_Share);
    this.m_sortButton.SetTooltip(OrvendelOstrelUi.l10n.LABEL_SortOrder);
    // The header's text depends on the ticks, so it is set there and not here.
    this.UpdateCheckboxOverride();
  }

  GetRedlines(): readonly RedlineRecord[] {
    return this.m_redlines;
  }
  GetProjectInfo(): ProjectRecord | null {
    return this.m_project;
  }
  GetCheckedRedlines(): RedlineRecord[] {
    // Gives them in the order of the list. Keys that no listed redline has are passed over.
    return this.m_redlines.filter((redline) => this.m_ticked.has(keyOf(redline)));
  }

  // The host's list.

  /** With null there are none. */
  UpdatePanelData(message: Message): void {
    const redlines = message.GetData();
    // A message without data changes nothing, while null empties the list.
    if (redlines === undefined) return;
    // The saved order is asked for first, so that a new list is sorted once and doesn't jump on
    // the screen.
    this.LoadSortState((option) => {
      this.m_sortButton.sortOpt = option;
      this._ShowRedlines(recordsOf(redlines));
    });
  }
  LoadSortState(take: (option: number) => unknown): void {
    this._TakeLatest(
      "sortOption",
      MobileVyl.LocalState.GetValue(stateSpace, LOCALSTATE_RedlineSortOrder),
      (option) => take(Number(option) || sortOptions.byTitle),
      () => {
        // The list doesn't wait any longer, and isn't put into another order later.
        this._ForgetQuestion("sortOption");
        take(sortOptions.byTitle);
      },
      {},
    );
  }
  private _ShowRedlines(redlines: readonly RedlineRecord[]): void {
    const { length } = redlines;
    // Ticks survive a list of the same length, such as after a rename or a new order. If one of
    // five redlines has been replaced by another, its tick goes and the other four keep theirs.
    // With four or six instead of five, all ticks are dropped.
    const listed = new Set(length === this.m_redlines.length ? redlines.map(keyOf) : []);
    this.m_ticked = new Set([...this.m_ticked].filter((id) => listed.has(id)));
    this.m_redlines = sortRedlines(redlines, this.m_sortButton.sortOpt);
    this.m_sortButton.SetEnabled(length > 0);
    // Comes after both the ticks and the redlines have been replaced, since it compares their
    // counts.
    this.UpdateCheckboxOverride();
    setShown(this.m_listView, length > 0);
    setShown(this.m_noRedlines, length === 0);
    this.m_listView.SetItemCount(length);
    this.m_listView.ScrollToTop();
  }

  CreateItem(): RedlineRow {
    return new RedlineRow();
  }
  ConfigureItem(row: RedlineRow, position: number): void {
    const redline = this.m_redlines[position];
    // A row beyond the end of the current list is left as it is.
    if (!redline) return;
    // The callbacks hold the redline itself and not its position, so they still mean the same one
    // after the list has been sorted again.
    row.ShowRedline(redline, this.m_ticked.has(keyOf(redline)), () => this.OnCheckboxClicked(redline));
    row.OnPressGesture = () => {
      // Whoever works with fingers on a desktop needs the keyboard on the screen from now on.
      if (this.IsWpfPlatform()) Toast.m_touchUsed ||= row.m_lastPointerDownWasTouch;
      this.OnItemPressed(redline);
    };
  }

  // Ticks.

  OnCheckboxClicked(redline: RedlineRecord): void {
    const key = keyOf(redline);
    // Set.delete tells whether the key was there: if it was, the tick is now gone, and if not, it
    // is added.
    if (!this.m_ticked.delete(key)) this.m_ticked.add(key);
    this._UpdateTicks();
  }
  OnCheckboxOverrideClicked(): void {
    // True ticks everything listed. False and the state in between, null, both clear the ticks.
    const isTicked = this.m_checkboxOverride.GetState() === true;
    this.m_ticked = new Set(isTicked ? this.m_redlines.map(keyOf) : []);
    this._UpdateTicks();
  }
  private _UpdateTicks(): void {
    this.UpdateCheckboxOverride();
    // Has each visible row filled again, which reads its tick from m_ticked.
    this.m_listView.Update();
  }
  /** The box for all, the header and the buttons follow what is ticked. */
  UpdateCheckboxOverride(): void {
    const { redline_dialogfragment_title, FORMAT_NRedlinesSelected } = OrvendelUi.l10n;
    const count = this.m_ticked.size;
    // The check for more than 0 keeps an empty list from counting as all ticked, since 0 equals 0
    // there.
    const areAllTicked = count > 0 && count === this.m_redlines.length;
    // Of five redlines, none ticked gives false, two give null for the state in between, and five
    // give true. The handler is handed over again with each state.
    this.m_checkboxOverride.SetState(count > 0 && !areAllTicked ? null : areAllTicked, () =>
      this.OnCheckboxOverrideClicked(),
    );
    this.m_header.SetText(
      count > 0 ? sprintf(FORMAT_NRedlinesSelected, count) : redline_dialogfragment_title,
    );
    // Deleting needs at least one tick; sharing has a further condition and is decided separately.
    this.m_deleteButton.SetEnabled(count > 0);
    this.UpdateUploadEnabled();
  }
  /** Those that go to a folder of their own can't be shared together with others. */
  UpdateUploadEnabled(): void {
    const ticked = this.GetCheckedRedlines();
    const uploaded = ticked.filter(GetUploadFolder);
    // With three ticked, sharing is possible if none or all three have a folder, but not if one or
    // two have.
    this.m_uploadButton.SetEnabled(
      ticked.length > 0 && (uploaded.length === 0 || uploaded.length === ticked.length),
    );
  }

  // The order.

  OnSortButtonPressed(): void {
    // At most one pop-up is open: the earlier one goes before another is made.
    this.m_sortPane?.Dismiss();
    this.m_sortPane = openSortPopUp(this.m_sortButton, this.m_sortButton.sortOpt, (option) => {
      this.m_sortButton.sortOpt = option;
      // Has to be saved, because the next list from the host is sorted by the stored option and
      // not by the one on the button.
      MobileVyl.LocalState.SaveValue(stateSpace, LOCALSTATE_RedlineSortOrder, option);
      this.SortRedlines();
      // Opens the pop-up anew so that it shows the option just chosen.
      this.OnSortButtonPressed();
    });
  }
  SortRedlines(): void {
    // Ticks are kept by key, so moving the redlines around doesn't touch them.
    this.m_redlines = sortRedlines(this.m_redlines, this.m_sortButton.sortOpt);
    this.m_listView.Update();
  }

  // What people do with redlines.

  OnItemPressed(redline: RedlineRecord): void {
    const fill = () => {
      // The drawer is filled before it is opened, and the tool starts last, when the redline's
      // data is in place.
      fillEditorDrawer(redline, this.m_project);
      findDrawer("redlineViewer")?.Open();
      startRedlineTool();
    };
    // The work is handed over as a callback, so that openRedlineEditor decides when the drawer is
    // filled.
    openRedlineEditor(redline.name, fill);
  }
  OnAddButtonPressed(): void {
    Analytics.trackFeature(FTI_REDLINES_ADD_LAYER);
    // Nothing is added to the list here. A failure is reported, and success needs no handling.
    MobileVyl.Messages.Send(new Message(ORVENDEL_MESSAGE_CreateMarkup)).Then(null, tellFailure);
  }
  OnDeleteButtonPressed(): void {
    const { l10n } = OrvendelUi;
    // Taken before the question is asked: ticks that change while the dialog is open don't change
    // what gets deleted.
    const redlines = this.GetCheckedRedlines();
    const { length } = redlines;
    if (length === 0) return;
    const question =
      length === 1
        ? sprintf(l10n.redline_delete_confirmation, toText(redlines[0].title))
        : sprintf(l10n.redline_delete_n_confirmation_format, length);
    const close = Confirm(
      question,
      (isOk) => {
        if (isOk) this._DeleteRedlines(redlines);
      },
      l10n.redline_delete_confirmation_title,
    );
    // The question closes together with the pane, so it can't be answered afterwards.
    this._UntilEnd(close);
  }
  private _DeleteRedlines(redlines: readonly RedlineRecord[]): void {
    // Counted once for each redline: deleting three records the feature three times.
    for (const _redline of redlines) Analytics.trackFeature(FTI_REDLINES_DELETE_LAYER);
    // The ticks go at once, but the rows stay until the host sends a list without them. Until then
    // the delete button is off, so the same redlines aren't requested twice by a second press.
    this.m_ticked.clear();
    this._UpdateTicks();
    // The host is given names here, whereas sharing goes by ids.
    const deletedRedlines = redlines.map(({ name }) => name);
    const request = new Message(ORVENDEL_MESSAGE_DeleteMultipleMarkups, { deletedRedlines });
    MobileVyl.Messages.Send(request).Then(null, tellFailure);
  }

  // Other markup files, on desktops.

  OnOpenFileButtonPressed(): void {
    const { LABEL_OpenMarkupFile: title, FILTER_MarkupFiles: filter } = OrvendelUi.l10n;
    // No answer is awaited. The file's name on the screen changes when an
    // ORVENDEL_MESSAGE_OpenMarkupDb message comes.
    MobileVyl.Messages.SendToUiThread(
      new Message(ORVENDEL_MESSAGE_SelectMarkupDb, { title, filter, defaultExt: ".markupdb" }),
    );
  }
  OnOpenMarkupDb(message: Message): void {
    // An empty path means that no file is named: nothing is tracked and the line folds up to
    // height 0.
    const path = toText(message.GetData()?.markupPath);
    if (path) Analytics.trackFeature(FTI_REDLINES_OPEN_MARKUP_FILE);
    // For "Site.vornix.markupdb" the last ending is cut first, then ".vornix", which leaves
    // "Site". "Site.markupdb" has just the one ending to lose. The tooltip keeps the whole path.
    this.m_markupFile?.SetText(markupNameOf(path));
    this.m_markupFile?.SetTooltip(path);
    this.m_markupFile?.SetHeight(path ? markupFileHeight : 0);
    // Ticks belong to the file that was open before, and its keys could match redlines of the new
    // one.
    this.m_ticked.clear();
    this._UpdateTicks();
  }

  // Sharing those that are ticked.

  _GetUploadOrigin(): "modelViewer" {
    return "modelViewer";
  }
  override _TrackSharing(feature: string): void {
    Analytics.trackFeature(feature);
  }
  OnUploadButtonPressed(contextView: MobileVylUiView): void {
    const ticked = this.GetCheckedRedlines();
    // Ids are passed on if all the ticked redlines have a folder of their own; otherwise null
    // stands for sharing without such folders. An empty selection would also pass the test, but
    // the button is disabled then.
    const ids = ticked.every(GetUploadFolder) ? ticked.map(({ id }) => id) : null;
    this._ShowShareChoice(contextView, MobileVylUiView.PresentForContextPosition.BottomLeft, ids);
  }
  /**
   * Does two things: the ticked redlines get the current time as their submission date, and the
   * ids of the others are returned. With two of five ticked, two are dated and three ids come
   * back.
   */
  GetUnusedRedlinesForSave(): unknown[] {
    const date = new Date().toISOString();
    for (const redline of this.GetCheckedRedlines()) UpdateSubmissionDate(redline, date);
    return this.m_redlines.filter((redline) => !this.m_ticked.has(keyOf(redline))).map(({ id }) => id);
  }

  // Favourites of the markup tools, which other panes use as well.

  LoadFavorites(): void {
    // Runs when the pane is built and again when the refresh button is pressed, under the same
    // name each time.
    this._TakeLatest(
      "favorites",
      MobileVyl.Project.RequestApplicationQuery(ORVENDEL_QUERY_LoadRedlineFavorites, {}),
      (answer) => this.OnLoadFavorites(answer),
      (reason) => this.OnLoadFavoritesFailed(reason),
    );
  }
  OnLoadFavorites(answer?: { favoriteData?: FavoriteData } | null): void {
    const favorites = answer?.favoriteData ?? null;
    // Stored before the palette is told, because AppendFavoriteColors reads the colours from this
    // field. An answer without data empties it, but the palette and the favourites on show aren't
    // updated then.
    this.m_favoriteData = favorites;
    if (!favorites) return;
    findPalette()?.UpdateFavoriteColors();
    showFavorites(favorites);
  }
  OnLoadFavoritesFailed(reason?: { error?: { summary?: string; description?: string } } | null): void {
    const { summary, description } = reason?.error ?? {};
    // Empty texts are replaced by the defaults just like missing ones.
    Alert(description || "Unknown error loading Redline Favorites.", null, summary || "Error");
  }
  /** Each that the palette lacks. */
  AppendFavoriteColors(markupColors: MarkupColor[]): void {
    // Colours are compared by red, green and blue alone, so one that the palette has under another
    // name isn't added again.
    appendFavoriteColors(markupColors, this.m_favoriteData);
  }
}
