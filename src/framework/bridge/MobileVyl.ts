/** The service singleton: the entry through which everything else reaches the host's services. */
import { AbstractUiStateManager } from "./AbstractUiStateManager.ts";
import { type Options, request } from "./connections.ts";
import { LocalState } from "./LocalState.ts";
import { MarkupConnection } from "./MarkupConnection.ts";
import { MessageManager } from "./MessageManager.ts";
import { requestAction } from "./pluginActions.ts";
import { VylProjectConnection } from "./VylProjectConnection.ts";

export class _MobileVyl {
  readonly Messages = new MessageManager();
  readonly Project = new VylProjectConnection(this);
  readonly LocalState = new LocalState(this);
  readonly Markup = new MarkupConnection(this);
  readonly AbstractUiState = new AbstractUiStateManager(this);

  GetAppInfo() {
    return request(this, "MobileVyl.Message.GetAppInfo", { pathFormat: "uri" });
  }

  /** The texts of `names` in the name space, one member a name. Rejected as a whole when the host has none. */
  GetLocalizedStrings(options: { nameSpace?: string; names?: readonly string[] } = {}) {
    return requestAction("getLocalizedStringsRequest", options, (answer) => answer);
  }

  OpenProject(options: Options = {}) {
    return request(this, "MobileVyl.Message.OpenProject", options);
  }
  OpenDatabase(options: Options = {}) {
    return request(this, "MobileVyl.Message.OpenDatabase", options);
  }
  OpenOrCreateDatabase(options: Options = {}) {
    return request(this, "MobileVyl.Message.OpenOrCreateDatabase", options);
  }
  /** `toolId` names the host's tool. */
  StartTool(options: Options = {}) {
    return request(this, "MobileVyl.Message.StartTool", options);
  }
}

export const MobileVyl = new _MobileVyl();
