/**
 * The names of the requests and signals of the host's utility services. The host compares them letter by letter, so
 * the irregular ones stay as they are.
 */

export const MU_MSG_AboutHandler_GetInfo = "MU.AboutHandler.GetInfo";
export const MU_MSG_AboutHandler_DataCollectionOn = "MU.AboutHandler.DataCollectionOn";
export const MU_MSG_AboutHandler_DataCollectionOff = "MU.AboutHandler.DataCollectionOff";

export const MU_MSG_CompletionsRepoHandler_GetRepos = "MU.CompletionsRepoHandler.GetRepos";
export const MU_MSG_CompletionsRepoHandler_SetupRepos = "MU.CompletionsRepoHandler.SetupRepos";
export const MU_MSG_CompletionsRepoHandler_UpdateRepositoryForms =
  "MU.CompletionsRepoHandler.UpdateRepository";
export const MU_MSG_CompletionsRepoHandler_UpdateSchemas = "MU.CompletionsRepoHandler.UpdateSchemas";
export const MU_MSG_CompletionsRepoHandler_GetRepoSystemHierarchy =
  "MU.CompletionsRepoHandler.GetRepoSystemHierarchy";

export const MU_MSG_CustomFileImportHandler_ImportFilesWithHostClass =
  "MU.CustomFileImportHandler.ImportFilesWithHostClass";
export const MU_MSG_CustomFileImportHandler_SyncImportedFile = "MU.CustomFileImportHandler.SyncImportedFile";
export const MU_MSG_CustomFileImportHandler_SyncAllImportedFiles =
  "MU.CustomFileImportHandler.SyncAllImportedFiles";
export const MU_MSG_CustomFileImportHandler_SyncLinkedObjects =
  "MU.CustomFileImportHandler.SyncLinkedObjects";
export const MU_MSG_CustomFileImportHandler_DeleteCacheFile = "MU.CustomFileImportHandler.DeleteCacheFile";
export const MU_MSG_CustomFileImportHandler_GetAttachedFiles = "MU.CustomFileImportHandler.GetAttachedFiles";
export const MU_MSG_CustomFileImportHandler_GetAttachmentHostClass =
  "MU.CustomFileImportHandler.GetAttachmentHostClass";

export const MU_MSG_FavoritesHandler_GetFavorites = "MU.FavoritesHandler.GetFavorites";
export const MU_MSG_FavoritesHandler_AddFavorite = "MU.FavoritesHandler.AddFavorite";
export const MU_MSG_FavoritesHandler_RemoveFavorite = "MU.FavoritesHandler.RemoveFavorite";
export const MU_MSG_FavoritesHandler_CancelFavorite = "MU.FavoritesHandler.CancelFavorite";

export const MU_MSG_FileHandler_GetFileInfo = "MU.FileHandler.GetFileInfo";
export const MU_MSG_FileHandler_GetTrackableFileName = "MU.FileHandler.GetTrackableFileName";
export const MU_MSG_FileHandler_FindInstanceByTrackableFileName =
  "MU.FileHandler.FindInstanceByTrackableFileName";
export const MU_MSG_FileHandler_GetWorkingDirectory = "MU.FileHandler.GetWorkingDirectory";
export const MU_MSG_FileHandler_RetrieveFile = "MU.FileHandler.RetrieveFile";
export const MU_MSG_FileHandler_CancelRetrieveFile = "MU.FileHandler.CancelRetrieveFile";
export const MU_MSG_FileHandler_CancelCurrentRetrieveFile = "MU.FileHandler.CancelCurrentRetrieveFile";

export const MU_MSG_FileImportHandler_ImportFiles = "MU.FileImportHandler.ImportFile";
export const MU_MSG_FileImportHandler_ImportAndSyncOnlyFiles = "MU.FileImportHandler.ImportAndSyncOnlyFiles";
export const MU_MSG_FileImportHandler_ResolveIssues = "MU.FileImportHandler.ResolveIssues";
export const MU_MSG_FileImportHandler_SyncFiles = "MU.FileImportHandler.SyncFiles";
export const MU_MSG_FileImportHandler_NoImportIssues = "MU.FileImportHandler.NoImportIssues";
export const MU_MSG_FileImportHandler_NoSyncIssues = "MU.FileImportHandler.NoSyncIssues";

export const MU_MSG_FileOperationsHandler_GetCurrentlyUploadingList =
  "MU.FileOperationsHandler.GetCurrentlyUploadingList";
export const MU_MSG_FileOperationsHandler_NewFolder = "MU.FileOperationsHandler.NewFolder";
export const MU_MSG_FileOperationsHandler_CreateVersion = "MU.FileOperationsHandler.CreateVersion";
export const MU_MSG_FileOperationsHandler_CheckOut = "MU.FileOperationsHandler.CheckOut";
export const MU_MSG_FileOperationsHandler_CheckIn = "MU.FileOperationsHandler.CheckIn";
export const MU_MSG_FileOperationsHandler_GetCheckInSettings = "MU.FileOperationsHandler.GetCheckInSettings";
export const MU_MSG_FileOperationsHandler_UpdateServerCopy = "MU.FileOperationsHandler.UpdateServerCopy";
export const MU_MSG_FileOperationsHandler_Free = "MU.FileOperationsHandler.Free";
export const MU_MSG_FileOperationsHandler_GetCheckedOutList = "MU.FileOperationsHandler.GetCheckedOutList";
export const MU_MSG_FileOperationsHandler_Delete = "MU.FileOperationsHandler.Delete";
export const MU_MSG_FileOperationsHandler_Copy = "MU.FileOperationsHandler.Copy";
export const MU_MSG_FileOperationsHandler_Paste = "MU.FileOperationsHandler.Paste";
export const MU_MSG_FileOperationsHandler_UpdateCheckedOutFile =
  "MU.FileOperationsHandler.UpdateCheckedOutFile";
export const MU_MSG_FileOperationsHandler_GetRenameFields = "MU.FileOperationsHandler.GetRenameFields";
export const MU_MSG_FileOperationsHandler_Rename = "MU.FileOperationsHandler.Rename";

export const MU_MSG_FormsHandler_GetCachedFormsDefs = "MU.FormsHandler.GetCachedFormsDefs";
export const MU_MSG_FormsHandler_GetServerAndCachedForms = "MU.FormsHandler.GetServerAndCachedForms";
export const MU_MSG_FormsHandler_GetServerAndCachedFormsWithServerPriority =
  "MU_FormsHandler.GetServerAndCachedFormsWithServerPriority";
export const MU_MSG_FormsHandler_GetServerAndCachedFormsWithCachedPriority =
  "MU_FormsHandler.GetServerAndCachedFormsWithCachedPriority";
export const MU_MSG_FormsHandler_GetTemplates = "MU.FormsHandler.GetTemplates";
export const MU_MSG_FormsHandler_CreateNewForm = "MU.FormsHandler.CreateNewForm";
export const MU_MSG_FormsHandler_OpenNewForm = "MU.FormsHandler.OpenNewForm";
export const MU_MSG_FormsHandler_OpenExistingForm = "MU.FormsHandler.OpenExistingForm";
export const MU_MSG_FormsHandler_GetRelatedForms = "MU.FormsHandler.GetRelatedForms";
export const MU_MSG_FormsHandler_GetRelationships = "MU.FormsHandler.GetRelationships";
export const MU_MSG_FormsHandler_OpenExistingFormWithId = "MU.FormsHandler.OpenExistingFormWithId";
export const MU_MSG_FormsHandler_CloseForm = "MU.FormsHandler.CloseForm";
export const MU_MSG_FormsHandler_CloseWithoutSavingForm = "MU.FormsHandler.CloseWithoutSavingForm";
export const MU_MSG_FormsHandler_Delete = "MU.FormsHandler.Delete";
export const MU_MSG_FormsHandler_IsFormsCapable = "MU.FormsHandler.IsFormsCapable";
export const MU_MSG_FormsHandler_SyncAllToServer = "MU.FormsHandler.SyncAllToServer";
export const MU_MSG_FormsHandler_SyncFormToServer = "MU.FormsHandler.SyncFormToServer";

export const MU_MSG_FormsTileHandler_SyncSelectedForms = "MU.FormsTileHandler.SyncSelectedForms";
export const MU_MSG_FormsTileHandler_GetZendryForms = "MU.FormsTileHandler.GetZendryForms";
export const MU_MSG_FormsTileHandler_AssociateSelectedForms = "MU.FormsTileHandler.AssociateSelectedForms";
export const MU_MSG_FormsTileHandler_RefreshTile = "MU.FormsTileHandler.RefreshTile";
export const MU_MSG_FormsTileHandler_LocalFormsCount = "MU.FormsTileHandler.GetLocalFormsCount";
export const MU_MSG_FormsTileHandler_CacheForm = "MU.FormsTileHandler.CacheForm";
export const MU_MSG_FormsTileHandler_RefreshUI = "MU.FormsTileHandler.RefreshUI";

export const MU_MSG_KqFormsTileHandler_GetFormsTile = "MU.KqFormsTileHandler.GetFormsTile";
export const MU_MSG_KqFormsTileHandler_SetupFormsTile = "MU.KqFormsTileHandler.SetupFormsTile";
export const MU_MSG_KqFormsTileHandler_GetAllLocalForms = "MU.KqFormsTileHandler.GetAllLocalForms";
export const MU_MSG_KqFormsTileHandler_SyncAllLocalForms = "MU.KqFormsTileHandler.SyncAllLocalForms";

export const MU_MSG_LogHandler_ExportLogs = "MU.LogHandler.ExportLogs";
export const MU_MSG_LogHandler_EnableDetailedLogging = "MU.LogHandler.EnableDetailedLogging";
export const MU_MSG_LogHandler_IsDetailedLoggingEnabled = "MU.LogHandler.IsDetailedLoggingEnabled";

export const MU_MSG_MapMarkersHandler_MapMarkers = "MU.MapMarkersHandler.MapMarkers";
export const MU_MSG_MapMarkersHandler_MapMarkersData = "MU.MapMarkersHandler.MapMarkersData";
export const MU_MSG_MapMarkersHandler_MapMarkerProperties = "MU.MapMarkersHandler.MapMarkerProperties";
export const MU_MSG_MapMarkersHandler_MapMarkerItem = "MU.MapMarkersHandler.MapMarkerItem";
export const MU_MSG_MapMarkersHandler_Geocode = "MU.MapMarkersHandler.Geocode";

export const MU_MSG_NavigationHandler_GetMainAction = "MU.NavigationHandler.GetMainAction";
export const MU_MSG_NavigationHandler_GetItemActions = "MU.NavigationHandler.GetItemActions";
export const MU_MSG_NavigationHandler_GetDetailsAction = "MU.NavigationHandler.GetDetailsAction";
export const MU_MSG_NavigationHandler_GetNavigation = "MU.NavigationHandler.GetNavigation";
export const MU_MSG_NavigationHandler_GetNavigationTabs = "MU.NavigationHandler.GetNavigationTabs";
export const MU_MSG_NavigationHandler_GetNavigationItem = "MU.NavigationHandler.GetNavigationItem";
export const MU_MSG_NavigationHandler_RefreshNavigation = "MU.NavigationHandler.RefreshNavigation";
export const MU_MSG_NavigationHandler_GetDetailsTabs = "MU.NavigationHandler.GetDetailsTabs";
export const MU_MSG_NavigationHandler_GetDetailsTabData = "MU.NavigationHandler.GetDetailsTabData";
export const MU_MSG_NavigationHandler_GetItemRepositoryInfo = "MU.NavigationHandler.GetItemRepositoryInfo";

export const MU_MSG_OpenMtLinkHandler_OpenLink = "MU.OpenMtLinkHandler.OpenLink";
export const MU_MSG_OpenMtLinkHandler_GetRepositoryIdsFromLink =
  "MU.OpenMtLinkHandler.GetRepositoryIdsFromLink";

export const MU_SIGNAL_ProgressHandler_Progress = "MU.ProgressHandler.Progress";
export const MU_SIGNAL_ProgressHandler_BackgroundTaskInProgress = "MU.ProgressHandler.TaskInProgress";
export const MU_SIGNAL_ProgressHandler_BackgroundTaskFinished = "MU.ProgressHandler.TaskFinished";

export const MU_MSG_ProjectHandler_GetProjects = "MU.ProjectHandler.GetProjects";
export const MU_MSG_ProjectHandler_SetActiveProject = "MU.ProjectHandler.SetActiveProject";
export const MU_MSG_ProjectHandler_GetActiveProject = "MU.ProjectHandler.GetActiveProject";
export const MU_MSG_ProjectHandler_SyncActiveProjectInfoIfNeeded =
  "MU.ProjectHandler.SyncActiveProjectInfoIfNeeded";
export const MU_MSG_ProjectHandler_GetFavorites = "MU.ProjectHandler.GetFavorites";
export const MU_MSG_ProjectHandler_FavoriteProject = "MU.ProjectHandler.FavoriteProject";
export const MU_MSG_ProjectHandler_UnfavoriteProject = "MU.ProjectHandler.UnfavoriteProject";
export const MU_MSG_ProjectHandler_GetRecents = "MU.ProjectHandler.GetRecents";
export const MU_MSG_ProjectHandler_AddRecent = "MU.ProjectHandler.AddRecent";
export const MU_MSG_ProjectHandler_GetProjectLocation = "MU.ProjectHandler.ProjectLocation";
export const MU_MSG_ProjectHandler_GetFullProjectInfo = "MU.ProjectHandler.GetFullProjectInfo";
export const MU_MSG_ProjectHandler_CancelSearchProjects = "MU.ProjectHandler.CancelSearchProjects";
export const MU_MSG_ProjectHandler_SyncProjects = "MU.ProjectHandler.SyncProjects";
export const MU_MSG_ProjectHandler_ActiveProjectChanged = "MU.ProjectHandler.ActiveProjectChanged";
export const MU_MSG_ProjectHandler_GetFolvaneUrl = "MU.ProjectHandler.GetFolvaneUrl";
export const MU_MSG_ProjectHandler_GetPrevaneUrl = "MU.ProjectHandler.GetPrevaneUrl";
export const MU_MSG_ProjectHandler_GetSectionsToggleStatus = "MU.ProjectHandler.GetSectionsToggleStatus";
export const MU_MSG_ProjectHandler_ToggleSection = "MU.ProjectHandler.ToggleSection";

export const MU_MSG_ProxySettingsHandler_SaveSettings = "MU.ProxySettingsHandler.SaveSettings";
export const MU_MSG_ProxySettingsHandler_LoadSettings = "MU.ProxySettingsHandler.LoadSettings";
export const MU_MSG_ProxySettingsHandler_TestSettings = "MU.ProxySettingsHandler.TestSettings";

export const MU_MSG_PunchItemHandler_HandleCreatePItemsForFailedCheckSheetQuestions =
  "MU.PunchItemHandler.HandleCreatePItemsForFailedCheckSheetQuestions";
export const MU_MSG_PunchItemHandler_HandleGetPunchItemForms = "MU.PunchItemHandler.HandleGetPunchItemForms";
export const MU_MSG_PunchItemHandler_HandleGetPunchItemFormsForParent =
  "MU.PunchItemHandler.HandleGetPunchItemFormsForParent";
export const MU_MSG_PunchItemHandler_HandleRefreshPunchItemsForParent =
  "MU.PunchItemHandler.HandleRefreshPunchItemsForParent";
export const MU_MSG_PunchItemHandler_HandleSyncPunchItemToServer =
  "MU.PunchItemHandler.HandleSyncPunchItemToServer";
export const MU_MSG_PunchItemHandler_HandleSyncCheckSheetPunchItemsToServer =
  "MU.PunchItemHandler.HandleSyncCheckSheetPunchItemsToServer";
export const MU_MSG_PunchItemHandler_HandleSyncAllLocalPunchItemsToServer =
  "MU.PunchItemHandler.HandleSyncAllLocalPunchItemsToServer";

export const MU_MSG_RefreshHandler_RefreshViewCache = "MU.RefreshHandler.RefreshViewCache";
export const MU_MSG_RefreshHandler_RefreshUI = "MU.RefreshHandler.RefreshUI";

export const MU_MSG_RepositoryShortcutHandler_GetShortcuts = "MU.RepositoryShortcutHandler.GetShortcuts";
export const MU_MSG_RepositoryShortcutHandler_GetShortcut = "MU.RepositoryShortcutHandler.GetShortcut";
export const MU_MSG_RepositoryShortcutHandler_CreateShortcut = "MU.RepositoryShortcutHandler.CreateShortcut";
export const MU_MSG_RepositoryShortcutHandler_UpdateShortcut = "MU.RepositoryShortcutHandler.UpdateShortcut";
export const MU_MSG_RepositoryShortcutHandler_DeleteShortcut = "MU.RepositoryShortcutHandler.DeleteShortcut";
export const MU_MSG_RepositoryShortcutHandler_GetLocalRepositories =
  "MU.RepositoryShortcutHandler.GetLocalRepositories";
export const MU_MSG_RepositoryShortcutHandler_GetRemoteRepositories =
  "MU.RepositoryShortcutHandler.GetRemoteRepositories";
export const MU_MSG_RepositoryShortcutHandler_VerifyOskanUserAccess =
  "MU.RepositoryShortcutHandler.VerifyOskanUserAccess";
export const MU_MSG_RepositoryShortcutHandler_CreateRepository =
  "MU.RepositoryShortcutHandler.CreateRepository";
export const MU_MSG_RepositoryShortcutHandler_GetRepositoryInfo =
  "MU.RepositoryShortcutHandler.GetRepositoryInfo";
export const MU_MSG_RepositoryShortcutHandler_GetRepository = "MU.RepositoryShortcutHandler.GetRepository";
export const MU_MSG_RepositoryShortcutHandler_UpdateRepository =
  "MU.RepositoryShortcutHandler.UpdateRepository";
export const MU_MSG_RepositoryShortcutHandler_DeleteRepository =
  "MU.RepositoryShortcutHandler.DeleteRepository";
export const MU_MSG_RepositoryShortcutHandler_GetFormsEnabledRepositories =
  "MU.RepositoryShortcutHandler.GetFormsEnabledRepositories";
export const MU_MSG_RepositoryShortcutHandler_GetSettings = "MU.RepositoryShortcutHandler.GetSettings";
export const MU_MSG_RepositoryShortcutHandler_SetSettings = "MU.RepositoryShortcutHandler.SetSettings";
export const MU_MSG_RepositoryShortcutHandler_CheckAccessToFederatedRepository =
  "MU.RepositoryShortcutHandler.CheckAccessToFederatedRepository";
export const MU_MSG_RepositoryShortcutHandler_SetCredentials = "MU.RepositoryShortcutHandler.SetCredentials";
export const MU_MSG_RepositoryShortcutHandler_SetDoValidateCertificate =
  "MU.RepositoryShortcutHandler.SetDoValidateCertificate";
export const MU_MSG_RepositoryShortcutHandler_DeleteAllRepositoriesCaches =
  "MU.RepositoryShortcutHandler.DeleteAllRepositoriesCaches";
export const MU_MSG_RepositoryShortcutHandler_IsCacheEmpty = "MU.RepositoryShortcutHandler.IsCacheEmpty";

export const MU_MSG_SearchHandler_SearchOffline = "MU.SearchHandler.SearchOffline";
export const MU_MSG_SearchHandler_SearchOfflineFavorites = "MU.SearchHandler.SearchOfflineFavorites";
export const MU_MSG_SearchHandler_SearchOfflineCheckedOut = "MU.SearchHandler.SearchOfflineCheckedOut";
export const MU_MSG_SearchHandler_SearchOfflineUploading = "MU.SearchHandler.SearchOfflineUploading";
export const MU_MSG_SearchHandler_SearchOnline = "MU.SearchHandler.SearchOnline";
export const MU_MSG_SearchHandler_GetAdvancedSearchSchema = "MU.SearchHandler.GetAdvancedSearchSchema";
export const MU_MSG_SearchHandler_GetAdvancedSearchClasses = "MU.SearchHandler.GetAdvancedSearchClasses";
export const MU_MSG_SearchHandler_GetAdvancedSearchProperties =
  "MU.SearchHandler.GetAdvancedSearchProperties";
export const MU_MSG_SearchHandler_AdvancedSearchOnline = "MU.SearchHandler.AdvancedSearchOnline";
export const MU_MSG_SearchHandler_GetAdvancedSearchTemplates = "MU.SearchHandler.GetAdvancedSearchTemplates";
export const MU_MSG_SearchHandler_SaveAdvancedSearchTemplates =
  "MU.SearchHandler.SaveAdvancedSearchTemplates";
export const MU_MSG_SearchHandler_GetAdvancedSearchTemplateNames =
  "MU.SearchHandler.GetAdvancedSearchTemplateNames";
export const MU_MSG_SearchHandler_GetAdvancedSearchTemplate = "MU.SearchHandler.GetAdvancedSearchTemplate";
export const MU_MSG_SearchHandler_SaveAdvancedSearchTemplate = "MU.SearchHandler.SaveAdvancedSearchTemplate";
export const MU_MSG_SearchHandler_RemoveAdvancedSearchTemplate =
  "MU.SearchHandler.RemoveAdvancedSearchTemplate";
export const MU_MSG_SearchHandler_IsAdvancedSearchSupported = "MU.SearchHandler.IsAdvancedSearchSupported";

export const MU_MSG_TaskManagerHandler_CancelTasks = "MU.TaskManagerHandler.CancelTasks";
export const MU_MSG_TaskManagerHandler_CancelAllTasks = "MU.TaskManagerHandler.CancelAllTasks";

export const MU_MSG_TasksHandler_GetUserInfo = "MU.TasksHandler.GetUserInfo";
export const MU_MSG_TasksHandler_GetTasksByState = "MU.TasksHandler.GetTasksByState";
export const MU_MSG_TasksHandler_GetTasksByStateFilterSystem = "MU.TasksHandler.GetTasksByStateFilterSystem";
export const MU_MSG_TasksHandler_RefreshTasksByState = "MU.TasksHandler.RefreshTasksByState";
export const MU_MSG_TasksHandler_RefreshTasksByStateAndSystem =
  "MU.TasksHandler.RefreshTasksByStateAndSystem";
export const MU_MSG_TasksHandler_GetTask = "MU.TasksHandler.GetTask";
export const MU_MSG_TasksHandler_GetTaskFunctions = "MU.TasksHandler.GetTaskFunctions";
export const MU_MSG_TasksHandler_GetRemoteId = "MU.TasksHandler.GetRemoteId";
export const MU_MSG_TasksHandler_GetLinkedObjects = "MU.TasksHandler.GetLinkedObjects";
export const MU_MSG_TasksHandler_GetSystems = "MU.TasksHandler.GetSystems";
export const MU_MSG_TasksHandler_GetSubSystems = "MU.TasksHandler.GetSubSystems";
export const MU_MSG_TasksHandler_SyncTaskActions = "MU.TasksHandler.SyncTaskActions";
export const MU_MSG_TasksHandler_PerformTaskAction = "MU.TasksHandler.PerformTaskAction";
export const MU_MSG_TasksHandler_PerformTaskFunction = "MU.TasksHandler.PerformTaskFunction";
export const MU_MSG_TasksHandler_AssignTaskToCurrentUser = "MU.TasksHandler.AssignTaskToCurrentUser";
export const MU_MSG_TasksHandler_PerformDataSync = "MU.TasksHandler.PerformDataSync";
export const MU_MSG_TasksHandler_GetQuestionsCount = "MU.TasksHandler.GetQuestionsCount";
export const MU_MSG_TasksHandler_GetAnsweredQuestionsCount = "MU.TasksHandler.GetAnsweredQuestionsCount";
export const MU_MSG_TasksHandler_IsCheckSheetComplete = "MU.TasksHandler.IsCheckSheetComplete";

export const MU_MSG_VylProjectFileHandler_GetModels = "MU.VylProjectFileHandler.GetModels";
export const MU_MSG_VylProjectFileHandler_GetFavorites = "MU.VylProjectFileHandler.GetFavorites";
export const MU_MSG_VylProjectFileHandler_GetRecentFolders = "MU.VylProjectFileHandler.GetRecentFolders";
export const MU_MSG_VylProjectFileHandler_GetFavoriteFolders = "MU.VylProjectFileHandler.GetFavoriteFolders";
export const MU_MSG_VylProjectFileHandler_SetFavorite = "MU.VylProjectFileHandler.SetFavorite";
export const MU_MSG_VylProjectFileHandler_AddRecent = "MU.VylProjectFileHandler.AddRecent";
export const MU_MSG_VylProjectFileHandler_AddFavoriteFolder = "MU.VylProjectFileHandler.AddFavoriteFolder";
export const MU_MSG_VylProjectFileHandler_RemoveFavoriteFolder =
  "MU.VylProjectFileHandler.RemoveFavoriteFolder";
export const MU_MSG_VylProjectFileHandler_DeleteRecentFolders =
  "MU.VylProjectFileHandler.DeleteRecentFolders";
export const MU_MSG_VylProjectFileHandler_DeleteAllFolders = "MU.VylProjectFileHandler.DeleteAllFolders";
export const MU_MSG_VylProjectFileHandler_UpdateRecentFolders =
  "MU.VylProjectFileHandler.UpdateRecentFolders";
export const MU_MSG_VylProjectFileHandler_DeleteFavoriteFolders =
  "MU.VylProjectFileHandler.DeleteFavoriteFolders";
export const MU_MSG_VylProjectFileHandler_UpdateFavoriteFolders =
  "MU.VylProjectFileHandler.UpdateFavoriteFolders";

export const MU_MSG_WorkflowStateHandler_Refresh = "MU.WorkflowStateHandler.Refresh";
export const MU_MSG_WorkflowStateHandler_HasDefaultWorkflow = "MU.WorkflowStateHandler.HasDefaultWorkflow";
export const MU_MSG_WorkflowStateHandler_GetWorkflows = "MU.WorkflowStateHandler.GetWorkflows";
export const MU_MSG_WorkflowStateHandler_GetStates = "MU.WorkflowStateHandler.GetStates";
export const MU_MSG_WorkflowStateHandler_GetItems = "MU.WorkflowStateHandler.GetItems";
export const MU_MSG_WorkflowStateHandler_ChangeState = "MU.WorkflowStateHandler.ChangeState";
export const MU_MSG_WorkflowStateHandler_GetWorkflowEnabledRepositories =
  "MU.WorkflowStateHandler.GetWorkflowEnabledRepositories";
export const MU_MSG_WorkflowStateHandler_GetWorkflowsTile = "MU.WorkflowStateHandler.GetWorkflowsTile";
export const MU_MSG_WorkflowStateHandler_SetupWorkflowsTile = "MU.WorkflowStateHandler.SetupWorkflowsTile";

export const MU_MSG_WorkPackageHandler_GetWorkPackage = "MU.WorkPackageHandler.GetWorkPackage";
export const MU_MSG_WorkPackageHandler_GetCSWorkPackage = "MU.WorkPackageHandler.GetCSWorkPackage";
export const MU_MSG_WorkPackageHandler_GetWorkPackageView = "MU.WorkPackageHandler.GetWorkPackageView";
export const MU_MSG_WorkPackageHandler_GetAttachmentHostClass =
  "MU.WorkPackageHandler.GetAttachmentHostClass";
export const MU_MSG_WorkPackageHandler_GetAttachedObject = "MU.WorkPackageHandler.GetAttachedObject";
export const MU_MSG_WorkPackageHandler_GetAttachedObjects = "MU.WorkPackageHandler.GetAttachedObjects";
export const MU_MSG_WorkPackageHandler_RefreshNavigationItem = "MU.WorkPackageHandler.RefreshNavigationItem";

export const MU_MSG_ZendryFormsHandler_GetChildForms = "MU.ZendryFormsHandler.GetChildForms";
export const MU_MSG_ZendryFormsHandler_FilterItemsWithZendryForms =
  "MU.ZendryFormsHandler.FilterItemsWithZendryForms";
export const MU_MSG_ZendryFormsHandler_IsZendryFormsCapable = "MU.ZendryFormsHandler.IsZendryFormsCapable";
export const MU_MSG_ZendryFormsHandler_GetZendryFormsRepo = "MU.ZendryFormsHandler.GetZendryFormsRepo";
export const MU_MSG_ZendryFormsHandler_Settings_GetSettings = "MU.ZendryFormsHandler.Settings.GetSettings";
export const MU_MSG_ZendryFormsHandler_Settings_SetSettings = "MU.ZendryFormsHandler.Settings.SetSettings";

export const MU_MSG_ZendrySignInHandler_SignInWithToken = "MU.ZendrySignInHandler.SignInWithToken";
export const MU_MSG_ZendrySignInHandler_SignInWithCredentials =
  "MU.ZendrySignInHandler.SignInWithCredentials";
export const MU_MSG_ZendrySignInHandler_SignOut = "MU.ZendrySignInHandler.SignOut";
export const MU_MSG_ZendrySignInHandler_GetFederatedSignInUrl =
  "MU.ZendrySignInHandler.GetFederatedSignInUrl";
export const MU_MSG_ZendrySignInHandler_ResetEula = "MU.ZendrySignInHandler.ResetEula";
export const MU_MSG_ZendrySignInHandler_AcceptEula = "MU.ZendrySignInHandler.AcceptEula";
export const MU_MSG_ZendrySignInHandler_TokenExpired = "MU.ZendrySignInHandler.TokenExpired";
export const MU_MSG_ZendrySignInHandler_CheckIfTokenExpired = "MU.ZendrySignInHandler.CheckIfTokenExpired";
export const MU_MSG_ZendrySignInHandler_SignedIn = "MU.ZendrySignInHandler.SignedIn";
export const MU_MSG_ZendrySignInHandler_SignedOut = "MU.ZendrySignInHandler.SignedOut";
export const MU_MSG_ZendrySignInHandler_ShouldUseZendryClient =
  "MU.ZendrySignInHandler.ShouldUseZendryClient";
export const MU_MSG_ZendrySignInHandler_SignInWithZendryClient =
  "MU.ZendrySignInHandler.SignInWithZendryClient";
export const MU_MSG_ZendrySignInHandler_StartZendryClientListener =
  "MU.ZendrySignInHandler.StartZendryClientListener";

export const MU_SIGNAL_GlobalError = "MU.GlobalError";
export const MU_MSG_TrackFeature = "MU.TrackFeature";

export const MU_MSG_ZendryHandler_SignIn = "Ostrel.Message.Zendry.SignIn";
export const MU_MSG_ZendryHandler_Setup = "ZENDRY.Message.Setup";
export const MU_MSG_ZendryHandler_SignOut = "ZENDRY.Message.SignOut";
