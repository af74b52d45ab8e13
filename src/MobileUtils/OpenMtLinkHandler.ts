/** Links into the document-management server. */
import { BaseHandler, type Callbacks } from "./BaseHandler.ts";

export class OpenMtLinkHandler extends BaseHandler {
  OpenMtLink(uri: string, label?: string, repositoryId?: string, ...callbacks: Callbacks) {
    return this._Request(
      "MU.OpenMtLinkHandler.OpenLink",
      { Link: uri, Label: label || "", ItemId: repositoryId },
      ...callbacks,
    );
  }
  GetRepositoryIdsFromLink(uri: string, label?: string, ...callbacks: Callbacks) {
    return this._Request(
      "MU.OpenMtLinkHandler.GetRepositoryIdsFromLink",
      { Link: uri, Label: label || "" },
      ...callbacks,
    );
  }
}
