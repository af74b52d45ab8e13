/** Repositories of completions. What becomes of a request, only its callbacks hear. */
import { BaseHandler, type Callbacks } from "./BaseHandler.ts";

/**
 * Turns calls into named requests: each operation puts its arguments into a payload and passes it
 * with the callbacks to the base class, which sends it through the messenger. The promise that
 * comes back is dropped here.
 */
export class CompletionsRepoHandler extends BaseHandler {
  GetRepos(projectId: string, ...callbacks: Callbacks): void {
    this._Request("MU.CompletionsRepoHandler.GetRepos", { ItemId: projectId }, ...callbacks);
  }
  /**
   * The forms stand before the callbacks, so a caller without forms must pass undefined there;
   * otherwise its success callback would be taken for the forms.
   */
  SetupRepos(
    rootId: string,
    label: string,
    description: string,
    favoritedForms?: unknown,
    ...callbacks: Callbacks
  ): void {
    this._Request(
      "MU.CompletionsRepoHandler.SetupRepos",
      { ItemId: rootId, Label: label, Description: description, Forms: favoritedForms },
      ...callbacks,
    );
  }
  UpdateRepositoryForms(rootId: string, ...callbacks: Callbacks): void {
    this._Request("MU.CompletionsRepoHandler.UpdateRepository", { ItemId: rootId }, ...callbacks);
  }
  UpdateSchemas(rootId: string, ...callbacks: Callbacks): void {
    this._Request("MU.CompletionsRepoHandler.UpdateSchemas", { ItemId: rootId }, ...callbacks);
  }
  GetRepoSystemHierarchy(rootId: string, ...callbacks: Callbacks): void {
    this._Request("MU.CompletionsRepoHandler.GetRepoSystemHierarchy", { ItemId: rootId }, ...callbacks);
  }
}
