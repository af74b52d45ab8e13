/** What the layer asks of the open model's project: its views and its models. */
import type { Model } from "../../model/Model.ts";
import { loadModel, modelIds } from "../../model/models.ts";
import { session } from "../../model/session.ts";
import { exportViews } from "../../model/thumbnails.ts";
import { viewports } from "../../model/viewports.ts";
import { modelWithoutViews } from "../../sample/services/models.ts";
import type { Service } from "../service.ts";
import { openedFile, openFile } from "./modelCache.ts";

/** Screens that are looked at by themselves get the first one. */
async function currentModel(): Promise<Model> {
  await viewports.opened;
  return session.model ?? (await loadModel(modelIds[0]));
}

const project = "MobileVyl.Message.ProjectConnection.";

export const openProjectService: Service = {
  /** By an address or a path. */
  "MobileVyl.Message.OpenProject": ({ fileName }, context) => openFile(String(fileName), context),
  /** Pictures go where the layer wants them, as long as that is a folder of the device's user. */
  [`${project}RequestViewList`]: async ({ exportDirectory }, context) => {
    if (openedFile(context) === modelWithoutViews) return { viewList: [] };
    const model = await currentModel();
    const folder = /^(file:\/\/)?(\/device\/.*?)\/*$/.exec(exportDirectory ?? "")?.[2];
    const paths = await exportViews(model, folder);
    const viewList = model.description.views.map(({ id, name }) => {
      const path = paths.get(id);
      return { id: String(id), name, ...(path && { thumbnailFileName: `file://${path}` }) };
    });
    return { viewList };
  },
  [`${project}RequestModelList`]: () => {
    const { id, name } = session.model?.description ?? {};
    return { modelList: id ? [{ id, name }] : [] };
  },
};
