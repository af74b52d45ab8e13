/** Searches in the open model. The answers are signals without a number: only the newest search may give one. */
import { hostText } from "../../bridge/strings.ts";
import type { ModelElement } from "../../model/description.ts";
import { describeFeature } from "../../model/elementInfo.ts";
import type { Model } from "../../model/Model.ts";
import { session } from "../../model/session.ts";
import { viewports } from "../../model/viewports.ts";
import type { Service, ServiceContext } from "../service.ts";

const longestHistory = 20;

interface Running {
  isOfVisibleArea: boolean;
}
/**
 * The search that may still answer, or null. It is compared by identity: each request makes its
 * own object, so two equal requests remain distinct.
 */
let running: Running | null = null;

/**
 * Each model has its own history, and the "user." in front lets a sign-out remove it.
 */
const historyKey = (model: Model): string => `user.recentSearches.${model.description.id}`;
const historyOf = (model: Model, { store }: ServiceContext): string[] =>
  store.get(historyKey(model)) ?? model.description.recentSearches;

function remember(model: Model, query: string, context: ServiceContext): void {
  // A repeated query moves to the front instead of appearing twice: "b" after ["a", "b"] gives
  // ["b", "a"]. Until something is stored, the model's own recent searches are the start.
  const others = historyOf(model, context).filter((text) => text !== query);
  context.store.set(historyKey(model), [query, ...others].slice(0, longestHistory));
}

/** All together first, then those of each class. */
function classesOf(model: Model, elements: readonly ModelElement[]) {
  const counts = new Map<string, number>();
  for (const { classId } of elements) counts.set(classId, (counts.get(classId) ?? 0) + 1);
  // Filtering the model's classes keeps their order and leaves out those without a find.
  const classes = model.description.classes.filter(({ id }) => counts.has(id));
  return [
    { caption: hostText("searchAll", elements.length) },
    ...classes.map(({ id, name }) => ({ caption: `${name} (${counts.get(id)})`, classId: id, data: name })),
  ];
}

export const searchService: Service = {
  async "MVC.Request.Search"(request, context) {
    const { query = "", attribute_group: group, rangeQuery = false, limit, page_length } = request;
    const search: Running = { isOfVisibleArea: rangeQuery };
    running = search;
    // Other requests that came with this one may take its place.
    await context.delay(0);
    const { model, display } = session;
    if (running !== search || !model || !display) return;
    // From here on nothing waits, so neither a cancel nor a newer search can come between this and
    // the signal.
    running = null;
    const isWanted = (element: ModelElement) =>
      display.shows(element) && (!rangeQuery || display.isInSight(element));
    const found = group
      ? model.elementsOf(group).filter(isWanted)
      : model.search(query, {
          limit: page_length,
          includeTexts: request.includeTextQuery === true,
          only: isWanted,
        });
    // Elements of a group come without a limit, so the cut is made here. With 30 found and a
    // `page_length` of 10 there are 10 rows, but the classes still count 30. Without a
    // `page_length` all remain.
    const FEATURES = found.slice(0, page_length).map((element) => describeFeature(model, element));
    // A group or a search of the visible area has no text worth repeating, so neither enters the
    // history.
    const searchTerm = group || rangeQuery ? undefined : query;
    // Suggestions return before `remember`: half-typed words stay out of the history.
    if (limit) {
      context.signal("MVC.Command.ShowSuggestions", { FEATURES, searchTerm });
      return;
    }
    if (searchTerm) remember(model, searchTerm, context);
    context.signal("MVC.Command.ShowInstanceList", {
      FEATURES,
      searchTerm,
      CLASSINFO: found.length > 0 ? classesOf(model, found) : undefined,
      openSearchDrawer: request.openSearchDrawer,
    });
  },

  "Orvendel.Message.CancelSearch"({ type }) {
    // "view_search" spares a search by text or group; another type drops whatever is waiting.
    if (type !== "view_search" || running?.isOfVisibleArea) running = null;
  },

  async "MVC.Request.RecentSearchHistory"(_, context) {
    await viewports.opened;
    const texts = session.model ? historyOf(session.model, context) : [];
    const items = texts.map((text) => ({ MvcLabel: text, MvcLabel2: "" }));
    context.signal("MVC.Command.ShowRecentSearchHistory", { items });
  },

  "MVC.Request.Activation"({ data }) {
    const element = session.model?.element(Number(data?.id));
    if (!element) return;
    session.select(element);
    session.locate([element]);
  },
};
