/** A list of elements that a search has found, or suggests. A tap on one shows it in the picture. */
import { FontWeight } from "../../../framework/bridge/enums.ts";
import { Message } from "../../../framework/bridge/Message.ts";
import { MobileVyl } from "../../../framework/bridge/MobileVyl.ts";
import { toText } from "../../../framework/controls/toText.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiImageView,
  MobileVylUiListView,
  MobileVylUiResourcePath,
  MobileVylUiTextView,
} from "../../../framework/ui.ts";
import { FTI_SEARCH_SELECT } from "../../../gen/features.ts";
import { MVC_REQUEST_ACTIVATION } from "../../../gen/messages.ts";
import { Analytics } from "../../../OstrelUi/services/Analytics.ts";
import { sprintf } from "../../../OstrelUi/text/sprintf.ts";
import { getIcon } from "../../featureIcons.ts";
import { GPS } from "../../GPS.ts";
import { logFlurry } from "../../logFlurry.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { recordsOf } from "../../recordsOf.ts";
import { ColorScheme } from "../../schemes.ts";
import { panes } from "../panes.ts";

/** One element as the host describes it. What the host wants back when it is picked is `type` and `data`. */
export interface Feature {
  type?: unknown;
  data?: {
    classIcon?: string;
    displayLabel?: string;
    labels?: readonly string[];
    values?: readonly string[];
    classId?: unknown;
    className?: unknown;
  };
  /**
   * This pair is what DetermineRowHeight counts. The text in a row comes from the pair inside
   * `data`.
   */
  labels?: readonly unknown[];
  values?: readonly unknown[];
}

/** The data of the messages that bring suggestions or results. */
export interface FoundFeatures {
  FEATURES?: readonly Feature[];
  /** None when the visible area was searched. */
  searchTerm?: string;
  additionalMessage?: string;
}

const rowHeight = 52;
/** Of a row with a single line. */
const lineHeight = 28;
/** How long a picked row stays marked, in milliseconds. */
const markedFor = 100;
const iconSize = 16;
const rowInset = 6;
const iconGap = 8;

/**
 * The host's data is unchecked at run time, so whatever isn't an array counts as an empty list,
 * and callers can take its length or first entry without asking.
 */
const listOf = (value: unknown): readonly unknown[] => (Array.isArray(value) ? value : []);

/**
 * UpdatePanelData sets `m_data` and the item count together, and the list's hooks look elements up
 * in `m_data` by row index. Whoever replaces the one must set the other, or rows and elements no
 * longer match.
 */
export class GenericSearchPanel extends MobileVylUiContainerView {
  /** Those that are listed. */
  declare m_data: readonly Feature[];
  /** Only one class is listed. */
  declare m_filterCheck: boolean;
  declare m_searchInVisibleArea: boolean;
  declare m_listView: MobileVylUiListView;
  declare m_noResults: MobileVylUiTextView;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_data = [];
    this.m_filterCheck = false;
    this.m_searchInVisibleArea = false;
  }

  constructor() {
    super();
    this.m_listView = this.CreateListView();
    this.m_listView.SetRowHeight(rowHeight);
    const text = new MobileVylUiTextView();
    text.Configure({ text: { size: 16, color: ColorScheme.current.DrawerForeground } });
    text.SetIsMultiline(true);
    text.GetHeightFromPlatformTarget();
    text.AlignLeftToLeft(this);
    text.AlignTopToTop(this, rowInset);
    text.AlignRightToRight(this);
    text.Hide();
    this.AddView(text);
    this.m_noResults = text;
  }

  /**
   * Sets no row height: the caller has to do that next, as the constructor and UpdatePanelData do.
   */
  CreateListView(): MobileVylUiListView {
    const list = new MobileVylUiListView();
    list.SetBackgroundColor(ColorScheme.current.DrawerBackground);
    list.SelectItemsOnViewPressGesture = true;
    // The hooks go through arrow functions that look the method up on the panel at each call, so a
    // subclass can override CreateItemView and the others.
    list.CreateItemView = () => this.CreateItemView();
    list.ConfigureItemView = (row, position, section, isSelected) =>
      this.ConfigureItemView(row as FeatureRow, position, section, isSelected);
    list.OnItemSelected = (index, section) => this.OnItemSelected(index, section);
    list.FitInView(this);
    return list;
  }

  /** Null and undefined in the filter's place let everything through that has no class either. */
  UpdatePanelData(
    message?: Message | null,
    filterCheck = false,
    classIdFilter?: unknown,
    classNameFilter?: unknown,
  ): void {
    const data: FoundFeatures | null | undefined = message?.GetData();
    // A message without a FEATURES array changes nothing. An empty array is an answer: it empties
    // the list and brings up the text for no results.
    if (!Array.isArray(data?.FEATURES)) return;
    const features = recordsOf<Feature>(data.FEATURES);
    // This flag and the next must be set before DetermineRowHeight, which reads both.
    // ConfigureItemView reads this one too.
    this.m_filterCheck = filterCheck;
    this.m_searchInVisibleArea = !data.searchTerm;
    this.m_data = filterCheck
      ? features.filter((feature) => this.ItemMatchesFilter(feature, classIdFilter, classNameFilter))
      : features;

    // Measured over all features and not just those that pass the filter, so going from one class
    // to another within the same results keeps the row height, and the list needn't be made anew.
    const height = this.DetermineRowHeight(features);
    // Unfiltered rows are 52 high. If a class is then picked and some element has two labels, the
    // height becomes 2 * 28 = 56 and the list is replaced. With equal heights the existing list is
    // kept.
    if (this.m_listView.GetRowHeight() !== height) {
      // Rows that exist would keep their height.
      this.RemoveView(this.m_listView);
      this.m_listView = this.CreateListView();
      this.m_listView.SetRowHeight(height);
      // The new list was added after the text and would otherwise lie over it.
      this.m_noResults.BringToFront();
    }
    const list = this.m_listView;
    list.SetItemCount(this.m_data.length);
    list.ScrollToTop();
    // Uses the local `list`, so the delayed call reaches the list it was meant for even if another
    // update has replaced `m_listView` by then.
    list._CallLater(() => list.FlashScrollIndicators(), 100);
    this._ShowWhetherEmpty(data);
  }
  /**
   * Judged by the filtered `m_data`, so a class without matches counts as empty even when the
   * message has features.
   */
  private _ShowWhetherEmpty({ searchTerm, additionalMessage }: FoundFeatures): void {
    if (this.m_data.length > 0) {
      this.m_noResults.Hide();
      return;
    }
    const { Message_NoResultsFoundForX, Message_NoFeaturesFoundInVisibleArea } = OrvendelUi.l10n;
    // Set off by an empty line. It is added just to the text that names the search term, not to
    // the one for the visible area.
    const more = additionalMessage ? `\n\n${additionalMessage}` : "";
    this.m_noResults.SetText(
      searchTerm
        ? sprintf(Message_NoResultsFoundForX, searchTerm) + more
        : Message_NoFeaturesFoundInVisibleArea,
    );
    this.m_noResults.Show();
    // The text can run over several lines and takes its height from the platform, so new words
    // need a new layout.
    this.m_noResults.RequestSystemViewLayout();
  }

  /**
   * One match is enough, by id or by name. The comparison is strict: a class id of 5 doesn't match
   * a filter of "5".
   */
  ItemMatchesFilter(feature: Feature, classIdFilter: unknown, classNameFilter: unknown): boolean {
    const { classId, className } = feature.data ?? {};
    return classId === classIdFilter || className === classNameFilter;
  }

  /**
   * One height for the whole list, so the element with the most lines decides. Three labels and
   * two values give 3 * 28 = 84.
   */
  DetermineRowHeight(features: readonly Feature[]): number {
    if (!this.m_filterCheck) return rowHeight;
    if (this.m_searchInVisibleArea) return lineHeight;
    // Starts at one, so that elements without any facts still get a row of 28 and not of zero.
    let lines = 1;
    for (const feature of features) {
      lines = Math.max(lines, listOf(feature.labels).length, listOf(feature.values).length);
    }
    return lines * lineHeight;
  }

  // The list's hooks.

  CreateItemView(): FeatureRow {
    return new FeatureRow();
  }
  ConfigureItemView(row: FeatureRow, position: number, _section: number, isSelected: boolean): void {
    const feature = this.m_data[position];
    // A position beyond the data leaves the row as it was.
    if (!feature) return;
    row.SetBackgroundColor(isSelected ? ColorScheme.current.DrawerInactiveButton : 0);
    // Takes the icon and the title out. The remaining `data` holds the labels and values used
    // below.
    const { classIcon, displayLabel, ...data } = feature.data ?? {};
    row.m_icon.SetPath(new MobileVylUiResourcePath(getIcon(classIcon, "small")));
    const [label] = listOf(data.labels);
    const values = listOf(data.values);
    // In a filtered list a row with values goes without its title, and the fact moves up. A row
    // without values keeps the title there, since it would have no text otherwise.
    const hasTitle = Boolean(toText(displayLabel)) && !(this.m_filterCheck && values.length > 0);
    row.ShowTitle(hasTitle ? toText(displayLabel) : null);
    // The label is left out when there is no value for it to name. The no-break space is part of
    // the label's text and keeps the value, which is a view of its own, at a distance from the
    // colon.
    row.m_label.SetText(values.length > 0 && toText(label) ? `${label}:\u00a0` : "");
    row.m_value.SetText(toText(values[0]));
  }

  OnItemSelected(index: number, section: number): void {
    // Looked up at once and not in the delayed call, because an update within those 100
    // milliseconds could put another element at this index.
    const feature = this.m_data[index];
    Analytics.trackFeature(FTI_SEARCH_SELECT);
    logFlurry("Search_Select");
    panes.search.find()?.m_searchBox.RequestKeyboardClose();
    this._CallLater(() => {
      // The mark is taken off even when no element was found at the index.
      this.m_listView.DeselectItem(index, section);
      if (!feature) return;
      const { type, data } = feature;
      // The activation waits until following has been stopped, so that the picture isn't moved to
      // the position again after it has gone to the element.
      GPS.StopFollowing().Then(() => {
        MobileVyl.Messages.Send(new Message(MVC_REQUEST_ACTIVATION, { type, data }));
      });
    }, markedFor);
  }
}

/** An icon, a title, and below it the first of the element's facts. */
export class FeatureRow extends MobileVylUiContainerView {
  declare readonly m_icon: MobileVylUiImageView;
  declare readonly m_title: MobileVylUiTextView;
  declare readonly m_label: MobileVylUiTextView;
  declare readonly m_value: MobileVylUiTextView;

  constructor() {
    super();
    const icon = new MobileVylUiImageView();
    icon.SetDimensions(iconSize, iconSize);
    icon.AlignLeftToLeft(this, rowInset);
    icon.AlignTopToTop(this, rowInset);
    this.AddView(icon);
    this.m_icon = icon;

    this.m_title = this._AddText(16, FontWeight.Bold);
    this.m_title.AlignLeftToRight(icon, iconGap);
    this.m_title.AlignRightToRight(this);
    this.m_title.AlignTopToTop(this, rowInset - 2);
    this.m_label = this._AddText(14);
    // As wide as its own text, so that the value, which is aligned to its right edge, follows
    // directly.
    this.m_label.GetWidthFromPlatformTarget();
    this.m_label.AlignLeftToRight(icon, iconGap);
    // The label hangs from the title and the value from the label. Setting the title's height to
    // zero is therefore enough to move both up.
    this.m_label.AlignTopToBottom(this.m_title);
    this.m_value = this._AddText(14);
    this.m_value.AlignLeftToRight(this.m_label);
    this.m_value.AlignRightToRight(this);
    this.m_value.AlignTopToTop(this.m_label);
  }
  private _AddText(size: number, weight: FontWeight = FontWeight.Normal): MobileVylUiTextView {
    const text = new MobileVylUiTextView();
    text.Configure({ text: { size, weight, color: ColorScheme.current.DrawerForeground } });
    text.GetHeightFromPlatformTarget();
    this.AddView(text);
    return text;
  }

  /** Without one, the line below moves up to its place. */
  ShowTitle(title: string | null): void {
    this.m_title.SetText(title);
    const hasTitle = title !== null;
    // A fixed height is the sign of a hidden title, so no flag is needed. A title on a row with a
    // free height, or null on a row already fixed at zero, needs no change and ends here. In the
    // other two cases the height is switched.
    if (hasTitle !== this.m_title.IsHeightFixed()) return;
    if (hasTitle) this.m_title.UnsetHeight();
    else this.m_title.SetHeight(0);
  }
}
