/*
 * Pins the generated tables of names and the types built on them. The first test merges the three
 * tables at run time, counts the result and compares the entries whose text can't be derived from
 * their constant's name. The second works on types alone, so a mistake there shows up when the
 * code is type-checked.
 */
import { expect, expectTypeOf, test } from "vitest";
import * as keys from "./gen/keys.ts";
import * as messages from "./gen/messages.ts";
import * as values from "./gen/values.ts";
import type { Key, MessageName } from "./vocabulary.ts";

test("the vocabulary is whole, and its irregular words are as the host has them", () => {
  const all: Record<string, string> = { ...keys, ...values, ...messages };
  // A constant exported by two of the tables would count once here, since the later spread
  // replaces the earlier. Adding or dropping a generated name means changing this number.
  expect(Object.keys(all)).toHaveLength(675);
  // Several constants may share one text: three of these stand for "ItemId". Misspelt texts such
  // as "Assinged" are kept letter for letter.
  const irregular = {
    MU_MSG_CompletionsRepoHandler_UpdateRepositoryForms: "MU.CompletionsRepoHandler.UpdateRepository",
    MU_MSG_FileImportHandler_ImportFiles: "MU.FileImportHandler.ImportFile",
    MU_MSG_FormsHandler_GetServerAndCachedFormsWithServerPriority:
      "MU_FormsHandler.GetServerAndCachedFormsWithServerPriority",
    MU_MSG_FormsHandler_GetServerAndCachedFormsWithCachedPriority:
      "MU_FormsHandler.GetServerAndCachedFormsWithCachedPriority",
    MU_MSG_FormsTileHandler_LocalFormsCount: "MU.FormsTileHandler.GetLocalFormsCount",
    MU_MSG_ProjectHandler_GetProjectLocation: "MU.ProjectHandler.ProjectLocation",
    MU_SIGNAL_ProgressHandler_BackgroundTaskInProgress: "MU.ProgressHandler.TaskInProgress",
    MU_SIGNAL_ProgressHandler_BackgroundTaskFinished: "MU.ProgressHandler.TaskFinished",
    MU_SIGNAL_GlobalError: "MU.GlobalError",
    MU_MSG_TrackFeature: "MU.TrackFeature",
    MU_MSG_ZendryHandler_SignIn: "Ostrel.Message.Zendry.SignIn",
    MU_MSG_ZendryHandler_Setup: "ZENDRY.Message.Setup",
    MU_MSG_ZendryHandler_SignOut: "ZENDRY.Message.SignOut",
    MU_MSG_ZendryFormsHandler_Settings_GetSettings: "MU.ZendryFormsHandler.Settings.GetSettings",
    MU_REQUEST_ParentId: "ItemId",
    MU_Workflow_Id: "ItemId",
    MU_State_Id: "ItemId",
    MU_REQUEST_Username: "Username",
    MU_REQUEST_ProxyUsername: "username",
    MU_RESPONSE_IsAuthentificationError: "IsAuthentificationError",
    MU_Repository_AssociatedFormDefinitions: "AssociatedFormDefintions",
    MU_Rename_RestrictSymbols: "RestricSymbols",
    MU_Data_TaskState_Assigned: "Assinged",
    MU_AdvancedSearch_ClassId: "ID",
    MU_WorkflowId: "WorkflowID",
    MU_ProjectInfo: "Project Info",
  };
  // Compares the listed entries only; the others are covered by the count alone.
  expect(all).toMatchObject(irregular);
});

test("the compiler takes the words that travel, and no others", () => {
  // One name from the handwritten additions and one from the generated table, so both halves of
  // the union are tried.
  expectTypeOf<"GetRSSData" | "MU.FileHandler.RetrieveFile">().toExtend<MessageName>();
  expectTypeOf<"MU.FileHandler.RetreiveFile">().not.toExtend<MessageName>();
  expectTypeOf<"dataSource" | "ItemId">().toExtend<Key>();
  // The value of an icon type.
  expectTypeOf<"Folder">().not.toExtend<Key>();
});
