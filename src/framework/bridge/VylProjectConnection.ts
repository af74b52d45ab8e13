/** The open project: its views and models, and the application's queries. */
import { idFormat, type Options, pathFormat, request, type Services } from "./connections.ts";
import { JxDbConnection } from "./JxDbConnection.ts";

const prefix = "MobileVyl.Message.ProjectConnection.";

export class VylProjectConnection extends JxDbConnection {
  constructor(services: Services) {
    super(services, "*");
  }

  /** The application's general query channel: the type names the query, its arguments travel beside it. */
  RequestApplicationQuery(requestType: string, requestObj?: Options) {
    const added = { requestType, ...idFormat };
    return request(this.m_mobilevyl, `${prefix}RequestApplicationQuery`, requestObj, added);
  }
  RequestViewList(options?: Options) {
    return request(this.m_mobilevyl, `${prefix}RequestViewList`, options, { ...idFormat, ...pathFormat });
  }
  RequestProjectInfo(options?: Options) {
    return request(this.m_mobilevyl, `${prefix}RequestProjectInfo`, options, idFormat);
  }
  RequestViewThumbnail(options?: Options) {
    return request(this.m_mobilevyl, `${prefix}RequestViewThumbnail`, options, {});
  }
  RequestModelList(options?: Options) {
    return request(this.m_mobilevyl, `${prefix}RequestModelList`, options, idFormat);
  }
  OpenMarkup(options?: Options) {
    return request(this.m_mobilevyl, `${prefix}OpenMarkup`, options);
  }
}
