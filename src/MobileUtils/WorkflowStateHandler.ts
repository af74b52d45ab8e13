/** Workflows, their states, and the items in each state. */
import { BaseHandler, type Callbacks } from "./BaseHandler.ts";

export type StateAction = "Prev" | "Next" | "SetFinal" | "UnsetFinal";

export interface WorkflowsTile {
  Repository?: unknown;
  Directory?: unknown;
  Workflow?: unknown;
  State?: unknown;
}

export class WorkflowStateHandler extends BaseHandler {
  HasDefaultWorkflow(itemId: string, ...callbacks: Callbacks) {
    return this._Request("MU.WorkflowStateHandler.HasDefaultWorkflow", { ItemId: itemId }, ...callbacks);
  }
  GetWorkflows(itemId: string, ...callbacks: Callbacks) {
    return this._Request("MU.WorkflowStateHandler.GetWorkflows", { ItemId: itemId }, ...callbacks);
  }
  GetStates(workflowId: string, ...callbacks: Callbacks) {
    return this._Request("MU.WorkflowStateHandler.GetStates", { ItemId: workflowId }, ...callbacks);
  }
  GetWorkflowEnabledRepositories(projectId: string, ...callbacks: Callbacks) {
    return this._Request(
      "MU.WorkflowStateHandler.GetWorkflowEnabledRepositories",
      { ItemId: projectId },
      ...callbacks,
    );
  }
  GetWorkflowsTile(projectId: string, ...callbacks: Callbacks) {
    return this._Request("MU.WorkflowStateHandler.GetWorkflowsTile", { ItemId: projectId }, ...callbacks);
  }
  SetupWorkflowsTile(rootId: string, configuration: WorkflowsTile, ...callbacks: Callbacks) {
    return this._Request(
      "MU.WorkflowStateHandler.SetupWorkflowsTile",
      { ItemId: rootId, Configuration: configuration },
      ...callbacks,
    );
  }
  GetItems(
    itemId: string,
    workflowId: string,
    stateId: string,
    forceGetFromRemote?: boolean,
    ...callbacks: Callbacks
  ) {
    return this._Request(
      "MU.WorkflowStateHandler.GetItems",
      { ItemId: itemId, WorkflowID: workflowId, StateId: stateId, ForceGetFromRemote: forceGetFromRemote },
      ...callbacks,
    );
  }
  ChangeState(itemId: string, itemIds: readonly string[], stateAction: StateAction, ...callbacks: Callbacks) {
    return this._Request(
      "MU.WorkflowStateHandler.ChangeState",
      { ItemId: itemId, ItemIds: itemIds, Action: stateAction },
      ...callbacks,
    );
  }
  Refresh(rootId: string, ...callbacks: Callbacks) {
    return this._Request("MU.WorkflowStateHandler.Refresh", { ItemId: rootId }, ...callbacks);
  }
}
