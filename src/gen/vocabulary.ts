/** The names of the app's messages as a type: where a text has it, the compiler finds a mistyped one. */
import type * as messages from "./messages.ts";

/** Those that have no constant in the table. */
type OtherMessage =
  | "MVC.Command.ZOV.ShowInfoPane"
  | "ZOV.Message.Signal.CoordinatesChanged"
  | "ZOV.Message.Signal.InspectionPushed"
  | "ZOV.Message.Signal.ServerDataPulled"
  | "DisplayImage"
  | "ReturnDownloadedAttachment"
  | "Orvendel.Message.TempRedlineFileCreated"
  | "Ostrel.Message.Zendry.SignIn_Failed"
  | "Ostrel.Message.Zendry.SignIn_Succeeded"
  | "Ostrel.Message.Zendry.SignOut_Succeeded"
  | "VornixCache.Message.DocsDirChanged"
  | "VornixCache.Message.ExtractFailed"
  | "VornixCache.Message.ExtractProgress"
  | "VornixCache.Message.FileExtracted"
  | "VornixCache.Message.ProjectThumbnailExportSucceded"
  | "ZendrySpaces.Message.EulaStatus";

export type AppMessage = (typeof messages)[keyof typeof messages] | OtherMessage;
