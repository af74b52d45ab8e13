/**
 * The words that the layer and the host's utility services share, as types: where a text has one of them, the compiler
 * finds a mistyped name. Everywhere else the constants serve.
 */
import type * as keys from "./gen/keys.ts";
import type * as messages from "./gen/messages.ts";

/**
 * Names that the generated table lacks. Whoever needs another one adds it here; the services answer all of them alike,
 * whatever they begin with.
 */
type OtherMessageName =
  | "GetLoginUrl"
  | "GetRSSData"
  | "MU.FormsHandler.DoneWithSaving"
  | "MU.FormsHandler.DoneWithoutSaving"
  | "MU.FormsHandler.SetForm"
  | "MU.FormsHandler.SetTemplate"
  | "MU.WorkPackageHandler.GetLinkedObjects";

/** The same for members. */
type OtherKey =
  | "CheckSheetId"
  | "FormId"
  | "HostClassInfo"
  | "SystemCode"
  | "TagCode"
  | "TaskAction"
  | "TaskFunction"
  | "TaskState"
  | "dataSource";

export type MessageName = (typeof messages)[keyof typeof messages] | OtherMessageName;

/** A member of the records that travel. */
export type Key = (typeof keys)[keyof typeof keys] | OtherKey;

/** What a request carries. Members whose value is undefined stay behind, null travels. */
export type Payload = { [K in Key]?: unknown };
