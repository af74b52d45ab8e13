/**
 * The app's menu: a drawer at the left edge with a button for each visible item. The host owns the items and says when the
 * drawer moves; the backstage asks it for both, and keeps the buttons in line with what it answers.
 */
import { QvAssert } from "../../bridge/globals.ts";
import { attempt, LOGI } from "../../bridge/log.ts";
import { mobilevyl } from "../../bridge/nameSpace.ts";
import { noteChange } from "../../views/hastyPresses.ts";
import type { MobileVylUiContainerView } from "../../views/MobileVylUiContainerView.ts";
import { MobileVylUiVerticalScrollView } from "../../views/MobileVylUiVerticalScrollView.ts";
import { ConfigurableUiEvent } from "../ConfigurableUiEvent.ts";
import { ConfigurableUiManager } from "../ConfigurableUiManager.ts";
import { EventSource } from "../EventSource.ts";
import { IConfigurable, type IConfigurableCreateInfo } from "../IConfigurable.ts";
import { BackstageCommand } from "./BackstageCommand.ts";
import { BackstageCommandControl } from "./BackstageCommandControl.ts";
import { BackstageItem, type ItemRecord } from "./BackstageItem.ts";
import type { BackstageItemControl } from "./BackstageItemControl.ts";
import { BackstageTab } from "./BackstageTab.ts";
import { BackstageTabControl } from "./BackstageTabControl.ts";
import { ColorScheme, LayoutScheme } from "./backstageSchemes.ts";

/**
 * Opening and Closing begin when the host tells the drawer to move, Opened and Closed when the
 * drawer has moved. A drawer that the user pulls goes from Closed straight to Opened.
 */
export const BackstageState = { Closing: 0, Closed: 1, Opening: 2, Opened: 3 } as const;
export type BackstageState = (typeof BackstageState)[keyof typeof BackstageState];

type ItemCallback = (item: BackstageItem | null) => void;
type Done = (() => void) | null;

/** Stands in the cache for an item that was never read. */
interface Placeholder {
  /**
   * The item has to be read from the host before it is handed out.
   */
  _invalid: boolean;
  /**
   * A request for the item is under way, and further callers only wait for its answer.
   */
  _loading: boolean;
}

/** What the host says of an item's button. */
interface ListEntry {
  id: string;
  isVisible?: boolean;
  isEnabled?: boolean;
}
interface ItemsList {
  items?: ListEntry[];
  /** A line lies between the entries before the number and those from it on. */
  separators?: number[];
}

/**
 * Two answers of the host meet here: getItem fills the cache of items, and getItemsList says which
 * of them have a button, where, and whether it is enabled. Update runs a pass: it asks for the
 * list, gets each item through GetItem and ends in _EndUpdate. The drawer goes its own way: Open
 * and Close only ask, _OnOpen and _OnClose set it moving, _OnOpened and _OnClosed note that it has
 * moved.
 */
export class Backstage extends IConfigurable {
  static readonly ClassId = "Backstage";

  /**
   * An id has a placeholder while it is read for the first time. The answer puts the item in its
   * place, or removes it when there is none.
   */
  declare m_map: Map<string, BackstageItem | Placeholder>;
  /**
   * Those who wait for an item, by its id and in the order they asked.
   */
  declare m_getItemCallbacks: Map<string, ItemCallback[]>;
  /** By position. */
  declare m_items: BackstageItemControl[];
  declare m_activeTab: BackstageTabControl | null;
  declare m_state: BackstageState;
  declare m_itemsUpdateInProgress: boolean;
  /**
   * Update was called during a pass, so another pass has to follow.
   */
  declare m_itemsUpdateInterrupted: boolean;
  declare m_tabsContainer: MobileVylUiVerticalScrollView;

  constructor(
    info: IConfigurableCreateInfo,
    container: MobileVylUiContainerView,
    options?: { items?: ItemRecord[] } | null,
  ) {
    super(info, container, options);
    this.LeftTopCorner().Align(container.LeftTopCorner());
    this.BottomEdge().Align(container.BottomEdge());
    this.SetWidth(LayoutScheme.current.BackstageWidth);
    this.SetBackgroundColor(ColorScheme.current.BackstageBackground);

    const tabs = new MobileVylUiVerticalScrollView();
    tabs.SetPlatformTargetId(`${Backstage.ClassId}_TabsContainer`);
    tabs.LeftTopCorner().Align(this.LeftTopCorner());
    tabs.RightBottomCorner().Align(this.RightBottomCorner());
    this.m_tabsContainer = tabs;
    this.AddView(tabs);

    this.RegisterMessageListener("itemChanged", (id) => this._OnItemChanged(id));
    this.RegisterMessageListener("itemsListChanged", (change) => this._OnItemsListChanged(change));
    this.RegisterMessageListener("open", () => this._OnOpen());
    this.RegisterMessageListener("close", () => this._OnClose());
    this.SetPlatformTargetId(Backstage.ClassId);

    // Cached before the first pass, so that it needs only the list for these items.
    for (const record of options?.items ?? []) this._CacheNewItem(record.id, record);
    this.Update();
    ConfigurableUiManager.GetManager()._OnBackstageInitialized(this);
  }

  override _SetDefaults(): void {
    super._SetDefaults();
    // The constructor fills this map right after super(), so the defaults have to be set by then.
    // Initialisers on the fields would run after super() and overwrite them.
    this.m_map = new Map();
    this.m_getItemCallbacks = new Map();
    this.m_items = [];
    this.m_activeTab = null;
    this.m_state = BackstageState.Closed;
    this.m_itemsUpdateInProgress = false;
    this.m_itemsUpdateInterrupted = false;
  }

  override _OnDestroy(): void {
    super._OnDestroy();
    // The empty map is also how _OnItemRead recognises an answer that comes too late.
    this.m_map.clear();
    this.m_getItemCallbacks.clear();
    this.m_items = [];
    this.m_activeTab = null;
  }

  // Items.

  /** Calls back with the item, or with null when the host has none: at once when the item is known, else later. */
  GetItem(id: string, callback: ItemCallback): void {
    const callbacks = this.m_getItemCallbacks.get(id) ?? [];
    this.m_getItemCallbacks.set(id, callbacks);
    callbacks.push(callback);

    // The first call leaves a placeholder in the map, so a second one finds the request under way
    // and only adds its callback: two calls, one request.
    const entry = this.m_map.get(id) ?? { _invalid: true, _loading: false };
    this.m_map.set(id, entry);
    if (entry._loading) return;
    if (!entry._invalid) {
      this._RunItemCallbacks(id);
      return;
    }
    // Set before the request, because the host may answer during the call.
    entry._loading = true;
    const onAnswer = (answer?: { item?: ItemRecord | null }) => this._OnItemRead(id, answer?.item);
    // A failed request is treated like an answer without an item.
    this.Request("getItem", { id }, onAnswer, () => onAnswer());
  }
  private _OnItemRead(id: string, record: ItemRecord | null | undefined): void {
    const entry = this.m_map.get(id);
    // Without an entry, the backstage has gone meanwhile.
    if (!entry) return;
    entry._loading = false;
    if (!(entry instanceof BackstageItem)) {
      // If the host has no such item, or one of unknown type, the id is forgotten and the next
      // GetItem asks again.
      this.m_map.delete(id);
      if (record) this._CacheNewItem(id, record);
    } else if (record) {
      entry._invalid = false;
      // The known item is changed in place, so the button that holds it keeps its item. Without a
      // record it stays in the cache as invalid.
      entry._CloneProperties(record);
    }
    this._RunItemCallbacks(id, Boolean(record));
  }
  private _RunItemCallbacks(id: string, isFound = true): void {
    const callbacks = this.m_getItemCallbacks.get(id) ?? [];
    // One of them may ask for the item again.
    this.m_getItemCallbacks.delete(id);
    // After an answer without a record the callbacks get null, even if an older copy is still in
    // the map.
    const entry = isFound && this.m_map.get(id);
    for (const callback of callbacks) callback(entry instanceof BackstageItem ? entry : null);
  }

  private _CacheNewItem(id: string, record: ItemRecord): void {
    const item = this._CreateItem(record);
    if (item) this.m_map.set(id, item);
  }
  _CreateItem(record: ItemRecord): BackstageItem | null {
    if (record.type === "Tab") return new BackstageTab(this, record);
    if (record.type === "Command") return new BackstageCommand(this, record);
    LOGI("Unknown item type");
    return null;
  }
  private _Invalidate(id: string): void {
    const entry = this.m_map.get(id);
    // Only a mark; the item is read again when somebody next asks for it.
    if (entry) entry._invalid = true;
  }

  /** As if its button had been pressed, but the menu stays as it is. */
  ActivateItem(id: string): void {
    this.GetItem(id, (item) => {
      QvAssert(item, `Invalid itemId specified for ActivateItem ('${id}')`);
      // An item that isn't visible has no button, and then nothing happens.
      if (item) this._FindButton(id)?._OnActivated(EventSource.Unknown);
    });
  }

  private _OnItemChanged(id: string): boolean {
    // Has to come first, or GetItem would answer from the cache with the old item.
    this._Invalidate(id);
    this.GetItem(id, (item) => item?.BroadcastMessage("Changed"));
    return false;
  }
  private _OnItemsListChanged(change?: { action?: string; itemId?: string } | null): boolean {
    // The button goes at once, without waiting for the list. If the host still lists the item, the
    // pass below makes a new one.
    if (change?.action === "removed") this._RemoveItem(change.itemId);
    if (change?.action === "fullUpdate") for (const id of this.m_map.keys()) this._Invalidate(id);
    this.Update();
    return false;
  }

  // Buttons.

  /** Brings the buttons in line with the host's list. What is asked for meanwhile is done once, afterwards. */
  Update(done: Done = null): void {
    if (this.m_itemsUpdateInProgress) {
      this.m_itemsUpdateInterrupted = true;
      return;
    }
    // Set before the request, because the whole pass may run within that call.
    this.m_itemsUpdateInProgress = true;
    this.Request(
      "getItemsList",
      null,
      (list?: ItemsList) => this._UpdateItems(list ?? {}, done),
      () => this._EndUpdate(null, done),
    );
  }
  private _UpdateItems(list: ItemsList, done: Done): void {
    if (this.__destroyed) return;
    const entries = list.items ?? [];
    // Without entries no callback would ever count down to the end, so the pass is ended here.
    if (entries.length === 0) {
      this._ClearItems();
      this._EndUpdate(null, done);
    }
    // Starts at the full number, so items that are known and answer at once can't end the pass
    // early. With three entries it goes 3, 2, 1, 0, and only the last answer ends the pass,
    // whichever item that is.
    let missing = entries.length;
    entries.forEach((entry, position) => {
      this.GetItem(entry.id, (item) => {
        if (item) this._UpdateButton(item, entry, position);
        // Items that weren't found count too, or one of them would keep the pass open for good.
        missing -= 1;
        if (missing === 0) this._EndUpdate(list.separators ?? [], done);
      });
    });
  }
  private _UpdateButton(
    item: BackstageItem,
    { id, isVisible, isEnabled }: ListEntry,
    position: number,
  ): void {
    let button = this._FindButton(id);
    if (!isVisible) {
      if (button) this._RemoveItem(button);
      return;
    }
    if (!button) {
      button = this._CreateItemControl(item);
      // Needed before _AddItem, which finds the button's place by its position.
      button.SetPosition(position);
      this._AddItem(button);
    }
    // An entry that doesn't say whether it is enabled gives a disabled button.
    button.SetEnabled(isEnabled === true);
  }
  /**
   * Null for the separators leaves the lines as they are, as after a failed request.
   */
  private _EndUpdate(separators: number[] | null, done: Done): void {
    const isInterrupted = this.m_itemsUpdateInterrupted;
    // Both flags are cleared before the next pass starts, or Update would take this one as still
    // running and only mark it as interrupted.
    this.m_itemsUpdateInProgress = false;
    this.m_itemsUpdateInterrupted = false;
    if (isInterrupted) {
      this.Update(done);
      return;
    }
    if (separators) this._PlaceSeparators(separators);
    done?.();
  }

  _CreateItemControl(item: BackstageItem): BackstageItemControl {
    return item instanceof BackstageCommand
      ? new BackstageCommandControl(this, item)
      : new BackstageTabControl(this, item as BackstageTab);
  }
  private _FindButton(id: string | undefined): BackstageItemControl | undefined {
    return this.m_items.find((button) => button.GetItem().id === id);
  }

  _AddItem(button: BackstageItemControl): void {
    const position = button.GetPosition();
    // The list is kept sorted, so the number of buttons at or before the position is the new
    // index: with buttons at 0 and 2, one for position 1 goes to index 1. The order in which items
    // arrive doesn't matter.
    const index = this.m_items.filter((other) => other.GetPosition() <= position).length;
    this.m_items.splice(index, 0, button);
    this._AlignItem(index);
    this.m_tabsContainer.AddView(button);
  }
  /** Hangs the button under the one before it, and the next one under it. */
  _AlignItem(index: number): void {
    const button = this.m_items[index];
    // Callers may pass the index after the last button, where there is nothing to align.
    if (!button) return;
    const previous = this.m_items[index - 1];
    if (previous) {
      button.LeftTopCorner().Align(previous.LeftBottomCornerAdjusted());
    } else {
      // The first button hangs from the container and takes the height of the status bar into
      // account.
      const statusBarHeight = mobilevyl.s_context?.GetApplicationStatusBarHeightIos();
      button.LeftTopCorner().Align(this.m_tabsContainer.LeftTopCorner(), 0, false, statusBarHeight);
    }
    // The next button may still hang under another one, as it does after an insertion between the
    // two.
    this.m_items[index + 1]?.LeftTopCorner().Align(button.LeftBottomCornerAdjusted());
    button.RightEdge().Align(this.m_tabsContainer.RightEdge());
  }

  _RemoveItem(idOrButton: string | BackstageItemControl | undefined): void {
    const button = typeof idOrButton === "object" ? idOrButton : this._FindButton(idOrButton);
    // A button that is no longer in the list is refused like an unknown id.
    const index = button ? this.m_items.indexOf(button) : -1;
    if (!button || index < 0) {
      LOGI("Invalid argument specified for _RemoveItem");
      return;
    }
    // Done while the button still exists, so m_activeTab doesn't go on pointing to one that was
    // removed.
    if (button === this.m_activeTab) this._DeactivateTab();
    this.m_items.splice(index, 1);
    this._DestroyButton(button);
    // The index now belongs to the button that followed. When the second of three goes, the third
    // is at index 1 and is hung under the first.
    this._AlignItem(index);
  }
  _ClearItems(): void {
    this._DeactivateTab();
    // The splice empties the list before the first button goes, and the loop runs over what it
    // returned.
    for (const button of this.m_items.splice(0)) this._DestroyButton(button);
  }
  private _DestroyButton(button: BackstageItemControl): void {
    // The item may change while it has no button, so it is read again before it gets a new one.
    this._Invalidate(button.GetItem().id);
    this.m_tabsContainer.RemoveView(button);
  }

  /** A line is drawn under the last button above it. */
  private _PlaceSeparators(separators: readonly number[]): void {
    this.m_items.forEach((button, i) => {
      // Without its line the button ends higher up, so the next one has to be aligned again.
      if (button._RemoveSeparator()) this._AlignItem(i + 1);
    });
    for (const separator of separators) {
      // With buttons at positions 2 and 5, separator 3 has one button above it and gives index 0.
      // Separator 1 has none and gives -1, so no line is drawn.
      const index = this.m_items.filter((button) => button.GetPosition() < separator).length - 1;
      this.m_items[index]?._AddSeparator();
      this._AlignItem(index + 1);
    }
  }

  _SetActiveTab(tab: BackstageTabControl): void {
    // The former tab isn't told of it here; that is what _DeactivateTab does.
    this.m_activeTab = tab;
  }
  _DeactivateTab(): void {
    this.m_activeTab?._OnDeactivated();
    this.m_activeTab = null;
  }

  // The drawer.

  /** Asks for it. The callback runs when the drawer has opened. */
  Open(onOpened?: (() => void) | null): void {
    // Queued before the request, so an opening that follows at once finds it.
    if (onOpened) ConfigurableUiManager.GetManager().m_backstageOpenedCallbacks.push(onOpened);
    this.Request("open", null, null, null, true);
  }
  Close(): void {
    this.Request("close");
  }
  IsOpen(): boolean {
    return this.m_state === BackstageState.Opened;
  }

  private _OnOpen(): void {
    // The host may repeat itself; the drawer is set moving, and the event sent, only once.
    if (this.m_state === BackstageState.Opening || this.m_state === BackstageState.Opened) return;
    this.m_state = BackstageState.Opening;
    noteChange();
    this._Announce(ConfigurableUiEvent.BackstageOpening);
    this.Show();
  }
  private _OnClose(): void {
    if (this.m_state === BackstageState.Closing || this.m_state === BackstageState.Closed) return;
    this.m_state = BackstageState.Closing;
    this.Hide();
  }
  /** The drawer stands open, also when the user has pulled it. */
  _OnOpened(): void {
    this.m_state = BackstageState.Opened;
    this.m_tabsContainer.FlashScrollIndicators();
    const manager = ConfigurableUiManager.GetManager();
    // The queue is emptied before the callbacks run, so one that calls Open again waits for the
    // next opening.
    const callbacks = manager.m_backstageOpenedCallbacks.splice(0);
    // Each runs on its own, so one that throws stops neither the others nor the event below.
    for (const callback of callbacks) attempt("a callback of the opened backstage", callback);
    this._Announce(ConfigurableUiEvent.BackstageOpened);
  }
  _OnClosed(): void {
    this.m_state = BackstageState.Closed;
    this._Announce(ConfigurableUiEvent.BackstageClosed);
  }
  /** The drawer moves whatever a listener does. */
  private _Announce(event: string): void {
    attempt(`a listener of "${event}"`, () =>
      ConfigurableUiManager.GetManager().BroadcastMessage(event, [this]),
    );
  }
}
