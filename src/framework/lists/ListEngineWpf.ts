/** The desktop host shows the rows of a list by the framework's own engine. This is what its three kinds share. */
import type { MobileVylUiView } from "../views/MobileVylUiView.ts";
import type { ItemInfo, LayoutInfo } from "./collectionLayout.ts";
import type { MobileVylUiAdapterView } from "./MobileVylUiAdapterView.ts";
import { MobileVylUiVerticalScrollingCollectionView } from "./MobileVylUiVerticalScrollingCollectionView.ts";

/**
 * Names of the owner's methods, which _Move calls without arguments.
 */
type Move =
  | "SelectPreviousItemByPage"
  | "SelectNextItemByPage"
  | "SelectFirstItem"
  | "SelectLastItem"
  | "SelectPreviousItem"
  | "SelectNextItem"
  | "SelectPreviousItemByColumn"
  | "SelectNextItemByColumn";

export abstract class ListEngineWpf<
  Owner extends MobileVylUiAdapterView,
> extends MobileVylUiVerticalScrollingCollectionView {
  /** Whose rows these are; null once the engine is gone. */
  declare m_owner: Owner | null;

  constructor(owner: Owner) {
    super();
    // _SetDefaults sets the owner to null, so it has to be stored after that has run.
    this.m_owner = owner;
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    this.m_owner = null;
  }

  override GetItemCount(): number {
    return this.m_owner?.GetItemCount(0) ?? 0;
  }
  override DescribeItem(_position: number, itemInfo: ItemInfo): void {
    itemInfo.type = 0;
  }
  override CreateItemView(itemInfo: ItemInfo): MobileVylUiView {
    const view = this._CreateOwnersView(itemInfo);
    // The setting is read when a view is made; changing it later doesn't reach views that exist
    // already.
    if (this.m_owner?.SelectItemsOnViewPressGesture) view.RegisterPlatformTargetPressGestureListener();
    return view;
  }
  protected _CreateOwnersView(_itemInfo: ItemInfo): MobileVylUiView {
    // Needs a living owner: unlike the other methods, this one has no fallback for null.
    return (this.m_owner as Owner).CreateItemView();
  }
  override ConfigureItemView(position: number, _itemInfo: ItemInfo, view: MobileVylUiView): void {
    this._ShowItem(position, 0, view);
  }
  protected _ShowItem(index: number, section: number, view: MobileVylUiView): void {
    const owner = this.m_owner;
    owner?.ConfigureItemView(view, index, section, owner.IsItemSelected(index, section));
    // A view used again gets the key of its new item in place of the old one, so a press selects
    // what the view shows now.
    owner?._RegisterItemView(index, section, view);
  }
  /** Rows as wide as the list, one below the other. */
  protected _StackRow(layoutInfo: LayoutInfo, height: number): void {
    layoutInfo.left = layoutInfo.parentLeft;
    // Builds on the row before: if that one starts at 120 and is 40 high, this one starts at 160.
    // Rows must therefore be laid out in order.
    layoutInfo.top = layoutInfo.previousItemTop + layoutInfo.previousItemHeight;
    layoutInfo.width = layoutInfo.parentWidth;
    layoutInfo.height = height;
  }

  /** Keys move the selection where the owner wants that; otherwise they scroll. */
  protected _Move(move: Move): boolean {
    // False also when the owner is gone.
    if (!this.m_owner?.IsArrowKeySelectionNavigationEnabled) return false;
    this.m_owner[move]();
    // The key counts as handled even if the selection couldn't move, as on an empty list.
    return true;
  }
  override OnPageUpKeyDown(): boolean {
    return this._Move("SelectPreviousItemByPage");
  }
  override OnPageDownKeyDown(): boolean {
    return this._Move("SelectNextItemByPage");
  }
  override OnHomeKeyDown(): boolean {
    return this._Move("SelectFirstItem");
  }
  override OnEndKeyDown(): boolean {
    return this._Move("SelectLastItem");
  }
  override OnUpKeyDown(): boolean {
    return this._Move("SelectPreviousItem");
  }
  override OnDownKeyDown(): boolean {
    return this._Move("SelectNextItem");
  }

  override _OnDestroy(): void {
    // Cleared before the base class tears down, so that a question arriving meanwhile finds no
    // owner: the count is 0, no row is filled and keys return false.
    this.m_owner = null;
    super._OnDestroy();
  }
}
