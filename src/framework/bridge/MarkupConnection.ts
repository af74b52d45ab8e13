/** The markup (redline) files of the open model. */
import { idFormat, type Options, request, type Services } from "./connections.ts";

const prefix = "MobileVyl.Message.MarkupConnection.";

/**
 * Passes each call on as one request and keeps no record of which redline is open.
 */
export class MarkupConnection {
  readonly m_mobilevyl: Services;

  constructor(services: Services) {
    this.m_mobilevyl = services;
  }

  /**
   * Sends CloseMarkup without options, a different message from that of CloseRedline.
   */
  Close() {
    return request(this.m_mobilevyl, `${prefix}CloseMarkup`);
  }
  CreateRedline(options?: Options) {
    return request(this.m_mobilevyl, `${prefix}CreateRedline`, options);
  }
  OpenRedline(options?: Options) {
    return request(this.m_mobilevyl, `${prefix}OpenRedline`, options);
  }
  CloseRedline(options?: Options) {
    return request(this.m_mobilevyl, `${prefix}CloseRedline`, options);
  }
  /**
   * The one request here that adds idFormat to the caller's options.
   */
  RequestRedlineList(options?: Options) {
    return request(this.m_mobilevyl, `${prefix}RequestRedlineList`, options, idFormat);
  }
}
