/** Punch items: what a check has found unfinished. */
import { BaseHandler, type Callbacks, type CallbacksWithCompletion } from "./BaseHandler.ts";

export class PunchItemHandler extends BaseHandler {
  CreatePunchItem(
    itemId: string,
    checksheetId: string,
    systemCode: string,
    tagCode: string,
    label: string,
    ...callbacks: Callbacks
  ) {
    return this._Request(
      "MU.PunchItemHandler.HandleCreatePItemsForFailedCheckSheetQuestions",
      { ItemId: itemId, CheckSheetId: checksheetId, SystemCode: systemCode, TagCode: tagCode, Label: label },
      ...callbacks,
    );
  }
  GetPunchItemForms(rootId: string, ...callbacks: Callbacks): void {
    this._Request("MU.PunchItemHandler.HandleGetPunchItemForms", { ItemId: rootId }, ...callbacks);
  }
  GetPunchItemFormsForParent(itemId: string, ...callbacks: Callbacks): void {
    this._Request("MU.PunchItemHandler.HandleGetPunchItemFormsForParent", { ItemId: itemId }, ...callbacks);
  }
  RefreshPunchItemsForParent(itemId: string, ...callbacks: Callbacks): void {
    this._Request("MU.PunchItemHandler.HandleRefreshPunchItemsForParent", { ItemId: itemId }, ...callbacks);
  }
  SyncPunchItemToServer(itemId: string, ...callbacks: CallbacksWithCompletion): void {
    this._Request("MU.PunchItemHandler.HandleSyncPunchItemToServer", { ItemId: itemId }, ...callbacks);
  }
  SyncPunchItemsToServer(itemId: string, ...callbacks: CallbacksWithCompletion): void {
    this._Request(
      "MU.PunchItemHandler.HandleSyncCheckSheetPunchItemsToServer",
      { ItemId: itemId },
      ...callbacks,
    );
  }
  SyncAllLocalPunchItemsToServer(itemId: string, ...callbacks: CallbacksWithCompletion): void {
    this._Request(
      "MU.PunchItemHandler.HandleSyncAllLocalPunchItemsToServer",
      { ItemId: itemId },
      ...callbacks,
    );
  }
}
