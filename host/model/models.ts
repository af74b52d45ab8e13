/** The sample models, by their ids and by the files that lead to them. A model is made when it is first asked for. */
import type { ModelDescription } from "./description.ts";
import { Model } from "./Model.ts";

const descriptions: Record<ModelId, () => Promise<ModelDescription>> = {
  street: async () => (await import("./samples/harbourStreet.ts")).harbourStreet,
  pumpHouse: async () => (await import("./samples/pumpHouse.ts")).pumpHouse,
  plant: async () => (await import("./samples/plant.ts")).plant,
};

export type ModelId = "street" | "pumpHouse" | "plant";
export const modelIds = Object.keys(descriptions) as ModelId[];

const models = new Map<ModelId, Promise<Model>>();

export function loadModel(id: ModelId): Promise<Model> {
  let model = models.get(id);
  if (!model) {
    model = descriptions[id]().then((description) => new Model(description));
    models.set(id, model);
    // The next one who asks tries again.
    model.catch(() => models.delete(id));
  }
  return model;
}

/** Which model has the view of that number: those of the first begin with 101, those of the second with 201. */
export const modelOfView = (viewId: number): ModelId | undefined => modelIds[Math.floor(viewId / 100) - 1];

/** By words in the file's name. */
const files: [RegExp, ModelId][] = [
  [/street|site|quay|harbour/i, "street"],
  [/rack|loop|plant/i, "plant"],
];

/** Which model a file holds. Every file of the sample projects leads to one. */
export function modelOfFile(path: string): ModelId {
  const name = path.split(/[\\/]/).pop() as string;
  return files.find(([words]) => words.test(name))?.[1] ?? "pumpHouse";
}
