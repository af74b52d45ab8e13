/**
 * The fixed values in the records that travel to and from the host's utility services, and the names under which things are
 * kept. The host compares them letter by letter, so the misspelt ones stay as they are.
 */

// Progress reports
export const MU_ProgressAction_Favorite = "Favorite";
export const MU_ProgressAction_Retrieve = "Retrieve";
export const MU_ProgressAction_Sync = "Sync";
export const MU_ProgressValue_Finalize = "Finalize";
/**
 * The same text as MU_ProgressId_TasksSyncGlobal, so the id alone cannot tell a forms upload from
 * a tasks sync. Code that receives a progress report has to look at something else in it to know
 * which of the two is meant.
 */
export const MU_ProgressId_FormsUploadGlobal = "Global";
export const MU_ProgressId_TasksSyncGlobal = "Global";

// Application state: the signed-in account
export const QUORVEL_ZENDRY_SIGNED_IN = "QuorvelZendry_SignedIn";
export const QUORVEL_ZENDRY_USERNAME = "QuorvelZendry_UserName";
export const QUORVEL_ZENDRY_DISPLAYUSERNAME = "QuorvelZendry_DisplayUserName";
export const QUORVEL_ZENDRY_USERID = "QuorvelZendry_UserId";

// Project
export const TORVISK_UI_SAMPLE_PROJECT_ID = "00000000-0000-0000-0000-000000000000";
export const TORVISK_UI_TESTDRIVE_PROJECT_ID = "7d0c5f0e-3b5a-4a83-9d6e-52b1c6a4f0e1";

// Repository
export const MU_RepositoryIconType_Repository = "Repository";
export const MU_RepositoryIconType_UserShortcut = "UserShortcut";
export const MU_RepositoryIconType_QuorvelZendry = "QuorvelZendry";
export const MU_RepositoryIconType_Moltrane = "Moltrane";
export const MU_RepositoryIconType_SharePoint = "SharePoint";
export const MU_RepositoryIconType_Kq = "Kq";
export const MU_RepositoryType_User = "User";
export const MU_RepositoryType_Federated = "Federated";
/**
 * This value and the two below it carry no Zendry prefix, though their constants do. A log or
 * record shows plain "ProjectContent", "Folvane" or "Prevane", so search for the text and not for
 * the constant's name.
 */
export const MU_RepositoryType_ZendryProjectContent = "ProjectContent";
export const MU_RepositoryType_ZendryFolvane = "Folvane";
export const MU_RepositoryType_ZendryPrevane = "Prevane";

// Navigation item
export const MU_IconType_Folder = "Folder";
export const MU_IconType_Project = "Project";
export const MU_IconType_MoltraneProject = "MoltraneProject";
export const MU_IconType_ZendryProject = "ZendryProject";
export const MU_IconType_Document = "Document";
/**
 * The text is "FlatDocumentSet" here, while the Flurry data type for a document set is
 * "DOCUMENT_SET". One cannot be derived from the other by changing the case.
 */
export const MU_IconType_DocumentSet = "FlatDocumentSet";
export const MU_IconType_Site = "Site";
export const MU_IconType_VirtualItemGroup = "VirtualItemGroup";
export const MU_IconType_GroupedVirtualItem = "GroupedVirtualItem";
export const MU_IconType_Event = "Event";
export const MU_IconType_FormDefinition = "FormDefinition";
export const MU_IconType_PhysicalItem = "PhysicalItem";
export const MU_IconType_Tag = "Tag";
export const MU_IconType_Task = "Task";
/**
 * The Flurry types are in capitals and the icon types are not: "FOLDER" here, "Folder" there. With
 * a letter by letter comparison the two families do not match, so a value from one cannot stand in
 * for the other.
 */
export const MU_FlurryDataType_ZendryProject = "ZENDRYPROJECT";
export const MU_FlurryDataType_Document = "DOCUMENT";
export const MU_FlurryDataType_Event = "EVENT";
export const MU_FlurryDataType_File = "FILE";
export const MU_FlurryDataType_Folder = "FOLDER";
export const MU_FlurryDataType_Project = "PROJECT";
export const MU_FlurryDataType_Unknown = "UNKNOWN";
export const MU_FlurryDataType_VirtualItem = "VIRTUALITEM";
export const MU_FlurryDataType_VirtualItemGroup = "VIRTUALITEMGROUP";
/**
 * This value and the next keep an underscore between their words, unlike "VIRTUALITEM" or
 * "ZENDRYPROJECT". Upper-casing a name such as DocumentSet would therefore give the wrong text.
 */
export const MU_FlurryDataType_DocumentSet = "DOCUMENT_SET";
export const MU_FlurryDataType_DocumentMaster = "DOCUMENT_MASTER";
export const MU_OverlayIconType_Locked = "Locked";
export const MU_OverlayIconType_ReadOnly = "ReadOnly";
export const MU_OverlayIconType_Final = "Final";
export const MU_OverlayIconType_CheckedOut = "CheckedOut";
export const MU_OverlayIconType_Planned = "Planned";
export const MU_OverlayIconType_NotApproved = "NotApproved";
export const MU_OverlayIconType_Approved = "Approved";
export const MU_OverlayIconType_PreviousRevision = "PreviousRevision";
export const MU_OverlayIconType_Obsolete = "Obsolete";
export const MU_Navigation_Filter_Containers = "Containers";
export const MU_Navigation_Filter_LocalForms = "LocalForms";
/**
 * A second name for the text of MU_Navigation_Filter_LocalForms. Nothing ties the two together, so
 * a change to one has to be made to the other as well.
 */
export const FM_LocalForms = "LocalForms";
export const MU_NavigationTab_Normal = "Normal";
export const MU_NavigationTab_CheckedOut = "CheckedOut";
export const MU_NavigationTab_Favorites = "Favorites";
export const MU_NavigationTab_Uploads = "Uploads";

// Details tabs
export const MU_TabDataFormat_Properties = "Properties";
export const MU_TabDataFormat_Items = "Items";
export const MU_TabDataFormat_TabularItems = "TabularItems";

// Item actions
export const MU_ItemAction_Navigate = "Navigate";
export const MU_ItemAction_OpenFile = "OpenFile";
export const MU_ItemAction_ShowFullProperties = "ShowFullProperties";
export const MU_ItemAction_ShowFormEdit = "ShowFormEdit";
export const MU_ItemAction_ShowFormPreview = "ShowFormPreview";
export const MU_ItemAction_CompleteForm = "CompleteForm";
/**
 * Begins with the whole of "CompleteForm", just as "ImportFilesToPrevane" begins with
 * "ImportFiles". Compare item actions for equality, since a test on the beginning of the text
 * would confuse these pairs.
 */
export const MU_ItemAction_CompleteFormNav = "CompleteFormNav";
export const MU_ItemAction_CreateShortcut = "CreateShortcut";
export const MU_ItemAction_ImportFiles = "ImportFiles";
export const MU_ItemAction_ImportFilesToPrevane = "ImportFilesToPrevane";
export const MU_ItemAction_EditProperties = "EditProperties";
/**
 * An action's text need not be the name of the operation that carries it out. "CheckOut", "Free"
 * and "Rename" are also operations of FileOperationsHandler, but there the one for a version is
 * called CreateVersion.
 */
export const MU_ItemAction_NewVersion = "NewVersion";
export const MU_ItemAction_NewFolder = "NewFolder";
export const MU_ItemAction_CheckOut = "CheckOut";
export const MU_ItemAction_CheckIn = "CheckIn";
export const MU_ItemAction_Free = "Free";
export const MU_ItemAction_UpdateServerCopy = "UpdateServerCopy";
export const MU_ItemAction_Copy = "Copy";
export const MU_ItemAction_Paste = "Paste";
export const MU_ItemAction_Delete = "Delete";
export const MU_ItemAction_PunchItemForm = "PunchItemForm";
export const MU_ItemAction_Rename = "Rename";

// Where the data of a list is taken from
export const MU_Retrieve_Mode_Auto = "auto";
/**
 * The retrieve modes are in lower case, unlike most values here. They travel as RetrieveMode with
 * requests such as GetNavigation, and GetFavorites sends "auto" when its caller names no mode.
 */
export const MU_Retrieve_Mode_Cached = "cached";
export const MU_Retrieve_Mode_Remote = "remote";

// Import issue
export const MU_FileImportIssue_Action_Rename = "Rename";
export const MU_FileImportIssue_Action_AddVersion = "AddVersion";
/**
 * An issue goes back to the host with the chosen action in its Action field, as in { FileName:
 * "f", Action: "Delete" }, inside the FileImportIssues list of ResolveIssues.
 */
export const MU_FileImportIssue_Action_Delete = "Delete";
export const MU_FileImportIssue_IssueType_Duplicate = "Duplicate";
export const MU_FileImportIssue_IssueType_Error = "Error";

// File operations
export const MU_CheckIn_CommentAllowed = "Allowed";
export const MU_CheckIn_CommentRequired = "Required";

// Form definitions
export const FORMS_DynamicSchemaName = "DynamicSchema";
export const FORMS_BaseClassName = "BaseClass";
export const FORMS_BaseFormRelationShip = "FormData";
export const FORMS_AuditRecordClassName = "AuditRecord";
export const FORMS_AuditRecordAction_Modified = "Modified";
export const FORMS_AuditRecordAction_Created = "Created";

// Map markers and geocoding
export const MU_MapMarker_MapMarker_Type_Folder = "Folder";
export const MU_MapMarker_MapMarker_Type_Shortcut = "Shortcut";
/**
 * Geometry types are in lower case while the marker types above start with a capital, so "Point"
 * would not match "point".
 */
export const MU_MapMarker_GeomType_Linestring = "linestring";
export const MU_MapMarker_GeomType_Polygon = "polygon";
export const MU_MapMarker_GeomType_Point = "point";

// Tasks
export const MU_TaskState_Available = "Available";
export const MU_TaskState_UserTasks = "UserTasks";
export const MU_TaskState_Inbox = "Inbox";
export const MU_TaskState_Accepted = "Accepted";
/**
 * These are the words that TasksHandler puts into TaskAction: ClaimTask sends "Claim", AcceptTask
 * "Accept" and CompleteTask "Complete". The MU_Data_ family below has other texts for two of them.
 */
export const MU_TaskAction_Claim = "Claim";
export const MU_TaskAction_Accept = "Accept";
export const MU_TaskAction_Complete = "Complete";
export const MU_TaskAction_Reject = "Reject";
export const MU_TaskAction_Forward = "Forward";
export const MU_Data_TaskAction_Claim = "Claim";
/**
 * Accepting is "Start" here but "Accept" in MU_TaskAction_Accept, and completing is "Release"
 * against "Complete". Comparing a value of one family with a constant of the other fails for these
 * two, although it happens to work for "Claim".
 */
export const MU_Data_TaskAction_Accept = "Start";
export const MU_Data_TaskAction_Complete = "Release";
/**
 * SyncTask sends this text as its TaskAction. SyncData sends the longer "SyncData" in a message of
 * its own, so the two are not variants of one request.
 */
export const MU_Data_TaskAction_Sync = "Sync";
export const MU_Data_TaskState_Available = "Available";
/**
 * One of the misspelt values: the letters n and g are swapped. Correcting it would stop it from
 * matching what the host writes, and a search for the right spelling will not find it.
 */
export const MU_Data_TaskState_Assigned = "Assinged";
export const MU_Data_TaskState_Accepted = "Accepted";
export const MU_Data_TaskState_Completed = "Completed";
export const MU_Data_TaskState_Modified = "Modified";
export const MU_Data_TaskState_ReadyToSync = "ReadyToSync";
export const MU_Data_TaskState_Synced = "Synced";

// Completions
export const MU_Completions_CheckSheet = "CheckSheet";
export const MU_Completions_Tag = "Tag";
export const MU_Completions_System = "System";
export const MU_Completions_PunchItem = "PunchItem";
/**
 * The labels are separate from the keys above. They differ only here, where the label has a space:
 * "Check Sheet" against "CheckSheet". Do not use a label where the key is expected.
 */
export const MU_Completions_CheckSheet_Label = "Check Sheet";
export const MU_Completions_Tag_Label = "Tag";
export const MU_Completions_System_Label = "System";
export const MU_Completions_PunchItem_Label = "PunchItem";

// Workflows
export const MU_ChangeStateAction_Prev = "Prev";
export const MU_ChangeStateAction_Next = "Next";
export const MU_ChangeStateAction_SetFinal = "SetFinal";
export const MU_ChangeStateAction_UnsetFinal = "UnsetFinal";
/**
 * Stands among the workflow values but reports a failure. The text has no underscore between
 * "Error" and the rest, unlike the constant's name.
 */
export const MU_WorkflowState_Error_FolderDoesNotExist = "ErrorFolderDoesNotExist";

// Local state of the proxy settings
export const MU_LS_ProxySettingsNamespace = "MobileUtils.ProxySettings";
/**
 * Also the field under which ProxySettingsHandler sends the settings in SaveSettings and
 * TestSettings, so the spelling with an underscore matters there too.
 */
export const MU_LS_ProxySettings = "proxy_settings";
