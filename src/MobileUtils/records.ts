/** The records that travel to and from the host's utility services, as far as the app reads or writes them. */

export interface ErrorRecord {
  Message: string;
  MessageTitle: string;
  /** When there is one, the error dialog offers Details. */
  Description?: string;
  DescriptionTitle?: string;
  WasCanceled?: boolean;
  NotFound?: boolean;
  Internal?: boolean;
  Schema?: boolean;
  Retryable?: boolean;
  IsCertificateError?: boolean;
  /** Sign-in only: another user was signed in last. */
  AnotherUser?: boolean;
  AnotherUserName?: string;
}

export interface ProjectRecord {
  Id: string;
  /** The project's id in the cloud, by which requests name it. */
  $RemoteId: string;
  Number: string;
  Name: string;
  Description?: string;
  Favorite?: boolean;
}

/** One step of a path from a repository down to a folder. */
export interface ShortcutStep {
  Id: string;
  Label: string;
}

/** A model file. The host identifies it by `srcPath`, and by `cacheItemId` when it came from a server. */
export interface ModelRecord {
  name?: string;
  srcPath?: string;
  /** Where the host has extracted it. Without one it can't be opened yet. */
  cachePath?: string;
  cacheItemId?: string;
  sample?: boolean;
  /** In milliseconds, as is the next. 0 stands for none. */
  creationDate?: number;
  expirationDate?: number;
  /** In bytes; 0 when nobody knows. */
  fileSize?: number;
  /** For people, in place of the number. */
  fileSizeString?: string;
  /** A picture of the model, as a file of the device. */
  thumbnailPath?: string;
  /** Shown by the icon of its kind, not by a picture. */
  showIcon?: boolean;
  /** Lacks details, for which "VornixCache.Query.GetModelInfo" asks. */
  abbreviated?: boolean;
  projectInfoDir?: string;
  favorite?: boolean;
  [member: string]: unknown;
}

export interface RepositoryRecord {
  /** Written by the requests that send the record. */
  ItemId?: string;
  Id?: string;
  Label?: string;
  Description?: string;
  ServerUrl?: string;
  RemoteId?: string;
  RemoteLocation?: string;
  RemotePluginId?: string;
  RemoteLabel?: string;
  RemoteDescription?: string;
  Username?: string;
  Password?: string;
  UseOskanUser?: boolean;
  DoValidateCertificate?: boolean;
  IconType?: string;
  ProjectId?: string;
  ProjectLabel?: string;
  IsFormsCapable?: boolean;
  AssociatedFormDefintions?: unknown;
}

export interface ShortcutRecord {
  Id: string;
  Label: string;
  Description?: string;
  /** Who made the repository: one of `MU_RepositoryType_`. */
  Type: string;
  IconType: string;
  IsRoot?: boolean;
  DisableDelete?: boolean;
  DisableEdit?: boolean;
  DisableImport?: boolean;
  IsFormsCapable?: boolean;
  Forms?: unknown[];
}

export interface NavigationItem {
  Id: string;
  Label: string;
  /** One of `MU_IconType_`; for a file the type of the file. */
  IconType: string;
  /** "FOLDER" and "PROJECT" mark what can be entered. */
  FlurryDataType: string;
  SubLabel1?: { Label: string; Value: string };
  SubLabel2?: { Label: string; Value: string };
  IsFavorite?: boolean;
  IsReadOnly?: boolean;
}

/** Whether the host answers from its copy or asks the server. */
export type RetrieveMode = "auto" | "cached" | "remote";

export interface FileInfo {
  Id: string;
  Label: string;
  /** For people: "10.345 MB". */
  Size: string;
  IsReadOnly?: boolean;
  IconType?: string;
}

/** What the upload pages write into the records of both kinds before they send them. */
interface Upload {
  /** Without it the file is moved. */
  CopyFile?: boolean;
  /** The file is on the device's copy of the repository already: only the server lacks it. */
  SyncOnly?: boolean;
}

export interface FileToImport extends Upload {
  Path: string;
  /** Replaces the file's own name. */
  Name?: string;
  AddNewVersion?: boolean;
  /** For people, as the host gives it. No service reads it. */
  fileSize?: string | number;
}

export interface ImportIssue extends Upload {
  FileId: string | null;
  FileName: string;
  FilePath: string;
  ParentId: string;
  IssueType: string;
  Error: string;
  PossibleActions: string[];
  /** How to resolve it. Set before the record goes back. */
  Action?: string;
}

export interface ProxySettings {
  /** 0 none, 1 the system's, 2 an automatic configuration script, 3 the server given here. */
  proxy_mode: number;
  proxy_auto_config_url: string;
  proxy_server: string;
  proxy_port: number;
  proxy_credentials_enabled: boolean;
  credentials: { username: string; password: string };
}
