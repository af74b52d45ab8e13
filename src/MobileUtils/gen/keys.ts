/**
 * The names of the members of the records that travel to and from the host's utility services. The host compares them letter
 * by letter, so the misspelt ones stay as they are.
 */

// Envelope of requests, replies and signals
export const MU_MESSAGE_Id = "Id";
export const MU_MESSAGE_Data = "Data";
export const MU_RESPONSE_Data = "Data";
export const MU_RESPONSE_Error = "Error";
export const MU_REQUEST_Data = "Data";

// Requests: general
export const MU_REQUEST_ItemId = "ItemId";
export const MU_REQUEST_ItemIds = "ItemIds";
export const MU_REQUEST_FilePath = "FilePath";
export const MU_REQUEST_SearchTerm = "SearchTerm";

// Requests: sign-in service
export const MU_REQUEST_Username = "Username";
export const MU_REQUEST_Password = "Password";
export const MU_REQUEST_Token = "Token";
export const MU_REQUEST_WindowsDomainName = "WindowsDomainName";
export const MU_REQUEST_IgnoreLastUser = "IgnoreLastUser";

// Requests: file service
export const MU_REQUEST_TargetPath = "TargetPath";

// Requests: file-import service
export const MU_REQUEST_ParentId = MU_REQUEST_ItemId;
export const MU_REQUEST_FilesToImport = "FilesToImport";
export const MU_REQUEST_FileImportIssues = "FileImportIssues";
export const MU_REQUEST_SyncAllFiles = "SyncAllFiles";
export const MU_REQUEST_FileIdsToSync = "FileIdsToSync";

// Requests: forms services
export const MU_REQUEST_DateTime = "DateTime";
export const MU_REQUEST_RemoteId = "$RemoteId";
export const MU_REQUEST_IsFormDefId = "IsFormDefId";
export const MU_REQUEST_SyncList = "SyncList";
export const MU_REQUEST_IsFormsCapable = "IsFormsCapable";
export const MU_REQUEST_FormDef = "FormDef";

// Requests: cloud forms settings
export const MU_REQUEST_Filters = "Filters";
export const MU_REQUEST_Settings_DownloadFilter = "DownloadFilter";
export const MU_REQUEST_Settings_HideClosedItems = "HideClosedItems";

// Requests: map markers
export const MU_REQUEST_SearchLocation_Llx = "llx";
export const MU_REQUEST_SearchLocation_Lly = "lly";
export const MU_REQUEST_SearchLocation_Urx = "urx";
export const MU_REQUEST_SearchLocation_Ury = "ury";
export const MU_REQUEST_Query = "Query";

// Requests: navigation service
export const MU_REQUEST_Filter = "Filter";
export const MU_REQUEST_DisableNonReplaceableFiles = "DisableNonReplaceableFiles";

// Requests: project service
export const MU_REQUEST_OfflineProjects = "OfflineProjects";

// Requests: proxy settings
export const MU_REQUEST_ProxySettings = "proxy_settings";
export const MU_REQUEST_ProxyMode = "proxy_mode";
export const MU_REQUEST_ProxyAutoConfigUrl = "proxy_auto_config_url";
export const MU_REQUEST_ProxyServer = "proxy_server";
export const MU_REQUEST_ProxyPort = "proxy_port";
export const MU_REQUEST_ProxyCredentialsEnabled = "proxy_credentials_enabled";
export const MU_REQUEST_ProxyCredentials = "credentials";
export const MU_REQUEST_ProxyUsername = "username";
export const MU_REQUEST_ProxyPassword = "password";
export const MU_REQUEST_DefaultProxyMode = "default_proxy_mode";

// Requests: repository service
export const MU_REQUEST_IsMoltraneOnly = "IsMoltraneOnly";

// Requests: search service
export const MU_REQUEST_SearchCriteria = "SearchCriteria";
export const MU_REQUEST_ClassId = "ClassId";

// Requests: log service
export const MU_REQUEST_EnableDetailedLogging = "EnableDetailedLogging";

// Replies
export const MU_RESPONSE_Eula = "Eula";
export const MU_RESPONSE_AnotherUser = "AnotherUser";
export const MU_RESPONSE_AnotherUserName = "AnotherUserName";
export const MU_RESPONSE_UseZendryClient = "UseZendryClient";
export const MU_RESPONSE_ItemAction = "ItemAction";
export const MU_RESPONSE_ItemId = "ItemId";
export const MU_RESPONSE_ItemActions = "ItemActions";
export const MU_RESPONSE_Id = "Id";
export const MU_RESPONSE_Label = "Label";
export const MU_RESPONSE_IsRoot = "IsRoot";
export const MU_RESPONSE_FileExtension = "FileExtension";
export const MU_RESPONSE_NavigationTabs = "NavigationTabs";
export const MU_RESPONSE_FileImportIssues = "FileImportIssues";
export const MU_RESPONSE_IsCertificateError = "IsCertificateError";
export const MU_RESPONSE_IsAuthentificationError = "IsAuthentificationError";
export const MU_RESPONSE_HasDefaultWorkflow = "HasDefaultWorkflow";
export const MU_RESPONSE_ZipFilePath = "ZipFilePath";
export const MU_RESPONSE_ZipFolderPath = "ZipFolderPath";
export const MU_RESPONSE_Language = "lang";
export const MU_RESPONSE_Collection = "collection";
export const MU_RESPONSE_Version = "version";
export const MU_RESPONSE_Notices = "notices";

// Error record
export const MU_Error_Message = "Message";
export const MU_Error_MessageTitle = "MessageTitle";
export const MU_Error_Description = "Description";
export const MU_Error_DescriptionTitle = "DescriptionTitle";
export const MU_Error_WasCanceled = "WasCanceled";
export const MU_Error_NotFound = "NotFound";
export const MU_Error_Internal = "Internal";
export const MU_Error_Schema = "Schema";
export const MU_Error_Retryable = "Retryable";
export const MU_Error_IsCertificateError = "IsCertificateError";

// Progress reports
export const MU_Progress_Id = "Id";
export const MU_Progress_Action = "Action";
export const MU_Progress_Value = "Progress";
export const MU_Progress_Label = "Label";
export const MU_Progress_CurrentFileItemId = "CurrentFileItemId";
export const MU_Progress_CurrentFileValue = "CurrentFileValue";
export const MU_RetrieveFormProgress_Id = "Id";
export const MU_RetrieveFormProgress_Progress = "Progress";

// Project
export const MU_Project_Id = "Id";
export const MU_Project_RemoteId = "$RemoteId";
export const MU_Project_Number = "Number";
export const MU_Project_Label = "Name";
export const MU_Project_Description = "Description";
export const MU_Project_IsFavorite = "Favorite";
export const MU_Project_AssetType = "AssetType";
export const MU_Project_AssetIndustry = "AssetIndustry";
export const MU_Project_Url = "Url";
export const MU_Project_SectionToggle = "SectionToggle";
export const MU_Project = "Project";
export const MU_ProjectLocation_Address = "Address";
export const MU_ProjectLocation_Latitude = "Latitude";
export const MU_ProjectLocation_Longitude = "Longitude";
export const MU_ProjectLocation_LatitudeDelta = "LatitudeDelta";
export const MU_ProjectLocation_LongitudeDelta = "LongitudeDelta";

// Project-file service
export const MU_Mode = "Mode";
export const MU_ProjectInfo = "Project Info";
export const MU_ModelInfo = "Model Info";
export const MU_DesktopFolderPath = "Desktop Folder Path";
export const MU_KtpShortcutPath = "Ktp Shortcut Path";
export const MU_Clear = "Clear";
export const MU_RepositoryShortcut_NewName = "New Name";

// Repository
export const MU_Repository_Id = "Id";
export const MU_Repository_Label = "Label";
export const MU_Repository_Description = "Description";
export const MU_Repository_ServerUrl = "ServerUrl";
export const MU_Repository_RemoteId = "RemoteId";
export const MU_Repository_RemoteLocation = "RemoteLocation";
export const MU_Repository_RemotePluginId = "RemotePluginId";
export const MU_Repository_RemoteLabel = "RemoteLabel";
export const MU_Repository_RemoteDescription = "RemoteDescription";
export const MU_Repository_Username = "Username";
export const MU_Repository_Password = "Password";
export const MU_Repository_UseOskanUser = "UseOskanUser";
export const MU_Repository_DoValidateCertificate = "DoValidateCertificate";
export const MU_Repository_IconType = "IconType";
export const MU_Repository_ProjectId = "ProjectId";
export const MU_Repository_ProjectLabel = "ProjectLabel";
export const MU_Repository_IsFormsCapable = "IsFormsCapable";
export const MU_Repository_AssociatedFormDefinitions = "AssociatedFormDefintions";

// Repository shortcut
export const MU_RepositoryShortcut_Id = "Id";
export const MU_RepositoryShortcut_Label = "Label";
export const MU_RepositoryShortcut_Description = "Description";
export const MU_RepositoryShortcut_Type = "Type";
export const MU_RepositoryShortcut_IconType = "IconType";
export const MU_RepositoryShortcut_IsRoot = "IsRoot";
export const MU_RepositoryShortcut_DisableDelete = "DisableDelete";
export const MU_RepositoryShortcut_DisableEdit = "DisableEdit";
export const MU_RepositoryShortcut_DisableImport = "DisableImport";
export const MU_RepositoryShortcut_IsFormsCapable = "IsFormsCapable";
export const MU_RepositoryShortcut_Forms = "Forms";
export const MU_Data_Repositories = "Repositories";
export const MU_Data_Shortcuts = "Shortcuts";
export const MU_Settings_HideSampleRepositories = "HideSampleRepositories";

// Navigation item
export const MU_NavigationItem_ItemId = "Id";
export const MU_NavigationItem_Label = "Label";
export const MU_NavigationItem_SubLabel1 = "SubLabel1";
export const MU_NavigationItem_SubLabel2 = "SubLabel2";
export const MU_NavigationItem_SubLabel_Label = "Label";
export const MU_NavigationItem_SubLabel_Value = "Value";
export const MU_NavigationItem_IconType = "IconType";
export const MU_NavigationItem_OverlayIconType = "OverlayIconType";
export const MU_NavigationItem_FlurryDataType = "FlurryDataType";
export const MU_NavigationItem_IsFavorite = "IsFavorite";
export const MU_NavigationItem_IsLocalForm = "IsLocalForm";
export const MU_NavigationItem_IsUnsynced = "IsUnsynced";
export const MU_NavigationItem_IsReadOnly = "IsReadOnly";
export const MU_NavigationItem_IsLogicalSet = "IsLogicalSet";
export const MU_NavigationItem_FavoritingDisabled = "FavoritingDisabled";
export const MU_NavigationItem_DetailsDisabled = "DetailsDisabled";
export const MU_NavigationItem_SubmitEnabled = "SubmitEnabled";
export const MU_NavigationItem_IsDisabled = "IsDisabled";

// Details tabs
export const MU_DetailsTab_Id = "Id";
export const MU_DetailsTab_Label = "Label";
export const MU_DetailsTab_DataFormat = "Format";
export const MU_TabData_Category_Label = "Label";
export const MU_TabData_Category_Properties = "Properties";
export const MU_TabData_Property_Label = "Label";
export const MU_TabData_Property_Type = "Type";
export const MU_TabData_Property_Value = "Value";

// Where the data of a list is taken from
export const MU_Retrieve_Mode = "RetrieveMode";

// File information
export const MU_FileInfo_Id = "Id";
export const MU_FileInfo_Label = "Label";
export const MU_FileInfo_Size = "Size";
export const MU_FileInfo_IsReadOnly = "IsReadOnly";
export const MU_FileInfo_IconType = "IconType";

// File to import
export const MU_FileImport_Path = "Path";
export const MU_FileImport_Name = "Name";
export const MU_FileImport_AddNewVersion = "AddNewVersion";
export const MU_FileImport_CopyFile = "CopyFile";

// Import issue
export const MU_FileImportIssue_FileId = "FileId";
export const MU_FileImportIssue_FileName = "FileName";
export const MU_FileImportIssue_FilePath = "FilePath";
export const MU_FileImportIssue_FileParentId = "ParentId";
export const MU_FileImportIssue_IssueType = "IssueType";
export const MU_FileImportIssue_Error = "Error";
export const MU_FileImportIssue_PossibleActions = "PossibleActions";
export const MU_FileImportIssue_Action = "Action";

// File operations
export const MU_Folder_Label = "Label";
export const MU_Folder_Description = "Description";
export const MU_CreateVersion_Version = "Version";
export const MU_CheckIn_Comment = "Comment";
export const MU_Rename_Name = "Name";
export const MU_Rename_Description = "Description";
export const MU_Rename_FileName = "FileName";
export const MU_Rename_Value = "Value";
export const MU_Rename_MaxLength = "MaxLength";
export const MU_Rename_IsRequired = "IsRequired";
export const MU_Rename_RestrictSymbols = "RestricSymbols";

// Form definitions
export const MU_FormDefinition_RemoteId = "RemoteId";
export const MU_FormDefinition_JxInstanceId = "$JxInstanceId";
export const MU_FormDefinition_InstanceLabel = "$JxInstanceLabel";
export const MU_FormDefinition_Name = "Name";
export const MU_FormDefinition_Class = "Class";
export const MU_FormDefinition_ClassName = "ClassName";
export const MU_FormDefinition_ClassDisplayLabel = "ClassDisplayLabel";
export const MU_FormDefinition_ClassGroup = "ClassGroup";
export const MU_FormDefinition_DataSchema = "ClassSchema";
export const MU_FormDefinition_ClassSchema = "ClassSchema";
export const MU_FormDefinition_TemplateId = "TemplateId";
export const MU_FormDefinition_RelationshipId = "RelationshipId";
export const MU_FormDefinition_IsCached = "IsCached";
export const MU_FormDefinition_ReadOnly = "ReadOnly";
export const MU_FormDefinition_ScreenWidth = "ScreenWidth";
export const MU_FormDefinition_ValidLayout = "IsValidLayout";
export const FM_ObjectId_RemoteId = "RemoteId";
export const FM_ObjectId_Schema = "Schema";
export const FM_ObjectId_Class = "Class";
export const FORMS_AuditRecordActionProperty = "Action";
export const FORMS_ClosedProperty = "Closed";
export const FORMS_AssignedToIdProperty = "AssignedToId";
export const FORMS_AssignedToProperty = "AssignedTo";
export const FORMS_FormId_Label = "$FormId";
export const FORMS_FormName_Label = "$FormName";
export const FORMS_FormCreatedBy_Label = "$CreatedBy";
export const FORMS_FormModifiedDate_Label = "$ModifiedDate";
export const FORMS_FormModifiedBy_Label = "$ModifiedBy";
export const FORMS_FormStatus_Label = "Status";
export const FORMS_FormAssignedTo_Label = "AssignedTo";
export const FORMS_FormClassLabel = "$JxClassLabel";
export const FORMS_FormDisplayLabel = "FormDisplayLabel";

// Map markers and geocoding
export const MU_MapMarker_MapMarker_Id = "Id";
export const MU_MapMarker_MapMarker_Label = "Label";
export const MU_MapMarker_MapMarker_Type = "MarkerType";
export const MU_MapMarker_MapMarker_Details = "MarkerDetails";
export const MU_MapMarker_MapMarker_GroupId = "GroupId";
export const MU_MapMarker_MapMarker_GroupMarkers = "GroupMarkers";
export const MU_MapMarker_CenterLon = "CenterLon";
export const MU_MapMarker_CenterLat = "CenterLat";
export const MU_MapMarker_GeomType = "GeomType";
export const MU_MapMarker_Coordinates = "Coordinates";
export const MU_MapMarker_Coordinate_lon = "lon";
export const MU_MapMarker_Coordinate_lat = "lat";
export const MU_Geocode_Query = "query";
export const MU_Geocode_Address = "address";
export const MU_Geocode_Latitude = "lat";
export const MU_Geocode_Longitude = "lon";
export const MU_Geocode_LatitudeDelta = "latDelta";
export const MU_Geocode_LongitudeDelta = "lonDelta";

// Advanced search
export const MU_AdvancedSearch_ClassId = "ID";
export const MU_AdvancedSearch_ClassLabel = "Label";
export const MU_AdvancedSearch_ClassProperties = "Properties";
export const MU_AdvancedSearch_ClassPath = "ClassPath";
export const MU_AdvancedSearch_PropertyId = "ID";
export const MU_AdvancedSearch_PropertyLabel = "Label";
export const MU_AdvancedSearch_PropertyTypeName = "TypeName";
export const MU_AdvancedSearch_Templates = "Templates";
export const MU_AdvancedSearch_Template = "Template";
export const MU_AdvancedSearch_TemplateId = "Id";
export const MU_AdvancedSearch_TemplateName = "Name";
export const MU_AdvancedSearch_TemplateCriteria = "Criteria";

// Tasks
export const MU_Data_Tasks = "MU.Data.Tasks";
export const MU_Data_Task = "MU.Data.Task";
export const MU_Data_WorkPackages = "MU.Data.WorkPackages";
export const MU_TaskItem_State = "State";
export const MU_TaskItem_CheckSheetName = "CheckSheetName";
export const MU_TaskItem_CheckSheetCode = "CheckSheetTagCode";
export const MU_TaskItem_CheckSheetNumber = "CheckSheetNumber";
export const MU_TaskItem_CheckSheetTag = "CheckSheetTag";
export const MU_TaskItem_CheckSheetSystemCode = "CheckSheetSystemCode";
export const MU_TaskItem_CheckSheetSystemName = "CheckSheetSystemName";

// Workflows
export const MU_ChangeStateAction = "Action";
export const MU_ItemIds = "ItemIds";
export const MU_WorkflowId = "WorkflowID";
export const MU_StateId = "StateId";
export const MU_ForceGetFromRemote = "ForceGetFromRemote";
export const MU_Workflow_Id = MU_REQUEST_ItemId;
export const MU_Workflow_Label = "Label";
export const MU_Workflow_IsDefault = "IsDefault";
export const MU_State_Id = MU_REQUEST_ItemId;
export const MU_State_Label = "Label";
export const MU_WorkflowState_Configuration = "Configuration";
export const MU_WorkflowStateConfiguration_Repository = "Repository";
export const MU_WorkflowStateConfiguration_Directory = "Directory";
export const MU_WorkflowStateConfiguration_Workflow = "Workflow";
export const MU_WorkflowStateConfiguration_State = "State";

// Links
export const MU_MtLink_Link = "Link";
export const MU_MtLink_Label = "Label";

// Refresh service
export const MU_RefreshUI_Reason = "Reason";
