/** The project's repositories and the shortcuts into them. */
import { BaseHandler, type Callbacks, type CallbacksWithCompletion } from "./BaseHandler.ts";
import type { RepositoryRecord, ShortcutRecord } from "./records.ts";

export class RepositoryShortcutHandler extends BaseHandler {
  GetLocalRepositories(...callbacks: Callbacks<RepositoryRecord[]>) {
    return this._Request("MU.RepositoryShortcutHandler.GetLocalRepositories", {}, ...callbacks);
  }
  /** What a server offers. */
  GetRemoteRepositories(
    serverUrl: string,
    doValidateCertificate: boolean,
    ...callbacks: Callbacks<RepositoryRecord[]>
  ) {
    return this._Request(
      "MU.RepositoryShortcutHandler.GetRemoteRepositories",
      { ServerUrl: serverUrl, DoValidateCertificate: doValidateCertificate },
      ...callbacks,
    );
  }
  /** About the repository in which an item lies. */
  GetRepositoryInfo(itemId: string, ...callbacks: Callbacks<{ Type: string }>) {
    return this._Request("MU.RepositoryShortcutHandler.GetRepositoryInfo", { ItemId: itemId }, ...callbacks);
  }
  GetRepository(repositoryId: string, ...callbacks: Callbacks<RepositoryRecord>) {
    return this._Request(
      "MU.RepositoryShortcutHandler.GetRepository",
      { ItemId: repositoryId },
      ...callbacks,
    );
  }
  VerifyOskanUserAccess(repository: RepositoryRecord, ...callbacks: Callbacks) {
    return this._Request("MU.RepositoryShortcutHandler.VerifyOskanUserAccess", repository, ...callbacks);
  }
  /** The record itself travels, and keeps the "ItemId" it gets for that. */
  CreateRepository(projectId: string, repository: RepositoryRecord, ...callbacks: Callbacks) {
    return this._Request(
      "MU.RepositoryShortcutHandler.CreateRepository",
      Object.assign(repository, { ItemId: projectId }),
      ...callbacks,
    );
  }
  /** As with `CreateRepository`. */
  UpdateRepository(repository: RepositoryRecord, ...callbacks: Callbacks) {
    return this._Request(
      "MU.RepositoryShortcutHandler.UpdateRepository",
      Object.assign(repository, { ItemId: repository.Id }),
      ...callbacks,
    );
  }
  DeleteRepository(repositoryId: string, ...callbacks: Callbacks) {
    return this._Request(
      "MU.RepositoryShortcutHandler.DeleteRepository",
      { ItemId: repositoryId },
      ...callbacks,
    );
  }
  GetShortcut(viewId: string, ...callbacks: Callbacks<ShortcutRecord>) {
    return this._Request("MU.RepositoryShortcutHandler.GetShortcut", { ItemId: viewId }, ...callbacks);
  }
  /** The roots of the project's repositories, and the further shortcuts. */
  GetShortcuts(
    projectId: string,
    ...callbacks: Callbacks<{ Repositories: ShortcutRecord[]; Shortcuts: ShortcutRecord[] }>
  ) {
    return this._Request("MU.RepositoryShortcutHandler.GetShortcuts", { ItemId: projectId }, ...callbacks);
  }
  CreateShortcut(
    rootId: string,
    label: string,
    description: string,
    favoritedFormDefinitions?: unknown[] | null,
    ...callbacks: Callbacks
  ) {
    return this._Request(
      "MU.RepositoryShortcutHandler.CreateShortcut",
      { ItemId: rootId, Label: label, Description: description, Forms: favoritedFormDefinitions ?? [] },
      ...callbacks,
    );
  }
  UpdateShortcut(
    shortcutId: string,
    label: string,
    description: string,
    favoritedFormDefinitions?: unknown[] | null,
    ...callbacks: Callbacks
  ) {
    return this._Request(
      "MU.RepositoryShortcutHandler.UpdateShortcut",
      { ItemId: shortcutId, Label: label, Description: description, Forms: favoritedFormDefinitions ?? [] },
      ...callbacks,
    );
  }
  DeleteShortcut(shortcutId: string, ...callbacks: Callbacks) {
    return this._Request("MU.RepositoryShortcutHandler.DeleteShortcut", { ItemId: shortcutId }, ...callbacks);
  }
  GetFormsEnabledRepositories(projectId: string, moltraneOnly: boolean, ...callbacks: Callbacks) {
    return this._Request(
      "MU.RepositoryShortcutHandler.GetFormsEnabledRepositories",
      { ItemId: projectId, IsMoltraneOnly: moltraneOnly },
      ...callbacks,
    );
  }
  GetSettings(...callbacks: CallbacksWithCompletion) {
    return this._Request("MU.RepositoryShortcutHandler.GetSettings", {}, ...callbacks);
  }
  SetSettings(settings: { HideSampleRepositories?: boolean }, ...callbacks: CallbacksWithCompletion) {
    return this._Request("MU.RepositoryShortcutHandler.SetSettings", settings, ...callbacks);
  }
  CheckAccessToFederatedRepository(repositoryId: string, ...callbacks: CallbacksWithCompletion) {
    return this._Request(
      "MU.RepositoryShortcutHandler.CheckAccessToFederatedRepository",
      { ItemId: repositoryId },
      ...callbacks,
    );
  }
  SetCredentials(repositoryId: string, username: string, password: string, ...callbacks: Callbacks) {
    return this._Request(
      "MU.RepositoryShortcutHandler.SetCredentials",
      { ItemId: repositoryId, Username: username, Password: password },
      ...callbacks,
    );
  }
  SetDoValidateCertificate(repositoryId: string, doValidateCertificate: boolean, ...callbacks: Callbacks) {
    return this._Request(
      "MU.RepositoryShortcutHandler.SetDoValidateCertificate",
      { ItemId: repositoryId, DoValidateCertificate: doValidateCertificate },
      ...callbacks,
    );
  }
  DeleteAllRepositoriesCaches(...callbacks: CallbacksWithCompletion) {
    return this._Request("MU.RepositoryShortcutHandler.DeleteAllRepositoriesCaches", {}, ...callbacks);
  }
  IsCacheEmpty(...callbacks: CallbacksWithCompletion) {
    return this._Request("MU.RepositoryShortcutHandler.IsCacheEmpty", {}, ...callbacks);
  }
}
