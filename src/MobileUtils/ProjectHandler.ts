/** The cloud projects of the signed-in user. */
import { BaseHandler, type Callbacks } from "./BaseHandler.ts";
import type { ProjectRecord } from "./records.ts";

export class ProjectHandler extends BaseHandler {
  /** @deprecated Use `SearchProjects` with an empty term. */
  GetProjects(offline: boolean, ...callbacks: Callbacks<ProjectRecord[]>) {
    return this._Request(
      "MU.ProjectHandler.GetProjects",
      { OfflineProjects: offline, SearchTerm: "" },
      ...callbacks,
    );
  }
  /** Those whose name or number holds the term; all for an empty one. */
  SearchProjects(searchTerm: string, ...callbacks: Callbacks<ProjectRecord[]>) {
    return this._Request("MU.ProjectHandler.GetProjects", { SearchTerm: searchTerm }, ...callbacks);
  }
  /** The search under way fails as cancelled. */
  CancelSearchProjects(...callbacks: Callbacks) {
    return this._Request("MU.ProjectHandler.CancelSearchProjects", {}, ...callbacks);
  }
  GetActiveProject(...callbacks: Callbacks<ProjectRecord>) {
    return this._Request("MU.ProjectHandler.GetActiveProject", {}, ...callbacks);
  }
  SetActiveProject(projectRemoteId: string, ...callbacks: Callbacks) {
    return this._Request("MU.ProjectHandler.SetActiveProject", { $RemoteId: projectRemoteId }, ...callbacks);
  }
  SyncActiveProjectInfoIfNeeded() {
    return this._Request("MU.ProjectHandler.SyncActiveProjectInfoIfNeeded");
  }
  GetFavorites(...callbacks: Callbacks<ProjectRecord[]>) {
    return this._Request("MU.ProjectHandler.GetFavorites", {}, ...callbacks);
  }
  FavoriteProject(projectRemoteId: string, ...callbacks: Callbacks) {
    return this._Request("MU.ProjectHandler.FavoriteProject", { $RemoteId: projectRemoteId }, ...callbacks);
  }
  UnfavoriteProject(projectRemoteId: string, ...callbacks: Callbacks) {
    return this._Request("MU.ProjectHandler.UnfavoriteProject", { $RemoteId: projectRemoteId }, ...callbacks);
  }
  GetRecents(...callbacks: Callbacks<ProjectRecord[]>) {
    return this._Request("MU.ProjectHandler.GetRecents", {}, ...callbacks);
  }
  AddRecent(projectRemoteId: string, ...callbacks: Callbacks) {
    return this._Request("MU.ProjectHandler.AddRecent", { $RemoteId: projectRemoteId }, ...callbacks);
  }
  GetProjectLocation(projectRemoteId: string, ...callbacks: Callbacks) {
    return this._Request("MU.ProjectHandler.ProjectLocation", { $RemoteId: projectRemoteId }, ...callbacks);
  }
  GetFullProjectInfo(projectRemoteId: string, ...callbacks: Callbacks) {
    return this._Request(
      "MU.ProjectHandler.GetFullProjectInfo",
      { $RemoteId: projectRemoteId },
      ...callbacks,
    );
  }
  SyncProjects(...callbacks: Callbacks) {
    return this._Request("MU.ProjectHandler.SyncProjects", {}, ...callbacks);
  }
  ToggleSection(projectRemoteId: string, sectionName: string, ...callbacks: Callbacks) {
    return this._Request(
      "MU.ProjectHandler.ToggleSection",
      { $RemoteId: projectRemoteId, SectionToggle: sectionName },
      ...callbacks,
    );
  }
  GetSectionToggleData(projectRemoteId: string, sectionNameList: string[], ...callbacks: Callbacks) {
    return this._Request(
      "MU.ProjectHandler.GetSectionsToggleStatus",
      { $RemoteId: projectRemoteId, SectionToggle: sectionNameList },
      ...callbacks,
    );
  }
  GetFolvaneUrl() {
    return this._Request("MU.ProjectHandler.GetFolvaneUrl");
  }
  GetPrevaneUrl() {
    return this._Request("MU.ProjectHandler.GetPrevaneUrl");
  }
}
