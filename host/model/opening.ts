/** Opens saved views in a viewport, and tells the layer how that went. What fails is said to people, and the old view stays. */
import { appState } from "../bridge/appState.ts";
import { sendSignal } from "../bridge/layer.ts";
import { logFailure } from "../bridge/queue.ts";
import { viewportOpenKey } from "../bridge/stateKeys.ts";
import { hostText } from "../bridge/strings.ts";
import type { SavedView } from "./description.ts";
import type { Viewport } from "./engine/Viewport.ts";
import type { Model } from "./Model.ts";
import { loadModel, type ModelId, modelIds, modelOfView } from "./models.ts";
import { session } from "./session.ts";
import { viewports } from "./viewports.ts";

/** Its message is for people. All others are none of their business. */
export class ViewError extends Error {}

/** What has become of an opening while it waited: a newer one has overtaken it, or the view or the model was closed. */
export type Fate = "wanted" | "overtaken" | "closed";

const noView = -1;
const modelNameKey = "VylMapsApp.UiState.ModelName";
/** Nobody waits for ever. What comes later is there for the next opening. In milliseconds. */
const patience = 60_000;

/** The model whose project the layer has heard of. */
let announced: Model | null = null;

async function findView(viewId: number | string | null): Promise<{ model: Model; view: SavedView }> {
  const id = Number(viewId ?? noView);
  const modelId = id === noView ? (session.model?.description.id ?? modelIds[0]) : modelOfView(id);
  if (!modelId) throw new ViewError(hostText("noSuchView"));
  const model = await loadModel(modelId as ModelId);
  const view = id === noView ? model.description.views[0] : model.view(id);
  if (!view) throw new ViewError(hostText("noSuchView"));
  return { model, view };
}

const late = () =>
  new Promise<never>((_, reject) =>
    setTimeout(() => reject(new ViewError(hostText("viewUnreachable"))), patience),
  );

/** Without a number the first view of the open model. The viewport may have to be made first. */
export async function openView(
  viewId: number | string | null,
  getViewport: () => Promise<Viewport>,
  fate: () => Fate = () => "wanted",
): Promise<void> {
  let viewport: Viewport | null = null;
  try {
    const finding = findView(viewId);
    const all = Promise.all([getViewport().then((made) => (viewport = made)), finding]);
    const [ready, { model, view }] = await Promise.race([all, late()]);
    if (fate() !== "wanted") return uncover(fate());
    ready.picture.prepare();
    session.show(model);
    ready.show(model, view);
  } catch (error) {
    if (fate() !== "wanted") return uncover(fate());
    if (!(error instanceof ViewError)) logFailure("Opening a view", error);
    sendSignal("Orvendel.Message.StopSpinner");
    tellFailure(error instanceof ViewError ? error.message : hostText("viewUnreachable"));
    // There is nothing behind the message to go back to.
    if (!(viewport as Viewport | null)?.isOpen) sendSignal("Orvendel.Message.ModelExpired");
  }
}

/** Nobody else does it when all was closed meanwhile. A newer opening tells when it has a picture itself. */
function uncover(fate: Fate): void {
  if (fate === "closed") sendSignal("Orvendel.Message.StopSpinner");
}

/** Before the first picture. */
export function tellOpened({ index }: Viewport, view: SavedView): void {
  appState.set(viewportOpenKey, true);
  viewports.onOpened(view);
  sendSignal("MobileVyl.Message.ViewOpened", { viewIndex: index, viewId: String(view.id) });
}

/** With the first picture. */
export function tellDrawn(model: Model): void {
  if (announced !== model) {
    announced = model;
    // The pages that lead to a model have given it their name; one that the address opens has its own.
    if (!appState.get(modelNameKey)) appState.set(modelNameKey, model.description.name);
    appState.set("VylMapsApp.UiState.ProjectState", 2);
    sendSignal("MVC.UiState.ProjectState.Changed");
    sendSignal("MVC.UiState.ProjectName.Changed");
  }
  sendSignal("Orvendel.Message.StopSpinner");
}

export function tellClosed({ index }: Viewport): void {
  appState.set(
    viewportOpenKey,
    [...viewports.all].some((viewport) => viewport.isOpen),
  );
  if (!session.model) announced = null;
  sendSignal("MobileVyl.Message.ViewClosed", { viewIndex: index });
}

export function tellFailure(message: string): void {
  sendSignal("Orvendel.Message.Alert", { title: "Orvendel", message });
}
