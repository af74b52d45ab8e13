/**
 * Sorts what a browser of items shows. A press opens a panel of options beside the button; whoever keeps the choice replaces
 * `OnSortOrderChanged`, and passes it on when he makes the button again.
 */
import { LOGI } from "../../framework/bridge/log.ts";
import {
  MobileVylUiButton,
  MobileVylUiResourcePath,
  type MobileVylUiSectionListView,
} from "../../framework/ui.ts";
import { GetDeviceScreenHeight, GetDeviceScreenWidth } from "../device.ts";
import { Cover } from "../dialogs/Cover.ts";
import { moveTo, scrolledBy } from "../dialogs/hanging.ts";
import type { ThumbnailTileMode } from "../enums.ts";
import { l10n } from "../text/l10n.ts";
import { SortOptionsView } from "./SortOptionsView.ts";

/** What is sorted. The new order shows with the next `Refresh`. */
export interface SortableBrowser {
  readonly m_listView: MobileVylUiSectionListView;
  GetMode(): ThumbnailTileMode;
  SetSortDescending(descending: boolean): unknown;
  SetSortByField(field: string): unknown;
  ScrollToVerticalOffset(offset: number): unknown;
  Refresh(): unknown;
}

const size = 48;
const dim = 0x00000080;
const dark = 0x2a2f34ff;

export class SortButton extends MobileVylUiButton {
  /** For buttons and panels that are made from now on. */
  static s_appParams = {
    sortIcon: "reorder_24.png",
    sortIconWidth: 24,
    sortIconHeight: 24,
    radioButtonOnLightIcon: "radiobuttonblue_light_16.png",
    radioButtonOffLightIcon: "radiobutton_light_16.png",
    radioButtonOnDarkIcon: "radiobuttonblue_dark_16.png",
    radioButtonOffDarkIcon: "radiobutton_dark_16.png",
    radioButtonIconWidth: 16,
    radioButtonIconHeight: 16,
  };

  declare m_gridList: SortableBrowser | null;
  /** What people read for each of the fields in `m_fieldNames`. */
  declare m_fields: readonly string[];
  declare m_fieldNames: readonly string[];
  declare m_selectedField: number;
  declare m_sortDescending: boolean;
  declare m_iconColor: number;
  /** Dims the screen under the panel. Made with the first press. */
  declare m_sortOptionsScreen: Cover | null;
  declare optionsView: SortOptionsView | null;

  static Initialize(appParams: typeof SortButton.s_appParams): void {
    SortButton.s_appParams = { ...appParams };
  }

  constructor(
    gridList?: SortableBrowser | null,
    iconColor?: number | null,
    fields: readonly string[] = [],
    fieldNames: readonly string[] = [],
    selectedField?: number | null,
    sortDescending?: boolean | null,
  ) {
    super();
    this.m_gridList = gridList ?? null;
    this.m_fields = fields;
    this.m_fieldNames = fieldNames;
    this.m_selectedField = selectedField ?? 0;
    this.m_sortDescending = sortDescending ?? false;
    this.m_iconColor = iconColor ?? dark;
    gridList?.SetSortDescending(this.m_sortDescending);
    const field = fieldNames[this.m_selectedField];
    if (field !== undefined) gridList?.SetSortByField(field);

    this.SetTooltip(l10n.TOOLTIP_Sort);
    this.Configure({ width: size, height: size, background: 0 });
    const { sortIcon, sortIconWidth, sortIconHeight } = SortButton.s_appParams;
    this.SetIcon(new MobileVylUiResourcePath(sortIcon), this.m_iconColor, sortIconWidth, sortIconHeight);
    this.OnPressed(() => this._OnShowHideSortOptions());
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_sortOptionsScreen = null;
    this.optionsView = null;
  }

  /** For owners to replace: the order or the field is another one. */
  OnSortOrderChanged(): void {}

  GetSortDescending(): boolean {
    return this.m_sortDescending;
  }
  /** Its index. */
  GetSelectedSortField(): number {
    return this.m_selectedField;
  }
  GetSortFields(): readonly string[] {
    return this.m_fields;
  }
  GetSortFieldNames(): readonly string[] {
    return this.m_fieldNames;
  }
  GetIconColor(): number {
    return this.m_iconColor;
  }
  _GetAppParams(): typeof SortButton.s_appParams {
    return SortButton.s_appParams;
  }
  GetGridListView(): SortableBrowser | null {
    return this.m_gridList;
  }
  /** The next choice is for the new browser. */
  SetGridListView(gridList: SortableBrowser | null): void {
    this.m_gridList = gridList;
  }
  /** For owners that have sorted by another field themselves: the panel shows that one as chosen. */
  MarkSortField(index: number): void {
    this.m_selectedField = index;
    this.optionsView?._MarkField(index);
  }
  /** The panel has changed it. */
  _TakeSortOrder(descending: boolean, field: number | undefined): void {
    this.m_sortDescending = descending;
    this.m_selectedField = field ?? this.m_selectedField;
    this.OnSortOrderChanged();
  }

  // The panel.

  _OnShowHideSortOptions(): void {
    LOGI("_OnShowHideSortOptions");
    const layer = this.m_sortOptionsScreen;
    if (!layer) {
      this._CreateSortOptions();
    } else if (layer.IsOpen()) {
      LOGI("Hiding...");
      layer.Close();
    } else {
      LOGI("Showing...");
      layer.Open();
      this._FlipOptionsView();
    }
  }

  private _CreateSortOptions(): void {
    const layer = new Cover({
      color: dim,
      owner: this,
      close: () => this._OnShowHideSortOptions(),
      closesWhenPressed: true,
    });
    const panel = new SortOptionsView(this);
    this.m_sortOptionsScreen = layer;
    this.optionsView = panel;
    layer.AddView(panel);
    layer.AddView(this._CreateCopy(panel));
    this._FlipOptionsView();
    layer.Open();
    // The screen may turn.
    this._ListenTo(layer, "ELC", () => {
      if (layer.IsOpen()) this._FlipOptionsView();
    });
  }
  /** Keeps the button bright and in reach above the layer. */
  private _CreateCopy(panel: SortOptionsView): SortButton {
    const copy = new SortButton(null, this.m_iconColor);
    copy.Configure({
      background: panel.GetBackgroundColor(),
      border: { width: 1, color: panel.GetForegroundColor() },
    });
    copy.Midpoint().Align(this.Midpoint());
    copy.OnPressed(() => this._OnShowHideSortOptions());
    return copy;
  }

  /** Puts the panel where the screen has room for it, seen from the button. */
  _FlipOptionsView(): void {
    const panel = this.optionsView;
    const parent = this.GetParent();
    if (!panel || !parent) return;
    const left = this.GetLeftPositionRelativeToScreen();
    const above = this.GetTopPositionRelativeToScreen() - size;
    const below = GetDeviceScreenHeight() - above - 2 * size;
    const opensDownwards = panel.m_originalHeight <= below || below > above;
    panel.SetHeight(Math.min(panel.m_originalHeight, opensDownwards ? below : above));

    panel._UnsetLeftDependency();
    panel._UnsetTopDependency();
    panel._UnsetRightDependency();
    panel._UnsetBottomDependency();
    // The panel's edge runs under that of the button's copy.
    if (opensDownwards) panel.AlignTopToBottom(this, -1);
    else panel.AlignBottomToTop(this, -1);
    if (left + panel.GetWidth() < GetDeviceScreenWidth()) panel.AlignLeftToLeft(this);
    else if (panel.GetWidth() < left) panel.AlignRightToRight(this);
    else panel.AlignRightToRight(parent, 4);
    // The bar may have been scrolled away from where the layout has it.
    for (const view of this.m_sortOptionsScreen?.GetViews() ?? []) moveTo(view, scrolledBy(this));
    // There may be more options than have room.
    this._CallLater(() => panel.m_optionsListView.FlashScrollIndicators());
  }
}
