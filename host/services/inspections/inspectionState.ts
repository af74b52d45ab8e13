/** Where the layer offers inspections, and who is logged in to their server. */
import { appState } from "../../bridge/appState.ts";
import { modelOfView } from "../../model/models.ts";
import { session } from "../../model/session.ts";
import type { ServiceContext } from "../service.ts";

export const enabledKey = "APPSTATE_ZOVEnabled";
/** Only the inspector's number is kept, never a password. */
export const inspectorKey = "user.inspections.inspector";
const firstInspector = 101;
/** The sample model with streets. */
const modelId = "street";

/** From now on that model has them. The layer may ask before the first view is there. */
export function offerInspections(firstViewId?: string | null): void {
  if (firstViewId) appState.set(enabledKey, modelOfView(Number(firstViewId)) === modelId);
  session.onChange((change) => {
    if (change === "model") appState.set(enabledKey, session.model?.description.id === modelId);
  });
}

/** Spares people the log-in. */
export function beLoggedIn({ store }: ServiceContext): void {
  store.set(inspectorKey, firstInspector);
}
