/** The open model's scene, which all viewports draw from. Made when the first of them needs it. */
import type { Model } from "../Model.ts";
import { session } from "../session.ts";
import { Finder } from "./Finder.ts";
import { ModelScene } from "./ModelScene.ts";

let shared: { scene: ModelScene; finder: Finder } | null = null;

export function sceneOf(model: Model): { scene: ModelScene; finder: Finder } {
  // Viewports of one model share this pair, so none of them may dispose of it.
  if (shared?.scene.model === model) return shared;
  shared?.scene.dispose();
  const scene = new ModelScene(model);
  // Changes made before there was a scene passed the listener below unheard, so a new one is
  // painted with the present state.
  scene.paint(session.highlights.values(), session.selected);
  shared = { scene, finder: new Finder(scene) };
  return shared;
}

session.onChange((change) => {
  if (!shared) return;
  // A new model's scene isn't made here but at the next `sceneOf`.
  if (change === "model" && session.model !== shared.scene.model) {
    shared.scene.dispose();
    shared = null;
  } else if (change !== "display") {
    shared.scene.paint(session.highlights.values(), session.selected);
  }
});
