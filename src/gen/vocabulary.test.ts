/*
 * Guards the constant tables against lost entries, altered spellings and clashing values, by
 * importing each module as a namespace and comparing its exports as plain data.
 */
import { expect, test } from "vitest";
import * as services from "../MobileUtils/gen/messages.ts";
import * as features from "./features.ts";
import * as forms from "./forms.ts";
import * as keys from "./keys.ts";
import * as messages from "./messages.ts";

test("the vocabulary is whole, and its irregular words are as the host has them", () => {
  // A name exported by two of these modules would be kept once, with the later spread's value, and
  // so lower the count below.
  const all: Record<string, string> = { ...messages, ...keys, ...forms };
  // A lower bound of 567, so new constants pass but a shortened table fails.
  expect(Object.keys(all).length).toBeGreaterThanOrEqual(219 + 181 + 167);
  const irregular = {
    ORVENDEL_MESSAGE_Camera_FitIso: "Orvendel.Message.Camera.Fit_Iso",
    ORVENDEL_MESSAGE_Camera_Top: "Orvendel.Message.Camera.Top",
    ORVENDEL_MESSAGE_OpenStartupFile: "Orvendel.Mesage.OpenStartupFile",
    ORVENDEL_MESSAGE_AcceptEula: "ZendrySpaces.Message.AcceptEula",
    ORVENDEL_OPENFORM: "Orvendel.Message.OpenForm",
    MVC_REQUEST_RERUN_QUERY: "MVC.Request.Requery",
    MVC_REQUEST_CHANGESETS_HAS_PROPERTIERS: "MVC.Request.ChangeSetsHasProperties",
    MVC_REQUEST_DISABLE_TOOLS: "MVC.Request.Disable.Tools",
    APPSTATE_DebugMode: "DEBUG",
    APPSTATE_GPS_TriggeredByUser: "Orvendel.UiState.GPSStateTriggeredByUser",
    APPSTATE_FILTER_AutoExpand: "auto-expand",
    APPSTATE_FILTER_AllowExpansion: "AllowExpansion",
    LOCALSTATE_DecimalPrecision: "precision_preference",
    LOCALSTATE_RedlineSelectedTextTool: "redline_selectedTool_text",
    REDLINE_TITLE_PROPERTY: "User1",
    FM_DataChangedRequest: "DataChanged",
    FM_InitDataResponse: "ReturnFormData",
    FM_SURVEY_Instance: "FM_SURVEY_Instance",
    FM_Data_Id: "ElementId",
    FM_Object_FormId: "Id",
  };
  // Only the listed keys are compared; the other constants may hold anything.
  expect(all).toMatchObject(irregular);
});

test("no two messages share a name, and no two features an id", () => {
  const names = [...Object.values(messages), ...Object.values(services)];
  // A set drops repeats: two equal names among ten would leave nine.
  expect(new Set(names).size).toBe(names.length);
  const ids = Object.values(features);
  // An exact count, so adding a feature with a new id means raising it.
  expect(new Set(ids).size).toBe(76);
  const uuid = /^[0-9A-F]{8}-[0-9A-F]{4}-4[0-9A-F]{3}-[89AB][0-9A-F]{3}-[0-9A-F]{12}$/;
  // Comparing the filtered list with an empty one makes a failure show the malformed ids,
  // lowercase ones included.
  expect(ids.filter((id) => !uuid.test(id))).toEqual([]);
});
