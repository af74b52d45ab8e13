import { expect, test, vi } from "vitest";
import { MobileVyl } from "../framework/bridge/MobileVyl.ts";
import { BaseHandler } from "./BaseHandler.ts";
import { FavoritesHandler } from "./FavoritesHandler.ts";
import { FileHandler } from "./FileHandler.ts";
import { FileImportHandler } from "./FileImportHandler.ts";
import { _Messenger } from "./Messenger.ts";
import { NavigationHandler } from "./NavigationHandler.ts";
import { ProjectHandler } from "./ProjectHandler.ts";
import { ProxySettingsHandler } from "./ProxySettingsHandler.ts";
import { RefreshHandler } from "./RefreshHandler.ts";
import { RepositoryShortcutHandler } from "./RepositoryShortcutHandler.ts";
import { VylProjectFileHandler } from "./VylProjectFileHandler.ts";
import { ZendrySignInHandler } from "./ZendrySignInHandler.ts";

/** Operation, arguments, payload; and the operation's name in the message where it is another one. */
type Row = [operation: string, values: unknown[], payload: object, message?: string];

const projectInfo = { Id: "p", $RemoteId: "r", Name: "P", Number: "1" };
const modelInfo = { srcPath: "/m" };
const path = [{ Id: "1", Label: "One" }];
const inRepository = { projectRemoteId: "r", repositoryShortcutId: "s" };
const renamed = { ...inRepository, newRepositoryName: "n" };
const proxy = { proxy_mode: 0 };
const issues = [{ FileName: "f", Action: "Delete" }];
const files = [{ Path: "/f" }];
const item = { ItemId: "i" };

const onSuccess = () => {};
const onError = () => {};
const onCompleted = () => {};

const table: [typeof BaseHandler, Row[]][] = [
  [
    ZendrySignInHandler,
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
    ProjectHandler,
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
    VylProjectFileHandler,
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
    ProxySettingsHandler,
    [
      ["SaveSettings", [proxy, onSuccess, onError], { proxy_settings: proxy }],
      ["LoadSettings", [1, onSuccess, onError], { default_proxy_mode: 1 }],
      ["LoadSettings", [], {}],
      ["TestSettings", [proxy, onSuccess, onError], { proxy_settings: proxy }],
    ],
  ],
  [
    RepositoryShortcutHandler,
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
    NavigationHandler,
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
    FileHandler,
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
    FavoritesHandler,
    [
      ["GetFavorites", ["i", onSuccess, onError, onCompleted], { ...item, RetrieveMode: "auto" }],
      ["GetFavorites", ["i", onSuccess, onError, null, "cached"], { ...item, RetrieveMode: "cached" }],
      ["AddFavorite", ["i", onSuccess, onError], item],
      ["RemoveFavorite", ["i", onSuccess, onError], item],
    ],
  ],
  [
    FileImportHandler,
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
  [RefreshHandler, [["RefreshViewCache", ["i", onSuccess, onError, onCompleted], item]]],
];

/** A messenger that only writes down what it is asked to send. */
function recorder() {
  const messenger = new _Messenger();
  const send = vi.spyOn(messenger, "SendMessage").mockReturnValue("the promise" as never);
  return { messenger, send };
}

const withoutMessage = [
  "SetTokenExpiredHandler",
  "StartZendryClientListener",
  "AddZendryClientSignInHandler",
];

test.each(table.map(([Handler, rows]) => ({ Handler, rows })))("$Handler.name", ({ Handler, rows }) => {
  const { messenger, send } = recorder();
  const handler = new Handler(messenger);
  for (const [operation, values, payload, message = operation] of rows) {
    expect((handler as any)[operation](...values), operation).toBe("the promise");
    const [name, data, ...rest] = send.mock.lastCall ?? [];
    expect(name).toBe(`MU.${Handler.name}.${message}`);
    expect(JSON.parse(JSON.stringify(data ?? {})), operation).toEqual(payload);
    const callbacks = [onSuccess, onError, onCompleted].map((f) => (values.includes(f) ? f : undefined));
    expect([rest[0], rest[1], rest[3] ?? undefined], operation).toEqual(callbacks);
    expect(rest[2]).toBe(handler);
  }
  const operations = Object.getOwnPropertyNames(Handler.prototype).filter(
    (name) => /^[A-Z]/.test(name) && !(name in BaseHandler.prototype) && !withoutMessage.includes(name),
  );
  expect(new Set(rows.map(([operation]) => operation))).toEqual(new Set(operations));
});

test("news of the sign-in reach the handler's last callback for it, until it is detached", () => {
  const { messenger, send } = recorder();
  const handler = new ZendrySignInHandler(messenger);
  const signal = (name: string) => MobileVyl.Messages._OnMessageReceived(`MU.ZendrySignInHandler.${name}`);
  const calls: string[] = [];
  const note = (text: string) => () => void calls.push(text);

  expect(handler.SetTokenExpiredHandler(note("replaced"))).toBeUndefined();
  handler.SetTokenExpiredHandler(note("expired"));
  handler.StartZendryClientListener(note("out"));
  handler.AddZendryClientSignInHandler(note("in"));
  expect(send.mock.calls).toEqual([
    ["MU.ZendrySignInHandler.CheckIfTokenExpired"],
    ["MU.ZendrySignInHandler.CheckIfTokenExpired"],
    ["MU.ZendrySignInHandler.StartZendryClientListener"],
  ]);

  for (const name of ["TokenExpired", "SignedOut", "SignedIn"]) signal(name);
  expect(calls).toEqual(["expired", "out", "in"]);
  handler.Detach();
  for (const name of ["TokenExpired", "SignedOut", "SignedIn"]) signal(name);
  expect(calls).toHaveLength(3);
  expect(handler.IsAttached()).toBe(false);
});
