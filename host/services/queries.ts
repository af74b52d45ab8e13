/** The application's queries: requests that share one message and are told apart by their "requestType". */
import { session } from "../model/session.ts";
import { exportViews } from "../model/thumbnails.ts";
import { viewports } from "../model/viewports.ts";
import { sampleTree } from "../sample/tree.ts";
import { modelQueries } from "./modelCache.ts";
import { type Handler, type Service, ServiceError } from "./service.ts";
import { settingsQueries } from "./settings.ts";

const queries: Record<string, Handler> = {
  "Ostrel.Query.CompassGetAngle": () => ({ angle: viewports.current?.northAngle ?? 0 }),
  ...modelQueries,
  ...sampleTree,
  ...settingsQueries,
};

export const queryService: Service = {
  /** Pictures go where the layer wants them, as long as that is a folder of the device's user. */
  "MobileVyl.Message.ProjectConnection.RequestViewList": async ({ exportDirectory }) => {
    const { model } = session;
    if (!model) throw new ServiceError({ Message: "No model is open." });
    const folder = /^(file:\/\/)?(\/device\/.*?)\/*$/.exec(exportDirectory ?? "")?.[2];
    const paths = await exportViews(model, folder);
    const viewList = model.description.views.map(({ id, name }) => {
      const path = paths.get(id);
      return { id: String(id), name, ...(path && { thumbnailFileName: `file://${path}` }) };
    });
    return { viewList };
  },

  "MobileVyl.Message.ProjectConnection.RequestApplicationQuery": (data, context) => {
    const { requestType, ...query } = data;
    if (!Object.hasOwn(queries, requestType)) {
      throw new ServiceError({ Message: "This host doesn't answer the query.", Description: requestType });
    }
    return queries[requestType](query, context);
  },
};
