/** Several pages, of which one shows, and a selector for each: in a strip above the pages or in a column at their left. */
import { HorizontalAlignment } from "../../framework/bridge/enums.ts";
import { MobileVylUiContainerView, type MobileVylUiView } from "../../framework/ui.ts";
import type { SelectableButtonBase, SelectableButtonStyle } from "../buttons/SelectableButtonBase.ts";
import { MobileVylUiPages } from "../widgets/MobileVylUiPages.ts";

/**
 * The view writes into the caller's own records. If one list were given to two views, the second
 * would overwrite the selectors of the first, whose presses would then match no record.
 */
export interface PageRecord {
  /** The selector's title. */
  name: string;
  page: MobileVylUiView;
  /** Set by the view. */
  selector?: SelectableButtonBase;
}

export const Style = { TopSelectors: 1, LeftSelectors: 2 } as const;

/**
 * Read once in the constructor, and handed on from there to the selectors.
 */
export interface MultiPageLook {
  readonly stripHeight: number;
  readonly columnWidth: number;
  readonly columnColor: number;
  /** In the column. In the strip they are as high as that. */
  readonly selectorHeight: number;
  readonly titleSize: number;
  readonly highlightColor: number;
  readonly highlightTextColor: number;
  readonly contentColor: number;
  readonly contentTextColor: number;
}

const transparent = 0x00000000;

export abstract class MultiPageViewBase extends MobileVylUiContainerView {
  static readonly Style = Style;

  declare m_selectorStyle: number | null | undefined;
  /**
   * Stays unset, like the pages container, if the style is neither of the two. The types don't
   * show this, which is why `_Show` reaches the container with `?.`.
   */
  declare m_selectorPanel: MobileVylUiContainerView;
  declare m_pagesContainer: MobileVylUiPages;
  declare m_pagesList: readonly PageRecord[];

  /** Shows no page until `SelectPage` is called. Without one of the styles, the view stays empty. */
  constructor(pagesList: readonly PageRecord[], style?: number | null) {
    super();
    this.m_pagesList = pagesList;
    this.m_selectorStyle = style;
    const isColumn = style === Style.LeftSelectors;
    if (!isColumn && style !== Style.TopSelectors) return;
    // Calls into the subclass before its constructor has gone on. An override can use
    // `m_pagesList` and `m_selectorStyle`, which are set by now, but no fields of its own.
    const look = this._GetLook();
    const panel = new MobileVylUiContainerView();
    this.m_selectorPanel = panel;
    this.m_pagesContainer = new MobileVylUiPages();
    if (isColumn) {
      panel.Configure({ width: look.columnWidth, background: look.columnColor });
      this.FillH([panel, this.m_pagesContainer]);
    } else {
      panel.SetHeight(look.stripHeight);
      this.FillV([panel, this.m_pagesContainer]);
    }
    // Selectors and pages are added in the order of the list. The selector kept in the record is
    // what later links a press to its page.
    const selectors = pagesList.map((record) => {
      record.selector = this._CreatePageSelector(record.name, look, isColumn);
      this.m_pagesContainer.AddItem(record.page);
      return record.selector;
    });
    if (isColumn) panel.FillV(selectors, 0, 0, 0, null);
    else panel.FillH(selectors);
    // Selectors in the strip have no width yet: it depends on the width of the whole view, which
    // `_OnLayoutChanged` receives.
    this.RequestLayoutChangedCallback();
  }

  protected abstract _GetLook(): MultiPageLook;
  /** Calls `OnPageSelectorSelected` when it is pressed. */
  protected abstract _CreateSelector(style: SelectableButtonStyle): SelectableButtonBase;
  /** Another page is about to show. */
  protected abstract _CloseKeyboard(): void;

  /**
   * In the column, the chosen selector takes the content's colour and is marked by its indicator.
   * In the strip there is no indicator, so the whole selector is filled with the highlight colour
   * and its text changes to match.
   */
  private _CreatePageSelector(name: string, look: MultiPageLook, isColumn: boolean): SelectableButtonBase {
    const selector = this._CreateSelector({
      selectionIndicator: isColumn,
      selectedIndicatorColor: look.highlightColor,
      unselectedIndicatorColor: transparent,
      selectedBackgroundColor: isColumn ? look.contentColor : look.highlightColor,
      unselectedBackgroundColor: isColumn ? transparent : look.contentColor,
      selectedTextColor: isColumn ? look.contentTextColor : look.highlightTextColor,
      unselectedTextColor: look.contentTextColor,
    });
    const title = { title: name, color: look.contentTextColor, size: look.titleSize };
    // In the strip no height is given here; the panel's `stripHeight` decides.
    selector.Configure({ height: isColumn ? look.selectorHeight : undefined, title });
    if (isColumn) selector.GetLabelView()?.SetTextAlignment(HorizontalAlignment.Left);
    return selector;
  }

  /**
   * Finds the record by the identity of the selector, not by its name, so two pages may have the
   * same title. The keyboard goes first, while the old page is still the one that shows.
   */
  OnPageSelectorSelected(selectedPageSelector: MobileVylUiView): void {
    this._CloseKeyboard();
    this._Show(this.m_pagesList.find(({ selector }) => selector === selectedPageSelector));
  }
  /**
   * The way for code to choose a page. Unlike a press, it leaves the keyboard alone.
   */
  SelectPage(selectedPage: MobileVylUiView): void {
    this._Show(this.m_pagesList.find(({ page }) => page === selectedPage));
  }
  /**
   * A page or selector that isn't in the list arrives as `undefined`: then all selectors are
   * switched off, but the container keeps the page it has.
   */
  private _Show(selected: PageRecord | undefined): void {
    for (const record of this.m_pagesList) record.selector?.SetSelected(record === selected);
    if (selected) this.m_pagesContainer?.SelectItem(selected.page);
  }

  override _OnLayoutChanged(left: number, top: number, width: number, height: number): void {
    // The strip is shared out equally: 600 wide with three pages gives 200 for each selector. With
    // no pages the loop has no turns, so nothing is divided by zero. Selectors in the column
    // aren't resized here.
    if (this.m_selectorStyle === Style.TopSelectors) {
      for (const { selector } of this.m_pagesList) selector?.SetWidth(width / this.m_pagesList.length);
    }
    super._OnLayoutChanged(left, top, width, height);
  }
}
