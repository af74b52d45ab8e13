/**
 * The clients of all utility services, by the names under which hosts' scripts find them:
 * `new FormsHandler(Messenger.global)`.
 */
export { AboutHandler } from "./AboutHandler.ts";
export { BaseHandler } from "./BaseHandler.ts";
export { CompletionsRepoHandler } from "./CompletionsRepoHandler.ts";
export { CustomFileImportHandler } from "./CustomFileImportHandler.ts";
export { FavoritesHandler } from "./FavoritesHandler.ts";
export { FileHandler } from "./FileHandler.ts";
export { FileImportHandler } from "./FileImportHandler.ts";
export { FileOperationsHandler } from "./FileOperationsHandler.ts";
export { FormsHandler } from "./FormsHandler.ts";
export { FormsTileHandler } from "./FormsTileHandler.ts";
export { KqFormsTileHandler } from "./KqFormsTileHandler.ts";
export { LogHandler } from "./LogHandler.ts";
export { MapMarkersHandler } from "./MapMarkersHandler.ts";
export { NavigationHandler } from "./NavigationHandler.ts";
export { OpenMtLinkHandler } from "./OpenMtLinkHandler.ts";
export { ProjectHandler } from "./ProjectHandler.ts";
export { ProxySettingsHandler } from "./ProxySettingsHandler.ts";
export { PunchItemHandler } from "./PunchItemHandler.ts";
export { RefreshHandler } from "./RefreshHandler.ts";
export { RepositoryShortcutHandler } from "./RepositoryShortcutHandler.ts";
export { RSSFeedHandler } from "./RSSFeedHandler.ts";
export { SearchHandler } from "./SearchHandler.ts";
export { TaskManagerHandler } from "./TaskManagerHandler.ts";
export { TasksHandler } from "./TasksHandler.ts";
export { VylProjectFileHandler } from "./VylProjectFileHandler.ts";
export { WorkflowStateHandler } from "./WorkflowStateHandler.ts";
export { WorkPackageHandler } from "./WorkPackageHandler.ts";
export { ZendryFormsHandler } from "./ZendryFormsHandler.ts";
export { ZendryHandler } from "./ZendryHandler.ts";
export { ZendrySignInHandler } from "./ZendrySignInHandler.ts";
