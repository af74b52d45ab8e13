/** What the host does in the background. */
import { BaseHandler, type CallbacksWithCompletion } from "./BaseHandler.ts";

export class TaskManagerHandler extends BaseHandler {
  CancelTasks(itemId: string, ...callbacks: CallbacksWithCompletion) {
    return this._Request("MU.TaskManagerHandler.CancelTasks", { ItemId: itemId }, ...callbacks);
  }
  CancelOperation(...callbacks: CallbacksWithCompletion) {
    return this._Request("MU.TaskManagerHandler.CancelAllTasks", {}, ...callbacks);
  }
}
