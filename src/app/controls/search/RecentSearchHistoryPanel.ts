/** What was searched for before. A tap searches for it again. */
import type { Message } from "../../../framework/bridge/Message.ts";
import { toText } from "../../../framework/controls/toText.ts";
import { MobileVylUiContainerView, MobileVylUiListView, MobileVylUiTextView } from "../../../framework/ui.ts";
import { FTI_SEARCH_SELECT_HISTORY } from "../../../gen/features.ts";
import { DismissKeyboard } from "../../../OstrelUi/device.ts";
import { Analytics } from "../../../OstrelUi/services/Analytics.ts";
import { sprintf } from "../../../OstrelUi/text/sprintf.ts";
import type { OstrelUiSearchBox } from "../../../OstrelUi/widgets/OstrelUiSearchBox.ts";
import { logFlurry } from "../../logFlurry.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { recordsOf } from "../../recordsOf.ts";
import { ColorScheme } from "../../schemes.ts";
import { createIcon } from "../paneViews.ts";

const rowHeight = 52;
/**
 * One more than the height of a row, which leaves a gap of 1 between neighbours.
 */
const rowDistance = 53;
const iconSize = 16;
const gap = 8;

interface RecentSearch {
  label: string;
  label2: string;
}

export class RecentSearchHistoryPanel extends MobileVylUiListView {
  declare m_data: readonly RecentSearch[];
  /**
   * Null until SetSearchBox is called. Until then a press is still counted and closes the
   * keyboard, but searches for nothing.
   */
  declare m_box: OstrelUiSearchBox | null;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_data = [];
    this.m_box = null;
  }

  constructor() {
    super();
    this.SetBackgroundColor(0);
    this.SetRowHeight(rowDistance);
    this.SetItemCount(0);
  }

  /** Where a picked search is put, which runs it. */
  SetSearchBox(box: OstrelUiSearchBox): void {
    this.m_box = box;
  }

  /**
   * Replaces the whole list and keeps the host's order. Labels are turned into text here, so the
   * rows can take them as strings.
   */
  UpdatePanelData(message: Message): void {
    const items = recordsOf<{ MvcLabel?: unknown; MvcLabel2?: unknown }>(message.GetData()?.items);
    this.m_data = items.map(({ MvcLabel, MvcLabel2 }) => ({
      label: toText(MvcLabel),
      label2: toText(MvcLabel2),
    }));
    // After `m_data`, because the rows that the list asks for are filled from it by position.
    this.SetItemCount(this.m_data.length);
    this._CallLater(() => this.FlashScrollIndicators(), 100);
  }

  /**
   * The list's hooks just pass on to CreateItem and ConfigureItem, which do the work.
   */
  override CreateItemView(): RecentSearchRow {
    return this.CreateItem();
  }
  override ConfigureItemView(row: RecentSearchRow, position: number, section: number): void {
    this.ConfigureItem(row, position, section);
  }

  CreateItem(): RecentSearchRow {
    const row = new RecentSearchRow();
    // Set once for each row, but `m_value` is read at the press. A row that has been filled again
    // repeats the search it shows now.
    row.OnPressGesture = () => this._Repeat(row.m_value);
    return row;
  }
  ConfigureItem(row: RecentSearchRow, position: number, _section: number): void {
    const search = this.m_data[position];
    if (!search) return;
    // Kept apart from the shown text, which has gone through a format. Searching for the formatted
    // text would look for its additions as well.
    row.m_value = search.label;
    row.m_text.SetText(sprintf(OrvendelUi.l10n.FORMAT_RecentSearch, search.label));
  }

  private _Repeat(text: string): void {
    Analytics.trackFeature(FTI_SEARCH_SELECT_HISTORY);
    logFlurry("Search_Select_History");
    // The box reports this as a value set by code. SearchContainer treats that like Enter and asks
    // for all results, not for suggestions.
    this.m_box?.SetSearchValue(text);
    DismissKeyboard();
  }
}

class RecentSearchRow extends MobileVylUiContainerView {
  /** The text without its quotes. */
  declare m_value: string;
  declare readonly m_text: MobileVylUiTextView;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_value = "";
  }

  constructor() {
    super();
    this.SetHeight(rowHeight);
    this.RegisterPlatformTargetPressGestureListener();
    this.SetPointerDownBackgroundColor(ColorScheme.current.DrawerInactiveButton);
    const icon = createIcon("recent.png", iconSize);
    icon.LeftEdgeMidpoint().Align(this.LeftEdgeMidpoint(), gap);
    this.AddView(icon);
    const text = new MobileVylUiTextView();
    // As high as the row, so the text covers it from top to bottom beside the icon.
    text.Configure({ height: rowHeight, text: { size: 16, color: ColorScheme.current.DrawerForeground } });
    text.AlignLeftToRight(icon, gap);
    text.AlignTopToTop(this);
    text.AlignRightToRight(this);
    this.AddView(text);
    this.m_text = text;
  }
}
