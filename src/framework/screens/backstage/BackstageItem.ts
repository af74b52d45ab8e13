/**
 * An item of the menu, as the host describes it. It stays the same object while the host's record of it changes, and
 * broadcasts "Changed" when its button has to look again.
 */
import { MessageCarrier } from "../../bridge/MessageCarrier.ts";
import type { Backstage } from "./Backstage.ts";

/** The item gets all fields of the record, also those that nobody reads here. */
export interface ItemRecord {
  id: string;
  type: string;
  [field: string]: unknown;
}

export class BackstageItem extends MessageCarrier {
  declare id: string;
  declare type: string;
  declare label?: string;
  declare tooltip?: string;
  declare size?: string;
  declare iconPath?: string;
  declare imagePath?: string;
  m_backstage: Backstage;
  /** The record has to be read again before the item is handed out. */
  _invalid = false;
  /** It is being read. */
  _loading = false;

  constructor(backstage: Backstage, record: ItemRecord) {
    super();
    this.m_backstage = backstage;
    this._CloneProperties(record);
  }

  /** Fields that the record lacks keep their values. */
  _CloneProperties(record: ItemRecord): void {
    const fields = this as unknown as Record<string, unknown>;
    const changed = Object.entries(record).filter(([name, value]) => fields[name] !== value);
    for (const [name, value] of changed) fields[name] = value;
    if (changed.length > 0) this.BroadcastMessage("Changed");
  }

  IsVisible(callback: (isVisible: boolean) => void): void {
    this.m_backstage.Request("isVisible", { id: this.id }, ({ isVisible }) => callback(isVisible));
  }
  IsEnabled(callback: (isEnabled: boolean) => void): void {
    this.m_backstage.Request("isEnabled", { id: this.id }, ({ isEnabled }) => callback(isEnabled));
  }
  /** Has the host look at the item again. What has changed then comes as a notification. */
  Update(): void {
    this.m_backstage.Request("updateItem", { id: this.id });
  }
}
