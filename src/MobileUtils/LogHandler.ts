/** The host's logs. */
import { BaseHandler, type Callbacks } from "./BaseHandler.ts";

export class LogHandler extends BaseHandler {
  ExportLogs(...callbacks: Callbacks) {
    return this._Request("MU.LogHandler.ExportLogs", {}, ...callbacks);
  }
  /**
   * One request switches in both directions; the flag has the same name as the request's last
   * part.
   */
  EnableDetailedLogging(enable: boolean, ...callbacks: Callbacks) {
    return this._Request(
      "MU.LogHandler.EnableDetailedLogging",
      { EnableDetailedLogging: enable },
      ...callbacks,
    );
  }
  /**
   * The setting isn't kept here, so each call asks the host.
   */
  IsDetailedLoggingEnabled(...callbacks: Callbacks) {
    return this._Request("MU.LogHandler.IsDetailedLoggingEnabled", {}, ...callbacks);
  }
}
