/** The files of a repository's document, for people to pick the one that they want. */
import { VerticalAlignment } from "../../../framework/bridge/enums.ts";
import { MobileVylUiButton, MobileVylUiContainerView, MobileVylUiTextView } from "../../../framework/ui.ts";
import { englishTexts } from "../../../gen/englishTexts.ts";
import type { NavigationItem } from "../../../MobileUtils/records.ts";
import { ThumbnailTileMode } from "../../../OstrelUi/enums.ts";
import { LocalizeStrings } from "../../../OstrelUi/text/localisation.ts";
import { TorviskTextToolButton } from "../../../OstrelUi/torvisk/TorviskTextToolButton.ts";
import { TorviskToolbarDialog } from "../../../OstrelUi/torvisk/TorviskToolbarDialog.ts";
import { OstrelUiGridListView } from "../../../OstrelUi/widgets/browser/OstrelUiGridListView.ts";

/**
 * The label hangs on the row itself, so that a row can be filled in later without searching its
 * views.
 */
type FileRow = MobileVylUiButton & { m_label: MobileVylUiTextView };

const width = 500;
const height = 455;
const margin = 8;
const white = 0xffffffff;
const black = 0x000000ff;
const lineColor = 0xdce0e3ff;

export class MultipleVornixsForDocDialog extends TorviskToolbarDialog {
  /**
   * The constructor reads Text_Cancel from here at once, so texts that are loaded later no longer
   * reach that button.
   */
  static l10n = englishTexts("Orvendel", ["LABEL_ConnectToRepository", "Text_Cancel"]);

  /** Before the first dialog. */
  static LoadLocalizedText(): void {
    LocalizeStrings("Orvendel", MultipleVornixsForDocDialog.l10n);
  }

  declare readonly m_vornixs: NavigationItem[];
  /**
   * Null if the caller gave none; picking a file then merely closes the dialog.
   */
  declare readonly m_doneCallback: ((file: NavigationItem) => unknown) | null;
  declare m_gridList: OstrelUiGridListView;

  /** The callback gets the file that was picked. */
  constructor(
    title: string | null | undefined,
    files: NavigationItem[],
    doneCallback?: ((file: NavigationItem) => unknown) | null,
  ) {
    const content = new MobileVylUiContainerView();
    content.Configure({ width, height, background: white });
    // Created without a handler, since `this` is not available before super.
    const cancel = new TorviskTextToolButton(null, MultipleVornixsForDocDialog.l10n.Text_Cancel);
    super(title, content, [cancel]);
    this.m_vornixs = files;
    this.m_doneCallback = doneCallback ?? null;
    cancel.OnPressed(() => this.OnCancel());
    // Comes last because the list fetches from m_vornixs, which has to be set by then.
    this.CreateContentView(content);
  }

  /**
   * The list is stored in its field before anything else, as the callbacks reach it there, and
   * they are all in place before Refresh asks for the files.
   */
  CreateContentView(content: MobileVylUiContainerView): void {
    const list = new OstrelUiGridListView("MultipleVornixsForDocDialog", ThumbnailTileMode.List);
    this.m_gridList = list;
    // Neither the search nor the scroll position is remembered, since the next dialog may show
    // another document's files.
    list.DontRecordSetting("searchText");
    list.DontRecordSetting("scrollOffset");
    list.SetListRowHeight(this.IsWpfPlatform() ? 58 : 50);
    // They stay in the order in which the document has them.
    list.SetSortByField("");
    list.FetchItems = () => this._FetchFiles();
    list.CreateItemView = () => this._CreateItemView();
    list.ConfigureItemView = (row, position) => this._ConfigureItemView(row as FileRow, position);
    list.FitInView(content);
    list.Refresh();
  }

  /**
   * Nothing is loaded, as the files are already at hand. The filtered items are updated last,
   * after the list has received its new ones.
   */
  _FetchFiles(): void {
    this.m_gridList.ScrollToVerticalOffset(0);
    this.m_gridList.SetItems(this.m_vornixs);
    this.m_gridList.UpdateFilteredItems();
  }
  _CreateItemView(): FileRow {
    const row = new MobileVylUiButton();
    const label = new MobileVylUiTextView();
    label.Configure({ text: { size: 17, color: black, verticalAlignment: VerticalAlignment.Middle } });
    // Otherwise the label, which covers the row, could catch the presses meant for the button
    // beneath.
    label.SetDisablePointerEvents();
    label.FitInView(row, margin, 0, margin, 0);
    // On iOS the rows go without this separating line.
    if (!row.IsIosPlatform()) {
      const line = new MobileVylUiContainerView();
      line.Configure({ height: 1, background: lineColor });
      row.FillV([line], 0, null);
    }
    return Object.assign(row, { m_label: label });
  }
  _ConfigureItemView(row: FileRow, position: number): void {
    // A position without an item gives no label instead of failing, and the tooltip becomes an
    // empty string.
    const { Label } = this.m_gridList.GetItem(position) ?? {};
    row.m_label.SetText(Label);
    row.SetTooltip(Label ?? "");
    row.OnPressed(() => this._OnFileSelected(position));
  }
  /**
   * The file is looked up at the moment of the press. If the position no longer has one, the
   * dialog stays open. Otherwise it closes before the callback runs, so whatever the callback
   * opens does not meet this dialog.
   */
  _OnFileSelected(position: number): void {
    const file: NavigationItem | null = this.m_gridList.GetItem(position);
    if (!file) return;
    this.Dismiss();
    this.m_doneCallback?.(file);
  }
  /**
   * The callback is not told, so a caller hears only of a file that was picked. The back key ends
   * here too.
   */
  OnCancel(): void {
    this.Dismiss();
  }
  override OnBackKey(): void {
    this.OnCancel();
  }
}
