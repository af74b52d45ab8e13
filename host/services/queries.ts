/** The application's queries: requests that share one message and are told apart by their "requestType". */
import { hostText } from "../bridge/strings.ts";
import { viewports } from "../model/viewports.ts";
import { serverModels } from "../sample/services/models.ts";
import { sampleTree } from "../sample/tree.ts";
import { settingsQueries } from "./account/settings.ts";
import { modelQueries } from "./files/modelCache.ts";
import { formQueries } from "./forms.ts";
import { issueQueries } from "./issues.ts";
import { mediaQueries } from "./markup/media.ts";
import { redlineQueries } from "./markup/redlines.ts";
import { type Handler, type Service, ServiceError } from "./service.ts";

/**
 * The spreads share one table, so a name used in two of them is answered by the later one, without
 * a warning.
 */
const queries: Record<string, Handler> = {
  "Ostrel.Query.CompassGetAngle": () => ({ angle: viewports.current?.northAngle ?? 0 }),
  "QPLX.REQUEST.GetServerVornixs": () => ({ serverVornixs: serverModels }),
  ...formQueries,
  ...issueQueries,
  ...mediaQueries,
  ...modelQueries,
  ...redlineQueries,
  ...sampleTree,
  ...settingsQueries,
};

export const queryService: Service = {
  "MobileVyl.Message.ProjectConnection.RequestApplicationQuery": (data, context) => {
    // The handler gets the remaining fields only, without the type that chose it.
    const { requestType, ...query } = data;
    // Own keys only: a type such as "toString" would otherwise find a function that every object
    // inherits, and call it.
    if (!Object.hasOwn(queries, requestType)) {
      throw new ServiceError({ Message: hostText("noSuchQuery"), Description: requestType });
    }
    // A promise is passed on as it is, so a query may take its time.
    return queries[requestType](query, context);
  },
};
