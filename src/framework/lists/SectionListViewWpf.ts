import type { MobileVylUiView } from "../views/MobileVylUiView.ts";
import type { ItemInfo, LayoutInfo } from "./collectionLayout.ts";
import { ListEngineWpf } from "./ListEngineWpf.ts";
import type { MobileVylUiSectionListView, SectionStart } from "./MobileVylUiSectionListView.ts";
import { headerIndex } from "./selection.ts";

/** Other numbers than those for the phone's host: this engine alone sees them. */
const types = { header: 0, footer: 1, item: 2 };

/** Sections with their header and footer rows, one below the other. */
export class SectionListViewWpf extends ListEngineWpf<MobileVylUiSectionListView> {
  /** The height of an item's row by its flat position. */
  declare m_heightFunction: ((position: number) => number) | null;
  /** During a pass, the section of the item before: items come in order. */
  declare m_reachedSection: SectionStart | undefined;

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_heightFunction = null;
  }
  get m_listView(): MobileVylUiSectionListView | null {
    return this.m_owner;
  }
  SetCustomHeightFunction(callback: ((position: number) => number) | null): void {
    this.m_heightFunction = callback;
  }

  override GetItemCount(): number {
    const owner = this.m_owner;
    let count = 0;
    for (let section = 0; owner && section < owner.m_sectionCount; section++) {
      count += owner._GetSectionLength(section);
    }
    return count;
  }
  override Layout(forceLayout = false): void {
    this.m_reachedSection = { section: 0, start: 0 };
    try {
      super.Layout(forceLayout);
    } finally {
      this.m_reachedSection = undefined;
    }
  }
  override DescribeItem(position: number, itemInfo: ItemInfo): void {
    const row = this.m_owner?._GetRowAt(position, this.m_reachedSection);
    if (!row) return;
    if (this.m_reachedSection) this.m_reachedSection = row;
    itemInfo.type = row.isHeader ? types.header : row.isFooter ? types.footer : types.item;
    itemInfo.tag = row.section;
    itemInfo.index = itemInfo.type === types.item ? row.index : row.section;
  }
  protected override _CreateOwnersView(itemInfo: ItemInfo): MobileVylUiView {
    const owner = this.m_owner as MobileVylUiSectionListView;
    if (itemInfo.type === types.header) return owner.CreateSectionHeaderView();
    if (itemInfo.type === types.footer) return owner.CreateSectionFooterView();
    return owner.CreateItemView();
  }
  override ConfigureItemView(_position: number, itemInfo: ItemInfo, view: MobileVylUiView): void {
    const owner = this.m_owner;
    const section = itemInfo.tag;
    if (itemInfo.type === types.item) {
      this._ShowItem(itemInfo.index, section, view);
    } else if (itemInfo.type === types.footer) {
      owner?.ConfigureSectionFooterView(view, section);
    } else {
      owner?.ConfigureSectionHeaderView(view, section, owner.IsItemSelected(headerIndex, section));
      owner?._RegisterItemView(headerIndex, section, view);
    }
  }
  override LayoutItem(position: number, itemInfo: ItemInfo, layoutInfo: LayoutInfo): void {
    const owner = this.m_owner;
    if (!owner) return;
    if (itemInfo.type === types.header) this._StackRow(layoutInfo, owner.GetSectionHeaderHeight());
    else if (itemInfo.type === types.footer) this._StackRow(layoutInfo, owner.GetSectionFooterHeight());
    else this._StackRow(layoutInfo, this.m_heightFunction?.(position) ?? owner.GetRowHeight());
  }

  override _OnDestroy(): void {
    this.m_heightFunction = null;
    super._OnDestroy();
  }
}
