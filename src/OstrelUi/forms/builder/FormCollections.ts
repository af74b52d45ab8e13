/** The chain's link for several forms that are shown with their list. */
import { Borders } from "../../../framework/bridge/enums.ts";
import { DeviceIsPhone, GetDeviceScreenWidth } from "../../device.ts";
import type { CollectionEntry, DefinitionAnswer } from "../data/definition.ts";
import { isOn } from "../data/values.ts";
import {
  type CollectionArgs,
  CollectionList,
  type HeaderArgs,
  type ListItemArgs,
} from "../elements/CollectionList.ts";
import { FormElements } from "./FormElements.ts";

const defaultWidth = 250;
/** What the list takes of a phone's width at most, or nothing would be left for the form. */
const phoneShare = 0.4;
const selectedBlue = 0x0087dbff;

export class FormCollections extends FormElements {
  m_formList: CollectionList | null = null;
  /** Of forms that don't say themselves whether they are read-only. */
  m_isCollectionReadOnly = false;
  // How the list and its items look.
  m_collectionArgs: CollectionArgs = {};
  m_defaultListItemArgs: ListItemArgs = {};
  m_selectedListItemArgs: ListItemArgs = {};
  m_headerArgs: HeaderArgs = {};

  /** Shows the list and asks for its first form. */
  BuildCollection(answer: DefinitionAnswer): void {
    const forms = answer?.Forms;
    if (forms && this.m_formArea && this.m_parent) {
      this.m_isCollectionReadOnly = isOn(answer.IsReadOnly);
      this.#ReadLooks();
      this.#ShowList(new CollectionList(this._Self, forms));
    }
    // Whoever waits for a form that there isn't would wait for ever.
    if (forms?.length) this.m_formList?.FormSelected(0);
    else this.SendLoadComplete();
  }
  #ReadLooks(): void {
    const args = this._Self.m_configureArgs;
    this.m_collectionArgs = { ...args?.collectionArgs };
    this.m_defaultListItemArgs = args?.defaultListItemArgs ?? {};
    this.m_headerArgs = args?.headerArgs ?? {};
    this.m_selectedListItemArgs = args?.selectedListItemArgs ?? {};
    this.m_selectedListItemArgs.background ??= selectedBlue;
    const position = this.m_collectionArgs.leftSide ? Borders.Right : Borders.Left;
    this.m_collectionArgs.border = { ...this.m_collectionArgs.border, position };
  }
  #ShowList(list: CollectionList): void {
    const [parent, area] = [this.m_parent, this.m_formArea];
    if (!parent || !area) return;
    if (this.m_formList) parent.RemoveView(this.m_formList);
    this.m_formList = list;
    list.AlignTopToTop(parent);
    list.AlignBottomToBottom(parent);
    const setWidth = () => list.SetWidth(this.#GetListWidth());
    setWidth();
    if (DeviceIsPhone()) list._ListenTo(parent, "ELC", setWidth);
    if (this.m_collectionArgs.leftSide) {
      list.AlignLeftToLeft(parent);
      area.AlignLeftToRight(list);
      area.AlignRightToRight(parent);
    } else {
      list.AlignRightToRight(parent);
      area.AlignLeftToLeft(parent);
      area.AlignRightToLeft(list);
    }
    parent.AddView(list);
  }
  #GetListWidth(): number {
    const width = this.m_collectionArgs.width || defaultWidth;
    if (!DeviceIsPhone()) return width;
    return Math.min(width, this._ContainerWidth * phoneShare);
  }
  /** Until the host has laid it out, the screen's. */
  get _ContainerWidth(): number {
    return Math.max(this.m_parent?.GetWidth() ?? 0, 0) || GetDeviceScreenWidth();
  }

  /** The entry's form comes to the screen. */
  _ShowEntry(entry: CollectionEntry | null): void {
    this.m_shownEntry = entry;
    this.m_formList?._MarkShown(entry);
  }
}
