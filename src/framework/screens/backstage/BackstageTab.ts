/** An item of the menu that opens a frontstage. */
import { BackstageItem } from "./BackstageItem.ts";

export class BackstageTab extends BackstageItem {
  declare frontstageId: string;
}
