/** The projects' repositories: which there are, which a server offers, connecting and disconnecting them. */
import { hostText } from "../../bridge/strings.ts";
import {
  emptyServer,
  offered,
  type Repository,
  repositories as sample,
} from "../../sample/services/repositories.ts";
import { type ServiceContext, ServiceError, type UtilityService } from "../service.ts";

const key = "user.repositories";
const lastNumberKey = "repositories.lastNumber";

const all = ({ store }: ServiceContext): Repository[] => store.get(key) ?? sample;

/** The repository in which an item lies: ids begin with the repository's own. */
export function repositoryOf(itemId: string | null, context: ServiceContext): Repository {
  const repository = all(context).find(({ Id }) => Id === itemId?.split(".", 1)[0]);
  if (!repository) throw new ServiceError({ Message: hostText("noSuchRepository"), NotFound: true });
  return repository;
}

/** The password is dropped: nothing here needs it, and the store is no place for it. */
function save(repositories: Repository[], { store }: ServiceContext): void {
  store.set(
    key,
    repositories.map(({ Password, ItemId, ...repository }) => repository),
  );
}

export const repositoryService: UtilityService = {
  "MU.RepositoryShortcutHandler.GetShortcuts": ({ ItemId }, context) => ({
    Repositories: all(context)
      .filter(({ ProjectId }) => ProjectId === ItemId)
      .map(({ Id, Label, Description, Type, IconType }) => ({
        Id,
        Label,
        Description,
        Type,
        IconType,
        IsRoot: true,
      })),
    Shortcuts: [],
  }),
  "MU.RepositoryShortcutHandler.GetRepository": ({ ItemId }, context) => repositoryOf(ItemId, context),
  "MU.RepositoryShortcutHandler.GetRepositoryInfo": ({ ItemId }, context) => repositoryOf(ItemId, context),

  "MU.RepositoryShortcutHandler.GetRemoteRepositories": async ({ ServerUrl }, { delay }) => {
    await delay(800);
    if (new URL(ServerUrl).hostname === emptyServer) return [];
    return offered.map((repository) => ({ ...repository, ServerUrl }));
  },
  "MU.RepositoryShortcutHandler.CreateRepository": async (record, context) => {
    await context.delay(800);
    // No number comes twice: favourites and uploads of a deleted repository may still be remembered.
    const number = (context.store.get(lastNumberKey) ?? sample.length) + 1;
    context.store.set(lastNumberKey, number);
    const added = { ...record, Id: `R${number}`, Type: "User", ProjectId: record.ItemId };
    save([...all(context), added], context);
  },
  "MU.RepositoryShortcutHandler.UpdateRepository": async (record, context) => {
    await context.delay(800);
    const changed = { ...repositoryOf(record.Id, context), ...record };
    save(
      all(context).map((repository) => (repository.Id === record.Id ? changed : repository)),
      context,
    );
  },
  "MU.RepositoryShortcutHandler.DeleteRepository": ({ ItemId }, context) =>
    save(
      all(context).filter(({ Id }) => Id !== ItemId),
      context,
    ),
};
