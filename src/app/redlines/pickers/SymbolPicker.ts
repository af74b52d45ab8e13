/** A button with the current symbol. A press opens a pane of all symbols: those that come with the app as icons, the user's own by name. */
import { HorizontalAlignment, VerticalAlignment } from "../../../framework/bridge/enums.ts";
import {
  MobileVylUiAbsolutePath,
  MobileVylUiContainerView,
  MobileVylUiContext,
  MobileVylUiGridView,
  MobileVylUiIconView,
  MobileVylUiListView,
  type MobileVylUiPath,
  MobileVylUiResourcePath,
  MobileVylUiTextView,
  type MobileVylUiView,
} from "../../../framework/ui.ts";
import { MobileVylUiHorizontalPicker } from "../../../OstrelUi/widgets/MobileVylUiHorizontalPicker.ts";
import { NamedTarget } from "../../../OstrelUi/widgets/NamedTarget.ts";
import { setShown } from "../../controls/paneViews.ts";
import { OrvendelUi } from "../../OrvendelUi.ts";
import { ColorScheme } from "../../schemes.ts";
import { MarkupControlConfigs } from "../MarkupControlConfigs.ts";
import { presentPicker } from "./ColorPicker.ts";

const SymbolPickerMargin = 8;
const SymbolPickerMargin2x = 2 * SymbolPickerMargin;
const buttonSize = 44;
const cellSize = 40;
/**
 * One cell and the gap after it: 40 + 8 = 48. The pane's width and heights are counted in this
 * step.
 */
const lineHeight = cellSize + SymbolPickerMargin;
const columnCount = 6;
const selectorHeight = 42;
const standardPrefix = "oxa_";
const white = 0xffffffff;
const red = 0xcc0000ff;

/**
 * 0 is the page of standard symbols, 1 that of the user's own. The numbers are also the positions
 * in the selector.
 */
type SymbolType = 0 | 1;

/** An icon in a frame. One that can't be loaded gives way to a red question mark. */
class SymbolCell extends MobileVylUiContainerView {
  declare readonly icon: MobileVylUiIconView;
  declare m_isReplacing: boolean;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_isReplacing = false;
  }
  constructor() {
    super();
    const { BorderWidth, BorderColor, IconSize } = MarkupControlConfigs;
    this.Configure({
      width: cellSize,
      height: cellSize,
      border: { width: BorderWidth, color: BorderColor },
      corner: { radius: 6 },
    });
    const icon = new MobileVylUiIconView();
    icon.SetDimensions(IconSize, IconSize);
    icon.Midpoint().Align(this.Midpoint());
    // A first failure asks for the question mark. If that fails too, the flag is already set and
    // the handler gives up, instead of calling itself through `SetPath` without end.
    icon.OnPathSetFailure = () => {
      if (this.m_isReplacing) return true;
      this.m_isReplacing = true;
      icon.SetPath(new MobileVylUiResourcePath("unknown_dark_24.png"));
      return true;
    };
    // Tints on each success, since a cell can be filled anew: after a red question mark, the next
    // symbol has to turn white again.
    icon.OnPathSetSuccess = () => icon.SetIconColor(this.m_isReplacing ? red : white);
    this.AddView(icon);
    this.icon = icon;
  }
  ShowSymbol(symbolName: string): void {
    // Has to come before `SetPath`: with the flag left over from an earlier symbol, a failure
    // would be ignored and a success tinted red.
    this.m_isReplacing = false;
    this.icon.SetPath(SymbolPicker.GetSymbolPath(symbolName));
  }
}

/** One symbol of the pane. */
class SymbolItem extends NamedTarget {
  declare readonly cell: SymbolCell;
  declare readonly label: MobileVylUiTextView | null;
  declare m_isCurrent: boolean;

  constructor(hasLabel: boolean) {
    super();
    this.cell = new SymbolCell();
    this.cell.AlignLeftToLeft(this);
    this.cell.VerticalAxisCenterline().Align(this.VerticalAxisCenterline());
    this.AddView(this.cell);
    this.label = null;
    this.RegisterPlatformTargetPressGestureListener();
    if (!hasLabel) return;
    // As wide as the list: presses have to know how far it reaches.
    this.RequestLayoutChangedCallback();
    const label = new MobileVylUiTextView();
    label.Configure({
      text: {
        size: 18,
        color: ColorScheme.current.DrawerForeground,
        verticalAlignment: VerticalAlignment.Middle,
      },
    });
    label.SetAutoFontScaling(true);
    label.AlignLeftToRight(this.cell, SymbolPickerMargin);
    label.AlignRightToRight(this);
    label.AlignTopToTop(this);
    label.AlignBottomToBottom(this);
    this.AddView(label);
    this.label = label;
  }
  IsActive(): boolean {
    return this.m_isCurrent;
  }
}

/**
 * Two ways lead to a new symbol: `ShowSymbol` for the owner, which is silent, and `SelectSymbol`,
 * which also calls the hook. Each opening builds a new pane from `MarkupControlConfigs.Symbols` as
 * it is then. The fields are marked `declare` and emit no code; an ordinary field could be reset
 * to undefined once `super()` returns.
 */
export class SymbolPicker extends NamedTarget {
  declare m_currentSymbol: string;
  /** The page that the pane opens with. */
  declare m_symbolType: SymbolType;
  /** More lines scroll. */
  declare readonly m_rowCount: number;
  declare readonly m_colCount: number;
  /** Room for a scroll bar. */
  declare readonly m_scrollMargin: number;
  declare readonly icon: MobileVylUiIconView;
  declare readonly text: MobileVylUiTextView;
  declare readonly dropdown?: MobileVylUiIconView;
  declare m_symbolPane: MobileVylUiContainerView | null;
  declare m_picker: MobileVylUiHorizontalPicker | null;
  declare m_standardGridView: MobileVylUiGridView | null;
  declare m_customListView: MobileVylUiListView | null;
  declare m_standardHeight: number;
  declare m_customHeight: number;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_symbolPane = null;
    this.m_picker = null;
    this.m_standardGridView = null;
    this.m_customListView = null;
    this.m_standardHeight = 0;
    this.m_customHeight = 0;
  }

  constructor(initialSymbol?: string | null, readOnly = false, rowCount = 0) {
    super();
    this.m_scrollMargin = MobileVylUiContext.GetContext().IsWpfPlatform() ? 10 : 0;
    // 0 stands for the default, so a caller that passes 0 gets 4 lines as well.
    this.m_rowCount = rowCount || 4;
    this.m_colCount = columnCount;
    this.Configure({
      width: buttonSize,
      height: buttonSize,
      background: ColorScheme.current.DrawerBackground,
      corner: { radius: 6 },
    });

    const icon = new MobileVylUiIconView();
    icon.SetDimensions(24, 24);
    icon.SetIconColor(white);
    icon.Midpoint().Align(this.Midpoint());
    const text = new MobileVylUiTextView();
    text.Configure({
      width: buttonSize,
      height: buttonSize,
      text: {
        size: 14,
        color: MarkupControlConfigs.BorderColor,
        alignment: HorizontalAlignment.Center,
        verticalAlignment: VerticalAlignment.Middle,
      },
    });
    text.SetAutoFontScaling(true);
    text.Midpoint().Align(this.Midpoint());
    text.Hide();
    // Both handlers are set before `ShowSymbol` below starts the first load, so that even its
    // failure shows the name.
    icon.OnPathSetFailure = () => {
      text.Show();
      icon.Hide();
      return true;
    };
    icon.OnPathSetSuccess = () => {
      text.Hide();
      icon.Show();
    };
    this.AddView(icon);
    this.AddView(text);
    this.icon = icon;
    this.text = text;
    this.ShowSymbol(initialSymbol ?? "");
    // A read-only button ends here: no press listener, no arrow, and `dropdown` stays undefined.
    if (readOnly) return;

    this.RegisterPlatformTargetPressGestureListener();
    this.OnPointerUp = () => {
      if (this.IsPointerInBounds()) this.ShowSymbolPane(this);
    };
    const arrow = new MobileVylUiIconView();
    arrow.SetPath(new MobileVylUiResourcePath("dropdownarrow_light_8.png"));
    arrow.SetIconColor(ColorScheme.current.DrawerForeground);
    arrow.SetDimensions(8, 8);
    arrow.RightBottomCorner().Align(this.RightBottomCorner(), 4, false, 4);
    this.AddView(arrow);
    this.dropdown = arrow;
  }

  /** Where a symbol's icon lies, whoever shows it. */
  static GetSymbolPath(name: string): MobileVylUiPath {
    const { CustomSymbolImagePath } = MarkupControlConfigs;
    // `oxa_valve` gives the resource `symbol_valve_24.png`. A name without the prefix, say
    // `Hydrant`, gives `Hydrant.png`, in the custom folder if one is configured, or else among the
    // resources. The folder is put directly before the name, so it has to end with its separator.
    if (name.startsWith(standardPrefix)) {
      return new MobileVylUiResourcePath(`symbol_${name.slice(standardPrefix.length)}_24.png`);
    }
    if (CustomSymbolImagePath) return new MobileVylUiAbsolutePath(`${CustomSymbolImagePath}${name}.png`);
    return new MobileVylUiResourcePath(`${name}.png`);
  }

  /**
   * The text view gets the name even while it is hidden, so it is ready if the icon fails. The
   * tooltip leaves out the prefix; without a name it is the bare label, with no colon.
   */
  private _ShowCurrent(): void {
    const name = this.m_currentSymbol;
    this.text.SetText(name);
    this.SetTooltip(
      [OrvendelUi.l10n.redline_symbol, name.replace(standardPrefix, "")].filter(Boolean).join(": "),
    );
    // None, when the host has no symbols.
    if (name) this.icon.SetPath(SymbolPicker.GetSymbolPath(name));
  }

  /**
   * Leaves `m_symbolType` alone, so the pane opens next time with the page last set by the
   * selector or by `ShowSymbol`.
   */
  SelectSymbol(symbolName: string): void {
    this.m_currentSymbol = symbolName;
    this._ShowCurrent();
    this.OnSymbolSelected(symbolName);
  }
  /** The owner's own change, of which he needn't hear. The pane opens with the symbol's page then. */
  ShowSymbol(symbolName: string): void {
    this.m_currentSymbol = symbolName;
    // A name that isn't among the user's own counts as standard, even if it is in neither list.
    this.m_symbolType = MarkupControlConfigs.Symbols.custom.includes(symbolName) ? 1 : 0;
    this._ShowCurrent();
  }
  /** Hook: of the user's choice and of `SelectSymbol`. */
  OnSymbolSelected(_symbolName: string): void {}

  /**
   * The order matters: heights, pane and selector must be there before the views are made, since
   * `ConfigureAdapterView` reads them to place each view. `_ShowPage` then gives the pane its
   * height before it is presented.
   */
  ShowSymbolPane(contextView: MobileVylUiView): void {
    const { standard, custom } = MarkupControlConfigs.Symbols;
    const hasSelector = standard.length > 0 && custom.length > 0;
    // 6 * 48 + 8 = 296: six cells, the five gaps between them and a margin on both sides.
    const width = this.m_colCount * lineHeight + SymbolPickerMargin;
    // Lines are capped at `m_rowCount`. With 3 standard and 2 custom symbols there is a selector,
    // and the pages are 48 + 8 + 42 = 98 and 96 + 8 + 42 = 146 high. With 4 rows, 30 custom
    // symbols give 192 + 8 + 42 = 242, and the rest scrolls.
    const heightOf = (lines: number) =>
      Math.min(this.m_rowCount, lines) * lineHeight + SymbolPickerMargin + (hasSelector ? selectorHeight : 0);
    this.m_standardHeight = heightOf(Math.ceil(standard.length / this.m_colCount));
    this.m_customHeight = heightOf(custom.length);

    const pane = new MobileVylUiContainerView();
    pane.Configure({ width, background: ColorScheme.current.DrawerContextPane, corner: { radius: 6 } });
    this.m_symbolPane = pane;
    this.m_picker = hasSelector ? this._CreateSelector(pane, width - SymbolPickerMargin2x) : null;
    this.m_standardGridView = standard.length > 0 ? this.CreateSymbolGridView(standard) : null;
    this.m_customListView = custom.length > 0 ? this.CreateSymbolListView(custom) : null;
    // Without a selector the page follows from the list that has symbols, whatever `m_symbolType`
    // says. A current symbol in neither list makes it 0, which would hide the user's own symbols
    // where there are no others.
    const isCustom = hasSelector ? this.m_symbolType === 1 : custom.length > 0;
    this._ShowPage(isCustom ? 1 : 0);
    presentPicker(pane, contextView);
  }

  private _CreateSelector(pane: MobileVylUiContainerView, width: number): MobileVylUiHorizontalPicker {
    const { Label_Standard, Label_SymbolsCustom } = OrvendelUi.l10n;
    const picker = new MobileVylUiHorizontalPicker();
    picker.SetDimensions(width, 32);
    picker.SetTitles(Label_Standard, Label_SymbolsCustom);
    picker.SelectChoice(this.m_symbolType);
    picker.OnChoicePicked = (position) => this.OnSymbolTypeSelected(position);
    picker.LeftTopCorner().Align(pane.LeftTopCorner(), SymbolPickerMargin, false, SymbolPickerMargin);
    pane.AddView(picker);
    return picker;
  }

  OnSymbolTypeSelected(position: number): void {
    this.m_symbolType = position === 0 ? 0 : 1;
    this._ShowPage(this.m_symbolType);
  }
  /**
   * Both views are built with the pane; switching shows one, hides the other and adapts the pane's
   * height. A view is null when its list is empty.
   */
  private _ShowPage(type: SymbolType): void {
    if (this.m_standardGridView) setShown(this.m_standardGridView, type === 0);
    if (this.m_customListView) setShown(this.m_customListView, type === 1);
    this.m_symbolPane?.SetHeight(type === 0 ? this.m_standardHeight : this.m_customHeight);
  }

  CreateSymbolGridView(symbols: readonly string[]): MobileVylUiGridView {
    const grid = new MobileVylUiGridView();
    // The scroll margin widens a column and shrinks the gap by as much, so the step between cells
    // remains 48: 40 + 8 without it, 50 - 2 with a margin of 10. Six columns then take 290 instead
    // of 280, just what `ConfigureAdapterView` gives the view.
    grid.Configure({
      rowHeight: cellSize,
      verticalSpacing: SymbolPickerMargin,
      columnWidth: cellSize + this.m_scrollMargin,
      minimumHorizontalSpacing: SymbolPickerMargin - this.m_scrollMargin,
    });
    grid.SetBottomPadding(SymbolPickerMargin);
    grid.CreateItemView = () => this.CreateGridViewItem();
    grid.ConfigureItemView = (view, position) => this._ConfigureItem(view, symbols[position]);
    this.ConfigureAdapterView(grid, symbols, this.m_standardHeight);
    return grid;
  }
  CreateGridViewItem(): MobileVylUiView {
    const item = new SymbolItem(false);
    item.SetDimensions(cellSize, cellSize);
    return this._Hold(item, cellSize);
  }

  CreateSymbolListView(symbols: readonly string[]): MobileVylUiListView {
    const list = new MobileVylUiListView();
    list.SetRowHeight(lineHeight);
    list.CreateItemView = () => this.CreateListViewItem();
    list.ConfigureItemView = (view, position) => this._ConfigureItem(view, symbols[position]);
    this.ConfigureAdapterView(list, symbols, this.m_customHeight);
    return list;
  }
  CreateListViewItem(): MobileVylUiView {
    // The item is 40 high in a holder of 48, which leaves the gap to the next row.
    const item = new SymbolItem(true);
    item.SetHeight(cellSize);
    const holder = this._Hold(item, lineHeight);
    item.AlignRightToRight(holder, this.m_scrollMargin);
    return holder;
  }
  private _Hold(item: SymbolItem, height: number): MobileVylUiContainerView {
    const holder = new MobileVylUiContainerView();
    holder.SetHeight(height);
    item.LeftTopCorner().Align(holder.LeftTopCorner());
    holder.AddView(item);
    return holder;
  }

  private _ConfigureItem(holder: MobileVylUiView, symbolName: string | undefined): void {
    // Relies on `_Hold`, which puts the item in as the holder's first view.
    const [item] = holder.m_views as unknown as SymbolItem[];
    if (!item || symbolName === undefined) return;
    const { DrawerRowPressed, DrawerContextPane } = ColorScheme.current;
    item.m_isCurrent = symbolName === this.m_currentSymbol;
    item.cell.ShowSymbol(symbolName);
    item.label?.SetText(symbolName);
    item.SetTooltip(symbolName.replace(standardPrefix, ""));
    // In the list the whole row is marked, in the grid the cell. The plain colour is set too,
    // since the view may have shown the current symbol before.
    (item.label ? item : item.cell).SetBackgroundColor(
      item.m_isCurrent ? DrawerRowPressed : DrawerContextPane,
    );
    item.OnPointerUp = () => {
      if (!item.IsPointerInBounds()) return;
      // Taken before `SelectSymbol`, because the owner's hook runs in there and could open another
      // pane. The one that was pressed is to go, not its successor.
      const pane = this.m_symbolPane;
      this.SelectSymbol(symbolName);
      pane?.Dismiss();
    };
  }

  /** Its place in the pane, which has a height for each page. */
  ConfigureAdapterView(
    view: MobileVylUiGridView | MobileVylUiListView,
    symbols: readonly string[],
    paneHeight: number,
  ): void {
    const pane = this.m_symbolPane;
    if (!pane) return;
    view.SetBackgroundColor(ColorScheme.current.DrawerContextPane);
    if (this.m_picker) view.AlignTopToBottom(this.m_picker, SymbolPickerMargin);
    else view.AlignTopToTop(pane, SymbolPickerMargin);
    view.AlignLeftToLeft(pane, SymbolPickerMargin);
    const width = this.m_colCount * lineHeight + SymbolPickerMargin - SymbolPickerMargin2x;
    // Undoes the additions of `heightOf`: a pane of 146 with a selector leaves 146 - 8 - 42 = 96,
    // two rows of 48.
    view.SetDimensions(
      width + this.m_scrollMargin,
      paneHeight - SymbolPickerMargin - (this.m_picker ? selectorHeight : 0),
    );
    pane.AddView(view);
    view.SetItemCount(symbols.length);
    view.ScrollToTop();
    // -1 when the current symbol is on the other page or in no list; the view then stays at its
    // top.
    const current = symbols.indexOf(this.m_currentSymbol);
    if (current >= 0) view.ScrollItemIntoView(current);
  }
}
