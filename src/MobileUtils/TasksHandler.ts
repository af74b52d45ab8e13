/** The tasks of a repository, what can be done with them, and their check sheets. */
import { BaseHandler, type Callbacks, type CallbacksWithCompletion } from "./BaseHandler.ts";

export type TaskState = "Available" | "UserTasks" | "Inbox" | "Accepted";

export class TasksHandler extends BaseHandler {
  GetUserInfo(repositoryId: string, ...callbacks: Callbacks) {
    return this._Request("MU.TasksHandler.GetUserInfo", { ItemId: repositoryId }, ...callbacks);
  }
  GetSystems(repositoryId: string, ...callbacks: Callbacks) {
    return this._Request("MU.TasksHandler.GetSystems", { ItemId: repositoryId }, ...callbacks);
  }
  GetSubSystems(systemId: string, ...callbacks: Callbacks) {
    return this._Request("MU.TasksHandler.GetSubSystems", { ItemId: systemId }, ...callbacks);
  }
  GetTasksByState(repositoryId: string, taskState: TaskState, ...callbacks: Callbacks) {
    return this._Request(
      "MU.TasksHandler.GetTasksByState",
      { ItemId: repositoryId, TaskState: taskState },
      ...callbacks,
    );
  }
  GetTasksByStateFilterSystem(systemId: string, taskState: TaskState, ...callbacks: Callbacks) {
    return this._Request(
      "MU.TasksHandler.GetTasksByStateFilterSystem",
      { ItemId: systemId, TaskState: taskState },
      ...callbacks,
    );
  }
  RefreshTasksByState(repositoryId: string, taskState: TaskState, ...callbacks: Callbacks) {
    return this._Request(
      "MU.TasksHandler.RefreshTasksByState",
      { ItemId: repositoryId, TaskState: taskState },
      ...callbacks,
    );
  }
  RefreshTasksByStateAndSystem(systemId: string, taskState: TaskState, ...callbacks: Callbacks) {
    return this._Request(
      "MU.TasksHandler.RefreshTasksByStateAndSystem",
      { ItemId: systemId, TaskState: taskState },
      ...callbacks,
    );
  }
  ClaimTask(itemId: string, ...callbacks: Callbacks) {
    return this._Request(
      "MU.TasksHandler.PerformTaskAction",
      { ItemId: itemId, TaskAction: "Claim" },
      ...callbacks,
    );
  }
  AcceptTask(itemId: string, ...callbacks: Callbacks) {
    return this._Request(
      "MU.TasksHandler.PerformTaskAction",
      { ItemId: itemId, TaskAction: "Accept" },
      ...callbacks,
    );
  }
  CompleteTask(itemId: string, ...callbacks: Callbacks) {
    return this._Request(
      "MU.TasksHandler.PerformTaskAction",
      { ItemId: itemId, TaskAction: "Complete" },
      ...callbacks,
    );
  }
  SyncTaskActions(itemId: string, ...callbacks: Callbacks) {
    return this._Request("MU.TasksHandler.SyncTaskActions", { ItemId: itemId }, ...callbacks);
  }
  PerformTaskFunction(itemId: string, taskFunction: string, ...callbacks: Callbacks) {
    return this._Request(
      "MU.TasksHandler.PerformTaskFunction",
      { ItemId: itemId, TaskFunction: taskFunction },
      ...callbacks,
    );
  }
  SyncTask(itemId: string, ...callbacks: Callbacks) {
    return this._Request(
      "MU.TasksHandler.PerformTaskAction",
      { ItemId: itemId, TaskAction: "Sync" },
      ...callbacks,
    );
  }
  SyncData(itemId: string, ...callbacks: CallbacksWithCompletion) {
    return this._Request(
      "MU.TasksHandler.PerformDataSync",
      { ItemId: itemId, TaskAction: "SyncData" },
      ...callbacks,
    );
  }
  IsCheckSheetComplete(itemId: string, ...callbacks: Callbacks) {
    return this._Request("MU.TasksHandler.IsCheckSheetComplete", { ItemId: itemId }, ...callbacks);
  }
  GetTaskDetails(itemId: string, ...callbacks: Callbacks) {
    return this._Request("MU.TasksHandler.GetTask", { ItemId: itemId }, ...callbacks);
  }
  GetLinkedObjects(itemId: string, ...callbacks: Callbacks) {
    return this._Request("MU.TasksHandler.GetLinkedObjects", { ItemId: itemId }, ...callbacks);
  }
  GetRemoteId(itemId: string, ...callbacks: Callbacks) {
    return this._Request("MU.TasksHandler.GetRemoteId", { ItemId: itemId }, ...callbacks);
  }
}
