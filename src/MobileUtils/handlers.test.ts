/*
 * Checks what the handler classes hand to the messenger, without a host behind it. A table lists
 * operations with sample arguments, and one test per class calls them on a messenger whose
 * SendMessage is replaced, then compares message name, payload, callbacks and return value. The
 * same test compares the rows with the methods of the class, so an operation without a row makes
 * it fail. Two further tests play the host's side by feeding messages into MobileVyl.Messages, for
 * the operations that listen for news or receive their data in parts.
 */
import { expect, test, vi } from "vitest";
import { MobileVyl } from "../framework/bridge/MobileVyl.ts";
import { BaseHandler } from "./BaseHandler.ts";
import * as handlers from "./handlers.ts";
import { _Messenger } from "./Messenger.ts";

/** Operation, arguments, payload; and what the message calls it where that is another name, or the whole message. */
type Row = [operation: string, values: unknown[], payload: object, message?: string];

/**
 * Travels whole under "Project Info" in the VylProjectFileHandler rows, so its fields only have to
 * arrive unchanged. The key with the space in it is part of the expected payload.
 */
const projectInfo = { Id: "p", $RemoteId: "r", Name: "P", Number: "1" };
const modelInfo = { srcPath: "/m" };
/**
 * A sample for ktpShortcutPath, which is a list and not a text. The folder rows give either this
 * or a desktop path and set the other to null, and the null is expected in the payload too.
 */
const path = [{ Id: "1", Label: "One" }];
/**
 * The names change on the way out: projectRemoteId is expected as $RemoteId and
 * repositoryShortcutId as Id. The argument and the payload are therefore written out separately in
 * the rows that use this.
 */
const inRepository = { projectRemoteId: "r", repositoryShortcutId: "s" };
/**
 * Adds the name for the two update operations, where newRepositoryName is expected under "New
 * Name".
 */
const renamed = { ...inRepository, newRepositoryName: "n" };
/**
 * Is expected one level down, under proxy_settings. The mode is 0, so a handler that dropped falsy
 * values from the settings would be noticed.
 */
const proxy = { proxy_mode: 0 };
/**
 * Serves ResolveIssues as a list of issues and SyncFiles as its list of ids. The latter works
 * because the row only asks that the list be passed on as it is, whatever it holds.
 */
const issues = [{ FileName: "f", Action: "Delete" }];
/**
 * Goes through as FilesToImport for both ImportFiles and ImportAndSyncOnlyFiles. Their rows differ
 * in the message name and not in the payload.
 */
const files = [{ Path: "/f" }];
/**
 * An expected payload and not an argument: the rows pass the plain text "i" and look for it under
 * ItemId. Rows with further fields spread this object and add their own.
 */
const item = { ItemId: "i" };

/**
 * The three callbacks do nothing but must be three separate functions. They are recognised by
 * identity, so sharing one function between them would hide a handler that mixes up success, error
 * and completion.
 */
const onSuccess = () => {};
const onError = () => {};
const onCompleted = () => {};

/**
 * Pairs a class with its rows. Many arguments are simply their own names, so a value in the wrong
 * field shows at once: OpenNewForm has ten texts in a row that could be swapped. An operation may
 * have several rows to pin down its defaults. SignInWithToken with "t" alone gives IgnoreLastUser
 * false, and with true it gives true. CheckIn with an empty comment expects no Comment field, and
 * UpdateRepository with Id "1" and ItemId "p" expects ItemId "1".
 */
const table: [typeof BaseHandler, Row[]][] = [
  [
    handlers.ZendrySignInHandler,
    [
      ["SignInWithToken", ["t"], { Token: "t", IgnoreLastUser: false }],
      ["SignInWithToken", ["t", true, onSuccess, onError], { Token: "t", IgnoreLastUser: true }],
      ["SignInWithCredentials", ["u", "p", onSuccess, onError], { Username: "u", Password: "p" }],
      ["SignOut", [onSuccess, onError], {}],
      ["GetFederatedSignInUrl", ["d", onSuccess, onError], { WindowsDomainName: "d" }],
      ["ResetEula", [onSuccess, onError], {}],
      ["AcceptEula", [onSuccess, onError], {}],
      ["ShouldUseZendryClient", [onSuccess, onError], {}],
      ["SignInWithZendryClient", [null, onSuccess, onError, onCompleted], { IgnoreLastUser: false }],
    ],
  ],
  [
    handlers.ProjectHandler,
    [
      ["GetProjects", [true, onSuccess, onError], { OfflineProjects: true, SearchTerm: "" }],
      ["SearchProjects", ["t", onSuccess, onError], { SearchTerm: "t" }, "GetProjects"],
      ["CancelSearchProjects", [onSuccess, onError], {}],
      ["GetActiveProject", [onSuccess, onError], {}],
      ["SetActiveProject", ["r", onSuccess, onError], { $RemoteId: "r" }],
      ["SyncActiveProjectInfoIfNeeded", [], {}],
      ["GetFavorites", [onSuccess, onError], {}],
      ["FavoriteProject", ["r", onSuccess, onError], { $RemoteId: "r" }],
      ["UnfavoriteProject", ["r", onSuccess, onError], { $RemoteId: "r" }],
      ["GetRecents", [onSuccess, onError], {}],
      ["AddRecent", ["r", onSuccess, onError], { $RemoteId: "r" }],
      ["GetProjectLocation", ["r", onSuccess, onError], { $RemoteId: "r" }, "ProjectLocation"],
      ["GetFullProjectInfo", ["r", onSuccess, onError], { $RemoteId: "r" }],
      ["SyncProjects", [onSuccess, onError], {}],
      ["ToggleSection", ["r", "s", onSuccess, onError], { $RemoteId: "r", SectionToggle: "s" }],
      [
        "GetSectionToggleData",
        ["r", ["s"], onSuccess, onError],
        { $RemoteId: "r", SectionToggle: ["s"] },
        "GetSectionsToggleStatus",
      ],
      ["GetFolvaneUrl", [], {}],
      ["GetPrevaneUrl", [], {}],
    ],
  ],
  [
    handlers.VylProjectFileHandler,
    [
      ["GetModels", [{ mode: 2, projectInfo }, onSuccess, onError], { Mode: 2, "Project Info": projectInfo }],
      ["GetFavorites", [{ projectInfo }, onSuccess, onError], { "Project Info": projectInfo }],
      ["GetRecentFolders", [{ projectInfo }, onSuccess, onError], { "Project Info": projectInfo }],
      ["GetFavoriteFolders", [{ projectInfo }, onSuccess, onError], { "Project Info": projectInfo }],
      [
        "SetFavorite",
        [{ projectInfo, modelInfo, clear: false }, onSuccess, onError],
        { "Project Info": projectInfo, "Model Info": modelInfo, Clear: false },
      ],
      [
        "AddRecent",
        [{ projectInfo, modelInfo }, onSuccess, onError],
        { "Project Info": projectInfo, "Model Info": modelInfo },
      ],
      ["UpdateRecentFolders", [renamed, onSuccess, onError], { $RemoteId: "r", Id: "s", "New Name": "n" }],
      ["DeleteRecentFolders", [inRepository, onSuccess, onError], { $RemoteId: "r", Id: "s" }],
      ["DeleteAllFolders", [{ projectRemoteId: "r" }, onSuccess, onError], { $RemoteId: "r" }],
      ["UpdateFavoriteFolders", [renamed, onSuccess, onError], { $RemoteId: "r", Id: "s", "New Name": "n" }],
      ["DeleteFavoriteFolders", [inRepository, onSuccess, onError], { $RemoteId: "r", Id: "s" }],
      [
        "AddFavoriteFolder",
        [{ projectInfo, desktopFolderPath: "/d", ktpShortcutPath: null }, onSuccess, onError],
        { "Project Info": projectInfo, "Desktop Folder Path": "/d", "Ktp Shortcut Path": null },
      ],
      [
        "RemoveFavoriteFolder",
        [{ projectInfo, desktopFolderPath: null, ktpShortcutPath: path }, onSuccess, onError],
        { "Project Info": projectInfo, "Desktop Folder Path": null, "Ktp Shortcut Path": path },
      ],
    ],
  ],
  [
    handlers.ProxySettingsHandler,
    [
      ["SaveSettings", [proxy, onSuccess, onError], { proxy_settings: proxy }],
      ["LoadSettings", [1, onSuccess, onError], { default_proxy_mode: 1 }],
      ["LoadSettings", [], {}],
      ["TestSettings", [proxy, onSuccess, onError], { proxy_settings: proxy }],
    ],
  ],
  [
    handlers.RepositoryShortcutHandler,
    [
      ["GetLocalRepositories", [onSuccess, onError], {}],
      [
        "GetRemoteRepositories",
        ["u", false, onSuccess, onError],
        { ServerUrl: "u", DoValidateCertificate: false },
      ],
      ["GetRepositoryInfo", ["i", onSuccess, onError], item],
      ["GetRepository", ["i", onSuccess, onError], item],
      ["VerifyOskanUserAccess", [{ Id: "1" }, onSuccess, onError], { Id: "1" }],
      ["CreateRepository", ["p", { Label: "L" }, onSuccess, onError], { Label: "L", ItemId: "p" }],
      ["UpdateRepository", [{ Id: "1", ItemId: "p" }, onSuccess, onError], { Id: "1", ItemId: "1" }],
      ["DeleteRepository", ["i", onSuccess, onError], item],
      ["GetShortcut", ["i", onSuccess, onError], item],
      ["GetShortcuts", ["i", onSuccess, onError], item],
      [
        "CreateShortcut",
        ["i", "l", "d", null, onSuccess, onError],
        { ...item, Label: "l", Description: "d", Forms: [] },
      ],
      [
        "UpdateShortcut",
        ["i", "l", "d", [1], onSuccess, onError],
        { ...item, Label: "l", Description: "d", Forms: [1] },
      ],
      ["DeleteShortcut", ["i", onSuccess, onError], item],
      ["GetFormsEnabledRepositories", ["i", true, onSuccess, onError], { ...item, IsMoltraneOnly: true }],
      ["GetSettings", [onSuccess, onError, onCompleted], {}],
      [
        "SetSettings",
        [{ HideSampleRepositories: true }, onSuccess, onError, onCompleted],
        { HideSampleRepositories: true },
      ],
      ["CheckAccessToFederatedRepository", ["i", onSuccess, onError, onCompleted], item],
      ["SetCredentials", ["i", "u", "p", onSuccess, onError], { ...item, Username: "u", Password: "p" }],
      [
        "SetDoValidateCertificate",
        ["i", false, onSuccess, onError],
        { ...item, DoValidateCertificate: false },
      ],
      ["DeleteAllRepositoriesCaches", [onSuccess, onError, onCompleted], {}],
      ["IsCacheEmpty", [onSuccess, onError, onCompleted], {}],
    ],
  ],
  [
    handlers.NavigationHandler,
    [
      ["GetMainAction", ["i", onSuccess, onError, onCompleted], item],
      ["GetItemActions", ["i", onSuccess, onError, onCompleted], item],
      ["GetDetailsAction", ["i", onSuccess, onError], item],
      ["GetNavigation", ["i", "auto", onSuccess, onError, onCompleted], { ...item, RetrieveMode: "auto" }],
      ["GetNavigation", ["i"], item],
      ["GetNavigationTabs", ["i", onSuccess, onError, onCompleted], item],
      ["GetNavigationItem", ["i", onSuccess, onError, onCompleted], item],
      [
        "GetNavigationWithFilter",
        ["i", "Containers", "remote", onSuccess, onError, onCompleted],
        { ...item, Filter: "Containers", RetrieveMode: "remote" },
        "GetNavigation",
      ],
      [
        "GetNavigationWithNonReplaceableFilesDisabled",
        ["i", "cached", onSuccess, onError, onCompleted],
        { ...item, DisableNonReplaceableFiles: true, RetrieveMode: "cached" },
        "GetNavigation",
      ],
      ["GetDetailsTabs", ["i", onSuccess, onError, onCompleted], item],
      ["GetDetailsTabData", ["i", onSuccess, onError, "auto"], { ...item, RetrieveMode: "auto" }],
      ["GetItemRepositoryInfo", ["i", onSuccess, onError], item],
    ],
  ],
  [
    handlers.FileHandler,
    [
      ["GetFileInfo", ["i", onSuccess, onError], item],
      ["GetTrackableFileName", ["i", onSuccess, onError], item],
      ["FindInstanceByTrackableFileName", ["/f", onSuccess, onError], { FilePath: "/f" }],
      ["GetWorkingDirectory", ["i", onSuccess, onError], item],
      ["RetrieveFile", ["i", null, onSuccess, onError], { ...item, TargetPath: null }],
      ["CancelRetrieveFile", ["i", onSuccess, onError], item],
      ["CancelCurrentRetrieveFile", [onSuccess, onError], {}],
    ],
  ],
  [
    handlers.FavoritesHandler,
    [
      ["GetFavorites", ["i", onSuccess, onError, onCompleted], { ...item, RetrieveMode: "auto" }],
      ["GetFavorites", ["i", onSuccess, onError, null, "cached"], { ...item, RetrieveMode: "cached" }],
      ["AddFavorite", ["i", onSuccess, onError], item],
      ["RemoveFavorite", ["i", onSuccess, onError], item],
    ],
  ],
  [
    handlers.FileImportHandler,
    [
      ["ImportFiles", ["i", files, onSuccess, onError], { ...item, FilesToImport: files }, "ImportFile"],
      ["ResolveIssues", [issues, onSuccess, onError], { FileImportIssues: issues, SyncAllFiles: true }],
      ["ImportAndSyncOnlyFiles", ["i", files, onSuccess, onError], { ...item, FilesToImport: files }],
      [
        "ResolveAndSyncOnlyIssues",
        [issues, onSuccess, onError],
        { FileImportIssues: issues, SyncAllFiles: false },
        "ResolveIssues",
      ],
      ["SyncFiles", [issues, onSuccess, onError], { FileIdsToSync: issues }],
    ],
  ],
  [
    handlers.FileOperationsHandler,
    [
      [
        "CreateVersion",
        ["itemId", "version", onSuccess, onError, onCompleted],
        { ItemId: "itemId", Version: "version" },
      ],
      [
        "NewFolder",
        ["itemId", "name", "description", onSuccess, onError],
        { ItemId: "itemId", Label: "name", Description: "description" },
      ],
      ["CheckOut", ["itemId", onSuccess, onError, onCompleted], { ItemId: "itemId" }],
      [
        "CheckIn",
        ["itemId", "comment", onSuccess, onError, onCompleted],
        { ItemId: "itemId", Comment: "comment" },
      ],
      ["CheckIn", ["itemId", ""], { ItemId: "itemId" }],
      ["GetCheckInSettings", ["itemId", onSuccess, onError, onCompleted], { ItemId: "itemId" }],
      ["UpdateServerCopy", ["itemId", onSuccess, onError, onCompleted], { ItemId: "itemId" }],
      ["Free", ["itemId", onSuccess, onError, onCompleted], { ItemId: "itemId" }],
      [
        "GetCheckedOutList",
        ["viewId", onSuccess, onError, onCompleted, "retrieveMode"],
        { ItemId: "viewId", RetrieveMode: "retrieveMode" },
      ],
      ["GetCurrentlyUploadingList", ["viewId", onSuccess, onError, onCompleted], { ItemId: "viewId" }],
      ["Delete", ["itemId", onSuccess, onError, onCompleted], { ItemId: "itemId" }],
      ["Copy", ["itemId", onSuccess, onError, onCompleted], { ItemId: "itemId" }],
      ["Paste", ["itemId", onSuccess, onError, onCompleted], { ItemId: "itemId" }],
      [
        "UpdateCheckedOutFile",
        ["itemId", "filePath", onSuccess, onError],
        { ItemId: "itemId", FilePath: "filePath" },
      ],
      ["GetRenameFields", ["itemId", onSuccess, onError], { ItemId: "itemId" }],
      ["Rename", ["itemId", { Name: "n" }, onSuccess, onError, onCompleted], { ItemId: "itemId", Name: "n" }],
    ],
  ],
  [
    handlers.FormsHandler,
    [
      [
        "GetCachedFormsOnly",
        ["itemId", onSuccess, onError, onCompleted],
        { ItemId: "itemId" },
        "GetCachedFormsDefs",
      ],
      ["GetServerAndCachedForms", ["itemId", onSuccess, onError, onCompleted], { ItemId: "itemId" }],
      [
        "GetServerAndCachedFormsWithCachedPriority",
        ["itemId", onSuccess, onError, onCompleted],
        { ItemId: "itemId" },
        "MU_FormsHandler.GetServerAndCachedFormsWithCachedPriority",
      ],
      [
        "GetServerAndCachedFormsWithServerPriority",
        ["itemId", onSuccess, onError, onCompleted],
        { ItemId: "itemId" },
        "MU_FormsHandler.GetServerAndCachedFormsWithServerPriority",
      ],
      [
        "GetTemplates",
        ["folderId", "formId", onSuccess, onError, onCompleted],
        { ItemId: "folderId", $RemoteId: "formId" },
      ],
      [
        "CreateNewForm",
        ["itemId", "isReadOnly", "screenWidth", onSuccess, onError, onCompleted],
        { ItemId: "itemId", ReadOnly: "isReadOnly", ScreenWidth: "screenWidth" },
      ],
      [
        "OpenNewForm",
        [
          "folderId",
          "formId",
          "timestamp",
          "formClass",
          "formClassName",
          "formClassGroup",
          "formName",
          "templateId",
          "relationshipClassId",
          "dataSchemaName",
          onSuccess,
          onError,
          onCompleted,
        ],
        {
          ItemId: "folderId",
          $RemoteId: "formId",
          DateTime: "timestamp",
          Class: "formClass",
          ClassName: "formClassName",
          ClassGroup: "formClassGroup",
          Name: "formName",
          TemplateId: "templateId",
          RelationshipId: "relationshipClassId",
          ClassSchema: "dataSchemaName",
        },
      ],
      [
        "OpenExistingForm",
        ["folderId", "isReadOnly", onSuccess, onError],
        { ItemId: "folderId", ReadOnly: "isReadOnly" },
      ],
      ["GetRelatedForms", ["itemId", onSuccess, onError, onCompleted], { ItemId: "itemId" }],
      [
        "GetRelationships",
        ["sourceId", "targetName", onSuccess, onError, onCompleted],
        { ItemId: "sourceId", ClassName: "targetName" },
      ],
      [
        "OpenExistingFormWithId",
        ["folderId", "formId", "isReadOnly", "isFormDefId", onSuccess, onError],
        { ItemId: "folderId", $RemoteId: "formId", ReadOnly: "isReadOnly", IsFormDefId: "isFormDefId" },
      ],
      ["CloseForm", ["folderId", onSuccess, onError], { ItemId: "folderId" }],
      ["CloseWithoutSavingForm", ["folderId", onSuccess, onError], { ItemId: "folderId" }],
      ["DeleteForm", ["formId", onSuccess, onError], { ItemId: "formId" }, "Delete"],
      [
        "SyncAllToServer",
        ["folderId", "models", onSuccess, onError],
        { ItemId: "folderId", SyncList: "models" },
      ],
      ["SyncFormToServer", ["itemId", onSuccess, onError, onCompleted], { ItemId: "itemId" }],
      ["SetForm", ["id", onSuccess, onError], { FormId: "id" }],
      ["SetTemplate", ["id", onSuccess, onError], { TemplateId: "id" }],
      ["DoneWithSaving", [onSuccess, onError], {}],
      ["DoneWithoutSaving", [onSuccess, onError], {}],
    ],
  ],
  [
    handlers.FormsTileHandler,
    [
      ["GetZendryForms", ["viewId", onSuccess, onError, onCompleted], { ItemId: "viewId" }],
      ["RefreshTile", ["viewId", onSuccess, onError, onCompleted], { ItemId: "viewId" }],
      [
        "CacheForm",
        ["itemId", "formDef", onSuccess, onError, onCompleted],
        { ItemId: "itemId", FormDef: "formDef" },
      ],
      [
        "SyncSelectedForms",
        ["viewId", "selectedForms", onSuccess, onError, onCompleted],
        { ItemId: "viewId", ItemIds: "selectedForms" },
      ],
      [
        "AssociateSelectedForms",
        ["viewId", "selectedForms", onSuccess, onError, onCompleted],
        { ItemId: "viewId", ItemIds: "selectedForms" },
      ],
      ["GetLocalFormsCount", ["itemId", onSuccess, onError, onCompleted], { ItemId: "itemId" }],
    ],
  ],
  [
    handlers.LogHandler,
    [
      ["ExportLogs", [onSuccess, onError], {}],
      ["EnableDetailedLogging", ["enable", onSuccess, onError], { EnableDetailedLogging: "enable" }],
      ["IsDetailedLoggingEnabled", [onSuccess, onError], {}],
    ],
  ],
  [
    handlers.MapMarkersHandler,
    [
      [
        "GetMapMarkerProperties",
        ["mapMarkerId", onSuccess, onError],
        { ItemId: "mapMarkerId" },
        "MapMarkerProperties",
      ],
      ["Geocode", ["address", onSuccess, onError], { Query: "address" }],
      [
        "GetMapMarkerItem",
        ["mapMarkerId", onSuccess, onError, onCompleted],
        { ItemId: "mapMarkerId" },
        "MapMarkerItem",
      ],
    ],
  ],
  [handlers.AboutHandler, [["GetInfo", [onSuccess, onError], {}]]],
  [
    handlers.CompletionsRepoHandler,
    [
      ["GetRepos", ["projectId", onSuccess, onError], { ItemId: "projectId" }],
      [
        "SetupRepos",
        ["rootId", "label", "description", "favoritedForms", onSuccess, onError],
        { ItemId: "rootId", Label: "label", Description: "description", Forms: "favoritedForms" },
      ],
      ["UpdateRepositoryForms", ["rootId", onSuccess, onError], { ItemId: "rootId" }, "UpdateRepository"],
      ["UpdateSchemas", ["rootId", onSuccess, onError], { ItemId: "rootId" }],
      ["GetRepoSystemHierarchy", ["rootId", onSuccess, onError], { ItemId: "rootId" }],
    ],
  ],
  [
    handlers.ZendryFormsHandler,
    [
      ["IsZendryFormsCapable", ["itemId", onSuccess, onError, onCompleted], { ItemId: "itemId" }],
      ["GetChildForms", ["itemId", onSuccess, onError, onCompleted], { ItemId: "itemId" }],
      [
        "FilterItemsWithZendryForms",
        ["itemId", "itemIds", onSuccess, onError, onCompleted],
        { ItemId: "itemId", ItemIds: "itemIds" },
      ],
      ["GetZendryFormsRepo", ["itemId", onSuccess, onError, onCompleted], { ItemId: "itemId" }],
      ["GetSettings", [onSuccess, onError, onCompleted], {}, "MU.ZendryFormsHandler.Settings.GetSettings"],
      [
        "SetSettings",
        [{ HideClosedItems: true }, onSuccess, onError, onCompleted],
        { HideClosedItems: true },
        "MU.ZendryFormsHandler.Settings.SetSettings",
      ],
    ],
  ],
  [
    handlers.ZendryHandler,
    [
      [
        "Login",
        ["username", "password", onSuccess, onError],
        { username: "username", password: "password" },
        "Ostrel.Message.Zendry.SignIn",
      ],
      ["Setup", [onSuccess, onError], {}, "ZENDRY.Message.Setup"],
    ],
  ],
  [
    handlers.CustomFileImportHandler,
    [
      [
        "ImportFilesWithHostClass",
        ["parentId", "newFiles", "hostClassInfo", onSuccess, onError, onCompleted],
        { ItemId: "parentId", FilesToImport: "newFiles", HostClassInfo: "hostClassInfo" },
      ],
      ["SyncImportedFile", ["itemId", onSuccess, onError, onCompleted], { ItemId: "itemId" }],
      ["SyncAllImportedFiles", ["itemId", onSuccess, onError, onCompleted], { ItemId: "itemId" }],
      ["SyncLinkedObjects", ["itemId", onSuccess, onError, onCompleted], { ItemId: "itemId" }],
      ["DeleteCacheFile", ["itemId", onSuccess, onError, onCompleted], { ItemId: "itemId" }],
      ["GetAttachedFiles", ["itemId", onSuccess, onError], { ItemId: "itemId" }],
      ["GetAttachmentHostClass", ["itemId", onSuccess, onError], { ItemId: "itemId" }],
    ],
  ],
  [
    handlers.KqFormsTileHandler,
    [
      ["GetFormsTile", ["projectId", onSuccess, onError], { ItemId: "projectId" }],
      [
        "SetupFormsTile",
        ["rootId", "label", "description", "favoritedForms", onSuccess, onError, onCompleted],
        { ItemId: "rootId", Label: "label", Description: "description", Forms: "favoritedForms" },
      ],
      ["GetAllLocalForms", ["viewId", onSuccess, onError, onCompleted], { ItemId: "viewId" }],
      ["SyncAllLocalForms", [onSuccess, onError], {}],
    ],
  ],
  [
    handlers.OpenMtLinkHandler,
    [
      [
        "OpenMtLink",
        ["uri", "label", "repositoryId", onSuccess, onError],
        { Link: "uri", Label: "label", ItemId: "repositoryId" },
        "OpenLink",
      ],
      ["GetRepositoryIdsFromLink", ["uri", undefined, onSuccess, onError], { Link: "uri", Label: "" }],
    ],
  ],
  [
    handlers.PunchItemHandler,
    [
      [
        "CreatePunchItem",
        ["itemId", "checksheetId", "systemCode", "tagCode", "label", onSuccess, onError],
        {
          ItemId: "itemId",
          CheckSheetId: "checksheetId",
          SystemCode: "systemCode",
          TagCode: "tagCode",
          Label: "label",
        },
        "HandleCreatePItemsForFailedCheckSheetQuestions",
      ],
      ["GetPunchItemForms", ["rootId", onSuccess, onError], { ItemId: "rootId" }, "HandleGetPunchItemForms"],
      [
        "GetPunchItemFormsForParent",
        ["itemId", onSuccess, onError],
        { ItemId: "itemId" },
        "HandleGetPunchItemFormsForParent",
      ],
      [
        "RefreshPunchItemsForParent",
        ["itemId", onSuccess, onError],
        { ItemId: "itemId" },
        "HandleRefreshPunchItemsForParent",
      ],
      [
        "SyncPunchItemToServer",
        ["itemId", onSuccess, onError, onCompleted],
        { ItemId: "itemId" },
        "HandleSyncPunchItemToServer",
      ],
      [
        "SyncPunchItemsToServer",
        ["itemId", onSuccess, onError, onCompleted],
        { ItemId: "itemId" },
        "HandleSyncCheckSheetPunchItemsToServer",
      ],
      [
        "SyncAllLocalPunchItemsToServer",
        ["itemId", onSuccess, onError, onCompleted],
        { ItemId: "itemId" },
        "HandleSyncAllLocalPunchItemsToServer",
      ],
    ],
  ],
  [
    handlers.SearchHandler,
    [
      [
        "SearchOffline",
        ["itemId", "searchTerm", onSuccess, onError],
        { ItemId: "itemId", SearchTerm: "searchTerm" },
      ],
      [
        "SearchOnline",
        ["itemId", "searchTerm", onSuccess, onError, onCompleted],
        { ItemId: "itemId", SearchTerm: "searchTerm" },
      ],
      [
        "SearchOfflineFavorites",
        ["viewId", "searchTerm", onSuccess, onError],
        { ItemId: "viewId", SearchTerm: "searchTerm" },
      ],
      [
        "SearchOfflineCheckedOut",
        ["viewId", "searchTerm", onSuccess, onError],
        { ItemId: "viewId", SearchTerm: "searchTerm" },
      ],
      [
        "SearchOfflineUploading",
        ["viewId", "searchTerm", onSuccess, onError],
        { ItemId: "viewId", SearchTerm: "searchTerm" },
      ],
      [
        "GetAdvancedSearchSchema",
        ["referenceItemId", onSuccess, onError, onCompleted],
        { ItemId: "referenceItemId" },
      ],
      [
        "GetAdvancedSearchClasses",
        ["referenceItemId", onSuccess, onError, onCompleted],
        { ItemId: "referenceItemId" },
      ],
      [
        "GetAdvancedSearchProperties",
        ["referenceItemId", "classId", onSuccess, onError, onCompleted],
        { ItemId: "referenceItemId", ClassId: "classId" },
      ],
      [
        "AdvancedSearchOnline",
        ["referenceItemId", "searchCriteria", onSuccess, onError, onCompleted],
        { ItemId: "referenceItemId", SearchCriteria: "searchCriteria" },
      ],
      ["GetAdvancedSearchTemplates", ["referenceItemId", onSuccess, onError], { ItemId: "referenceItemId" }],
      [
        "SaveAdvancedSearchTemplates",
        ["referenceItemId", "templates", onSuccess, onError],
        { ItemId: "referenceItemId", Templates: "templates" },
      ],
      [
        "GetAdvancedSearchTemplateNames",
        ["referenceItemId", onSuccess, onError],
        { ItemId: "referenceItemId" },
      ],
      [
        "GetAdvancedSearchTemplate",
        ["referenceItemId", "templateId", onSuccess, onError],
        { ItemId: "referenceItemId", Id: "templateId" },
      ],
      [
        "OverwriteAdvancedSearchTemplate",
        ["referenceItemId", "templateId", "template", onSuccess, onError],
        { ItemId: "referenceItemId", Id: "templateId", Criteria: "template" },
        "SaveAdvancedSearchTemplate",
      ],
      [
        "SaveNewAdvancedSearchTemplate",
        ["referenceItemId", "templateName", "template", onSuccess, onError],
        { ItemId: "referenceItemId", Name: "templateName", Criteria: "template" },
        "SaveAdvancedSearchTemplate",
      ],
      [
        "RemoveAdvancedSearchTemplate",
        ["referenceItemId", "templateId", onSuccess, onError],
        { ItemId: "referenceItemId", Id: "templateId" },
      ],
      [
        "IsAdvancedSearchSupported",
        ["referenceItemId", onSuccess, onError, onCompleted],
        { ItemId: "referenceItemId" },
      ],
    ],
  ],
  [
    handlers.TasksHandler,
    [
      ["GetUserInfo", ["repositoryId", onSuccess, onError], { ItemId: "repositoryId" }],
      ["GetSystems", ["repositoryId", onSuccess, onError], { ItemId: "repositoryId" }],
      ["GetSubSystems", ["systemId", onSuccess, onError], { ItemId: "systemId" }],
      [
        "GetTasksByState",
        ["repositoryId", "taskState", onSuccess, onError],
        { ItemId: "repositoryId", TaskState: "taskState" },
      ],
      [
        "GetTasksByStateFilterSystem",
        ["systemId", "taskState", onSuccess, onError],
        { ItemId: "systemId", TaskState: "taskState" },
      ],
      [
        "RefreshTasksByState",
        ["repositoryId", "taskState", onSuccess, onError],
        { ItemId: "repositoryId", TaskState: "taskState" },
      ],
      [
        "RefreshTasksByStateAndSystem",
        ["systemId", "taskState", onSuccess, onError],
        { ItemId: "systemId", TaskState: "taskState" },
      ],
      [
        "ClaimTask",
        ["itemId", onSuccess, onError],
        { ItemId: "itemId", TaskAction: "Claim" },
        "PerformTaskAction",
      ],
      [
        "AcceptTask",
        ["itemId", onSuccess, onError],
        { ItemId: "itemId", TaskAction: "Accept" },
        "PerformTaskAction",
      ],
      [
        "CompleteTask",
        ["itemId", onSuccess, onError],
        { ItemId: "itemId", TaskAction: "Complete" },
        "PerformTaskAction",
      ],
      ["SyncTaskActions", ["itemId", onSuccess, onError], { ItemId: "itemId" }],
      [
        "PerformTaskFunction",
        ["itemId", "taskFunction", onSuccess, onError],
        { ItemId: "itemId", TaskFunction: "taskFunction" },
      ],
      [
        "SyncTask",
        ["itemId", onSuccess, onError],
        { ItemId: "itemId", TaskAction: "Sync" },
        "PerformTaskAction",
      ],
      [
        "SyncData",
        ["itemId", onSuccess, onError, onCompleted],
        { ItemId: "itemId", TaskAction: "SyncData" },
        "PerformDataSync",
      ],
      ["IsCheckSheetComplete", ["itemId", onSuccess, onError], { ItemId: "itemId" }],
      ["GetTaskDetails", ["itemId", onSuccess, onError], { ItemId: "itemId" }, "GetTask"],
      ["GetLinkedObjects", ["itemId", onSuccess, onError], { ItemId: "itemId" }],
      ["GetRemoteId", ["itemId", onSuccess, onError], { ItemId: "itemId" }],
    ],
  ],
  [
    handlers.TaskManagerHandler,
    [
      ["CancelTasks", ["itemId", onSuccess, onError, onCompleted], { ItemId: "itemId" }],
      ["CancelOperation", [onSuccess, onError, onCompleted], {}, "CancelAllTasks"],
    ],
  ],
  [
    handlers.WorkPackageHandler,
    [
      ["GetWorkPackage", ["itemId", onSuccess, onError], { ItemId: "itemId" }],
      ["GetCSWorkPackage", ["itemId", onSuccess, onError], { ItemId: "itemId" }],
      ["GetWorkPackages", ["projectId", onSuccess, onError], { ItemId: "projectId" }, "GetWorkPackage"],
      ["GetLinkedObjects", ["itemId", onSuccess, onError], { ItemId: "itemId" }],
      ["GetAttachedObjects", ["itemId", onSuccess, onError], { ItemId: "itemId" }],
      ["RefreshNavigationItem", ["itemId", onSuccess, onError], { ItemId: "itemId" }],
    ],
  ],
  [
    handlers.WorkflowStateHandler,
    [
      ["HasDefaultWorkflow", ["itemId", onSuccess, onError], { ItemId: "itemId" }],
      ["GetWorkflows", ["itemId", onSuccess, onError], { ItemId: "itemId" }],
      ["GetStates", ["workflowId", onSuccess, onError], { ItemId: "workflowId" }],
      ["GetWorkflowEnabledRepositories", ["projectId", onSuccess, onError], { ItemId: "projectId" }],
      ["GetWorkflowsTile", ["projectId", onSuccess, onError], { ItemId: "projectId" }],
      [
        "SetupWorkflowsTile",
        ["rootId", "configuration", onSuccess, onError],
        { ItemId: "rootId", Configuration: "configuration" },
      ],
      [
        "GetItems",
        ["itemId", "workflowId", "stateId", "forceGetFromRemote", onSuccess, onError],
        {
          ItemId: "itemId",
          WorkflowID: "workflowId",
          StateId: "stateId",
          ForceGetFromRemote: "forceGetFromRemote",
        },
      ],
      [
        "ChangeState",
        ["itemId", "itemIds", "stateAction", onSuccess, onError],
        { ItemId: "itemId", ItemIds: "itemIds", Action: "stateAction" },
      ],
      ["Refresh", ["rootId", onSuccess, onError], { ItemId: "rootId" }],
    ],
  ],
  [handlers.RefreshHandler, [["RefreshViewCache", ["i", onSuccess, onError, onCompleted], item]]],
];

/** Operations that tell only their callbacks what became of them. */
const silent: Record<string, readonly string[]> = {
  CompletionsRepoHandler: [
    "GetRepos",
    "SetupRepos",
    "UpdateRepositoryForms",
    "UpdateSchemas",
    "GetRepoSystemHierarchy",
  ],
  CustomFileImportHandler: [
    "ImportFilesWithHostClass",
    "SyncImportedFile",
    "SyncAllImportedFiles",
    "SyncLinkedObjects",
    "DeleteCacheFile",
    "GetAttachedFiles",
    "GetAttachmentHostClass",
  ],
  PunchItemHandler: [
    "GetPunchItemForms",
    "GetPunchItemFormsForParent",
    "RefreshPunchItemsForParent",
    "SyncPunchItemToServer",
    "SyncPunchItemsToServer",
    "SyncAllLocalPunchItemsToServer",
  ],
};

/** A messenger that only writes down what it is asked to send. */
function recorder() {
  // A fresh messenger for each call, so that the calls recorded in one test do not turn up in
  // another.
  const messenger = new _Messenger();
  // The spy replaces the method on this one object, so the real SendMessage does not run and
  // nothing leaves the test. The returned text stands for the messenger's promise and is easy to
  // recognise when a handler passes it on. The cast is there because a text does not have the type
  // that SendMessage returns.
  const send = vi.spyOn(messenger, "SendMessage").mockReturnValue("the promise" as never);
  // The messenger goes into the handler's constructor, and the spy is what the test reads
  // afterwards.
  return { messenger, send };
}

/**
 * Operations the table does not cover, left out when the rows are compared with the methods of a
 * class. The first three take a listener instead of the usual callbacks and are checked in the
 * sign-in test below. The names are plain texts: after a method is renamed, its old entry no
 * longer excuses it and the comparison fails.
 */
const withoutMessage = [
  "SetTokenExpiredHandler",
  "StartZendryClientListener",
  "AddZendryClientSignInHandler",
  // Has a test of its own.
  "GetMapMarkers",
];

// The pairs become objects so that the title can show the class name, which gives one test per
// class. The first expectation that fails ends the test for that class, so later rows of it are
// not reached until the first is put right.
test.each(table.map(([Handler, rows]) => ({ Handler, rows })))("$Handler.name", ({ Handler, rows }) => {
  // Made inside the test, so the last recorded call can only come from the class being tested.
  const { messenger, send } = recorder();
  // One handler serves all rows of its class. Rows therefore run on an object that has already
  // sent the messages of the rows before.
  const handler = new Handler(messenger);
  // Without a fourth element the message is named like the operation. SearchProjects has one,
  // "GetProjects", because it asks for the same thing as GetProjects with a search term. Likewise
  // GetWorkPackages is sent as GetWorkPackage.
  for (const [operation, values, payload, message = operation] of rows) {
    // A class without an entry in the list gives undefined here, which counts as not silent.
    // Within a listed class it still goes by operation: CreatePunchItem is not named for
    // PunchItemHandler, so it has to return the promise while its neighbours return undefined.
    const result = silent[Handler.name]?.includes(operation) ? undefined : "the promise";
    // The cast allows a method to be looked up by a name that is just a text. The comparison is by
    // identity, so the handler has to hand back the messenger's own result; an async method would
    // wrap it in a new promise and fail. The operation given to expect appears in the failure
    // text, since one test covers many rows.
    expect((handler as any)[operation](...values), operation).toBe(result);
    // After name and payload, rest holds success, error, the handler and completion, in that
    // order. The empty list stands in when nothing was sent at all, so that the test fails on the
    // name below and not while taking the call apart.
    const [name, data, ...rest] = send.mock.lastCall ?? [];
    // A dot marks a message that is already whole, such as "ZENDRY.Message.Setup". Otherwise the
    // class name goes in front: "ProjectLocation" in the ProjectHandler rows becomes
    // "MU.ProjectHandler.ProjectLocation". The class name is thus part of what the host receives,
    // and renaming a class changes its messages.
    expect(name).toBe(message.includes(".") ? message : `MU.${Handler.name}.${message}`);
    // Compares the payload as it looks after a trip through JSON. Fields that are undefined
    // vanish, so LoadSettings without arguments may be expected as {}, while null stays, as in the
    // TargetPath of RetrieveFile. An operation that sends no payload at all counts as {} too.
    expect(JSON.parse(JSON.stringify(data ?? {})), operation).toEqual(payload);
    // Works out the expected callbacks from the row itself. SignInWithToken with "t" alone gives
    // three times undefined; with onSuccess and onError it gives those two and then undefined.
    // Searching by identity makes the position irrelevant, which GetDetailsTabData needs because
    // its retrieve mode comes after the callbacks.
    const callbacks = [onSuccess, onError, onCompleted].map((f) => (values.includes(f) ? f : undefined));
    // A completion callback of null counts as none, as in the GetFavorites row that passes null in
    // order to reach the retrieve mode behind it. The success and error places get no such leeway:
    // null there would not equal undefined.
    expect([rest[0], rest[1], rest[3] ?? undefined], operation).toEqual(callbacks);
    // The handler hands itself over between the error and completion callbacks. Leaving it out
    // would move completion into its place, so the position matters as much as the value.
    expect(rest[2]).toBe(handler);
  }
  // Collects the methods declared by the class itself. Class methods are not enumerable, so
  // Object.keys would find none. The capital letter excludes the constructor and lower-case
  // helpers, and the look into BaseHandler drops names the base class has as well, such as
  // overridden ones. A new public method with a capital is therefore picked up without any change
  // here.
  const operations = Object.getOwnPropertyNames(Handler.prototype).filter(
    (name) => /^[A-Z]/.test(name) && !(name in BaseHandler.prototype) && !withoutMessage.includes(name),
  );
  // Sets ignore order and repetition, so the two rows of GetNavigation count once. A method
  // without a row fails here, and so does a row whose operation is not declared on the class
  // itself.
  expect(new Set(rows.map(([operation]) => operation))).toEqual(new Set(operations));
});

// Covers the direction the table leaves out: the host speaks first and the handler passes the news
// to a callback it has kept.
test("news of the sign-in reach the handler's last callback for it, until it is detached", () => {
  // Outgoing messages end in the spy, while the incoming ones below go through MobileVyl.Messages.
  // The two directions do not meet, so no answer arrives unless the test sends it.
  const { messenger, send } = recorder();
  const handler = new handlers.ZendrySignInHandler(messenger);
  // Plays the host by delivering a message under its full name. These signals carry no data; the
  // name says everything.
  const signal = (name: string) => MobileVyl.Messages._OnMessageReceived(`MU.ZendrySignInHandler.${name}`);
  // One list for all callbacks, so it shows their order as well as which of them ran.
  const calls: string[] = [];
  // Makes a callback that writes down its own label. The void throws away the number that push
  // returns, so the callback returns nothing.
  const note = (text: string) => () => void calls.push(text);

  // This callback is to be replaced by the next line and must not show up in the list. The call
  // returns undefined although it does send a message, so a caller gets no promise to wait for.
  expect(handler.SetTokenExpiredHandler(note("replaced"))).toBeUndefined();
  handler.SetTokenExpiredHandler(note("expired"));
  // Its callback answers to "SignedOut", and the one on the next line to "SignedIn". Neither name
  // can be guessed from the method, which is why the labels say "out" and "in".
  handler.StartZendryClientListener(note("out"));
  handler.AddZendryClientSignInHandler(note("in"));
  // Compares the complete list of calls. Setting the token callback sends a check both times, even
  // when it merely replaces an earlier one, and AddZendryClientSignInHandler sends nothing. The
  // inner lists have one element because these messages go out with neither payload nor callbacks.
  expect(send.mock.calls).toEqual([
    ["MU.ZendrySignInHandler.CheckIfTokenExpired"],
    ["MU.ZendrySignInHandler.CheckIfTokenExpired"],
    ["MU.ZendrySignInHandler.StartZendryClientListener"],
  ]);

  for (const name of ["TokenExpired", "SignedOut", "SignedIn"]) signal(name);
  // Three signals lead to three entries in the order they were sent. A leftover first callback
  // would have added "replaced".
  expect(calls).toEqual(["expired", "out", "in"]);
  // Has to end all three registrations at once, which is why the same three signals are repeated
  // after it.
  handler.Detach();
  for (const name of ["TokenExpired", "SignedOut", "SignedIn"]) signal(name);
  // The length is still that of the first round, so none of the repeated signals reached a
  // callback.
  expect(calls).toHaveLength(3);
  // The handler also has to report its state correctly, apart from the callbacks having gone
  // quiet.
  expect(handler.IsAttached()).toBe(false);
});

// Here the request and the data travel apart: the request goes out through SendMessage, and the
// markers come in under a message of their own. The completion callback tells the handler when to
// stop listening.
test("markers come in parts until the answer, or until nobody wants them any more", () => {
  const { messenger, send } = recorder();
  const handler = new handlers.MapMarkersHandler(messenger);
  // Holds each part as it was delivered, so it shows how the parts were divided and not just their
  // contents.
  const heard: unknown[] = [];
  // The callback for the parts comes before the usual two. The corners are 1, 2, 3 and 4 so that a
  // mix-up among them would show in the payload.
  const ask = () => handler.GetMapMarkers("p", 1, 2, 3, 4, (part) => heard.push(part), onSuccess, onError);
  // The host sends text, so the list is wrapped in a Data field and turned into JSON first. The
  // callback is expected to get the list alone: a signal of [1] arrives as [1], without the
  // wrapper.
  const signal = (Data: unknown) =>
    MobileVyl.Messages._OnMessageReceived("MU.MapMarkersHandler.MapMarkersData", JSON.stringify({ Data }));
  // Place 5 of the recorded call is the completion callback, after name, payload, success, error
  // and handler. The test passes none itself, so this is the handler's own function. If there were
  // none, the optional call would do nothing, the handler would go on listening, and the third
  // part would show up below.
  const answer = () => send.mock.lastCall?.[5]?.();

  // Has to come before the signals, because asking is what makes the handler listen for parts.
  ask();
  // Stops after the first four arguments. The completion function is made inside the handler, so
  // the test has nothing to compare it with; what it does is checked through its effect further
  // down.
  expect(send.mock.lastCall?.slice(0, 4)).toEqual([
    "MU.MapMarkersHandler.MapMarkers",
    { ItemId: "p", llx: 1, lly: 2, urx: 3, ury: 4 },
    onSuccess,
    onError,
  ]);
  // Two parts before the answer show that the handler keeps listening after the first one.
  signal([1]);
  signal([2]);
  // Ends the request in the way the host's answer would. From here on the handler has to ignore
  // further parts.
  answer();
  signal([3]);
  // The parts stay separate, [[1], [2]] and not [1, 2], so whoever receives them has to join them.
  // The third is missing because it came after the answer.
  expect(heard).toEqual([[1], [2]]);

  // Asks again on the same handler, so that there is a request under way for Detach to break off.
  ask();
  // Ends the listening before any part or answer has come, as when the receiver goes away in the
  // middle of a request.
  handler.Detach();
  signal([4]);
  // The answer to a request that was broken off may still arrive. Its completion callback then
  // finds the listening already ended and must get through without throwing.
  answer();
  // The two entries are those of the first request, so the part sent after Detach was not
  // delivered.
  expect(heard).toHaveLength(2);
});
