/**
 * What the host fetches only where it is needed, in one list: all of it comes while the page is idle, so that who has begun with a
 * network can go on without one. What fails here is fetched when somebody needs it.
 */
import { keepPhotographs } from "./images/load.ts";
import { drawing } from "./model/drawing.ts";
import { loadEngine } from "./model/engineParts.ts";
import { loadModel, modelIds } from "./model/models.ts";
import { answer } from "./services/index.ts";
import type { ServiceContext } from "./services/service.ts";

const parts: ((context: ServiceContext) => Promise<unknown> | null | undefined)[] = [
  loadEngine,
  ...modelIds.map((id) => () => loadModel(id)),
  () => drawing.load?.(),
  () => import("./model/engine/StreetMap.ts"),
  // The inspections themselves, when somebody is logged in to their server.
  (context) => answer("ZOV.Message.InitializeCache", {}, context),
  () => import("../assets/ZOV/index.ts"),
  () => import("./services/markup/markupExport.ts"),
  async () => (await import("./sample/media.ts")).keepFilm(),
  keepPhotographs,
];

export function fetchRest(context: ServiceContext): void {
  for (const fetch of parts) requestIdleCallback(() => fetch(context)?.catch(() => {}));
}
