/** The user's cloud projects: the active one, favourites, recent ones and the search. */
import type { ProjectRecord } from "../../../src/MobileUtils/records.ts";
import { hostText } from "../../bridge/strings.ts";
import { favoriteProjects, projects, recentProjects, sampleProject } from "../../sample/services/projects.ts";
import { cancelled, memory, type ServiceContext, ServiceError, type UtilityService } from "../service.ts";

const activeKey = "user.projects.active";
const favoritesKey = "user.projects.favorites";
const recentsKey = "user.projects.recent";

/** Counts the cancellations: a search that has seen one come is over. */
const memoryOf = memory(() => ({ cancellations: 0 }));

/**
 * Filters the remembered ids, since `find` throws for an unknown one and a single such id would
 * make the whole list fail.
 */
const isKnown = (id: string): boolean => projects.some(({ $RemoteId }) => $RemoteId === id);
/**
 * The samples stand in only as long as nothing was stored: a list that the user has emptied stays
 * empty. Without a session there are no favourites, whatever the store holds.
 */
const favorites = ({ store, isSessionOut }: ServiceContext): string[] =>
  isSessionOut ? [] : (store.get(favoritesKey) ?? favoriteProjects).filter(isKnown);
const recents = ({ store, isSessionOut }: ServiceContext): string[] =>
  isSessionOut ? [] : (store.get(recentsKey) ?? recentProjects).filter(isKnown);

/**
 * Returns a copy with `Favorite` worked out at the time of asking, so the shared records never
 * carry a mark that could grow stale.
 */
function find(id: string, context: ServiceContext): ProjectRecord {
  const project = projects.find(({ $RemoteId }) => $RemoteId === id);
  if (!project) throw new ServiceError({ Message: hostText("noSuchProject"), NotFound: true });
  return { ...project, Favorite: favorites(context).includes(id) };
}

/**
 * Looks in the name and the number, whatever the case of the letters. An empty term is part of
 * every text, so a search without one finds all projects.
 */
function matches({ Name, Number }: ProjectRecord, term: string): boolean {
  return [Name, Number].some((text) => text.toLowerCase().includes(term.toLowerCase()));
}

export const projectService: UtilityService = {
  "MU.ProjectHandler.GetProjects": async ({ SearchTerm }, context) => {
    // The count is noted before the wait and compared after it. A cancellation thus ends all
    // searches under way, while one that starts later notes the new count and isn't touched; there
    // is no flag to reset.
    const seen = memoryOf(context).cancellations;
    await context.delay(200);
    if (memoryOf(context).cancellations !== seen) throw cancelled();
    if (context.isSessionOut) return [];
    return projects
      .filter((project) => matches(project, SearchTerm ?? ""))
      .map(({ $RemoteId }) => find($RemoteId, context));
  },
  "MU.ProjectHandler.CancelSearchProjects": (_, context) => {
    memoryOf(context).cancellations += 1;
  },

  "MU.ProjectHandler.GetActiveProject": (_, context) =>
    context.isSessionOut
      ? sampleProject
      : find(context.store.get(activeKey) ?? projects[0].$RemoteId, context),
  "MU.ProjectHandler.SetActiveProject": ({ $RemoteId }, context) => {
    // Called for its error alone: an unknown id must fail before anything is stored.
    find($RemoteId, context);
    // The project moves to the front and is taken out of its former place, so it is listed once.
    context.store.set(recentsKey, [$RemoteId, ...recents(context).filter((id) => id !== $RemoteId)]);
    context.store.set(activeKey, $RemoteId);
  },

  "MU.ProjectHandler.GetRecents": (_, context) => recents(context).map((id) => find(id, context)),
  "MU.ProjectHandler.GetFavorites": (_, context) => favorites(context).map((id) => find(id, context)),
  "MU.ProjectHandler.FavoriteProject": ({ $RemoteId }, context) => {
    find($RemoteId, context);
    // The set drops a second entry of the same id and keeps the first, so marking a favourite
    // again doesn't change the order.
    context.store.set(favoritesKey, [...new Set([...favorites(context), $RemoteId])]);
  },
  "MU.ProjectHandler.UnfavoriteProject": ({ $RemoteId }, context) =>
    context.store.set(
      favoritesKey,
      favorites(context).filter((id) => id !== $RemoteId),
    ),
};
