/** The sort button's panel: the order, and the field to sort by, each a section of radio buttons. */
import { VerticalAlignment } from "../../framework/bridge/enums.ts";
import {
  MobileVylUiContainerView,
  MobileVylUiImageView,
  MobileVylUiResourcePath,
  MobileVylUiSectionListView,
  MobileVylUiTextView,
  MobileVylUiView,
} from "../../framework/ui.ts";
import { DeviceIsPhone, GetDeviceScreenHeight } from "../device.ts";
import { ThumbnailTileMode } from "../enums.ts";
import { LayoutScheme } from "../schemes/LayoutScheme.ts";
import { l10n } from "../text/l10n.ts";
import type { SortButton } from "./SortButton.ts";

/**
 * `options` and `optionNames` run in parallel. `selectedOption` is an index into both and is the
 * panel's own copy of the choice.
 */
interface SortSection {
  readonly sectionName: string;
  readonly options: readonly string[];
  /** The browser's names of the fields. */
  readonly optionNames?: readonly string[];
  selectedOption: number;
}

const width = 240;
/**
 * Just enough for the order and four fields: 2 * (4 + 1) + 2 * 28 + 6 * 48 = 354. With more fields
 * the list has to scroll.
 */
const maxHeight = 354;
/** Of a phone's screen. */
const keptFree = 100;
const rowHeight = 48;
const headerHeight = 28;
const listInset = 4;
const borderWidth = 1;
const textSize = 16;

const white = 0xffffffff;
const dark = 0x2a2f34ff;

/** From 0 to 255. */
function brightnessOf(color: number): number {
  // The mean of red, green and blue; the lowest byte, alpha, doesn't count. For 0xc0c0c0ff it is
  // 192.
  return (((color >>> 24) & 0xff) + ((color >>> 16) & 0xff) + ((color >>> 8) & 0xff)) / 3;
}

class OptionRow extends MobileVylUiContainerView {
  /**
   * `declare` emits no field, so nothing resets the value that `_SetDefaults` has given.
   */
  declare m_isChosen: boolean;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_isChosen = false;
  }
  /** For screen readers. */
  IsSelected(): boolean {
    return this.m_isChosen;
  }
}

/**
 * Copies the button's choice when it is built and keeps its own from then on. A press on a row
 * changes that copy, then the browser, then the button. `_MarkField` brings a change the other
 * way, from the button to the panel.
 */
export class SortOptionsView extends MobileVylUiContainerView {
  declare m_parentButton: SortButton;
  declare m_foregroundColor: number;
  declare m_radioOnIcon: string;
  declare m_radioOffIcon: string;
  /** The order, which is 1 for descending; then the fields, if there are any. */
  declare m_sortOptions: SortSection[];
  declare m_optionsListView: MobileVylUiSectionListView;
  /** What the panel would take if the screen had room for it. */
  declare m_originalHeight: number;

  constructor(parentButton: SortButton) {
    super();
    this.m_parentButton = parentButton;
    // As the bar is that the button stands in.
    const isLight = brightnessOf(parentButton.GetIconColor()) < 128;
    // A dark icon means a light bar. For the default icon colour the brightness is (42 + 47 + 52)
    // / 3 = 47, below 128, so the panel is white with dark text.
    const icons = parentButton._GetAppParams();
    this.m_backgroundColor = isLight ? white : dark;
    this.m_foregroundColor = isLight ? dark : white;
    this.m_radioOnIcon = isLight ? icons.radioButtonOnLightIcon : icons.radioButtonOnDarkIcon;
    this.m_radioOffIcon = isLight ? icons.radioButtonOffLightIcon : icons.radioButtonOffDarkIcon;
    // The sections come first: the height is summed from them, and the list takes its counts from
    // them.
    this.m_sortOptions = this._CreateSections();
    this.m_originalHeight = this._ComputeHeight();
    this.Configure({
      width,
      height: this.m_originalHeight,
      background: this.m_backgroundColor,
      border: { width: borderWidth, color: this.m_foregroundColor },
    });
    this._SetupListView();
  }

  GetForegroundColor(): number {
    return this.m_foregroundColor;
  }

  private _CreateSections(): SortSection[] {
    const button = this.m_parentButton;
    // `Number` turns the flag into the index of its row: false is 0, ascending, and true is 1,
    // descending.
    const order = {
      sectionName: l10n.LABEL_SortOrder,
      options: [l10n.LABEL_Ascending, l10n.LABEL_Descending],
      selectedOption: Number(button.GetSortDescending()),
    };
    const options = button.GetSortFields();
    const optionNames = button.GetSortFieldNames();
    // Without fields there is no second section, so code that reads it has to expect `undefined`.
    if (options.length === 0 && optionNames.length === 0) return [order];
    const selectedOption = button.GetSelectedSortField();
    return [order, { sectionName: l10n.LABEL_SortBy, options, optionNames, selectedOption }];
  }
  /**
   * Adds up both insets and borders, then a header and the rows of each section, and cuts the sum
   * to the limit. On a phone with a screen height of 400 the limit is 300; on a taller one
   * `maxHeight` still holds.
   */
  private _ComputeHeight(): number {
    let needed = 2 * (listInset + borderWidth);
    for (const { options } of this.m_sortOptions) needed += headerHeight + options.length * rowHeight;
    return Math.min(needed, DeviceIsPhone() ? GetDeviceScreenHeight() - keptFree : maxHeight, maxHeight);
  }

  private _SetupListView(): void {
    const list = new MobileVylUiSectionListView();
    this.m_optionsListView = list;
    list.Configure({ rowHeight, sectionHeaderHeight: headerHeight });
    // Rows are made without knowing their place. What depends on position and section is filled in
    // by `_ConfigureItemView`.
    list.CreateItemView = () => this._CreateItemView();
    list.ConfigureItemView = (view, position, section) => this._ConfigureItemView(view, position, section);
    list.CreateSectionHeaderView = () => this._CreateSectionHeaderView();
    list.ConfigureSectionHeaderView = (view, section) => this._ConfigureSectionHeaderView(view, section);
    if (this.IsIosPlatform()) {
      // Else iOS draws lines on after the last row.
      list.SetSectionFooterHeight(1);
      list.CreateSectionFooterView = () => new MobileVylUiView();
    }
    // The callbacks and row heights are in place before the list learns that it has anything to
    // show.
    list.SetSectionCount(this.m_sortOptions.length, true);
    for (const [section, { options }] of this.m_sortOptions.entries()) {
      list.SetItemCount(options.length, section, true);
    }
    // The same inset that `_ComputeHeight` counts twice; the two must change together, or the last
    // row no longer fits exactly.
    list.FitInView(this, listInset, listInset, listInset, listInset);
  }

  // Rows. The icon and the label are their children, in this order.

  _CreateItemView(): OptionRow {
    const { SmallMargin } = LayoutScheme.current;
    const { radioButtonIconWidth, radioButtonIconHeight } = this.m_parentButton._GetAppParams();
    const row = new OptionRow();
    const icon = new MobileVylUiImageView();
    // A starting image; configuring the row sets the one that matches the choice.
    icon.SetPath(new MobileVylUiResourcePath(this.m_radioOffIcon));
    icon.SetDimensions(radioButtonIconWidth, radioButtonIconHeight);
    icon.LeftEdgeMidpoint().Align(row.LeftEdgeMidpoint(), SmallMargin);
    row.AddView(icon);
    const label = this._CreateText(this.m_foregroundColor);
    label.AlignLeftToRight(icon, SmallMargin);
    label.AlignRightToRight(row, SmallMargin);
    row.AddView(label);
    return row;
  }
  _ConfigureItemView(row: MobileVylUiView, position: number, section: number): void {
    const { options, selectedOption } = this.m_sortOptions[section];
    // Relies on the order in which `_CreateItemView` adds the children. A view added before them
    // would shift both.
    const [icon, label] = row.m_views as [MobileVylUiImageView, MobileVylUiTextView];
    // Written on both outcomes, so a row that was chosen before is cleared when it is configured
    // again.
    (row as OptionRow).m_isChosen = position === selectedOption;
    const image = position === selectedOption ? this.m_radioOnIcon : this.m_radioOffIcon;
    icon.SetPath(new MobileVylUiResourcePath(image));
    label.SetText(options[position]);
    // The handler holds the position and section of this call, so it has to be set anew whenever
    // the row is configured.
    row.SetOnPressGesture(() => this._OnItemSelect(position, section));
  }
  _CreateSectionHeaderView(): MobileVylUiView {
    const header = new MobileVylUiContainerView();
    // Headers swap the panel's two colours: the text's colour is their background and the reverse.
    header.SetBackgroundColor(this.m_foregroundColor);
    const { SmallMargin } = LayoutScheme.current;
    this._CreateText(this.m_backgroundColor).FitInView(header, SmallMargin, 0, SmallMargin);
    return header;
  }
  _ConfigureSectionHeaderView(header: MobileVylUiView, section: number): void {
    (header.m_views[0] as MobileVylUiTextView).SetText(this.m_sortOptions[section].sectionName);
  }
  private _CreateText(color: number): MobileVylUiTextView {
    const text = new MobileVylUiTextView();
    text.Configure({ text: { size: textSize, color, verticalAlignment: VerticalAlignment.Middle } });
    return text;
  }

  /**
   * For a field that was set from outside. It redraws the rows but tells neither the browser nor
   * the button, so the owner doesn't hear of its own change. Without a field section it does
   * nothing.
   */
  _MarkField(index: number): void {
    const fields = this.m_sortOptions[1];
    if (!fields) return;
    fields.selectedOption = index;
    this.m_optionsListView.Update();
  }
  /**
   * With fields name, date, expiry and size, row 3 of section 1 scrolls the browser to its top,
   * sends the fourth field name, refreshes, and then gives the button the unchanged order and
   * field 3.
   */
  _OnItemSelect(row: number, section: number): void {
    const chosen = this.m_sortOptions[section];
    // The row that is already chosen ends here, so the browser isn't scrolled or refreshed and the
    // owner isn't called.
    if (row === chosen.selectedOption) return;
    // Must come before `Update`, since the rows compare their position with this value when they
    // are configured.
    chosen.selectedOption = row;
    this._ScrollBrowserToTop();
    this.m_optionsListView.Update();
    const [order, fields] = this.m_sortOptions;
    const isDescending = order.selectedOption === 1;
    const browser = this.m_parentButton.GetGridListView();
    // The changed section is told by identity, and the browser gets just that half of the choice.
    if (chosen === order) browser?.SetSortDescending(isDescending);
    else browser?.SetSortByField(chosen.optionNames?.[row] ?? "");
    browser?.Refresh();
    // Comes last, so the owner's callback finds the browser already refreshed. The button takes
    // both halves; without a field section the second is `undefined` and it keeps its own index.
    // This happens without a browser too.
    this.m_parentButton._TakeSortOrder(isDescending, fields?.selectedOption);
  }
  private _ScrollBrowserToTop(): void {
    const browser = this.m_parentButton.GetGridListView();
    if (!browser) return;
    // Other platforms and the other modes can simply be scrolled.
    if (!this.IsAndroidPlatform() || browser.GetMode() !== ThumbnailTileMode.List) {
      browser.ScrollToVerticalOffset(0);
      return;
    }
    // Android's list would glide there: emptied, it begins at the top at once.
    const list = browser.m_listView;
    // Kept for the deferred call. The caller's `Refresh` runs in between, while the list is empty;
    // if it sets a new count, that one stays.
    const count = list.GetItemCount();
    list.SetItemCount(0);
    list._CallLater(() => {
      // Other items may have come meanwhile.
      if (list.GetItemCount() === 0) list.SetItemCount(count);
    });
  }
}
