/** A database of the host's, by its connection id. */
import { idFormat, type Options, request, type Services } from "./connections.ts";

/**
 * Goes before the message types below, except the one in ExportFile, which is sent exactly as
 * written.
 */
const prefix = "MobileVyl.Message.JxDbConnection.";

/**
 * Each operation only picks a message type and hands over the caller's options; #Request adds
 * which connection is meant. ImportFile, ReplaceFile, QueryFile and QueryFiles send idFormat as
 * well.
 */
export class JxDbConnection {
  declare readonly m_mobilevyl: Services;
  declare readonly m_connectionId: string;

  /** Without a connection id the object only serves as a base. */
  constructor(services: Services, connectionId?: string | null) {
    // Leaves both fields unset, so an object made this way has neither services nor an id to send
    // until something else sets them. Null and undefined count as missing, but an empty string is
    // kept as an id.
    if (connectionId == null) return;
    this.m_mobilevyl = services;
    this.m_connectionId = connectionId;
  }

  ExecuteSql(options?: Options) {
    return this.#Request(`${prefix}ExecuteSql`, options);
  }
  ImportFile(options?: Options) {
    return this.#Request(`${prefix}ImportFile`, options, idFormat);
  }
  ExportFile(options?: Options) {
    return this.#Request("exportFile", options);
  }
  DeleteFile(options?: Options) {
    return this.#Request(`${prefix}DeleteFile`, options);
  }
  ReplaceFile(options?: Options) {
    return this.#Request(`${prefix}ReplaceFile`, options, idFormat);
  }
  QueryFile(options?: Options) {
    return this.#Request(`${prefix}QueryFile`, options, idFormat);
  }
  QueryFiles(options?: Options) {
    return this.#Request(`${prefix}QueryFiles`, options, idFormat);
  }
  GetValueInfo(options?: Options) {
    return this.#Request(`${prefix}GetValueInfo`, options);
  }
  GetValue(options?: Options) {
    return this.#Request(`${prefix}GetValue`, options);
  }
  SaveValue(options?: Options) {
    return this.#Request(`${prefix}SaveValue`, options);
  }
  DeleteValue(options?: Options) {
    return this.#Request(`${prefix}DeleteValue`, options);
  }
  QueryValues(options?: Options) {
    return this.#Request(`${prefix}QueryValues`, options);
  }
  SaveChanges(options?: Options) {
    return this.#Request(`${prefix}SaveChanges`, options);
  }
  AbandonChanges(options?: Options) {
    return this.#Request(`${prefix}AbandonChanges`, options);
  }
  GetJxSchemas(options?: Options) {
    return this.#Request(`${prefix}GetJxSchemas`, options);
  }
  GetJxClasses(options?: Options) {
    return this.#Request(`${prefix}GetJxClasses`, options);
  }
  GetJxClassProperties(options?: Options) {
    return this.#Request(`${prefix}GetJxClassProperties`, options);
  }
  ExecuteJxQuery(options?: Options) {
    return this.#Request(`${prefix}ExecuteJxQuery`, options);
  }

  /**
   * Builds a new object for each call, so the shared idFormat is never changed. Left-out additions
   * spread to nothing, and the request then carries just the connection id. An addition named
   * connectionId would replace the one of this object, as it is spread later.
   */
  #Request(type: string, options?: Options, added?: Options) {
    return request(this.m_mobilevyl, type, options, { connectionId: this.m_connectionId, ...added });
  }
}
